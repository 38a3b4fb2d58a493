/** Handles the tile with which users become a broker of a community or an adviser of a project. */
import { api } from '@/api'
import { router, showModal } from '@/runtime'
import { useUsersStore } from '@/store'
import { requireLogin } from '@/utils'

/**
 * Both are texts because `status` goes through `String` before the comparison, so 2 and "2" match
 * alike.
 */
const PENDING = '0'
const REFUSED = '2'

const tell = (content: string) => showModal({ title: '提示', content, showCancel: false })

/**
 * Without an application, `status` becomes the text "undefined", so the first branch also covers
 * this case and names `role`. A pending application is named by its own `account_type_title`,
 * which may differ from the role of the tapped tile.
 */
async function explainToMember(role: string) {
  const { data: application } = await api.getBasicUpdateList()
  const status = String(application?.status)
  if (!application || status !== REFUSED) {
    return tell(
      `您正在申请${status === PENDING ? application?.account_type_title : role}类型会员中，暂不能进行入驻操作`,
    )
  }
  const { account_type_key, account_type_title, fail_msg } = application
  const applyAgain = await showModal({
    title: '提示',
    content: `申请${account_type_title}类型会员审核未通过，理由：${fail_msg ?? ''}，是否需要继续进行会员类型升级操作。确定，进入升级页面，取消：关掉提示`,
    confirmColor: '#000000',
  })
  // The upgrade page opens for the type that was refused, not for the tile's type.
  return applyAgain && router.push({ name: 'mainUpdateList', query: { type: account_type_key } })
}

/**
 * Login comes first, because the account type in the store decides what happens next.
 */
export async function join(type: string) {
  if (!(await requireLogin())) return
  switch (useUsersStore().getUserinfoAccount) {
    case 'agent':
      return router.push({ name: 'mainXiaoqu' })
    case 'adviser':
      return router.push({ name: 'mainAdviserHouse' })
    case 'member':
      return explainToMember(type === 'adviser' ? '置业顾问' : '经纪人')
    default:
      return tell('仅经纪人和置业顾问可以入驻')
  }
}
