import type { AccountType, User } from '../city/users'
import type { MenuNode } from './menus'

type Entry = [key: string, title: string, ...holders: AccountType[]]

const groups: [key: string, title: string, entries: Entry[]][] = [
  [
    'listings',
    '房源管理',
    [
      ['saleList', '二手房源', 'member', 'agent', 'agency', 'admin'],
      ['rentList', '出租房源', 'member', 'agent', 'agency', 'admin'],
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
      ['applyClientList', '我的客户', 'agent'],
      ['applyCommissionList', '我的成交', 'agent'],
      ['housesMycommissionList', '我的佣金', 'agent'],
      ['housesMerchantList', '渠道分销', 'agent', 'agency'],
      ['housesCustomerList', '客户管理', 'agency'],
      ['housesDealList', '成交管理', 'agency', 'company'],
      ['housesCashList', '提现记录', 'agency'],
      ['housesChanteamList', '渠道成员', 'agency'],
      ['housesResidentclientList', '报备更新', 'company', 'admin', 'resident'],
      ['housesCommissionList', '提现审核', 'company', 'admin'],
      ['housesTeamList', '分销团队', 'company'],
      ['housesChannelList', '渠道商审核', 'company'],
    ],
  ],
]

/** The back-office entries that a user holds, in their groups. */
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
