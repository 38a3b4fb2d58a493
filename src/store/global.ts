import { defineStore } from 'pinia'
import { computed, shallowRef, watch } from 'vue'
import { api, getSetting, showFailure, type SettingValue } from '@/api'
import type { PluginRecord } from '@/api/records/site'
import { hasSystemConfig } from '@/api/settings'
import { isOff, isOn, isSet } from '@/api/switches'
import { system } from '@/platform/system'
import { controlKeys, type ControlKey } from './control-keys'

export type GlobalControl = Partial<Record<ControlKey, SettingValue>>

/** How to request a resized or watermarked copy of a picture. */
interface ImageStyle {
  /** A suffix with {width} and {height}. */
  imageResizeParam?: string
  filesystemDriver?: string
  imageWatermarkParam?: string
}

/** The site's settings and plugins. */
export const useGlobalStore = defineStore('global', () => {
  const globalControl = shallowRef<GlobalControl>({})
  const imageStyle = shallowRef<ImageStyle>({})
  let pluginData: PluginRecord[] = []
  let pluginRequest: Promise<unknown> | undefined

  const getAppChecked = computed(() => {
    const flag = [globalControl.value['ios.ios_checked'], globalControl.value['android.android_checked']].find(isSet)
    return isOff(flag)
  })

  async function actionGlobalControl() {
    const reviewFlag: ControlKey = system.isIOS() ? 'ios.ios_checked' : 'android.android_checked'
    const [control, fragments] = await Promise.all([
      getSetting<GlobalControl>({ key: [...controlKeys, reviewFlag] }),
      getSetting<ImageStyle>({
        key: ['imageResizeParam', 'filesystemDriver', 'imageWatermarkParam'],
        type: 'fragment',
      }),
    ])
    globalControl.value = control.data ?? {}
    imageStyle.value = fragments.data ?? {}
    return control
  }

  // If the route guard could not load the settings, any later request may do so.
  watch(hasSystemConfig, actionGlobalControl)

  async function fetchPlugins() {
    const response = await api.getPluginListSwitch().catch(showFailure)
    pluginData = Object.values(response?.data ?? {})
    pluginRequest = undefined
  }

  /** Resolves to whether the named plugin is enabled, or to all plugins without a name. Never rejects. */
  function actionGetPlugin(): Promise<PluginRecord[]>
  function actionGetPlugin(name: string): Promise<PluginRecord['enabled']>
  async function actionGetPlugin(name = '') {
    if (!pluginData.length) await (pluginRequest ??= fetchPlugins())
    return name ? (pluginData.findLast((plugin) => plugin.name === name)?.enabled ?? false) : pluginData
  }

  return {
    getGlobalControl: computed(() => globalControl.value),
    /** Whether no app store is reviewing the app. During a review some features are hidden. */
    getAppChecked,
    getIm: computed(() => isOn(globalControl.value['control.im_switch'])),
    getImageStyle: computed(() => imageStyle.value),
    actionGlobalControl,
    actionGetPlugin,
  }
})
