import { watch } from 'vue'
import { session } from '@/api/request'
import { currentPage, router, showToast, stack, type Location, type PageRoute, type RouteName } from '@/runtime'
import { changeViewer } from '@/runtime/navigation'
import { useSharerStore } from './sharer'
import { useUsersStore } from './users'

const LOGIN = 'mainLoginLogin'
const HOME = { name: 'mainIndex' } as const
const loginPages: RouteName[] = [LOGIN, 'mainLoginLogintel', 'mainLoginLoginpwd', 'mainRegister', 'mainBind']

export const isLoginPage = (route?: PageRoute) => !!route && loginPages.includes(route.name)

/** The login, and the page that it leads on to. Without one it leads back to the page that it was opened on. */
export const loginFor = (next?: PageRoute): Location => ({
  name: LOGIN,
  given: next && { values: { next: { name: next.name, query: next.query, given: next.given } } },
})

/** A visitor logs in above the page that is shown, which waits for them. */
export const askLogin = async (next?: PageRoute) => isLoginPage(currentPage()?.route) || router.push(loginFor(next))

/** The login pages close, and whoever has logged in goes on where they were; at the member's home if no page had asked. */
export async function leaveLogin() {
  const pages = stack.value
  const login = pages.findLast(({ route }) => route.name === LOGIN)
  const asker = login && pages[pages.indexOf(login) - 1]
  const next = login?.given.values?.next as { name: RouteName } | undefined
  // An address that was opened has a home below it that nobody has seen.
  if (!next && asker && (asker.state.opened || asker !== pages[0])) return router.backFrom(isLoginPage)

  await router.replace(next ?? HOME, (route) => isLoginPage(route) || route.name === HOME.name)
  if (next && currentPage()?.route.name === HOME.name) showToast('当前登录用户不可访问该页面')
}

async function goOn() {
  if (!stack.value.some(({ route }) => isLoginPage(route))) return
  for (const page of stack.value) page.hasNewUser = true
  const { route } = currentPage()!
  // That page has something to do first, and leaves by itself.
  if (route.name === 'mainBind') return
  if (!isLoginPage(route)) return router.backFrom(isLoginPage)
  if (!useUsersStore().getUserinfoPhone) return router.push({ name: 'mainBind' })
  return leaveLogin()
}

/** Keeps the open pages in step with who is logged in. */
export function followUsers() {
  const users = useUsersStore()
  watch(
    [() => users.getUserinfoId, () => users.getUserinfoAccount],
    ([id, kind], [before]) => {
      const isOver = !id && !!users.getLogoutReason
      if (before) useSharerStore().updateShareUserData()
      // A broker who has become an adviser finds none of the broker's pages open.
      changeViewer(id ? `${id} ${kind}` : undefined, isOver ? loginFor() : HOME, isOver)
    },
    // Not one frame more of the last user's pages.
    { flush: 'sync' },
  )
  watch(() => users.getLogins, goOn)
}

/** Gives the road of a request what it needs of the login, and of the pages that an answer can lead to. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.user = () => users.getUserinfo
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.logOut = () => users.updateUserinfo(undefined, '登录已失效')
  session.askLogin = () => askLogin()
  session.showMissing = () => router.replace({ name: 'commonError404' })
}
