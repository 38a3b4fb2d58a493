import { momentCard, newsCard, newsPage, questionCard } from '../../answers/content'
import { cases } from '../../city/cases'
import { isBookmarked } from '../../city/marks'
import { isReviewed, moments, type Moment } from '../../city/moments'
import { guides, news } from '../../city/news'
import { commentsOn, questions, topicOf, type Question } from '../../city/talk'
import { get, list, mine, type Context, type Endpoints } from '../../core'

const momentList = (where: (moment: Moment, context: Context) => boolean) =>
  list(moments, { where, search: ['content'], view: momentCard })

const answerers = ({ id }: Question, context: Context) =>
  commentsOn(context, 'questions', id).map((answer) => answer.user_id)

/** What there is to read: articles, questions and posts. */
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

  'GET moment/list': momentList(isReviewed),
  'GET moment/list-self': momentList(mine),
  'GET moment/list-focus': momentList(
    (moment, context) => isReviewed(moment) && isBookmarked(context, 'users', moment.user_id),
  ),
  'GET moment/get': get(moments, { view: momentCard }),
}
