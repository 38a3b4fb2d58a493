import { shallowRef } from 'vue'
import { blockMixin } from '@/mixin'
import type { ImConnection, ImMessageRecord } from '@/platform/im'
import {
  hideLoading,
  onHide,
  onShow,
  showActionSheet,
  showLoading,
  showModal,
  showToast,
  waitWithTimeout,
} from '@/runtime'
import { useImStore } from '@/store'
import { currentCard } from '@/utils/listing-chat-card'
import { onCatchUp, onReports, withReason } from '../connection'
import { mergeMsgs, messageKey } from './messages'
import { useSending } from './sending'

/** The messages of the chat with one peer. They are kept up to date until the page closes. */
export function useConversation(nim: ImConnection, account: string) {
  const im = useImStore()
  const messages = shallowRef<ImMessageRecord[]>([])
  const merge = (...incoming: ImMessageRecord[]) => void (messages.value = mergeMsgs(messages.value, incoming))
  const sending = useSending(nim, account, merge)

  im.updataCurAccount(account)
  /** The card with which the chat was opened. It is sent once, after the request for the history. */
  const fyData = im.getFyData
  im.updateFydata()
  let unsentCard = fyData && currentCard(fyData)

  /** The keys of recalled messages. A history that was requested before the recall may still contain them. */
  const recalls = new Set<string>()
  const asTip = (message: ImMessageRecord) => {
    const tip = message.flow === 'out' ? '你撤回了一条消息' : '对方撤回了一条消息'
    return { ...message, type: 'tip', tip }
  }
  const unlessRecalled = (message: ImMessageRecord) => (recalls.has(messageKey(message)) ? asTip(message) : message)

  onReports({
    onmsg: (message) => message.from === account && merge(message),
    onsysmsg({ type, from, deletedIdClient }) {
      if (type !== 'deleteMsg') return
      recalls.add(messageKey({ from, idClient: deletedIdClient }))
      messages.value = messages.value.map(unlessRecalled)
    },
  })

  const history = blockMixin(async () => {
    const found = await withReason(nim.getHistoryMsgs(account))
    merge(...found.map(unlessRecalled))
  })

  onCatchUp(async () => {
    await history.load()
    const loading = unsentCard
    // Reset it first, because this function may run again while the card is loading.
    unsentCard = undefined
    const card = loading && ((await waitWithTimeout(loading)) ?? fyData)
    // Do not send the card if another user has logged in meanwhile.
    if (card && im.getNIM === nim) void sending.actionSendRequestCustom(card)
  })

  onShow(() => {
    im.updataCurAccount(account)
    nim.setCurrSession(account)
  })
  onHide(() => nim.resetCurrSession(account))

  async function actionRebackMessage(message: ImMessageRecord) {
    if ((await showActionSheet(['撤回'])) === undefined) return
    if (!(await showModal({ title: '确定撤回消息该消息？' }))) return
    await nim.recallMsg(message).then(
      () => merge(asTip(message)),
      () => showToast('消息已超过2分钟，不能撤回'),
    )
  }

  async function resend(message: ImMessageRecord) {
    if (message.isInBlackList) return showToast('您已被对方拉黑，该消息对方无法接收')
    if (!(await showModal({ title: '提示', content: '重新发送该消息？' }))) return
    showLoading('发送中...')
    await sending.sendAgain(message).finally(hideLoading)
  }

  return { messages, history, fyData, sending, actionRebackMessage, resend }
}
