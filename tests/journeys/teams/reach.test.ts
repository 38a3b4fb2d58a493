/*
 * Follows what users share to reach others: news, posts, sheets of listings, shared pages and
 * posters. Many steps pass through a review state, which decides whether an item opens, so the
 * tests try an item before and after the change. Buttons of some cards lie behind a swipe, which
 * `uncover` performs before they are tapped. Edits are checked by reading the data back or by
 * finding the changed card.
 */
import type { Locator } from 'playwright-core'
import type { App } from '../../support/app'
import { closeChoice, turnWheel } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, cardWith, confirmOn, field, lastQuery, lastRequest, posted } from '../../support/steps'

/**
 * Swipes a card to the left to reach its buttons. The card must be in view and at rest before it
 * is measured, because the swipe uses fixed screen coordinates: from x 330 to 60, at 30 pixels
 * below the card's top edge.
 */
async function uncover(app: App, card: Locator) {
  await card.scrollIntoViewIfNeeded()
  await app.still()
  const { y } = (await card.boundingBox())!
  await app.swipe([330, y + 30], [60, y + 30])
}

test('a news item opens only once it is reviewed', async ({ app }) => {
  await app.open('/main/companynews/list', { as: 'agency' })
  await app.tap('春节期间门店值班安排')
  await app.sees('数据尚未审核，不可跳转')
  await uncover(app, cardWith(app, '春节期间'))
  await confirmOn(app, cardWith(app, '春节期间'), /审核/, '确定把春节期间门店值班安排设置为已审吗?')
  await app.sees('设置成功！')
  await app.tap('春节期间门店值班安排')
  await app.at('shopNewsDetail')
})

test('an agency reviews its broker’s post, which opens without a reload', async ({ app }) => {
  await app.open('/main/adviser/list', { as: 'agency' })
  const post = cardWith(app, '带大家看看这套江景房')
  // The button is labelled with the current state and a tap switches to the other one. So "已审"
  // asks to make the post unreviewed, and "未审" further down asks for the reverse.
  await confirmOn(app, post, '已审', '确定要设置为未审状态吗？')
  await post.getByRole('button', { name: '未审' }).waitFor()
  expect(await post.getByRole('link').count()).toBe(0)
  // Searches the whole answer as text, so the post is found in whichever field it might appear.
  expect(JSON.stringify(await app.read('moment/list'))).not.toContain('带大家看看这套江景房')

  await confirmOn(app, post, '未审', '确定要设置为已审状态吗？')
  await post.getByRole('link').click()
  await app.at('aspectQuanDeail')
})

// `as const` keeps `link` as the literal `house` or `object`, which the type `Post` uses as a key.
for (const [as, text, label, link] of [
  ['company', '本周到访有礼', '关联楼盘', 'house'],
  ['agency', '业主诚心出售', '关联房源', 'object'],
] as const)
  test(`an ${as} corrects a post of its own people, and its link stays`, async ({ app }) => {
    type Post = { content: string } & Record<typeof link, { title: string }>
    // Finds the post by its original text. That still works after the edit, since the edit only
    // appends to this text.
    const read = async () =>
      (await app.read<Post[]>('admin/moment/list?p=100', as)).find((post) => post.content.includes(text))
    const before = await read()
    await app.open('/main/adviser/list', { as })
    await uncover(app, cardWith(app, text))
    await cardWith(app, text).getByRole('button', { name: /编辑/ }).click()
    // The form is filled in from loaded data. Typing before the link's title has appeared could be
    // overwritten or lose the link.
    await expect.poll(() => field(app, label).textContent()).toBe(before![link].title)
    await field(app, '内容').fill(`${text}，欢迎来电`)
    await app.tap('提交表单')
    await app.sees('提交成功')
    expect(await read()).toMatchObject({ content: `${text}，欢迎来电`, [link]: before![link] })
  })

test('a member posts, edits and deletes, but does not review', async ({ app }) => {
  await app.open('/main/adviser/list', { as: 'member' })
  await app.tap('新增动态')
  await field(app, '内容').fill('今天去看房了')
  await app.tap('提交表单')
  await app.at('mainAdviserList')
  await app.sees('已审')
  // The state is visible as text, but a member gets no button to change it.
  expect(await button(app, '已审').count()).toBe(0)

  await uncover(app, cardWith(app, '今天去看房了'))
  await button(app, /编辑/).click()
  await expect.poll(() => field(app, '内容').inputValue()).toBe('今天去看房了')
  await field(app, '内容').fill('今天看了三套房')
  await app.tap('提交表单')
  await app.at('mainAdviserList')
  await uncover(app, cardWith(app, '今天看了三套房'))
  await confirmOn(app, cardWith(app, '今天看了三套房'), /删除/, '是否确定删除数据？')
  // The list is empty again, so the deleted post was the member's only one and the edit did not
  // create a second.
  await app.sees('暂无相关数据')
})

test('a sheet is reviewed, renamed, and keeps its listings', async ({ app }) => {
  await app.open('/main/subject/list', { as: 'agent' })
  await app.tap('出售')
  await app.tap('上个月的急售房源')
  await app.sees('未审核数据不可访问')
  await app.answer('确定')
  // Uses only the part that the old and the new title share, so the locator would match before and
  // after the renaming.
  const sheet = cardWith(app, '急售房源')
  await sheet.getByRole('button', { name: '操作' }).click()
  await app.tap('审核')
  await app.sees('确定要把上个月的急售房源改成已审状态吗？')
  await app.answer('确定')
  await app.sees('更改成功！')

  await sheet.getByRole('button', { name: '操作' }).click()
  await app.tap('修改')
  await field(app, '分享标题').fill('本月的急售房源')
  await app.tap('提交表单')
  // Waits for the update to be sent before looking for the card with the new title. Its count of 2
  // listings must have survived.
  await posted(app, 'admin/subject-page/update')
  await cardWith(app, '本月的急售房源').getByText('房源数: 2').click()
  await app.at('saleSubject')
  await lastQuery(app, 'admin/subject-page/list').toMatchObject({ object_type: 'sales' })
})

test('the board of shared pages follows its filters, and refuses a span that ends before it begins', async ({
  app,
}) => {
  const RANK = 'admin/share/stat/rank'
  const now = new Date()
  await app.open('/main/share/list', { as: 'agent' })
  await app.tap('排行榜')
  await app.sees('出租房')
  // Compares only the names of the parameters, because the dates change from day to day.
  expect(Object.keys((await app.requests(RANK))[0]!.query).sort()).toEqual(['begin_time', 'end_time', 'limit', 'unit'])
  await app.tap('月')
  await lastQuery(app, RANK).toMatchObject({ unit: 'month', end_time: expect.stringMatching(/^\d{4}-\d\d$/) })
  // Takes the month from the app's own request, so the test need not repeat how the app formats
  // it.
  const thisMonth = (await lastRequest(app, RANK)).query.end_time

  await button(app, /^开始时间/).click()
  // With the unit set to month there is a column for the year and one for the month, and none for
  // the day.
  await expect(app.screen.locator('.van-picker-column')).toHaveCount(2)
  await turnWheel(app, 0, `${now.getFullYear()}年`)
  await turnWheel(app, 1, `${now.getMonth() + 1}月`)
  await closeChoice(app)
  // Begin and end may be the same month; only an earlier end is refused.
  await lastQuery(app, RANK).toMatchObject({ begin_time: thisMonth, end_time: thisMonth })
  const { length } = await app.requests(RANK)

  await button(app, /^结束时间/).click()
  // Only the year is turned. If the span begins in 2024-05, the end becomes 2022-05, which must
  // show the message and leave the number of requests as it was.
  await turnWheel(app, 0, `${now.getFullYear() - 2}年`)
  await closeChoice(app)
  await app.sees('结束时间不可小于开始时间')
  expect(await app.requests(RANK)).toHaveLength(length)

  await app.screen.getByRole('textbox').fill('1')
  await app.screen.getByRole('textbox').blur()
  await expect.poll(() => app.screen.getByRole('link').count()).toBe(1)
  await app.screen.getByRole('link').click()
  // The page ranked first may be a sale or a rental, so both are accepted.
  await expect.poll(() => app.screen.getAttribute('data-page')).toMatch(/^(sale|rent)Detail$/)
})

test('the assistant pages and searches a broker’s listings, and makes the poster of one', async ({ app }) => {
  await app.open('/main/assistant', { as: 'agent' })
  await app.tap('我的二手房')
  const rows = app.screen.getByRole('dialog', { name: '请选择' }).locator('.row')
  // Row 9 is the tenth and thus the last of the first page, as `p` is 10. Bringing it into view
  // makes the list request page 2.
  await rows.nth(9).scrollIntoViewIfNeeded()
  await lastQuery(app, 'sale/list').toEqual({ user_id: '11', p: '10', page: '2' })
  await app.screen.getByPlaceholder('请输入文本').fill('没有这样的房源')
  await app.tap('搜索')
  await app.sees('暂无数据')
  await app.tap('关闭')

  await app.tap('出租收藏')
  await lastQuery(app, 'admin/bookmark/list').toEqual({ type: 'rents', p: '10', page: '1' })
  await rows.first().click()
  // A trial click checks that the picture is visible, at rest and not covered, without tapping it.
  await app.screen.getByRole('img', { name: '海报' }).click({ trial: true })
  await lastQuery(app, 'qrcode').toEqual({ path: 'rent/detail?id=31&share_from=11' })
})

test('an adviser’s poster shows the project’s pictures', async ({ app }) => {
  await app.open('/main/assistant', { as: 'adviser' })
  await app.tap('入驻楼盘')
  expect(await app.text('收藏分享').count()).toBe(0)
  await app.tap('春风里')
  await app.screen.getByRole('img', { name: '海报' }).waitFor()
  await lastQuery(app, 'push/resources/inner').toMatchObject({ inner_object_id: '1' })
})
