import { latestOnly, type Id } from '@/api'
import type { ListCore } from './list-core'
import { listQuery, statusAfter } from './list-data'

/**
 * A list loads its rows in pages, with one request for each page. If it has loaded at least this many pages, it may
 * keep its old rows, because refetching them would take many requests. Lists that only logged-in users can see are
 * always refetched.
 */
const LONG = 4

const idOf = (row: unknown) => (row as { id?: Id }).id

/**
 * Puts refetched rows into the order in which the user has seen them, so that the visible rows do not move. New rows at
 * the top of the list are left out until the next reload. New rows at its end are appended.
 */
function inKnownOrder(rows: unknown[], known: unknown[]): unknown[] {
  const byId = new Map(rows.map((row) => [idOf(row), row]))
  // Some rows have the same id, so they cannot be matched with the rows that the user has seen.
  if (byId.size < rows.length) return rows
  const ids = known.map(idOf)
  const end = rows.findLastIndex((row) => ids.includes(idOf(row)))
  return [...ids.flatMap((id) => byId.get(id) ?? []), ...rows.slice(end + 1)]
}

/**
 * Refetches all loaded rows of a list. If a request fails, rejects and keeps the old rows.
 *
 * With `mayStay`, a long list on a public page keeps its old rows, because refetching them would take many requests. A
 * list on a page that needs a login, such as the list of the user's own listings, is always refetched.
 */
export async function refetchRows(state: ListCore<unknown>, mayStay = false) {
  const { host, list, isPage, page, loadingStatus } = state
  const { length } = list
  // What to do with an empty list depends on its status:
  // - 'noDefault': the list has been loaded, but the server had no rows for it. Continue below, and refetch the list.
  // - 'errorDefault': the first load has failed. Retry it.
  // - Any other status: do nothing, for example because the first load is still in flight.
  if (!length && loadingStatus !== 'noDefault') return loadingStatus === 'errorDefault' && state.loadMore()
  if (mayStay && page > LONG && !isPage && !host.route.meta.rules) return
  const query = listQuery(state)
  const isNewest = latestOnly(list)
  const pages = isPage || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(pages.map((each) => state.loadFun({ ...query, page: each }, { group: {} })))
  // Ignore the responses if the user has started another search meanwhile, or if a newer refetch has finished first.
  if (state.list !== list || !isNewest()) return
  const rows = answers.flatMap(({ data }) => data ?? [])
  if (length && rows.length) {
    const isReadOn = pages.length > 1 && state.scroller()?.scrollTop
    list.splice(0, length, ...(isReadOn ? inKnownOrder(rows, list.slice(0, length)) : rows))
    // If the user has loaded more rows during the refetch, `pageData` and `loadingStatus` already describe the newer
    // rows. Do not overwrite them.
    if (state.page !== page) return
    const { meta } = answers.at(-1)!
    state.pageData = meta ?? {}
    // New rows on the server may have pushed the last rows to an additional page. Update `loadingStatus`, so that the
    // list loads this page when the user scrolls on.
    if (!isPage) state.loadingStatus = statusAfter(meta)
  } else if (length || rows.length) await state.reLoad({ filterMark: 'page', page: isPage ? page : 1 })
}

/**
 * Refetches one row of a list. Resolves to undefined if the row has been deleted, or if `fits` returns false for the
 * new version.
 */
export async function refetchRow<Item extends { id: Id }>(
  state: ListCore<Item>,
  { id }: Item,
  fits: (row: Item) => unknown = () => true,
): Promise<Item | undefined> {
  const isIt = (row: Item) => row.id === id && fits(row)
  const { list, isPage, pageData } = state
  const page = Math.ceil((list.findIndex((row) => row.id === id) + 1) / Number(pageData.per_page))
  // This function refetches a single row of a list. The server returns the list in pages. To save requests, first look
  // for the row on the page that contained it before. If the row is no longer there, or if the list only shows one page
  // at a time (`isPage`), refetch all rows that the list shows.
  const now = !isPage && page > 0 && (await state.loadFun({ ...listQuery(state), page }, { group: {} })).data.find(isIt)
  if (now) return now
  await state.refetch()
  return state.list.find(isIt)
}
