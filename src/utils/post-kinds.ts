import type { MomentCounts } from '@/api/records/content'

/** Returns the props of the `v-filter-chips` above a list of posts: one chip for each kind of post that exists. */
export const postChips = (counts?: MomentCounts) => ({
  chips: Object.entries(counts ?? {})
    .filter(([, { count }]) => Number(count) > 0)
    .map(([key, { title, count }]) => ({ key: key === 'all' ? '' : key, title, value: count })),
  filter: (key: string) => (key === 'is_video' || key === 'is_image' ? { [key]: 1 } : {}),
})
