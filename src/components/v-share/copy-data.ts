import type { Numeric } from '@/api'

interface CopyLine {
  /** The label. */
  linetext: string
  /** The value. */
  title?: Numeric
}

/** The summary of a listing that can be copied as text. */
export interface CopyData {
  title?: string
  lineData?: CopyLine[]
}

const PHONE = '电话'

/** Returns whether a line is the placeholder for a phone number that the page does not show. */
export const isHiddenPhone = ({ linetext, title }: CopyLine) => linetext === PHONE && title === '暂无数据'

/** Returns the text for the clipboard. `phone` is the privacy number, or "" if there is none yet. */
export function textOf({ title = '', lineData = [] }: CopyData, phone: string): string {
  const lines = lineData.map((line) => `${line.linetext}：${(line.linetext === PHONE && phone) || (line.title ?? '')}`)
  return `${[title, ...lines].join('\n')}\n`
}
