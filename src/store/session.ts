import { watch } from 'vue'
import { session } from '@/api/request'
import { isConsentDue } from '@/platform/consent'
import { currentPage, router, stack, type Location, type PageRoute, type RouteName } from '@/runtime'
import { changeViewer } from '@/runtime/navigation'
import { useSharerStore } from './sharer'
import { useUsersStore } from './users'

const LOGIN = 'mainLoginLogin'
const loginPages: RouteName[] = [LOGIN, 'mainLoginLogintel', 'mainLoginLoginpwd', 'mainRegister', 'mainBind']

export const isLoginPage = (route?: PageRoute) => !!route && loginPages.includes(route.name)

const hasLoginPage = () => stack.value.some(({ route }) => isLoginPage(route))

/** The login, and the page that it leads on to. Without one it leads back to the page that it was opened on. */
export const loginFor = (next?: PageRoute): Location => ({
  name: LOGIN,
  given: next && { values: { next } },
})

/** A visitor logs in above the page that is shown, which waits for them. */
export const askLogin = async (next?: PageRoute) => isLoginPage(currentPage()?.route) || router.push(loginFor(next))

/** Keeps the open pages in step with who is logged in. */
export function followUsers() {
  const users = useUsersStore()
  watch(
    [() => users.getUserinfoId, () => users.getUserinfoAccount],
    ([id, kind], [before]) => {
      const isOver = !id && !!users.getLogoutReason
      if (before) useSharerStore().updateShareUserData()
      const viewer = id ? `${id} ${kind}` : undefined
      const page = currentPage()
      // A broker who has become an adviser finds none of the broker's pages open, but what an adviser may send, too.
      if (id === before && page?.hasUnsentInput() && page.route.meta.group?.includes(kind) !== false)
        page.viewer = viewer
      changeViewer(viewer, isOver ? loginFor() : { name: 'mainIndex' }, isOver)
    },
    // Not one frame more of the last user's pages.
    { flush: 'sync' },
  )
  // They may have changed their number or their account on another phone, or wait for a network to be logged in.
  const catchUp = () => document.hidden || isConsentDue() || users.refetchUserinfo()
  document.addEventListener('visibilitychange', catchUp)
  addEventListener('online', catchUp)
  // The first screen does without that.
  watch(
    () => users.getLogins,
    async () => hasLoginPage() && (await import('./leave-login')).continueAfterLogin(),
  )
}

/** Gives the road of a request what it needs of the login, and of the pages that an answer can lead to. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.user = () => users.getUserinfo
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.endLogin = (isNeeded) => {
    const reason = '登录已失效'
    users.updateUserinfo(undefined, reason)
    if (!isNeeded) return reason
    // A visitor too; and the login tells the reason itself.
    void askLogin()
    return undefined
  }
  session.onRefused = () => {
    void users.refetchUserinfo()
    currentPage()?.emit('refetch', 'stale')
  }
  session.onUnknownEndpoint = () => router.replace({ name: 'commonError404' })
}
