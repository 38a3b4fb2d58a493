/*
 * Takes orders, recharges and paid certifications through the checkout, with the balance or a
 * payment app, and checks that nothing is paid twice or lost. Most tests reach the checkout
 * directly by `checkOut` or through the list of orders by `fromOrderList`; the second leaves a
 * page below, to which a successful payment returns. `phoneAnswers` decides what the phone reports
 * about a payment, while `app.hold`, `app.fault` and `app.loseAnswer` disturb the server's side.
 * The outcome is read from the screen, from the requests and phone calls that were recorded, and
 * from the balance on the server.
 */
import { cases } from '../../../portal/city/cases'
import { showcaseOrders } from '../../../portal/office/orders'
import { PAYMENT_UNREPORTED } from '../../../src/platform/payment-provider'
import type { App, OpenOptions } from '../../support/app'
import { answerChanged, answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lookAwayForLong, openPages, phoneAnswers, sendForm, shownQuery } from '../../support/steps'
import { IPHONE } from './steps'

/**
 * The options come last, so a test can replace the account as well as add settings or a device.
 */
const checkOut = (app: App, order: keyof typeof showcaseOrders, options?: OpenOptions) =>
  app.open(`/main/pay?order_no=${showcaseOrders[order]}`, { as: 'agent', ...options })

async function payBy(app: App, channel: string) {
  await app.screen.getByRole('radio', { name: channel }).click()
  await app.tap('立即支付')
}

/** Pays the order that was sent to WeChat first. The phone does not learn of the payment. */
async function payUnnoticed(app: App) {
  // The second argument of the phone call is JSON and names the address for the provider's notice.
  // Posting there pays the order on the server alone. A payment must have been requested before,
  // or there is no call to take apart.
  const [[, order]] = (await app.phoneCalls('payment', 'request')) as [[string, string]]
  await fetch(JSON.parse(order).notify_url, { method: 'POST' })
}

const firstOrder = (app: App) => app.screen.getByRole('article').filter({ hasText: showcaseOrders.unpaid })

async function fromOrderList(app: App) {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).getByRole('button', { name: '去支付' }).click()
  await app.at('mainPayPay')
}

/**
 * The order of the checks follows the app: the message, the return to the list, then the refreshed
 * entry. A paid order has no button left, so it cannot be paid again from here.
 */
async function isBackAndPaid(app: App) {
  await app.sees('支付成功')
  await app.at('mainOrderList')
  await firstOrder(app).getByText('已支付').waitFor()
  expect(await firstOrder(app).getByRole('button').count()).toBe(0)
}

test('the balance is refused with its reason, and pays at the next try', async ({ app }) => {
  // The fault is set before the page opens but waits for the first `order/pay`, so loading the
  // checkout does not use it up.
  await app.fault({ path: 'order/pay', times: 1, message: '钱包已冻结' })
  await fromOrderList(app)
  await app.tap('立即支付')
  await app.sees('请先选择支付方式')
  await payBy(app, '余额支付')
  await app.sees('支付失败：钱包已冻结')
  await app.answer('确定')
  // The chosen channel survives the refusal, so a tap on the button is enough.
  await app.tap('立即支付')
  await isBackAndPaid(app)
  // Paying from the balance never involves a payment app.
  expect(await app.phoneCalls('payment', 'request')).toEqual([])
})

for (const [channel, pay_channel, provider, orderInfo] of [
  ['微信支付', 'wechat.app', 'wxpay', /^\{"out_trade_no":"LJ/],
  ['支付宝支付', 'alipay.app', 'alipay', /^out_trade_no=LJ/],
] as const)
  test(`${channel} is cancelled, fails, and pays`, async ({ app }) => {
    await fromOrderList(app)
    // A cancelled payment just shows a message, whereas a failed one opens a dialog that has to be
    // confirmed before the next try.
    await phoneAnswers(app, 'payment', 'request', 'cancel')
    await payBy(app, channel)
    await app.sees('取消支付')

    await phoneAnswers(app, 'payment', 'request', 'failure')
    await app.tap('立即支付')
    await app.sees('支付失败：requestPayment:fail 支付渠道暂不可用')
    await app.answer('确定')

    // The server handles this request, but its answer is lost. The same order must still be
    // payable at the next tap.
    await app.loseAnswer('order/pay')
    await app.tap('立即支付')
    await app.sees('支付失败：服务器连接错误！')
    await app.answer('确定')

    await phoneAnswers(app, 'payment', 'request', 'success')
    await app.tap('立即支付')
    await isBackAndPaid(app)
    expect((await app.requests('order/pay')).at(-1)!.body).toEqual({ order_no: showcaseOrders.unpaid, pay_channel })
    // The two providers take different order data: JSON for WeChat, and a query string for Alipay.
    expect((await app.phoneCalls('payment', 'request')).at(-1)).toEqual([provider, expect.stringMatching(orderInfo)])
  })

test('a payment that never reports back is looked up, and is not lost', async ({ app }) => {
  await fromOrderList(app)
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  await payBy(app, '微信支付')
  await app.sees(PAYMENT_UNREPORTED)
  await app.answer('确定')
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  // The real order is kept as a template, so that the prepared answer below differs from it in the
  // status alone.
  const unpaid = await app.read(`order/get?order_no=${showcaseOrders.unpaid}`, 'agent')
  const release = await app.hold({ path: 'order/pay' })
  await app.tap('立即支付')
  // The prepared answer is set once the second `order/pay` is in flight. Set earlier, it could be
  // used up by a read of the order before the payment, and the lookup afterwards would not see
  // status 1.
  await expect.poll(() => app.requests('order/pay')).toHaveLength(2)
  await app.fault({ path: 'order/get', times: 1, body: { status: 'success', data: { ...unpaid, status: 1 } } })
  await release()
  await app.sees('支付成功')
  await app.at('mainOrderList')
})

test('a payment reported by the phone counts as paid, also if the server learns of it late', async ({ app }) => {
  await fromOrderList(app)
  // The server's confirmation is held back, and `order/get` as well once the phone has been asked.
  // The phone's report is then the sole evidence of the payment.
  await app.hold({ path: 'order/paid' })
  await phoneAnswers(app, 'payment', 'request', 'success')
  await app.ownPage.clock.install()
  await payBy(app, '微信支付')
  await expect.poll(() => app.phoneCalls('payment', 'request')).toHaveLength(1)
  await app.hold({ path: 'order/get' })
  // The installed clock lets the test pass the wait for the server in an instant. One more second
  // then covers the pause before the return to the list.
  await app.ownPage.clock.runFor(10_000)
  await app.sees('支付成功')
  await app.ownPage.clock.runFor(1000)
  await app.at('mainOrderList')
})

/** Resolves to the balance of the account "agent", and the number of payment requests. */
const spent = async (app: App) => {
  // The balance is sent as text, so it is converted to compare as a number. After the unpaid order
  // of 29.70, a wallet of 500.00 gives [470.3, 1].
  const { balance } = await app.read('user/balance', 'agent')
  return [Number(balance), (await app.requests('order/pay')).length]
}

/** Expects that the checkout shows the order's state and no payment. */
async function showsAsItIs(app: App, state: string) {
  // The state is awaited first, because `count` reads the page once. Zero radios would also be
  // found on a page that is still loading.
  await app.screen.getByRole('definition').filter({ hasText: state }).waitFor()
  expect(await app.screen.getByRole('radio').count()).toBe(0)
  expect(await app.text('立即支付').count()).toBe(0)
}

test('two taps pay once, and the page that stays then asks for nothing more', async ({ app }) => {
  await checkOut(app, 'equalToBalance')
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  // Both clicks happen in one script, before the page can draw a disabled button in between. The
  // guard against paying twice therefore cannot rest on the display.
  await app.text('立即支付').evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.sees('支付成功')
  await showsAsItIs(app, '已支付')
  // The order costs as much as the wallet holds, so one payment leaves exactly 0.
  expect(await spent(app)).toEqual([0, 1])
})

for (const [order, state] of [
  ['paid', '已支付'],
  ['closed', '已关闭'],
  ['refunded', '已退款'],
] as const)
  test(`an order that is ${order} shows its state and a button to leave`, async ({ app }) => {
    await checkOut(app, order)
    await showsAsItIs(app, state)
    // The checkout was opened directly, with no page below, so leaving it leads to the home page.
    await button(app, '返回').last().click()
    await app.at('indexIndex')
  })

test('an order that another phone has paid is not paid again', async ({ app }) => {
  await fromOrderList(app)
  // The checkout is loaded and the channel chosen before the other phone pays, so this page still
  // believes the order to be unpaid.
  await app.screen.getByRole('radio', { name: '微信支付' }).click()
  const other = app.another()
  await fromOrderList(other)
  await payBy(other, '余额支付')
  await isBackAndPaid(other)
  await other.rest()
  await app.tap('立即支付')
  await showsAsItIs(app, '已支付')
  expect(await app.phoneCalls('payment', 'request')).toEqual([])
  // The balance fell once, from 500 to 470.3, which is the other phone's payment.
  expect(await spent(app)).toEqual([470.3, 1])
})

test('the user cannot leave the checkout while a payment is in flight', async ({ app }) => {
  await fromOrderList(app)
  const release = await app.hold({ path: 'order/pay' })
  await payBy(app, '余额支付')
  // The request must have been sent before the back key is pressed, or the test would not meet a
  // payment in flight.
  await expect.poll(() => app.requests('order/pay')).toHaveLength(1)
  await app.page.evaluate(() => window.phone.pressBack())
  await app.still()
  await app.at('mainPayPay')
  await release()
  await isBackAndPaid(app)
  expect(await spent(app)).toEqual([470.3, 1])
})

test('a payment from the balance whose response is lost counts as paid', async ({ app }) => {
  await fromOrderList(app)
  await app.loseAnswer('order/pay')
  await payBy(app, '余额支付')
  await isBackAndPaid(app)
  // One request is enough: the page finds out that the order is paid instead of sending the
  // payment again.
  expect(await spent(app)).toEqual([470.3, 1])
})

for (const [channel, from, buy, reason] of [
  ['余额支付', '/main/vip', '升级VIP', '您已是VIP会员！'],
  ['微信支付', `/house/redpacket/detail?id=${cases.redPacket.paid}`, '领取红包', '您已提交过，请勿重复提交'],
] as const)
  test(`a duplicate order cannot be paid: by ${channel} from ${from}`, async ({ app }) => {
    const buyer = { as: 'memberWithoutIm' }
    // Opening the page twice creates two orders for the same thing. The second is paid, and the
    // first stays in the list as the duplicate.
    for (const time of [1, 2]) {
      await app.open(from, buyer)
      await button(app, buy).click()
      if (from !== '/main/vip') await sendForm(app, {})
      await app.at('mainPayPay')
      if (time === 2) await payBy(app, '余额支付')
    }
    await app.sees('支付成功')
    // Taken after the purchase, this is the balance that must be unchanged at the end, when the
    // duplicate has been refused and closed.
    const { balance } = await app.read('user/balance', buyer.as)

    await app.open('/main/order/list', buyer)
    await app.tap('去支付')
    await payBy(app, channel)
    await app.sees(`支付失败：${reason}`)
    await app.answer('确定')
    await showsAsItIs(app, '已关闭')
    expect(await app.phoneCalls('payment', 'request')).toEqual([])
    expect(await app.read('user/balance', buyer.as)).toMatchObject({ balance })
  })

test('a payment is refunded, and not shown as a success, if another phone has bought the same thing', async ({
  app,
}) => {
  const buyer = { as: 'memberWithoutIm' }
  // Two orders again, but now the newer one is waiting in the phone's payment window while the
  // other phone buys the same thing with the older one.
  for (const _time of [1, 2]) {
    await app.open('/main/vip', buyer)
    await app.tap('升级VIP')
    await app.at('mainPayPay')
  }
  await payBy(app, '微信支付')
  await app.text('成功').waitFor()
  const other = app.another()
  await other.open('/main/order/list', buyer)
  await button(other, '去支付').last().click()
  await payBy(other, '余额支付')
  await other.sees('支付成功')
  await other.rest()
  // The payment succeeds on the phone, yet the purchase has already been made, so the order ends
  // as refunded.
  await app.tap('成功')
  await showsAsItIs(app, '已退款')
})

test('an order is shown as paid if the user goes back right after paying', async ({ app }) => {
  await fromOrderList(app)
  // The page has to be loaded before the clock stops, since work that depends on timers would then
  // stand still.
  await app.screen.getByRole('radio', { name: '余额支付' }).waitFor()
  await app.ownPage.clock.install()
  // With the clock paused, the checkout cannot return by its own timer, and the user's step back
  // comes first. `pauseAt` can only move forward, hence a time one minute ahead.
  await app.ownPage.clock.pauseAt(Date.now() + 60_000)
  await payBy(app, '余额支付')
  await app.page.getByText('支付成功').waitFor({ state: 'attached' })
  await app.page.goBack()
  await app.at('mainOrderList')
  await app.ownPage.clock.resume()
  await firstOrder(app).getByText('已支付').waitFor()
})

test('backIndex 2 also closes the page that opened the checkout, and refetches the one below', async ({ app }) => {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).waitFor()
  for (const [url, id, name] of [
    ['/main/wallet?from=', 1, 'mainWalletWallet'],
    [`/main/pay?order_no=${showcaseOrders.unpaid}&backIndex=`, 2, 'mainPayPay'],
  ] as const) {
    // The address ends in an open parameter that takes the id, so `backIndex=` with id 2 opens the
    // checkout with backIndex 2. The pages now lie as list, wallet, checkout.
    await app.page.evaluate((message) => window.phone.tapPush(message), { url, id })
    await app.at(name)
  }
  await payBy(app, '余额支付')
  // Landing on the list shows that the wallet was closed too, and the paid entry shows that the
  // list was fetched again.
  await isBackAndPaid(app)
})

test('the checkout shows points, an insufficient balance and the channels for a recharge', async ({ app }) => {
  await checkOut(app, 'recharge', { settings: { 'fragment.switch': { payment: { 'alipay.app': 1 } } } })
  await app.sees('支付宝支付')
  // A recharge cannot be paid from the balance it is meant to fill. The one channel that is
  // switched on remains, and the balance is not even requested.
  expect(await app.screen.getByRole('radio').count()).toBe(1)
  expect(await app.requests('user/balance')).toEqual([])

  await checkOut(app, 'withPoints')
  // The points reduce the sum to be paid: 99.00 - 10.00 = 89.00.
  for (const text of ['￥99.00', '1000积分抵扣10.00元', '应付金额：￥89.00']) await app.sees(text)

  await checkOut(app, 'unreadableAttrs')
  // The pattern covers the whole text, because "1000积分抵扣10.00元" also ends with these characters.
  await app.sees(/^0积分抵扣10.00元$/)

  await checkOut(app, 'dearerThanBalance')
  expect(await app.screen.getByRole('radio', { name: '余额不足,不可使用 500.00元' }).isDisabled()).toBe(true)
})

for (const channel of ['余额支付', '微信支付'])
  test(`a purchase paid by ${channel} from the list of orders is no longer offered on the page below`, async ({
    app,
  }) => {
    await app.open(`/house/special/detail?id=${cases.special.paid}`, { as: 'member' })
    // The order is created past the open page, which goes on offering the purchase until it is
    // fetched again.
    await app.post('order/create', { good_type: 'special', good_num: 1, good_id: cases.special.paid }, 'member')
    await app.sees('立即预约')
    await app.page.evaluate(() => window.phone.tapPush({ url: '/main/order/list?from=', id: 1 }))
    await button(app, '去支付').first().click()
    // This answer matters to WeChat alone; a payment from the balance does not ask the phone.
    await phoneAnswers(app, 'payment', 'request', 'success')
    await payBy(app, channel)
    await app.at('mainOrderList')
    await app.page.goBack()
    await app.sees('您已预约')
  })

test('a balance that is loading or has failed to load is not shown as insufficient', async ({ app }) => {
  const wallet = () => app.screen.getByRole('radio').first().textContent()
  const release = await app.hold({ path: 'user/balance' })
  await checkOut(app, 'unpaid')
  // Dashes stand for a balance that is not known yet. Taking it for 0 would block the channel as
  // insufficient.
  await expect.poll(wallet).toBe('余额支付--元')
  await release()
  await expect.poll(wallet).toBe('余额支付500.00元')

  await app.fault({ path: 'user/balance', times: 1, message: '服务繁忙' })
  await checkOut(app, 'unpaid')
  await app.sees('服务繁忙')
  // Although its balance could not be loaded, the wallet stays selectable, and the payment itself
  // decides.
  await payBy(app, '余额支付')
  await app.sees('支付成功')
})

test('a wallet that was emptied meanwhile is shown as it is after the refusal', async ({ app }) => {
  await checkOut(app, 'equalToBalance')
  await app.screen.getByRole('radio', { name: '余额支付' }).waitFor()
  // Another order takes 29.70 from the wallet after the checkout has read it. The 470.30 left no
  // longer cover the 500.00 due, though the page still offers the balance.
  await app.post('order/pay', { order_no: showcaseOrders.unpaid, pay_channel: 'balance' }, 'agent')
  await payBy(app, '余额支付')
  await app.sees('支付失败：余额不足')
  await app.answer('确定')
  await app.sees('余额不足,不可使用')
})

test('a wallet that was filled meanwhile pays at the return to the checkout', async ({ app }) => {
  await checkOut(app, 'dearerThanBalance')
  await app.sees('余额不足,不可使用')
  // The wallet opens on top of the checkout, which stays alive below and has to read the balance
  // again at the return: 500 + 1000 = 1500.
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/wallet?from=', id: 1 }))
  await app.tap('充值账户')
  await app.screen.getByLabel('充值金额').fill('1000')
  await app.tap('确定充值')
  await app.tap('成功')
  await app.sees('￥1500.00')
  await app.page.goBack()
  await payBy(app, '余额支付')
  await app.sees('支付成功')
})

test('a wallet that was filled on another phone can be chosen after a tap on the button', async ({ app }) => {
  await checkOut(app, 'dearerThanBalance')
  await app.sees('余额不足,不可使用')
  await answerWith(app, 'user/balance', { balance: '2000.00' })
  // No channel can pay yet from what the page knows. This tap makes it fetch the balance again,
  // and only then can the wallet be chosen.
  await app.tap('立即支付')
  await payBy(app, '余额支付')
  await expect.poll(() => app.requests('order/pay')).toHaveLength(1)
})

test('a total that has changed is shown first, and paid at the next tap', async ({ app }) => {
  await checkOut(app, 'unpaid')
  await app.sees('29.70')
  // The server's total rises from 29.70 to 297.00 after the page has shown the lower one.
  await answerChanged(app, `order/get?order_no=${showcaseOrders.unpaid}`, { total_amount: '297.00' }, 'agent')
  await payBy(app, '余额支付')
  await app.sees('订单金额有变动，请确认后再支付')
  await app.sees('297.00')
  // The first tap must send no payment, as the user has not agreed to the new sum. The next tap
  // confirms it.
  expect(await app.requests('order/pay')).toEqual([])
  await app.tap('立即支付')
  await expect.poll(() => app.requests('order/pay')).toHaveLength(1)
})

test('an order that cannot be loaded offers nothing to pay, only another try', async ({ app }) => {
  await app.fault({ path: 'order/get', times: 1, message: '服务繁忙' })
  await checkOut(app, 'unpaid')
  await app.sees('订单获取失败')
  expect(await app.text('立即支付').count()).toBe(0)
  await app.tap('刷新')
  await app.sees('立即支付')
})

test('an iPhone is refused and goes back, with nothing loaded', async ({ app }) => {
  await app.open('/main/order/list', { as: 'agent', device: IPHONE })
  await app.tap('去支付')
  await app.sees('IOS端暂不支持操作，请前往小程序操作')
  await app.answer('确定')
  await app.at('mainOrderList')
  // The refusal comes before the order is read, so the checkout leaves no trace on the server.
  expect(await app.requests('order/get')).toEqual([])
})

test('the list of orders has a pager', async ({ app }) => {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).waitFor()
  await app.tap('下一页')
  await app.sees('LJ20260011')
  // The next page replaces the rows instead of adding to them.
  expect(await firstOrder(app).count()).toBe(0)
})

test('the publishing page opens with its original query after the recharge that grants the certification', async ({
  app,
}) => {
  // The title contains a space, `&`, `=` and `?`, which would break the query if it were not
  // encoded, or were encoded twice, on the way through the recharge.
  const query = { community_id: '3', community_title: '滨江 A&B=花园?', entrust_id: '8' }
  const settings = { 'control.sw_auth_account_to_publish': '1' }
  await app.open(`/main/sale/simple?${new URLSearchParams(query)}`, { as: 'uncertifiedAgent', settings })
  await app.screen.getByRole('heading', { name: '充值认证' }).waitFor()
  const amount = app.screen.getByLabel('充值金额')
  await expect.poll(() => amount.inputValue()).toBe('100')
  // The amount is the fee set by the site, so the user may not change it.
  expect(await amount.isEditable()).toBe(false)

  await app.tap('确定充值')
  await app.tap('成功')
  await app.at('mainSaleSimple')
  await expect.poll(() => shownQuery(app)).toEqual(query)
  // The recharge page must be gone from the pages below, or going back from publishing would lead
  // to a payment that is already done.
  await expect.poll(() => openPages(app)).not.toContain('mainWalletPay')
  expect((await app.requests('order/create'))[0]!.body).toEqual({
    good_type: 'balance',
    good_num: '100',
    openid: '',
    is_auth_order: 1,
  })
})

/**
 * Changes the setting on the server while the app still holds the old value.
 */
const raiseFee = (app: App, amount: string) =>
  app.control('settings', { 'control.auth_account_to_publish_recharge_amount': amount })
const shownFee = (app: App) => app.screen.getByLabel('充值金额').inputValue()

test('a certification can be paid if its fee was raised while the app was open', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'uncertifiedAgent' })
  await app.screen.getByRole('button', { name: '充值认证 待认证' }).waitFor()
  await raiseFee(app, '200')
  await app.tap('充值认证')
  await expect.poll(() => shownFee(app)).toBe('200')

  // This time the fee rises after the form has shown it. The server refuses 200, and the refusal
  // makes the form take over 300.
  await raiseFee(app, '300')
  await app.tap('确定充值')
  await app.sees('订单创建失败：认证金额不能少于300元')
  await app.answer('确定')
  await expect.poll(() => shownFee(app)).toBe('300')
  await app.tap('确定充值')
  await app.tap('成功')
  await app.screen.getByRole('button', { name: '充值认证 已认证' }).waitFor()
})

test('a certification is not paid twice if its fee was raised after an unnoticed payment', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'uncertifiedAgent' })
  await app.tap('充值认证')
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  await app.tap('确定充值')
  await app.answer('确定')
  // The old fee is paid without the app's knowledge, and only then is the fee raised. The order of
  // these two steps is the point of the test.
  await payUnnoticed(app)
  await raiseFee(app, '200')
  await lookAwayForLong(app)
  await expect.poll(() => shownFee(app)).toBe('200')
  // The field shows 200, but the tap first finds the earlier order paid. The certification is
  // granted, and no second order is created.
  await app.tap('确定充值')
  await app.screen.getByRole('button', { name: '充值认证 已认证' }).waitFor()
  expect(await app.requests('order/create')).toHaveLength(1)
})

test('a certification is not requested again if the profile could not be refetched', async ({ app }) => {
  await app.open('/main/userinfo/set', {
    as: 'uncertifiedAgent',
    settings: { 'control.sw_auth_account_to_publish': '1' },
  })
  await app.tap('充值认证')
  // Two failures in a row, so a single repetition of the request would not be enough to hide them.
  await app.fault({ path: 'user/profile', times: 2, status: 500 })
  await app.tap('确定充值')
  await app.tap('成功')
  await app.screen.getByRole('button', { name: '充值认证 已认证' }).waitFor()

  // Publishing requires the certification here. The page opens directly, which shows that the app
  // knows of it.
  await app.page.evaluate((message) => window.phone.tapPush(message), { url: '/main/sale/simple?from=', id: 1 })
  await app.at('mainSaleSimple')
})

test('a recharge whose response is lost pays its own order, not a newer one from another phone', async ({ app }) => {
  await app.open('/main/wallet/pay', { as: 'memberWithoutIm' })
  await app.screen.getByLabel('充值金额').fill('50')
  // With `done` and `drop` the server creates the order, but the response never arrives. The app
  // has to find out by itself which order is its own.
  const release = await app.hold({ path: 'order/create', times: 1, done: true, drop: true })
  await app.tap('确定充值')
  await expect.poll(() => app.requests('order/create')).toHaveLength(1)
  await app.page.evaluate(() => window.phone.pressBack())
  const other = app.another()
  // The other phone creates a newer order of the same account before the response is lost. Taking
  // the latest order would pay for the VIP instead.
  await other.open('/main/vip', { as: 'memberWithoutIm' })
  await other.tap('升级VIP')
  await other.at('mainPayPay')
  await other.rest()
  await release()
  await app.tap('成功')
  await app.sees('支付成功')
  expect(await app.phoneCalls('payment', 'request')).toEqual([['wxpay', expect.stringContaining('"50.00"')]])
  // The wallet grows by the 50 of the recharge: 500 + 50 = 550.
  expect(await app.read('user/balance', 'memberWithoutIm')).toMatchObject({ balance: '550.00' })
})

test('a recharge that arrives without a word to the phone is not paid again', async ({ app }) => {
  await app.open('/main/wallet', { as: 'member' })
  await app.tap('充值账户')
  await app.screen.getByLabel('充值金额').fill('50')
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  await app.tap('确定充值')
  await app.sees(PAYMENT_UNREPORTED)
  await app.answer('确定')
  await payUnnoticed(app)
  // The second tap looks up the first order, finds it paid and shows the new balance of 550.
  await app.tap('确定充值')
  await app.sees('￥550.00')
  expect(await app.requests('order/create')).toHaveLength(1)
})

test('a recharge of a different amount creates a new order, and so does one whose order cannot be found', async ({
  app,
}) => {
  await app.open('/main/wallet', { as: 'member' })
  await app.tap('充值账户')
  const recharge = async (amount: string) => {
    await app.screen.getByLabel('充值金额').fill(amount)
    await app.tap('确定充值')
  }
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  await recharge('50')
  await app.answer('确定')
  await payUnnoticed(app)
  await phoneAnswers(app, 'payment', 'request', 'cancel')
  // The amount differs, so the earlier order of 50 is not reused, although its outcome was never
  // reported.
  await recharge('500')
  await app.sees('取消支付')
  // Now the amount is the same as before, but the lookup fails, and a new order has to be created
  // for it.
  await app.fault({ path: 'order/get', times: 1, message: '订单不存在' })
  await phoneAnswers(app, 'payment', 'request', 'success')
  await recharge('500')
  // Both recharges arrive and the cancelled one does not: 500 + 50 + 500 = 1050.
  await app.sees('￥1050.00')
})

test('a recharge checks its amount, tells each failure, and is sent as typed', async ({ app }) => {
  await app.open('/main/wallet/pay', { as: 'member' })
  const recharge = async (amount: string) => {
    await app.screen.getByLabel('充值金额').fill(amount)
    await app.tap('确定充值')
  }
  // Three decimals are stopped in the form, while 0 passes it and is refused by the server with
  // its own reason.
  await recharge('1.234')
  await app.sees('充值金额错误')
  await recharge('0')
  await app.sees('订单创建失败：数量必须大于0')
  await app.answer('确定')

  await app.tap('充值方式')
  await app.tap('支付宝支付')
  await phoneAnswers(app, 'payment', 'request', 'failure')
  // The unfinished "12." goes out unchanged; the form does not tidy the number.
  await recharge('12.')
  await app.sees(/^支付失败$/)
  expect((await app.requests('order/create')).at(-1)!.body).toEqual({
    good_type: 'balance',
    good_num: '12.',
    openid: '',
  })
  expect((await app.requests('order/pay'))[0]!.body.pay_channel).toBe('alipay.app')
})

/** Opens a page on a phone on which only these payment apps can be used. */
async function openWithApps(app: App, apps: string[] | { fail: string }, open: () => Promise<unknown>) {
  await open()
  // The answer is set on a page that is already open. The reload makes the app ask for the payment
  // apps again and receive it.
  await phoneAnswers(app, 'payment', 'providers', apps)
  await app.page.reload()
}

test('without a payment app, the recharge says so and creates no order', async ({ app }) => {
  await openWithApps(app, [], () => app.open('/main/wallet/pay', { as: 'member' }))
  await app.sees('当前版本未开通在线支付功能')
  await app.screen.getByLabel('充值金额').fill('50')
  await app.tap('确定充值')
  await expect(app.page.getByRole('alert')).toHaveText('当前版本未开通在线支付功能')
  expect(await app.requests('order/create')).toEqual([])
})

test('only payment apps that the phone has are offered, besides the balance', async ({ app }) => {
  const offered = async () => {
    // The rows are read after the requests are over, since the list can still grow while the
    // channels are loading.
    await app.settled()
    return app.screen
      .getByRole('radio')
      .evaluateAll((rows) => rows.map((row) => row.querySelector('.label')!.textContent))
  }
  await openWithApps(app, ['alipay'], () => checkOut(app, 'unpaid'))
  await expect.poll(offered).toEqual(['余额支付', '支付宝支付'])

  await openWithApps(app, [], () => checkOut(app, 'dearerThanBalance'))
  await app.sees('当前版本未开通在线支付功能')
  // Without a payment app the balance row stays, even if it cannot be used.
  expect(await offered()).toEqual(['余额不足,不可使用'])

  await openWithApps(app, { fail: '微信未响应' }, () => checkOut(app, 'unpaid'))
  await app.sees('微信未响应')
  // The failed question about the apps can be repeated: the refresh asks the phone again and adds
  // what it now reports.
  await phoneAnswers(app, 'payment', 'providers', ['wxpay'])
  await app.tap('刷新')
  await expect.poll(offered).toEqual(['余额支付', '微信支付'])
})

test('a recharge waits until the app knows which payment apps the phone has', async ({ app }) => {
  const release = await app.hold({ path: '/system_setting.json' })
  // With `early` the test goes on before the app has loaded its settings, which are held back
  // above.
  await app.open('/main/wallet/pay', { as: 'member', early: true })
  await app.screen.getByLabel('充值金额').fill('50')
  await app.tap('确定充值')
  await app.sees('请选择充值方式')
  // The list of channels is opened while it is still empty, and has to fill in place when the
  // settings arrive.
  await app.tap('充值方式')
  await release()
  await app.tap('支付宝支付')
  await app.tap('确定充值')
  await app.tap('成功')
  await app.sees('支付成功')
  // The first tap created no order, as no channel was known at that moment.
  expect(await app.requests('order/create')).toHaveLength(1)
})
