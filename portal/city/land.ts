/** The plots that the city has sold or offers. */
import type { LandParcelRecord } from '@/api/records/market'
import { dayOf, daysAgo, HOUR, dateTime, random, table, timeOf, times } from '../core'
import { CITY, quarters } from '../settings/places'
import { withCases } from './cases'
import { DEVELOPERS, inTurn, keyOf, panorama, priceIn, spotIn } from './sketching'

/**
 * The record's three readable titles are left out because a plot stores option keys, such as the
 * one `keyOf` returns for `yongtu`.
 */
export interface Parcel extends Omit<LandParcelRecord, 'region_title' | 'jieguo_title' | 'yongtu_title'> {
  yongtu: string
  date_jingmai: string
}

/**
 * Plot 6 gets no override in the table below, so it is complete only through the arithmetic in
 * `parcel`: 6 is a multiple of 3 but not of 4 or 13, and its auction day has passed.
 */
export const landCases = {
  /** On offer, without a starting price, a position or a panorama. */
  bare: 1,
  /** Sold, with a boundary and a panorama. */
  complete: 6,
}

/**
 * The keys double as the titles that `keyOf('yongtu', use)` looks up. `worth` is the share of the
 * local price that goes into the starting price.
 */
const USES = {
  住宅用地: { rjl: 2.2, cqnx: 70, shop_rate: '5%', worth: 0.42 },
  商住用地: { rjl: 2.8, cqnx: 70, shop_rate: '20%', worth: 0.36 },
  商业用地: { rjl: 3.5, cqnx: 40, shop_rate: '100%', worth: 0.2 },
  工业用地: { rjl: 1.5, cqnx: 50, shop_rate: '', worth: 0.04 },
}

/** A plot's corners, as offsets from its centre in ten-thousandths of a degree. */
const OUTLINE = [
  [-13, 8],
  [10, 11],
  [14, -7],
  [2, -11],
  [-11, -9],
] as const

/**
 * The number of plots with an auction in the last two years or soon. The others are in the period of the statistics.
 */
const RECENT = 80

function auctionDay(id: number) {
  // Plots 1 to 4 get a negative number of days and so an auction still to come: 4 gives -4, 5
  // gives 5, and 80 gives 680 days ago.
  if (id <= RECENT) return dayOf(daysAgo(Math.round((id - 4.5) * 9)))
  // Months count from zero, so 10 is November. Plot 81 falls on 20 November 2021, and for later
  // plots `Date` carries the negative day back into earlier months.
  return dayOf(dateTime(new Date(2021, 10, 20 - Math.round((id - RECENT - 1) * 7.4))))
}

function parcel(id: number): Parcel {
  const dice = random(`parcel ${id}`)
  const quarter = inTurn(quarters, id)
  const { region, address, map } = spotIn(dice, quarter)
  const use = dice.pick(['住宅用地', '住宅用地', '商住用地', '商业用地', '工业用地'] as const)
  const { worth, ...plan } = USES[use]
  const day = auctionDay(id)
  const before = (days: number) => dayOf(dateTime(timeOf(day) - days * 24 * HOUR))
  const jieguo = timeOf(day) > Date.now() ? 'weichengjiao' : id % 13 ? 'yichengjiao' : 'liupai'
  const [mj_user, mj_dai] = [dice.int(14_000, 88_000), dice.int(0, 9) * 420]
  const mj_build = Math.round(mj_user * plan.rjl)
  // Dividing by a million and multiplying by 100 turns yuan into steps of 100 ten-thousands:
  // 110,000 × 20,000 × 0.42 gives 92,400.
  const qishijia = Math.round((mj_build * priceIn(dice, quarter) * worth) / 1_000_000) * 100
  // The premium is rounded to the same step. With 10 percent on 92,400 the price is 101,600, so
  // `yjl` becomes 9.96, not exactly 10.
  const price = jieguo === 'yichengjiao' ? qishijia + Math.round((qishijia * dice.int(0, 28)) / 10_000) * 100 : qishijia
  const [lng = 0, lat = 0] = map.split(',').map(Number)
  // This is built for each plot but spread only into the sold ones. The others lack these fields
  // altogether.
  const sold = {
    chengjiaojia: price,
    yjl: ((price / qishijia - 1) * 100).toFixed(2),
    danwei: `${dice.pick(DEVELOPERS)}有限公司`,
    date_chengjiao: day,
    zhenghao: `澜土竞字第${2000 - id}号`,
  }
  return {
    id,
    title: `澜政储出〔${day.slice(0, 4)}〕${200 - id}号${quarter.title}地块`,
    region,
    address: address.replace(/\d+号$/, dice.pick(['以东', '以南', '以西', '以北'])),
    map,
    polyline:
      id % 4
        ? OUTLINE.map(([east, north]) => `${(lng + east / 1e4).toFixed(6)},${(lat + north / 1e4).toFixed(6)}`).join('|')
        : '',
    code_vr: id % 3 ? '' : panorama(id),
    jieguo,
    yongtu: keyOf('yongtu', use),
    type_title: dice.pick(['挂牌', '拍卖', '招标']),
    ...plan,
    mj: mj_user + mj_dai,
    mj_user,
    mj_dai,
    mj_build,
    lhl: '≥30%',
    jzmd: `≤${dice.int(22, 40)}%`,
    content: '东至规划支路，南至河道绿化带，西至现状道路，北至规划学校',
    qishijia,
    dj: (price / mj_user).toFixed(2),
    lmj: Math.round((price * 10_000) / mj_build),
    baozheng: qishijia / 5,
    fudu: '100万元',
    date_start: before(30),
    date_end: before(1),
    date_jingmai: day,
    trading_place: `${CITY}市公共资源交易中心`,
    beizhu: use === '住宅用地' ? '须配建幼儿园一所，建成后无偿移交' : '',
    ...(jieguo === 'yichengjiao' && sold),
  }
}

export const parcels = table<Parcel>('Vendue', () =>
  withCases(times(RECENT + 48, parcel), landCases, {
    bare: { qishijia: '', dj: '', lmj: '', baozheng: '', map: '', polyline: '', cqnx: '0' },
  }),
)
