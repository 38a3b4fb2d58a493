import { showFailure } from '@/api'
import { abortRequests } from '@/api/request'
import { isOff } from '@/api/switches'
import { isConsentDue } from '@/platform/consent'
import {
  hideLoading,
  hideToast,
  waitWithTimeout,
  showModal,
  showToast,
  type Location,
  type PageRoute,
  type RouteName,
} from '@/runtime'
import { resolveRoute, type Guards } from '@/runtime/navigation'
import { useGlobalStore, useSeoStore, useUsersStore, type GlobalControl } from '@/store'
import { askLogin, isLoginPage, loginFor } from '@/store/session'

/** The pages that can open before the user has agreed to the privacy terms. */
const consentRoutes: RouteName[] = ['guideGuide', 'commonAgreementAgreement', 'webviewWebview']
const publishingRoutes: RouteName[] = ['mainSaleShow', 'mainSaleSimple', 'mainRentShow', 'mainRentSimple']

/**
 * Returns true if the URL of a page is unknown (`to` is then undefined), or if the page belongs to a part of the site
 * that the site's staff have switched off.
 */
const closeModules = (control: GlobalControl, to?: PageRoute) =>
  !to || (!!to.meta.module && isOff(control[`control.${to.meta.module}_switch`]))

/**
 * Opens the login page instead of the page `to`. After a login, the app normally goes back to the page on which the
 * user was before. This is `from`, so the user has to open `to` again. There are two exceptions:
 *
 * - If the app has just started, there is no page `from`, so `to` opens after the login.
 * - If the caller has passed the page `next`, this page opens after the login.
 */
function toLogin(to: PageRoute, from?: PageRoute, next?: PageRoute): Location | false {
  if (!from) return loginFor(to)
  void askLogin(next)
  return false
}

function hasRights({ meta: { menuKey, role, group } }: PageRoute): boolean {
  const users = useUsersStore()
  return (
    (!menuKey || !users.getMenuKnown || users.getMenuKeyArr.includes(menuKey)) &&
    (!role || role.includes(users.getUserinfoRole)) &&
    (!group || group.includes(users.getUserinfoAccount))
  )
}

/** Whether the user has the rights to open a page. Links to pages that the user may not open are hidden. */
export function mayOpen(location: Location): boolean {
  const route = resolveRoute(location)
  return !!route && hasRights(route)
}

let settingsRead: Promise<unknown> | undefined

/**
 * Loads the site's settings, unless they are already loaded. If the request fails, resolves to the error: the app
 * continues without the settings, and the next navigation tries again.
 */
function loadSettings() {
  const global = useGlobalStore()
  if (Object.keys(global.getGlobalControl).length) return
  return (settingsRead ??= global
    .actionGlobalControl()
    .then(() => undefined)
    .catch((reason: unknown) => reason)
    .finally(() => (settingsRead = undefined)))
}

export const guards: Guards = {
  async before(to, from, overtaken) {
    const global = useGlobalStore()
    const seo = useSeoStore()
    const users = useUsersStore()

    const settingsFailure = await waitWithTimeout(loadSettings(), !from)
    if (overtaken.aborted) return false

    seo.updateMetaInfo()
    hideLoading()
    hideToast()
    abortRequests()
    showFailure(settingsFailure)

    // Until the user has agreed to the privacy terms, the app may not send any data about them. Restoring the stored
    // login would send the user's token, so check the agreement first.
    if (isConsentDue()) return (to && consentRoutes.includes(to.name)) || { name: 'guideGuide' }

    const silentLogin = users.actionSilentLogin()
    if (to?.meta.rules) await waitWithTimeout(silentLogin, !from)
    if (overtaken.aborted) return false

    if (!to || closeModules(global.getGlobalControl, to)) return '/com/error/404'
    if (to.name !== 'mainBind' && users.getLogin && !users.getUserinfoPhone) {
      if (from?.name === 'mainBind') showToast('请先绑定手机号')
      return { name: 'mainBind' }
    }
    if (!to.meta.rules) return true

    // The page `to` needs a login, but no user is logged in. So open the login page. What happens after the login
    // depends on whether the phone has a stored login from an earlier session:
    // - If it has none, the user is a visitor (`getVisitor`). After the login, the app goes back to the page `from`,
    //   and the user has to open `to` again.
    // - If it has one, the server has not confirmed it yet, for example because the phone is offline. As soon as the
    //   server confirms it, the login page closes by itself and `to` opens.
    if (!users.getLogin) return toLogin(to, from, users.getVisitor ? undefined : to)
    if (!hasRights(to)) {
      if (isLoginPage(from)) return { name: 'mainIndex' }
      const confirmed = await showModal({ title: '权限提醒', content: '当前登录用户不可访问该页面，是否切换用户？' })
      return confirmed && toLogin(to, from)
    }
    return publishingRoutes.includes(to.name) ? (await import('./pay-to-publish')).payToPublish(to) : true
  },

  after(to) {
    if (to.meta.set_seo) void useSeoStore().actionMetaInfo({ routeName: to.name })
  },
}
