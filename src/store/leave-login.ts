import { closeUnder, currentPage, router, showToast, stack } from '@/runtime'
import { isLoginPage } from './session'
import { useUsersStore } from './users'

const HOME = { name: 'mainIndex' } as const
const BIND = { name: 'mainBind' } as const

function closeLoginsBelow() {
  for (const page of stack.value.slice(0, -1)) if (isLoginPage(page.route)) closeUnder(page)
}

/** Closes the login pages after a login, and returns to the page that asked for it, or opens the member's home. */
export async function leaveLogin() {
  const pages = stack.value
  const login = pages.findLast(({ route }) => route.name === 'mainLoginLogin')
  const asker = login && pages[pages.indexOf(login) - 1]
  const next = login?.given.values?.next
  closeLoginsBelow()
  // A deep link puts a home page below itself that was never shown. Do not go back to that one.
  if (!next && asker && (asker.state.opened || asker !== pages[0])) return router.back()

  await router.replace(next ?? HOME, ({ name }) => name === HOME.name)
  if (next && currentPage()?.route.name === HOME.name) showToast('当前登录用户不可访问该页面')
}

/** Called after a login while login pages may be open. */
export function continueAfterLogin() {
  for (const page of stack.value) page.isStale = true
  const route = currentPage()?.route
  if (!isLoginPage(route)) return closeLoginsBelow()
  // That page binds the phone number first, and then continues by itself.
  if (route?.name === BIND.name) return
  return useUsersStore().getUserinfoPhone ? leaveLogin() : router.push(BIND)
}
