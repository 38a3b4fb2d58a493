/*
 * Follows texts from the places where they are managed to the places where they are used: quick
 * replies into a chat, notices to the pages they link to, and subscriptions across the pages of a
 * column. Each test changes something on one page and then checks that another page, or the same
 * one after a return, shows the change.
 */
import { chatCases } from '../../../portal/office/chats'
import { expect, test } from '../../support/journey'
import { lastQuery, openPages } from '../../support/steps'
import { message } from './steps'

test('the chat sends an edited quick reply', async ({ app }) => {
  await app.open('/main/imtips/list', { as: 'member' })
  const field = app.screen.getByLabel('回复内容')
  await app.tap('您好,在的。')
  // The blanks at both ends must be dropped, and the ampersand must survive storage unescaped.
  await field.fill('  在的&马上来 ')
  await app.tap('保存')
  await app.at('mainImtipsList')
  await app.tap('在的&马上来')
  expect(await field.inputValue()).toBe('在的&马上来')
  // Saving a mere blank must not replace the earlier edit: one reply stays marked as edited, and
  // the chat below still offers its text.
  await field.fill(' ')
  await app.tap('保存')
  await app.answer('确定')
  await app.at('mainImtipsList')
  expect(await app.screen.locator('.edited').count()).toBe(1)

  // Loads the app afresh, so the reply must come from storage and not from memory.
  await app.page.goto(`${app.url}/im/detail?account=${chatCases.withoutSession}`)
  await app.tap('更多')
  await app.tap('快捷回复')
  await app.tap('在的&马上来')
  await message(app, '在的&马上来').waitFor()
})

test('the message centre folds long texts, opens links without a question, and marks messages as read', async ({
  app,
}) => {
  await app.open('/main/notice/notice', { as: 'agent' })
  const notice = (title: string) => app.screen.getByRole('article').filter({ hasText: title }).first()
  const comments = app.screen.getByRole('tab', { name: '评论消息' })

  const folded = (await notice('购房安全提醒').boundingBox())!.height
  await notice('购房安全提醒').getByText('全文').click()
  await notice('购房安全提醒').getByText('收起').waitFor()
  expect((await notice('购房安全提醒').boundingBox())!.height).toBeGreaterThan(folded)
  expect(await notice('系统维护通知').getByRole('button').count()).toBe(0)

  await notice('您关注的楼盘').getByRole('link').click()
  await app.at('housesDetail')
  // The link lies inside the notice, so one click could be handled twice. The page must be open
  // once, and no question may wait on return.
  expect((await openPages(app)).filter((name) => name === 'housesDetail')).toHaveLength(1)
  await app.page.goBack()
  await app.at('mainNoticeNotice')
  await app.misses('确认标记为已读?')

  await comments.getByText('2').click()
  await notice('新的点评').click()
  await app.answer('确定')
  await app.sees('修改成功')
  // The tab's number falls from 2 to 1 without a reload.
  await comments.getByText('1').waitFor()
  expect(await notice('新的点评').getByLabel('未读').count()).toBe(0)
  await app.sees('是否跳转至店铺评论管理？')
  await app.answer('确定')
  await app.at('mainCommentList')
})

test('a subscription is shown on all pages of its column, and an article opens the selected projects', async ({
  app,
}) => {
  await app.open('/main/subscribe/cate', { as: 'agent' })
  const weekly = app.screen.getByRole('link', { name: '楼市周报' })
  const own = app.screen.getByRole('region', { name: '已订阅的栏目' })

  // Two failures are set, but only one click is seen to fail before the next succeeds, so the page
  // must repeat a failed request itself.
  await app.fault({ path: 'bookmark/toggle', times: 2, status: 500 })
  await weekly.getByText('添加订阅').click()
  await app.sees('订阅失败')
  await weekly.getByText('添加订阅').click()
  await app.sees('订阅成功')
  await own.getByText('楼市周报').waitFor()

  await weekly.click()
  await app.tap('栏目详情')
  await app.at('mainSubscribeList')
  await app.tap('取消订阅')
  await app.sees('取消成功')
  await app.page.goBack()
  // The cancellation happened on another page, and this one must reflect it on return.
  await app.sees('您还没订阅任何栏目')
  await weekly.getByText('添加订阅').waitFor()

  await weekly.click()
  await app.screen.getByText('本月楼盘优选').click()
  await app.at('mainSubscribeBuild')
  await app.sees('春风里')
  await app.scroll()
  await lastQuery(app, 'build-collect/build-list').toMatchObject({ id: '1', page: '2' })
})
