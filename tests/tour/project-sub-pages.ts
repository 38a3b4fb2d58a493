/*
 * Tour rows for the pages below a project: floor plans, news, guides, advisers, questions,
 * reviews, prices, photos and panoramas. Some addresses take the id of the project and others that
 * of a single floor plan, news item or review, so the two kinds must not be swapped. `{origin}` in
 * the last row is literal text in a plain string, which the WebKit run replaces with the address
 * of its server before it opens the page.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

/**
 * `house.plain` covers the sparse side of two pages that `house.complete` also opens: its guide
 * page must say 暂无楼盘导购, and its price page must still show the heading 价格走势.
 */
const { house, floorPlan, houseNews, review, community } = cases
/**
 * The project most rows share. The comment form receives it as `object_id`, not `id`.
 */
const id = house.complete

// oxfmt-ignore
export default [
  { route: 'housesDoorList', address: `/house/door?id=${id}`, shows: 'C户型' },
  { route: 'housesDoorDetail', address: `/house/door/detail?id=${floorPlan.mainWithPanorama}`, shows: '相关户型(2)' },
  { route: 'housesDoorDetail', address: `/house/door/detail?id=${floorPlan.unpriced}`, shows: '待定' },
  { route: 'housesDoorConsult', address: '/house/door/consult', shows: '户型攻略，第5张' },
  { route: 'housesNews', address: `/house/news?id=${id}`, shows: '春风里样板间正式开放' },
  { route: 'housesNewdetail', address: `/house/news/detail?id=${houseNews.withPictures}`, shows: '三套精装样板间' },
  { route: 'housesGuide', address: `/house/guide?id=${id}`, shows: '小三房还是大两房' },
  { route: 'housesGuide', address: `/house/guide?id=${house.plain}`, shows: '暂无楼盘导购' },
  { route: 'housesAdviser', address: `/house/adviser?id=${id}`, shows: '样板间今天开放' },
  { route: 'housesAdvisers', address: `/house/advisers?id=${house.manyAdvisers}`, shows: '入选年度金牌顾问榜单第1名' },
  { route: 'housesHousesAsk', address: `/house/ask?id=${id}`, shows: '春风里的三房还有中间楼层吗' },
  { route: 'housesCommentList', address: `/house/comment?id=${id}`, shows: '前后看了五个盘' },
  { route: 'housesCommentDetail', address: `/house/comment/detail?id=${review.long}`, shows: '请问物业费是多少' },
  { route: 'housesCommentDetail', address: `/house/comment/detail?id=${review.byVisitor}`, shows: '快来抢沙发' },
  { route: 'housesCommentForm', address: `/house/comment/form?object_id=${id}`, as: 'member', shows: '提交点评' },
  { route: 'housesPrices', address: `/house/prices?id=${id}`, shows: '加推新楼栋' },
  { route: 'housesPrices', address: `/house/prices?id=${house.plain}`, shows: '价格走势' },
  { route: 'houseLotteryDetail', address: `/house/lottery/detail?id=${house.lottery}&key=sale_plan`, shows: '本次推出三栋' },
  { route: 'housesPhotoList', address: `/house/photo?id=${id}`, shows: '春风里实景漫游' },
  {
    route: 'housesPhotoList',
    address: `/house/photo?id=${community.rising}&object_type=community&type=video`,
    shows: '实景漫游',
  },
  { route: 'housesPhotoDetail', address: `/house/photo/detail?id=${id}&type=pano`, shows: 'A户型样板间' },
  { route: 'housesPanoDetail', address: '/house/pano/detail?url={origin}/pictures/panorama/11.html', shows: 'panorama/11.html', takesAll: true },
] satisfies TourRow[]
