import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { showFailure } from '@/api'
import type { Recording } from '@/platform/audio'
import type { ImConnection, ImFailure, ImMessageRecord, ImOutgoing } from '@/platform/im'
import { withoutMetadata } from '@/platform/metadata'
import { showToast } from '@/runtime'
import { useImStore, useUsersStore, type FyData } from '@/store'

const BLOCKED_BY_PEER = 7101

/** How long a second tap on the same card is ignored, in milliseconds. */
const DOUBLE_TAP = 1000

/**
 * Unsent input, by sender and recipient. All open pages of a chat share it. It is kept when they close, and when another
 * user logs in meanwhile.
 */
const drafts = new Map<string, Ref<string>>()

type Show = (message: ImMessageRecord) => void

interface Chat {
  /** The callbacks of the chat's open pages. */
  open: Set<Show>
  /** Messages in flight or failed, with their content for a retry. The service does not know them yet. */
  unsent: Map<string, { message: ImOutgoing; record: ImMessageRecord }>
  /** The cards with which the chat was opened, until they are sent. */
  firstCards: FyData[]
}

/** The state of all chats, with the same keys as `drafts`. */
const chats = new Map<string, Chat>()

/**
 * Sends messages to a peer. Shows each one while it is in flight, and updates it when it has arrived or failed.
 * `firstCard` is sent before the first message, or by `sendFirstCards`.
 */
export function useSending(nim: ImConnection, to: string, show: Show, firstCard?: FyData) {
  const im = useImStore()
  const from = useUsersStore().getUserinfo?.yx_accid ?? ''
  const chat = `${from} ${to}`
  const typed = drafts.get(chat) ?? ref('')
  drafts.set(chat, typed)
  const { open, unsent, firstCards }: Chat = chats.get(chat) ?? { open: new Set(), unsent: new Map(), firstCards: [] }
  chats.set(chat, { open, unsent, firstCards })
  if (firstCard) firstCards.push(firstCard)
  open.add(show)
  onScopeDispose(() => open.delete(show))
  for (const { record } of unsent.values()) show(record)
  const justSentCards = new Set<string>()

  /**
   * Sends the cards with which the chat was opened, if that has not happened yet. Without a connection, sends them when
   * it is back, even if the chat has been closed.
   */
  function sendFirstCards(): void {
    // Do not send them if another user has logged in meanwhile.
    if (im.getNIM !== nim || !firstCards.length) return
    if (im.getStatus !== 'ready') return void watch(() => im.getStatus, sendFirstCards, { once: true })
    for (const card of firstCards.splice(0)) void send({ type: 'custom', content: JSON.stringify(card) })
  }

  async function send(message: ImOutgoing, failedId?: string): Promise<void> {
    // The recipient must know which home the message is about.
    sendFirstCards()
    const { idClient, sent } = nim.send(to, message, failedId)
    const file =
      'blob' in message ? { url: URL.createObjectURL(message.blob), ext: 'mp3', dur: message.dur } : undefined
    const draft = { ...message, file, idClient, from, to, flow: 'out', time: Date.now() }
    const showInAll: Show = (record) => open.forEach((showInOne) => showInOne(record))
    const keep: Show = (record) => {
      unsent.set(idClient, { message, record })
      showInAll(record)
    }
    // Show a file only after the upload, because its size is not known before.
    if (!file) keep({ ...draft, status: 'sending' })
    try {
      // Add the peer as a friend again, because they may have ended the friendship while this chat was open.
      const [arrived] = await Promise.all([sent, im.makeFriend(to)])
      unsent.delete(idClient)
      showInAll(arrived)
      if (file) URL.revokeObjectURL(file.url)
    } catch (failure) {
      const isBlocked = (failure as ImFailure).code === BLOCKED_BY_PEER
      showToast(isBlocked ? '你已被对方拉黑，对方无法接收该消息' : '消息发送失败')
      keep({ ...draft, status: 'fail', isInBlackList: isBlocked })
    }
  }

  return {
    typed,
    sendFirstCards,
    /** Sends a text. Returns false if the text filter has rejected it. */
    actionSendRequest(text: string): boolean {
      const { type, result = text } = nim.filterClientAntispam(text)
      if (type === 2) {
        showToast('所发内容包含敏感词，拒绝发送')
        return false
      }
      void send({ type: 'text', text: type === 1 ? result : text, clientAntiSpam: type === 3 || undefined })
      return true
    },
    async actionSendRequestImage(picture: File) {
      const blob = await withoutMetadata('image', picture).catch(showFailure)
      if (blob) await send({ type: 'image', blob })
    },
    async actionSendRequestAudio(recording: Promise<Recording>) {
      const voice = await recording.catch(showFailure)
      if (voice) await send({ type: 'audio', blob: voice.file, dur: voice.duration })
    },
    /** Sends a card, for example of a listing. A double tap sends the card once. */
    async actionSendRequestCustom(data: object) {
      const content = JSON.stringify(data)
      if (justSentCards.has(content)) return
      justSentCards.add(content)
      setTimeout(() => justSentCards.delete(content), DOUBLE_TAP)
      await send({ type: 'custom', content })
    },
    /** Retries a failed message. */
    sendAgain: async ({ idClient }: ImMessageRecord) =>
      unsent.has(idClient) && send(unsent.get(idClient)!.message, idClient),
  }
}

export type Sending = ReturnType<typeof useSending>
