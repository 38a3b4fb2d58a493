import { common } from './common'
import { houses } from './houses'
import { main } from './main'
import { rent } from './rent'
import { sale } from './sale'
import { shop } from './shop'

/** Second names for API functions. Some pages call an API function by its second name, which sends the same request. */
export const twins = {
  getCommentListPage: common.getCommentList,
  getShopCommentList: common.getCommentList,
  getHousesNewsList: common.getNewsList,
  getHousesListParams: houses.getHousesList,
  getHousesDetailParams: houses.getHousesDetail,
  getHousesAdviserParams: houses.getHousesAdvisers,
  getHousesAdviserTrendParams: houses.getHousesAdviser,
  getHousesDoorListParams: houses.getHousesDoorList,
  getHousesNewsParams: houses.getHousesNews,
  getHousesSpecialParams: houses.getHousesSpecialList,
  getHousesLandParams: houses.getHousesLandList,
  getHousesDistributionListParams: houses.getHousesDistributionList,
  getSaleListParams: sale.getSaleList,
  getSaleDetailParams: sale.getSaleDetail,
  getSaleXiaoquListRegion: sale.getSaleXiaoquList,
  getSaleXiaoquDetailParams: sale.getSaleXiaoquDetail,
  getXiaoquAdviserTrendParams: sale.getSaleXiaoquAdvider,
  getRentRegion: rent.getRentList,
  getRentDetailParams: rent.getRentDetail,
  getBrokerRegion: shop.getShopBrokerList,
  getShopBrokerAskParams: shop.getShopBrokerAsk,
  getShopAdviserAsk: shop.getShopBrokerAsk,
  getShopCompanyNewsRegion: shop.getShopNewsList,
  getMainSaleListParams: main.getMainSaleList,
  getMainRentListParams: main.getMainRentList,
  getMainTemplateListParams: main.getMainTemplateList,
  getMainCrmActions: main.getCrmActionsList,
  getCrmListStat: main.getCrmListUserStat,
  getMainChannelList: main.getMainChanteamChecklist,
  getMainSubscribeCateParams: main.getMainSubscribeCate,
}
