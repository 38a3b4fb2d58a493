/*
 * Does every deed of a table once under each kind of trouble with the connection, and compares the
 * portal's own count before and after. `prepare` leads to the button without tapping it, so that a
 * weather can arrange its trouble first and then call `send`, which taps twice. A round passes if
 * the message appears and the count has grown by exactly one. The two tests at the end hold back a
 * lookup while two different cards are tapped, and expect the second card to win.
 */
import type { Locator } from 'playwright-core'
import { PASSPHRASE } from '../../../portal/city/campaigns'
import { cases } from '../../../portal/city/cases'
import { showcaseOrders } from '../../../portal/office/orders'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, cardWith, fill } from '../../support/steps'

/**
 * The test uses the difference between two results of `done`, so a deed must raise that number by
 * exactly one, whatever it was before.
 */
interface Deed {
  as: string
  /** The page that lies below the one where it is done. */
  from: string
  /** Up to the button that does it. */
  prepare(app: App): Promise<Locator>
  /** What is posted. */
  path: string
  /** How often the portal has done it. */
  done(app: App): Promise<number>
  /**
   * The text for a user who is still on the page of the button. It also serves as the default for
   * `toldElsewhere`.
   */
  told: string | RegExp
  /** The same, for a user who has gone on to another page. */
  toldElsewhere?: string | RegExp
}

/**
 * Reads the list as the given user and returns its length, which suits deeds that add one row.
 */
const rowsOf = (path: string, as: string) => async (app: App) => (await app.read<object[]>(path, as)).length
const dialogButton = (app: App) => app.page.locator('.van-dialog').getByRole('button', { name: '确定', exact: true })

/** Opens the page as a tapped notice does, with the one below it alive. */
async function goOn(app: App, url: string) {
  // The first page must have settled before the push arrives, because it stays alive below and is
  // the one a step back leads to.
  await app.settled()
  await app.page.evaluate((message) => window.phone.tapPush(message), { url })
  // Compares the end only, since `location.href` also contains the origin.
  await app.page.waitForFunction((address) => location.href.endsWith(address), url)
  await app.still()
}

const deeds: Record<string, Deed> = {
  'a withdrawal': {
    as: 'member',
    from: '/main/wallet',
    async prepare(app) {
      await app.tap('提现余额')
      await app.screen.getByLabel('提现金额').fill('300')
      await app.screen.getByLabel('账户号码').fill('13800000001')
      await app.screen.getByLabel('户主名称').fill('周雨桐')
      return button(app, '申请提现')
    },
    path: 'admin/balance/extract/apply',
    // Turns the balance into a count: 500 gives 0, 200 after one withdrawal of 300 gives 1, and a
    // second withdrawal would give 2.
    done: async (app) => (500 - Number((await app.read('user/balance', 'member')).balance)) / 300,
    told: '申请提交成功, 请等待审核',
  },
  'a payment': {
    as: 'agent',
    from: '/main/order/list',
    async prepare(app) {
      await cardWith(app, showcaseOrders.unpaid).getByRole('button', { name: '去支付' }).click()
      await app.screen.getByRole('radio', { name: '余额支付' }).click()
      return button(app, '立即支付')
    },
    path: 'order/pay',
    // The order's status serves as the count, so paying must raise it by one.
    done: async (app) => Number((await app.read(`order/get?order_no=${showcaseOrders.unpaid}`, 'agent')).status),
    told: '支付成功',
  },
  'an order': {
    as: 'memberUpgradeRefused',
    from: '/main/wallet',
    async prepare(app) {
      await goOn(app, '/main/vip')
      await app.screen.getByRole('group', { name: '积分抵扣' }).getByRole('spinbutton').fill('250')
      return button(app, '升级VIP')
    },
    path: 'order/create',
    done: rowsOf('order/list?p=100', 'memberUpgradeRefused'),
    told: '应付金额',
    toldElsewhere: '订单已生成',
  },
  'a vote': {
    as: 'member',
    from: '/main/wallet',
    async prepare(app) {
      await goOn(app, `/com/vote/board?id=${cases.vote.onceEach}`)
      await app.screen.getByRole('article').getByRole('button').first().click()
      // The vote is posted by the dialog's button, so the deed starts with an open dialog, which a
      // step back may close before it leaves the page.
      return dialogButton(app)
    },
    path: 'vote/pick',
    // Adds up the votes of all entries, so an extra vote is noticed whichever entry it went to: 7
    // and 5 give 12, and one more vote gives 13.
    async done(app) {
      const entries = await app.read<{ votes: number }[]>(`vote/object/list?id=${cases.vote.onceEach}`)
      return entries.reduce((sum, { votes }) => sum + votes, 0)
    },
    told: '再投一票',
    toldElsewhere: '投票成功',
  },
  'a red envelope': {
    as: 'member',
    from: '/main/wallet',
    async prepare(app) {
      await goOn(app, `/com/envelope/detail?id=${cases.envelope.passphrase}`)
      await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
      return button(app, '拆红包')
    },
    path: 'plugin/envelope/open',
    done: rowsOf(`plugin/envelope/records?p=100&activity_id=${cases.envelope.passphrase}`, 'member'),
    told: '恭喜你获得现金红包',
    toldElsewhere: /红包.*元/,
  },
  'a draw': {
    as: 'memberWithoutVip',
    from: '/main/wallet',
    async prepare(app) {
      await goOn(app, `/com/topic/game?id=${cases.draw.fivePrizes}`)
      await app.sees('当前剩余抽奖次数:1次')
      // The locator is looked up again when it is used, so it accepts the label both before and
      // during a draw, with or without a space.
      return button(app, /^(立即|正在)\s*抽奖$/)
    },
    path: 'lottery/join/do',
    done: rowsOf(`lottery/winning/list?p=100&activity_id=${cases.draw.fivePrizes}`, 'memberWithoutVip'),
    told: '电饭煲',
  },
  'a sign-in': {
    as: 'member',
    from: '/main/wallet',
    async prepare(app) {
      await goOn(app, '/main/userinfo/signin')
      return button(app, '立即签到')
    },
    path: 'user/clock/mark',
    done: rowsOf('user/point?p=100', 'member'),
    told: '签到成功',
  },
  'a reported client': {
    as: 'agent',
    from: '/main/index',
    async prepare(app) {
      await app.tap('渠道分销')
      await cardWith(app, '1.5%').getByRole('button', { name: '报备客户' }).click()
      await fill(app, { 姓名: '欧阳明', 手机: '13712345678' })
      await choose(app, '到访时间')
      return button(app, '立即报备')
    },
    path: 'admin/distribution/client/create',
    done: rowsOf('admin/distribution/client/list-self?p=100', 'agent'),
    told: '提交成功',
  },
  'a settled commission': {
    as: 'company',
    from: '/main/index',
    async prepare(app) {
      await app.text('成交管理', { exact: true }).last().click()
      await cardWith(app, '31500元').getByRole('button', { name: '结算' }).click()
      return dialogButton(app)
    },
    path: 'admin/distribution/commission/log/check',
    // Settling one deal moves its `checked` up by one, and with it the sum over the company's
    // deals.
    async done(app) {
      const deals = await app.read<{ checked: number }[]>('admin/distribution/commission/log/list', 'company')
      return deals.reduce((sum, { checked }) => sum + checked, 0)
    },
    told: '结算成功',
  },
  'an approved withdrawal': {
    as: 'company',
    from: '/main/index',
    async prepare(app) {
      await app.tap('提现审核')
      await cardWith(app, '3000元').getByRole('button', { name: '申请确认' }).click()
      await app.screen.getByPlaceholder('审核说明').fill('已核对')
      return button(app, '确认')
    },
    path: 'admin/distribution/commission/application/update/status',
    // Follows the single application with id 1, so this must be the one on the 3000元 card that
    // `prepare` taps. If it is absent from the list, reading its status throws.
    async done(app) {
      const list = 'admin/distribution/commission/application/list-channel'
      const withdrawals = await app.read<{ id: number; status: number }[]>(list, 'company')
      return withdrawals.find(({ id }) => id === 1)!.status
    },
    told: '提交成功',
  },
}

/**
 * Each entry sets up its trouble around `send` and resolves when the user has been told. If it
 * rejects, the reason becomes the outcome of the round.
 */
const weathers: Record<string, (app: App, deed: Deed, send: () => Promise<void>) => Promise<void>> = {
  async 'answer lost'(app, { path, told }, send) {
    await app.loseAnswer(path)
    await send()
    await app.sees(told)
  },
  // A deed without `toldElsewhere` must show the same text on the page below.
  async 'answer late, with a tap on back'(app, { path, told, toldElsewhere = told }, send) {
    const release = await app.hold({ path })
    await send()
    // The request must be on its way before the user goes back, otherwise leaving could prevent
    // the deed instead of only outrunning its answer.
    await expect.poll(() => app.requests(path)).toHaveLength(1)
    const href = app.page.url()
    // The first step back may only close a popup.
    while (app.page.url() === href) {
      await app.page.evaluate(() => window.phone.pressBack())
      await app.still()
    }
    // The answer arrives only now, when the page that asked for it is no longer the visible one.
    await release()
    await app.sees(toldElsewhere)
  },
  async 'token expired'(app, { told }, send) {
    // Expires the token after `prepare` has loaded everything, so that the post itself meets the
    // expired token.
    await app.control('expire', {})
    await send()
    await app.sees(told)
  },
}

// One test runs all weathers in sequence, hence the long timeout.
test.for(Object.entries(deeds))('%s happens once, and is told', { timeout: 300_000 }, async ([, deed], { app }) => {
  for (const [weather, pass] of Object.entries(weathers)) {
    // Without the reset, a deed done in the previous weather could not be done again, for example
    // a vote that is allowed once.
    await app.reset()
    await app.open(deed.from, { as: deed.as })
    await app.settled()
    const before = await deed.done(app)
    const target = await deed.prepare(app)
    await app.settled()
    // Every tap is a double one.
    const send = () => target.evaluate((element: HTMLElement) => [element.click(), element.click()]).then(() => {})
    // Turns a failure into the first line of its message, so that the remaining weathers still run
    // and the result shows the reason beside the count.
    const outcome = await pass(app, deed, send).then(
      () => 'told',
      (reason: Error) => reason.message.split('\n')[0],
    )
    // Gives a second post, if the double tap caused one, time to reach the portal before counting.
    await app.settled()
    // A good round gives, for instance, `['token expired', 'told', 1]`. A difference of 2 means
    // that the deed was repeated, and 0 that the message was shown without it.
    expect.soft([weather, outcome, (await deed.done(app)) - before]).toEqual([weather, 'told', 1])
  }
})

test('of two taps on a slow line the later one counts, and is named: a vote', async ({ app }) => {
  await app.open(`/com/vote/board?id=${cases.vote.onceEach}`, { as: 'member' })
  const [first, second] = await app.read<{ id: number; title: string }[]>(`vote/object/list?id=${cases.vote.onceEach}`)
  // Holds the lookup that precedes the question, so that both taps are made before either answer
  // arrives.
  const release = await app.hold({ path: 'vote/project/rest' })
  for (const { title } of [first!, second!]) await cardWith(app, title).getByRole('button').click()
  await release()
  await app.sees(`确定投${second!.title}1票吗？`)
  await app.answer('确定')
  await app.sees('再投一票')
  // The answer to the first tap must not open its own question after the vote for the second.
  await app.misses(`确定投${first!.title}1票吗？`)
  expect((await app.requests('vote/pick')).map(({ body }) => body)).toEqual([{ object_id: second!.id }])
})

test('of two taps on a slow line the later one counts, and is named: a reported client', async ({ app }) => {
  await app.open('/main/merchant/list', { as: 'agent' })
  const projects = app.screen.getByRole('article')
  // Read from the second project before any tap, to be compared with the name in the popup.
  const name = await projects.nth(1).getByRole('heading').textContent()
  const release = await app.hold({ path: 'admin/distribution/client/access-report' })
  for (const at of [0, 1]) await projects.nth(at).getByRole('button', { name: '报备客户' }).click()
  await release()
  const popup = app.screen.getByRole('dialog', { name: '报备客户' })
  await popup.getByText(name!.trim()).waitFor()
  await fill(app, { 姓名: '欧阳明' })
  // Waits for anything still under way, because a late answer to the first tap could otherwise
  // empty the form after the check.
  await app.settled()
  expect(await popup.getByLabel('姓名').inputValue()).toBe('欧阳明')
})
