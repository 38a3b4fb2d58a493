import * as base from '../base'
import { detail, get, getBare, getBy, list, post } from '../endpoint'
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

/** New-home projects and what hangs on them; articles and guides. */
export const houses = {
  // Projects
  getHousesList: list<HouseRecord>('houses/list'),
  getHousesListParams: get<HouseRecord[]>('houses/list'),
  getHousesDetail: detail<HouseRecord>('houses/get'),
  getHousesDetailParams: get<HouseRecord>('houses/get'),
  getHousesEnrolls: get<HouseEnrollRecord[]>('houses/enrolls'),
  getHousesActivity: getBy<HouseOfferLists | null>('id', 'houses/activity'),
  getHousesPriceList: getBy<PriceHistoryRecord[]>('house_id', 'houses/price/list'),
  getHousesComment: get<CommentSummaryRecord>('houses/comment'),
  getHousesAround: getBy<AroundRecord[]>('id', 'houses/around'),
  getHousesCommunityListmap: get<RegionPriceRecord[]>('map/list'),
  postHousesIntentionQuickly: post('houses/intention/create/quickly'),
  postHousesAppointmentQuickly: post('appointment/create/quickly'),
  getClientIntentionView: get<SelectionVisitRecord[] | null>('client/intention/view'),
  getClientIntentionViewList: list<PeerTrackRecord>('client/intention/view'),

  // Sales advisers
  getHousesAdviserParams: get<ShopRecord[]>('adviser/list/house'),
  getHousesAdvisers: list<ShopRecord>('adviser/list/house'),
  getHousesAdviser: list<MomentRecord>('adviser/trend/list-by-house'),
  getHousesAdviserTrendParams: get<MomentRecord[]>('adviser/trend/list-by-house'),
  getHousesAdviserTag: get<MomentCounts>('adviser/trend/stat-by-house'),

  // Floor plans
  getHousesDoorListParams: get<HouseTypeRecord[]>('houses/type/list'),
  getHousesDoorList: list<HouseTypeRecord>('houses/type/list'),
  getHousesDoorDetail: detail<HouseTypeRecord>('houses/type/get'),
  getHousesDoorCount: get<Tally[]>('houses/type/count'),
  getHousesChooseroomImg: getBy<HouseTypeRecord>('id', 'houses/type/get'),

  // Project news and pre-sale permits
  getHousesNews: list<HouseNewsRecord>('houses/new/list'),
  getHousesNewsCount: get<{ tag?: Tally[] }>('houses/new/count'),
  getHousesNewsParams: get<HouseNewsRecord[]>('houses/new/list'),
  getHousesNewdetail: detail<HouseNewsRecord>('houses/new/get'),
  getHousesNewPresaleStatYear: get<PresaleFigures>('houses/new/presale/stat-year'),
  getHousesNewPresaleStatMonth: get<PresaleFigures>('houses/new/presale/stat-month'),
  getHousesNewPresaleChartMonth: get<PresaleMonthRecord[]>('houses/new/presale/chart-month'),
  getHousesNewPresaleRankMonth: get<HouseNewsRecord[]>('houses/new/presale/rank-month'),
  getHousesNewsPaper: get<NewsRecord[] | null>('news/push', { quiet: true }),

  // Articles, guides and activities
  getHousesNewsList: list<NewsRecord>('news/list'),
  getHousesGuideList: list<NewsRecord>('guide/list'),
  getHousesGuideDetail: detail<NewsRecord>('guide/get'),
  getHousesGuideRelate: get<NewsRecord[]>('guide/relate'),
  getAspectActivity: list<ActivityFeedRecord>('activity/index'),

  // Questions and answers
  getHousesAskList: list<QuestionRecord>('question/list'),
  getHousesAskDetail: detail<QuestionRecord>('question/get'),
  postHousesAskBest: post('question/set-best-answer', { quiet: true, background: true }),

  // Photos, videos and panoramas
  getHousesPhotoCount: getBy<Tally[]>('house_id', 'houses/photo/count'),
  getHousesPhotoListParams: get<AlbumItemRecord[]>('houses/photo/list'),
  getHousesVideoListParams: get<AlbumItemRecord[]>('houses/video/list'),
  getHousesPanoListParams: get<AlbumItemRecord[]>('houses/pano/list'),
  getHousesPanoList: list<PanoRecord>('houses/pano/list'),

  // Buildings and rooms
  getHousesBuild: (houseId: Id) => base.get<BuildRecord[] | null>('houses/build/list', { house_id: houseId, p: 100 }),
  getHousesBuildUnits: get<BuildUnitRecord[] | null>('houses/build/units'),
  getHousesRoom: get<RoomTableRecord | null>('houses/room/status'),
  getHousesRoomDetail: detail<RoomRecord>('houses/room/get'),

  // Viewing tours and group buys
  getHousesGroupList: list<CondoTourRecord>('condo-tour/list'),
  getHousesGroupDetail: detail<CondoTourRecord>('condo-tour/get'),
  getHousesGroupbuyList: list<GroupbuyRecord>('houses/groupbuy/list'),
  getHousesGroupbuyDetail: detail<GroupbuyRecord>('houses/groupbuy/get'),

  // Special-price homes
  getHousesSpecialParams: get<SpecialRoomRecord[]>('houses/special/list'),
  getHousesSpecialList: list<SpecialRoomRecord>('houses/special/list'),
  getHousesSpecialDetail: detail<SpecialRoomRecord>('houses/special/get'),
  postHousesSpecialSpike: post('houses/special/enroll/seckill', { quiet: true }),

  // Online room selection
  getHousesOnlineList: list<HallBuildRecord>('choose-room/rooms'),
  getHousesOnlineDetail: detail<OnlineRoomRecord>('choose-room/room/get'),
  getHousesOnlineLive: detail<ChooseRoomRecord>('choose-room/get'),
  getHousesOnlineAdmins: list<PersonRecord>('choose-room/admins'),
  getHousesChooseroomCount: get<HallTabRecord[] | null>('choose-room/room/count'),
  postHousesChooseroomCoupon: post('choose-room/coupon/enroll/create', { quiet: true }),
  getHousesCouponEnroll: get<CouponEnrolRecord[] | null>('choose-room/coupon/enroll/list'),
  postChooseCreate: post('choose-room/deposit/create', { quiet: true }),

  // Red packets and draws
  getHousesRedpacket: list<RedPacketRecord>('red-packet/list'),
  getHousesRedpacketDetail: detail<RedPacketRecord>('red-packet/get'),
  getPluginHouseLotteryList: get<HouseLotteryRecord[]>('plugin/house-lottery/list'),
  getHouseLotteryDetail: detail<HouseLotteryRecord>('plugin/house-lottery/get'),
  getHouseLotteryCount: get<Counts | null>('plugin/house-lottery/state-count'),
  getPluginHouseEnvelopeList: get<EnvelopeRecord[]>('plugin/envelope/house-activity'),

  // Land auctions and prices
  getHousesLandParams: get<LandParcelRecord[]>('vendue/list'),
  getHousesLandList: list<LandParcelRecord>('vendue/list'),
  getHousesLandDetail: detail<LandParcelRecord>('vendue/get'),
  getVendueStat: getBare<LandTotalsRecord>('vendue/stat'),
  getVendueStat1: getBare<LandMonthFigures>('vendue/stat1'),
  getVendueStatList: get<LandMonthRecord[]>('vendue/stat/list'),
  postVendueIntentionCreate: post('vendue/intention/create'),
  getHousesPriceCount: get<PriceCountRecord | null>('price/count'),
  getHousesPrice: get<MonthPriceRecord[]>('price/list'),

  // Distribution
  getHousesDistributionList: list<DistributionRecord>('distribution/list'),
  getHousesDistributionListParams: get<DistributionRecord[]>('distribution/list'),
  getHousesDistributionDetail: detail<DistributionRecord>('distribution/get'),
  getAccessReport: get<{ message?: string } | null>('admin/distribution/client/access-report', {
    version: '',
    anyCode: true,
  }),
  createDistributionMemberApplication: post('distribution/member/application/create'),

  // Home-buying materials
  getMaterialListParams: get<HouseMaterialRecord[]>('house-material/list'),
  getHouseMaterialDetail: detail<HouseMaterialRecord>('house-material/get'),
}
