/** The site's campaigns, and the projects that take part in them. */
import type { EnvelopeRecord, TopicRecord } from '@/api/records/campaign'
import { daysAgo, inDays, table } from '../core'
import { cases } from './cases'
import { picture } from './sketching'

type OfProjects<T> = T & { house_ids: number[] }

const { complete, redPacket, flagship } = cases.house

const banner = (number: number, title: string, note: string, height: number) =>
  `${picture('banner', number)}?${new URLSearchParams({ title, note, w: '690', h: String(height) })}`

export const topics = table<OfProjects<TopicRecord>>('Topic', () => [
  {
    id: 1,
    title: '好房特惠季',
    category: 'house_more',
    object_type: 'houses',
    button_image: banner(41, '好房特惠季', '热门楼盘 限时优惠', 200),
    house_ids: [complete, redPacket, flagship],
  },
  {
    id: 2,
    title: '热盘大对比',
    category: 'house_db',
    object_type: 'houses',
    button_image: banner(42, '热盘大对比', '价格 户型 配套一次看清', 280),
    house_ids: [complete],
  },
])

export const draws = table<OfProjects<{ id: number; title: string; thumb: string }>>('Lottery', () => [
  { id: 1, title: '幸运大转盘', thumb: banner(43, '幸运大转盘', '到访抽家电 天天有好礼', 160), house_ids: [complete] },
])

export const envelopes = table<OfProjects<EnvelopeRecord>>('Envelope', () => [
  { id: 1, title: '口令红包', thumb: '', start_time: daysAgo(3), end_time: inDays(12), house_ids: [redPacket] },
])
