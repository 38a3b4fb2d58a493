/** Reads what comes from the chat service. Much of it was written by a peer, and may be anything. */
import type { ImMessageRecord, ImUserRecord } from '@/platform/im'
import { isObject, parseJSON } from '@/utils'

export const UNREADABLE = '[自定义消息]'

const SUMMARIES = new Map(
  Object.entries({
    image: '[图片]',
    geo: '[位置]',
    audio: '[语音]',
    video: '[视频]',
    tip: '[提醒消息]',
    deleteMsg: '[提醒消息]',
    file: '[文件消息]',
    robot: '[机器人消息]',
    notification: '[通知消息]',
  }),
)

/** A message in one line. */
export const summaryOf = ({ type, text = '', pushContent }: ImMessageRecord) =>
  type === 'custom' ? pushContent || UNREADABLE : (SUMMARIES.get(type) ?? text)

/** The record in a JSON text; an empty one when there is none. */
export function recordIn(json: string | undefined): Record<string, unknown> {
  const value = parseJSON(json?.trim())
  return isObject(value) ? value : {}
}

export const plainText = (value: unknown) => (['string', 'number'].includes(typeof value) ? String(value) : '')

/** What the portal has noted on a chat account. Here `account_type` is the title of the type, not its key. */
export function customOf({ custom }: ImUserRecord) {
  const { account_type, user_id } = recordIn(custom)
  return { account_type: plainText(account_type), user_id: plainText(user_id) }
}
