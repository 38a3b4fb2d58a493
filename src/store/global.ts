import { defineStore } from 'pinia'
import { computed, ref, shallowRef, watch } from 'vue'
import { api, getSetting, type Id, type Row, type SettingValue } from '@/api'
import type { PluginRecord } from '@/api/records/site'
import type { ShareUserData } from '@/api/records/user'
import { hasSystemConfig } from '@/api/settings'
import { isOff, isOn, isSet } from '@/api/switches'
import { network } from '@/platform/network'
import { system } from '@/platform/system'
import { currentPage, router, type PageRoute } from '@/runtime'
import { controlKeys, type ControlKey } from './control-keys'

export type GlobalControl = Partial<Record<ControlKey, SettingValue>>

/** How the server is asked for a resized or watermarked copy of a picture. */
interface ImageStyle {
  /** A suffix with {width} and {height}. */
  imageResizeParam?: string
  filesystemDriver?: string
  imageWatermarkParam?: string
}

type ReturnRoute = Pick<PageRoute, 'name' | 'query' | 'given'>

/** What the whole app needs besides the login. */
export const useGlobalStore = defineStore('global', () => {
  const globalControl = shallowRef<GlobalControl>({})
  const imageStyle = shallowRef<ImageStyle>({})
  const metaInfo = shallowRef<Row>()
  const beforeUrl = shallowRef<ReturnRoute>()
  const shareUserData = shallowRef<ShareUserData>()
  const networkType = ref('')
  const videoPlay = ref(false)
  const videoplayId = ref<Id>(0)
  const indexAd = ref(true)
  const indexGuideLogin = ref(true)
  let pluginData: PluginRecord[] = []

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

  // When the guard's fetch has failed, any later question may be the one that brings the settings.
  watch(hasSystemConfig, actionGlobalControl)

  /** Whether the named plugin is enabled; without a name, all plugins. Never fails. */
  function actionGetPlugin(): Promise<PluginRecord[]>
  function actionGetPlugin(name: string): Promise<PluginRecord['enabled']>
  async function actionGetPlugin(name = '') {
    if (!pluginData.length) {
      const answer = await api.getPluginListSwitch().catch(() => undefined)
      pluginData = Object.values(answer?.data ?? {})
    }
    return name ? (pluginData.findLast((plugin) => plugin.name === name)?.enabled ?? false) : pluginData
  }

  async function actionMetaInfo({ routeName }: { routeName: string }) {
    const answer = await api.getSearchSeo(routeName).catch(() => undefined)
    if (answer) metaInfo.value = answer.data
  }

  /** With nothing, forgets the route. */
  function updateBeforeUrl(route?: ReturnRoute | '') {
    beforeUrl.value = route ? { name: route.name, query: route.query, given: route.given } : undefined
  }

  /** Log in first, then come back: to the page that is shown, unless another is named. */
  function actionBeforeUrl(route: ReturnRoute | undefined = currentPage()?.route) {
    updateBeforeUrl(route)
    return router.push({ name: 'mainLoginLogin' })
  }

  function updateShareUserData(user?: ShareUserData) {
    shareUserData.value = isOn(globalControl.value['control_m.control_m_share_all_switch']) ? user : undefined
  }

  return {
    getGlobalControl: computed(() => globalControl.value),
    /** No store review is running, so what a review hides may show. */
    getAppChecked,
    getIm: computed(() => isOn(globalControl.value['control.im_switch'])),
    getImageStyle: computed(() => imageStyle.value),
    /** The SEO texts of the page being shown. */
    getMetaInfo: computed(() => metaInfo.value),
    /** Where to return after the login. */
    getBeforeUrl: computed(() => beforeUrl.value),
    getNetworkType: computed(() => networkType.value),
    /** The user has agreed to play videos without wifi. */
    getVideoPlay: computed(() => videoPlay.value),
    /** The one video that plays; 0 for none. */
    getVideoplayId: computed(() => videoplayId.value),
    /** The sharer shown on pages that were opened without one of their own. */
    getShareUserData: computed(() => shareUserData.value),
    /** The home page may still show its pop-up advert, and its invitation to log in. */
    getIndexAd: computed(() => indexAd.value),
    getIndexGuideLogin: computed(() => indexGuideLogin.value),
    updateMetaInfo: (texts?: Row) => void (metaInfo.value = texts),
    updateVideoPlay: () => void (videoPlay.value = true),
    updateVideoplayId: (id?: Id) => void (videoplayId.value = id || 0),
    updateIndexAd: (flag = false) => void (indexAd.value = flag),
    updateIndexGuideLogin: (flag = false) => void (indexGuideLogin.value = flag),
    updateBeforeUrl,
    updateShareUserData,
    actionGlobalControl,
    actionGetPlugin,
    actionMetaInfo,
    actionBeforeUrl,
    actionNetworkType: () => network.watch((type) => (networkType.value = type)),
  }
})
