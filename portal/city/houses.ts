/** The new-home projects and their floor plans. */
import type { HouseRecord, HouseTypeRecord } from '@/api/records/house'
import { dayOf, daysAgo, inDays, random, table, times } from '../core'
import { optionsOf } from '../settings/categories'
import { quarters } from '../settings/places'
import { cases, withCases } from './cases'
import {
  DEVELOPERS,
  gallery,
  inTurn,
  keyOf,
  panorama,
  paragraphs,
  picture,
  priceIn,
  roundTo,
  someKeys,
  spotIn,
  type Stored,
} from './sketching'
import { accounts, usersOf } from './users'

/**
 * Record fields that a stored project leaves out; group purchases and red packets, for instance,
 * have tables of their own that refer to the project.
 */
type Offers = 'houses_activities' | 'houses_groupbuys' | 'condo_tours' | 'red_packets'

/**
 * A project as the table holds it, with ids in place of nested records. `dj` has two special
 * values: 0 means no price yet, and 1 means priced by room. Code that calculates with it has to
 * test for more than 1 first, as `floorPlan` and `pricesOf` do.
 */
export interface House extends Stored<
  HouseRecord,
  'user' | 'advisers' | 'zlhx' | 'houses_types' | 'min_mj' | 'max_mj' | Offers
> {
  cate_status: string
  qun_show_title?: string
  /**
   * The key of a stage from the `house_lottery` options, or an empty string for a project without
   * a lottery.
   */
  house_lottery_state: string
  dj_type_title: string
  dj_unit_title: string
  tslp: string[]
  zxcd: string[]
  jzlb: string[]
  adviser_ids: number[]
  created_at: string
}

/**
 * A floor plan belongs to a project through `house_id` and copies its sales status. The counts of
 * rooms are stored as text.
 */
export interface FloorPlan extends Stored<HouseTypeRecord, 'house'> {
  house_id: number
  cate_status: string
  shi: string
  ting: string
  wei: string
}

/**
 * A name does more than label a project: its position decides the id, and its ending decides the
 * type of home, which in turn affects price, picture and floor plans. Renaming or inserting one
 * can therefore change much of the generated data.
 */
const NAMES = `春风里 澜江壹号 云境花园 江山云著 湖畔澜庭 悦府公寓 璟宸府 天樾湾 星河里 环球金融中心
  水街里 未来之光 翡翠东方 青山境 奥体云麓 观澜府 公园大观 长河序 晴川里 中央华章
  鼓楼印象 时代天境 栖湖别院 书香云邸 西山墅 科创云城 桂语江南 会展天地 山水清晖 跃动城
  望江台 锦上花园 熙岸 听潮府 和光雅筑 上城名门 朗月湾 湖语春晓 翰林云璟 松间院`.split(/\s+/)

/**
 * Looks at the last character alone, so 栖湖别院 and 西山墅 count as villas, and a name with such a
 * character further forward does not.
 */
const isVillas = (title: string) => /[墅院]$/.test(title)

function house(id: number, advisers: number[]): House {
  const dice = random(`house ${id}`)
  const title = inTurn(NAMES, id)
  const quarter = inTurn(quarters, id)
  const spot = spotIn(dice, quarter)
  const type = isVillas(title) ? '别墅' : title.endsWith('公寓') ? '公寓' : '住宅'
  // Projects 9 and 18 are sold out, 5 and 10 are yet to be sold, and 7 is on sale. The opening
  // date, the certificate number and the building progress depend on this status, so that they
  // agree with each other.
  const status = id % 9 === 0 ? '售罄' : id % 5 === 0 ? '待售' : '在售'
  // A base price of 20,000 becomes 30,000 for villas and 21,600 for other homes.
  const dj = roundTo(priceIn(dice, quarter) * (type === '别墅' ? 1.5 : 1.08), 100)
  const [house_developer, buildnum] = [dice.pick(DEVELOPERS), dice.int(6, 22)]
  // Projects not yet on sale open in the future, the others have opened already.
  const opening = status === '待售' ? inDays(dice.int(10, 90)) : daysAgo(dice.int(10, 400))
  // Projects 1, 4, 7 and so on can have a lottery. Taking the stage by id spreads them over the
  // options, so that different stages occur.
  const lottery = id % 3 === 1 && status !== '售罄' ? inTurn(optionsOf('house_lottery'), id).key : ''
  // The price appears twice, as `dj` and within `price`, so a case that changes one has to deal
  // with the other, as `pricedByRoom` and `unpriced` do. Advisers are neighbours in the list:
  // project 3 with two advisers gets positions 3 and 4.
  return {
    id,
    title,
    ...spot,
    sldz: `${spot.address}营销中心`,
    thumb: picture(type === '别墅' ? 'villa' : 'house', id),
    created_at: daysAgo(id * 6),
    clicks: dice.int(1500, 26000),
    user_id: accounts.company.id,
    adviser_ids: times(dice.int(2, 3), (number) => inTurn(advisers, id + number - 1)),
    phone: String(13900001000 + id),
    phone_extnum: '',
    dj,
    dj_type_title: '均价',
    dj_unit_title: '元/㎡',
    bdsm: '价格为在售楼栋的参考均价，具体以售楼处公示为准。',
    price: [{ house_type_title: type, value: dj, unit_title: '元/㎡' }],
    cate_type: [keyOf('cate_type', type)],
    cate_status: keyOf('cate_status', status),
    house_lottery_state: lottery,
    tslp: someKeys(dice, 'tslp', 2),
    zxcd: [keyOf('zxcd', dice.pick(['毛坯', '精装修']))],
    jzlb: [keyOf('jianzhuleixing', type === '别墅' ? '联排' : '板楼')],
    date_kp: dayOf(opening),
    jfrq: dayOf(inDays(dice.int(200, 800))),
    xkzh: status === '待售' ? '' : `澜房预许字第${1000 + id}号`,
    house_developer,
    buildnum,
    xqhs: buildnum * dice.int(40, 90),
    zdmj: buildnum * 4500,
    jzmj: buildnum * 10500,
    cqnx: '70年',
    rjl: dice.int(15, 28) / 10,
    lhl: `${dice.int(30, 40)}%`,
    parking_spot: `${buildnum * 85}个`,
    lczk: type === '别墅' ? '地上三层，地下一层' : `${inTurn([11, 18, 26], id)}层，两梯四户`,
    pjt_progress: status === '待售' ? '主体施工中' : '已封顶',
    wyf: `${dice.int(24, 45) / 10}元/㎡/月`,
    wygs: `${house_developer.slice(0, 2)}物业`,
    content:
      paragraphs(
        `${title}由${house_developer}开发，位于${quarter.title}，规划${buildnum}栋，以中央园林串起会所、泳池和全龄活动场地。`,
      ) + `<p><img src="${picture('house', 500 + id)}"></p>`,
    sell_point: paragraphs('大面宽、短进深，户户朝南；学校、商场和公园都在十五分钟生活圈内。'),
    corner_mark: '',
    date_top: '',
    flagship_expire: '',
    num_photo: dice.int(6, 18),
    num_video: dice.pick([0, 0, 2]),
    num_pano: dice.pick([0, 0, 3]),
    qun_switch: 1,
    config_navigation_menu: 1,
    config_real_time_kinematic: 1,
    config_comment_switch: 1,
    config_bottom_recommend: 1,
    config_choose_room: 1,
    config_marketing_control: 1,
    config_popup_type: 'house_close',
    config_middle_phone: 0,
    config_house_phone: 0,
  }
}

/**
 * Makes a flagship entry that is hidden by default. The `flagship` case shows it with the text
 * '1', so `is_display` occurs both as a number and as text.
 */
const flagship = (id: number, title: string) => ({
  title,
  is_display: 0,
  bg_img: picture('slide', id),
  logo: picture('logo', id),
})

/**
 * The cases below replace fields of finished projects, and tables that read `houses` see the
 * result: the empty `date_kp` of `unpriced`, for example, also removes its opening from the news.
 * Switches occur as numbers and as text; the '0' in `plain` is truthy in JavaScript, so a plain
 * truth test would take it for on.
 */
export const houses = table<House>('House', (db) => {
  const advisers = usersOf(db, 'adviser').map((adviser) => adviser.id)
  // Generated projects share the first six advisers. Any further ones appear through
  // `manyAdvisers`, which lists them all.
  return withCases(
    times(NAMES.length, (id) => house(id, advisers.slice(0, 6))),
    cases.house,
    {
      complete: {
        title_alias: '春风里二期',
        corner_mark: '新品加推',
        date_top: inDays(30),
        flagship: flagship(1, '澜江置业品牌旗舰'),
        flagship_expire: inDays(180),
        phone: '4000000000',
        phone_extnum: '8001',
        num_video: 2,
        num_pano: 3,
        houses_news: [{ id: 1, title: '春风里5号楼取得预售许可证' }],
        dzsp: picture('site', 1),
        rank_data: [{ rank_id: 1, sort: 1, rank: { title: '本月人气楼盘榜' } }],
        qun_show_title: '春风里业主交流群',
        kernel: paragraphs('一线江景，步行五分钟到地铁站，自带九班幼儿园。'),
        wyfms: '含公共能耗费，车位管理费另计',
        awards: [{ project_id: 3, project_title: '年度品质楼盘', ranking: 2 }],
        voting_projects: [{ id: 4, title: '我心中的好房子' }],
      },
      redPacket: { config_middle_phone: 1, rank_data: [{ rank_id: 1, sort: 2, rank: { title: '本月人气楼盘榜' } }] },
      plain: {
        adviser_ids: [],
        map: '',
        num_video: 0,
        num_pano: 0,
        qun_switch: 0,
        config_navigation_menu: 0,
        config_marketing_control: 0,
        config_comment_switch: '0',
      },
      manyAdvisers: { adviser_ids: advisers },
      pricedByRoom: { dj: 1, price: [], qun_switch: 2, config_popup_type: 'house_ad' },
      unpriced: { dj: 0, price: [], date_kp: '', kpsm: '预计明年春季开盘' },
      invitesBooking: { config_popup_type: 'house_yuyue' },
      invitesSubscription: { config_popup_type: 'house_dingyue' },
      flagship: {
        flagship: { ...flagship(22, ''), is_display: '1' },
        awards: [{ project_id: 3, project_title: '年度品质楼盘', ranking: 1 }],
        voting_projects: [{ id: 4, title: '我心中的好房子' }],
        rank_data: [
          { rank_id: 1, sort: 3, rank: { title: '本月人气楼盘榜' } },
          { rank_id: 2, sort: 1, rank: { title: '改善楼盘榜' } },
        ],
        flagship_expire: inDays(90),
        num_video: 2,
        num_pano: 3,
      },
      withoutPhone: { phone: '' },
      expired: { date_top: daysAgo(2), flagship: flagship(8, '远帆控股品牌旗舰'), flagship_expire: daysAgo(2) },
      withoutPicture: { thumb: '', num_photo: 0, num_video: 0, num_pano: 0 },
      offices: {
        cate_type: [keyOf('cate_type', '写字楼')],
        thumb: picture('office', 10),
        office_type: 'danchunxingxiezilou',
        office_level: keyOf('xieziloujibie', '甲级'),
        price: [],
        cqnx: '40年',
        layerheight: 4.2,
        liftnum: 12,
        liftdivision: '高低两区',
        officearea: 68000,
        businessarea: 12000,
        airopentime: '8:00-20:00',
        toilets: '每层两组',
        car_price: '28万/个',
        config_house_phone: 1,
      },
      shops: {
        cate_type: [keyOf('cate_type', '商铺')],
        thumb: picture('shop', 11),
        shop_type: keyOf('shop_type', '商业街店铺'),
        shop_hy: [keyOf('shop_hy', '餐饮美食'), keyOf('shop_hy', '休闲娱乐')],
        cqnx: '40年',
        totalfloor: 3,
        floorheight: 5.4,
      },
    },
  )
})

/**
 * Remarks per room, spread into the comment of each floor plan that has one.
 */
const ROOM_NOTES = {
  keting: '开间4.2米，连通南向阳台',
  zhuwo: '朝南带飘窗，放得下整墙衣柜',
  chufang: 'U形台面，有窗通风',
  gongwei: '干湿分离',
}

/** Generates a floor plan. Those of project 7 have the ids 71, 72 and 73. */
function floorPlan({ id: house_id, title, dj, cate_status }: House, number: number): FloorPlan {
  // The last digit is the plan's number, so ids stay unique while a project has no more than nine
  // plans.
  const id = house_id * 10 + number
  const dice = random(`floor plan ${id}`)
  // Plans 1 to 3 have 4 to 6 rooms in villas, 1 to 3 in flats named 公寓, and 2 to 4 elsewhere. The
  // area grows with them: three rooms give 24 + 84 = 108, plus up to 12.
  const rooms = (isVillas(title) ? 3 : title.endsWith('公寓') ? 0 : 1) + number
  // The query carries the number of rooms along with the drawing. The same address serves as the
  // first gallery picture.
  const thumb = `${picture('plan', id)}?rooms=${rooms}`
  // The plans are priced around the project: at 21,600 they cost 21,300, 21,600 and 21,900, while
  // the special values 0 and 1 are passed on unchanged. The spread for the `bare` case has to stay
  // last to replace the fields above it; for other plans it spreads `false`, which adds nothing.
  return {
    id,
    house_id,
    title: `${'ABC'[number - 1]}户型`,
    thumb,
    tujis: [{ thumb }, ...gallery('room', id * 3, 3)],
    shi: String(rooms),
    ting: rooms > 1 ? '2' : '1',
    wei: rooms > 2 ? '2' : '1',
    mj: 24 + rooms * 28 + dice.int(0, 12),
    dj: Number(dj) > 1 ? Number(dj) + (number - 2) * 300 : dj,
    ratio: 3,
    cate_status,
    hxts: someKeys(dice, 'hxts', 2),
    zlhx: Number(number < 3),
    house_pano: id === cases.floorPlan.mainWithPanorama ? { id: 1, url: panorama(id), name: 'A户型样板间' } : undefined,
    build_id: [{ title: `${number}号楼` }, { title: `${number + 3}号楼` }],
    content: '户型方正，客厅与阳台相连，卧室集中在安静的一侧，厨房紧邻餐厅。',
    comments: [
      { score: dice.int(42, 49) / 10, advantage: '采光面宽，动线合理', disadvantage: '玄关收纳略少', ...ROOM_NOTES },
    ],
    clicks: dice.int(200, 3000),
    consults: dice.int(8, 120),
    ...(id === cases.floorPlan.bare && { hxts: undefined, content: '', comments: [] }),
  }
}

/**
 * Plans are made from the finished projects, so they follow prices and statuses that a case has
 * replaced.
 */
export const floorPlans = table<FloorPlan>('HouseType', (db) =>
  houses
    .all(db)
    .flatMap((project) => times(project.id === cases.house.oneSize ? 1 : 3, (number) => floorPlan(project, number))),
)
