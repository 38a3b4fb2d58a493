import { inOrder, type CallOptions, type Id } from '@/api'
import type { ListCore } from './list-core'
import { listQuery, statusAfter } from './list-data'

/** Reads the rows that stand anew, in their places. When that fails they stay, and it fails too. */
export async function readAgain(state: ListCore<unknown>, options?: CallOptions) {
  const { list, isPage, page, loadingStatus } = state
  const { length } = list
  // What has not loaded yet does so in its time.
  if (!length && loadingStatus !== 'noDefault') return loadingStatus === 'errorDefault' && state.loadMore()
  const query = listQuery(state)
  const isNewest = inOrder(list)
  const pages = isPage || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(
    pages.map((each) => state.loadFun({ ...query, page: each }, { ...options, lane: {} })),
  )
  // Another search may have taken their place, or a later reading.
  if (state.list !== list || !isNewest()) return
  const rows = answers.flatMap(({ data }) => data ?? [])
  if (length && rows.length) {
    list.splice(0, length, ...rows)
    // Meanwhile the reader has gone on.
    if (state.page !== page) return
    const { meta } = answers.at(-1)!
    state.pageData = meta ?? {}
    // The last of them may have gone down to a page that has not loaded yet.
    if (!isPage) state.loadingStatus = statusAfter(meta)
  } else if (length || rows.length) await state.reLoad({ filterMark: 'page', page: isPage ? page : 1 })
}

/** A row as it is now, unless it is gone or no longer `fits`. */
export async function rowNow<Item extends { id: Id }>(
  state: ListCore<Item>,
  { id }: Item,
  fits: (row: Item) => unknown = () => true,
): Promise<Item | undefined> {
  await state.reread()
  return state.list.find((row) => row.id === id && fits(row))
}
