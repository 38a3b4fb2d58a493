/** The news and the price history of the projects. */
import type { HouseNewsRecord, PriceHistoryRecord } from '@/api/records/house-news'
import { daysAgo, monthsAgo, random, table, times, type Random } from '../core'
import { cases } from './cases'
import { houses, type House } from './houses'
import { gallery, inTurn, paragraphs, roundTo } from './sketching'

/**
 * The keys also define the type of `HouseNews.category`, and the feed reads its labels from here,
 * so a new kind needs just an entry.
 */
export const NEWS_KINDS = { loupandongtai: '楼盘动态', yushouzheng: '预售证', kaipan: '开盘', jiaofang: '交房' }

export interface HouseNews extends Omit<HouseNewsRecord, 'house' | 'category_title'> {
  house_id: number
  category: keyof typeof NEWS_KINDS
}

/**
 * Pairs of a headline, which is appended to the project's title, and a text.
 */
const SALES_NEWS = [
  ['样板间正式开放', '三套精装样板间同步亮相，每天九点到十八点接待参观，周末建议提前预约。'],
  ['加推楼王位置房源', '本次加推以三房和四房为主，南向正对中央园林，中间楼层可选的房源较多。'],
  ['最新工程进度播报', '首批楼栋已经封顶，外立面和园林同步施工，整体进度比计划略有提前。'],
  ['到访有礼活动开启', '活动期间到访即可领取礼品，认购客户另享家电礼包，老业主推荐还有物业费减免。'],
  ['园林示范区实景呈现', '示范区以四季花园为主题，设有环形跑道、儿童乐园和邻里会客厅。'],
  ['签约品牌物业', '项目将提供二十四小时管家服务，交付后的物业费标准已在售楼处公示。'],
]

/** Generates the homes and areas of a pre-sale certificate. */
export function certified(dice: Random, { id, title }: Pick<House, 'id' | 'title'>) {
  // When the second count is 0, its area becomes 0 as well, because areas are homes times a size.
  // For example, 200 homes of 100 and 20 of 50 give a total of 220 homes and an area of 21,000.
  const [zz_ts, fzz_ts] = [dice.int(160, 420), dice.chance(0.7) ? dice.int(6, 48) : 0]
  const [zz_mj, fzz_mj] = [zz_ts * dice.int(92, 128), fzz_ts * dice.int(45, 90)]
  return {
    project_name: title + dice.pick(['花园', '名苑', '雅居']),
    presell_range: `住宅${zz_ts}套`,
    source: id % 3 ? `https://example.com/sales-control/${id}` : '',
    jz_mj: zz_mj + fzz_mj,
    ys_ts: zz_ts + fzz_ts,
    zz_mj,
    zz_ts,
    fzz_mj,
    fzz_ts,
  }
}

/**
 * Returns the sales news first and then the milestones, so the list as a whole is not sorted by
 * date.
 */
function newsOf(house: House): Omit<HouseNews, 'id'>[] {
  const { id: house_id, title, xkzh, date_kp, jfrq } = house
  const dice = random(`news of house ${house_id}`)
  const dated = (date_add: string) => ({ house_id, date_add, created_at: date_add })
  // The ranges of the dates do not overlap: the first item is 3 to 13 days old, the second 26 to
  // 36. The sales news is therefore ordered from new to old.
  const sales = times(house_id === cases.house.complete ? 9 : dice.int(1, 3), (number) => {
    // Starting at the project's id gives neighbouring projects different headlines. The nine items
    // of the complete project exceed the six texts, so some return.
    const [headline = '', text = ''] = inTurn(SALES_NEWS, house_id + number - 1)
    return {
      ...dated(daysAgo(number * 23 - dice.int(10, 20))),
      category: 'loupandongtai' as const,
      title: title + headline,
      content: paragraphs(text, `${title}售楼处位于${house.sldz}，具体房源和价格以现场公示为准，欢迎来电咨询。`),
      tujis: number % 2 ? gallery(number % 4 === 1 ? 'room' : 'house', house_id * 30 + number * 3, 3) : [],
    }
  })
  // A step whose date or certificate is blank becomes a falsy value and is dropped at the end.
  // Delivery and opening dates can lie ahead, so those two replace the `created_at` from `dated`
  // with a past date. The certificate is more than 410 days old, which puts it before the
  // generated openings, at most 400 days ago.
  const steps: (Omit<HouseNews, 'id'> | '' | undefined)[] = [
    jfrq && {
      ...dated(`${jfrq} 10:00:00`),
      created_at: daysAgo(30),
      category: 'jiaofang',
      title: '首批楼栋预计交付',
      content: paragraphs('具体时间以购房合同和交付通知书为准。'),
    },
    date_kp && {
      ...dated(`${date_kp} 09:00:00`),
      created_at: daysAgo(30),
      category: 'kaipan',
      title: `${title}首期开盘`,
      content: paragraphs('首期推出两栋，采用线上选房。'),
      build_title: '1号楼、2号楼',
    },
    xkzh && {
      ...dated(daysAgo(410 + house_id)),
      category: 'yushouzheng',
      title: xkzh,
      cert_checked_date: daysAgo(410 + house_id),
      content: paragraphs('经审查，该项目符合商品房预售条件，准予预售。'),
      build_title: '1号楼、2号楼、5号楼',
      ...certified(dice, house),
    },
  ]
  return [...sales, ...steps.flatMap((step) => step || [])]
}

/**
 * Ids are given after the lists are joined, so an extra item for one project shifts the ids of the
 * projects after it.
 */
export const houseNews = table<HouseNews>('HouseNews', (db) =>
  houses
    .all(db)
    .filter(({ id }) => id !== cases.house.plain)
    .flatMap(newsOf)
    .map((item, index) => ({ id: index + 1, ...item })),
)

const PRICE_NOTES = ['在售楼栋参考均价', '加推新楼栋', '精装交付，含装修', '限时优惠后均价']

/** Returns a project's price history, newest first. The first price is today's. */
export function pricesOf({ id, dj, dj_unit_title }: House): PriceHistoryRecord[] {
  // A `dj` of 1 passes this check, so projects priced by room do have a history.
  if (!Number(dj) || id === cases.house.plain) return []
  const dice = random(`prices of house ${id}`)
  const months = id === cases.house.complete ? 15 : id === cases.house.redPacket ? 3 : dice.int(4, 8)
  // Projects without an average price have prices per room now, but had an average price before.
  const average = Number(dj) > 1 ? Number(dj) : 26_000
  return times(months, (number) => {
    const [period, back] = [monthsAgo(number - 1), number - 1]
    const [year = 0, month = 0] = period.split('-').map(Number)
    // Today's price is taken from the project unrounded, so both show the same figure. Earlier
    // ones fall by 0.8 percent a month, give or take 0.6: from 26,000, five months back is 24,960
    // before the random part, rounded to 24,950.
    const price = back ? roundTo(average * (1 - back * 0.008 + dice.int(-6, 6) / 1000), 50) : Number(dj)
    const bdsm = inTurn(PRICE_NOTES, number)
    return { year, month, price, date_add: `${period}-01 09:00:00`, dj: price, dj_unit_title, bdsm }
  })
}
