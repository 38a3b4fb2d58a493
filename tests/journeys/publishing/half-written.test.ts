/** The phone ends the app in the background while the user writes a new listing, for example while the camera is open. */

import type { App } from '../../support/app'
import { choose, tick } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { chooseFiles, holdUploads, picture } from '../../support/media'
import { field, fill, lastRequest, logInByCode, openPages, posted, sendAndStopWaiting } from '../../support/steps'
import { form, operate, pickCommunity, submit } from './steps'

/**
 * The plain question is for a listing that was surely not published. The one below takes its place
 * when a submission may have reached the server without an answer.
 */
const QUESTION = '上次填写的内容还没有提交，是否继续填写？'
const MAYBE_PUBLISHED = '上次提交没有收到回复，房源可能已经发布，是否现在查看？'
const FORM = '/main/sale/show'
const AGENT = '13800000011'

/** Opens another app above this one, or returns to this one. */
const coverApp = (app: App, isCovered = true) =>
  app.page.evaluate((hidden) => {
    // The browser's own `hidden` cannot be assigned, so a property on the document itself covers
    // it. It must be configurable, or the second call, on the return to the app, would throw.
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    // Overriding the value fires nothing by itself, so the event is sent by hand.
    document.dispatchEvent(new Event('visibilitychange'))
  }, isCovered)

/**
 * Simulates a sudden end: the page gets no chance to store anything, so only what an earlier
 * `coverApp` caused to be stored can be restored. The capturing listener on the window runs before
 * any on the document and stops the event there.
 */
async function restart(app: App, address = FORM) {
  // Unlike a phone that ends the app, the browser would tell the page that it is hidden.
  await app.page.evaluate(() => addEventListener('visibilitychange', (event) => event.stopImmediatePropagation(), true))
  // A full page load drops everything in memory, while `localStorage` stays.
  await app.page.goto(app.url + address)
}

/**
 * Covers the app first, which is the moment when the draft is stored, and only then ends it. It
 * starts again on the home page, so a test can choose for itself when to enter the form.
 */
async function endApp(app: App) {
  await coverApp(app)
  await restart(app, '/')
}

const storedKeys = (app: App) =>
  app.page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('/unsent/')))

/**
 * Fills in the form but leaves the total price focused, without the change event that follows
 * leaving a field. A draft that relied on that event would lack the price.
 */
async function writeListing(app: App) {
  await pickCommunity(app, '小区', '滨江花园')
  await choose(app, '室', '3室')
  await choose(app, '朝向', '南')
  await tick(app, '房屋配套', '空调', '冰箱')
  await fill(app, { 所在楼层: '9', 总楼层: '18', 建筑面积: '89.5', 核心卖点: '离地铁<b口500米\n客厅看江' })
  await fill(app, { 房源描述: '南北通透，随时看房。', 房东电话: '13900000101' })
  // The user leaves the app while they are typing.
  await field(app, '总价').fill('134.25')
}

test('a restored listing is posted like one that was never interrupted', async ({ app }) => {
  const bodies: unknown[] = []
  // The uninterrupted round runs first and provides the body that the restored one must equal.
  for (const isInterrupted of [false, true]) {
    await app.open(FORM, { as: 'agent' })
    await writeListing(app)
    if (isInterrupted) {
      await endApp(app)
      await restart(app)
      await app.sees(QUESTION)
      await app.answer('确定')
    }
    // Chosen after the restoration, so the restored form must still react to input: the title is
    // composed from the old 3室 and the new 2厅.
    await choose(app, '厅', '2厅')
    await submit(app)
    bodies.push(await posted(app, 'admin/sale/create', bodies.length + 1))
  }
  expect(bodies[1]).toEqual(bodies[0])
  // The unit price follows from the last typed total: 134.25 × 10000 / 89.5 = 15000. The 0卫 is
  // there because no bathroom was chosen.
  expect(bodies[1]).toMatchObject({ title: '滨江花园3室2厅0卫', dj: '15000' })
})

test('a photo that is uploaded in the background is restored, but not a photo of the deed', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  // Uploads are held so that they can finish while the app is covered. They are numbered in the
  // order of choosing: 0 is the deed, 1 the room.
  const uploads = await holdUploads(app)
  for (const label of ['房本备件', '房源图片'])
    await chooseFiles(app, field(app, label).getByText('相册/拍照'), await picture(app))
  await coverApp(app)
  await uploads.store(0, '/uploads/deed.png')
  await uploads.store(1, '/uploads/room.png')
  // Polls, because the draft is written only after the uploads have ended, some time after the app
  // was covered.
  await expect.poll(() => storedKeys(app)).toHaveLength(1)
  await restart(app)
  await app.sees(QUESTION)
  await app.answer('确定')
  await app.sees('请检查图片是否齐全')
  await field(app, '房源图片').locator('img[src*="room.png"]').waitFor()
  // The deed is left out of the draft on purpose of the check above: its upload did finish, so its
  // absence is not due to a failed one.
  expect(await app.screen.locator('img[src*="deed.png"]').count()).toBe(0)
})

test('a half-written listing is only offered in the same form, and only once', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 房源标题: '看江三房' })
  await coverApp(app)
  await coverApp(app, false)
  // Returning to the app removes the stored copy, since the form itself is still alive and holds
  // the text.
  expect(await storedKeys(app)).toEqual([])
  await endApp(app)

  // A variant of the form, the simple form and the one for rent all have to open without the
  // question, and must leave the draft in place for the right form.
  for (const address of [`${FORM}?formName=sale_shop`, '/main/sale/simple', '/main/rent/show']) {
    await restart(app, address)
    // The form would not appear before an answer to the question.
    await form(app).waitFor()
  }
  await restart(app, '/main/sale/list')
  // Editing an existing listing uses a form as well, but a draft of a new listing must not be
  // offered there.
  await operate(app, '', '操作', '修改')
  await form(app).waitFor()
  await restart(app, '/main/entrust/sale')
  await app.tap('发布房源')
  await form(app).waitFor()

  // Not at once, because a reload would open the form of the entrusted home again.
  await restart(app, '/')
  await restart(app)
  await app.sees(QUESTION)
  // The dialog closes when another page opens, but the user has not answered.
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/index' }))
  await app.at('mainIndex')
  await app.page.goBack()
  await app.sees(QUESTION)
  // Declining discards the draft for good, so the form starts empty.
  await app.answer('取消')
  await expect.poll(() => field(app, '房源标题').inputValue()).toBe('')
  await endApp(app)
  // Ending the app with an untouched form stores nothing, which also shows that the declined draft
  // has not come back.
  expect(await storedKeys(app)).toEqual([])
})

test('a listing that is published in the background is not offered again', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await writeListing(app)
  const release = await app.hold({ path: 'admin/sale/create' })
  await submit(app)
  // Waits until the request is on its way; covering the app earlier would test a listing not yet
  // submitted.
  await lastRequest(app, 'admin/sale/create')
  await coverApp(app)
  // While the answer is outstanding the draft must be kept, as the submission could still fail.
  expect(await storedKeys(app)).toHaveLength(1)
  await release()
  // The success arrives while the app is still covered, and must remove the draft even so.
  await expect.poll(() => storedKeys(app)).toEqual([])
})

test('the back key leaves the question open until the next visit', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 房源标题: '看江三房' })
  await endApp(app)
  await restart(app, '/main/sale/list')
  await app.at('mainSaleList')
  // Both the phone's back key and the browser's history are tried. Each closes the question
  // without answering it, so the draft must be offered again in the next round.
  for (const goBack of [() => window.phone.pressBack(), () => history.back()]) {
    await app.page.evaluate(() => window.phone.tapPush({ url: '/main/sale/show' }))
    await app.sees(QUESTION)
    await app.page.evaluate(goBack)
    await app.at('mainSaleList')
    await app.misses(QUESTION)
  }
  await restart(app)
  await app.sees(QUESTION)
  await app.answer('确定')
  await expect.poll(() => field(app, '房源标题').inputValue()).toBe('看江三房')
})

test('if the app was ended during a submission, the user can look for the listing before they continue', async ({
  app,
}) => {
  await app.open(FORM, { as: 'agent' })
  await writeListing(app)
  // The hold is never released, so this submission gets no answer before the app ends.
  await app.hold({ path: 'admin/sale/create' })
  await submit(app)
  await lastRequest(app, 'admin/sale/create')
  await coverApp(app)
  // The session ends as well, so the user has to log in between the restart and the question. The
  // same account logs in, and the draft survives.
  await app.control('expire', { renew: false })
  await restart(app)
  await logInByCode(app, AGENT)
  // Looking at the listings decides nothing, so coming back asks the same question, however often.
  for (let look = 0; look < 2; look++) {
    await app.sees(MAYBE_PUBLISHED)
    await app.answer('确定')
    await app.at('mainSaleList')
    await app.page.goBack()
  }
  await app.sees(MAYBE_PUBLISHED)
  // Declining to look does not discard the draft; it leads on to the question whether to continue.
  await app.answer('取消')
  await app.sees(QUESTION)
  await app.answer('确定')
  await expect.poll(() => field(app, '建筑面积').inputValue()).toBe('89.5')
})

test('a half-written listing is not offered again on the page below the one on which it was continued', async ({
  app,
}) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 房源标题: '看江三房' })
  await endApp(app)
  await restart(app)
  await app.sees(QUESTION)
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/sale/show' }))
  // Two copies of the form are now open, and both could offer the same draft.
  await expect.poll(() => openPages(app)).toEqual(['mainSaleShow', 'mainSaleShow'])
  // The answer goes to the upper page, which takes over the draft.
  await app.answer('确定')
  await expect.poll(() => field(app, '房源标题').inputValue()).toBe('看江三房')
  await app.page.goBack()
  // This confirms leaving the upper form with its restored text. The form below must then be empty
  // and not offer the draft a second time.
  await app.answer('确定')
  await expect.poll(() => field(app, '房源标题').inputValue()).toBe('')
})

test('a listing may be online if one submission got no response, but not if all were refused', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await writeListing(app)
  const path = 'admin/sale/create'
  // A refusal is an answer: it proves that this attempt published nothing. The fault applies once,
  // so later submissions are not affected.
  const refuse = async () => {
    await app.fault({ path, times: 1, message: '标题不合规' })
    await submit(app)
    await app.sees('标题不合规')
  }
  await refuse()
  await endApp(app)
  await restart(app)
  // Every submission so far was refused, so the plain question is enough.
  await app.sees(QUESTION)
  await app.answer('确定')

  const release = await app.hold({ path })
  // Here the app gives up waiting while the server still holds the request, so the outcome stays
  // unknown.
  await sendAndStopWaiting(app, path, () => submit(app))
  await release()
  // A later refusal only speaks for its own attempt and must not clear the doubt about the earlier
  // one.
  await refuse()
  await endApp(app)
  // The doubt belongs to the draft and has to survive being restored and stored again, hence two
  // rounds.
  for (let start = 0; start < 2; start++) {
    await restart(app)
    await app.sees(MAYBE_PUBLISHED)
    await app.answer('取消')
    await app.sees(QUESTION)
    await app.answer('确定')
    await form(app).waitFor()
    // Stores the continued draft again, because `restart` alone stores nothing.
    await coverApp(app)
  }
})

test('the listing may also be online if its submission has started in the background, after an upload', async ({
  app,
}) => {
  await app.open(FORM, { as: 'agent' })
  await writeListing(app)
  // With the upload held, the submission cannot start yet: it waits for the photo.
  const uploads = await holdUploads(app)
  await chooseFiles(app, field(app, '房源图片').getByText('相册/拍照'), await picture(app))
  await app.hold({ path: 'admin/sale/create' })
  await submit(app)
  await coverApp(app)
  // The upload ends only after the app is covered and the draft has been stored. The request then
  // starts in the background, and the stored draft must be updated to say so.
  await uploads.store(0, '/uploads/room.png')
  await lastRequest(app, 'admin/sale/create')
  await restart(app)
  await app.sees(MAYBE_PUBLISHED)
})

test('a typed unit price stays if the user leaves the app while they are typing the area', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 单价: '15000' })
  await field(app, '建筑面积').tap()
  await app.page.keyboard.type('89')
  await coverApp(app)
  await coverApp(app, false)
  // Typing goes on in the focused field, so the visit to another app must neither move the focus
  // nor reformat the unfinished 89.
  await app.page.keyboard.type('.5')
  await field(app, '建筑面积').blur()
  // 89.5 × 15000 / 10000 = 134.25. If the total for 89, which is 133.5, had been taken as typed,
  // the unit price would have become 14916 instead.
  await expect.poll(() => field(app, '总价').inputValue()).toBe('134.25')
  expect(await field(app, '单价').inputValue()).toBe('15000')
})

test('a typed total price stays if the user tries to leave while typing it, and then corrects the area', async ({
  app,
}) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 建筑面积: '100', 单价: '15000' })
  // Replaces the calculated total of 150, so from here on the total is the typed price and the
  // unit price has to follow.
  await field(app, '总价').fill('200')
  await app.page.evaluate(() => window.phone.pressBack())
  await app.sees(/还没有提交/)
  await app.answer('取消')
  await fill(app, { 建筑面积: '120' })
  // 200 × 10000 / 120 = 16666.67, rounded to 16667. Had the attempt to leave made the unit price
  // the leading one, the total would have become 180.
  await expect(field(app, '单价')).toHaveValue('16667')
  expect(await field(app, '总价').inputValue()).toBe('200')
})

test('a corrected area keeps the typed unit price, also after the phone has ended the app', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 建筑面积: '100', 单价: '15000' })
  // The user types a digit of the total by mistake, and removes it after a look at another app.
  await field(app, '总价').press('End')
  // The calculated 150 becomes 1505 for a moment, and the app is covered in just that state.
  await field(app, '总价').press('5')
  await coverApp(app)
  await coverApp(app, false)
  await field(app, '总价').press('Backspace')
  await fill(app, { 建筑面积: '120' })
  // Once the digit is removed the total is the calculated one again, so the unit price still
  // leads: 120 × 15000 / 10000 = 180.
  await expect(field(app, '总价')).toHaveValue('180')

  await endApp(app)
  await restart(app)
  await app.answer('确定')
  // Which price was typed has to be part of the draft. With that restored, 110 × 15000 / 10000
  // gives 165; otherwise the total would stay at 180.
  await fill(app, { 建筑面积: '110' })
  await expect(field(app, '总价')).toHaveValue('165')
  expect(await field(app, '单价').inputValue()).toBe('15000')
})

test('a half-written listing is deleted by a logout', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 房源标题: '看江三房' })
  await coverApp(app)
  await restart(app, '/main/index')
  await app.screen.locator('.home-header').click()
  // Opening the home page leaves the draft alone, so its removal below is due to the logout.
  expect(await storedKeys(app)).toHaveLength(1)
  await app.tap('退出登录')
  await app.answer('确定')
  await expect.poll(() => storedKeys(app)).toEqual([])
})

test('a half-written listing is deleted if another user logs in after the session has ended', async ({ app }) => {
  await app.open(FORM, { as: 'agent' })
  await fill(app, { 房源标题: '看江三房' })
  await coverApp(app)
  await app.control('expire', { renew: false })
  await restart(app)
  await app.at('mainLoginLogin')
  // An ended session is no logout: the same user may log in again and continue, so the draft is
  // kept until it is known who does.
  expect(await storedKeys(app)).toHaveLength(1)
  await logInByCode(app, '13800000012')
  await app.at('mainSaleShow')
  // Read without polling: the other user's draft must already be gone when the form opens for this
  // one.
  expect(await storedKeys(app)).toEqual([])
})
