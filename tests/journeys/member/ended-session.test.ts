/** The session ends while the user fills in a form. The login page opens above the form. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, fill, logInByCode, openPages } from '../../support/steps'

const QUESTION = '填写的内容还没有提交，确定离开吗？'

/**
 * Leaves the login page on top of a form that is filled in but not sent, which is where each test
 * here starts. The form belongs to the agent.
 */
async function endSessionInForm(app: App) {
  await app.open('/main/crm/list', { as: 'agent' })
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/crm/show' }))
  await fill(app, { 客户名称: '周老师' })
  // Requests still under way would otherwise meet the expired session and open the login at an
  // unplanned moment.
  await app.settled()
  await app.control('expire', { renew: false })
  // The online event makes the app notice the ended session without a tap or a submit by the user.
  await app.page.evaluate(() => dispatchEvent(new Event('online')))
  await app.at('mainLoginLogin')
  await app.still()
}

test('leaving the login page asks before the form below it is lost', async ({ app }) => {
  await endSessionInForm(app)
  const waysBack = {
    key: () => app.page.evaluate(() => window.phone.pressBack()),
    browser: () => app.page.goBack(),
    arrow: () => button(app, '返回').click(),
    swipe: () => app.swipe([5, 400], [300, 400]),
  }
  // Each way back is answered with cancel, so the login page has to survive all four rounds in a
  // row.
  for (const goBack of Object.values(waysBack)) {
    await goBack()
    await app.sees(QUESTION)
    await app.answer('取消')
    await app.misses(QUESTION)
    await app.at('mainLoginLogin')
  }
  await waysBack.key()
  await app.answer('确定')
  await app.at('indexIndex')
  // One confirmation closes the login page and the form together.
  expect(await openPages(app)).toEqual(['indexIndex'])
})

test('the form is still there after a look at several ways to log in', async ({ app }) => {
  await endSessionInForm(app)
  await app.tap('账号登陆')
  await app.at('mainLoginLoginpwd')
  await app.page.goBack()
  await logInByCode(app, '13800000011')
  await app.at('mainCrmShow')
  expect(await field(app, '客户名称').inputValue()).toBe('周老师')
})

test('the form closes without a question if another user logs in', async ({ app }) => {
  await endSessionInForm(app)
  // This number belongs to somebody other than the agent, so the form must not be shown to them.
  await logInByCode(app, '13800000012')
  await app.at('mainIndex')
  expect(await openPages(app)).toEqual(['mainIndex'])
})
