import type { MomentCounts } from '@/api/records/content'

/** Returns the props of `v-filter-chips` above a list of posts: a chip per kind that has posts. */
export const postChips = (counts?: MomentCounts) => ({
  chips: Object.entries(counts ?? {})
    .filter(([, { count }]) => Number(count) > 0)
    .map(([key, { title, count }]) => ({ key: key === 'all' ? '' : key, title, value: count })),
  filter: (key: string) => (key === 'is_video' || key === 'is_image' ? { [key]: 1 } : {}),
})
