/** Publishes listings from the member's home, and edits them again. */

import type { App } from '../../support/app'
import { choose, tick } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { chooseFiles, picture } from '../../support/media'
import { field, fill, logInByCode, openPages } from '../../support/steps'
import { card, form, operate, pickCommunity, search, stored, submit, type Path } from './steps'

/**
 * For each path, the text of its entry on the member's home and the name of the list page that a
 * successful submission leads to.
 */
const PAGES = { sale: { entry: '二手房源', list: 'mainSaleList' }, rent: { entry: '出租房源', list: 'mainRentList' } }

/**
 * Starts from the member's home, so the form is reached by the same taps a user makes and the
 * pages before it are on the page stack.
 */
async function startPublishing(app: App, path: Path, kind: string) {
  await app.open('/main/index', { as: 'agent' })
  await openForm(app, path, kind)
}

/**
 * Resolves only when the form is there, so callers can fill in fields straight away.
 */
async function openForm(app: App, path: Path, kind: string) {
  await app.tap(PAGES[path].entry)
  await app.tap('新增房源')
  await app.tap(kind)
  await form(app).waitFor()
}

/** Submits the form and waits for the list. Resolves to the newest listing. */
async function send(app: App, path: Path) {
  // The list page appears only after the submission has gone through. Reading the stored listings
  // earlier could return the previous newest one. After an edit, the first entry is still expected
  // to be the edited listing.
  await submit(app)
  await app.at(PAGES[path].list)
  return (await stored(app, path))[0]!
}

/** Opens a listing's public page, checks its texts, and returns. */
async function visit(app: App, title: string, ...texts: (string | RegExp)[]) {
  // Expects the list to be open, and goes back to it at the end so that the caller can operate the
  // same card again.
  await card(app, title).getByRole('link').tap()
  await app.page.waitForURL(/\/detail\?id=/)
  for (const text of [title, ...texts]) await app.sees(text)
  await app.page.goBack()
}

/** Resolves to all values that the form shows. */
const shownValues = (app: App) => form(app).ariaSnapshot()

/**
 * Opens the form for an existing listing and compares it with a snapshot taken before publishing.
 * Polling is needed because the stored values arrive after the form opens. Callers change fields
 * only afterwards, so a late answer can't overwrite what they type.
 */
async function edit(app: App, title: string, shownBefore: string) {
  await operate(app, title, '操作', '修改')
  await expect.poll(() => shownValues(app)).toBe(shownBefore)
}

test('a half-written listing is kept if the session ends', async ({ app }) => {
  await startPublishing(app, 'sale', '住宅出售')
  await choose(app, '朝向', '南')
  await fill(app, { 建筑面积: '89.5', 房源标题: '滨江花园 看江三房' })
  // Code 4015 ends the session in the middle of the form, although the HTTP status is 200. The
  // community search serves as the trigger because it sends a request while the form is half
  // filled.
  await app.fault({
    path: 'admin/search/community',
    times: 1,
    status: 200,
    body: { status: 'error', code: 4015, data: null },
  })
  await field(app, '小区').tap()
  await app.screen.getByRole('searchbox').fill('滨江')
  await logInByCode(app, '13800000011')
  await app.at('mainSaleShow')
  // The form is filled again after the login, so the first value is polled; once it is there, the
  // others can be read directly.
  await expect.poll(() => field(app, '房源标题').inputValue()).toBe('滨江花园 看江三房')
  expect(await field(app, '建筑面积').inputValue()).toBe('89.5')
  await field(app, '朝向').getByText('南', { exact: true }).waitFor()
})

test('a home for sale is published with pictures, shown, edited and deleted', async ({ app }) => {
  await startPublishing(app, 'sale', '住宅出售')
  // Submitting the empty form first shows that the check names a missing field and leaves the form
  // open for the steps below.
  await submit(app)
  await app.sees('小区不能为空！')

  await pickCommunity(app, '小区', '滨江花园')
  await choose(app, '室', '3室')
  await choose(app, '厅', '2厅')
  await choose(app, '朝向', '南')
  await tick(app, '房屋配套', '空调', '冰箱')
  const title = '滨江花园 看江三房 满五唯一'
  await fill(app, { 所在楼层: '9', 总楼层: '18', 建筑面积: '89.5', 总价: '134.25', 房源标题: title })
  await fill(app, { 核心卖点: '离地铁<b口500米\n客厅看江', 房源描述: '南北通透，随时看房。', 房东电话: '13900000101' })
  const cover = field(app, '缩略图')
  await chooseFiles(app, cover.getByText('相册/拍照'), await picture(app))
  await app.tap('完成')
  // An address under /uploads/ means that the picture has reached the server and the form no
  // longer shows a local preview.
  await cover.locator('img[src*="/uploads/"]').waitFor()
  const album = field(app, '房源图片')
  await chooseFiles(app, album.getByText('相册/拍照'), await picture(app, 'a.png'), await picture(app, 'b.png'))
  await expect.poll(() => album.locator('img[src*="/uploads/"]').count()).toBe(2)
  // The snapshot has to be taken here, with all uploads finished and the form not yet submitted.
  // The edit further down is compared with it.
  const shown = await shownValues(app)

  const published = await send(app, 'sale')
  // The unit price is derived, not typed: `zj` counts in units of 10,000, so 134.25 × 10,000 /
  // 89.5 = 15,000.
  expect(published).toMatchObject({
    title,
    cate_type: 'sale_zz',
    community_id: 1,
    region_title: expect.stringContaining('江'),
    zj: 134.25,
    mj: 89.5,
    dj: 15000,
    shi: '3',
    cx_title: '南',
    xingming: '林晓',
    thumb: expect.stringContaining('/uploads/'),
  })
  expect(published.tujis).toHaveLength(2)
  expect(published.fwpt).toHaveLength(2)
  // The form must be gone from the page stack, or going back from the list would return to a form
  // that has already been submitted.
  expect(await openPages(app)).not.toContain('mainSaleAdd')
  await card(app, title).getByText('13900000101').waitFor()
  // The `<b` has to appear as text, not be read as the start of a tag, and the line break may show
  // as any white space.
  await visit(app, title, '134.25', '3室2厅', /离地铁<b口500米\s*客厅看江/, '南北通透，随时看房。')

  await edit(app, title, shown)
  await fill(app, { 总价: '179' })
  // An exact comparison, so an edit that disturbs any other field fails. The unit price has to
  // follow the new total: 179 × 10,000 / 89.5 = 20,000.
  expect(await send(app, 'sale')).toEqual({ ...published, zj: 179, dj: 20000, updated_at: expect.any(String) })
  await card(app, title).getByText('179').waitFor()

  await operate(app, title, '操作', '删除')
  await app.sees(`是否确定删除${title}数据？`)
  await app.answer('确定')
  // The card leaves the list before the portal is read, so the check below doesn't run ahead of
  // the deletion.
  await card(app, title).waitFor({ state: 'detached' })
  expect((await stored(app, 'sale')).map(({ id }) => id)).not.toContain(published.id)
})

test('a buyer reads the price of a plot by the 亩, as its broker typed it', async ({
  app: broker,
  otherPhone: buyer,
}) => {
  const { id, title } = (await stored(broker, 'sale')).find(({ cate_type }) => cate_type === 'sale_tudi')!
  await broker.open('/main/sale/list', { as: 'agent' })
  await search(broker, title)
  await operate(broker, title, '操作', '修改')
  // The figures test rounding as well: 53,736 shows as 5.37万, and 2.5 × 53,736 = 134,340 shows as
  // 13.43万.
  await fill(broker, { 面积: '2.5', 单价: '53736' })
  await submit(broker)
  await broker.sees('提交成功')

  await buyer.open('/sale/shangye/tdlist', { as: 'memberWithoutVip' })
  await buyer.screen.getByPlaceholder('请输入土地名称或关键词').fill(title)
  await buyer.tap('搜索')
  await card(buyer, '2.5亩').getByText('5.37万元/亩').tap()
  await buyer.page.waitForURL(`**/sale/detail?id=${id}`)
  for (const text of ['13.43万', '2.5亩', '5.37万元/亩']) await buyer.sees(text)
  await buyer.tap('在线微聊')
  await buyer.screen.getByRole('log').getByText('2.5亩').waitFor()
})

/**
 * One kind of shop listing: `terms` are the fields particular to it, `facts` what the portal must
 * store, and `change` pairs an edit with its stored result. The first key of `terms` matters,
 * because it is the field that the form must report as missing.
 */
interface Road {
  kind: string
  terms: Record<string, string>
  facts: object
  onPage: string | RegExp
  change: [typed: Record<string, string>, kept: object]
}

// The transfer fee of 0 is deliberate input: it has to pass the check for empty fields and be
// stored as the number 0.
for (const { kind, terms, facts, onPage, change } of [
  {
    kind: '商铺出租',
    terms: { 起租期: '12', 免租期: '2' },
    facts: { flow_type: 'flow_type_chuzu', qzq: 12, mzq: 2 },
    onPage: '2个月',
    change: [{ 起租期: '24' }, { qzq: 24 }],
  },
  {
    kind: '生意转让',
    terms: { 转让费: '0', 剩余租期: '18' },
    facts: { flow_type: 'flow_type_zhuanrang', transfer_fee: 0, residue_rent_time: 18 },
    onPage: '转让费',
    change: [{ 剩余租期: '15' }, { residue_rent_time: 15 }],
  },
] satisfies Road[])
  test(`${kind} is published, shown and edited`, async ({ app }) => {
    await startPublishing(app, 'rent', kind)
    const title = `江畔路 临街旺铺 ${kind}`
    // Clear the community, because it is optional for shops.
    await pickCommunity(app, '小区名称', '滨江花园')
    // Clearing has to undo the choice completely, so `community_id` is expected to be 0 below. The
    // area and address are then filled in by hand.
    await app.tap('清空')
    await choose(app, '区域/商圈', '滨江区', '江畔新城')
    await choose(app, '经营状态', '经营中')
    await fill(app, { 地址: '江畔路18号', 建筑面积: '60', 面宽: '6', 层高: '4', 进深: '10', 租金: '8800' })
    await fill(app, { 房源标题: title, 房源描述: '正对小区大门。' })
    // Everything except `terms` is filled in by now, so the message can only concern the first of
    // those fields.
    await submit(app)
    await app.sees(`${Object.keys(terms)[0]}不能为空！`)
    await fill(app, terms)
    const shown = await shownValues(app)

    const published = await send(app, 'rent')
    const common = { cate_type: 'rent_shangpu', community_id: 0, zj: 8800, mj: 60, manage_state: '1' }
    expect(published).toMatchObject({ title, ...common, ...facts })
    await visit(app, title, '8800', onPage, '正对小区大门。')

    await edit(app, title, shown)
    await fill(app, change[0])
    expect(await send(app, 'rent')).toEqual({ ...published, ...change[1], updated_at: expect.any(String) })
  })

for (const path of ['sale', 'rent'] as const)
  test(`a listing of every kind (${path}) is saved again as it was`, async ({ app }) => {
    // One test opens, edits and saves a listing of each kind in turn, so it gets four minutes.
    test.setTimeout(240_000)
    const listings = await stored(app, path)
    // A later entry replaces an earlier one with the same key. As the listings come newest first,
    // the oldest of each kind is the one kept.
    const kinds = new Map(listings.map((listing) => [`${listing.cate_type} ${listing.flow_type}`, listing]))
    // Without a lower bound, a portal with few or no listings would let the loop pass having
    // checked little.
    expect(kinds.size).toBeGreaterThanOrEqual(path === 'sale' ? 7 : 10)

    for (const { tujis, ...listing } of kinds.values()) {
      await app.open(`/main/${path}/list`, { as: 'agent' })
      await search(app, listing.title)
      // Cards are found by contained text, first match first. Waiting until one is left makes sure
      // that the edit opens the listing meant.
      await expect.poll(() => app.screen.getByRole('article').count()).toBe(1)
      await operate(app, listing.title, '操作', '修改')
      await submit(app)
      await app.sees('提交成功')
      const saved = (await stored(app, path)).find(({ id }) => id === listing.id)
      expect(saved).toMatchObject({ ...listing, tujis, updated_at: expect.any(String) })
    }
  })
