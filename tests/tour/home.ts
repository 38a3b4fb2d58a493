import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'indexIndex', address: '/', shows: '滨江花园 通透四房' },
  { route: 'issueIndex', address: '/pages/issue', shows: '求购' },
  { route: 'guideGuide', address: '/pages/guide', shows: '立即体验' },
  { route: 'menusIndex', address: '/pages/menus', shows: '房贷计算' },
] satisfies TourRow[]
