/** Common parts of the cards for leads and reviews. */
import type { Id, Numeric } from '@/api'
import type { RedeemableRecord } from '@/api/records/lead'
import { isLaterThanNow, isOff, isOn, type Fact } from '@/utils'

/** Devices by a word in the user agent. The first match counts, because "Linux" is also in that of Android. */
const DEVICES = [
  ['MicroMessenger', '微信浏览器端'],
  ['Windows Phone', 'Windows Phone端'],
  ['Windows', 'windows PC端'],
  ['Macintosh', 'Mac PC端'],
  ['Android', '安卓客户端'],
  ['Linux', 'Linux PC端'],
  ['iPad', 'ipad端'],
  ['iPod', 'iPod端'],
  ['iPhone', '苹果客户端'],
] as const

export const showUserAgent = (userAgent?: string) =>
  userAgent ? (DEVICES.find(([word]) => userAgent.includes(word))?.[1] ?? '其他') : '未知'

export const deviceFact = {
  label: '来源',
  value: ({ user_agent }: { user_agent?: string }) => showUserAgent(user_agent),
}

export const projectFact = <Row>(projectOf: (row: Row) => { id?: Id; title?: string } | undefined): Fact<Row> => ({
  label: '楼盘名称',
  value: (row) => projectOf(row)?.title,
  link(row) {
    const id = projectOf(row)?.id
    return id ? { name: 'housesDetail', query: { id } } : undefined
  },
})

/** Returns the badge that shows whether a post or a review has been checked by staff. */
export const reviewMark = (checked?: Numeric) => ({ title: isOn(checked) ? '已审' : '未审' })

export function redeemState({ status, date_valid }: RedeemableRecord) {
  if (!isLaterThanNow(date_valid)) return '已过期'
  return status && !isOff(status) ? '已使用' : '未使用'
}
