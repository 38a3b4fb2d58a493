/*
 * Walks through the pages of communities, schools and recommendation sheets, and checks how they
 * link to each other and to lists of homes. Expected filters are often read from the portal's own
 * records with `app.read`, or taken from the address with `shownQuery`, and compared with the last
 * request of the list. Other tests change or fail a single answer and check that the rest of the
 * page remains. Several follow `share_from`, which decides whose contact is shown.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { answerChanged } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, lastQuery, lastRequest, posted, sendForm, shownQuery } from '../../support/steps'

const { community, school, sheet, shop } = cases
const RICH = `/xiaoqu/detail?id=${community.rising}`

/**
 * Finds a section by the heading inside it, so equal buttons in other sections do not match.
 */
const section = (app: App, name: string | RegExp) =>
  app.screen.locator('section').filter({ has: app.page.getByRole('heading', { name }) })

test('a listing links to its community, that to its school, and that to the homes nearby', async ({ app }) => {
  await app.open(`/sale/detail?id=${cases.sale.complete}`)
  await section(app, '小区信息').getByRole('button', { name: '查看详情' }).click()
  await app.at('saleXiaoquDetail')
  await button(app, '江畔新城实验小学').click()
  await app.at('saleSchoolDetail')

  const rows = app.screen.locator('tbody tr')
  // Five rows show at first, and the remaining three of this school's eight after expanding.
  await expect.poll(() => rows.count()).toBe(5)
  await app.tap('展开所有')
  await expect.poll(() => rows.count()).toBe(8)

  // The place is read from the school's record, so the filters below are checked against the data
  // instead of a copied value.
  const { map } = await app.read(`around/get?id=${school.complete}`)
  for (const [counter, path] of [
    ['周边小区', 'community/list'],
    ['在售房源', 'sale/list'],
    ['在租房源', 'rent/list'],
  ] as const) {
    // The name starts with the number of homes, with or without a space after it, so the pattern
    // takes any count.
    await button(app, new RegExp(`^\\d+ ?${counter}`)).click()
    await lastQuery(app, path).toMatchObject({ map: `ds:${map},3000`, page: '1' })
    await app.tap('返回')
    await app.at('saleSchoolDetail')
  }
})

test('a tap anywhere on a name opens this school, also if there are several lines of schools', async ({ app }) => {
  // Six long names do not fit on one line. With several lines, the tap area of one name could
  // reach over its neighbour above or below.
  const schools = Array.from({ length: 6 }, (_, index) => ({
    id: index + 1,
    title: `第${index + 1}实验中学`,
    category: 'around_school',
    category_title: '学校',
  }))
  await answerChanged(app, `community/get?id=${community.rising}`, { around: schools })
  await app.open(RICH)
  for (const { title } of schools) {
    const name = button(app, title)
    // `elementFromPoint` returns null for a point outside the viewport, so the name has to be in
    // view.
    await name.scrollIntoViewIfNeeded()
    const hits = await name.evaluate((element) => {
      const { left, top, width, height } = element.getBoundingClientRect()
      // Asks which element a tap would hit, halfway across the name and near its top, middle and
      // bottom. For a name 40 pixels high these are 4, 20 and 36 pixels below its upper edge.
      const hitAt = (part: number) => document.elementFromPoint(left + width / 2, top + height * part)
      return [0.1, 0.5, 0.9].map((part) => hitAt(part)?.textContent)
    })
    expect(hits).toEqual([title, title, title])
  }
})

test('a school that is not on the map leads to the homes of its region', async ({ app }) => {
  await app.open(`/sale/school/detail?id=${school.withoutMap}`)
  await app.sees('小区推荐')
  await app.misses('位置周边')
  await button(app, /^\d+ ?在售房源/).click()
  const { region } = await app.read(`around/get?id=${school.withoutMap}`)
  // Without a place on the map there is no distance to filter by, so the school's region takes
  // over.
  await lastQuery(app, 'sale/list').toMatchObject({ region: `eq:${region}` })
})

for (const { asks, spaces } of [
  { asks: '1', spaces: 6 },
  { asks: '0', spaces: 5 },
])
  test(`one request brings ${spaces} spaces`, async ({ app }) => {
    await app.open(RICH, { settings: { 'control.ask_switch': asks } })
    // The reviews come with the answer to the request, so waiting for one ensures that the request
    // is on record.
    await section(app, /^用户点评\(5\)/)
      .locator('article')
      .first()
      .waitFor()
    // The order matters, because the ids are joined into one value. The last one belongs to the
    // questions section and is cut off when the switch is '0'.
    const ids = ['1606384666', '1606439642', '1606439879', '1606439840', '1606439673', '1609232371']
    const space_uid = ids
      .slice(0, spaces)
      .map((id) => `space_cd_${id}`)
      .join(',')
    expect((await app.requests('push/resources/inner')).map(({ query }) => query)).toEqual([
      { space_uid, inner_object_id: '1' },
    ])
    // The heading counts five reviews, but the page shows a selection of three.
    expect(
      await section(app, /^用户点评/)
        .locator('article')
        .count(),
    ).toBe(3)
    // 6 - 5 = 1 section with the questions switched on, and 5 - 5 = 0 without.
    expect(await section(app, '大家都在问').count()).toBe(spaces - 5)
  })

test('a community is shown if its recommended parts fail to load, and similar communities can be retried', async ({
  app,
}) => {
  // This fault has no limit and lasts for the whole test, while the one below is used up by the
  // first request, so that the retry succeeds.
  await app.fault({ path: 'push/resources/inner', status: 500 })
  await app.fault({ path: 'community/list', times: 1, status: 500 })
  await app.open(RICH)
  await app.sees('用户点评(5)')
  await app.sees('实时动态')
  await app.misses('暂无评论')
  await app.misses('查看更多房源')
  await section(app, '小区推荐').locator('.placeholder button').click()
  await section(app, '小区推荐').getByRole('link').first().waitFor()
  // The community itself, with id 1, is excluded from those similar to it.
  expect((await lastRequest(app, 'community/list')).query).toEqual({ id: 'ne:1', region: 'lk:101', p: '4' })
})

test('three deals show whole, and an empty tab still leads to the list', async ({ app }) => {
  await app.open(`/xiaoqu/detail?id=${community.bare}`)
  await app.sees('小区推荐')
  // Three deals fit as they are, so there must be no button to show more.
  expect(await section(app, '成交记录').getByRole('button').count()).toBe(0)
  await app.tap('在租房源')
  await app.tap('查看更多房源')
  await app.at('rentList')
  // The list is opened for the community alone, even though the tab had nothing to show.
  expect(shownQuery(app)).toEqual({ community_id: String(community.bare) })
  await app.sees(/^竹溪小筑(二手房|出租)$/)
})

test('a member can subscribe to a community, and on a shared page the sharer replaces the action bar', async ({
  app,
}) => {
  await app.open(RICH, { as: 'member' })
  await button(app, '小区订阅').click()
  await sendForm(app, {})
  expect(await posted(app, 'subscribe/community')).toMatchObject({ community_id: community.rising })

  await app.open(`${RICH}&share_from=${shop.broker}`)
  await app.screen.getByRole('group', { name: '分享人' }).getByText('陈静').waitFor()
  // This visit has a sharer in its address, whose box takes the place of the bar used above.
  await app.misses('小区订阅')
})

for (const [outcome, mode, cards] of [
  ['stays', '1', 1],
  ['does not stay', '0', 0],
] as const)
  test(`the sharer of a community ${outcome} for its listings with the site's switch at ${mode}`, async ({ app }) => {
    const sharer = () => app.screen.getByRole('group', { name: '分享人' })
    await app.open(`${RICH}&share_from=${shop.broker}`, { settings: { 'control_m.control_m_share_all_switch': mode } })
    await sharer().waitFor()
    await app.screen.locator('.listing-tabs').getByRole('link').first().click()
    await app.at('saleDetail')
    // `count` does not wait. Without a sign that the listing has loaded, the case that expects 0
    // would pass too early.
    await app.sees('举报房源')
    expect(await sharer().getByText('陈静').count()).toBe(cards)
  })

test('a tag opens the reviews that carry it; posts are narrowed by kind', async ({ app }) => {
  await app.open(RICH)
  const tag = section(app, /^用户点评/)
    .getByRole('button', { name: /\(\d\)$/ })
    .nth(1)
  // The name includes the number of reviews in brackets, and the tab on the next page must carry
  // the same text.
  const name = (await tag.textContent())!.trim()
  await tag.click()
  await app.screen.getByRole('tab', { name, selected: true }).waitFor()
  // The tag's value is taken from the address of the page, so the test shows that the address and
  // the request agree.
  await lastQuery(app, 'comment/list').toEqual({ community_id: '1', tag: `lk:${shownQuery(app).tag}`, page: '1' })

  await app.open(`/xiaoqu/adviser?id=${community.rising}`)
  await app.screen.getByRole('tab', { name: '图片' }).click()
  await lastQuery(app, 'agent/trend/list-by-house').toEqual({ community_id: '1', is_image: '1', page: '1' })
  await app.misses('视频(')
})

test('a recommendation sheet can be copied as text and turned into a poster, but not without its QR code', async ({
  app,
}) => {
  await app.open('/sale/subjectlist', { as: 'member' })
  await app.tap('为周女士精选的六套好房')
  await app.at('saleSubject')
  // The answer claims success but holds no code, so the app has to check the content and not just
  // the status.
  await app.fault({ path: 'qrcode', times: 1, body: { status: 'success', code: 200, data: { qrcode: '' } } })
  await button(app, '海报').click()
  await app.sees('海报生成失败,二维码加载失败')
  await app.misses('保存到相册')

  await button(app, '海报').click()
  const poster = app.screen.getByRole('img', { name: '海报' })
  // The ratio does not depend on the scale of the export: 516 / 300 is 1.72.
  await expect
    .poll(() => poster.evaluate((image: HTMLImageElement) => image.naturalHeight / image.naturalWidth))
    .toBe(516 / 300)
  await lastQuery(app, 'qrcode').toEqual({ path: `sale/subject?id=${sheet.sixHomes}` })
  await app.tap('关闭')

  await button(app, '分享').click()
  await app.tap('复制文本')
  // Homes for sale are priced per square metre here. The sheet of rentals in the next test shows a
  // price per month.
  await app.sees(/\d+元\/m²/)
})

test('a shared recommendation sheet shows its author, and the listings opened from it show the sharer', async ({
  app,
}) => {
  await app.open(`/sale/subject?id=${sheet.rentals}&share_from=12&spm=a`, {
    settings: { 'control_m.control_m_share_all_switch': '1' },
  })
  const { nickname } = await app.read<{ nickname: string }>('user/get?share_from=12')
  const { user } = await app.read<{ user: { nickname: string } }>(`subject-page/get?id=${sheet.rentals}`)
  // A precondition of the test: with equal names, the checks below could not tell the author from
  // the sharer.
  expect(user.nickname).not.toBe(nickname)
  await app.sees(user.nickname)
  await button(app, '分享').click()
  await app.tap('复制文本')
  await app.sees(/\d+元\/月/)
  // The popup lies over the sheet and must be closed before a listing can be opened.
  await app.tap('关闭')
  await app.screen.getByRole('article').first().click()
  await app.at('rentDetail')
  await app.screen.getByRole('group', { name: '分享人' }).getByText(nickname).waitFor()
})

test("a sheet that is gone says so in the app's words", async ({ app }) => {
  await app.open('/sale/subject?id=9999')
  await app.sees('暂无相关数据...')
  // The server's own message must not reach the user. There is no retry button either, as a sheet
  // that is gone will not return.
  await app.misses('No query results')
  expect(await button(app, '刷新').count()).toBe(0)
})

test('a recommendation sheet that failed to load shows a retry button and no loading overlay', async ({ app }) => {
  await app.fault({ path: 'subject-page/get', times: 1, status: 500 })
  await app.open(`/sale/subject?id=${sheet.sixHomes}`)
  const retry = button(app, '刷新')
  await retry.waitFor()
  // Wait until the toast has closed, because it would hide the loading overlay.
  await app.page.getByRole('alert').waitFor({ state: 'detached' })
  // Counted once without waiting, which is why the retry button and the closed toast are awaited
  // first.
  expect(await app.page.getByRole('progressbar').count()).toBe(0)
  await retry.click()
  await button(app, '海报').waitFor()
})

test('a sheet without a broker has nobody to call and no bar', async ({ app }) => {
  // The id of a missing broker may come as a number or as text. The text '0' is truthy in
  // JavaScript, so a plain truth test would take it for a broker.
  for (const user_id of [0, '0']) {
    await answerChanged(app, `subject-page/get?id=${sheet.withoutBroker}`, { user_id })
    await app.open(`/sale/subject?id=${sheet.withoutBroker}`)
    // The bar would also be absent while the sheet loads, so a listing has to be there before the
    // buttons are counted.
    await app.screen.getByRole('link').first().waitFor()
    expect(await button(app, /海报|电话咨询/).count()).toBe(0)
  }
})
