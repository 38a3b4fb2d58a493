/** A login is a pause: whoever was sent to log in is back where they were, and goes on. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { logInByCode, openPages, phoneAnswers, sendForm, submitButton } from '../../support/steps'
import { IPHONE } from './steps'

const MEMBER = '13800000001'
const newcomer = { 手机号码: '13900001234', 手机验证码: '123456', 设置密码: 'abc12345', 确认密码: 'abc12345' }

const back = (app: App) => app.page.evaluate(() => history.back())
const search = (app: App) => app.screen.getByPlaceholder('请输入经纪人姓名搜索')

async function searchBrokers(app: App) {
  await app.open('/shop/broker')
  await search(app).fill('陈静')
  await app.tap('搜索')
  await findsOneBroker(app)
}

/**
 * Runs before and after the login. The second time it shows that the search text and its single
 * result outlived everything in between.
 */
async function findsOneBroker(app: App) {
  await app.at('shopBrokerList')
  await expect.poll(() => app.screen.getByText(/年经验/).count()).toBe(1)
  expect(await search(app).inputValue()).toBe('陈静')
}

/**
 * Without an openId the phone gives no answer to the request for user info, and the callers go on
 * to bind or register an account.
 */
async function throughWechat(app: App, openId?: string) {
  await phoneAnswers(app, 'oauth', 'wechatLogin', 'success')
  if (openId) await phoneAnswers(app, 'oauth', 'wechatUserInfo', { openId })
  await app.tap('微信登录')
}

async function throughApple(app: App, user: string) {
  await phoneAnswers(app, 'oauth', 'appleLogin', { user, identityToken: 'token' })
  await app.tap('通过 Apple 登录')
}

/**
 * For accounts that the site does not know yet. The nickname is added to the same data that the
 * plain registration uses.
 */
async function registerAndBind(app: App) {
  await app.tap('注册并绑定')
  await sendForm(app, { 昵称: '果果', ...newcomer })
}

// Each row is a name for the test title and a way to log in. All of them start on the login page
// and must finish the login themselves, since the shared body then expects the form page.
test.for<[string, (app: App) => Promise<void>]>([
  ['a texted code', (app) => logInByCode(app, MEMBER)],
  [
    'a password',
    async (app) => {
      await app.tap('账号登陆')
      await app.at('mainLoginLoginpwd')
      await sendForm(app, { 账号: MEMBER, 密码: 'demo1234', 验证码: '2468' })
    },
  ],
  [
    'a registration',
    async (app) => {
      await app.tap('注册账号')
      await app.at('mainRegister')
      await sendForm(app, { 用户昵称: '新邻居', ...newcomer })
    },
  ],
  ['a known WeChat account', (app) => throughWechat(app, 'demo-bound-openid')],
  [
    'a new WeChat account for a user of the site',
    async (app) => {
      await throughWechat(app)
      await app.at('mainBind')
      await sendForm(app, { 手机号码: MEMBER, 验证码: '123456' })
    },
  ],
  ['a new WeChat account', (app) => throughWechat(app).then(() => registerAndBind(app))],
  ['a known Apple account', (app) => throughApple(app, 'demo-bound-user')],
  ['a new Apple account', (app) => throughApple(app, 'somebody').then(() => registerAndBind(app))],
])('%s leads back to the form under its tab, as it was left, with the searched list below', async ([, logIn], { app }) => {
  // Opened first so that it lies below the form in the page stack, where the end of the test looks
  // for it.
  await searchBrokers(app)
  // The device is changed in the running page, and the form is pushed on top instead of opened by
  // address, which keeps the list open.
  await app.page.evaluate((device) => {
    window.phone.set(device)
    window.phone.tapPush({ url: '/house/price' })
  }, IPHONE)
  await app.at('housesPricePrice')
  await app.tap('二手房')
  await app.screen.getByRole('form').getByRole('textbox').first().fill('88')
  await submitButton(app).last().click()
  await app.answer('确定')
  await app.at('mainLoginLogin')
  await logIn(app)

  await app.at('housesPricePrice')
  // Exactly two pages: neither the login page nor any page for binding or registering may remain
  // between or above them.
  expect(await openPages(app)).toEqual(['shopBrokerList', 'housesPricePrice'])
  // The text lies under the second tab, so this also shows that the tab is still selected.
  await expect.poll(() => app.screen.getByRole('form').getByRole('textbox').first().inputValue()).toBe('88')
  await back(app)
  await findsOneBroker(app)
})
