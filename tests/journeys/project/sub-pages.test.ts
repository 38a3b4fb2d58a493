/*
 * Visits the pages below a project, such as floor plans, advisers, news, prices and the property
 * sheet, and checks how their lists are filtered, numbered and reloaded. Most tests pair a visible
 * effect with the exact query sent, as a filter that only changed the screen would miss rows not
 * yet loaded. Tables of addresses run one check over several pages. Ids are compared as text in
 * queries but as numbers in posted forms.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { button, lastQuery, openPages, posted, sendForm, shownQuery } from '../../support/steps'

const id = String(cases.house.complete)
const plan = String(cases.floorPlan.mainWithPanorama)

test('floor plans can be filtered by rooms, and a plan has a reminder and advisers for questions', async ({ app }) => {
  await app.open(`/house/door?id=${id}`, { as: 'member' })
  await app.tap('2室(1)')
  // The filter goes to the server with the `lk:` prefix and starts at page 1 again; strict
  // equality rules out leftover parameters.
  await lastQuery(app, 'houses/type/list').toEqual({ house_id: id, shi: 'lk:2', page: '1' })
  await app.misses('C户型')
  await app.tap(/^A户型/)
  await app.sees('A户型-2室2厅1卫')

  await button(app, '降价提醒').click()
  await app.sees('降价通知')
  await sendForm(app, {})
  expect(await posted(app, 'houses/intention/create')).toMatchObject({ house_id: 1, category: 'bianjiatongzhi' })

  await app.sees('置业顾问')
  await app.tap('在线微聊')
  await app.sees('春风里置业顾问')
  // The advisers' page gets the project as `id` and the floor plan as the object, so a question
  // can be tied to the plan and not just to the project.
  expect(shownQuery(app)).toEqual({ id, object_id: plan, object_type: 'house_types' })
  await app.screen.getByLabel('在线咨询').first().click()
  await app.at('imDetail')
})

for (const [address, kind] of [
  [`/house/door/detail?id=${plan}`, '户型'],
  [`/house/room/detail?id=${cases.room.sold}`, '房号'],
  [`/xiaoqu/detail?id=${cases.community.rising}`, '小区'],
] as const)
  test(`a chat with the sharer of ${address} says what it is about`, async ({ app }) => {
    await app.open(`${address}&share_from=${cases.shop.broker}`, { as: 'member' })
    await app.screen.getByRole('group', { name: '分享人' }).getByLabel('在线咨询').tap()
    // The exact match keeps a longer text that merely contains the word, such as a title, from
    // passing for the kind.
    await app.screen.getByRole('log').getByText(kind, { exact: true }).waitFor()
  })

test('advisers are numbered across pages and found by name', async ({ app }) => {
  await app.open(`/house/advisers?id=${cases.house.manyAdvisers}`)
  await app.screen.getByLabel('第10名').waitFor()
  // Scrolling loads the next page. Its numbers have to continue with 11 and 12 and not start at 1
  // again.
  await app.scroll()
  await app.screen.getByLabel('第12名').waitFor()

  // The space within the name must not prevent the match with 陆一鸣.
  await app.screen.getByPlaceholder('请输入置业顾问姓名搜索').fill('陆 一')
  await app.tap('搜索')
  await expect.poll(() => app.screen.locator('.adviser .person-name').allInnerTexts()).toEqual(['陆一鸣'])
  expect(await app.screen.getByLabel('在线咨询').count()).toBe(0)
})

test('news, guides and posts replace each other, and each filters by its kinds', async ({ app }) => {
  await app.open(`/house/news?id=${id}`)
  await app.tap('预售证(1)')
  const fixed = { house_id: id, page: '1' }
  // The tab adds the category and the order by date to the fixed part of the query.
  await lastQuery(app, 'houses/new/list').toEqual({ ...fixed, order: 'date_add.desc', category: 'lk:yushouzheng' })
  await app.sees('预售范围：')
  await app.misses('准予预售')
  await app.tap('查看详情')
  await app.at('housesCertificateDetail')
  expect(shownQuery(app)).toEqual({ id: String(cases.houseNews.certificate) })
  await app.tap('返回')
  await app.at('housesNews')

  await app.tap('楼盘导购')
  await app.at('housesGuide')
  await app.tap('实时动态')
  await app.at('housesAdviser')
  // Three lists were visited, yet one page is open: switching replaces the page, so the back key
  // does not walk through them.
  await expect.poll(() => openPages(app)).toEqual(['housesAdviser'])
  await app.tap(/^视频\(/)
  await lastQuery(app, 'adviser/trend/list-by-house').toEqual({ ...fixed, is_video: '1' })
  await app.tap(/^全部\(/)
  // Back to all kinds, `is_video` has to disappear from the query; strict equality would notice an
  // empty one.
  await lastQuery(app, 'adviser/trend/list-by-house').toEqual(fixed)
})

for (const [address, path, text] of [
  ['/house/prices', 'houses/price/list', '加推新楼栋'],
  ['/house/ask', 'push/resources/inner', '中间楼层'],
] as const)
  test(`a pull-down on ${address} loads again and ends`, async ({ app }) => {
    await app.open(`${address}?id=${id}`)
    await app.sees(text)
    await app.pullDown()
    // One request from opening the page and one from the pull-down. A third would mean that the
    // reload triggers itself.
    await expect.poll(() => app.requests(path)).toHaveLength(2)
    // The spinner must go away too, since a reload that never reports its end would leave the list
    // pulled down.
    await expect.poll(() => app.screen.locator('.van-pull-refresh__loading').count()).toBe(0)
    await app.sees(text)
  })

// These pages show their rows without further paging, so each asks for a large `p`. Otherwise the
// list would stop at the server's default.
for (const [address, path, p] of [
  [`/house/moredetail?id=${id}`, 'houses/new/list', '100'],
  [`/house/photo?id=${id}&type=video`, 'houses/video/list', '500'],
  [`/house/photo/detail?id=${id}&type=video`, 'houses/video/list', '500'],
  [`/house/photo?id=${cases.community.rising}&object_type=community`, 'community/video/list', '100'],
] as const)
  test(`${address} does not end at the default number of rows`, async ({ app }) => {
    await app.open(address)
    await lastQuery(app, path).toMatchObject({ p })
  })

test('all values of a property sheet are aligned, though one section has a longer label', async ({ app }) => {
  await app.open('/house/moredetail?id=1')
  await app.sees('物业费说明')
  const lefts = await app.screen
    .locator('.facts .line-value')
    .evaluateAll((values) => values.map((value) => Math.round(value.getBoundingClientRect().left)))
  expect(new Set(lefts).size).toBe(1)
})
