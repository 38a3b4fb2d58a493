/** The facts about a parcel, for its card and its page. */
import type { Numeric } from '@/api'
import type { LandParcelRecord } from '@/api/records/market'
import { formatTime, zelDefault, zelMj, type Fact } from '@/utils'
import { figure } from '@/utils/listing'
import { M2, quantity, SQM, withoutZeros } from '@/utils/presenters'

export interface ParcelLine {
  label: string
  /** A highlighted figure before the text. */
  figure?: Numeric
  /**
   * The whole text of the line, or only the unit when `figure` holds the number.
   */
  text: string
  wide?: boolean
}

function priced(label: string, value: Numeric | undefined, unit: string): ParcelLine {
  // An empty unit means that there is no number to highlight, and the placeholder 待定 is in
  // `amount`. So a price of 500 with the unit 万元 becomes figure 500 and text 万元, while a missing
  // price becomes the plain text 待定.
  const price = quantity(withoutZeros(value), unit, '待定')
  return price.unit ? { label, figure: price.amount, text: price.unit } : { label, text: price.amount }
}

/** Returns the first line of a card. In a ranking, it is the figure by which the parcels are sorted. */
function firstLine(parcel: LandParcelRecord, ranking?: string): ParcelLine {
  // The ranking keys equal the field names of the record. Any other ranking, or none, falls
  // through to the land area, so a card has a first line in every case.
  if (ranking === 'chengjiaojia') return priced('成交价：', parcel.chengjiaojia, '万元')
  if (ranking === 'yjl') return priced('溢价率：', parcel.yjl, '%')
  if (ranking === 'lmj') return priced('楼面价：', parcel.lmj, `元/${M2}`)
  return { label: '土地面积：', text: zelMj(parcel.mj) }
}

/**
 * Only the first line depends on the ranking. The starting price stays in third place even when
 * the cards are ranked by another price.
 */
export const cardLines = (parcel: LandParcelRecord, ranking?: string): ParcelLine[] => [
  firstLine(parcel, ranking),
  { label: '出让时间：', text: zelDefault(formatTime(parcel.date_jingmai, 'y-m-d')) },
  priced('起拍总价：', parcel.qishijia, '万元'),
  { label: '规划用途：', text: zelDefault(parcel.yongtu_title) },
  { label: '土地位置：', text: zelDefault(parcel.address), wide: true },
]

/**
 * The unit price here is in 万元, whereas the floor price in a ranking is in 元. The two differ by a
 * factor of 10,000 and must not share a unit.
 */
export const tilesOf = ({ qishijia, dj }: LandParcelRecord) => [
  figure('起拍总价', quantity(withoutZeros(qishijia), '万元', '待定')),
  figure('参考单价', quantity(withoutZeros(dj), `万元/${SQM}`, '待定')),
]

/**
 * The keys are the section headings. A string as `value` names a field of the record, which the
 * type checks, and a function is used where the field must be formatted first. A unit is given
 * apart from the value.
 */
export const sections: Record<string, Fact<LandParcelRecord>[]> = {
  基本信息: [
    { label: '所在区域', value: 'region_title' },
    { label: '规划用途', value: 'yongtu_title' },
    { label: '总面积', value: ({ mj }) => zelMj(mj) },
    { label: '建设用地面积', value: ({ mj_user }) => zelMj(mj_user) },
    { label: '规划建筑面积', value: ({ mj_build }) => zelMj(mj_build) },
    { label: '代征面积', value: ({ mj_dai }) => zelMj(mj_dai) },
    { label: '容积率', value: 'rjl' },
    { label: '绿化率', value: 'lhl' },
    { label: '建筑密度', value: 'jzmd' },
    { label: '商业比例', value: 'shop_rate' },
    { label: '出让形式', value: 'type_title' },
    { label: '出让年限', value: 'cqnx', unit: '年' },
    { label: '位置', value: 'address' },
    { label: '四至', value: 'content' },
  ],
  交易信息: [
    { label: '交易状况', value: 'jieguo_title' },
    { label: '竞得方', value: 'danwei' },
    { label: '起始日期', value: 'date_start' },
    { label: '截至日期', value: 'date_end' },
    { label: '竞价日期', value: 'date_jingmai' },
    { label: '交易地点', value: 'trading_place' },
    { label: '起始价', value: ({ qishijia }) => withoutZeros(qishijia), unit: '万元' },
    { label: '成交价', value: ({ chengjiaojia }) => withoutZeros(chengjiaojia), unit: '万元' },
    { label: '土地单价', value: ({ dj }) => withoutZeros(dj), unit: `万元/${SQM}` },
    { label: '溢价率', value: 'yjl', unit: '%' },
    { label: '保证金', value: ({ baozheng }) => withoutZeros(baozheng), unit: '万元' },
    { label: '最小加价幅度', value: 'fudu' },
    { label: '公告日期', value: 'date_chengjiao' },
    { label: '竞买证号', value: 'zhenghao' },
    { label: '备注信息', value: 'beizhu' },
  ],
}
