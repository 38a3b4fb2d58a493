/*
 * Checks the posters drawn for articles, posts, the paper and the poster centre, mainly by their
 * size. draw taps the button, reads the finished picture and closes the dialog, so that it can be
 * followed by further steps on the same page. Since the portal's data is replaced before the page
 * opens, the number of lines and headlines is known and the expected height can be written as a
 * sum.
 */
import { accounts } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { lastQuery } from '../../support/steps'

/** Makes a poster. Resolves to its size in the poster's own pixels. */
async function draw(app: App, tap = '海报') {
  await app.settled()
  await app.tap(tap)
  const size = await app.screen.getByAltText('海报').evaluate(async (poster: HTMLImageElement) => {
    // Before decoding, the natural size may still be 0. The file has four pixels for each pixel of
    // the layout, so a width of 1380 is reported as 345.
    await poster.decode()
    return [poster.naturalWidth / 4, poster.naturalHeight / 4]
  })
  await app.screen.getByRole('dialog', { name: '海报', exact: true }).getByLabel('关闭').click()
  await app.still()
  return size
}

async function answerOnce(app: App, path: string, change: object) {
  const answer = await app.ask<object>(`${path}?id=1`)
  // One response is changed, with the other fields kept as the portal sent them.
  await app.fault({ path, times: 1, body: { ...answer, data: { ...answer.data, ...change } } })
}

test("an article's poster is as high as its lines; its share is logged once; a failure says why", async ({ app }) => {
  await answerOnce(app, 'news/get', { title: '长'.repeat(120), abstract: '', thumb: '', content: '<p>正文</p>' })
  await app.open('/news/detail?id=1')
  // The first round fails at the log and the second passes it and fails at the QR code, so each
  // message is seen once.
  for (const path of ['share/log/create', 'qrcode']) {
    await app.fault({ path, times: 1, status: 400, body: { status: 'error', data: `${path}不可用` } })
    await app.tap('海报')
    await app.sees(`海报生成失败,${path}不可用`)
    await app.misses('海报生成中...')
  }
  // The 120 characters take five lines of 26, which gives 200 + 130 + 20 = 350.
  expect(await draw(app)).toEqual([345, 200 + 26 * 5 + 20])
  // One entry is the failed attempt and one the successful attempt of the second round. The final
  // drawing adds none.
  expect(await app.requests('share/log/create')).toHaveLength(2)
})

test("a post's poster leaves out a picture that cannot be loaded", async ({ app }) => {
  await answerOnce(app, 'moment/get', { content: '一行', tujis: [{ thumb: '/pictures/missing/0.svg' }] })
  await app.open('/aspect/quan/detail?id=1')
  // One line of text gives 246. The missing picture adds no height and does not stop the drawing.
  expect(await draw(app)).toEqual([345, 200 + 26 + 20])
})

const [short, pictured] = [{ title: '短' }, { title: '短', thumb: '/pictures/news/1.svg' }]

// A plain headline adds 56 and one with a picture 88, so the second case is 435 high. Of four
// headlines three are drawn and 30 is added once, which gives 433.
for (const [data, height] of [
  [[], 235],
  [[short, pictured, short], 235 + 56 + 88 + 56],
  [[short, short, short, short], 235 + 56 * 3 + 30],
] as const)
  test(`the paper's poster grows with its headlines: ${data.length}`, async ({ app }) => {
    await app.fault({ path: 'news/push', body: { status: 'success', data } })
    await app.open('/news/paper', { as: 'member' })
    expect(await draw(app)).toEqual([300, height])
  })

test('the poster centre scales a background, refuses a narrow one, and leads to the shop', async ({ app }) => {
  await app.open('/poster/list', { as: 'agent' })
  await app.tap('一路向家')
  await app.sees('海报背景图最小宽度为375，该图片宽度为360,请联系管理员处理！')
  await app.answer('确定')

  await app.tap('节日')
  await lastQuery(app, 'server/poster/list').toEqual({ account_type: 'lk:agent', category: 'lk:2', page: '1' })
  await app.tap('设置')
  await app.screen.getByRole('switch', { name: '店铺二维码' }).click()
  await app.tap('关闭')
  await app.still()
  expect(await draw(app, '新年快乐')).toEqual([750, 1200 + 150])
  // The last QR code requested after the switch was tapped must lead to the shop of the agent who
  // is logged in.
  expect((await app.requests('qrcode')).at(-1)?.query.path).toContain(`shop/broker/detail?id=${accounts.agent.id}`)
  await app.tap('全部')
  await lastQuery(app, 'server/poster/list').toEqual({ account_type: 'lk:agent', page: '1' })
})
