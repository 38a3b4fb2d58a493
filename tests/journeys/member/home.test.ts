/*
 * Drives the member's home page as a visitor and as several kinds of accounts, and follows its
 * entries to other pages and back. The tests of a slow logout hold its response, let the user do
 * something else, and then release it, so that the order of events is fixed. goBackDuringLogout
 * performs the shared first half and hands the release to the test, which picks the moment. Where
 * a text must be absent, the tests first wait for something that must be there, because a count
 * does not wait.
 */
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { logInByCode, openPages, shownQuery, storedToken } from '../../support/steps'
import { IPHONE } from './steps'

/**
 * Reads the section titles in page order. It does not wait, so callers poll it until the expected
 * list appears.
 */
const sections = (app: App) => app.screen.getByRole('heading', { level: 2 }).allTextContents()
const entry = (app: App, title: string) => app.screen.getByRole('button', { name: title })

test("a visitor's page requests no user data, and a tap on an entry opens the login, which returns to it", async ({
  app,
}) => {
  await app.open('/main/index')
  await app.sees('登录即可体验更多服务')
  await app.tap('设置')
  await app.at('mainUserinfoSet')
  await app.sees('检查更新')
  expect(await app.text(/修改密码|注销用户/).count()).toBe(0)
  await app.tap('返回')
  await app.tap('我的签到')
  await app.at('mainLoginLogin')
  // The tap must put exactly one login page on the stack, even if several parts of the page ask
  // for a login.
  expect((await openPages(app)).filter((name) => name === 'mainLoginLogin')).toHaveLength(1)
  // The log is read before the login, so it covers just what the visitor's pages requested.
  const asked = (await app.control<{ path: string }[]>('log')).map(({ path }) => path)
  expect(asked.filter((path) => /^(admin|user|message)\//.test(path))).toEqual([])

  await logInByCode(app, '13800000011')
  await app.at('mainIndex')
  await app.sees('ID-11')
  await app.screen.getByLabel('消息中心').getByText('12').waitFor()
})

// Each row holds an account, its sections in the order shown, and the text of its banner. An
// undefined banner means that neither of the two texts may appear.
for (const [as, titles, banner] of [
  ['member', ['我的分销', '我的管理', '我的参与'], '马上升级'],
  ['agent', ['客户管理', '店铺数据管理', '分享信息获客管理', '我的分销', '我的管理'], '立即续期'],
  ['adviser', ['客户管理', '店铺数据管理', '分享信息获客管理', '我的分销', '我的管理'], '立即续期'],
  ['agency', ['店铺数据管理', '我的分销', '分销渠道管理', '分销管理', '我的管理'], undefined],
  ['company', ['分销渠道管理', '分销管理', '我的管理'], undefined],
  ['admin', ['分销管理', '我的管理'], undefined],
  ['resident', ['分销管理', '我的管理'], undefined],
] as const)
  test(`the home of the account ${as}`, async ({ app }) => {
    await app.open('/main/index', { as })
    // Once the sections match, the account's home has been rendered, and the banner below can be
    // read without polling.
    await expect.poll(() => sections(app)).toEqual(titles)
    expect(await app.text(/马上升级|立即续期/).allInnerTexts()).toEqual(banner ? [banner] : [])
    await app.screen.getByLabel('有新消息').first().waitFor()
  })

test('a tap on the number of deals opens just those clients', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await entry(app, '4 成交量').click()
  await app.screen.getByRole('tab', { name: '成交', selected: true }).waitFor()
  // The number in the entry and the length of the list must agree: 4 deals give 4 articles, while
  // the tab for everything gives 10.
  await expect.poll(() => app.screen.getByRole('article').count()).toBe(4)
  await app.tap('全部')
  await expect.poll(() => app.screen.getByRole('article').count()).toBe(10)
})

test('counters are refetched whenever the page is shown, and kept after a failure', async ({ app }) => {
  // The answer has to be in place before the page opens, as the first request for the counters is
  // sent then.
  await answerWith(app, 'admin/client/stat', { no_revisit: 7, week: 18 })
  await app.open('/main/index', { as: 'agent' })
  await entry(app, '7 未跟进').click()
  await app.at('mainCrmList')
  await expect.poll(() => shownQuery(app)).toEqual({ type: 'no_revisit' })

  // Replaced while the list covers the home page, so a 0 after the return can only come from a new
  // request.
  await answerWith(app, 'admin/client/stat', { no_revisit: 0, week: 19 })
  await app.tap('返回')
  await entry(app, '0 未跟进').waitFor()
  await app.tap('资源包')
  await app.at('mainComboList')

  // This time the request made on the return is lost. The 19 from the second answer must still be
  // shown, not an empty or zero counter.
  await app.fault({ path: 'admin/client/stat', drop: true })
  await app.tap('返回')
  await entry(app, '19 本周新增').waitFor()
  await app.tap('查看店铺')
  await app.at('shopBrokerDetail')
})

test('an iPhone hides paid features from a logged-in user during a store review', async ({ app }) => {
  await app.open('/main/index', { as: 'agent', device: IPHONE, settings: { 'ios.ios_checked': '1' } })
  await app.sees('客户管理')
  expect(await app.text(/立即续期|会员特权/).count()).toBe(0)
  // Without an account, the same iPhone shows the paid feature. The setting for the review is not
  // passed here.
  await app.open('/main/index', { device: IPHONE })
  await app.sees('会员特权')
})

test('a logout that fails keeps the user; one that succeeds leaves nothing of them', async ({ app }) => {
  // The fault is used up by the first attempt, so the second logout below reaches the server.
  await app.fault({ path: 'logout', times: 1, message: '服务繁忙' })
  await app.open('/main/index', { as: 'agent' })
  await app.tap('林晓')
  await app.sees('138****0011')
  await app.tap('退出登录')
  await app.answer('确定')
  await app.sees('退出失败，请稍后重试！')
  // The token must outlive the refused logout, or the user would look logged in without being so.
  expect(await storedToken(app)).not.toBeNull()

  await app.tap('退出登录')
  await app.answer('确定')
  await app.sees('退出成功！')
  await app.sees('登录/注册')
  expect(await storedToken(app)).toBeNull()
  await expect.poll(() => openPages(app)).toEqual(['mainIndex'])
  // A visitor keeps just this one section, so nothing is left of the agent's five.
  await expect.poll(() => sections(app)).toEqual(['我的管理'])
})

/**
 * Logs a broker out, goes back before the response, and waits until the page there has refetched its data. Resolves to a
 * function that releases the response.
 */
async function goBackDuringLogout(app: App) {
  await app.open('/main/index', { as: 'agent' })
  await app.tap('林晓')
  // Held only after the home page has loaded and just before the tap, so that no response slips
  // through.
  const release = await app.hold({ path: 'logout' })
  await app.tap('退出登录')
  await app.answer('确定')
  // Going back before the request has left would test a logout that never started.
  await expect.poll(() => app.requests('logout')).toHaveLength(1)
  await app.tap('返回')
  await app.at('mainIndex')
  // The held request cannot end before its release, so it is named here as the one not to wait
  // for.
  await app.settled('logout')
  return release
}

test('a logout continues if the user goes back before the response', async ({ app }) => {
  const release = await goBackDuringLogout(app)
  await release()
  await app.sees('退出成功！')
  await app.sees('登录/注册')
  expect(await storedToken(app)).toBeNull()
})

test("a logout succeeds if the start's request for the menu ends meanwhile", async ({ app }) => {
  // The menu is held before the page opens, because the start requests it at once. The page is
  // then opened early, as the start cannot finish.
  const releaseMenu = await app.hold({ path: 'menu/gen', query: { key: 'admin_menu' } })
  await app.open('/main/index', { as: 'agent', early: true })
  await app.tap('林晓')
  const releaseLogout = await app.hold({ path: 'logout' })
  await app.tap('退出登录')
  await app.answer('确定')
  await expect.poll(() => app.requests('logout')).toHaveLength(1)
  // Listening begins before the release. A response that arrived first would be missed, and the
  // wait would time out.
  const menu = app.page.waitForResponse(/menu\/gen\?key=admin_menu/)
  await releaseMenu()
  // Waits for the whole body, which guarantees that the menu ends before the logout does.
  await (await menu).finished()
  await releaseLogout()
  await app.sees('退出成功！')
  await app.sees('登录/注册')
  expect(await storedToken(app)).toBeNull()
})

test('a logout does not wait for the menu of the start', async ({ app }) => {
  const releaseMenu = await app.hold({ path: 'menu/gen', query: { key: 'admin_menu' } })
  await app.open('/main/index', { as: 'agent', early: true })
  await app.tap('林晓')
  await app.tap('退出登录')
  await app.answer('确定')
  await app.tap('登录/注册')
  await app.at('mainLoginLogin')
  // The menu of the old session arrives when the login page is already open. It must neither move
  // the user nor report an expired login.
  await releaseMenu()
  await app.settled()
  await app.at('mainLoginLogin')
  expect(await app.text('登录已失效').count()).toBe(0)
})

test('a late response to a logout does not end a newer login', async ({ app }) => {
  const release = await goBackDuringLogout(app)
  // With the old session gone, the tap on the next line leads to a login while the logout is still
  // unanswered.
  await app.control('expire', { renew: false })
  await app.tap('我的签到')
  await logInByCode(app, '13800000011')
  await app.at('mainUserinfoSignin')
  await release()
  // The page and token are checked after all requests have ended, since an effect of the late
  // response could come a moment after it.
  await app.settled()
  await app.at('mainUserinfoSignin')
  expect(await storedToken(app)).not.toBeNull()
})

test('a late response to a logout does not end a login in progress', async ({ app }) => {
  const release = await goBackDuringLogout(app)
  await app.control('expire', { renew: false })
  await app.tap('我的签到')
  // Holding the profile stops the login halfway: the code has been accepted, but the user's data
  // is not there yet. The logout's response is then delivered in exactly this gap.
  const releaseProfile = await app.hold({ path: 'user/profile' })
  await logInByCode(app, '13800000011')
  await app.sees('用户数据同步中...')
  const logout = app.page.waitForResponse(/logout/)
  await release()
  await (await logout).finished()
  await releaseProfile()
  await app.at('mainUserinfoSignin')
})

test('a late response to a logout does not log out a user who has switched to the same account', async ({ app }) => {
  const release = await goBackDuringLogout(app)
  // This page makes the app offer a switch of user, which leads to a login without a prior expiry.
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/demand/houses' }))
  await app.sees('是否切换用户')
  await app.answer('确定')
  await logInByCode(app, '13800000011')
  await app.at('mainIndex')
  await release()
  await app.settled()
  expect(await storedToken(app)).not.toBeNull()
})

test('the settings check the version, call the service and show the QR code', async ({ app }) => {
  await app.open('/main/userinfo/set', { as: 'member', settings: { 'website.phone': '400 800 1234' } })
  await app.sees('注销用户')
  await app.tap('检查更新')
  await app.sees('当前版本已是最新版本')
  await app.tap('联系客服')
  await app.tap('成功')
  expect(await app.phoneCalls('dialler', 'call')).toEqual([['400800 1234']])
  await app.tap('关注公众号')
  await app.sees('相册选取，识别关注')
  await app.still()
  await app.screen.getByAltText('公众号二维码').hover()
  // The button is pressed and not released: the image is saved during a long press, not on a
  // click.
  await app.page.mouse.down()
  await app.sees('保存成功')
})
