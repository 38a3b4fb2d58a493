/*
 * Drives the chat store and the chat button through the reports a connection would send, while
 * service.connect is replaced so that no real one opens. Each connect puts its handlers and a fake
 * nim into lines, and a test calls those handlers to play the server's part. logIn leaves a user
 * ready with one friend; tests of a slow or failed connection call actionUserinfo themselves.
 * Requests gather in sent and are answered by hand.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Userinfo } from '@/api/records/user'
import { im as service, type ImConnection, type ImHandlers } from '@/platform/im'
import { router, stack } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { useImStore, useUsersStore, type FyData } from '@/store'
import { actionIsfriend } from '@/utils/chat'
import { settle, standInServer, success, toast, type Exchange } from '../../support/unit'

// vitest hoists this above the imports, so the store already gets the replaced settingValue. The
// other exports stay real.
vi.mock('@/api/settings', async (original) => ({ ...(await original<object>()), settingValue: async () => 'key' }))

let im: ReturnType<typeof useImStore>
let sent: Exchange[]
/**
 * One entry for each call of connect, in order, so the length also shows whether a second
 * connection was made.
 */
let lines: { reports: ImHandlers; nim: ReturnType<typeof standInConnection> }[]

const standInConnection = () => ({
  getFriends: vi.fn(async () => ['friend']),
  addFriend: vi.fn(settle),
  deleteSession: vi.fn(settle),
  redial: vi.fn(),
  disconnect: vi.fn(),
})

const card: FyData = { object_type: 'sales', object_id: 3, title: '', tag: '', desc: '', price: '', path: '' }
const openPages = () => stack.value.map(({ route }) => route.name)

/**
 * The blocked account contains the id of the user, so pest1 or pest2 in the store tells whose
 * report filled it. A repeated login of the same user makes no new line, and the last one is then
 * the existing one.
 */
async function logIn(id: number) {
  await useUsersStore().actionUserinfo({ id, yx_accid: `u${id}` } as Userinfo)
  const line = lines.at(-1)!
  line.reports.onfriends(['friend'])
  line.reports.onblacklist([`pest${id}`])
  line.reports.onstatus('ready')
  return line
}

beforeEach(async () => {
  sent = standInServer()
  im = useImStore()
  lines = []
  // Resolves at once, so a login goes straight on to connect instead of waiting until the chat is
  // needed.
  vi.spyOn(service, 'whenNeeded').mockResolvedValue()
  vi.spyOn(service, 'connect').mockImplementation(async (_login, reports) => {
    lines.push({ reports, nim: standInConnection() })
    return lines.at(-1)!.nim as unknown as ImConnection
  })
  // Leaves just the start page open, which is why the expected pages begin with indexIndex.
  await router.replaceAll('/')
})

test('only messages from current friends count as unread', async () => {
  const { reports } = await logIn(1)
  reports.onsessions([
    { to: 'friend', unread: 1 },
    { to: 'stranger', unread: 4 },
  ])
  expect(im.getUnreadNumber).toBe(1)
  reports.onsysmsg({ type: 'addFriend', from: 'stranger' })
  expect(im.getUnreadNumber).toBe(5)
  // This report names only the friend, yet the 4 unread messages of the stranger, by now a friend
  // too, must remain: 4 + 2 = 6. Once that friendship ends they stop counting, and 2 are left.
  reports.onsessions([{ to: 'friend', unread: 2 }])
  expect([im.getUnreadNumber, im.getFriendslist.map(({ to }) => to)]).toEqual([6, ['stranger', 'friend']])
  reports.onsysmsg({ type: 'deleteFriend', from: 'stranger' })
  expect([im.getUnreadNumber, im.getValidFriends]).toEqual([2, ['friend']])
})

test('an account has one connection, and the next user gets nothing of it', async () => {
  const first = await logIn(1)
  await logIn(1)
  expect(lines).toHaveLength(1)
  first.reports.onsessions([{ to: 'friend', unread: 1 }])
  await actionIsfriend({ yx_accid: 'friend', fyData: card })

  await logIn(2)
  // The first connection still reports after its account was replaced. The store must ignore it,
  // or the second user would see sessions of the first.
  first.reports.onsessions([{ to: 'friend', unread: 1 }])
  expect(first.nim.disconnect).toHaveBeenCalledOnce()
  expect(im).toMatchObject({ getFriendslist: [], getBlacklist: ['pest2'], getFyData: undefined, getUnreadNumber: 0 })

  // Without an argument this logs the user out, which must clear the connection, its status and
  // the blacklist.
  useUsersStore().updateUserinfo()
  expect(im).toMatchObject({ getNIM: undefined, getStatus: 'off', getBlacklist: [] })
})

test('a user who logs out before the chat package is needed is not connected', async () => {
  let need = () => {}
  // The executor runs at once, so need already holds the resolver when the login starts to wait.
  vi.spyOn(service, 'whenNeeded').mockReturnValueOnce(new Promise((resolve) => (need = resolve)))
  const connecting = useUsersStore().actionUserinfo({ id: 1, yx_accid: 'u1' } as Userinfo)
  await settle()
  // The logout falls into the wait. The login must look at the user again after need(), or it
  // would connect an account that has left.
  useUsersStore().updateUserinfo()
  need()
  await connecting
  expect([lines, im.getStatus]).toEqual([[], 'off'])
})

test('a card is only sent to the peer for whom it was created', async () => {
  const { nim } = await logIn(1)
  await actionIsfriend({ yx_accid: 'friend', fyData: card })
  expect(im.getFyData).toBe(card)
  // Changing the peer discards the card, so it cannot end up in the chat with somebody else.
  im.updataCurAccount('other')
  expect(im.getFyData).toBeUndefined()

  // The card must not be kept either when adding the friend fails, since no chat opens for it.
  nim.addFriend.mockRejectedValue({})
  await actionIsfriend({ yx_accid: 'other', fyData: card })
  expect([im.getFyData, toast()]).toEqual([undefined, '添加好友失败，请稍后重试'])
})

test('two taps on a stranger’s chat button open one chat', async () => {
  await logIn(1)
  // Both calls start before either has finished adding the stranger, so a check for an open chat
  // page at the start of each would not be enough.
  await Promise.all([1, 2].map(() => actionIsfriend({ yx_accid: 'stranger' })))
  expect(openPages()).toEqual(['indexIndex', 'imDetail'])
})

test('a chat about a floor plan or with a blocked user is not logged, and the latter opens the blacklist', async () => {
  await logIn(1)
  // A chat about a house_types object opens as usual but sends no request, which is why sent is
  // empty at the end.
  await actionIsfriend({ id: 5, yx_accid: 'friend', fyData: { ...card, object_type: 'house_types' } })
  const asking = actionIsfriend({ id: 6, yx_accid: 'pest1' })
  await settle()
  // The answer lets the second call go on, and it leads to imList rather than to a chat with
  // pest1.
  overlays.modals[0]!.answer(true)
  await asking
  expect([sent, openPages()]).toEqual([[], ['indexIndex', 'imDetail', 'imList']])
})

test('a chat button waits for a connection that is being made, and says when there is none', async () => {
  // No status is reported after this login, so the connection stays unfinished and the button has
  // to wait behind the loading sign until ready arrives.
  await useUsersStore().actionUserinfo({ id: 1, yx_accid: 'u1' } as Userinfo)
  const asking = actionIsfriend({ yx_accid: 'friend' })
  await settle()
  expect(overlays.loading).toBeDefined()
  lines[0]!.reports.onstatus('ready')
  await asking
  expect([overlays.loading, openPages()]).toEqual([undefined, ['indexIndex', 'imDetail']])

  vi.spyOn(console, 'warn').mockReturnValue()
  // The login must survive this rejection and only record it as a status. The button then asks the
  // server for the account once more before it gives up with a toast.
  vi.spyOn(service, 'connect').mockRejectedValue('cannot be loaded')
  await useUsersStore().actionUserinfo({ id: 2, yx_accid: 'u2' } as Userinfo)
  const again = actionIsfriend({ yx_accid: 'friend' })
  await settle()
  await sent[0]!.answer(success({ yx_accid: 'u2' }))
  await again
  expect([im.getStatus, toast()]).toEqual(['unavailable', '通讯通道初始化中，请稍后重试....'])
})

test('a connection ended by another device is only restored if the user asks for it', async () => {
  const { reports, nim } = await logIn(1)
  reports.onstatus('kicked')
  // Loading the same user again must not redial, or two devices would keep ending each other's
  // connection.
  await useUsersStore().actionUserinfo({ id: 1, yx_accid: 'u1' } as Userinfo)
  expect([im.getStatus, nim.redial.mock.calls]).toEqual(['kicked', []])

  const asking = actionIsfriend({ yx_accid: 'friend' })
  await settle()
  expect(overlays.modals[0]!.content).toBe('您的账号已在其他设备登录，聊天已断开')
  overlays.modals[0]!.answer(true)
  await settle()
  // Only after the user agrees is a token requested and handed to redial on the existing nim; no
  // second connect takes place. The chat then waits for ready.
  await sent[0]!.answer(success({ yx_accid: 'u1', yx_token: 'held' }))
  expect(nim.redial.mock.calls).toEqual([['held']])
  reports.onstatus('ready')
  await asking
  expect(openPages()).toEqual(['indexIndex', 'imDetail'])
})

test('a token that has run out is replaced by itself, once', async () => {
  const { reports, nim } = await logIn(1)
  reports.onstatus('refused')
  await sent[0]!.answer(success({ yx_token: 'next' }))
  expect([im.getStatus, nim.redial.mock.calls]).toEqual(['dialling', [['next']]])
  // A second refusal ends the attempt: sent still holds one request. Without this limit, a token
  // that keeps being refused would cause endless requests.
  reports.onstatus('refused')
  expect([im.getStatus, sent.length]).toEqual(['refused', 1])
})

test('a user who keeps scrolling is connected after eight seconds', async () => {
  vi.useFakeTimers()
  // Gives the import below a fresh copy of the module, so its waiting starts now and on the fake
  // clock, not at an earlier import.
  vi.resetModules()
  const { whenChatNeeded } = await import('@/platform/im-demand')
  let isDue = false
  void whenChatNeeded().then(() => (isDue = true))
  const scrollFor = async (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      dispatchEvent(new Event('scroll'))
      await vi.advanceTimersByTimeAsync(1000)
    }
    return isDue
  }
  // The elements are awaited from left to right, so the second call adds an eighth second to the
  // first seven. Scrolling alone never fulfils the wait before that.
  expect([await scrollFor(7), await scrollFor(1)]).toEqual([false, true])
  vi.useRealTimers()
})
