/** The differences between the pages of a resale listing and a rental. */
import { api, type Params } from '@/api'
import type { ListingType } from '@/api/records/listing'
import type { FormName } from '@/forms'
import type { IconName } from '@/icons'
import type { SectionTab } from '@/mixin'
import { useGlobalStore } from '@/store'
import type { Listing } from '@/utils/listing'
import { inWords, listingPrice, listingUnitPrice } from '@/utils/presenters'

type TextField = { [Key in keyof Listing]-?: NonNullable<Listing[Key]> extends string ? Key : never }[keyof Listing]

/** A form with which a user can ask about the listing. */
interface Enquiry {
  title: string
  icon: IconName
  formName: FormName
  about(listing: Listing): Params
}

export interface ListingKind {
  market: ListingType
  /** The fields whose values are shown as tags, after the tag of the metro line. */
  tags: TextField[]
  reportForm: FormName
  /** The forms to ask about the listing. The first one also replaces the chat button if the site has no chat. */
  enquiries: [Enquiry, ...Enquiry[]]
  /** The rich texts of the overview. Empty ones are omitted, unless they have a fallback. */
  texts: [heading: string, field: TextField, fallback?: string][]
  /** The titles of the section tabs, by their sections' ids. */
  tabs: Record<string, string>
  /** Shows information for buyers: a link to the community, its price trend, and the cost of a loan. */
  forBuyers: boolean
  /** Returns the price lines of the text that users can copy. */
  prices(listing: Listing): Record<string, string>
  related: {
    title: string
    fetch(query: Params): Promise<{ data: Listing[] }>
    failed?: string
    emptyText?: string
  }
  entrust: { question: string; promise: string; action: string }
  demandIcon: IconName
}

const booking = (formName: FormName, object_type: ListingType): Enquiry => ({
  title: '预约看房',
  icon: 'iconyuyue',
  formName,
  about: ({ id }) => ({ object_id: id, object_type }),
})

const resale: ListingKind = {
  market: 'sales',
  tags: [],
  reportForm: 'view_sale_report',
  enquiries: [
    { title: '询底价', icon: 'iconkanjia', formName: 'view_sale_bargain', about: ({ id }) => ({ sale_id: id }) },
    booking('view_appointment_sale', 'sales'),
  ],
  texts: [
    ['房源亮点', 'fyts'],
    ['核心卖点', 'hxmd'],
    ['业主心态', 'yzxt'],
    ['税费分析', 'sffx'],
    ['小区配套', 'xqpt'],
    ['服务介绍', 'fwjs'],
    ['房源描述', 'content', '-'],
  ],
  tabs: {
    detailBase: '基本信息',
    detailHas: '房屋配套',
    detailInfo: '房屋概况',
    detailHouse: '小区',
    detailMap: '周边地图',
  },
  forBuyers: true,
  prices: (listing) => ({
    总价: inWords(listingPrice(listing, 'sales', '待定')),
    单价: inWords(listingUnitPrice(listing, 'sales', '待定')),
  }),
  related: {
    title: '推荐房源',
    fetch: (query) => api.getSaleListParams(query),
    emptyText: '暂无相关数据，敬请期待...',
  },
  entrust: {
    question: '考虑卖房？我们可以帮到你',
    promise: '众多业主信赖的选择，卖房专业又省心',
    action: '帮我卖房',
  },
  demandIcon: 'iconqiugou',
}

const rental: ListingKind = {
  market: 'rents',
  tags: ['zlfs_title', 'fkfs_title'],
  reportForm: 'view_rent_report',
  enquiries: [booking('view_appointment_rent', 'rents')],
  texts: [
    ['房源亮点', 'fyld'],
    ['小区介绍', 'xqjs'],
    ['周边配套', 'zbpt'],
    ['交通出行', 'jtcx'],
    ['房源介绍', 'content'],
  ],
  tabs: {
    detailBase: '基本信息',
    detailHas: '房屋配套',
    detailInfo: '房屋概况',
    detailHouse: '小区信息',
    detailMap: '位置周边',
  },
  forBuyers: false,
  prices: (listing) => ({ 租金: inWords(listingPrice(listing, 'rents', '待定')) }),
  related: {
    title: '相关房源',
    fetch: (query) => api.getRentRegion(query),
    failed: '推荐获取失败',
  },
  entrust: {
    question: '考虑出租房源？我们可以帮到你',
    promise: '众多业主信赖的选择，租房专业又省心',
    action: '帮我出租',
  },
  demandIcon: 'iconqiuzu',
}

export const kinds = { sales: resale, rents: rental }

/** Returns the section tabs, without those whose section would be empty. */
export function tabsOf({ fwpt_title, community_id }: Listing, { tabs }: ListingKind): SectionTab[] {
  const hidden = {
    detailHas: !fwpt_title?.length,
    detailHouse: !Number(community_id),
    detailMap: !useGlobalStore().getAppChecked,
  }
  return Object.entries(tabs).flatMap(([key, title]) => (hidden[key as keyof typeof hidden] ? [] : { key, title }))
}
