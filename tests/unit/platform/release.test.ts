/*
 * Tests the platform layer as a phone's release build uses it: payment, sign-in, location,
 * browser, device data and storage. The native plugins are replaced by shared mocks, while
 * Capacitor itself stays real and is spied on to pose as Android or iOS. Most tests queue one-time
 * answers, call the platform function, and check the result and what reached the plugin. The order
 * of queued answers matters, as each plugin call consumes one. Globals, spies and timers are
 * restored after each test.
 */
import { Capacitor } from '@capacitor/core'
import { AndroidViewStyle } from '@capacitor/inappbrowser'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { answerConsent } from '@/platform/consent'
import { geolocation } from '@/platform/location'
import { oauth } from '@/platform/oauth'
import { payment, PAYMENT_UNREPORTED } from '@/platform/payment'
import { push } from '@/platform/push'
import { share } from '@/platform/share'
import { shell } from '@/platform/shell'
import { storage } from '@/platform/storage'
import { system } from '@/platform/system'
import { webView } from '@/platform/web-view'
import { stack } from '@/runtime/navigation'
import type { Page } from '@/runtime/page'

/**
 * The vi.mock factories are moved above the imports, so the objects they refer to must be created
 * earlier still, which vi.hoisted does. The default answers describe a phone where everything
 * works.
 */
const { paymentKit, keychain, keychainAccess, browser, apple, device, position } = vi.hoisted(() => ({
  position: {
    checkPermissions: vi.fn(async (): Promise<object> => ({ location: 'granted' })),
    getCurrentPosition: vi.fn(async () => ({ coords: { longitude: 119 } })),
  },
  device: { getInfo: vi.fn(async () => ({ osVersion: '17.2', model: 'iPhone 11', manufacturer: 'Apple' })) },
  paymentKit: { request: vi.fn() },
  apple: { signIn: vi.fn() },
  browser: { openInSystemBrowser: vi.fn(async () => {}), openInExternalBrowser: vi.fn(async () => {}) },
  keychain: new Map<string, string>(),
  keychainAccess: vi.fn(),
}))

// Every plugin that gets registered is this one mock. The rest of the module stays real, so the
// tests can spy on Capacitor's own methods.
vi.mock('@capacitor/core', async (original) => ({ ...(await original()), registerPlugin: () => paymentKit }))
vi.mock('@capacitor/device', () => ({ Device: device }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: position }))
vi.mock('@capacitor/inappbrowser', async (original) => ({ ...(await original()), InAppBrowser: browser }))
vi.mock('@capawesome/capacitor-apple-sign-in', () => ({ AppleSignIn: apple }))
vi.mock('@aparajita/capacitor-secure-storage', () => ({
  KeychainAccess: { whenUnlockedThisDeviceOnly: 1 },
  SecureStorage: {
    setDefaultKeychainAccess: keychainAccess,
    // A missing key gives null, not the undefined of a Map.
    getItem: async (key: string) => keychain.get(key) ?? null,
    // Slower than `removeItem`, to test that a removal waits for it.
    setItem: (key: string, text: string) => new Promise((done) => setTimeout(() => done(keychain.set(key, text)), 5)),
    removeItem: async (key: string) => keychain.delete(key),
  },
}))

afterEach(() => {
  // Real timers must return before the event below, otherwise the moment it records would again
  // come from the fake clock.
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  // After a test with fake timers, the app may otherwise remember a return in the future.
  document.dispatchEvent(new Event('visibilitychange'))
})

describe('a release build', () => {
  it('has no stand-ins, so without the vendor SDKs nothing is offered and a call says which function is missing', async () => {
    expect(window.phone).toBeUndefined()
    // Asking for providers resolves to empty lists, so a page can leave the options out. Only an
    // actual call rejects, with a message for the user.
    expect(await Promise.all([payment.providers(), oauth.providers(), share.providers()])).toEqual([[], [], []])
    await expect(payment.request('wxpay', '{}')).rejects.toThrow('当前版本未开通在线支付功能')
    await expect(oauth.wechatLogin()).rejects.toThrow('当前版本未开通第三方登录功能')
    await expect(push.clientId()).rejects.toThrow('当前版本未开通消息推送功能')
  })

  it('pays with an installed vendor SDK', async () => {
    vi.spyOn(Capacitor, 'isPluginAvailable').mockImplementation((name) => name === 'TenvaraPayment')
    // Three answers for the three requests below, in order: paid, cancelled, failed.
    paymentKit.request
      .mockResolvedValueOnce({ cancelled: false })
      .mockResolvedValueOnce({ cancelled: true })
      .mockRejectedValueOnce(new Error('签名错误'))

    await payment.request('alipay', 'order=7')
    expect(paymentKit.request).toHaveBeenCalledWith({ provider: 'alipay', orderInfo: 'order=7' })
    // The plugin reports a cancellation as a normal result, and payment.request turns it into a
    // rejection. A failure of the plugin itself keeps its own message.
    await expect(payment.request('wxpay', '{}')).rejects.toThrow('requestPayment:fail [payment微信:-2]User canceled')
    await expect(payment.request('wxpay', '{}')).rejects.toThrow('签名错误')
  })

  it('waits while the user may be paying, but not forever for an app that does not open or reports nothing', async () => {
    vi.spyOn(Capacitor, 'isPluginAvailable').mockReturnValue(true)
    vi.useFakeTimers()
    // Visible but without focus is how the app looks under a system dialog; hidden means another
    // app is in front. The test drives the two separately because either one must hold the
    // waiting.
    const hasFocus = vi.spyOn(document, 'hasFocus')
    const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible')
    const setVisible = (isVisible: boolean) => {
      visibility.mockReturnValue(isVisible ? 'visible' : 'hidden')
      document.dispatchEvent(new Event('visibilitychange'))
    }
    const MINUTE = 60_000
    const outcome = vi.fn()
    function pay() {
      outcome.mockClear()
      // This request never settles, so any outcome has to come from the app's own time limit. It
      // is not awaited either, since the test must move the clock meanwhile.
      paymentKit.request.mockReturnValueOnce(new Promise(() => {}))
      payment.request('wxpay', '{}').catch(({ message }: Error) => outcome(message))
    }

    // The phone asks whether to open WeChat, and the user refuses after a while.
    hasFocus.mockReturnValue(false)
    pay()
    // Three minutes without focus must not end the waiting, while half a minute with focus does.
    // The limit therefore counts only time in which the user is back in the app.
    await vi.advanceTimersByTimeAsync(3 * MINUTE)
    expect(outcome).not.toHaveBeenCalled()
    hasFocus.mockReturnValue(true)
    await vi.advanceTimersByTimeAsync(MINUTE / 2)
    expect(outcome).toHaveBeenCalledWith(PAYMENT_UNREPORTED)

    // The user takes a while in WeChat.
    pay()
    setVisible(false)
    await vi.advanceTimersByTimeAsync(10 * MINUTE)
    expect(outcome).not.toHaveBeenCalled()
    setVisible(true)
    // Six seconds after the return are enough here, less than the half minute allowed above,
    // although ten minutes in the other app ended nothing.
    await vi.advanceTimersByTimeAsync(MINUTE / 10)
    expect(outcome).toHaveBeenCalledWith(PAYMENT_UNREPORTED)
  })

  it('can sign in with Apple on iOS only, and returns only the identity', async () => {
    // No platform is set yet, so the app does not count as iOS, and it must refuse before it
    // reaches the plugin.
    await expect(oauth.appleLogin()).rejects.toThrow('当前设备不支持通过 Apple 登录')
    expect(apple.signIn).not.toHaveBeenCalled()

    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios')
    const identity = { user: '001.abc', idToken: 'a.b.c', authorizationCode: 'code' }
    // An answer without an idToken is a failure even though the plugin resolved. The
    // authorizationCode is supplied to show that it is not passed on.
    apple.signIn
      .mockResolvedValueOnce(identity)
      .mockResolvedValueOnce({ ...identity, idToken: '' })
      .mockRejectedValueOnce(new Error('已取消'))
    expect(await oauth.providers()).toEqual(['apple'])
    expect(await oauth.appleLogin()).toEqual({ user: '001.abc', identityToken: 'a.b.c' })
    await expect(oauth.appleLogin()).rejects.toThrow('用户信息获取失败')
    await expect(oauth.appleLogin()).rejects.toThrow('已取消')
  })

  it('reads the model of an Android phone only after the consent, and that of an iPhone at the start', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true)
    const platform = vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android')
    // On Android, ready() must finish without touching the device plugin, hence the expected 0
    // calls.
    await system.ready()
    expect([system.info.platform, device.getInfo.mock.calls.length]).toEqual(['android', 0])
    answerConsent(true)
    // The consent sets off the reading in the background, so the value arrives later and has to be
    // polled for.
    await expect.poll(() => system.info.system).toBe('Android 17.2')

    // Withdraws the consent first, to show that the iPhone's data does not depend on it.
    answerConsent(false)
    platform.mockReturnValue('ios')
    await system.ready()
    expect(system.info).toMatchObject({ platform: 'ios', system: 'iOS 17.2', model: 'iPhone 11', brand: 'Apple' })
  })

  it('gives a map no position, and asks for none, if the user has refused it or switched it off', async () => {
    storage.set('locationExplained', 'true')
    const { checkPermissions, getCurrentPosition } = position
    // One answer for each attempt: services switched off, refused, refused before but may be asked
    // again, and never asked. Only the last lets the search go ahead.
    checkPermissions
      .mockRejectedValueOnce(new Error('Location services are not enabled.'))
      .mockResolvedValueOnce({ location: 'denied' })
      .mockResolvedValueOnce({ location: 'prompt-with-rationale' })
      .mockResolvedValueOnce({ location: 'prompt' })
    // Awaited one by one, so that each attempt takes the next queued answer.
    for (let attempt = 0; attempt < 3; attempt++) expect(await geolocation.currentIfAllowed()).toBeUndefined()
    expect(getCurrentPosition).not.toHaveBeenCalled()
    expect(await geolocation.currentIfAllowed()).toMatchObject({ longitude: 119 })
  })

  it('shows the approximate position on a map without asking for the precise one', async () => {
    // `location` is denied although the approximate position is allowed, so looking at that field
    // alone would wrongly leave the map without a position. High accuracy has to stay off.
    position.checkPermissions.mockResolvedValueOnce({ location: 'denied', coarseLocation: 'granted' })
    expect(await geolocation.currentIfAllowed()).toMatchObject({ longitude: 119 })
    expect(position.getCurrentPosition).toHaveBeenLastCalledWith(expect.objectContaining({ enableHighAccuracy: false }))
  })

  it('says why there is no position', async () => {
    const { checkPermissions, getCurrentPosition } = position
    // The reason is recognised by the plugin's code, as the message is the same for all of these
    // failures.
    const failure = (code: string) => Object.assign(new Error('Could not obtain location.'), { code })
    getCurrentPosition.mockRejectedValueOnce(failure('OS-PLUG-GLOC-0003'))
    await expect(geolocation.current()).rejects.toThrow('请查看是否打开定位权限')
    getCurrentPosition.mockRejectedValueOnce(failure('OS-PLUG-GLOC-0010'))
    await expect(geolocation.current()).rejects.toThrow('信号较弱')
    const switchedOff = failure('OS-PLUG-GLOC-0007')
    // The search fails with the code that would otherwise mean a weak signal. The failing
    // permission checks show that the services are off, and that more useful reason wins.
    checkPermissions.mockRejectedValueOnce(switchedOff).mockRejectedValueOnce(switchedOff)
    getCurrentPosition.mockRejectedValueOnce(failure('OS-PLUG-GLOC-0010'))
    await expect(geolocation.current()).rejects.toThrow('请打开手机的定位服务')
  })

  it('asks the web view of an Android phone if the plugin finds no position', async () => {
    const platform = vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android')
    // Answers at once with longitude 120, while the plugin's mock gives 119, so the number tells
    // which source was used.
    const getCurrentPosition = vi.fn((report: PositionCallback) =>
      report({ coords: { longitude: 120 } } as GeolocationPosition),
    )
    vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } })
    const search = (code: string) => {
      position.getCurrentPosition.mockRejectedValueOnce(Object.assign(new Error('No location'), { code }))
      return geolocation.current()
    }
    expect(await search('OS-PLUG-GLOC-0010')).toMatchObject({ longitude: 120 })

    // Forgets the successful search above. From here on the web view must not be asked: not after
    // a refusal, not on iOS, and not if only the approximate position is allowed.
    getCurrentPosition.mockClear()
    await expect(search('OS-PLUG-GLOC-0003')).rejects.toThrow('请查看是否打开定位权限')
    platform.mockReturnValue('ios')
    await expect(search('OS-PLUG-GLOC-0010')).rejects.toThrow('信号较弱')
    platform.mockReturnValue('android')
    // The user only allows the approximate position.
    position.checkPermissions
      .mockResolvedValueOnce({ location: 'denied', coarseLocation: 'granted' })
      .mockResolvedValueOnce({ location: 'denied', coarseLocation: 'granted' })
    await expect(search('OS-PLUG-GLOC-0010')).rejects.toThrow('信号较弱')
    expect(getCurrentPosition).not.toHaveBeenCalled()
  })

  it('has enough time to find the position after the user has switched the location services on', async () => {
    // The services are off at the check, and the first search then runs out of time. The second
    // search gets the default answer, and its limit must be 30 seconds.
    position.checkPermissions.mockRejectedValueOnce(new Error('Location services are not enabled.'))
    position.getCurrentPosition.mockRejectedValueOnce(new Error('Could not obtain location in time.'))
    expect(await geolocation.current()).toMatchObject({ longitude: 119 })
    expect(position.getCurrentPosition).toHaveBeenLastCalledWith(expect.objectContaining({ timeout: 30_000 }))
  })

  it('searches again for the position if the user looked at another app during the search', async () => {
    position.getCurrentPosition.mockImplementationOnce(async () => {
      // The visibility event during the search is what earns a second attempt; the same kind of
      // failure without it is reported to the user in the tests above.
      document.dispatchEvent(new Event('visibilitychange'))
      throw new Error('Could not obtain location.')
    })
    expect(await geolocation.current()).toMatchObject({ longitude: 119 })
  })

  it("shows foreign pages in the phone's own browser, and web addresses alone", async () => {
    for (const url of ['file:///data/data', 'intent://pay#Intent;end']) {
      await expect(webView.open(url)).rejects.toThrow('无法打开该链接')
    }
    await webView.open('https://a.cn/')
    const options = { android: { viewStyle: AndroidViewStyle.FULL_SCREEN, showTitle: true }, iOS: {} }
    // Exactly one call is expected, so the two refused addresses never reached the browser.
    expect(browser.openInSystemBrowser.mock.calls).toMatchObject([[{ url: 'https://a.cn/', options }]])
    expect(browser.openInExternalBrowser).not.toHaveBeenCalled()
  })

  it("shows foreign pages outside if the phone's browser cannot show them above the app", async () => {
    // A failure to open the tab is not shown to the user as long as the external browser takes
    // over.
    browser.openInSystemBrowser.mockRejectedValueOnce(new Error('Custom Tabs could not be opened.'))
    await webView.open('https://a.cn/')
    expect(browser.openInExternalBrowser).toHaveBeenCalledWith({ url: 'https://a.cn/' })
  })

  it('opens the browser itself if an Android phone shows no browser tab for three seconds', async () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android')
    vi.useFakeTimers()
    const hidden = vi.spyOn(document, 'hidden', 'get')
    const setHidden = (isHidden: boolean) => {
      hidden.mockReturnValue(isHidden)
      document.dispatchEvent(new Event('visibilitychange'))
    }
    const { openInExternalBrowser, openInSystemBrowser } = browser
    // The mock is shared by the whole file, and the counts below must start from zero.
    openInExternalBrowser.mockClear()
    const MINUTE = 60_000
    function open() {
      // The plugin stays silent for a minute, far longer than the three seconds that the app is
      // willing to wait.
      openInSystemBrowser.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, MINUTE)))
      return webView.open('https://a.cn/').catch(({ message }: Error) => message)
    }

    // The user looks at another app meanwhile.
    let opening = open()
    await vi.advanceTimersByTimeAsync(2000)
    setHidden(true)
    await vi.advanceTimersByTimeAsync(6000)
    setHidden(false)
    // The app was visible for 2 seconds before the absence and 2 after it. Added up they would
    // exceed three, so the expected silence shows that the count starts anew on return; one more
    // second completes it.
    await vi.advanceTimersByTimeAsync(2000)
    expect(openInExternalBrowser).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1000)
    expect(openInExternalBrowser).toHaveBeenCalledOnce()
    // Settles although the plugin's one-minute timer has not run out, so the external browser's
    // success ends the call.
    await opening

    // If the fallback fails as well, the user gets the app's own message, not the plugin's English
    // one.
    openInExternalBrowser.mockRejectedValueOnce(new Error("External browser couldn't open the URL"))
    opening = open()
    await vi.advanceTimersByTimeAsync(MINUTE)
    expect(await opening).toBe('无法打开该链接')

    // The user goes back meanwhile.
    opening = open()
    await vi.advanceTimersByTimeAsync(2000)
    // A change of the page stack within the three seconds means that the user has left the page,
    // and a browser popping up now would be unexpected.
    stack.value = [{} as Page]
    await vi.advanceTimersByTimeAsync(MINUTE)
    // The stack is shared by the whole app and must be emptied for the tests that follow.
    stack.value = []
    // The two calls are the first success and the failed fallback; going back added none.
    expect(openInExternalBrowser).toHaveBeenCalledTimes(2)
  })

  it('opens only web addresses outside', () => {
    const open = vi.fn()
    vi.stubGlobal('open', open)
    // The first address merely contains a web address, so a check that does not look at the
    // beginning would let it through. Relative paths are refused too.
    for (const url of ['javascript:alert(1)//https://a.cn', 'intent://x', '/main', 'https://a.cn/app']) {
      shell.openOutside(url)
    }
    expect(open.mock.calls.map(([url]) => url)).toEqual(['https://a.cn/app'])
  })
})

describe('storage', () => {
  it('keeps the login token of a phone in the keychain alone', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true)
    // The token lies in the keychain beside an entry in localStorage. The next test empties
    // localStorage, and there ready() discards the token.
    keychain.set('xcxautologin', 'old')
    localStorage.setItem('introduction', 'true')
    await storage.ready()
    expect(storage.get('xcxautologin')).toBe('old')

    storage.set('xcxautologin', 'new')
    // The keychain write takes 5 ms, so this immediate answer has to come from memory.
    expect(storage.get('xcxautologin')).toBe('new')
    expect(JSON.stringify(localStorage)).not.toContain('new')
    await expect.poll(() => keychain.get('xcxautologin')).toBe('new')
    // 1 is `whenUnlockedThisDeviceOnly`, which excludes the login from backups.
    expect(keychainAccess).toHaveBeenCalledWith(1)

    // clear() follows while the write of 'newer' is still running. If the removal did not wait,
    // the write would land after it and the login would survive, leaving one key in the keychain.
    storage.set('xcxautologin', 'newer')
    storage.clear()
    // Loads everything afresh, so that the nulls below reflect what is stored and not just the
    // emptied memory.
    await storage.ready()
    expect([storage.get('xcxautologin'), storage.get('introduction'), keychain.size]).toEqual([null, null, 0])
  })

  it('removes the login of a deleted installation, and keeps later ones', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true)
    // The keychain of an iPhone outlives the app, but localStorage does not. An empty localStorage
    // beside a stored token is thus the sign of a new installation.
    localStorage.clear()
    keychain.set('xcxautologin', "the old owner's")
    await storage.ready()
    expect([storage.get('xcxautologin'), keychain.size]).toEqual([null, 0])

    storage.set('xcxautologin', 'new')
    // A second start of the same installation must not take the token for a leftover, even though
    // localStorage holds no token.
    await storage.ready()
    await expect.poll(() => keychain.get('xcxautologin')).toBe('new')
  })

  it("keeps values in memory if the browser's storage is full or blocked", () => {
    localStorage.setItem('key', 'old')
    // Reading still works and gives the outdated 'old', while writing throws. The value in memory
    // must therefore win over the stored one. The undefined store stands for a browser that blocks
    // storage altogether.
    const full = { getItem: () => 'old', removeItem() {}, setItem: () => expect.fail('QuotaExceededError') }
    for (const store of [full, undefined]) {
      vi.stubGlobal('localStorage', store)
      storage.set('key', 'text')
      expect(storage.get('key')).toBe('text')
    }
    // The real localStorage is back and still holds 'old'. The new value must reach it, and the
    // 'text' kept in memory must not hide the newer one.
    vi.unstubAllGlobals()
    storage.set('key', 'newer')
    expect([storage.get('key'), localStorage.getItem('key')]).toEqual(['newer', 'newer'])
  })
})
