/*
 * Checks the ranking page and the posters made from it. Changes of tab and region are followed
 * through the `rank/get` requests, and what is shared through the path sent with the `qrcode`
 * request. Poster tests measure the height of the finished picture, which grows with the rows or
 * pictures of the board. Most of them start with `open`, then `startPoster`, and the layout can
 * only be changed once a poster is there.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { lastQuery, shownQuery } from '../../support/steps'
import { chooseRegion } from './steps'

/**
 * Part of every expected height below, in the poster's own pixels. The exported picture has four
 * times as many: the board "ten" gives 135 + 200 + 310 = 645, which is 2580 in the file.
 */
const HEADER = 200

async function startPoster(app: App) {
  await app.tap('分享')
  await app.tap('生成海报')
}

async function chooseLayout(app: App, layout: string) {
  await app.tap('切换模式')
  await app.tap(layout)
}

const poster = (app: App) => app.screen.getByAltText('海报', { exact: true })

/** An expectation for the poster's height in its own pixels. */
const posterHeight = (app: App) =>
  expect.poll(() => poster(app).evaluate(({ naturalHeight }: HTMLImageElement) => naturalHeight / 4))

/**
 * At '0' the setting keeps a question about the sharer from coming between the share button and
 * its sheet.
 */
const open = (app: App, id: number, as?: string) =>
  app.open(`/com/ranking?id=${id}`, { as, settings: { 'control_m.control_m_share_tips': '0' } })

test('a ranking can be changed by tab and region, is kept after a failure, and has its own QR code', async ({
  app,
}) => {
  await open(app, cases.ranking.hot)
  await app.tap('人气榜')
  await chooseRegion(app, '全城', '滨江区')
  await app.settled()
  await app.tap('热评榜')
  await app.settled()
  // The region outlives the change of tab, while the second board is requested by its key instead
  // of an id. Settling after each step keeps the three requests in this order.
  expect((await app.requests('rank/get')).map(({ query }) => query)).toEqual([
    { id: '1' },
    { id: '1', region: 'lk:1' },
    { key: 'comment_rank', region: 'lk:1' },
  ])

  await app.fault({ path: 'rank/get', times: 1, status: 400, body: { status: 'error', data: '榜单维护中' } })
  // This change is refused, so the poster below must still carry region 1 and the board shown
  // before.
  await chooseRegion(app, '滨江区', '城中区')
  await app.sees('请求失败榜单维护中')
  await app.answer('确定')

  await startPoster(app)
  // The final `&` ends the region's value, so that 1 does not also match a number such as 12.
  const shared = `id=${cases.ranking.comments}&region=1&`
  await lastQuery(app, 'qrcode').toMatchObject({ path: expect.stringContaining(shared) })

  await app.open(`/com/ranking?${shared}`)
  await lastQuery(app, 'rank/get').toEqual({ id: String(cases.ranking.comments), region: 'lk:1' })
  await chooseRegion(app, '滨江区', '全城')
  // The whole city is expressed by leaving the region out, not by an empty value.
  await lastQuery(app, 'rank/get').toEqual({ id: String(cases.ranking.comments) })
})

test("a shared ranking shows its sharer and hands them on; an editor's board has no tabs", async ({ app }) => {
  await app.open(`/com/ranking?id=${cases.ranking.ten}&share_from=${accounts.agent.id}`)
  await app.screen.getByRole('group', { name: '分享人' }).waitFor()
  await app.sees('最后更新于：')
  // `or` joins both locators, so a count of zero means neither tabs nor a region button.
  expect(await app.screen.getByRole('tab').or(app.text('全城')).count()).toBe(0)
  await app.screen.getByRole('link').nth(1).click()
  await app.at('housesDetail')
  await expect.poll(() => shownQuery(app).share_from).toBe(String(accounts.agent.id))
})

for (const [board, rows] of [
  ['ten', 310],
  ['three', 270],
  ['two', 180],
  ['empty', 0],
] as const)
  test(`the list poster of the board "${board}" is as high as its rows`, async ({ app }) => {
    await open(app, cases.ranking[board])
    await startPoster(app)
    await posterHeight(app).toBe(135 + HEADER + rows)
  })

test('the single poster draws the chosen project, and falls back where a board lacks it', async ({ app }) => {
  await open(app, cases.ranking.hot, 'agent')
  await app.fault({ path: 'share/log/create', times: 1, status: 400, body: { status: 'error', data: '分享不可用' } })
  await startPoster(app)
  await app.sees('海报生成失败,分享不可用')

  await startPoster(app)
  await chooseLayout(app, '单楼盘模式')
  const choice = (place: number) => app.screen.getByRole('radio', { name: `图片${place}`, exact: true })
  await choice(4).waitFor()
  const first = await poster(app).getAttribute('src')
  await choice(4).click()
  await expect.poll(() => poster(app).getAttribute('src')).not.toBe(first)
  expect(await app.requests('qrcode')).toHaveLength(2)

  // The real answer is kept as a frame, so the boards made below differ from it in their `object`
  // list alone.
  const { data, ...answer } = await app.ask<object>(`rank/get?id=${cases.ranking.comments}`)
  async function posterOf(board: string, object: object[]) {
    // The open poster has to go before a tab can be tapped, and the fault must be set before that
    // tap, which uses it up.
    await app.screen.getByRole('dialog', { name: '海报', exact: true }).getByLabel('关闭').click()
    await app.fault({ path: 'rank/get', times: 1, body: { ...answer, data: { ...data, object } } })
    await app.tap(board)
    await app.settled()
    await startPoster(app)
  }
  await posterOf('热评榜', [{ id: 1, title: '没有图片的楼盘' }])
  // The fourth picture was chosen before, but this board has a single project, so the choice falls
  // back to the first. Its height is 260 + 200 + 30 + 20 = 510.
  await posterHeight(app).toBe(260 + HEADER + 30 + 20)
  expect(await choice(1).getAttribute('aria-checked')).toBe('true')
  await posterOf('关注榜', [])
  // With nothing to choose, the height is that of an empty list poster: 335.
  await posterHeight(app).toBe(135 + HEADER)
})

test('a sample row opens the record of its number', async ({ app }) => {
  await app.open('/com/ranking/community')
  await app.tap('第2名')
  await app.at('saleXiaoquDetail')
  await expect.poll(() => shownQuery(app)).toEqual({ id: '2' })
})
