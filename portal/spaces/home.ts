/*
 * Lays out the home page as a list of spaces. Their content comes either from `cards`, which reads
 * rows of the city's data, cuts them to a number and maps them to cards, or from `pictures`, which
 * turns fixed adverts into picture addresses. Both return functions, so no row is read until a
 * space's `items` is called with a context. The quick row and the popup also ask the settings and
 * stay empty when switched off.
 */
import { communityCard } from '../answers/communities'
import { newsCard, questionCard } from '../answers/content'
import { houseCard } from '../answers/houses'
import { rentCard, saleCard } from '../answers/listings'
import { shopCard } from '../answers/shops'
import { cases } from '../city/cases'
import { communities } from '../city/communities'
import { houses } from '../city/houses'
import { isOnOffer, kindOf, rents, sales, type Listing } from '../city/listings'
import { news } from '../city/news'
import { questions } from '../city/questions-and-comments'
import { usersOf, type AccountType } from '../city/users'
import type { Context, Space } from '../core'
import { setting } from '../settings'

type Items = Space['items']
/**
 * `picture` selects the drawing in the address and is not an id of the advert.
 */
type Advert = [picture: number, title: string, note: string, url: string, desc?: string]

/**
 * Without `jump_url` the spread adds nothing, so the key is absent rather than undefined. The link
 * packs a title, an optional target and an optional icon into one string, separated by "|".
 */
const space = (id: number | string, title: string, items: Items, jump_url?: string): Space => ({
  uid: `space_mi_${id}`,
  title,
  items,
  ...(jump_url && { jump_url }),
})

/** Returns the first `count` rows as cards. */
const cards =
  <Row>(count: number, rows: (context: Context) => Row[], card: (row: Row, context: Context) => object): Items =>
  (context) =>
    rows(context)
      .slice(0, count)
      .map((row) => card(row, context))

/**
 * The texts are drawn into the picture, so they travel in its address as well as in the advert.
 * `shape` comes last in the query and would replace a `title` or `note` of its own. `desc` is
 * undefined for adverts with four items.
 */
const pictures =
  (kind: string, shape: Record<string, string>, ...adverts: Advert[]) =>
  () =>
    adverts.map(([picture, title, note, url, desc]) => ({
      title,
      desc,
      url,
      thumb: `/pictures/${kind}/${picture}.svg?${new URLSearchParams({ title, note, ...shape })}`,
    }))

/**
 * A strip holds exactly one advert, at 750 by 160.
 */
const strip = (advert: Advert) => pictures('banner', { w: '750', h: '160' }, advert)

/** Whether editors would pick a listing: a home on offer with a picture and a price. */
const showable = (listing: Listing) =>
  isOnOffer(listing) && kindOf(listing) === 'dwelling' && !!listing.thumb && Number(listing.zj) > 0

/**
 * `filter` returns a new array on each call. The space "低总价" relies on this, because it sorts the
 * result in place and must not reorder the shared rows.
 */
const homesForSale = (context: Context) => sales.all(context).filter(showable)
/**
 * Keeps one special article out of both the headlines and the popular news.
 */
const articles = (context: Context) => news.all(context).filter(({ id }) => id !== cases.news.traps)
const people = (kind: AccountType) => cards(8, (context) => usersOf(context, kind), shopCard)

/**
 * The empty shape leaves the size out of the address. The first slide leads to the house from
 * `cases`, so it follows a change of that id.
 */
const banner = pictures(
  'banner',
  {},
  [9, '春风里 · 新品加推', '建面 89-143㎡ 南北通透', `/house/detail?id=${cases.house.complete}`],
  [2, '近地铁好房', '步行十分钟 通勤更从容', '/sale/list?feature=1'],
  [3, '公积金新政', '额度提高 一图读懂', 'https://example.com/fund'],
)

const quickRow = pictures(
  'tile',
  {},
  [1, '特价好房', '一房一价 限时抢', '/house/special'],
  [2, '周末看房团', '专车免费接送', '/house/group'],
  [3, '购房红包', '领券立减', '/house/redpacket'],
  [4, '楼盘榜单', '看看大家选什么', '/com/ranking?id=1'],
)

const poster = pictures('poster', {}, [1, '年末置业季', '精选新盘 限时优惠', '/house/list'])

/**
 * Reads one field of the group "home_adverts" through the request's context, so the spaces ask for
 * the value at each call.
 */
const edited = (context: Context, field: string) => setting(context, `home_adverts.${field}`)

/**
 * A popup setting of "0" becomes 0 and gives an empty list. Otherwise the poster's advert also
 * receives the two closing fields, since the rules for closing belong to the settings and not to
 * the advert.
 */
function popup(context: Context) {
  const closing = { close_number: edited(context, 'close_number'), close_type: edited(context, 'close_type') }
  return Number(edited(context, 'popup')) ? poster().map((advert) => ({ ...advert, ...closing })) : []
}

/** The spaces of the home page. */
export const home: Space[] = [
  space(1607658938, '首页焦点图', banner),
  space(
    1607651295,
    '头条',
    cards(5, articles, ({ id, title }) => ({ id, title })),
  ),
  space(1647415300, '快捷推送', (context) => (Number(edited(context, 'quick_row')) ? quickRow() : [])),
  space(1619681579, '弹窗广告', popup),

  space(1607657287, '置业顾问', people('adviser'), '全部顾问|/shop/adviser'),
  space(1608797787, '经纪人', people('agent'), '全部经纪人|/shop/broker|icongengduo_666'),

  space('picked', '二手好房', cards(3, homesForSale, saleCard), '更多|/sale/list'),
  space(1607655448, '新房优选', cards(3, houses.all, houseCard), '更多|/house/list|icongengduo_ccc'),
  space(
    1607655605,
    '精选小区',
    cards(4, (context) => communities.all(context).slice(10), communityCard),
    '更多|/xiaoqu/list',
  ),
  space(1625451177, '热门资讯', cards(3, articles, newsCard), '更多|/news/list'),

  // Twenty rows fill two pages, thirteen end with a short page, and ten fill one page. A link with only a title has no
  // target.
  space(
    1607655472,
    '热门二手房',
    cards(20, (context) => homesForSale(context).slice(20), saleCard),
    '查看全部二手房|/sale/list',
  ),
  space(
    1607655493,
    '品质租房',
    cards(13, (context) => rents.all(context).filter(showable), rentCard),
    '查看全部租房|/rent/list',
  ),
  space(
    'affordable',
    '低总价',
    cards(10, (context) => homesForSale(context).sort((a, b) => Number(a.zj) - Number(b.zj)), saleCard),
    '更多',
  ),
  space(1623923697, '房产问答', cards(10, questions.all, questionCard), '查看全部问答|/ask/list'),

  space(1616126594, '新房广告', strip([21, '团购更划算', '多人成团 额外折扣', '/house/groupbuy'])),
  space(1616126649, '二手房广告', strip([22, '你的房子值多少', '一分钟了解行情', '/house/price', '数据每月更新'])),
  space(1616126699, '租房广告', strip([23, '房东直租', '免费发布 快速出租', '/pages/issue'])),
  space(1616126729, '小区广告', strip([25, '地图找房', '看看家附近的好房', '/sale/map/map'])),
]
