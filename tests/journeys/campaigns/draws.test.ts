/*
 * Plays the draw games through the page as different members and compares the prize in the result
 * dialog with the place where the wheel or the grid has stopped. A test opens a game by its id,
 * starts a draw with `start`, then reads and closes the dialog with `result` or `expectPrize`.
 * Draws left carry over from step to step within a test, so bookings, friends' help and earlier
 * draws change the number that a later step expects. Where the screen alone cannot prove that a
 * tap was ignored, the requests are counted too.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastRequest, seesAfterPauses, sendForm } from '../../support/steps'
import { posterBy, shareBy } from './steps'

const game = (name: keyof typeof cases.draw) => `/com/topic/game?id=${cases.draw[name]}`
/**
 * The pattern accepts both 立即抽奖 and 正在抽奖, so a second call still finds the button while a draw is
 * running.
 */
const start = (app: App) => button(app, /^(立即|正在)\s*抽奖$/).click()

/** Waits for the result of a draw and closes it. Resolves to the prize. */
async function result(app: App) {
  const dialog = app.screen.getByRole('dialog', { name: '抽奖结果' })
  await dialog.waitFor()
  // The prize has to be read before the next line closes the dialog.
  const prize = await dialog.locator('b').textContent()
  await dialog.getByLabel('关闭').click()
  // Without this wait, a following `result` could find the dialog that is still closing and return
  // the old prize.
  await dialog.waitFor({ state: 'hidden' })
  return prize
}

/** Resolves to the label at the top of the wheel, where the pointer is. */
const underPointer = (app: App) =>
  app.screen.locator('.disc li span').evaluateAll((labels) => {
    // Top plus bottom is twice the vertical centre, which is enough for sorting: a label from 100
    // to 120 gives 220 and comes before one from 300 to 320, which gives 620.
    const middle = (label: Element) => label.getBoundingClientRect().top + label.getBoundingClientRect().bottom
    return labels.toSorted((one, other) => middle(one) - middle(other))[0]?.textContent
  })

async function expectPrize(app: App, prize: string) {
  expect(await result(app)).toBe(prize)
  // Polling gives the wheel time to come to rest, and an absent label yields undefined, which just
  // leads to another try.
  await expect.poll(() => underPointer(app)).toBe(prize)
}

test('a shared link credits help to the member who has shared it, not to the one who had invited them', async ({
  app,
}) => {
  await app.open(`${game('wheel')}&share_from=${accounts.adviser.id}`, { as: 'member' })
  await app.sees('每邀请4人助力')
  await app.tap('关闭')
  await app.sees('当前剩余抽奖次数:3次')
  const { address } = await shareBy(app, '邀好友来助力')
  // The page was opened through the adviser's link, but the address passed on must carry the
  // member's own id.
  expect(address).toBe(`${game('wheel')}&share_from=${accounts.member.id}`)
  // Scroll up, because the poster button is hidden after scrolling down.
  await app.scroll(0)
  // The height comes to 100 + 385 + 130 = 615. `posterBy` divides by 4, so the picture itself has
  // 1500 by 2460 pixels.
  expect(await posterBy(app, '海报')).toEqual([375, 100 + 7 * 55 + 130])
  // The closing `&` makes the whole id match, because an id of 1 would otherwise also be found in
  // 12.
  expect((await lastRequest(app, 'qrcode')).query.path).toContain(`share_from=${accounts.member.id}&`)

  await app.open(address, { as: 'memberWithoutVip' })
  await app.tap('为Ta助力')
  await app.screen.getByRole('dialog', { name: '助力成功' }).waitFor()

  await app.open(address, { as: 'member' })
  await app.sees('当前剩余抽奖次数:4次')
  await app.sees(accounts.memberWithoutVip.name)
  expect(await app.text('为Ta助力').count()).toBe(0)
})

test("the wheel stops at the server's prize and ignores taps while spinning, and a booking earns another draw", async ({
  app,
}) => {
  await app.open(`${game('fivePrizes')}&object_id=${cases.house.oneSize}`, { as: 'memberWithoutVip' })
  await app.sees('当前剩余抽奖次数:1次')
  await start(app)
  await expectPrize(app, '电饭煲')
  await start(app)
  await app.sees('抽奖次数已用完')

  await sendForm(app, {})
  await app.sees('当前剩余抽奖次数:2次')
  await start(app)
  // This tap falls into the running draw. The two requests counted below are the 电饭煲 draw and this
  // one, so neither this tap nor the one without draws left has sent anything.
  await start(app)
  await app.sees('很遗憾 未中奖!')
  await expectPrize(app, '谢谢参与')
  expect(await app.requests('lottery/join/do')).toHaveLength(2)
  await app.tap('我的中奖纪录')
  await app.sees('电饭煲')
})

test('draws that friends have earned meanwhile can be used, and an ended game does not offer to invite friends', async ({
  app,
}) => {
  const activity_id = cases.draw.fivePrizes
  // Drawing past the page uses up the only draw, so the page opens with 0 left.
  await app.post('lottery/join/do', { activity_id }, 'memberWithoutVip')
  await app.open(game('fivePrizes'), { as: 'memberWithoutVip' })
  await app.sees('当前剩余抽奖次数:0次')
  // The help arrives while the page still shows 0, so the next tap only works if the page does not
  // rely on that old number.
  for (const friend of ['member', 'agent', 'adviser'])
    await app.post('lottery/join/help', { activity_id, target_uid: accounts.memberWithoutVip.id }, friend)
  await start(app)
  expect(await result(app)).toBeTruthy()

  await app.open(game('ended'), { as: 'member' })
  await app.sees('活动已经结束')
  expect(await app.text('邀好友来助力').count()).toBe(0)
})

test('the grid stops at the prize of every draw, also after an unknown prize or a lost response', async ({ app }) => {
  await app.open(game('grid'), { as: 'member' })
  await app.sees('无限')
  expect(await app.text('抽中').count()).toBe(0)

  await answerWith(app, 'lottery/join/do', { prize_id: 999 }, { times: 1 })
  await start(app)
  await app.sees('抽奖已完成')
  await app.answer('确定')
  await app.fault({ path: 'lottery/join/do', times: 1, drop: true })
  await start(app)
  // Draws are unlimited in this game, so the app cannot find out whether the lost one has counted.
  await seesAfterPauses(app, '没有收到回复，可能已经提交成功')
  await app.answer('确定')

  // Comparing the dialog and the highlighted cell as a pair catches a grid that stops on another
  // prize than the one announced.
  for (const prize of ['电饭煲', '乔迁礼盒']) {
    await start(app)
    expect([await result(app), await app.screen.locator('[aria-current=true]').textContent()]).toEqual([prize, prize])
  }
})

test('a user can draw before the number of draws has been loaded', async ({ app }) => {
  const release = await app.hold({ path: 'lottery/join/times' })
  await app.open(game('wheel'), { as: 'member' })
  await app.sees('当前剩余抽奖次数:--次')
  await start(app)
  expect(await result(app)).toBeTruthy()
  await release()
  // The late number must include the draw just made: 2 are left of the 3 that the first test sees
  // in this game.
  await app.sees('当前剩余抽奖次数:2次')
})
