/** Keeps the prices of listings in all open lists the same as on the page of the listing. */
import { openPages, type Page } from '@/runtime'
import { listsOfPage } from './listed-rows'

const PRICE = ['zj', 'dj', 'zj_unit_title'] as const

type Priced = Partial<Record<'id' | 'title' | (typeof PRICE)[number], unknown>>

const differs = (listed: unknown, now: unknown) =>
  listed !== undefined && now !== undefined && listed !== now && Number(listed) !== Number(now)

/**
 * Whether a row is the same listing as the record. Other records can have the same id and title, but only listings have
 * a `zj`, and only rentals a `zj_unit_title`.
 */
const isSameListing = (row: Priced, record: Priced) =>
  row.zj !== undefined && row.title === record.title && !row.zj_unit_title === !record.zj_unit_title

/** Corrects outdated prices of the record in the lists of the other open pages, and marks these pages as stale. */
export function correctListedPrices(record: Priced, host: Page) {
  const isOutdated = (row: Priced) => row.id === record.id && PRICE.some((field) => differs(row[field], record[field]))
  for (const page of openPages()) {
    if (page === host) continue
    for (const { list, refetch } of listsOfPage.get(page) ?? []) {
      for (const row of (list as Priced[]).filter(isOutdated)) {
        if (refetch) page.refetchWhenShown()
        if (!isSameListing(row, record)) continue
        // Correct the price here, because long lists and the home page keep their stale rows.
        for (const field of PRICE) row[field] = record[field] ?? row[field]
      }
    }
  }
}
