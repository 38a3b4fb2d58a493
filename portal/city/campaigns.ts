/** The site's campaigns, and the projects that take part in them. */
import type { CampaignPrize, EnvelopeRecord, LotteryRecord, TopicBindRecord, TopicRecord } from '@/api/records/campaign'
import { dayOf, daysAgo, inDays, table } from '../core'
import { cases } from './cases'
import { fixedPicture, paragraphs, picture } from './sketching'

/**
 * Draws and envelopes name their projects in house_ids, whereas topics keep theirs in binds.
 */
type OfProjects<T> = T & { house_ids: number[] }

/**
 * A stored topic refers to projects only by object_id and relate_id. The records behind these ids
 * are left out of the type, so a row holds no copy of a project.
 */
export interface Topic extends Omit<TopicRecord, 'object' | 'binds'> {
  /** The topic's projects. A public topic only shows the first one. */
  binds: Omit<TopicBindRecord, 'object' | 'relate'>[]
  shares: number
}

const { complete, redPacket, flagship, manyAdvisers, unpriced, pricedByRoom, oneSize, plain } = cases.house

/**
 * URLSearchParams encodes the Chinese text and takes strings only, hence String(height). Topic 1
 * asks for picture 41 with w=690 and h=200.
 */
const banner = (number: number, title: string, note: string, height: number) =>
  `${picture('banner', number)}?${new URLSearchParams({ title, note, w: '690', h: String(height) })}`

/**
 * Keeps the order of the ids, which matters where only the first project is shown: bind(1, 2, 22)
 * puts project 1 first.
 */
const bind = (...ids: number[]) => ids.map((object_id) => ({ object_id }))

/**
 * Fills in what most topics share. The fields in own are spread last and replace defaults whole,
 * so a topic's own binds are not merged with the default one. Without any, as for festival and
 * video, the topic has the project "complete".
 */
function topic(
  name: keyof typeof cases.topic,
  category: string,
  title: string,
  note: string,
  own: Partial<Topic>,
): Topic {
  const id = cases.topic[name]
  return {
    id,
    title,
    category,
    object_type: 'houses',
    button_image: banner(40 + id, title, note, name === 'comparison' ? 280 : 200),
    share_title: title,
    share_desc: note,
    share_icon: picture('house', 40 + id),
    clicks: 23,
    virtual_clicks: '100',
    content: paragraphs(
      '<b>活动须知</b>',
      '活动期间预约到访，即可领取到访礼一份。优惠以售楼处公示为准，不与其他活动同享。',
    ),
    is_default_agree: 1,
    binds: bind(complete),
    shares: 0,
    ...own,
  }
}

/**
 * The comparison pairs projects through relate_id: 1 with 2, and 3 with 5. The topic "unknown"
 * needs its explicit empty binds, as it would otherwise get the default project.
 */
export const topics = table<Topic>('Topic', () => [
  topic('offers', 'house_more', '好房特惠季', '热门楼盘 限时优惠', {
    binds: bind(complete, redPacket, flagship),
    relate_message: 'activity',
    activity_type: ['houses_activities', 'houses_groupbuys', 'condo_tours', 'red_packets'],
    is_fix_button: 1,
  }),
  topic('comparison', 'house_db', '热盘大对比', '价格 户型 配套一次看清', {
    binds: [
      { object_id: complete, relate_id: redPacket, share_title: '春风里和澜江壹号，你选谁' },
      { object_id: plain, relate_id: unpriced },
    ],
  }),
  topic('festival', 'house_jr', '新春置业节', '新年安新家 好礼享不停', { is_show_bottom: 1 }),
  topic('video', 'house_sp', '视频看好房', '足不出户 实景漫游', { is_show_bottom: 1 }),
  topic('promotion', 'house_tg', '臻品新盘', '一线江景 盛大开放', {
    binds: bind(complete, pricedByRoom),
    is_show_bottom: 1,
  }),
  topic('advisers', 'house_more', '金牌顾问带看', '一对一讲解 专车接送', {
    binds: bind(manyAdvisers, unpriced, plain),
    relate_message: 'adviser',
  }),
  topic('pictures', 'house_more', '本月新盘', '先看先选', {
    binds: [{ object_id: flagship, show_image: banner(51, '栖湖而居', '新品加推', 380) }, ...bind(oneSize)],
    relate_message: 'form',
    show_type: 'image',
    is_default_agree: 0,
  }),
  topic('openForms', 'house_more', '周末开放日', '预约即享到访礼', {
    binds: bind(oneSize),
    relate_message: 'form',
    is_display: 1,
  }),
  topic('public', 'house_jr', '全城购房节', '人人有礼', {
    binds: bind(redPacket),
    is_public: 1,
    is_show_bottom: 0,
    is_fix_button: 1,
  }),
  topic('unknown', 'house_next', '敬请期待', '新专题筹备中', { binds: [], is_fix_button: 1 }),
])

/**
 * Ids follow the position, from 11 to 18, so a prize inserted in the middle renumbers those after
 * it. The description also decides is_default, which is 1 only for a prize without one.
 */
const PRIZES: CampaignPrize[] = [
  ['智能手机', 'phone', '新款智能手机一部'],
  ['现金红包', 'packet', '88元现金红包'],
  ['谢谢参与', 'blossom', ''],
  ['购房抵用券', 'coupon', '2000元购房抵用券'],
  ['电饭煲', 'cooker', '品牌电饭煲一台'],
  ['100积分', 'coins', '可在付款时抵扣'],
  ['50元话费', 'cash', '50元话费充值卡'],
  ['乔迁礼盒', 'gift', '乔迁礼盒一份'],
].map(([title, name, desc], at) => ({
  id: at + 11,
  title,
  desc,
  thumb: fixedPicture(`prize_${name}`),
  is_default: Number(!desc),
}))

export type Draw = OfProjects<
  LotteryRecord & { title: string; thumb: string; prizes: CampaignPrize[]; unlimited?: boolean }
>

/**
 * Takes a single project and wraps it in house_ids. Fields in own win over the defaults, as in
 * topic.
 */
function draw(name: keyof typeof cases.draw, title: string, house: number, own: Partial<Draw> = {}): Draw {
  const id = cases.draw[name]
  // By default, redeem_term_type 2 goes with a number of days. A draw that switches to type 1 has
  // to bring its own start and end times, and still carries the unused default of 30 days.
  return {
    id,
    title,
    thumb: banner(42 + id, title, '到访抽家电 天天有好礼', 160),
    house_ids: [house],
    lottery_type: 1,
    prizes: PRIZES,
    end_time: inDays(12),
    share_title: '新年看房，转出好运来',
    share_desc: '帮我点一下，一起抽大奖',
    virtual_enrolls: 1200,
    clicks: 368,
    clients: 52,
    activity_desc: '活动期间，登录即可参与抽奖，奖品数量有限，抽完为止。',
    visit_minapp_award_times: 3,
    appointment_award_times: 2,
    team_award_times: 1,
    team_award_limit: 4,
    redeem_desc: '凭中奖纪录和本人手机号到售楼处领取。',
    redeem_term_type: 2,
    redeem_available_days: 30,
    redeem_address: '春风里售楼处一楼前台',
    redeem_tel: '400-000-0000',
    ...own,
  }
}

/**
 * Dates are relative to today, so the first three draws stay open and the last stays over. The
 * slice keeps the prizes 11 to 15.
 */
export const draws = table<Draw>('Lottery', () => [
  draw('wheel', '幸运大转盘', complete),
  draw('grid', '幸运九宫格', flagship, {
    lottery_type: 2,
    unlimited: true,
    redeem_term_type: 1,
    redeem_term_start_time: dayOf(daysAgo(3)),
    redeem_term_end_time: dayOf(inDays(30)),
  }),
  draw('fivePrizes', '到访转好礼', oneSize, {
    prizes: PRIZES.slice(0, 5),
    visit_minapp_award_times: 1,
    team_award_limit: 3,
  }),
  draw('ended', '国庆大抽奖', manyAdvisers, { end_time: daysAgo(20) }),
])

/** The passphrase of all red envelopes that need one. Their rules contain it. */
export const PASSPHRASE = '新年快乐'

/**
 * The type decides the rules: 1 needs the passphrase, 2 needs helpers' points, and 3 needs both.
 */
function envelope(
  name: keyof typeof cases.envelope,
  title: string,
  envelope_type: number,
  house: number,
): OfProjects<EnvelopeRecord> {
  // Steps that do not apply become false and are filtered out before numbering, so type 1 has
  // steps 1 and 2 without a gap, and type 3 has three. The 10 points in the text must agree with
  // team_help_count below.
  const steps = [
    envelope_type > 1 && '邀请好友助力，集满10个红包点。',
    envelope_type !== 2 && `输入口令“${PASSPHRASE}”。`,
    '拆开红包后点击领取，现金将存入<a href="/main/wallet/wallet">我的钱包</a>。每人限领一次。',
  ]
  return {
    id: cases.envelope[name],
    title,
    thumb: '',
    envelope_type,
    house_ids: [house],
    start_time: daysAgo(3),
    end_time: inDays(12),
    desc: paragraphs(...steps.filter(Boolean).map((step, at) => `${at + 1}. ${step}`)),
    team_help_count: 10,
    virtual_joins: 3850,
    share_title: '红包迎新年，现金等你拆',
    share_desc: '最高88元，人人有份',
    share_icon: fixedPicture('prize_packet'),
    ...(envelope_type === 3 && {
      background_color: '#FFE9C4',
      prizes: [{ id: 1, title: '现金红包', desc: '最高88元' }],
    }),
  }
}

/**
 * The numbers 1 to 3 are types. They equal the envelopes' ids in cases only by coincidence, so
 * neither can be derived from the other.
 */
export const envelopes = table<OfProjects<EnvelopeRecord>>('Envelope', () => [
  envelope('passphrase', '口令红包', 1, redPacket),
  envelope('points', '好友助力红包', 2, oneSize),
  envelope('both', '新年口令红包', 3, manyAdvisers),
])
