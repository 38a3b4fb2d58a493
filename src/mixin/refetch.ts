import { latestOnly, type Id } from '@/api'
import type { ListCore } from './list-core'
import { listQuery, statusAfter } from './list-data'

const idOf = (row: unknown) => (row as { id?: Id }).id

/**
 * Keeps the known rows in their order, so that the visible rows do not move. Adds a new row only if it comes after all
 * known rows.
 */
function inKnownOrder(rows: unknown[], known: unknown[]): unknown[] {
  const byId = new Map(rows.map((row) => [idOf(row), row]))
  const areIdsUnique = byId.size === rows.length
  if (!areIdsUnique) return rows
  const ids = known.map(idOf)
  const end = rows.findLastIndex((row) => ids.includes(idOf(row)))
  return [...ids.flatMap((id) => byId.get(id) ?? []), ...rows.slice(end + 1)]
}

/** Refetches all loaded rows of a list. If a request fails, rejects and keeps the old rows. */
export async function refetchRows(state: ListCore<unknown>) {
  const { list, isPage: hasPager, page, loadingStatus } = state
  const { length } = list
  const hasLoaded = length || loadingStatus === 'noDefault'
  if (!hasLoaded) return loadingStatus === 'errorDefault' && state.loadMore()

  const query = listQuery(state)
  const isNewest = latestOnly(list)
  const pages = hasPager || !length ? [page] : Array.from({ length: page - 1 }, (_, at) => at + 1)
  const answers = await Promise.all(pages.map((each) => state.loadFun({ ...query, page: each }, { group: {} })))
  const hasReloaded = state.list !== list
  if (hasReloaded || !isNewest()) return

  const rows = answers.flatMap(({ data }) => data ?? [])
  if (!length && !rows.length) return
  if (!length || !rows.length) return state.reLoad({ filterMark: 'page', page: hasPager ? page : 1 })
  const hasScrolled = pages.length > 1 && state.scroller()?.scrollTop
  list.splice(0, length, ...(hasScrolled ? inKnownOrder(rows, list.slice(0, length)) : rows))

  const hasLoadedMore = state.page !== page
  if (hasLoadedMore) return
  const { meta } = answers.at(-1)!
  state.pageData = meta ?? {}
  // In a list without a pager, `loadingStatus` says whether the server has more rows. This may have changed.
  if (!hasPager) state.loadingStatus = statusAfter(meta)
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
  const page = Math.ceil((list.findIndex((row) => row.id === id) + 1) / Number(pageData.per_page))
  // A list without a pager loads more pages as the user scrolls. Before refetching all of them, try the row's page.
  const now =
    !hasPager && page > 0 && (await state.loadFun({ ...listQuery(state), page }, { group: {} })).data.find(isIt)
  if (now) return now
  await state.refetch()
  return state.list.find(isIt)
}
