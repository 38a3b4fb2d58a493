import type { CategoryNodeRecord } from '@/api/records/site'
import { blockMixin } from '@/mixin'
import { categoryItems, loadRegions } from '@/mixin/category'
import { onLoad } from '@/runtime'

/** The key of "不限". It is never sent. */
export const ANY = 'newbuxiang'

/** A question with chips to choose from. `category` is its option set in the site settings. */
export interface Question {
  title: string
  category: string
}

/** The selected keys, by option set or "region". Unanswered questions have none. */
export type Answers = Partial<Record<string, string>>

export const withAny = (options: CategoryNodeRecord[]) =>
  options[0]?.key === ANY ? options : [{ key: ANY, title: '不限' }, ...options]

/** Returns the value to send for an answer. For "不限" that is an empty string. */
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
