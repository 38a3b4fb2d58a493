/** Decides what each user can see and do on the page of a distribution project. */
import { computed, reactive } from 'vue'
import { api } from '@/api'
import type { DistributionRecord } from '@/api/records/distribution'
import { blockMixin, type DetailPage } from '@/mixin'
import { onHide, onRefetch, waitWithTimeout, router, showModal, showToast } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn, requireLogin } from '@/utils'
import { isFirm } from '@/utils/distribution'

/** The codes of the access check. With any other code, the user must get a certification first. */
export const ACCESS = { granted: 0, denied: -1 }

interface AuthAccess {
  code: number
  status?: string
  message?: string
}

type Mode = 'logIn' | 'merchant' | 'channelChoice' | 'restricted' | 'blocked' | 'open'

const LOGIN_DELAY = 4000

const isRestricted = (project: DistributionRecord) => isOn(project.distribution_mode)

export function modeOf(project: DistributionRecord, viewer: 'visitor' | 'firm' | 'seller', access: AuthAccess): Mode {
  if (!isRestricted(project)) return viewer !== 'visitor' && access.status === 'error' ? 'blocked' : 'open'
  if (viewer === 'visitor') return 'logIn'
  if (viewer === 'firm') return 'merchant'
  return access.code === ACCESS.denied ? 'channelChoice' : 'restricted'
}

/** Call `decide` after each load of the project. It runs `loadExtras` if the sheet is open to the user. */
export function useAccess(page: DetailPage<DistributionRecord>, loadExtras: () => unknown) {
  const users = useUsersStore()
  let cancelLogin: (() => void) | undefined

  const verdict = blockMixin(async () => {
    // Wait for the login at the app's start, because a user would be treated as a visitor before.
    await waitWithTimeout(users.actionSilentLogin())
    const { code, status, message, data } = await api.getAccessReport({ id: page.detail.id })
    const authAccess: AuthAccess = { code: Number(code), status, message: String(message || data?.message || '') }
    const viewer = !users.getLogin ? 'visitor' : isFirm() ? 'firm' : 'seller'
    return { authAccess, mode: modeOf(page.detail, viewer, authAccess) }
  })

  const sequels: Partial<Record<Mode, (access: AuthAccess) => unknown>> = {
    open: loadExtras,
    logIn() {
      showToast('该分销仅限特定用户报备，请先登陆', { duration: LOGIN_DELAY })
      cancelLogin = page.host.after(LOGIN_DELAY, () => requireLogin())
    },
    async blocked({ message: content }) {
      const agreed = await showModal({ title: '温馨提示', content, showCancel: false, confirmText: '立即前往' })
      if (agreed) await router.push({ name: 'mainUserinfoSet' })
    },
  }

  async function decide(before?: Mode) {
    await verdict.refetch()
    // The access check has failed, but an unrestricted sheet does not need it: the server checks each client report.
    if (verdict.status === 'error' && !isRestricted(page.detail)) await loadExtras()
    if (verdict.status !== 'ready' || !verdict.data || verdict.data.mode === before) return
    await sequels[verdict.data.mode]?.(verdict.data.authAccess)
  }

  onHide(() => {
    const isInBackground = page.host.state.shown
    if (!isInBackground) cancelLogin?.()
  })
  // After a login the user may have other rights than the visitor had.
  onRefetch(() => verdict.data && decide(verdict.data.mode))

  return reactive({
    mode: computed(() => verdict.data?.mode),
    authAccess: computed((): AuthAccess => verdict.data?.authAccess ?? { code: ACCESS.granted }),
    /** Whether a restricted sheet must stay hidden, because the choice of a channel may replace it. */
    pending: computed(() => !verdict.data && isRestricted(page.detail)),
    failed: computed(() => verdict.status === 'error'),
    decide,
  })
}

export type Access = ReturnType<typeof useAccess>
