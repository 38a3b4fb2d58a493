/** Paid promotions take effect. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, posted } from '../../support/steps'
import { buttonOf, buy, card, operate, send } from './steps'

/**
 * The dates are tested for truth below: an empty one means that the listing is not sold or has no
 * such promotion.
 */
type Listing = { id: number; title: string; is_valid: number; date_top: string; date_deal: string; date_red: string }

const expectAmount = (app: App, amount: string) => app.sees(`支付金额${amount}元`)

/**
 * Leaves the field after typing, because these forms check a value on blur.
 */
async function type(app: App, label: string, text: string) {
  await app.screen.getByLabel(label).fill(text)
  await app.screen.getByLabel(label).blur()
}

test('a pinned listing is first in the public list, and a paid red title is red', async ({ app }) => {
  const own = await app.read<Listing[]>('admin/sale/list', 'agent')
  // Picks a valid, unsold listing with no promotion yet, so that the later effects can come from
  // nothing but the orders of this test. If there is none, the destructuring throws at once.
  const { id, title } = own.find((row) => row.is_valid && !row.date_deal && !row.date_top && !row.date_red)!
  await app.open('/main/sale/list', { as: 'agent' })
  await operate(app, title, '置顶', '付费置顶')
  await expectAmount(app, '29.70')
  await buy(app, '立即置顶', 'mainSaleList')
  const goods = { good_num: 1, object_type: 'sales', object_id: String(id) }
  // `toEqual` does not convert types, so the string '4' here and the number 8 of the red title
  // below are distinct expectations.
  expect(await posted(app, 'order/create')).toEqual({
    ...goods,
    good_type: 'top',
    good_id: '4',
    title: `${title} 置顶3天`,
  })

  await operate(app, title, '操作', '标题描红')
  await app.tap('标题标红10天')
  await expectAmount(app, '17.00')
  // Enters 100 points towards the price, expected as `user_point` in the order. They have to
  // outlast the refusal as well.
  await app.screen.getByRole('spinbutton').fill('100')
  // After a refusal the plans are refetched, and the selection is kept.
  await app.fault({ path: 'order/create', times: 1, message: '服务繁忙' })
  await app.tap('立即设置')
  await app.sees('订单创建失败：服务繁忙')
  // Waits for the refetched plans. Before that, the radio button could still be the one from the
  // old list.
  await app.settled()
  await app.screen.getByRole('radio', { name: '标题标红10天', checked: true }).waitFor()
  await buy(app, '立即设置', 'mainSaleList')
  // Third order request: the pinned listing was the first, and the refused red title the second.
  expect(await posted(app, 'order/create', 3)).toMatchObject({
    ...goods,
    good_type: 'red',
    good_id: 8,
    user_point: 100,
  })
  await app.open('/main/order/list', { as: 'agent' })
  await app.sees(`${title} 标题标红10天`)

  await app.open('/sale/list')
  // The first article of the public list, opened without a role. It proves the pin by its title
  // and the paid colour by its computed style.
  const first = app.screen.getByRole('article').getByRole('heading').first()
  expect(await first.textContent()).toBe(title)
  expect(await first.evaluate((heading) => getComputedStyle(heading).color)).toBe('rgb(221, 34, 34)')
})

test('typed days and a plan exclude each other, and two taps make one order', async ({ app }) => {
  // Sets the price of a day to 0.1, so three typed days cost 0.3.
  await app.open('/main/top/pay?id=1&object_type=sales', { as: 'agent', settings: { 'default.top_price': '0.1' } })
  const chosen = app.screen.getByRole('radio', { checked: true })
  await app.tap('置顶10天')
  await type(app, '自定义天数', '3')
  await expectAmount(app, '0.3')
  // Typing days must clear the selected plan, or the order could name both.
  expect(await chosen.count()).toBe(0)
  // Emptying the field returns to the price of a plan.
  await type(app, '自定义天数', '')
  await expectAmount(app, '29.70')

  // '05' is refused although it would convert to 5. Selecting a plan afterwards empties the field,
  // which removes the wrong text too.
  await type(app, '自定义天数', '05')
  await app.tap('立即置顶')
  await app.sees('请输入正整数')
  await app.tap('置顶30天')
  expect(await app.screen.getByLabel('自定义天数').inputValue()).toBe('')

  await type(app, '自定义天数', '7')
  // Keeps the first order unanswered, so that the later clicks fall into the time when the page is
  // submitting.
  const release = await app.hold({ path: 'order/create' })
  await button(app, '立即置顶').dblclick()
  // Selecting a plan meanwhile does not enable the button.
  await app.screen.getByRole('radio').first().dispatchEvent('click')
  // `dispatchEvent` skips the wait for an enabled button, so this click reaches the page even
  // while the button is disabled.
  await button(app, '提交中...').dispatchEvent('click')
  await release()
  await app.at('mainPayPay')
  // Typed days are sent as `good_num`, with 0 in place of a plan's id.
  expect(await posted(app, 'order/create')).toMatchObject({ good_id: 0, good_num: 7 })

  await app.page.goBack()
  // The button must work again after the return, which leads to a second order.
  await button(app, '立即置顶').tap()
  await posted(app, 'order/create', 2)
})

test('no other plan is selected if the selected one is no longer for sale', async ({ app }) => {
  const path = 'user/update/plans'
  await app.open('/main/update/plans', { as: 'agent' })
  const chosen = app.screen.getByRole('radio', { checked: true })
  await app.tap('季卡')
  await chosen.filter({ hasText: '季卡' }).waitFor()
  const { data, ...answer } = await app.ask<{ account_updates: { title: string }[] }[]>(path, 'agent')
  // Flattens the groups and takes out 季卡, as if it had just been withdrawn from sale. The rest of
  // the answer is kept as the portal sent it.
  const left = data.flatMap((group) => group.account_updates).filter(({ title }) => title !== '季卡')
  await app.fault({ path, body: { ...answer, data: [{ account_updates: left }] } })
  await app.fault({ path: 'order/create', message: '方案已下架' })
  // The first order is refused, upon which the plans are fetched again without 季卡.
  await button(app, '生成升级订单').click()
  await app.misses('季卡')
  // With the selection gone, this click shows a message instead of sending an order, so the count
  // at the end stays 1.
  await button(app, '生成升级订单').click()
  await app.sees('请先选择方案')
  expect(await chosen.count()).toBe(0)
  expect(await app.requests('order/create')).toHaveLength(1)
})

test('a renewal that is already over needs a confirmation', async ({ app }) => {
  const { data, ...answer } = await app.ask<object>('user/profile', 'agent')
  // Moves the expiry to 1 January 2024. The renewal adds 30 days, which gives 31 January 2024, a
  // date that has passed.
  await app.fault({ path: 'user/profile', body: { ...answer, data: { ...data, role_expire: '2024-01-01 10:00:00' } } })
  await app.open('/main/update/plans', { as: 'agent' })
  await button(app, '生成升级订单').dblclick()
  await app.sees('升级后到期时间为2024-01-31 10:00:00，该时间已过，确定继续吗？')
  await app.answer('取消')
  // Lets pending requests finish first, so that an order from the double click would be seen by
  // the next check.
  await app.settled()
  expect(await app.requests('order/create')).toEqual([])
  await button(app, '生成升级订单').click()
  await app.answer('确定')
  await app.at('mainPayPay')
})

test('the form for scheduled refreshes validates each field on blur', async ({ app }) => {
  const settings = { 'default.refresh_price': '0.1' }
  await app.open('/main/refresh/reserve?id=1&object_type=sales', { as: 'agent', settings })
  // Three days at 0.1 cost 0.3, an amount that is checked once the time is valid as well.
  await type(app, '刷新天数', '3')
  // An hour needs two digits, so '8:00' is refused and '08:00' accepted.
  await type(app, '刷新时间', '8:00')
  await app.sees('时间格式错误，如：08:00,13:00')
  await app.tap('立即刷新')
  await type(app, '刷新时间', '08:00')
  await expectAmount(app, '0.3')

  // Submit while the field still has the focus.
  await app.screen.getByLabel('刷新时间').fill('08：00，13：00')
  // A dispatched click does not move the focus, so no blur happens and the submission itself has
  // to convert the text.
  await button(app, '立即刷新').dispatchEvent('click')
  await app.at('mainPayPay')
  expect(await posted(app, 'order/create')).toEqual({
    good_type: 'refresh',
    good_num: '3',
    object_type: 'sales',
    object_id: '1',
    time: '08:00,13:00',
    title: expect.stringMatching(/ 3天 08:00,13:00$/),
  })
})

test('promotions for a deleted community cannot be bought', async ({ app }) => {
  await app.open('/main/top/pay?id=99999999&object_type=community_agencies', { as: 'agent' })
  // Waits for the message first, since the count that follows does not wait and would also be 0 on
  // a page that is still loading.
  await app.screen.getByText('内容不存在或已被删除').waitFor()
  expect(await app.text('立即置顶').count()).toBe(0)
})

test('with nothing to sell, a page says whom to ask', async ({ app }) => {
  // Pairs of an address and the hint expected there. `as const` keeps them as tuples, so both
  // parts have their own type in the loop.
  for (const [address, hint] of [
    ['/main/refresh/zhineng?id=1&object_type=rents', '请联系管理员设置刷新方案'],
    ['/main/publish/resfee?id=1&object_type=rents', '请联系管理员设置发布方案'],
    ['/main/refresh/reserve?id=1&object_type=sales', '请联系管理员设置刷新价格'],
    ['/main/top/pay?id=1&object_type=houses', '请联系管理员设置置顶价格'],
  ] as const) {
    await app.open(address, { as: 'member', settings: { 'default.refresh_price': '' } })
    await app.sees(hint)
  }
})

test('a draft goes live once its fee is paid', async ({ app }) => {
  await app.open('/main/sale/list', { as: 'agentWithoutQuota' })
  await app.tap('新增房源')
  await app.tap('车位出售')
  // Without quota the listing is saved but not published, and sending the form leads to the
  // payment of its fee.
  await send(app, { 车位标题: '近电梯车位', 车位描述: '产权车位。' })
  await expectAmount(app, '10')
  await buy(app, '立即发布', 'mainSaleList')
  // The listing is live after the payment, with no further step by the broker.
  await card(app, '近电梯车位').getByText('已上架').waitFor()
})

test('a package raises the quota, and points entered for one package are not used for another', async ({ app }) => {
  await app.open('/main/quota/list', { as: 'agentWithoutQuota' })
  await app.sees('二手房剩余发布0(条)')
  await app.tap('购买优惠套餐')
  await button(app, /^金牌资源包/).tap()
  // Points for the first package, which is then cancelled. The second package is opened in the
  // same visit, so leftovers would show up there.
  await app.screen.getByRole('spinbutton').fill('100')
  await app.tap('取消')
  // Waits until the popup has closed, so that the next tap does not meet it.
  await app.misses('价格：')
  await button(app, /^入门资源包/).tap()
  await buy(app, '购买', 'mainQuotaList')
  expect(await posted(app, 'order/create')).toMatchObject({ good_type: 'resource_packet', good_id: 1 })
  // The quota was 0 at the start, so the 10 comes from the package.
  await app.sees('二手房剩余发布10(条)')
  await app.sees('二手房免费置顶12(次)')

  await app.open('/main/quota/list', { as: 'member' })
  await app.sees('出租剩余发布')
  // Absence can be checked only after the page has finished loading, as `count` does not wait.
  await app.settled()
  expect(await app.text(/描红|购买优惠套餐/).count()).toBe(0)
})

test('a free promotion that was just used is gone from the quotas', async ({ app }) => {
  const own = await app.read<Listing[]>('admin/sale/list', 'agent')
  // The listing must not be pinned yet, because the free promotion is spent on it.
  const { title } = own.find((row) => row.is_valid && !row.date_deal && !row.date_top)!
  await app.open('/main/quota/list', { as: 'agent' })
  await app.sees('二手房免费描红3(次)')
  await app.sees('出租免费推荐3(次)')
  await app.sees('二手房免费置顶2(次)')
  await app.tap('二手房免费置顶')
  await operate(app, title, '置顶', '免费置顶')
  await app.answer('确定')
  await app.sees('免费置顶成功!')
  // Goes back to the page that showed 2. It must now show 1, so it may not keep the numbers from
  // before.
  await app.page.goBack()
  await app.sees('二手房免费置顶1(次)')
})

test('a broker can pin himself in a community', async ({ app }) => {
  await app.open('/main/community', { as: 'agent' })
  await app.sees('已隐藏')
  // A hidden entry offers no paid pin. The text 已隐藏 was awaited above, so the list is loaded by
  // now.
  expect(await buttonOf(app, '已隐藏', '付费置顶').count()).toBe(0)
  await operate(app, '滨江花园', '付费置顶')
  await expectAmount(app, '29.70')
  // Unlike the pin of a listing, this one is sold by plan alone, without a field for days.
  expect(await app.text('自定义天数').count()).toBe(0)
  await buy(app, '立即置顶', 'mainCommunity')
  // Matches a date of any value, so the test does not depend on the day it runs.
  await card(app, '滨江花园')
    .getByText(/\d{4}-\d\d-\d\d/)
    .waitFor()
})
