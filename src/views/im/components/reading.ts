/** Parses data from the chat service. Peers can write much of it, so nothing about its format is certain. */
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

/** Returns a message as one line of text. */
export const summaryOf = ({ type, text = '', pushContent }: ImMessageRecord) =>
  type === 'custom' ? pushContent || UNREADABLE : (SUMMARIES.get(type) ?? text)

/** Parses a JSON object. Returns an empty object for anything else. */
export function recordIn(json: string | undefined): Record<string, unknown> {
  const value = parseJSON(json?.trim())
  return isObject(value) ? value : {}
}

export const plainText = (value: unknown) => (['string', 'number'].includes(typeof value) ? String(value) : '')

/** The account types that a chat profile may claim. Others, such as 管理员, could make a stranger look official. */
const ORDINARY_TYPES = ['普通会员', '经纪人', '经纪公司', '置业顾问', '售楼公司']

/**
 * Returns the additional data in a chat profile. The portal writes this data, but users can change it. `account_type` is
 * the title of the type, not its key.
 */
export function customOf({ custom }: ImUserRecord) {
  const { account_type, user_id } = recordIn(custom)
  return { account_type: ORDINARY_TYPES.find((type) => type === account_type), user_id: plainText(user_id) }
}
