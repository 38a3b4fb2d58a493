/*
 * Serves land parcels as a list and as single records, and computes three summaries from them on
 * request: totals since a start date, last month against the month before, and deals by month. The
 * summaries share one definition of a sold parcel (isSold) and one way to add up a field (total),
 * and the monthly ones assign a parcel to a month by date_jingmai. The subscription is separate
 * from the parcels and only remembers user ids.
 */
import type { LandMonthFigures, LandMonthRecord, LandParcelRecord, LandTotalsRecord } from '@/api/records/market'
import { parcels, type Parcel } from '../../city/land'
import { sumOf } from '../../city/prices'
import { keyOf } from '../../city/sketching'
import {
  compare,
  get,
  list,
  monthsAgo,
  refuse,
  reply,
  select,
  state,
  type Context,
  type Db,
  type Endpoints,
} from '../../core'
import { setting } from '../../settings'
import { titleOf } from '../../settings/categories'
import { byRegion, districtOf } from '../../settings/places'

/**
 * An empty code_vr stays empty. Otherwise a parcel without one would get the bare origin as its
 * link.
 */
const view = (parcel: Parcel, { url }: Context): LandParcelRecord => ({
  ...parcel,
  code_vr: parcel.code_vr && url.origin + parcel.code_vr,
  region_title: districtOf(parcel.region)?.title,
  jieguo_title: titleOf('jieguo', parcel.jieguo),
  yongtu_title: titleOf('yongtu', parcel.yongtu),
})

const isSold = ({ jieguo }: Parcel) => jieguo === 'yichengjiao'
/**
 * The first seven characters, so "2024-03-15" gives "2024-03". This must stay in the form that
 * monthsAgo returns, because figuresOf compares the two as text.
 */
const monthOf = ({ date_jingmai }: Parcel) => date_jingmai.slice(0, 7)
const total = (rows: Parcel[], field: keyof Parcel) => sumOf(rows, (row) => row[field])

function totals(db: Db): LandTotalsRecord {
  // An empty setting falls back to a date early enough to serve as a general start.
  const since = setting(db, 'control_page.yushou_time') || '2000-01-01'
  const sold = parcels.all(db).filter((parcel) => isSold(parcel) && compare(parcel.date_jingmai, since) >= 0)
  // Takes titles and looks up their keys, because parcels store the key of their use. A sold
  // parcel with another use counts in mj but in none of the three areas, so these need not add up
  // to mj.
  const areaFor = (...uses: string[]) =>
    total(
      sold.filter(({ yongtu }) => uses.some((use) => keyOf('yongtu', use) === yongtu)),
      'mj',
    )
  return {
    deal: sold.length,
    mj: total(sold, 'mj'),
    zhu_mj: areaFor('住宅用地', '商住用地'),
    shang_mj: areaFor('商业用地'),
    gong_mj: areaFor('工业用地'),
    price: total(sold, 'chengjiaojia'),
  }
}

function figuresOf(db: Db, month: string): Record<string, number> {
  const offered = parcels.all(db).filter((parcel) => monthOf(parcel) === month)
  const sold = offered.filter(isSold)
  // Divides sum by sum, so large parcels weigh more than small ones. For example, a price sum of
  // 2,000 and an area sum of 5,000 give 2,000 * 10,000 / 5,000 = 4,000. In a month without sales,
  // 0 / 0 is NaN, which becomes 0.
  const yuanPer = (area: keyof Parcel) => Math.round((total(sold, 'chengjiaojia') * 10_000) / total(sold, area)) || 0
  return {
    deal: sold.length,
    deal_mj: total(sold, 'mj'),
    deal_dj: yuanPer('mj'),
    deal_loumianjia: yuanPer('mj_build'),
    total: offered.length,
    total_mj: total(offered, 'mj'),
  }
}

function lastMonth(db: Db): LandMonthFigures {
  const [last, before] = [figuresOf(db, monthsAgo(1)), figuresOf(db, monthsAgo(2))]
  // The change in percent with one decimal: from 8 to 9 is (1.125 - 1) * 1000 = 125, then 12.5. If
  // the earlier figure is 0, the ratio is 0 too, which avoids a division by zero.
  const changes = Object.entries(before).map(([key, was]) => [
    `${key}_ratio`,
    was && Math.round((last[key]! / was - 1) * 1000) / 10,
  ])
  return { ...last, ...Object.fromEntries(changes) }
}

/** Returns the deals by month, newest first. Here, "nl:" means no filter. */
function byMonth(context: Context): LandMonthRecord[] {
  const query = Object.fromEntries(Object.entries(context.query).filter(([, filter]) => filter !== 'nl:'))
  // A date filter sees the first day of the parcel's month, so all parcels of a month pass or fail
  // together.
  const fields = { ...byRegion, date: (parcel: Parcel) => `${monthOf(parcel)}-01` }
  const sold = select({ ...context, query }, parcels.all(context).filter(isSold), { by: ['yongtu'], fields })
  // A Set keeps the order of first appearance, so the order of the months is that of the selected
  // rows. A month without a sale gets no row.
  return [...new Set(sold.map(monthOf))].map((month) => {
    const deals = sold.filter((parcel) => monthOf(parcel) === month)
    return { month, deal_count: deals.length, deal_mj: total(deals, 'mj') }
  })
}

/**
 * The ids of the users who have subscribed, which lets the handler refuse a second subscription.
 */
const subscribers = state(() => new Set<number>())

export const landAuctions: Endpoints = {
  // Without a page, returns all rows, because the rankings need them.
  'GET vendue/list': (context) =>
    list(parcels, {
      by: ['id', 'yongtu', 'jieguo', 'date_chengjiao'],
      search: ['title', 'address'],
      fields: byRegion,
      size: context.query.page ? undefined : 100,
      view,
    })(context),
  'GET vendue/get': get(parcels, { view }),
  'GET vendue/stat': totals,
  'GET vendue/stat1': lastMonth,
  'GET vendue/stat/list': byMonth,
  'POST vendue/intention/create'(context) {
    const { id } = context.me()
    if (subscribers(context).has(id)) refuse('您已订阅，请勿重复订阅')
    subscribers(context).add(id)
    return reply({ message: '订阅成功' })
  },
}
