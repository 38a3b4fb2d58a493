import type { Params } from '@/api'

const DAY = 86_400_000

function createdSince(daysBack: number): Params {
  const day = new Date(Date.now() - daysBack * DAY)
  return { created_at: `gt:${day.getFullYear()}/${day.getMonth() + 1}/${day.getDate()}` }
}

/** The counters above the list of clients. Those with `params` filter the list when they are selected. */
export const counters: { key: 'no_revisit' | 'today' | 'week' | 'all'; title: string; params?: () => Params }[] = [
  { key: 'no_revisit', title: '未跟进', params: () => ({ is_revisit: 0 }) },
  { key: 'today', title: '今日新增', params: () => createdSince(0) },
  { key: 'week', title: '本周新增', params: () => createdSince(6) },
  { key: 'all', title: '累计客户' },
]
