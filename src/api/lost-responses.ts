/**
 * How to find out whether a POST took effect when its response was lost: one lookup per endpoint. The record found
 * replaces the response data. Loaded on demand, with the first POST.
 */
import { parseBody } from '@/platform/http'
import { get } from './base'
import { session } from './request'
import type { Params, Row } from './types'

/**
 * Finds the record that a POST has created or changed, unless the `earlier` lookup before the POST has found it too.
 */
type Lookup = (sent: Params, earlier?: Row) => Promise<Row | undefined>
type OfPost = (sent: Params) => Params

/** Normalises a value for comparison: true is 1; false, an empty text and a missing field are 0. */
const plain = (value: unknown) => (value === true ? 1 : value || 0)

/** Deep partial match. A list matches if any entry does; undefined fields of `wanted` are ignored. */
function says(record: unknown, wanted: unknown): boolean {
  if (Array.isArray(record)) return record.some((each) => says(each, wanted))
  if (!wanted || typeof wanted !== 'object') return plain(record) === plain(wanted) || Number(record) === Number(wanted)
  const fields = (typeof record === 'string' ? parseBody(record) : record) as Row | undefined
  return !!fields && Object.entries(wanted).every(([key, value]) => value === undefined || says(fields[key], value))
}

/** Finds the record at `path` that matches `wanted`. */
const recordAt =
  (path: string, ask: OfPost, wanted: OfPost): Lookup =>
  async (sent, earlier) => {
    const { data } = await get<Row | Row[]>(path, ask(sent), { keep: true })
    const found = [data].flat().find((record) => says(record, wanted(sent)))
    return earlier && found?.id === earlier.id ? undefined : found
  }

/** Finds the newest matching record of a list. `ask` returns the list's query. */
const newestIn = (path: string, wanted: OfPost, ask: OfPost = () => ({})) =>
  recordAt(path, (sent) => ({ order: 'created_at.desc', p: 100, ...ask(sent) }), wanted)

/** Returns these fields of the POST's body. */
const same =
  (...fields: string[]): OfPost =>
  (sent) =>
    Object.fromEntries(fields.map((field) => [field, sent[field]]))

/** Finds the record with the POST's id, if it is in that state. */
const stateIn = (path: string, state: Params | OfPost) =>
  newestIn(path, (sent) => ({ id: sent.id, ...(typeof state === 'function' ? state(sent) : state) }))

/** The logged-in user. */
const me = () => session.user() ?? {}

/** Finds a reported client at that stage, or refused, in the list of the project's managers. */
const reportAt = (stage: number) =>
  stateIn('admin/distribution/client/list', ({ status }) => ({ status: Number(status) === 4 ? 4 : stage }))

/** The states of a decided application. */
const [APPROVED, REFUSED] = [{ status: 1 }, { status: 2 }]

/** Finds the user among the helpers of a friend. */
const helperIn = (path: string) =>
  newestIn(path, () => ({ user: { nickname: me().nickname } }), same('activity_id', 'target_uid'))

/** Finds the user's own share of an envelope. */
const ownShare = (state?: Params) =>
  newestIn(
    'plugin/envelope/records',
    () => ({ user: { id: me().id }, ...state }),
    ({ activity_id }) => ({ activity_id, type: 1 }),
  )

/** Finds the user's newest prize in that activity. A draw without a prize leaves no record. */
const ownPrize = (path: string) =>
  recordAt(
    path,
    ({ activity_id }) => ({ activity_id, user_id: me().id, order: 'id.desc' }),
    () => ({}),
  )

/** Finds a change in the user's own profile. */
const inProfile = (change: OfPost) => recordAt('user/profile', same(), change)

const newUpgrade = recordAt('user/update/application', same(), (sent) => ({
  ...same('account_type_key')(sent),
  status: 0,
}))

const newestFollowUp = (owner: string, key: string) =>
  newestIn(`admin/${owner}/follow/list`, same('content'), same(key))

/** The endpoints for listings, which exist for both markets. */
function lookupsOf(market: 'sale' | 'rent'): Record<string, Lookup> {
  const added = (kind: string, ...fields: string[]) => newestIn(`admin/${market}/${kind}/list`, same(...fields))
  // A listing beyond the user's quota is stored as a draft, which does not count as published.
  const published = newestIn(`admin/${market}/list`, (sent) => ({ ...same('title', 'phone')(sent), is_draft: 0 }))
  return {
    [`admin/${market}/create`]: published,
    [`admin/${market}/simple-publish`]: published,
    [`admin/${market}/appointment/create`]: added('appointment', 'name', 'phone'),
    [`admin/${market}/appointment/follow/create`]: newestFollowUp(`${market}/appointment`, 'appointment_id'),
    [`admin/${market}/demand/create`]: added('demand', 'community_id', 'region', 'zj', 'mj', 'jtyq'),
    [`admin/${market}/demand/follow/create`]: newestFollowUp(`${market}/demand`, 'demand_id'),
    [`admin/${market}/entrust/create`]: added('entrust', 'title', 'mj', 'zj', 'fd_phone'),
    [`admin/${market}/entrust/accept`]: stateIn(`admin/${market}/entrust/list`, () => ({
      entrust: 1,
      accept_id: me().id,
    })),
    [`admin/${market}/entrust/cancel`]: stateIn(`admin/${market}/entrust/list`, { entrust: 3 }),
  }
}

export const lookups: Partial<Record<string, Lookup>> = {
  ...lookupsOf('sale'),
  ...lookupsOf('rent'),

  // Accounts
  'oauth/unbind': inProfile(() => ({ email: '' })),
  'phone/bind': inProfile(same('phone')),
  'user/close': inProfile(() => ({ is_close_apply: 1 })),
  'user/close-cancel': inProfile(() => ({ is_close_apply: 0 })),
  'user/update/apply': newUpgrade,
  'user/update/update': newUpgrade,
  'user/clock/mark': recordAt('user/clock/logs', same(), () => ({ has_clocked: 1 })),

  // Money
  'order/create': newestIn('order/list', (sent) => ({
    ...same('good_type', 'good_num')(sent),
    good_attrs: same('good_id', 'object_type', 'object_id', 'choose_id')(sent),
  })),
  'order/pay': recordAt('order/get', same('order_no'), () => ({ status: 1 })),
  'admin/balance/extract/apply': newestIn(
    'admin/balance/extract/applications',
    same('amount', 'account_type', 'account_num'),
  ),
  'admin/balance/extract/cancel': stateIn('admin/balance/extract/applications', { status: 4 }),

  // Enrolments, and what people win
  'appointment/create': newestIn('admin/appointment/list', same('object_type', 'object_id', 'name', 'phone')),
  'appointment/create/quickly': newestIn('admin/appointment/list', same('object_type', 'object_id')),
  'condo-tour/enroll/create': newestIn('admin/condo-tour/enroll/list-self', same('condo_tour_id', 'name', 'phone')),
  'houses/groupbuy/enroll/create': newestIn(
    'admin/houses/groupbuy/enroll/list-self',
    same('house_groupbuy_id', 'name', 'phone'),
  ),
  'red-packet/enroll/create': newestIn('admin/red-packet/enroll/list-self', same('red_packet_id', 'name', 'phone')),
  'houses/special/enroll/create': recordAt(
    'houses/special/get',
    ({ house_special_id: id }) => ({ id }),
    () => ({ enrolls: { user_id: me().id } }),
  ),
  'choose-room/coupon/enroll/create': newestIn('admin/choose-room/coupon/enroll/list-self', ({ coupon_id: id }) => ({
    coupon: { id },
  })),
  'choose-room/deposit/create': recordAt(
    'choose-room/room/get',
    ({ choose_id: id, room_id }) => ({ id, room_id }),
    ({ choose_id: id }) => ({ choose_rooms: { id, is_payment: 1 } }),
  ),
  'lottery/join/do': ownPrize('lottery/winning/list'),
  'lottery/join/help': helperIn('lottery/join/helper'),
  'plugin/coins/join/do': ownPrize('plugin/admin/coins/winning/list'),
  'plugin/envelope/open': ownShare(),
  'plugin/envelope/help': helperIn('plugin/envelope/helpers'),
  'plugin/envelope/pick': ownShare({ envelope_status: 1 }),

  // Votes and reviews
  'admin/vote/object/create': newestIn('admin/vote/object/self', same('project_id', 'title')),
  'admin/vote/object/enroll': newestIn('admin/vote/object/self', same('project_id', 'title')),
  // Only the first vote for a candidate can be found: later ones change a counter that other phones change too.
  'vote/pick': recordAt(
    'vote/object/get',
    ({ object_id: id }) => ({ id }),
    () => ({ auth_voted: 1 }),
  ),
  'comment/create': newestIn('comment/list/self', same('object_id', 'content')),
  'admin/comment/create': newestIn('admin/comment/list', ({ pid, content }) => ({
    id: pid,
    sub_comments: { content },
  })),

  // What users publish
  'question/create': newestIn('question/list', same('title'), () => ({ user_id: me().id })),
  'admin/moment/create': newestIn('admin/moment/list', same('content')),
  'admin/news-company/create': newestIn('admin/news-company/list', same('title')),
  'admin/subject-page/create': newestIn('admin/subject-page/list', same('title', 'share_desc')),
  'admin/house-template/create': newestIn('admin/house-template/list', same('title', 'content')),
  'admin/apply/create': newestIn('admin/apply/list', same('object_type', 'community_id', 'title')),

  // Clients
  'admin/client/create': newestIn('admin/client/open', same('client_name', 'client_phone')),
  'admin/client/intention/create': newestIn('admin/client/open', same('client_name', 'client_phone')),
  'admin/client/revisit/create': newestIn('admin/client/revisit/list', same('content'), ({ client_id: id }) => ({
    id,
  })),
  'admin/houses/appointment/create': newestIn('admin/houses/appointment/list', same('name', 'phone')),
  'admin/houses/appointment/follow/create': newestFollowUp('houses/appointment', 'appointment_id'),
  'admin/houses/help/update': stateIn('admin/houses/help/list', same('status', 'content')),

  // Distribution
  'admin/distribution/client/create': newestIn(
    'admin/distribution/client/list-self',
    same('distribution_id', 'name', 'phone'),
  ),
  'admin/distribution/client/check': reportAt(1),
  'admin/distribution/client/look': stateIn('admin/distribution/client/list-self', { status: 11 }),
  'admin/distribution/client/look-check': reportAt(2),
  'admin/distribution/client/success': reportAt(3),
  'admin/distribution/commission/application/create': newestIn(
    'admin/distribution/commission/application/list-channel',
    same('distribution_id', 'amount'),
  ),
  'admin/distribution/commission/application/update/status': stateIn(
    'admin/distribution/commission/application/list-channel',
    same('status'),
  ),
  'admin/distribution/commission/log/check': stateIn('admin/distribution/commission/log/list', { checked: 1 }),
  'admin/distribution/member/application/check': stateIn(
    'admin/distribution/member/application/list',
    ({ status = 1 }) => ({ status }),
  ),
  'distribution/member/application/create': recordAt(
    'distribution/get',
    ({ distribution_id: id }) => ({ id }),
    // The portal does not list a merchant's own application.
    ({ channel_user_id: id = 'none' }) => ({ channels: { id, application: {} } }),
  ),

  // Places in a team
  'agent/apply': newestIn('agent/agencies', ({ agency_id: id }) => ({ id, application: {} })),
  'admin/agent/reject': stateIn('admin/agent/applications', REFUSED),
  'admin/agent/through': stateIn('admin/agent/applications', APPROVED),
  'adviser/house/apply': newestIn('adviser/house/applications', same('house_id')),
  'adviser/invitation/through': stateIn('adviser/invitation/list', APPROVED),
  'admin/adviser/through': stateIn('admin/adviser/applications/myhouses', APPROVED),
  'admin/adviser/reject': stateIn('admin/adviser/applications/myhouses', REFUSED),
}
