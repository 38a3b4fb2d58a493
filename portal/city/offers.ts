/** The projects' offers: group buys, red packets, viewing tours, activities and special prices. */
import type {
  CondoTourRecord,
  GroupbuyRecord,
  OfferRecord,
  RedPacketRecord,
  SpecialRoomRecord,
} from '@/api/records/offer'
import { dateTime, dayOf, daysAgo, hoursAgo, inDays, random, table, timeOf, times, type Db } from '../core'
import { cases, withCases } from './cases'
import { floorPlans, houses } from './houses'
import { anyKey, gallery, inTurn, paragraphs, picture, type Stored } from './sketching'

/**
 * The rows hold no `is_end`; whether an offer is over follows from `date_end` through `hasEnded`.
 */
export type Groupbuy = Stored<GroupbuyRecord, 'house' | 'is_end' | 'enrolls'>
export type RedPacket = Stored<RedPacketRecord, 'user'>
/**
 * `house_ids` is the whole route, and `house_id` is its first stop.
 */
export type Tour = Stored<CondoTourRecord, 'house' | 'houses' | 'enrolls'> & { house_ids: number[] }
/**
 * The layout fields are copied from a floor plan, apart from `cx`, which is drawn, and `zxcd`,
 * which comes from the project.
 */
export type SpecialRoom = Stored<SpecialRoomRecord, 'house' | 'enrolls'> &
  Record<'shi' | 'ting' | 'wei' | 'cx' | 'zxcd', string>

/**
 * The negated comparison matters: a date that gives NaN is not later than now, so the offer counts
 * as ended. With `<=` it would count as open.
 */
export const hasEnded = ({ date_end = '' }: OfferRecord) => !(timeOf(date_end) > Date.now())

/** Returns why users cannot enrol in an offer, or undefined if they can. */
export const whyClosed = (offer: OfferRecord, places = Infinity) =>
  hasEnded(offer) ? '活动已结束' : (offer.enroll_count ?? 0) >= places ? '名额已满' : undefined

/**
 * `Number` makes 0 and '0' both mean unsold, since the rows use both. The sold check comes first,
 * so a room that is sold and past its date is reported as sold. No number of places is passed, so
 * enrolments never close a sale.
 */
export const whyOffSale = (room: SpecialRoom) => (Number(room.status) ? '该特价房已售出' : whyClosed(room))

/**
 * Builds the fields that all five kinds share; callers spread it first and then override. The
 * defaults describe an open offer: it ends 5 to 25 days ahead, and at most 28 enrolments stay
 * below the 45 or 100 places set below. An offer is thus ended or full only where a case says so.
 */
function offer(kind: string, id: number, house_id: number) {
  const dice = random(`${kind} ${id}`)
  return {
    id,
    house_id,
    thumb: picture('house', house_id),
    // Free. A string, because the server sends numbers both as numbers and as strings.
    type: '0',
    deposit: 0,
    enroll_count: dice.int(6, 28),
    virtual_enrolls: dice.int(10, 60),
    created_at: daysAgo(dice.int(8, 20)),
    date_end: inDays(dice.int(5, 25)),
  }
}

/**
 * Only group buys and tours have these fields.
 */
const gathering = () => ({
  address: '市民广场南门',
  phone: '4000000000',
  content: paragraphs('报名后客服会在一个工作日内与您确认。', '活动当天请携带身份证件，优惠以现场公示为准。'),
})

/**
 * `redPacket` is the id of a project here, not to be confused with `cases.redPacket`, which names
 * red packets.
 */
const { complete, redPacket } = cases.house

/**
 * A row's id is the position of its project in the list, so reordering the list moves the cases to
 * other projects. `tgj` applies the 2% discount to the project's price: 20000 becomes 19600元/㎡. In
 * `full`, 12 enrolments meet 12 places, which is enough for `whyClosed` to call it full.
 */
export const groupbuys = table<Groupbuy>('HouseGroupbuy', (db) =>
  withCases<keyof typeof cases.groupbuy, Groupbuy>(
    [complete, 12, 13, 14, cases.house.withoutPicture].map((house_id, index) => ({
      ...offer('groupbuy', index + 1, house_id),
      ...gathering(),
      title: `${houses.get(db, house_id).title}团购专场`,
      discount: '成团享额外98折，再送一年物业费',
      tgj: `${Math.round(Number(houses.get(db, house_id).dj) * 0.98)}元/㎡`,
      num_ks: 100,
      protocol_open: 0,
    })),
    cases.groupbuy,
    {
      paid: {
        type: 1,
        deposit: 99,
        protocol_open: 1,
        protocol_agree: 0,
        protocol_content: '<p>未成交的，订金全额退还。</p>',
      },
      ended: { date_end: daysAgo(2) },
      full: { enroll_count: 12, num_ks: 12 },
      fresh: {
        enroll_count: 0,
        protocol_open: 1,
        protocol_agree: 1,
        protocol_content: '<p>报名免费，可随时退团。</p>',
      },
    },
  ),
)

export const redPackets = table<RedPacket>('RedPacket', () =>
  withCases<keyof typeof cases.redPacket, RedPacket>(
    [redPacket, complete, 13, 17].map((house_id, index) => {
      // The count is taken out because a red packet carries it under two names, `num_enroll` and
      // `enroll_count`. Both must stay equal, so `overEnrolled` sets both.
      const { enroll_count, ...packet } = offer('red packet', index + 1, house_id)
      return {
        ...packet,
        title: '购房红包',
        money: 2000 + index * 1000,
        discount: '签约时抵扣房款\n每套房限用一个',
        num_red: 100,
        num_enroll: enroll_count,
        enroll_count,
      }
    }),
    cases.redPacket,
    {
      paid: { type: 1, deposit: 9.9 },
      ended: { date_end: daysAgo(2) },
      overEnrolled: { num_red: 10, num_enroll: 12, enroll_count: 12 },
    },
  ),
)

/**
 * The first project of a route also supplies the tour's `house_id` and picture.
 */
const ROUTES: [title: string, house_ids: number[]][] = [
  ['周末滨江线看房团', [complete, 16, 19]],
  ['云栖湖低密线看房团', [23, 24, 25]],
  ['高新区品质线看房团', [26, 27, 28]],
]

/**
 * `num_enroll` is the number of places here, whereas in a red packet it is the number of
 * enrolments. `full` therefore raises `enroll_count` to the same 45. In `ended`, enrolment closed
 * two days ago and the tour gathered yesterday.
 */
export const tours = table<Tour>('CondoTour', () =>
  withCases<keyof typeof cases.tour, Tour>(
    ROUTES.map(([title, house_ids], index) => ({
      ...offer('tour', index + 1, house_ids[0] ?? 0),
      ...gathering(),
      title,
      house_ids,
      tujis: gallery('house', 600 + index * 3, 3),
      discount: '免费大巴接送，含午餐',
      date_gather: '本周六 09:00',
      num_enroll: 45,
    })),
    cases.tour,
    {
      full: { enroll_count: 45 },
      ended: { date_end: daysAgo(2), date_gather: `${dayOf(daysAgo(1))} 09:00`, tujis: undefined, enroll_count: 1 },
    },
  ),
)

export const activities = table<OfferRecord>('HouseActivity', () =>
  [complete, 14].map((house_id, index) => ({
    ...offer('activity', index + 1, house_id),
    title: '样板间开放日',
    discount: '到访即送精美礼品',
  })),
)

/**
 * The length of this list is the number of special rooms. A project that is repeated has several
 * rooms; its repeats stand side by side, so their ids differ by 1 or 2 and lead to different floor
 * plans.
 */
const SPECIAL_HOUSES = [complete, complete, complete, 12, 12, cases.house.plain, 13, 14, 16, 17, 19, 21, 22, 24]

function specialRoom(db: Db, id: number): SpecialRoom {
  const dice = random(`special room ${id}`)
  const house = houses.get(db, inTurn(SPECIAL_HOUSES, id))
  // A project's floor plans are numbered from its id times ten. Project 12 and room 4 give 120 + 1
  // + 1 = 122. Every project in `SPECIAL_HOUSES` needs the plans that this reaches.
  const { shi, ting, wei, mj, thumb = '' } = floorPlans.get(db, house.id * 10 + (id % 3) + 1)
  // The original price in units of 10,000 yuan: 100㎡ at 20000 yuan gives 200.
  const yj = Math.round((Number(mj) * Number(house.dj)) / 10_000)
  // The sale price is 86 to 93 percent of it: 90 percent of 200 is 180. `dj` below is worked back
  // from this rounded total, 18000 yuan in the example, so that unit price, area and total agree.
  const zj = Math.round((yj * dice.int(86, 93)) / 100)
  // The first picture becomes the cover, and the floor plan is added to the gallery as its last
  // picture.
  const rooms = gallery('room', 700 + id * 4, 3)
  return {
    ...offer('special', id, house.id),
    title: `${house.title}特价房`,
    thumb: rooms[0]?.thumb,
    tujis: [...rooms, { thumb }],
    lh: dice.int(1, 6),
    unit: dice.int(1, 2),
    szlc: dice.int(2, 18),
    zlc: 26,
    fh: dice.int(1, 4),
    status: id % 2 ? 0 : '0',
    shi,
    ting,
    wei,
    cx: anyKey(dice, 'cx', 4),
    zxcd: house.zxcd[0] ?? '',
    mj,
    yj,
    zj,
    dj: Math.round((zj * 10_000) / Number(mj)),
    date_start: inDays(1),
  }
}

/**
 * By default a sale starts tomorrow, so the cases move `date_start` to show the other stages.
 * `imminent` starts 60 seconds after the rows are built, not after a page is opened.
 */
export const specialRooms = table<SpecialRoom>('HouseSpecial', (db) =>
  withCases(
    times(SPECIAL_HOUSES.length, (id) => specialRoom(db, id)),
    cases.special,
    {
      paid: { deposit: 500 },
      started: { date_start: hoursAgo(1) },
      imminent: { date_start: dateTime(Date.now() + 60_000) },
      withoutSale: { date_start: '' },
      bare: { date_start: '', zj: '', dj: '', unit: '' },
      sold: { status: 1, date_start: daysAgo(1) },
      ended: { date_start: daysAgo(5), date_end: daysAgo(2) },
    },
  ),
)
