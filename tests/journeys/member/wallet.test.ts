import { test } from '../../support/journey'
import { logInByCode } from '../../support/steps'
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
  await app.sees('￥1,2345.60')

  await app.tap('我的订单')
  await app.screen.getByRole('article').filter({ hasText: '12345.60元' }).getByText('已支付').waitFor()
})

test('a balance that cannot be loaded is told, and asked for again at the next show', async ({ app }) => {
  await app.fault({ path: 'user/balance', times: 1, message: '服务繁忙' })
  await app.open('/main/wallet', { as: 'member' })
  await app.sees('获取余额失败')
  await app.sees('￥--')
  await app.tap('提现记录')
  await app.at('mainWalletList')
  await app.tap('返回')
  await app.sees('￥500.00')
})

test('an iPhone cannot recharge, but may withdraw', async ({ app }) => {
  await app.open('/main/wallet', { as: 'member', device: IPHONE })
  await app.tap('充值账户')
  await app.sees('IOS端暂不支持操作，请前往小程序我的钱包 -> 订单管理操作')
  await app.answer('确定')
  await app.tap('提现余额')
  await app.at('mainWalletApply')
})
