/*
 * Fills lists of articles and questions with one item of each type and checks how their cards look
 * and where taps lead. `openArticles` and `openQuestions` read real items from the server and put
 * them into the list's answer before the page opens, so each type is on one page. Some tests
 * change single fields of such an item to odd values that the page must accept. The tests of likes
 * compare the count on the card with the answers and with the requests sent.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App, LoggedRequest, OpenOptions } from '../../support/app'
import { answerChanged, answerWith, readEach } from '../../support/form'
import { expect, test } from '../../support/journey'

const cardOf = (app: App, text: string) => app.screen.getByRole('article').filter({ hasText: text })

/** Opens the list of guides, with one article of each type. */
async function openArticles(app: App, options?: OpenOptions) {
  // `traps` is left out, and the set drops repeated ids, so an article listed under two names
  // gives one card.
  const { traps: _traps, ...kinds } = cases.news
  await answerWith(app, 'guide/list', await readEach(app, 'news/get', [...new Set(Object.values(kinds))]))
  await app.open('/news/guide', options)
}

/**
 * The path may already contain a query, as in the adviser's list below, which asks for the answers
 * of one user.
 */
const everyQuestion = (app: App, path = 'question/get') => readEach(app, path, Object.values(cases.question))

/** Opens the list of questions, with one of each type. */
async function openQuestions(app: App, options?: OpenOptions) {
  await answerWith(app, 'question/list', await everyQuestion(app), { times: 1 })
  await app.open('/ask/list', options)
}

test('an article and a post are shown if the server sends an empty list of pictures as a text', async ({ app }) => {
  const article = await app.read<{ title: string }>(`news/get?id=${cases.news.severalPictures}`)
  // An empty text stands where the page expects a list of pictures, so code that goes through the
  // list directly would break.
  await answerWith(app, 'guide/list', [{ ...article, tujis: '' }])
  await app.open('/news/guide')
  await app.sees(article.title)

  // An update carries its article inside `object`, so the same empty text reaches the page by
  // another route.
  const update = {
    id: 1,
    object_type: 'house_news',
    object: { ...article, tujis: '' },
    house: { id: 1, title: '春风里' },
  }
  await answerWith(app, 'moment/list', [update])
  await app.open('/aspect/list', { settings: { 'aspect.houses_sort': '0' } })
  await app.sees(article.title)

  const post = `moment/get?id=${cases.moment.linksProject}`
  const { content } = await app.read<{ content: string }>(post)
  // Only the pictures change, so the post's own content can still be used for the check.
  await answerChanged(app, post, { tujis: '' })
  await app.open(`/aspect/quan/detail?id=${cases.moment.linksProject}`)
  await app.sees(content)
})

test('an article opens if the server sends a blank, "0", 0 or false for an empty address', async ({ app }) => {
  const article = await app.read<{ title: string }>(`news/get?id=${cases.news.severalPictures}`)
  // In JavaScript ' ' and '0' count as true, so a plain truth test would take them for addresses
  // and not open the article page.
  for (const url of [' ', '0', 0, false]) {
    await answerWith(app, 'guide/list', [{ ...article, url }])
    await app.open('/news/guide')
    await app.tap(article.title)
    await app.at('housesGuideDetail')
  }
})

test('a card opens the page for its type of article, and a tap on a picture opens the preview', async ({ app }) => {
  await openArticles(app)
  // The `s` flag lets `.*` run across line breaks, as the summary and the time stand on different
  // lines of the card.
  await expect.poll(() => cardOf(app, '公积金贷款额度').innerText()).toMatch(/多子女家庭.*20\d\d-\d\d-\d\d \d\d:\d\d/s)
  await app.tap('第2张图片')
  await app.sees('2 / 3')
  // The phone's back button must close the preview and leave the list open, which the next steps
  // rely on.
  await app.page.evaluate(() => window.phone!.pressBack())
  await app.misses('2 / 3')

  const { title } = await app.read<{ title: string }>(`news/get?id=${cases.news.projectNews}`)
  await cardOf(app, title).getByRole('link').click()
  await app.at('housesNewdetail')
  expect(app.page.url()).toContain(`id=${cases.news.projectNews}`)

  await openArticles(app, { settings: { 'control_page.control_page_news_abstract': '0' } })
  // The title shows that the cards are there. Without it, the missing summary could just mean that
  // nothing has loaded.
  await app.sees('公积金贷款额度')
  expect(await app.text('多子女家庭').count()).toBe(0)
  await cardOf(app, '公积金贷款额度').getByRole('link').click()
  await app.at('housesGuideDetail')
})

test('a question shows one answer, and only advisers and brokers among the authors can be contacted', async ({
  app,
}) => {
  await openQuestions(app, { as: 'member' })
  await app.sees('暂无回答')
  const [solved, byMember] = [cardOf(app, '已解决'), cardOf(app, '二手房翻新')]
  // The card has exactly two buttons, so the member who answered is not offered as a contact.
  await expect
    .poll(() => byMember.getByRole('button').allInnerTexts())
    .toEqual([expect.stringContaining('1个回答'), '28'])

  expect(await cardOf(app, '暂无回答').getByLabel('点赞').count()).toBe(0)
  await solved.getByRole('button', { name: '苏婉' }).click()
  await app.at('shopAdviserDetail')
  await app.page.goBack()
  await solved.getByLabel('电话').click()
  const id = String(accounts.adviser.id)
  // The call asks for a number with the adviser's id as both the object and the user.
  await expect
    .poll(() => app.requests('secret-no/get'))
    .toMatchObject([{ query: { object_type: 'users', object_id: id, user_id: id } }])

  await answerWith(app, 'question/my-answers', await everyQuestion(app, `question/get?user_id=${id}`), { times: 1 })
  await app.open(`/shop/adviser/ask?id=${id}`)
  await app.sees('5号楼8到14层')
  await expect(app.text('暂无回答')).toHaveCount(3)
  await app.tap(/个回答/)
  await app.at('housesAskDetail')
})

test("a project's recommended questions mark answers of its advisers, and log taps", async ({ app }) => {
  await app.open(`/house/detail?id=${cases.house.complete}`)
  // The icon only has to be in the page, as this wait does not ask for it to be visible.
  await app.screen.locator('.question [data-icon=icon-2-renzhengguwen]').first().waitFor({ state: 'attached' })

  await app.open(`/house/ask?id=${cases.house.complete}`)
  await app.tap(/个回答/)
  await app.at('housesAskDetail')
  // Taps are looked up in the server's log, by the end of the path.
  const clicks = async () => (await app.control<LoggedRequest[]>('log')).filter(({ path }) => path.endsWith('/click'))
  await expect.poll(clicks).toMatchObject([{ body: { resource_id: expect.anything() } }])

  // An empty object in place of recommendations must lead to the message for an empty list.
  await answerWith(app, 'push/resources/inner', {})
  await app.page.goto(`${app.url}/house/ask?id=${cases.house.complete}`)
  await app.sees('暂无相关问答，敬请期待...')
})

test('a like shows at once and counts once; a refused one takes its count back', async ({ app }) => {
  await openQuestions(app, { as: 'member' })
  const like = () => cardOf(app, '已解决').getByLabel('点赞')
  const count = async () => Number(await like().textContent())
  // Count and pressed state are read together, because a refused like has to take back both.
  const shown = async () => [await count(), await like().getAttribute('aria-pressed')]
  const before = await count()

  // The first text is one that users should not see as it is, so the page replaces it. The second
  // is merely reworded.
  for (const [data, message] of [
    ['No query results for model [Comment]', '内容不存在或已被删除'],
    ['您已经点过赞了', '亲，您已参与点赞'],
  ] as const) {
    await app.fault({ path: 'like/create', times: 1, status: 400, body: { status: 'error', data } })
    await like().click()
    await app.sees(message)
    expect(await shown()).toEqual([before, 'false'])
  }
  // The same message is awaited again below, and the old one would satisfy that wait at once.
  await app.misses('亲，您已参与点赞')

  // Hold the response until the second tap has been refused.
  const release = await app.hold({ path: 'like/create' })
  await like().click()
  // The server's answer is still held, so the page has raised the count by itself.
  expect(await shown()).toEqual([before + 1, 'true'])
  await like().click()
  await app.sees('亲，您已参与点赞')
  await release()
  await app.sees('亲，感谢您的参与')
  await like().click()
  await app.sees('亲，您已参与点赞')
  expect(await shown()).toEqual([before + 1, 'true'])
  // Two refusals and one accepted like make three. The two taps that came after the like have sent
  // nothing.
  expect(await app.requests('like/create')).toMatchObject([
    { status: 400 },
    { status: 400 },
    { body: { type: 'comments' } },
  ])

  // The questions are read from the server again, so this count comes from what was stored and not
  // from the page's memory.
  await openQuestions(app, { as: 'member' })
  expect(await count()).toBe(before + 1)
})

test('a visitor is asked to log in before a like', async ({ app }) => {
  await openQuestions(app)
  await app.tap('点赞')
  await app.sees('点赞需要登录，是否立即登录?')
  await app.answer('确定')
  await app.at('mainLoginLogin')
  // Nothing may be sent for a visitor, even after agreeing to log in.
  expect(await app.requests('like/create')).toEqual([])
})
