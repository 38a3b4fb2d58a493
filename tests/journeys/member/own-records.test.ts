/*
 * Checks the lists of a member's own things, such as favourites, red packets, bookings, comments,
 * votes and answers, for what they show and what they send. Cards are found by role or by a text
 * they contain, and their state is read from icon names. Where a list changes on the screen before
 * the server has answered, the tests fail or delay that answer and look at the list again. Some
 * expected values are read from the server or from shared case data, so they follow changes in
 * that data.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { SpecialRoomRecord } from '../../../src/api/records/offer'
import type { RedPacketEnrolRecord } from '../../../src/api/records/own'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { cardWith, lastQuery, openPages, posted, sendForm } from '../../support/steps'

const cards = (app: App) => app.screen.getByRole('article')
const titles = (app: App) => cards(app).getByRole('heading').allTextContents()

/**
 * Yields the icon names of one card in document order, polled until they match. With toEqual the
 * order counts too, so the background icon has to come before the stamps.
 */
const stampsOf = (app: App, code: string) =>
  expect.poll(() =>
    cardWith(app, code)
      .locator('[data-icon]')
      .evaluateAll((icons) => icons.map((icon) => icon.getAttribute('data-icon'))),
  )

/**
 * Swipes 180 pixels to the left at the height of the first card, then taps its button and
 * confirms. The list must already have a card there.
 */
async function dropFirst(app: App) {
  await app.swipe([300, 150], [120, 150])
  await cards(app).first().getByRole('button').click()
  await app.answer('确定')
}

test('a favourite whose removal fails reappears, but not in another tab', async ({ app }) => {
  const path = 'bookmark/toggle'
  await app.open('/main/apply/collect', { as: 'member' })
  await cards(app).first().waitFor()
  const before = await titles(app)

  await app.fault({ path, times: 1, message: '服务繁忙' })
  await dropFirst(app)
  await app.sees('取消收藏失败')
  expect(await titles(app)).toEqual(before)

  // The same failure as before, but delayed, so that the user can change the tab while the removal
  // is still undecided.
  const release = await app.hold({ path, times: 1, message: '服务繁忙' })
  await dropFirst(app)
  // The card is gone before the response has come. This is the state that the late failure will
  // try to undo.
  await expect.poll(() => titles(app)).toEqual(before.slice(1))
  await app.named('出租').dispatchEvent('click')
  await expect.poll(() => titles(app)).toHaveLength(1)
  await release()
  await app.sees('取消收藏失败')
  // The failure belongs to the tab that was left. Putting its card back here would make two
  // entries in a list that has one.
  expect(await titles(app)).toHaveLength(1)

  await dropFirst(app)
  await app.sees('取消收藏成功！')
  // Third request, after the two failed ones. It must name the type of the tab that is open now.
  expect(await posted(app, path, 3)).toEqual({ type: 'rents', id: cases.rent.redTitle })
  expect(await app.read('admin/bookmark/list?type=rents', 'member')).toEqual([])
})

test('removing a favourite that was removed elsewhere does not add it again', async ({ app }) => {
  await app.open('/main/apply/collect', { as: 'member' })
  await app.tap('出租')
  await expect.poll(() => titles(app)).toHaveLength(1)
  await cards(app).first().getByRole('link').click()
  await app.at('rentDetail')
  await app.tap('已收藏')
  await posted(app, 'bookmark/toggle')
  await app.tap('返回')
  // The favourite was removed on its detail page, and the list must have noticed this on return.
  await expect.poll(() => titles(app)).toEqual([])

  await app.tap('资讯')
  await cards(app).first().waitFor()
  // The request only toggles, so this answer says that the favourite was added: it had already
  // been removed elsewhere.
  await app.fault({ path: 'bookmark/toggle', times: 1, body: { status: 'success', message: '收藏成功', data: [] } })
  await dropFirst(app)
  await app.sees('取消收藏成功！')
  // One toggle came from the detail page and one from the swipe. The third is sent by the app
  // itself, to take back the favourite that the second one added.
  await posted(app, 'bookmark/toggle', 3)
})

test('a favourite shop opens the page of its type, and users who may share see a hint', async ({ app }) => {
  const settings = { 'control_m.control_m_share_all_switch': '1', 'control_m.control_m_share_account': ['member'] }
  await app.open('/main/apply/collect', { as: 'member', settings })
  await app.sees('前往详情页转发即可携带个人信息')
  await app.tap('店铺')
  await app.tap('澜江置业')
  await app.sees('暂不可跳转')
  await app.tap('苏婉')
  await app.at('shopAdviserDetail')
})

test('red packets have a stamp for their state, and expired ones are filtered by date', async ({ app }) => {
  const packets = await app.read<RedPacketEnrolRecord[]>('admin/red-packet/enroll/list-self', 'member')
  // Takes the project title from the server's data, so the test does not repeat it. The assertions
  // in the chain throw nothing helpful if a code is absent from that data.
  const projectOf = (code: string) => packets.find((packet) => packet.code === code)!.red_packet!.house!.title!
  await app.open('/main/apply/red', { as: 'member' })
  await stampsOf(app, '1000000011').toEqual(['iconyouhuiBG1'])
  await cardWith(app, '1000000011').getByText(projectOf('1000000011'), { exact: true }).waitFor()
  await app.tap('已使用')
  await stampsOf(app, '1000000013').toEqual(['iconyouhuiBG1_used', 'iconyishiyong'])
  // A packet can be both used and expired. It then has both stamps, on the background for expired
  // ones.
  await stampsOf(app, '1000000014').toEqual(['iconyouhuiBG1_overdue', 'iconyishiyong', 'iconyiguoqi'])
  await app.tap('已过期')
  // Expired packets are requested as unused ones, status 0, whose validity ends before some date.
  // The exact date varies, so only the prefix is compared.
  await lastQuery(app, 'admin/red-packet/enroll/list-self').toMatchObject({
    status: '0',
    date_valid: expect.stringMatching(/^lt:/),
  })
  await expect.poll(() => cards(app).allTextContents()).toEqual([expect.stringContaining('1000000003')])
})

for (const [tab, route] of [
  ['二手房预约', 'saleDetail'],
  ['特价房预约', 'housesSpecialDetail'],
] as const)
  test(`what was booked under ${tab} opens its own page`, async ({ app }) => {
    await app.open('/main/apply/appointment', { as: 'member' })
    await app.tap(tab)
    await cards(app).click()
    await app.at(route)
  })

test('reserved homes are found among hundreds of others, although a request fails', async ({ app }) => {
  const path = 'houses/special/list'
  const homes = await app.read<SpecialRoomRecord[]>(path)
  const isOwn = ({ enrolls }: SpecialRoomRecord) => enrolls?.some(({ user_id }) => user_id === accounts.member.id)
  const [others, own] = [homes.filter((home) => !isOwn(home)), homes.find(isOwn)!]
  // Five pages, of which only the second and fourth contain a home reserved by this member. The
  // copies get the ids 901 and 902, so they count as different homes.
  const pages = [others, [{ ...own, id: 901 }], others, [{ ...own, id: 902 }], others]
  for (const [index, data] of pages.entries()) {
    const meta = { current_page: index + 1, last_page: pages.length }
    await app.fault({ path, query: { page: index + 1 }, body: { status: 'success', code: 0, data, meta } })
  }
  // Drops the connection for page 3 once. The answer set up for it in the loop serves the second
  // attempt.
  await app.fault({ path, query: { page: 3 }, times: 1, drop: true })
  // Requests without a page number give NaN, which is replaced by an empty list and so vanishes
  // from the result.
  const requested = async () => (await app.requests(path)).flatMap(({ query }) => Number(query.page) || [])

  await app.open('/main/apply/appointment', { as: 'member' })
  await app.tap('特价房预约')
  // The search stops at the failed page 3, with the home from page 2 already shown.
  await expect(cards(app)).toHaveCount(1)
  await app.tap('加载出错了，请点击加载...')
  await expect(cards(app)).toHaveCount(2)
  await app.settled()
  // Page 3 appears twice because of the retry. Pages 1 and 2 are not fetched again, and the search
  // runs to the last page although page 4 already had a match.
  expect(await requested()).toEqual([1, 2, 3, 3, 4, 5])

  await cards(app).first().click()
  await app.at('housesSpecialDetail')
  await app.page.evaluate(() => window.phone.pressBack())
  await app.settled()
  // Both homes must still be listed after the return, including the one found after the error.
  await expect(cards(app)).toHaveCount(2)
})

test('a comment on what is gone can still be deleted', async ({ app }) => {
  await app.open('/main/apply/comment', { as: 'member' })
  await app.tap('新房评论')
  await cardWith(app, '游客').getByText('删除').click()
  await app.answer('确定')
  await app.sees('删除成功！')
  await app.misses('可惜已经卖完了')
})

test('a reply is no review, and has no stars', async ({ app }) => {
  await app.open('/main/apply/comment', { as: 'adviser' })
  await app.tap('新房评论')
  const reply = cardWith(app, '感谢到访')
  // Wait for the card first, because a count of 0 stars would also be true before it has loaded.
  await reply.waitFor()
  expect(await reply.getByRole('img', { name: /星$/ }).count()).toBe(0)
})

test('an edited vote entry shows in the list, with its votes', async ({ app }) => {
  await app.open('/main/apply/vote', { as: 'member' })
  await app.tap('编辑')
  await app.at('mainApplyVoteshow')
  await sendForm(app, { 标题: '看得见江的家' })
  // The title is new but the votes are not, so the edited entry must keep its count in the list.
  await cardWith(app, '看得见江的家').getByText('86票').waitFor()
})

test("the user's answers replace their questions in the page stack, and only own best answers have a stamp", async ({
  app,
}) => {
  await app.open('/main/ask/ask', { as: 'member' })
  await app.tap('我的回答')
  await stampsOf(app, '月底多退少补').toContain('iconzuijiahuida')
  await stampsOf(app, '留了议价的余地').not.toContain('iconzuijiahuida')
  // Going back from the answers must not lead through the questions, so their page may no longer
  // be in the stack.
  expect(await openPages(app)).not.toContain('mainAskAsk')
})
