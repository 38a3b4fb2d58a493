/*
 * Drives the agent's and member's listing pages from the outside: it taps cards, answers dialogs
 * and checks the texts and requests that follow. Most steps find a card by its title, so the tests
 * first look that title up in the stored listings by a fixed id. Server trouble is staged with
 * faults that cover a set number of requests, which makes the order of taps and faults part of
 * each such test. State carries over within a test, for example the promotions used up or the
 * shelf status just changed.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { field, lastQuery, shownQuery } from '../../support/steps'
import { card, operate, search, stored } from './steps'

/**
 * Opens the list as the agent and resolves to the title stored under the id. The lookup throws if
 * the agent has no such listing, so a changed fixture stops the test here.
 */
async function openList(app: App, path: 'sale' | 'rent', id: number) {
  await app.open(`/main/${path}/list`, { as: 'agent' })
  return (await stored(app, path)).find((listing) => listing.id === id)!.title
}

test('free promotions are counted down, and the list keeps its search', async ({ app }) => {
  const title = await openList(app, 'sale', cases.sale.fractionalPrice)
  await search(app, title)
  // Only the first promotion meets this fault. It answers with HTTP 200 but code 1, so the refusal
  // has to be recognised by the code.
  await app.fault({ path: 'admin/sale/top', times: 1, status: 200, code: 1, data: '系统繁忙' })
  // The number is what the dialog offers before each attempt. The refused one uses nothing up, so
  // 2 appears twice; two successes then lead to 1 and to 0, which the next tap reports.
  for (const [left, outcome] of [
    [2, '免费置顶失败!系统繁忙'],
    [2, '免费置顶成功!'],
    [1, '免费置顶成功!'],
  ] as const) {
    await operate(app, title, '置顶', '免费置顶')
    await app.sees(`您还有${left}次置顶，确定要置顶吗？`)
    await app.answer('确定')
    await app.sees(outcome)
  }
  await operate(app, title, '置顶', '免费置顶')
  await app.sees('您免费置顶次数不足，请使用付费置顶!')
  expect(await app.screen.getByRole('article').count()).toBe(1)

  await operate(app, title, '刷新', '免费刷新')
  await app.answer('确定')
  await card(app, title).getByText('刷新：刚刚').waitFor()
  await operate(app, title, '刷新', '预约刷新')
  await app.at('mainRefreshReserve')
  expect(shownQuery(app)).toEqual({ id: String(cases.sale.fractionalPrice), object_type: 'sales' })
})

test('a number of free promotions that failed to load is refetched at a tap, not treated as 0', async ({ app }) => {
  await app.fault({ path: 'resource/num', times: 3, status: 500 })
  const title = await openList(app, 'sale', cases.sale.fractionalPrice)
  // Loading the list uses two of the three failures. Waiting for both leaves the third for the tap
  // below, and the tap after that gets a real answer.
  await expect.poll(async () => (await app.requests('resource/num')).length).toBe(2)
  await operate(app, title, '置顶', '免费置顶')
  await expect.poll(async () => (await app.requests('resource/num')).length).toBe(3)
  await app.misses('您免费置顶次数不足，请使用付费置顶!')
  await operate(app, title, '置顶', '免费置顶')
  await app.sees('您还有2次置顶，确定要置顶吗？')
})

test('a listing that is off the shelf, let or unapproved does not open', async ({ app }) => {
  const title = await openList(app, 'rent', cases.rent.complete)
  await operate(app, title, '下架')
  await app.sees('确定 下架 当前房源？')
  await app.answer('确定')
  await card(app, title).getByText('已下架').tap()
  await app.sees('未上架房源暂不支持访问！')

  await operate(app, title, '上架')
  await app.answer('确定')
  await card(app, title).getByText('已上架').waitFor()
  await operate(app, title, '操作', '已租')
  await app.answer('确定')
  await app.sees('设置成功')
  await card(app, title).getByRole('link').tap()
  await app.sees('已成交房源暂不支持访问！')

  await card(app, await openList(app, 'sale', cases.sale.offShelf))
    .getByRole('link')
    .tap()
  await app.sees('未审核房源暂不支持访问！')
})

test('a member without commercial rights goes straight to the form for homes', async ({ app }) => {
  await app.open('/main/rent/list?entrust_id=12', { as: 'member' })
  await app.sees('暂无')
  expect((await app.requests('admin/rent/list'))[0]!.query).toMatchObject({ entrust_id: '12' })
  await app.tap('新增房源')
  await app.at('mainRentShow')
  expect(await field(app, '联系电话').inputValue()).toMatch(/^1\d{10}$/)
})

test('a slow list says that it is loading', async ({ app }) => {
  // The delay of a minute keeps the request pending while the loading status is looked for.
  await app.fault({ path: 'admin/sale/list', delay: 60_000 })
  await app.open('/main/sale/list', { as: 'agent' })
  await app.screen.getByRole('status', { name: '加载中' }).waitFor()
})

test('a filter in the address is neither sent nor marked', async ({ app }) => {
  await app.open('/main/sale/list?shi=3', { as: 'agent' })
  await app.screen.getByRole('button', { name: '户型', pressed: false }).waitFor()
  // The comparison is exact, so a `shi` sent along would fail it.
  await lastQuery(app, 'admin/sale/list').toEqual({ page: '1' })
})
