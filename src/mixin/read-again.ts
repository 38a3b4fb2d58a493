import type { ListCore } from './list-core'
import { listData, listQuery } from './list-data'

/** After a login: reads the rows that stand anew, in their places. */
export async function readAgain(state: ListCore<unknown>) {
  const { list, page, loadFun, loadingStatus } = state
  const { length } = list
  // What has not loaded yet does so in its time.
  if (!length) return ['noDefault', 'errorDefault'].includes(loadingStatus) && state.loadMore()
  if (state.isPage) return listData(state, true)
  const query = listQuery(state)
  const ask = (_: unknown, at: number) => loadFun({ ...query, page: at + 1 }, { lane: {}, quiet: true })
  const answers = await Promise.all(Array.from({ length: page - 1 }, ask)).catch(() => [])
  const rows = answers.flatMap(({ data }) => data ?? [])
  // Another search may have taken their place.
  if (rows.length && state.list === list) list.splice(0, length, ...rows)
}
