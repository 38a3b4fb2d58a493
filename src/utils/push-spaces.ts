/** Loads push spaces: lists that the site's editors fill, each with a fixed id. */
import { api, type Id } from '@/api'
import type { PushResourceRecord, PushSpaceRecord } from '@/api/records/site'

/** The "more" link of a space. */
export interface MoreLink {
  jump_url_title?: string
  jump_url_url?: string
  jump_url_icon?: string
}

/** A space with its items. */
export interface PushSpace<Item = PushResourceRecord> extends MoreLink {
  title?: string
  data: Item[]
}

/** Spaces by id, without those that the server does not know. */
export type PushSpaces<Item = PushResourceRecord> = Partial<Record<string, PushSpace<Item>>>

type SpaceAnswer<Item> = Partial<PushSpaceRecord<Item>> | undefined

/** Converts a space of a response, and splits its "more" link ("title|path|icon"). */
export function readSpace<Item = PushResourceRecord>(answer: SpaceAnswer<Item>): PushSpace<Item> {
  const { title, jump_url } = answer?.space ?? {}
  const [jump_url_title, jump_url_url, jump_url_icon] = jump_url ? jump_url.split('|') : []
  return { title, jump_url_title, jump_url_url, jump_url_icon, data: Array.isArray(answer?.data) ? answer.data : [] }
}

/** Returns the spaces by id. The server responds with a single space for one id, and with a map for several. */
export function readSpaces<Item = PushResourceRecord>(ids: readonly string[], data: unknown): PushSpaces<Item> {
  const byId = (ids.length === 1 ? { [ids[0]!]: data } : (data ?? {})) as Record<string, SpaceAnswer<Item>>
  return Object.fromEntries(ids.filter((id) => byId[id]).map((id) => [id, readSpace(byId[id])]))
}

/** Loads several spaces with one request; with `inner_object_id`, the spaces of that record. */
export async function loadSpaces<Item = PushResourceRecord>(ids: readonly string[], inner_object_id?: Id) {
  const space_uid = ids.join(',')
  const { data } = await (inner_object_id ? api.getPushInner({ space_uid, inner_object_id }) : api.getPush(space_uid))
  return readSpaces<Item>(ids, data)
}
