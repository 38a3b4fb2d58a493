/** The texts of a community's page, and the actions on it. */
import type { Id } from '@/api'
import type { CommunityRecord } from '@/api/records/community'
import { returnAliasRouter } from '@/router/alias'
import { router } from '@/runtime'
import type { FyData } from '@/store'
import { type Fact, phrase, zelDj } from '@/utils'
import { CALCULATOR, figure, type DetailInfoTileRecord } from '@/utils/listing'
import { quantity, SQM, unitPrice, withoutZeros } from '@/utils/presenters'

/**
 * For 'xiezilou' the parts are joined without a separator, and `join` turns a missing level or
 * type into an empty text.
 */
function propertyType({
  cate_type_title: kind,
  office_level_title,
  office_type_title,
  shop_type_title,
}: CommunityRecord) {
  if (kind === 'shangpu') return shop_type_title
  return kind === 'xiezilou' ? [office_level_title, office_type_title, kind].join('') : kind
}

/**
 * Without a line the result is the falsy line title itself, so a station is not shown alone. With
 * a line but no station, the filter prevents a dangling ' - '.
 */
const metro = ({ cate_line_title, cate_metro_title }: CommunityRecord) =>
  cate_line_title && [cate_line_title, cate_metro_title].filter(Boolean).join(' - ')

/**
 * A constant, so that the entries below can use the shorthand `optional`.
 */
const optional = true

/**
 * `value` is either the name of a field of the record or a function that derives the text from
 * several fields, as for the metro.
 */
export const facts: Fact<CommunityRecord>[] = [
  { label: '物业类型', value: propertyType },
  { label: '商铺行业', value: 'shop_hy_title', optional },
  { label: '所属区域', value: 'region_title' },
  { label: '地铁', value: metro, optional },
  { label: '建筑年代', value: 'jznd', unit: '年' },
  { label: '楼栋', value: 'buildnum', unit: '栋' },
  { label: '总户数', value: 'xqhs', unit: '户' },
  { label: '占地面积', value: 'zdmj', unit: SQM },
  { label: '建筑面积', value: 'jzmj', unit: SQM },
  { label: '物业费', value: 'wyf' },
  { label: '物业公司', value: 'wygs' },
  { label: '物业地址', value: 'wydz', optional },
  { label: '开发商', value: 'developer', optional },
  { label: '绿化率', value: 'lhl', optional },
  { label: '容积率', value: 'rjl', optional },
  { label: '开间面积', value: 'bayarea', unit: SQM, optional },
  { label: '标准层层高', value: 'layerheight', unit: 'm', optional },
  { label: '标准层面积', value: 'layerarea', unit: SQM, optional },
  { label: '供水方式', value: 'wateringmodes_title', optional },
  { label: '供电系统', value: 'powersystem_title', optional },
  { label: '停车位', value: 'parking_spot', optional },
  { label: '所属学区', value: 'xqss', optional },
  { label: '电梯', value: 'liftnum', optional },
]

/**
 * `CALCULATOR` is spread into a new object, so the other title does not change the shared
 * constant.
 */
export const tilesOf = ({ dj, zj }: CommunityRecord): DetailInfoTileRecord[] => [
  figure('二手房均价', unitPrice(dj)),
  figure('租房均价', quantity(withoutZeros(zj), '元/月', '-')),
  { ...CALCULATOR, title: '购房工具' },
]

/** Returns the prices of the last six months, or undefined if there are none. */
export function trendOf({ houses_price }: CommunityRecord) {
  // A missing list and an empty one are treated alike, so a caller has one case to check before it
  // draws a chart.
  if (!houses_price?.length) return undefined
  // Takes the end of the list, so the portal's list must run from old to new with one entry for a
  // month. Of 14 entries, those at index 8 to 13 remain; a list of four is used whole. Both arrays
  // below come from these points, so a label and its price share an index, and a month without a
  // price counts as 0.
  const points = houses_price.slice(-6)
  return {
    categories: points.map(({ year, month }) => phrase`${year}.${month}`),
    data: points.map(({ price }) => price ?? 0),
  }
}

/** Returns the card that is sent when a chat about the community opens. */
export const communityCard = ({ id, title, thumb, address = '', dj }: CommunityRecord): FyData => ({
  object_type: 'communities',
  object_id: id,
  title,
  thumb,
  tag: '小区',
  desc: address,
  price: zelDj(dj, '待定'),
  path: `${returnAliasRouter('saleXiaoquDetail')}?id=${id}`,
})

/** Returns the props for a `v-phone-button` that subscribes to the community. */
export const subscription = ({ id }: CommunityRecord) =>
  ({ formName: 'view_subscribe_community', title: '订阅小区信息', defaultData: { community_id: id } }) as const

/**
 * The parameter's name is also the key in the query, so renaming it changes the address that the
 * form receives.
 */
export const askQuestion = (community_id: Id) => router.push({ name: 'housesAskAsk', query: { community_id } })

/**
 * The form gets the type along with the id, with the same 'communities' that `communityCard` uses.
 */
export const writeReview = (object_id: Id) =>
  router.push({ name: 'housesCommentForm', query: { object_id, object_type: 'communities' } })
