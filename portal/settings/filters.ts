/*
 * Describes the filter bars of the list pages as data, with an ordered list of filters for each
 * route. The builders start from common defaults and override single fields, and each filter
 * connects an option set with the field it restricts. The two are named separately, so that
 * different sets can restrict the same field on different pages. Filters that many pages need are
 * constants shared by their lists.
 */
import { categories, type CategoryName } from './categories'

interface Filter {
  /** The name of the options: an option set, or a tree in the section "cate". */
  key: string
  /** The field by which the list is filtered. */
  alias: string
  title: string
  symbol?: string
  type: 'category' | 'cate' | 'price'
  second_key?: string
  secondKey?: string
  is_multi?: 1
  plugin?: string
}

/**
 * The rest is spread last and so wins over every default, including the title taken from the
 * option set. To pass it, the alias must be given too, even if it equals the key.
 */
const one = (key: CategoryName, alias: string = key, rest: Partial<Filter> = {}): Filter => ({
  key,
  alias,
  title: categories[key].title,
  symbol: 'eq',
  type: 'category',
  ...rest,
})
const many = (key: CategoryName, alias: string = key, rest: Partial<Filter> = {}) =>
  one(key, alias, { is_multi: 1, ...rest })
/**
 * Suits the sets made by bands, whose keys are pairs such as "60,90".
 */
const band = (key: CategoryName, alias: string = key) => one(key, alias, { symbol: 'bt' })
/**
 * price('rent_zj', 'zj') offers the ranges of rent_zj but filters by the field zj.
 */
const price = (key: CategoryName, alias: string = key): Filter => ({ ...band(key, alias), type: 'price' })

/**
 * The same object appears in many lists, and structuredClone keeps such sharing within its copy.
 * Changing it in place would affect all those pages.
 */
const area: Filter = { key: 'area', alias: 'region', title: '区域', symbol: 'eq', type: 'cate', second_key: 'region' }
const line: Filter = {
  ...area,
  key: 'line',
  alias: 'cate_line',
  title: '地铁',
  second_key: 'cate_metro',
  secondKey: 'cate_metro',
}
/** Has no options. It allows links with their own condition, such as the distance from a school. */
const nearby: Filter = { key: 'map', alias: 'map', title: '附近', type: 'category' }
/**
 * Replaces the set's own title "室", which is a counting unit.
 */
const rooms = many('shi', 'shi', { title: '户型' })

/**
 * The size always filters by mj, whichever set provides the ranges: land passes land_mj to offer
 * them in 亩.
 */
const forSale = (kind: Filter, size: CategoryName = 'business_mj') => [area, line, price('zj'), band(size, 'mj'), kind]
/**
 * Differs from forSale in the price: the same field zj gets the ranges of business_zj, which are
 * rents in 元 and not totals in 万.
 */
const toLet = (kind: Filter, size: CategoryName = 'business_mj') => [
  area,
  line,
  price('business_zj', 'zj'),
  band(size, 'mj'),
  kind,
]

/**
 * Offices, shops, parking, plants and warehouses have their own option sets but share the field
 * shop_type. Only land filters by a field of its own.
 */
const office = one('office_type', 'shop_type', { title: '类型' })
const shop = one('shop_type', 'shop_type', { title: '类型' })
const land = one('land_use', 'land_use', { title: '用途' })
const parking = one('carport_type', 'shop_type', { title: '类型' })
const plant = one('plant_type', 'shop_type', { title: '类型' })
const warehouse = one('warehouse_type', 'shop_type', { title: '类型' })

/**
 * The order within a list is kept in the result. A route that is not a key here gets no entry in
 * filters.
 */
const byRoute: Record<string, Filter[]> = {
  housesList: [
    area,
    line,
    price('dj'),
    rooms,
    one('cate_type'),
    one('cate_status'),
    many('tslp', 'tslp', { symbol: 'lk' }),
    many('house_lottery', 'house_lottery_state', { plugin: 'house-lottery' }),
  ],
  housesLandList: [area, one('yongtu'), one('jieguo')],
  housesLandTheland: [area, one('yongtu')],
  housesSpecialList: [area, price('zj'), rooms, band('mj')],
  saleList: [
    area,
    line,
    price('zj'),
    price('dj'),
    rooms,
    band('mj'),
    many('fyts', 'feature', { symbol: 'lk' }),
    one('cx'),
    one('zxcd'),
    one('fl', 'fl', { plugin: 'house-age' }),
    one('cate_status_sale', 'cate_type'),
    nearby,
  ],
  rentList: [
    area,
    line,
    price('rent_zj', 'zj'),
    rooms,
    one('zlfs'),
    band('mj'),
    many('fyts_rent', 'feature', { symbol: 'lk' }),
    one('cx'),
    one('zxcd'),
    one('rent_cate_type', 'cate_type'),
    nearby,
  ],
  housesDistributionList: [area, line, price('dj')],
  saleXiaoquList: [area, line, price('dj'), nearby],
  saleSchoolList: [area, line],
  shopBrokerList: [area, line],
  shopCompanyList: [area, line],

  saleShangyeXzllist: forSale(office),
  saleShangyeSplist: forSale(shop),
  saleShangyeTdlist: forSale(land, 'land_mj'),
  saleShangyePark: forSale(parking),
  saleShangyePlant: forSale(plant),
  saleShangyeStore: forSale(warehouse),
  rentShangyeXzllist: toLet(office),
  rentShangyeSplist: toLet(shop),
  rentShangyeSyzrlist: toLet(shop),
  rentShangyeTdlist: toLet(land, 'land_mj'),
  rentShangyeTdzrlist: toLet(land, 'land_mj'),
  rentShangyePark: toLet(parking),
  rentShangyeParkzr: toLet(parking),
  rentShangyePlant: toLet(plant),
  rentShangyeStore: toLet(warehouse),

  // A single filter is shown as a row of chips, or as a tree if its options have children.
  housesNewsList: [one('zixunlanmu', 'category')],
  housesGuideList: [one('zhinanlanmu', 'category')],
  housesAskList: [one('ask', 'category', { title: '分类', second_key: 'category' })],
}

/** The section "meta": the filter bar of each list page, by route name. */
export const filters = Object.fromEntries(Object.entries(byRoute).map(([route, items]) => [route, { items }]))
