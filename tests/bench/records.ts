import type { Params } from '@/api'
import { get } from '@/api/endpoint'
import { blockMixin } from '@/mixin'

/** What the portal answers on a path. */
export const read = async <Data>(path: string, query: Params = {}) =>
  (await get<Data>(path)(query, { keep: true })).data

/** The records with those ids, in that order. */
export async function readEach<Data>(path: string, ids: readonly (number | string)[], query: Params = {}) {
  const records: Data[] = []
  // In turn, because a request aborts an earlier one on the same path.
  for (const id of ids) records.push(await read<Data>(path, { ...query, id }))
  return records
}

/** A scene's records, loaded at once. */
export function loaded<Data>(fetch: () => Promise<Data>) {
  const block = blockMixin(fetch)
  void block.load()
  return block
}
