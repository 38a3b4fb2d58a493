/*
 * Checks that long lists, which render only part of their rows, neither jump nor lose their place.
 * Some tests replace the API's answers to get a list of known length or a shifted page, and others
 * use the sample data. Positions are compared through bounding boxes, either after each scroll
 * step with `travel` or before and after a visit to another page with `titleAndPlace`.
 */
import type { Locator } from '@playwright/test'
import type { SaleRecord } from '../../../src/api/records/listing'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'

/** Opens a list of 120 projects in one page. Their cards have different heights. */
async function openLongList(app: App) {
  const answer = await app.ask<object[]>('houses/list?p=20')
  // Repeats the 20 rows of a real answer, so 楼盘20 has the content of 楼盘0 under its own title.
  const data = Array.from({ length: 120 }, (_, row) => ({ ...answer.data[row % 20], title: `楼盘${row}` }))
  // The answer claims to be the last page, so scrolling to the end loads nothing more.
  await app.fault({ path: 'houses/list', body: { ...answer, data, meta: { current_page: 2, last_page: 2 } } })
  await app.open('/house/list')
  await app.sees('楼盘0')
}

/** Scrolls in steps. Resolves to the distances that the card in the middle has moved; null if there was none. */
const travel = (app: App, step: number, steps: number) =>
  app.screen.locator('.page-scroller').evaluate(
    async (scroller, way) => {
      const moves = []
      while (moves.length < way.steps) {
        const card = document.elementFromPoint(180, 400)?.closest('article')
        const before = card?.getBoundingClientRect().top ?? 0
        scroller.scrollBy(0, way.step)
        // Waits for two frames, so that the list can react to the scroll and draw its rows before
        // the card is measured again.
        for (const _ of ['scrolled', 'drawn']) await new Promise(requestAnimationFrame)
        // Rounds to 5 pixels to absorb small deviations. A card that goes from 500 to 201 counts
        // as 300.
        moves.push(card ? Math.round((before - card.getBoundingClientRect().top) / 5) * 5 : null)
      }
      // Equal moves collapse into one, so `[300]` means that every step moved its card by the same
      // distance and none met a gap.
      return [...new Set(moves)]
    },
    { step, steps },
  )

/** Leaves out the card's other texts, because some change with time, such as "31分钟前". */
const titleAndPlace = async (card: Locator) => [await card.getByRole('heading').textContent(), await card.boundingBox()]

test('rows skipped by fast scrolling appear without a jump, and rows in both directions are rendered ahead', async ({
  app,
}) => {
  await openLongList(app)
  await app.scroll(12_000)
  await app.misses('楼盘0')
  expect(await travel(app, -300, 12)).toEqual([-300])
  expect(await travel(app, 300, 4)).toEqual([300])

  const ready = await app.screen.getByRole('article').first().boundingBox()
  // The first rendered card lies over 1000 pixels above the screen although the list last moved
  // down.
  expect(ready!.y).toBeLessThan(-1000)
})

test('a long list keeps its scroll position after a card was opened, and its badge reloads it from the top', async ({
  app,
}) => {
  await openLongList(app)
  await app.scroll(6000)
  await app.misses('楼盘0')
  const card = app.screen.getByRole('article').nth(12)
  const before = await titleAndPlace(card)
  // A real click could scroll the card into view and change the very position under test.
  await card.getByRole('link').dispatchEvent('click')
  await app.at('housesDetail')
  await app.page.goBack()
  await app.at('housesList')
  await app.still()
  expect(await titleAndPlace(card)).toEqual(before)

  await app.tap('返回顶部')
  await app.sees('楼盘0')
  expect(await travel(app, 300, 3)).toEqual([300])
})

test('the visible cards stay in place when the user returns, also if other users have refreshed listings', async ({
  app,
}) => {
  await app.open('/sale/list', { as: 'member' })
  // Goes to the end first, so that more rows are loaded, and then back to a place in between.
  for (const top of [1e9, 2500]) {
    await app.settled()
    await app.scroll(top)
  }
  const card = app.screen.getByRole('article').nth(12)
  const before = await titleAndPlace(card)
  await card.getByRole('link').dispatchEvent('click')
  await app.at('saleDetail')
  await app.tap('举报房源')
  await app.page.getByPlaceholder('请输入理由').fill('电话打不通')
  await app.tap('提交表单')
  await app.sees('提交成功')

  const homes = await app.read<{ id: number }[]>('admin/sale/list', 'agent')
  // Refreshes three listings as an agent, so that the order of the rows can change while the
  // member is away.
  for (const { id } of homes.slice(3, 6)) await app.post('admin/sale/refresh', { id }, 'agent')
  const requestsBefore = (await app.requests('sale/list')).length
  await app.page.goBack()
  await app.at('saleList')
  // Waits for the reload after the return; otherwise the old rows would be compared with
  // themselves.
  await expect.poll(async () => (await app.requests('sale/list')).length).toBeGreaterThan(requestsBefore)
  await app.settled()
  expect(await titleAndPlace(card)).toEqual(before)
})

test('a listing that moves to the next page is not repeated, also if it was viewed meanwhile', async ({ app }) => {
  const [first, second] = await Promise.all([1, 2].map((page) => app.ask<SaleRecord[]>(`sale/list?page=${page}`)))
  // The changed click count makes the two copies differ, so comparing whole records would not
  // reveal the repetition.
  const moved = { ...first!.data.at(-1)!, clicks: 999 }
  const data = [moved, ...second!.data.slice(0, -1)]
  await app.fault({ path: 'sale/list', query: { page: 1 }, body: first })
  await app.fault({ path: 'sale/list', query: { page: 2 }, body: { ...second, data } })
  await app.open('/sale/list')
  const cards = app.screen.getByRole('article')
  await expect(cards).toHaveCount(10)
  await app.scroll()
  // Two pages of 10 rows share one listing, which leaves 19 cards.
  await expect(cards).toHaveCount(19)
})
