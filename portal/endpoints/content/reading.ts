/*
 * Serves articles, guides and questions for reading, plus the choice of a best answer, which is
 * the one write here. Lists of articles show short cards, and opening an article gives the full
 * page. Related articles work the same way for news and guides, as the handler is created for a
 * given table. A user's answered questions are found by matching user_id against the authors of
 * the readable answers, not against the asker.
 */
import type { NewsRecord } from '@/api/records/content'
import { newsCard, newsPage, questionCard, readableOn } from '../../answers/content'
import { houseCard } from '../../answers/houses'
import { personOf } from '../../answers/people'
import { cases } from '../../city/cases'
import { houses } from '../../city/houses'
import { guides, news } from '../../city/news'
import { commentsOn, filedUnder, questions, type Question } from '../../city/questions-and-comments'
import { dayOf, daysAgo, get, list, mine, refuse, reply, type Context, type Endpoints, type Table } from '../../core'

/**
 * Keeps one article out of the news list, the related articles and the daily paper. 'GET news/get'
 * does not apply this test.
 */
const isListed = ({ id }: NewsRecord) => id !== cases.news.traps

/** Creates a handler that returns up to six other articles of the same category. */
const relatedIn = (articles: Table<NewsRecord>) => (context: Context) => {
  const { id, category } = articles.get(context, context.query.id)
  const others = articles
    .all(context)
    .filter((other) => isListed(other) && other.category === category && other.id !== id)
  return others.slice(0, 6).map(newsCard)
}

/** Returns the daily paper: the five newest articles up to that day. */
function paper(context: Context) {
  // The default of today applies only if no date is sent.
  const { date = dayOf(daysAgo(0)) } = context.query
  // The comparisons are between texts. A missing publish_at becomes '' and fails `> '1'`, as does
  // a value that starts with 0, such as '0000-00-00'.
  const published = news.all(context).filter(({ publish_at = '' }) => publish_at > '1' && dayOf(publish_at) <= date)
  // There is no sorting here: the first five in table order count as the newest, so the table has
  // to yield newer articles first.
  return published.filter(isListed).slice(0, 5).map(newsCard)
}

/** Returns the projects that a question is about or that an article mentions. */
function linkedProjects(context: Context) {
  const { object_type, object_id } = context.query
  const projects = houses.all(context)
  // A question leads to the project with its house_id. Any other type is treated as an article,
  // which leads to each project whose exact title occurs in its text. If the question, the article
  // or its text is missing, the result is empty.
  const linked =
    object_type === 'questions'
      ? projects.filter(({ id }) => id === questions.find(context, object_id)?.house_id)
      : projects.filter(({ title }) => news.find(context, object_id)?.content?.includes(title))
  return linked.map((house) => ({ ...houseCard(house, context), user: personOf(context, house.user_id) }))
}

const answersTo = ({ id }: Question, context: Context) => commentsOn(context, 'questions', id)

/**
 * Only the asker may choose, and only once: a stored id other than 0 blocks a later choice.
 */
function setBestAnswer(context: Context) {
  const question = questions.get(context, context.body.id)
  if (!mine(question, context)) refuse('只有提问者可以设置')
  if (question.best_answer_id) refuse('已经有最佳回答了')
  // Searches only the answers to this question, so the id of a comment made elsewhere is not
  // accepted.
  const answer = answersTo(question, context).find(({ id }) => id === Number(context.body.comment_id))
  // refuse runs only if no answer matched, and it ends the request before anything is assigned.
  question.best_answer_id = answer?.id ?? refuse('该回答尚未通过审核')
  return reply({ message: '设置成功' })
}

/** Articles, guides and questions. */
export const content: Endpoints = {
  'GET news/list': list(news, { where: isListed, by: ['title', 'category'], view: newsCard }),
  'GET news/get': get(news, { view: newsPage }),
  'GET news/relate': relatedIn(news),
  'GET news/push': paper,
  'GET guide/list': list(guides, { by: ['category'], view: newsCard }),
  'GET guide/get': get(guides),
  'GET guide/relate': relatedIn(guides),
  'GET push/resources/inner/rev': linkedProjects,

  'GET question/list': list(questions, {
    by: ['user_id', 'house_id', 'community_id'],
    fields: { category: filedUnder },
    view: questionCard,
  }),
  'GET question/my-answers': list(questions, {
    fields: { user_id: ({ id }, context) => readableOn(context, 'questions', id).map(({ user_id }) => user_id) },
    view: questionCard,
  }),
  'GET question/get': get(questions, { view: questionCard }),
  'POST question/set-best-answer': setBestAnswer,
}
