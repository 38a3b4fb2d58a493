/** The posts of advisers and brokers. */
import type { MomentRecord } from '@/api/records/content'
import { hoursAgo, random, table } from '../core'
import { cases } from './cases'
import { gallery, inTurn, keyOf, video, type Stored } from './sketching'
import { accounts, usersOf } from './users'

/**
 * A row names its author and subjects by id, such as `user_id` and `house_id`, or by the pair
 * `object_type` and `object_id`.
 */
export interface Moment extends Stored<
  MomentRecord,
  'user' | 'house' | 'house_type' | 'community' | 'object' | 'tags_color'
> {
  /**
   * One key of the `dynamic_tags` options, not a list; empty for a post without a tag.
   */
  tags: string
}

const { adviser, agent } = accounts
/**
 * Gives a fragment to spread into a post, so that the texts below can name a tag by its title
 * while the row stores its key.
 */
const tag = (title: string) => ({ tags: keyOf('dynamic_tags', title) })

/** The posts in `cases.moment`, in the order of their ids. */
const FIRST_POSTS: Partial<Moment>[] = [
  {
    user_id: adviser.id,
    ...tag('到访实拍'),
    content: '样板间今天开放，先放几张实拍，客厅的采光真的很好。',
    tujis: gallery('room', 700, 5),
  },
  {
    user_id: adviser.id,
    ...tag('楼盘动态'),
    content: [
      '最近问得最多的几个问题，统一回答一下：',
      '一、5号楼已经取得预售许可；',
      '二、三房和四房都还有中间楼层；',
      '三、支持公积金和组合贷款；',
      '四、车位与住宅同步发售；',
      '五、周末看房请提前一天预约。',
    ].join('\n'),
  },
  { user_id: agent.id, content: '刚拿到钥匙，带大家看看这套江景房。', video: video(701) },
  { user_id: 42, ...tag('到访实拍'), content: '一镜到底，走一遍精装交付的样板间。', video: video(702) },
  { user_id: 43, content: '这个户型几乎没有走道，空间利用得很充分。', house_type_id: cases.floorPlan.mainWithPanorama },
  { user_id: 42, ...tag('优惠活动'), content: '本周到访有礼，认购还有额外折扣。', house_id: cases.house.complete },
  { user_id: agent.id, content: '业主诚心出售，看房方便。', object_type: 'sales', object_id: cases.sale.complete },
  { user_id: 14, content: '新上的整租，家电齐全，随时入住。', object_type: 'rents', object_id: cases.rent.complete },
  { user_id: 15, content: '小区的银杏黄了，这个季节最适合来看房。', community_id: cases.community.rising },
]

/**
 * The tag and the text stay in pairs, because one draw must supply both.
 */
const FROM_SITES: [tag: string, content: string][] = [
  ['工程进度', '今天去工地转了一圈，外立面已经做到十二层。'],
  ['成交喜报', '恭喜王先生一家选到心仪的三房，感谢信任！'],
  ['楼盘动态', '园林示范区开放了，欢迎周末带家人来走走。'],
  ['优惠活动', '老业主推荐新客户，双方都送一年物业费。'],
]

/**
 * For brokers' posts, which have no tag and are about a community instead of a project.
 */
const FROM_STREETS = [
  '今天带看了三组客户，这个小区的小三房最抢手。',
  '小区新装了充电桩，停车也方便了不少。',
  '下午四点拍的，屋里还是满满的阳光。',
]

/**
 * All of these go to one broker, `cases.shop.broker`, and to one community.
 */
const FROM_THE_SHOP = [
  '本周滨江花园成交两套，都是南北通透的三房。',
  '提醒一下：看二手房最好白天、晚上各去一次。',
  '小区东门的新地铁口下个月开通。',
  '学区划片已经公布，需要的朋友可以找我要。',
]

/**
 * These rows do not say `checked: 0` themselves. The table adds it when it appends them.
 */
const UNREVIEWED: Partial<Moment>[] = [
  { user_id: agent.id, content: '业主刚把报价降了八万，想看的抓紧。', community_id: cases.community.falling },
  {
    user_id: adviser.id,
    ...tag('楼盘动态'),
    content: '6号楼下周加推，户型图先睹为快。',
    house_id: cases.house.complete,
  },
]

/** For `where`: whether a post has been reviewed, and so is public. */
export const isReviewed = ({ checked }: Moment) => checked === 1

export const moments = table<Moment>('AdviserTrend', (db) => {
  const brokers = usersOf(db, 'agent')
  // The order decides the ids and ages. `FIRST_POSTS` must stay in front, since `cases.moment`
  // counts on ids 1 to 9; anything put before the shop's posts moves their ids.
  const posts = [
    ...FIRST_POSTS,
    ...usersOf(db, 'adviser').flatMap((user, index): Partial<Moment>[] => {
      const [title, content] = inTurn(FROM_SITES, index + 1)
      // Each adviser contributes three posts: this one about a project, then two by brokers. The
      // first adviser gets project 13, the next 14, so these projects must exist.
      return [
        { user_id: user.id, ...tag(title), content, house_id: 13 + index, tujis: gallery('house', 710 + index * 3, 3) },
        ...[1, 2].map((turn) => {
          // Runs on without gaps or repeats: 1 and 2 for the first adviser, 3 and 4 for the
          // second. It picks the broker and the text, and is itself the id of the community.
          const number = index * 2 + turn
          const [user_id, content] = [inTurn(brokers, number).id, inTurn(FROM_STREETS, number)]
          return { user_id, content, community_id: number, tujis: gallery('room', 740 + number * 3, turn + 1) }
        }),
      ]
    }),
    ...FROM_THE_SHOP.map((content) => ({ user_id: cases.shop.broker, content, community_id: cases.community.rising })),
    ...UNREVIEWED.map((post) => ({ ...post, checked: 0 })),
  ]
  // The defaults come first and the post last, so that its own `checked`, `tags` or `tujis` wins.
  // Each post is 9 hours older than the one before: 2 hours, 11, 20. The likes are drawn by
  // position, so an inserted post also changes the likes of those after it.
  return posts.map((post, index) => ({
    id: index + 1,
    checked: 1,
    tags: '',
    tujis: [],
    video: '',
    likes: random(`moment ${index}`).int(0, 46),
    created_at: hoursAgo(2 + index * 9),
    ...post,
  }))
})
