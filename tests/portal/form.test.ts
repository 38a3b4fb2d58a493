/*
 * Posts what the app's forms would post and checks the portal's answers against the form
 * definitions themselves. The definitions are loaded once, and their submit and option addresses
 * become test tables, so another form there is covered without a new test. The `creations` table
 * is used twice: one test posts each entry alone and looks for it in a list, another posts them
 * all and compares the lengths of the lists before and after. The rest follows leads, listings,
 * accounts, commission and uploads through several steps. The shared `portal` variable is replaced
 * before each test, and the helpers look it up when called.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { formData, formFileMap } from '@/forms'
import { cases } from '../../portal/city/cases'
import { accounts, CAPTCHA_TEXT, TEXTED_CODE, type AccountName } from '../../portal/city/users'
import { codes } from '../../portal/core'
import { dayOf, inDays, timeOf } from '../../portal/core/dates'
import * as endpoints from '../../portal/endpoints'
import { openPortal } from '../support/portal'

type Fields = Record<string, unknown>

let portal = openPortal()
// Each test starts from a new portal, so records created in one cannot appear in another. `void`
// makes the hook return nothing, because Vitest would treat a returned function as a teardown.
beforeEach(() => void (portal = openPortal()))

/**
 * Without an account the plain portal is used, which acts as a visitor.
 */
const as = (account?: AccountName) => (account ? portal.as(account) : portal)
const rows = async (account: AccountName | undefined, path: string, query?: Fields) =>
  (await as(account).get<Fields[]>(path, query)).data
/**
 * Turns an answer into one comparable string: empty unless the status is `error`, otherwise the
 * messages of all refused fields joined in the order the portal gives them. Tests therefore
 * compare with '' to say that a post was accepted.
 */
const reasons = async (account: AccountName | undefined, path: string, body: Fields) => {
  const { status, data } = await as(account).post(path, body)
  return status === 'error' ? Object.values(data).join('、') : ''
}

/**
 * Loaded at the top level because `test.each` needs its tables while the tests are being
 * collected, before any hook runs.
 */
const forms = await Promise.all(Object.keys(formFileMap).map(formData))
const fields = forms.flatMap(({ data = [] }) => data)
/**
 * Drops missing and empty addresses and keeps each remaining one once, in order of first
 * appearance, so that forms sharing an address do not produce the same test twice.
 */
const distinct = (paths: (string | undefined)[]) =>
  [...new Set(paths.filter((path) => path !== undefined && path !== ''))] as string[]

/** Posted values of a date field, also as the portal returns it, and of a picture field. */
const DATE = `${dayOf(inDays(30))} 10:30:00`
/**
 * Posts carry the moment in seconds, hence the division, while lists return the same moment as the
 * text in `DATE`. Thirty days ahead keeps it in the future whenever the tests run.
 */
const TIME = timeOf(DATE) / 1000
const PICTURES = [{ thumb: 'http://portal.test/uploads/image/a.png', desc: '', sort: 99 }]
/**
 * The code belongs here because a visitor's phone number has to be confirmed. Tests of that check
 * override or leave out `vercode`.
 */
const visitor = { name: '张三', phone: '13700000001', vercode: TEXTED_CODE }

describe('every form', () => {
  // Both the address for creating and the one for updating are tried. The member account gets past
  // the login check, so the refusal comes from the content or the rights instead.
  test.each(distinct(forms.flatMap(({ url, update_url }) => [url, update_url])))(
    '%s refuses an empty post with reasons',
    async (url) => {
      const { status, code, data } = await portal.as('member').post(url)
      expect(status).toBe('error')
      // Which of the three codes applies depends on the endpoint: fields may be missing, the
      // account may not qualify, or the record to update is not found. In each case some text must
      // be there for the form to show.
      expect([codes.invalidFields, codes.refused, codes.noRecord]).toContain(code)
      expect(Object.values(data).join('')).not.toBe('')
    },
  )

  // Only forms marked with `login` are listed. The answer must ask for a login even though the
  // post is empty as well, so that check has to come before the one on the fields.
  test.each(distinct(forms.filter(({ login }) => login).map(({ url }) => url)))('%s refuses a visitor', async (url) => {
    expect((await portal.post(url)).code).toBe(codes.loginNeeded)
  })

  // A field can name an endpoint in four places: its own query, its data models, its related
  // parameters and its rules. A rule may also be a plain string, on which `in` would throw, so its
  // type is tested first.
  const sources = fields.flatMap((field) => [
    field.sql?.url,
    field.set_data_models,
    field.relate_params?.url,
    ...(field.rules ?? []).map((rule) => (typeof rule === 'object' && 'sql' in rule ? rule.sql.url : undefined)),
  ])
  test.each(distinct(sources))('%s returns records with an id and a title', async (url) => {
    // The project list is read as an adviser and the others as a broker, since the rows depend on
    // the account. Addresses containing `tour` also need the id of a tour.
    const found = await rows(url === 'adviser/house' ? 'adviser' : 'agent', url, url.includes('tour') ? { id: 1 } : {})
    // The first row stands for the list, so a source without any rows fails here.
    expect(found[0]).toMatchObject({ id: expect.any(Number), title: expect.any(String) })
    // A field with this name would override the alias for the record's id.
    for (const key of ['user_id', 'house_id', 'object_id']) expect(found[0]).not.toHaveProperty(key)
  })
})

/**
 * Fields shared by the two follow-up entries below, each of which adds the appointment or demand
 * it belongs to.
 */
const follow = { intention: 'gao', gjlx: '1', gjfs: '2', content: '已回访', date_next: TIME }
/**
 * A complete residential listing, with numbers as strings, the way a form posts them. The portal
 * has to convert them: '134.25' comes back as the number 134.25, and the comma-separated `fwpt` as
 * a list of titles.
 */
const home = {
  cate_type: 'sale_zz',
  community_title: '滨江花园',
  community_id: 1,
  shi: '3',
  zj: '134.25',
  mj: '89.5',
  fwpt: 'chuang,yigui',
  title: '测试好房',
  content: '<p>好</p>',
  tujis: PICTURES,
  xingming: '林晓',
  phone: '13800000011',
}
/**
 * Starts from `home` and adds what a shop requires. The type of contract is left out, because each
 * use sets `flow_type` itself.
 */
const shop = {
  ...home,
  cate_type: 'rent_shangpu',
  zj_unit: '1',
  shop_type: '1',
  face_width: '6',
  floor_height: '4',
  depth: '9',
  fwpt: '',
}

/** Requests that create a record, and the user and the list that then show it. */
const creations: [
  by: AccountName | undefined,
  url: string,
  body: Fields,
  reader: AccountName | undefined,
  list: string,
  shown: Fields,
][] = [
  [
    undefined,
    'appointment/create',
    { ...visitor, object_type: 'sales', object_id: '1', date_appointment: TIME },
    'agent',
    'admin/sale/appointment/list',
    { name: '张三', date_appointment: DATE, object: { id: 1 } },
  ],
  [
    'member',
    'houses/groupbuy/enroll/create',
    { ...visitor, house_groupbuy_id: cases.groupbuy.free },
    'member',
    'admin/houses/groupbuy/enroll/list-self',
    { status: 0, code: expect.stringMatching(/^\d{10}$/), houses_groupbuy: { id: 1 } },
  ],
  [
    'member',
    'red-packet/enroll/create',
    { ...visitor, red_packet_id: cases.redPacket.free },
    'company',
    'admin/red-packet/enroll/list',
    { name: '张三', red_packet: { house: { id: 2 } } },
  ],
  [
    'member',
    'condo-tour/enroll/create',
    { ...visitor, condo_tour_id: 1, house_id: 16 },
    'member',
    'admin/condo-tour/enroll/list-self',
    { house: { id: 16 } },
  ],
  [
    undefined,
    'houses/activity/enroll/create',
    { ...visitor, house_activity_id: 1 },
    'company',
    'admin/houses/activity/enroll/list',
    { name: '张三' },
  ],
  [
    undefined,
    'houses/intention/create',
    { ...visitor, house_id: 1, category: 'kaipantongzhi' },
    'company',
    'admin/houses/intention/list',
    { category_title: [{ title: '开盘通知' }] },
  ],
  [
    undefined,
    'houses/help/create',
    { ...visitor, price: '100,150', region: '101' },
    'adviser',
    'admin/houses/help/list',
    { price_title: '100-150万', status: 0 },
  ],
  [
    'agent',
    'admin/sale/create',
    home,
    undefined,
    'sale/list?search',
    {
      title: '测试好房',
      zj: 134.25,
      shi_title: '3室',
      fwpt_title: [{ title: '床' }, { title: '衣柜' }],
      thumb: PICTURES[0]?.thumb,
    },
  ],
  [
    'agent',
    'admin/rent/create',
    { ...shop, flow_type: 'flow_type_zhuanrang', transfer_fee: '0', residue_rent_time: '9' },
    'agent',
    'admin/rent/list',
    { transfer_fee: 0, is_draft: 0, cate_type_title: '商铺' },
  ],
  [
    'member',
    'admin/rent/demand/create',
    { community_id: '2,3', shi: '2', ting: 0, xingming: '周雨桐', phone: visitor.phone },
    'agent',
    'admin/rent/demand/list-public',
    { community_title: [{ key: '2' }, { key: '3' }], ting_title: '' },
  ],
  [
    'member',
    'admin/sale/entrust/create',
    { title: '两房', mj: '80', fd_name: '周', fd_phone: visitor.phone, be_entrust_id: '11' },
    'agent',
    'admin/sale/entrust/list',
    { title: '两房', entrust: '0' },
  ],
  [
    'agent',
    'admin/client/intention/create',
    { client_name: '张三', client_phone: visitor.phone, object_type: 'rents', object_id: 1 },
    'agent',
    'admin/client/list',
    { client_name: '张三', owner_id: 11 },
  ],
  [
    'agent',
    'admin/client/revisit/create',
    { client_id: '1', method: '1', client_status: 'di', status: '5', content: '再等等' },
    'agent',
    'admin/client/list',
    { client_status_title: '低意向' },
  ],
  [
    'agent',
    'admin/sale/appointment/follow/create',
    { ...follow, appointment_id: '1' },
    'agent',
    'admin/sale/appointment/follow/list',
    { gjfs_title: '微信', date_next: DATE },
  ],
  [
    'agent',
    'admin/sale/demand/follow/create',
    { ...follow, demand_id: '1', appointment_id: '' },
    'agent',
    'admin/sale/demand/follow/list',
    { demand_id: 1 },
  ],
  [
    'adviser',
    'admin/houses/appointment/create',
    { ...visitor, object_id: 3, date_appointment: TIME },
    'adviser',
    'admin/houses/appointment/list',
    { object: { id: 3 } },
  ],
  [
    'agent',
    'admin/moment/create',
    { type: 1, content: '新上好房', tags: 0, tujis: '', object_type: 'sales', object_id: 1 },
    undefined,
    'moment/list',
    { content: '新上好房', tujis: [], object: { id: 1 } },
  ],
  [
    'member',
    'question/create',
    { title: '公积金怎么用？', category: '402', house_id: '', community_id: 1 },
    undefined,
    'question/list',
    { category_title: '公积金' },
  ],
  [
    'agent',
    'admin/apply/create',
    { object_type: 'communities', title: '新苑', region: '101' },
    'agent',
    'admin/apply/list',
    { title: '新苑', object_id: null },
  ],
  [
    'agency',
    'admin/news-company/create',
    { title: '新店开业', content: '<p>欢迎</p>' },
    'agency',
    'admin/news-company/list',
    { title: '新店开业' },
  ],
  [
    'agent',
    'admin/subject-page/create',
    { title: '精选', object_type: 'sales', object_id: [1], share_icon: 'a', share_desc: 'b' },
    'agent',
    'admin/subject-page/list',
    { object: [{ id: 1 }] },
  ],
  [
    'agent',
    'admin/house-template/create',
    { template_type: 'sffx', title: '税费', content: '满两年' },
    'agent',
    'admin/house-template/list',
    { template_type_title: '税费分析' },
  ],
  [
    'adviser',
    'admin/vote/object/enroll',
    { title: '苏婉', thumb: 'a', content: 'b', project_id: '6', object_id: 41, votes: 900 },
    'adviser',
    'admin/vote/object/self',
    { votes: 0, project: { id: 6 } },
  ],
  [
    'agent',
    'admin/distribution/client/create',
    { name: '张三', phone: '137****0001', intention: '0,100', visit_time: TIME, distribution_id: 1 },
    'resident',
    'admin/distribution/client/list',
    { phone: '137****0001', status: 0 },
  ],
  [
    'agency',
    'admin/distribution/channel-member/create',
    {
      type: 2,
      nickname: '新人',
      phone: visitor.phone,
      password: 'abc123',
      password_confirmation: 'abc123',
      role_id: '2',
    },
    'agency',
    'admin/distribution/channel-member/list',
    { nickname: '新人' },
  ],
  [
    'company',
    'admin/distribution/team/member/create',
    { type: 1, uid: 41, pid: '' },
    'company',
    'admin/distribution/team/list',
    { user: { nickname: '苏婉' }, children: [] },
  ],
  [
    'adviser',
    'adviser/house/apply',
    { house_id: cases.house.plain },
    'company',
    'admin/adviser/applications/myhouses',
    { user_nickname: '苏婉', status: 0 },
  ],
  [
    'company',
    'admin/adviser/invitation/create',
    { user_id: 41, house_id: cases.house.plain },
    'adviser',
    'adviser/invitation/list',
    { house_id: 3 },
  ],
  [
    'member',
    'comment/create',
    { object_type: 'houses', object_id: 1, content: '样板间很漂亮' },
    'member',
    'comment/list/self',
    { content: '样板间很漂亮' },
  ],
  ['member', 'bookmark/toggle', { type: 'houses', id: 1 }, 'member', 'admin/bookmark/list?type=houses', { id: 1 }],
  ['member', 'order/create', { good_type: 'balance', good_num: 5 }, 'member', 'order/list', { total_amount: '5.00' }],
  [
    'member',
    'admin/balance/extract/apply',
    { amount: 5, account_type: '支付宝', account_num: '1', account_name: '周雨桐' },
    'admin',
    'admin/balance/extract/applications',
    { amount: '5.00' },
  ],
  [
    'uncertifiedAgent',
    'agent/apply',
    { agency_id: accounts.agency.id },
    'agency',
    'admin/agent/applications',
    { agent_name: '高子轩' },
  ],
  [
    'adviser',
    'distribution/member/application/create',
    { type: 2, distribution_id: cases.distribution.restricted, channel_user_id: accounts.agency.id },
    'agency',
    'admin/distribution/member/application/list',
    { user: { nickname: '苏婉' } },
  ],
]

// The entry is posted by one account and read by another where the record is meant for someone
// else, such as a visitor's appointment that its broker sees.
test.each(creations)('a record that %s posts to %s is listed first', async (by, url, body, reader, list, shown) => {
  // The creation must be accepted before the list is read; otherwise the failure would show only
  // as a wrong first row, without its reason.
  expect(await reasons(by, url, body)).toBe('')
  // A list may carry a query after the question mark. The bare word `search` stands for a search
  // by the posted title, `type=houses` becomes `{ type: 'houses' }`, and no query gives an empty
  // object.
  const [path = '', query] = list.split('?')
  const asked = query === 'search' ? { search: body.title } : Object.fromEntries(new URLSearchParams(query))
  // Only the fields in `shown` are compared. Looking at the first row alone also tests that the
  // newest record comes first.
  expect((await rows(reader, path, asked))[0]).toMatchObject(shown)
})

/** A visitor, one user of each account type, and a broker without an agency. */
const readers = [
  undefined,
  ...(['member', 'agent', 'uncertifiedAgent', 'agency', 'adviser', 'company', 'admin', 'resident'] as const),
]

/** All GET endpoints except two that change data, and two lists with the filters of their pages. */
const lists = [
  ...Object.values(endpoints)
    .flatMap((feature) => Object.keys(feature))
    .flatMap((name) => /^GET ((?!logout|client\/action)[^/].*)/.exec(name)?.[1] ?? []),
  'moment/list?type=1',
  'question/list?community_id=1',
]

/** Resolves to the number of rows in each list, for each reader. */
async function countAll() {
  const counts: Record<string, number[]> = {}
  // The lists are read one after another, and each by all readers at once. The pattern above takes
  // the paths from the endpoint names and passes over those that begin with a slash.
  for (const list of lists) {
    const [path = '', query] = list.split('?')
    // Only the totals matter here, so a small `p` keeps the answers short.
    const asked = { ...Object.fromEntries(new URLSearchParams(query)), p: 1 }
    const answers = await Promise.all(readers.map((reader) => as(reader).get(path, asked)))
    // An answer without a total, such as a refusal or a single record, counts as 0. An endpoint
    // that is no list thus stays at 0 both times and drops out of the comparison.
    counts[list] = answers.map(({ meta }) => meta?.total ?? 0)
  }
  return counts
}

test('each created record adds one row to the lists that contain it, and no list gets shorter', async () => {
  const before = await countAll()
  // All entries go to the same portal, one after another, so they must not exclude each other: an
  // entry that uses up what a later one needs would fail here though it passes alone.
  for (const [by, url, body] of creations) expect(await reasons(by, url, body)).toBe('')
  const after = await countAll()

  const longer: Record<string, string[]> = {}
  for (const list of lists) {
    // The counts are in the order of `readers`, so the same index means the same account before
    // and after.
    const growth = after[list]!.map((count, at) => count - before[list]![at]!)
    // Lists that changed for nobody are skipped. A list that got shorter for someone has a
    // negative number here, which is truthy, so it goes on to the next check.
    if (!growth.some(Boolean)) continue
    // The comparison reads backwards: every value in `growth` must occur in `[0, 1]`. A growth of
    // `[0, 1, 0]` passes, while a -1 or a 2 anywhere fails and the message names the list.
    expect([0, 1], list).toEqual(expect.arrayContaining(growth))
    // Keeps the readers whose count grew, again by index.
    const who = readers.filter((_, at) => growth[at])
    // There are nine readers: if all nine see the row the label is `everybody`, and for eight it
    // is `every user`, which takes the visitor to be the one left out. Smaller groups are named by
    // their accounts, as in 'adviser company'.
    const group =
      who.length === readers.length ? 'everybody' : who.length === readers.length - 1 ? 'every user' : who.join(' ')
    ;(longer[group] ??= []).push(list)
  }
  // Records who may see what is created. Within a group the lists keep the order of `lists`, so
  // moving an endpoint changes the snapshot too. An entry that moves to a wider group means that
  // more accounts can see those records than before, so look at the difference before updating it.
  expect(longer).toMatchInlineSnapshot(`
    {
      "adviser": [
        "admin/vote/object/self",
        "admin/houses/help/list",
        "adviser/house/applications",
        "adviser/invitation/list",
      ],
      "adviser company": [
        "admin/comment/list",
        "admin/houses/appointment/list",
        "admin/houses/intention/list",
      ],
      "adviser company admin": [
        "admin/houses/activity/enroll/list",
        "admin/houses/groupbuy/enroll/list",
      ],
      "agency": [
        "admin/news-company/list",
        "admin/agent/applications",
        "admin/distribution/member/application/list",
        "admin/distribution/channel-member/list",
      ],
      "agent": [
        "admin/agent/list-sale-or-rent",
        "admin/house-template/list",
        "admin/sale/list",
        "admin/rent/list",
        "admin/apply/list",
        "admin/subject-page/list",
        "moment/list-self",
        "admin/sale/appointment/list",
        "admin/sale/appointment/follow/list",
        "admin/client/list",
        "admin/client/open",
        "admin/client/revisit/list",
        "admin/distribution/client/list-self",
      ],
      "agent agency": [
        "admin/distribution/client/list-channel",
      ],
      "agent agency admin": [
        "admin/moment/list",
      ],
      "agent uncertifiedAgent": [
        "admin/sale/demand/follow/list",
        "admin/rent/demand/list-public",
      ],
      "company admin": [
        "admin/red-packet/enroll/list",
        "admin/adviser/applications/myhouses",
      ],
      "company admin resident": [
        "admin/distribution/client/list",
      ],
      "every user": [
        "admin/search/user",
      ],
      "everybody": [
        "search/user",
        "search/sale",
        "search/rent",
        "sale/list",
        "rent/list",
        "news-company/list",
        "subject-page/list",
        "question/list",
        "question/my-answers",
        "agent/trend/list",
        "agent/trend/list-by-house",
        "moment/list",
        "moment/list?type=1",
        "question/list?community_id=1",
      ],
      "member": [
        "order/list",
        "comment/list/self",
        "admin/rent/demand/list",
        "admin/condo-tour/enroll/list-self",
        "admin/houses/groupbuy/enroll/list-self",
        "admin/red-packet/enroll/list-self",
        "comment/list",
      ],
      "member admin": [
        "admin/balance/extract/applications",
      ],
      "member agent": [
        "admin/sale/entrust/list",
      ],
    }
  `)
})

describe('a lead', () => {
  // Phone and code are missing on purpose, as each case supplies its own.
  const booking = { object_type: 'sales', object_id: 2, date_appointment: TIME }

  // The columns are the account, the fields added to the booking and the expected reasons. A
  // member needs no code for the account's own number, as the fourth case shows, but does for
  // another one. The last case breaks two rules and gets both reasons, in that order.
  test.each<[AccountName | undefined, Fields, string]>([
    [undefined, { phone: visitor.phone }, '验证码不能为空'],
    [undefined, { ...visitor, vercode: '000000' }, '验证码不正确，演示站的验证码是 123456'],
    ['member', { phone: visitor.phone }, '验证码不能为空'],
    ['member', { phone: '13800000001', vercode: '' }, ''],
    [undefined, { ...visitor, phone: '137', object_id: cases.sale.deleted }, '手机号格式不正确、预约房源不存在'],
  ])('of %s with %j: "%s"', async (by, body, expected) => {
    expect(await reasons(by, 'appointment/create', { ...booking, ...body })).toBe(expected)
  })

  test('needs no code where the site has that switch off, and is taken once', async () => {
    // The switch concerns bookings for sales only, so the one for a rental below still asks for a
    // code.
    await portal.post('/demo/settings', { 'control_form.control_form_sale_reserve': '0' })
    // Books the same sale with the same phone each time unless a field is replaced.
    const book = (more?: Fields) =>
      reasons(undefined, 'appointment/create', { ...booking, phone: visitor.phone, ...more })
    // This refused attempt must leave nothing behind, because the next booking is the first that
    // counts and the one after it is the duplicate.
    expect(await book({ object_type: 'rents' })).toBe('验证码不能为空')
    expect(await book()).toBe('')
    expect(await book()).toContain('重复')
  })

  // The visitor's details and code are valid in each case, so the offer itself is what causes the
  // refusal: it is over, costs money or has no places left.
  test.each([
    ['houses/groupbuy/enroll/create', { house_groupbuy_id: cases.groupbuy.ended }, '活动已结束'],
    ['houses/groupbuy/enroll/create', { house_groupbuy_id: cases.groupbuy.paid }, '需要支付'],
    ['condo-tour/enroll/create', { condo_tour_id: cases.tour.full, house_id: 23 }, '名额已满'],
  ])('to %s with %j is turned away', async (url, body, reason) => {
    expect(await reasons(undefined, url, { ...visitor, ...body })).toContain(reason)
  })

  test('that costs money is enrolled once its order is paid', async () => {
    const member = portal.as('member')
    // The enrolment details travel with the order, since the enrolment is made from them later,
    // when the payment arrives.
    const order = { ...visitor, good_type: 'groupbuy', good_id: cases.groupbuy.paid, good_num: 1 }
    // Asks for this one offer, so other enrolments of the member cannot blur the result.
    const own = () => rows('member', 'admin/houses/groupbuy/enroll/list-self', { house_groupbuy_id: order.good_id })
    // The code is checked when the order is created, so nobody pays for an enrolment that would
    // then be refused. It is needed despite the login because the phone is not the member's own.
    expect(await reasons('member', 'order/create', { ...order, vercode: '' })).toBe('验证码不能为空')
    const { order_no } = (await member.post('order/create', order)).data
    // An order alone does not enrol; the list has to stay empty until the payment.
    expect(await own()).toEqual([])
    await member.post('order/pay', { order_no, pay_channel: 'balance' })
    expect(await own()).toMatchObject([{ name: '张三', status: 0 }])
  })

  test('is redeemed once', async () => {
    const redeem = () =>
      reasons('company', 'admin/red-packet/enroll/verify', { phone: '13900002001', code: '1000000001' })
    // Array elements are evaluated from left to right and each is awaited, so the second attempt
    // starts after the first has marked the code as used.
    expect([await redeem(), await redeem()]).toEqual(['', '该核销码已使用'])
  })
})

describe('a listing', () => {
  test('is edited from its row, by its publisher alone', async () => {
    // The row is fetched from the management list because the edit form is filled from it.
    const [row] = await rows('agent', 'admin/sale/list', { id: cases.sale.fractionalPrice })
    // `fwpt` goes back exactly as the list returned it instead of in the form of `home`. The
    // portal has to accept its own output, and the last check requires the value to survive the
    // round trip.
    const edit = { ...home, id: row?.id, fwpt: row?.fwpt, title: '改过的标题' }
    // For another account the listing appears not to exist. The refused edit comes first, so the
    // new title found later can only stem from the publisher's own edit.
    expect(await reasons('member', 'admin/sale/update', edit)).toContain('No query results')
    expect(await reasons('agent', 'admin/sale/update', edit)).toBe('')
    expect((await portal.get('sale/get', { id: row?.id })).data).toMatchObject({ title: '改过的标题', fwpt: row?.fwpt })
  })

  test('beyond the quota stays a draft', async () => {
    const { code, data } = await portal.as('agentWithoutQuota').post('admin/sale/create', home)
    // The code 2005 comes with the type and id of a record, so the draft has been saved and can be
    // completed later.
    expect([code, data.object_type]).toEqual([2005, 'sales'])
    // The broker's own list shows the draft at the top, marked `is_draft`, while the public search
    // below must not find it.
    expect((await rows('agentWithoutQuota', 'admin/sale/list'))[0]).toMatchObject({ id: data.object_id, is_draft: 1 })
    expect(await rows(undefined, 'sale/list', { search: home.title })).toEqual([])
  })

  test('needs the fields of its type', async () => {
    // The blank depth is missed because a shop needs it, the other two fields because of the
    // chosen contract. Zero counts as filled in, since the entry in `creations` passes with a
    // transfer fee of '0'.
    expect(await reasons('agent', 'admin/rent/create', { ...shop, depth: '', flow_type: 'flow_type_zhuanrang' })).toBe(
      '进深不能为空、转让费不能为空、剩余租期不能为空',
    )
  })
})

describe('an account', () => {
  // Fetches a new captcha for each attempt and sends its key along, so that the portal can match
  // the typed text to it. Returns '' when the login succeeds.
  async function logIn(password: string, captcha = CAPTCHA_TEXT) {
    const { key } = (await portal.get<{ captcha: { key: string } }>('captcha')).data.captcha
    return reasons(undefined, 'login', { username: '13800000001', password, captcha, captcha_key: key })
  }

  test('logs in with a captcha, and with its new password', async () => {
    const fresh = { password: 'abc123', password_confirmation: 'abc123' }
    // The password is right here, which shows that the captcha alone is enough to refuse a login.
    expect(await logIn('demo1234', '0000')).toBe('验证码错误')
    // `custom_password` carries the old password. The attempt with a wrong one must change
    // nothing, or the correct one in the next step would be refused.
    expect(await reasons('member', 'password/modify', { ...fresh, custom_password: 'wrong' })).toBe('旧密码不正确')
    expect(await reasons('member', 'password/modify', { ...fresh, custom_password: 'demo1234' })).toBe('')
    // After the change the old password must fail and the new one work; checking only the new one
    // would miss an account that accepts both.
    expect([await logIn('demo1234'), await logIn('abc123')]).toEqual(['账号或密码错误', ''])
  })

  test('changes its profile, and nothing else', async () => {
    // `point` is no field of the profile form. It is posted along with the others to show that
    // only permitted fields are stored, so the balance stays at 300 instead of becoming 9999.
    await portal.as('agent').post('user/update-profile', { main_community: '4,5', agent_regions: '2', point: 9999 })
    const chosen = {
      main_community_title: [{ title: '云栖里' }, { title: '金桂园' }],
      agent_regions_title: [{ title: '城中区' }],
    }
    expect((await portal.as('agent').get('user/profile')).data).toMatchObject({ ...chosen, point: 300 })
    // The public page of the broker must show the same titles, resolved from the posted ids.
    expect((await portal.get('user/agent/get', { id: accounts.agent.id })).data).toMatchObject(chosen)
  })

  test('applies again, as another type, after a refusal', async () => {
    const member = portal.as('memberUpgradeRefused')
    const { id, attrs } = (await member.get<{ id: number; attrs: Fields }>('user/update/application')).data
    // The refused application's fields are the starting point. What follows the spread replaces
    // them, so the new account type wins over the old one.
    const again = { ...attrs, id, account_type_key: 'company', company: '嘉怡' }
    // The requirements follow the new type: a company needs an address, which the earlier
    // application did not supply.
    expect(await reasons('memberUpgradeRefused', 'user/update/update', again)).toBe('公司地址不能为空')
    await member.post('user/update/update', { ...again, address: '望江路1号' })
    // Status 0 means that the application is waiting again, no longer refused.
    expect((await member.get('user/update/application')).data).toMatchObject({
      status: 0,
      account_type_title: '售楼公司',
    })
  })
})

test('a client report goes from stage to stage, and commission is withdrawn no more than once', async () => {
  // Every step works on report 1, so each call starts from the stage the previous one reached.
  const step = (by: AccountName, name: string, body?: Fields) =>
    reasons(by, `admin/distribution/client/${name}`, { id: 1, ...body })
  const deal = { room_no: '1#-1-401', sale_num: 1, amount: '200', deal_time: TIME, images: PICTURES }
  // Closing the deal at once is refused, and the report must stay at its first stage for the
  // sequence below to work.
  expect(await step('resident', 'success', deal)).toContain('待确认')
  // The awaits inside the array run in order, and the order is the point: the resident confirms
  // the report, the broker records the visit, the resident confirms the visit and only then closes
  // the deal.
  expect([
    await step('resident', 'check'),
    await step('agent', 'look'),
    await step('resident', 'look-check', { status: 1 }),
    await step('resident', 'success', deal),
  ]).toEqual(['', '', '', ''])
  // Closing the deal creates the commission entry, which the broker sees as not yet checked.
  expect((await rows('agent', 'admin/distribution/commission/log/list-self'))[0]).toMatchObject({
    info: { room_no: '1#-1-401' },
    checked: 0,
  })

  // The amount fits once but not twice. The first request must therefore count against the
  // available commission at once, or the second would be accepted too.
  const withdraw = () =>
    reasons('agent', 'admin/distribution/commission/application/create', { amount: '8000', distribution_id: '1' })
  expect([await withdraw(), await withdraw()]).toEqual(['', '提现金额超过了可提现的佣金'])
})

test('an upload is served again at its absolute address', async () => {
  // Builds a multipart body with one file. The content has a default because only the tests for an
  // empty file and for reading back depend on it.
  const upload = (by: AccountName | undefined, name: string, type: string, content = 'pixels') => {
    const form = new FormData()
    form.set('file', new File([content], name, { type }))
    return as(by).post<{ path: string; message: string }>('upload/image', form)
  }
  expect((await upload(undefined, 'a.png', 'image/png')).code).toBe(codes.loginNeeded)
  // SVG is refused although its type starts with `image/`, so the portal must check for particular
  // formats.
  expect((await upload('member', 'a.svg', 'image/svg+xml')).data.message).toBe('不支持该文件格式')
  // An empty string gives a file of zero bytes with a permitted type, so only its size can be the
  // reason.
  expect((await upload('member', 'a.png', 'image/png', '')).data.message).toBe('文件不能为空')
  const { path } = (await upload('member', 'a.png', 'image/png')).data
  // The returned address is absolute, and only its path is sent back to the portal. Comparing the
  // text proves that the uploaded content itself is served.
  expect(await (await portal.send(new URL(path).pathname)).text()).toBe('pixels')
})
