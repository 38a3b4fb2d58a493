/*
 * Validates, stores and releases listings, and lists them for their owner and for the brokers'
 * pool. A posted form passes the rules for its market and kind of property, is converted to the
 * stored format and is inserted as a draft. It is released only when the quota allows it and no
 * promotion has to be paid; otherwise the draft stays and the refusal carries its id. The lists
 * and the successful answers share one view.
 */
import { LISTING_FILTERS, listingTitles } from '../../answers/listings'
import { byPlace } from '../../answers/titles'
import { isOnOffer, kindOf, markets, type Listing, type Market } from '../../city/listings'
import { inTurn } from '../../city/sketching'
import {
  daysAgo,
  inDays,
  isAmount,
  isPhone,
  keysIn,
  list,
  maxLength,
  mine,
  optional,
  refuse,
  reply,
  required,
  update,
  validate,
  type Context,
  type Endpoints,
  type Handler,
  type Rules,
} from '../../core'
import { publishingFee, release } from '../../office/goods'
import { entrustments } from '../../office/owners'
import { allowance } from '../../office/quotas'
import { inBothMarkets, isOptionOf } from '../shared/taking'

/**
 * The code of the refusal that leaves a stored draft behind. The draft's id and market travel with
 * it.
 */
const TO_BE_PAID = 2005

/**
 * Turns a map of fields and labels into rules that only demand a value, ready to be spread into a
 * larger set.
 */
const mandatory = (labels: Record<string, string>): Rules =>
  Object.fromEntries(Object.entries(labels).map(([field, label]) => [field, required(label)]))

/** The required fields for each kind of property. */
const FACTS = {
  dwelling: mandatory({ community_title: '小区' }),
  shop: mandatory({ shop_type: '商铺类型', face_width: '面宽', floor_height: '层高', depth: '进深' }),
  office: mandatory({ shop_type: '写字楼类型', community_title: '写字楼名称' }),
  warehouse: mandatory({ shop_type: '仓库类型', structure: '仓库结构' }),
  plant: mandatory({ shop_type: '厂房类型', plant_new_old: '厂房新旧', structure: '厂房结构' }),
  land: mandatory({ land_use: '土地用途', land_source: '土地来源', circulation_year: '流转年限', mj_unit: '面积单位' }),
  parking: mandatory({ shop_type: '车位类型' }),
}
/**
 * Added only when the posted flow_type is a transfer.
 */
const TRANSFER = mandatory({ transfer_fee: '转让费', residue_rent_time: '剩余租期' })
const ONE_PAGE = mandatory({ tujis: '房源图片', zxcd: '装修程度', cx: '朝向', szlc: '所在楼层', zlc: '总楼层' })

/**
 * The form has not been stored yet, so the cast lets kindOf read the posted fields as if they were
 * a listing's.
 */
const kindPosted = ({ body }: Context) => kindOf(body as unknown as Listing)

/**
 * The rules depend on the form itself. The fields of a kind are demanded only once cate_type is
 * filled in; without it the kind is not worked out, and the form gets the complaint about
 * cate_type instead.
 */
const rulesOf =
  (market: Market) =>
  (context: Context): Rules => ({
    cate_type: required('房源类型', isOptionOf(market === 'sales' ? 'cate_status_sale' : 'rent_cate_type')),
    ...(Boolean(context.body.cate_type) && FACTS[kindPosted(context)]),
    ...(context.body.flow_type === 'flow_type_zhuanrang' && TRANSFER),
    ...(market === 'rents' && { zj_unit: required('租金单位', isOptionOf('zj_unit')) }),
    zj: optional('价格', isAmount),
    mj: optional('面积', isAmount),
    title: required('房源标题', maxLength(60)),
    content: required('房源描述'),
    xingming: required('联系人', maxLength(5)),
    phone: required('联系电话', isPhone),
    fd_phone: optional('房东电话', isPhone),
  })

/**
 * Posted numbers may arrive as text, and they are stored as numbers: "120" becomes 120.
 */
const NUMBERS = ['zj', 'dj', 'mj', 'community_id', 'entrust_id', 'transfer_fee', 'residue_rent_time', 'qzq', 'mzq']
const LISTS = [
  'fwpt',
  'feature',
  'special_label',
  'arch',
  'tradeal',
  'shop_hy',
  'traffic_crowd',
  'structure',
  'floor_material',
  'unload',
  'unload_device',
]

/** Converts the posted values that are stored in another format. */
function reshaped(context: Context): Partial<Listing> {
  const { body } = context
  // Converts only the fields that were posted. Otherwise an update that leaves out "zj" would
  // write NaN, the result of Number(undefined), over the stored price.
  const read = (fields: string[], shape: (value: unknown) => unknown) =>
    Object.fromEntries(fields.filter((field) => field in body).map((field) => [field, shape(body[field])]))
  // A warehouse has several values in shop_type, so the field is read as a list there and stays as
  // posted for the other kinds. Pictures that are not an array become an empty list.
  return {
    ...read(NUMBERS, Number),
    ...read(kindPosted(context) === 'warehouse' ? [...LISTS, 'shop_type'] : LISTS, keysIn),
    ...('tujis' in body && { tujis: Array.isArray(body.tujis) ? body.tujis : [] }),
  }
}

/**
 * The fields before the spread are defaults: a stored is_draft or date_valid replaces them.
 * Without a stored date, a listing on offer ends 30 days from now and any other ended yesterday.
 * The titles come last and win over stored ones.
 */
const managed = (market: Market) => (listing: Listing) => ({
  key: listing.id,
  checked: 1,
  is_draft: 0,
  date_valid: isOnOffer(listing) ? inDays(30) : daysAgo(1),
  ...listing,
  ...listingTitles(listing, market),
})

/**
 * Creates a handler that publishes a listing. If the quota is used up or a promotion is chosen, the listing stays a
 * draft until it is paid.
 */
const publish =
  (market: Market, moreRules?: Rules): Handler =>
  (context) => {
    validate(context.body, { ...rulesOf(market)(context), ...moreRules })
    const { id: user_id, account_type_key } = context.me()
    // Only a cancelled entrustment blocks the listing. Without an entrustment, or with an unknown
    // id, find returns undefined and the check passes.
    if (entrustments.find(context, context.body.entrust_id)?.entrust === '3') refuse('业主已撤销委托')
    // The order of the parts matters. The posted form may replace the default flow_type, the
    // converted values replace the raw ones, and the fixed fields come last, so a form cannot
    // choose its owner, its state or its promotion dates. The id is assigned by insert, even if
    // one was posted.
    const listing = markets[market].insert(context, {
      ...(market === 'rents' && { flow_type: 'flow_type_chuzu' }),
      ...(context.body as unknown as Listing),
      ...reshaped(context),
      user_id,
      property_type: account_type_key === 'member' ? 2 : 1,
      is_draft: 1,
      is_valid: 0,
      clicks: 0,
      date_refresh: daysAgo(0),
      date_deal: '',
      date_top: '',
      date_red: '',
      date_recommend: '',
    })

    // The draft is already stored here, so both refusals leave it in place. With no publications
    // left, draft 57 stays, and the refusal carries the code 2005 and object_id 57. The fee is
    // computed from a base of 0, since the quota covers the publication itself. Spending and
    // releasing come last, so an unpaid draft uses up nothing.
    const { left, spend } = allowance(context, context.me(), market, 'publish')
    const hold = (reason: string) => refuse(reason, TO_BE_PAID, { object_id: listing.id, object_type: market })
    if (left < 1) hold('发布次数已用完')
    if (publishingFee(context, 0, listing)) hold('推广方案需要支付')
    spend()
    release(context, listing)
    return reply({ message: '发布成功', data: managed(market)(listing) })
  }

/**
 * Landlords for the listings, which have none: with all data, without a note, with only a note, and without any data.
 */
const LANDLORDS = [
  { fd_name: '钱先生', fd_phone: '13900000101', fd_note: '工作日晚上和周末方便看房。' },
  { fd_name: '蒋女士', fd_phone: '13900000102' },
  { fd_note: '钥匙在物业，看房请提前一小时联系。' },
  {},
]
/**
 * The highest listing id that appears in the pool.
 */
const POOLED = 40

/** The brokers' pool of listings. Only brokers may see it, because it shows the landlords' phone numbers. */
const pool =
  (market: Market): Handler =>
  (context) => {
    // Runs before the list is built, so other accounts get the refusal and no rows.
    if (context.me().account_type_key !== 'agent') refuse('仅经纪人可查看公有房源')
    return list(markets[market], {
      where: ({ id }) => id <= POOLED,
      by: LISTING_FILTERS,
      search: ['title', 'community_title'],
      fields: byPlace,
      // The landlord comes first, so a phone number or name that is stored with the listing wins
      // over the sample. The choice depends on the id, which keeps it the same between requests.
      view: (listing) => ({ ...inTurn(LANDLORDS, listing.id), ...managed(market)(listing) }),
    })(context)
  }

/** A user's own listings, and the brokers' pool. */
export const publishing: Endpoints = inBothMarkets((path, market) => ({
  [`GET admin/${path}/list`]: list(markets[market], {
    where: mine,
    by: [...LISTING_FILTERS, 'entrust_id'],
    search: ['title', 'community_title'],
    fields: byPlace,
    view: managed(market),
  }),
  [`GET admin/${path}/list-public`]: pool(market),
  [`POST admin/${path}/create`]: publish(market),
  [`POST admin/${path}/simple-publish`]: publish(market, ONE_PAGE),
  [`POST admin/${path}/update`]: update(markets[market], {
    where: mine,
    rules: rulesOf(market),
    fill: reshaped,
    view: managed(market),
  }),
}))
