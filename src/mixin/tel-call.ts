/** The functions of the call buttons. A privacy number forwards a call and hides the numbers of both people. */
import { api, ApiError, failureText, showFailure, type Params, type ResponseRecord } from '@/api'
import type { SecretNoRecord } from '@/api/records/site'
import { hasSystemConfig } from '@/api/settings'
import { hideLoading, router, showLoading, showModal, showToast } from '@/runtime'
import { useGlobalStore } from '@/store'
import { isOff, isOn, requireLogin, secretNoText, telCallRecord, type CallTargetRecord } from '@/utils'

const NOT_VIP = '您还不是vip，暂无法查看'

/** Shows why the server has refused to return a phone number. If only VIP members can see it, offers a membership. */
export async function showPhoneRefusal(reason: unknown, tell: (reason: unknown) => void = showFailure) {
  if (failureText(reason) !== NOT_VIP) return tell(reason)
  const upgrade = await showModal({ title: '提示', content: NOT_VIP, confirmText: '升级vip' })
  if (upgrade) await router.push({ name: 'mainVip' })
}

let latestTap: string | undefined

/**
 * Sends the request of a tapped button, such as a call button. If the user taps another such button before the response
 * arrives, rejects with a 'replaced' error, for which the app shows no message.
 */
export async function fetchForLatestTap<Query, Answer>(
  loadingText: string,
  query: Query,
  request: (query: Query) => Promise<Answer>,
) {
  const tap = JSON.stringify(query)
  // The second tap of a double tap sends no request.
  if (latestTap === tap) throw new ApiError('replaced')
  latestTap = tap
  showLoading(loadingText)
  try {
    const answer = await request(query)
    if (latestTap !== tap) throw new ApiError('replaced')
    return answer
  } finally {
    if (latestTap === tap) {
      latestTap = undefined
      hideLoading()
    }
  }
}

/** Ignores the response that the previously tapped button waits for, because the user has tapped another one. */
function replaceLatestTap() {
  if (latestTap) hideLoading()
  latestTap = undefined
}

type RequestNumber = (query: Params) => Promise<ResponseRecord<SecretNoRecord | undefined>>

export const awaitNumber = async (request: RequestNumber, query: Params, separator?: string) =>
  secretNoText((await fetchForLatestTap('获取号码中...', query, request)).data, separator)

/** Requests a privacy number that forwards the call to `target`, and dials this number. */
async function getSecretno(target: CallTargetRecord) {
  const query = {
    object_type: target.object_type || undefined,
    object_id: target.object_id || undefined,
    user_id: target.user_id || undefined,
  }
  try {
    const phone = await awaitNumber((params) => api.getSecretno(params), query)
    if (phone) telCallRecord({ ...target, phone })
    else showToast('隐私号绑定错误，请稍后重试')
  } catch (reason) {
    showFailure(reason, '隐私号绑定出错，')
  }
}

const callPerson = (target: CallTargetRecord) => getSecretno({ ...target, user_id: target.id || target.user_id })

/** Requests the phone number of a listing's owner, and dials it. The server returns this number only to VIP members. */
async function callOwner(target: CallTargetRecord) {
  if (!(await requireLogin())) return
  const { object_type, object_id } = target
  await awaitNumber(api.getHousePhone, { object_type, object_id }).then(
    (phone) => telCallRecord({ ...target, phone }),
    showPhoneRefusal,
  )
}

const isListing = ({ object_type }: CallTargetRecord) => object_type === 'sales' || object_type === 'rents'

type RequestAndCall = (target: CallTargetRecord) => Promise<void>

/**
 * Returns the function that requests a number from the server and dials it, or undefined if the app should dial
 * `target.phone`.
 */
function numberRequestOf(target: CallTargetRecord): RequestAndCall | undefined {
  const control = useGlobalStore().getGlobalControl
  const { object_type, object_id, id, user_id, phone, config_middle_phone } = target
  const mayDialPhone = isOff(config_middle_phone)
  if (isListing(target)) {
    if (target.share_from) return mayDialPhone ? undefined : getSecretno
    const isPublishedByOwner = Number(target.property_type) === 2
    const isNumberForVips = isPublishedByOwner && isOn(control['payment.vip_pay_switch'])
    return isNumberForVips ? callOwner : undefined
  }
  if (object_type === 'houses') {
    const mayDialProjects = isOff(control['house_config.config_middle_phone'])
    return mayDialPhone && mayDialProjects ? undefined : getSecretno
  }
  const needsPrivacyNumber = !phone || isOn(control['secret_no.is_open_secret_no'])
  // The server assigns a privacy number to a record or a user, so the target must have the id of one of them.
  const hasId = (object_type && object_id) || id || user_id
  return needsPrivacyNumber && hasId ? callPerson : undefined
}

/** Returns the subtitle of a call button, or undefined if the call does not hide the user's number. */
export const callNote = (target: CallTargetRecord) => numberRequestOf(target) && '保护你的真实号码'

async function telCallConfirm(target: CallTargetRecord) {
  const privacyNumbers = useGlobalStore().getGlobalControl['secret_no.is_open_secret_no']
  // A call about a listing needs a login, unless the site has explicitly switched privacy numbers off.
  const needsLogin = isListing(target) && !isOff(privacyNumbers)
  if (needsLogin && !(await requireLogin())) return
  const requestAndCall = numberRequestOf(target)
  if (requestAndCall) return requestAndCall(target)
  replaceLatestTap()
  if (target.phone || isListing(target)) return telCallRecord(target)
  showToast(target.object_type === 'houses' ? '未设置联系号码' : '参数错误', { mask: true })
}

/**
 * Returns the functions for call buttons. Depending on the site's settings, `telCall` first asks the user to log in and
 * to mention the website's name during the call.
 */
export function telCallMixin() {
  async function telCall(target: CallTargetRecord) {
    const global = useGlobalStore()
    // A page can open before the site's settings are loaded. Load them now, because they say if a call needs a login.
    if (!hasSystemConfig.value) await global.actionGlobalControl().catch(() => {})
    const control = global.getGlobalControl
    if (
      isOn(control['control_m.control_m_login_phone']) &&
      !(await requireLogin({ title: '提示', content: '请先登录才能拨打电话' }))
    )
      return
    if (isOn(control['control_m.control_m_phone_tips'])) {
      replaceLatestTap()
      const content = `为了得到更优质的服务，拨通后请说明来自【${control['website.website_name'] ?? ''}】`
      if (!(await showModal({ content }))) return
    }
    await telCallConfirm(target)
  }

  return { telCall, telCallConfirm, getSecretno }
}
