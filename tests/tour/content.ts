/*
 * Tour rows for news, guides, videos, questions, posters and the discover page. The rows from
 * `feed` share one route and address, so only the setting and the expected text tell them apart:
 * `feed('news', …)` sets `aspect.news_sort` to '0'. That works from row to row because the WebKit
 * run posts a reset before it posts a row's settings, so the tab order of one row does not carry
 * over to the next.
 */
import { cases } from '../../portal/city/cases'
import { accounts } from '../../portal/city/users'
import type { TourRow } from '../tour'

/**
 * Ids are picked by the trait a row needs, so choose another id only if it has the same trait. The
 * undecided question is opened as a member and must offer 设置最佳, while the three moments open one
 * route with different content.
 */
const { news, question, moment } = cases

/** The discover page with the given tab first. */
const feed = (tab: string, shows: string, as?: TourRow['as']): TourRow => ({
  route: 'aspectList',
  address: '/aspect/list',
  settings: { [`aspect.${tab}_sort`]: '0' },
  shows,
  as,
})

// oxfmt-ignore
export default [
  { route: 'housesNewsList', address: '/news/list', shows: '公积金贷款额度上调' },
  { route: 'housesNewsDetail', address: `/news/detail?id=${news.aboutProjects}`, shows: '风景已经兑现' },
  { route: 'housesNewsDetail', address: `/news/detail?id=${news.aboutRenting}&share_from=${accounts.agent.id}`, shows: '房东更好商量了' },
  { route: 'housesGuideList', address: '/news/guide', shows: '收房验房清单' },
  { route: 'housesGuideDetail', address: '/news/guide/detail?id=1', shows: '宁可多想一晚' },
  { route: 'housesNewsPaper', address: '/news/paper', shows: '澜江楼市月报' },
  { route: 'housesVideoList', address: '/news/video', shows: '楼市看房团' },
  { route: 'housesVideoDetail', address: '/news/video/detail?id=1', shows: '3条回复' },
  { route: 'housesAskList', address: '/ask/list', shows: '公积金和商业贷款' },
  { route: 'housesAskDetail', address: `/ask/detail?id=${question.bestByAdviser}`, shows: '5号楼8到14层' },
  { route: 'housesAskDetail', address: `/ask/detail?id=${question.undecided}`, as: 'member', shows: '设置最佳' },
  { route: 'housesAskAsk', address: '/ask/form', as: 'member', shows: '分类' },
  { route: 'housesAskAnswer', address: `/ask/answer?id=${question.unanswered}`, as: 'member', shows: '提交回答' },
  { route: 'posterList', address: '/poster/list', as: 'agent', shows: '成交喜报' },
  feed('news', '公积金贷款额度上调'),
  feed('activity', '春风里团购专场'),
  feed('asks', '公积金和商业贷款'),
  feed('quan', '客厅的采光真的很好', 'agent'),
  feed('houses', '参考价'),
  feed('vr', 'A户型样板间'),
  feed('video', '带大家看看这套江景房'),
  { route: 'aspectQuanDeail', address: `/aspect/quan/detail?id=${moment.fivePictures}`, shows: '客厅的采光真的很好' },
  { route: 'aspectQuanDeail', address: `/aspect/quan/detail?id=${moment.linksFloorPlan}`, shows: '几乎没有走道' },
  { route: 'aspectQuanDeail', address: `/aspect/quan/detail?id=${moment.linksSale}`, shows: '业主诚心出售' },
] satisfies TourRow[]
