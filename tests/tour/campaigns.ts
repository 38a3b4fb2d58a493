/*
 * Tour rows for the voting, topic, game, envelope and plugin pages, each naming a route, an
 * address to open and a text to find there. The small builders return the part that rows of one
 * page share, and a row spreads it first and then adds or overrides properties. So the row that
 * starts from the vote board but ends on `commonVoteDetail` must put its own `route` after the
 * spread, because its tap leaves the board.
 */
import { cases } from '../../portal/city/cases'
import type { TourRow } from '../tour'

const { vote, topic, draw, envelope, house } = cases

/**
 * `as const` keeps `route` a literal type. Widened to string, it could not serve as a key of the
 * route table.
 */
const hall = (id: number) => ({ route: 'commonVoteBoard', address: `/com/vote/board?id=${id}` }) as const
const ranking = (id: number, object_id: number) =>
  ({
    route: 'commonVoteList',
    address: `/com/vote/list?id=${id}&object_id=${object_id}`,
    stillShows: '投票排行',
  }) as const
/**
 * Six of the seven topic rows rely on the default project. The advisers topic passes
 * `house.unpriced` instead.
 */
const landing = (id: number, object_id: number = house.complete) =>
  ({
    route: 'commonTopicDetail',
    mayBeBlank: true,
    address: `/com/topic/detail?id=${id}&object_id=${object_id}`,
  }) as const
/**
 * Takes the whole query, because the wheel row adds an `object_id` and the grid row has none.
 */
const game = (query: string) => ({ route: 'commonTopicGame', address: `/com/topic/game?${query}` }) as const
const packet = (query: string) =>
  ({ route: 'commonEnvelopeDetail', address: `/com/envelope/detail?${query}`, stillShows: '参与人数' }) as const

// oxfmt-ignore
export default [
  { ...hall(vote.houses), as: 'member', shows: '已投票' },
  { ...hall(vote.brokers), shows: '给TA投票' },
  { ...ranking(vote.endedHouses, house.complete), shows: '当前选手' },
  { ...ranking(vote.endedBrokers, cases.shop.broker), shows: '年度金牌经纪人排行榜' },
  { ...hall(vote.houses), route: 'commonVoteDetail', taps: ['春风里'], shows: '查看更多信息' },
  { route: 'commonVoteDetail', address: '/com/vote/detail?id=1', shows: '经纪人介绍' },
  { route: 'commonVoteShow', address: `/com/vote/show?project_id=${vote.enrolsAdvisers}&object_type=advisers`, as: 'adviser', shows: '苏婉' },
  { ...landing(topic.offers), shows: '立即领取' },
  { ...landing(topic.advisers, house.unpriced), shows: '苏婉' },
  { ...landing(topic.pictures), shows: '立即预约看房' },
  { ...landing(topic.comparison), shows: '更多优质户型' },
  { ...landing(topic.festival), shows: '领取优惠' },
  { ...landing(topic.video), shows: '春风里区位解读' },
  { ...landing(topic.promotion), shows: '联系售楼部' },
  { ...game(`id=${draw.wheel}&object_id=${house.complete}`), as: 'member', shows: '138****0001' },
  { ...game(`id=${draw.grid}`), as: 'member', shows: '无限' },
  { ...packet(`id=${envelope.passphrase}&object_id=${house.redPacket}`), shows: '点击加载更多' },
  { ...packet(`id=${envelope.both}`), as: 'member', shows: '3个好友已帮我助力' },
  { route: 'pluginApply', address: '/plugin/apply', as: 'member', shows: '中奖纪录' },
  { route: 'pluginCoinsWinningLog', address: '/plugin/coins/winning/log', as: 'member', shows: '新年红包雨' },
] satisfies TourRow[]
