/*
 * Derives a user's back-office menu from one static table, in which each entry lists the account
 * types that may see it. The table is filtered by the user's account_type_key, the account types
 * are stripped from what remains, and groups left without entries are dropped. The result keeps
 * the order of the table.
 */
import type { AccountType, User } from '../city/users'
import type { MenuNode } from './menus'

/**
 * The account types come last as a rest element, so that adminMenu can collect them with one
 * pattern. An entry without them would be shown to nobody.
 */
type Entry = [key: string, title: string, ...holders: AccountType[]]

/**
 * The order here is the order of the sale and rent entries, because Object.keys passes these keys
 * to business.
 */
const KINDS: Record<string, string> = {
  Shop: '商铺',
  Office: '写字楼',
  Park: '车位',
  Land: '土地',
  Store: '仓库',
  Plant: '厂房',
}

/** Returns the entries for commercial property: "businessSaleShopList" and so on. */
const business = (deal: string, title: string, kinds: string[]) =>
  kinds.map((kind): Entry => [`business${deal}${kind}List`, KINDS[kind] + title, 'agent', 'agency', 'admin'])

/**
 * An adviser is in no entry of "listings", so that group disappears for them and their menu starts
 * with "records".
 */
const groups: [key: string, title: string, entries: Entry[]][] = [
  [
    'listings',
    '房源管理',
    [
      ['saleList', '二手房源', 'member', 'agent', 'agency', 'admin'],
      ['rentList', '出租房源', 'member', 'agent', 'agency', 'admin'],
      ...business('Sale', '出售', Object.keys(KINDS)),
      ...business('Rent', '出租', Object.keys(KINDS)),
      ...business('Transfer', '转让', ['Shop', 'Park', 'Land']),
      ['marketSubjectList', '荐房单', 'agent'],
    ],
  ],
  [
    'records',
    '我的参与',
    [['applyCollectList', '收藏记录', 'member', 'agent', 'adviser', 'agency', 'company', 'admin']],
  ],
  [
    'distribution',
    '分销',
    [
      ['applyClientList', '我的客户', 'member', 'agent', 'adviser'],
      ['applyCommissionList', '我的成交', 'member', 'agent', 'adviser'],
      ['housesMycommissionList', '我的佣金', 'member', 'agent', 'adviser'],
      ['housesMerchantList', '渠道分销', 'agent', 'adviser', 'agency'],
      ['housesCustomerList', '客户管理', 'agency'],
      ['housesDealList', '成交管理', 'agency', 'company'],
      ['housesCashList', '提现记录', 'agency'],
      ['housesChanteamList', '渠道成员', 'agency'],
      ['housesResidentclientList', '报备更新', 'company', 'admin', 'resident'],
      ['housesCommissionList', '提现审核', 'company', 'admin'],
      ['housesTeamList', '分销团队', 'company', 'resident'],
      ['housesChannelList', '渠道商审核', 'company'],
    ],
  ],
]

/** Returns a user's entries in the back office, in groups. */
export const adminMenu = ({ account_type_key }: User): MenuNode[] =>
  groups
    .map(([key, title, entries]) => ({
      key,
      title,
      nodes: entries
        .filter(([, , ...holders]) => holders.includes(account_type_key))
        .map(([key, title]) => ({ key, title })),
    }))
    .filter(({ nodes }) => nodes.length)
