/*
 * Checks what the cards of listings and projects show, along with the arithmetic that decides
 * which rows of a long list are drawn. Most tests spread a minimal record, add the fields in
 * question and compare the resulting texts. Dates far in the past and future keep the promotion
 * cases independent of the day they run.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { rowWindow } from '@/components/v-card-list/row-window'
import { activitiesOf, flagshipText, houseFace } from '@/components/v-house/house-face'
import { housePhone } from '@/utils/house'
import { listingFace } from '@/utils/listing-face'

const [PAST, FUTURE] = ['2001-01-01 00:00:00', '2999-01-01 00:00:00']
const record = { id: 7, title: '春风里' }

test('only a 400 number has an extension', () => {
  // No app is mounted here, so a store used by the helper needs an active Pinia first.
  setActivePinia(createPinia())
  // The comma in the dialled form is a pause, after which the phone sends the extension.
  expect(housePhone({ phone: '4001234567', phone_extnum: '88' })).toEqual({
    shown: '4001234567转88',
    dialled: '4001234567,88',
  })
  expect(housePhone({ phone: '13800000000', phone_extnum: '88' })).toEqual({
    shown: '13800000000',
    dialled: '13800000000',
  })
})

test('promotions end with their dates, except the pin of a listing', () => {
  const dated = (date: string) => ({
    ...record,
    date_top: date,
    date_red: date,
    date_recommend: date,
    flagship_expire: date,
  })
  expect(listingFace(dated(FUTURE))).toMatchObject({ pinned: true, red: true, recommended: true })
  expect(listingFace(dated(PAST))).toMatchObject({ pinned: true, red: false, recommended: false })
  // Unlike a listing, a project loses its pin once date_top has passed.
  expect([FUTURE, PAST].map((date) => houseFace(dated(date)).pinned)).toEqual([true, false])
  expect([FUTURE, PAST].map((date) => flagshipText({ ...dated(date), tslp_title: [{ title: '现房' }] }))).toEqual([
    '官方认证 | 现房',
    '',
  ])
})

// Land shows its area alone even when room titles are filled in, and a unit may arrive as an HTML
// entity.
test.each([
  [{ shi_title: '3室', ting_title: '2厅', mj: 89, community_title: '春晓苑' }, '3室2厅 | 89㎡ | 春晓苑'],
  [{ shi_title: '3室', cate_type: 'rent_tudi', mj: 12, mj_unit_title: '亩' }, '12亩'],
  [{ mj: 12, mj_unit_title: 'm&sup2;' }, '12m²'],
  [{}, '-'],
])('the facts of %j are "%s"', (fields, facts) => expect(listingFace({ ...record, ...fields }).facts).toBe(facts))

test('a project shows its red packet where it has no corner mark, and links its rankings before its votes', () => {
  const house = {
    ...record,
    red_packets: [{ id: 1, title: '红包', money: 2000 }],
    awards: [{ project_id: 3, project_title: '年度', ranking: 2 }],
    rank_data: [{ rank_id: 5, sort: 1, rank: { title: '人气榜' } }],
  }
  expect(houseFace(house).corner).toBe('红包2000元')
  expect(houseFace({ ...house, corner_mark: '加推' }).corner).toBe('加推')
  // With 12 enrolments for 10 packets nothing is left to offer, so the corner stays empty.
  const taken = house.red_packets.map((packet) => ({ ...packet, num_red: 10, num_enroll: 12 }))
  expect(houseFace({ ...house, red_packets: taken }).corner).toBe('')
  expect(activitiesOf(house)).toMatchObject([
    { title: '人气榜第1名', url: { name: 'commonRankingHouse', query: { id: 5, object_id: 7 } } },
    { title: '入选年度榜单第2名', url: { name: 'commonVoteList', query: { id: 3, object_id: 7 } } },
  ])
})

// The five rows are 100, 200, 100, 200 and 100 high, 700 in all. Between 300 and 450 lie rows 2
// and 3, with 300 above and 100 below. The end is exclusive, and a row that merely touches the
// edge at 300 is not drawn.
test.each([
  [-500, 150, { first: 0, end: 2, above: 0, below: 400 }],
  [300, 450, { first: 2, end: 4, above: 300, below: 100 }],
  [-900, -100, { first: 0, end: 0, above: 0, below: 700 }],
  [900, 1500, { first: 5, end: 5, above: 700, below: 0 }],
])('between %i and %i a long list draws %j', (from, to, drawn) => {
  expect(rowWindow(5, (row) => (row % 2 ? 200 : 100), from, to)).toEqual(drawn)
})

test('a phrase whose value is missing is left out, and one with a zero is not', () => {
  // The sort is unknown because null and 0 must be told apart: a plain truthiness check would drop
  // 第0名 as well.
  const ranked = (sort: unknown) => ({ rank: { title: '热销榜' }, rank_id: 1, sort })
  const house = {
    ...record,
    red_packets: [{ money: null }],
    rank_data: [ranked(null), ranked(0)],
    awards: [{ project_title: '金牌' }],
  } as never
  expect([houseFace(house).corner, activitiesOf(house).map(({ title }) => title)]).toEqual(['', ['热销榜第0名']])
})
