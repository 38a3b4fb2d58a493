/*
 * Drives the platform modules in a browser-like page while VITE_STAND_INS is 'true', with
 * window.phone playing the part of the device. Each test gets its modules from a fresh import,
 * then presets answers, changes the phone or clicks a button, and checks what the app's own calls
 * return. Session storage is emptied before each test but not between two starts within one, which
 * is what lets a test imitate a reload.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'

/** Reloads the demo's modules, like a reload of the tab. */
async function startDemo() {
  // Empties the module cache, so that the imports below run the modules again under the current
  // environment. Without it, a second start would return the same instances.
  vi.resetModules()
  return {
    ...(await import('@/platform/payment')),
    ...(await import('@/platform/share')),
    ...(await import('@/platform/system')),
    ...(await import('@/platform/network')),
    ...(await import('@/platform/push')),
    ...(await import('@/platform/shell')),
  }
}

beforeEach(() => {
  vi.stubEnv('VITE_STAND_INS', 'true')
  sessionStorage.clear()
  document.body.innerHTML = '<div id="app"></div>'
})

afterEach(() => {
  // A hook left on window would also steer the phone of the next test.
  delete window.onPhone
  vi.unstubAllEnvs()
})

describe('the stand-ins', () => {
  it.each([
    ['成功', 'paid'],
    ['取消', 'requestPayment:fail [payment支付宝:62001]用户中途取消支付操作'],
    ['失败', 'requestPayment:fail 支付渠道暂不可用'],
  ])('show the arguments, and the button %s ends the call', async (label, ending) => {
    const { payment } = await startDemo()
    await import('@/platform/stand-in/ask')
    // The call stays pending until a button is clicked, so both endings are turned into text here,
    // and a rejection has its handler from the start.
    const call = payment.request('alipay', 'order=7').then(
      () => 'paid',
      (failure: Error) => failure.message,
    )

    await expect.poll(() => document.querySelector('#app [role=dialog]')?.textContent).toMatch(/支付宝支付.*order=7/)
    const buttons = [...document.querySelectorAll('button')]
    buttons.find((button) => button.textContent === label)?.click()
    expect(await call).toBe(ending)
  })

  it('return a preset result without a sheet, and log every call', async () => {
    const { payment, share } = await startDemo()
    // The word 'cancel' gives the channel's own cancel message, an object with fail rejects with
    // its text, and the array for providers is returned as the result.
    window.phone.answer('payment', 'request', 'cancel')
    await expect(payment.request('wxpay', '{}')).rejects.toThrow('requestPayment:fail [payment微信:-2]User canceled')
    window.phone.answer('payment', 'request', { fail: '余额不足' })
    await expect(payment.request('alipay', 'a')).rejects.toThrow('余额不足')
    window.phone.answer('share', 'providers', ['qq'])
    expect(await share.providers()).toEqual(['qq'])

    expect(document.querySelector('[role=dialog]')).toBeNull()
    expect(window.phone.calls).toEqual([
      { service: 'payment', name: 'request', args: ['wxpay', '{}'] },
      { service: 'payment', name: 'request', args: ['alipay', 'a'] },
      { service: 'share', name: 'providers', args: [] },
    ])
  })

  it('simulate an Android phone on Wi-Fi by default, and keep changes after a reload', async () => {
    const { system, network } = await startDemo()
    const types: string[] = []
    network.watch((type) => types.push(type))
    await system.ready()
    expect(system.info.platform).toBe('android')

    window.phone.set({ system: 'iOS 17', network: 'cellular' })
    window.phone.set({ model: 'iPhone 11 Pro' })
    window.phone.answer('push', 'clientId', 'mine')
    expect(system.isIOS()).toBe(true)
    // The watcher hears 'wifi' before anything is changed. The later set of the model alone adds
    // no third entry, and it leaves the system at iOS.
    expect(types).toEqual(['wifi', 'cellular'])

    const reloaded = await startDemo()
    await reloaded.system.ready()
    expect(reloaded.system.info).toMatchObject({ platform: 'ios', model: 'iPhone 11 Pro' })
    expect(await reloaded.push.clientId()).toBe('mine')
  })

  it('include no chat if the app uses a real portal', async () => {
    const isChatAvailable = async () => {
      vi.resetModules()
      return (await import('@/platform/im')).im.isAvailable
    }
    expect(await isChatAvailable()).toBe(true)
    vi.stubEnv('VITE_BASE_URL', 'https://api.example.com')
    expect(await isChatAvailable()).toBe(false)
  })

  it('can be steered before start-up', async () => {
    // The hook has to be in place before startDemo, since it is meant to act while the modules
    // start.
    window.onPhone = (phone) => phone.set({ platform: 'other' })
    const { system } = await startDemo()
    await system.ready()
    expect(system.info.platform).toBe('other')
  })

  it('deliver a push tap and the back key', async () => {
    const { push, shell } = await startDemo()
    const heard = vi.fn()
    push.onTap(heard)
    shell.onBackKey(heard)
    window.phone.tapPush({ url: '/house/detail?id=', id: 12 })
    window.phone.pressBack()
    // The push tap hands over its whole payload, while the back key calls its listener without
    // arguments, hence the empty array.
    expect(heard.mock.calls).toEqual([[{ url: '/house/detail?id=', id: 12 }], []])
  })
})
