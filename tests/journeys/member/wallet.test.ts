/*
 * Drives the wallet pages through recharging, withdrawing and cancelling, and checks both what the
 * screen shows and what is posted. Most tests open a wallet page as a seeded member whose balance
 * starts at 500.00, so the expected amounts follow from that figure. Faults are registered just
 * before the step whose request they should hit, because a fault with `times: 1` is used up by the
 * next matching request.
 */
import { expect, test } from '../../support/journey'
import { button, logInByCode, posted } from '../../support/steps'
import { compose, fromContacts, paste } from '../../support/typing'
import { IPHONE } from './steps'

test('a newcomer logs in, recharges from the wallet, and finds the balance and the order', async ({ app }) => {
  await app.open('/main/index')
  await app.tap('登录/注册')
  await logInByCode(app, '13912345678')
  await app.tap('我的钱包')
  await app.sees('￥0.00')
  await app.tap('充值账户')
  await app.screen.getByLabel('充值金额').fill('12345.6')
  await app.tap('确定充值')
  await app.tap('成功')
  await app.at('mainWalletWallet')
  // The wallet puts its comma before the last four integer digits, so 12345.6 appears as
  // 1,2345.60. The order card shows the same sum without a comma.
  await app.sees('￥1,2345.60')

  await app.tap('我的订单')
  await app.screen.getByRole('article').filter({ hasText: '12345.60元' }).getByText('已支付').waitFor()
})

test('a balance that fails to load shows an error, and is refetched when the page is shown again', async ({ app }) => {
  await app.fault({ path: 'user/balance', times: 1, message: '服务繁忙' })
  await app.open('/main/wallet', { as: 'member' })
  await app.sees('获取余额失败')
  // An unknown balance must appear as dashes, not as zero. The fault covers one request, so the
  // fetch after returning from the list succeeds.
  await app.sees('￥--')
  await app.tap('提现记录')
  await app.at('mainWalletList')
  await app.tap('返回')
  await app.sees('￥500.00')

  await app.fault({ path: 'user/balance', times: 1, message: '服务繁忙' })
  await app.tap('提现余额')
  await app.sees('获取余额失败')
  await app.tap('刷新')
  await app.sees('可提现余额500.00')
})

test('a balance that fails to load after a recharge shows an error', async ({ app }) => {
  await app.open('/main/wallet', { as: 'member' })
  await app.sees('￥500.00')
  await app.tap('充值账户')
  await app.screen.getByLabel('充值金额').fill('50')
  await app.tap('确定充值')
  // Registered only once the recharge is confirmed, so that it hits the balance request made on
  // returning to the wallet.
  await app.fault({ path: 'user/balance', status: 502 })
  await app.tap('成功')
  await app.at('mainWalletWallet')
  await app.sees('获取余额失败')
})

test('an iPhone cannot recharge, but may withdraw', async ({ app }) => {
  await app.open('/main/wallet', { as: 'member', device: IPHONE })
  await app.tap('充值账户')
  await app.sees('IOS端暂不支持操作，请前往小程序我的钱包 -> 订单管理操作')
  await app.answer('确定')
  await app.tap('提现余额')
  await app.at('mainWalletApply')
})

test('two taps ask for one withdrawal, which leaves the wallet until it is cancelled', async ({ app }) => {
  await app.open('/main/wallet', { as: 'member' })
  await app.tap('提现余额')
  // The trailing point is deliberate: the amount is posted as typed, "12.", and still counts as 12
  // yuan.
  await app.screen.getByLabel('提现金额').fill('12.')
  await app.screen.getByLabel('账户号码').fill('6200000000000001')
  await app.screen.getByLabel('户主名称').fill('周雨桐')
  // Going back with a half-filled form must ask first. Answering 取消 stays on the page, and the
  // steps below continue with the same form.
  await app.page.evaluate(() => window.phone.pressBack())
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await app.answer('取消')
  await app.tap('账户类型')
  await app.tap('银行卡')
  await app.tap('申请提现')
  await app.sees('银行卡账号有误')
  // The two numbers differ only in their last digit. By the Luhn sum the first gives 3+2+1=6 and
  // this one 3+2+5=10, a multiple of ten. The blanks must be gone from the posted number.
  await app.screen.getByLabel('账户号码').fill('6200 0000 0000 0005')
  // Both clicks run inside one evaluate call, so no network answer can arrive between them. One
  // withdrawal leaves 500-12=488; a second would leave 476.
  await button(app, '申请提现').evaluate((submit: HTMLElement) => [submit.click(), submit.click()])
  await app.sees('￥488.00')
  expect(await posted(app, 'admin/balance/extract/apply')).toMatchObject({
    amount: '12.',
    account_type: '银行卡',
    account_num: '6200000000000005',
  })

  await app.tap('提现记录')
  await app.tap('未审核')
  // Only the first cancellation is refused. The second attempt has to work from the same list and
  // return the 12 yuan to the balance.
  await app.fault({ path: 'admin/balance/extract/cancel', times: 1, message: '正在审核' })
  await app.tap('取消提现申请')
  await app.answer('确定')
  await app.sees('原因：正在审核')
  await app.answer('确定')
  await button(app, '取消提现申请').first().click()
  await app.answer('确定')
  await app.misses('12.00元')
  await app.tap('返回')
  await app.sees('￥500.00')
})

test('a withdrawal goes to the pasted account without its blanks and marks', async ({ app }) => {
  await app.open('/main/wallet/apply', { as: 'member' })
  await app.screen.getByLabel('提现金额').click()
  // The pasted text has a leading blank, a full-width 1 and a trailing zero-width space; 12.50
  // must remain.
  await paste(app, ' １2.50\u200B')
  await app.screen.getByLabel('账户号码').click()
  await paste(app, fromContacts('+86 138 0000 0001'))
  await app.screen.getByLabel('户主名称').click()
  // Read after the focus has moved to the name field. The country code +86 and the blanks are gone
  // by then.
  expect(await app.screen.getByLabel('账户号码').inputValue()).toBe('13800000001')
  await compose(app, '周雨桐')
  await app.tap('申请提现')
  // `toEqual` compares the whole body, so it also fixes 支付宝 as the account type when the user
  // chooses none.
  expect(await posted(app, 'admin/balance/extract/apply')).toEqual({
    amount: '12.50',
    account_type: '支付宝',
    account_num: '13800000001',
    account_name: '周雨桐',
  })
})

test('a withdrawal to a foreign phone number does not go to a Chinese one', async ({ app }) => {
  await app.open('/main/wallet/apply', { as: 'member' })
  await app.screen.getByLabel('提现金额').fill('12.50')
  await app.screen.getByLabel('户主名称').fill('周雨桐')
  await app.screen.getByLabel('账户号码').click()
  // Without its blank this would be 16505550100, eleven digits starting with 1 like a Chinese
  // mobile number. The blank must therefore survive.
  await paste(app, fromContacts('1 6505550100'))
  await app.tap('申请提现')
  expect(await posted(app, 'admin/balance/extract/apply')).toMatchObject({ account_num: '1 6505550100' })
})

test('nobody can cancel the withdrawal of another', async ({ app }) => {
  await app.open('/main/wallet/list', { as: 'admin' })
  await app.sees('1000.00元')
  // `count()` does not wait, so the amount above has to be seen first; an unloaded list would also
  // have no button.
  expect(await button(app, '取消提现申请').count()).toBe(0)
})
