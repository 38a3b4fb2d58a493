/** Confirmations before a link logs in or binds an identity. They are needed because anybody can send such a link. */
import { profileOf } from '@/api/profile-of'
import type { OutsideIdentity } from '@/api/records/user'
import { showModal } from '@/runtime'
import { useUsersStore } from '@/store'
import { quotedName } from '@/utils/quoted-name'

const providerOf = (type = '') => (/qq/i.test(type) ? 'QQ' : /apple/i.test(type) ? 'Apple' : '微信')

export function askToBind({ type, nickname }: OutsideIdentity): Promise<boolean> {
  const identity = `${providerOf(type)}账号${nickname ? `「${quotedName(nickname)}」` : ''}`
  return showModal({
    title: '绑定确认',
    content: `是否绑定${identity}？绑定后，它可以直接登录您的账号。\n如非本人操作，请取消。`,
    confirmText: '确认绑定',
  })
}

export async function askToLogIn(token: string): Promise<boolean> {
  const users = useUsersStore()
  const { id, nickname, name, phone } = await profileOf(token)
  if (id === users.getUserinfoId) return true
  // Names are not unique, so also show the end of the phone number.
  const account = `「${quotedName(nickname || name)}」${phone ? `（尾号${phone.slice(-4)}）` : ''}`
  const [title, question, confirmText] = users.getVisitor
    ? ['登录确认', `登录账号${account}`, '确认登录']
    : ['切换账号', `退出当前账号，切换到${account}`, '确认切换']
  return showModal({ title, content: `是否${question}？\n如非本人操作，请取消。`, confirmText })
}
