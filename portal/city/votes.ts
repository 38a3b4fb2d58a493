/** The site's votes, their candidates, and the single ballots. */
import type { Picture } from '@/api/records/parts'
import type { VoteConfig, VoteProjectRecord } from '@/api/records/vote'
import { daysAgo, inDays, random, table, type Db } from '../core'
import { cases } from './cases'
import { communities } from './communities'
import { houses } from './houses'
import { fixedPicture, gallery, paragraphs, picture, video } from './sketching'
import { accounts, users } from './users'

export interface VoteProject extends Omit<VoteProjectRecord, 'votes' | 'objects_count'> {
  /**
   * A key of KINDS, which also decides the table that contestantOf searches. A key missing from
   * KINDS would spread nothing, leaving the project without object_call and thumb.
   */
  object_type: string
  /** Candidates can enrol until then. */
  begin_time: string
  end_time: string
  config: VoteConfig
}

export interface VoteEntry {
  id: number
  /**
   * 0 for the candidates generated from VOTES; the broker's entry and the photos carry the id of a
   * demo account.
   */
  user_id: number
  project_id: number
  /**
   * An id among the houses, communities or users, depending on the project's object_type. Photos
   * have no such record and store 0.
   */
  object_id: number
  title: string
  thumb: string
  content: string
  tujis?: Picture[]
  video?: string
  votes: number
  clicks?: number
  created_at: string
}

const KINDS: Record<string, Pick<VoteProject, 'object_call' | 'thumb'>> = {
  houses: { object_call: '楼盘', thumb: fixedPicture('vote_houses') },
  communities: { object_call: '小区', thumb: fixedPicture('vote_communities') },
  advisers: { object_call: '顾问', thumb: fixedPicture('vote_people') },
  agents: { object_call: '经纪人', thumb: fixedPicture('vote_people') },
  agencies: { object_call: '门店', thumb: fixedPicture('vote_people') },
  custom: { object_call: '', thumb: fixedPicture('vote_houses') },
}

/** The start and the end, in days from today. */
const TIMES = { ahead: [5, 20], running: [-3, 12], ended: [-60, -30] } as const

const DAILY: VoteConfig = { vote_limit: 3, vote_limit_type: 1, vote_repeat: 1 }
/**
 * The limits are strings here but numbers in DAILY. The string '0' is truthy, so convert
 * vote_repeat and vote_limit_type before testing them.
 */
const ONCE_EACH: VoteConfig = { vote_limit: '2', vote_limit_type: '0', vote_repeat: '0', voted_limit_day: 500 }
const OPEN: VoteConfig = { ...DAILY, code_type: 1, vote_auth_limit: 'ip', voted_limit_hour: 100 }

const { vote } = cases

/** The candidates are ids of records of this kind, ordered by their number of votes. */
const VOTES: [
  id: number,
  title: string,
  kind: string,
  time: keyof typeof TIMES,
  candidates: number[],
  config?: VoteConfig,
][] = [
  [vote.endedCommunities, '年度宜居小区', 'communities', 'ended', [2, 1, 3, 4, 5]],
  [vote.onceEach, '最美小区评选', 'communities', 'running', [1, 2, 3, 5, 30], ONCE_EACH],
  [vote.endedHouses, '年度品质楼盘', 'houses', 'ended', [22, 1, 2, 6, 7, 12, 14]],
  [vote.houses, '我心中的好房子', 'houses', 'running', [1, 2, 22, 5, 6, 7, 12, 14, 15, 17, 19, 20]],
  [vote.enrolsHouses, '年度人气楼盘评选', 'houses', 'ahead', []],
  [vote.enrolsAdvisers, '金牌置业顾问评选', 'advisers', 'ahead', [42]],
  [vote.brokers, '口碑经纪人评选', 'agents', 'running', [14, 15, 16, 17]],
  [vote.photos, '最美我家摄影大赛', 'custom', 'running', []],
  [vote.endedAdvisers, '年度金牌顾问', 'advisers', 'ended', [47, 43]],
  [vote.captcha, '最受欢迎置业顾问', 'advisers', 'running', [47, 42, 43, 44, 45, 46], OPEN],
  [vote.endedBrokers, '年度金牌经纪人', 'agents', 'ended', [16, 17, 14, 18, 15]],
  [vote.endedAgencies, '年度诚信门店', 'agencies', 'ended', [31]],
  [vote.agencies, '邻里好门店评选', 'agencies', 'running', [31, 32, 33, 34]],
  [vote.endedEstates, '物业口碑', 'communities', 'ended', [6, 3, 2, 4, 1]],
]

const AWARDS = '前三名获年度人气奖杯，并在首页展示一个月。'
const MORE_AWARDS = [
  AWARDS,
  '第四至十名获荣誉证书。',
  '每天从投票的网友中抽取十位，送50元话费。',
  '连续投票七天，再送乔迁礼盒一份。',
].join('\n')

/**
 * Projects without their own config in VOTES get DAILY. Enrolment is open only for those still
 * ahead. The clicks grow with the number of candidates: 12 give 320 + 12 * 7919 = 95348, and none
 * give 320.
 */
export const voteProjects = table<VoteProject>('VoteProject', () =>
  VOTES.map(([id, title, object_type, time, candidates, config = DAILY]) => ({
    id,
    title,
    object_type,
    ...KINDS[object_type],
    description: `“${title}”由网友投票产生，结果将在活动结束后三个工作日内公布。刷票一经发现，取消参赛资格。`,
    awards: id === vote.onceEach ? MORE_AWARDS : id === vote.agencies ? '' : AWARDS,
    begin_time: inDays(TIMES[time][0]),
    end_time: inDays(TIMES[time][1]),
    allow_enroll: Number(time === 'ahead'),
    clicks: 320 + candidates.length * 7919,
    rank_object_color: '#FFFAF0',
    config,
  })),
)

/** Returns the candidate's record. */
export const contestantOf = (db: Db, kind: string, id: number) =>
  (kind === 'houses' ? houses : kind === 'communities' ? communities : users).find(db, id)

/**
 * The order matters: the leading candidate shows all the texts, the others only those from the
 * fourth on.
 */
const PLACE_TEXTS = [
  '出门就是公园，步行可到地铁站，学校和菜场都在十分钟的生活圈里。',
  '园林四季有花，人车分流，孩子可以放心地在楼下玩耍。',
  '物业二十四小时值守，报修当天上门，邻里活动每月都有。',
  '户型方正通透，每一户都有朝南的大阳台。',
  '喜欢这里的话，请为我们投上一票。',
]
const PERSON_TEXTS = ['用心对待每一次托付，把每一套房的优点和不足都讲清楚。', '感谢一路支持，请为我投上宝贵的一票！']

/**
 * Turns each candidate id in VOTES into an entry without an id, because voteEntries numbers them
 * after adding its own. A candidate's position decides its votes, so it must agree with the awards
 * in the users' records: adviser 47 leads vote.endedAdvisers and has ranking 1 there.
 */
function candidates(db: Db): Omit<VoteEntry, 'id'>[] {
  return VOTES.flatMap(([project_id, , kind, time, ids]) =>
    ids.map((object_id, at) => {
      // Each id in VOTES must exist in the table for its kind. The assertion checks nothing at run
      // time, and the `in` test below throws on undefined.
      const contestant = contestantOf(db, kind, object_id)!
      // Each place has 78% of the base votes of the one before: 5200, 4056, 3164 and so on. The
      // random extra of up to 90 must stay below the gap between neighbours to keep the order.
      // That holds for 12 candidates, whose last two bases are 433 and 338, but a 13th with 264
      // could overtake the 12th.
      const votes =
        time === 'ahead' ? 0 : Math.round(5200 * 0.78 ** at) + random(`votes ${project_id} ${at}`).int(0, 90)
      // Only users have an avatar, so this tells them from houses and communities, which have a
      // title and perhaps no thumb.
      const face =
        'avatar' in contestant
          ? { title: contestant.name, thumb: contestant.avatar, content: paragraphs(...PERSON_TEXTS) }
          : {
              title: contestant.title,
              thumb: contestant.thumb ?? '',
              content: paragraphs(...PLACE_TEXTS.slice(at ? 3 : 0)),
            }
      // Only the first candidate gets pictures and a video; for the others this is false, and
      // spreading false adds nothing. House 22, for example, gets the room pictures 110 and 111.
      const media = !at && { tujis: gallery('room', object_id * 5, 2), video: video(object_id) }
      return {
        ...face,
        ...media,
        user_id: 0,
        project_id,
        object_id,
        votes,
        clicks: votes * 3 + 17,
        created_at: daysAgo(9),
      }
    }),
  )
}

export const voteEntries = table<VoteEntry>('VoteObject', (db) => {
  const { id, name } = accounts.agent
  const broker = {
    user_id: id,
    object_id: id,
    project_id: vote.brokers,
    title: name,
    thumb: picture('face', id * 2 + 1),
    content: '<p>带看过的每一套房，我都先替您看过一遍。</p>',
    votes: 128,
    created_at: daysAgo(8),
  }
  // The second photo has neither a thumb nor votes, so both empty states occur in the data.
  const photos = [
    { title: '江边的小三房', thumb: picture('room', 830), votes: 86 },
    { title: '阳台上的花园', thumb: '', votes: 0 },
  ].map((entry) => ({
    ...entry,
    user_id: accounts.member.id,
    object_id: 0,
    project_id: vote.photos,
    content: '<p>花了半年，一点一点布置起来的家。</p>',
    created_at: daysAgo(7),
  }))
  // Ids follow the position: the broker's entry is 1, the photos are 2 and 3, and the candidates
  // start at 4. Anything inserted earlier shifts the ids after it.
  return [broker, ...photos, ...candidates(db)].map((entry, at) => ({ ...entry, id: at + 1 }))
})

export interface Ballot {
  id: number
  /** 0 for a visitor. */
  user_id: number
  project_id: number
  /**
   * The id of a VoteEntry, not the object_id of the candidate behind it.
   */
  entry_id: number
  created_at: string
}

/** On earlier days, the account "member" has given a project more votes than the daily limit, and a broker one. */
export const ballots = table<Ballot>('VoteLog', (db) => {
  // Takes the second entry in table order, not by votes. For vote.houses that is house 2; for
  // vote.brokers it is broker 14, because the demo agent's own entry comes first. A project with
  // fewer than two entries would give undefined.
  const second = (project: number) => voteEntries.all(db).filter(({ project_id }) => project_id === project)[1]!
  // The four house ballots fall 1, 2, 1 and 2 days ago: two on each day, within DAILY's vote_limit
  // of 3, but four in total. A count that ignores the date would therefore exceed the limit,
  // although none of them is from today.
  const [house, broker] = [second(vote.houses), second(vote.brokers)]
  return [house, house, house, house, broker].map(({ id: entry_id, project_id }, at) => ({
    id: at + 1,
    user_id: accounts.member.id,
    project_id,
    entry_id,
    created_at: daysAgo(1 + (at % 2)),
  }))
})
