/*
 * Checks that an action on one page also shows on the pages that lie open beneath it. Each entry
 * of `actions` gives a stack of pages with the text expected before and after, the page on top,
 * and the action. The loop at the end opens the stack from the bottom up, acts on the top page,
 * then goes back through the stack and reads each page again. The pages are reached by going back,
 * not opened anew, so a stale one would show its old text.
 */
import type { Locator } from 'playwright-core'
import { cases } from '../../../portal/city/cases'
import { columnCases } from '../../../portal/city/columns'
import { accounts } from '../../../portal/city/users'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button } from '../../support/steps'

const { moment } = cases

interface OpenPage {
  address: string
  /** The element that shows the action's effect. `reads` has its text before and after. */
  at(app: App): Locator
  reads: [before: string | RegExp, after: string | RegExp]
}

/**
 * `as` and `settings` are handed to `app.open` for the lowest page and hold for the whole test.
 */
interface Action {
  as: OpenOptions['as']
  settings?: OpenOptions['settings']
  /** The open pages below, starting with the lowest. */
  below: OpenPage[]
  on: string
  act(app: App): Promise<unknown>
  message: string
  /** The message after another tap on the button of the lowest page, which must do the opposite. */
  next?: string
}

const card = (at: number) => (app: App) => app.screen.getByRole('article').nth(at)
const within = (place: (app: App) => Locator, name: string | RegExp) => (app: App) =>
  place(app).getByRole('button', { name }).first()
/**
 * The pattern is open at the start, so it finds the button as 收藏 and as 已收藏.
 */
const bar = (app: App) => app.screen.getByRole('button', { name: /收藏$/ })
const tap = (name: string) => (app: App) => button(app, name).first().click()

const feed = (tab: string) => ({ [`aspect.${tab}_sort`]: '0' })
/**
 * `post` counts from 1 and `card` from 0, so `followed(1)` reads the first card. /关注/ matches both
 * states, so the same locator works before and after.
 */
const followed = (post: number): OpenPage => ({
  address: '/aspect/list',
  at: within(card(post - 1), /关注/),
  reads: ['关注', '已关注'],
})
const favourite = (address: string): OpenPage => ({ address, at: bar, reads: ['收藏', '已收藏'] })

const actions: Record<string, Action> = {
  'a like on a post': {
    as: 'member',
    settings: feed('quan'),
    below: [{ address: '/aspect/list', at: within(card(0), '点赞'), reads: ['46', '47'] }],
    on: `/aspect/quan/detail?id=${moment.fivePictures}`,
    act: tap('点赞'),
    message: '亲，感谢您的参与',
  },
  'a like on the answer to a question': {
    as: 'member',
    below: [{ address: `/house/ask?id=${cases.house.complete}`, at: within(card(0), '点赞'), reads: ['8', '9'] }],
    on: `/ask/detail?id=${cases.question.bestByAdviser}`,
    act: tap('点赞'),
    message: '亲，感谢您的参与',
  },
  "a like in an adviser's shop": {
    as: 'member',
    below: [
      {
        address: `/house/detail?id=${cases.house.redPacket}&share_from=${accounts.adviser.id}`,
        at: (app) => app.screen.getByRole('group', { name: '分享人' }),
        reads: [/获赞: 63/, /获赞: 64/],
      },
    ],
    on: `/shop/adviser/detail?id=${accounts.adviser.id}`,
    act: tap('点赞'),
    message: '亲，感谢您的参与',
  },
  'a bookmarked broker': {
    as: 'member',
    settings: feed('quan'),
    below: [followed(moment.video), { ...followed(1), address: `/aspect/quan/detail?id=${moment.video}` }],
    on: `/shop/broker/detail?id=${accounts.agent.id}`,
    act: tap('收藏'),
    message: '收藏成功！',
    next: '取消关注成功',
  },
  'an author who is followed': {
    as: 'member',
    below: [favourite(`/shop/broker/detail?id=${accounts.agent.id}`)],
    on: `/aspect/quan/detail?id=${moment.video}`,
    act: tap('关注'),
    message: '关注成功',
  },
  'a bookmarked project': {
    as: 'memberWithoutVip',
    settings: feed('houses'),
    below: [followed(1), favourite(`/house/detail?id=${cases.house.complete}`)],
    on: `/house/moredetail?id=${cases.house.complete}`,
    act: tap('收藏'),
    message: '收藏成功！',
  },
  'a subscription': {
    as: 'agent',
    below: [
      {
        address: '/main/subscribe/cate',
        at: (app) => app.screen.getByRole('link', { name: '楼市周报' }),
        reads: [/添加订阅/, /取消订阅/],
      },
    ],
    on: `/main/subscribe/list?id=${columnCases.everyLink}`,
    act: tap('添加订阅'),
    message: '订阅成功',
  },
  'a vote': {
    as: 'member',
    below: [
      { address: `/com/vote/board?id=${cases.vote.brokers}`, at: card(0), reads: [/给TA投票128票/, /已投票129票/] },
      {
        address: `/com/vote/list?id=${cases.vote.brokers}`,
        at: (app) => app.screen.getByRole('link').filter({ hasText: accounts.agent.name }),
        reads: [/128/, /129/],
      },
    ],
    on: '/com/vote/detail?id=1',
    // The page goes back to its main view before the count is read: 128 votes plus this one make
    // 129.
    async act(app) {
      await app.tap('投TA一票')
      await app.answer('确定')
      await app.tap('返回主页')
    },
    message: '129',
  },
  'a favourite that is dropped': {
    as: 'member',
    below: [{ ...favourite(`/rent/detail?id=${cases.rent.redTitle}`), reads: ['已收藏', '收藏'] }],
    on: '/main/apply/collect',
    // The list must have shrunk to the one rental before the swipe, or the wrong card would be
    // moved. The swipe runs 180 pixels to the left, and the card's button is clicked after it.
    async act(app) {
      await app.tap('出租')
      await expect.poll(() => app.screen.getByRole('article').count()).toBe(1)
      await app.swipe([300, 150], [120, 150])
      await card(0)(app).getByRole('button').click()
      await app.answer('确定')
    },
    message: '取消收藏成功！',
  },
}

/**
 * A plain string must equal the whole trimmed text, because 已收藏 also contains 收藏 and a looser
 * check would pass in both states. Patterns may match a part.
 */
const expectText = (app: App, { address, at }: OpenPage, text: string | RegExp) =>
  expect
    .poll(async () => (await at(app).textContent())?.trim(), { message: address })
    .toEqual(typeof text === 'string' ? text : expect.stringMatching(text))

/**
 * Waits for the address to change, so `url` must differ from the current page's address.
 */
async function push(app: App, url: string) {
  const before = app.page.url()
  await app.settled()
  await app.page.evaluate((address) => window.phone.tapPush({ url: address }), url)
  await expect.poll(() => app.page.url()).not.toBe(before)
  await app.settled()
}

for (const [name, { below, on, act, message, next, ...how }] of Object.entries(actions))
  test(`${name} shows on every open page`, async ({ app }) => {
    for (const [depth, page] of below.entries()) {
      // Depth 0 starts the app; later pages are pushed on top, which keeps the earlier ones open.
      await (depth ? push(app, page.address) : app.open(page.address, how))
      await expectText(app, page, page.reads[0])
    }
    await push(app, on)
    await act(app)
    await app.sees(message)
    // Going back meets the pages from the top down, so the list is walked in reverse.
    for (const page of below.toReversed()) {
      await app.page.goBack()
      await expectText(app, page, page.reads[1])
    }
    if (!next) return
    // The lowest page is on screen now. If it had updated its text but not its state, this tap
    // would repeat the action, not undo it.
    await below[0]!.at(app).click()
    await app.sees(next)
  })
