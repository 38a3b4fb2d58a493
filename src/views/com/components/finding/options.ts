import type { CategoryNodeRecord } from '@/api/records/site'
import { blockMixin } from '@/mixin'
import { categoryItems, loadRegions } from '@/mixin/category'
import { onLoad } from '@/runtime'

/** The key of "不限". It is never sent. */
export const ANY = 'newbuxiang'

/** A row of chips: its title, and the option set of the site settings that it offers. */
export interface Question {
  title: string
  category: string
}

/** The chosen key by option set, and the region's. A question that was not touched has none. */
export type Answers = Partial<Record<string, string>>

export const withAny = (options: CategoryNodeRecord[]) =>
  options[0]?.key === ANY ? options : [{ key: ANY, title: '不限' }, ...options]

/** An answer as it is sent. */
export const sent = (key = ANY) => (key === ANY ? '' : key)

/** Loads the option sets of these questions, and the tree of regions. */
export function useOptions(questions: readonly Question[]) {
  const options = blockMixin(async () => {
    const sets = questions.map(async ({ category }) => [category, await categoryItems(category)] as const)
    const [area, ...lists] = await Promise.all([loadRegions(), ...sets])
    return { regions: withAny(area.data ?? []), sets: Object.fromEntries(lists) }
  })
  onLoad(options.load)
  return options
}
