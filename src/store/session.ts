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

/** Returns the location of the login page. After the login, the app opens `next`, or goes back to the page below. */
export const loginFor = (next?: PageRoute): Location => ({
  name: LOGIN,
  given: next && { values: { next } },
})

/** Opens the login page, unless a login page is already visible. `next` is the page that opens after the login. */
export const askLogin = async (next?: PageRoute) => isLoginPage(currentPage()?.route) || router.push(loginFor(next))

/** Watches for logins, logouts and changes of the account type, and closes the pages that the user must not see. */
export function followUsers() {
  const users = useUsersStore()
  watch(
    [() => users.getUserinfoId, () => users.getUserinfoAccount],
    ([id, kind], [before]) => {
      const hasExpired = !id && !!users.getLogoutReason
      if (before) useSharerStore().updateShareUserData()
      // A user with a new account type counts as a new viewer, because they may see different pages.
      const viewer = id ? `${id} ${kind}` : undefined
      const page = currentPage()
      const isSameUser = id === before
      const mayUsePage = page?.route.meta.group?.includes(kind) !== false
      const mustStayOpen = isSameUser && mayUsePage && page?.hasUnsentInput()
      if (page && mustStayOpen) page.viewer = viewer
      changeViewer(viewer, hasExpired ? loginFor() : { name: 'mainIndex' }, hasExpired)
    },
    // Run synchronously, so that the previous user's pages disappear at once.
    { flush: 'sync' },
  )
  function refetchUser() {
    if (!document.hidden && !isConsentDue()) void users.refetchUserinfo()
  }
  document.addEventListener('visibilitychange', refetchUser)
  addEventListener('online', refetchUser)
  // Import `leave-login` only after a login, because the app's first screen does not need it.
  watch(
    () => users.getLogins,
    async () => hasLoginPage() && (await import('./leave-login')).continueAfterLogin(),
  )
}

/** Sets the callbacks of `api/request.ts`, for example to read the token or to log the user out. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.user = () => users.getUserinfo
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.endLogin = () => {
    const reason = '登录已失效'
    users.updateUserinfo(undefined, reason)
    return reason
  }
  session.askLogin = () => void askLogin()
  session.refetchPage = () => {
    void users.refetchUserinfo()
    currentPage()?.emit('refetch', 'stale')
  }
}
