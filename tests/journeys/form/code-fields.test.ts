/*
 * Covers the fields that guard a form with a code: the SMS code with its countdown, the captcha,
 * and the agreement that a login needs. The tests press the button for a code under different
 * conditions and read the list of requests to see whether one was really sent, since a message on
 * the screen alone would not prove it. The order of checks matters throughout: the phone number is
 * validated first, then the countdown, and a captcha is asked for where the site requires it. The
 * countdown is tested with a clock that the test moves itself.
 */
import type { FormFileRecord } from '@/forms/types'
import { telcode, text } from '../../../src/forms/shared/fields'
import { phoneAndCode } from '../../../src/forms/shared/phone'
import type { App } from '../../support/app'
import { answerWith, CREATE, inputs, openForm, press, success } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { shownQuery } from '../../support/steps'

const SEND = 'send-verify-code'
const PHONE = '13912345678'
/**
 * A rule that asks the server: an answer with entries refuses the number, and an empty list
 * accepts it.
 */
const taken = { sql: { url: 'made-up/taken', query: { phone: '[phone]' }, message: '该手机号已是本站会员' } }
const file: FormFileRecord = { url: CREATE, data: phoneAndCode() }

/**
 * Returns the query of each request so far, so an empty array proves that a refused press sent
 * nothing.
 */
const codesAsked = async (app: App) => (await app.requests(SEND)).map(({ query }) => query)

for (const { by, mouse } of inputs)
  test(`an SMS code can be requested, is validated, and is sent (by ${by})`, async ({ app }) => {
    const form = await openForm(app, { file }, { mouse })
    const button = app.screen.getByRole('button', { name: '获取验证码' })
    await form.field('手机号码').fill(PHONE)
    await press(button)
    await app.sees('验证码已发送，请注意查收。')
    expect(await codesAsked(app)).toEqual([{ phone: PHONE, type: 'login' }])

    await form.submit()
    await app.sees('验证码不能为空！')
    await form.fill('验证码', '123')
    await app.sees('长度不能小于6')
    // The message about the length is a dialog, which must be answered before the field can be
    // filled again.
    await app.answer('确定')
    await form.field('验证码').fill('123456')
    await form.submit()
    expect(await form.posted(CREATE)).toEqual({ phone: PHONE, vercode: '123456' })
  })

test('an SMS code is refused for the first reason that applies, after the phone number has been validated', async ({
  app,
}) => {
  // A text field with the key `phone` is not enough for the code field to find the number, so the
  // press is refused with a hint about the configuration.
  await openForm(app, { file: { data: [text('phone', '手机号码'), telcode('vercode', '验证码')] } })
  await app.tap('获取验证码')
  await app.sees('请配置手机号码字段标识！')

  const form = await openForm(app, { file: { data: phoneAndCode({ rules: [taken] }, { code_type: 'register' }) } })
  await app.tap('获取验证码')
  await app.sees('请输入正确的手机号码')

  // The delayed answer makes the check finish well after the press, so the code must not be
  // requested before the verdict is known.
  await answerWith(app, 'made-up/taken', [{ id: 1 }], { delay: 400 })
  await form.field('手机号码').fill(PHONE)
  await app.tap('获取验证码')
  await app.sees('手机号码有误，请重新填写')
  await app.answer('确定')
  expect(await codesAsked(app)).toEqual([])

  const release = await app.hold({ path: 'made-up/taken', body: success([]) })
  await form.field('手机号码').fill('13900000009')
  // Both clicks fall into the time when the check of the number is still held back. They must lead
  // to one SMS code, not two.
  await app.screen.getByRole('button', { name: '获取验证码' }).dblclick()
  await release()
  await app.sees('验证码已发送，请注意查收。')
  expect(await codesAsked(app)).toEqual([{ phone: '13900000009', type: 'register' }])

  await app.tap(/秒后重新发送/)
  await app.sees('验证码正在发送中，请勿频繁操作。')
  // The countdown is still running here, yet the message is about the number, which shows that the
  // number is checked first.
  await form.field('手机号码').fill('139')
  await app.tap(/秒后重新发送/)
  await app.sees('请输入正确的手机号码')
})

test('the countdown runs on after a refusal and is over at 61 seconds', async ({ app }) => {
  const form = await openForm(app, { file })
  await app.fault({ path: SEND, message: '短信余额不足', times: 1 })
  await form.fill('手机号码', PHONE)
  await app.ownPage.clock.install({ time: 0 })
  // From here time stands still until the test moves it, so the countdown cannot advance between
  // two steps.
  await app.ownPage.clock.pauseAt(3_600_000)

  await app.tap('获取验证码')
  await app.sees('短信余额不足')
  // The refused request has started the countdown as well, so a second press is turned away
  // without a request.
  await app.tap('获取验证码')
  await app.sees('验证码正在发送中，请勿频繁操作。')
  await app.ownPage.clock.runFor(1000)
  await app.sees('60秒后重新发送')
  // Advance the clock without running timers, as if the app had been in the background.
  await app.ownPage.clock.fastForward(59_000)
  // The start of the pattern is fixed, so that 11, 21 or 61 seconds cannot match. One second ran
  // and 59 were skipped, which leaves 1 of 61.
  await app.sees(/^\s*1秒后重新发送/)
  await app.ownPage.clock.runFor(1000)
  await app.tap('获取验证码')
  await app.sees('验证码已发送，请注意查收。')
  // The refused request and the last one. The press in between was stopped in the app.
  expect(await codesAsked(app)).toHaveLength(2)
})

test('the captcha is sent with the request for an SMS code, if the site requires one', async ({ app }) => {
  const form = await openForm(app, { file }, { settings: { 'control.mobile_secondary_verify': '1' } })
  await form.field('手机号码').fill(PHONE)
  await app.tap('获取验证码')
  await app.screen.getByAltText('验证码图片').waitFor()
  await app.tap('获取验证码')
  await app.sees('请输入图形验证码')

  // Loading a new captcha or submitting the form must not request the SMS code.
  await form.field('图形验证码').fill('0000')
  await app.tap('换一张验证码')
  // Waits for the second picture to be requested, which proves that the button loaded a new
  // captcha.
  await expect.poll(() => app.requests('captcha')).toHaveLength(2)
  await form.submit()
  await app.sees('验证码不能为空！')
  expect(await codesAsked(app)).toEqual([])

  await app.screen.getByAltText('验证码图片').waitFor()
  await form.field('图形验证码').fill('2468')
  // Holds the answer back, so the screen can be checked while the request is on its way. A single
  // press must not bring up the warning about pressing too often.
  const release = await app.hold({ path: SEND })
  await app.tap('获取验证码')
  await expect.poll(() => codesAsked(app)).toHaveLength(1)
  expect(await app.text('请勿频繁操作').count()).toBe(0)
  await release()
  await app.sees('验证码已发送，请注意查收。')
  expect(await codesAsked(app)).toEqual([
    { phone: PHONE, type: 'login', captcha: '2468', captcha_key: expect.stringMatching(/./) },
  ])
  expect(await form.field('图形验证码').count()).toBe(0)
})

for (const { by, mouse } of inputs)
  test(`a login needs the agreement and the captcha, and a wrong captcha brings a new one (by ${by})`, async ({
    app,
  }) => {
    const accounts = await app.control<{ phone: string; password: string }[]>('accounts')
    // The first picture fails to load, so the login has to recover through the button for a new
    // one.
    await app.fault({ path: 'captcha', status: 500, times: 1 })
    const form = await openForm(app, { formName: 'login_pwd', defaultData: { agreement: false } }, { mouse })
    const picture = app.screen.getByAltText('验证码图片')
    // Waits for an icon that is not turning, so the press comes after the failed load has ended.
    await press(app.screen.getByRole('button', { name: '换一张验证码' }).locator('i:not(.turning)'))
    const first = await picture.getAttribute('src')

    await form.fill('账号', accounts[0]!.phone)
    await form.fill('密码', accounts[0]!.password)
    await form.field('验证码').fill('0000')
    await form.submit()
    await app.sees('请先同意用户协议、隐私协议')
    await form.press('我已阅读并接受')
    await form.submit()
    await app.sees('提交失败，原因: 验证码错误')
    await expect.poll(() => picture.getAttribute('src')).not.toBe(first)

    await form.field('验证码').fill('2468')
    await form.submit()
    await app.sees('提交成功')
    // This is the second login sent, although the form was submitted three times: the one without
    // the agreement was stopped before any request.
    expect(await form.posted('login', 2)).toMatchObject({ captcha: '2468', agreement: true })
  })

test('a tap on the title of an agreement opens it without changing the checkbox', async ({ app }) => {
  await openForm(app, { formName: 'login_pwd', defaultData: { agreement: true } })
  await app.tap('《隐私协议》')
  await app.at('commonAgreementAgreement')
  expect(shownQuery(app)).toEqual({ key: 'page.privacy' })
  await app.sees('隐私协议')
  await app.page.goBack()
  // Finding the box still checked proves that opening the agreement did not change it. The tap
  // then shows that the box itself does react.
  await app.screen.getByRole('checkbox', { checked: true }).tap()
  await app.screen.getByRole('checkbox', { checked: false }).waitFor()

  // Replaces the site's agreements with one that belongs to a record, which opens another page and
  // passes the id along as the string "1".
  const own = { agreement_id: 1, options: [{ key: 'groupbuy', title: '团购协议' }] }
  await openForm(app, { formName: 'login_pwd', defaultKey: { agreement: own } })
  await app.tap('《团购协议》')
  await app.at('commonAgreementSelf')
  expect(shownQuery(app)).toEqual({ key: 'groupbuy', id: '1' })
  await app.sees('团购协议')
})
