import { detail, get, getBy, list } from '../endpoint'
import type { CommentRecord, MomentRecord, QuestionRecord } from '../records/content'
import type { PersonRecord, ShopRecord } from '../records/person'
import type { CompanyNewsRecord, ShopRatingRecord } from '../records/shop'

/** The public shops of brokers, agencies, advisers and sales offices. */
export const shop = {
  // Brokers
  getShopBrokerList: list<ShopRecord>('user/agent'),
  getBrokerRegion: get<ShopRecord[]>('user/agent'),
  getShopBrokerDetail: detail<ShopRecord>('user/agent/get'),
  getShopBrokerAsk: list<QuestionRecord>('question/my-answers'),
  getShopBrokerAskParams: get<QuestionRecord[]>('question/my-answers'),
  getShopBrokerListViewUser: getBy<PersonRecord[]>('id', 'user/list-view-user'),
  getShopBrokerComment: getBy<ShopRatingRecord>('id', 'user/agent/comment'),
  getShopAgentTrendListParams: get<MomentRecord[]>('agent/trend/list'),

  // Shop reviews
  getShopCommentList: list<CommentRecord>('comment/list'),

  // Agencies
  getShopCompanyList: list<ShopRecord>('user/agency'),
  getShopCompanyDetail: detail<ShopRecord>('user/agency/get'),
  getShopCompanyNewsRegion: get<CompanyNewsRecord[]>('news-company/list'),
  getShopNewsList: list<CompanyNewsRecord>('news-company/list'),
  getShopNewsDetail: detail<CompanyNewsRecord>('news-company/get'),

  // Sales advisers
  getShopAdviserList: list<ShopRecord>('adviser/list'),
  getShopAdviserDetail: detail<ShopRecord>('adviser/get'),
  getShopTrendListParams: get<MomentRecord[]>('adviser/trend/list'),
  getShopAdviserAsk: list<QuestionRecord>('question/my-answers'),

  // Sales offices
  getShopSalescenterDetail: detail<ShopRecord>('user/company/get'),
}
