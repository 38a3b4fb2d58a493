/*
 * Covers the reviews of a project: filtering by tag, the score summary, contacting and liking,
 * writing a review and replying to one. Most tests use the shared test data, while the summary and
 * the rich text replies replace a server answer before the page opens. Checks of the last or only
 * request sit next to checks of the screen, so a filter has to reach the server and a refused
 * reply must not be lost.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastQuery, posted, fill, shownQuery } from '../../support/steps'

const id = String(cases.house.complete)
const card = (app: App, text: string) => app.screen.locator('article.comment', { hasText: text })
/**
 * Reads all selected tabs, so a comparison with a list of one also fails if two are marked at
 * once.
 */
const marked = (app: App) => expect.poll(() => app.screen.getByRole('tab', { selected: true }).allTextContents())

test('a tag filters the reviews from the first page on, and loses its mark with a pull-down', async ({ app }) => {
  const fixed = { object_type: 'houses', object_id: id, page: '1' }
  await app.open(`/house/comment?id=${id}&tag=2`)
  await marked(app).toEqual([expect.stringContaining('绿化好')])
  // Compares every request so far, not just the last. A first load without the tag, corrected by a
  // second one, would fail here.
  expect((await app.requests('comment/list')).map(({ query }) => query)).toEqual([{ ...fixed, tag: 'lk:2' }])

  await app.tap(/^环境安静/)
  await lastQuery(app, 'comment/list').toEqual({ ...fixed, tag: 'lk:1' })
  // The filtered list must be finished before the pull-down, or the two loads could overlap.
  await app.settled()
  await app.pullDown()
  // Strict equality proves that the `tag` parameter is gone altogether, not just empty.
  await lastQuery(app, 'comment/list').toEqual(fixed)
  await marked(app).toEqual([expect.stringContaining('全部')])
})

test('the summary names each score as the form did, and no score at all reads 5.0', async ({ app }) => {
  // Five different scores, 1 to 5, reveal any label attached to the wrong field. The average "0"
  // stands for no score and has to read 5.0.
  await answerWith(app, 'houses/comment', { average_score: '0', score1: 1, score2: 2, score3: 3, score4: 4, score5: 5 })
  await app.open(`/house/comment?id=${id}`)
  await expect.poll(() => app.screen.locator('.summary').textContent()).toBe('综合评价：5.0分价格1地段2交通3配套4环境5')
})

test("only the project's advisers can be reached from a review; a long one unfolds; a like counts once", async ({
  app,
}) => {
  await app.open(`/house/comment?id=${id}`, { as: 'member' })
  await card(app, '我是春风里的置业顾问').getByLabel('微聊').waitFor()
  // Other reviews are on the page as well, so a single call button means that the remaining
  // authors offer none.
  expect(await button(app, '电话').count()).toBe(1)

  const long = card(app, '前后看了五个盘')
  const height = async () => (await long.locator('.text').boundingBox())!.height
  await long.getByText('全文').click()
  await expect.poll(height).toBeGreaterThan(100)
  await long.getByText('收起').click()
  // A precision of 0 allows less than half a pixel, so the text must fold back to 88 pixels;
  // unfolded it was above 100.
  await expect.poll(height).toBeCloseTo(88, 0)
  expect(await app.screen.getByText('全文').count()).toBe(1)

  await long.getByLabel('点赞').click()
  await app.sees('亲，感谢您的参与')
  // The second tap gets a different message, and the single post checked below shows that it does
  // not count again.
  await long.getByLabel('点赞').click()
  await app.sees('亲，您已参与点赞')
  expect(await posted(app, 'like/create')).toEqual({ type: 'comments', id: cases.review.long })

  await long.getByLabel('回复').click()
  await app.at('housesCommentDetail')
  expect(shownQuery(app)).toEqual({ id: String(cases.review.long), object_type: 'houses' })
  // `long` is a locator and is looked up anew at each use, so it now finds the same review on the
  // detail page.
  await long.getByText('全文').click()
  await expect.poll(height).toBeGreaterThan(100)
})

// The form can be reached from two pages, and each has to show the new review without being opened
// again.
for (const page of ['comment', 'detail'])
  test(`a review written from /house/${page} is shown there when the user returns`, async ({ app }) => {
    await app.open(`/house/${page}?id=${id}`, { as: 'member' })
    await app.tap('我要点评')
    await app.at('housesCommentForm')
    await fill(app, { 点评: '周末去看了样板间，整体很满意。' })
    await app.tap('提交点评')
    expect(await posted(app, 'comment/create')).toMatchObject({ object_type: 'houses', object_id: id })
    await app.sees('周末去看了样板间')
  })

test('a refused reply stays in the box and can be sent again', async ({ app }) => {
  const content = '请问小学是哪一所，远不远？'
  await app.open(`/house/comment/detail?id=${cases.review.long}`, { as: 'member' })
  // Only the first attempt is refused, so the same text can succeed the second time.
  await app.fault({ path: 'comment/create', times: 1, message: '服务繁忙' })
  const box = app.screen.getByPlaceholder('发表你的观点吧')
  await box.fill(content)
  await box.press('Enter')
  await app.sees('评论回复失败')
  // The text must still be there after the failure, because the next Enter sends whatever the box
  // contains.
  await expect.poll(() => box.inputValue()).toBe(content)
  await box.press('Enter')
  await app.sees('你的评论将在审核通过后展示')
  const about = { object_type: 'houses', object_id: cases.house.complete }
  // Two posts are expected, since the refused one counts too. The second must carry the same
  // content and the parent review.
  expect(await posted(app, 'comment/create', 2)).toEqual({ ...about, content, pid: cases.review.long })
})

test('a reply in rich text gets no frame, button or form, and folds when it is long', async ({ app }) => {
  const content = `<p>一</p><p>二</p><p>三</p><p>四</p><iframe src="https://example.com"></iframe>
    <button>领红包</button><span id="form" data-value="object_type:houses,object_id:1">预约</span>`
  // One reply is markup, the other plain text in which `<b` and `<500元>` only look like tags. The
  // second must be shown whole, with its line break.
  const sub_comments = [
    { id: 2, content },
    { id: 3, content: '首付<b方案\n单价<500元>' },
  ]
  const review = { id: 1, object_type: 'communities', object_id: 2, object: { id: 2, title: '江畔雅苑' } }
  await answerWith(app, 'comment/get', { ...review, sub_comments_count: 2, sub_comments })
  await app.open('/house/comment/detail?id=1')
  await app.tap('全文')
  await app.sees('预约')
  await app.sees(/^首付<b方案\s*单价<500元>$/)
  // Covers both real elements and anything given the role of a button, such as the span whose
  // `data-value` describes a form. Its text stays visible but cannot be pressed.
  expect(await app.screen.locator('.tovrel').locator('iframe, button, [role=button]').count()).toBe(0)

  await app.tap('江畔雅苑')
  await app.at('saleXiaoquDetail')
  expect(shownQuery(app)).toEqual({ id: '2' })
})
