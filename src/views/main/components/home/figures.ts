import { computed, reactive, watch, type Ref } from 'vue'
import { api } from '@/api'
import type { Counts } from '@/api/records/member'
import { system } from '@/platform/system'
import { onShow, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { dashboardCounts, sectionSwitches, type Viewer } from './filter'

const nothingYet = () => ({ unread: 0, hasPackages: false, clients: {} as Counts, dashboard: {} as Counts })

/** What the member's home asks the server, each time it shows to a user. A failed request leaves its figures as they were. */
export function useFigures(viewer: Ref<Viewer>) {
  const page = usePage()
  const users = useUsersStore()
  const state = reactive({
    ...nothingYet(),
    /** While Apple reviews the app, nothing that is sold may show. */
    underReview: false,
    counts: computed((): Counts => ({ ...state.clients, ...state.dashboard })),
  })

  async function reloadProfile() {
    const { data } = await api.getUserProfile()
    // This request outlives navigation, and must not undo a logout.
    if (users.getUserinfoId === data.id) await users.actionUserinfo(data)
  }

  function load() {
    const { user, control } = viewer.value
    if (!user) return
    const switches = sectionSwitches(viewer.value)
    state.underReview ||= system.info.platform !== 'android' && isOn(control['ios.ios_checked'])

    void api
      .getDashboardNoticeNum()
      .then(({ data }) => (state.unread = Number(data.findLast(({ type }) => type === 'all')?.unread) || 0))
    // The mark is never cleared: from then on every show refreshes the profile.
    if (page.isReLoad) void reloadProfile()
    void api.getAdminIndex().then(({ data }) => (state.dashboard = dashboardCounts(data)))
    if (switches.share)
      void api
        .getMemberComboListParams({ roles: user.role_key, belong: 'user' })
        .then(({ data }) => (state.hasPackages = data.length > 0))
    if (switches.client) void api.getCrmListStat().then(({ data }) => (state.clients = data))
  }

  onShow(load)
  watch(
    () => users.getUserinfoId,
    () => {
      Object.assign(state, nothingYet())
      if (page.state.shown) load()
    },
  )

  return state
}
