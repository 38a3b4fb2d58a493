import * as base from '../base'
import { get, getBy, post } from '../endpoint'
import type { AlbumItemRecord } from '../records/album'
import type { EnvelopeRecord } from '../records/campaign'
import type { PeerTrackRecord } from '../records/chat'
import type { CommentSummaryRecord, MomentCounts, MomentRecord, NewsRecord, QuestionRecord } from '../records/content'
import type { PriceCountRecord } from '../records/counters'
import type { DistributionRecord } from '../records/distribution'
import type { ActivityFeedRecord, PanoRecord } from '../records/feed'
import type { HouseEnrollRecord, HouseOfferLists, HouseRecord, HouseTypeRecord } from '../records/house'
import type { HouseLotteryRecord } from '../records/house-lottery'
import type { HouseNewsRecord, PriceHistoryRecord } from '../records/house-news'
import type {
  HouseMaterialRecord,
  LandMonthFigures,
  LandMonthRecord,
  LandParcelRecord,
  LandTotalsRecord,
  MonthPriceRecord,
  PresaleFigures,
  PresaleMonthRecord,
  RegionPriceRecord,
} from '../records/market'
import type { CondoTourRecord, GroupbuyRecord, RedPacketRecord, SpecialRoomRecord } from '../records/offer'
import type { AroundRecord, Counts, Tally } from '../records/parts'
import type { PersonRecord, ShopRecord } from '../records/person'
import type { BuildRecord, BuildUnitRecord, RoomRecord, RoomTableRecord } from '../records/room'
import type {
  ChooseRoomRecord,
  CouponEnrolRecord,
  HallBuildRecord,
  HallTabRecord,
  OnlineRoomRecord,
  SelectionVisitRecord,
} from '../records/selection'
import type { Id } from '../types'

/** API functions for new-home projects, and for articles and buying guides. */
export const houses = {
  // New-home projects
  getHousesList: get<HouseRecord[]>('houses/list'),
  getHousesListParams: get<HouseRecord[]>('houses/list'),
  getHousesDetail: get<HouseRecord>('houses/get'),
  getHousesDetailParams: get<HouseRecord>('houses/get'),
  getHousesEnrolls: get<HouseEnrollRecord[]>('houses/enrolls'),
  getHousesActivity: getBy<HouseOfferLists | undefined>('id', 'houses/activity'),
  getHousesPriceList: getBy<PriceHistoryRecord[]>('house_id', 'houses/price/list'),
  getHousesComment: get<CommentSummaryRecord>('houses/comment'),
  getHousesAround: getBy<AroundRecord[]>('id', 'houses/around'),
  getHousesCommunityListmap: get<RegionPriceRecord[]>('map/list'),
  postHousesIntentionQuickly: post('houses/intention/create/quickly'),
  postHousesAppointmentQuickly: post('appointment/create/quickly'),
  getClientIntentionView: get<SelectionVisitRecord[] | undefined>('client/intention/view'),
  getClientIntentionViewList: get<PeerTrackRecord[]>('client/intention/view'),

  // Advisers who help the buyers of new homes
  getHousesAdvisers: get<ShopRecord[]>('adviser/list/house'),
  getHousesAdviserParams: get<ShopRecord[]>('adviser/list/house'),
  getHousesAdviser: get<MomentRecord[]>('adviser/trend/list-by-house'),
  getHousesAdviserTrendParams: get<MomentRecord[]>('adviser/trend/list-by-house'),
  getHousesAdviserTag: get<MomentCounts>('adviser/trend/stat-by-house'),

  // Floor plans
  getHousesDoorList: get<HouseTypeRecord[]>('houses/type/list'),
  getHousesDoorListParams: get<HouseTypeRecord[]>('houses/type/list'),
  getHousesDoorDetail: get<HouseTypeRecord>('houses/type/get'),
  getHousesDoorCount: get<Tally[]>('houses/type/count'),
  getHousesChooseroomImg: getBy<HouseTypeRecord>('id', 'houses/type/get'),

  // News about new-home projects, and permits to sell homes before they are built
  getHousesNews: get<HouseNewsRecord[]>('houses/new/list'),
  getHousesNewsParams: get<HouseNewsRecord[]>('houses/new/list'),
  getHousesNewsCount: get<{ tag?: Tally[] }>('houses/new/count'),
  getHousesNewdetail: get<HouseNewsRecord>('houses/new/get'),
  getHousesNewPresaleStatYear: get<PresaleFigures>('houses/new/presale/stat-year'),
  getHousesNewPresaleStatMonth: get<PresaleFigures>('houses/new/presale/stat-month'),
  getHousesNewPresaleChartMonth: get<PresaleMonthRecord[]>('houses/new/presale/chart-month'),
  getHousesNewPresaleRankMonth: get<HouseNewsRecord[]>('houses/new/presale/rank-month'),
  getHousesNewsPaper: get<NewsRecord[] | undefined>('news/push'),

  // Articles, guides and activities
  getHousesGuideList: get<NewsRecord[]>('guide/list'),
  getHousesGuideDetail: get<NewsRecord>('guide/get'),
  getHousesGuideRelate: get<NewsRecord[]>('guide/relate'),
  getAspectActivity: get<ActivityFeedRecord[]>('activity/index'),

  // Questions and answers
  getHousesAskList: get<QuestionRecord[]>('question/list'),
  getHousesAskDetail: get<QuestionRecord>('question/get'),
  postHousesAskBest: post('question/set-best-answer'),

  // Photos, videos and panoramas
  getHousesPhotoCount: getBy<Tally[]>('house_id', 'houses/photo/count'),
  getHousesPhotoListParams: get<AlbumItemRecord[]>('houses/photo/list'),
  getHousesVideoListParams: get<AlbumItemRecord[]>('houses/video/list'),
  getHousesPanoListParams: get<AlbumItemRecord[]>('houses/pano/list'),
  getHousesPanoList: get<PanoRecord[]>('houses/pano/list'),

  // Buildings and their flats
  getHousesBuild: (houseId: Id) =>
    base.get<BuildRecord[] | undefined>('houses/build/list', { house_id: houseId, p: 100 }),
  getHousesBuildUnits: get<BuildUnitRecord[] | undefined>('houses/build/units'),
  getHousesRoom: get<RoomTableRecord | undefined>('houses/room/status'),
  getHousesRoomDetail: get<RoomRecord>('houses/room/get'),

  // Tours on which buyers view several projects, and group purchases
  getHousesGroupList: get<CondoTourRecord[]>('condo-tour/list'),
  getHousesGroupDetail: get<CondoTourRecord>('condo-tour/get'),
  getHousesGroupbuyList: get<GroupbuyRecord[]>('houses/groupbuy/list'),
  getHousesGroupbuyDetail: get<GroupbuyRecord>('houses/groupbuy/get'),

  // Homes at a reduced price
  getHousesSpecialList: get<SpecialRoomRecord[]>('houses/special/list'),
  getHousesSpecialParams: get<SpecialRoomRecord[]>('houses/special/list'),
  getHousesSpecialDetail: get<SpecialRoomRecord>('houses/special/get'),
  postHousesSpecialSpike: post('houses/special/enroll/seckill'),

  // Online sales events, in which buyers choose a flat in a new building and order it in the app
  getHousesOnlineList: get<HallBuildRecord[]>('choose-room/rooms'),
  getHousesOnlineDetail: get<OnlineRoomRecord>('choose-room/room/get'),
  getHousesOnlineLive: get<ChooseRoomRecord>('choose-room/get'),
  getHousesOnlineAdmins: get<PersonRecord[]>('choose-room/admins'),
  getHousesChooseroomCount: get<HallTabRecord[] | undefined>('choose-room/room/count'),
  postHousesChooseroomCoupon: post('choose-room/coupon/enroll/create'),
  getHousesCouponEnroll: get<CouponEnrolRecord[] | undefined>('choose-room/coupon/enroll/list'),
  postChooseCreate: post('choose-room/deposit/create'),

  // Vouchers for the buyers of new homes, which the server calls red packets
  getHousesRedpacket: get<RedPacketRecord[]>('red-packet/list'),
  getHousesRedpacketDetail: get<RedPacketRecord>('red-packet/get'),

  // Housing lotteries, which decide who can buy a home in a project
  getPluginHouseLotteryList: get<HouseLotteryRecord[]>('plugin/house-lottery/list'),
  getHouseLotteryDetail: get<HouseLotteryRecord>('plugin/house-lottery/get'),
  getHouseLotteryCount: get<Counts | undefined>('plugin/house-lottery/state-count'),

  // Campaigns that give away money in "red envelopes"
  getPluginHouseEnvelopeList: get<EnvelopeRecord[]>('plugin/envelope/house-activity'),

  // Land auctions and home prices
  getHousesLandList: get<LandParcelRecord[]>('vendue/list'),
  getHousesLandParams: get<LandParcelRecord[]>('vendue/list'),
  getHousesLandDetail: get<LandParcelRecord>('vendue/get'),
  getVendueStat: get<LandTotalsRecord>('vendue/stat'),
  getVendueStat1: get<LandMonthFigures>('vendue/stat1'),
  getVendueStatList: get<LandMonthRecord[]>('vendue/stat/list'),
  postVendueIntentionCreate: post('vendue/intention/create'),
  getHousesPriceCount: get<PriceCountRecord | undefined>('price/count'),
  getHousesPrice: get<MonthPriceRecord[]>('price/list'),

  // Distribution: brokers sell new homes for a commission
  getHousesDistributionList: get<DistributionRecord[]>('distribution/list'),
  getHousesDistributionListParams: get<DistributionRecord[]>('distribution/list'),
  getHousesDistributionDetail: get<DistributionRecord>('distribution/get'),
  getAccessReport: get<{ message?: string } | undefined>('admin/distribution/client/access-report', {
    version: '',
    replaceable: true,
    anyCode: true,
  }),
  createDistributionMemberApplication: post('distribution/member/application/create'),

  // Documents for home buyers
  getMaterialListParams: get<HouseMaterialRecord[]>('house-material/list'),
  getHouseMaterialDetail: get<HouseMaterialRecord>('house-material/get'),
}
