import { table } from '../core'

/** A promotion that can be bought for a listing. */
export interface Plan {
  id: number
  object_type: string
  /** 0 refresh, 1 top, 2 red title, 3 recommendation. */
  type: number
  title: string
  /** The number of refreshes for type 0, otherwise the number of days. */
  value: number
  /** Hours between two refreshes. */
  interval: number
  price: number
  /** The percentage of the price that is paid. */
  discount: number
  sort: number
}

const kinds = [
  { name: '智能刷新', unit: '次', daily: 1 },
  { name: '置顶', unit: '天', daily: 9.9 },
  { name: '标题标红', unit: '天', daily: 2 },
  { name: '推荐', unit: '天', daily: 5 },
]
const lengths = [
  { value: 3, discount: 100 },
  { value: 10, discount: 85 },
  { value: 30, discount: 70 },
]

const plansOf = (object_type: string, type: number) =>
  lengths.map(({ value, discount }, sort) => {
    const { name, unit, daily } = kinds[type]!
    const price = Number((value * daily).toFixed(2))
    return { object_type, type, title: `${name}${value}${unit}`, value, interval: type ? 0 : 24, price, discount, sort }
  })

/**
 * Everything with top promotions only: a broker in a community, an adviser in a project, and the three kinds of shop.
 */
const TOPPED = ['community_agencies', 'house_advisers', 'agencies', 'companies', 'advisers']

export const plans = table<Plan>('ResourceFeeDay', () =>
  [
    ...[0, 1, 2, 3].flatMap((type) => plansOf('sales', type)),
    // No refreshes for rentals, so that there is an empty list to look at, too.
    ...[1, 2, 3].flatMap((type) => plansOf('rents', type)),
    ...TOPPED.flatMap((object_type) => plansOf(object_type, 1)),
  ].map((plan, at) => ({ id: at + 1, ...plan })),
)

/** The membership plans for brokers and advisers. */
export const rolePlans = table('RolePlan', () => [
  { id: 1, title: '月卡', days: 30, price: 128 },
  { id: 2, title: '季卡', days: 90, price: 358 },
  { id: 3, title: '年卡', days: 365, price: 1280 },
])

const bundled = [
  { object_type: 'sales', object_type_title: '二手房', type: 'top', type_title: '置顶' },
  { object_type: 'sales', object_type_title: '二手房', type: 'refresh', type_title: '刷新' },
  { object_type: 'sales', object_type_title: '二手房', type: 'publish', type_title: '发布' },
  { object_type: 'rents', object_type_title: '出租房', type: 'top', type_title: '置顶' },
] as const

/** Bundles of promotions, for the paid roles. */
export const packages = table('ResourcePackage', () =>
  [
    { title: '入门资源包', price: 168, discount: '8.5折', num: 10 },
    { title: '金牌资源包', price: 500, discount: '7折', num: 40 },
  ].map(({ num, ...bundle }, at) => ({
    id: at + 1,
    ...bundle,
    remark: '购买后一年内有效',
    bg_img: `/pictures/banner/${at + 1}.svg`,
    roles: ['agent_2', 'adviser_2'],
    rules: bundled.map((rule, id) => ({ id, ...rule, num })),
  })),
)
