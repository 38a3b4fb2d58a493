/*
 * Gives staff the means to review, answer and delete what others wrote. Each endpoint pairs a
 * table with a test of who is responsible for a row, and the test is applied when the row is
 * looked up. Comments depend on the object they are about, posts on their author, and news and
 * sheets on their owner. Reviewing a comment is further limited to comments on houses.
 */
import { commentCard } from '../../answers/content'
import { houses } from '../../city/houses'
import { moments, type Moment } from '../../city/moments'
import { comments, type Comment } from '../../city/questions-and-comments'
import { users } from '../../city/users'
import {
  create,
  daysAgo,
  isIn,
  list,
  maxLength,
  mine,
  minLength,
  oneOf,
  refuse,
  remove,
  reply,
  required,
  validate,
  type Context,
  type Endpoints,
  type Handler,
  type Row,
  type Table,
} from '../../core'
import { companyNews, sheets } from '../../office/contributions'
import { subjectOf } from '../../office/subjects'
import { isInCharge } from '../shared/taking'

/** Whether a comment is about the user's own shop, or about a project in their charge. */
const isAboutMine = (comment: Comment, context: Context) =>
  comment.object_type === 'users'
    ? comment.object_id === context.me().id
    : isInCharge(context, subjectOf(context, comment))

/**
 * Whether the user may manage a post: their own, those of an agency's brokers or a company's advisers, and all for an
 * administrator.
 */
export const looksAfter = ({ user_id = 0 }: Moment, context: Context) =>
  [user_id, users.find(context, user_id)?.agency_id].includes(context.me().id) ||
  context.me().account_type_key === 'admin' ||
  houses.all(context).some((house) => mine(house, context) && house.adviser_ids.includes(user_id))

/**
 * Looking after a post is not enough to review it. An agent passes looksAfter for their own post
 * but is then refused with a message about the missing permission. For a post outside the user's
 * care the test is simply false, and the role is not looked at.
 */
const mayReview = (post: Moment, context: Context) =>
  looksAfter(post, context) &&
  (['company', 'agency', 'admin'].includes(context.me().account_type_key) || refuse('没有审核权限'))

/** Creates a handler that makes a row public or hides it. */
const mark =
  <T extends Row & { checked?: unknown }>(rows: Table<T>, where: (row: T, context: Context) => boolean): Handler =>
  (context) => {
    // Comes before the assignment, so that only 0 or 1 reaches the row.
    validate(context.body, { checked: required('审核状态', oneOf(0, 1)) })
    // The test is part of the lookup, so the row is selected by id and by responsibility together.
    // The value is stored as a number even if it was sent as text.
    rows.get(context, context.body.id, (row) => where(row, context)).checked = Number(context.body.checked)
    return reply({ message: '设置成功' })
  }

/** The staff's endpoints to review, reply to and delete comments and posts. */
export const moderation: Endpoints = {
  'GET admin/comment/list': list(comments, {
    // Replies carry the id of their parent in pid and are left out, so the list holds top-level
    // comments only.
    where: (comment, context) => !comment.pid && isAboutMine(comment, context),
    by: ['object_type', 'object_id'],
    search: ['content'],
    order: 'publish_at.desc',
    view: (comment, context) => ({
      ...commentCard(comment, context),
      object: { id: comment.object_id, title: subjectOf(context, comment)?.title },
    }),
  }),
  'POST admin/comment/create': create(comments, {
    // The parent must be a comment that the user is responsible for, which confines staff replies
    // to their own objects.
    rules: (context) => ({
      content: required('回复内容', minLength(10), maxLength(500)),
      pid: required(
        '评论',
        isIn(context, comments, (comment) => isAboutMine(comment, context)),
      ),
    }),
    fill(context) {
      // The reply takes its object from the parent and not from the request, so both are filed
      // under the same object.
      const { id: pid, object_type, object_id } = comments.get(context, context.body.pid)
      // A staff reply is marked as checked at once, unlike a visitor's comment, which starts at 0.
      return { pid, object_type, object_id, tag: [], checked: 1, publish_at: daysAgo(0) }
    },
    view: commentCard,
  }),
  'POST admin/comment/check': mark(
    comments,
    (row, context) => row.object_type === 'houses' && isAboutMine(row, context),
  ),

  'POST admin/moment/check': mark(moments, mayReview),
  'POST admin/moment/delete': remove(moments, { where: looksAfter }),
  'POST admin/news-company/check': mark(companyNews, mine),
  'POST admin/news-company/delete': remove(companyNews, { where: mine }),
  'POST admin/subject-page/check': mark(sheets, mine),
  'POST admin/subject-page/delete': remove(sheets, { where: mine }),
}
