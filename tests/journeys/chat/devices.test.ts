/*
 * Checks that a chat account stays consistent over several devices, logins and slow requests. Two
 * phones share one account and take the connection from each other, while `chatOf` plays the
 * friends who send, recall or delete. The other tests repeat a login or an unblocking and expect
 * the same result as from a single one.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { chatOf, cutLines, expectBadge, friend, input, message, openChat, textTo } from './steps'

const KICKED = '您的账号已在其他设备登录'

test('an account chats on one device at a time, and a recall that one of them has seen reaches the other', async ({
  app,
  otherPhone,
}) => {
  const agent = chatOf(app, 11)
  await openChat(app, 'user_11')
  await agent('send', textTo('user_1', '说错了'))
  await message(app, '说错了').waitFor()
  // The first phone is cut off before the recall, so it can learn of it only when it connects
  // again.
  const mend = await cutLines(app)

  await openChat(otherPhone, 'user_11')
  // `textTo` uses the text as `idClient`, so the text also identifies the message to recall.
  await agent('recall', { msg: { idClient: '说错了' } })
  await otherPhone.sees('对方撤回了一条消息')
  await mend()
  await app.sees('对方撤回了一条消息')
  expect(await message(app, '说错了').count()).toBe(0)

  // The first phone's return has pushed the second one out. Reconnecting there reverses the roles.
  await otherPhone.sees(KICKED)
  await otherPhone.tap('重新连接')
  await otherPhone.misses(KICKED)
  await app.sees(KICKED)

  await app.open(`/sale/detail?id=${cases.sale.fractionalPrice}`, { as: 'member' })
  await otherPhone.sees(KICKED)
  await otherPhone.tap('重新连接')
  await otherPhone.misses(KICKED)
  await app.tap('在线微聊')
  await app.sees(KICKED)
  await app.tap('重新连接')
  await app.at('imDetail')
})

test('an outdated notice does not remove a friend, and a chat continues after its token has expired', async ({
  app,
}) => {
  const agent = chatOf(app, 11)
  // The deletion is older than the new friendship and must be ignored, while the one by user 14
  // below still counts.
  await agent('delete-friend', { account: 'user_1' })
  await agent('add-friend', { account: 'user_1' })
  await agent('send', textTo('user_1', '又是好友了'))
  await chatOf(app, 14)('delete-friend', { account: 'user_1' })

  await app.open('/im/list', { as: 'member' })
  // The same notices must give the same result at the next login.
  for (const login of ['first', 'second']) {
    await app.sees('又是好友了')
    await expectBadge(app, 2)
    expect(await friend(app, '陈静').count(), login).toBe(0)
    await app.page.reload()
  }

  await app.tap('又是好友了')
  await message(app, '又是好友了').waitFor()
  await input(app).fill('还在')
  await app.page.goBack()
  await app.at('imList')
  await app.tap('又是好友了')
  expect(await input(app).inputValue()).toBe('还在')

  await app.control('hang-up', { renew: true })
  await app.sees('连接已断开')
  // Only when the notice is gone is the chat connected again, and the message can be sent.
  await app.misses('连接已断开')
  await app.tap('发送')
  await message(app, '还在').getByLabel('发送中').waitFor({ state: 'detached' })
  expect(await message(app, '还在').getByLabel('未发送').count()).toBe(0)
})

test('a friend who is unblocked twice over a slow connection stays unblocked', async ({ app }) => {
  const unblock = async () => {
    await app.tap('黑名单列表')
    await friend(app, '低息装修贷').click()
    await app.page.locator('.van-action-sheet').getByText('撤销黑名单').click()
    await app.answer('确定')
    await app.sees('提交中...')
  }
  await app.open('/im/list', { as: 'member' })
  const release = await app.hold({ path: '/chat/unblock' })
  await unblock()
  await app.page.goBack()
  await app.at('indexIndex')
  await app.tap('消息')
  await app.at('imList')
  // The first request is still held, so both are under way when `release` lets them through.
  await unblock()
  await release()
  await app.misses('提交中...')
  await app.tap('好友列表')
  await friend(app, '低息装修贷').waitFor()
})
