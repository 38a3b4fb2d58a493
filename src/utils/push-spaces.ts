/** Loads push spaces. A push space is a spot in the app, such as a banner, that the site's editors fill with items. */
import { api, type Id } from '@/api'
import type { PushResourceRecord, PushSpaceRecord } from '@/api/records/site'

/** The "more" link of a push space: its title, its URL and its icon. */
export interface MoreLink {
  jump_url_title?: string
  jump_url_url?: string
  jump_url_icon?: string
}

/** A push space with its title, its items and its "more" link. */
export interface PushSpace<Item = PushResourceRecord> extends MoreLink {
  title?: string
  data: Item[]
}

/** Push spaces by id. An id that the server does not know is missing here. */
export type PushSpaces<Item = PushResourceRecord> = Partial<Record<string, PushSpace<Item>>>

type SpaceAnswer<Item> = Partial<PushSpaceRecord<Item>> | undefined

/** Converts the server's record of a push space. The record contains the "more" link as one text: "title|path|icon". */
export function readSpace<Item = PushResourceRecord>(answer: SpaceAnswer<Item>): PushSpace<Item> {
  const { title, jump_url } = answer?.space ?? {}
  const [jump_url_title, jump_url_url, jump_url_icon] = jump_url ? jump_url.split('|') : []
  return { title, jump_url_title, jump_url_url, jump_url_icon, data: Array.isArray(answer?.data) ? answer.data : [] }
}

/**
 * Returns the push spaces in a response, by id. If one id was requested, `data` is that push space itself. For several
 * ids, `data` is an object with one push space per id.
 */
export function readSpaces<Item = PushResourceRecord>(ids: readonly string[], data: unknown): PushSpaces<Item> {
  const byId = (ids.length === 1 ? { [ids[0]!]: data } : (data ?? {})) as Record<string, SpaceAnswer<Item>>
  return Object.fromEntries(ids.filter((id) => byId[id]).map((id) => [id, readSpace(byId[id])]))
}

/**
 * Loads several push spaces with one request. With `inner_object_id`, loads the items that belong to that record, such
 * as a project.
 */
export async function loadSpaces<Item = PushResourceRecord>(ids: readonly string[], inner_object_id?: Id) {
  const space_uid = ids.join(',')
  const { data } = await (inner_object_id ? api.getPushInner({ space_uid, inner_object_id }) : api.getPush(space_uid))
  return readSpaces<Item>(ids, data)
}
