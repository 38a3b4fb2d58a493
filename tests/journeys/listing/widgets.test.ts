import { benchTest as test, expect } from '../../support/journey'
import { button, lastRequest } from '../../support/steps'

test('tiles explain their figure and open their tool; a button without a page tells its parent', async ({ app }) => {
  await app.open('/bench/detail/widgets')
  await app.tap('参考均价说明')
  await app.sees('价格仅供参考，以售楼处公示为准。')
  await app.tap('确定')
  await app.misses('价格说明')
  await app.tap('查看更多')
  await app.sees('已显示6条')
  await button(app, '房贷计算').click()
  await app.at('housesCalculateCalculate')
})

test('among the advisers the sharer stands first, and the chosen one is called', async ({ app }) => {
  await app.open('/bench/detail/widgets?share_from=42')
  await app.tap('电话咨询')
  const advisers = app.screen.getByRole('dialog', { name: '联系置业顾问' }).getByRole('listitem')
  await advisers.first().waitFor()
  expect((await advisers.allInnerTexts()).map((text) => text.slice(0, 2))).toEqual(['许磊', '周敏', '方圆'])
  await advisers.last().getByLabel('电话咨询').click()
  expect((await lastRequest(app, 'secret-no/get')).query).toEqual({
    object_type: 'houses',
    object_id: '1',
    user_id: '43',
  })
})

test('a form that orders is never posted directly; its button can ask for a login', async ({ app }) => {
  await app.open('/bench/detail/widgets', { settings: { 'control.post_form_type': '1' } })
  await app.tap('团购报名')
  await app.at('mainLoginLogin')

  await app.open('/bench/detail/widgets', { as: 'member' })
  for (let taps = 0; taps < 2; taps++) {
    await button(app, '团购报名').click()
    await app.screen.getByRole('form').waitFor()
    await app.tap('关闭')
    await app.screen.getByRole('form').waitFor({ state: 'detached' })
  }
  expect(await app.requests('order/create')).toEqual([])
})

test('a comment needs a login and ten characters, and comes back when it is refused', async ({ app }) => {
  const box = () => app.screen.getByPlaceholder('说点什么吧')
  await app.open('/bench/detail/comment')
  await app.sees('99+')
  await box().press('Enter')
  await app.sees('评论需要登录，是否立即登录?')

  await app.open('/bench/detail/comment', { as: 'member' })
  await box().fill('一二三四五六七八九')
  await app.tap('发送')
  await app.sees('最少需要输入10个字')

  await app.fault({ path: 'comment/create', code: 4000, data: { message: '评论太频繁' }, times: 1 })
  await box().fill('一二三四五六七八九十')
  await app.tap('发送')
  await app.sees('评论太频繁')
  await expect.poll(() => box().inputValue()).toBe('一二三四五六七八九十')

  await box().press('Enter')
  await expect.poll(() => app.requests('comment/create')).toHaveLength(2)
  expect(await box().inputValue()).toBe('')
})

test('a line chart shows a window of its categories, more of them in landscape, and hides a series', async ({
  app,
}) => {
  await app.open('/bench/detail/charts')
  const chart = app.screen.locator('#canvasLineA')
  const days = /^12-\d\d$/
  await expect.poll(() => chart.getByText(days).count()).toBe(5)
  await app.sees('￥10614')

  const line = chart.locator('path[stroke="#DD2222"][fill=none]')
  const drawn = await line.count()
  await app.still()
  await chart.getByText('浏览量').click({ force: true })
  await expect.poll(() => line.count()).toBeLessThan(drawn)

  await app.screen.getByRole('switch').click()
  const landscape = app.screen.getByRole('dialog', { name: '横屏图表' })
  await expect.poll(() => landscape.getByText(days).count()).toBe(12)
  await landscape.getByRole('switch').click()
  await expect.poll(() => chart.getByText(days).count()).toBe(6)
})
