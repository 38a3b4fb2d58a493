/*
 * Walks through what members do with their own account: changing the phone number, editing the
 * profile, unbinding an e-mail address, closing the account and getting certified. The tests start
 * from a page opened as a given account and fill in forms with `sendForm`, using the fixed texted
 * code where one is asked for. Failures are arranged with `app.fault` for a limited number of
 * requests, so that the same step can be tried again and succeed. One test changes the account
 * behind the page's back with `app.post`.
 */
import { cases } from '../../../portal/city/cases'
import { TEXTED_CODE } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, fill, logInByCode, posted, sendForm, shownQuery, submitButton } from '../../support/steps'

async function openProfile(app: App) {
  await app.open('/main/index', { as: 'member' })
  await app.tap('周雨桐')
  await app.at('mainUserinfoUserinfo')
}

test('a member can change the phone number and log in with the new one', async ({ app }) => {
  await openProfile(app)
  await app.tap('138****0001')
  await app.at('mainUserinfoPhone')
  // The current number is confirmed first. The form for the new number opens after that, and asks
  // for a code of its own.
  await sendForm(app, { 验证码: TEXTED_CODE })
  await app.at('mainUserinfoBindphone')
  await sendForm(app, { 手机号码: '13955550000', 验证码: TEXTED_CODE })
  await app.at('mainIndex')

  // Opened without an account, the page offers the login, so the new number is really put to use.
  await app.open('/main/index')
  await app.tap('登录/注册')
  await logInByCode(app, '13955550000')
  await app.sees('周雨桐')
})

test('a form refused because another phone has changed the number contains the new number and the typed values', async ({
  app,
}) => {
  await app.open(`/sale/detail?id=${cases.sale.complete}`, { as: 'member' })
  await app.tap('预约看房')
  await fill(app, { 姓名: '周女士' })
  // The number changes on the server while the form is open with the old one. The form then
  // carries a number that is not the account's, for which a code is demanded.
  await app.post('phone/bind', { phone: '13911112222', vercode: '123456' }, 'member')
  await submitButton(app).click()
  await app.sees('验证码不能为空')
  await app.tap('预约看房')
  await submitButton(app).click()
  await app.sees('提交成功')
  // The second request is the accepted one. It combines the name typed before the refusal with the
  // new number.
  expect(await posted(app, 'appointment/create', 2)).toMatchObject({ name: '周女士', phone: '13911112222' })
})

test('an edited field is shown in the profile, and the editor stays open if the profile cannot be refetched', async ({
  app,
}) => {
  await openProfile(app)
  await app.tap('昵称')
  await app.at('mainUserinfoShow')
  // The page's own requests must be over, or one of them could use up the single fault meant for
  // the refetch after saving.
  await app.settled()
  await app.fault({ path: 'user/profile', times: 1, message: '服务繁忙' })
  await sendForm(app, { 昵称: '小雨' })
  await app.sees('同步用户数据失败，服务繁忙')
  await sendForm(app, { 昵称: '小桐' })
  await app.at('mainUserinfoUserinfo')
  await app.sees('小桐')
})

test('an e-mail address is unbound, and another asked for once it is valid', async ({ app }) => {
  await openProfile(app)
  await app.tap('yutong@example.com')
  await app.at('mainUserinfoEmail')
  await sendForm(app, { 验证码: TEXTED_CODE })
  await app.at('mainUserinfoUserinfo')
  await app.tap('绑定邮箱')

  const address = app.screen.getByLabel('邮箱地址')
  await address.fill('new@')
  await app.tap('立即绑定')
  expect(await address.getAttribute('aria-invalid')).toBe('true')
  await address.fill('new@example.com')
  await app.fault({ path: 'send-checked-email', times: 1, message: '发送太频繁' })
  // On iPhones, the input keeps the focus when the user taps a button.
  await app.named('立即绑定').dispatchEvent('click')
  await app.sees('发送太频繁')
  await app.tap('重新获取邮箱验证')
  await app.at('mainUserinfoUserinfo')
  await app.sees('验证邮件已发送，请注意查收')
  await app.sees('new@example.com')
  // Two requests are the refused one and its repetition. The incomplete address `new@` was stopped
  // in the form and sent nothing.
  expect(await app.requests('send-checked-email')).toHaveLength(2)
})

test('closing an account can be cancelled, and a refused cancellation shows the reason', async ({ app }) => {
  await app.open('/main/user/close', { as: 'member' })
  await sendForm(app, { 验证码: TEXTED_CODE })
  await app.fault({ path: 'user/close-cancel', times: 1, message: '已过撤销期限' })
  // The first tap meets the fault and shows its reason; the second goes through to the server.
  await app.tap('撤销注销')
  await app.sees('已过撤销期限')
  await app.tap('撤销注销')
  await app.sees('账号将在10日后被注销')
})

test('a refused certification opens with its reason and its data, which the address does not hold', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'member' })
  await app.tap('已拒绝')
  await app.sees('拒绝理由：卡号与开户行不符')
  expect(await field(app, '卡号').inputValue()).toBe('6200000000000001')
  expect(shownQuery(app)).not.toHaveProperty('value')
  // The start of the card number is enough to search for. Neither the local storage nor the
  // history entry may contain it, as both outlive the page.
  expect(await app.page.evaluate(() => JSON.stringify([localStorage, history.state]))).not.toContain('62000000')

  await sendForm(app, { 卡号: '6200000000000005' })
  expect(await posted(app, 'user/cert/submit')).toMatchObject({ value: expect.stringContaining('澜江银行') })
  await app.at('mainUserinfoSet')
  await app.sees('待审核')
})

test('an e-mail certification sends its mail, and is granted', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'agent' })
  await app.tap('邮箱认证')
  await app.tap('获取邮箱验证')
  // With no address typed, the form refuses before a mail is requested.
  await app.sees('邮箱错误')
  await app.screen.getByLabel('电子邮箱').fill('lin@example.com')
  await app.tap('获取邮箱验证')
  await app.answer('取消')
  await button(app, /邮箱认证\s*已认证/).waitFor()
})
