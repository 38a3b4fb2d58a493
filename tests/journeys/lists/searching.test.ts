/*
 * Tests the search box of the lists: what it sends, what it remembers and offers, and where it
 * leads. `search` types and submits a word, or cancels if the word is empty, and `asked` then
 * checks the single request that follows. Other steps work on the open overlay itself.
 */
import { expect, test } from '../../support/journey'
import { compose, paste } from '../../support/typing'
import { listPage, RENT_HOMES, SALE_HOMES } from './steps'

const homes = { cate_type: SALE_HOMES }

test('searches the list, remembers the words, and forgets them when asked to', async ({ app }) => {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.asked(homes)

  // Cancelling an empty box must not send anything, or the next `asked` would find two requests.
  await list.search('')
  await list.search(' 滨江 花园 ')
  // Blanks are removed inside the word as well as around it.
  await list.asked({ ...homes, search: '滨江花园' })
  for (const card of await list.cards().allTextContents()) expect(card).toContain('滨江花园')
  await list.search('没有这个小区')
  await list.asked({ ...homes, search: '没有这个小区' })
  await app.sees('暂无相关数据...')

  await list.input().click()
  await list.button('滨江花园').click()
  await list.asked({ ...homes, search: '滨江花园' })
  await list.search('')
  await list.asked(homes)

  await app.page.reload()
  await list.input().click()
  const history = app.screen.locator('section', { hasText: '搜索历史' })
  // The newest word comes first, and 滨江花园 is listed once although it was searched twice. The empty
  // text belongs to a button without a label.
  await expect.poll(() => history.getByRole('button').allInnerTexts()).toEqual(['', '滨江花园', '没有这个小区'])
  await app.tap('清除历史')
  await app.answer('确定')
  await app.misses('搜索历史')
  const suggestions = (await app.requests('push/resources')).filter(({ query }) =>
    query.space_uid?.includes('space_sr'),
  )
  // The suggestions are requested once, however often the box is opened.
  expect(suggestions).toHaveLength(1)
})

test('a keyword is searched while the keyboard is composing it, and a pasted one without blanks and marks', async ({
  app,
}) => {
  await app.open('/sale/list')
  const list = listPage(app, 'sale/list')
  await list.asked(homes)
  await list.input().click()
  await compose(app, '滨江')
  // The search is tapped while the text is still being composed, so the word must not depend on
  // the composition having ended.
  await list.button('搜索').click()
  await list.asked({ ...homes, search: '滨江' })

  await list.input().fill('')
  // The invisible marks and the blank have to go, but the full-width characters must not be
  // converted.
  await paste(app, '\u200B 面积：８９㎡\u200B')
  await list.button('搜索').click()
  await list.asked({ ...homes, search: '面积：８９㎡' })
})

test('offers suggestions and rankings, and searches another list in place of this one', async ({ app }) => {
  await app.open('/house/list')
  // The page shown is the list of new homes. The path is that of the list the search ends in, as
  // only `asked` uses it.
  const list = listPage(app, 'rent/list')
  await list.input().press('ArrowDown')
  await app.sees('热评楼盘榜')
  await app.screen.getByRole('button', { name: '春风里 新房' }).click()
  await app.at('housesDetail')
  await app.page.goBack()
  await app.at('housesList')

  await app.tap('当前')
  await app.page.getByRole('dialog').getByRole('button', { name: '出租', exact: true }).click()
  await app.sees('出租房')
  await list.search('整租')
  await app.at('rentList')
  await list.asked({ cate_type: RENT_HOMES, search: '整租' })
  expect(await list.input().inputValue()).toBe('整租')
  // One step back skips the list of new homes, because the rentals have taken its place in the
  // history.
  await app.page.goBack()
  await app.at('indexIndex')
})

test('the map button leads to the map of the market, and is missing without one and during a store review', async ({
  app,
}) => {
  await app.open('/rent/shangye/store')
  await app.tap('地图')
  await app.at('rentMapIndex')
  await app.open('/sale/school')
  await app.tap('地图')
  await app.at('saleMapSchool')

  const inReview = { settings: { 'android.android_checked': '1', 'ios.ios_checked': '1' } }
  for (const [address, options] of [['/shop/company'], ['/sale/list', inReview]] as const) {
    await app.open(address, options)
    // The search box shows that the bar is drawn, so the missing button is not merely late.
    await app.screen.getByRole('search').waitFor()
    expect(await app.screen.getByRole('button', { name: '地图' }).count()).toBe(0)
  }
})
