/** The label-and-value rows under a listing's figures. */
import type { ListingType } from '@/api/records/listing'
import { floorCalculation, formatTime, isOff, isOn, locationOf, withUnit, zelDw } from '@/utils'
import type { Fact as FactOf } from '@/utils/facts'
import {
  categoryOf,
  is_business,
  isTransfer,
  joinRooms,
  ROOM_KINDS,
  type Category,
  type Listing,
} from '@/utils/listing'
import { inWords, listingUnitPrice, M2, withoutZeros } from '@/utils/presenters'

/** A listing with a text about the down payment and the monthly rate. */
type Fact = FactOf<Listing & { budget?: string }>

/**
 * Returns a copy, because the same constants serve both markets: sales use the rows of `building`
 * as they are, rentals mark them as optional.
 */
const asOptional = (fact: Fact): Fact => ({ ...fact, optional: true })

/**
 * Belongs to no category's list. `factsOf` puts it in front of the rows for which `is_business`
 * holds.
 */
const subType: Fact = { label: '类型', value: 'shop_type_title', wide: true, optional: true }
const viewing: Fact = { label: '看房', value: ({ kfsj }) => kfsj || '提前预约随时可看', wide: true }
/**
 * Sales of plants and warehouses reuse this row with a condition on `period`; dwellings, offices
 * and shops take it unconditionally.
 */
const landTerm: Fact = { label: '产权', value: 'period', unit: '年' }
/**
 * A missing `mzq` gives NaN and an empty one gives 0, so the condition fails for both as well as
 * for zero months.
 */
const rentFree: Fact = { label: '免租期', value: 'mzq', unit: '个月', when: ({ mzq }) => Number(mzq) }
const smallestArea: Fact = { label: '起租', value: 'qzmj', unit: M2 }

/**
 * Several lists spread these rows, so a row added here appears for dwellings, offices and shops in
 * both markets. The floor falls back to the bare storey count in `szlc` if `floorCalculation`
 * returns nothing.
 */
const building: Fact[] = [
  { label: '朝向', value: 'cx_title' },
  { label: '楼层', value: (listing) => floorCalculation(listing) || withUnit(listing.szlc, '层') },
  { label: '装修', value: 'zxcd_title' },
  { label: '房龄', value: 'fl_title' },
]
const rooms: Fact = {
  label: '户型',
  value: (listing) => joinRooms(listing, ...ROOM_KINDS),
  wide: true,
  optional: true,
}
const dwelling: Fact[] = [
  rooms,
  ...building,
  { label: '结构', value: 'fwjg_title', optional: true },
  { label: '建筑', value: 'arch_title' },
  { label: '梯比', value: 'ratio' },
  { label: '权属', value: 'tradeal_title' },
  { label: '抵押', value: 'mortgage' },
  { label: '房本', value: ({ replaces }) => (replaces ? '已上传' : '未上传') },
  landTerm,
  viewing,
]
/**
 * The common start of offices and shops for sale. Rentals build their lists from `building`
 * instead, and so have neither the expected rent nor the land term.
 */
const investment: Fact[] = [
  ...building,
  { label: '预收', value: ({ expected_rent }) => withoutZeros(expected_rent), unit: '元/月' },
  landTerm,
  viewing,
]
/**
 * Both markets read the term from `circulation_year` and differ only in its label: 年限 for sales,
 * 流转年 for rentals.
 */
const land = (termLabel: string): Fact[] => [
  { label: '用途', value: 'land_use_title' },
  { label: '来源', value: 'land_source_title' },
  { label: '所有权', value: ({ all_warrant }) => (isOn(all_warrant) ? '有' : '无') },
  { label: '使用权', value: ({ land_use_certificate }) => (isOn(land_use_certificate) ? '有' : '无') },
  { label: termLabel, value: 'circulation_year', unit: '年' },
  {
    label: '带看费',
    value: ({ condo_tour_price }) => zelDw(withoutZeros(condo_tour_price), '元', '面议'),
    when: (listing) => !isTransfer(listing),
  },
  { label: '说明', value: 'condo_tour_discount', wide: true, optional: true },
]
/**
 * 保税仓 tests for off rather than on, so any value that `isOff` does not accept reads as 是.
 */
const warehouse: Fact[] = [
  { label: '结构', value: 'structure_title', wide: true },
  { label: '土地', value: 'land_status_title' },
  { label: '电压', value: 'service_voltage', unit: 'KVA' },
  { label: '进车', value: 'car_limit', unit: 'm' },
  { label: '承重', value: 'floor_bearing', unit: `t/${M2}` },
  { label: '消防', value: 'fire_rating_title' },
  { label: '保税仓', value: ({ repacked }) => (isOff(repacked) ? '否' : '是') },
  { label: '地坪', value: 'floor_material_title', wide: true },
  { label: '卸货', value: 'unload_title', wide: true },
  { label: '装卸', value: 'unload_device_title', wide: true },
]
/**
 * 消防 is a yes-or-no flag from `fire_filing` here, while the row of the same name for warehouses
 * shows the title of a fire rating. 承重 also differs in both field and unit.
 */
const plant: Fact[] = [
  { label: '结构', value: 'structure_title', wide: true },
  { label: '新旧', value: 'plant_new_old_title' },
  { label: '环评', value: ({ kbfp }) => (isOn(kbfp) ? '可办理' : '不可办理') },
  { label: '土地', value: 'land_status_title' },
  { label: '电压', value: 'service_voltage', unit: 'KVA' },
  { label: '承重', value: 'building_bearing', unit: '吨' },
  { label: '消防', value: ({ fire_filing }) => (isOn(fire_filing) ? '已备案' : '未备案') },
]
/**
 * Anything that `isOff` does not accept reads as 多层. Sales therefore add a condition for a missing
 * `szlc`.
 */
const storeys: Fact = { label: '楼层', value: ({ szlc }) => (isOff(szlc) ? '单层' : '多层') }
const hallHeight: Fact = { label: '首层高', value: 'first_layer_height', unit: 'm' }
/**
 * The storeys are checked against undefined and not with `Number` like the other two, because an
 * off value has a meaning here: it is shown as 单层, and a check for a truthy number could drop it.
 */
const hallForSale: Fact[] = [
  { ...storeys, when: ({ szlc }) => szlc !== undefined },
  { ...hallHeight, when: ({ first_layer_height }) => Number(first_layer_height) },
  { ...landTerm, when: ({ period }) => Number(period) },
]
/**
 * Rentals use the rows without the conditions that sales add, and start with the smallest area to
 * let.
 */
const hall = [smallestArea, storeys, hallHeight]
/**
 * The label is a parameter because sales call the crowd 客群 and rentals 客流; the field is the same.
 */
const shop = (crowdLabel: string): Fact[] => [
  { label: '经营', value: ({ manage_state }) => (isOn(manage_state) ? '经营中' : '空置中') },
  { label: '面宽', value: 'face_width', unit: 'm' },
  { label: '层高', value: 'floor_height', unit: 'm' },
  { label: '进深', value: 'depth', unit: 'm' },
  { label: '行业', value: 'shop_hy_title', wide: true },
  { label: crowdLabel, value: 'traffic_crowd_title', wide: true },
]
/**
 * Sales mark this row as optional. Rentals tie it to the first entry of `shop_type` instead.
 */
const grade: Fact = { label: '级别', value: 'office_level_title' }
const office: Fact[] = [
  { label: '注册', value: ({ can_register }) => (isOn(can_register) ? '能注册公司' : '不能注册公司') },
  { label: '分割', value: ({ can_split }) => (isOn(can_split) ? '能分割' : '不能分割') },
]
/**
 * Guards the rental office rows for room type, brand and available amount, which apply to this one
 * publish type.
 */
const isShared: Fact['when'] = ({ office_publish_type }) => office_publish_type === 'lianhebangong'
/**
 * Closes the rows of both markets. Sales put the verification code and the budget before it,
 * rentals use this very array.
 */
const place: Fact[] = [
  {
    label: '小区',
    value: 'community_title',
    wide: true,
    optional: true,
    // A community that is not registered on the portal has a name, but no page.
    link: ({ community_id: id }) => (Number(id) ? { name: 'saleXiaoquDetail', query: { id } } : undefined),
  },
  {
    label: '地址',
    // Filtering first keeps the separator from appearing next to a missing part: a region without
    // an address gives just the region, and neither gives an empty text.
    value: ({ region_title, address }) => [region_title, address].filter(Boolean).join(' - '),
    wide: true,
  },
]

/** The rows of a listing are those in its market's `first`, in its category, and in its market's `last`. */
const FACTS: Record<ListingType, Record<Category | 'first' | 'last', Fact[]>> = {
  sales: {
    first: [
      { label: '单价', value: (listing) => inWords(listingUnitPrice(listing, 'sales', '')), optional: true },
      { label: '发布', value: ({ created_at }) => formatTime(created_at, 'y-m-d') },
    ],
    dwelling,
    office: [
      ...investment,
      asOptional(grade),
      ...office,
      { label: '得房率', value: 'dfl', unit: '%' },
      { label: '楼栋', value: 'building', optional: true },
    ],
    shop: [...investment, ...shop('客群')],
    land: land('年限'),
    parking: [],
    plant: [...hallForSale, ...plant],
    warehouse: [...hallForSale, ...warehouse],
    last: [
      {
        label: '核验码',
        value: 'verify_code_number',
        wide: true,
        optional: true,
        link: (listing) => locationOf(listing.verify_code_url, '核验码'),
      },
      { label: '预算', value: 'budget', wide: true, link: () => ({ name: 'housesCalculateCalculate' }) },
      ...place,
    ],
  },
  rents: {
    first: [
      { label: '租期剩', value: 'residue_rent_time', unit: '个月', when: isTransfer },
      { label: '发布', value: ({ created_at }) => formatTime(created_at, 'y.m.d') },
    ],
    dwelling: [rooms, ...building.map(asOptional)],
    office: [
      ...building.map(asOptional),
      { ...grade, when: ({ shop_type }) => shop_type?.[0] === 'danchunxingxiezilou' },
      ...office,
      rentFree,
      smallestArea,
      { label: '楼栋', value: 'building' },
      { label: '房型', value: 'room_type', when: isShared },
      { label: '品牌', value: 'lhbgpp', wide: true, when: isShared },
      { label: '可租量', value: 'kzl', wide: true, when: isShared },
    ],
    shop: [...building.map(asOptional), rentFree, ...shop('客流')],
    land: land('流转年'),
    parking: [],
    plant: [...hall, ...plant],
    warehouse: [...hall, ...warehouse],
    last: place,
  },
}

/**
 * Only chooses and orders the rows. The conditions and optional marks stay on them, unevaluated,
 * so the result can hold rows that do not apply to the listing.
 */
export function factsOf(listing: Listing, market: ListingType) {
  // The computed key picks the list of the listing's category. The type of `FACTS` demands an
  // entry for each category, even an empty one as for parking, so spreading `own` is always
  // possible.
  const { first, [categoryOf(listing, market)]: own, last } = FACTS[market]
  // Spreads into a new array, so the shared lists stay unchanged. A parking space for sale that is
  // not a business has 2 rows from `first`, none of its own and 4 from `last`, 6 in total.
  return [...(is_business(listing, market) ? [subType] : []), ...first, ...own, ...last]
}
