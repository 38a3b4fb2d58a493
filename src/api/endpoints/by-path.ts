/** Endpoints without a function: forms, searches and links name them by their path alone. */
import { special } from '../special'
import { me, newestIn, recordAt, same, stateIn } from '../trace'
import { reportAt } from './main'

const newestFollowUp = (owner: string, key: string) =>
  newestIn(`admin/${owner}/follow/list`, same('content'), same(key))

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

/** What a user changes of their own account. */
for (const [path, change] of Object.entries({
  'oauth/unbind': () => ({ email: '' }),
  'phone/bind': same('phone'),
  'user/close': () => ({ is_close_apply: 1 }),
}))
  special(path, { trace: recordAt('user/profile', same(), change) })
for (const way of ['apply', 'update'])
  special(`user/update/${way}`, {
    trace: recordAt('user/update/application', same(), (sent) => ({ ...same('account_type_key')(sent), status: 0 })),
  })

/** The lists to which a post adds a record, and what tells it from others. */
for (const [path, [list, ...fields]] of Object.entries<[string, ...string[]]>({
  'admin/client/create': ['admin/client/open', 'client_name', 'client_phone'],
  'admin/client/intention/create': ['admin/client/open', 'client_name', 'client_phone'],
  'admin/distribution/client/create': ['admin/distribution/client/list-self', 'distribution_id', 'name', 'phone'],
  'admin/distribution/commission/application/create': [
    'admin/distribution/commission/application/list-channel',
    'distribution_id',
    'amount',
  ],
  'admin/houses/appointment/create': ['admin/houses/appointment/list', 'name', 'phone'],
  'admin/vote/object/create': ['admin/vote/object/self', 'project_id', 'title'],
  'admin/vote/object/enroll': ['admin/vote/object/self', 'project_id', 'title'],
  'appointment/create': ['admin/appointment/list', 'object_type', 'object_id', 'name', 'phone'],
  'appointment/create/quickly': ['admin/appointment/list', 'object_type', 'object_id'],
  'condo-tour/enroll/create': ['admin/condo-tour/enroll/list-self', 'condo_tour_id', 'name', 'phone'],
  'houses/groupbuy/enroll/create': ['admin/houses/groupbuy/enroll/list-self', 'house_groupbuy_id', 'name', 'phone'],
  'red-packet/enroll/create': ['admin/red-packet/enroll/list-self', 'red_packet_id', 'name', 'phone'],
}))
  special(path, { trace: newestIn(list, same(...fields)) })

special('admin/client/revisit/create', {
  trace: newestIn('admin/client/revisit/list', same('content'), ({ client_id: id }) => ({ id })),
})
special('admin/houses/appointment/follow/create', { trace: newestFollowUp('houses/appointment', 'appointment_id') })

for (const market of ['sale', 'rent']) {
  const added = (kind: string, ...fields: string[]) => ({
    trace: newestIn(`admin/${market}/${kind}/list`, same(...fields)),
  })
  special(`admin/${market}/appointment/create`, added('appointment', 'name', 'phone'))
  special(`admin/${market}/demand/create`, added('demand', 'community_id', 'region', 'zj', 'mj', 'jtyq'))
  special(`admin/${market}/entrust/create`, added('entrust', 'title', 'mj', 'zj', 'fd_phone'))
  for (const kind of ['appointment', 'demand'])
    special(`admin/${market}/${kind}/follow/create`, { trace: newestFollowUp(`${market}/${kind}`, `${kind}_id`) })
  for (const way of ['create', 'simple-publish'])
    special(`admin/${market}/${way}`, {
      // One beyond the quota is held back as a draft: it is there, but not published.
      trace: newestIn(`admin/${market}/list`, (sent) => ({ ...same('title', 'phone')(sent), is_draft: 0 })),
    })
}

special('admin/distribution/client/look', { trace: stateIn('admin/distribution/client/list-self', { status: 11 }) })
special('admin/distribution/client/success', { trace: reportAt(3) })
special('admin/houses/help/update', { trace: stateIn('admin/houses/help/list', same('status', 'content')) })
special('admin/comment/create', {
  trace: newestIn('admin/comment/list', ({ pid, content }) => ({ id: pid, sub_comments: { content } })),
})
special('houses/special/enroll/create', {
  trace: recordAt(
    'houses/special/get',
    ({ house_special_id: id }) => ({ id }),
    () => ({ enrolls: { user_id: me().id } }),
  ),
})
