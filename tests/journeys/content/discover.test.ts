/*
 * Drives the discover page and the post detail page in a browser and checks both what the screen
 * shows and which queries reached the portal. Most tests start with openFeed, which puts one tab
 * in front by a setting and returns once its rows are there. They then tap, swipe or scroll
 * through the small helpers, which look up the tab panel anew at each use. Faults and holds on
 * portal paths have to be set before the action that sends the request, since they change or delay
 * the response to it.
 */
import { cases } from '../../../portal/city/cases'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, lastQuery, sendForm } from '../../support/steps'

/**
 * Without `selected` the lookup ignores the state of the tab, which suits a tap. With `true` it
 * matches after the switch, so waiting for it means waiting for the change of tab.
 */
const tab = (app: App, name: string, selected?: true) => app.screen.getByRole('tab', { name, selected })
/**
 * getByRole passes over hidden elements and the locator is resolved again at each use, so after a
 * change of tab the scroll helpers work on the panel then on screen.
 */
const feed = (app: App) => app.screen.getByRole('tabpanel')
const scrollTop = (app: App) => feed(app).evaluate((area) => area.scrollTop)
const scrollTo = (app: App, top: number) => feed(app).evaluate((area, to) => area.scrollTo(0, to), top)

/** Opens the discover page with the given tab first. */
async function openFeed(app: App, key: string, options: OpenOptions = {}) {
  // The sort setting comes last in the spread, so other settings of the caller are kept but cannot
  // replace this one.
  await app.open('/aspect/list', { ...options, settings: { ...options.settings, [`aspect.${key}_sort`]: '0' } })
  // Without a first row the panel may have nothing to scroll, and a later scrollTo would have no
  // effect.
  await feed(app).locator('article').first().waitFor()
  await app.settled()
}

test('a tab loads when first shown, and keeps its rows and its place while another shows', async ({ app }) => {
  await openFeed(app, 'news')
  // The browser limits a scroll to the end of the area, so a number far beyond its height means
  // "to the bottom", which makes the feed ask for page 2.
  await scrollTo(app, 1e5)
  await lastQuery(app, 'news/list').toEqual({ page: '2' })
  await button(app, '返回顶部').waitFor()
  await scrollTo(app, 900)
  // The activities have not been asked for yet, so the request must come from showing their tab.
  expect(await app.requests('activity/index')).toEqual([])

  // The finger moves left, from x 330 to x 60 at the same height, which brings in the next tab.
  await app.swipe([330, 500], [60, 500])
  await tab(app, '楼盘活动', true).waitFor()
  await app.sees('春风里团购专场')
  // The button had appeared for the scrolled news. It must not carry over to a tab that has not
  // been scrolled.
  expect(await button(app, '返回顶部').count()).toBe(0)
  await tab(app, '资讯').click()
  await tab(app, '资讯', true).waitFor()
  expect(await scrollTop(app)).toBe(900)
  // These are still the requests for page 1 and page 2, so coming back used the rows already there
  // and did not fetch them again.
  expect(await app.requests('news/list')).toHaveLength(2)

  // A double tap on another tab reloads the current one.
  await tab(app, '问答').evaluate((other: HTMLElement) => [1, 2].forEach(() => other.click()))
  await lastQuery(app, 'news/list').toEqual({ page: '1' })
  expect(await scrollTop(app)).toBe(0)
  // The double tap hit the questions tab, yet no questions were requested: it counts as a reload
  // of the news and not as a change of tab.
  expect(await app.requests('question/list')).toEqual([])
})

test('rows that failed to load in a tab load by themselves when the phone is online and the tab is shown', async ({
  app,
}) => {
  const path = 'news/list'
  await openFeed(app, 'news')
  // The fault stays in force until it is lifted below, so page 2 fails while page 1 is already on
  // screen.
  await app.fault({ path, drop: true })
  await scrollTo(app, 1e5)
  await app.sees('加载出错了，请点击加载...')
  await tab(app, '楼盘活动').click()
  await tab(app, '楼盘活动', true).waitFor()
  // With `times: 0` the fault no longer applies, and requests from here on get their normal
  // response.
  await app.fault({ path, times: 0 })
  // The network was never really off. The event alone tells the page that the phone is online
  // again.
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.settled()
  // Page 1 and the failed page 2 are the two requests. The event must not cause a retry while
  // another tab is shown.
  expect(await app.requests(path)).toHaveLength(2)
  await tab(app, '资讯').click()
  // The failed request, its retry, and the refetch of all rows.
  await expect.poll(async () => (await app.requests(path)).filter(({ query }) => query.page === '2')).toHaveLength(3)
  await app.misses('加载出错了，请点击加载...')
})

test('boards that arrive late do not push the news down', async ({ app }) => {
  // Both holds must be in place before the page opens, or a response could slip through. Each one
  // resolves to a function that lets its response go.
  const [showBoards, showNews] = [await app.hold({ path: 'push/resources' }), await app.hold({ path: 'news/list' })]
  await app.open('/aspect/list', { settings: { 'aspect.news_sort': '0' } })
  await feed(app).getByRole('status', { name: '加载中' }).waitFor()
  const heading = feed(app).getByText('即时资讯')
  // The news heading is held back while the boards are unknown, because drawing it now would mean
  // moving it later.
  expect(await heading.count()).toBe(0)
  await showBoards()
  // Measured with the boards in place and the news still pending. The comparison below covers x,
  // y, width and height.
  const place = await heading.boundingBox()
  await showNews()
  await feed(app).locator('article').first().waitFor()
  expect(await heading.boundingBox()).toEqual(place)
})

test('publishing a post scrolls the feed to the top, where the post is shown', async ({ app }) => {
  await openFeed(app, 'quan', { as: 'agent' })
  await scrollTo(app, 900)
  // Scrolling down hides the button. Wait for that, because the browser reports two quick scrolls as one.
  await button(app, '发布').waitFor({ state: 'hidden' })
  // Scrolling up a little brings the button back while the feed is still far from the top, so a
  // later position of 0 must come from publishing.
  await scrollTo(app, 800)
  await app.tap('发布')
  await sendForm(app, { 内容: '滨江一期的江景房今天又降了两万。' })
  await app.sees('提交成功')
  await expect.poll(() => scrollTop(app)).toBe(0)
  await feed(app).getByText('滨江一期的江景房今天又降了两万。').waitFor()
})

test('a keyword and a category are combined, and a category with children unfolds them', async ({ app }) => {
  await openFeed(app, 'asks')
  await app.screen.getByPlaceholder('请输入问题关键词').fill('贷')
  await app.tap('搜索')
  await app.tap('政策法规')
  await app.tap('商业贷款')
  // The first tap unfolds the category and the second picks a child, so the query carries the
  // child's key together with the keyword.
  await lastQuery(app, 'question/list').toEqual({ search: '贷', category: 'lk:401', page: '1' })
  await app.misses('公积金')
  await app.tap('政策法规')
  // Tapping the parent again widens the filter from the child to the parent. The child stays
  // visible but is no longer pressed.
  await lastQuery(app, 'question/list').toEqual({ search: '贷', category: 'lk:zhengcefagui', page: '1' })
  await app.screen.getByRole('button', { name: '商业贷款', pressed: false }).waitFor()
  await app.tap('全部')
  // Clearing the category leaves the keyword in the query.
  await lastQuery(app, 'question/list').toEqual({ search: '贷', page: '1' })
})

test('reloading a tab with a double tap clears its keyword and category', async ({ app }) => {
  await openFeed(app, 'news')
  await app.screen.getByPlaceholder('请输入资讯关键词').fill('公积金')
  await app.tap('搜索')
  await app.tap('政策解读')
  // Both clicks run in one call inside the page, so no round trip of the test comes between them
  // and they count as a double tap.
  await tab(app, '资讯').evaluate((strip: HTMLElement) => [1, 2].forEach(() => strip.click()))
  await lastQuery(app, 'news/list').toEqual({ page: '1' })
  await app.screen.getByRole('button', { name: '全部', pressed: true }).waitFor()
  expect(await app.screen.getByPlaceholder('请输入资讯关键词').inputValue()).toBe('')
})

test("the user's own and followed posts have their own endpoints, and need a login", async ({ app }) => {
  await openFeed(app, 'video')
  // Without a login the button to publish is absent, and asking for followed posts leads to the
  // login page.
  expect(await button(app, '发布').count()).toBe(0)
  await app.tap('我的关注')
  await app.at('mainLoginLogin')

  await openFeed(app, 'video', { as: 'agent' })
  await app.tap('我的发布')
  await lastQuery(app, 'moment/list-self').toEqual({ type: '1', is_video: '1', page: '1' })

  await openFeed(app, 'quan', { as: 'agent' })
  await app.tap('我的发布')
  // The user's own list also contains posts that still wait for approval.
  await app.sees('待审核')
})

test('a video stops when it is scrolled out of sight', async ({ app }) => {
  await openFeed(app, 'video')
  // A looping video cannot end by itself, so if its controls go away, the scrolling was the cause.
  await feed(app).evaluate((area) => area.querySelectorAll('video').forEach((video) => (video.loop = true)))
  await app.tap('播放视频')
  await feed(app).locator('video[controls]').waitFor()
  // The extra padding makes the area long enough to scroll by 300 pixels, however few videos there
  // are.
  await feed(app).evaluate((area) => Object.assign(area.style, { paddingBottom: '600px' }))
  await scrollTo(app, 300)
  await feed(app).locator('video[controls]').waitFor({ state: 'detached' })
})

test('following a project marks all its cards; unfollowing asks first', async ({ app }) => {
  await openFeed(app, 'houses', { as: 'member' })
  const buttons = feed(app).locator('header', { hasText: '春风里' }).locator('[aria-pressed]')
  // Equal texts collapse into one. A single entry therefore means that all cards of the project
  // agree, and an empty list means that no card is left.
  const texts = async () => [...new Set((await buttons.allTextContents()).map((text) => text.trim()))]
  // With one card, the check that all of them change would prove nothing.
  expect(await buttons.count()).toBeGreaterThan(1)
  await buttons.first().click()
  await expect.poll(texts).toEqual(['已关注'])

  await app.tap('我的关注')
  await lastQuery(app, 'moment/list-focus').toEqual({ type: '2', page: '1' })
  await buttons.first().click()
  await app.sees('是否取消关注春风里?')
  await app.answer('确定')
  // The second request is the refetch after unfollowing, which takes the project out of the list.
  await expect.poll(() => app.requests('moment/list-focus')).toHaveLength(2)
  await expect.poll(texts).toEqual([])
})

// Following and opening the list overlap, so their responses can arrive in either order. One test
// is made for each order.
for (const first of ['list', 'follow'])
  test(`a project that is being followed appears in "我的关注" if the response to the ${first} arrives first`, async ({
    app,
  }) => {
    await openFeed(app, 'houses', { as: 'member' })
    const project = feed(app).locator('header', { hasText: '春风里' }).first()
    const path = 'moment/list-focus'
    const release = {
      follow: await app.hold({ path: 'bookmark/toggle' }),
      list: await app.hold({ path, times: 1, body: { status: 'success', data: [] } }),
    }
    await project.getByText('关注').click()
    await app.tap('我的关注')
    await expect.poll(() => app.requests(path)).toHaveLength(1)
    await release[first as keyof typeof release]()
    // The text shows that the first response has been handled before the second is let go. Without
    // this wait the two orders could blur.
    await app.sees(first === 'list' ? '暂无' : '关注成功')
    // One of these two has been released already, so the test relies on a repeated release doing
    // no harm.
    await release.follow()
    await release.list()
    await project.getByText('已关注').waitFor()
  })

test('an activity is signed up for in place', async ({ app }) => {
  await openFeed(app, 'activity')
  await button(app, '楼盘活动').first().click()
  await app.screen.getByRole('form').waitFor()
  // The form opens over the feed: the route is still that of the discover page.
  await app.at('aspectList')
})

test('a post can be followed, liked and commented on, also if its picture is missing', async ({ app }) => {
  const id = cases.moment.linksProject
  // The portal's own answer is the base and just its pictures are replaced, so the rest of the
  // page works with real data.
  const answer = await app.ask<object>(`moment/get?id=${id}`)
  await app.fault({
    path: 'moment/get',
    body: { ...answer, data: { ...answer.data, tujis: [{ thumb: '/pictures/missing/0.svg' }] } },
  })
  await app.open(`/aspect/quan/detail?id=${id}`, { as: 'member' })
  await app.sees('春风里动态详情')
  await app.tap('关注')
  await app.sees('已关注')
  await button(app, '点赞').click()
  await app.screen.getByRole('button', { name: '点赞', pressed: true }).waitFor()
  await app.sees('亲，感谢您的参与')
  // Checked again after the notice, to see that the like has not been taken back in the meantime.
  expect(await button(app, '点赞').getAttribute('aria-pressed')).toBe('true')

  await app.screen.getByPlaceholder('发表你的观点吧').fill('请问活动到哪一天结束呢？')
  await app.tap('发送')
  await app.sees('你的评论将在审核通过后展示')

  // The fault replaces the answer for this path whatever the id, so it must be lifted before an
  // unknown id is opened.
  await app.fault({ path: 'moment/get', times: 0 })
  await app.open('/aspect/quan/detail?id=9999', { as: 'member' })
  await app.screen.getByPlaceholder('发表你的观点吧').waitFor({ state: 'detached' })
  await app.sees('暂无相关数据...')
})

test("a member's new post is shown in the feed", async ({ app }) => {
  const content = '看了一个月，终于定下了滨江花园的三房。'
  await openFeed(app, 'quan', { as: 'member' })
  await app.tap('发布')
  // A member writes the post on another page, whereas the agent above does it from the feed.
  // Sending it leads back to the feed.
  await app.at('mainAdviserShow')
  await sendForm(app, { 内容: content })
  await app.at('aspectList')
  await app.sees(content)
})
