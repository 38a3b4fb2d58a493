/*
 * Checks how the request layer builds addresses, turns answers into results or failures, and
 * recovers from aborts, lost responses and expired tokens. `standInServer` collects the requests
 * in `sent`, and a test answers each exchange by hand, so it decides the order in which answers
 * arrive. `outcome` turns a call into a short string, which has to be created before the answer
 * and awaited after it. The list is replaced and the session connected before each test.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { api, type ApiError, apiUrl, reportUnhandled } from '@/api'
import { get, post } from '@/api/base'
import type { Userinfo } from '@/api/records/user'
import { abortRequests } from '@/api/request'
import { currentPage } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { useUsersStore } from '@/store'
import { connectSession, followUsers } from '@/store/session'
import { getStore } from '@/utils'
import { refusal, settle, standInServer, success, toast, type Exchange } from '../../support/unit'

/**
 * Holds the requests in the order they were sent, so an index such as `sent[1]` depends on how
 * many requests the code under test has made before.
 */
let sent: Exchange[]
/** Resolves to the outcome of a request whose failure the caller does not handle. */
const outcome = (call: Promise<unknown>) =>
  call.then(
    () => 'succeeded',
    (reason: ApiError) => {
      // The handler catches the rejection, so it would never count as unhandled by itself.
      // Reporting it here gives the app the chance to react as it does when a caller ignores a
      // failure.
      reportUnhandled(reason)
      return `${reason.kind}: ${reason.message}`
    },
  )
/**
 * Expected for a POST that may have taken effect although no usable reason came back. It asks the
 * user to look first, because a blind second try could submit twice.
 */
const NO_ANSWER = '没有收到回复，可能已经提交成功，请先查看再重试'
/**
 * A request that is given up has the same technical message whatever the cause; only the kind
 * tells `replaced`, `left` and `loginOver` apart.
 */
const given = (kind: string) => `${kind}: request:fail abort`
const profile = success({ id: 1, phone: '13800000001', yx_accid: '' })
/**
 * Filters `sent` anew on every call, so index 1 is the repeat of a request once it has gone out.
 * It matches a part of the address, so a test needs paths that don't occur in its other addresses.
 */
const asked = (path: string) => sent.filter(({ url }) => url.includes(path))

beforeEach(() => {
  sent = standInServer()
  connectSession()
})

// The version depends on the path: `houses/list` gets v1.0 in front, `admin/client/list` gets v2,
// and `plugin/envelope/get` gets v1.0 after its first segment, while `plugin/coins/is-show` gets
// none. In the query, an array becomes one `ids[]` per element, and an empty array leaves only the
// question mark.
test.each([
  ['houses/list', {}, 'v1.0/houses/list'],
  ['admin/client/list', {}, 'v2/admin/client/list'],
  ['push/resources/click', {}, 'v1.0/push/resources/click'],
  ['plugins', {}, 'plugins'],
  ['plugin/envelope/get', {}, 'plugin/v1.0/envelope/get'],
  ['plugin/coins/is-show', {}, 'plugin/coins/is-show'],
  ['news/list', { cate: '', ids: [3, 4], page: 2 }, 'v1.0/news/list?cate=&ids[]=3&ids[]=4&page=2'],
  ['news/list', { ids: [] }, 'v1.0/news/list?'],
  ['news/list', { title: 'lk:江 &', on: true }, 'v1.0/news/list?title=lk%3A%E6%B1%9F%20%26&on=true'],
])('the address of %s with %j', (path, query, address) => {
  expect(apiUrl(path, query)).toBe(`${location.origin}/api/${address}`)
})

// `search_key` names the parameter that carries the typed text and adds the `lk:` prefix; without
// it the text goes into `title` unprefixed. The leading slash of the QR code path is dropped, and
// the setting's `id` of 0 is not sent.
test.each<[() => Promise<unknown>, string, object?]>([
  [
    () => api.getFormComplete({ url: 'search/community', query: { search_key: 'keyword' }, name: 'a' }),
    'v1.0/search/community?keyword=lk%3Aa',
  ],
  [() => api.getFormComplete({ url: 'search/user', name: 'a' }), 'v1.0/search/user?title=a'],
  [() => api.getQrcode({ path: '/sale' }), 'v1.0/qrcode?path=sale'],
  [() => api.getMenuGen({ key: 'mobile' }), 'v1.0/menu/gen?key=mobile'],
  [
    () => api.getSetting({ key: 'control_form.a', id: 0 }),
    'v1.0/settings?config_key=control_form.a&default=&type=system',
  ],
  [() => api.getHousesList({ p: 3 }), 'v1.0/houses/list?p=3'],
  [() => api.delMainMyagentList(31), 'v1.0/admin/agent/remove', { agent_id: 31 }],
])('API function %# sends what the server expects', (call, url, body) => {
  void outcome(call())
  // Nothing is awaited in between, so the request has to go out during the call itself. The array
  // must also match in length, which rules out an additional request.
  expect(sent).toMatchObject([{ url, body }])
})

// For a GET, status 500 or 502 makes the failure `unanswered`, even if the body reports success,
// while an error code with status 200 or 422 is `refused`. Texts from the database or PHP are
// replaced by a general one. In the first row the messages of one field are joined by a comma and
// the fields by `、`, while `trace` and the null are left out.
test.each<[string, unknown, number, string]>([
  [
    'field messages',
    refusal(1, { phone: ['错', '短'], trace: 'x', code: null, name: '空' }),
    200,
    'refused: 错,短、空',
  ],
  ['no data', refusal(1), 200, 'refused: 请求失败！'],
  ['an error page', '<html>', 502, 'unanswered: 请求失败！'],
  ['a server in trouble', refusal(1, '稍后'), 500, 'unanswered: 稍后'],
  ['a database error', refusal(1, "SQLSTATE[23000]: insert into orders ('余额')"), 200, 'refused: 请求失败！'],
  ['a PHP error', refusal(1, 'Undefined index: pay'), 500, 'unanswered: 请求失败！'],
  ['a success with a bad status', success(1), 500, 'unanswered: 请求失败！'],
  ['a dead token', refusal(4010), 200, 'loginOver: 登录已失效'],
  ['an expired token without a new one', refusal(4011), 200, 'loginOver: 登录已失效'],
  ['a used-up quota', { ...refusal(2005, { object_id: 7 }), message: '次数已用完' }, 200, 'refused: 次数已用完'],
  ['a refusal that carries a token', refusal(1, ['token已过期', 'secret']), 200, 'refused: token已过期'],
  ['an invalid field', { message: 'invalid', errors: { phone: ['格式错误'] } }, 422, 'refused: 格式错误'],
])('%s fails with a reason that the user can read', async (_name, body, status, failure) => {
  const result = outcome(get('a'))
  await sent[0]!.answer(body, status)
  // The elements are evaluated from left to right, so the toast is read after `outcome` has
  // reported the failure. Splitting works as long as no expected message contains a colon followed
  // by a space.
  expect([await result, toast()]).toEqual([failure, failure.split(': ')[1]])
})

test('a WeChat login resolves to every response, also with an error code', async () => {
  const answer = api.postOauthWechatApp({})
  await sent[0]!.answer(refusal(4020, { oauth_id: 3 }))
  // The answer is awaited without `outcome`, so a rejection would fail the test. The caller needs
  // the data that comes with the error code.
  expect(await answer).toMatchObject({ code: 4020, data: { oauth_id: 3 } })
})

// Both codes open a page, but they settle differently: 4041 keeps the server's text as a refusal,
// whereas 4015 gives the request up and drops the text.
test.each([
  [4041, 'commonError404', 'refused: 没有'],
  [4015, 'mainLoginLogin', given('loginOver')],
])('code %i leads to %s', async (code, page, reason) => {
  const result = outcome(get('a'))
  await sent[0]!.answer(refusal(code, '没有'))
  expect(await result).toBe(reason)
  expect(currentPage()?.route.name).toBe(page)
})

// The same code on a GET opens the 404 page in the test above. Here the user stays on the page and
// learns the reason from the toast.
test('a POST without an endpoint does not open the 404 page', async () => {
  const page = currentPage()
  const result = outcome(post('a'))
  await sent[0]!.answer(refusal(4041, '没有'))
  expect([await result, toast(), currentPage()]).toEqual(['refused: 没有', '没有', page])
})

test('a POST blocks the page until it is settled, and then shows its refusal', async () => {
  void outcome(post('share/log/create'))
  // This path is exempt from blocking, so the list of waits stays empty and the single wait
  // counted below belongs to the second POST.
  expect(overlays.waits).toEqual([])
  void outcome(post('houses/help/create'))
  expect(overlays.waits).toHaveLength(1)
  await sent[1]!.answer(refusal(1, '余额不足'))
  expect([overlays.waits, toast()]).toEqual([[], '余额不足'])
})

// Unlike a GET, a POST that ends with a 5xx status is `unknown`, because the server may have
// carried it out before it failed. Status 429 is still `refused`. A readable reason is kept, a
// database or PHP text gives way to `NO_ANSWER`, and code 2005 without a text falls back to the
// general message.
test.each<[string, unknown, number, string]>([
  ['with a reason', refusal(1, '余额不足'), 500, 'unknown: 余额不足'],
  ['without a reason', refusal(1, null), 500, `unknown: ${NO_ANSWER}`],
  ['with a database error', refusal(1, "SQLSTATE[23000]: insert into orders ('余额')"), 500, `unknown: ${NO_ANSWER}`],
  ['with a PHP error', refusal(1, 'Undefined index: pay'), 500, `unknown: ${NO_ANSWER}`],
  ['because of a wrong captcha', refusal(1, 'validation.captcha_api'), 500, 'unknown: validation.captcha_api'],
  ['because the record is deleted', refusal(1, 'No query results for model'), 500, 'unknown: 内容不存在或已被删除'],
  [
    'because of a used-up quota',
    { ...refusal(2005, { object_id: 7 }), message: '次数已用完' },
    500,
    'unknown: 次数已用完',
  ],
  ['because of a used-up quota, without a text', refusal(2005, { object_id: 7 }), 500, 'unknown: 请求失败！'],
  ['because of too many requests', 'Too Many Requests', 429, 'refused: 请求失败！'],
  ['by a gateway', '<html>', 502, `unknown: ${NO_ANSWER}`],
])(
  "a visitor's POST that fails %s reports whether it may have been successful",
  async (_name, body, status, failure) => {
    const result = outcome(post('appointment/create'))
    await sent[0]!.answer(body, status)
    expect(await result).toBe(failure)
  },
)

test('a logout ends the wait for a POST in flight', async () => {
  const users = useUsersStore()
  followUsers()
  users.updateUserinfo({ id: 1, phone: '1' } as Userinfo)
  void outcome(post('order/pay'))
  expect(overlays.waits).toHaveLength(1)
  // Without an argument this is the logout. The POST is never answered, so nothing but the logout
  // can have removed the wait.
  users.updateUserinfo()
  expect(overlays.waits).toEqual([])
})

test('the token goes to our own server only', () => {
  useUsersStore().updateToken('t')
  void outcome(get('a'))
  void outcome(get('https://elsewhere.example/a'))
  // A relative path gets the bearer token. An absolute address on another host must go out without
  // any authorization, or the token would leak to that host.
  expect(sent.map(({ authorization }) => authorization)).toEqual(['Bearer t', undefined])
})

describe('aborting', () => {
  test('a request aborts earlier paged requests on the same path', async () => {
    // `p` is what makes a request count as paged. The second request replaces the first, and the
    // third replaces the second although it has no `p` itself. Being replaced is silent, hence no
    // toast.
    const first = outcome(get('a', { p: 1, page: 1 }))
    const second = outcome(get('a', { p: 1, page: 2 }))
    await settle()
    void outcome(get('a'))
    expect([await first, await second, toast()]).toEqual([given('replaced'), given('replaced'), undefined])
  })

  test('unpaged requests and different push spaces leave each other alone', async () => {
    // `page` without `p` does not make a request replaceable, and the two push requests differ in
    // their space.
    const calls = [
      get('a', { page: 1 }),
      get('a', { page: 2 }),
      api.getPush('x', { page: 1 }),
      api.getPush('y', { page: 1 }),
    ].map(outcome)
    for (const exchange of sent) await exchange.answer(success([]))
    // The set shrinks to one element only if all four calls succeed; any other outcome would add a
    // second string.
    expect(new Set(await Promise.all(calls))).toEqual(new Set(['succeeded']))
  })

  test('navigation does not abort requests on the keep list or with the option `keep`', async () => {
    // The order matters for the comparison below: two ordinary requests, two that are on the keep
    // list, and one that is kept by its option.
    const calls = [
      get('a'),
      get('a'),
      get('user/profile'),
      api.getSettingServer({ key: 'a' }),
      get('b', {}, { keep: true }),
    ].map(outcome)
    abortRequests()
    // The two aborted requests are answered as well, and this late success must not change their
    // outcome.
    for (const exchange of sent) await exchange.answer(success([]))
    expect(await Promise.all(calls)).toEqual([given('left'), given('left'), 'succeeded', 'succeeded', 'succeeded'])
  })
})

describe('a request without a response while the app is in the background', () => {
  function setInBackground(isHidden: boolean) {
    // `document.hidden` can't be assigned, so its getter is mocked. The event has to follow by
    // hand, after the new value is in place for the listeners that read it.
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden)
    document.dispatchEvent(new Event('visibilitychange'))
  }

  // The method alone doesn't decide about a repeat: a GET that sends an SMS would send a second
  // one, while a POST that only reads can be repeated without harm.
  test.each<[string, () => Promise<unknown>, string, boolean]>([
    ['GET is repeated', () => get('news/list'), 'news/list', true],
    ['GET for an SMS code is not repeated', () => api.getSmsCode({ phone: '1' }), 'send-verify-code', false],
    ['POST that only reads is repeated', () => api.postFeePublishGet({ id: 1 }), 'admin/fee/publish/get', true],
    ['POST is not repeated', () => post('like', {}, { background: true }), 'like', false],
  ])('a %s', async (_name, send, path, isRepeated) => {
    const result = outcome(send())
    setInBackground(true)
    // Status 0 with an empty body stands for a connection that ended without a response.
    await asked(path)[0]!.answer('', 0)
    // While the app is still hidden nothing may be repeated; the second request is due only after
    // the return to the foreground.
    expect(asked(path)).toHaveLength(1)
    setInBackground(false)
    await settle()
    expect(asked(path)).toHaveLength(isRepeated ? 2 : 1)
    // The optional call skips the rows without a repeat, which have no second exchange to answer.
    await asked(path)[1]?.answer(success([]))
    expect(await result).toBe(isRepeated ? 'succeeded' : 'unanswered: 服务器连接错误！')
  })

  test('is not repeated if a newer request has replaced it meanwhile', async () => {
    const first = outcome(get('news/list', { p: 1, page: 1 }))
    setInBackground(true)
    await asked('news/list')[0]!.answer('', 0)
    const second = outcome(get('news/list', { p: 1, page: 2 }))
    setInBackground(false)
    await settle()
    await asked('news/list')[1]!.answer(success([]))
    // Two requests are the lost one and its replacement. A third would mean that the replaced
    // request had been repeated on return.
    expect([await first, await second, asked('news/list').length]).toEqual([given('replaced'), 'succeeded', 2])
  })
})

describe('an expired token', () => {
  // The refusal itself carries the new token. Code 4011 without one ends the login, as the table
  // of failures shows.
  const expired = refusal(4011, { access_token: 'new' })

  // A renewal loads the profile and then the menu, so the answers have to be given in this order.
  async function finishRenewal() {
    await asked('user/profile')[0]!.answer(profile)
    // The keys expected from this tree are a, b and c: the entry without a key and the `x` behind
    // it are both absent from the list.
    await asked('menu/gen')[0]!.answer(
      success({ nodes: [{ key: 'a', nodes: [{ key: 'b' }, {}, { key: 'x' }] }, { key: 'c' }] }),
    )
  }

  test('is renewed once for all who met it, and each request is sent once more', async () => {
    const calls = [post('one', { a: 1 }), get('two')].map(outcome)
    await sent[0]!.answer(expired)
    // The second request meets the expired token while the first one's renewal is still running.
    // It has to join that renewal, which the single profile request proves.
    await sent[1]!.answer(expired)
    await finishRenewal()
    expect(asked('user/profile')).toHaveLength(1)
    expect(asked('one')[1]).toMatchObject({ authorization: 'Bearer new', body: { a: 1 } })
    await asked('one')[1]!.answer(success(1))
    // A request gets one more try only. Meeting an expired token again ends the login instead of
    // starting another renewal.
    await asked('two')[1]!.answer(expired)
    expect(await Promise.all(calls)).toEqual(['succeeded', given('loginOver')])
    expect([getStore('xcxautologin'), useUsersStore().getMenuKeyArr]).toEqual(['new', ['a', 'b', 'c']])
  })

  test('does not bring back the request of a page that was left meanwhile', async () => {
    const left = outcome(get('news/list', { p: 1, page: 1 }))
    await sent[0]!.answer(expired)
    // The page is left while the request waits for the renewal. The renewal itself goes on, since
    // the next request depends on it.
    abortRequests()
    const shown = outcome(get('news/list', { p: 2, page: 1 }))
    await finishRenewal()
    await asked('news/list')[1]!.answer(success([]))
    // The second request on this path is the one for `p: 2`. A third would be the abandoned one
    // coming back.
    expect([await left, await shown, asked('news/list').length]).toEqual([given('left'), 'succeeded', 2])
  })

  test('is replaced at once, so a POST is retried even if loading the profile fails', async () => {
    useUsersStore().updateUserinfo({ id: 1 } as Userinfo)
    const result = outcome(post('one', { a: 1 }))
    await expect.poll(() => asked('one')).toHaveLength(1)
    await asked('one')[0]!.answer(expired)
    // The new token came with the refusal, not with the profile, so a failed profile must not hold
    // back the retry.
    await asked('user/profile')[0]!.answer('', 502)
    expect(asked('one')[1]).toMatchObject({ authorization: 'Bearer new', body: { a: 1 } })
    await asked('one')[1]!.answer(success(1))
    expect(await result).toBe('succeeded')
  })

  test('a renewal that meets an expired token ends', async () => {
    const result = outcome(get('a'))
    await sent[0]!.answer(expired)
    await sent[1]!.answer(expired)
    // The two requests are the original and the renewal's own. There is neither a resend nor a
    // renewal of the renewal.
    expect([await result, sent.length]).toEqual([given('loginOver'), 2])
  })

  test('in the refusal of the profile is replaced once, and the new token is never shown', async () => {
    const result = outcome(useUsersStore().actionToken('old'))
    // Here the new token is the second element of the data. Only the first element may be shown to
    // the user.
    await sent[0]!.answer(refusal(1, ['token已过期', 'second']))
    expect([sent[1]!.authorization, overlays.loading?.title]).toEqual(['Bearer second', '用户数据同步中...'])
    await sent[1]!.answer(refusal(1, ['token已过期', 'third']))
    await result
    // The token `third` is not tried, so the count stays at two, and nothing is left in the store.
    expect([sent.length, toast(), getStore('xcxautologin')]).toEqual([2, '同步用户数据失败，token已过期', null])
  })
})

test('a profile without an IM account is completed with one', async () => {
  // The mock keeps the test from opening a real chat connection and records the user that would be
  // connected.
  const im = vi.spyOn((await import('@/store')).useImStore(), 'imAction').mockResolvedValue()
  void outcome(useUsersStore().actionToken({ token: 't', bool: false }))
  await sent[0]!.answer(profile)
  await asked('im/user')[0]!.answer(success({ yx_accid: 'u1' }))
  expect(im).toHaveBeenCalledWith(expect.objectContaining({ id: 1, yx_accid: 'u1' }))
})

test('a field that is null or an empty date arrives as a missing one; a gap in a list stays', async () => {
  const answer = get('news/list')
  await settle()
  const dates = { date_deal: '0000-00-00 00:00:00', date_top: '-0001-11-30 00:00:00' }
  // The date inside `content` is part of a longer text and must survive. Only a value that is an
  // empty date as a whole is removed.
  const kept = { id: 1, prices: [null, 2], content: '日期显示0000-00-00 00:00:00' }
  await sent[0]!.answer(success([{ ...kept, ...dates, title: null, user: { name: null, age: 0 } }]))
  // The strict comparison tells a missing key from one that is undefined, so the empty fields must
  // really be gone. The age of 0 stays.
  expect(structuredClone((await answer).data)).toStrictEqual([{ ...kept, user: { age: 0 } }])
})

test('a list with gaps arrives as a list; a record with a number among its keys stays one', async () => {
  const answer = get('news/list')
  await settle()
  // An object whose keys are all whole numbers becomes a list in key order, so the keys 1 and 10
  // give two neighbouring elements. One other key, such as `id`, is enough to keep it a record,
  // even if that field is then dropped as null.
  await sent[0]!.answer(success({ 0: { tags: { 1: 'a', 10: 'b' } }, 2: { 1: 'c', id: null, key_2: {} } }))
  expect((await answer).data).toStrictEqual([{ tags: ['a', 'b'] }, { 1: 'c', key_2: {} }])
})
