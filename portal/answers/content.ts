/*
 * Builds the answers for news, comments, questions and moments by joining each row with its
 * author, likes and linked records. Comments pass through `isVisible`, so the same question can
 * show different answers to different users. `questionCard` takes top-level answers from
 * `readableOn` and turns them into cards with `commentCard`, which adds the replies.
 */
import type { CommentRecord, MomentRecord, NewsRecord, QuestionRecord } from '@/api/records/content'
import { communities } from '../city/communities'
import { floorPlans } from '../city/houses'
import { markets } from '../city/listings'
import { isBookmarked, likesOf } from '../city/marks'
import type { Moment } from '../city/moments'
import { comments, commentsOn, topicOf, type Comment, type Question } from '../city/questions-and-comments'
import type { Context, Sent } from '../core'
import { communityCard } from './communities'
import { floorPlanCard, houseOf } from './houses'
import { listingCard } from './listings'
import { personOf } from './people'
import { labelsOf } from './titles'

/**
 * Leaves out the article's text, which `newsPage` keeps.
 */
export const newsCard = ({ content: _content, ...card }: NewsRecord): NewsRecord => card

export const newsPage = (article: NewsRecord, context: Context): NewsRecord => ({
  ...article,
  ...likesOf(context, 'news', article),
  is_bookmark: isBookmarked(context, 'news', article.id),
})

/** Whether the user may see a comment. Before its review, only its author can. */
export const isVisible = (comment: Comment, context: Context) =>
  comment.checked === 1 || comment.user_id === context.user?.id

/**
 * Returns only top-level comments. Replies have a `pid` and reach the output through
 * `commentCard`; without that check they would appear twice.
 */
export const readableOn = (context: Context, type: string, id: number) =>
  comments
    .all(context)
    .filter(
      (comment) =>
        comment.object_type === type && comment.object_id === id && !comment.pid && isVisible(comment, context),
    )

export function commentCard(comment: Comment, context: Context): Sent<CommentRecord> {
  // Replies are nested to any depth, because each becomes a card of its own. The `pid` chain must
  // not form a loop, or the recursion would not end.
  const replies = comments.all(context).filter((reply) => reply.pid === comment.id && isVisible(reply, context))
  return {
    ...comment,
    ...likesOf(context, 'comments', comment),
    user: personOf(context, comment.user_id),
    sub_comments: replies.map((reply) => commentCard(reply, context)),
    sub_comments_count: replies.length,
  }
}

export function questionCard(question: Question, context: Context): Sent<QuestionRecord> {
  const readable = readableOn(context, 'questions', question.id).map((answer) => commentCard(answer, context))
  // An author also sees their own unreviewed answers, but these can't be the best or most liked
  // one. With three reviewed answers and one of the user's own pending, `answers_count` is 4 and
  // the highlights are chosen from 3.
  const answers = readable.filter(({ checked }) => checked === 1)
  // `my_answers` follows the `user_id` in the query. If that is absent, `Number` gives NaN, which
  // equals no id, and the list is empty.
  return {
    ...question,
    category_title: topicOf(question)?.title,
    user: personOf(context, question.user_id),
    answers_count: readable.length,
    best_answer: answers.find((answer) => answer.id === question.best_answer_id) ?? null,
    like_answers: answers.toSorted((a, b) => (b.likes ?? 0) - (a.likes ?? 0))[0] ?? null,
    my_answers: readable.filter((answer) => answer.user_id === Number(context.query.user_id)),
  }
}

function linkedListing({ object_type: market, object_id }: Moment, context: Context) {
  // Moments can be linked to other types of objects, which have no table in `markets`.
  if (market !== 'sales' && market !== 'rents') return null
  const listing = markets[market].find(context, object_id)
  return listing ? listingCard(market, listing, context) : null
}

export function momentCard(moment: Moment, context: Context): Sent<MomentRecord> {
  const user = personOf(context, moment.user_id)
  // The author's account type decides which option set the tags come from. Only the first label is
  // shown.
  const [tag] = labelsOf(user?.account_type_key === 'agent' ? 'agent_tags' : 'dynamic_tags', moment.tags)
  const plan = floorPlans.find(context, moment.house_type_id)
  const community = communities.find(context, moment.community_id)
  // `is_bookmark` concerns the moment's author, not the moment itself.
  return {
    ...moment,
    ...likesOf(context, 'adviser_trends', moment),
    tags_title: tag?.title,
    tags_color: tag?.color,
    user,
    is_bookmark: isBookmarked(context, 'users', moment.user_id),
    comments_count: commentsOn(context, 'adviser_trends', moment.id).length,
    house: houseOf(context, moment.house_id),
    house_type: plan ? floorPlanCard(plan) : null,
    community: community ? communityCard(community, context) : null,
    object: linkedListing(moment, context),
  }
}
