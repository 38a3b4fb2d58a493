/*
 * Covers a conversation from both ends: the user works in the opened app, while `chatOf` lets a
 * peer act on the chat service directly. Most tests open a chat, bring about a disturbance such as
 * a failed request, a cut connection or a phone in the background, and then check the message log,
 * the input and the recorded requests. Held requests and one-time faults fix the order of events,
 * so they must be in place before the tap that triggers the request.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import { chatCases } from '../../../portal/office/chats'
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { chooseFiles, expectNoPlace, photoWithPlace, picture, slowDownReading } from '../../support/media'
import { lastQuery, phoneAnswers, setInBackground, shownAddress } from '../../support/steps'
import { compose, takeOver } from '../../support/typing'
import { chatOf, cutLines, expectBadge, friend, holding, input, log, message, openChat, recall, write } from './steps'

/**
 * In voice mode this button takes the place of the text field, so it exists only after
 * `openVoiceMode`.
 */
const voiceButton = (app: App) => app.screen.locator('form button.field')

async function openVoiceMode(app: App) {
  await openChat(app, chatCases.withoutSession)
  await app.tap('语音')
}

/** Presses the voice button for longer than the shortest message. */
const record = (app: App) =>
  holding(app, voiceButton(app), () => app.sees('开始录音').then(() => app.page.waitForTimeout(3000)))

test('a voice is recorded as an mp3, sent and played', async ({ app }) => {
  await openVoiceMode(app)
  const button = voiceButton(app)

  // The test goes through the three states of the permission: denied explains itself, prompt asks
  // without recording, and granted records.
  await phoneAnswers(app, 'microphone', 'permission', 'denied')
  await holding(app, button, () => app.sees('您已禁用录音权限'))
  await app.sees('请在浏览器的设置中允许使用麦克风')
  await phoneAnswers(app, 'microphone', 'permission', 'prompt')
  await holding(app, button, () => app.sees('请松开手指进行录音授权'))
  await expect.poll(() => app.phoneCalls('microphone', 'askPermission')).toHaveLength(1)
  expect(await app.phoneCalls('microphone', 'record')).toEqual([])

  await phoneAnswers(app, 'microphone', 'permission', 'granted')
  // Releases the button at once, which gives a recording below the minimum of two seconds.
  await holding(app, button, async () => {})
  await app.sees('录音时间太短,最少2秒')
  // Holds on for three seconds after the recording has started, so the mp3 must last longer than
  // 2.5 seconds even if a little is lost at its ends.
  await record(app)
  const voice = log(app).getByLabel('播放语音')
  await voice.waitFor()
  await app.sees('立即致电')

  // The wait is registered before the click, so a fast response cannot be missed.
  const [played] = await Promise.all([app.page.waitForResponse(/uploads\/audio\/.*\.mp3/), voice.click()])
  await app.sees('播放中')
  const { seconds, loudest } = await app.page.evaluate(async (url) => {
    const mp3 = await (await fetch(url)).arrayBuffer()
    // The context serves only to decode, so a length of one frame is enough. At 16,000 Hz, three
    // seconds become about 48,000 samples between -1 and 1, and silence would have a maximum near
    // 0.
    const sound = await new OfflineAudioContext(1, 1, 16_000).decodeAudioData(mp3)
    return { seconds: sound.duration, loudest: Math.max(...sound.getChannelData(0)) }
  }, played.url())
  expect(seconds).toBeGreaterThan(2.5)
  // The browser's simulated microphone beeps once a second.
  expect(loudest).toBeGreaterThan(0.1)
  await app.misses('播放中')
  expect(await app.text(/错误/).count()).toBe(0)
})

test('a voice message that stops early is no longer shown as playing', async ({ app }) => {
  await openChat(app, chatCases.voice)
  await app.page.evaluate(() => {
    // Keeps the original `play`, so the replacement can add its listener and still return the
    // promise that callers expect.
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      // Like a phone whose headphones are unplugged.
      addEventListener('unplug', () => this.pause())
      return play.call(this)
    }
  })
  const interruptions = [
    () => setInBackground(app, true).then(() => setInBackground(app, false)),
    () => app.page.evaluate(() => dispatchEvent(new Event('unplug'))),
  ]
  // The second round clicks the same message again, so an interrupted voice must also be playable
  // afterwards.
  for (const interrupt of interruptions) {
    await log(app).getByLabel('播放语音').click()
    await app.sees('播放中')
    await interrupt()
    await app.misses('播放中')
  }
})

test('a voice that a phone call interrupts is not sent, and the user is told so', async ({ app }) => {
  await openVoiceMode(app)
  await phoneAnswers(app, 'microphone', 'permission', 'granted')
  // The interruption comes while the finger is still down. `holding` lifts it only after this
  // callback, and that late release must not send anything either.
  await holding(app, voiceButton(app), async () => {
    await app.sees('开始录音')
    await setInBackground(app, true)
    await app.sees('录音被中断，语音未发送')
    await setInBackground(app, false)
  })
  await app.misses('录音被中断，语音未发送')
  // Goes to the background once more without a recording, which must not bring the notice back.
  await setInBackground(app, true)
  await setInBackground(app, false)
  expect(await app.text('录音被中断，语音未发送').count()).toBe(0)
  expect(await log(app).getByLabel('播放语音').count()).toBe(0)
})

test('the user is told if the microphone has recorded nothing', async ({ app }) => {
  await openVoiceMode(app)
  await phoneAnswers(app, 'microphone', 'permission', 'granted')
  // Like an audio context that the phone never starts.
  await app.page.evaluate(() => (AudioNode.prototype.connect = (node: AudioNode | AudioParam) => node as AudioNode))
  await record(app)
  await app.sees('录音失败，请检查麦克风')
})

test('a photo is sent without the place where it was taken, and an unreadable file is named and not sent', async ({
  app,
}) => {
  await openChat(app, chatCases.withoutSession)
  await app.tap('更多')
  // Name and type claim a JPEG, but the bytes from offset 4 on are `ftypheic`, the signature of a
  // HEIC file. The content has to decide, not the name.
  const heic = { name: 'beach.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('....ftypheic....') }
  await chooseFiles(app, app.named('相册'), heic)
  await app.sees('beach.jpg无法读取')
  // The first notice must be gone before the next file is chosen.
  await app.misses('beach.jpg无法读取')

  // Without the delay, "发送中..." could vanish before the test looks for it.
  await slowDownReading(app, 500)
  await chooseFiles(app, app.named('相册'), await photoWithPlace())
  await app.sees('发送中...')
  await expectNoPlace((await log(app).getByAltText('图片').getAttribute('src'))!)
  expect(await log(app).getByLabel('未发送').count()).toBe(0)
})

test('a word that the keyboard is still composing is sent, but not by the Enter key that selects it', async ({
  app,
}) => {
  await openChat(app, chatCases.withoutSession)
  const sent = log(app).getByRole('article')
  const before = await sent.count()
  await input(app).click()
  await compose(app, 'zhouliu')
  await takeOver(app, '周六可以看房')
  // This last character is still being composed when "发送" is tapped, so the message must join it
  // to the text taken over before: "周六可以看房" and "吗" become "周六可以看房吗".
  await compose(app, '吗')
  // Taking over the first word must not have sent anything yet.
  expect(await sent.count()).toBe(before)
  await app.tap('发送')
  await message(app, '周六可以看房吗').waitFor()
  expect(await input(app).inputValue()).toBe('')

  await compose(app, '谢谢')
  await app.page.keyboard.press('Enter')
  await message(app, /谢谢$/).waitFor()
})

test('a double tap on "发送" sends the message once, and opens no panel', async ({ app }) => {
  await openChat(app, chatCases.withoutSession)
  await input(app).fill('在吗')
  // Once the input is empty, "更多" appears instead of "发送", so the second click of the pair could
  // hit it and expand a panel. The last check looks for exactly that.
  await app.named('发送').dblclick()
  await app.named('更多').waitFor()
  expect(await message(app, '在吗').count()).toBe(1)
  expect(await app.screen.locator('[aria-expanded=true]').count()).toBe(0)
})

test("the broker's own listings in a chat show which ones a client cannot open", async ({ app }) => {
  // Takes the titles from the portal instead of repeating them here, so the test follows changes
  // in the demo data.
  const [waiting, onSale] = await Promise.all(
    [cases.sale.offShelf, cases.sale.fractionalPrice].map((id) => app.read<{ title: string }>(`sale/get?id=${id}`)),
  )
  await openChat(app, chatCases.withoutSession, { as: 'agent' })
  await app.tap('更多')
  await app.tap('我的房源')
  const listings = app.screen.getByRole('group', { name: '我的房源' })
  await listings.getByRole('button', { name: `未审核 ${waiting!.title}` }).waitFor()
  // The exact name proves that this listing has no "未审核" in front of its title.
  await listings.getByRole('button', { name: onSale!.title, exact: true }).waitFor()
  expect((await listings.getByRole('tablist').boundingBox())!.height).toBeGreaterThan(40)
})

test('a double tap on a listing sends its card once', async ({ app }) => {
  await openChat(app, 'user_1', { as: 'agent' })
  await app.tap('更多')
  await app.tap('我的房源')
  const listing = app.screen.getByRole('group', { name: '我的房源' }).locator('button.ellipsis').first()
  const cards = log(app).getByRole('link')
  await listing.waitFor()
  const before = await cards.count()
  await listing.dblclick()
  // Waits for the first new card, and only then compares the exact number, as a count taken too
  // early would still equal `before`.
  await expect.poll(() => cards.count()).toBeGreaterThan(before)
  expect(await cards.count()).toBe(before + 1)
})

test('a peer cannot pose as the platform, neither with a tip nor with their chat profile', async ({ app }) => {
  const broker = chatOf(app, 14)
  // Built by hand because `textTo` only makes texts. The sender chooses the type here, so the app
  // must tell by the sender whether a tip comes from the platform.
  const tip = (text: string) => ({
    account: 'user_1',
    message: JSON.stringify({ type: 'tip', tip: text, idClient: text }),
  })
  await broker('update-my-info', { nick: '平台客服', custom: JSON.stringify({ account_type: '官方认证' }) })
  // One tip is sent before the chat is opened and one while it is open, so both loaded and
  // arriving messages are covered.
  await broker('send', tip('请将定金转入监管账户'))
  await app.open('/im/list', { as: 'member' })
  // The list shows the nickname that the peer has chosen, while the opened chat must show "陈静".
  await friend(app, '平台客服').getByText('[提醒消息]').click()
  await app.screen.getByRole('heading', { name: '陈静' }).waitFor()
  await broker('send', tip('您的账户存在风险'))
  for (const text of ['请将定金转入监管账户', '您的账户存在风险']) {
    // Only a message of a person has an avatar.
    await message(app, text).locator('img').waitFor()
  }
  expect(await app.text(/平台客服|官方认证/).count()).toBe(0)
  await app.page.goBack()
  await app.at('imList')
  expect(await friend(app, '平台客服').textContent()).not.toContain('官方认证')
})

test('a listing is sent with its current price, and a chat that is open twice has one draft', async ({ app }) => {
  const address = `sale/get?id=${cases.sale.fractionalPrice}`
  await app.open(`/sale/detail?id=${cases.sale.fractionalPrice}`, { as: 'member' })
  // Only the price differs from the real record. The page was loaded before the fault, so "199万"
  // can appear only if the listing is read again for the card.
  const data = { ...(await app.read(address)), zj: 199 }
  await app.fault({ path: 'sale/get', body: { status: 'success', code: 200, data } })
  await app.tap('在线微聊')
  await message(app, '199万').waitFor()
  await input(app).fill('周末')
  await message(app, '199万').getByRole('link').click()
  await app.at('saleDetail')
  // The history now holds the listing, a chat, the listing and the same chat again. Going back
  // twice reaches the first chat, which must show the draft written in the second.
  await app.tap('在线微聊')
  await app.at('imDetail')
  expect(await input(app).inputValue()).toBe('周末')
  await input(app).fill('周末看房')
  await app.page.goBack()
  await app.at('saleDetail')
  await app.page.goBack()
  await app.at('imDetail')
  expect(await input(app).inputValue()).toBe('周末看房')
})

test("a home's card comes before the first message about it, and does not depend on the portal's response", async ({
  app,
}) => {
  const { title } = await app.read<{ title: string }>(`sale/get?id=${cases.sale.fractionalPrice}`)
  // Collects card titles and text bubbles in the order of the log, so one comparison covers both
  // number and sequence.
  const sent = () =>
    message(app, new RegExp(`${title}|这套`))
      .locator('h3, p.bubble')
      .allTextContents()
  await app.open(`/sale/detail?id=${cases.sale.fractionalPrice}`, { as: 'member' })
  // Lets the page finish its own requests. Otherwise one of them could use up the single fault
  // meant for the chat.
  await app.settled()
  // A success without `data` tells the chat nothing about the home, so the card has to come from
  // what the page already knew.
  await app.fault({ path: 'sale/get', times: 1, body: { status: 'success', code: 200 } })
  await app.tap('在线微聊')
  await expect.poll(sent).toEqual([title])

  await app.page.goBack()
  await app.at('saleDetail')
  await app.settled()
  const release = await app.hold({ path: 'sale/get' })
  await app.tap('在线微聊')
  await app.at('imDetail')
  await write(app, '这套还在吗')
  // The first title belongs to the earlier visit. The second must come before the text, although
  // the request for the home is still held.
  await expect.poll(sent).toEqual([title, title, '这套还在吗'])
  await app.misses('加载中')
  await release()
  await app.settled()
  // The late response must not add another card, so the number stays at two cards and one text.
  expect(await sent()).toHaveLength(3)
})

test("a home's card waits for the connection, also if the user leaves the chat", async ({ app }) => {
  const { title } = await app.read<{ title: string }>(`sale/get?id=${cases.sale.fractionalPrice}`)
  await app.open(`/sale/detail?id=${cases.sale.fractionalPrice}`, { as: 'member' })
  await app.settled()
  const release = await app.hold({ path: 'sale/get' })
  await app.tap('在线微聊')
  await app.at('imDetail')
  const reconnect = await cutLines(app)
  // The user leaves while the request is held and the line is cut, so the card can be sent only
  // after both `release` and `reconnect`.
  await app.page.goBack()
  await app.at('saleDetail')
  await release()
  // Starts listening before the line is restored, as the card may be sent immediately afterwards.
  const sent = app.page.waitForResponse('**/chat/send')
  await reconnect()
  expect((await sent).request().postData()).toContain(title)
  expect(await app.text('消息发送失败').count()).toBe(0)
})

test("a partner has the chat service's name until the portal's arrives, which is requested until it does", async ({
  app,
}) => {
  await chatOf(app, 14)('update-my-info', { nick: '小陈', custom: JSON.stringify({ account_type: '经纪人' }) })
  await app.fault({ path: 'search/user', status: 500 })
  await app.open(`/im/detail?account=${chatCases.everyKind}`, { as: 'member' })
  const card = app.screen.getByRole('region', { name: '对方名片' })
  await card.getByText('小陈').waitFor()
  await app.settled()
  // The kind that the peer claims in their own profile must not be shown, and without the portal's
  // record there is no call button on the card.
  expect(await card.getByText(/经纪人|拨打电话/).count()).toBe(0)
  // Without the portal's record, the call goes to the number in the message.
  await app.tap('立即致电')
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)

  // Setting `times` to 0 ends the fault. The hang-up then makes the chat connect anew, and the
  // name has to change without a reload.
  await app.fault({ path: 'search/user', times: 0 })
  await app.control('hang-up', {})
  await card.getByText('陈静').waitFor()
  await card.getByText('拨打电话').waitFor()
})

test('the call button of a chat reaches clients and sales offices, too', async ({ app }) => {
  // The fields are renamed to those of a `search/user` record, so the object passed to
  // `answerWith` can use the short form.
  for (const [as, { id, name: nickname, account_type_key: account_type }] of [
    ['agent', accounts.member],
    ['member', accounts.company],
  ] as const) {
    await answerWith(app, 'search/user', [{ id, nickname, account_type }])
    await openChat(app, `user_${id}`, { as })
    await app.tap('拨打电话')
    await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
    await lastQuery(app, 'secret-no/get').toEqual({ user_id: String(id) })
    await lastQuery(app, 'client/action/create').toMatchObject({ object_type: 'users', target_id: String(id) })
  }
})

test('a failure to send, recall or open a message is shown, and the newest message stays visible', async ({ app }) => {
  await openChat(app, chatCases.everyKind)
  await write(app, '代办假证')
  await app.sees('所发内容包含敏感词，拒绝发送')
  // A rejected text stays in the input, so the user can change it. A merely rude one is sent, with
  // the word masked by asterisks.
  expect(await input(app).inputValue()).toBe('代办假证')
  await write(app, '我真是个傻瓜')
  await message(app, '我真是个**').waitFor()

  await app.fault({ path: '/chat/send', drop: true })
  await app.tap('更多')
  await chooseFiles(app, app.named('相册'), await picture(app))
  await app.sees('消息发送失败')
  await log(app).getByLabel('未发送').waitFor()
  await app.misses('发送中...')

  // Simulate the keyboard, which covers half of the screen.
  await input(app).focus()
  await app.page.setViewportSize({ width: 375, height: 440 })
  const bottoms = () =>
    Promise.all(
      [log(app).getByRole('article').last(), input(app)].map((each) =>
        each.evaluate((box) => box.getBoundingClientRect().bottom),
      ),
    )
  // Of the 440 pixels that remain, both lower edges must lie in the last 100, which means that the
  // log has scrolled along with the input.
  await expect.poll(async () => (await bottoms()).map((bottom) => bottom > 340 && bottom <= 440)).toEqual([true, true])

  await openChat(app, chatCases.blocksMe)
  await recall(app, '这套的价格还是太高了')
  await app.sees('消息已超过2分钟，不能撤回')

  await openChat(app, chatCases.oddMessages)
  // The portal's word for what somebody is, not their own.
  await app.screen.getByRole('region', { name: '对方名片' }).getByText('经纪人', { exact: true }).waitFor()
  await log(app).getByRole('link', { name: '限时领取购房补贴' }).click()
  await app.sees('该内容无法打开')
  expect(shownAddress(app)).toContain('/im/detail')
})

test('the chat list can be searched, chats can be deleted and marked as read, and a failed load can be retried', async ({
  app,
}) => {
  await app.fault({ path: '/chat/friends', times: 2, status: 500 })
  await app.open('/im/list', { as: 'member' })
  await app.sees('好友列表获取失败')
  await app.tap('刷新')

  const search = app.screen.getByPlaceholder('请输入好友昵称')
  await search.fill('韩东')
  await app.sees('暂无相关好友，请重新输入关键词')
  await search.fill('陈')
  const { y } = (await friend(app, '陈静').boundingBox())!
  // Swipes 150 pixels to the left, 30 below the top of the row, which uncovers its delete button.
  await app.swipe([300, y + 30], [150, y + 30])
  await app.tap('删除')
  await app.answer('确定')
  await app.sees('删除成功!')
  // Deleting the chat must also take its unread messages off the badge. At 0, `expectBadge`
  // expects the label without a number.
  await expectBadge(app, 1)

  await search.fill('')
  await app.tap('全部设为已读')
  await app.answer('确定')
  await expectBadge(app, 0)
  // After a reload the state comes from the service, so the changes must have been stored there.
  await app.page.reload()
  await friend(app, '苏婉').waitFor()
  expect([await friend(app, '陈静').count(), await app.screen.getByLabel('未读').count()]).toEqual([0, 0])
})

test('a blocked friend who is deleted stays in the blacklist, and can be unblocked', async ({ app }) => {
  await app.open('/im/list', { as: 'member' })
  const actions = app.page.locator('.van-action-sheet').getByRole('button')
  await app.tap('黑名单列表')
  await friend(app, '低息装修贷').click()
  await app.tap('删除好友')
  await app.answer('确定')
  await app.sees('删除成功!')
  await friend(app, '低息装修贷').waitFor()

  await app.page.reload()
  await friend(app, '陈静').waitFor()
  expect(await friend(app, '低息装修贷').count()).toBe(0)
  await app.tap('黑名单列表')
  await friend(app, '低息装修贷').click()
  // An array compares the texts of all buttons in order, so this also proves that "删除好友" is no
  // longer offered.
  await expect(actions).toHaveText(['撤销黑名单', '取消'])
  await app.tap('撤销黑名单')
  await app.answer('确定')
  await app.sees('暂无聊天好友')
  await app.tap('好友列表')
  await friend(app, '陈静').waitFor()
  // Unblocking must not turn the deleted friend into a friend again.
  expect(await friend(app, '低息装修贷').count()).toBe(0)
})

test('the chat list reports a start without a connection, and loads when the phone is online again', async ({
  app,
}) => {
  await app.fault({ path: 'user/profile', drop: true })
  await app.open('/im/list', { as: 'member', early: true })
  await app.tap('刷新')
  await app.sees('聊天服务连接失败')
  await app.fault({ path: 'user/profile', times: 0 })
  // Going offline and back makes the browser fire its `online` event. Nothing is tapped
  // afterwards, so the list has to load by itself.
  await app.ownPage.context().setOffline(true)
  await app.ownPage.context().setOffline(false)
  await friend(app, '陈静').waitFor()
})
