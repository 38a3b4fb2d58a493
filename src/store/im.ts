import { defineStore } from 'pinia'
import { computed, shallowRef } from 'vue'
import { api, settingValue, showFailure, type Id } from '@/api'
import type { Userinfo } from '@/api/records/user'
import { im } from '@/platform/im'
import { currentPage, router, showModal, showToast } from '@/runtime'

/** The listing card that a chat opens with. */
export interface FyData {
  object_type?: string
  object_id?: Id
  title: string
  thumb?: string
  tag: string
  desc: string
  price: string
  path: string
}

export interface ChatPartner {
  id?: Id
  yx_accid?: string
  fyData?: FyData
  share_from?: Id
  spm?: string
}

function logChat({ id, fyData, share_from, spm }: ChatPartner) {
  if (!id || fyData?.object_type === 'house_types') return
  const { object_type, object_id } = fyData?.object_type ? fyData : { object_type: 'users', object_id: id }
  const action = { action_type: 'im', object_type, object_id, target_id: id, share_from, spm: spm || undefined }
  api.getClientActionCreate(action).catch(() => {})
}

/** The user's one chat connection. */
export const useImStore = defineStore('im', () => {
  let connection: (ReturnType<typeof im.connect> & { account: string }) | undefined
  /** Missing until the connection has synchronised. */
  const synced = shallowRef<{ friends: string[]; blacklist: string[]; unread: number }>()
  const fyData = shallowRef<FyData>()

  function imLogout() {
    connection?.disconnect()
    connection = undefined
    synced.value = undefined
  }

  async function imAction({ yx_accid: account, yx_token: token = '' }: Userinfo) {
    const appKey = String((await settingValue('env.im_app_key')) ?? '')
    if (!account || connection?.account === account) return
    imLogout()
    connection = { ...im.connect({ appKey, account, token }, (state) => (synced.value = state)), account }
  }

  /** Opens the chat with somebody, making them a friend first. */
  async function actionIsfriend(partner: ChatPartner) {
    const account = partner.yx_accid ?? ''
    if (!connection || !synced.value) return showToast('通讯通道初始化中，请稍后重试....')
    if (synced.value.blacklist.includes(account)) {
      const content = '您已将此用户加入黑名单中，请前往黑名单列表操作'
      if (await showModal({ title: '温馨提示', content, confirmText: '立即前往' }))
        await router.push({ name: 'imList' })
      return
    }
    logChat(partner)
    fyData.value = partner.fyData
    const asker = currentPage()
    try {
      if (!synced.value.friends.includes(account)) await connection.addFriend(account)
      if (currentPage() === asker) await router.push({ name: 'imDetail', query: { account } })
    } catch (reason) {
      showFailure(reason)
    }
  }

  return {
    getUnreadNumber: computed(() => synced.value?.unread ?? 0),
    /** The card to send when the chat opens. */
    getFyData: computed(() => fyData.value),
    imAction,
    imLogout,
    actionIsfriend,
  }
})
