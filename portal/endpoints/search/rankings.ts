/*
 * Ranks projects on a fixed set of boards. Each board carries its own size and score function, and
 * `ranked` applies them to the projects of the requested region. The list endpoint returns short
 * entries for all boards, while the detail endpoint returns one board with full house cards.
 */
import type { RankRecord } from '@/api/records/search'
import { houseCard } from '../../answers/houses'
import { byPlace } from '../../answers/titles'
import { cases } from '../../city/cases'
import { houses, type House } from '../../city/houses'
import { commentsOn } from '../../city/questions-and-comments'
import { daysAgo, refuse, select, type Context, type Endpoints, type Sent } from '../../core'

/**
 * `size` and `score` are for the ranking only, and `rank/get` removes them before it replies.
 */
interface Board extends RankRecord {
  size: number
  score(house: House, context: Context): number
}

/**
 * Expects the colour without "#". The background adds the sign, while the picture address gets the
 * bare digits.
 */
const look = (title: string, note: string, color: string) => ({
  title,
  background_color: `#${color}`,
  background_image: `/pictures/ranking/1.svg?${new URLSearchParams({ title, note, color })}`,
})

/**
 * Boards without these fields have no `key`, so `rank/get` finds them by id only.
 */
const preset = (key: string) => ({ key, is_preset: 1, size: 10 })
const clicks = (house: House) => Number(house.clicks ?? 0)
const price = (house: House) => Number(house.dj)

const boards: Board[] = [
  {
    id: cases.ranking.hot,
    ...preset('hot_rank'),
    ...look('本月人气楼盘榜', '大家都在看的楼盘', 'dd2222'),
    score: clicks,
  },
  {
    id: cases.ranking.ten,
    ...look('改善楼盘榜', '住得更宽敞，也更从容', '212741'),
    share_title: '换房看这十个楼盘就够了',
    share_desc: '编辑实地踩盘，每月更新',
    share_icon: '/static/images/site_logo.png',
    size: 10,
    score: price,
  },
  {
    id: cases.ranking.comments,
    ...preset('comment_rank'),
    ...look('热评楼盘榜', '听听看过的人怎么说', 'd9541e'),
    score: (house, context) => commentsOn(context, 'houses', house.id).length,
  },
  {
    id: cases.ranking.favourites,
    ...preset('fav_rank'),
    ...look('关注楼盘榜', '被收藏最多的楼盘', '5b45c9'),
    // The score is the remainder after division by 97, so 100 clicks score 3 and rank below 96
    // clicks, which score 96.
    score: (house) => clicks(house) % 97,
  },
  { id: cases.ranking.three, title: '编辑推荐榜', background_color: '#FFFFFF', size: 3, score: ({ id }) => id },
  { id: cases.ranking.two, ...look('高端楼盘榜', '城市里的稀缺之作', '17766b'), size: 2, score: price },
  { id: cases.ranking.empty, title: '新开楼盘榜', size: 0, score: clicks },
]

/** Returns the projects of a ranking. The places in a project's own record take precedence over the score. */
function ranked(context: Context, { id, size, score }: Board): House[] {
  // A project without a place on this board gets the one after the last, which is 11 for a size of
  // 10. It therefore follows all projects placed from 1 to 10.
  const placeOf = (house: House) => house.rank_data?.find(({ rank_id }) => rank_id === id)?.sort ?? size + 1
  // Passes on the region alone, so that other parameters of the request, such as the board's `id`,
  // don't reach `select`.
  const inRegion = { ...context, query: { region: context.query.region ?? '' } }
  // Equal places give a difference of 0, and then the higher score comes first. Cutting comes
  // last, and a size of 0 leaves an empty board.
  return select(inRegion, houses.all(context), { fields: byPlace })
    .sort((a, b) => placeOf(a) - placeOf(b) || score(b, context) - score(a, context))
    .slice(0, size)
}

export const rankings: Endpoints = {
  'GET rank/list': (context): RankRecord[] =>
    boards.map((board) => ({
      id: board.id,
      title: board.title,
      rank_data: ranked(context, board).map(({ id, title }) => ({ object: { id, title } })),
    })),

  'GET rank/get'(context): Sent<RankRecord> {
    const { id, key } = context.query
    // A `key` takes precedence, and `id` is ignored if both are sent.
    const board = boards.find((each) => (key ? each.key === key : each.id === Number(id))) ?? refuse('榜单不存在')
    const { size: _size, score: _score, ...record } = board
    const object = ranked(context, board).map((house) => houseCard(house, context))
    // The default stands before the spread, so preset boards overwrite it with 1.
    return { is_preset: 0, ...record, date_add: daysAgo(1), object }
  },
}
