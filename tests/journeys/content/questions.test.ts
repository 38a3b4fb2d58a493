/*
 * Follows questions and answers through the list, the detail page and the forms, as a visitor, as
 * a member and as the author of a question. The tests compare the list queries, the number of
 * answers and the order in which they stand. Several of them first change a portal response, to
 * see that a failed load, an empty best answer or an id of another type does not upset the page.
 */
import { cases } from '../../../portal/city/cases'
import type { QuestionRecord } from '../../../src/api/records/content'
import { choose } from '../../support/choices'
import { answerChanged, answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastQuery, posted, sendForm } from '../../support/steps'

test('a category filters the list, is kept by a pull-to-refresh, and can be cleared', async ({ app }) => {
  await app.open('/ask/list')
  await app.tap('政策法规')
  await app.sees('提前还贷')
  await app.misses('二手房翻新')
  await app.tap('政策法规')
  await app.tap('全部分类')
  await app.tap('公积金')
  await app.misses('提前还贷')
  await app.pullDown()
  await expect
    .poll(async () => (await app.requests('question/list')).map(({ query }) => query.category))
    .toEqual([undefined, 'lk:zhengcefagui', undefined, 'lk:402', 'lk:402'])
  await app.tap('全部分类')
  await app.sees('二手房翻新')
})

test('the author of a question selects the best answer, which is then shown first', async ({ app }) => {
  const address = `/ask/detail?id=${cases.question.undecided}`
  // Finds the answer by its text, because its position changes once it is the best one.
  const pick = async () => {
    await app.screen.locator('.answer', { hasText: '攒够了再还一笔' }).getByRole('radio').click()
    await app.tap('设为最佳回答')
  }
  await app.open(address, { as: 'member' })
  await app.tap('设置最佳')
  // Confirming with nothing selected must ask for a selection.
  await app.tap('设为最佳回答')
  await app.sees('请先选择数据')

  await app.fault({
    path: 'question/set-best-answer',
    times: 1,
    status: 400,
    body: { status: 'error', data: '请稍后再试' },
  })
  await pick()
  await app.sees('设置失败请稍后再试')
  // After the failure the selection has to be started again before an answer can be picked.
  await app.tap('设置最佳')
  await pick()
  await app.sees('设置成功')
  await app.sees('我来回答')
  await app.screen.locator('.answer').first().getByText('攒够了再还一笔').waitFor()
  // The count stays at four, so the chosen answer has moved to the top and is not shown a second
  // time below.
  expect(await app.screen.locator('.answer').count()).toBe(4)
  expect(await button(app, '设置最佳').count()).toBe(0)
})

test('the best answer is shown first, also if not loaded, and a broker without a number can only be messaged', async ({
  app,
}) => {
  await app.fault({ path: 'comment/list', status: 500 })
  await app.open(`/ask/detail?id=${cases.answer.buriedBest}`)
  await app.sees('加载出错了，请重新加载...')
  // Setting the fault again without a status replaces the error, so the refresh gets a normal
  // response.
  await app.fault({ path: 'comment/list' })
  await app.tap('刷新')
  // The list asks for 100 answers and there are 101, so the best one can be missing from the
  // loaded rows and must still come first.
  await app.sees('全部回答(101)')
  const answers = app.screen.locator('.answer')
  expect(await answers.first().textContent()).toContain('家庭在本省的唯一住房')
  expect(await answers.first().getByLabel('电话').count()).toBe(1)
  expect(await answers.nth(1).getByLabel('电话').count()).toBe(0)
  expect(
    await answers
      .nth(1)
      .getByLabel(/微聊|在线咨询/)
      .count(),
  ).toBe(1)
})

test('a question is unsolved if the portal sends an empty list as its best answer', async ({ app }) => {
  const questions = await app.read<QuestionRecord[]>('question/list')
  // An empty array counts as true in JavaScript, so a bare check for a best answer would call
  // these questions solved.
  await answerWith(
    app,
    'question/list',
    questions.map((question) => ({ ...question, best_answer: [] })),
  )
  await answerChanged(app, `question/get?id=${cases.question.undecided}`, { best_answer: [] })
  for (const [list, state] of [
    ['/ask/list', '未解决'],
    ['/main/ask/ask', '未解答'],
  ] as const) {
    await app.open(list, { as: 'member' })
    await app.sees(state)
    // The two lists use different words for a solved question, and the pattern matches both. The
    // anchors keep it from matching inside longer texts.
    expect(await app.text(/^已解[决答]$/).count()).toBe(0)
  }
  await app.open(`/ask/detail?id=${cases.question.undecided}`, { as: 'member' })
  await app.sees('设置最佳')
  expect(await app.screen.locator('.answer').count()).toBe(4)
})

test('the best answer is shown once, also if only one of two responses has its id as a text', async ({ app }) => {
  // The ids of this one response become texts while those of the answer list stay as they are. If
  // 1 and "1" were taken as different, three answers would be shown instead of two.
  await app.fault({ path: 'question/get', spoil: 'texts' })
  await app.open('/ask/detail?id=1')
  await app.sees('全部回答(2)')
  expect(await app.screen.locator('.answer').count()).toBe(2)
})

test("a member's new question is shown in the list, whatever its filter was", async ({ app }) => {
  await app.open('/ask/list', { as: 'member' })
  // This filter differs from the category chosen below, so the new question would stay hidden if
  // the filter were kept.
  await app.tap('房屋租赁')
  await app.tap('我要提问')
  await app.at('housesAskAsk')
  await choose(app, '分类', '购房合同')
  await sendForm(app, { 标题: '认购书可以改名字吗？' })
  await app.at('housesAskList')
  await app.tap('认购书可以改名字吗？')
  await app.sees('暂无相关回答，快来解答...')
  // The member who asked gets no button to answer the question.
  expect(await button(app, '我来回答').count()).toBe(0)
})

test('a member answers, and finds the answer under the question', async ({ app }) => {
  const content = '提前一个月告知房东，一般都能商量。'
  await app.open(`/ask/detail?id=${cases.question.unanswered}`, { as: 'member' })
  await app.tap('我来回答')
  await app.at('housesAskAnswer')
  await sendForm(app, { 答案: content })
  expect(await posted(app, 'comment/create')).toMatchObject({ content, object_type: 'questions', object_id: '4' })
  await app.at('housesAskDetail')
  await app.sees(content)
  await lastQuery(app, 'comment/list').toEqual({ object_type: 'questions', object_id: '4', p: '100' })
  await app.open('/main/ask/answer', { as: 'member' })
  await app.sees(content)
})
