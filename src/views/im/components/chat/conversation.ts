import { shallowRef } from 'vue'
import { blockMixin } from '@/mixin'
import type { ImConnection, ImMessageRecord } from '@/platform/im'
import { hideLoading, onHide, onShow, showActionSheet, showLoading, showModal, showToast, usePage } from '@/runtime'
import { useImStore } from '@/store'
import { updateCard } from '@/utils/listing-chat-card'
import { onCatchUp, onReports, withReason } from '../connection'
import { mergeMsgs, messageKey } from './messages'
import { useSending } from './sending'

/** How long the card with which a chat was opened waits for the current price, in milliseconds. */
const PATIENCE = 2000

/** The messages of the chat with one peer. They are kept up to date until the page closes. */
export function useConversation(nim: ImConnection, account: string) {
  const page = usePage()
  const im = useImStore()
  const messages = shallowRef<ImMessageRecord[]>([])
  const merge = (...incoming: ImMessageRecord[]) => void (messages.value = mergeMsgs(messages.value, incoming))

  im.updataCurAccount(account)
  /** The card with which the chat was opened. */
  const fyData = im.getFyData
  im.updateFydata()
  const sending = useSending(nim, account, merge, fyData)
  const cardUpdate = fyData && page.withTimeout(updateCard(fyData), PATIENCE)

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
    await cardUpdate
    sending.sendFirstCards()
  })

  onShow(() => {
    im.updataCurAccount(account)
    nim.setCurrSession(account)
  })
  onHide(() => {
    nim.resetCurrSession(account)
    sending.sendFirstCards()
  })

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
