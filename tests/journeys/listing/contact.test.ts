/*
 * Covers the ways from a listing to a person: calls, chat, favourites and sharing. Which number is
 * dialled depends on the listing, on the user's login and membership, on the site's settings and
 * on a sharer named in the address, so the call tests vary these one after another. Nothing is
 * really dialled: the calls made to the phone are recorded and read back. Several tests hold an
 * answer back to create the moment in which a second tap, or a switch to another app, has to be
 * handled.
 */
import { SWITCHBOARD } from '../../../portal/endpoints/site/calls'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, lastRequest, phoneAnswers, setInBackground, shownQuery } from '../../support/steps'
import { openListing } from './steps'

/**
 * The switchboard's number, a comma and an extension of four digits. In a dial string the comma is
 * a pause before the extension.
 */
const PRIVACY_NUMBER = new RegExp(`^${SWITCHBOARD},\\d{4}$`)
const openNumbers = { 'secret_no.is_open_secret_no': '0' }

/**
 * Listings have a second call button with the same label in #detailBase, and the two can lead to
 * different numbers, so the search is limited to the bar.
 */
const callButton = (app: App) => app.screen.locator('.action-bar').getByRole('button', { name: '电话咨询' })
const call = (app: App) => callButton(app).click()

/**
 * Waits until exactly one call is recorded and returns its number. A second call makes it fail, so
 * each use also proves that nothing was dialled twice. The record starts empty again when a
 * listing is opened anew.
 */
async function dialled(app: App) {
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  return (await app.phoneCalls('dialler', 'call'))[0]![0]
}

test("a member's call dials the listing's number and is logged", async ({ app }) => {
  const rent = await openListing(app, 'rent', 'complete', { as: 'member' })
  await call(app)
  expect(await dialled(app)).toBe(rent.phone)
  const { query } = await lastRequest(app, 'client/action/create')
  expect(query).toMatchObject({ action_type: 'call', object_type: 'rents', object_id: '1' })
})

test('a call still requires a login, if the site demands one, after the settings have failed to load', async ({
  app,
}) => {
  // The settings are lost once only. The demand for a login has to hold although the first attempt
  // to load them failed.
  await app.fault({ path: '/system_setting.json', times: 1, drop: true })
  await openListing(app, 'sale', 'complete', { settings: { ...openNumbers, 'control_m.control_m_login_phone': '1' } })
  await call(app)
  await app.sees('请先登录才能拨打电话')
})

test('a visitor logs in first, unless the site shows its numbers openly', async ({ app }) => {
  await openListing(app, 'sale', 'complete')
  await call(app)
  await app.at('mainLoginLogin')

  const sale = await openListing(app, 'sale', 'complete', { settings: openNumbers })
  await call(app)
  expect(await dialled(app)).toBe(sale.phone)

  // Here the site asks for the login with a message first, instead of leading straight to the
  // login page as in the first case.
  await openListing(app, 'sale', 'complete', { settings: { 'control_m.control_m_login_phone': '1' } })
  await call(app)
  await app.sees('请先登录才能拨打电话')
  await app.answer('确定')
  await app.at('mainLoginLogin')
})

test('the tip comes before the call, and can call it off', async ({ app }) => {
  const settings = { ...openNumbers, 'control_m.control_m_phone_tips': '1' }
  const sale = await openListing(app, 'sale', 'complete', { settings })
  // The order matters: the check at the start of the second round proves that 取消 dialled nothing.
  for (const answer of ['取消', '确定']) {
    expect(await app.phoneCalls('dialler', 'call')).toEqual([])
    await call(app)
    await app.sees('为了得到更优质的服务，拨通后请说明来自【')
    await app.answer(answer)
    // The tip has to be gone before the next round, which would otherwise take the old one for a
    // new one.
    await app.misses('为了得到更优质的服务')
  }
  expect(await dialled(app)).toBe(sale.phone)
})

test("an owner's number is a privacy number, and for VIP members only", async ({ app }) => {
  await openListing(app, 'sale', 'personal', { as: 'member' })
  await app.sees('个人房源')
  // Holding the answer makes both clicks fall into the time in which the number is still being
  // fetched.
  const release = await app.hold({ path: 'get-house-phone' })
  await callButton(app).dblclick()
  await app.sees('获取号码中...')
  await release()
  expect(await dialled(app)).toMatch(PRIVACY_NUMBER)
  // Two clicks, but one request; together with the check above, also one call.
  expect(await app.requests('get-house-phone')).toHaveLength(1)

  await openListing(app, 'sale', 'personal', { as: 'memberWithoutVip' })
  await call(app)
  await app.answer('升级vip')
  await app.at('mainVip')
  expect(await app.phoneCalls('dialler', 'call')).toEqual([])
})

test("on a link by a deleted sharer, calls follow the owner's rules", async ({ app }) => {
  // The address names a sharer, but the account no longer exists, so the calls must behave as they
  // do without a sharer.
  const query = '&share_from=9999'
  await openListing(app, 'sale', 'personal', { query, as: 'member' })
  await call(app)
  expect(await dialled(app)).toMatch(PRIVACY_NUMBER)

  await openListing(app, 'sale', 'personal', { query, as: 'memberWithoutVip' })
  // The button in the details is used this time, so that both buttons are covered.
  await app.screen.locator('#detailBase').getByLabel('电话咨询').click()
  await app.answer('升级vip')
  await app.at('mainVip')
})

test('the call button promises a privacy number only where the call goes through one', async ({ app }) => {
  const shop = '/shop/broker/detail?id=11'
  // A shared listing dials the sharer's own number, so it promises nothing even while privacy
  // numbers are on. The shop makes the promise until the setting opens the numbers.
  for (const [address, settings, text] of [
    ['/sale/detail?id=1&share_from=13', {}, '电话咨询'],
    [shop, {}, '电话咨询保护你的真实号码'],
    [shop, openNumbers, '电话咨询'],
  ] as const) {
    await app.open(address, { settings })
    // The label may change once settings and data have arrived, so it is polled rather than read
    // once.
    await expect.poll(() => callButton(app).textContent()).toBe(text)
  }
})

test('on a shared link both call buttons reach the sharer', async ({ app }) => {
  const shared = { query: '&share_from=13', as: 'memberWithoutVip' }
  const sharer = await app.read<{ phone: string; nickname: string; yx_accid: string }>('user/get?share_from=13')
  await openListing(app, 'sale', 'personal', shared)
  // Whom the button reaches depends on the sharer, so the call waits until the sharer is on the
  // page.
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  await call(app)
  expect(await dialled(app)).toBe(sharer.phone)

  await openListing(app, 'sale', 'personal', shared)
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  await app.screen.locator('#detailBase').getByLabel('电话咨询').click()
  // Both buttons reach the same person by different routes: the bar dials the number itself, while
  // the details fetch a privacy number for user 13.
  expect(await dialled(app)).toMatch(PRIVACY_NUMBER)
  expect((await lastRequest(app, 'secret-no/get')).query).toEqual({ object_type: 'users', object_id: '13' })
})

test('a number that arrives after a tap on another call button is not dialled', async ({ app }) => {
  await openListing(app, 'sale', 'personal', { query: '&share_from=13', as: 'member' })
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  // Only the button in the details needs this request. The bar can dial at once, which lets the
  // second tap overtake the first.
  const release = await app.hold({ path: 'secret-no/get' })
  await app.screen.locator('#detailBase').getByLabel('电话咨询').click()
  await app.sees('获取号码中...')
  await call(app)
  const number = await dialled(app)
  await app.misses('获取号码中...')
  await release()
  // Gives the late number time to arrive and be handled. Without the wait, the check below could
  // pass before anything had a chance to go wrong.
  await app.settled()
  expect(await dialled(app)).toBe(number)
})

test('a number that arrives while the user is in another app is not dialled until they tap again', async ({ app }) => {
  await openListing(app, 'sale', 'personal', { as: 'member' })
  const release = await app.hold({ path: 'get-house-phone' })
  await call(app)
  await app.sees('获取号码中...')
  // The app has to be in the background before the answer is released, or the number would be
  // dialled at once.
  await setInBackground(app, true)
  await release()
  await app.sees('请再次点击拨打电话')
  await setInBackground(app, false)
  // Coming back must not start the call by itself; the user may have moved on, so a new tap is
  // needed.
  expect(await app.phoneCalls('dialler', 'call')).toEqual([])
  await call(app)
  expect(await dialled(app)).toMatch(PRIVACY_NUMBER)
})

test('the chat opens with the publisher, about the listing; without chat the bar asks for the price', async ({
  app,
}) => {
  const sale = await openListing(app, 'sale', 'complete', { as: 'member' })
  await app.tap('在线微聊')
  await app.at('imDetail')
  expect(shownQuery(app)).toEqual({ account: sale.user?.yx_accid })
  const { query } = await lastRequest(app, 'client/action/create')
  // Values in a query are text, hence the publisher's id is turned into a string for the
  // comparison.
  expect(query).toMatchObject({ action_type: 'im', object_type: 'sales', object_id: '1', target_id: `${sale.user_id}` })

  await openListing(app, 'sale', 'complete', { settings: { 'control.im_switch': '0' } })
  await app.misses('在线微聊')
  await app.screen.getByRole('navigation').getByLabel('询底价').click()
  await app.screen.getByRole('dialog', { name: '询底价' }).getByRole('form').waitFor()
})

test('a double tap adds a favourite once, and a failure changes nothing', async ({ app }) => {
  await openListing(app, 'sale', 'onlyPictures')
  await app.tap('收藏')
  await app.at('mainLoginLogin')

  await openListing(app, 'sale', 'onlyPictures', { as: 'memberWithoutVip' })
  // The first tap's request stays open, so the second tap meets an unfinished change and gets the
  // notice instead of sending another toggle.
  const release = await app.hold({ path: 'bookmark/toggle' })
  await button(app, '收藏').dblclick()
  await app.sees('数据提交中，请勿重复操作')
  await release()
  await app.sees('收藏成功！')
  expect((await app.requests('bookmark/toggle')).map(({ body }) => body)).toEqual([{ type: 'sales', id: 18 }])

  await openListing(app, 'sale', 'onlyPictures', { as: 'memberWithoutVip' })
  await app.fault({ path: 'bookmark/toggle', status: 500, times: 2 })
  await app.tap('已收藏')
  // The next tap finds 已收藏 only if the failed removal has left the button as it was.
  await app.sees('取消失败')
  // The favourite is removed, but the response is lost. A simple retry would add it again.
  await app.loseAnswer('bookmark/toggle')
  await app.tap('已收藏')
  await app.sees('取消成功！')
  await button(app, '收藏').waitFor()
  // The portal's own list shows that the favourite was removed and not added again by a repeated
  // toggle.
  expect(await app.read('admin/bookmark/list?type=sales', 'memberWithoutVip')).toEqual([])

  // Another phone has added the favourite meanwhile, so the first request removes it. The app has to send another one.
  const removed = { status: 'success', message: '取消成功', data: [] }
  await app.fault({ path: 'bookmark/toggle', times: 1, body: removed })
  // Taken just before the tap, so the difference counts only this tap's requests: one answered
  // with a removal, and one that adds.
  const before = (await app.requests('bookmark/toggle')).length
  await app.tap('收藏')
  await app.sees('收藏成功！')
  expect(await app.requests('bookmark/toggle')).toHaveLength(before + 2)
})

test('a listing is shared, copied and made into a poster', async ({ app }) => {
  const rent = await openListing(app, 'rent', 'complete', { as: 'agent' })
  // Sharing waits for the phone's result, so the answer is prepared before the menu is used.
  await phoneAnswers(app, 'share', 'send', 'success')
  await app.tap('分享')
  await app.tap('微信好友')
  await expect
    .poll(() => app.phoneCalls('share', 'send'))
    .toMatchObject([[{ title: rent.title, link: expect.stringContaining('/rent/detail?id=1&share_from=11') }]])

  // The share menu has to be closed before it can be opened again for the copy.
  await app.misses('微信好友')
  await app.tap('分享')
  await app.tap('复制文本')
  // The menu's entry and the dialog's button have the same label, so the search is limited to the
  // dialog.
  await app.screen.getByRole('dialog', { name: '复制文本' }).getByRole('button', { name: '复制文本' }).click()
  await expect.poll(() => app.phoneCalls('clipboard', 'write')).toHaveLength(1)
  const [text] = (await app.phoneCalls('clipboard', 'write'))[0]!
  // The lines are compared in order, so a missing or additional line fails. The floor is matched
  // by its form only, as in 楼层：中层/共18层.
  expect(String(text).trim().split('\n')).toEqual([
    rent.title,
    `小区：${rent.community_title}`,
    `户型：${rent.shi_title}${rent.wei_title}${rent.ting_title}${rent.chu_title}`,
    `面积：${rent.mj}㎡`,
    `租金：${rent.zj}${rent.zj_unit_title}`,
    `类型：${rent.cate_type_title}`,
    expect.stringMatching(/^楼层：.层\/共\d+层$/),
    `电话：${rent.phone}`,
  ])

  await openListing(app, 'rent', 'complete', { as: 'agent' })
  await app.tap('分享')
  await app.tap('生成海报')
  await app.screen.getByRole('img', { name: /海报/ }).first().waitFor()
})
