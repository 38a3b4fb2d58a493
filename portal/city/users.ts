import type { Contestant } from '@/api/records/parts'
import { daysAgo, inDays, random, table, times, type Db } from '../core'
import { districtOf, placeOf, quarters } from '../settings/places'
import { cases, withCases } from './cases'

export type AccountType = 'member' | 'agent' | 'agency' | 'adviser' | 'company' | 'admin' | 'resident'

export interface User extends Contestant {
  id: number
  account_type_key: AccountType
  account_type_title: string
  role_id: number
  role_key: string
  role_title: string
  role_expire: string
  username: string
  password: string
  name: string
  nickname: string
  avatar: string
  phone: string
  email: string
  /** The chat account. Empty until the user needs one. */
  yx_accid: string
  yx_token: string
  /** The agency that a broker works for; 0 for none. */
  agency_id: number
  is_vip: number
  is_pay: number
  point: number
  balance: number
  auths: { chongzhirenzheng: { is_renzheng: number } }
  /** The key of the quarter where they work. */
  region: string
  /** Years of experience. */
  cynx: number
  clicks: number
  avg_score: string
  /** When the top promotion of their shop ends. */
  date_top: string
  created_at: string
  /** Option keys and ids. Missing until the user has chosen them in the profile. */
  agent_regions?: string[]
  main_community?: string[]
  service_time?: string
  /** The notice of their shop. */
  dpgg?: string
  /** A firm's short name and its address. */
  company?: string
  address?: string
  wechat_account?: string
  card_qr_code?: string
  /** 1 once they have asked to close the account. */
  is_close_apply?: number
  /** Has a shop, but no listings, projects or clients yet. */
  is_new?: boolean
}

/** The SMS code in all forms, because the demo sends no text messages. */
export const TEXTED_CODE = '123456'
/** The text of every captcha, so that tests can solve them. */
export const CAPTCHA_TEXT = '2468'
const PASSWORD = 'demo1234'

const kinds: Record<AccountType, string> = {
  member: '普通会员',
  agent: '经纪人',
  agency: '经纪公司',
  adviser: '置业顾问',
  company: '售楼公司',
  admin: '管理员',
  resident: '驻场人员',
}

export const accountTitle = (kind: AccountType) => kinds[kind]

type Role = Pick<User, 'account_type_key' | 'account_type_title' | 'role_id' | 'role_key' | 'role_title'>

const role = (
  role_id: number,
  account_type_key: AccountType,
  role_title = kinds[account_type_key],
  role_key: string = account_type_key,
): Role => ({ account_type_key, account_type_title: kinds[account_type_key], role_id, role_key, role_title })

/** All roles. If an account type has two, the paid one is the last. */
export const roles = [
  role(1, 'admin'),
  role(2, 'member'),
  role(4, 'agent', '普通经纪人'),
  role(5, 'agent', '高级经纪人', 'agent_2'),
  role(6, 'agency'),
  role(7, 'company'),
  role(8, 'adviser', '普通顾问', 'adviser_1'),
  role(9, 'adviser', '金牌顾问', 'adviser_2'),
  role(10, 'resident'),
]

export const highestRole = (kind: AccountType) => roles.findLast((each) => each.account_type_key === kind)!
const lowestRole = (kind: AccountType) => roles.find((each) => each.account_type_key === kind)!

type Sketch = Pick<User, 'id' | 'account_type_key' | 'name'> & Partial<User>

const sketch = (id: number, account_type_key: AccountType, name: string, rest: Partial<User> = {}): Sketch => ({
  id,
  account_type_key,
  name,
  ...rest,
})

const uncertified = { auths: { chongzhirenzheng: { is_renzheng: 0 } }, is_vip: 0, is_pay: 0, balance: 0 }

/** The demo accounts: one for each type and state of user, with the names in "/demo/accounts". */
export const accounts = {
  member: sketch(1, 'member', '周雨桐', { is_vip: 1, point: 2000, email: 'yutong@example.com' }),
  memberWithoutPhone: sketch(2, 'member', '吴桐', { phone: '' }),
  memberWithoutIm: sketch(3, 'member', '郑可欣', { yx_accid: '', yx_token: '' }),
  memberWithoutVip: sketch(4, 'member', '孙浩然', { point: 0, balance: 0 }),
  /** Has also asked to close the account. */
  memberUpgradePending: sketch(5, 'member', '冯思远', { is_close_apply: 1 }),
  memberUpgradeRefused: sketch(6, 'member', '何嘉怡'),
  agent: sketch(11, 'agent', '林晓', { agency_id: 31 }),
  uncertifiedAgent: sketch(12, 'agent', '高子轩', { ...uncertified, ...lowestRole('agent') }),
  agentWithoutQuota: sketch(13, 'agent', '罗文博', { agency_id: 32 }),
  agency: sketch(31, 'agency', '安居经纪'),
  adviser: sketch(41, 'adviser', '苏婉'),
  company: sketch(51, 'company', '澜江置业'),
  admin: sketch(61, 'admin', '站点管理员'),
  resident: sketch(62, 'resident', '唐立新'),
}

export type AccountName = keyof typeof accounts

const townspeople = [
  ...['陈静', '王磊', '李思琪', '张宇航', '刘芳', '赵明轩', '黄丽娟', '徐峰', '马晓燕'].map((name, index) =>
    sketch(14 + index, 'agent', name, { agency_id: 31 + (index % 4) }),
  ),
  sketch(23, 'agent', '朱建国'),
  ...['好邻居地产', '万家置业', '金钥匙房产'].map((name, index) => sketch(32 + index, 'agency', name)),
  ...['沈悦', '韩东', '许诺', '曹颖', '邓超群'].map((name, index) => sketch(42 + index, 'adviser', name)),
  sketch(47, 'adviser', '顾清妍', {
    awards: [{ project_id: cases.vote.endedAdvisers, project_title: '年度金牌顾问', ranking: 1 }],
    voting_projects: [{ id: cases.vote.captcha, title: '最受欢迎置业顾问' }],
  }),
  sketch(48, 'adviser', '陆一鸣', { is_vip: 0, yx_accid: '', yx_token: '' }),
  ...['叶知秋', '方远'].map((name, index) => sketch(49 + index, 'adviser', name, { is_vip: 0 })),
  ...['宋佳宁', '程亮'].map((name, index) => sketch(52 + index, 'adviser', name)),
]

const SURNAMES = '钱蒋卫秦尤施孔严华魏陶'
const GIVEN_NAMES = ['雅琴', '志远', '若溪', '俊杰', '慧敏', '海涛', '梦洁', '家豪']

const newcomer = (id: number, kind: AccountType, name: string, rest: Partial<User> = {}) =>
  sketch(id, kind, name, { is_new: true, is_vip: 0, is_pay: 0, avg_score: '0', clicks: id % 40, ...rest })

/** New users, so that the list of brokers has more than a hundred entries. */
const newcomers = [
  newcomer(cases.shop.newAgency, 'agency', '新巢不动产'),
  newcomer(cases.shop.newAdviser, 'adviser', '姜屿', lowestRole('adviser')),
  newcomer(cases.shop.companyWithoutProjects, 'company', '远帆营销'),
  ...times(SURNAMES.length * GIVEN_NAMES.length, (number) => {
    const id = cases.shop.newBroker + number - 1
    const name = `${SURNAMES[number % SURNAMES.length]}${GIVEN_NAMES[number % GIVEN_NAMES.length]}`
    const avatar = `/pictures/face/${id * 2 + Number(number % 2 === 0)}.svg`
    return newcomer(id, 'agent', name, { ...lowestRole('agent'), avatar, cynx: number % 3 })
  }),
]

const WOMEN = new Set([1, 3, 6, 11, 14, 16, 18, 20, 22, 41, 42, 44, 45, 47, 49, 52])

/** The users who can be added on WeChat: by account name, by QR code or by both. */
const WECHAT: Record<number, Partial<User>> = {
  14: { wechat_account: 'chenjing_home', card_qr_code: '/pictures/qrcode.png?path=/shop/broker/detail' },
  15: { wechat_account: 'wanglei_88' },
  42: { card_qr_code: '/pictures/qrcode.png?path=/shop/adviser/detail' },
}

/** Returns a logo for a firm, otherwise a face. Faces with odd numbers are women. */
const avatarOf = ({ id, account_type_key: kind }: Sketch) =>
  kind === 'agency' || kind === 'company'
    ? `/pictures/logo/${id}.svg`
    : `/pictures/face/${id * 2 + Number(WOMEN.has(id))}.svg`

/** Returns the default notice and address of a user's shop. */
function shopOf({ id, account_type_key: kind, region }: User): Partial<User> {
  if (kind === 'member') return {}
  const [district, quarter] = [districtOf(region)?.title, placeOf(region)?.title]
  return {
    dpgg: `扎根${quarter}，只推荐实地看过的房子。`,
    ...((kind === 'agency' || kind === 'company') && {
      address: `${district}${quarter}商业街${random(`store ${id}`).int(2, 88)}号`,
    }),
  }
}

function complete(user: Sketch): User {
  const { id, account_type_key: kind, name } = user
  const dice = random(`user ${id}`)
  const isPaying = kind === 'agent' || kind === 'adviser'
  const completed = {
    ...highestRole(kind),
    role_expire: isPaying ? inDays(dice.int(60, 300)) : '',
    username: `user${id}`,
    password: PASSWORD,
    nickname: name,
    avatar: avatarOf(user),
    phone: String(13800000000 + id),
    email: '',
    yx_accid: `user_${id}`,
    yx_token: `im-token-${id}`,
    agency_id: 0,
    is_vip: Number(kind !== 'member'),
    is_pay: Number(isPaying),
    point: 300,
    balance: 500,
    auths: { chongzhirenzheng: { is_renzheng: 1 } },
    region: dice.pick(quarters).key,
    cynx: dice.int(2, 12),
    clicks: dice.int(200, 4000),
    avg_score: (dice.int(42, 50) / 10).toFixed(1),
    date_top: '',
    created_at: daysAgo(dice.int(90, 900)),
    ...WECHAT[id],
    ...user,
  }
  return { ...shopOf(completed), ...completed }
}

export const users = table<User>('User', () => {
  const award = (ranking: number) => [{ project_id: cases.vote.endedBrokers, project_title: '年度金牌经纪人', ranking }]
  return withCases([...Object.values(accounts), ...townspeople, ...newcomers].map(complete), cases.shop, {
    broker: { avg_score: '4.6', awards: award(3), voting_projects: [{ id: 7, title: '口碑经纪人评选' }] },
    brokerWithoutMedal: { awards: award(5) },
    brokerWithoutPhone: { phone: '' },
    newBroker: { cynx: 0, yx_accid: '', yx_token: '', dpgg: '' },
    agency: { awards: [{ project_id: cases.vote.endedAgencies, project_title: '年度诚信门店', ranking: 1 }] },
  })
})

/** Returns the users of an account type, without the new ones. */
export const usersOf = (db: Db, kind: AccountType) =>
  users.all(db).filter((user) => user.account_type_key === kind && !user.is_new)

/** Registers a new member. Without a password, they can only log in with an SMS code. */
export function addMember(db: Db, fields: Partial<User>): User {
  const user = users.insert(db, complete(sketch(0, 'member', '')))
  const name = `用户${fields.phone?.slice(-4) ?? user.id}`
  const fresh = { phone: '', password: '', point: 0, balance: 0, created_at: daysAgo(0), ...fields }
  return Object.assign(user, complete(sketch(user.id, 'member', name, fresh)))
}

/** Returns a user's data for that user. */
export const profile = ({ password: _password, ...user }: User, db: Db) => ({
  ...user,
  agency_name: users.find(db, user.agency_id)?.nickname ?? '',
})

/** Returns a user's public data. */
export function person(user: User, db: Db) {
  const {
    yx_token: _token,
    username: _name,
    email: _email,
    balance: _balance,
    point: _point,
    ...open
  } = profile(user, db)
  return open
}
