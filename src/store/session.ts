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

/** Returns the location of the login page. After the login it opens `next`, or goes back to the current page. */
export const loginFor = (next?: PageRoute): Location => ({
  name: LOGIN,
  given: next && { values: { next } },
})

/** Opens the login above the visible page, unless it is open. */
export const askLogin = async (next?: PageRoute) => isLoginPage(currentPage()?.route) || router.push(loginFor(next))

/** Updates the page stack when the user changes. */
export function followUsers() {
  const users = useUsersStore()
  watch(
    [() => users.getUserinfoId, () => users.getUserinfoAccount],
    ([id, kind], [before]) => {
      const isOver = !id && !!users.getLogoutReason
      if (before) useSharerStore().updateShareUserData()
      const viewer = id ? `${id} ${kind}` : undefined
      const page = currentPage()
      // Same user, new account type: keep the current page open if it has unsent input and the new type may use it.
      if (id === before && page?.hasUnsentInput() && page.route.meta.group?.includes(kind) !== false)
        page.viewer = viewer
      changeViewer(viewer, isOver ? loginFor() : { name: 'mainIndex' }, isOver)
    },
    // Synchronously, so that the previous user's pages are not visible for another frame.
    { flush: 'sync' },
  )
  // The user may have changed their account on another phone, or the stored login may still wait for a connection.
  const catchUp = () => document.hidden || isConsentDue() || users.refetchUserinfo()
  document.addEventListener('visibilitychange', catchUp)
  addEventListener('online', catchUp)
  // Not needed for the first screen.
  watch(
    () => users.getLogins,
    async () => hasLoginPage() && (await import('./leave-login')).continueAfterLogin(),
  )
}

/** Sets the callbacks of the request layer. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.user = () => users.getUserinfo
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.endLogin = (isNeeded) => {
    const reason = '登录已失效'
    users.updateUserinfo(undefined, reason)
    if (!isNeeded) return reason
    // The login page shows the reason itself.
    void askLogin()
    return undefined
  }
  session.onRefused = () => {
    void users.refetchUserinfo()
    currentPage()?.emit('refetch', 'stale')
  }
  session.onUnknownEndpoint = () => router.replace({ name: 'commonError404' })
}
