import type { RouteName } from '@/runtime'

interface SearchType {
  label: string
  /** The list that is opened with the keyword, or the one that is shown. */
  key: RouteName | 'current'
}

const searchTypes: SearchType[] = [
  { label: '当前', key: 'current' },
  { label: '新房', key: 'housesList' },
  { label: '二手房', key: 'saleList' },
  { label: '出租', key: 'rentList' },
]

/** What a page can search: everything but itself by name, and home has no list of its own. */
export const searchTypesOf = (page: RouteName) =>
  searchTypes.filter(({ key }) => key !== (page === 'indexIndex' ? 'current' : page))

const mapPages: { from: RegExp; map: RouteName }[] = [
  { from: /^(housesList|indexIndex)$/, map: 'housesMapIndex' },
  { from: /^rent(List|Shangye.+)$/, map: 'rentMapIndex' },
  { from: /^sale(List|XiaoquList|Shangye.+)$/, map: 'saleMapIndex' },
  { from: /^saleSchoolList$/, map: 'saleMapSchool' },
]

export const mapPageOf = (page: RouteName) => mapPages.find(({ from }) => from.test(page))?.map
