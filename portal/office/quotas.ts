/** The free promotions and publications that users have left in each market. */
import type { QuotaKind } from '@/api/records/broker'
import { accounts, type User } from '../city/users'
import { state, type Db } from '../core'

export const FREE_USES: Record<QuotaKind, { broker: number; member: number }> = {
  red: { broker: 3, member: 0 },
  recommend: { broker: 3, member: 0 },
  refresh: { broker: 10, member: 2 },
  top: { broker: 2, member: 0 },
  publish: { broker: 100, member: 20 },
}

/** The number of bought uses minus the used ones. */
const balances = state(() => new Map<string, number>())

function freeUses({ id, account_type_key }: User, kind: QuotaKind) {
  if (kind === 'publish' && id === accounts.agentWithoutQuota.id) return 0
  return FREE_USES[kind]?.[account_type_key === 'member' ? 'member' : 'broker'] ?? 0
}

export function allowance(db: Db, user: User, market: unknown, kind: QuotaKind) {
  const key = `${user.id} ${market} ${kind}`
  const balance = balances(db).get(key) ?? 0
  const add = (uses: number) => balances(db).set(key, balance + uses)
  return { left: freeUses(user, kind) + balance, add, spend: () => add(-1) }
}
