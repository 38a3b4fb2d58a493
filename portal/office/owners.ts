/** The homes that members look for, and those that they entrust to brokers. */
import { markets } from '../city/listings'
import { accounts } from '../city/users'
import { daysAgo, table, type Db } from '../core'

export interface Demand {
  id: number
  user_id: number
  object_type: string
  /**
   * Community ids as strings. Empty if the member has not settled on one.
   */
  community_id: string[]
  region: string
  shi: string
  ting: string
  mj: number
  /**
   * 0 if no budget is given. The scale depends on `object_type`: the seeded sales have values such
   * as 260, the rentals 3200.
   */
  zj: number
  jtyq: string
  xingming: string
  phone: string
  created_at: string
}

/**
 * `entrust` is a string, and `entrustState` compares it strictly with '1', so a number stored
 * there would not be recognised as accepted.
 */
export interface Entrustment {
  id: number
  user_id: number
  object_type: 'sales' | 'rents'
  title: string
  /** 0 until a broker has accepted it, then 1. 3 after its cancellation. */
  entrust: string
  /**
   * The accepting broker's user id, or 0 before that. It survives a cancellation, as in row 6.
   * `listingFrom` compares it with the owner of the listing, so another broker's listing for the
   * same entrustment does not count.
   */
  accept_id: number
  shi: string
  ting: string
  wei: string
  mj: number
  /**
   * The seeded sales fill this price and the rentals fill `czj`, never both.
   */
  zj?: number
  czj?: number
  fd_name: string
  fd_phone: string
  created_at: string
}

/** A broker whom an owner has invited. */
export interface EntrustBroker {
  id: number
  entrust_id: number
  /**
   * The user id of the invited broker.
   */
  be_entrust_id: number
  created_at: string
}

/**
 * No seeded row stores 2. `entrustState` derives it from an accepted row whose broker has a
 * listing for it.
 */
export const ENTRUST_STATES: Record<string, string> = { 0: '待接受', 1: '已接受', 2: '已发布', 3: '已取消' }

const [user_id, name, phone] = [accounts.member.id, accounts.member.name, '13800000001']

export const demands = table<Demand>('Demand', () => {
  // Shared defaults, spread first so that each row can override them. The undecided demand blanks
  // most of them this way.
  const wish = {
    user_id,
    xingming: name,
    phone,
    community_id: ['1', '2'],
    region: '101',
    ting: '2',
    created_at: daysAgo(3),
  }
  // Spread after `wish`, this replaces the person and the communities, but the region and the
  // creation date of `wish` remain.
  const { id, name: xingming } = accounts.memberWithoutVip
  const neighbour = { user_id: id, xingming, phone: '13800000004', community_id: ['3'] }
  return [
    { ...wish, id: 1, object_type: 'sales', shi: '3', mj: 110, zj: 260, jtyq: '中高楼层，最好带车位。' },
    { ...wish, id: 2, object_type: 'rents', shi: '2', mj: 80, zj: 3200, jtyq: '近地铁，可以养猫。' },
    // Still undecided: no community, no budget.
    { ...wish, id: 3, object_type: 'sales', community_id: [], region: '', shi: '', ting: '', mj: 0, zj: 0, jtyq: '' },
    { ...wish, ...neighbour, id: 4, object_type: 'sales', shi: '4', mj: 140, zj: 380, jtyq: '改善置换，看重学区。' },
    { ...wish, ...neighbour, id: 5, object_type: 'rents', shi: '1', ting: '1', mj: 45, zj: 0, jtyq: '月底入住。' },
  ]
})

/**
 * Both are invited to the open entrustments, and each has accepted some of the others.
 */
const [BROKER, RIVAL] = [accounts.agent.id, accounts.agentWithoutQuota.id]

/** The published one belongs to the listing `cases.sale.fractionalPrice`. */
export const entrustments = table<Entrustment>('Entrust', () => {
  const home = { user_id, fd_name: name, fd_phone: phone, ting: '2', wei: '1', created_at: daysAgo(5) }
  // `as const` keeps the literal type 'sales'. Widened to `string`, it would not fit the union in
  // `Entrustment`.
  const sale = { ...home, object_type: 'sales' } as const
  const rent = { ...home, object_type: 'rents' } as const
  // The ids do not follow the row order, so look rows up by id and not by position.
  return [
    { ...sale, id: 3, title: '梧桐里两房', entrust: '0', accept_id: 0, shi: '2', mj: 82, zj: 168 },
    { ...sale, id: 1, title: '滨江花园三房', entrust: '1', accept_id: BROKER, shi: '3', mj: 108, zj: 255 },
    { ...sale, id: 4, title: '望江府四房', entrust: '1', accept_id: RIVAL, shi: '4', mj: 143, zj: 415 },
    { ...sale, id: 5, title: '老城区学区房', entrust: '1', accept_id: BROKER, shi: '2', mj: 89.5, zj: 134.25 },
    { ...sale, id: 6, title: '临港小公寓', entrust: '3', accept_id: BROKER, shi: '1', ting: '1', mj: 46, zj: 58 },
    { ...rent, id: 2, title: '春晓苑两房', entrust: '0', accept_id: 0, shi: '2', mj: 76, czj: 3000 },
    { ...rent, id: 7, title: '滨江花园一房', entrust: '1', accept_id: BROKER, shi: '1', ting: '1', mj: 52, czj: 2400 },
  ]
})

/**
 * Invites both brokers to entrustments 2 and 3, the two that nobody has accepted. The ids run on
 * without gaps: 1 and 2 for entrustment 2, then 3 and 4 for entrustment 3.
 */
export const entrustBrokers = table<EntrustBroker>('EntrustArc', () =>
  [2, 3].flatMap((entrust_id, nth) =>
    [BROKER, RIVAL].map((be_entrust_id, at) => ({
      id: nth * 2 + at + 1,
      entrust_id,
      be_entrust_id,
      created_at: daysAgo(4),
    })),
  ),
)

/** Returns the listing that the broker has created from an entrustment. */
export const listingFrom = (db: Db, { id, object_type, accept_id }: Entrustment) =>
  markets[object_type].all(db).find((listing) => listing.entrust_id === id && listing.user_id === accept_id)

/** Returns a key of `ENTRUST_STATES`. An accepted entrustment counts as published while it has a listing. */
export const entrustState = (row: Entrustment, db: Db) =>
  row.entrust === '1' && listingFrom(db, row) ? '2' : row.entrust
