/*
 * Pairs addresses of community, school, subject and shop pages with a text expected on each. A row
 * ties a route name to one concrete address, and a route has several rows where different records
 * lead to different texts, such as `saleXiaoquDetail` with its three communities. Record ids are
 * put into the addresses when the module is loaded, so the default export holds finished strings.
 * Apart from the news detail, whose id is written out, they come from the shared `cases`.
 * `satisfies` checks each row against `TourRow` without widening the exported type.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

/**
 * The ids are picked by the part a record plays, such as `shop.broker` against `shop.newBroker`.
 * Both go to the same route, but the first row expects a score and the second the text for no
 * activity. If a record behind one of these names changes, the texts of all rows that use it have
 * to be checked again.
 */
const { community, school, sheet, shop } = cases

// oxfmt-ignore
export default [
  { route: 'saleXiaoquList', address: '/xiaoqu/list', shows: '入选年度宜居小区榜单第2名', takesAll: true },
  { route: 'saleXiaoquDetail', address: `/xiaoqu/detail?id=${community.rising}`, shows: '(滨江一期)' },
  { route: 'saleXiaoquDetail', address: `/xiaoqu/detail?id=${community.bare}`, shows: '竹溪小筑' },
  { route: 'saleXiaoquDetail', address: `/xiaoqu/detail?id=${community.offices}`, shows: '写字楼' },
  { route: 'saleXiaoquComment', address: `/xiaoqu/comment?id=${community.rising}`, shows: '秋天满园桂花香' },
  { route: 'saleXiaoquAdvider', address: `/xiaoqu/adviser?id=${community.rising}`, shows: '小区的银杏黄了' },
  { route: 'saleXiaoquAsk', address: `/xiaoqu/ask?id=${community.rising}`, shows: '卖房时挂牌价怎么定', stillShows: '我要提问' },
  { route: 'saleSchoolList', address: '/sale/school', shows: '江畔新城实验小学' },
  { route: 'saleSchoolDetail', address: `/sale/school/detail?id=${school.complete}`, shows: '展开所有' },
  { route: 'saleSchoolDetail', address: `/sale/school/detail?id=${school.unpriced}`, shows: '待定' },
  { route: 'saleSubjectlist', mayBeBlank: true, address: '/sale/subjectlist', shows: '拎包入住的出租房' },
  { route: 'saleSubject', address: `/sale/subject?id=${sheet.sixHomes}`, shows: '海报' },
  { route: 'saleSubject', address: `/sale/subject?id=${sheet.unapproved}`, shows: '此分享已失效' },
  { route: 'shopBrokerList', address: '/shop/broker', shows: '入选年度金牌经纪人榜单第3名' },
  { route: 'shopBrokerDetail', address: `/shop/broker/detail?id=${shop.broker}`, shows: '4.6分' },
  { route: 'shopBrokerDetail', address: `/shop/broker/detail?id=${shop.newBroker}`, shows: '暂无动态' },
  { route: 'shopBrokerAsk', address: `/shop/broker/ask?id=${shop.broker}`, shows: '产证或契税票满五年' },
  { route: 'shopAdviserList', address: '/shop/adviser', shows: '顾清妍' },
  { route: 'shopAdviserDetail', address: `/shop/adviser/detail?id=${shop.adviser}`, shows: '入驻楼盘' },
  { route: 'shopAdviserDetail', address: `/shop/adviser/detail?id=${shop.newAdviser}`, shows: '暂无评论' },
  { route: 'shopAdviserAsk', address: `/shop/adviser/ask?id=${shop.adviser}`, shows: '5号楼8到14层' },
  { route: 'shopCompanyList', address: '/shop/company', shows: '经纪人4人 | 公司动态3条' },
  { route: 'shopCompanyDetail', address: `/shop/company/detail?id=${shop.agency}`, shows: '公司旗下经纪人(4人)' },
  { route: 'shopCompanyDetail', address: `/shop/company/detail?id=${shop.newAgency}`, shows: '暂无相关数据' },
  { route: 'shopSalescenterDetail', address: `/shop/salescenter/detail?id=${shop.company}`, shows: '春风里' },
  { route: 'shopSalescenterDetail', address: `/shop/salescenter/detail?id=${shop.companyWithoutProjects}`, shows: '查看更多楼盘' },
  { route: 'shopNewsList', address: `/shop/news/list?user_id=${shop.agency}&category=gongsidongtai`, shows: '真房源承诺' },
  { route: 'shopNewsDetail', address: '/shop/news/detail?id=1', shows: '新门店就在地铁口旁' },
  { route: 'shopCommentList', address: `/shop/comment/list?id=${shop.broker}`, shows: '没有白跑' },
  { route: 'shopCommentForm', address: `/shop/comment/form?id=${shop.broker}`, as: 'member', shows: '房源真实' },
  { route: 'shopVip', address: '/shop/vip', shows: 'Kelmora经纪人必备' },
] satisfies TourRow[]
