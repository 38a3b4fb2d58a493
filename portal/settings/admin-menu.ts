import type { AccountType, User } from '../city/users'
import type { MenuNode } from './menus'

const entries: [key: string, title: string, holders: AccountType[]][] = [
  ['applyCollectList', '收藏记录', ['member', 'agent', 'adviser']],
]

/** The back-office entries that a user holds. */
export const adminMenu = ({ account_type_key }: User): MenuNode[] =>
  entries.filter(([, , holders]) => holders.includes(account_type_key)).map(([key, title]) => ({ key, title }))
