import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { projectRoot } from '../../scripts/build'
import type { App } from './app'

/**
 * Runs the app with Capacitor's own bridge and the JavaScript of its plugins, as on a phone. Only the native code of the
 * plugins is simulated.
 */

export type NativePlatform = 'android' | 'ios'

type Options = Record<string, unknown>

interface PluginCall {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

/** What a plugin's native code answers. With "silence" it never does. */
type NativeAnswer = { data?: object } | { error: { message: string; code?: string } } | 'silence'

interface NativePhone {
  calls: PluginCall[]
  /** The answers that a test has set, by methods such as "Media.savePhoto". */
  answers: Partial<Record<string, NativeAnswer>>
}

declare global {
  interface Window {
    nativePhone: NativePhone
  }
}

/** Simulates the native code. Runs in the browser, so it cannot use anything from outside. */
function installPlugins(platform: NativePlatform) {
  const isIOS = platform === 'ios'
  const albums: { name: unknown; identifier: string }[] = []
  const keyOf = ({ prefixedKey }: Options) => String(prefixedKey).replace('capacitor-storage_', '')

  /** The plugins that the app calls, with the results of their Java and Swift code. */
  const plugins: Record<string, Record<string, (options: Options) => object | void>> = {
    App: {
      getInfo: () => ({ name: 'Tenvara', id: 'com.tenvara.app', build: '30500', version: '3.5.0' }),
      exitApp() {},
    },
    AppLauncher: { openUrl: () => ({ completed: true }) },
    Clipboard: { write() {} },
    Console: { log() {} },
    Device: {
      getInfo: () =>
        isIOS
          ? { model: 'iPhone14,5', osVersion: '17.2', manufacturer: 'Apple' }
          : { model: 'M2012K11AC', osVersion: '13', manufacturer: 'Xiaomi' },
    },
    Geolocation: {
      checkPermissions: () => ({ location: 'granted', coarseLocation: 'granted' }),
      getCurrentPosition: () => ({ timestamp: Date.now(), coords: { latitude: 29.087, longitude: 119.639 } }),
    },
    InAppBrowser: { openInSystemBrowser() {}, openInExternalBrowser() {} },
    Media: {
      getAlbums: () => ({ albums }),
      createAlbum: ({ name }) => void albums.push({ name, identifier: `/storage/emulated/0/${name}` }),
      savePhoto: () => (isIOS ? { identifier: '1/L0/001' } : { filePath: '/storage/emulated/0/IMG_1.jpg' }),
    },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    SecureStorage: {
      internalGetItem: (options) => ({ data: localStorage.getItem(keyOf(options)) }),
      internalSetItem: (options) => localStorage.setItem(keyOf(options), String(options.data)),
      internalRemoveItem: (options) => localStorage.removeItem(keyOf(options)),
    },
    SplashScreen: { hide() {} },
    SystemBars: { setStyle() {} },
    ...(isIOS
      ? { Keyboard: { setAccessoryBarVisible() {} } }
      : { NativeSettings: { openAndroid: () => ({ status: true }) } }),
  }
  const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }))
  const capacitor = { Plugins: {}, PluginHeaders, fromNative(_result: object) {} }
  const phone: NativePhone = { calls: [], answers: {} }

  function receive(call: PluginCall) {
    const { pluginId, methodName, options } = call
    phone.calls.push(call)
    if (methodName.endsWith('Listener')) return
    const result = phone.answers[`${pluginId}.${methodName}`] ?? { data: plugins[pluginId]![methodName]!(options) }
    if (result !== 'silence')
      setTimeout(() => capacitor.fromNative({ ...call, success: !('error' in result), save: false, ...result }))
  }

  Object.assign(window, {
    nativePhone: phone,
    Capacitor: capacitor,
    ...(isIOS
      ? { webkit: { messageHandlers: { bridge: { postMessage: receive } } } }
      : { androidBridge: { postMessage: (call: string) => receive(JSON.parse(call)) } }),
  })
  // Web views do not report whether the user has allowed the microphone.
  Object.defineProperty(navigator, 'permissions', { value: undefined })
}

const BRIDGES = {
  android: '@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: '@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
}

/** Returns the script that Capacitor runs before the app. */
export const nativeBridge = (platform: NativePlatform) =>
  `;(${installPlugins})('${platform}')
  ${readFileSync(join(projectRoot, 'node_modules', BRIDGES[platform]), 'utf8')}`

/** Sets the answer of a plugin's method: `nativeAnswer(app, 'AppLauncher.openUrl', { data: { completed: false } })`. */
export const nativeAnswer = (app: App, method: string, answer: NativeAnswer) =>
  app.page.evaluate((given) => void (window.nativePhone.answers[given.method] = given.answer), { method, answer })

/** Resolves to the options of each call of a plugin's method. */
export const nativeCalls = (app: App, method: string) =>
  app.page.evaluate(
    (asked) =>
      window.nativePhone.calls
        .filter(({ pluginId, methodName }) => `${pluginId}.${methodName}` === asked)
        .map(({ options }) => options),
    method,
  )
