/*
 * Each space here finds its house through `inner_object_id` of the query and passes it to a
 * callback that gathers the rows. That lookup sits in `inProject`, so the callbacks can rely on a
 * house being there. Photos, videos, panoramas and streams come from the house's albums, while
 * guides, general questions and comments also pass through `picked`, which shortens them.
 */
import { commentCard, newsCard, questionCard } from '../answers/content'
import { panoramasOf, photosOf, streamsOf, videosOf } from '../city/albums'
import { cases } from '../city/cases'
import { houses, type House } from '../city/houses'
import { news } from '../city/news'
import { commentsOn, questions } from '../city/questions-and-comments'
import { picture } from '../city/sketching'
import type { Context, Space } from '../core'

const inProject = (uid: string, title: string, items: (house: House, context: Context) => object[]): Space => ({
  uid,
  title,
  items(context) {
    const house = houses.find(context, context.query.inner_object_id)
    // An unknown house gives an empty space, not an error.
    return house ? items(house, context) : []
  },
})

/** General questions about buying a new home. */
const GENERAL_QUESTIONS = [2, 6, 8, 11, 12]

/** Returns the rows that the editors have picked for a project. There are none for the project "plain". */
const picked = <T>(house: House, rows: T[], count: number) =>
  house.id === cases.house.plain ? [] : rows.slice(0, house.id === cases.house.complete ? count : 2)

/** The editors' content on the pages of a project. */
export const projectContent = [
  inProject('czglg_ifk_5188653168', '楼盘图片', (house) =>
    photosOf(house).map((photo) => ({ ...photo, object_id: photo.id })),
  ),
  inProject('space_hdp_1624266261', '楼盘弹窗广告', ({ id, title }) => [
    {
      title: '周末看房团',
      url: '/house/group',
      thumb: `${picture('poster', id)}?${new URLSearchParams({ title, note: '周末看房团 专车免费接送' })}`,
    },
  ]),
  inProject('space_hdp_1608109760', '楼盘视频', (house) => videosOf(house, house.num_video)),
  inProject('space_hdp_1608109852', '楼盘全景', panoramasOf),
  inProject('space_hdp_1614309072', '楼盘直播', streamsOf),
  inProject('space_hdp_1608703330', '楼盘导购', (house, db) => {
    const guides = news.all(db).filter(({ category }) => category === 'daogou')
    // The house `complete` gets up to five guides, `plain` gets none and any other house at most
    // two.
    return picked(house, guides, 5).map(newsCard)
  }),
  inProject('space_hdp_1608110595', '楼盘问答', (house, context) => {
    const all = questions.all(context)
    // A question counts as general only if it belongs to no house and its id is in the list.
    const general = all.filter(({ id, house_id }) => !house_id && GENERAL_QUESTIONS.includes(id))
    const own = all.filter(({ house_id }) => house_id === house.id)
    // The house's own questions come first and are not shortened, so even `plain` shows those it
    // has.
    return [...own, ...picked(house, general, 5)].map((question) => questionCard(question, context))
  }),
  inProject('space_hdp_1608110504', '精选点评', (house, context) =>
    picked(house, commentsOn(context, 'houses', house.id), 3).map((review) => commentCard(review, context)),
  ),
]
