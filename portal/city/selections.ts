/** The online room selections. */
import type { ChooseRoomRecord, CouponRecord } from '@/api/records/selection'
import { daysAgo, inDays, table } from '../core'
import { cases, withCases } from './cases'
import { houses } from './houses'
import { picture } from './sketching'
import { accounts } from './users'

/**
 * Refers to the project by house_id instead of holding its record. Flags can be strings or
 * numbers: is_inside is '0' by default but 1 in the inside case, so convert it before a strict
 * comparison.
 */
export interface Selection extends Omit<ChooseRoomRecord, 'house' | 'coupon'> {
  house_id: number
  discount: string
  /**
   * Missing unless a case below sets it. The coupons with type '0' have a price_deduction, the
   * gift with type 1 has none.
   */
  coupon?: CouponRecord & { title_coupon: string; type_title: string }
  /** The buildings that are on sale, by their number in the project. */
  buildings: number[]
  num_allow: number
  /** The users who may buy while `is_inside` is 1. */
  insider_ids: number[]
}

const NOTES = [
  '1. 每位购房人须以本人实名参与，选定房源后不可更名。',
  '2. 一层房源免定金，其余房源支付定金后为您保留 72 小时。',
  '3. 保留期内请携带身份证件到售楼处签约，定金抵作房款；未签约的，定金原路退还。',
].join('\n')

/**
 * These are house ids, and their order sets the selection ids: complete gets 1 and oneSize gets 5.
 * Reordering them ties the selections to other houses.
 */
const { complete, redPacket, pricedByRoom, unpriced, oneSize } = cases.house

/**
 * Builds five plain selections and hands them to withCases with the changes for each named case.
 * By default date_end is 3.4 days away for the first and 7.4 for the fifth; the ended case needs a
 * date in the past instead.
 */
export const selections = table<Selection>('ChooseRoom', (db) =>
  withCases<keyof typeof cases.selection, Selection>(
    [complete, redPacket, pricedByRoom, unpriced, oneSize].map((house_id, index) => {
      const { title, thumb } = houses.get(db, house_id)
      return {
        id: index + 1,
        house_id,
        title: `${title}线上开盘`,
        discount: '线上选房享额外99折',
        background_image: picture('tall', house_id),
        background_color: '#22345c',
        date_end: inDays(3.4 + index),
        notes: NOTES,
        is_auto_receive: 0,
        virtual_clicks: 100,
        title_transmit: `${title}正在线上选房`,
        content_transmit: '足不出户，好楼层先到先得',
        image_transmit: thumb,
        is_inside: '0',
        buildings: [1, 2, 3, 6],
        num_allow: 2,
        insider_ids: [],
      }
    }),
    cases.selection,
    {
      open: {
        virtual_clicks: 12_330,
        coupon: { id: 1, type: '0', price_deduction: 200, title_coupon: '定金立减200元', type_title: '抵扣券' },
      },
      inside: {
        is_inside: 1,
        insider_ids: [accounts.agent.id],
        is_auto_receive: 1,
        coupon: { id: 2, type: 1, title_coupon: '到访领家电礼包', type_title: '礼品券' },
      },
      limited: { num_allow: 1 },
      emptyHall: { buildings: [] },
      ended: {
        date_end: daysAgo(1),
        coupon: { id: 3, type: '0', price_deduction: 500, title_coupon: '定金立减500元', type_title: '抵扣券' },
      },
    },
  ),
)
