/** The user looks at another app or locks the phone while work is in progress. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, posted, sendForm } from '../../support/steps'

const BOOKING = 'appointment/create'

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
