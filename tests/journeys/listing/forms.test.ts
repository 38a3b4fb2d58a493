/*
 * Goes through the forms on a listing: booking a viewing, asking for the lowest price and
 * reporting. The tests cover who has to prove a phone number with a texted code, where the focus
 * goes before and after a form, and what happens when the site posts without showing the form
 * again. A submission counts as finished when the success message appears or the form has left the
 * page, and only after that are the stored data or the sent request compared.
 */
import type { Locator } from 'playwright-core'
import { TEXTED_CODE } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { success } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, cardWith, field, lastRequest, submitButton } from '../../support/steps'
import { typeOnAndroid } from '../../support/typing'
import { openListing } from './steps'

/**
 * Differs from the member's own number, so a member who enters it has to prove it with a code.
 */
const OTHER_NUMBER = '13912345678'

const submit = (app: App) => submitButton(app, app.screen.getByRole('dialog')).click()

/**
 * Expects the phone field to be filled already. It checks that the code was requested for that
 * same number before entering it, so a code sent to an old value would be noticed.
 */
async function proveNumber(app: App, phone: string) {
  await app.tap('获取验证码')
  expect((await lastRequest(app, 'send-verify-code')).query).toMatchObject({ phone })
  await field(app, '验证码').fill(TEXTED_CODE)
}

test("a visitor books a viewing, and it reaches the listing's broker", async ({ app }) => {
  await openListing(app, 'sale', 'complete')
  await button(app, '预约看房').click()
  expect(await field(app, '手机').inputValue()).toBe('')
  await field(app, '姓名').fill('王访客')
  await field(app, '手机').fill(OTHER_NUMBER)
  await proveNumber(app, OTHER_NUMBER)
  await submit(app)
  // The form goes away only after the booking has been accepted; reading the list earlier could
  // miss the new entry.
  await app.screen.getByRole('form').waitFor({ state: 'detached' })
  expect(await app.read<Record<string, unknown>[]>('admin/sale/appointment/list', 'agent')).toContainEqual(
    expect.objectContaining({ name: '王访客', phone: OTHER_NUMBER, object_id: 1 }),
  )
})

test('after a booking with the keyboard on the screen, the button has no focus ring', async ({ app }) => {
  await openListing(app, 'sale', 'complete', { as: 'member' })
  // Taps are used instead of clicks, because the browser decides by the kind of input whether a
  // focused button gets a ring.
  await button(app, '预约看房').tap()
  await field(app, '姓名').tap()
  await typeOnAndroid(app, '王小明')
  await submitButton(app, app.screen.getByRole('dialog')).tap()
  await app.sees('提交成功')
  await app.screen.getByRole('form').waitFor({ state: 'detached' })
  await expect(button(app, '预约看房')).toBeFocused()
  // The button does have the focus again, but the ring is meant for keyboard users only. The next
  // test expects the opposite.
  await expect(button(app, '预约看房')).toHaveCSS('outline-style', 'none')
})

test('a viewing is booked with the keyboard alone', async ({ app }) => {
  const hasFocus = (control: Locator) => control.evaluate((element) => element === document.activeElement)
  // Moves with Tab until the control has the focus, then presses Enter. A control that already has
  // it gets no Tab. After 150 steps the search ends, so an unreachable control leads to a failing
  // check later and not to an endless loop.
  async function press(control: Locator) {
    await app.settled()
    for (let steps = 0; steps < 150 && !(await hasFocus(control)); steps++) await app.page.keyboard.press('Tab')
    await app.page.keyboard.press('Enter')
  }
  await app.open('/sale/list', { as: 'member' })
  const card = app.screen.locator('main article').getByRole('link').first()
  // The card can be reached with Tab only once its tabindex is 0, so pressing keys earlier could
  // skip it.
  await expect.poll(() => card.getAttribute('tabindex')).toBe('0')
  // The search bar comes first. It covers the list while it is in use, but not yet when it gets the focus.
  await press(card)
  await app.at('saleDetail')
  const title = app.screen.locator('.title-bar h1')
  await expect(title).toHaveText(/滨江花园/)
  // The new page puts the focus on its title, so the next Tab continues from there and not from
  // the page that was left.
  await expect(title).toBeFocused()
  await press(button(app, '预约看房'))
  await press(submitButton(app, app.screen.getByRole('dialog')))
  await app.sees('提交成功')
  await app.screen.getByRole('form').waitFor({ state: 'detached' })
  await expect.poll(() => hasFocus(button(app, '预约看房'))).toBe(true)
  await expect(button(app, '预约看房')).toHaveCSS('outline-style', 'auto')

  await app.page.goBack()
  await app.at('saleList')
  // Going back has to restore the focus to the card that was opened, or keyboard users would start
  // again at the top.
  await expect.poll(() => hasFocus(card)).toBe(true)
})

test('a form whose switch is off asks for no code', async ({ app }) => {
  await openListing(app, 'sale', 'complete', { settings: { 'control_form.control_form_sale_reserve': '0' } })
  await button(app, '预约看房').click()
  await field(app, '姓名').fill('王访客')
  await field(app, '手机').fill(OTHER_NUMBER)
  // Checked after a foreign number has been entered, the case in which a code would otherwise be
  // required.
  expect(await field(app, '验证码').isVisible()).toBe(false)
  await submit(app)
  await app.sees('提交成功')
})

test('a member needs a code only for a number that is not their own', async ({ app }) => {
  await openListing(app, 'rent', 'complete', { as: 'member' })
  await button(app, '预约看房').click()
  // The member's number is filled in after the form opens: a 1 and ten more digits. Waiting for it
  // keeps it from replacing the number typed below.
  await expect.poll(() => field(app, '手机').inputValue()).toMatch(/^1\d{10}$/)
  expect(await field(app, '验证码').isVisible()).toBe(false)

  await field(app, '手机').fill(OTHER_NUMBER)
  // Leaving the field brings up a question about the changed number, which has to be answered
  // before the code can be requested.
  await field(app, '手机').blur()
  await app.answer('确定')
  await proveNumber(app, OTHER_NUMBER)
  await submit(app)
  await app.screen.getByRole('form').waitFor({ state: 'detached' })
  expect(await app.read<Record<string, unknown>[]>('admin/appointment/list', 'member')).toContainEqual(
    expect.objectContaining({ phone: OTHER_NUMBER, object_type: 'rents', object_id: 1 }),
  )
})

test('the time of a booked viewing is shown to the buyer and the broker', async ({ app }) => {
  // Next year lies in the future on whatever day the test runs.
  const year = new Date().getFullYear() + 1
  await openListing(app, 'sale', 'complete', { as: 'member' })
  await button(app, '预约看房').click()
  // Only the year is chosen, so the checks below look at nothing but the year. The buyer's page
  // writes it with a dash, the broker's with 年.
  await choose(app, '预约时间', `${year}年`)
  await submit(app)
  await app.sees('成功')

  await app.open('/main/apply/appointment', { as: 'member' })
  await app.tap('二手房预约')
  await app.sees(new RegExp(`^预约时间：${year}-`))
  await app.open('/main/appointment/list?object_type=sale', { as: 'agent' })
  await cardWith(app, '13800000001').getByText(`${year}年`).waitFor()
})

test('a member asks for the lowest price, and the sharer is credited', async ({ app }) => {
  await openListing(app, 'sale', 'complete', { as: 'member', query: '&share_from=13' })
  await button(app, '询底价').click()
  await choose(app, '咨询类型', '了解税费')
  await submit(app)
  await app.sees('成功')
  const { body } = await lastRequest(app, 'sale/bargain/create')
  // Both ids are compared as text, so it does not matter whether the body carries them as numbers
  // or as strings.
  expect([body.sale_id, body.share_from].map(String)).toEqual(['1', '13'])
})

test('a report needs a login', async ({ app }) => {
  await openListing(app, 'rent', 'complete')
  await app.tap('举报房源')
  await app.at('mainLoginLogin')

  await openListing(app, 'rent', 'complete', { as: 'member' })
  await app.tap('举报房源')
  await choose(app, '举报类型', '价格不真实')
  await field(app, '理由').fill('到店后价格高出许多')
  await submit(app)
  await app.sees('成功')
  expect((await lastRequest(app, 'rent/report/create')).body).toMatchObject({
    object_id: 1,
    content: '到店后价格高出许多',
  })
})

test('with direct posting, a form that was submitted once opens again only after the reason for a refusal', async ({
  app,
}) => {
  const path = 'appointment/create'
  const form = () => app.screen.getByRole('form')
  const settings = { 'control.post_form_type': '1' }
  await openListing(app, 'sale', 'complete', { as: 'member', settings, query: '&share_from=13' })
  await button(app, '预约看房').click()
  await form().waitFor()
  // Closing is not submitting. This is what separates the second opening of the form from the
  // direct posting further down.
  await app.tap('关闭')
  await form().waitFor({ state: 'detached' })
  // The form opens again, because it has not been submitted yet.
  await button(app, '预约看房').click()
  await app.tap('立即预约')
  await form().waitFor({ state: 'detached' })

  // The answer is held, so both clicks come before the first posting has ended. It is also
  // prepared as a success, so the portal does not judge this repeated booking.
  const release = await app.hold({ path, body: success({}), times: 1 })
  await button(app, '预约看房').dblclick()
  await release()
  // One request came from the form and one from the double click; a third would mean that both
  // clicks had posted.
  await expect.poll(() => app.requests(path)).toHaveLength(2)
  expect((await lastRequest(app, path)).body).toMatchObject({
    object_type: 'sales',
    object_id: 1,
    phone: expect.stringMatching(/^1/),
    share_from: '13',
  })

  await app.fault({ path, code: 4000, data: { message: '请勿重复预约' }, times: 1 })
  await button(app, '预约看房').click()
  await app.sees('提交失败，请勿重复预约')
  // This refusal cannot be mended by filling anything in, so the reason is shown and the form
  // stays closed.
  expect(await form().count()).toBe(0)

  // The user can add a missing value only in the form.
  await app.fault({ path, message: '请填写预约时间', times: 1 })
  await button(app, '预约看房').click()
  await app.sees('请填写预约时间')
  // The form must not cover the reason; it opens only after the user has chosen 重新填写.
  expect(await form().count()).toBe(0)
  await app.answer('重新填写')
  await form().waitFor()
})
