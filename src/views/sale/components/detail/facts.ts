/** The label-and-value rows under a listing's figures: a line in a table for each. */
import type { Numeric } from '@/api'
import type { ListingType } from '@/api/records/listing'
import { floorCalculation, formatTime, isOff, isOn, locationOf, phrase, zelDw } from '@/utils'
import type { Fact as FactOf, FieldOf } from '@/utils/facts'
import {
  categoryOf,
  is_business,
  isTransfer,
  joinRooms,
  ROOM_KINDS,
  type Category,
  type Listing,
} from '@/utils/listing'
import { inWords, listingUnitPrice, M2 } from '@/utils/presenters'

/** A listing, with the text of what buying it takes. */
type Subject = Listing & { budget?: string }
type Fact = FactOf<Subject>
type Field = FieldOf<Subject, Numeric>

const text = (label: string, value: FieldOf<Subject>): Fact => ({ label, value })
const list = (label: string, value: FieldOf<Subject>) => wide(text(label, value))
const unit = (label: string, field: Field, suffix: string, fallback?: string): Fact => ({
  label,
  value: (listing) => zelDw(listing[field], suffix, fallback),
})
const either = (label: string, field: Field, yes: string, no: string, test = isOn): Fact => ({
  label,
  value: (listing) => (test(listing[field]) ? yes : no),
})
const wide = (fact: Fact): Fact => ({ ...fact, wide: true })
const when = (test: Fact['when'], fact: Fact): Fact => ({ ...fact, when: test })
const ifSet = (fact: Fact): Fact => ({ ...fact, optional: true })
const ifAny = (label: string, field: Field, suffix: string) =>
  when((listing) => Number(listing[field]), unit(label, field, suffix))

const subType = ifSet(list('类型', 'shop_type_title'))
const published = (pattern: string): Fact => ({
  label: '发布',
  value: ({ created_at }) => formatTime(created_at, pattern),
})
const viewing = wide({ label: '看房', value: ({ kfsj }) => kfsj || '提前预约随时可看' })
const landTerm = unit('产权', 'period', '年')
const rentFree = ifAny('免租期', 'mzq', '个月')
const smallestArea = unit('起租', 'qzmj', M2)

const building: Fact[] = [
  text('朝向', 'cx_title'),
  { label: '楼层', value: (listing) => floorCalculation(listing) || phrase`${Number(listing.szlc) || undefined}层` },
  text('装修', 'zxcd_title'),
  text('房龄', 'fl_title'),
]
const rooms = ifSet(wide({ label: '户型', value: (listing) => joinRooms(listing, ...ROOM_KINDS) }))
const dwelling: Fact[] = [
  rooms,
  ...building,
  ifSet(text('结构', 'fwjg_title')),
  text('建筑', 'arch_title'),
  text('梯比', 'ratio'),
  text('权属', 'tradeal_title'),
  text('抵押', 'mortgage'),
  either('房本', 'replaces', '已上传', '未上传', Boolean),
  landTerm,
  viewing,
]
const investment = [...building, unit('预收', 'expected_rent', '元/月'), landTerm, viewing]
const land = (termLabel: string) => [
  text('用途', 'land_use_title'),
  text('来源', 'land_source_title'),
  either('所有权', 'all_warrant', '有', '无'),
  either('使用权', 'land_use_certificate', '有', '无'),
  unit(termLabel, 'circulation_year', '年'),
  when((listing) => !isTransfer(listing), unit('带看费', 'condo_tour_price', '元', '面议')),
  ifSet(wide(text('说明', 'condo_tour_discount'))),
]
const warehouse = [
  list('结构', 'structure_title'),
  text('土地', 'land_status_title'),
  unit('电压', 'service_voltage', 'KVA'),
  unit('进车', 'car_limit', 'm'),
  unit('承重', 'floor_bearing', `t/${M2}`),
  text('消防', 'fire_rating_title'),
  either('保税仓', 'repacked', '否', '是', isOff),
  list('地坪', 'floor_material_title'),
  list('卸货', 'unload_title'),
  list('装卸', 'unload_device_title'),
]
const plant = [
  list('结构', 'structure_title'),
  text('新旧', 'plant_new_old_title'),
  either('环评', 'kbfp', '可办理', '不可办理'),
  text('土地', 'land_status_title'),
  unit('电压', 'service_voltage', 'KVA'),
  unit('承重', 'building_bearing', '吨'),
  either('消防', 'fire_filing', '已备案', '未备案'),
]
const storeys = either('楼层', 'szlc', '单层', '多层', isOff)
const hallForSale = [
  when(({ szlc }) => szlc !== undefined, storeys),
  ifAny('首层高', 'first_layer_height', 'm'),
  ifAny('产权', 'period', '年'),
]
const hall = [smallestArea, storeys, unit('首层高', 'first_layer_height', 'm')]
const shop = (crowdLabel: string) => [
  either('经营', 'manage_state', '经营中', '空置中'),
  unit('面宽', 'face_width', 'm'),
  unit('层高', 'floor_height', 'm'),
  unit('进深', 'depth', 'm'),
  list('行业', 'shop_hy_title'),
  list(crowdLabel, 'traffic_crowd_title'),
]
const grade = text('级别', 'office_level_title')
const office = [
  either('注册', 'can_register', '能注册公司', '不能注册公司'),
  either('分割', 'can_split', '能分割', '不能分割'),
]
const sharedOffice = [text('房型', 'room_type'), wide(text('品牌', 'lhbgpp')), wide(text('可租量', 'kzl'))].map(
  (fact) => when((listing) => listing.office_publish_type === 'lianhebangong', fact),
)
const place: Fact[] = [
  {
    ...ifSet(wide(text('小区', 'community_title'))),
    // One that the site does not know is but a name.
    link: ({ community_id: id }) => (Number(id) ? { name: 'saleXiaoquDetail', query: { id } } : undefined),
  },
  wide({ label: '地址', value: ({ region_title, address }) => [region_title, address].filter(Boolean).join(' - ') }),
]

/** Every category's rows stand between the market's `first` and `last`. */
const FACTS: Record<ListingType, Record<Category | 'first' | 'last', Fact[]>> = {
  sales: {
    first: [
      ifSet({ label: '单价', value: (listing) => inWords(listingUnitPrice(listing, 'sales', '')) }),
      published('y-m-d'),
    ],
    dwelling,
    office: [...investment, ifSet(grade), ...office, unit('得房率', 'dfl', '%'), ifSet(text('楼栋', 'building'))],
    shop: [...investment, ...shop('客群')],
    land: land('年限'),
    parking: [],
    plant: [...hallForSale, ...plant],
    warehouse: [...hallForSale, ...warehouse],
    last: [
      {
        ...ifSet(wide(text('核验码', 'verify_code_number'))),
        link: (listing) => locationOf(listing.verify_code_url, '核验码'),
      },
      { ...wide(text('预算', 'budget')), link: () => ({ name: 'housesCalculateCalculate' }) },
      ...place,
    ],
  },
  rents: {
    first: [when(isTransfer, unit('租期剩', 'residue_rent_time', '个月')), published('y.m.d')],
    dwelling: [rooms, ...building.map(ifSet)],
    office: [
      ...building.map(ifSet),
      when((listing) => listing.shop_type?.[0] === 'danchunxingxiezilou', grade),
      ...office,
      rentFree,
      smallestArea,
      text('楼栋', 'building'),
      ...sharedOffice,
    ],
    shop: [...building.map(ifSet), rentFree, ...shop('客流')],
    land: land('流转年'),
    parking: [],
    plant: [...hall, ...plant],
    warehouse: [...hall, ...warehouse],
    last: place,
  },
}

export function factsOf(listing: Listing, market: ListingType) {
  const { first, [categoryOf(listing, market)]: own, last } = FACTS[market]
  return [...(is_business(listing, market) ? [subType] : []), ...first, ...own, ...last]
}
