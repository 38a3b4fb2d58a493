/**
 * Where the portal shows that a post was done, by its path. What a look finds stands in for the data of an answer that was
 * lost. It is fetched with the first post.
 */
import { parseBody } from '@/platform/http'
import { get } from './base'
import { session } from './request'
import type { Params, Row } from './types'

/** Finds the record that a post has left behind, but for the one that an `earlier` look has found. */
type Lookup = (sent: Params, earlier?: Row) => Promise<Row | undefined>
type OfPost = (sent: Params) => Params

/** A yes is 1. A no, an empty text and a missing field are one. */
const plain = (value: unknown) => (value === true ? 1 : value || 0)

/** Whether a record says all of that; a list does if one of its entries does. What is wanted undefined says nothing. */
function says(record: unknown, wanted: unknown): boolean {
  if (Array.isArray(record)) return record.some((each) => says(each, wanted))
  if (!wanted || typeof wanted !== 'object') return plain(record) === plain(wanted) || Number(record) === Number(wanted)
  const fields = (typeof record === 'string' ? parseBody(record) : record) as Row | undefined
  return !!fields && Object.entries(wanted).every(([key, value]) => value === undefined || says(fields[key], value))
}

/** Looks on a path for the record that says what the post said, or what it leads to. */
const recordAt =
  (path: string, ask: OfPost, wanted: OfPost): Lookup =>
  async (sent, earlier) => {
    const { data } = await get<Row | Row[]>(path, ask(sent), { keep: true })
    const found = [data].flat().find((record) => says(record, wanted(sent)))
    return earlier && found?.id === earlier.id ? undefined : found
  }

/** The newest such record of a list. `ask` names whose list it is. */
const newestIn = (path: string, wanted: OfPost, ask: OfPost = () => ({})) =>
  recordAt(path, (sent) => ({ order: 'created_at.desc', p: 100, ...ask(sent) }), wanted)

/** For a `newestIn`: what the post says in these fields. */
const same =
  (...fields: string[]): OfPost =>
  (sent) =>
    Object.fromEntries(fields.map((field) => [field, sent[field]]))

/** The record that the post names, once it is in that state. */
const stateIn = (path: string, state: Params | OfPost) =>
  newestIn(path, (sent) => ({ id: sent.id, ...(typeof state === 'function' ? state(sent) : state) }))

/** For whom a post is done. */
const me = () => session.user() ?? {}

/** That a reported client has come to a stage, or was refused, for whoever is in charge of the project. */
const reportAt = (stage: number) =>
  stateIn('admin/distribution/client/list', ({ status }) => ({ status: Number(status) === 4 ? 4 : stage }))

/** What has become of somebody's application. */
const [APPROVED, REFUSED] = [{ status: 1 }, { status: 2 }]

/** The user among the helpers of the friend whom the post helps. */
const helperIn = (path: string) =>
  newestIn(path, () => ({ user: { nickname: me().nickname } }), same('activity_id', 'target_uid'))

/** The user's own share of an envelope. */
const ownShare = (state?: Params) =>
  newestIn(
    'plugin/envelope/records',
    () => ({ user: { id: me().id }, ...state }),
    ({ activity_id }) => ({ activity_id, type: 1 }),
  )

/** The user's newest prize in that activity. A draw that wins nothing leaves nothing behind. */
const ownPrize = (path: string) =>
  recordAt(
    path,
    ({ activity_id }) => ({ activity_id, user_id: me().id, order: 'id.desc' }),
    () => ({}),
  )

/** What a user has changed of their own account. */
const inProfile = (change: OfPost) => recordAt('user/profile', same(), change)

const newUpgrade = recordAt('user/update/application', same(), (sent) => ({
  ...same('account_type_key')(sent),
  status: 0,
}))

const newestFollowUp = (owner: string, key: string) =>
  newestIn(`admin/${owner}/follow/list`, same('content'), same(key))

/** The posts about listings, whose paths differ by their market alone. */
function lookupsOf(market: 'sale' | 'rent'): Record<string, Lookup> {
  const added = (kind: string, ...fields: string[]) => newestIn(`admin/${market}/${kind}/list`, same(...fields))
  // One beyond the quota is held back as a draft: it is there, but not published.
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
  // Further votes for the same one are but a count, which other phones move too.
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
    // A merchant's own application stands nowhere.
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
