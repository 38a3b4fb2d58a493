/** Leads: the bookings, enrolments, subscriptions, enquiries and reports of visitors. */
import type { OfferRecord } from '@/api/records/offer'
import { cases } from '../city/cases'
import { isOnOffer, markets, type Market } from '../city/listings'
import { inTurn, someKeys, userAgent } from '../city/sketching'
import { accounts } from '../city/users'
import { daysAgo, hoursAgo, inDays, random, table, times, type Db, type Table } from '../core'

export interface Lead {
  id: number
  /** 0 for a visitor. */
  user_id: number
  name: string
  phone: string
  user_agent?: string
  created_at: string
}

/** An enrolment with a code, which is redeemed on site. */
export interface Voucher extends Lead {
  code: string
  /** 1 once redeemed. */
  status: number
  date_valid: string
}

export interface Appointment extends Lead {
  object_type: string
  object_id: number
  date_appointment: string
  /** The staff member who has entered the appointment, if the client has not booked it. */
  staff_id?: number
  /** The user who had shared the page of the booking, and so was its contact. */
  share_from?: string
  /** The lucky draw on whose page it was booked. */
  from_tag_id?: number | string
}

export interface HelpRequest extends Lead {
  region: string
  price: string
  house_title: string
  /** 1 once an adviser has followed it up and written `content`. */
  status: number
  content?: string
}

const NAMES = ['王先生', '李女士', '陈先生', '赵女士', '钱先生']

/** Generates a lead of a visitor without an account. */
export const stranger = (id: number): Lead => ({
  id,
  user_id: 0,
  name: inTurn(NAMES, id),
  phone: String(13900002000 + id),
  user_agent: userAgent(id),
  created_at: hoursAgo(id * 7),
})

const voucher = (id: number, code: string, rest?: Partial<Voucher>): Voucher => ({
  ...stranger(id),
  code,
  status: 0,
  date_valid: inDays(30),
  ...rest,
})

/** The fields that assign a lead to the account "member". */
const members = { user_id: accounts.member.id, name: accounts.member.name, phone: '13800000001' }

/**
 * Vouchers of the account "member", besides the expired one: expiring soon, expiring later, used, and used long ago.
 */
const membersVouchers = (firstCode: number) =>
  [
    { date_valid: hoursAgo(-47) },
    { date_valid: hoursAgo(-73) },
    { status: 1 },
    { status: 1, date_valid: daysAgo(9) },
  ].map((state, at) => voucher(11 + at, String(firstCode + at), { user_id: members.user_id, ...state }))

function ownListing(db: Db, market: Market, turn: number) {
  const own = markets[market].all(db).filter((listing) => listing.user_id === accounts.agent.id && isOnOffer(listing))
  return inTurn(own, turn).id
}

export const appointments = table<Appointment>('Appointment', (db) => [
  ...['sales', 'rents', 'houses'].map((object_type, at) => ({
    ...stranger(at + 1),
    object_type,
    object_id: 1,
    date_appointment: inDays(at + 1),
  })),
  ...['houses', 'sales', 'rents', 'houses'].map((object_type, at) => ({
    ...stranger(at + 101),
    ...members,
    object_type,
    object_id: at + 22,
    date_appointment: inDays(5 - at * 2),
  })),
  // Appointments for the listings of the account "agent" and the projects of the account "adviser".
  ...times(18, (number) => ({
    ...stranger(number + 10),
    object_type: inTurn(['sales', 'rents', 'houses'], number),
    object_id:
      number % 3 ? ownListing(db, number % 3 === 1 ? 'sales' : 'rents', number) : inTurn([1, 12, 13], number / 3),
    date_appointment: inDays(4 - number / 2),
  })),
])

export const helpRequests = table<HelpRequest>('HouseHelp', () => [
  { ...stranger(1), region: '1', price: '200,300', house_title: '春风里', status: 0 },
  { ...stranger(2), region: '3', price: '150,200', house_title: '', status: 1, content: '已电话沟通，周末到访。' },
])

export const groupbuyEnrolments = table<Voucher & { house_groupbuy_id: number }>('HouseGroupbuyEnroll', () => [
  { ...voucher(1, '2000000001'), house_groupbuy_id: cases.groupbuy.free },
  { ...voucher(2, '2000000002', { status: 1 }), house_groupbuy_id: cases.groupbuy.free },
  {
    ...voucher(3, '2000000003', { user_id: accounts.member.id, date_valid: daysAgo(2) }),
    house_groupbuy_id: cases.groupbuy.ended,
  },
  { ...voucher(4, '2000000004', { date_valid: '' }), house_groupbuy_id: cases.groupbuy.ended },
  ...membersVouchers(2000000011).map((row) => ({ ...row, house_groupbuy_id: cases.groupbuy.full })),
])

export const redPacketEnrolments = table<Voucher & { red_packet_id: number }>('RedPacketEnroll', () => [
  { ...voucher(1, '1000000001'), red_packet_id: cases.redPacket.paid },
  { ...voucher(2, '1000000002', { status: 1 }), red_packet_id: cases.redPacket.paid },
  {
    ...voucher(3, '1000000003', { user_id: accounts.member.id, date_valid: daysAgo(2) }),
    red_packet_id: cases.redPacket.ended,
  },
  ...membersVouchers(1000000011).map((row) => ({ ...row, red_packet_id: cases.redPacket.overEnrolled })),
])

export const activityEnrolments = table<Lead & { house_activity_id: number }>('HouseActivityEnroll', () =>
  times(12, (id) => ({ ...stranger(id), house_activity_id: 1 })),
)
export const tourEnrolments = table<Lead & { condo_tour_id: number; house_id: number }>('CondoTourEnroll', () => [
  { ...stranger(1), ...members, condo_tour_id: cases.tour.full, house_id: 23 },
  { ...stranger(2), ...members, condo_tour_id: cases.tour.ended, house_id: 26 },
])
export const specialEnrolments = table<Lead & { house_special_id: number; code: string }>('HouseSpecialEnroll', () => [
  { ...stranger(1), house_special_id: cases.special.started, code: '330102199003071233' },
  {
    ...stranger(2),
    ...members,
    house_special_id: cases.special.started,
    code: '330102199208152346',
  },
])
export const projectSubscriptions = table<Lead & { house_id: number; category: string[] }>('HouseIntention', () =>
  times(9, (id) => ({
    ...stranger(id),
    house_id: inTurn([cases.house.complete, 12, 13], id),
    category: someKeys(random(`subscription ${id}`), 'intention_type', id % 3),
  })),
)
export const communitySubscriptions = table<Lead & { community_id: number }>('CommunitySubscription')
export const roomAppointments = table<Lead & { choose_id: number }>('ChooseRoomAppointment')
export const newsEnrolments = table<Lead & { news_id: number }>('NewsEnroll')
export const bargains = table<Lead & { sale_id: number }>('SaleBargain')
export const listingReports = table<Lead & { object_type: string; object_id: number }>('Report')
export const feedback = table<{ id: number; title: string; content: string }>('OnlineQuestion')

/** The leads that can be sent without a login. */
const taken = [
  appointments,
  groupbuyEnrolments,
  redPacketEnrolments,
  activityEnrolments,
  tourEnrolments,
  projectSubscriptions,
  communitySubscriptions,
  roomAppointments,
  bargains,
  helpRequests,
]

/** Assigns a user the leads that they have sent with their phone number before the login. */
export function claimLeads(db: Db, { id, phone }: Pick<Lead, 'id' | 'phone'>) {
  for (const lead of taken.flatMap((leads): Lead[] => leads.all(db)))
    if (!lead.user_id && lead.phone === phone) lead.user_id = id
}

/** Increases the offer's number of enrolments, and returns it. */
export const countIn = (offer: OfferRecord) => (offer.enroll_count = (offer.enroll_count ?? 0) + 1)

/** Returns the first values of a new voucher. */
export const newVoucher = () => ({
  code: String(Math.floor(1e9 + Math.random() * 9e9)),
  status: 0,
  date_valid: inDays(30),
})

/**
 * Options for repeated leads: a phone number cannot send two about the same subject until the earlier one has ended.
 */
export interface Repetition<T> {
  hasEnded?: (earlier: T) => boolean
  /** Returns the error message if the earlier lead has not ended. */
  known?: (earlier: T, db: Db) => string
}

export function whyRepeated<T extends Lead>(
  db: Db,
  leads: Table<T>,
  identity: Partial<Record<keyof T, unknown>>,
  { hasEnded = () => false, known = () => '您已提交过，请勿重复提交' }: Repetition<T> = {},
) {
  const isSame = (lead: T) =>
    Object.entries(identity).every(([field, value]) => String(lead[field as keyof T]) === String(value))
  const earlier = leads.all(db).find((lead) => isSame(lead) && !hasEnded(lead))
  return earlier && known(earlier, db)
}
