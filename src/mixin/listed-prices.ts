/** Keeps the prices of listings in all open lists the same as on the page of the listing. */
import { onScopeDispose } from 'vue'
import { openPages, usePage, type Page } from '@/runtime'

interface Rows {
  readonly list: unknown[]
  /** Undefined for rows that the page does not refetch when the user returns, such as those of the home page. */
  refetch?: unknown
}

const listsOfPage = new WeakMap<Page, Set<Rows>>()

/** Registers reactive rows of the current page, so that the page of a listing can correct its outdated price in them. */
export function registerRows(rows: Rows) {
  const host = usePage()
  const lists = listsOfPage.get(host) ?? new Set()
  listsOfPage.set(host, lists.add(rows))
  onScopeDispose(() => lists.delete(rows))
}

type Priced = Partial<Record<'id' | 'title' | 'zj' | 'dj', unknown>>

/** Corrects outdated prices of the record in the lists of the other open pages, and marks these pages as stale. */
export function correctListedPrices(record: Priced, host: Page) {
  const differs = (listed: unknown, now: unknown) =>
    listed !== undefined && now !== undefined && !Object.is(Number(listed), Number(now))
  const isOutdated = (row: Priced) => row.id === record.id && (differs(row.zj, record.zj) || differs(row.dj, record.dj))
  for (const page of openPages()) {
    if (page === host) continue
    for (const { list, refetch } of listsOfPage.get(page) ?? []) {
      for (const row of (list as Priced[]).filter(isOutdated)) {
        if (refetch) page.refetchWhenShown()
        // Long lists keep their stale rows. Only listings have a `zj`; other records can have the same id and title.
        const isSameListing = row.zj && row.title === record.title
        if (isSameListing) Object.assign(row, { zj: record.zj ?? row.zj, dj: record.dj ?? row.dj })
      }
    }
  }
}
