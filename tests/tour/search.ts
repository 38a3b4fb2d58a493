import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'commonSearch', address: '/com/search?search=江', shows: '二手房(', stillShows: '点击返回首页' },
  { route: 'commonIntelligent', address: '/com/intelligent', shows: '10万 ~ 1000万' },
  { route: 'commonFindhouse', address: '/com/findhouse', shows: '我要租房' },
  { route: 'commonRankingHouse', address: `/com/ranking?id=${cases.ranking.hot}&object_id=${cases.house.redPacket}`, shows: '当前楼盘' },
  { route: 'commonRankingAsk', address: '/com/ranking/ask', shows: '精选问答' },
  { route: 'commonRankingBroker', address: '/com/ranking/broker', shows: '1286票' },
  { route: 'commonRankingCommunity', address: '/com/ranking/community', shows: '评论数' },
  { route: 'commonRankingCompany', address: '/com/ranking/company', shows: '2350票' },
  { route: 'commonRankingNews', address: '/com/ranking/news', shows: '8620浏览' },
  { route: 'commonAboutAbout', address: '/com/about', shows: '逐套核验房源' },
  { route: 'commonContactContact', address: '/com/contact', shows: '商务合作' },
  { route: 'commonDownloadDownload', address: '/com/download', shows: 'Android下载' },
  { route: 'commonServiceOnline', address: '/com/service/online', as: 'member', shows: '标题' },
  // An unknown id, because a valid short link is replaced by the web view. The journeys test that.
  { route: 'shortLink', address: '/s?short_id=nowhere', shows: '暂无相关数据' },
] satisfies TourRow[]
