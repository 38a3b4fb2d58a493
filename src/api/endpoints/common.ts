import * as base from '../base'
import type { CallOptions } from '../call-options'
import { get, getBy, post, postBy } from '../endpoint'
import type {
  EnvelopeRecord,
  HelperRecord,
  LotteryRecord,
  OpenedEnvelopeRecord,
  TopicRecord,
  WinnerRecord,
} from '../records/campaign'
import type { CoinPrizeRecord } from '../records/coins'
import type { CommentRecord, NewsRecord } from '../records/content'
import type { IndexPageRecord } from '../records/counters'
import type { FormFieldRecord } from '../records/form'
import type { HouseRecord } from '../records/house'
import type { AroundPlaceRecord, MapResultRecord } from '../records/map'
import type { OrderRecord } from '../records/order'
import type { RankRecord, SearchCountRecord, ShortLinkRecord } from '../records/search'
import type {
  MenuNodeRecord,
  PluginRecord,
  PushSpaceRecord,
  SecretNoRecord,
  ThirdServiceSwitches,
} from '../records/site'
import type { Userinfo } from '../records/user'
import type { VoteObjectRecord, VoteProjectRecord } from '../records/vote'
import { getSetting } from '../settings'
import type { Numeric, Params, Row } from '../types'

/**
 * The endpoints that expect only the search text, for example "park". All others expect the prefix "lk:" (like) before
 * it: "lk:park".
 */
const bareSearches = ['houses/list', 'admin/city/list', 'search/user', 'service/staff/search', 'admin/category/list']

/**
 * Loads suggestions for a form field, for example the communities whose title contains the typed text. `name` is the
 * typed text.
 */
function getFormComplete<Data = Row[]>({ url, query = {}, name }: { url: string; query?: Params; name?: string }) {
  const { search_key: searchedField, ...fixed } = query
  const prefix = bareSearches.includes(url) ? '' : 'lk:'
  const search = name && { [String(searchedField || 'title')]: prefix + name }
  return base.get<Data>(url, { ...fixed, ...search })
}

/**
 * Loads the items of a push space (a spot in the app that the site's editors fill), for example adverts. For several
 * ids, joined by ",", the server returns a map by id.
 */
function getPush<Data = PushSpaceRecord>(spaceUids: string, extra?: Params) {
  // Each push space has its own `group`, so that its requests do not abort those of other push spaces.
  return base.get<Data>(
    'push/resources',
    { space_uid: spaceUids, ...extra },
    { version: 'v2', group: `push ${spaceUids}` },
  )
}

/** API functions that are used in several sections of the app. */
export const common = {
  // Settings, SEO and plugins
  getSearchSeo: (routeName: string) => getSetting({ key: routeName, type: 'seo' }),
  getSwitchThirdService: () => getSetting<ThirdServiceSwitches>({ key: 'switch', type: 'fragment' }),
  getPluginListSwitch: get<PluginRecord[] | Record<string, PluginRecord>>('plugins', { version: '', keep: true }),

  // Menus, forms and verification codes
  getMenusList: get<MenuNodeRecord>('menu/gen', { keep: true }),
  getFormData: get<FormFieldRecord[] | undefined>('form/build', { version: '' }),
  getFormModelsData: <Data = Row[]>({ url, query }: { url: string; query?: Params }) => base.get<Data>(url, query),
  getFormComplete,
  sendForm: <Data = Row>(url: string, data: Params, options?: CallOptions) => base.post<Data>(url, data, options),
  getSmsCode: get('send-verify-code', { keep: true, once: true }),
  getCaptcha: get<{ captcha: { img: string; key: string } }>('captcha', { keep: true }),
  getEmailCode: getBy('email', 'send-checked-email', { version: '', once: true }),

  // Search and rankings
  getSearchTitle: get<SearchCountRecord | undefined>('search/count-with-title'),
  getRankGet: get<RankRecord | undefined>('rank/get'),
  getRankList: get<RankRecord[]>('rank/list'),

  // The data of the home page, and short links
  getIndexPageData: get<IndexPageRecord | undefined>('index/page-data'),
  /** Returns how often the user can still promote listings for free. */
  getResourceNum: get<{ num: Numeric }>('resource/num'),
  getGetShortLink: get<ShortLinkRecord | undefined>('get-short-link'),

  // Maps
  getMapIndexParams: (query: Params): Promise<MapResultRecord> => base.get('map/list', query, { replaceable: true }),
  mapAround: (query: Params, options?: CallOptions) =>
    base.get<AroundPlaceRecord[] | undefined>('map/circle', { output: 'json', scope: 2, ...query }, options),

  // Push spaces: adverts and other content chosen by the site's editors
  getPush,
  getPushInner: get<Partial<PushSpaceRecord> | undefined>('push/resources/inner', { version: 'v2' }),
  getPushInnerRev: get<HouseRecord[]>('push/resources/inner/rev'),
  postPushResourcesClick: post('push/resources/click', { keep: true, background: true }),
  postPushResourcesInnerClick: post('push/resources/inner/click', { keep: true, background: true }),

  // Orders
  postOrderCreate: post<{ order_no: string; total_amount: Numeric }>('order/create'),
  postOrderPay: post('order/pay', { binding: true }),
  getOrderGet: get<OrderRecord>('order/get'),

  // Comments, news, likes and favourites
  getCommentList: get<CommentRecord[]>('comment/list'),
  getCommentListPage: get<CommentRecord[]>('comment/list'),
  getShopCommentList: get<CommentRecord[]>('comment/list'),
  getCommentDetail: get<CommentRecord>('comment/get'),
  postCommentCreate: post('comment/create'),
  getNewsList: get<NewsRecord[]>('news/list'),
  getHousesNewsList: get<NewsRecord[]>('news/list'),
  getNewsDetail: get<NewsRecord>('news/get'),
  getNewsRelate: getBy<NewsRecord[]>('id', 'news/relate'),
  postVote: post('like/create', { keep: true, background: true }),
  postBookmark: post('bookmark/toggle', { keep: true }),

  // Votes, and landing pages of campaigns ("topics")
  getCommonVoteBoard: get<VoteObjectRecord[]>('vote/object/list'),
  getCommonVoteDetail: get<VoteObjectRecord>('vote/object/get'),
  getVoteObjectDetail: getBy<VoteProjectRecord>('id', 'vote/project/get'),
  getVoteProjectRest: getBy<{ rest?: Numeric }>('id', 'vote/project/rest'),
  postVotePick: post('vote/pick'),
  getTopicList: get<TopicRecord[]>('topic/list'),
  getTopic: get<TopicRecord>('topic/get'),
  postTopicShare: postBy('id', 'topic/share', { background: true }),

  // Lotteries
  getCommonTopicGame: get<LotteryRecord>('lottery/get'),
  getWinningList: get<WinnerRecord[] | undefined>('lottery/winning/list'),
  postGameDo: post<{ prize_id?: Numeric; prize_title?: string } | undefined>('lottery/join/do'),
  getJoinHelper: get<HelperRecord[] | undefined>('lottery/join/helper'),
  getJoinTimes: getBy<{ left_join_times?: Numeric } | undefined>('activity_id', 'lottery/join/times'),
  postJoinHelp: post<{ message?: string } | undefined>('lottery/join/help'),

  // Red envelopes: campaigns that give away money
  getCommonEnvelopeDetail: get<EnvelopeRecord>('plugin/envelope/get'),
  getEnvelopeRecords: get<OpenedEnvelopeRecord[] | undefined>('plugin/envelope/records'),
  getEnvelopeHelpers: get<HelperRecord[] | undefined>('plugin/envelope/helpers'),
  postEnvelopeOpen: post<{ envelope_amount?: Numeric } | undefined>('plugin/envelope/open'),
  postEnvelopeHelp: post('plugin/envelope/help'),
  postEnvelopePick: post('plugin/envelope/pick'),

  // Coins: a game in which users win prizes
  getPluginCoins: get<{ is_show?: Numeric } | undefined>('plugin/coins/is-show', { version: '' }),
  getCoinsWinningList: get<CoinPrizeRecord[] | undefined>('plugin/coins/winning/list'),
  postCoinsJoinList: post<CoinPrizeRecord>('plugin/coins/join/do'),

  // Phone numbers, the log of the user's calls and chats, sharing, and requests for help with finding a home
  getSecretno: get<SecretNoRecord>('secret-no/get'),
  getHousePhone: get<SecretNoRecord>('get-house-phone', { version: '' }),
  getClientActionCreate: get('client/action/create', { keep: true, once: true }),
  postShareLogCreate: post<{ page_code: string }>('share/log/create', { background: true }),
  getShareUser: getBy<Userinfo>('share_from', 'user/get'),
  getQrcode: <Code = string>({ path, ...rest }: Params & { path: string }) =>
    base.get<{ qrcode: Code }>('qrcode', { path: path.replace(/^\//, ''), ...rest }),
  getWechatShare: get('wechat/share'),
  postHelpCreate: post('houses/help/create'),
}
