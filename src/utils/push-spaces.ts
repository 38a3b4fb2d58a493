/**
 * Loads push spaces. A push space is a part of a page that the site's editors fill, for example with adverts or
 * articles.
 */
import { api, type Id } from '@/api'
import type { PushResourceRecord, PushSpaceRecord } from '@/api/records/site'

/** The link beside the title of a push space, which opens more content. */
export interface MoreLink {
  jump_url_title?: string
  jump_url_url?: string
  jump_url_icon?: string
}

export interface PushSpace<Item = PushResourceRecord> extends MoreLink {
  title?: string
  /** The adverts, articles or other items in the push space. */
  data: Item[]
}

/** Push spaces by their ids. Ids that the server does not know are missing. */
export type PushSpaces<Item = PushResourceRecord> = Partial<Record<string, PushSpace<Item>>>

type SpaceAnswer<Item> = Partial<PushSpaceRecord<Item>> | undefined

/**
 * Converts a push space from the server's format. There, `jump_url` is the link to more content, as one text with three
 * parts: "title|path|icon".
 */
export function readSpace<Item = PushResourceRecord>(answer: SpaceAnswer<Item>): PushSpace<Item> {
  const { title, jump_url } = answer?.space ?? {}
  const [jump_url_title, jump_url_url, jump_url_icon] = jump_url ? jump_url.split('|') : []
  return { title, jump_url_title, jump_url_url, jump_url_icon, data: Array.isArray(answer?.data) ? answer.data : [] }
}

/** Reads the push spaces in a response. If the request contained only one id, `data` is that push space itself. */
export function readSpaces<Item = PushResourceRecord>(ids: readonly string[], data: unknown): PushSpaces<Item> {
  const byId = (ids.length === 1 ? { [ids[0]!]: data } : (data ?? {})) as Record<string, SpaceAnswer<Item>>
  return Object.fromEntries(ids.filter((id) => byId[id]).map((id) => [id, readSpace(byId[id])]))
}

/** Loads push spaces. With `inner_object_id`, loads the content for one record, such as a new-home project. */
export async function loadSpaces<Item = PushResourceRecord>(ids: readonly string[], inner_object_id?: Id) {
  const space_uid = ids.join(',')
  const { data } = await (inner_object_id ? api.getPushInner({ space_uid, inner_object_id }) : api.getPush(space_uid))
  return readSpaces<Item>(ids, data)
}
