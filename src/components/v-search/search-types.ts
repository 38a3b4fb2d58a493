import type { RouteName } from '@/runtime'

interface SearchType {
  label: string
  /** The list page that opens with the keyword, or 'current' to search the visible list. */
  key: RouteName | 'current'
}

const searchTypes: SearchType[] = [
  { label: '当前', key: 'current' },
  { label: '新房', key: 'housesList' },
  { label: '二手房', key: 'saleList' },
  { label: '出租', key: 'rentList' },
]

/** Returns the search types of a page. Its own list is only offered as 'current'; the home page has none. */
export const searchTypesOf = (page: RouteName) =>
  searchTypes.filter(({ key }) => key !== (page === 'indexIndex' ? 'current' : page))

const mapPages: { from: RegExp; map: RouteName }[] = [
  { from: /^(housesList|indexIndex)$/, map: 'housesMapIndex' },
  { from: /^rent(List|Shangye.+)$/, map: 'rentMapIndex' },
  { from: /^sale(List|XiaoquList|Shangye.+)$/, map: 'saleMapIndex' },
  { from: /^saleSchoolList$/, map: 'saleMapSchool' },
]

export const mapPageOf = (page: RouteName) => mapPages.find(({ from }) => from.test(page))?.map
