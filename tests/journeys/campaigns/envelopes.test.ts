/*
 * Opens red envelopes by passphrase or with points that friends add, and follows the money until
 * it is collected. Most tests fill in the passphrase, tap 拆红包 and then collect, and some change
 * the server's state in between, through a direct request or a second account, to see how an open
 * page copes. Counts of requests show that money is asked for once, or not at all after a wrong
 * passphrase.
 */
import { PASSPHRASE } from '../../../portal/city/campaigns'
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { button, logInByCode } from '../../support/steps'
import { posterBy, shareBy } from './steps'

const envelope = (name: keyof typeof cases.envelope) => `/com/envelope/detail?id=${cases.envelope[name]}`

test('the passphrase opens the envelope, and a double tap collects the money once', async ({ app }) => {
  await app.open(`${envelope('passphrase')}&share_from=11`, { as: 'member' })
  const input = app.screen.getByPlaceholder('请输入红包口令')
  await input.fill('恭喜发财')
  await app.tap('拆红包')
  await app.sees('口令错误')
  await input.fill(PASSPHRASE)
  await app.tap('拆红包')
  await app.sees('恭喜你获得现金红包')
  // Both clicks run in one script inside the page, so the page has no chance to redraw or disable
  // the button between them. Two separate taps would leave it that time.
  await button(app, '马上领取').evaluate((pick: HTMLElement) => [pick.click(), pick.click()])
  await app.sees('已存入您的钱包')
  await app.misses('领取红包')

  expect(await app.requests('plugin/envelope/pick')).toHaveLength(1)
  // Although the link names a sharer, an envelope with a passphrase must not ask for helpers.
  expect(await app.requests('plugin/envelope/helpers')).toEqual([])
  expect(Number((await app.read('user/balance', 'member')).balance)).toBeGreaterThan(500)
})

test('an envelope that failed to load can be retried, and links in its rules are plain text', async ({ app }) => {
  await app.fault({ path: 'plugin/envelope/get', times: 1, status: 500 })
  await app.open(envelope('passphrase'))
  await button(app, '刷新').waitFor()
  // The retry gets this envelope, whose rules contain a link to another page.
  const data = { id: 1, title: '红包', envelope_type: 1, desc: '<p>详见<a href="/sale/list">活动说明</a></p>' }
  await app.fault({ path: 'plugin/envelope/get', times: 1, body: { status: 'success', code: 200, data } })
  await app.tap('刷新')
  await button(app, '拆红包').waitFor()
  await app.tap('活动规则')
  await app.tap('活动说明')
  await app.still()
  // The page has to come to rest first, as a navigation started by the tap might otherwise begin
  // after this check.
  await app.at('commonEnvelopeDetail')
  expect(await app.page.getByRole('link', { name: '活动说明' }).count()).toBe(0)
})

test('a passphrase typed before the login is there after it', async ({ app }) => {
  await app.open(envelope('passphrase'))
  await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
  await app.tap('拆红包')
  await logInByCode(app, '13800000001')
  await app.at('commonEnvelopeDetail')
  // Nothing is typed again here, so the envelope can only open if the passphrase has outlived the
  // login.
  await app.tap('拆红包')
  await app.sees('恭喜你获得现金红包')
})

test('uncollected money from the second page of the list moves to the top, where it can be collected', async ({
  app,
}) => {
  await app.open(envelope('passphrase'), { as: 'agent' })
  await app.tap('点击加载更多')
  await app.sees('没有更多数据')
  const first = app.screen.getByRole('listitem').filter({ hasText: '拆得红包' }).first()
  // The button is sought inside the first matching item only, so the click would time out if the
  // uncollected money stayed further down.
  await first.getByRole('button', { name: '领取红包' }).click()
  await app.sees('已存入您的钱包')
})

test('money that another phone has collected is no longer offered', async ({ app }) => {
  await app.open(envelope('passphrase'), { as: 'member' })
  await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
  await app.tap('拆红包')
  await app.sees('恭喜你获得现金红包')
  // The money is collected behind the page's back, which leaves an outdated 马上领取 button for the
  // next tap.
  await app.post('plugin/envelope/pick', { activity_id: cases.envelope.passphrase }, 'member')
  await app.tap('马上领取')
  await app.sees('没有可领取的红包')
  await app.misses('马上领取')
  await app.misses('领取红包')
})

test('opening the envelope again pays out uncollected money, but not if the passphrase is wrong', async ({ app }) => {
  await app.open(envelope('passphrase'), { as: 'agent' })
  // The field is still empty, and an empty passphrase counts as a wrong one.
  await app.tap('拆红包')
  await app.sees('口令错误')
  // Requests still under way must finish first, or the empty list below would prove nothing.
  await app.settled()
  expect(await app.requests('plugin/envelope/pick')).toEqual([])
  await app.screen.getByPlaceholder('请输入红包口令').fill(PASSPHRASE)
  await app.tap('拆红包')
  await app.sees('已存入您的钱包')
})

test("a friend's help adds points, and friends are offered their own envelope if no help is needed", async ({
  app,
}) => {
  await app.open(envelope('both'), { as: 'member' })
  await app.sees('累计红包点4点，还需6点')
  const { address } = await shareBy(app, '邀请好友助力')
  // The height comes to 160 + 55 + 130 = 345 in the poster's own pixels.
  expect(await posterBy(app, '海报')).toEqual([375, 160 + 55 + 130])

  await app.open(address, { as: 'memberWithoutVip' })
  await app.sees('还需6点，即可获得红包')
  await app.tap('为TA助力')
  await app.tap('我要领取')
  await app.open(envelope('both'), { as: 'member' })
  // The goal is 10 points: 4 with 6 missing before the help, and 6 with 4 missing after it, so
  // this help was worth 2.
  await app.sees('累计红包点6点，还需4点')

  await app.open(`${envelope('points')}&share_from=1`, { as: 'agent' })
  // This envelope needs no help, so the friend is offered one of their own, which starts at 0 of
  // 10 points.
  await app.tap('我也要领取')
  await app.sees('累计红包点0点，还需10点')
})
