import { defineStore } from 'pinia'
import { computed, shallowRef, watch } from 'vue'
import { api, getSetting, showFailure, type SettingValue } from '@/api'
import type { PluginRecord } from '@/api/records/site'
import { hasSystemConfig } from '@/api/settings'
import { isOff, isOn, isSet } from '@/api/switches'
import { im } from '@/platform/im'
import { system } from '@/platform/system'
import { controlKeys, type ControlKey } from './control-keys'

export type GlobalControl = Partial<Record<ControlKey, SettingValue>>

/** The site's settings for resized and watermarked copies of pictures. */
interface ImageStyle {
  /** The text that is added to a picture's URL to request a smaller copy, for example "?w={width}&h={height}". */
  imageResizeParam?: string
  filesystemDriver?: string
  imageWatermarkParam?: string
}

/** The store for the site's settings and plugins. */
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

  // Fill this store even if the site's settings load late, for example because the phone was offline at the start.
  watch(hasSystemConfig, actionGlobalControl)

  async function fetchPlugins() {
    const response = await api.getPluginListSwitch().catch(showFailure)
    pluginData = Object.values(response?.data ?? {})
    pluginRequest = undefined
  }

  /** Resolves to all plugins, which are optional parts of the site. Never rejects. */
  function actionGetPlugin(): Promise<PluginRecord[]>
  /** Resolves to whether the plugin `name` is on. Never rejects. */
  function actionGetPlugin(name: string): Promise<boolean>
  async function actionGetPlugin(name = '') {
    if (!pluginData.length) await (pluginRequest ??= fetchPlugins())
    return name ? isOn(pluginData.findLast((plugin) => plugin.name === name)?.enabled) : pluginData
  }

  return {
    getGlobalControl: computed(() => globalControl.value),
    /** False while an app store is reviewing the app. Some features, such as maps, are hidden during a review. */
    getAppChecked,
    getIm: computed(() => im.isAvailable && isOn(globalControl.value['control.im_switch'])),
    getImageStyle: computed(() => imageStyle.value),
    actionGlobalControl,
    actionGetPlugin,
  }
})
