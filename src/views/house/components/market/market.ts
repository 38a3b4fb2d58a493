/** Shared code of the pages with market data. */
import { getSetting, type Numeric } from '@/api'
import { sideLoad } from '@/mixin'
import { formatTime } from '@/utils'

/** Loads a group of the site's settings. */
export const useSettings = <Field extends string>(key: string) =>
  sideLoad(() => getSetting<Partial<Record<Field, string>>>({ key }))

/** Returns the last day of the previous month. */
export const lastMonthEnd = (today = new Date()) => new Date(today.getFullYear(), today.getMonth(), 0)

/** Returns the range of the previous month, for example "2024-02.01-02.29" in March 2024. */
export const lastMonthRange = (today = new Date()) => formatTime(lastMonthEnd(today), 'y-m.01-m.d')

/** Returns the data of a line chart with one line per field. `names` has the names of the lines. */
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
