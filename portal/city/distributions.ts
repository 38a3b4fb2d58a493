/** The distributions: new-home projects that external sellers can offer. */
import { daysAgo, dayOf, inDays, random, table, times } from '../core'
import { cases, withCases } from './cases'
import { houses } from './houses'
import { accounts } from './users'

export interface Distribution {
  id: number
  title: string
  house_id: number
  user_id: number
  resident_ids: number[]
  /** With `commission_type` 1 in yuan per home, with 2 in percent of the price. */
  commission: number
  /**
   * It decides how `commission` is read, so the two have to change together: `clocked` sets 1.5
   * along with type 2, while 8000 in `open` keeps type 1 and means yuan.
   */
  commission_type: number
  commission_desc: string
  sale_num: number
  click: number
  created_at: string
  date_end: string
  client_remark: string
  client_flow: string
  slogan: string
  call_excuse: string
  house_features: string
  /** 1: only members of the project's channels may report clients, and the channel gets the commission. */
  distribution_mode: number
  /** 1: viewings must be recorded with the device's position. */
  enable_location_clock: number
}

/**
 * The numbers are part of the texts, so a shorter flow has to be cut from the end. Odd
 * distributions show the five steps and even ones the first three.
 */
const FLOW = [
  '1. 到访前30分钟报备客户，等待驻场确认。',
  '2. 陪同客户到售楼处，在前台核对报备信息。',
  '3. 由置业顾问接待，参观沙盘和样板间。',
  '4. 带看结束后上传现场照片，由驻场审核。',
  '5. 客户认购签约后，驻场登记成交，佣金在结算后即可提现。',
]

/**
 * A distribution shares its id with the project it sells, so the first fourteen projects have one
 * each and must exist in `houses`.
 */
export const distributions = table<Distribution>('Distribution', (db) =>
  withCases(
    times(14, (id) => {
      // The title and address come from the finished project, so a change to that project also
      // reaches the slogan and the call script here.
      const { title, address } = houses.get(db, id)
      const dice = random(`distribution ${id}`)
      // The drawn commission is a multiple of 1000 yuan: a draw of 8 gives 8000. `created_at` lies
      // in the past and `date_end` at least 60 days ahead, so the generated distributions are
      // still running.
      return {
        id,
        title: `${title}分销`,
        house_id: id,
        user_id: accounts.company.id,
        resident_ids: [accounts.resident.id, 48],
        commission: dice.int(5, 20) * 1000,
        commission_type: 1,
        commission_desc: dice.pick([
          '签约回款后30天内结佣',
          '成交即结，另有带看奖200元',
          '全款到账后结佣，月销三套上浮',
        ]),
        sale_num: dice.int(20, 180),
        click: dice.int(100, 3000),
        created_at: daysAgo(dice.int(45, 90)),
        date_end: dayOf(inDays(dice.int(60, 240))),
        client_remark: '须提前报备，保护期30天；已到访过售楼处的客户无效。',
        client_flow: FLOW.slice(0, id % 2 ? 5 : 3).join('\n'),
        slogan: `${title}，下楼是公园，出门是生活。`,
        call_excuse: `您好，${title}本周加推，位置在${address}，周末方便的话我陪您去看看样板间？`,
        house_features: '品牌开发商，人车分流；户型方正，南北通透；学校、商场步行可达。',
        distribution_mode: 0,
        enable_location_clock: 0,
      }
    }),
    cases.distribution,
    {
      open: { commission: 8000 },
      clocked: { commission: 1.5, commission_type: 2, enable_location_clock: 1 },
      bare: { commission: 0, commission_desc: '', resident_ids: [], client_flow: '', slogan: '', call_excuse: '' },
      restricted: { distribution_mode: 1, commission: 12000 },
      withoutChannels: { distribution_mode: 1 },
    },
  ),
)
