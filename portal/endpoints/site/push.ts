import { pageOf, reply, required, validate, type Context, type Endpoints, type Handler, type Space } from '../../core'
import * as files from '../../spaces'

const spaces: Space[] = Object.values(files).flat()

/** Returns a space with the requested page of its items, or with all items if the query has no page. */
function contents(context: Context, space: Space) {
  const { items, ...record } = space
  const { inner_object_id, page } = context.query
  const id = spaces.indexOf(space) + 1
  const rows = items(context).map((item, index) => ({
    resource_id: id * 1000 + index + 1,
    ...(inner_object_id && { inner_object_id: Number(inner_object_id) }),
    ...item,
  }))
  return { space: { id, jump_url: '', ...record }, ...pageOf(context, rows, page ? undefined : rows.length || 1) }
}

/** Returns `{ space, data }` for one id. For several ids, returns an object by id, without unknown ones. */
const resources: Handler = (context) => {
  validate(context.query, { space_uid: required('推送位') })
  const uids = context.query.space_uid?.split(',') ?? []
  const found = spaces.filter(({ uid }) => uids.includes(uid)).map((space) => contents(context, space))
  if (uids.length > 1) return Object.fromEntries(found.map(({ space, data }) => [space.uid, { space, data }]))

  const { space = {}, data = [], meta } = found[0] ?? {}
  return reply({ data: { space, data }, meta })
}

/** Accepts a tap. It is only recorded in the request log, because the app never shows the taps. */
const click: Handler = ({ body }) => validate(body, { resource_id: required('推送内容') })

export const push: Endpoints = {
  'GET push/resources': resources,
  'GET push/resources/inner'(context) {
    validate(context.query, { inner_object_id: required('所属对象') })
    return resources(context)
  },
  'POST push/resources/click': click,
  'POST push/resources/inner/click': click,
}
