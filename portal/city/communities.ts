/*
 * Builds the table of housing communities out of a list of names, with prices, brokers, nearby
 * places and typical homes for each. The table reads the brokers and the schools from their own
 * tables, generates a community per name, and hands the rows to `withCases` with the fields that
 * special cases replace. Within a community the current price comes first, and the monthly history
 * is then worked out backwards from it. The values of a community are drawn from one dice in
 * source order, so moving a draw can change those after it.
 */
import type { CommunityRecord, PricePoint } from '@/api/records/community'
import { daysAgo, monthsAgo, random, table, times, type Random } from '../core'
import { quarters } from '../settings/places'
import { cases, withCases } from './cases'
import { schools, type School } from './schools'
import { DEVELOPERS, inTurn, keyOf, paragraphs, picture, priceIn, roundTo, spotIn, type Stored } from './sketching'
import { usersOf } from './users'

export interface Community extends Stored<CommunityRecord, 'user' | 'agents' | 'sales'> {
  cate_type: string
  /** The brokers who serve it. */
  agent_ids: number[]
}

/**
 * The number of names sets the number of communities, and the position decides which id gets a
 * name. Append rather than insert, or the names move to other ids, including those in
 * `cases.community`.
 */
const NAMES = `滨江花园 江畔雅苑 春晓苑 云栖里 金桂园 学府名邸 鼓楼新村 湖光山舍 翰林华庭 西山美庐
  科苑小区 梧桐公馆 锦绣家园 青山绿庭 奥体新寓 望江名苑 水岸华府 长河人家 渡口新苑 中央公馆
  紫藤雅居 和平里 荷塘月色 书香门第 枫林苑 创智嘉园 海棠湾 阳光城市花园 听涛苑 竹溪小筑
  环球中心 星光商业街`.split(/\s+/)

/** Generates the monthly prices up to today's, oldest first. `change` is the change of the last month in percent. */
function pricePoints(dice: Random, today: number, change: number, count: number): PricePoint[] {
  // `price` stays unrounded between the steps, so that rounding errors do not add up over the
  // months.
  let price = today
  return times(count, (number) => {
    const date_add = monthsAgo(number - 1)
    const dj = Math.round(price)
    // The division undoes the change of a month and gives the price of the month before. With
    // 20,000 today and a change of 3, the entry before is 20,000 / 1.03, recorded as 19,417. The
    // first step uses the given change, so that the history agrees with the community's `ratio`;
    // earlier months draw theirs.
    price /= 1 + (number === 1 ? change : dice.int(-10, 16) / 10) / 100
    // `monthsAgo` gives a year and month such as "2024-05", which the two slices turn into 2024
    // and 5.
    return { dj, date_add, price: dj, year: Number(date_add.slice(0, 4)), month: Number(date_add.slice(5)) }
  }).reverse()
}

const CHANGES: Record<number, number> = {
  [cases.community.rising]: 3,
  [cases.community.falling]: -2.5,
  [cases.community.level]: 0,
  [cases.community.onePricePoint]: 0,
}

function community(id: number, brokers: number[], allSchools: School[]): Community {
  const dice = random(`community ${id}`)
  const title = inTurn(NAMES, id)
  const quarter = inTurn(quarters, id)
  const dj = Math.round(priceIn(dice, quarter))
  // The `??` matters because 0 is a valid fixed change: with `||` the level community would get a
  // random one.
  const ratio = CHANGES[id] ?? dice.int(-20, 28) / 10
  const [jznd, buildnum, developer] = [dice.int(2004, 2021), dice.int(6, 28), dice.pick(DEVELOPERS)]
  // The steps of four spread the brokers: community 1 asks for positions 1, 5 and 9. The first of
  // them also becomes `user_id`.
  const agent_ids = times(3, (number) => inTurn(brokers, id + (number - 1) * 4))
  const nearbySchools = allSchools
    .filter(({ region }) => region === quarter.key)
    .map(({ id, title }) => ({ id, title, category: 'around_school', category_title: '学校' }))
  // In `around` the first school of the quarter precedes the bus stop and the others follow it;
  // without schools, the bus stop comes first. The other places get ids from the community's id,
  // so community 7 has 71, 72 and 73.
  return {
    id,
    title,
    ...spotIn(dice, quarter),
    cate_type: keyOf('cate_type', '住宅'),
    thumb: picture('house', 100 + id),
    created_at: daysAgo(dice.int(300, 900)),
    clicks: dice.int(800, 9000),
    avg_score: dice.int(38, 50) / 10,
    user_id: agent_ids[0],
    agent_ids,
    dj,
    ratio,
    zj: roundTo(dj / 6, 50),
    houses_price: pricePoints(dice, dj, ratio, id === cases.community.onePricePoint ? 1 : 8),
    jznd: String(jznd),
    buildnum,
    xqhs: buildnum * dice.int(48, 96),
    zdmj: buildnum * 4200,
    jzmj: buildnum * 9600,
    developer,
    wyf: `${dice.int(15, 38) / 10}元/㎡/月`,
    wygs: `${developer.slice(0, 2)}物业`,
    lhl: `${dice.int(30, 42)}%`,
    rjl: dice.int(16, 30) / 10,
    parking_spot: `${buildnum * 60}个`,
    xqss: `${quarter.title}实验小学`,
    jtxl: `${dice.int(2, 30)}路、${dice.int(31, 99)}路、K${dice.int(1, 9)}路`,
    around: [
      ...nearbySchools.slice(0, 1),
      { id: id * 10 + 1, category: 'around_bus', category_title: '公交站', title: `${title}站` },
      ...nearbySchools.slice(1),
      { id: id * 10 + 2, category: 'around_hospital', category_title: '医院', title: `${quarter.title}卫生服务中心` },
      { id: id * 10 + 3, category: 'around_shopping', category_title: '购物', title: `${quarter.title}生活广场` },
    ],
    houses_type: [2, 3, 4].map((rooms) => ({
      thumb: `${picture('plan', id * 10 + rooms)}?rooms=${rooms}`,
      shi_title: `${rooms}室`,
      ting_title: '2厅',
      wei_title: rooms > 2 ? '2卫' : '1卫',
      chu_title: '1厨',
      mj: 26 + rooms * 29 + dice.int(0, 8),
    })),
    content: paragraphs(
      `${title}位于${quarter.title}，由${developer}开发，${jznd}年建成，共${buildnum}栋。`,
      '小区人车分流，中心花园四季有景，设有儿童游乐区和环形步道；步行可达菜场、超市和学校。',
    ),
  }
}

/** Returns the fields of a commercial community, which has no residents. */
const premises = (kind: string) => ({
  cate_type: keyOf('cate_type', kind),
  agent_ids: [],
  houses_type: [],
  xqhs: 0,
  xqss: '',
  content: '',
  avg_score: 0,
})

/**
 * The rows are complete before the cases replace anything, so derived fields are not worked out
 * again. That is why `bare` clears `dj`, `zj`, `ratio` and `houses_price` one by one.
 */
export const communities = table<Community>('Community', (db) => {
  const brokers = usersOf(db, 'agent').map((broker) => broker.id)
  return withCases(
    times(NAMES.length, (id) => community(id, brokers, schools.all(db))),
    cases.community,
    {
      rising: {
        title_alias: '滨江一期',
        awards: [
          { project_id: 1, project_title: '年度宜居小区', ranking: 2 },
          { project_id: cases.vote.endedEstates, project_title: '物业口碑', ranking: 5 },
        ],
        voting_projects: [{ id: 2, title: '最美小区评选' }],
      },
      bare: { avg_score: 0, jznd: '0', dj: 0, zj: 0, ratio: 0, houses_price: [], agent_ids: [], content: '', map: '' },
      offices: { ...premises('写字楼'), bayarea: 86, layerheight: 4.2, layerarea: 1800, liftnum: '12部' },
      shops: premises('商铺'),
    },
  )
})
