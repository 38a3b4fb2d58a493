/*
 * Tests the pages for articles, the daily paper and videos, including what they do when an answer
 * fails, is late or belongs to a past day. Faults and holds are placed before the tap or page load
 * that meets them. Results are read from button states, posted bodies and recorded clipboard calls
 * as well as from visible text.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import { dayOf, inDays } from '../../../portal/core/dates'
import { expect, test } from '../../support/journey'
import { button, lastQuery, posted, setInBackground } from '../../support/steps'

const article = (id: number, more = '') => `/news/detail?id=${id}${more}`

test('a member can like, bookmark and comment, and a failure shows the reason and changes nothing', async ({ app }) => {
  await app.open(article(cases.news.aboutRenting), { as: 'memberWithoutVip' })
  // This one tap has to use up both failures, because the next tap must end in thanks.
  await app.fault({ path: 'like/create', times: 2, status: 500, body: { data: '服务器繁忙' } })
  await button(app, '点赞').click()
  await app.sees('服务器繁忙')
  expect(await button(app, '点赞').getAttribute('aria-pressed')).toBe('false')
  await app.loseAnswer('like/create')
  await button(app, '点赞').click()
  await app.sees('亲，感谢您的参与')

  await button(app, '收藏').click()
  await app.sees('收藏成功')
  await app.fault({ path: 'bookmark/toggle', times: 2, status: 500 })
  await button(app, '收藏').click()
  await app.sees('取消失败')
  // Cancelling failed, so the button must still show the bookmark as set.
  expect(await button(app, '收藏').getAttribute('aria-pressed')).toBe('true')

  const [box, content] = [app.screen.getByPlaceholder('发表评论'), '冬天换房确实划算，学到了。']
  await app.fault({ path: 'comment/create', times: 1, status: 400, body: { status: 'error', data: '评论过于频繁' } })
  await box.fill(content)
  await box.press('Enter')
  await app.sees('评论回复失败，评论过于频繁')
  // The refused comment stays in the box, so pressing Enter again is enough to resend it.
  await expect.poll(() => box.inputValue()).toBe(content)
  await box.press('Enter')
  await app.sees('你的评论将在审核通过后展示')
  expect(await posted(app, 'comment/create', 2)).toEqual({
    content,
    object_type: 'news',
    object_id: cases.news.aboutRenting,
  })
})

test('adverts follow the category, and recommendations the sharer', async ({ app }) => {
  await app.open(article(cases.news.aboutRenting, `&share_from=${accounts.agent.id}`))
  for (const text of ['品质租房', '房源推荐', '暂无相关资讯', '暂无评论回复']) await app.sees(text)
  // The homes offered are those of the person who shared the link, taken from share_from.
  await lastQuery(app, 'sale/list').toEqual({ user_id: String(accounts.agent.id) })

  await app.open(article(cases.news.aboutProjects, `&share_from=${accounts.adviser.id}`))
  for (const text of ['新房优选', '楼盘推荐', '评论回复(2)']) await app.sees(text)
  const related = app.screen.locator('section', { hasText: '查看更多资讯' }).getByRole('article')
  await expect.poll(() => related.count()).toBe(4)
  await button(app, '预约看房').first().click()
  await app.screen.getByRole('form').waitFor()
})

test('an article counts and shows more comments than a page of them', async ({ app }) => {
  await app.open(article(cases.news.richText))
  await app.sees('评论回复(12)')
  await expect.poll(() => app.screen.locator('.comment').count()).toBe(12)
})

test('the chat card of a project without a single price says that each room has its own', async ({ app }) => {
  const [house] = (await app.ask<object[]>('push/resources/inner/rev?object_type=news&object_id=5')).data
  // Reuses the real answer and changes just dj to 1, for which the card must show the text instead
  // of a price. It has to be in place before the article loads.
  await app.fault({ path: 'push/resources/inner/rev', body: { status: 'success', data: [{ ...house, dj: 1 }] } })
  await app.open(article(cases.news.aboutProjects), { as: 'member' })
  await app.tap('在线咨询')
  await app.at('imDetail')
  await app.sees('一房一价')
})

test('the paper copies four headlines under its own name, whatever the site calls it', async ({ app }) => {
  // Holds the headlines so that the first tap on copy comes too early: it must show a notice and
  // leave the clipboard untouched.
  const release = await app.hold({ path: 'news/push' })
  await app.open('/news/paper', { settings: { 'news_push.control_mobile_index_paper_text': '早报' } })
  await app.sees('早报')
  await app.tap('点击复制文字')
  await app.sees('数据加载中，请稍后...')
  expect(await app.phoneCalls('clipboard', 'write')).toEqual([])
  await release()
  await app.sees('澜江楼市月报')
  await app.tap('点击复制文字')
  // The copied title keeps 楼市报 although the setting says 早报, and the pattern demands exactly four
  // numbered lines after the date.
  await expect
    .poll(() => app.phoneCalls('clipboard', 'write'))
    .toEqual([[expect.stringMatching(/^#澜江房产\|楼市报# \n【\d{4}年\d\d月\d\d日】\n(?:[1-4]、.+\n){4}$/)]])
  await app.tap('海报')
  await app.sees('请先登录')
  // A guest is stopped at the login message before a QR code is requested.
  expect(await app.requests('qrcode')).toEqual([])
})

test('the paper is that of the new day when the user returns in the morning', async ({ app }) => {
  await app.open('/news/paper')
  await app.sees('澜江楼市月报')
  const tomorrow = inDays(1)
  // The clock changes while the app is in the background, so it is the return, without a reload,
  // that has to fetch the new day's paper.
  await setInBackground(app, true)
  await app.ownPage.clock.setSystemTime(tomorrow)
  await setInBackground(app, false)
  const [year, month, day] = dayOf(tomorrow).split('-')
  await app.sees(`${year}年${month}月${day}日`)
  expect((await app.requests('news/push')).at(-1)?.query.date).toBe(dayOf(tomorrow))
})

test('the sample list starts the topmost video once scrolling rests', async ({ app }) => {
  await app.open('/news/video')
  await app.sees('楼市看房团')
  // Scrolling by this much brings the second video to the top, and it must start without a tap.
  await app.scroll(250)
  await app.screen.locator('#video_2 video[controls]').waitFor()
})
