/** The user looks at another app or locks the phone while work is in progress. */
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { chooseFiles, type ChosenFile, picture, slowDownReading } from '../../support/media'
import { button, field, fill, posted, sendForm, setInBackground, submitButton } from '../../support/steps'
import { actions } from './posts'

const BOOKING = 'appointment/create'

/** Lets the phone sleep for a minute. Afterwards all timers end at once. */
async function sleep(app: App) {
  // Jumps ahead and fires each due timer at most once. The clock must have been installed before,
  // as in `bookAsVisitor`.
  await app.ownPage.clock.fastForward(65_000)
}

/** Like `sleep`, but on a phone whose timers stand still meanwhile. */
async function sleepWithoutTimers(app: App) {
  // Moves only the date and fires no timer. The app can notice the gap when it goes to the
  // background and returns, which the next two steps simulate.
  await app.ownPage.clock.setSystemTime(Date.now() + 65_000)
  await setInBackground(app, true)
  await setInBackground(app, false)
}

/**
 * Returns as soon as the booking is in flight. A caller that wants to delay or refuse the answer
 * must therefore hold `BOOKING` before calling this.
 */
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
  // The anchors exclude longer messages that merely contain these words.
  await app.sees(/^提交成功$/)
  // The app must have waited for the first request and not have sent the booking again.
  expect(await app.requests(BOOKING)).toHaveLength(1)
})

for (const [phone, fallAsleep] of [
  ['ends its timers late', sleep],
  ['stops its timers', sleepWithoutTimers],
] as const)
  test(`a payment whose connection dies in the sleep is looked up ten seconds later, if the phone ${phone}`, async ({
    app,
  }) => {
    const { as, from, prepare, path, message } = actions['a payment']!
    await app.open(from, { as })
    const target = await prepare(app)
    await app.ownPage.clock.install()
    // This hold is never released, so the message below cannot stem from the response to the
    // payment itself.
    await app.hold({ path, done: true })
    await target.click()
    await posted(app, path)
    await fallAsleep(app)
    // Runs through the ten seconds after which the app looks the payment up.
    await app.ownPage.clock.runFor(10_000)
    await app.sees(message)
    // Looking up must not mean paying again.
    expect(await app.requests(path)).toHaveLength(1)
  })

test('a page whose request has slept for a minute requests its data again at once', async ({ app }) => {
  await app.open('/sale/list')
  await app.ownPage.clock.install()
  // Holds the first request only and never releases it. The page can therefore show its data only
  // if it asks a second time.
  await app.hold({ path: 'sale/get', times: 1 })
  await app.screen.getByText('元/㎡').first().click()
  await posted(app, 'sale/get')
  await sleep(app)
  await app.sees('房屋售价')
})

test('the user reads on their return whether a booking was refused, and can continue at once', async ({ app }) => {
  // Refuses the first booking when it is released. The second attempt below gets a hold of its
  // own.
  await app.hold({ path: BOOKING, message: '预约已满', times: 1 })
  await bookAsVisitor(app)
  const { clock } = app.ownPage

  // Lets the response arrive in the background and checks that its message is still readable after
  // the return. The page must not be blocked by it, and it must disappear in the end.
  async function seesOnReturn(outcome: string) {
    await setInBackground(app, true)
    await app.control('release', { path: BOOKING })
    await app.text(outcome).waitFor()
    // Pause the clock, because on a busy machine the message could disappear between the next steps.
    await clock.pauseAt(await app.page.evaluate(() => Date.now() + 60_000))
    await setInBackground(app, false)
    // The message has already outlasted the jump of a minute in the background, and must now
    // remain for at least a second before the user's eyes.
    await clock.runFor(1000)
    expect(await app.text(outcome).isVisible()).toBe(true)
    await clock.resume()
    // Tapped while the message is still showing, which proves that the user need not wait for it
    // to go.
    await button(app, '预约看房').click()
    await clock.runFor(60_000)
    await app.misses(outcome)
  }
  await seesOnReturn('提交失败，原因: 预约已满')
  // The refused form keeps its entries, so it can be sent again below without being filled in.
  expect(await field(app, '姓名').inputValue()).toBe('王访客')

  await app.hold({ path: BOOKING })
  await submitButton(app, app.screen.getByRole('dialog')).click()
  // Waits for the second booking, since the refused one has been counted already.
  await posted(app, BOOKING, 2)
  await seesOnReturn('提交成功')
})

async function choosePhotos(app: App, ...photos: ChosenFile[]) {
  await chooseFiles(app, app.screen.getByRole('form').getByText('相册/拍照'), ...photos)
  // The progress bar shows that the form has taken on the photos. Callers may go on while these
  // are still being read or uploaded.
  await app.screen.getByRole('progressbar').last().waitFor()
}

test('a photo is uploaded, although the phone has slept for a minute while reading it', async ({ app }) => {
  await app.open('/main/sale/simple', { as: 'agent' })
  await app.ownPage.clock.install()
  // The delay of 50 seconds ends within the 65 seconds of `sleep`, so the reading finishes during
  // the sleep.
  await slowDownReading(app, 50_000)
  await choosePhotos(app, await picture(app))
  await sleep(app)
  await posted(app, 'upload/image')
})

/**
 * Runs `begin`, and opens another app when a request for `pattern` is in flight. All these requests fail until shortly
 * after the user's return, when the phone is connected again. Resolves to a function for the return.
 */
async function breakInBackground(app: App, pattern: string, begin: () => Promise<unknown>) {
  let leave = () => {}
  const left = new Promise<void>((resolve) => (leave = resolve))
  // A request made before `leave` hangs until then and fails. Later ones fail immediately, because
  // `left` stays resolved.
  await app.page.route(pattern, (route) => left.then(() => route.abort()))
  // The wait is set up before `begin` runs, so that a quick request is not missed.
  await Promise.all([app.page.waitForRequest(pattern), begin()])
  await setInBackground(app, true)
  // The requests may fail only once the app is in the background, because a failure in the
  // foreground would be a different case.
  leave()
  // The app must not use up its retries meanwhile.
  for (let second = 0; second < 10; second++) await app.ownPage.clock.runFor(1000)
  return async () => {
    // Waits for one more failure after the return before the connection works again. The app must
    // therefore survive a failed attempt in the foreground too. The listener comes first, since
    // the retry may start at once.
    const failure = app.page.waitForEvent('requestfailed')
    await setInBackground(app, false)
    await failure
    await app.page.unroute(pattern)
  }
}

test('a form waits for photos whose upload breaks in the background, but not for removed ones', async ({ app }) => {
  const given = { values: { community_id: 1, community_title: '滨江花园' } }
  await app.open('/main/sale/simple', { as: 'agent', given })
  await fill(app, { 总楼层: '11', 所在楼层: '3', 房源标题: '滨江花园 精装两房', 房源描述: '拎包入住。' })
  const photo = await picture(app)
  await app.ownPage.clock.install()
  // Both uploads break. One photo is then removed, and the form is submitted while the other is
  // still missing.
  const comeBack = await breakInBackground(app, '**/upload/image', () => choosePhotos(app, photo, photo))
  await app.tap('删除第1张图片')
  await app.answer('确定')
  await submitButton(app).click()
  await comeBack()
  expect((await posted(app, 'admin/sale/simple-publish')).tujis).toHaveLength(1)
  // The aborted attempts do not reach the portal, so this counts the one successful upload and
  // shows that the removed photo was not sent.
  expect(await app.requests('upload/image')).toHaveLength(1)
})

test('a poster has all its pictures, although they were loading when the user looked away', async ({ app }) => {
  await app.open('/sale/detail?id=1', { as: 'agent' })
  await app.tap('分享')
  await app.ownPage.clock.install()
  // The sheet is opened beforehand, so that the pattern catches the pictures requested for the
  // poster.
  const comeBack = await breakInBackground(app, '**/pictures/**', () => app.tap('生成海报'))
  await comeBack()
  const poster = app.screen.getByRole('img', { name: '海报' })
  // Without its pictures, the poster would be half as high.
  await expect.poll(() => poster.evaluate((image: HTMLImageElement) => image.naturalHeight)).toBeGreaterThan(2000)
})

for (const name of ['a payment', 'a draw', 'a sign-in'])
  test(`${name} whose response is lost in the background is not repeated, and is reported on the return`, async ({
    app,
  }) => {
    const { as, from, prepare, path, message } = actions[name]!
    await app.open(from, { as })
    const target = await prepare(app)
    // Set up before the tap and limited to one request, so that a repeated post would get through
    // and be counted below.
    const loseResponse = await app.hold({ path, done: true, drop: true, times: 1 })
    await target.click()
    await posted(app, path)
    await setInBackground(app, true)
    // The response is lost while the app is hidden, so the message can only come from what the app
    // finds out by other means.
    await loseResponse()
    await setInBackground(app, false)
    await app.sees(message)
    expect(await app.requests(path)).toHaveLength(1)
  })
