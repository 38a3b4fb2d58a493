import { showcaseOrders } from '../../../portal/office/orders'
import { PAYMENT_UNREPORTED } from '../../../src/platform/payment-provider'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { openPages, phoneAnswers, shownQuery } from '../../support/steps'
import { IPHONE } from './steps'

const checkOut = (app: App, order: keyof typeof showcaseOrders, options?: OpenOptions) =>
  app.open(`/main/pay?order_no=${showcaseOrders[order]}`, { as: 'agent', ...options })

async function payBy(app: App, channel: string) {
  await app.screen.getByRole('radio', { name: channel }).click()
  await app.tap('立即支付')
}

const firstOrder = (app: App) => app.screen.getByRole('article').filter({ hasText: showcaseOrders.unpaid })

async function fromOrderList(app: App) {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).getByRole('button', { name: '去支付' }).click()
  await app.at('mainPayPay')
}

async function isBackAndPaid(app: App) {
  await app.sees('支付成功')
  await app.at('mainOrderList')
  await firstOrder(app).getByText('已支付').waitFor()
  expect(await firstOrder(app).getByRole('button').count()).toBe(0)
}

test('the balance is refused with its reason, and pays at the next try', async ({ app }) => {
  await app.fault({ path: 'order/pay', times: 1, message: '钱包已冻结' })
  await fromOrderList(app)
  await app.tap('立即支付')
  await app.sees('请先选择支付方式')
  await payBy(app, '余额支付')
  await app.sees('支付失败：钱包已冻结')
  await app.answer('确定')
  await app.tap('立即支付')
  await isBackAndPaid(app)
  expect(await app.phoneCalls('payment', 'request')).toEqual([])
})

test.for([
  ['微信支付', 'wechat.app', 'wxpay', /^\{"out_trade_no":"LJ/],
  ['支付宝支付', 'alipay.app', 'alipay', /^out_trade_no=LJ/],
] as const)('%s is cancelled, fails, and pays', async ([channel, pay_channel, provider, orderInfo], { app }) => {
  await fromOrderList(app)
  await phoneAnswers(app, 'payment', 'request', 'cancel')
  await payBy(app, channel)
  await app.sees('取消支付')

  await phoneAnswers(app, 'payment', 'request', 'failure')
  await app.tap('立即支付')
  await app.sees('支付失败：requestPayment:fail 支付渠道暂不可用')
  await app.answer('确定')

  await phoneAnswers(app, 'payment', 'request', 'success')
  await app.tap('立即支付')
  await isBackAndPaid(app)
  expect((await app.requests('order/pay')).at(-1)!.body).toEqual({ order_no: showcaseOrders.unpaid, pay_channel })
  expect((await app.phoneCalls('payment', 'request')).at(-1)).toEqual([provider, expect.stringMatching(orderInfo)])
})

test('a payment that never reports back is looked up, and is not lost', async ({ app }) => {
  await fromOrderList(app)
  await phoneAnswers(app, 'payment', 'request', { fail: PAYMENT_UNREPORTED })
  await payBy(app, '微信支付')
  await app.sees(PAYMENT_UNREPORTED)
  await app.answer('确定')
  const { data } = await app.ask<object>(`order/get?order_no=${showcaseOrders.unpaid}`, 'agent')
  await app.fault({ path: 'order/get', times: 2, body: { status: 'success', data: { ...data, status: 1 } } })
  await app.tap('立即支付')
  await app.sees('支付成功')
  await app.at('mainOrderList')
})

test('two taps pay once, and neither the page that stays nor one opened anew pays again', async ({ app }) => {
  await checkOut(app, 'equalToBalance')
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  await app.text('立即支付').evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.sees('支付成功')
  await app.misses('支付成功')
  await app.tap('立即支付')
  await checkOut(app, 'equalToBalance')
  await app.tap('立即支付')
  await app.sees('已支付')
  expect(await app.requests('order/pay')).toHaveLength(1)
})

test('a user who goes back at once after paying finds the order paid', async ({ app }) => {
  await fromOrderList(app)
  await app.screen.getByRole('radio', { name: '余额支付' }).waitFor()
  await app.ownPage.clock.install()
  await app.ownPage.clock.pauseAt(Date.now() + 60_000)
  await payBy(app, '余额支付')
  await app.page.getByText('支付成功').waitFor({ state: 'attached' })
  await app.page.goBack()
  await app.at('mainOrderList')
  await app.ownPage.clock.resume()
  await firstOrder(app).getByText('已支付').waitFor()
})

test('backIndex 2 returns past the page that opened the checkout, and reloads what lies below', async ({ app }) => {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).waitFor()
  for (const [url, id, name] of [
    ['/main/wallet?from=', 1, 'mainWalletWallet'],
    [`/main/pay?order_no=${showcaseOrders.unpaid}&backIndex=`, 2, 'mainPayPay'],
  ] as const) {
    await app.page.evaluate((message) => window.phone.tapPush(message), { url, id })
    await app.at(name)
  }
  await payBy(app, '余额支付')
  await isBackAndPaid(app)
})

test('points, a short balance and a recharge each show as they are', async ({ app }) => {
  await checkOut(app, 'recharge', { settings: { 'fragment.switch': { payment: { 'alipay.app': 1 } } } })
  await app.sees('支付宝支付')
  expect(await app.screen.getByRole('radio').count()).toBe(1)
  expect(await app.requests('user/balance')).toEqual([])

  await checkOut(app, 'withPoints')
  for (const text of ['￥99.00', '1000积分抵扣10.00元', '应付金额：￥89.00']) await app.sees(text)

  await checkOut(app, 'unreadableAttrs')
  await app.sees(/^0积分抵扣10.00元$/)

  await checkOut(app, 'dearerThanBalance')
  expect(await app.screen.getByRole('radio', { name: '余额不足,不可使用 500.00元' }).isDisabled()).toBe(true)
})

test('a balance that is late or fails to load is not called short', async ({ app }) => {
  const wallet = () => app.screen.getByRole('radio').first().textContent()
  const release = await app.hold({ path: 'user/balance' })
  await checkOut(app, 'unpaid')
  await expect.poll(wallet).toBe('余额支付--元')
  await release()
  await expect.poll(wallet).toBe('余额支付500.00元')

  await app.fault({ path: 'user/balance', times: 1, message: '服务繁忙' })
  await checkOut(app, 'unpaid')
  await app.sees('服务繁忙')
  await payBy(app, '余额支付')
  await app.sees('支付成功')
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
  expect(await app.requests('order/get')).toEqual([])
})

test('the orders turn their pages', async ({ app }) => {
  await app.open('/main/order/list', { as: 'agent' })
  await firstOrder(app).waitFor()
  await app.tap('下一页')
  await app.sees('LJ20260011')
  expect(await firstOrder(app).count()).toBe(0)
})

test('after the certifying recharge the publishing page opens with its whole query', async ({ app }) => {
  const query = { community_id: '3', community_title: '滨江 A&B=花园?', entrust_id: '8' }
  const settings = { 'control.sw_auth_account_to_publish': '1' }
  await app.open(`/main/sale/simple?${new URLSearchParams(query)}`, { as: 'uncertifiedAgent', settings })
  await app.screen.getByRole('heading', { name: '充值认证' }).waitFor()
  const amount = app.screen.getByLabel('充值金额')
  await expect.poll(() => amount.inputValue()).toBe('100')
  expect(await amount.isEditable()).toBe(false)

  await app.tap('确定充值')
  await app.tap('成功')
  await app.at('mainSaleSimple')
  await expect.poll(() => shownQuery(app)).toEqual(query)
  await expect.poll(() => openPages(app)).not.toContain('mainWalletPay')
  expect((await app.requests('order/create'))[0]!.body).toEqual({
    good_type: 'balance',
    good_num: '100',
    openid: '',
    is_auth_order: 1,
  })
})

test('a certification is not asked for again, even when the profile does not tell of it', async ({ app }) => {
  await app.open('/main/userinfo/set', {
    as: 'uncertifiedAgent',
    settings: { 'control.sw_auth_account_to_publish': '1' },
  })
  await app.tap('充值认证')
  await app.fault({ path: 'user/profile', times: 2, status: 500 })
  await app.tap('确定充值')
  await app.tap('成功')
  await app.screen.getByRole('button', { name: '充值认证 已认证' }).waitFor()

  await app.page.evaluate((message) => window.phone.tapPush(message), { url: '/main/sale/simple?from=', id: 1 })
  await app.at('mainSaleSimple')
})

test('a recharge checks its amount, tells each failure, and is sent as typed', async ({ app }) => {
  await app.open('/main/wallet/pay', { as: 'member' })
  const recharge = async (amount: string) => {
    await app.screen.getByLabel('充值金额').fill(amount)
    await app.tap('确定充值')
  }
  await recharge('1.234')
  await app.sees('充值金额错误')
  await recharge('0')
  await app.sees('订单创建失败：数量必须大于0')
  await app.answer('确定')

  await app.tap('充值方式')
  await app.tap('支付宝支付')
  await phoneAnswers(app, 'payment', 'request', 'failure')
  await recharge('12.')
  await app.sees(/^支付失败$/)
  expect((await app.requests('order/create')).at(-1)!.body).toEqual({
    good_type: 'balance',
    good_num: '12.',
    openid: '',
  })
  expect((await app.requests('order/pay'))[0]!.body.pay_channel).toBe('alipay.app')
})
