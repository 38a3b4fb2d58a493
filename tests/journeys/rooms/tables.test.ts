/*
 * Checks the pages that show a project's rooms by building and unit, from the site plan through
 * the table of rooms to a single room. The tests reach buildings by tab and rooms by number, and
 * compare what is drawn with the portal's data. Responses that fail or arrive late are staged,
 * because the table changes its content while requests are still under way.
 */
import { cases } from '../../../portal/city/cases'
import { SEATS } from '../../../portal/pictures/site-plan'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, lastQuery } from '../../support/steps'

const id = cases.house.complete
/**
 * Without `exact`, Playwright matches parts of names, so 6# could also find a longer one.
 */
const tab = (app: App, name: string) => app.screen.getByRole('tab', { name, exact: true })
/**
 * The pattern wants a non-digit after the number, so 110 would not match a link that starts with
 * 1101.
 */
const room = (app: App, number: number) => app.screen.getByRole('link', { name: new RegExp(`^${number}\\D`) })

test('a marker on the site plan opens the rooms of its building', async ({ app }) => {
  await app.open(`/house/build?id=${id}&config_marketing_control=1`)
  const marker = button(app, '2#')
  // The list of seats counts from 0, so building 2 takes entry 1. The offsets are compared exactly
  // with the position used for the drawn plan.
  expect(await marker.evaluate((box: HTMLElement) => [box.offsetLeft, box.offsetTop])).toEqual(SEATS[1])
  // Building 7 has no position on the site plan.
  expect(await app.screen.getByRole('article', { name: '7#', includeHidden: true }).count()).toBe(0)

  await app.tap('筛选')
  await app.screen.getByRole('checkbox', { name: '在售' }).click()
  await marker.waitFor({ state: 'detached' })
  await app.sees('1#户型')
  // The second click takes the filter off again, because the marker it removed is needed next.
  await app.screen.getByRole('checkbox', { name: '在售' }).click()

  await marker.click()
  await app.sees('2#户型')
  await app.screen.getByRole('article', { name: '2#' }).getByText('一房一价').click()
  await expect.poll(() => tab(app, '2#1单元').getAttribute('aria-selected')).toBe('true')
  await lastQuery(app, 'houses/build/units').toEqual({ id: `${id}`, unit: '1' })
  await room(app, 203).click()
  await app.sees('2#-1单元-203房')
  await app.sees('置业顾问')
  await app.tap('保护你的真实号码')
  await app.sees('联系置业顾问')
})

test('a tap on the pictures of a one-price or an online room shows them large', async ({ app }) => {
  // Inside this test `room` is the table of ids and hides the helper of the same name.
  const { room, selection } = cases
  for (const address of [
    `/house/room/detail?id=${room.sold}`,
    `/house/online/detail?id=${selection.open}&room_id=${room.withDeposit}`,
  ]) {
    await app.open(address)
    await button(app, '查看图片').first().click()
    await app.sees(/^1 ?\/ ?\d+$/)
  }
})

test('a tab never shows another building’s rooms', async ({ app }) => {
  await app.open(`/house/room?id=${id}&build_id=999`)
  await room(app, 1101).waitFor()
  await app.fault({ path: 'houses/room/status', times: 1, status: 500 })
  await tab(app, '6#').click()
  await app.screen.locator('.retry').waitFor()
  // After a failed request the previous building's rooms must be gone, not left standing under the
  // newly chosen tab.
  expect(await app.screen.getByRole('article').count()).toBe(0)

  // The response for building 5, with eleven floors, arrives after the one for building 6, with six.
  const release = await app.hold({ path: 'houses/room/status', times: 1 })
  await tab(app, '5#2单元').click()
  // The hold covers one request. Waiting until the one for 5# has been sent makes sure that it is
  // held, and not the one for 6#.
  await lastQuery(app, 'houses/room/status').toMatchObject({ unit: '2' })
  await tab(app, '6#').click()
  await room(app, 601).waitFor()
  await release()
  await app.settled()
  // Six floors must still be shown after the late answer; eleven would mean that it had replaced
  // the current tab's rooms.
  expect(await app.screen.getByRole('article').count()).toBe(6)
  await app.misses('加载中')

  const counted = await app.screen.locator('.legend b').allTextContents()
  const rooms = await app.screen.getByRole('article').getByRole('link').count()
  // The legend's counts must add up to the rooms drawn, so they can't include those of the late
  // answer.
  expect(counted.reduce((sum, count) => sum + Number(count), 0)).toBe(rooms)
})

test('a project without buildings asks for no rooms', async ({ app }) => {
  await app.open(`/house/room?id=${cases.house.plain}`)
  await app.sees('暂无房源')
  // An empty list of requests shows that the page stops before asking, not that it asked and got
  // nothing.
  expect(await app.requests('houses/room/status')).toEqual([])
})
