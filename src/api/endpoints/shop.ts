import { get, getBy } from '../endpoint'
import type { MomentRecord, QuestionRecord } from '../records/content'
import type { PersonRecord, ShopRecord } from '../records/person'
import type { CompanyNewsRecord, ShopRatingRecord } from '../records/shop'

/** API functions for shops: the public pages of brokers, agencies, sales advisers and sales offices. */
export const shop = {
  // Brokers
  getShopBrokerList: get<ShopRecord[]>('user/agent'),
  getBrokerRegion: get<ShopRecord[]>('user/agent'),
  getShopBrokerDetail: get<ShopRecord>('user/agent/get'),
  getShopBrokerAsk: get<QuestionRecord[]>('question/my-answers'),
  getShopBrokerAskParams: get<QuestionRecord[]>('question/my-answers'),
  getShopAdviserAsk: get<QuestionRecord[]>('question/my-answers'),
  getShopBrokerListViewUser: getBy<PersonRecord[]>('id', 'user/list-view-user'),
  getShopBrokerComment: getBy<ShopRatingRecord>('id', 'user/agent/comment'),
  getShopAgentTrendListParams: get<MomentRecord[]>('agent/trend/list'),

  // Agencies
  getShopCompanyList: get<ShopRecord[]>('user/agency'),
  getShopCompanyDetail: get<ShopRecord>('user/agency/get'),
  getShopNewsList: get<CompanyNewsRecord[]>('news-company/list'),
  getShopCompanyNewsRegion: get<CompanyNewsRecord[]>('news-company/list'),
  getShopNewsDetail: get<CompanyNewsRecord>('news-company/get'),

  // Sales advisers
  getShopAdviserList: get<ShopRecord[]>('adviser/list'),
  getShopAdviserDetail: get<ShopRecord>('adviser/get'),
  getShopTrendListParams: get<MomentRecord[]>('adviser/trend/list'),

  // Sales offices
  getShopSalescenterDetail: get<ShopRecord>('user/company/get'),
}
