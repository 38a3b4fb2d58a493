import type { RouteName } from '@/runtime'
import { routeTable } from './routes'

interface AliasRoute {
  name: string
  path: string
  aliasPath?: string
}

const lacking: RouteName[] = [
  'housesPrices',
  'housesLandRank',
  'housesLandChart',
  'housesCertificateChart',
  'housesCertificateRank',
  'houseLotteryDetail',
  'houseMaterials',
  'houseMaterialDetail',
  'houseMaterialCategory',
  'housesAdvisers',
  'housesPanoDetail',
  'commonAgreementSelf',
  'commonSearch',
  'imMore',
  'mainUserinfoSignin',
  'mainSaleSimple',
  'mainSaleAdd',
  'mainRentSimple',
  'mainRentAdd',
  'mainApplyCoupon',
  'mainCommentHouse',
  'mainChanteamList',
  'mainChanteamChecklist',
  'mainChannelList',
  'mainMerchantList',
  'mainMerchantShow',
  'mainChanteamNocheckshow',
  'mainChanteamShow',
  'mainCommissionlogList',
  'mainClientListchannel',
  'mainDealList',
  'mainAssistant',
  'mainCrmActions',
  'mainCrmReport',
  'mainCrmStat',
  'mainIntentionList',
  'mainSpecialList',
  'mainSubjectList',
  'mainSubjectShow',
  'mainSubjectStat',
  'mainActivityList',
  'mainShareList',
  'mainSubscribeCate',
  'mainSubscribeList',
  'mainSubscribeBuild',
  'mainSubscribeDetail',
  'housesVideoList',
  'housesVideoDetail',
  'rentShangyeXzllist',
  'rentShangyeSplist',
  'rentShangyeTdlist',
  'rentShangyeSyzrlist',
  'rentShangyeTdzrlist',
  'rentShangyePark',
  'rentShangyeParkzr',
  'rentShangyePlant',
  'rentShangyeStore',
  'saleSubjectlist',
  'saleShangyeXzllist',
  'saleShangyeSplist',
  'saleShangyeTdlist',
  'saleShangyePark',
  'saleShangyePlant',
  'saleShangyeStore',
  'shopSalescenterDetail',
  'saleXiaoquAdvider',
  'pluginApply',
  'pluginCoinsWinningLog',
  'posterList',
  'aspectList',
  'aspectQuanDeail',
]

const otherPaths: Partial<Record<string, string>> = {
  commonRankingHouse: '/com/ranking/house',
  housesMapIndex: '/house/map',
  rentMapIndex: '/rent/map',
  saleMapIndex: '/sale/map',
}

/** The pages under the paths that chat cards and community links name them by. The router never sees this list. */
const aliasRouteList: AliasRoute[] = [
  ...Object.entries(routeTable)
    .filter(([name]) => !lacking.includes(name as RouteName))
    .map(([name, { path, aliasPath }]) => ({ name, path: otherPaths[name] ?? path, aliasPath })),
  { name: 'housesAdviserDetail', path: '/house/adviser/detail' },
  { name: 'rentShangyeList', path: '/rent/shangye/list' },
]

/** The path of the first route with that name, path or alias. */
export function returnAliasRouter(text: string, routes = aliasRouteList): string | undefined {
  return routes.find(({ name, path, aliasPath }) => [name, path, aliasPath].includes(text))?.path
}
