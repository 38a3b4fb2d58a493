/** The rows of "活动详情". */
import type { CondoTourRecord, GroupbuyRecord } from '@/api/records/offer'
import { formatTime, type Fact } from '@/utils'

/**
 * The functions in these rows receive either kind of record, so they can read only fields that
 * both have. A row that needs a field of one kind belongs in that kind's own list below.
 */
const whenAndWhere: Fact<GroupbuyRecord | CondoTourRecord>[] = [
  { label: '开始时间', value: ({ created_at }) => formatTime(created_at, 'y-m-d') },
  { label: '结束时间', value: ({ date_end }) => formatTime(date_end, 'y-m-d') },
  { label: '报名热线', value: 'phone' },
  { label: '集合地点', value: 'address' },
]

export const groupbuyFacts: Fact<GroupbuyRecord>[] = [
  { label: '团购价格', value: 'tgj' },
  ...whenAndWhere,
  { label: '优惠活动', value: 'discount' },
]

export const tourFacts: Fact<CondoTourRecord>[] = [
  ...whenAndWhere,
  { label: '集合时间', value: 'date_gather' },
  { label: '优惠活动', value: 'discount' },
]
