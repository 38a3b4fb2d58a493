/** Rankings for which the server has no data yet. Each shows the same sample row ten times. */
import type { RouteName } from '@/runtime'
import { locationImage } from '@/utils'

interface SampleBoard {
  header: string
  /**
   * Left out for a board without tabs, such as the news.
   */
  tabs?: string[]
  /** The index of the first selected tab. */
  start?: number
  /**
   * The sizes differ between boards, so each picture brings its own. The boards for questions and
   * news have none.
   */
  picture?: { src: string; width: number; height: number; radius: number }
  title: string
  count: string
  opens: RouteName
}

/**
 * A radius of 24 is half the side of 48 and makes the picture a circle; 0 keeps the corners
 * square.
 */
const avatar = (file: string, radius: number) => ({
  src: locationImage(file, 'storage/images/avatar/', true),
  width: 48,
  height: 48,
  radius,
})

/**
 * The key is the route of the ranking page itself, while `opens` names a detail page. The record
 * is partial, so a lookup with another route gives undefined.
 */
export const SAMPLE_BOARDS: Partial<Record<RouteName, SampleBoard>> = {
  commonRankingAsk: {
    header: 'ranking_ask.jpg',
    tabs: ['点击量', '回答数', '精选问答'],
    start: 1,
    title: '首套房公积金贷款最多能贷多少？',
    count: '128问答',
    opens: 'housesAskDetail',
  },
  commonRankingBroker: {
    header: 'ranking_broker.jpg',
    tabs: ['投票排行', '点击量'],
    start: 1,
    picture: avatar('default.png', 24),
    title: '陈静',
    count: '1286票',
    opens: 'shopBrokerDetail',
  },
  commonRankingCommunity: {
    header: 'ranking_community.jpg',
    tabs: ['投票排行', '点击量', '评论数'],
    picture: { src: locationImage('ranking_sample.jpg', '', true), width: 64, height: 50, radius: 2 },
    title: '滨江花园',
    count: '968票',
    opens: 'saleXiaoquDetail',
  },
  commonRankingCompany: {
    header: 'ranking_company.jpg',
    tabs: ['投票排行', '点击量'],
    start: 1,
    picture: avatar('company.png', 0),
    title: '安居经纪',
    count: '2350票',
    opens: 'shopCompanyDetail',
  },
  commonRankingNews: {
    header: 'ranking_news.jpg',
    title: '本月楼市成交稳中有升',
    count: '8620浏览',
    opens: 'housesNewsDetail',
  },
}
