/*
 * Checks how sessions begin, end and are renewed, through a portal that each test opens for
 * itself. A login answers with a token, `withToken` turns it into a client, and `as` gives a
 * client for a named demo account directly. Refusals are told apart by code: 4010 for a token that
 * was logged out or expired without renewal, 4011 for an expired token with a successor, and 4015
 * for a request without a token.
 */
import { expect, test } from 'vitest'
import { CAPTCHA_TEXT } from '../../portal/city/users'
import { openPortal } from '../support/portal'

type Account = Record<'name' | 'username' | 'phone' | 'password' | 'code' | 'account_type_key', string>

async function logInByPassword(portal: ReturnType<typeof openPortal>, username: string, password: string) {
  // Each login requests a captcha first, because its key is sent along with the text.
  const { key } = (await portal.get<{ captcha: { key: string } }>('captcha')).data.captcha
  return portal.post<{ token: string }>('login', { username, password, captcha: CAPTCHA_TEXT, captcha_key: key })
}

test('every demo account logs in as its kind of user, and no password comes back', async () => {
  const portal = openPortal()
  const accounts = (await (await portal.send('/demo/accounts')).json()) as Account[]
  // Checked before the loop, which would also pass on an empty or shortened list.
  expect(new Set(accounts.map((account) => account.account_type_key)).size).toBe(7)

  for (const { username, phone, password, account_type_key } of accounts) {
    // An account with an empty phone number logs in by its username instead.
    const login = await logInByPassword(portal, phone || username, password)
    const { data } = await portal.withToken(login.data.token).get('user/profile')
    expect(data).toMatchObject({ phone, account_type_key })
    expect(data).not.toHaveProperty('password')
  }
})

test('a wrong password or texted code is refused with its reason', async () => {
  const portal = openPortal()
  const phone = '13800000001'
  expect((await logInByPassword(portal, phone, 'wrong')).data).toEqual({ message: '账号或密码错误' })
  expect((await portal.post('login-by-code', { phone, vercode: '000000' })).data).toEqual({
    vercode: ['验证码不正确，演示站的验证码是 123456'],
  })
})

test('an unknown number becomes a member once; logging out ends only that token', async () => {
  const portal = openPortal()
  const logIn = async () =>
    portal.withToken(
      (await portal.post<{ token: string }>('login-by-code', { phone: '13912345678', vercode: '123456' })).data.token,
    )
  // The logins run one after the other, so the second one meets the member that the first one
  // created.
  const [first, second] = [await logIn(), await logIn()]
  const { data: profile } = await first.get('user/profile')
  expect(profile).toMatchObject({ account_type_key: 'member', nickname: '用户5678' })

  await first.get('logout')
  expect((await first.get('user/profile')).code).toBe(4010)
  // The equal id proves two things: the second login found the existing member, and the logout
  // left the other token valid.
  expect((await second.get('user/profile')).data.id).toBe(profile.id)
  expect((await portal.get('user/profile')).code).toBe(4015)
})

test('an expired token is refused with its successor, the same one for every request', async () => {
  const portal = openPortal()
  const agent = portal.as('agent')
  await portal.post('/demo/expire')
  const refusal = await agent.get<{ access_token: string }>('user/balance')
  expect(refusal.code).toBe(4011)
  // Requests that fail together must all receive one successor, or they would continue with
  // different tokens.
  expect((await agent.get('user/profile')).data).toEqual(refusal.data)

  const renewed = portal.withToken(refusal.data.access_token)
  expect((await renewed.get('user/profile')).data.account_type_key).toBe('agent')
  // With `renew: false` the token expires without a successor, hence 4010 instead of 4011.
  await portal.post('/demo/expire', { renew: false })
  expect((await renewed.get('user/profile')).code).toBe(4010)
})

test('the chat account is opened on demand, and strangers do not get its token', async () => {
  const portal = openPortal()
  const member = portal.as('memberWithoutIm')
  const before = (await member.get('user/profile')).data
  expect(before.yx_accid).toBe('')
  const { yx_accid } = (await member.get('im/user')).data
  // This request carries no token, so it sees the member as a stranger does.
  const { data: sharer } = await portal.get('user/get', { share_from: before.id })
  expect(yx_accid).toBeTruthy()
  expect(sharer.yx_accid).toBe(yx_accid)
  expect(sharer).not.toHaveProperty('yx_token')
})
