import type { MomentCounts } from '@/api/records/content'

/** For `v-filter-chips` above a list of posts: the kinds that have any, and the filter that each stands for. */
export const postChips = (counts?: MomentCounts) => ({
  chips: Object.entries(counts ?? {})
    .filter(([, { count }]) => Number(count) > 0)
    .map(([key, { title, count }]) => ({ key: key === 'all' ? '' : key, title, value: count })),
  filter: (key: string) => (key === 'is_video' || key === 'is_image' ? { [key]: 1 } : {}),
})
