/** The client books of brokers and advisers. */
import { houses } from '../city/houses'
import { isOnOffer, markets } from '../city/listings'
import { inTurn, picture } from '../city/sketching'
import { accounts, users, type User } from '../city/users'
import { dateTime, HOUR, hoursAgo, random, table, timeOf, times, type Db } from '../core'
import { subjectOf } from './subjects'

/** One person's interest in one project, listing or shop. */
export interface Client {
  id: number
  /** The broker or adviser. */
  user_id: number
  /** Clients with the same phone number are grouped in one collection. */
  collection_id: number
  client_name: string
  client_phone: string
  /** The client has called a privacy number, so their own number is never shown completely. */
  is_masked?: boolean
  client_avatar?: string
  /** The client's user id. */
  member_id?: number
  source: string
  object_type: string
  object_id: number
  notice: string
  /** The client's answers to the site's questions about their demand, by key. */
  demand: Record<string, unknown>
  created_at: string
}

export interface Revisit {
  id: number
  user_id: number
  client_id: number
  method: string
  client_status: string
  status: string
  content: string
  date_next: string
  content_next: string
  deal_time?: string
  room_no?: string
  mj?: number
  dj?: number
  zj?: number
  pay_method?: string
  created_at: string
}

/** An action of a client on the page of their project, listing or shop. */
export interface Track {
  id: number
  user_id: number
  client_id: number
  action_type: string
  action: string
  action_at: string
}

/** The ids of clients in particular states. `masked` belongs to the account "adviser", all others to "agent". */
export const clientCases = { complete: 1, masked: 2, foldedIntoComplete: 3, ofShop: 4, untouched: 5 }

const SURNAMES = [...'赵钱孙陈杨黄吴徐胡朱郭何梁宋郑谢韩唐冯董萧程曹袁']
const SOURCES = ['在线微聊', '电话咨询', '预约看房', '海报分享', '活动报名']
const WISHES = ['', '希望楼层高一些，采光好', '离地铁站步行十分钟以内', '要带车位，年底前能入住']

type Interest = Pick<Client, 'object_type' | 'object_id'>

function sketchClient(id: number, user_id: number, interest: Interest): Client {
  const dice = random(`client ${id}`)
  const isWoman = id % 2 === 1
  const answers = {
    budget: dice.pick(['150,200', '200,300']),
    rooms: [dice.pick(['2', '3'])],
    wishes: dice.pick(WISHES),
  }
  return {
    id,
    user_id,
    collection_id: 100 + id,
    client_name: inTurn(SURNAMES, id) + (isWoman ? '女士' : '先生'),
    client_phone: `${dice.pick([135, 137, 150, 186])}0000${3000 + id}`,
    client_avatar: picture('face', 200 + id),
    source: dice.pick(SOURCES),
    ...interest,
    notice: '',
    demand: interest.object_type !== 'rents' && dice.chance(0.7) ? answers : {},
    created_at: hoursAgo((id % 30 || 30) ** 2 + 1),
  }
}

export const clients = table<Client>('Client', (db) => {
  const [agent, adviser] = [accounts.agent.id, accounts.adviser.id]
  const member = users.get(db, accounts.member.id)
  const projects = houses.all(db).filter(({ adviser_ids }) => adviser_ids.includes(adviser))
  const project = (turn: number) => ({ object_type: 'houses', object_id: inTurn(projects, turn).id })
  const listing = (market: 'sales' | 'rents', turn: number) => {
    const own = markets[market].all(db).filter((row) => row.user_id === agent && isOnOffer(row))
    return { object_type: market, object_id: inTurn(own, turn).id }
  }

  const complete: Client = {
    ...sketchClient(clientCases.complete, agent, listing('sales', 3)),
    client_name: member.name,
    client_phone: member.phone,
    client_avatar: member.avatar,
    member_id: member.id,
    notice: '首套房，看重学区',
    demand: { budget: '200,300', rooms: ['3', '4'], area: '110', wishes: '孩子明年上小学，希望离学校近' },
    created_at: hoursAgo(24 * 12),
  }
  return [
    complete,
    {
      // Not the adviser's first project, because a picker would start with that one anyway.
      ...sketchClient(clientCases.masked, adviser, { object_type: 'houses', object_id: projects[1]?.id ?? 0 }),
      client_name: '李女士',
      client_phone: '13900003002',
      client_avatar: '',
      is_masked: true,
      source: '电话咨询',
    },
    { ...complete, ...listing('rents', 2), id: clientCases.foldedIntoComplete, notice: '买到之前先租半年', demand: {} },
    sketchClient(clientCases.ofShop, agent, { object_type: 'users', object_id: agent }),
    {
      ...sketchClient(clientCases.untouched, agent, listing('sales', 5)),
      client_avatar: '',
      source: '手动录入',
      demand: {},
      created_at: hoursAgo(1),
    },
    ...times(22, (number) => sketchClient(5 + number, agent, listing(number % 4 ? 'sales' : 'rents', number))),
    ...times(14, (number) => sketchClient(30 + number, adviser, project(number))),
  ]
})

/** Returns the collection for a phone number: that of the user's clients with the same number, or a new one. */
export function collectionFor(db: Db, { user_id, client_phone }: Pick<Client, 'user_id' | 'client_phone'>) {
  const all = clients.all(db)
  const known = all.find((client) => client.user_id === user_id && client.client_phone === client_phone)
  return known?.collection_id ?? Math.max(0, ...all.map(({ collection_id }) => collection_id)) + 1
}

/** The course of talks with a client, from the first one to the deal: method, client status, talk status and texts. */
const TALKS = [
  ['1', 'di', '1', '电话沟通了预算和区域，还在观望。', '发几套合适的房源'],
  ['2', 'zhong', '2', '微信发了户型图，约好周六上午看房。', '提前一天确认时间'],
  ['4', 'gao', '3', '已带看，对户型和采光满意，要回去和家人商量。', '问问家人的意见'],
  ['3', 'chengjiao', '4', '价格谈妥，已付定金。', ''],
] as const

const DEAL = { room_no: '3-1202', mj: 120, dj: 25_000, zj: 300, pay_method: 'quankuanzhifu' }

/** Returns `count` times between a client's creation and `hours` ago, oldest first. */
function momentsOf({ created_at }: Client, count: number, hours: number) {
  const [from, to] = [timeOf(created_at), Date.now() - hours * HOUR]
  return times(count, (number) => from + (Math.max(0, to - from) * number) / count)
}

const ageInHours = ({ created_at }: Client) => (Date.now() - timeOf(created_at)) / HOUR

/** Returns the events of all clients as rows with ids, newest first for each client. */
const historyOf = <T>(db: Db, happened: (client: Client) => T[]) =>
  clients
    .all(db)
    .filter(({ id }) => id !== clientCases.untouched)
    .flatMap((client) => happened(client).map((row) => ({ ...row, user_id: client.user_id, client_id: client.id })))
    .map((row, index) => ({ ...row, id: index + 1 }))
    .reverse()

export const revisits = table<Revisit>('ClientRevisit', (db) =>
  historyOf(db, (client) => {
    const dice = random(`revisits ${client.id}`)
    const age = ageInHours(client)
    const count = client.id === clientCases.complete ? 3 : age < 24 ? 0 : dice.int(0, TALKS.length)
    return momentsOf(client, count, client.id === clientCases.complete ? 20 : age / dice.int(3, 12)).map((at, turn) => {
      const [method, client_status, status, content, content_next] = TALKS[turn]!
      const date_next = content_next && dateTime(Math.ceil(at / HOUR + 72) * HOUR)
      const deal = client_status === 'chengjiao' && { ...DEAL, deal_time: dateTime(at) }
      return { method, client_status, status, content, content_next, date_next, ...deal, created_at: dateTime(at) }
    })
  }),
)

const ACTIONS = [
  ['view', '详情页'],
  ['view', '相册'],
  ['view', '周边配套'],
  ['im', '在线微聊'],
  ['call', '电话咨询'],
  ['enroll', '预约看房'],
] as const

export const tracks = table<Track>('ClientTrack', (db) =>
  historyOf(db, (client) => {
    const dice = random(`tracks ${client.id}`)
    const [count, hours] =
      client.id === clientCases.complete ? [18, 0.2] : [dice.int(1, 6), ageInHours(client) / dice.int(2, 4)]
    return momentsOf(client, count, hours).map((at) => {
      const [action_type, action] = dice.pick(ACTIONS)
      return { action_type, action, action_at: dateTime(at) }
    })
  }),
)

/**
 * Records an action of a user on a listing, a project or a shop. The user becomes a client of the person who has shared
 * it with them, otherwise of the person who offers it.
 */
export function noteDeed(
  db: Db,
  visitor: User | undefined,
  about: Interest,
  action_type: string,
  action: string,
  share_from?: unknown,
) {
  const { user_id, adviser_ids, id } = subjectOf(db, about) ?? {}
  const owner = users.find(db, share_from)?.id ?? (about.object_type === 'users' ? id : (adviser_ids?.[0] ?? user_id))
  if (!visitor || !owner || owner === visitor.id) return
  const who = { user_id: owner, client_phone: visitor.phone }
  const isSame = (client: Client) =>
    Object.entries({ ...who, ...about }).every(([field, value]) => client[field as keyof Client] === value)
  const client =
    clients.all(db).find(isSame) ??
    clients.insert(db, {
      ...who,
      ...about,
      collection_id: collectionFor(db, who),
      client_name: visitor.name,
      client_avatar: visitor.avatar,
      member_id: visitor.id,
      source: action,
      notice: '',
      demand: {},
    })
  tracks.insert(db, { user_id: owner, client_id: client.id, action_type, action, action_at: dateTime() })
}
