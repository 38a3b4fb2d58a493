/*
 * Checks the timed widgets, namely browse tasks, group-buy countdowns and the coin rain, with a
 * clock that the tests control. For tasks and rain, `start` holds back the response that sets them
 * going, stops the clock and only then lets the response through, so no time is lost before the
 * first check. A test then advances the clock itself and resumes it where the app has to go on by
 * itself. The group-buy tests set a fixed time instead and compare it with the end of the offer.
 */
import type { App, OpenOptions } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { logInByCode, setInBackground } from '../../support/steps'

const RAINING = { 'plugin.coins.default': { show_on_home_page: '1' } }

/** Opens a page, and holds the response that starts the widget until the test controls the clock. */
async function start(app: App, address: string, path: string, options?: OpenOptions) {
  // The hold has to be in place before the page opens. The earlier requests are counted too,
  // because a test may call this twice: the second call then waits for request number two and is
  // not satisfied by the first.
  const [release, asked] = [await app.hold({ path }), (await app.requests(path)).length]
  await app.open(address, options)
  await expect.poll(() => app.requests(path)).toHaveLength(asked + 1)
  await app.ownPage.clock.install()
  // Stopping the clock needs a moment that still lies ahead, hence the ten seconds. The jump costs
  // the widget nothing, as it is still waiting for its response.
  await app.ownPage.clock.pauseAt(Date.now() + 10_000)
  await release()
}

/**
 * The last part of the `task` parameter is the number of seconds to count. The time before it lies
 * a minute in the past, and still the countdown starts at the full number.
 */
const startTask = (app: App, seconds: number) =>
  start(app, `/sale/detail?id=1&task=7-${Date.now() - 60_000}-1-${seconds}`, 'sale/get', { as: 'member' })

const startRain = (app: App, as?: string) =>
  start(app, '/house/detail?id=1', 'plugin/coins/is-show', { as, settings: RAINING })

/**
 * An exact match, because the name of the surrounding dialog, 红包雨, begins with the same
 * characters.
 */
const packet = (app: App) => app.screen.getByLabel('红包', { exact: true })

test('a browse task counts down and is reported a second after zero, in a cipher that the server reads', async ({
  app,
}) => {
  await startTask(app, 5)
  await app.sees('任务倒计时 5')
  await app.ownPage.clock.runFor(5000)
  await app.sees('任务倒计时 0')
  // Zero is shown after five seconds, but the report is due only after the sixth.
  expect(await app.requests('task/end')).toEqual([])
  await app.ownPage.clock.runFor(1000)
  await app.ownPage.clock.resume()
  await app.sees('任务完成，获得5积分')
  await app.misses('任务倒计时')
})

test('a browse task is reported although its page was closed', async ({ app }) => {
  await startTask(app, 30)
  await app.sees('任务倒计时 30')
  await app.ownPage.clock.resume()
  await app.page.evaluate(() => window.phone!.pressBack())
  await app.at('indexIndex')
  // Searched in the whole document and not just on the current screen, as the countdown belongs to
  // the page that was closed.
  await app.page.getByText('任务倒计时').waitFor({ state: 'detached' })
  // The 30 seconds of the task, and the one after zero.
  await app.ownPage.clock.runFor(31_000)
  await expect.poll(() => app.requests('task/end')).toMatchObject([{ status: 200 }])
})

test('a browse task that ends while the user is in another app is reported on their return', async ({ app }) => {
  await startTask(app, 5)
  await app.sees('任务倒计时 5')
  await setInBackground(app, true)
  // Ten seconds are more than the six that the task needs, so it ends in the background. The
  // report still has to wait for the return.
  await app.ownPage.clock.runFor(10_000)
  await app.misses('任务倒计时')
  expect(await app.requests('task/end')).toEqual([])
  await setInBackground(app, false)
  await app.ownPage.clock.resume()
  await app.sees('任务完成，获得5积分')
})

/**
 * Hidden elements are included, because a test also reads the countdown while another page covers
 * it.
 */
const countdown = (app: App) => app.page.getByRole('timer', { includeHidden: true }).first().textContent()

/** Opens the group buys at 11:59:52. One of them ends at 12:00. */
async function openCountdown(app: App) {
  const [running] = await app.read<object[]>('houses/groupbuy/list')
  // Any other page will do here: the time and the changed answer have to be set before the list
  // asks for its data.
  await app.open('/com/error/404')
  await app.ownPage.clock.setFixedTime('2030-01-01T11:59:52')
  await answerWith(app, 'houses/groupbuy/list', [{ ...running, is_end: 0, date_end: '2030-01-01 12:00:00' }])
  await app.page.goto(`${app.url}/house/groupbuy`)
  await expect.poll(() => countdown(app)).toBe('剩00:08结束')
}

test('a countdown shows at once, drops what is zero, and ends', async ({ app }) => {
  await openCountdown(app)
  // A fixed time changes only what the app reads as the current date. Its timers keep running, so
  // the next tick shows the new value.
  await app.ownPage.clock.setFixedTime('2030-01-01T11:59:53')
  await expect.poll(() => countdown(app)).toBe('剩00:07结束')
  await app.ownPage.clock.setFixedTime('2030-01-01T12:00:01')
  await app.sees('活动已结束')
})

test('a countdown rests while the user sees another page or app, and is right on their return', async ({ app }) => {
  await openCountdown(app)
  /** Sets the time, and waits longer than a running countdown needs to show it. */
  async function passTo(second: number) {
    await app.ownPage.clock.setFixedTime(`2030-01-01T11:59:${second}`)
    await app.page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 200)))
  }

  await setInBackground(app, true)
  await passTo(54)
  // At 11:59:54 six seconds are left, but the display keeps the eight from before the app went
  // into the background.
  expect(await countdown(app)).toBe('剩00:08结束')
  await setInBackground(app, false)
  await expect.poll(() => countdown(app)).toBe('剩00:06结束')

  await app.screen.getByRole('timer').click()
  await app.at('housesGroupbuyDetail')
  await passTo(57)
  // Three seconds are left by now. The covered page still shows the six from its last update, and
  // catches up once it is visible again.
  expect(await countdown(app)).toBe('剩00:06结束')
  await app.page.goBack()
  await app.at('housesGroupbuyList')
  await expect.poll(() => countdown(app)).toBe('剩00:03结束')
})

test('the coin rain ends by itself, and a visitor who taps a coin has to log in', async ({ app }) => {
  await startRain(app)
  await app.sees('20s')
  await app.sees('抽中了')
  await app.ownPage.clock.runFor(20_000)
  // The pattern needs both anchors, since `20s` also contains `0s`.
  await app.sees(/^0s$/)
  expect(await packet(app).count()).toBe(40)
  await packet(app).last().dispatchEvent('click')
  await app.ownPage.clock.resume()
  await app.sees('请先登录')
  await app.misses(/^0s$/)
  expect(await app.requests('plugin/coins/join/do')).toEqual([])
})

test('the coin rain waits while a visitor logs in', async ({ app }) => {
  await startRain(app)
  await packet(app).first().dispatchEvent('click')
  await app.ownPage.clock.resume()
  await app.answer('确定')
  await app.at('mainLoginLogin')
  // Longer than the 20 seconds of the rain, which would be over by now if it went on during the
  // login.
  await app.ownPage.clock.runFor(30_000)
  await logInByCode(app, '13800000001')
  await app.at('housesDetail')
  await packet(app).last().dispatchEvent('click')
  await app.sees('恭喜你抽到')
})

test('the coin rain waits while the user is in another app', async ({ app }) => {
  await startRain(app)
  await app.sees('20s')
  await setInBackground(app, true)
  await app.ownPage.clock.runFor(30_000)
  await setInBackground(app, false)
  await app.sees('20s')
})

test('two quick taps draw one prize, and a refused draw says why', async ({ app }) => {
  const draw = async () => {
    await startRain(app, 'member')
    // Both clicks happen in one call, before any answer to the first can arrive. `evaluate`
    // accepts just one match, which holds here because the clock has stood still since the rain
    // began.
    await packet(app).evaluate((button: HTMLElement) => [button.click(), button.click()])
    await app.ownPage.clock.resume()
  }
  await draw()
  await app.sees('恭喜你抽到')
  const draws = await app.requests('plugin/coins/join/do')
  expect(draws.map(({ body }) => body)).toEqual([{ activity_id: 1, object_id: 1, object_type: 'houses' }])
  await app.screen.getByRole('dialog', { name: '中奖结果' }).getByLabel('关闭').click()
  await app.misses('20s')

  // No fault is set for this second draw: the refusal is the server's own answer after the first.
  await draw()
  await app.sees('今日抽奖次数已用完')
  await app.answer('关闭')
  await app.misses('20s')
})
