import { commentCard, isVisible, momentCard, newsCard, newsPage, questionCard } from '../../answers/content'
import { cases } from '../../city/cases'
import { isBookmarked } from '../../city/marks'
import { moments, type Moment } from '../../city/moments'
import { guides, news } from '../../city/news'
import { comments, commentsOn, questions, topicOf, type Question } from '../../city/talk'
import { users, type AccountType } from '../../city/users'
import { get, list, mine, type Context, type Endpoints } from '../../core'

const momentList = (where?: (moment: Moment, context: Context) => boolean) =>
  list(moments, { where, search: ['content'], view: momentCard })

const postedBy = (kind: AccountType) =>
  momentList((moment, context) => users.find(context, moment.user_id)?.account_type_key === kind)

const answerers = ({ id }: Question, context: Context) =>
  commentsOn(context, 'questions', id).map((answer) => answer.user_id)

/** What there is to read: articles, questions, comments and posts. */
export const content: Endpoints = {
  'GET news/list': list(news, { where: ({ id }) => id !== cases.news.traps, view: newsCard }),
  'GET news/get': get(news, { view: newsPage }),
  'GET guide/list': list(guides, { view: newsCard }),
  'GET guide/get': get(guides),

  'GET question/list': list(questions, {
    fields: { category: (question) => [question.category, topicOf(question)?.pid] },
    view: questionCard,
  }),
  'GET question/my-answers': list(questions, { fields: { user_id: answerers }, view: questionCard }),
  'GET question/get': get(questions, { view: questionCard }),

  'GET comment/list': list(comments, {
    where: (comment, context) => !comment.pid && isVisible(comment, context),
    fields: { community_id: ({ object_type, object_id }) => (object_type === 'communities' ? object_id : undefined) },
    order: 'publish_at.desc',
    view: commentCard,
  }),
  'GET comment/get': get(comments, { where: isVisible, view: commentCard }),

  'GET moment/list': momentList(),
  'GET moment/list-self': momentList(mine),
  'GET moment/list-focus': momentList((moment, context) => isBookmarked(context, 'users', moment.user_id)),
  'GET moment/get': get(moments, { view: momentCard }),
  'GET adviser/trend/list': postedBy('adviser'),
  'GET adviser/trend/list-by-house': postedBy('adviser'),
  'GET agent/trend/list': postedBy('agent'),
  'GET agent/trend/list-by-house': postedBy('agent'),
}
