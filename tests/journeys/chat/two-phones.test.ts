/*
 * Plays chats between a member's phone and a broker's against one backend, and checks on either
 * phone what the other has caused. Badge numbers, message lists and failure marks carry the state
 * from step to step, so the steps of a test depend on their order. Faults are set just before the
 * action they hit. Later tests cover a cut connection, a removed friend and a forced logout.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import { expect, test } from '../../support/journey'
import { chooseFiles, picture } from '../../support/media'
import { logInByCode, openPages } from '../../support/steps'
import { cutLines, expectBadge, friend, log, message, openChat, recall, write } from './steps'

test('a buyer and a broker chat: card, text, picture, recall, block', async ({ app: buyer, otherPhone: broker }) => {
  const sale = await buyer.read<{ title: string }>(`sale/get?id=${cases.sale.fractionalPrice}`)
  await broker.open('/house/list', { as: 'agent' })
  // Baseline for the later counts: the card makes it 4, the text 5 and the picture 6.
  await expectBadge(broker, 3)

  await buyer.open(`/sale/detail?id=${cases.sale.fractionalPrice}`, { as: 'memberWithoutVip' })
  await buyer.tap('在线微聊')
  await message(buyer, sale.title).waitFor()
  await expectBadge(broker, 4)
  // The tags must reach the broker as literal text, while the bracketed code must become an image
  // with that alt text.
  await write(buyer, '<b>还在吗</b>[大笑]')
  await expectBadge(broker, 5)
  await buyer.tap('更多')
  await chooseFiles(buyer, buyer.named('相册'), await picture(buyer, 'room.png', 500, 300))
  await expectBadge(broker, 6)

  // Returning from the card's page must not send a second card.
  await log(buyer).getByRole('link').click()
  await buyer.at('saleDetail')
  await buyer.page.goBack()
  await buyer.at('imDetail')

  await broker.tap('消息')
  await friend(broker, '孙浩然').getByText('[图片]').click()
  await message(broker, '<b>还在吗</b>').getByAltText('[大笑]').waitFor()
  await broker.still()
  // The 500 by 300 picture is scaled by 0.4 on both sides, which gives 200 by 120.
  expect(await log(broker).getByAltText('图片').boundingBox()).toMatchObject({ width: 200, height: 120 })
  await write(broker, '发错了')
  await message(buyer, '发错了').waitFor()
  await recall(broker, '发错了')
  await broker.sees('你撤回了一条消息')
  await buyer.sees('对方撤回了一条消息')
  for (const phone of [buyer, broker]) {
    // The recalled text is gone from both phones, and a single card proves that coming back to the
    // chat did not send another.
    expect([await message(phone, '发错了').count(), await message(phone, sale.title).count()]).toEqual([0, 1])
  }

  await broker.tap('好友信息')
  await broker.tap('加入黑名单')
  await broker.answer('确定')
  await broker.sees('添加黑名单成功!')
  expect(await openPages(broker)).not.toContain('imDetail')
  // The count is 6 less the buyer's card, text and picture.
  await expectBadge(broker, 3)
  await write(buyer, '人呢')
  await buyer.sees('你已被对方拉黑，对方无法接收该消息')
  await message(buyer, '人呢').getByLabel('未发送').click()
  await buyer.sees('您已被对方拉黑，该消息对方无法接收')

  // The fault applies once, so the first pass of the loop fails with this message and the second
  // empties the blacklist.
  await broker.fault({ path: '/chat/unblock', times: 1, message: '操作太频繁' })
  await broker.tap('黑名单列表')
  for (const outcome of ['操作太频繁', '暂无聊天好友']) {
    await friend(broker, '孙浩然').click()
    await broker.page.locator('.van-action-sheet').getByText('撤销黑名单').click()
    await broker.answer('确定')
    await broker.sees(outcome)
  }
  await broker.tap('好友列表')
  await write(buyer, '在吗')
  await friend(broker, '孙浩然').getByText('在吗').waitFor()
  // Goes from 3 to 4: the message written while blocked is not counted.
  await expectBadge(broker, 4)
})

test('a lost connection comes back by itself, with no message lost or doubled', async ({ app, otherPhone: broker }) => {
  await openChat(app, 'user_11')
  await openChat(broker, 'user_1', { as: 'agent' })
  await write(broker, '第一条')
  await write(broker, '说错了')
  await message(app, '说错了').waitFor()

  const mend = await cutLines(app)
  await broker.misses('连接已断开')
  await write(app, '没信号')
  await app.sees('消息发送失败')
  await app.tap('好友信息')
  await app.sees('连接未建立')
  await app.page.goBack()
  // The new message and the recall both happen while the app is cut off, so it has to catch up on
  // both after reconnecting.
  await write(broker, '第二条')
  await recall(broker, '说错了')
  await broker.sees('你撤回了一条消息')
  await mend()

  await app.misses('连接已断开')
  await write(broker, '第三条')
  // The failed message keeps its place between what came before and after the cut, and the
  // recalled one is replaced by its notice.
  await expect
    .poll(() =>
      message(app, /第.条|说错了|撤回|没信号/)
        .locator('p')
        .allTextContents(),
    )
    .toEqual(['第一条', '对方撤回了一条消息', '没信号', '第二条', '第三条'])
  expect(await message(broker, '没信号').count()).toBe(0)
  // Now lose only the response: the service has received this message, unlike the first one.
  await app.page.route('**/chat/send', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await write(app, '没回音')
  await message(broker, '没回音').waitFor()
  // The first text never reached the service and the second did, yet a manual retry must leave one
  // copy of both.
  for (const text of ['没信号', '没回音']) {
    await message(app, text).getByLabel('未发送').click()
    await app.answer('确定')
    await message(broker, text).waitFor()
    await message(app, text).getByLabel('未发送').waitFor({ state: 'detached' })
  }
  // Three numbered messages and the two retried ones make 5; a doubled retry would make 6.
  for (const phone of [app, broker]) expect(await message(phone, /第.条|没.+/).allTextContents()).toHaveLength(5)
})

test('a message to a broker who has removed the sender adds them as a friend again, also after a retry', async ({
  app,
  otherPhone: broker,
}) => {
  await openChat(app, 'user_11')
  await broker.open('/im/more?account=user_1', { as: 'agent' })
  await broker.tap('删除好友')
  await broker.answer('确定')
  await broker.sees('删除成功!')

  // Adding the friend fails once, so the retry has to repeat that step and not just the sending.
  await app.fault({ path: '/chat/add-friend', times: 1, message: '操作太频繁' })
  await write(app, '今晚能签约吗')
  await app.sees('消息发送失败')
  await message(app, '今晚能签约吗').getByLabel('未发送').click()
  await app.answer('确定')
  await message(app, '今晚能签约吗').getByLabel('未发送').waitFor({ state: 'detached' })
  await friend(broker, accounts.member.name).getByText('今晚能签约吗').waitFor()
})

test('a forced logout leaves nothing of the chat to the next user', async ({ app }) => {
  await app.open('/im/list', { as: 'member' })
  await expectBadge(app, 3)
  await friend(app, '陈静').waitFor()
  await app.fault({ path: 'search/user', times: 1, code: 4010 })
  await friend(app, '陈静').click()
  await app.sees('登录已失效，请重新登录')
  await logInByCode(app, '13800000004')
  await app.at('imList')
  await app.settled()
  // textContent also includes hidden elements, so remains of the previous user on a covered page
  // would be found too.
  expect(await app.page.locator('body').textContent()).not.toMatch(/周六上午|苏婉/)
})
