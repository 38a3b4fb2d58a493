import { computed, reactive, watch, type Ref } from 'vue'
import { api, reportUnhandled, type ResponseRecord } from '@/api'
import type { Counts } from '@/api/records/parts'
import { system } from '@/platform/system'
import { onShow, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { dashboardCounts, sectionSwitches, type Viewer } from './filter'

const nothingYet = () => ({
  unread: 0,
  resourceShow: false,
  /** True during the first request for the packages, to reserve space for their banner. */
  resourceAwaited: undefined as boolean | undefined,
  /** The counters of the section for clients. All others are in `totalStatData`. */
  statData: undefined as Counts | undefined,
  totalStatData: undefined as Counts | undefined,
})

/** Loads the figures of the member's home whenever a user sees the page. After a failure the old figures stay. */
export function useFigures(viewer: Ref<Viewer>) {
  const page = usePage()
  const users = useUsersStore()
  const state = reactive({
    ...nothingYet(),
    /** False while Apple reviews the app, because it must not offer anything for sale then. */
    appCheck: true,
    valueData: computed((): Counts => ({ ...state.statData, ...state.totalStatData })),
  })

  function getNumber() {
    const isRefetch = !!state.totalStatData
    const take = <Data>(request: Promise<ResponseRecord<Data>>, apply: (data?: Data) => void) =>
      request.then(
        ({ data }) => apply(data),
        (reason) => isRefetch || reportUnhandled(reason),
      )

    const { user, control } = viewer.value
    if (!user) return
    const switchObj = sectionSwitches(viewer.value)
    if (system.info.platform !== 'android' && isOn(control['ios.ios_checked'])) state.appCheck = false

    void take(api.getDashboardNoticeNum(), (data = []) => {
      state.unread = Number(data.findLast(({ type }) => type === 'all')?.unread) || 0
    })
    void take(api.getAdminIndex(), (data = {}) => (state.totalStatData = dashboardCounts(data)))
    if (switchObj.share) {
      state.resourceAwaited ??= true
      const packages = api.getMemberComboListParams({ roles: user.role_key, belong: 'user' })
      void take(packages, (data = []) => (state.resourceShow = data.length > 0)).then(
        () => (state.resourceAwaited = false),
      )
    }
    if (switchObj.client) void take(api.getCrmListStat(), (data) => (state.statData = data))
  }

  // The server does not notify the app when the account type changes, or when an agency removes the user.
  onShow(users.refetchUserinfo)
  onShow(getNumber)
  watch(
    () => users.getUserinfoId,
    () => {
      Object.assign(state, nothingYet())
      if (page.state.shown) getNumber()
    },
  )

  return state
}
