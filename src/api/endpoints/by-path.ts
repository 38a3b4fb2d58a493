/** Endpoints without a function: forms, searches and links name them by their path alone. */
import type { SpecialRoomRecord } from '../records/offer'
import { special } from '../special'
import { isOn } from '../switches'
import { fieldIn, fieldOf, look, newestIn, selfIn } from '../trace'
import type { Row } from '../types'
import { reportStage } from './main'

const newestFollowUp = (owner: string, key: string) =>
  newestIn(`admin/${owner}/follow/list`, ({ [key]: id }) => ({ [key]: id }))

/** A listing beyond the quota is held back as a draft: it is there, but not published. */
const published = (market: string) =>
  look<Row[]>(
    `admin/${market}/list`,
    () => ({ order: 'created_at.desc' }),
    ([newest]) => (isOn(newest?.is_draft) ? undefined : { id: newest?.id }),
  )

special('admin/client/demand/update', { version: 'v2' })
special('oauth/wechat/login', { anyCode: true })
special('oauth/wechat/mapp/openid', { background: true })

for (const path of [
  'admin/apply/create',
  'admin/apply/update',
  'admin/community/type/create',
  'admin/lottery/winning/list',
  'admin/search/role',
  'login-by-ticket',
  'oauth/qq/config',
  'oauth/register',
  'oauth/unbind',
  'oauth/wechat/official/openid',
  'switch/third-service',
  'user/cert/submit',
])
  special(path, { version: '' })

// Whoever leaves a login page does not want to be logged in any more.
for (const path of ['login', 'login-by-code', 'login-by-ticket', 'oauth/register', 'phone/check', 'register'])
  special(path, { keep: false })

/** What a user changes of their own account. */
for (const [path, field] of Object.entries({
  'oauth/unbind': 'email',
  'phone/bind': 'phone',
  'user/close': 'is_close_apply',
}))
  special(path, { trace: fieldOf('user/profile', field) })
for (const way of ['apply', 'update'])
  special(`user/update/${way}`, {
    trace: look<Row | undefined>(
      'user/update/application',
      () => ({}),
      (application) => ({ id: application?.id, status: application?.status }),
    ),
  })

/** The own lists to which a post adds a record. */
for (const [path, list] of Object.entries({
  'admin/client/create': 'admin/client/open',
  'admin/client/intention/create': 'admin/client/open',
  'admin/distribution/client/create': 'admin/distribution/client/list-self',
  'admin/distribution/commission/application/create': 'admin/distribution/commission/application/list-channel',
  'admin/houses/appointment/create': 'admin/houses/appointment/list',
  'admin/vote/object/create': 'admin/vote/object/self',
  'admin/vote/object/enroll': 'admin/vote/object/self',
  'appointment/create': 'admin/appointment/list',
  'appointment/create/quickly': 'admin/appointment/list',
  'condo-tour/enroll/create': 'admin/condo-tour/enroll/list-self',
  'houses/groupbuy/enroll/create': 'admin/houses/groupbuy/enroll/list-self',
  'red-packet/enroll/create': 'admin/red-packet/enroll/list-self',
}))
  special(path, { trace: newestIn(list) })

special('admin/client/revisit/create', {
  trace: newestIn('admin/client/revisit/list', ({ client_id: id }) => ({ id })),
})
special('admin/houses/appointment/follow/create', { trace: newestFollowUp('houses/appointment', 'appointment_id') })

for (const market of ['sale', 'rent']) {
  for (const kind of ['appointment', 'demand', 'entrust'])
    special(`admin/${market}/${kind}/create`, { trace: newestIn(`admin/${market}/${kind}/list`) })
  for (const kind of ['appointment', 'demand'])
    special(`admin/${market}/${kind}/follow/create`, { trace: newestFollowUp(`${market}/${kind}`, `${kind}_id`) })
  for (const way of ['create', 'simple-publish']) special(`admin/${market}/${way}`, { trace: published(market) })
}

special('admin/distribution/client/look', { trace: fieldIn('admin/distribution/client/list-self', 'status') })
special('admin/distribution/client/success', { trace: reportStage })
special('admin/houses/help/update', { trace: fieldIn('admin/houses/help/list', 'status') })
special('admin/comment/create', { trace: fieldIn('admin/comment/list', 'sub_comments_count', 'pid') })
special('houses/special/enroll/create', {
  trace: selfIn<SpecialRoomRecord>(
    'houses/special/get',
    ({ house_special_id: id }) => ({ id }),
    ({ enrolls }) => enrolls?.map(({ user_id: id }) => ({ id })),
  ),
})

// A voucher's code is its holder's secret, so its state is looked up by the phone.
for (const offer of ['red-packet', 'houses/groupbuy'])
  special(`admin/${offer}/enroll/verify`, {
    trace: look<Row[]>(
      `admin/${offer}/enroll/list`,
      ({ phone }) => ({ phone, p: 100 }),
      (vouchers) => ({ states: vouchers.map(({ id, status }) => [id, status]) }),
    ),
  })
