import { latestOnly, type Id } from '@/api'
import type { ListCore } from './list-core'
import { joinPages, listQuery, statusAfter } from './list-data'

const idOf = (row: unknown) => (row as { id?: Id }).id

/**
 * Returns the refetched `rows` in the order of the `old` ones, so that the rows on the screen do not move. Skips new
 * rows at the top or in the middle, because they would push the old ones down.
 */
function inOldOrder(rows: unknown[], old: unknown[]): unknown[] {
  const rowsById = new Map(rows.map((row) => [idOf(row), row]))
  const areIdsUnique = rowsById.size === rows.length
  if (!areIdsUnique) return rows
  const oldIds = old.map(idOf)
  const remaining = oldIds.flatMap((id) => rowsById.get(id) ?? [])
  const lastOld = rows.findLastIndex((row) => oldIds.includes(idOf(row)))
  const newAtEnd = rows.slice(lastOld + 1)
  return [...remaining, ...newAtEnd]
}

/** Refetches all loaded rows of a list. If a request fails, rejects and keeps the old rows. */
export async function refetchRows(state: ListCore<unknown>): Promise<unknown> {
  // If the request for the next rows has failed, repeat it first, so that the refetch includes these rows.
  if (!state.isPage && state.loadingStatus === 'error') await state.loadMore()
  const { list, isPage: hasPager, page, loadingStatus } = state
  const isReloading = loadingStatus === 'loadingDefault'
  if (isReloading) return
  const { length } = list
  const hasLoaded = length || loadingStatus === 'noDefault'
  if (!hasLoaded) return loadingStatus.startsWith('error') && state.loadMore()

  const query = listQuery(state)
  const isNewest = latestOnly(list)
  const pages = hasPager || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(pages.map((each) => state.loadFun({ ...query, page: each }, { group: {} })))
  const hasReloaded = state.list !== list
  if (hasReloaded || !isNewest()) return
  // If more rows have loaded meanwhile, start again. One of the old rows may have moved to their page, from which it was
  // skipped, because the list still had it.
  const hasLoadedMore = state.page !== page
  if (hasLoadedMore) return refetchRows(state)

  const rows = joinPages(answers)
  if (!length && !rows.length) return
  if (!length || !rows.length) return state.reLoad({ filterMark: 'page', page: hasPager ? page : 1 })
  const hasScrolled = pages.length > 1 && state.scroller()?.scrollTop
  list.splice(0, length, ...(hasScrolled ? inOldOrder(rows, list.slice(0, length)) : rows))

  const { meta } = answers.at(-1)!
  state.pageData = meta ?? {}
  // Without a pager, the list loads more rows as the user scrolls, until `loadingStatus` is 'no'. Update this status,
  // because the server may have more or fewer rows now. After an error, keep the retry button.
  if (!hasPager && state.loadingStatus !== 'error') state.loadingStatus = statusAfter(meta)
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
  const { list, isPage: hasPager, pageData } = state
  const pageOfRow = Math.ceil((list.findIndex((row) => row.id === id) + 1) / Number(pageData.per_page))
  const loadsMoreOnScroll = !hasPager
  // First request only the page that had this row, because `state.refetch` requests all loaded pages.
  if (loadsMoreOnScroll && pageOfRow > 0) {
    const { data } = await state.loadFun({ ...listQuery(state), page: pageOfRow }, { group: {} })
    const found = data.find(isIt)
    if (found) return found
  }
  await state.refetch()
  return state.list.find(isIt)
}
