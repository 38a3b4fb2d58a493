/** Questions, and comments of every kind: answers, reviews and replies. */
import type { CommentRecord, QuestionRecord } from '@/api/records/content'
import { hoursAgo, random, table, times, type Db } from '../core'
import { optionsOf } from '../settings/categories'
import { cases } from './cases'
import { communities } from './communities'
import { houses } from './houses'
import { gallery, inTurn, someKeys, userAgent, type Stored } from './sketching'
import { accounts, usersOf } from './users'

/**
 * The best answer is stored by id only. It refers to a row of `comments`, so the ids in both
 * tables have to match.
 */
export interface Question extends Stored<QuestionRecord, 'user' | 'best_answer' | 'like_answers' | 'my_answers'> {
  /**
   * The key of an entry in `topics`, which may be a branch or a child.
   */
  category: string
  /** 0 until the user has chosen one. */
  best_answer_id: number
  /** The project that the question is about. */
  house_id?: number
  community_id?: number
}

/**
 * Answers, reviews and replies share one table. `object_type` and `object_id` name the record that
 * a comment belongs to, and a reply repeats those of its parent.
 */
export interface Comment extends Stored<CommentRecord, 'user' | 'sub_comments'> {
  /** The comment that it replies to; 0 for none. */
  pid: number
  /**
   * Option keys, from `comment_user_tag` for reviews of users and `comment_community_tag` for
   * projects and communities.
   */
  tag: string[]
  /** The reviewer's score for each aspect, in the order of the form. */
  scores?: number[]
}

/** The topics of questions: the branches of the option tree and their children. */
const topics = optionsOf('ask').flatMap((branch) => [branch, ...(branch.nodes ?? [])])

/** Returns the keys by which a question can be found: its topic and the branch of that topic. */
export const filedUnder = (question: Question) => [
  question.category,
  topics.find(({ id }) => id === topicOf(question)?.pid)?.key,
]

/**
 * Compares as strings, so a numeric category also matches. It gives undefined for an unknown key,
 * and `filedUnder` then has no branch to offer.
 */
export const topicOf = ({ category }: Question) => topics.find((topic) => topic.key === String(category))

const { adviser, agent, member, memberWithoutVip } = accounts

/** The questions, each with its first answer. That answer has the question's id. */
const ASKED: [topic: string, title: string, answerer?: number, answer?: string][] = [
  ['选房看房', '春风里的三房还有中间楼层吗？', adviser.id, '有的，5号楼8到14层都还有房源，周末可以来现场看样板间。'],
  ['公积金', '公积金和商业贷款可以一起用吗？', agent.id, '可以办理组合贷款，先用足公积金额度，其余部分走商业贷款。'],
  [
    '装修',
    '二手房翻新，水电要全部重做吗？',
    memberWithoutVip.id,
    '我家房龄十五年，全部重做了。十年以内的，检查后局部改就行。',
  ],
  ['押金退租', '提前退租，押金还能要回来吗？'],
  ['交易税费', '“满五唯一”是怎么认定的？', 14, '产证或契税票满五年，并且是家庭在本省的唯一住房。'],
  ['选房看房', '顶楼和一楼，哪个更值得考虑？', 15, '有老人建议选一楼，注意防潮；顶楼视野好，要重点看防水和隔热。'],
  ['商业贷款', '提前还贷，缩短年限还是减少月供？', 16, '想少付利息就缩短年限，想减轻每月压力就减少月供。'],
  ['购房合同', '期房交付前可以去工地看吗？', 42, '多数楼盘有工地开放日，可以请置业顾问帮您预约。'],
  ['房屋估价', '卖房时挂牌价怎么定？', agent.id, '参考同小区近三个月的成交价，再按楼层和装修上下调整。'],
  ['租赁合同', '合租时水电费一般怎么分？', 18, '通常按人头平摊，房间有独立电表的按表计算，最好写进合同。'],
  ['购房资格', '外地户口可以在澜江买房吗？', 43, '可以，带上身份证和户口本，售楼处就能帮您核验购房资格。'],
  ['装修', '精装房收房要请验房师吗？'],
]

/**
 * The topic is looked up by its title, so a title in `ASKED` that differs from the options leaves
 * the category empty. `MEMBERS_FIRST` is declared further down, so this callback must not run
 * before the module has loaded.
 */
export const questions = table<Question>('Question', () =>
  ASKED.map(([topic, title, answerer], index) => {
    // `seedComments` numbers the first answers in the same way, which is what lets a question's id
    // serve as the id of its answer.
    const id = index + 1
    // Questions 1, 5 and 9 have their first answer as the best one: they are answered, and their
    // ids leave 1 when divided by 4. Question 10 points to comment 950 instead, and the others
    // have none. Odd ids belong to `member`, even ids to `memberWithoutIm`.
    return {
      id,
      title,
      category: topics.find((option) => option.title === topic)?.key ?? '',
      user_id: id % 2 ? member.id : accounts.memberWithoutIm.id,
      house_id: id === cases.question.bestByAdviser ? cases.house.complete : 0,
      is_top: Number(id === cases.question.bestByAdviser),
      best_answer_id: id === 10 ? MEMBERS_FIRST : answerer && id % 4 === 1 ? id : 0,
      created_at: hoursAgo(id * 30),
    }
  }),
)

/**
 * The keys are values of `object_type`. The number of texts under a key is also the largest number
 * of reviews that the general loop gives to one record.
 */
const SAID = {
  houses: [
    '去现场看过两次，户型方正，样板间的细节做得不错。',
    '位置好，配套也在陆续兑现，就是价格略高。',
    '楼间距比想象的大，园林示范区很漂亮。',
  ],
  communities: ['住了三年，物业响应很快，晚上也安静。', '买菜上学都方便，就是晚上车位有点紧张。'],
  users: ['很专业，把每套房子的优缺点都讲清楚了。', '回复及时，从看房到签约一直陪着，很省心。'],
  news: ['分析得很清楚，正好用得上。', '希望多写一些各个板块的对比。'],
  adviser_trends: ['看着不错，周末方便去看吗？'],
}

/** More reviews of the project "complete", newest first. */
const AT_LENGTH: Partial<Comment>[] = [
  { user_id: adviser.id, content: '我是春风里的置业顾问，5号楼的中间楼层还有房源，欢迎来现场看看。' },
  {
    content:
      '前后看了五个盘，最后还是定了这里。地铁口走过来六七分钟，小学就在隔壁街区，接送很方便。小区人车分流，楼间距有五十多米，冬天低楼层也能晒到太阳。三房的户型几乎没有浪费的面积，就是厨房略小，双开门冰箱得放到餐厅。价格不算便宜，但和周边的次新房比还算合理，推荐给有孩子的家庭。',
    tujis: gallery('house', 810, 5),
  },
  { user_id: 0, content: '路过进去看了看，接待很热情，沙盘讲得也清楚。', avg_score: 0 },
  { content: '车位配比不错，就是早高峰门口那条路有点堵。', avg_score: 3 },
  { content: '带父母去看的，他们很喜欢中间的花园。' },
  { content: '精装用的都是常见的牌子，收纳做得很足。' },
  { content: '离江边很近，晚饭后散步很舒服。' },
  { content: '商场还在建，眼下买东西要多走一站路。', avg_score: 3 },
]

/** The first id of more comments by the account "member": first a best answer, last one about a deleted project. */
const MEMBERS_FIRST = 950
/**
 * The first entry must stay first: it gets id 950, which question 10 names as its best answer.
 */
const BY_MEMBER: Partial<Comment>[] = [
  { object_type: 'questions', object_id: 10, content: '我们是每人每月先交一百元，月底多退少补，从没红过脸。' },
  { object_type: 'questions', object_id: 9, content: '我去年卖房时比成交价高挂了一点，留了议价的余地。' },
  { object_type: 'questions', object_id: 6, content: '住过顶楼，夏天确实热，但是真的安静。' },
  {
    object_type: 'users',
    object_id: 17,
    content: '带看很准时，税费也算得明明白白。',
    avg_score: 4,
    checked: 0,
    likes: 0,
  },
  {
    object_type: 'users',
    object_id: 18,
    content: '陪我看了六套房，从不催着下定。',
    avg_score: 5,
    tujis: gallery('room', 820, 2),
  },
  { object_type: 'houses', object_id: cases.house.deleted, content: '样板间不错，可惜已经卖完了。', avg_score: 4 },
]
/** More reviews of a community and a shop, so that their pages do not show all of them. */
const WELL_REVIEWED = [
  [
    'communities',
    cases.community.rising,
    'comment_community_tag',
    ['绿化养护得很好，秋天满园桂花香。', '离江边只有几分钟，适合晨跑。', '电梯去年刚换过，快递柜也够用。'],
  ],
  [
    'users',
    cases.shop.broker,
    'comment_user_tag',
    [
      '税费算得明明白白，和最后交的一分不差。',
      '帮我们和业主谈下来不少，过户也很顺利。',
      '推荐的几套都很对需求，没有白跑。',
    ],
  ],
] as const

/** More comments on the first article, so that they fill more than a page. */
const DISCUSSED = [
  '难怪最近看的四房都抢手，上周那套两天就没了。',
  '滨江区领跑不意外，学校和地铁都在那边。',
  '改善走俏，小两房是不是该降价了？',
  '表格做得清楚，存下来给爸妈看。',
  '作为卖家，看完心里有底了。',
  '希望下个月把云栖区单独列出来。',
  '成交量和我们中介店里的感受差不多。',
  '三房四房占六成，说明大家都在一步到位。',
  '价格没怎么动，量上来了，是个好信号。',
  '每个月都看这篇，比刷短视频靠谱。',
]

/** Comments that the accounts "adviser" and "agent" still have to review. */
const UNREVIEWED: Partial<Comment>[] = [
  {
    object_type: 'houses',
    object_id: 12,
    user_id: 6,
    content: '示范区比效果图还好看，拍了几张。',
    avg_score: 5,
    tujis: gallery('house', 830, 4),
  },
  { object_type: 'houses', object_id: 13, content: '请问什么时候加推小户型？' },
  { object_type: 'users', object_id: agent.id, content: '周末临时约看，也安排得很周到。', avg_score: 5 },
]

/** More answers to the question without a best answer. */
const RIVAL_ANSWERS: Partial<Comment>[] = [
  {
    user_id: agent.id,
    content:
      '先看手里的钱是不是三五年都用不上，再看已经还了多久。等额本息还过一半、等额本金还过三分之一的，利息大头已经付掉了，提前还的意义不大。真要还，同样的金额，缩短年限省下的利息是减少月供的两倍多；但如果收入不太稳定，把月供降下来更安心。另外记得问清银行有没有违约金，要提前多久预约。',
  },
  { user_id: adviser.id, content: '组合贷款的话，先还商业贷款的部分，它的利率更高。', likes: 9 },
  { user_id: memberWithoutVip.id, content: '我选的是减少月供，每个月轻松不少，攒够了再还一笔。' },
]

/** Late answers by brokers to a question that already has a best answer. */
const PILING_ON = [
  '五年从产证或契税票的日期算起，哪个早按哪个。',
  '“唯一”是按家庭算的，配偶和未成年子女名下的也要查。',
  '满五唯一可以免个税，签约前让业主先打一份住房证明。',
  '继承来的房子，年限一般接着原来的产证算。',
  '拿不准的话，带上产证到办税窗口核一下最稳妥。',
  '只满五年、不唯一的，个税照常要交。',
  '合同里最好写明：不是满五唯一的，多出的税由业主承担。',
]

/**
 * Ids come from separate ranges that must not meet: first answers below 100, automatic ids from
 * 100, then 940 for rival answers, 950 for `BY_MEMBER`, 970 for unreviewed comments, 1001 to 1100
 * for late answers and 1200 for the discussion. The reviews in `AT_LENGTH` start at
 * `cases.review.byAdviser`. Adding many comments without an id could run into these ranges.
 */
function seedComments(db: Db): Comment[] {
  const members = usersOf(db, 'member')
  const rows: Comment[] = []
  // Fills in a reviewed comment by a drawn member, then lets `fields` override anything. The
  // automatic id counts all rows so far, including those with an id of their own, so it shifts
  // when a comment is added earlier. The id is returned so that a reply can use it as `pid`.
  const add = (fields: Partial<Comment>, id = 100 + rows.length) => {
    // Drawn by id, so a comment with a fixed id keeps its values when others are added.
    const dice = random(`comment ${id}`)
    const written = hoursAgo(dice.int(3, 28))
    // Drawn even when `fields` names a user, so that the likes are drawn at the same point either
    // way.
    const user_id = dice.pick(members).id
    rows.push({
      id,
      pid: 0,
      user_id,
      tag: [],
      tujis: [],
      checked: 1,
      user_agent: userAgent(id),
      likes: dice.int(1, 30),
      publish_at: written,
      created_at: written,
      ...fields,
    })
    return id
  }

  // Unanswered questions are skipped but keep their number: there is no comment 4 or 12.
  for (const [index, [, , user_id, content]] of ASKED.entries())
    if (user_id) add({ object_type: 'questions', object_id: index + 1, user_id, content }, index + 1)
  // Its 52 likes exceed the 1 to 30 that `add` draws, so the most liked answer need not be the
  // best one. It follows ten answers and so gets id 110; answering another question in `ASKED`
  // would change that.
  add({
    object_type: 'questions',
    object_id: cases.question.bestByAdviser,
    user_id: 6,
    content: '上周刚去过，高楼层也还有几套。',
    likes: 52,
  })

  // The project `plain` gets no reviews here, and neither does a community without a score, so
  // that no reviews appear beside a missing score.
  const subjects = {
    houses: houses.all(db).filter(({ id }) => id !== cases.house.plain),
    communities: communities.all(db).filter(({ avg_score }) => avg_score),
    users: [...usersOf(db, 'agent'), ...usersOf(db, 'adviser')],
  }
  for (const object_type of ['houses', 'communities', 'users'] as const)
    for (const { id: object_id } of subjects[object_type]) {
      const dice = random(`reviews of ${object_type} ${object_id}`)
      // The record with id 1 gets every text, others a drawn number of them. Starting from
      // `object_id` varies the first text between records. The times lie in separate bands, 200 to
      // 300 hours ago, then 400 to 500, so a higher number is always older.
      times(object_id === 1 ? SAID[object_type].length : dice.int(1, SAID[object_type].length), (number) =>
        add({
          object_type,
          object_id,
          content: inTurn(SAID[object_type], object_id + number),
          avg_score: dice.int(4, 5),
          tag: someKeys(dice, object_type === 'users' ? 'comment_user_tag' : 'comment_community_tag', 2),
          publish_at: hoursAgo(number * 200 + dice.int(0, 100)),
        }),
      )
    }

  const project = { object_type: 'houses', object_id: cases.house.complete }
  // The id is kept for the adviser's reply below.
  const pid = add({
    ...project,
    user_id: member.id,
    content: '拍了几张样板间，给大家参考。',
    avg_score: 5,
    tujis: gallery('room', 800, 3),
    publish_at: hoursAgo(5),
  })
  // Published an hour after the review it answers. Its `pid` keeps it out of `commentsOn`.
  add({ ...project, pid, user_id: adviser.id, content: '感谢到访，有问题随时联系我。', publish_at: hoursAgo(4) })

  // Every text is used on each record. Article 4 and post 4 are passed over in this step.
  for (const object_type of ['news', 'adviser_trends'] as const)
    for (const object_id of [1, 2, 3, 5])
      for (const content of SAID[object_type]) add({ object_type, object_id, content })

  for (const [index, review] of AT_LENGTH.entries()) {
    const dice = random(`further review ${index}`)
    const [avg_score, tag] = [dice.int(4, 5), someKeys(dice, 'comment_community_tag', 2)]
    // The review is spread last, so a score of 0 or 3 in `AT_LENGTH` replaces the drawn 4 or 5.
    // The reviews are 30, 100, 170 hours old and so on, which keeps the list newest first.
    add(
      { ...project, avg_score, tag, publish_at: hoursAgo(30 + index * 70), ...review },
      cases.review.byAdviser + index,
    )
  }
  // The parent is one of the reviews just added, so `cases.review.long` must match its position in
  // `AT_LENGTH`. Without a time of their own, both replies are at most 28 hours old and thus newer
  // than that review.
  add({ ...project, pid: cases.review.long, content: '写得很详细，请问物业费是多少？' })
  add({ ...project, pid: cases.review.long, user_id: adviser.id, content: '谢谢认可，厨房可以选开放式的方案。' })

  for (const [index, said] of BY_MEMBER.entries()) add({ user_id: member.id, ...said }, MEMBERS_FIRST + index)
  for (const [object_type, object_id, tags, texts] of WELL_REVIEWED)
    for (const [index, content] of texts.entries()) {
      // Drawn by the text itself, so the score and tags stay with a review when the list is
      // reordered.
      const dice = random(content)
      // Counts back from the third-last member to the fifth-last, so there must be at least five
      // members. Both records get the same three reviewers.
      add({
        object_type,
        object_id,
        user_id: members.at(-3 - index)!.id,
        content,
        avg_score: dice.int(4, 5),
        tag: someKeys(dice, tags, 2),
        publish_at: hoursAgo(600 + index * 90),
      })
    }
  // With `checked` at 0, `commentsOn` leaves these out. A row that names no user gets 0 instead of
  // a drawn member.
  for (const [index, said] of UNREVIEWED.entries())
    add({ user_id: 0, checked: 0, likes: 0, publish_at: hoursAgo(index + 1), ...said }, 970 + index)
  // Ids 940 to 942; there is room for ten before they reach `MEMBERS_FIRST`.
  for (const [index, answer] of RIVAL_ANSWERS.entries())
    add({ object_type: 'questions', object_id: cases.question.undecided, ...answer }, 940 + index)

  // The members take turns, so that the discussion is not left to chance draws.
  for (const [index, content] of DISCUSSED.entries())
    add(
      { object_type: 'news', object_id: cases.news.richText, user_id: inTurn(members, index + 1).id, content },
      1200 + index,
    )

  const { buriedBest } = cases.answer
  // One number serves as answer and question here, because a first answer shares its question's
  // id. The row must already exist, so this has to follow the loop over `ASKED`. At 120 hours it
  // is older than all the late answers, which are 1 to 100 hours old, and comes after them when
  // sorted newest first.
  rows.find(({ id }) => id === buriedBest)!.publish_at = hoursAgo(120)
  // The authors are 90 consecutive user ids, so answers 91 to 100 return to the first ten.
  times(100, (number) =>
    add(
      {
        object_type: 'questions',
        object_id: buriedBest,
        user_id: cases.shop.brokerWithoutPhone + ((number - 1) % 90),
        content: inTurn(PILING_ON, number),
        likes: 0,
        publish_at: hoursAgo(number),
      },
      1000 + number,
    ),
  )
  // The rows are in the order of adding, not of ids or dates: those from 1200 come before those
  // from 1001.
  return rows
}

export const comments = table<Comment>('Comment', seedComments)

/** Returns the reviewed comments on a record, without replies. */
export const commentsOn = (db: Db, type: string, id: number) =>
  comments
    .all(db)
    .filter(
      (comment) => comment.object_type === type && comment.object_id === id && !comment.pid && comment.checked === 1,
    )
