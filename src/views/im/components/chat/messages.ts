/** The rules of a chat's column of messages. */
import type { ImFile, ImMessageRecord } from '@/platform/im'
import { formatTime } from '@/utils'

/** A pause this long gets a time above the next message. */
const PAUSE = 120_000

/** A recall is final, and what the service has confirmed is never unconfirmed again. */
const certainty = ({ type, status }: ImMessageRecord) =>
  type === 'tip' ? 2 : status === 'sending' || status === 'fail' ? 0 : 1

/** Identifies a message. An `idClient` alone does not, because its sender is free to choose it. */
export const messageKey = ({ from, idClient }: { from: string; idClient?: string }) => `${from}/${idClient}`

/** Every message once, in the order of time; those on their way stand last, as they were sent. */
export function mergeMsgs(messages: ImMessageRecord[], incoming: ImMessageRecord[]): ImMessageRecord[] {
  const merged = new Map(messages.map((message) => [messageKey(message), message]))
  for (const message of incoming) {
    const held = merged.get(messageKey(message))
    if (held && certainty(held) > certainty(message)) continue
    // Until the service has timed it, it stands last, even if the phone's clock is behind.
    const time = certainty(message) ? message.time : (held?.time ?? Math.max(message.time, messages.at(-1)?.time ?? 0))
    merged.set(messageKey(message), time === message.time ? message : { ...message, time })
  }
  const isOnItsWay = ({ status }: ImMessageRecord) => Number(status === 'sending')
  return [...merged.values()].sort((one, other) => isOnItsWay(one) - isOnItsWay(other) || one.time - other.time)
}

/** The time that stands above a message, if one does. */
export function timeHeader(time: number, before: number | undefined): string {
  const inFull = () => formatTime(time, 'y年m月d日 h:i')
  if (before === undefined) return inFull()
  if (time - before < PAUSE) return ''
  const midnight = new Date(new Date().toDateString())
  if (time >= midnight.getTime()) return formatTime(time, 'h:i')
  return time >= midnight.setDate(midnight.getDate() - 1) ? `昨天 ${formatTime(time, 'h:i')}` : inFull()
}

/** A long screenshot would fill the chat. A tap shows it whole. */
const TALLEST = 300

/** In design pixels. A picture that never reached the service has no known size, and what a peer says of theirs may be wrong. */
export function pictureBox({ w = 0, h = 0 }: ImFile) {
  if (!(w > 0 && h > 0)) return { width: 120, height: 120 }
  const width = w > 250 ? 200 : w
  return { width, height: Math.min((h / w) * width, TALLEST) }
}
