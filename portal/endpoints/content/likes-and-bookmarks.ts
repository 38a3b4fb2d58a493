/*
 * Records what a user does with an object: bookmark it, like it or comment on it. Each handler
 * takes the user from the context, validates the request and resolves the named object before it
 * writes. Bookmarks and likes share the same request format and differ in what a second request
 * does.
 */
import type { Picture } from '@/api/records/parts'
import { commentCard } from '../../answers/content'
import { bookmarks, likes, markOn } from '../../city/marks'
import { objectNamed } from '../../city/objects'
import { comments } from '../../city/questions-and-comments'
import {
  daysAgo,
  keysIn,
  maxLength,
  refuse,
  reply,
  required,
  times,
  validate,
  type Context,
  type Endpoints,
} from '../../core'

/** Returns the bookmark or like that the request describes with `type` and `id`. */
function askedMark(context: Context) {
  const user_id = context.me().id
  validate(context.body, { type: required('类型'), id: required('编号') })
  // Replaces the request's `type` and `id` with the object_type and object_id that marks are
  // stored under, so both callers can search and insert with the same values.
  return { user_id, ...objectNamed(context, context.body.type, context.body.id) }
}

function toggleBookmark(context: Context) {
  const asked = askedMark(context)
  const held = markOn(context, bookmarks, asked.object_type, asked.object_id)
  if (held) bookmarks.remove(context, held)
  else bookmarks.insert(context, asked)
  // `held` was read before the change, so a mark found then means that it has just been removed.
  return reply({ message: held ? '取消成功' : '收藏成功' })
}

function like(context: Context) {
  const asked = askedMark(context)
  // A second like is refused, whereas a second bookmark request removes the bookmark.
  if (markOn(context, likes, asked.object_type, asked.object_id)) refuse('您已经点过赞了')
  likes.insert(context, asked)
  return reply({ message: '点赞成功' })
}

const listOf = <T>(value: unknown) => (Array.isArray(value) ? (value as T[]) : [])

function comment(context: Context) {
  const { body } = context
  const user_id = context.me().id
  validate(body, {
    content: required('内容', maxLength(500)),
    object_type: required('类型'),
    object_id: required('编号'),
  })
  // A reply stores the id of a parent that was looked up; a missing or non-numeric pid becomes 0
  // and makes a top-level comment. average_score takes precedence over score. The aspect scores
  // are stored only if score1 is given, with 0 for gaps. The comment starts with `checked` at 0,
  // pending review.
  const row = comments.insert(context, {
    ...objectNamed(context, body.object_type, body.object_id),
    user_id,
    pid: Number(body.pid) ? comments.get(context, body.pid).id : 0,
    content: String(body.content),
    avg_score: Number(body.average_score ?? body.score) || 0,
    scores: body.score1 ? times(5, (aspect) => Number(body[`score${aspect}`]) || 0) : undefined,
    tag: keysIn(body.tag),
    tujis: listOf<Picture>(body.tujis),
    checked: 0,
    user_agent: context.request.headers.get('user-agent') ?? '',
    publish_at: daysAgo(0),
  })
  return reply({ message: '提交成功，审核通过后显示', data: commentCard(row, context) })
}

/** Bookmarks, likes and comments. */
export const reactions: Endpoints = {
  'POST bookmark/toggle': toggleBookmark,
  'POST like/create': like,
  'POST comment/create': comment,
}
