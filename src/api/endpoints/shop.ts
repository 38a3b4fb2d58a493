import { detail, get, getBy, list } from '../endpoint'

/** The public shops of brokers, agencies, advisers and sales offices. */
export const shop = {
  // Brokers
  getShopBrokerList: list('user/agent'),
  getBrokerRegion: get('user/agent'),
  getShopBrokerDetail: detail('user/agent/get'),
  getShopBrokerAsk: list('question/my-answers'),
  getShopBrokerAskParams: get('question/my-answers'),
  getShopBrokerListViewUser: getBy('id', 'user/list-view-user'),
  getShopBrokerComment: getBy('id', 'user/agent/comment'),
  getShopAgentTrendListParams: get('agent/trend/list'),

  // Shop reviews
  getShopCommentList: list('comment/list'),

  // Agencies
  getShopCompanyList: list('user/agency'),
  getShopCompanyDetail: detail('user/agency/get'),
  getShopCompanyNewsRegion: get('news-company/list'),
  getShopNewsList: list('news-company/list'),
  getShopNewsDetail: detail('news-company/get'),

  // Sales advisers
  getShopAdviserList: list('adviser/list'),
  getShopAdviserDetail: detail('adviser/get'),
  getShopTrendListParams: get('adviser/trend/list'),
  getShopAdviserAsk: list('question/my-answers'),

  // Sales offices
  getShopSalescenterDetail: detail('user/company/get'),
}
