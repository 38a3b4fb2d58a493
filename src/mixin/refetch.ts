import { latestOnly, type Id } from '@/api'
import type { ListCore } from './list-core'
import { listQuery, statusAfter } from './list-data'

/** A public list with more loaded pages is not refetched in the background. */
const FAR = 4

const idOf = (row: unknown) => (row as { id?: Id }).id

/**
 * Keeps the known rows in their order. New rows above them are left out until the next reload; rows after them are
 * appended.
 */
function inKnownOrder(rows: unknown[], known: unknown[]): unknown[] {
  const byId = new Map(rows.map((row) => [idOf(row), row]))
  // Duplicate ids: rows cannot be matched.
  if (byId.size < rows.length) return rows
  const ids = known.map(idOf)
  const end = rows.findLastIndex((row) => ids.includes(idOf(row)))
  return [...ids.flatMap((id) => byId.get(id) ?? []), ...rows.slice(end + 1)]
}

/** Refetches all loaded rows in place. Rejects if a request fails, and keeps the old rows. */
export async function refetchRows(state: ListCore<unknown>, mayStay = false) {
  const { host, list, isPage, page, loadingStatus } = state
  const { length } = list
  // An empty list is loading, or loads when it is shown.
  if (!length && loadingStatus !== 'noDefault') return loadingStatus === 'errorDefault' && state.loadMore()
  if (mayStay && page > FAR && !isPage && !host.route.meta.rules) return
  const query = listQuery(state)
  const isNewest = latestOnly(list)
  const pages = isPage || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(pages.map((each) => state.loadFun({ ...query, page: each }, { lane: {} })))
  // The user may have searched again, or a newer refetch has finished first.
  if (state.list !== list || !isNewest()) return
  const rows = answers.flatMap(({ data }) => data ?? [])
  if (length && rows.length) {
    const isReadOn = pages.length > 1 && state.scroller()?.scrollTop
    list.splice(0, length, ...(isReadOn ? inKnownOrder(rows, list.slice(0, length)) : rows))
    // The user has loaded more rows meanwhile.
    if (state.page !== page) return
    const { meta } = answers.at(-1)!
    state.pageData = meta ?? {}
    // The last rows may have moved to a page that has not been loaded yet.
    if (!isPage) state.loadingStatus = statusAfter(meta)
  } else if (length || rows.length) await state.reLoad({ filterMark: 'page', page: isPage ? page : 1 })
}

/** Refetches a row. Resolves to undefined if it has been deleted or no longer `fits`. */
export async function refetchRow<Item extends { id: Id }>(
  state: ListCore<Item>,
  { id }: Item,
  fits: (row: Item) => unknown = () => true,
): Promise<Item | undefined> {
  const isIt = (row: Item) => row.id === id && fits(row)
  const { list, isPage, pageData } = state
  const page = Math.ceil((list.findIndex((row) => row.id === id) + 1) / Number(pageData.per_page))
  // Refetch only the row's page, and the whole list if the row has moved.
  const now = !isPage && page > 0 && (await state.loadFun({ ...listQuery(state), page }, { lane: {} })).data.find(isIt)
  if (now) return now
  await state.refetch()
  return state.list.find(isIt)
}
