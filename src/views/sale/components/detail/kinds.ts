/** What the page of a resale listing and that of a rental say and show differently. */
import { api, type Params } from '@/api'
import type { ListingType } from '@/api/records/listing'
import type { FormName } from '@/forms'
import type { IconName } from '@/icons'
import type { SectionTab } from '@/mixin'
import { useGlobalStore } from '@/store'
import type { Listing } from '@/utils/listing'
import { inWords, listingPrice, listingUnitPrice } from '@/utils/presenters'

type TextField = { [Key in keyof Listing]-?: NonNullable<Listing[Key]> extends string ? Key : never }[keyof Listing]

/** A form that a visitor sends about the listing. */
interface Enquiry {
  title: string
  icon: IconName
  formName: FormName
  about(listing: Listing): Params
}

export interface ListingKind {
  market: ListingType
  /** Tags after that of the metro line. */
  tags: TextField[]
  reportForm: FormName
  /** The first also takes the chat button's place on a site without chat. */
  enquiries: [Enquiry, ...Enquiry[]]
  /** The rich texts of the overview. One that is empty is left out, unless it has a fallback. */
  texts: [heading: string, field: TextField, fallback?: string][]
  /** The titles of the section tabs, by their sections' ids. */
  tabs: Record<string, string>
  /** The community's rows are those of a buyer: its name is a link, and its prices follow the map. */
  forBuyers: boolean
  /** The price lines of the text to copy. */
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

/** The section tabs. What a listing lacks has no section, and so no tab. */
export function tabsOf({ fwpt_title, community_id }: Listing, { tabs }: ListingKind): SectionTab[] {
  const hidden = {
    detailHas: !fwpt_title?.length,
    detailHouse: !Number(community_id),
    detailMap: !useGlobalStore().getAppChecked,
  }
  return Object.entries(tabs).flatMap(([key, title]) => (hidden[key as keyof typeof hidden] ? [] : { key, title }))
}
