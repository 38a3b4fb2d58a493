import { benchTest as test, expect } from '../../support/journey'
import { lastQuery } from '../../support/steps'

const OFFICE = '/bench/kit/office'
const LIST = 'sale/list'
const MARK = 'bookmark/toggle'

test("a tab's part of the query replaces the former tab's, and outlasts paging and reloads", async ({ app }) => {
  await app.open(OFFICE, { as: 'member' })
  await app.tap('二室(7)')
  await lastQuery(app, LIST).toEqual({ shi: '2', page: '1' })
  await app.tap('下一页')
  await lastQuery(app, LIST).toEqual({ shi: '2', page: '2' })
  await app.tap('更多')
  await app.tap('收下')
  await app.sees('已收藏')
  await lastQuery(app, LIST).toEqual({ shi: '2', page: '1' })
  await app.tap('大宅')
  await lastQuery(app, LIST).toEqual({ mj: 'gt:140', page: '1' })
})

test('a double tap posts once, and a refusal is shown and reloads nothing', async ({ app }) => {
  await app.open(OFFICE, { as: 'member' })
  const release = await app.hold({ path: MARK, status: 200, code: 1, data: '不能收藏' })
  await app.named('收藏').evaluate((button: HTMLElement) => [button.click(), button.click()])
  await release()
  await app.sees('不能收藏')
  expect(await app.requests(MARK)).toHaveLength(1)
  expect(await app.requests(LIST)).toHaveLength(1)
})

test("a card's rows and swiped buttons keep their taps; the rest of it opens the record", async ({ app }) => {
  await app.open(OFFICE, { as: 'member' })
  const cards = app.screen.getByRole('article')
  await cards.first().getByText('所在小区').tap()
  await app.at('saleXiaoquList')
  await app.tap('返回')
  await app.still()

  const { y, height } = (await cards.nth(1).boundingBox())!
  await app.swipe([320, y + height / 2], [100, y + height / 2])
  await app.tap(/取消\s关注/)
  await app.sees('已收藏')

  await cards.first().getByText('售价').tap()
  await app.at('saleDetail')
})
