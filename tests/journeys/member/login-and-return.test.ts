/** After a login that a page required, the user continues where they were. */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, fill, logInByCode, openPages, phoneAnswers, sendForm, submitButton } from '../../support/steps'
import { IPHONE } from './steps'

/**
 * The account that the option "member" logs in, which lets a test end its session and log the same
 * user in again.
 */
const MEMBER = '13800000001'
/**
 * The keys are the labels of the form's fields. Both registration forms share these four and
 * differ in the label for the nickname.
 */
const newcomer = { 手机号码: '13900001234', 手机验证码: '123456', 设置密码: 'abc12345', 确认密码: 'abc12345' }

const back = (app: App) => app.page.evaluate(() => history.back())
const search = (app: App) => app.screen.getByPlaceholder('请输入经纪人姓名搜索')

/**
 * Leaves a list narrowed to one broker, a state that is easily recognised after the login.
 */
async function searchBrokers(app: App, options?: OpenOptions) {
  await app.open('/shop/broker', options)
  await search(app).fill('陈静')
  await app.tap('搜索')
  await findsOneBroker(app)
}

/**
 * Checks the result and the text in the box, since a page that was loaded afresh could keep one
 * and lose the other.
 */
async function findsOneBroker(app: App) {
  await app.at('shopBrokerList')
  await expect.poll(() => app.screen.getByText(/年经验/).count()).toBe(1)
  expect(await search(app).inputValue()).toBe('陈静')
}

const area = (app: App) => app.screen.getByRole('form').getByRole('textbox').first()

/** Opens the price centre above the list, and fills in the form in its second tab. */
async function valueHome(app: App) {
  await app.page.evaluate(() => window.phone.tapPush({ url: '/house/price' }))
  await app.at('housesPricePrice')
  await app.tap('二手房')
  await area(app).fill('88')
}

/**
 * Prepares the phone's answers before the tap that asks for them. Without an openId, the phone's
 * default identity is used, which no account is bound to.
 */
async function throughWechat(app: App, openId?: string) {
  await phoneAnswers(app, 'oauth', 'wechatLogin', 'success')
  if (openId) await phoneAnswers(app, 'oauth', 'wechatUserInfo', { openId })
  await app.tap('微信登录')
}

/**
 * The value of user decides the outcome: "demo-bound-user" is known to the site, while "somebody"
 * has to bind or register first.
 */
async function throughApple(app: App, user: string) {
  await phoneAnswers(app, 'oauth', 'appleLogin', { user, identityToken: 'token' })
  await app.tap('通过 Apple 登录')
}

async function registerAndBind(app: App) {
  await app.tap('注册并绑定')
  await sendForm(app, { 昵称: '果果', ...newcomer })
}

// Each row starts on the login page and ends when its last form or tap is sent. Some pass through
// further pages, such as mainBind or mainRegister, and these must be gone from the stack
// afterwards as well.
for (const [way, logIn] of [
  ['an SMS code', (app) => logInByCode(app, MEMBER)],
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
] satisfies [string, (app: App) => Promise<void>][])
  test(`a login with ${way} returns to the form as it was filled in, with the search results below it`, async ({
    app,
  }) => {
    // An iPhone is needed because the rows include the login through Apple.
    await searchBrokers(app, { device: IPHONE })
    await valueHome(app)
    await submitButton(app).last().click()
    await app.answer('确定')
    await app.at('mainLoginLogin')
    await logIn(app)

    await app.at('housesPricePrice')
    // The list and the form are the only pages left, in their old order, so one step back leads to
    // the search.
    expect(await openPages(app)).toEqual(['shopBrokerList', 'housesPricePrice'])
    expect(await area(app).inputValue()).toBe('88')
    await back(app)
    await findsOneBroker(app)
  })

test('after the session of one user has ended, another user can log in with a new WeChat account', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await app.tap('二手房源')
  await app.at('mainSaleList')
  // The list's own requests have to end first, or one of them could run into the expiry before the
  // event below.
  await app.settled()
  await app.control('expire', { renew: false })
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.at('mainLoginLogin')
  await throughWechat(app)
  await sendForm(app, { 手机号码: MEMBER, 验证码: '123456' })
  await app.at('mainIndex')
  // A leftover of the agent's session could bind the identity twice or not at all. One request
  // shows that it was bound once, after the member's login.
  expect(await app.requests('oauth/bind')).toHaveLength(1)
})

test('a search is kept after the login that a chat required', async ({ app }) => {
  await searchBrokers(app)
  await app.tap('在线咨询')
  await logInByCode(app, MEMBER)
  // The user lands on the filtered list from which the chat was opened.
  await findsOneBroker(app)
})

test('a form with another phone number and its SMS code can be submitted after the login that it required', async ({
  app,
}) => {
  await app.open('/xiaoqu/detail?id=1')
  await button(app, '订阅小区信息').click()
  await sendForm(app, { 姓名: '周雨桐', 手机: '13900007777', 验证码: '123456' })
  await app.answer('确定')
  await logInByCode(app, MEMBER)
  await app.at('saleXiaoquDetail')
  // Nothing is typed again: the submission relies on the phone number and the SMS code entered
  // before the login. That number differs from the one used to log in.
  await submitButton(app).click()
  await app.answer('确定')
  await app.sees('提交成功')
})

test('a friend who registers with WeChat returns to the game, can help, and has draws of their own', async ({
  app,
}) => {
  await app.open(`/com/topic/game?id=${cases.draw.wheel}&share_from=${accounts.member.id}`, { device: IPHONE })
  // A visitor sees dashes in place of the number of draws. After the login, a digit from 1 to 9
  // has to replace them.
  await app.sees('当前剩余抽奖次数:--次')
  await app.tap('为Ta助力')
  await app.answer('确定')
  await throughWechat(app)
  await registerAndBind(app)
  await app.at('commonTopicGame')
  // The help is asked for again, as the first tap led only to the login.
  await app.tap('为Ta助力')
  await app.screen.getByRole('dialog', { name: '助力成功' }).waitFor()
  await app.sees(/当前剩余抽奖次数:[1-9]次/)
  expect(await openPages(app)).toEqual(['commonTopicGame'])
})

test('an account without a phone number has to add one before it returns to the comment that required the login', async ({
  app,
}) => {
  await app.open('/news/detail?id=1')
  // A locator looks its element up at each use, so the same one can read the box after the login.
  const box = app.screen.getByRole('textbox')
  await box.fill('这篇文章写得很清楚，谢谢')
  await app.tap('发送')
  await app.answer('确定')
  // Takes the member's real profile and changes only the phone number to an empty one. The fault
  // applies once, so the profile loaded after the binding has a number again.
  const { data, ...answer } = await app.ask<object>('user/profile', 'member')
  await app.fault({ path: 'user/profile', times: 1, body: { ...answer, data: { ...data, phone: '' } } })
  await logInByCode(app, MEMBER)
  await app.at('mainBind')
  await sendForm(app, { 手机号码: '13900005555', 验证码: '123456' })
  await app.at('housesNewsDetail')
  expect(await openPages(app)).toEqual(['housesNewsDetail'])
  expect(await box.inputValue()).toBe('这篇文章写得很清楚，谢谢')
})

test("a project's cover does not reappear after a login", async ({ app }) => {
  await app.open(`/house/detail?id=${cases.house.flagship}`)
  await app.screen.getByLabel('品牌封面').waitFor()
  // The cover goes away with an upward swipe of 250 pixels. The page must be scrolled after that,
  // since the position is compared later.
  await app.swipe([190, 400], [190, 150])
  await app.screen.getByLabel('品牌封面').waitFor({ state: 'detached' })
  await app.scroll(900)
  const scrolled = () => app.screen.locator('.page-scroller').evaluate((scroller) => scroller.scrollTop)
  const before = await scrolled()
  await app.tap('收藏')
  await logInByCode(app, MEMBER)
  await app.at('housesDetail')
  await app.settled()
  // Compares the cover and the position together: no cover, and the same offset as before the tap.
  expect([await app.screen.getByLabel('品牌封面').count(), await scrolled()]).toEqual([0, before])
})

// The same steps run with two phone numbers. Only the number decides whether the typed texts may
// return.
for (const [outcome, phone] of [
  ['is kept for the same user', MEMBER],
  ['is removed for another user', '13800000011'],
] as const)
  test(`the text in a search and a form when a session ends ${outcome}`, async ({ app }) => {
    await searchBrokers(app, { as: 'member' })
    await valueHome(app)
    // The response code for a login on another device.
    await app.fault({ path: 'houses/list', times: 1, code: 4015 })
    // The tab requests houses/list, which receives the code set above and so ends the session.
    await app.tap('单盘')
    await app.sees('登录已失效，请重新登录')
    await logInByCode(app, phone)
    await app.at('housesPricePrice')
    if (phone === MEMBER) {
      // A digit among the projects shows that the tab whose request failed has loaded its data
      // after the login.
      await expect.poll(() => app.screen.locator('.projects').innerText()).toMatch(/\d/)
      await app.tap('二手房')
      expect(await area(app).inputValue()).toBe('88')
      await back(app)
      return findsOneBroker(app)
    }
    await app.tap('二手房')
    // For another user the area is back at 0, not 88, and the list shows more than one broker with
    // an empty search box.
    expect(await area(app).inputValue()).toBe('0')
    await back(app)
    await app.at('shopBrokerList')
    await expect.poll(() => app.screen.getByText(/年经验/).count()).toBeGreaterThan(1)
    expect(await search(app).inputValue()).toBe('')
  })

test('a form for a friend is not sent without a login after the session has ended, and keeps its values', async ({
  app,
}) => {
  await app.open(`/house/redpacket/detail?id=${cases.redPacket.free}`, { as: 'member' })
  await button(app, '领取红包').click()
  await fill(app, { 姓名: '张三', 手机: '13700000001' })
  await app.answer('确定')
  // Only this lookup reports the ended session. The form must stop there instead of sending the
  // request that creates the entry.
  await app.fault({ path: 'admin/red-packet/enroll/list-self', times: 1, code: 4010 })
  await sendForm(app, { 验证码: '123456' })
  await app.sees('登录已失效')
  expect(await app.requests('red-packet/enroll/create')).toEqual([])
  // Opening the form anew shows whether its values were kept.
  await button(app, '领取红包').click()
  await expect.poll(() => field(app, '姓名').inputValue()).toBe('张三')
})
