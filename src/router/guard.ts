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
 * Returns whether the site's staff have switched off the page's module, for example Q&A. Despite its name, the function
 * closes nothing.
 */
const closeModules = (control: GlobalControl, { meta: { module } }: PageRoute) =>
  !!module && isOff(control[`control.${module}_switch`])

function toLogin(page: PageRoute, from?: PageRoute, opensPageAfterLogin = false): Location | false {
  const isFirstPage = !from || from.name === 'guideGuide'
  if (isFirstPage) return loginFor(page)
  void askLogin(opensPageAfterLogin ? page : undefined)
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

/** Returns whether the user has the rights to open a page. If not, the app should not show links to this page. */
export function mayOpen(location: Location): boolean {
  const route = resolveRoute(location)
  return !!route && hasRights(route)
}

let settingsRequest: Promise<unknown> | undefined

/** Loads the site's settings. If this fails, resolves to the error, and the page opens without the settings. */
function loadSettings() {
  const global = useGlobalStore()
  if (Object.keys(global.getGlobalControl).length) return
  return (settingsRequest ??= global
    .actionGlobalControl()
    .then(() => undefined)
    .catch((reason: unknown) => reason)
    .finally(() => (settingsRequest = undefined)))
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

    // The guide asks for the consent to the privacy terms, and then opens the page.
    if (isConsentDue())
      return (to && consentRoutes.includes(to.name)) || { name: 'guideGuide', given: { values: { next: to } } }

    const silentLogin = users.actionSilentLogin()
    if (to?.meta.rules) await waitWithTimeout(silentLogin, !from)
    if (overtaken.aborted) return false

    if (!to || closeModules(global.getGlobalControl, to)) return '/com/error/404'
    if (to.name !== 'mainBind' && users.getLogin && !users.getUserinfoPhone) {
      if (from?.name === 'mainBind') showToast('请先绑定手机号')
      return { name: 'mainBind' }
    }
    if (!to.meta.rules) return true

    if (!users.getLogin) {
      const willRestoreLogin = !users.getVisitor
      return toLogin(to, from, willRestoreLogin)
    }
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
