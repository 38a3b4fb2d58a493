/** The differences between the shops of a broker, an adviser, an agency and a sales company. */
import { api, type DetailLoader, type Numeric } from '@/api'
import type { Certificate, ShopRecord } from '@/api/records/person'
import type { RouteName } from '@/runtime'
import { tagTransition, type Fact } from '@/utils'

interface Figure {
  title: string
  field: 'sales_deal' | 'sales' | 'likes' | 'service_num' | 'clicks'
  unit: string
}

/** The parts that only a person's shop has, not a company's: notice, posts, reviews, answers and poster. */
export interface Personal {
  /** The account type for which users can apply with the button "入驻". */
  accountType: 'agent' | 'adviser'
  getPosts: typeof api.getShopAgentTrendListParams
  /** The form of the review pages, if it is not the one for brokers. */
  formName?: 'view_comment_adviser'
  answersPage: RouteName
  posterFigures: Figure[]
}

export interface ShopKind {
  loadFun: DetailLoader<ShopRecord>
  shareTitle(shop: ShopRecord): string | undefined
  certificates?: Certificate[]
  /** The figures at the top of the shop. Without them, the visitors, the medal and the awards are hidden too. */
  figures?: Figure[]
  /** The toast when the visitors cannot be loaded. */
  visitorsFailed?: string
  /** The rows of "服务信息". */
  facts?: Fact<ShopRecord>[]
  personal?: Personal
}

const deals: Figure = { title: '成交记录', field: 'sales_deal', unit: '次' }
const onSale: Figure = { title: '在售房源', field: 'sales', unit: '套' }
const likes: Figure = { title: '获得点赞', field: 'likes', unit: '次' }
const served: Figure = { title: '服务人数', field: 'service_num', unit: '人' }

const listings: Fact<ShopRecord> = {
  label: '在售房源',
  value: ({ sales, rents }) => `二手房${sales ?? 0}套 | 租房${rents ?? 0}套`,
}
const firmNames: Fact<ShopRecord>[] = [
  { label: '公司名称', value: 'nickname' },
  { label: '公司简称', value: 'company', optional: true },
]

export const broker = {
  loadFun: api.getShopBrokerDetail,
  shareTitle({ agency_id, agency, nickname }) {
    const employer = (Number(agency_id) && (agency?.company || agency?.nickname)) || ''
    return `我是${employer}${nickname ?? ''}，今天房源已经更新，马上点击查看，欢迎咨询！`
  },
  certificates: ['shenfenzhengrenzheng', 'yingyezhizhaorenzheng', 'congyezige'],
  figures: [deals, onSale, likes],
  facts: [
    { label: '服务年限', value: 'cynx', unit: '年经验' },
    {
      label: '所属公司',
      value: 'agency_name',
      link: ({ agency_id: id }) => (Number(id) ? { name: 'shopCompanyDetail', query: { id } } : undefined),
    },
    { label: '服务商圈', value: (shop) => tagTransition(shop.agent_regions_title, '，') },
    { label: '主营小区', value: (shop) => tagTransition(shop.main_community_title, '，') },
    listings,
    { label: '门店地址', value: ({ agency }) => agency?.address, when: ({ agency }) => agency },
  ],
  personal: {
    accountType: 'agent',
    getPosts: api.getShopAgentTrendListParams,
    answersPage: 'shopBrokerAsk',
    posterFigures: [{ ...deals, title: '成交数量' }, onSale, { ...likes, title: '获赞' }],
  },
} satisfies ShopKind

export const adviser = {
  loadFun: api.getShopAdviserDetail,
  shareTitle: ({ adviser_houses, nickname }) =>
    ` 我是${adviser_houses?.[0]?.title ?? ''}置业顾问${nickname ?? ''} -欢迎向我咨询`,
  figures: [served, likes],
  personal: {
    accountType: 'adviser',
    getPosts: api.getShopTrendListParams,
    formName: 'view_comment_adviser',
    answersPage: 'shopAdviserAsk',
    posterFigures: [served, { ...likes, title: '获赞' }, { title: '访问次数', field: 'clicks', unit: '次' }],
  },
} satisfies ShopKind

export const agency = {
  loadFun: api.getShopCompanyDetail,
  shareTitle: ({ nickname }) => nickname,
  certificates: ['shenfenzhengrenzheng', 'yingyezhizhaorenzheng'],
  figures: [deals, onSale, likes],
  visitorsFailed: '用户请求失败',
  facts: [...firmNames, listings, { label: '门店地址', value: 'address' }, { label: '店铺公告', value: 'dpgg' }],
} satisfies ShopKind

export const salesCompany = {
  loadFun: api.getShopSalescenterDetail,
  shareTitle: ({ nickname }) => nickname,
  facts: [...firmNames, { label: '门店地址', value: 'address' }],
} satisfies ShopKind

/** Returns the score of a shop. Without ratings it is 5. */
export const scoreText = (score?: Numeric) => (Number(score) || 5).toFixed(1)
