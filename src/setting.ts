/** The build settings. `.env.example` lists those that a deployment sets. */

export interface SortOption {
  /** The field by which the server sorts. */
  key: string
  title: string
  /** The first tap sorts in descending order. */
  falls?: boolean
}

const env = import.meta.env

/** Returns a configured URL, or by default the origin of the app. */
const address = (configured: string | undefined) => (configured || location.origin).replace(/\/+$/, '')

/** Fields that are sorted in ascending order first: prices and sizes. All others start with the highest value. */
const RISING = ['dj', 'zj', 'mj', 'mj_build']

const sortBy = (options: Record<string, string>): SortOption[] =>
  Object.entries(options).map(([key, title]) => ({ key, title, falls: !RISING.includes(key) }))

const sortData: Partial<Record<string, SortOption[]>> = {
  housesList: sortBy({ dj: '价格', comments_count: '点评', date_kp: '开盘时间' }),
  saleList: sortBy({ zj: '总价', dj: '单价', mj: '面积' }),
  saleXiaoquList: sortBy({ clicks: '浏览量', dj: '单价' }),
  shopBrokerList: sortBy({
    clicks: '人气',
    avg_score: '评价',
    valid_sales_count: '二手房',
    valid_rents_count: '出租房',
  }),
  shopCompanyBroker: sortBy({ clicks: '人气', avg_score: '评价' }),
  shopCompanyList: sortBy({ clicks: '人气' }),
  rentList: sortBy({ created_at: '最新', zj: '租金', mj: '面积' }),
  housesNewsList: sortBy({ created_at: '时间', clicks: '热度' }),
  housesLandList: sortBy({ date_jingmai: '出让时间', date_chengjiao: '成交时间', mj_build: '建筑面积' }),
  shopAdviserList: sortBy({ clicks: '人气', avg_score: '评价' }),
}

export const setting = {
  code_version: '3.5.0',
  /** The API server; ends in "/". */
  BASE_URL: `${address(env.VITE_BASE_URL)}/`,
  /** The web site, which publishes the site settings. */
  PC_BASE_URL: address(env.VITE_PC_BASE_URL),
  /** The mobile site, on which share links are built. */
  MOBILE_BASE_URL: address(env.VITE_MOBILE_BASE_URL),
  /** The map provider's web service for the small maps of detail pages. */
  MAP_BASE_URL: address(env.VITE_MAP_BASE_URL),
  /** The URL of the large maps' tiles: GCJ-02, 256 pixels, with {z}, {x} and {y}. */
  MAP_TILE_URL: env.VITE_MAP_TILE_URL || `${location.origin}/tiles/{z}/{x}/{y}.png`,
  MOBILE_PAGE: '/m',
  /** The default version segment of API paths. */
  version: 'v1.0',
  /** The home page's title if the site has no name. */
  title: '',
  /** Shows the guide at the first start. */
  guideNumber: true,
  /** Not read: detail pages name the kinds of facilities around a home, and do not count them. */
  aroundNumber: true,
  /** Recommends listings only by the site's rule, not first those of the sharer or the shop. */
  saleRentRecommend: true,
  /** Loads the app's own pictures from the API server. */
  remoteResources: false,
  /** The initialization vector (16 characters) of the cipher for browse tasks, as on the server. */
  taskCipherIv: env.VITE_TASK_CIPHER_IV ?? '',
  /** How long a request, an upload or a download may take, in milliseconds. */
  networkTimeout: 60_000,
  /** The first and the last month of the land statistics. */
  landStatRange: '2020-12-1,2021-11-1',
  /** The sort options of the list pages, by route name. */
  sortData,
}
