/** The order of the messages in a chat, their times, and the size of their pictures. */
import type { ImFile, ImMessageRecord } from '@/platform/im'
import { formatTime } from '@/utils'

/** After a pause of this length, the next message has its time above it. In milliseconds. */
const PAUSE = 120_000

/**
 * Ranks a message's state: recalled, confirmed by the service, or neither. A lower rank never replaces a higher one.
 */
const certainty = ({ type, status }: ImMessageRecord) =>
  type === 'tip' ? 2 : status === 'sending' || status === 'fail' ? 0 : 1

/** Returns the key of a message. `idClient` alone is not unique, because the sender can choose it. */
export const messageKey = ({ from, idClient }: { from: string; idClient?: string }) => `${from}/${idClient}`

/**
 * Merges messages without duplicates, sorted by time. Those in flight are last, in the order in which they were sent.
 */
export function mergeMsgs(messages: ImMessageRecord[], incoming: ImMessageRecord[]): ImMessageRecord[] {
  const merged = new Map(messages.map((message) => [messageKey(message), message]))
  for (const message of incoming) {
    const held = merged.get(messageKey(message))
    if (held && certainty(held) > certainty(message)) continue
    // The service has not set a time yet. Sort the message last, even if the phone's clock is slow.
    const time = certainty(message) ? message.time : (held?.time ?? Math.max(message.time, messages.at(-1)?.time ?? 0))
    merged.set(messageKey(message), time === message.time ? message : { ...message, time })
  }
  const isOnItsWay = ({ status }: ImMessageRecord) => Number(status === 'sending')
  return [...merged.values()].sort((one, other) => isOnItsWay(one) - isOnItsWay(other) || one.time - other.time)
}

/** Returns the time to show above a message, or an empty string for none. */
export function timeHeader(time: number, before: number | undefined): string {
  const inFull = () => formatTime(time, 'y年m月d日 h:i')
  if (before === undefined) return inFull()
  if (time - before < PAUSE) return ''
  const midnight = new Date(new Date().toDateString())
  if (time >= midnight.getTime()) return formatTime(time, 'h:i')
  return time >= midnight.setDate(midnight.getDate() - 1) ? `昨天 ${formatTime(time, 'h:i')}` : inFull()
}

/** The maximum height of a picture, because a long screenshot would fill the chat. A tap shows it in full. */
const TALLEST = 300

/**
 * Returns the size of a picture in design pixels. The size in the message is missing if the upload has failed, and may
 * be wrong if a peer has sent it.
 */
export function pictureBox({ w = 0, h = 0 }: ImFile) {
  if (!(w > 0 && h > 0)) return { width: 120, height: 120 }
  const width = w > 250 ? 200 : w
  return { width, height: Math.min((h / w) * width, TALLEST) }
}
