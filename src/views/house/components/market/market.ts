/** What the pages of the market's data have in common. */
import { getSetting, type Numeric } from '@/api'
import { sideLoad } from '@/mixin'
import { formatTime } from '@/utils'

/** A group of the site's settings. */
export const useSettings = <Field extends string>(key: string) =>
  sideLoad(() => getSetting<Partial<Record<Field, string>>>({ key }))

/** The last day of the month before. */
export const lastMonthEnd = (today = new Date()) => new Date(today.getFullYear(), today.getMonth(), 0)

/** "2024-02.01-02.29" throughout March 2024. */
export const lastMonthRange = (today = new Date()) => formatTime(lastMonthEnd(today), 'y-m.01-m.d')

/** A chart's lines from months: `names` says what each field's line is called. */
export function linesOf<Field extends string>(
  months: readonly ({ month: string } & Record<NoInfer<Field>, Numeric>)[],
  names: Record<Field, string>,
) {
  return {
    categories: months.map(({ month }) => month),
    series: (Object.keys(names) as Field[]).map((field) => ({
      name: names[field],
      data: months.map((row) => Number(row[field]) || 0),
    })),
  }
}
