/** The data of the chat service: accounts, friends and messages. */
import type { ImMessageRecord, ImUserRecord } from '@/platform/im'
import { cases } from '../city/cases'
import { sales } from '../city/listings'
import { inTurn, picture } from '../city/sketching'
import { accounts, accountTitle, users } from '../city/users'
import { state, times, type Db } from '../core'

export const MINUTE = 60_000
const DAY = 24 * 60

/** A message without `flow`: whether it is "in" or "out" depends on the account that loads it. */
export type Message = Omit<ImMessageRecord, 'flow'> & { isRecalled?: boolean }
export type Body = Pick<Message, 'type' | 'text' | 'file' | 'content' | 'pushContent' | 'tip'>

interface Chatter {
  friends: Set<string>
  blacklist: Set<string>
  /** The open sessions: for each peer, the number of unread messages. */
  unread: Map<string, number>
  /** The fields of the chat profile that the user has changed. */
  profile: Partial<ImUserRecord>
}

const accountOf = (id: number) => `user_${id}`
const guest = (number: number) => `guest_${number}`

/** The peers of the account "member" in particular states. */
export const chatCases = {
  /** Every kind of message over three days, the last two unread. Has a WeChat number and a QR picture. */
  everyKind: accountOf(14),
  /**
   * An agent whose chat profile says "置业顾问". Has only a WeChat number. Sent a location, a card that cannot be read and
   * one that leads to a foreign page.
   */
  oddMessages: accountOf(15),
  /** Has only a WeChat QR picture. */
  voice: accountOf(42),
  withoutSession: accountOf(18),
  blocksMe: accountOf(21),
  blocked: guest(900),
  /** Wrote five unread messages without being a friend. */
  stranger: accountOf(43),
}

/** The account "agency" has 300 friends and more than 99 unread messages; "company" and "resident" have 151 and 150. */
const CROWDS = {
  [accounts.agent.id]: 6,
  [accounts.agency.id]: 300,
  [accounts.company.id]: 151,
  [accounts.resident.id]: 150,
}

const SURNAMES = [...'赵钱孙李周吴郑王冯陈蒋沈韩杨朱秦许何吕张孔曹严']
const GIVEN_NAMES = [
  '雅琴',
  '志远',
  '欣怡',
  '俊杰',
  '思涵',
  '建华',
  '梦瑶',
  '子豪',
  '秀英',
  '一鸣',
  '佳宁',
  '海涛',
  '若曦',
  '国栋',
]
const QUESTIONS = [
  '这套房子还在吗？',
  '价格还能再谈谈吗',
  '周末方便看房吗[可爱]',
  '首付大概要多少？',
  '好的，谢谢！',
  '小区有车位吗？对口的是哪所小学？',
  '我和家里人再商量一下',
]

/** Returns the chat profile of a user, or of a guest who only exists in the chat service. */
export function chatUser(db: Db, account: unknown): ImUserRecord | undefined {
  const user = users.all(db).find(({ yx_accid }) => yx_accid && yx_accid === account)
  if (user) {
    const { yx_accid, nickname: nick, avatar, account_type_title: account_type } = user
    const custom = JSON.stringify({ account_type, user_id: user.id })
    return { account: yx_accid, nick, avatar, custom, ...chats(db).chatter(yx_accid).profile }
  }
  const number = Number(/^guest_(\d+)$/.exec(String(account))?.[1])
  if (!number) return undefined
  return {
    account: guest(number),
    nick: account === chatCases.blocked ? '低息装修贷' : inTurn(SURNAMES, number) + inTurn(GIVEN_NAMES, number),
    avatar: picture('face', 300 + number),
    custom: JSON.stringify({ account_type: accountTitle('member') }),
  }
}

const text = (words: string): Body => ({ type: 'text', text: words })
const custom = (content: object): Body => ({ type: 'custom', content: JSON.stringify(content) })
const photo = (number: number): Body => ({ type: 'image', file: { url: picture('room', number), w: 800, h: 600 } })
const voice = (seconds: number): Body => ({
  type: 'audio',
  file: { url: `/pictures/voice/${seconds}.mp3`, ext: 'mp3', dur: seconds * 1000 },
})

export const autoReply = (phone: string) =>
  custom({
    object_type: 'auto_reply',
    context: '您好，我正在带客户看房，稍后回复您。如有急事，请直接给我打电话。',
    phone,
  })

function saleCard(db: Db, id: number) {
  const { title, thumb, shi, ting, mj, zj } = sales.get(db, id)
  const facts = { desc: `${shi}室${ting}厅${mj}㎡`, price: `${zj}万`, path: `/sale/detail?id=${id}` }
  return { object_type: 'sales', object_id: id, title, thumb, tag: '二手房', ...facts }
}

/** The sender, the age in minutes, and the content of a message. */
type Line = [who: 'me' | 'peer', minutesAgo: number, body: Body]

function membersTalks(db: Db): Record<string, { unread?: number; lines: Line[] }> {
  const card = saleCard(db, cases.sale.recommended)
  const review = { name: 'shopCommentForm', query: { id: 14 } }
  const invitation = '经纪人陈静竭诚为您服务，您十分的满意将是我前进的动力。陈静诚邀您对本次服务进行评价。'
  return {
    [chatCases.everyKind]: {
      unread: 2,
      lines: [
        ['me', 3 * DAY, custom(card)],
        ['me', 3 * DAY - 1, text('您好，这套还在吗？周末想看房。')],
        ['peer', 3 * DAY - 1, autoReply(users.get(db, 14).phone)],
        ['peer', DAY, text('在的，业主诚心出售。先给您看看客厅[可爱]')],
        ['peer', DAY - 1, photo(7)],
        ['me', DAY - 1, text('采光不错[强][强]')],
        ['peer', DAY - 2, custom({ text: invitation, object_type: 'comment', path: review, pc_path: review })],
        ['peer', 27, { type: 'tip', tip: '请勿向个人账户转账，谨防诈骗' }],
        ['me', 26, voice(3)],
        ['peer', 13, voice(8)],
        ['peer', 12, text('周六上午 10 点方便吗？我在小区南门等您')],
      ],
    },
    [accountOf(accounts.adviser.id)]: {
      unread: 1,
      lines: [
        ['me', 95, text('样板间开放了吗？')],
        ['peer', 41, text('今天刚开放，给您拍了一张')],
        ['peer', 40, photo(12)],
      ],
    },
    [accountOf(accounts.agent.id)]: {
      lines: [
        ['peer', DAY + 200, text('业主说价格还可以再谈，您看什么时候方便过来面谈？')],
        ['me', DAY + 190, text('好的，我和家里人商量一下')],
      ],
    },
    [chatCases.oddMessages]: {
      lines: [
        ['peer', 2 * DAY + 2, { type: 'custom', content: '{"title": "写到一半' }],
        [
          'peer',
          2 * DAY + 1,
          custom({ ...card, title: '限时领取购房补贴', path: '/pages/webview?url=https://example.com' }),
        ],
        ['peer', 2 * DAY, { type: 'geo' }],
      ],
    },
    [chatCases.voice]: { lines: [['peer', 4 * DAY, voice(5)]] },
    [chatCases.blocksMe]: { lines: [['me', 9 * DAY, text('这套的价格还是太高了')]] },
    [chatCases.blocked]: { lines: [['peer', 12 * DAY, text('装修贷款了解一下，当天放款')]] },
    [chatCases.stranger]: { unread: 5, lines: times(5, (number) => ['peer', 70 - number, text('新盘加推，欢迎咨询')]) },
  }
}

export const chats = state((db) => {
  const chatters = new Map<string, Chatter>()
  /** The oldest first. */
  const messages: Message[] = []

  function chatter(account: string): Chatter {
    if (!chatters.has(account))
      chatters.set(account, { friends: new Set(), blacklist: new Set(), unread: new Map(), profile: {} })
    return chatters.get(account)!
  }

  function befriend(one: string, other: string) {
    chatter(one).friends.add(other)
    chatter(other).friends.add(one)
  }

  function talk(me: string, peer: string, lines: Line[], unread = 0) {
    if (peer !== chatCases.stranger) befriend(me, peer)
    chatter(me).unread.set(peer, unread)
    chatter(peer).unread.set(me, 0)
    for (const [who, minutesAgo, body] of lines) {
      const [from, to] = who === 'me' ? [me, peer] : [peer, me]
      messages.push({ ...body, from, to, time: Date.now() - minutesAgo * MINUTE, idClient: `old-${messages.length}` })
    }
  }

  const member = accountOf(accounts.member.id)
  for (const [peer, { lines, unread }] of Object.entries(membersTalks(db))) talk(member, peer, lines, unread)
  befriend(member, chatCases.withoutSession)
  chatter(chatCases.oddMessages).profile.custom = JSON.stringify({ account_type: accountTitle('adviser') })
  chatter(member).blacklist.add(chatCases.blocked)
  chatter(chatCases.blocksMe).blacklist.add(member)

  for (const [id, count] of Object.entries(CROWDS)) {
    for (let number = 1; number <= count; number++) {
      const question: Line = ['peer', number * 47, text(inTurn(QUESTIONS, number))]
      talk(accountOf(Number(id)), guest(number), [question], number % 2)
    }
  }

  return { chatter, befriend, messages }
})
