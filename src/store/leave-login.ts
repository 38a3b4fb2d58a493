import { closeUnder, currentPage, router, showToast, stack } from '@/runtime'
import { isLoginPage } from './session'
import { useUsersStore } from './users'

const HOME = { name: 'mainIndex' } as const
const BIND = { name: 'mainBind' } as const

function closeLoginsBelow() {
  for (const page of stack.value.slice(0, -1)) if (isLoginPage(page.route)) closeUnder(page)
}

/** The login pages close, and whoever has logged in goes on where they were; at the member's home if no page had asked. */
export async function leaveLogin() {
  const pages = stack.value
  const login = pages.findLast(({ route }) => route.name === 'mainLoginLogin')
  const asker = login && pages[pages.indexOf(login) - 1]
  const next = login?.given.values?.next
  closeLoginsBelow()
  // An address that was opened has a home below it that nobody has seen.
  if (!next && asker && (asker.state.opened || asker !== pages[0])) return router.back()

  await router.replace(next ?? HOME, ({ name }) => name === HOME.name)
  if (next && currentPage()?.route.name === HOME.name) showToast('当前登录用户不可访问该页面')
}

/** Somebody has logged in while login pages are open. */
export function continueAfterLogin() {
  for (const page of stack.value) page.isStale = true
  const route = currentPage()?.route
  if (!isLoginPage(route)) return closeLoginsBelow()
  // That page has something to do first, and leaves by itself.
  if (route?.name === BIND.name) return
  return useUsersStore().getUserinfoPhone ? leaveLogin() : router.push(BIND)
}
