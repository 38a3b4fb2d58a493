/*
 * Checks how the app works with a phone's native functions, such as photos, clipboard, calls,
 * microphone, camera and status bar. Opening the app with `native` selects the simulated platform;
 * `nativeAnswer` sets how a plugin method responds, and `nativeCalls` returns what the app has
 * asked of it. An answer therefore has to be set before the tap that triggers the call. Many
 * checks poll, because native calls happen some time after the tap. Where Android and iOS differ,
 * the expectations are chosen by platform.
 */
import { cases } from '../../../portal/city/cases'
import { chatCases } from '../../../portal/office/chats'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { nativeAnswer, nativeBridge, nativeCalls } from '../../support/native-bridge'
import { setInBackground } from '../../support/steps'
import { holding, log, openChat } from '../chat/steps'
import { openArticle } from '../kit/steps'

/**
 * Stops after the confirmation without waiting for a result, so callers can go on to check
 * success, refusal or silence.
 */
async function savePoster(app: App) {
  await app.tap('保存到相册')
  await app.answer('确定')
}

/** Makes the phone refuse the microphone. Resolves to a function that allows it. */
async function refuseMicrophone(app: App) {
  await app.page.evaluate(() => {
    // Assigns to the object itself, which hides the method inherited from its prototype. The error
    // name is the one browsers use for a refused permission.
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException('Permission denied', 'NotAllowedError'))
  })
  // Deleting the own property uncovers the inherited method again. `void` keeps the result of the
  // deletion from being returned.
  return () => app.page.evaluate(() => void Reflect.deleteProperty(navigator.mediaDevices, 'getUserMedia'))
}

for (const native of ['android', 'ios'] as const) {
  test(`a poster is saved, a text copied and a number dialled (${native})`, async ({ app }) => {
    await app.open(`/sale/detail?id=${cases.sale.complete}`, { as: 'agent', native })
    await app.tap('分享')
    await app.tap('生成海报')
    await savePoster(app)
    await app.sees('保存成功')
    const [photo] = await nativeCalls(app, 'Media.savePhoto')
    expect(photo!.path).toMatch(/^data:image\/jpeg;base64,/)
    // Android is told which album folder to save into; on iOS the call carries no album.
    expect(photo!.albumIdentifier).toBe(native === 'ios' ? undefined : '/storage/emulated/0/Tenvara')
    const refusal = { message: 'Access to photos not allowed by user', code: 'accessDenied' }
    await nativeAnswer(app, 'Media.savePhoto', { error: refusal })
    await savePoster(app)
    await app.sees('保存失败，请查看相册权限是否开启')
    await app.answer('确定')
    // The phone may never answer. The user can go on nevertheless.
    await nativeAnswer(app, 'Media.savePhoto', 'silence')
    await savePoster(app)
    // The save is still pending here, and closing the poster must work all the same.
    await app.tap('关闭')

    await app.tap('分享')
    await app.tap('复制文本')
    // Several buttons can have this name once the text is shown; the last one in the document does
    // the copying.
    await app.screen.getByRole('button', { name: '复制文本' }).last().click()
    await app.sees('复制成功！')
    expect(await nativeCalls(app, 'Clipboard.write')).toMatchObject([{ string: expect.stringContaining('404万') }])

    await app.tap('电话咨询')
    await expect.poll(() => nativeCalls(app, 'AppLauncher.openUrl')).toEqual([{ url: 'tel:13800000011' }])
  })

  test(`voice messages work as soon as the user allows the microphone, and after a restart (${native})`, async ({
    app,
  }) => {
    await openChat(app, chatCases.withoutSession, { as: 'member', native })
    await app.tap('语音')
    // Keeps the talk button held down while `meanwhile` runs, so messages that appear only during
    // a press can be checked.
    const press = (meanwhile: () => Promise<unknown>) => holding(app, app.named('按住 说话'), meanwhile)

    const allow = await refuseMicrophone(app)
    // The first refused press asks the user to let go for the permission request; the next one
    // reports the refusal and leads to the settings.
    await press(() => app.sees('请松开手指进行录音授权'))
    await press(() => app.sees('您已禁用录音权限'))
    // iOS opens its settings through an address, Android through a plugin that names the settings
    // page.
    const [method, options] =
      native === 'ios'
        ? ['AppLauncher.openUrl', { url: 'app-settings:' }]
        : ['NativeSettings.openAndroid', { option: 'application_details' }]
    await expect.poll(() => nativeCalls(app, method)).toEqual([options])

    await allow()
    // `toPass` repeats the whole block, so a press that records nothing is followed by another
    // until a voice message appears.
    await expect(async () => {
      // The first press only asks for the permission.
      await press(() => app.page.waitForTimeout(3000))
      await log(app).getByLabel('播放语音').first().waitFor({ timeout: 2000 })
    }).toPass()

    // After a restart, the first press records.
    await app.ownPage.addInitScript(nativeBridge(native))
    await app.page.reload()
    await app.tap('语音')
    await press(() => app.page.waitForTimeout(3000))
    // The repeated block stopped at its first message, so a single press after the restart brings
    // the total to two.
    await expect(log(app).getByLabel('播放语音')).toHaveCount(2)

    // The user takes the permission away in the phone's settings.
    await refuseMicrophone(app)
    // A refusal after recordings have worked first looks like a microphone fault. Only the
    // following presses go through the request and the refusal again.
    await press(() => app.sees('录音失败，请检查麦克风'))
    await press(() => app.sees('请松开手指进行录音授权'))
    await press(() => app.sees('您已禁用录音权限'))
  })
}

test('an embedded page opens in the browser itself if an Android phone does not open it above the app', async ({
  app,
}) => {
  const video = 'https://v.example.com/1'
  await openArticle(app, `<iframe src="${video}"></iframe>`, { native: 'android' })
  await nativeAnswer(app, 'InAppBrowser.openInSystemBrowser', 'silence')
  await app.tap('点击查看内嵌网页')
  // The first way of opening never answers, so the app has to give up waiting by itself. Polling
  // allows for that delay, and the page must be opened once only.
  await expect.poll(() => nativeCalls(app, 'InAppBrowser.openInExternalBrowser')).toEqual([{ url: video }])
})

test('the keyboard of an iPhone has the bar with the key that closes a number pad', async ({ app }) => {
  await app.open('/', { native: 'ios' })
  await expect.poll(() => nativeCalls(app, 'Keyboard.setAccessoryBarVisible')).toEqual([{ isVisible: true }])
})

test('the status bar has light text above a dark page, but not beside the app on an unfolded phone', async ({
  app,
}) => {
  // Takes the most recent call, because the style is set again when the page or the window
  // changes. It is undefined until the first call.
  const lastStyle = async () => (await nativeCalls(app, 'SystemBars.setStyle')).at(-1)?.style
  await app.open('/', { native: 'android' })
  // Gives the page a 30px inset at the top, as on a phone whose status bar lies over the app.
  await app.page.evaluate(() => document.documentElement.style.setProperty('--safe-top', '30px'))
  await app.tap('我的')
  // The style names the background: `DARK` means light text for a dark page.
  await expect.poll(lastStyle).toBe('DARK')
  // At 690px the app no longer lies under the whole status bar, so dark text is expected; back at
  // 344px the light text must return.
  await app.page.setViewportSize({ width: 690, height: 829 })
  await expect.poll(lastStyle).toBe('LIGHT')
  await app.page.setViewportSize({ width: 344, height: 882 })
  await expect.poll(lastStyle).toBe('DARK')
})

test('an iPhone reports a call that the user cancels like a failure, but only a failure is shown', async ({ app }) => {
  for (const native of ['ios', 'android'] as const) {
    await app.open(`/sale/detail?id=${cases.sale.complete}`, { as: 'member', native })
    await nativeAnswer(app, 'AppLauncher.openUrl', { data: { completed: false } })
    await app.tap('电话咨询')
    // One call is expected in both rounds, so opening the app has to start a fresh record of
    // calls.
    await expect.poll(() => nativeCalls(app, 'AppLauncher.openUrl')).toHaveLength(1)
    // The absence of a message proves something only after the page has settled, since `count()`
    // reads once.
    await app.settled()
    if (native === 'android') await app.sees('当前设备无法拨打电话')
    else expect(await app.text('当前设备无法拨打电话').count()).toBe(0)
  }
})

test('an Android phone without permission for the camera offers its settings, and a cancelled photo does not', async ({
  app,
}) => {
  const openCamera = async () => {
    // The wait for the file chooser starts together with the tap, so the event cannot be missed.
    // The returned function then reports that no file was chosen.
    const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), app.tap('相机')])
    return () => chooser.element().dispatchEvent('cancel')
  }
  await openChat(app, chatCases.withoutSession, { as: 'member', native: 'android' })
  await app.tap('更多')
  const cancel = await openCamera()
  // Going to the background and back imitates the camera opening above the app. A cancel after
  // that is the user's choice; a cancel without it means that the camera never opened.
  await setInBackground(app, true)
  await setInBackground(app, false)
  await cancel()
  const refuse = await openCamera()
  // Checked before the second cancel, so it shows that the first one caused no complaint.
  expect(await app.text('无法使用相机').count()).toBe(0)
  await refuse()
  await app.sees('请在手机的设置中允许使用相机')
  await app.answer('去设置')
  await expect.poll(() => nativeCalls(app, 'NativeSettings.openAndroid')).toHaveLength(1)
})
