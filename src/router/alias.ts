import type { RouteName } from '@/runtime'
import { routeTable } from './routes'

interface AliasRoute {
  name: string
  path: string
  aliasPath?: string
}

/**
 * The route names for which the function `returnAliasRouter` can return a path. The app uses these paths for the links
 * in chat cards. A chat card is a chat message that shows, for example, a listing, and links to its page.
 */
// oxfmt-ignore
const named: RouteName[] = [
  'indexIndex', 'webviewWebview', 'issueIndex', 'guideGuide', 'menusIndex', 'shortLink',
  'housesList', 'housesDetail', 'housesMoredetail', 'housesNews', 'housesNewdetail', 'housesHousesAsk', 'housesBuild',
  'housesGuide', 'housesAdviser', 'housesPhotoDetail', 'housesPhotoList', 'housesCommentList', 'housesCommentDetail',
  'housesCommentForm', 'housesDoorList', 'housesDoorDetail', 'housesCalculateCalculate', 'housesPricePrice',
  'housesSpecialList', 'housesSpecialDetail', 'housesMapIndex', 'housesMapHouse', 'housesGroupList',
  'housesGroupDetail', 'housesGroupbuyList', 'housesGroupbuyDetail', 'housesLandList', 'housesLandDetail',
  'housesLandTheland', 'housesCertificateList', 'housesCertificateDetail', 'housesDistributionList',
  'housesDistributionDetail', 'housesOnlineList', 'housesOnlineShow', 'housesOnlineLive', 'housesOnlineDetail',
  'housesOnlineAdmins', 'housesRoom', 'housesRoomDetail', 'housesDoorConsult', 'housesRedpacket',
  'housesRedpacketDetail',
  'housesAskList', 'housesAskDetail', 'housesAskAsk', 'housesAskAnswer',
  'commonAboutAbout', 'commonDownloadDownload', 'commonContactContact', 'commonAgreementAgreement',
  'commonServiceOnline', 'commonError404', 'commonVoteList', 'commonVoteDetail', 'commonVoteBoard', 'commonVoteShow',
  'commonRankingHouse', 'commonRankingBroker', 'commonRankingAsk', 'commonRankingNews', 'commonRankingCompany',
  'commonRankingCommunity', 'commonTopicGame', 'commonTopicDetail', 'commonIntelligent', 'commonFindhouse',
  'commonEnvelopeDetail',
  'imList', 'imDetail',
  'mainIndex', 'mainUpdateList', 'mainUpdateShow', 'mainVip', 'mainUpdatePlans', 'mainNoticeNotice', 'mainWalletWallet',
  'mainWalletPay', 'mainWalletApply', 'mainWalletList', 'mainDemandRent', 'mainDemandBrokerrent', 'mainDemandSale',
  'mainDemandBrokersale', 'mainDemandHouses', 'mainDemandShow', 'mainEntrustRent', 'mainEntrustSale', 'mainEntrustShow',
  'mainBrokerRent', 'mainBrokerSale', 'mainBrokersRent', 'mainBrokersSale', 'mainUserinfoUserinfo', 'mainUserinfoSet',
  'mainUserinfoShow', 'mainUserinfoEmail', 'mainSaleShow', 'mainSaleList', 'mainRentShow', 'mainRentList',
  'mainImtipsList', 'mainImtipsEdit', 'mainApplyRed', 'mainApplyGroup', 'mainApplyGroupbuy', 'mainApplyAppointment',
  'mainApplyCollect', 'mainApplyComment', 'mainApplyVote', 'mainApplyVoteshow', 'mainApplyLottery',
  'mainRefreshReserve', 'mainRefreshZhineng', 'mainTopPay', 'mainAdviserHousein', 'mainAdviserHouse', 'mainAdviserList',
  'mainAdviserShow', 'mainAskAsk', 'mainAskAnswer', 'mainLoginLogin', 'mainLoginLogintel', 'mainLoginLoginpwd',
  'mainRegister', 'mainRegisterForget', 'mainPasswordChange', 'mainPayPay', 'mainOrderList', 'mainMycompanyList',
  'mainMyagentList', 'mainMyagentCheck', 'mainCommentList', 'mainAppointmentList', 'mainAppointmentShow',
  'mainFollowList', 'mainFollowShow', 'mainRedEnroll', 'mainGroupbuyEnroll', 'mainClientList', 'mainClientNocheckshow',
  'mainClientLookshow', 'mainClientDeal', 'mainCommissionList', 'mainCommissioncheckCommission',
  'mainClientUpdateClient', 'mainClientShow', 'mainCommissionWithdrawal', 'mainCommissionShow',
  'mainDistributionlogList', 'mainBind', 'mainAdvisersList', 'mainAdvisersApply', 'mainAdvisersShow',
  'mainInvitationsList', 'mainUserClose', 'mainCompanynewsList', 'mainCompanynewsShow', 'mainPublicSale',
  'mainPublicRent', 'mainCrmList', 'mainCrmDetail', 'mainCrmShow', 'mainUserinfoUsercertShow', 'mainUserinfoPhone',
  'mainUserinfoBindphone', 'mainCrmRevisitshow', 'mainOnlineList', 'mainBuildList', 'mainRoomList', 'mainApplyRoom',
  'mainTitleredList', 'mainRecommendList', 'mainPublishResfee', 'mainTemplateList', 'mainTemplateShow', 'mainTop',
  'mainComboList', 'mainCommunity', 'mainIntegralList', 'mainXiaoqu', 'mainXiaoquShow', 'mainXiaoquPhotosshow',
  'mainTeamList', 'mainTeamShow', 'mainQuotaList',
  'housesNewsList', 'housesNewsDetail', 'housesNewsPaper', 'housesGuideList', 'housesGuideDetail',
  'rentList', 'rentDetail', 'rentMapIndex',
  'saleList', 'saleDetail', 'saleSchoolList', 'saleSchoolDetail', 'saleMapIndex', 'saleMapSchool', 'saleSubject',
  'shopBrokerList', 'shopBrokerDetail', 'shopBrokerAsk', 'shopCommentForm', 'shopCommentList', 'shopCompanyList',
  'shopCompanyDetail', 'shopNewsList', 'shopNewsDetail', 'shopAdviserList', 'shopAdviserDetail', 'shopAdviserAsk',
  'shopVip',
  'saleXiaoquList', 'saleXiaoquDetail', 'saleXiaoquAsk', 'saleXiaoquComment',
]

/**
 * The paths that the function `returnAliasRouter` returns for these four pages. They come from an older list of routes,
 * and the app cannot open them: the valid paths are in `routeTable`. This does no harm, because the app only calls the
 * function for other pages.
 */
const otherPaths: Partial<Record<string, string>> = {
  commonRankingHouse: '/com/ranking/house',
  housesMapIndex: '/house/map',
  rentMapIndex: '/rent/map',
  saleMapIndex: '/sale/map',
}

/**
 * The pages to which a chat card can link. This list is only used to create such links: the app opens pages with
 * `routeTable`.
 */
const aliasRouteList: AliasRoute[] = [
  ...named.map((name) => ({ ...routeTable[name], name, path: otherPaths[name] ?? routeTable[name].path })),
  // The app does not have these two pages. They are only here because they come from an older list of routes, and
  // `returnAliasRouter` still returns their paths. This does no harm, because the app never asks for them.
  { name: 'housesAdviserDetail', path: '/house/adviser/detail' },
  { name: 'rentShangyeList', path: '/rent/shangye/list' },
]

/**
 * Returns the path of a page, such as "/sale/detail", for the link in a chat card. `text` is the page's route name,
 * path or alias.
 */
export function returnAliasRouter(text: string, routes = aliasRouteList): string | undefined {
  return routes.find(({ name, path, aliasPath }) => [name, path, aliasPath].includes(text))?.path
}
