/*
 * Takes users through the ways to log in, register, bind an outside identity and recover a
 * password, and checks what each leaves behind: the token, the saved openids, the open pages and
 * the requests sent. Answers of the phone, faults and held responses are set before the step that
 * meets them. A link to /main/bind with a code must ask before it logs anybody in, binds or
 * switches, and the tests try both answers. The list of requests grows across several openings
 * within one test, so a final check covers them all.
 */
import { PASSPHRASE } from '../../../portal/city/campaigns'
import { cases } from '../../../portal/city/cases'
import { firstToken } from '../../../portal/core/sessions'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import {
  button,
  field,
  logInByCode,
  openPages,
  phoneAnswers,
  sendAndStopWaiting,
  sendForm,
  shownQuery,
  storedToken,
} from '../../support/steps'
import { compose, fromContacts, paste } from '../../support/typing'
import { IPHONE } from './steps'

/**
 * The tests recognise this account by the name 林晓 on the page after the login.
 */
const AGENT = '13800000011'
const newcomer = { 手机号码: '13900001234', 手机验证码: '123456', 设置密码: 'abc12345', 确认密码: 'abc12345' }

test('a page that needs a login opens after the login with its query', async ({ app }) => {
  await app.open('/main/pay?order_no=LJ20260001&backIndex=1')
  await logInByCode(app, AGENT)
  await app.at('mainPayPay')
  await app.sees('LJ20260001')
  // Both parameters must survive the detour through the login, including the one that the page
  // does not show.
  await expect.poll(() => shownQuery(app)).toEqual({ order_no: 'LJ20260001', backIndex: '1' })
})

test("a wrong SMS code is refused, and the right one opens the member's home", async ({ app }) => {
  await app.open('/main/logintel')
  await sendForm(app, { 手机号码: AGENT, 验证码: '000000' })
  await app.sees('验证码不正确，演示站的验证码是 123456')
  expect(await storedToken(app)).toBeNull()
  // Only the code is sent again, because the phone number stays in the form after a refusal.
  await sendForm(app, { 验证码: '123456' })
  await app.at('mainIndex')
  await app.sees('林晓')
})

test('a password login is refused for its captcha, then for its password, and then succeeds', async ({ app }) => {
  await app.open('/main/login')
  await app.tap('账号登陆')
  await app.at('mainLoginLoginpwd')
  // The password is right here and only the captcha is wrong. The next attempt reverses this, so
  // each message has one possible cause.
  await sendForm(app, { 账号: AGENT, 密码: 'demo1234', 验证码: '1111' })
  await app.sees('验证码错误')
  await sendForm(app, { 密码: 'wrong123', 验证码: '2468' })
  await app.sees('账号或密码错误')
  await sendForm(app, { 密码: 'demo1234', 验证码: '2468' })
  await app.sees('林晓')
})

// Both spellings must be reduced to the same 11 digits: the first loses its spaces, the second its
// +86.
for (const account of ['138 0000 0011', '+86 13800000011'])
  test(`a password login accepts the pasted account "${account}"`, async ({ app }) => {
    await app.open('/main/loginpwd')
    await field(app, '账号').click()
    await paste(app, fromContacts(account))
    // Moving on to the next field gives the form the chance to tidy the account before it is read.
    await field(app, '密码').click()
    await expect.poll(() => field(app, '账号').inputValue()).toBe(AGENT)
    await compose(app, 'demo1234')
    await sendForm(app, { 验证码: '2468' })
    await app.sees('林晓')
  })

test('a profile that cannot be loaded leaves the user logged out on the form', async ({ app }) => {
  // The fault has no limit, so any retry fails too. The SMS code itself is accepted, which makes a
  // token left behind the likely mistake.
  await app.fault({ path: 'user/profile', message: '服务繁忙' })
  await app.open('/main/login')
  await logInByCode(app, AGENT)
  await app.sees('同步用户数据失败，')
  await app.at('mainLoginLogintel')
  expect(await storedToken(app)).toBeNull()
})

test('registering returns to the page that asked', async ({ app }) => {
  await app.open('/main/order/list')
  await app.tap('注册账号')
  await app.at('mainRegister')
  // Without these rules, iPhones suggest a password that is too long.
  expect(await field(app, '设置密码').getAttribute('passwordrules')).toContain('maxlength: 16')
  await sendForm(app, { 用户昵称: '新邻居', ...newcomer })
  await app.at('mainOrderList')
})

// Each row names a phone, its settings and the outside logins expected, in the order shown. An
// empty list means that none may be offered.
for (const [phone, device, settings, offered] of [
  ['an Android phone', {}, {}, ['微信登录']],
  ['an Android phone in review', {}, { 'android.android_checked': '1' }, []],
  ['an iPhone', IPHONE, {}, ['微信登录', '通过 Apple 登录']],
  ['an iPhone without the WeChat login', IPHONE, { 'fragment.switch': {} }, ['通过 Apple 登录']],
  ['an iPhone in review', IPHONE, { 'ios.ios_checked': '1' }, []],
  ['another device', { platform: 'other' }, {}, []],
] as const)
  test(`the outside logins on ${phone}`, async ({ app }) => {
    // Switching the registration off applies to all rows, so the missing link is checked along
    // with the buttons.
    await app.open('/main/login', { device, settings: { ...settings, 'control.register_switch': '0' } })
    // For rows that expect no buttons, an empty page would pass too. This text proves that the
    // form is there.
    await app.sees('找回密码')
    // Matches labels that end in 登录, which covers both outside logins with one selector.
    const buttons = app.screen.locator('button[aria-label$="登录"]')
    await expect.poll(() => buttons.evaluateAll((all) => all.map((each) => each.ariaLabel))).toEqual(offered)
    expect(await app.text('注册账号').count()).toBe(0)
  })

test('a phone without WeChat does not offer its login', async ({ app }) => {
  await app.open('/main/login', { device: IPHONE })
  // Shows that the button exists by default, so its absence after the reload is due to the changed
  // providers.
  await button(app, '微信登录').waitFor()
  await phoneAnswers(app, 'oauth', 'providers', ['apple'])
  await app.page.reload()
  // The Apple button appears once the phone has named its providers. Counting earlier could pass
  // just because the answer was pending.
  await button(app, '通过 Apple 登录').waitFor()
  await app.settled()
  expect(await button(app, '微信登录').count()).toBe(0)
})

test('an unknown WeChat user binds an account and is known the next time', async ({ app }) => {
  await app.open('/main/login')
  await app.tap('微信登录')
  // Here the phone's prompt is answered by hand. The second login below prepares its answer
  // instead.
  await app.tap('成功')
  await app.at('mainBind')
  // An unknown identity must not log anybody in before an account has been chosen.
  expect(await storedToken(app)).toBeNull()
  expect((await app.requests('oauth/wechat/app/login'))[0]!.body).toMatchObject({
    nickName: '微信用户',
    nickname: '微信用户',
  })
  await sendForm(app, { 手机号码: AGENT, 验证码: '123456' })
  await app.at('mainIndex')
  // The binding is sent as user 11, so it comes after the login and not before it.
  expect((await app.requests('oauth/bind'))[0]).toMatchObject({ user_id: 11, body: { oauth_type: 'wechat' } })

  await app.open('/main/order/list')
  await phoneAnswers(app, 'oauth', 'wechatLogin', 'success')
  await app.tap('微信登录')
  await app.at('mainOrderList')
  await expect.poll(() => openPages(app)).not.toContain('mainLoginLogin')
})

test('an unknown Apple user registers and binds; a cancelled sign-in does nothing', async ({ app }) => {
  await app.open('/main/login', { device: IPHONE })
  await phoneAnswers(app, 'oauth', 'appleLogin', 'cancel')
  await app.tap('通过 Apple 登录')
  await phoneAnswers(app, 'oauth', 'appleLogin', 'success')
  await app.tap('通过 Apple 登录')
  await app.tap('注册并绑定')
  await sendForm(app, { 昵称: '果果', ...newcomer })
  await app.at('mainIndex')
  await app.sees('果果')
  // Two taps led to one request: the cancelled sign-in never reached the server.
  expect(await app.requests('oauth/apple/login')).toHaveLength(1)
  expect((await app.requests('oauth/register'))[0]!.body).toMatchObject({ oauth_id: 'apple-demo-apple-user' })
})

test('a refused or abandoned WeChat login logs nobody in, and a refusal shows the reason', async ({ app }) => {
  await app.open('/main/login')
  // The three rows fail at successive stages: the phone's login, the user's details, and the
  // server, which refuses the openId.
  for (const [login, userInfo, message] of [
    ['failure', {}, '授权列表获取失败'],
    ['success', { fail: 'no' }, '用户信息获取失败'],
    ['success', { openId: 'refused' }, '授权已失效，请重新登录'],
  ] as const) {
    await phoneAnswers(app, 'oauth', 'wechatLogin', login)
    await phoneAnswers(app, 'oauth', 'wechatUserInfo', userInfo)
    await app.tap('微信登录')
    await app.sees(message)
  }
  await phoneAnswers(app, 'oauth', 'wechatUserInfo', { openId: 'unknown' })
  const release = await app.hold({ path: 'oauth/wechat/app/login' })
  // The login is under way and its response held when the user leaves the page.
  await sendAndStopWaiting(app, 'oauth/wechat/app/login', () => app.tap('微信登录'))
  await app.page.goBack()
  await app.at('indexIndex')
  await release()
  await app.settled()
  await app.at('indexIndex')
  expect(await storedToken(app)).toBeNull()
  // The response arrives after the user has left. Without a request for the profile, the login was
  // dropped and not merely hidden.
  expect(await app.requests('user/profile')).toEqual([])
})

/** Resolves to the storage keys of saved openids, to which the money from red envelopes is paid. */
const keptOpenids = (app: App) =>
  app.page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('openid')))

test('a login redirect only logs a visitor in after confirmation, and its openid is only sent for that user', async ({
  app,
}) => {
  await app.open('/main/bind?code=bound&state=qqlogin')
  await app.sees('是否登录账号「周雨桐」（尾号0001）？')
  await app.answer('取消')
  await app.at('indexIndex')
  // Declining must leave neither a token nor an openid, since a saved openid decides who is paid
  // later.
  expect([await storedToken(app), await keptOpenids(app)]).toEqual([null, []])

  await app.open('/main/bind?code=bound&state=qqlogin')
  await app.answer('确认登录')
  await app.at('mainIndex')
  await app.sees('周雨桐')

  // Loads the page in the same browser with a plain goto, so the token and the openid in
  // localStorage are still there.
  async function openEnvelope() {
    await app.page.goto(`${app.url}/com/envelope/detail?id=${cases.envelope.passphrase}`)
    await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
    await app.settled()
    await app.tap('拆红包')
    return app.sees('恭喜你获得现金红包')
  }
  await openEnvelope()
  // Swaps the token for another user's directly in the storage, which leaves the saved openid in
  // place. The token is passed as an argument because the function runs in the browser. Its time
  // lies 1e6 ms, nearly 17 minutes, ahead.
  await app.page.evaluate((token) => {
    localStorage.setItem('xcxautologin', JSON.stringify({ value: token, time: Date.now() + 1e6 }))
  }, firstToken('memberWithoutVip'))
  await openEnvelope()
  // The first envelope carries the openid of the user who confirmed the login. The second is
  // opened by somebody else and must carry none.
  expect((await app.requests('plugin/envelope/open')).map(({ body }) => body.open_id)).toEqual(['bound', undefined])
})

test('a login redirect without an account binds the identity after the login, if the user agrees', async ({ app }) => {
  await app.open('/main/bind?code=stranger')
  await sendForm(app, { 手机号码: AGENT, 验证码: '123456' })
  await app.sees('是否绑定微信账号「微信用户」？')
  await app.answer('取消')
  await app.at('mainIndex')
  await app.sees('林晓')
  // Declining the binding does not undo the login: the agent is logged in, but nothing was bound
  // or saved.
  expect([await app.requests('oauth/bind'), await keptOpenids(app)]).toEqual([[], []])

  await app.open('/main/bind?code=second')
  await app.tap('注册并绑定')
  await sendForm(app, { 昵称: '果果', ...newcomer })
  // Set after the registration and before the confirmation, so that the first request to bind is
  // lost. The tap on 刷新 then has to repeat it.
  await app.fault({ path: 'oauth/bind', times: 1, drop: true })
  await app.answer('确认绑定')
  await app.tap('刷新')
  await app.at('mainIndex')
  await app.sees('果果')
  // The registration goes without the identity, as the user has not agreed yet. The last request
  // to bind, the repeated one, carries it.
  expect((await app.requests('oauth/register'))[0]!.body.oauth_id).toBeFalsy()
  expect((await app.requests('oauth/bind')).at(-1)!.body).toMatchObject({ oauth_id: 'wechat-second' })
})

test('a login redirect only switches or changes the account of a logged-in user after confirmation', async ({
  app,
}) => {
  // The first code has no account and leads to a question about binding. The second belongs to 周雨桐
  // and leads to a question about switching.
  for (const [query, named] of [
    ['code=stranger&state=qqlogin', 'QQ账号「QQ用户」'],
    ['code=bound&state=qqlogin', '切换到「周雨桐」（尾号0001）'],
  ] as const) {
    await app.open(`/main/bind?${query}`, { as: 'agent' })
    await app.sees(named)
    await app.answer('取消')
    await app.at('indexIndex')
    // After a refusal the agent is still the one logged in.
    expect(await storedToken(app)).toContain('demo-agent')
    expect(await keptOpenids(app)).toEqual([])
  }
  expect(await app.requests('oauth/bind')).toEqual([])

  await app.open('/main/bind?code=second&state=mainOrderList', { as: 'agent' })
  await app.answer('确认绑定')
  await app.at('mainOrderList')
  await app.open('/main/bind?code=third&state=qqlogin', { as: 'agent' })
  await app.answer('确认绑定')
  await app.at('mainIndex')
  // The state decides two things here: qqlogin marks the identity as one of QQ, while
  // mainOrderList names the page to open afterwards.
  expect((await app.requests('oauth/bind')).map(({ body }) => body.oauth_id)).toEqual(['wechat-second', 'qq-third'])

  // This code belongs to another account, so confirming replaces the agent with its owner.
  await app.open('/main/bind?code=bound', { as: 'agent' })
  await app.answer('确认切换')
  await app.at('mainIndex')
  await app.sees('周雨桐')
})

test('a link cannot contain an identity, and a refused code or an abandoned login can be left', async ({ app }) => {
  await app.open('/main/bind?code=refused')
  await app.sees('授权已失效，请重新登录')
  await app.tap('取消绑定')
  await app.at('mainIndex')

  // The identity stands in the link itself, without a code. It must be ignored, which the empty
  // nickname and the lack of a request to bind confirm.
  await app.open('/main/bind?oauth_id=wechat-stranger&type=wechat&nickname=路人&phone=1')
  await app.tap('注册并绑定')
  expect(await app.screen.getByLabel('昵称').inputValue()).toBe('')
  await app.tap('绑定账号')
  const release = await app.hold({ path: 'user/profile' })
  await sendForm(app, { 手机号码: AGENT, 验证码: '123456' })
  // Waits until the login has got as far as the profile. Leaving then abandons it halfway.
  await expect.poll(() => app.requests('user/profile')).toHaveLength(1)
  await app.page.goBack()
  await app.at('indexIndex')
  await release()
  await app.settled()
  await app.at('indexIndex')
  expect(await app.requests('oauth/bind')).toEqual([])
})

test('a recovered password goes back to the login, where it works', async ({ app }) => {
  await app.open('/main/login')
  await app.tap('找回密码')
  await app.at('mainRegisterForget')
  // Labels match by substring unless exact is set, and a longer label could contain this one.
  await app.screen.getByLabel('手机号码', { exact: true }).fill(AGENT)
  await app.tap('邮箱密码找回')
  await app.sees('发送邮箱验证')
  await app.tap('手机号码找回')
  // The phone number is not sent again, so it must have survived the switch to the e-mail form and
  // back.
  await sendForm(app, { 验证码: '123456', 重设密码: 'new12345', 确认密码: 'new12345' })
  await app.at('mainLoginLogin')
  await app.tap('账号登陆')
  await app.at('mainLoginLoginpwd')
  // Logging in with the new password proves that the server stored it, which the return to the
  // login page alone would not.
  await sendForm(app, { 账号: AGENT, 密码: 'new12345', 验证码: '2468' })
  await app.sees('林晓')
})
