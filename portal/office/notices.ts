/** The portal's own messages to its users. */
import type { NoticeRecord } from '@/api/records/member'
import { cases } from '../city/cases'
import { inTurn } from '../city/sketching'
import { accounts, type AccountType } from '../city/users'
import { dayOf, hoursAgo, table, times, type Db } from '../core'

interface Notice extends NoticeRecord {
  user_id: number
  type: string
}

/**
 * An absent or empty `params` drops the whole attribute: `link('order_list', '查看订单')` gives `<link
 * url="order_list" title="查看订单"/>`.
 */
const link = (url: string, title: string, params?: string) =>
  `<link url="${url}"${params ? ` params="${params}"` : ''} title="${title}"/>`

/**
 * The positions matter, because the seed of `notices` destructures them in this order.
 */
type Message = [type: string, title: string, content: string]

const TEXTS: Message[] = [
  [
    'system_message',
    '您关注的楼盘有新动态',
    `春风里5号楼已取得预售许可，本周六开放样板间。${link('house_detail', '查看楼盘', `id:${cases.house.complete}`)}`,
  ],
  ['comment_message', '收到一条新的点评', '孙浩然：回复很及时，讲解也很清楚，谢谢。'],
  [
    'system_message',
    '购房安全提醒',
    '<p>近期有人冒充平台客服，以“内部房源”为名收取定金。</p><p>平台不会要求您向个人账户转账。</p>' +
      '<p>签约前请核验产权证明和经纪人的从业信息。</p><p>如遇可疑情况，请保留记录并联系客服。</p>',
  ],
  ['appointment_message', '看房预约已确认', `时间为周六上午10点，请提前到达。${link('appointment_list', '查看预约')}`],
  ['system_message', '本月楼盘优选', `编辑实地走访，选出了这些好房。${link('house_collection', '去看看', 'id:1')}`],
  ['order_message', '订单支付成功', `感谢您的购买。${link('order_list', '查看订单')}${link('invoice', '申请发票')}`],
  [
    'system_message',
    '系统维护通知',
    `<p>时间：周日凌晨2点至4点</p><p>影响：暂停支付与提现</p><p>${link('https://example.com/notice', '公告全文')}</p>`,
  ],
]

/**
 * A higher number means an older message: 1 is 19 hours old, 2 is 38. The agent's daily report
 * links to the day of number `TEXTS.length + 1`, the same number that the seed gives it, so that
 * link and timestamp agree.
 */
const sentAt = (number: number) => hoursAgo(number * 19)

/** Messages for a single account type. They appear once, before `TEXTS` is repeated. */
const OF_KIND: Partial<Record<AccountType, Message>> = {
  agent: [
    'system_message',
    '客户日报',
    `今天的新增客户、轨迹和跟进已汇总。${link('client_report', '查看日报', `day:${dayOf(sentAt(TEXTS.length + 1))}`)}`,
  ],
  adviser: [
    'system_message',
    '分销项目开放报备',
    `春风里分销开始接受报备，保护期30天。${link('distribution_report', '报备客户', `distribution_id:${cases.distribution.open}`)}`,
  ],
  company: ['system_message', '分销佣金待结算', `有新的成交等待结算佣金。${link('distribution_deals', '查看成交')}`],
}

/** The number of unread messages by user id. The latest messages are the unread ones. */
const UNREAD = { [accounts.agent.id]: 12, [accounts.member.id]: 2, [accounts.agency.id]: 120 }

/**
 * Ids are built as `user_id * 1000 + number`, so they stay unique only while a user has fewer than
 * 1000 seeded messages.
 */
export const notices = table<Notice>('Message', () =>
  Object.values(accounts).flatMap(({ id: user_id, account_type_key: kind }) => {
    const unread = UNREAD[user_id] ?? 0
    const own = OF_KIND[kind]
    // Twice the unread count leaves at least as many read messages as unread ones: 12 unread give
    // 24 messages, 120 give 240. Without unread ones, each text still appears once, plus the
    // account type's own message.
    return times(Math.max(TEXTS.length + Number(!!own), unread * 2), (number) => {
      // The own message replaces one turn of the rotation, here number 8 after seven texts. Later
      // numbers keep the text they would have had anyway.
      const [type, title, content] = own && number === TEXTS.length + 1 ? own : inTurn(TEXTS, number)
      const is_read = Number(number > unread)
      return { id: user_id * 1000 + number, user_id, type, title, content, is_read, created_at: sentAt(number) }
    })
  }),
)

/** Sends a plain text message to a user. */
export function tell(db: Db, user_id: number, title: string, text: string) {
  // Message contents may hold markup such as `<p>` and `<link>`, so plain text is escaped. The
  // ampersand goes first, otherwise the `&lt;` made from `<` would turn into `&amp;lt;`.
  const content = text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
  notices.insert(db, { user_id, type: 'system_message', title, content, is_read: 0 })
}
