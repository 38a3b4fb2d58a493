import { shallowRef } from 'vue'
import type { ImConnection, ImMessageRecord } from '@/platform/im'
import { hideLoading, onHide, onShow, showActionSheet, showLoading, showModal } from '@/runtime'
import { useImStore, type Delivery } from '@/store'
import { onCatchUp, onReports } from '../connection'
import { mergeMsgs } from './messages'

/** The messages of the chat with one peer, kept up to date while the page lives. */
export function useConversation(nim: ImConnection, account: string) {
  const im = useImStore()
  const messages = shallowRef<ImMessageRecord[]>([])
  const merge = (...incoming: ImMessageRecord[]) => void (messages.value = mergeMsgs(messages.value, incoming))
  const delivery: Delivery = { to: account, callBack: merge }

  im.updataCurAccount(account)
  /** The card that the chat was opened with. */
  const fyData = im.getFyData
  im.updateFydata()
  let unsentCard = fyData

  /** Those that the peer has recalled. A history that was on its way may still hold them. */
  const recalled = new Set<string | undefined>()
  const asTip = (message: ImMessageRecord, tip: string) => ({ ...message, type: 'tip', tip })
  const unlessRecalled = (message: ImMessageRecord) =>
    message.from === account && recalled.has(message.idClient) ? asTip(message, '对方撤回了一条消息') : message

  onReports({
    onmsg: (message) => message.from === account && merge(message),
    onsysmsg({ type, from, deletedIdClient }) {
      if (type !== 'deleteMsg' || from !== account) return
      recalled.add(deletedIdClient)
      messages.value = messages.value.map(unlessRecalled)
    },
  })

  onCatchUp(async () => {
    const history = await nim.getHistoryMsgs(account).catch(() => [])
    merge(...history.map(unlessRecalled))
    // Never in the name of whoever has logged in meanwhile.
    if (unsentCard && im.getNIM === nim) void im.actionSendRequestCustom(unsentCard, delivery)
    unsentCard = undefined
  })

  onShow(() => {
    im.updataCurAccount(account)
    nim.setCurrSession(account)
  })
  onHide(() => nim.resetCurrSession(account))

  async function recall(message: ImMessageRecord) {
    if ((await showActionSheet(['撤回'])) === undefined) return
    if (!(await showModal({ title: '确定撤回消息该消息？' }))) return
    if (await im.actionRebackMessage(message)) merge(asTip(message, '你撤回了一条消息'))
  }

  async function resend(message: ImMessageRecord) {
    if (!(await showModal({ title: '提示', content: '重新发送该消息？' }))) return
    showLoading('发送中...')
    await message.sendAgain?.().finally(hideLoading)
  }

  return { messages, fyData, delivery, recall, resend }
}
