import { settingValue } from '@/api'
import { isOn } from '@/api/switches'
import { system } from '@/platform/system'
import { waitWithTimeout, showModal, type Location, type PageRoute } from '@/runtime'
import { useUsersStore } from '@/store'

/** Redirects users to the payment page if they must pay before they can publish listings. */
export async function payToPublish(to: PageRoute): Promise<boolean | Location> {
  const users = useUsersStore()
  const mayPublish = () =>
    users.getUserinfoAccount === 'admin' || isOn(users.getUserinfo?.auths?.chongzhirenzheng?.is_renzheng)
  if (mayPublish() || !isOn(await settingValue('control.sw_auth_account_to_publish'))) return true
  // The user may have paid on another phone, and must not pay twice.
  await waitWithTimeout(users.refetchUserinfo())
  if (mayPublish()) return true
  // On iOS, users cannot pay in the app.
  if (system.isIOS()) {
    const content = 'IOS端暂不支持在线充值操作，请前往小程序我的钱包 -> 订单管理操作'
    await showModal({ title: '功能提醒', content, showCancel: false })
    return false
  }
  return { name: 'mainWalletPay', query: { is_auth_order: 1 }, given: { values: { next: to } } }
}
