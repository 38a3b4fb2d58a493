/*
 * Serves comments for reading, one by one, as a list or as a summary for a house or community.
 * Lists hold visible top-level comments, newest first, while a single visible comment can also be
 * a reply. Both summaries load their object first and pass on its own id.
 */
import { commentCard, isVisible } from '../../answers/content'
import { reviewSummary } from '../../answers/reviews'
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { comments, type Comment } from '../../city/questions-and-comments'
import { get, list, type Db, type Endpoints } from '../../core'
import { subjectOf } from '../../office/subjects'

/**
 * Communities are looked up in their own table, other types through subjectOf. An object that
 * cannot be found gives null, so the comment itself is still returned.
 */
function objectOf(db: Db, comment: Comment) {
  const object =
    comment.object_type === 'communities' ? communities.find(db, comment.object_id) : subjectOf(db, comment)
  return object ? { id: object.id, title: object.title } : null
}

/** Reviews and comments, and their summaries. */
export const reviews: Endpoints = {
  'GET comment/list': list(comments, {
    where: (comment, context) => !comment.pid && isVisible(comment, context),
    by: ['object_type', 'object_id', 'tag'],
    fields: { community_id: ({ object_type, object_id }) => (object_type === 'communities' ? object_id : undefined) },
    order: 'publish_at.desc',
    view: commentCard,
  }),
  'GET comment/get': get(comments, {
    where: isVisible,
    view: (comment, context) => ({ ...commentCard(comment, context), object: objectOf(context, comment) }),
  }),
  'GET houses/comment': (context) => reviewSummary(context, 'houses', houses.get(context, context.query.id).id),
  'GET community/comment': (context) =>
    reviewSummary(context, 'communities', communities.get(context, context.query.id).id),
}
