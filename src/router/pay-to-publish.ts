import { settingValue } from '@/api'
import { isOn } from '@/api/switches'
import { system } from '@/platform/system'
import { waitWithTimeout, showModal, type Location, type PageRoute } from '@/runtime'
import { useUsersStore } from '@/store'

/**
 * Decides whether a page opens on which the user can publish a listing. On some sites, users must first pay money into
 * their wallet once. The router acts on the result:
 *
 * - true: the page opens, because the user has paid or need not pay.
 * - A location: the router redirects the user to this location, the payment page.
 * - false: no page opens. This is the result on iOS, where users cannot pay in the app. A message tells them where to
 *   pay.
 */
export async function payToPublish(to: PageRoute): Promise<boolean | Location> {
  const users = useUsersStore()
  const mayPublish = () =>
    users.getUserinfoAccount === 'admin' || isOn(users.getUserinfo?.auths?.chongzhirenzheng?.is_renzheng)
  if (mayPublish() || !isOn(await settingValue('control.sw_auth_account_to_publish'))) return true
  // Refetch the profile, because the user may already have paid, for example on another phone, and must not pay twice.
  await waitWithTimeout(users.refetchUserinfo())
  if (mayPublish()) return true
  if (system.isIOS()) {
    const content = 'IOS端暂不支持在线充值操作，请前往小程序我的钱包 -> 订单管理操作'
    await showModal({ title: '功能提醒', content, showCancel: false })
    return false
  }
  return { name: 'mainWalletPay', query: { is_auth_order: 1 }, given: { values: { next: to } } }
}
