/**
 * Finds the paths for the links in chat cards. A chat card is a message about a listing, a new-home project or a
 * community, with a link to its page.
 */
import type { RouteName } from '@/runtime'
import { routeTable } from './routes'

interface AliasRoute {
  name: string
  path: string
  aliasPath?: string
}

// oxfmt-ignore
const pagesWithoutChatCards: RouteName[] = [
  'housesPrices', 'housesLandRank', 'housesLandChart', 'housesCertificateChart', 'housesCertificateRank',
  'houseLotteryDetail', 'houseMaterials', 'houseMaterialDetail', 'houseMaterialCategory', 'housesAdvisers',
  'housesPanoDetail', 'commonAgreementSelf', 'commonSearch', 'imMore', 'mainUserinfoSignin', 'mainSaleSimple',
  'mainSaleAdd', 'mainRentSimple', 'mainRentAdd', 'mainApplyCoupon', 'mainCommentHouse', 'mainChanteamList',
  'mainChanteamChecklist', 'mainChannelList', 'mainMerchantList', 'mainMerchantShow', 'mainChanteamNocheckshow',
  'mainChanteamShow', 'mainCommissionlogList', 'mainClientListchannel', 'mainDealList', 'mainAssistant',
  'mainCrmActions', 'mainCrmReport', 'mainCrmStat', 'mainIntentionList', 'mainSpecialList', 'mainSubjectList',
  'mainSubjectShow', 'mainSubjectStat', 'mainActivityList', 'mainShareList', 'mainSubscribeCate', 'mainSubscribeList',
  'mainSubscribeBuild', 'mainSubscribeDetail', 'housesVideoList', 'housesVideoDetail', 'rentShangyeXzllist',
  'rentShangyeSplist', 'rentShangyeTdlist', 'rentShangyeSyzrlist', 'rentShangyeTdzrlist', 'rentShangyePark',
  'rentShangyeParkzr', 'rentShangyePlant', 'rentShangyeStore', 'saleSubjectlist', 'saleShangyeXzllist',
  'saleShangyeSplist', 'saleShangyeTdlist', 'saleShangyePark', 'saleShangyePlant', 'saleShangyeStore',
  'shopSalescenterDetail', 'saleXiaoquAdvider', 'pluginApply', 'pluginCoinsWinningLog', 'posterList', 'aspectList',
  'aspectQuanDeail',
]

const formerPaths: Record<string, Omit<AliasRoute, 'name'>> = {
  commonRankingHouse: { path: '/com/ranking/house' },
  housesMapIndex: { path: '/house/map' },
  rentMapIndex: { path: '/rent/map' },
  saleMapIndex: { path: '/sale/map' },
  housesAdviserDetail: { path: '/house/adviser/detail' },
  rentShangyeList: { path: '/rent/shangye/list' },
}

const aliasRouteList: AliasRoute[] = Object.entries({ ...routeTable, ...formerPaths })
  .filter(([name]) => !pagesWithoutChatCards.includes(name as RouteName))
  .map(([name, { path, aliasPath }]) => ({ name, path, aliasPath }))

/** Returns the path of a page. `text` is the page's route name, its path, or its alias, such as "/login". */
export function returnAliasRouter(text: string, routes = aliasRouteList): string | undefined {
  return routes.find(({ name, path, aliasPath }) => [name, path, aliasPath].includes(text))?.path
}
