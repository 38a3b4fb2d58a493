/*
 * Lists a member's own comments and coupon enrolments, and deletes comments. Both lists contain
 * only the user's rows and add what the row refers to. Deleting follows the wider rule in
 * mayDelete, so a person can delete comments that do not appear in their own list.
 */
import { commentCard } from '../../answers/content'
import { houseOf } from '../../answers/houses'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { news } from '../../city/news'
import { comments, type Comment } from '../../city/questions-and-comments'
import { selections } from '../../city/selections'
import { users } from '../../city/users'
import { list, mine, remove, type Context, type Db, type Endpoints, type Row, type Table } from '../../core'
import { couponEnrolments } from '../../office/room-orders'
import { subjectOf } from '../../office/subjects'
import { isInCharge } from '../shared/taking'

/**
 * The tables in which to look up the subject of a comment, by object_type. Only find is needed,
 * and title and nickname are optional because the tables name their records differently.
 */
const COMMENTED: Partial<Record<string, Pick<Table<Row & { title?: string; nickname?: string }>, 'find'>>> = {
  users,
  houses,
  communities,
  news,
}

/**
 * Returns null if the type has no table here or the record is not found, so the comment still
 * appears in the list.
 */
function commented(db: Db, { object_type = '', object_id }: Comment) {
  const object = COMMENTED[object_type]?.find(db, object_id)
  return object ? { id: object.id, title: object.title, nickname: object.nickname } : null
}

/** Whether the user may delete a comment: its author, or a person in charge of the shop or project that it is about. */
const mayDelete = (comment: Comment, context: Context) =>
  mine(comment, context) ||
  (comment.object_type === 'users'
    ? comment.object_id === context.me().id
    : isInCharge(context, subjectOf(context, comment)))

/** A member's comments and coupons. */
export const ownRecords: Endpoints = {
  'GET comment/list/self': list(comments, {
    where: mine,
    by: ['object_type'],
    order: 'publish_at.desc',
    // The object is added because this list mixes comments on different subjects. The images are
    // reduced to thumbnails, and stay undefined for a comment without tujis.
    view: (comment, context) => ({
      ...commentCard(comment, context),
      object: commented(context, comment),
      images: comment.tujis?.map(({ thumb }) => thumb),
    }),
  }),
  'POST comment/delete': remove(comments, { where: mayDelete }),

  'GET admin/choose-room/coupon/enroll/list-self': list(couponEnrolments, {
    where: mine,
    by: ['status'],
    // An enrolment holds neither the coupon nor the project. Its choose_id leads to the selection,
    // which has the coupon and the house_id for the project. A status of 0 means that the coupon
    // is unused.
    view(row, db) {
      const { coupon, house_id } = selections.get(db, row.choose_id)
      return { ...row, coupon, house: houseOf(db, house_id), status_title: row.status ? '已使用' : '未使用' }
    },
  }),
}
