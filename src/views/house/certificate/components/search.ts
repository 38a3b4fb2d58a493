/** The conditions of a search for certificates. */
import { timeOf } from '@/utils'

export const emptySearch = () => ({ title: '', house_developer: '', house_title: '', start: '', end: '' })

export type CertificateSearch = ReturnType<typeof emptySearch>

const WORDS = [
  ['title', '证号:'],
  ['house_developer', '企业:'],
  ['house_title', '楼盘:'],
] as const

/** Returns the list's parameters for a search, and its summary. Ignores the dates unless both are set. */
export function searchOf({ start, end, ...typed }: CertificateSearch) {
  const terms: [field: string, filter: string, words: string][] = WORDS.filter(([field]) => typed[field]).map(
    ([field, label]) => [field, `lk:${typed[field]}`, label + typed[field]],
  )
  if (start && end) terms.push(['cert_checked_date', `bt:${start},${end} 23:59:59`, `日期:${start},${end}`])
  return {
    params: { category: 'yushouzheng', ...Object.fromEntries(terms.map(([field, filter]) => [field, filter])) },
    summary: terms.map(([, , words]) => words).join(','),
  }
}

/** Returns an error message if `day` cannot be the start or the end of the range. */
export function dateRefusal({ start, end }: CertificateSearch, side: 'start' | 'end', day: string) {
  if (side === 'start') return timeOf(day) > timeOf(end) ? '开始时间不可大于结束时间' : undefined
  if (!start) return '请先选择开始时间'
  return timeOf(day) < timeOf(start) ? '结束时间不可小于开始时间' : undefined
}
