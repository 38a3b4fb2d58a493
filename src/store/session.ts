import { watch } from 'vue'
import { session } from '@/api/request'
import { addressOf, currentPage, router, showToast, type Location, type PageRoute, type RouteName } from '@/runtime'
import { changeViewer } from '@/runtime/navigation'
import { useLoginReturnStore } from './login-return'
import { useSharerStore } from './sharer'
import { useUsersStore } from './users'

const LOGIN: Location = { name: 'mainLoginLogin' }
const loginPages: RouteName[] = ['mainLoginLogin', 'mainLoginLogintel', 'mainLoginLoginpwd', 'mainRegister']

export const isLoginPage = (route?: PageRoute) => !!route && loginPages.includes(route.name)

const isSame = (one: Pick<PageRoute, 'name' | 'query'>, other: Pick<PageRoute, 'name' | 'query'>) =>
  addressOf(one.name, one.query) === addressOf(other.name, other.query)

/** The login pages close, and the page that asked for them opens anew. */
async function leaveLogin() {
  if (!isLoginPage(currentPage()?.route)) return
  const loginReturn = useLoginReturnStore()
  const asker = loginReturn.getBeforeUrl
  loginReturn.updateBeforeUrl()
  const target = asker ?? ({ name: 'mainIndex', query: {} } as const)
  await router.replace(target, (route) => isLoginPage(route) || isSame(route, target))
  if (asker && currentPage()?.route.name !== asker.name) showToast('当前登录用户不可访问该页面')
}

/** Keeps the open pages in step with who is logged in. */
export function followUsers() {
  const users = useUsersStore()
  watch(
    [() => users.getUserinfoId, () => users.getUserinfoAccount],
    ([id, kind], [before]) => {
      const shown = currentPage()?.route
      const isOver = !id && users.getLogoutReason
      if (before) useSharerStore().updateShareUserData()
      if (isOver) useLoginReturnStore().updateBeforeUrl(shown, before)
      // A broker who has become an adviser finds none of the broker's pages open.
      changeViewer(id ? `${id} ${kind}` : undefined, isOver ? LOGIN : { name: 'mainIndex' })
    },
    // Not one frame more of the last user's pages.
    { flush: 'sync' },
  )
  watch(() => users.getLogins, leaveLogin)
}

/** Gives the road of a request what it needs of the login, and of the pages that an answer can lead to. */
export function connectSession() {
  const users = useUsersStore()
  session.token = () => users.getToken
  session.user = () => users.getUserinfo
  session.renew = (token) => users.actionToken({ token, bool: false })
  session.logOut = () => users.updateUserinfo(undefined, '登录已失效')
  session.askLogin = () => isLoginPage(currentPage()?.route) || useLoginReturnStore().actionBeforeUrl()
  session.showMissing = () => router.replace({ name: 'commonError404' })
}
