/** Opens chats for the app's chat buttons. */
import { watch } from 'vue'
import { api } from '@/api'
import { startTimer } from '@/platform/away'
import type { ImConnection } from '@/platform/im'
import { needChat } from '@/platform/im-demand'
import { currentPage, hideLoading, router, showLoading, showModal, showToast, type Page } from '@/runtime'
import { useImStore, type ChatPartner, type ImStatus } from '@/store'

/**
 * The messages that explain why the chat connection has ended, by the connection's status. In each of these cases the
 * user can reconnect.
 */
export const CHAT_ENDS: Partial<Record<ImStatus, string>> = {
  kicked: '您的账号已在其他设备登录，聊天已断开',
  refused: '聊天账号登录失败',
}

/** How long a chat button waits for the connection, in milliseconds. */
const PATIENCE = 10_000

function logChat({ id, fyData, share_from, spm }: ChatPartner) {
  if (!id || fyData?.object_type === 'house_types') return
  const { object_type, object_id } = fyData?.object_type ? fyData : { object_type: 'users', object_id: id }
  const action = { action_type: 'im', object_type, object_id, target_id: id, share_from, spm: spm || undefined }
  api.getClientActionCreate(action).catch(() => {})
}

/** Resolves when the app has connected or has given up, when the user leaves the page, or after a timeout. */
function dialled(asker: Page | undefined) {
  const im = useImStore()
  showLoading('加载中...')
  return new Promise<void>((resolve) => {
    const mayStillConnect = () => ['off', 'dialling', 'waiting'].includes(im.getStatus)
    const stop = watch(() => mayStillConnect() && currentPage() === asker, end)
    const cancelTimer = startTimer(PATIENCE, end)
    function end() {
      stop()
      cancelTimer()
      resolve(hideLoading())
    }
  })
}

/**
 * Resolves to the chat connection, after a reconnect if needed. If there is no connection, shows why and resolves to
 * undefined. If the user leaves the page meanwhile, resolves to undefined, too.
 */
async function connection(asker: Page | undefined): Promise<ImConnection | undefined> {
  const im = useImStore()
  needChat()
  const end = CHAT_ENDS[im.getStatus]
  if (end && !(await showModal({ title: '温馨提示', content: end, confirmText: '重新连接' }))) return undefined
  if (!['off', 'dialling', 'ready'].includes(im.getStatus)) void im.imRedial()
  if (im.getStatus !== 'ready') await dialled(asker)
  if (currentPage() !== asker) return undefined
  if (im.getStatus === 'ready') return im.getNIM
  showToast(CHAT_ENDS[im.getStatus] ?? '通讯通道初始化中，请稍后重试....')
  return undefined
}

/** Adds a user as a friend, because only friends can exchange messages. If this fails, shows why and resolves to false. */
async function actionAddFriends(NIM: ImConnection, account: string): Promise<boolean> {
  showLoading('加载中...')
  let failure = '好友列表获取失败，请稍后重试'
  try {
    const friends = await NIM.getFriends()
    failure = '添加好友失败，请稍后重试'
    if (!friends.includes(account)) await NIM.addFriend(account)
    return true
  } catch {
    showToast(failure)
    return false
  } finally {
    hideLoading()
  }
}

/** Opens the chat with a user. */
export async function actionIsfriend(partner: ChatPartner) {
  const im = useImStore()
  const account = partner.yx_accid ?? ''
  const asker = currentPage()
  const NIM = await connection(asker)
  if (!NIM) return
  if (im.getBlacklist.includes(account)) {
    const content = '您已将此用户加入黑名单中，请前往黑名单列表操作'
    if (await showModal({ title: '温馨提示', content, confirmText: '立即前往', stays: true }))
      await router.push({ name: 'imList' })
    return
  }
  logChat(partner)
  if (!(await actionAddFriends(NIM, account)) || im.getNIM !== NIM) return
  im.befriend(account)
  if (currentPage() === asker) await im.actionImChart({ account, fyData: partner.fyData })
}
