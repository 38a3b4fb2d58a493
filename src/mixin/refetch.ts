import { latestOnly, type Id } from '@/api'
import type { ListCore } from './list-core'
import { listQuery, statusAfter } from './list-data'

/** A public list that was read this many pages far stays as it is until its reader reloads it. */
const FAR = 4

const idOf = (row: unknown) => (row as { id?: Id }).id

/** What is new above the rows that are `known` waits for a reload; what has moved up behind them comes with them. */
function inKnownOrder(rows: unknown[], known: unknown[]): unknown[] {
  const byId = new Map(rows.map((row) => [idOf(row), row]))
  // Nobody could tell which is which.
  if (byId.size < rows.length) return rows
  const ids = known.map(idOf)
  const end = rows.findLastIndex((row) => ids.includes(idOf(row)))
  return [...ids.flatMap((id) => byId.get(id) ?? []), ...rows.slice(end + 1)]
}

/** Reads the rows that stand anew, in their places. When that fails they stay, and it fails too. */
export async function refetchRows(state: ListCore<unknown>, mayStay = false) {
  const { host, list, isPage, page, loadingStatus } = state
  const { length } = list
  // What has not loaded yet does so in its time.
  if (!length && loadingStatus !== 'noDefault') return loadingStatus === 'errorDefault' && state.loadMore()
  if (mayStay && page > FAR && !isPage && !host.route.meta.rules) return
  const query = listQuery(state)
  const isNewest = latestOnly(list)
  const pages = isPage || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(pages.map((each) => state.loadFun({ ...query, page: each }, { lane: {} })))
  // Another search may have taken their place, or a later reading.
  if (state.list !== list || !isNewest()) return
  const rows = answers.flatMap(({ data }) => data ?? [])
  if (length && rows.length) {
    const isReadOn = pages.length > 1 && state.scroller()?.scrollTop
    list.splice(0, length, ...(isReadOn ? inKnownOrder(rows, list.slice(0, length)) : rows))
    // Meanwhile the reader has gone on.
    if (state.page !== page) return
    const { meta } = answers.at(-1)!
    state.pageData = meta ?? {}
    // The last of them may have gone down to a page that has not loaded yet.
    if (!isPage) state.loadingStatus = statusAfter(meta)
  } else if (length || rows.length) await state.reLoad({ filterMark: 'page', page: isPage ? page : 1 })
}

/** A row as it is now, unless it is gone or no longer `fits`. */
export async function refetchRow<Item extends { id: Id }>(
  state: ListCore<Item>,
  { id }: Item,
  fits: (row: Item) => unknown = () => true,
): Promise<Item | undefined> {
  const isIt = (row: Item) => row.id === id && fits(row)
  const { list, isPage, pageData } = state
  const page = Math.ceil((list.findIndex((row) => row.id === id) + 1) / Number(pageData.per_page))
  // Of a long list one page is enough, unless the row has left it.
  const now = !isPage && page > 0 && (await state.loadFun({ ...listQuery(state), page }, { lane: {} })).data.find(isIt)
  if (now) return now
  await state.refetch()
  return state.list.find(isIt)
}
