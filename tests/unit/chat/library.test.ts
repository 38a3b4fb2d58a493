/*
 * Checks the adapter between the chat library and the app, with a fake library in place of the
 * real one. `connect` hands its event handlers to `getInstance`, which stores them in `events`. A
 * test fires these handlers as the library would and reads what reached the app from `reports`.
 * Fake timers control the delayed work, so a test has to run them before it looks at the results.
 */
import type { NIMSystemMessage } from '@yxim/nim-web-sdk/dist/types/nim/SystemMessageInterface'
import type { NIMGetInstanceOptions } from '@yxim/nim-web-sdk/dist/types/nim/types'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { ImConnection } from '@/platform/im'
import { connect, type Library } from '@/platform/im-sdk'

type Options = { done?(error: unknown, result?: unknown): void }

/** The options that the adapter has passed to the library, with its event handlers. The latest are first. */
let events: Required<NIMGetInstanceOptions>[]
/** The events that the adapter has reported to the app, in order. */
let reports: [name: string, report: unknown][]
let friends: string[]
let nim: ImConnection

/**
 * Reports success at once. The result is a function so that `friends` is read at the time of the
 * call, after `beforeEach` has set it.
 */
const call = (result?: () => unknown) => vi.fn(({ done }: Options) => done?.(null, result?.()))
const instance = {
  getFriends: call(() => friends.map((account) => ({ account }))),
  getClientAntispamLexicon: call(),
  markSysMsgRead: call(),
  sendText: vi.fn((_options: Options) => ({ idClient: 'made' })),
  destroy: vi.fn((_options: Options) => {}),
}
const library = {
  getInstance(options: never) {
    events.unshift(options)
    return instance
  },
} as unknown as Library

const notice = (type: string, from: string) => ({ type, from, idServer: type + from }) as NIMSystemMessage
const reported = (name: string) => reports.filter((each) => each[0] === name).map(([, report]) => report)

/**
 * The proxy supplies a recorder for whatever event name the adapter asks for, so no event can be
 * missed for lack of a handler.
 */
const open = () =>
  connect(
    library,
    { appKey: 'key', account: 'me', token: 'first' },
    new Proxy({} as never, { get: (_, name: string) => (report: unknown) => reports.push([name, report]) }),
  )

beforeEach(async () => {
  vi.useFakeTimers()
  events = []
  reports = []
  friends = ['again', 'friend']
  nim = await open()
})

afterEach(() => {
  // `instance` is shared by all tests. Clearing its calls makes `mock.calls[0]` belong to the
  // current test, and the implementations stay.
  vi.clearAllMocks()
  vi.useRealTimers()
})

test('a login reports all recalls, but only those notices about friends that are still true', async () => {
  const notices = [
    notice('deleteFriend', 'again'),
    notice('deleteFriend', 'gone'),
    notice('addFriend', 'gone'),
    notice('deleteMsg', 'friend'),
  ]
  events[0]!.onsessions([])
  events[0]!.onroamingsysmsgs([notice('deleteMsg', 'elsewhere')])
  events[0]!.onofflinesysmsgs(notices)
  events[0]!.onsyncdone()
  await vi.runAllTimersAsync()

  // `again` is a friend now, so its deletion is outdated, and `gone` is not, so its addition is.
  // The recalls and the deletion of `gone` remain.
  expect(reported('onsysmsg')).toMatchObject([{ from: 'elsewhere' }, notices[3], notices[1]])
  expect(reports.map(([name]) => name).slice(-3)).toEqual(['onstatus', 'onfriends', 'onsysmsg'])
  const marked = instance.markSysMsgRead.mock.calls.flatMap(([options]) => (options as { sysMsgs?: unknown }).sysMsgs)
  // Outdated notices are marked as read too, or they would arrive again with the next login.
  expect(marked).toEqual([notices[3], ...notices.slice(0, 3)])
})

test.each([
  ['initConnectFail', undefined, 'waiting'],
  ['allAttemptsFailed', undefined, 'waiting'],
  [503, undefined, 'waiting'],
  [302, undefined, 'refused'],
  [422, undefined, 'refused'],
  [417, undefined, 'kicked'],
  ['kicked', 'samePlatformKick', 'kicked'],
  ['kicked', 'serverKick', 'refused'],
])(
  'after a disconnection by %s (%s) the status is %s, and only `waiting` reconnects by itself',
  async (code, reason, status) => {
    events[0]!.ondisconnect({ code, reason, message: '' } as never)
    await vi.runAllTimersAsync()
    expect(reported('onstatus')).toEqual([status])
    // A second entry in `events` is the adapter's own new connection. After any other status the
    // app has to call `redial`, which takes a new token.
    expect(events).toHaveLength(status === 'waiting' ? 2 : 1)
    nim.redial('next')
    expect(events[0]!.token).toBe('next')
  },
)

test('a failed message is sent again as the same one', async () => {
  const sending = nim.send('friend', { type: 'text', text: 'hello' })
  instance.sendText.mock.calls[0]![0].done?.({ code: 408 })
  await expect(sending.sent).rejects.toEqual({ code: 408 })
  nim.send('friend', { type: 'text', text: 'hello' }, sending.idClient)
  // The old client id together with `resend` lets the library treat this as the same message
  // instead of a second one.
  const again = { resend: true, idClient: 'made', flow: 'out', status: 'fail' }
  expect(instance.sendText.mock.calls[1]![0]).toMatchObject({ to: 'friend', text: 'hello', ...again })
})

test('a login waits until the previous connection is destroyed, which is not reported as a loss', async () => {
  nim.disconnect()
  events[0]!.ondisconnect({ code: 'logout', message: '', callFunc: '' })
  const next = open()
  await vi.runAllTimersAsync()
  // Even with all timers run, the new login has not reached the library, and the disconnection
  // that the app asked for is not reported.
  expect([events.length, reports]).toEqual([1, []])
  instance.destroy.mock.calls[0]![0].done?.(null)
  await next
  expect(events).toHaveLength(2)
})
