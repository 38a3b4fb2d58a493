/** The rows of a project's property sheet, with one table per section. */
import type { HouseRecord } from '@/api/records/house'
import type { HouseNewsRecord } from '@/api/records/house-news'
import { formatTime, telCallRecord, zelCzj, type Fact } from '@/utils'
import { housePhone, mainPlans, priceTile } from '@/utils/house'
import { SQM, withoutZeros } from '@/utils/presenters'

type Facts = Fact<HouseRecord>[]

/**
 * Gives undefined, not false, when the project has no `cate_type`; both count as a failed
 * condition.
 */
const hasShops = ({ cate_type }: HouseRecord) => cate_type?.includes('shangpu')
const hasOffices = ({ cate_type }: HouseRecord) => cate_type?.includes('xiezilou')
/**
 * A project can be both, and then the shop rows and the office rows of `commercial` both apply.
 */
export const isCommercial = (house: HouseRecord) => hasShops(house) || hasOffices(house)

/**
 * A function, unlike the other tables, because the number of rows and some labels depend on the
 * record: there is one row for each entry in `price`, and the main price takes its label from
 * `priceTile`.
 */
export function base(house: HouseRecord): Facts {
  // Without the default, a tile that has no unit would show the word "undefined" after its value.
  const { title, value, unit = '' } = priceTile(house)
  return [
    { label: '楼盘名称', value: 'title' },
    { label: '楼盘别名', value: 'title_alias' },
    { label: '楼盘特色', value: 'tslp_title' },
    { label: title, value: () => value + unit, highlight: true },
    ...(house.price ?? []).map((row) => ({
      label: row.house_type_title ?? '',
      // Reads the price entry from the enclosing `map`, so the row ignores the record that it is
      // given.
      value: () => zelCzj(withoutZeros(row.value), row.unit_title),
    })),
    { label: '物业类型', value: 'cate_type_title' },
    { label: '开发商', value: 'house_developer' },
    { label: '所在区域', value: 'region_title' },
    { label: '楼盘地址', value: 'address' },
  ]
}

/**
 * The opening date wins over the text in `kpsm`, which appears only when the date gives an empty
 * result.
 */
export const sale: Facts = [
  { label: '销售状态', value: 'cate_status_title' },
  { label: '开盘时间', value: ({ date_kp, kpsm }) => formatTime(date_kp, 'y-m-d') || kpsm },
  { label: '交房日期', value: 'jfrq' },
  { label: '主力户型', value: mainPlans },
  {
    label: '销售电话',
    // Replaces the first comma only, so "12345,678" reads "12345转678". The tap below passes on the
    // number with its comma.
    value: (house) => housePhone(house).dialled.replace(',', '转'),
    icon: ({ phone }) => (phone ? 'iconbodadianhua' : undefined),
    // Dial without a privacy number, because this page shows the real one.
    tap: (house) => telCallRecord({ object_type: 'houses', object_id: house.id, phone: housePhone(house).dialled }),
  },
  { label: '售楼地址', value: 'sldz' },
]

/**
 * The price of a parking space depends on `isCommercial`, so it is tied to projects with shops or
 * offices.
 */
export const overall: Facts = [
  { label: '建筑类别', value: 'jzlb_title' },
  { label: '楼层类型', value: 'lcs_title' },
  { label: '产权年限', value: 'cqnx' },
  { label: '建筑面积', value: 'jzmj', unit: SQM },
  { label: '占地面积', value: 'zdmj', unit: SQM },
  { label: '容积率', value: 'rjl' },
  { label: '绿化率', value: 'lhl' },
  { label: '装修程度', value: 'zxcd_title' },
  { label: '规划户数', value: 'xqhs' },
  { label: '规划车位', value: 'parking_spot' },
  { label: '车位价格', value: 'car_price', when: isCommercial },
  { label: '楼层状况', value: 'lczk' },
  { label: '工程进度', value: 'pjt_progress' },
  { label: '物业费', value: 'wyf' },
  { label: '物业费说明', value: 'wyfms', optional: true },
  { label: '物业公司', value: 'wygs' },
]

/**
 * Rows without `when` apply to shops and offices alike. Where a value tests a code before its
 * title, as with `shop_hy`, the title is used only if the code is set, so a title alone does not
 * show.
 */
export const commercial: Facts = [
  { label: '商铺类型', value: 'shop_type_title', when: hasShops },
  { label: '商铺行业', value: (house) => house.shop_hy && house.shop_hy_title, when: hasShops },
  { label: '写字楼类型', value: 'office_type_title', when: hasOffices },
  { label: '写字楼级别', value: 'office_level_title', when: hasOffices },
  { label: '总楼层', value: 'totalfloor', unit: '层', when: hasShops },
  { label: '外立面', value: 'facades', when: hasShops },
  { label: '单层层高', value: 'floorheight', unit: 'm', when: hasShops },
  { label: '办公面积', value: 'officearea', unit: SQM, when: hasOffices },
  { label: '商业面积', value: 'businessarea', unit: SQM, when: hasOffices },
  { label: '标准层层高', value: 'layerheight', unit: 'm', when: hasOffices },
  { label: '电梯数', value: 'liftnum' },
  { label: '电梯分区', value: 'liftdivision' },
  { label: '空调开放', value: 'airopentime' },
  { label: '卫生间', value: 'toilets' },
  { label: '楼内配套', value: (house) => house.buildingfacilities && house.buildingfacilities_title },
]

/**
 * These rows read a certificate's news record, not the project, so they cannot be merged with the
 * tables above.
 */
export const certificate: Fact<HouseNewsRecord>[] = [
  { label: '预售证号', value: 'title' },
  { label: '发证时间', value: ({ cert_checked_date }) => formatTime(cert_checked_date, 'y-m-d') },
  { label: '绑定楼栋', value: 'build_title' },
]

/**
 * Keeps the texts in this order and drops the empty ones, so the list is empty if the project has
 * none of them.
 */
export const introductions = (house: HouseRecord) =>
  [house.content, house.sell_point, house.kernel, house.house_type_advantage, house.region_recommend].filter(Boolean)
