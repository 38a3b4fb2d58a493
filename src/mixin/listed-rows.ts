import { onScopeDispose, shallowReactive } from 'vue'
import type { Id } from '@/api'
import { usePage, type Page, type RouteName } from '@/runtime'

interface Rows {
  readonly list: unknown[]
  /** Undefined for rows that the page does not refetch when the user returns, such as those of the home page. */
  refetch?: unknown
}

/** The rows of all open lists. */
export const listsOfPage = new WeakMap<Page, Set<Rows>>()

/** Registers reactive rows of the current page, so that the page of a listing can correct its outdated price in them. */
export function registerRows(rows: Rows) {
  const host = usePage()
  const lists = listsOfPage.get(host) ?? new Set()
  listsOfPage.set(host, lists.add(rows))
  onScopeDispose(() => lists.delete(rows))
}

/** The keys of the records that the user has found deleted. */
export const deletedRecords = shallowReactive(new Set<string>())

/** Returns the key of a record. Different kinds of records can have the same id, but not the same page. */
export const recordKey = (page: RouteName | undefined, id?: Id) => `${page} ${id}`
