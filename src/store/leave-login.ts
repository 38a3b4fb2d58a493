import { closeUnder, currentPage, router, showToast, stack } from '@/runtime'
import { isLoginPage } from './session'
import { useUsersStore } from './users'

const MEMBER_HOME = { name: 'mainIndex' } as const
const BIND = { name: 'mainBind' } as const

function closeLoginsBelow() {
  for (const page of stack.value.slice(0, -1)) if (isLoginPage(page.route)) closeUnder(page)
}

/** After a login, returns the user to the page that required the login, or else opens the page with their account. */
export async function leaveLogin() {
  const pages = stack.value
  const login = pages.findLast(({ route }) => route.name === 'mainLoginLogin')
  const pageBelow = login && pages[pages.indexOf(login) - 1]
  const next = login?.given.values?.next
  closeLoginsBelow()
  // A link can open the app on the login page. The home page is then below, but the user has never seen it.
  const isUnseenHome = pageBelow === pages[0] && !pageBelow?.state.opened
  const hasPageToReturnTo = pageBelow && !isUnseenHome
  if (!next && hasPageToReturnTo) return router.back()

  await router.replace(next ?? MEMBER_HOME, ({ name }) => name === MEMBER_HOME.name)
  if (next && currentPage()?.route.name === MEMBER_HOME.name) showToast('当前登录用户不可访问该页面')
}

/** Closes the login pages after a login. If the account has no phone number, the user must first add one. */
export function continueAfterLogin() {
  for (const page of stack.value) page.refetchWhenShown()
  const route = currentPage()?.route
  const hasLeftLogin = !isLoginPage(route)
  if (hasLeftLogin) return closeLoginsBelow()
  // The page to add a phone number (`BIND`) closes the login pages itself when the user has added one.
  if (route?.name === BIND.name) return
  return useUsersStore().getUserinfoPhone ? leaveLogin() : router.push(BIND)
}
