import type { FormFieldRecord } from '@/api/records/form'
import { M2 } from '@/utils/presenters'
import type { FormSwitch } from '../types'
import { hasOrNot, noOrYes, picksId, priceTriangle, regionPicker, roomCount } from './common'
import {
  type FieldProps,
  ajax,
  autocomplete,
  checkbox,
  choices,
  hidden,
  image,
  map,
  number,
  radio,
  section,
  text,
  textarea,
  ueditor,
} from './fields'

/** Returns the field for a long text. The user can insert a text template, or save the text as a new one. */
const templated = (key: string, label: string, sort: number) =>
  textarea(key, label, {
    sort,
    max: 500,
    buttons: [
      { title: '使用模板', type: 'user', key },
      { title: '存为模板', type: 'save', key },
    ],
  })

const communityTips = (noun: string) =>
  `1.输入${noun}名称或地址进行搜索,只有选择搜索到的${noun}才能关联。
2.重点强调：只有选择索到的${noun}才能关联${noun},才能在前台包括地图等页面获得更多的展示机会。`

/**
 * Returns the field to search for a community. When the user selects one, its district, metro station, address and map
 * position are copied to the other fields.
 */
const community = (label: string, props?: FieldProps) =>
  autocomplete('community_title', label, {
    required: true,
    ...picksId('admin/search/community', 'community_id'),
    update_field: 'community_id,region,cate_metro,cate_line,address,map',
    tips: communityTips('小区'),
    ...props,
  })

const titleTips = (noun: string) => `很重要,好的标题（至少包含 路段、楼盘名、户型 便于用户搜索）能有效提升${noun}点击率`
const MAP_HINT = '请点击右边 “标注” 按钮在地图上获取'

/**
 * The fields that several forms for listings use. Most have the same name here as their `key`. If a field has several
 * versions, each has its own name, such as `szlc` and `rent_szlc`.
 */
const LISTING_FIELDS = {
  // Type of the listing
  sale_kind: radio('cate_type', '二手房类型', {
    required: true,
    set_data: 'cate_status_sale',
    filter: 'sale_park,sale_plant,sale_store,sale_tudi,sale_sp,sale_xzl',
  }),
  rent_kind: radio('cate_type', '出租房类型', {
    required: true,
    set_data: 'rent_cate_type',
    filter: 'rent_park,rent_plant,rent_store,rent_tudi,rent_shangpu,rent_xiezilou',
  }),
  flow_type: hidden('flow_type', '流转类型', { required: true, value: 'flow_type_chuzu' }),
  entrust_id: hidden('entrust_id', '委托房源id', { value: 0 }),

  // Location
  sale_community: community('小区'),
  rent_community: community('小区名称'),
  community_id: hidden('community_id', '小区id', { value: 0 }),
  region: regionPicker(),
  cate_line: ajax('cate_line', '地铁/地铁站', {
    set_data_cate: 'line',
    set_data_system: 'control.line_switch',
    sql: { key: 'cate_metro', nodes: 'metros' },
  }),
  address: text('address', '地址'),
  map: map('map', '地图'),
  rent_map: map('map', '地图', { placeholder: MAP_HINT }),

  // Building
  zxcd: radio('zxcd', '装修程度', { set_data: 'zxcd' }),
  cx: radio('cx', '朝向', { set_data: 'cx' }),
  fl: radio('fl', '房龄', { set_data: 'fl' }),
  period: number('period', '土地年限', { value: 0, unit: '年' }),
  szlc: text('szlc', '所在楼层', { unit: '层' }),
  zlc: text('zlc', '总楼层', { unit: '层' }),
  mj: number('mj', '建筑面积', { unit: M2, ...priceTriangle.mj }),
  kfsj: text('kfsj', '看房时间', { tips: '如果为空,则前台显示提前预约随时可看' }),
  sale_feature: checkbox('feature', '房源标签', { set_data: 'business_sale_feature' }),
  rent_feature: checkbox('feature', '房源标签', { set_data: 'business_rent_feature' }),

  // Homes
  shi: roomCount('shi', { required: true }),
  ting: roomCount('ting', { required: true }),
  wei: roomCount('wei', { required: true }),
  chu: roomCount('chu', { required: true }),
  yangtai: roomCount('yangtai', { required: true }),
  fwpt: checkbox('fwpt', '房屋配套', { set_data: 'fwpt' }),
  fyts: checkbox('feature', '房源特色', { set_data: 'fyts' }),
  fyts_rent: checkbox('feature', '房源特色', { set_data: 'fyts_rent' }),
  rent_szlc: number('szlc', '所在楼层', { unit: '层', tips: '请输入整数,-1表示地下第1层。' }),
  rent_zlc: number('zlc', '楼栋总楼层', { required: true, unit: '层' }),
  rent_mj: number('mj', '出租面积', { required: true, unit: M2 }),

  // Shops
  shop_type: radio('shop_type', '商铺类型', { required: true, set_data: 'shop_type' }),
  shop_community: community('小区名称', { required: false }),
  manage_state: radio('manage_state', '经营状态', {
    required: true,
    value: '0',
    options: choices(['1', '经营中'], ['0', '空置中']),
  }),
  shop_hy: checkbox('shop_hy', '商铺行业', { set_data: 'shop_hy' }),
  face_width: number('face_width', '面宽', { required: true }),
  floor_height: number('floor_height', '层高', { required: true }),
  depth: number('depth', '进深', { required: true }),
  shop_fwpt: checkbox('fwpt', '商铺配套', { set_data: 'shop_fwpt' }),
  traffic_crowd: checkbox('traffic_crowd', '客流人群', { set_data: 'traffic_crowd' }),
  shop_ts: checkbox('special_label', '商铺特色', { set_data: 'shop_ts' }),

  // Offices
  office_type: radio('shop_type', '写字楼类型', { required: true, set_data: 'office_type' }),
  office_level: radio('office_level', '写字楼级别', { required: true, set_data: 'xieziloujibie' }),
  can_register: radio('can_register', '可注册公司', {
    required: true,
    value: '0',
    options: noOrYes,
  }),
  office_community: community('写字楼名称', { tips: communityTips('写字楼') }),
  building: text('building', '楼栋/楼号'),
  can_split: radio('can_split', '是否可分割', { required: true, value: '0', options: noOrYes }),
  office_fwpt: checkbox('fwpt', '写字楼配套', { set_data: 'office_fwpt' }),
  office_ts: checkbox('special_label', '写字楼特色', { set_data: 'office_ts' }),

  // Warehouses, factories and parking spaces
  warehouse_type: checkbox('shop_type', '仓库类型', { required: true, set_data: 'warehouse_type' }),
  warehouse_structure: checkbox('structure', '仓库结构', { required: true, set_data: 'warehouse_structure' }),
  plant_type: radio('shop_type', '厂房类型', { required: true, set_data: 'plant_type' }),
  plant_new_old: radio('plant_new_old', '厂房新旧', { required: true, set_data: 'plant_new_old' }),
  plant_structure: checkbox('structure', '厂房结构', { required: true, set_data: 'plant_structure' }),
  carport_type: radio('shop_type', '车位类型', { required: true, set_data: 'carport_type' }),
  kbfp: radio('kbfp', '可办环评', { required: true, value: '1', options: hasOrNot }),
  plain_mj: number('mj', '面积', { unit: M2, ...priceTriangle.mj }),
  storeys: radio('szlc', '楼层', { required: true, value: '0', options: choices(['0', '单层'], ['1', '多层']) }),
  first_layer_height: number('first_layer_height', '首层层高', { value: 0, unit: 'm' }),
  land_status: radio('land_status', '土地性质', { sort: 8100, set_data: 'land_status' }),
  service_voltage: text('service_voltage', '供电电压', { sort: 8110, unit: 'KVA' }),

  // Land
  land_use: radio('land_use', '土地用途', { required: true, set_data: 'land_use' }),
  land_source: radio('land_source', '土地来源', { required: true, set_data: 'land_source' }),
  circulation_year: number('circulation_year', '流转年限', { required: true, unit: '年' }),
  land_use_certificate: radio('land_use_certificate', '土地使用证', { required: true, options: hasOrNot }),
  all_warrant: radio('all_warrant', '所有权证', { required: true, value: '1', options: hasOrNot }),
  land_mj: number('mj', '面积', priceTriangle.mj),
  mj_unit: radio('mj_unit', '面积单位', { required: true, set_data: 'mj_unit' }),
  land_ts: checkbox('special_label', '土地特色', { set_data: 'special_label' }),

  // Prices and lease terms. Those with a `sort` (5000 to 5410) appear in the section "价格信息" (price).
  price: number('zj', '总价', { sort: 5100, unit: '万元', tips: '[留空或0表示面议]', ...priceTriangle.zj }),
  rent: number('zj', '租金', { sort: 5100, value: 0, tips: '0表示面议' }),
  zj_unit: radio('zj_unit', '租金单位', { sort: 5101, required: true, set_data: 'zj_unit' }),
  expected_rent: number('expected_rent', '预期租金', { sort: 5200, value: 0, unit: '元/月' }),
  down_payment: number('down_payment', '首付', { sort: 5200, value: 0, unit: '%起' }),
  qzq: number('qzq', '起租期', { sort: 5200, required: true, value: 0, unit: '个月' }),
  mzq: number('mzq', '免租期', { sort: 5210, required: true, value: 0, unit: '个月' }),
  condo_tour_price: number('condo_tour_price', '带看费', { sort: 5400, value: 0, unit: '元', tips: '为0时表示面议' }),
  condo_tour_discount: textarea('condo_tour_discount', '带看费说明', {
    sort: 5410,
    tips: '带看费说明，填什么前台显示什么，不填前台不显示',
  }),
  zlfs: radio('zlfs', '租赁方式', { set_data: 'zlfs' }),
  qzmj: number('qzmj', '起租面积', { value: 0, unit: M2 }),

  // Pictures (`sort` from 6000) and texts (`sort` from 7000)
  thumb: image('thumb', '缩略图', {
    sort: 6010,
    crop_width: 265,
    crop_height: 183,
    community_img: true,
    tips: '1.缩略图大小宽265px 高183px或按此正比例尺寸',
  }),
  tujis: image('tujis', '房源图片', {
    sort: 6020,
    multiple: true,
    set_data_system: 'default.tujis_num',
    community_img: true,
    tips: '为了更好的显示效果，图片宽度建议大于700',
  }),
  title: text('title', '房源标题', { sort: 7010, required: true, tips: titleTips('房源') }),
  hxmd: templated('hxmd', '核心卖点', 7100),
  yzxt: templated('yzxt', '业主心态', 7110),
  sffx: templated('sffx', '税费分析', 7120),
  xqpt: templated('xqpt', '小区配套', 7130),
  fwjs: templated('fwjs', '服务介绍', 7140),
  fyld: templated('fyld', '房源亮点', 7110),
  xqjs: templated('xqjs', '小区介绍', 7120),
  zbpt: templated('zbpt', '周边配套', 7130),
  jtcx: templated('jtcx', '交通出行', 7140),
  content: ueditor('content', '房源描述', {
    sort: 7490,
    required: true,
    buttons: [{ title: '使用模板', type: 'user', key: 'content' }],
  }),
}

type ListingField = keyof typeof LISTING_FIELDS

/** Returns the fields of a form. An entry is either a name in `LISTING_FIELDS`, or a field that only this form has. */
export const listingFields = (...entries: (ListingField | FormFieldRecord)[]): FormFieldRecord[] =>
  entries.map((entry) => (typeof entry === 'string' ? LISTING_FIELDS[entry] : entry))

/** Returns a copy of a field in `LISTING_FIELDS` with other properties. */
export const vary = (name: ListingField, props: FieldProps): FormFieldRecord => ({ ...LISTING_FIELDS[name], ...props })

/** Fields for the location: district, metro station, address and map position. */
export const whereabouts = listingFields('region', 'cate_line', 'address', 'map')

export const rooms = listingFields(section('户型信息'), 'shi', 'ting', 'wei', 'chu', 'yangtai')

/** Fields for the permitted use of land, and for its ownership documents. */
export const landRights = listingFields(
  'land_use',
  'land_source',
  'circulation_year',
  'land_use_certificate',
  'all_warrant',
)

/**
 * Fields for the long texts about a warehouse, a factory or land for sale. The text about the community is missing,
 * because such properties do not belong to one.
 */
export const sitePoints = listingFields('hxmd', 'yzxt', 'sffx', vary('fwjs', { sort: 7130 }))

/** Returns the first fields of a form for commercial property: the hidden property type, and a section title. */
export const fixedKind = (value: string, label = '二手房类型') => [
  hidden('cate_type', label, { required: true, value }),
  section('基本属性'),
]

/** Shows the field for the grade of an office building only if the building has no other uses. */
export const officeGrade: FormSwitch = { key: 'shop_type', data: { key_danchunxingxiezilou: ['office_level'] } }

/**
 * Returns the fields for the pictures and the description of a parking space. There are no videos. `noun` is the word
 * for the parking space in the labels.
 */
export const shortAlbum = (noun: string) =>
  listingFields(
    section(`${noun}相册`, 6000),
    'thumb',
    vary('tujis', { label: `${noun}图片` }),
    section(`${noun}描述`, 7000),
    vary('title', { label: `${noun}标题`, tips: titleTips(noun) }),
    vary('content', { label: `${noun}描述`, sort: 7020 }),
  )
