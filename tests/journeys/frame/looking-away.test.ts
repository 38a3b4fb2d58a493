/** The user looks at another app or locks the phone while work is in progress. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, posted, sendForm, submitButton } from '../../support/steps'

const BOOKING = 'appointment/create'

/** Simulates that the user opens another app, or returns from it. */
const setInBackground = (app: App, isHidden: boolean) =>
  app.page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, isHidden)

/** Lets the phone sleep for a minute. Afterwards all timers end at once. */
async function sleep(app: App) {
  await app.ownPage.clock.fastForward(65_000)
}

async function bookAsVisitor(app: App) {
  await app.open('/sale/detail?id=1', { settings: { 'control_form.control_form_sale_reserve': '0' } })
  await app.ownPage.clock.install()
  await button(app, '预约看房').click()
  await sendForm(app, { 姓名: '王访客', 手机: '13912345678' })
  await posted(app, BOOKING)
}

test('the response to a booking counts, although the phone has slept for a minute', async ({ app }) => {
  const release = await app.hold({ path: BOOKING })
  await bookAsVisitor(app)
  await sleep(app)
  await release()
  await app.sees(/^提交成功$/)
  expect(await app.requests(BOOKING)).toHaveLength(1)
})

test('a page whose request has slept for a minute requests its data again at once', async ({ app }) => {
  await app.open('/sale/list')
  await app.ownPage.clock.install()
  await app.hold({ path: 'sale/get', times: 1 })
  await app.screen.getByText('元/㎡').first().click()
  await posted(app, 'sale/get')
  await sleep(app)
  await app.sees('房屋售价')
})

test('the user reads on their return whether a booking was refused, and can continue at once', async ({ app }) => {
  await app.hold({ path: BOOKING, message: '预约已满', times: 1 })
  await bookAsVisitor(app)
  const { clock } = app.ownPage

  async function seesOnReturn(outcome: string) {
    await setInBackground(app, true)
    await app.control('release', { path: BOOKING })
    await app.text(outcome).waitFor()
    await clock.runFor(60_000)
    await setInBackground(app, false)
    await clock.runFor(1000)
    expect(await app.text(outcome).isVisible()).toBe(true)
    await button(app, '预约看房').click()
    await clock.runFor(60_000)
    await app.misses(outcome)
  }
  await seesOnReturn('提交失败，原因: 预约已满')
  expect(await field(app, '姓名').inputValue()).toBe('王访客')

  await app.hold({ path: BOOKING })
  await submitButton(app, app.screen.getByRole('dialog')).click()
  await posted(app, BOOKING, 2)
  await seesOnReturn('提交成功')
})
