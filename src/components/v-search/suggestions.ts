/*
 * Fetches the suggestions of all four lists in one request and merges them into the fixed table of
 * list and detail pages. A cached table is returned without a request.
 */
import { api } from '@/api'
import type { PushSpaceRecord } from '@/api/records/site'
import type { RouteName } from '@/runtime'
import { getStore, setStore } from '@/utils'

const CACHE_KEY = 'OrvaneSearchData'
const CACHE_DAYS = 2

interface SuggestionType extends Partial<PushSpaceRecord> {
  key: RouteName
  name: string
  detail: RouteName
  spaceUid: string
}

const chooseSelectList: SuggestionType[] = [
  { key: 'housesList', name: '新房', detail: 'housesDetail', spaceUid: 'space_sr_1642812126' },
  { key: 'saleXiaoquList', name: '小区', detail: 'saleXiaoquDetail', spaceUid: 'space_sr_1642812157' },
  { key: 'saleList', name: '二手房', detail: 'saleDetail', spaceUid: 'space_sr_1642812198' },
  { key: 'rentList', name: '出租房', detail: 'rentDetail', spaceUid: 'space_sr_1642812176' },
]

/** Resolves to the site's suggestions for each list. They are cached for two days. */
export async function loadSuggestions(): Promise<SuggestionType[]> {
  const cached = getStore<SuggestionType[]>(CACHE_KEY)
  if (Array.isArray(cached)) return cached

  const spaceUids = chooseSelectList.map(({ spaceUid }) => spaceUid).join()
  const { data: spaces } = await api.getPush<Partial<Record<string, PushSpaceRecord>> | undefined>(spaceUids)
  // The order of the spreads matters: the answer for a space overrides the empty `data` and
  // `space`, which remain as defaults if the answer lacks that space.
  const table = chooseSelectList.map((type) => ({ ...type, data: [], space: {}, ...spaces?.[type.spaceUid] }))
  // A failed request throws before this line, so it is not cached and the next call tries again.
  // An answer without spaces is cached like any other.
  setStore(CACHE_KEY, table, CACHE_DAYS, '')
  return table
}
