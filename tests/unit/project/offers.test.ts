/*
 * Checks the rules for a project's offers: which form enrols a visitor, when an offer is closed or
 * over, and how special-price rooms and price lines read. Most cases spread a few fields over one
 * small offer and call a plain function. The tests of start times instead wrap isAhead in a
 * computed value and move a fake clock, because the page has to change without a new request.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { computed } from 'vue'
import type { SpecialRoomRecord } from '@/api/records/offer'
import { formatTime, isAhead } from '@/utils'
import { discountData, enrolmentOf, whyClosed } from '@/utils/enrolment'
import { factRows } from '@/utils/facts'
import { priceLine } from '@/utils/house'
import { isOver, isRunning, roomName } from '@/utils/offer'
import { layoutFacts, saleState } from '@/views/house/components/offers/special-room'

// Later tests read the real date, so a fake clock must not outlive its test.
afterEach(() => void vi.useRealTimers())

const offer = { id: 7, title: '专场' }

describe('enrolling', () => {
  // The type decides for a group buy: with '0', the deposit of 200 is ignored. A special-price
  // room goes by its deposit, and '0.00' counts as none. A red packet of type 1 without a deposit
  // still takes the paying form, with 0 to pay. Amounts are passed on as they came, as number or
  // text.
  it.each([
    ['groupbuy', { type: '0', deposit: 200 }, 'view_groupbuy', { house_groupbuy_id: 7 }, false],
    ['groupbuy', { type: '2', deposit: 200 }, 'view_groupbuy_pay', { good_id: 7, point_money: 200 }, true],
    ['redPacket', { type: 1 }, 'view_red_pay', { good_id: 7, point_money: 0 }, true],
    ['tour', { type: 1 }, 'view_group', { condo_tour_id: 7 }, false],
    ['special', { deposit: '0.00' }, 'view_special', { house_special_id: 7 }, true],
    ['special', { deposit: '500' }, 'view_special_pay', { good_id: 7, point_money: '500' }, true],
  ] as const)('in a %s with %o takes %s', (kind, terms, formName, about, isLogin) => {
    const enrolment = enrolmentOf(kind, { ...offer, ...terms })
    expect(enrolment).toMatchObject({ formName, isLogin })
    expect(enrolment.defaultData).toEqual({ ...about, title: '专场' })
  })

  it("from a project's page carries the project, and a group buy's agreement", () => {
    const groupbuy = { ...offer, protocol_open: '1', protocol_agree: 0 }
    // The tour is passed first, yet the group buy's card comes before it, after the appointment.
    // The project's title replaces the offer's, and the agreement is found by the group buy's own
    // id, 7.
    const cards = discountData({ id: 3, title: '春风里', condo_tours: [offer], houses_groupbuys: [groupbuy] })
    expect(cards).toMatchObject([
      { formName: 'view_appointment' },
      { defaultData: { title: '春风里', agreement: false }, defaultKey: { agreement: { agreement_id: 7 } } },
      { formName: 'view_group_hidden', defaultData: { title: '春风里', house_id: 3, condo_tour_id: 7 } },
    ])
  })
})

it("a full group buy can be joined from the project's page until it ends", () => {
  const full = { ...offer, enroll_count: 12, num_ks: 12 }
  const houses_groupbuys = [full, { ...full, date_end: '2020-01-01' }]
  // The first card, the appointment, is cut off. Both group buys have 12 of 12 places taken, but
  // only the one whose end date has passed is closed here.
  expect(discountData({ id: 3, title: '春风里', houses_groupbuys }).slice(1)).toMatchObject([
    { closed: undefined },
    { closed: '名额已满' },
  ])
})

it('each of two sales opens as soon as its start time has passed', () => {
  // The clock starts half a second past eight, so that a wait counted in whole seconds from now
  // would miss the exact moments. Month 2 is March.
  vi.useFakeTimers({ now: new Date(2022, 2, 5, 8, 0, 0, 500) })
  const waiting = computed(() => ['08:00:02', '08:00:01'].map((time) => isAhead(`2022-03-05 ${time}`)))
  // The steps end at 1.000, 1.001, 2.000 and 2.001 seconds past eight. At the very start time a
  // sale still counts as ahead; one millisecond later it is open.
  const outcomes = [500, 1, 999, 1].map((milliseconds) => {
    // A computed value is lazy. Reading it before the clock moves makes isAhead run for the
    // present moment.
    void waiting.value
    vi.advanceTimersByTime(milliseconds)
    return waiting.value
  })
  expect(outcomes).toEqual([
    [true, true],
    [true, false],
    [true, false],
    [false, false],
  ])
})

it('a sale that has started while the phone was asleep is open when the phone wakes up', () => {
  vi.useFakeTimers({ now: new Date(2022, 2, 5, 7, 59, 30) })
  const waiting = computed(() => isAhead('2022-03-05 08:00:00'))
  expect(waiting.value).toBe(true)
  // Some phones stop all timers while they sleep.
  vi.setSystemTime(new Date(2022, 2, 5, 8, 0, 10))
  // Setting the system time fires no timers, so this event is what has to bring the value up to
  // date.
  document.dispatchEvent(new Event('visibilitychange'))
  expect(waiting.value).toBe(false)
})

it('an offer holds on its last day, but not past a time of day', () => {
  const day = formatTime(Date.now(), 'y-m-d')
  const outcomes = [day, `${day} 00:00:00`, '2020-01-01', '', undefined].map((date_end) => [
    isOver({ date_end }),
    isRunning({ date_end }),
  ])
  // Each pair holds isOver and isRunning. A bare date lasts through its day, while midnight of
  // today has already passed. Without an end date both are false, so neither can be replaced by
  // the negation of the other.
  expect(outcomes).toEqual([
    [false, true],
    [true, false],
    [true, false],
    [false, false],
    [false, false],
  ])
})

// The fields that count differ by kind. Equal enroll_count and num_enroll close a tour but not a
// red packet, which is full when num_enroll, 12, exceeds num_red, 10.
it.each([
  ['tour', { enroll_count: 45, num_enroll: 45 }, '名额已满'],
  ['groupbuy', { enroll_count: 11, num_ks: 12 }, undefined],
  ['redPacket', { enroll_count: 3, num_enroll: 12, num_red: 10 }, '名额已满'],
  ['redPacket', { enroll_count: 3, num_enroll: 3 }, undefined],
  ['activity', { enroll_count: 3, date_end: '2020-01-01' }, '活动已结束'],
] as const)('a %s of %o is closed by: %s', (kind, state, why) => {
  expect(whyClosed(kind, { ...offer, ...state })).toBe(why)
})

describe('a special-price room', () => {
  // The distant end date keeps a room open unless a case sets its own.
  const room = (fields: Partial<SpecialRoomRecord>) => ({ ...offer, date_end: '2999-01-01', ...fields })

  it.each([
    [{ szlc: 8, zlc: 18 }, '8层/共18层'],
    [{ szlc: -1, zlc: '' }, '-1层'],
    [{ zlc: 18 }, ''],
  ])('with %o lies on "%s"', (floors, text) => {
    expect(factRows(layoutFacts, room(floors)).find(({ title }) => title === '所在楼层')?.content).toBe(text)
  })

  // The room number is padded to two digits after the floor: 15 and 1 give 1501. An empty or
  // missing unit drops out together with its dash.
  it.each([
    [{ lh: 3, unit: 2, szlc: 15, fh: 1 }, '3#-2-1501'],
    [{ lh: 3, unit: '', szlc: 15, fh: '12' }, '3#-1512'],
    [{ lh: 2, szlc: 8, fh: '05' }, '2#-805'],
  ])('%o is named %s', (fields, name) => expect(roomName(room(fields))).toBe(name))

  // The rows show which state wins. Sold, by status or by saler, goes before expired, and expired
  // goes before the visitor's own booking.
  it.each([
    [{ status: 1, date_end: '2020-01-01' }, {}, '已售'],
    [{ status: '0' }, { saler: true }, '已售'],
    [{ date_end: '2020-01-01' }, { waiting: true, enroll: true }, '已过期'],
    [{ status: '0' }, { waiting: true }, '立即预约'],
    [{}, { waiting: true, enroll: true }, '您已预约'],
    [{}, {}, '立即秒杀'],
  ])('%o at %o offers %s', (fields, visit, label) =>
    expect(saleState(room(fields), { waiting: false, enroll: false, saler: false, ...visit })).toBe(label),
  )
})

it('a price line holds to the unit that the project has today', () => {
  const entry = { year: 2026, month: 1, date_add: '', dj: 0 }
  const prices = [320, 1, 315, 18_500].map((price) => ({
    ...entry,
    price,
    dj_unit_title: price > 1000 ? '元/㎡' : '万/套',
  }))
  const { unit, points } = priceLine(prices)
  // The result has the unit of the first entry, 320. The price of 18,500 has another unit and is
  // left out; so is the price of 1, although its unit matches.
  expect([unit, ...points.map(({ price }) => price)]).toEqual(['万/套', 320, 315])
})
