/*
 * Checks rules that span several requests, where an action on one path must change what another
 * path shows or permits. Tests act through clients of named accounts, or through the portal itself
 * as a visitor who is not logged in, and then read the outcome, often as somebody else. `reason`
 * reduces a response to its refusal, while `rowsOf` and `rowOf` read lists. Most steps depend on
 * the ones before them and are awaited in turn; only independent requests are sent together.
 */
import { describe, expect, test } from 'vitest'
import { cases } from '../../portal/city/cases'
import { accounts, TEXTED_CODE, type AccountName } from '../../portal/city/users'
import { dateTime } from '../../portal/core'
import { openPortal } from '../support/portal'

type Fields = Record<string, unknown>
type Client = ReturnType<typeof openPortal>

/**
 * Returns an empty string for a success, so `toBe('')` asserts that a request was accepted. The
 * values of an error are joined whatever their keys, and lists are flattened: `{ name: ['a'],
 * phone: ['b'] }` becomes `a、b`.
 */
const reason = async (answer: Promise<{ status: string; data: unknown }>) => {
  const { status, data } = await answer
  return status === 'error' ? Object.values(data as object).join('、') : ''
}
const rowsOf = async (client: Pick<Client, 'get'>, path: string, query: Fields = {}) =>
  (await client.get<Fields[]>(path, { p: 1000, ...query })).data
/**
 * Compares ids strictly, so the string '5' does not find the row 5. A missing row gives undefined,
 * which fails a following `toMatchObject`.
 */
const rowOf = async (client: Pick<Client, 'get'>, path: string, id: unknown) =>
  (await rowsOf(client, path)).find((row) => row.id === id)

/** The kinds of listing that the list of homes leaves out. */
const COMMERCIAL = 'sale_park,sale_plant,sale_store,sale_tudi,sale_sp,sale_xzl'

/**
 * In seconds, not milliseconds. It is a function so that the time is taken when a test runs, not
 * when the file is loaded.
 */
const inAnHour = () => Date.now() / 1000 + 3600
const visitor = { name: '张三', phone: '13700000001', vercode: TEXTED_CODE }
const home = {
  cate_type: 'sale_zz',
  community_title: '滨江花园',
  community_id: 1,
  zj: 200,
  mj: 89,
  title: '测试好房',
  content: '好',
  xingming: '林晓',
  phone: '13800000011',
}

describe('a listing', () => {
  // This listing starts approved and unsold, and it belongs to entrustment 5, which the tests
  // below rely on.
  const { fractionalPrice: id } = cases.sale

  test.each([
    ['sold', id, '该房源已成交'],
    ['unapproved', cases.sale.offShelf, '该房源尚未通过审核'],
  ])('that is %s is neither promoted nor viewed nor recommended', async (state, object_id, why) => {
    const portal = openPortal()
    const agent = portal.as('agent')
    // Only the first case needs a preparation, because the other listing is unapproved from the
    // start. The sale must be complete before the four requests below are sent.
    if (state === 'sold') await agent.post('admin/sale/deal', { id, type: 'date_deal', value: 1 })
    const listing = { object_type: 'sales', object_id }
    const sheet = { title: '精选', share_icon: 'a', share_desc: 'b' }
    const outcomes = [
      agent.post('order/create', { ...listing, good_type: 'red', good_id: 8, good_num: 1 }),
      agent.post('admin/sale/top', { id: object_id }),
      agent.post('admin/subject-page/create', { ...sheet, ...listing }),
      portal.post('appointment/create', { ...visitor, ...listing, date_appointment: inAnHour() }),
    ]
    // All four paths must give the same reason. The requests may overlap, because none of them is
    // meant to change anything.
    expect(await Promise.all(outcomes.map(reason))).toEqual(Array(4).fill(why))
  })

  test('that was sold is on offer again once it is back on the shelf, and an unapproved one stays off it', async () => {
    const portal = openPortal()
    const agent = portal.as('agent')
    // The query names one id, so the length is 1 while visitors can find the listing and 0
    // otherwise.
    const isListed = async () => (await rowsOf(portal, 'sale/list', { id })).length
    await agent.post('admin/sale/deal', { id, type: 'date_deal', value: 1 })
    expect(await isListed()).toBe(0)
    // Putting the listing back on the shelf is enough to undo the effect of the sale; no separate
    // request withdraws the deal.
    await agent.post('admin/sale/valid', { id, type: 'valid', value: 1 })
    expect(await isListed()).toBe(1)
    expect(await reason(agent.post('admin/sale/valid', { id: cases.sale.offShelf, value: 1 }))).toBe(
      '该房源尚未通过审核',
    )
  })

  test('that is deleted keeps its viewings, and resets its entrustment to accepted', async () => {
    const portal = openPortal()
    const agent = portal.as('agent')
    const viewing = { object_type: 'sales', object_id: id, date_appointment: inAnHour() }
    // Booked before the deletion, and its id is kept to find the same viewing afterwards.
    const { data } = await portal.post('appointment/create', { ...visitor, ...viewing })
    expect(await rowOf(agent, 'admin/sale/entrust/list', 5)).toMatchObject({ entrust_title: '已发布' })
    await agent.post('admin/sale/delete', { id })
    expect(await rowOf(agent, 'admin/sale/appointment/list', data.id)).toMatchObject({ phone: visitor.phone })
    // The entrustment goes back one step, from published to accepted, instead of disappearing with
    // its listing.
    expect(await rowOf(agent, 'admin/sale/entrust/list', 5)).toMatchObject({ entrust_title: '已接受' })
  })

  test('is off the market once its owner has cancelled the entrustment', async () => {
    const portal = openPortal()
    await portal.as('member').post('admin/sale/entrust/cancel', { id: 5 })
    expect(await rowsOf(portal, 'sale/list', { id })).toEqual([])
    // The listing can still be read by its id, but is marked as invalid.
    expect((await portal.get('sale/get', { id })).data).toMatchObject({ is_valid: 0 })
    // The cancellation also binds the broker, who can neither put the old listing back nor create
    // a new one from the same entrustment.
    expect(await reason(portal.as('agent').post('admin/sale/valid', { id, value: 1 }))).toBe('业主已撤销委托')
    expect(await reason(portal.as('agent').post('admin/sale/create', { ...home, entrust_id: 5 }))).toBe(
      '业主已撤销委托',
    )
  })

  test('pinned for 30 days and then for a free day is pinned for 31', async () => {
    const agent = openPortal().as('agent')
    const order = { good_type: 'top', good_id: 0, good_num: 30, object_type: 'sales', object_id: id }
    const { order_no } = (await agent.post('order/create', order)).data
    await agent.post('order/pay', { order_no, pay_channel: 'balance' })
    // This pins the listing without an order. The day must be added to the end of the paid period:
    // counting from now would give 1 day, and ignoring it would leave 30.
    await agent.post('admin/sale/top', { id })
    const { date_top } = (await rowOf(agent, 'admin/sale/list', id))!
    // The difference in milliseconds is divided by the length of a day. One decimal place
    // tolerates 0.05 days, or 72 minutes, which covers the running time of the test.
    expect((Date.parse(String(date_top)) - Date.now()) / 86_400_000).toBeCloseTo(31, 1)
  })
})

describe('after a refusal or an end', () => {
  test('a client can be reported again after a refusal, but not while reported by another broker', async () => {
    const portal = openPortal()
    const client = { name: '张三', phone: visitor.phone, intention: '0,100', distribution_id: 1 }
    const report = (account: AccountName) =>
      portal.as(account).post('admin/distribution/client/create', { ...client, visit_time: inAnHour() })
    const { data } = await report('agent')
    // The claim also blocks the broker who holds it, so even a repeated report by the same account
    // is refused.
    expect(await reason(report('agent'))).toBe('该客户已由林晓报备')
    expect(await reason(report('adviser'))).toBe('该客户已由林晓报备')
    // Refusing the report ends the claim. The last report then repeats the data of the first one
    // and must be accepted.
    await portal
      .as('resident')
      .post('admin/distribution/client/check', { id: data.id, status: 4, remark: '请改约后重新报备' })
    expect(await reason(report('agent'))).toBe('')
  })

  test('a viewing that is over can be booked again', async () => {
    const portal = openPortal()
    const book = (date_appointment: number) =>
      reason(portal.post('appointment/create', { ...visitor, object_type: 'houses', object_id: 1, date_appointment }))
    const outcomes = []
    // The first time is 3600 - 7200 seconds from now, so an hour ago. The second booking passes
    // because that viewing is over, and the third fails because the second is still to come. The
    // loop awaits each booking, since the order decides the result.
    for (const time of [inAnHour() - 7200, inAnHour(), inAnHour()]) outcomes.push(await book(time))
    expect(outcomes).toEqual(['', '', '您已提交过，请勿重复提交'])
  })

  test('a refused broker gets a message and can apply to the agency again', async () => {
    const portal = openPortal()
    const broker = portal.as('uncertifiedAgent')
    const agency_id = accounts.agency.id
    const { data } = await broker.post('agent/apply', { agency_id })
    // The first application is still open at this point and blocks a second one.
    expect(await reason(broker.post('agent/apply', { agency_id }))).toContain('正在审核中')
    await portal.as('agency').post('admin/agent/reject', { id: data.id })
    expect((await rowsOf(broker, 'message/self'))[0]).toMatchObject({ title: '入驻申请未通过' })
    // The refusal also shows on the agency's own row, in the list from which the broker applies.
    expect(await rowOf(broker, 'agent/agencies', agency_id)).toMatchObject({ application: { status_title: '已拒绝' } })
    expect(await reason(broker.post('agent/apply', { agency_id }))).toBe('')
  })
})

describe('a client', () => {
  const talk = { method: '1', status: '1', content: '聊过' }
  // The fixed phone number makes all entries belong to one client, even under different names.
  // Fields of `client` replace the defaults.
  const add = (client: Fields) => ({ client_phone: '13700000009', object_type: 'sales', ...client })

  async function bookOf(portal: Client) {
    const agent = portal.as('agent')
    const create = async (fields: Fields) => (await agent.post('admin/client/create', add(fields))).data.id
    const say = (client_id: unknown, more: Fields) =>
      agent.post('admin/client/revisit/create', { client_id, ...talk, client_status: 'gao', ...more })
    // Returns the number of entries in each row found, so `[2]` means a single client with two
    // entries.
    const found = async (query: Fields) => (await rowsOf(agent, 'admin/client/list', query)).map(({ num }) => num)
    return { agent, create, say, found }
  }

  test('is found by the name and the state of each of their entries', async () => {
    const { create, say, found } = await bookOf(openPortal())
    // Only this entry gets a follow-up, with the status `gao`; the next one has none. Each search
    // below therefore matches just one of the two entries, but must still return the client with
    // both.
    await say(await create({ client_name: '王先生', object_id: 1 }), {})
    await create({ client_name: '老王', object_id: 2 })
    expect(await found({ search: '王先生' })).toEqual([2])
    expect(await found({ search: '13700000009', client_status: 'lk:gao' })).toEqual([2])
    expect(await found({ search: '13700000009', is_revisit: 0 })).toEqual([2])
  })

  test('who has bought is counted once, also after further follow-ups', async () => {
    const { agent, create, say } = await bookOf(openPortal())
    const deal = { client_status: 'chengjiao', deal_time: dateTime(), room_no: '1', mj: 90, zj: 200 }
    const dealsToday = async () =>
      (await rowsOf(agent, 'admin/client/stat-chart', { type: 'deal', period: 'week' }))[0]?.value
    // An empty chart would give NaN here, and the comparison at the end would then fail instead of
    // passing by accident.
    const before = Number(await dealsToday())
    const id = await create({ client_name: '王先生', object_id: 1 })
    // Both follow-ups report the same deal, so the count must rise by 1 and not by 2.
    for (const content of ['签约了', '办好了过户']) await say(id, { ...deal, pay_method: 'quankuanzhifu', content })
    expect(await dealsToday()).toBe(before + 1)
  })
})

describe('a user', () => {
  test('who pays for an upgrade gets the higher role', async () => {
    const broker = openPortal().as('uncertifiedAgent')
    const { order_no } = (await broker.post('order/create', { good_type: 'account_update', good_id: 1, good_num: 1 }))
      .data
    const { message } = await broker.post('order/pay', { order_no, pay_channel: 'alipay.app' })
    // The payment message is a query string. Its `notify_url` is the address at which the payment
    // service reports success.
    const notify = new URL(new URLSearchParams(String(message)).get('notify_url')!)
    // The test plays the payment service. Only path and query are used, because the client adds
    // the portal's address itself.
    await broker.post(notify.pathname + notify.search)
    expect((await broker.get('user/profile')).data).toMatchObject({ role_title: '高级经纪人' })
  })

  test('who is added to a team gets the selected role', async () => {
    const portal = openPortal()
    const login = { phone: visitor.phone, password: 'abc123', password_confirmation: 'abc123' }
    const member = { type: 2, pid: 2, nickname: '新人', role_id: 8, ...login }
    expect(await reason(portal.as('resident').post('admin/distribution/team/member/create', member))).toBe('')
    // The new account is looked up by its phone number, as a visitor, to get the id for the next
    // request.
    const [found] = await rowsOf(portal, 'search/user', { phone: visitor.phone })
    expect((await portal.get('user/get', { id: found?.id })).data).toMatchObject({ role_title: '普通顾问' })
  })

  test("of another agency cannot be added to a channel, and a new member's reports keep their channel", async () => {
    const portal = openPortal()
    const add = (uid: number) => portal.as('agency').post('admin/distribution/channel-member/create', { type: 1, uid })
    expect(await reason(add(accounts.agentWithoutQuota.id))).toBe('该会员属于其他公司，请由本人申请加入')
    const seen = async () => (await portal.as('agency').get('admin/distribution/client/list-channel')).meta?.total
    const before = await seen()
    expect(await reason(add(accounts.member.id))).toBe('')
    // The member was accepted, but clients reported earlier must not move into the channel, so its
    // total stays the same.
    expect(await seen()).toBe(before)
  })

  test('who logs in by SMS adopts the forms that a visitor has submitted with that number', async () => {
    const portal = openPortal()
    await portal.post('red-packet/enroll/create', { ...visitor, red_packet_id: cases.redPacket.free })
    const viewing = { object_type: 'houses', object_id: 1, date_appointment: inAnHour() }
    await portal.post('appointment/create', { ...visitor, ...viewing })
    // The forms above were sent without a token. Only the phone number connects them to the member
    // who logs in here.
    const { token } = (await portal.post('login-by-code', visitor)).data
    const member = portal.withToken(String(token))
    expect(await rowsOf(member, 'admin/red-packet/enroll/list-self')).toHaveLength(1)
    expect(await rowsOf(member, 'admin/appointment/list')).toHaveLength(1)
  })
})

describe('one fact on two pages', () => {
  test("an agency's new name is shown on its brokers' cards", async () => {
    const portal = openPortal()
    await portal.as('agency').post('user/update-profile', { nickname: '安居不动产' })
    // The name appears twice in this response, and both places must follow the change.
    expect((await portal.get('user/agent/get', { id: accounts.agent.id })).data).toMatchObject({
      agency_name: '安居不动产',
      agency: { nickname: '安居不动产' },
    })
  })

  test('a shop has the notice and the likes that its owner reads', async () => {
    const portal = openPortal()
    const agent = portal.as('agent')
    const { dpgg, likes } = (await portal.get('user/agent/get', { id: accounts.agent.id })).data
    expect((await agent.get('user/profile')).data.dpgg).toBe(dpgg)
    expect((await agent.get('admin/main/index')).data.shop).toMatchObject({ likes })
  })

  test('a school counts the same homes on its card, on its page and in its list', async () => {
    const portal = openPortal()
    for (const { id, communities } of await rowsOf(portal, 'around/list')) {
      // Adds up the homes on offer in the school's communities: counts of 2, 0 and 5 give 7.
      const homes = (communities as { sales_on_count: number }[]).reduce((sum, each) => sum + each.sales_on_count, 0)
      const { map, region, sale_count } = (await portal.get('around/get', { id })).data
      expect(sale_count, String(id)).toBe(homes)
      const around = map ? { map: `ds:${map},3000` } : { region }
      // The list of sales also contains commercial kinds, which the school does not count, so they
      // are excluded. Comparing `total` makes the result independent of the page size.
      const { meta } = await portal.get('sale/list', { ...around, cate_type: `ni:${COMMERCIAL}` })
      expect(meta?.total, String(id)).toBe(homes)
    }
  })

  test.each(['condo-tour', 'houses/groupbuy'])('each offer in %s lists as many people as it counts', async (path) => {
    for (const { id, enroll_count, enrolls } of await rowsOf(openPortal(), `${path}/list`))
      expect(enrolls, String(id)).toHaveLength(Number(enroll_count))
  })

  test('the winners of a lucky draw have won prizes that are in it', async () => {
    const portal = openPortal()
    const { prizes } = (await portal.get<{ prizes: Fields[] }>('lottery/get', { id: 1 })).data
    const titles = prizes.map(({ title }) => title)
    const winners = await rowsOf(portal, 'lottery/winning/list', { activity_id: 1 })
    for (const { prize_title } of winners) expect(titles).toContain(prize_title)
  })

  test('smart finding wants one floor plan to have it all', async () => {
    const portal = openPortal()
    const wish = { type_shi: '2', type_mj: '120,200' }
    const plans = await rowsOf(portal, 'houses/type/list')
    // Both conditions are tested on the same plan, and both limits are included. A house with a
    // small plan of two rooms and a large one of three must not be found.
    const fitting = plans.filter(({ shi, mj }) => shi === '2' && Number(mj) >= 120 && Number(mj) <= 200)
    const found = await rowsOf(portal, 'houses/list', wish)
    // A house with several fitting plans is expected once, hence the set. Sorting both sides
    // leaves the order of the list open.
    expect(found.map(({ id }) => id).sort()).toEqual([...new Set(fitting.map(({ house_id }) => house_id))].sort())
  })
})
