/** Flats and villas. */
import type { Picture } from '@/api/records/parts'
import type { Random } from '../../core'
import { titleOf } from '../../settings/categories'
import { districtOf } from '../../settings/places'
import type { Community } from '../communities'
import { anyKey, gallery, keyOf, paragraphs, picture, roundTo, someKeys } from '../sketching'
import type { Listing } from './listing'

/**
 * Only the title and the type are compulsory. `publish` supplies the id, owner and dates, and
 * spreads the sketch over them.
 */
export type Sketch = Pick<Listing, 'title' | 'cate_type'> & Partial<Listing>

/**
 * The community's `id` and `title` are renamed because `publish` spreads the result over a
 * listing, where they would replace the listing's own.
 */
export const inCommunity = ({ id, title, region, address, map, cate_line, cate_metro }: Community) => ({
  community_id: id,
  community_title: title,
  region,
  address,
  map,
  cate_line,
  cate_metro,
})

/**
 * Draws what flats and villas for sale or to let have in common. The callers add 1000 or 2000 to
 * the id as `seed`, which keeps the picture numbers of sales and rentals apart.
 */
function home(dice: Random, seed: number, community: Community, rooms: number, isVilla: boolean) {
  const zlc = isVilla ? 3 : dice.pick([6, 11, 18, 18, 26, 33])
  const outside: Picture = { thumb: picture(isVilla ? 'villa' : 'house', seed) }
  const inside = gallery('room', seed * 6, dice.int(3, 6))
  // The first picture becomes the cover. Villas always show the outside first, flats a little more
  // often than not.
  const tujis = isVilla || dice.chance(0.55) ? [outside, ...inside] : [...inside, outside]
  // The age is measured against the current year, so the band in `fl` moves on with time. Exactly
  // 20 still counts as '10-20年', and exactly 10 as '5-10年'.
  const age = new Date().getFullYear() - Number(community.jznd)
  // The area grows with the rooms in half steps: a flat with three has 14 + 93 plus up to 16, so
  // 107 to 123. The floor plan is appended after the cover is chosen and always comes last.
  return {
    ...inCommunity(community),
    shi: String(rooms),
    ting: rooms > 1 ? '2' : '1',
    wei: String(Math.ceil(rooms / 2)),
    chu: '1',
    yangtai: rooms > 2 ? '2' : '1',
    mj: (isVilla ? 90 : 14) + rooms * 31 + dice.int(0, 32) / 2,
    szlc: String(isVilla ? 1 : dice.int(1, zlc)),
    zlc: String(zlc),
    cx: anyKey(dice, 'cx', 4),
    zxcd: keyOf('zxcd', dice.pick(['简装', '中装', '精装修', '精装修', '豪华装修'])),
    fl: keyOf('fl', age > 20 ? '20年以上' : age > 10 ? '10-20年' : '5-10年'),
    fwpt: someKeys(dice, 'fwpt', dice.int(5, 10)),
    thumb: tujis[0]?.thumb,
    tujis: [...tujis, { thumb: `${picture('plan', seed)}?rooms=${rooms}` }],
  }
}

/**
 * Works for one to five rooms, the length of the string. Three rooms give 三房; a sixth would need
 * another character.
 */
const roomsInWords = (rooms: number) => `${'一两三四五'[rooms - 1]}房`

/**
 * Picks features that match the community: "近地铁" if it has a metro station, and "江景房" only in the riverside district.
 */
function features(dice: Random, category: 'fyts' | 'fyts_rent', { cate_line, region }: Community) {
  const nearMetro = keyOf(category, '近地铁')
  // Compares titles because keys alone don't show which feature is meant.
  const fits = (key: string) => titleOf(category, key) !== '江景房' || districtOf(region)?.title === '滨江区'
  const others = someKeys(dice, category, 2).filter((key) => key !== nearMetro && fits(key))
  // With a metro station, one other feature at most is kept, so there are never more than two. The
  // filter above has removed 近地铁 already, which prevents a duplicate.
  return cate_line ? [nearMetro, ...others.slice(-1)] : others
}

export function homeForSale(dice: Random, id: number, community: Community): Sketch {
  // Villas are ids 23, 46 and so on. They have five rooms, the most that `roomsInWords` and this
  // function deal with.
  const isVilla = id % 23 === 0
  const rooms = isVilla ? 5 : dice.pick([1, 2, 2, 3, 3, 3, 4])
  const facts = home(dice, 1000 + id, community, rooms, isVilla)
  // The divisor combines the percentage (100) and the step from yuan to ten-thousands (10,000):
  // 20,000 × 110 at 100 percent gives 220. Villas cost 30 percent more.
  const zj = Math.round((Number(community.dj) * facts.mj * dice.int(92, 110) * (isVilla ? 1.3 : 1)) / 1_000_000)
  const lead = isVilla ? '联排别墅' : dice.pick(['南向', '通透', '电梯', '舒适', '方正', '品质']) + roomsInWords(rooms)
  const draw = dice.pick(['采光好', '业主诚售', '近小学', '楼间距大', '安静不临街', '看中庭', '保养好', '配套成熟'])
  // `dj` is recalculated from the rounded `zj` so that price, area and unit price fit together.
  return {
    ...facts,
    title: `${community.title} ${lead} ${draw}`,
    cate_type: isVilla ? 'sale_bs' : rooms === 1 ? 'sale_gy' : 'sale_zz',
    zj,
    dj: Math.round((zj * 10_000) / facts.mj),
    feature: features(dice, 'fyts', community),
    fwjg: anyKey(dice, 'fwjg', 1),
    arch: [isVilla ? keyOf('jianzhuleixing', '联排') : anyKey(dice, 'jianzhuleixing', 3)],
    ratio: isVilla ? '' : dice.pick(['一梯两户', '两梯三户', '两梯四户']),
    tradeal: [keyOf('jyqs', '商品房')],
    mortgage: dice.pick(['无抵押', '有抵押']),
    period: 70,
    kfsj: dice.pick(['工作日晚上及周末', '有钥匙，随时可看', '提前半天预约']),
    hxmd: dice.pick([
      '户型方正，动静分区，客厅连着宽景阳台，全天采光无遮挡。',
      '位于小区中心位置，前后楼间距开阔，推窗就是花园。',
      '明厨明卫，主卧带飘窗，收纳空间充足，几乎没有浪费的面积。',
    ]),
    yzxt: dice.pick(['业主置换，诚心出售，价格可以面谈。', '业主工作调动，希望尽快成交，配合贷款。']),
    sffx: '产证已满两年，契税按买方家庭住房套数计算，具体以税务部门核定为准。',
    xqpt: `${community.title}绿化率${community.lhl}，人车分流，门口有超市、菜场和${community.xqss}。`,
    content: paragraphs(
      `本房位于${community.title}，建筑面积${facts.mj}㎡，${titleOf('cx', facts.cx)}朝向，${titleOf('zxcd', facts.zxcd)}。`,
      '业主自住多年，保养得当，固定家具随房赠送。产权清晰，欢迎预约实地看房。',
    ),
  }
}

export function homeToLet(dice: Random, id: number, community: Community): Sketch {
  const rooms = dice.pick([1, 1, 2, 2, 3, 3, 4])
  const facts = home(dice, 2000 + id, community, rooms, false)
  // Only flats with three or more rooms are shared, and of those every id divisible by three.
  const isShared = rooms > 2 && id % 3 === 0
  const mode = isShared ? '合租' : '整租'
  // A shared flat is offered by the room, so the room's area replaces the flat's in the rent and
  // the text, while `shi` still counts the whole flat.
  const mj = isShared ? dice.int(14, 24) : facts.mj
  const draw = dice.pick(['家电齐全', '采光好', '干净整洁', '带阳台', '近商圈', '安静宜居'])
  // The community's `zj` acts as the rent for an area of 100, on top of a base of 600. With 3,000
  // at 100 percent, a room of 20 costs 1,200 and a flat of 100 costs 3,600.
  return {
    ...facts,
    mj,
    title: `${mode} ${community.title} ${isShared ? '朝南主卧' : roomsInWords(rooms)} ${draw}`,
    cate_type: rooms === 1 ? 'rent_gongyu' : 'rent_zhuzhai',
    flow_type: 'flow_type_chuzu',
    zj: roundTo(600 + (Number(community.zj) * mj * dice.int(80, 105)) / 10_000, 50),
    zj_unit: keyOf('zj_unit', '元/月'),
    zlfs: keyOf('zlfs', mode),
    fkfs: anyKey(dice, 'rent_fkfs', 4),
    feature: features(dice, 'fyts_rent', community),
    fyld: '家具家电齐全，已做深度保洁，带上行李就能入住。',
    xqjs: `${community.title}建于${community.jznd}年，由${community.wygs}管理，24小时门禁。`,
    zbpt: '楼下有便利店、药房和快递驿站，步行十分钟到生活广场。',
    jtcx: `小区门口有${community.jtxl}公交。`,
    content: paragraphs(
      `${community.title}${mode}，${mj}㎡，${titleOf('zxcd', facts.zxcd)}。`,
      '民用水电，一年起租，长租价格可谈。',
    ),
  }
}
