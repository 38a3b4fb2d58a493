import type { CommentSummaryRecord } from '@/api/records/content'
import { commentsOn, type Comment } from '../city/questions-and-comments'
import { random, times, type Db } from '../core'
import { optionsOf } from '../settings/categories'

/** Returns the five scores of a review. If it only has an overall score, they are made up around that one. */
const scoresOf = ({ id, scores, avg_score }: Comment) =>
  scores ?? times(5, (aspect) => Math.min(5, Number(avg_score) + random(`score ${id} ${aspect}`).pick([-1, 0, 0, 1])))

/** Summarizes the reviews of a project, a community or a shop. */
export function reviewSummary(db: Db, type: 'houses' | 'communities' | 'users', id: number): CommentSummaryRecord {
  const reviews = commentsOn(db, type, id)
  const rated = reviews.filter(({ avg_score }) => Number(avg_score))
  const mean = (read: (review: Comment) => unknown) =>
    Number((rated.reduce((sum, review) => sum + Number(read(review) ?? 0), 0) / (rated.length || 1)).toFixed(1))
  const tags = optionsOf(type === 'users' ? 'comment_user_tag' : 'comment_community_tag')
    .map(({ key, title }) => ({ key, title, value: reviews.filter(({ tag }) => tag.includes(key)).length }))
    .filter(({ value }) => value)
  return {
    average_score: mean(({ avg_score }) => avg_score),
    ...Object.fromEntries(times(5, (aspect) => [`score${aspect}`, mean((review) => scoresOf(review)[aspect - 1])])),
    num_comment: reviews.length,
    tag: reviews.length ? [{ key: '', title: '全部', value: reviews.length }, ...tags] : [],
  }
}
