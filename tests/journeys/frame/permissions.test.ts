/*
 * Checks that the app explains a permission before it uses it, and that it does so once. Each test
 * opens its page and then clears the marks of what has been read, so that the explanation is due
 * again. The map reads its marks after a reload, while the chat meets them at the next tap. The
 * calls recorded by the simulated phone show whether the position was really requested.
 */
import { chatCases } from '../../../portal/office/chats'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { phoneAnswers } from '../../support/steps'
import { holding, openChat } from '../chat/steps'

/**
 * The keys also form the names in the storage: `location` is remembered as `locationExplained`.
 */
const USES = {
  location: '用于在地图上显示您所在的位置，以及在报备带看时记录该位置',
  camera: '用于拍摄房源照片、视频、头像和证件，以及在聊天中发送照片',
  microphone: '用于发送语音消息，以及在拍摄房源视频时录制声音',
}

/** Makes the app forget that the user has read what it needs the permissions for. */
const forgetExplanations = (app: App) =>
  app.page.evaluate((names) => names.forEach((name) => localStorage.removeItem(`${name}Explained`)), Object.keys(USES))

test('a map says once why it needs the position, and does not ask again after a refusal', async ({ app }) => {
  await app.open('/house/map/map')
  const position = app.screen.getByLabel('我的位置')
  await forgetExplanations(app)
  await app.page.reload()
  await app.sees(USES.location)
  // The position must not be requested while the explanation is still open.
  expect(await app.phoneCalls('location', 'current')).toEqual([])
  await app.answer('继续')
  await position.waitFor({ state: 'attached' })
  // After this reload nothing is confirmed, so the position can only appear if the explanation is
  // not shown again.
  await app.page.reload()
  await position.waitFor({ state: 'attached' })

  await phoneAnswers(app, 'location', 'permission', 'denied')
  await app.page.reload()
  await expect.poll(() => app.phoneCalls('location', 'permission')).toHaveLength(1)
  await app.settled()
  expect(await app.phoneCalls('location', 'current')).toEqual([])
})

test('the chat says once why it needs the camera and the microphone', async ({ app }) => {
  // The wait for the file chooser starts before the tap, otherwise the event could be missed.
  const openCamera = (button: () => Promise<void>) => Promise.all([app.page.waitForEvent('filechooser'), button()])
  await openChat(app, chatCases.withoutSession)
  await forgetExplanations(app)
  await app.tap('更多')
  await app.tap('相机')
  await app.sees(USES.camera)
  await openCamera(() => app.answer('继续'))
  await openCamera(() => app.tap('相机'))

  await phoneAnswers(app, 'microphone', 'permission', 'prompt')
  await app.tap('语音')
  await holding(app, app.screen.locator('form button.field'), () => app.sees('请松开手指进行录音授权'))
  await app.sees(USES.microphone)
  await app.answer('继续')
  await app.misses(USES.microphone)
})

test('an iPhone gives the reason in its own question, so the app does not', async ({ app }) => {
  await app.open('/house/map/map', { device: { system: 'iOS 17' } })
  await forgetExplanations(app)
  await app.page.reload()
  await app.screen.getByLabel('我的位置').waitFor({ state: 'attached' })
  expect(await app.text(USES.location).count()).toBe(0)
})
