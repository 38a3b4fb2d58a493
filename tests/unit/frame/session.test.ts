/*
 * Runs the router, the user store and the session against a test server that records requests in
 * `sent` and answers only when told to. By holding answers back, the tests choose the order in
 * which logins, navigations and late responses meet. Each test starts with the session connected
 * and the home page open, so `indexIndex` is at the bottom of the page stack. The stored token
 * under `xcxautologin` is shared with other windows and is checked apart from the token in memory.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { reportUnhandled } from '@/api'
import { get } from '@/api/base'
import { answerConsent } from '@/platform/consent'
import { installRouter } from '@/router'
import { router, stack } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { useUsersStore } from '@/store'
import { connectSession } from '@/store/session'
import { getStore, requireLogin, setStore } from '@/utils'
import { refusal, settle, standInServer, success, toast, type Exchange } from '../../support/unit'

let sent: Exchange[]
let users: ReturnType<typeof useUsersStore>

/**
 * Lists the matching requests in the order they were sent, so `[1]` is the second and `at(-1)` the
 * latest.
 */
const asked = (path: string) => sent.filter(({ url }) => url.includes(path))
const profile = (id: number, more = {}) => success({ id, phone: '1', account_type_key: 'member', ...more })
const openPages = () => stack.value.map(({ route }) => route.name)

async function logIn(id: number, menu: object = success({ nodes: [{ key: `menu${id}` }] }), more = {}) {
  // Not awaited, because the login waits for the two answers below. The profile must be answered
  // first: the menu is requested only after it.
  void users.actionToken(`token${id}`)
  await asked('user/profile').at(-1)!.answer(profile(id, more))
  await asked('menu/gen').at(-1)!.answer(menu)
}

beforeEach(async () => {
  sent = standInServer()
  answerConsent(true)
  overlays.modals = []
  users = useUsersStore()
  connectSession()

  installRouter({ load: async () => ({}), loading: {}, failed: {}, boundary: {} })
  // Awaited only after the settings are answered, since the first navigation may wait for them.
  // The optional call allows for a start that does not request them.
  const start = router.replaceAll('/')
  await settle()
  await asked('system_setting')[0]?.answer({ system: { control: {} } })
  await start
})

afterEach(() => void vi.useRealTimers())

test('a tab opens when its code has loaded, unless the user has opened another page meanwhile', async () => {
  let finish = () => {}
  const code = new Promise<void>((resolve) => (finish = resolve))
  // Both tab changes share one promise for the code. The first is overtaken by the push and
  // resolves to false, while the second waits until `finish` and then replaces the whole stack.
  const overtaken = router.replaceAll('/house/list', code)
  await settle()
  await router.push({ name: 'saleList' })
  const arrived = router.replaceAll('/house/list', code)
  await settle()
  expect(openPages()).toEqual(['indexIndex', 'saleList'])
  finish()
  expect([await overtaken, await arrived, openPages()]).toEqual([false, true, ['housesList']])
})

describe('while the silent login is waited for', () => {
  beforeEach(() => setStore('xcxautologin', 'stored', 0, ''))

  test('a later navigation wins, and the overtaken one is not redirected after it', async () => {
    // This page waits for the silent login, so the push stays pending. The refusal arrives when
    // `saleList` is already open, and the pending push must then give up without sending the user
    // elsewhere.
    const overtaken = router.push({ name: 'mainWalletWallet' })
    await settle()
    await router.push({ name: 'saleList' })
    await asked('user/profile')[0]!.answer(refusal(4010))
    expect([await overtaken, openPages()]).toEqual([false, ['indexIndex', 'saleList']])
  })

  // Both taps wait for the same login, which ends with a profile but no menu keys. Only one modal
  // may come of it.
  test('two taps on a forbidden page ask once', async () => {
    void router.push({ name: 'mainCrmList' })
    await settle()
    void router.push({ name: 'mainCrmList' })
    await asked('user/profile')[0]!.answer(profile(1))
    await asked('menu/gen')[0]!.answer(success({}))
    expect(overlays.modals).toHaveLength(1)
  })

  test('`requireLogin` returns false if the user has left the page', async () => {
    const mayGoOn = requireLogin()
    await router.push({ name: 'saleList' })
    await asked('user/profile')[0]!.answer(profile(1))
    await asked('menu/gen')[0]!.answer(success({}))
    // The login itself succeeds. The answer is false only because the page that asked is no longer
    // the current one.
    expect([users.getLogin, await mayGoOn]).toEqual([true, false])
  })
})

describe('a silent login that fails', () => {
  beforeEach(() => setStore('xcxautologin', 'stored', 0, ''))

  async function navigateAnswering(...answer: Parameters<Exchange['answer']>) {
    // This navigation does not wait for the login, so it can be awaited before the profile is
    // answered.
    await router.push({ name: 'saleList' })
    await asked('user/profile')
      .at(-1)!
      .answer(...answer)
  }

  test.each([
    ['no signal', '', 0],
    ['a gateway in trouble', '<h1>Bad Gateway</h1>', 502],
    ['a server in trouble', refusal(500), 500],
    ["a hotspot's own page", '<h1>Welcome</h1>', 200],
  ])('on %s is tried again at the next navigation', async (_name, body, status) => {
    await navigateAnswering(body, status)
    // The failed attempt clears the token in memory but leaves the stored one, which the next
    // navigation uses again.
    expect([users.getLogin, users.getToken, getStore('xcxautologin')]).toEqual([false, '', 'stored'])
    await navigateAnswering(profile(1))
    expect([users.getUserinfoId, users.getToken]).toEqual([1, 'stored'])
  })

  // A refusal by the server is final: the stored token is removed, so the second navigation sends
  // no further profile request and the count stays at 1.
  test.each([4010, 4024, 4000])('on the refusal %i is not', async (code) => {
    await navigateAnswering(refusal(code))
    await router.push({ name: 'rentList' })
    expect([users.getToken, asked('user/profile').length]).toEqual(['', 1])
    expect(getStore('xcxautologin')).toBeFalsy()
  })
})

describe('a late response', () => {
  test.each([
    ['a profile', profile(1)],
    ['a failure', refusal(1)],
    ['a dead token', refusal(4010)],
  ])('to the automatic login, %s, does not affect a user who has logged in since', async (_name, answer) => {
    setStore('xcxautologin', 'stored', 0, '')
    void users.actionSilentLogin()
    await logIn(2)
    // Found by its token, because the latest profile request belongs to the second login.
    await sent.find(({ authorization }) => authorization === 'Bearer stored')!.answer(answer)
    expect([users.getUserinfoId, users.getToken, getStore('xcxautologin')]).toEqual([2, 'token2', 'token2'])
  })

  test('does not undo a logout', async () => {
    await logIn(1)
    get('message/num').catch(() => {})
    users.actionToken('token1').catch(() => {})
    // Called without a profile, this logs the user out while two requests are open. Neither the
    // late profile nor the new token that comes with the refusal may log the user in again.
    users.updateUserinfo()
    await asked('user/profile')[1]!.answer(profile(1))
    await asked('message/num')[0]!.answer(refusal(4011, { access_token: 'new' }))
    expect([users.getLogin, users.getToken]).toEqual([false, ''])
  })

  test('is retried with the new token if its old one expired meanwhile', async () => {
    await logIn(1)
    get('slow').catch(() => {})
    // The token changes while `slow` is under way. Its refusal offers `other`, but the retry must
    // use the token already renewed, and the profile is not fetched again.
    users.updateToken('renewed')
    await asked('slow')[0]!.answer(refusal(4011, { access_token: 'other' }))
    expect([asked('slow')[1]?.authorization, asked('user/profile').length]).toEqual(['Bearer renewed', 1])
  })
})

test.each([4010, 4011])('the refusal %i ends a session, but not that of another window', async (code) => {
  await logIn(1)
  // Acts as another window that has stored its own login. Ending this session may remove the
  // stored token only if it is still this session's own. Without a new token, 4011 ends the
  // session just as 4010 does.
  setStore('xcxautologin', 'other', 0, '')
  get('message/num').catch(() => {})
  await asked('message/num')[0]!.answer(refusal(code))
  expect([users.getLogin, getStore('xcxautologin')]).toEqual([false, 'other'])
})

test('the reason for the 404 page is still shown after the navigation', async () => {
  get('gone').catch(reportUnhandled)
  await asked('gone')[0]!.answer(refusal(4041, '没有该接口'))
  await settle()
  expect([openPages().at(-1), toast()]).toEqual(['commonError404', '没有该接口'])
})

test('each refetch of the profile prolongs the stored login, unless another window has removed it', async () => {
  const day = 86_400_000
  const refetch = async () => {
    void users.refetchUserinfo()
    await asked('user/profile').at(-1)!.answer(profile(1))
  }
  // Only `Date` is faked, so timers keep running while answers are awaited.
  vi.useFakeTimers({ toFake: ['Date'] })
  await logIn(1)
  // Two visits six days apart put the check twelve days after the login, so the token is still
  // there only because the refetches moved its expiry.
  for (const _visit of [1, 2]) {
    vi.setSystemTime(Date.now() + 6 * day)
    await refetch()
  }
  expect(getStore('xcxautologin')).toBe('token1')

  localStorage.removeItem('xcxautologin')
  await refetch()
  // The user stays logged in here, but the refetch must not write the token back, which would undo
  // the removal.
  expect([users.getLogin, getStore('xcxautologin')]).toEqual([true, null])
})

describe('a switch of users', () => {
  test('does not leave the menu keys of the user before', async () => {
    await logIn(1)
    // The menu of user 2 fails to load, so the list must be empty and not still hold `menu1`.
    await logIn(2, refusal(1))
    expect(users.getMenuKeyArr).toEqual([])
  })

  test('that fails does not leave the old user with the new token', async () => {
    await logIn(1)
    users.actionToken('token2').catch(() => {})
    await asked('user/profile')[1]!.answer(refusal(1))
    // User, token and stored token must go back together, or requests for user 1 would carry the
    // token of another login.
    expect([users.getUserinfoId, users.getToken, getStore('xcxautologin')]).toEqual([1, 'token1', 'token1'])
  })

  test('is different from a renewal, which keeps the menu keys if the menu fails to load', async () => {
    await logIn(1)
    // The same user id makes this a renewal, so the keys loaded earlier remain valid when the menu
    // fails.
    await logIn(1, refusal(1))
    expect(users.getMenuKeyArr).toEqual(['menu1'])
  })
})
