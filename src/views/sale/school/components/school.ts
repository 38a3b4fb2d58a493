import type { MatchedCommunity, SchoolRecord } from '@/api/records/school'
import { useGlobalStore } from '@/store'
import type { Fact } from '@/utils'
import { inWords, unitPrice, withoutZeros } from '@/utils/presenters'

const priceSpan = ({ min_dj, max_dj }: SchoolRecord) =>
  [min_dj, max_dj].flatMap((dj) => inWords(unitPrice(dj, '')) || []).join(' ~ ') || '待定'

export const facts: Fact<SchoolRecord>[] = [
  {
    label: '周边房价',
    value: ({ min_zj }) => withoutZeros(min_zj),
    unit: '万起',
    highlight: ({ min_zj }) => Number(min_zj),
  },
  { label: '参考均价', value: priceSpan },
  { label: '学校类型', value: 'school_type_title' },
  { label: '办学性质', value: 'leibie_title' },
  { label: '学校等级', value: 'jibie_title' },
  { label: '学校地址', value: 'address' },
  { label: '浏览量', value: ({ clicks }) => String(clicks || 0) },
]

/** Returns the query for homes near the school, or in its region if its position is unknown. */
export function surroundingsOf({ map, region }: SchoolRecord) {
  const distance = useGlobalStore().getGlobalControl['other.around_bind_distance'] || 10000
  return map ? { map: `ds:${map},${distance}` } : { region }
}

const offered = ({ sales_on_count, rents_on_count }: MatchedCommunity) =>
  Number(sales_on_count ?? 0) + Number(rents_on_count ?? 0)

/** Sorts communities by the number of their listings, in descending order. */
export const byListings = (communities: readonly MatchedCommunity[]) =>
  [...communities].sort((a, b) => offered(b) - offered(a))
