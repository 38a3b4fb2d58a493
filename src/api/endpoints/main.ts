import { get, post, postBy } from '../endpoint'
import type {
  AgentCandidateRecord,
  CommunityApplyRecord,
  DemandRecord,
  EntrustBrokerRecord,
  EntrustRecord,
  FamiliarCommunityRecord,
  FinancialData,
  HelpLeadRecord,
  HouseTemplateRecord,
  ResourcePacketRecord,
  TemplateQuotaRecord,
} from '../records/broker'
import type {
  ClientActionRecord,
  ClientChartPointRecord,
  ClientCollectionRecord,
  ClientDailyReportRecord,
  ClientDemandRecord,
  ClientRecord,
  RevisitRecord,
} from '../records/client'
import type { CommentRecord, MomentRecord } from '../records/content'
import type {
  ChannelMemberRecord,
  ClientReportRecord,
  CommissionApplicationRecord,
  CommissionBalanceRecord,
  CommissionLogRecord,
  DistributionRecord,
  DistributionStatRecord,
  MemberApplicationRecord,
  TeamConfigRecord,
  TeamNodeRecord,
} from '../records/distribution'
import type { HouseRecord } from '../records/house'
import type {
  ActivityEnrollRecord,
  AppointmentRecord,
  FollowRecord,
  GroupbuyEnrollRecord,
  HouseSubscriptionRecord,
  RedPacketEnrollRecord,
  SpecialEnrollRecord,
} from '../records/lead'
import type { ListingRecord, ManagedListingRecord, PublishFeeRecord, ResourceFeeDayRecord } from '../records/listing'
import type {
  ClientStatRecord,
  ExtractApplicationRecord,
  MemberDashboardRecord,
  NoticeRecord,
  RenewalPlanRecord,
  RoleResourceConfigRecord,
  UnreadRecord,
  UpgradeRecord,
  UsercertConfig,
  UsercertRow,
} from '../records/member'
import type { OrderRecord } from '../records/order'
import type {
  BookmarkRecord,
  GroupbuyEnrolRecord,
  MyAppointmentRecord,
  MyCommentRecord,
  MyCouponRecord,
  MyVoteRecord,
  PrizeRecord,
  RedPacketEnrolRecord,
  TourEnrolRecord,
} from '../records/own'
import type { ShopRecord } from '../records/person'
import type { PointLogRecord } from '../records/points'
import type { ShareDayRecord, ShareRankRecord, SheetViewsRecord } from '../records/reach'
import type { CompanyNewsRecord, SubjectRecord } from '../records/shop'
import type { VersionRecord } from '../records/site'
import type { ColumnArticleRecord, ColumnRecord, HouseCollectionRecord } from '../records/subscription'
import type {
  AgencyBrokerRecord,
  AgencyRecord,
  AgentApplicationRecord,
  PlacementRecord,
  ServedHouseRecord,
} from '../records/team'

/** API functions for the member centre, and for the back office of brokers, agencies and sales advisers. */
export const main = {
  // The user's own resale and rental listings
  getMainSaleList: get<ManagedListingRecord[]>('admin/sale/list'),
  getMainSaleListParams: get<ManagedListingRecord[]>('admin/sale/list'),
  postMainSaleListValid: post('admin/sale/valid'),
  updateSaleListDeal: post('admin/sale/deal'),
  postMainSaleListRefresh: post('admin/sale/refresh'),
  postMainSaleListTop: post('admin/sale/top'),
  delMainSaleList: postBy('id', 'admin/sale/delete'),
  getMainRentList: get<ManagedListingRecord[]>('admin/rent/list'),
  getMainRentListParams: get<ManagedListingRecord[]>('admin/rent/list'),
  postMainRentListValid: post('admin/rent/valid'),
  updateRentListDeal: post('admin/rent/deal'),
  postMainRentListRefresh: post('admin/rent/refresh'),
  postMainRentListTop: post('admin/rent/top'),
  delMainRentList: postBy('id', 'admin/rent/delete'),
  getMainPublicSale: get<ManagedListingRecord[]>('admin/sale/list-public'),
  getMainPublicRent: get<ManagedListingRecord[]>('admin/rent/list-public'),
  getResourceFeeDay: get<ResourceFeeDayRecord[]>('resource-fee-day/list'),
  /**
   * Fetches the price for publishing a listing. The user can continue to use the app while this POST is in flight,
   * because it changes no data on the server.
   */
  postFeePublishGet: post<PublishFeeRecord>('admin/fee/publish/get', { background: true, once: false }),

  // Text templates for listings
  getMainTemplateList: get<HouseTemplateRecord[]>('admin/house-template/list'),
  getMainTemplateListParams: get<HouseTemplateRecord[]>('admin/house-template/list'),
  getAdminHouseTemplateCount: get<TemplateQuotaRecord[] | undefined>('admin/house-template/count'),
  postMainTemplateListCreate: post('admin/house-template/create'),
  delMainTemplateList: postBy('id', 'admin/house-template/delete'),
  checkMainTemplateList: post('admin/house-template/check'),

  // Requests by people who want to buy or rent a home, and the brokers' notes about them
  getMainDemandSale: get<DemandRecord[]>('admin/sale/demand/list'),
  delMainDemandSale: postBy('id', 'admin/sale/demand/delete'),
  getMainDemandBrokersale: get<DemandRecord[]>('admin/sale/demand/list-public'),
  getMainFollowBrokersale: get<FollowRecord[]>('admin/sale/demand/follow/list'),
  delMainFollowBrokersale: postBy('id', 'admin/sale/demand/follow/delete'),
  getMainDemandRent: get<DemandRecord[]>('admin/rent/demand/list'),
  delMainDemandRent: postBy('id', 'admin/rent/demand/delete'),
  getMainDemandBrokerrent: get<DemandRecord[]>('admin/rent/demand/list-public'),
  getMainFollowBrokerrent: get<FollowRecord[]>('admin/rent/demand/follow/list'),
  delMainFollowBrokerrent: postBy('id', 'admin/rent/demand/follow/delete'),
  getMainDemandHouses: get<HelpLeadRecord[]>('admin/houses/help/list'),

  // Homes that owners want a broker to sell or let for them
  getMainEntrustSale: get<EntrustRecord[]>('admin/sale/entrust/list'),
  delMainEntrustSale: postBy('id', 'admin/sale/entrust/delete'),
  acceptSaleEntrust: postBy('id', 'admin/sale/entrust/accept'),
  cancelSaleEntrust: postBy('id', 'admin/sale/entrust/cancel'),
  getMainBrokerSale: get<EntrustBrokerRecord[]>('admin/sale/entrust/arc/list'),
  delMainBrokerSale: postBy('id', 'admin/sale/entrust/arc/delete'),
  getMainBrokersSale: get<AgentCandidateRecord[]>('admin/sale/entrust/arc/list-agent'),
  createSaleEntrustAll: post('admin/sale/entrust/arc/create'),
  getMainEntrustRent: get<EntrustRecord[]>('admin/rent/entrust/list'),
  delMainEntrustRent: postBy('id', 'admin/rent/entrust/delete'),
  acceptRentEntrust: postBy('id', 'admin/rent/entrust/accept'),
  cancelRentEntrust: postBy('id', 'admin/rent/entrust/cancel'),
  getMainBrokerRent: get<EntrustBrokerRecord[]>('admin/rent/entrust/arc/list'),
  delMainBrokerRent: postBy('id', 'admin/rent/entrust/arc/delete'),
  getMainBrokersRent: get<AgentCandidateRecord[]>('admin/rent/entrust/arc/list-agent'),
  createRentEntrustAll: post('admin/rent/entrust/arc/create'),

  // Appointments to view a home, and the notes about them
  getMainAppointmentHouses: get<AppointmentRecord[]>('admin/houses/appointment/list'),
  getMainFollowHouses: get<FollowRecord[]>('admin/houses/appointment/follow/list'),
  delMainFollowHouses: postBy('id', 'admin/houses/appointment/follow/delete'),
  getMainAppointmentRent: get<AppointmentRecord[]>('admin/rent/appointment/list'),
  getMainFollowRent: get<FollowRecord[]>('admin/rent/appointment/follow/list'),
  delMainFollowRent: postBy('id', 'admin/rent/appointment/follow/delete'),
  getMainAppointmentSale: get<AppointmentRecord[]>('admin/sale/appointment/list'),
  getMainFollowSale: get<FollowRecord[]>('admin/sale/appointment/follow/list'),
  delMainFollowSale: postBy('id', 'admin/sale/appointment/follow/delete'),

  // The user's own orders, favourites, comments, bookings and prizes
  getMainOrderList: get<OrderRecord[]>('order/list'),
  getMainApplyCollect: get<BookmarkRecord[]>('admin/bookmark/list'),
  getMainApplyCollectParams: get<(HouseRecord & ListingRecord)[]>('admin/bookmark/list'),
  getMainApplyComment: get<MyCommentRecord[]>('comment/list/self'),
  getMainApplyAppointment: get<MyAppointmentRecord[]>('admin/appointment/list'),
  getMainApplyRed: get<RedPacketEnrolRecord[]>('admin/red-packet/enroll/list-self'),
  getMainApplyGroupbuy: get<GroupbuyEnrolRecord[]>('admin/houses/groupbuy/enroll/list-self'),
  getMainApplyGroup: get<TourEnrolRecord[]>('admin/condo-tour/enroll/list-self'),
  getMainApplyCoupon: get<MyCouponRecord[]>('admin/choose-room/coupon/enroll/list-self'),
  getMainApplyVote: get<MyVoteRecord[]>('admin/vote/object/self'),
  getMainApplyLottery: get<PrizeRecord[]>('lottery/winning/list'),
  getMainIntegralList: get<PointLogRecord[]>('user/point'),

  // Dashboard, account upgrades and certifications
  getAdminIndex: get<MemberDashboardRecord>('admin/main/index', { version: '' }),
  getDashboardNoticeNum: get<UnreadRecord[]>('message/num', { keep: true }),
  getMainQuotaList: get<FinancialData>('admin/main/financial'),
  getMainUpdatePlans: get<{ account_updates?: RenewalPlanRecord[] }[]>('user/update/plans'),
  getBasicUpdateList: get<UpgradeRecord | undefined>('user/update/application'),
  getRolereSourceConfigs: get<RoleResourceConfigRecord[]>('user/update/role-resource-configs'),
  getMainComboList: get<ResourcePacketRecord[]>('admin/resource/package/list'),
  getMemberComboListParams: get<unknown[]>('admin/resource/package/list'),
  getBasicUsercertList: get<UsercertConfig[]>('user/cert/configs', { version: '' }),
  postUsercertData: post<UsercertRow[]>('user/cert/data', { version: '', background: true, once: false }),
  postCloseCancel: post('user/close-cancel'),
  getVersion: get<VersionRecord>('check/app-version', { version: '', keep: true }),

  // Wallet and messages
  postMainWalletApply: post('admin/balance/extract/apply', { version: '' }),
  getMainWalletList: get<ExtractApplicationRecord[]>('admin/balance/extract/applications', { version: '' }),
  postMainWalletList: postBy('id', 'admin/balance/extract/cancel', { version: '' }),
  getMainNotice: get<NoticeRecord[]>('message/self'),
  readMainNoticeList: post('message/mark-read'),

  // Agencies and their brokers
  getMainMycompanyList: get<AgencyRecord[]>('agent/agencies'),
  postAgentApply: postBy('agency_id', 'agent/apply'),
  getMainMyagentList: get<AgencyBrokerRecord[]>('admin/agent/agents'),
  delMainMyagentList: postBy('agent_id', 'admin/agent/remove'),
  getMainMyagentCheck: get<AgentApplicationRecord[]>('admin/agent/applications'),
  postAgentReject: postBy('id', 'admin/agent/reject'),
  postAgentThrough: postBy('id', 'admin/agent/through'),
  getMainCompanynewsList: get<CompanyNewsRecord[]>('admin/news-company/list'),
  delMainCompanynewsList: postBy('id', 'admin/news-company/delete'),
  checkMainCompanynewsList: post('admin/news-company/check'),
  getMainCommunity: get<FamiliarCommunityRecord[]>('agent/community'),

  // Reviews of the user's shop (their public page), and the user's moments (short posts)
  getMainCommentList: get<CommentRecord[]>('admin/comment/list'),
  delMainCommentList: postBy('id', 'comment/delete'),
  checkMainCommentHouse: post('admin/comment/check'),
  getMainAdviserList: get<MomentRecord[]>('admin/moment/list'),
  delMainAdviserList: postBy('id', 'admin/moment/delete'),
  checkMemberMomentList: post('admin/moment/check', { version: '' }),

  // Sales advisers, and the new-home projects that they sell
  getAdminHousesListParams: get<HouseRecord[]>('admin/houses/list', { version: '' }),
  getAdviserHouseParams: get<HouseRecord[]>('adviser/house'),
  getMainAdviserHousein: get<ServedHouseRecord[]>('adviser/house'),
  getMainAdviserHouse: get<PlacementRecord[]>('adviser/house/applications'),
  postAdviserHouseApply: post('adviser/house/apply'),
  getMainAdvisersList: get<ShopRecord[]>('adviser/list/myhouses'),
  getMainInvitationsList: get<PlacementRecord[]>('adviser/invitation/list'),
  postMainInvitationThrough: postBy('id', 'adviser/invitation/through'),
  getMainAdvisersApply: get<PlacementRecord[]>('admin/adviser/applications/myhouses'),
  postMainAdviserThrough: post('admin/adviser/through'),
  postMainAdviserReject: postBy('id', 'admin/adviser/reject'),
  postMainAdviserRemove: post('admin/adviser/remove'),

  // Users who have enrolled in the campaigns of new-home projects
  getMainRedEnroll: get<RedPacketEnrollRecord[]>('admin/red-packet/enroll/list'),
  getMainGroupbuyEnroll: get<GroupbuyEnrollRecord[]>('admin/houses/groupbuy/enroll/list'),
  getMainActivityList: get<ActivityEnrollRecord[]>('admin/houses/activity/enroll/list'),
  getMainSpecialList: get<SpecialEnrollRecord[]>('admin/houses/special/enroll/list'),
  getMainIntentionList: get<HouseSubscriptionRecord[]>('admin/houses/intention/list'),

  // The clients of brokers and sales advisers
  getMainCrmList: get<ClientCollectionRecord[]>('admin/client/list', { version: 'v2' }),
  getMainCrmDetail: get<ClientRecord>('admin/client/get'),
  getMainCrmReport: get<ClientDailyReportRecord[] | undefined>('admin/stat/client/dispatch'),
  getCrmActionsList: get<ClientActionRecord[]>('admin/client/intention/actions'),
  getMainCrmActions: get<ClientActionRecord[]>('admin/client/intention/actions'),
  getCrmRevisitList: get<RevisitRecord[]>('admin/client/revisit/list'),
  getCrmClientListOpen: get<ClientRecord[] | undefined>('admin/client/open'),
  getCrmClientListOpenList: get<ClientRecord[]>('admin/client/open'),
  getCrmClientListDemandGet: get<ClientDemandRecord | undefined>('admin/client/demand/get', { version: 'v2' }),
  getCrmClientUserChart: get<ClientChartPointRecord[]>('admin/client/stat-chart'),
  getCrmListUserStat: get<ClientStatRecord>('admin/client/stat'),
  getCrmListStat: get<ClientStatRecord>('admin/client/stat'),
  delCrmClientList: postBy('id', 'admin/client/delete'),

  // Distribution: brokers sell new homes for a commission
  getMainClientList: get<ClientReportRecord[]>('admin/distribution/client/list-self'),
  checkMainClientList: post('admin/distribution/client/check'),
  checkMainLookList: post('admin/distribution/client/look-check'),
  getMainClientDeal: get<CommissionLogRecord[]>('admin/distribution/commission/log/list-self'),
  getMainCommissionList: get<CommissionApplicationRecord[]>('admin/distribution/commission/application/list-channel'),
  checkMainCommissionList: post('admin/distribution/commission/application/update/status'),
  getMainCommissionWithdrawal: get<CommissionBalanceRecord[]>('admin/distribution/commission/list'),
  getMainDistributionStat: get<DistributionStatRecord>('admin/distribution/stat'),
  checkMainDistributionlogList: post('admin/distribution/commission/log/check'),
  getMainTeamList: get<TeamNodeRecord[]>('admin/distribution/team/list'),
  delMainTeamList: postBy('id', 'admin/distribution/team/member/delete'),
  getMainTeamListConfig: get<TeamConfigRecord[]>('admin/distribution/team/config/get'),
  getMainChanteamList: get<ChannelMemberRecord[]>('admin/distribution/channel-member/list'),
  getMainChanteamChecklist: get<MemberApplicationRecord[]>('admin/distribution/member/application/list'),
  getMainChannelList: get<MemberApplicationRecord[]>('admin/distribution/member/application/list'),
  getMainClientListchannel: get<ClientReportRecord[]>('admin/distribution/client/list-channel'),
  getMainCommissionlogList: get<CommissionLogRecord[]>('admin/distribution/commission/log/list-channel'),
  getMainClientUpdateClient: get<ClientReportRecord[]>('admin/distribution/client/list'),
  getMainDealList: get<CommissionLogRecord[]>('admin/distribution/commission/log/list'),
  getMainMerchantList: get<DistributionRecord[]>('admin/distribution/list-channel'),
  checkMainChannelList: post('admin/distribution/member/application/check'),

  // Recommendation sheets (listings that a broker has selected for clients), and share statistics
  getMainSubjectList: get<SubjectRecord[]>('admin/subject-page/list'),
  delMainSubjectList: postBy('id', 'admin/subject-page/delete'),
  checkMarketSubjectList: post('admin/subject-page/check'),
  getSubjectStatDay: get<SheetViewsRecord[]>('admin/stat/subject-page/view/day'),
  getDashboardStatList: get<ShareDayRecord[]>('admin/share/stat/list'),
  getDashboardStatRank: get<ShareRankRecord[]>('admin/share/stat/rank'),

  // Communities, photos and floor plans that brokers suggest to the site
  getMainXiaoqu: get<CommunityApplyRecord[]>('admin/apply/list', { version: '' }),
  delCommunityXiaoquList: postBy('id', 'admin/apply/delete', { version: '' }),

  // Article columns that users can subscribe to, and collections of new-home projects
  getMainSubscribeCate: get<ColumnRecord[]>('subscribe/cate/list'),
  getMainSubscribeCateParams: get<ColumnRecord[]>('subscribe/cate/list'),
  getSubscribeCateList: get<ColumnRecord>('subscribe/cate/get'),
  getMySubList: get<ColumnRecord[]>('subscribe/cate/my-subscription'),
  getSubscribeArticleList: get<ColumnArticleRecord[]>('subscribe/article/list'),
  getMainSubscribeDetail: get<ColumnArticleRecord>('subscribe/article/get'),
  getMainSubscribeBuild: get<HouseCollectionRecord>('build-collect/get'),
  getBuildCollectBuildList: get<HouseRecord[]>('build-collect/build-list'),

  // Tasks that earn points, and links to the WeChat mini program
  getTaskEnd: get('task/end', { version: '', keep: true, once: true }),
  postMinappUrlScheme: post('minapp/url-scheme', { version: '', background: true }),
}
