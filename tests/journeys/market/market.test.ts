/*
 * Drives the loan and tax calculators, the price centre, the land pages, the presale certificates
 * and the download pages in a browser, as a user would. A test opens a page with `app.open`, in
 * some cases with changed settings or as a given account, acts on it, and then checks the text on
 * the screen, the queries that were sent or the calls made to the phone. Requests and redraws go
 * on in the background, so values that are read just once are read after a visible sign or a wait.
 * `pick` serves the tests that work a picker dialog.
 */
import { landCases } from '../../../portal/city/land'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, lastQuery, logInByCode, phoneAnswers, posted, sendForm } from '../../support/steps'
import { compose, paste } from '../../support/typing'
import { pickCommunity } from '../publishing/steps'

const asked = async (app: App, path: string) => (await app.requests(path)).length

/**
 * Opens the picker behind `row`, taps the steps in their order and confirms. It waits after each
 * tap, so that the next one meets a dialog that has come to rest. Without steps it confirms what
 * the dialog has preselected, which the certificate search uses to provoke a refusal.
 */
async function pick(app: App, row: RegExp, ...steps: string[]) {
  await button(app, row).click()
  await app.still()
  for (const step of steps) {
    await app.screen.getByRole('dialog').getByText(step, { exact: true }).click()
    await app.still()
  }
  await app.tap('确定')
  await app.still()
}

test('a loan is checked, worked out by both methods, and kept for another try', async ({ app }) => {
  await app.open('/house/calculate')
  await app.tap('开始计算')
  await app.sees('请输入房屋总价')
  // The refusal also moves the focus to the field that is missing.
  expect(await field(app, '房屋总价').evaluate((input) => input === document.activeElement)).toBe(true)
  await field(app, '房屋总价').fill('1.x')
  await app.sees('请输入正确的数字')
  // Full-width digits, as a Chinese keyboard can type them, become ASCII digits in the field
  // itself.
  await field(app, '房屋总价').fill('１００')
  expect(await field(app, '房屋总价').inputValue()).toBe('100')
  await app.tap('开始计算')
  // A price of 100 means 1,000,000 yuan. Less the down payment of 30%, 700,000 is borrowed over
  // 360 months at 4.9%, which gives 3715.09 a month.
  await app.sees('￥3715.09')
  await app.misses('税费计算')

  const ring = app.screen.locator('figure')
  // The ring must be drawn before it is measured, because `boundingBox` reads the layout once. The
  // tap goes 60 pixels to the right of the centre, onto the ring and not into its hole.
  await ring.locator('path[fill="#d22"]').waitFor()
  const { x, y, width, height } = (await ring.boundingBox())!
  await app.tapAt(x + width / 2 + 60, y + height / 2)
  await ring.getByText('700000').waitFor()
  await app.tap('等额本金')
  // With equal principal the interest is 700000 × 0.049 / 12 × 361 / 2 = 515929.17, so 1215929.17
  // is repaid in total. The comma separates groups of four digits, not three.
  await app.sees('121,5929.17')
  await app.misses('每月还款额固定')

  await app.tap('重新计算')
  expect(await field(app, '贷款总额').inputValue()).toBe('70.00')
  // A down payment of 20% leaves 80 of the price of 100, so the loan follows at once.
  await pick(app, /首付比例/, '2成')
  expect(await field(app, '贷款总额').inputValue()).toBe('80.00')

  await app.tap('公积金贷款')
  // The price typed for one kind of loan is not carried over to another.
  expect(await field(app, '房屋总价').inputValue()).toBe('')
  await app.sees('最新基准利率(3.1%)')
  await pick(app, /贷款年限/, '3年(36期)')
  await app.sees('最新基准利率(2.6%)')
  await pick(app, /贷款利率/, '15年10月24日基准利率')
  await app.sees('15年10月24日基准利率(2.75%)')

  await app.tap('组合贷款')
  await app.tap('开始计算')
  await app.sees('请输入公积金贷款')
})

test('only rates that the site has set are called the latest, and selected benchmark rates stay', async ({ app }) => {
  // An empty string and null both count as "not set". The commercial rate for shorter terms is
  // left out here, so it keeps its value and its label as the latest rate at 3 years.
  const settings = { 'other.rate_sy_five': '', 'other.rate_gjj_one': null, 'other.rate_gjj_five': null }
  await app.open('/house/calculate', { settings })
  await app.sees('15年10月24日基准利率(4.9%)')
  await pick(app, /贷款年限/, '3年(36期)')
  await app.sees('最新基准利率(4.6%)')

  // The choice of the benchmark survives a change of the term, but its figure does not: 4.9% for
  // 10 years becomes 4.75% for 3 years.
  await pick(app, /贷款年限/, '10年(120期)')
  await pick(app, /贷款利率/, '15年10月24日基准利率')
  await pick(app, /贷款年限/, '3年(36期)')
  await app.sees('15年10月24日基准利率(4.75%)')

  await app.tap('公积金贷款')
  await app.sees('15年10月24日基准利率(3.25%)')
  await button(app, /贷款利率/).click()
  // `count` does not wait, so the open list is awaited first. Otherwise a list that has not opened
  // yet would also contain no latest rate.
  await app.text('15年10月24日基准利率', { exact: true }).waitFor()
  expect(await app.text('最新基准利率').count()).toBe(0)
})

test('a corrected loan rate stays until the user clears it or selects another one', async ({ app }) => {
  // Holding the settings back lets the user correct the rate before the site's own rates arrive.
  const release = await app.hold({ path: '/system_setting.json' })
  await app.open('/house/calculate')
  const rate = app.screen.getByRole('spinbutton', { name: '百分比' })
  await field(app, '房屋总价').fill('100')
  // Backspace turns 4.9 into "4.", and the blur must leave that point alone. If it were tidied to
  // "4", the next key would make 41 instead of 4.1.
  await rate.press('End')
  await rate.press('Backspace')
  // The input loses the focus while the user looks at another app.
  await rate.evaluate((input) => input.dispatchEvent(new FocusEvent('blur')))
  await rate.press('1')
  await expect(rate).toHaveValue('4.1')
  await release()
  await app.sees('首付比例和利率随政策调整')
  // The new term changes the rate named in the row to 4.6%, while the typed 4.1 stays in the
  // field.
  await pick(app, /贷款年限/, '3年(36期)')
  await app.sees('最新基准利率(4.6%)')
  expect(await rate.inputValue()).toBe('4.1')

  // The trailing point of "4." is accepted: 700,000 over 36 months at 4% costs 20666.79 a month.
  // Back in the form, the field shows a plain 4.
  await rate.press('End')
  await rate.press('Backspace')
  await app.tap('开始计算')
  await app.sees('￥2,0666.79')
  await app.tap('重新计算')
  expect(await rate.inputValue()).toBe('4')

  await rate.fill('')
  // On iPhones, a tap on a button does not take the focus from the field.
  await button(app, '开始计算').dispatchEvent('click')
  await app.tap('重新计算')
  // A cleared field gives up the correction and takes the rate of the selected term again, 4.6 for
  // 3 years.
  await expect(rate).toHaveValue('4.6')
  await rate.selectText()
  // Composed and pasted text take different routes into an input. Both must turn full-width digits
  // into ASCII ones and the ideographic full stop into a decimal point.
  await compose(app, '４。１')
  await paste(app, '４。１')
  await expect(rate).toHaveValue('4.1')
  await pick(app, /贷款利率/, '15年10月24日基准利率')
  await expect(rate).toHaveValue('4.75')
  // The value goes from 4.75 to 4.751 and back. As it equals the selected rate again, it is no
  // correction, and the new term may replace it with 4.9.
  await rate.press('End')
  await rate.press('1')
  await rate.press('Backspace')
  await pick(app, /贷款年限/, '10年(120期)')
  await expect(rate).toHaveValue('4.9')
})

test('only a second-hand home taxed on its gain needs its former price', async ({ app }) => {
  await app.open('/house/calculate')
  await app.tap('税费计算')
  await app.tap('二手房')
  await field(app, '建筑面积').fill('100')
  await field(app, '房屋总价').fill('250')
  // Total, area and unit price are kept in step: 2,500,000 / 100 = 25000.00.
  expect(await field(app, '面积单价').inputValue()).toBe('25000.00')
  // Deleting the last digit must leave the total empty. It may not be filled again from the area
  // and the unit price while the user is still typing.
  await field(app, '房屋总价').fill('2')
  await field(app, '房屋总价').press('Backspace')
  expect(await field(app, '房屋总价').inputValue()).toBe('')
  await field(app, '面积单价').fill('20000')
  expect(await field(app, '房屋总价').inputValue()).toBe('200.00')
  await pick(app, /计算方式/, '差价')
  await app.tap('开始计算')
  await app.sees('请输入房屋原价')
  // A new home has no former price to ask for, although the way of calculating was set to the gain
  // on the other tab.
  await app.tap('新房')
  await app.tap('开始计算')
  await app.sees('￥60,080.00')

  await app.tap('重新计算')
  await app.tap('二手房')
  await field(app, '房屋总价').fill('250')
  await app.tap('新房')
  // On this tab a new area leaves the unit price alone. Dividing the total by it would give
  // 2,500,000 / 50 = 50000.
  await field(app, '建筑面积').fill('50')
  expect(await field(app, '面积单价').inputValue()).toBe('25000.00')
})

test("only the sale of the seller's only home, held for five years, is free of income tax", async ({ app }) => {
  await app.open('/house/calculate')
  await app.tap('税费计算')
  await app.tap('二手房')
  await field(app, '建筑面积').fill('100')
  await field(app, '面积单价').fill('20000')
  await app.sees('满5年唯一')
  await app.tap('开始计算')
  await app.sees('￥20,080.00')

  await app.tap('重新计算')
  // The price is 100 × 20000 = 2,000,000. The shorter ownership adds 1% of it, 20,000, to the
  // 20,080 from before.
  await pick(app, /购置年限/, '满2年')
  await app.tap('开始计算')
  await app.sees('￥40,080.00')
})

test('the price centre loads again only what depends on a tab or a region', async ({ app }) => {
  const counts = async () => [await asked(app, 'price/count'), await asked(app, 'map/list')]
  await app.open('/house/price')
  await app.sees('全市')
  const [averages = 0, rankings = 0] = await counts()

  await app.tap('临港新区')
  await lastQuery(app, 'price/count').toHaveProperty('region')
  await app.sees('未更新')
  await app.sees('暂无记录')
  // Exact counts show both halves: the averages were requested once more, and the rankings not at
  // all. The change of tab below does the reverse.
  await expect.poll(counts).toEqual([averages + 1, rankings])
  await app.tap('二手房')
  await app.sees('看看我的房子值多少钱')
  await app.misses('新房住宅成交')
  await expect.poll(counts).toEqual([averages + 1, rankings + 1])

  await app.tap('单盘')
  await app.sees('暂无数据')
  await app.tap('不限')
  const rows = app.screen.locator('.projects tbody tr')
  await expect.poll(() => rows.count()).toBeGreaterThan(0)
  await app.misses('暂无更多数据')
  // The first rows must all be there before they are counted. Rows that were still arriving would
  // otherwise pass for the result of scrolling.
  await app.settled()
  const atFirst = await rows.count()
  await app.scroll()
  await expect.poll(() => rows.count()).toBeGreaterThan(atFirst)

  const held = await rows.count()
  await app.tap('新房')
  // The message belonged to the region chosen earlier on this tab. It is gone because the region
  // was since reset to 不限 on the other tab.
  await app.misses('未更新')
  await app.tap('单盘')
  await expect.poll(() => rows.count()).toBeGreaterThan(held)
  await app.tap('新房')
  await app.tap('预售证')
  await app.at('housesCertificateList')
  await app.tap('返回')
  await app.at('housesPricePrice')
  expect(await app.screen.getByRole('tab', { selected: true }).innerText()).toBe('新房')
})

const thisYear = new Date().getFullYear()

for (const [choice, address, path, figures, make] of [
  ['region', '/house/price', 'price/count', /^环比上月-?[\d.]+%/, (app) => app.tap('滨江区')],
  ['tab', '/house/price', 'map/list', /^在售\d+(个楼盘|套房源)$/, (app) => app.tap('二手房')],
  [
    'month',
    '/house/certificate/rank',
    'houses/new/presale/stat-month',
    /共核发\d+个/,
    (app) => pick(app, /^月份/, `${thisYear - 1}年`),
  ],
] satisfies [change: string, address: string, path: string, figures: RegExp, make: (app: App) => Promise<void>][])
  test(`no heading stands over the figures of another ${choice}`, async ({ app }) => {
    await app.open(address)
    await app.sees(figures)
    // Nothing may be under way when the hold is set, so that its single use falls on the request
    // caused by the change.
    await app.settled()
    const release = await app.hold({ path, times: 1, status: 500 })
    await make(app)
    // The old figures must go while the new request is still pending. After the release it fails
    // with a 500, and the refresh then gets a real answer because the hold applied once.
    await app.misses(figures)
    await release()
    await app.tap('刷新')
    await app.sees(figures)
  })

test('a valuation stays through a change of tabs', async ({ app }) => {
  await app.open('/house/price?object_type=sales', { as: 'member' })
  await pickCommunity(app, '小区名称', '滨江花园')
  await sendForm(app, { 建筑面积: '90' })
  await app.sees('滨江花园估价')
  await app.tap('新房')
  await app.tap('二手房')
  await app.named('90㎡').waitFor()
  await app.tap('重估')
  await app.sees('开始评估')
})

test('a guest who wants the land data finds the popup open after logging in', async ({ app }) => {
  await app.open('/house/land', { settings: { 'control_page.land_type': 'total' } })
  await app.sees(/至今总计成交地块\d+宗/)
  await app.tap('订阅')
  await app.at('mainLoginLogin')
  await logInByCode(app, '13800000001')
  await app.at('housesLandList')
  // The popup is already open here: 订阅 was tapped before the login and is not tapped again.
  await app.tap('立即订阅')
  await app.sees('订阅成功！')
  await app.misses('一键订阅土地数据')
})

test('a pull-down drops the filters of the parcels, and their marks', async ({ app }) => {
  await app.open('/house/land?jieguo=liupai')
  await lastQuery(app, 'vendue/list').toMatchObject({ jieguo: 'eq:liupai' })
  await app.sees('起拍总价：')
  const mark = () => button(app, '交易状况').getAttribute('aria-pressed')
  await expect.poll(mark).toBe('true')
  await app.pullDown()
  // `toEqual` rather than `toMatchObject`, so that a filter left in the query would fail the test.
  await lastQuery(app, 'vendue/list').toEqual({ page: '1' })
  await expect.poll(mark).toBe('false')
})

test("a parcel's page has its panorama, and its neighbours", async ({ app }) => {
  await app.open(`/house/land/detail?id=${landCases.complete}`)
  // The `ne:` condition keeps the parcel out of its own list of neighbours.
  await lastQuery(app, 'vendue/list').toMatchObject({ p: '15', id: `ne:${landCases.complete}` })
  await app.tap('查看全景')
  await app.at('webviewWebview')
  await app.sees(/地块全景$/)
})

test('the land chart shows areas again after a change of region, and a tap shows the value', async ({ app }) => {
  await app.open('/house/land/chart')
  await app.tap('数量')
  await app.sees('成交数量')
  await app.tap('滨江区')
  await lastQuery(app, 'vendue/stat/list').toMatchObject({
    region: 'lk:1',
    yongtu: 'nl:',
    date: 'bt:2020-12-1,2021-11-1',
  })
  await app.misses('成交数量')
  // The chart is a canvas, whose labels are no text in the page. The value can be read only once a
  // tap has brought it up.
  await app.screen.locator('#canvasLineA').tap()
  await app.sees(/成交面积:\d+/)
})

test('certificates are searched, and subscribed to', async ({ app }) => {
  await app.open('/house/certificate?house_title=春风', { as: 'member' })
  await app.tap('请输入条件搜索')
  // No step is given, so the picker is merely confirmed, and the missing start time is reported.
  await pick(app, /结束时间/)
  await app.sees('请先选择开始时间')
  await app.tap('查询')
  await lastQuery(app, 'houses/new/list').toEqual({ category: 'yushouzheng', house_title: 'lk:春风', page: '1' })
  await app.sees('楼盘:春风')
  await app.tap('清除搜索')
  await lastQuery(app, 'houses/new/list').toEqual({ category: 'yushouzheng', page: '1' })
  await app.sees(/已获批项目\d{2,}个/)

  await app.tap('订阅')
  expect(await posted(app, 'bookmark/toggle')).toMatchObject({ type: 'subscribe_categories' })
  await app.sees('已订阅')
})

test("a month's brief is copied with its link, and a year without certificates is empty", async ({ app }) => {
  await app.open('/house/certificate/rank')
  await app.sees('共核发5个')
  await phoneAnswers(app, 'clipboard', 'write', null)
  await app.tap('复制')
  await app.sees('复制成功！')
  // In the JSON the line break appears as a backslash and an n. The closing quote proves that the
  // link ends the copied text.
  expect(JSON.stringify(await app.phoneCalls('clipboard', 'write'))).toContain(
    `套。\\n【链接】${app.url}/house/certificate/rank"`,
  )

  await app.open('/house/certificate/chart')
  const year = new Date().getFullYear()
  // The picker is moved in two taps, and the query must hold just the year tapped last.
  await pick(app, /^年份/, `${year - 2}年`, `${year - 4}年`)
  await lastQuery(app, 'houses/new/presale/chart-month').toEqual({ year: String(year - 4) })
  await app.sees('暂无数据')
  await app.sees('暂无记录')
})

test('a month that has begun since the page was opened can be selected', async ({ app }) => {
  await app.open('/house/certificate/rank')
  // The clock changes after the page has opened, so the picker must work out its years when it is
  // used. On 1 January the new year has begun with one month, hence 01.
  await app.ownPage.clock.install()
  await app.ownPage.clock.setSystemTime(new Date(thisYear + 1, 0, 1))
  await pick(app, /^月份/, `${thisYear + 1}年`)
  await app.sees(`月份：${thisYear + 1}-01`)
})

test('the downloads and the documents of a category do not end at the default number of rows', async ({ app }) => {
  await app.open('/house/material')
  // The size is sent explicitly, as a list without it would stop at the default number of rows.
  await lastQuery(app, 'house-material/list').toEqual({ category: 'ziliaoxiazai', p: '100' })
  await app.tap('购房资格')
  await lastQuery(app, 'house-material/list').toEqual({ category: '1', p: '100' })
})

test('a picture among the materials is saved only when the user agrees', async ({ app }) => {
  await app.open('/house/material')
  await app.tap('购房资格')
  await app.at('houseMaterialCategory')
  await app.tap('下载资料')
  await app.answer('取消')
  // After the refusal nothing may have been saved. The second attempt shows that refusing does not
  // block a later consent.
  expect(await app.phoneCalls('media', 'saveToAlbum')).toEqual([])
  await app.still()
  await app.tap('下载资料')
  await app.answer('确定')
  await app.sees('保存成功')
})
