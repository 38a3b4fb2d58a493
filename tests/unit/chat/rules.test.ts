/*
 * Checks the pure rules behind the chat pages: emoji codes, merging and heading of messages,
 * cards, the list of friends, tracks and quick replies. Most cases are tables of input and result,
 * since these functions need no open connection. Where a result depends on the date, the test sets
 * the clock first, and the hook after each test restores it. A fresh server is set up before each
 * test.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import type { ImMessageRecord } from '@/platform/im'
import { fastTips, saveFastTip } from '@/utils/fast-tips'
import { invitation, readContent, targetOf } from '@/views/im/components/chat/custom-content'
import { afterEmojiKey, emoji, generateRichTextNode } from '@/views/im/components/chat/emoji'
import { mergeMsgs, pictureBox, timeHeader } from '@/views/im/components/chat/messages'
import { friendRows, inBatches } from '@/views/im/components/friends'
import { trackText } from '@/views/im/components/tracks'
import { standInServer } from '../../support/unit'

/**
 * The text repeats the id, so that a summary made from the text still tells which message it came
 * from. Without overrides it is a message of mine without a status.
 */
const message = (idClient: string, time: number, more: Partial<ImMessageRecord> = {}): ImMessageRecord => ({
  type: 'text',
  from: 'a',
  to: 'b',
  flow: 'out',
  text: idClient,
  idClient,
  time,
  ...more,
})

beforeEach(() => void standInServer())
afterEach(() => void vi.useRealTimers())

describe('emoji', () => {
  const table = emoji('/')

  test('have the files that the server has', () => {
    // Cutting six characters in front and four behind leaves the bare file name, so the numbers
    // can be compared.
    const files = [...table.values()].map(({ file }) => file?.slice(6, -4))
    // File numbers have gaps, so a position is not a name: 41 is file 41, but 42 is file 43, and
    // from position 90 on the names are two ahead. The names 0 and 01 both exist.
    expect([0, 1, 10, 41, 42, 89, 90, 113, 114].map((at) => files[at])).toEqual([
      '0',
      '01',
      '10',
      '41',
      '43',
      '90',
      '92',
      '115',
      undefined,
    ])
  })

  // Only a code found in the table becomes a picture, shown here as <code>. Everything else must
  // stay as typed, and neighbouring text stays in one node: [][] gives one part, not two.
  test.each([
    ['a[大笑]b', ['a', '<[大笑]>', 'b']],
    ['[删除][ok][OK]', ['<[删除]>', '[ok]', '<[OK]>']],
    ['][[大笑][色', [']', '[[大笑]', '[色']],
    ['[][]', ['[][]']],
    ['a[b', ['a[b']],
  ])('in %s', (text, parts) => {
    const nodes = generateRichTextNode(text, table)
    expect(nodes.map((node) => ('attrs' in node ? `<${node.attrs.alt}>` : node.text))).toEqual(parts)
  })

  // A known code goes as a whole, while [明天] is no code and loses just its bracket. The family is
  // several code points joined into one visible character, so cutting by code unit would leave a
  // broken rest.
  test.each([
    ['a[色][大笑]', 'a[色]'],
    ['[大笑]明天', '[大笑]明'],
    ['[明天]', '[明天'],
    ['看房👨‍👩‍👧', '看房'],
    ['', ''],
  ])('the delete key turns %s into %s', (typed, left) => expect(afterEmojiKey(typed, '[删除]')).toBe(left))
})

describe('messages', () => {
  // The held tip of a recalled message outlives the late text with the same id, and a late failure
  // does not mark the stored message as failed. The others sort by time, 1, 2, 3, 9, but the draft
  // with time 0 still comes last because it is being sent.
  test('are merged by their id, and neither a recall nor a delivery is undone', () => {
    const held = [message('recalled', 1, { type: 'tip' }), message('stored', 2), message('early', 9)]
    const late = [message('recalled', 1), message('stored', 2, { status: 'fail' }), message('old', 3)]
    const merged = mergeMsgs(held, [...late, message('draft', 0, { status: 'sending' })])
    expect(merged.map(({ idClient, type, status }) => [idClient, type, status].join())).toEqual([
      'recalled,tip,',
      'stored,text,',
      'old,text,',
      'early,text,',
      'draft,text,sending',
    ])
  })

  // If the id alone were the key, a peer could overwrite my message by reusing its id.
  test('of the peer never replace mine, whatever id they have', () => {
    const merged = mergeMsgs([message('same', 1)], [message('same', 2, { from: 'b', flow: 'in' })])
    expect(merged.map(({ from }) => from)).toEqual(['a', 'b'])
  })

  // The retry replaces the failed message instead of adding a second one. When the first is
  // confirmed with time 500, the second still has time 0, and only its sending status keeps it
  // behind.
  test('in flight are last and in order, also with a wrong clock, and a retried one is shown once', () => {
    const failed = message('first', 1, { status: 'fail' })
    const sent = ['first', 'second'].map((id) => message(id, 0, { status: 'sending' }))
    const merged = mergeMsgs(mergeMsgs([failed], sent), [message('first', 500, { status: 'success' })])
    expect(merged.map(({ idClient }) => idClient)).toEqual(['first', 'second'])
  })

  test.each([
    ['2024/05/10 09:00', undefined, '2024年05月10日 09:00'],
    ['2024/05/10 09:00', 119, ''],
    ['2024/05/10 00:00', 120, '00:00'],
    ['2024/05/09 00:00', 120, '昨天 00:00'],
    ['2024/05/08 23:59', 120, '2024年05月08日 23:59'],
  ])('one of %s, %s seconds after another, is headed "%s"', (when, pause, header) => {
    // Without fake timers this fixes only the date, so today is 10 May and yesterday starts at
    // midnight on 9 May, not 24 hours ago.
    vi.setSystemTime('2024/05/10 12:00')
    const time = new Date(when).getTime()
    // An undefined pause passes on as undefined, meaning no message came before; such a message
    // has the full date even when it is from today. From 120 seconds on a header is due, at 119 it
    // is empty.
    expect(timeHeader(time, pause && time - pause * 1000)).toBe(header)
  })

  // 500 × 300 shrinks by 0.4 to 200 × 120. 1080 × 9000 would be about 1667 high at a width of 200
  // and is capped at 300. An invalid width gives a square of 120.
  test.each([
    [500, 300, 200, 120],
    [250, 300, 250, 300],
    [1080, 9000, 200, 300],
    [-1, 90, 120, 120],
  ])('with a picture of %s × %s show it as %s × %s', (w, h, width, height) => {
    expect(pictureBox({ url: '', w, h })).toEqual({ width, height })
  })
})

describe('a card from a peer', () => {
  // The peer controls this content, so only some pages are reachable and the query is reduced:
  // share_from and a formName from outside are dropped, and ids become strings. A name decides
  // over a path beside it, so a permitted path cannot carry webviewWebview through.
  test.each([
    ['/sale/detail?id=3&share_from=9', { name: 'saleDetail', query: { id: '3' } }],
    ['house/distribution/detail?id=4', { name: 'housesDistributionDetail', query: { id: '4' } }],
    [
      { name: 'shopCommentForm', query: { id: 5, formName: 'member_phone' } },
      { name: 'shopCommentForm', query: { id: '5' } },
    ],
    ['/main/bind?id=1&code=x', undefined],
    ['https://example.com/sale/detail?id=3', undefined],
    ['//example.com/sale/detail?id=3', undefined],
    [{ name: 'webviewWebview', path: '/sale/detail', query: { id: 1 } }, undefined],
    ['', undefined],
  ])('%j leads to %j', (path, target) => expect(targetOf(path)).toEqual(target))

  // Valid JSON is not enough: the content must be an object whose title is a string, or the caller
  // gets undefined instead of an exception.
  test.each([undefined, '{"title":', '[1]', 'null', '7', '{}', '{"title":{"a":1}}'])('%s cannot be read', (json) => {
    expect(readContent(json)).toBeUndefined()
  })

  test('an adviser’s invitation opens the review of advisers', () => {
    const sent = invitation({ id: 41, phone: '', account_type_key: 'adviser', nickname: '苏婉' })
    expect(sent.pc_path).toEqual({ name: 'shopCommenstForm', query: { id: 41 } })
    // The target read back differs from the pc_path that was sent: it has a formName for advisers,
    // and the id is a string.
    expect(readContent(JSON.stringify(sent))).toMatchObject({
      target: { name: 'shopCommentForm', query: { formName: 'view_comment_adviser', id: '41' } },
    })
  })
})

describe('friends', () => {
  // The first batch takes up to 150 accounts but the second only 149, so 300 accounts need a third
  // request for the last one. No accounts means no request.
  test.each([
    [0, []],
    [150, [150]],
    [151, [150, 1]],
    [299, [150, 149]],
    [300, [150, 149, 1]],
  ])('are requested in batches: %i as %j', (count, sizes) => {
    const accounts = Array.from({ length: count }, (_, at) => `u${at}`)
    expect(inBatches(accounts).map(({ length }) => length)).toEqual(sizes)
    expect(inBatches(accounts).flat()).toEqual(accounts)
  })

  // The message times 2 and 1 put d before b; a and c follow in their given order. The stranger's
  // session adds no row, c shows 0 unread because it has no last message, and custom data that
  // cannot be parsed must not break the list.
  test('are sorted by their last message, and keep their order without one', () => {
    const friends = ['a', 'b', 'c', 'd'].map((account) => ({ account, custom: '{broken' }))
    const sessions = [
      { to: 'b', unread: 1, lastMsg: message('x', 1, { type: 'custom' }) },
      { to: 'd', unread: 2, lastMsg: message('hello', 2) },
      { to: 'c', unread: 3 },
      { to: 'stranger', unread: 4, lastMsg: message('x', 3) },
    ]
    expect(friendRows(friends, sessions).map(({ account, summary, unread }) => account + summary + unread)).toEqual([
      'dhello2',
      'b[自定义消息]1',
      'a暂无消息0',
      'c暂无消息0',
    ])
  })
})

test.each([
  ['im', 'users', '在APP于店铺或好友列表中打开了与您的聊天窗口'],
  ['call', 'users', '在APP于店铺中发起了电话咨询'],
  ['call', 'rents', '在APP于该房源中发起了电话咨询'],
  ['enroll', 'houses', '在APP报名了团购'],
])('a track of %s on %s', (action_type, object_type, text) => {
  expect(trackText({ id: 1, action_type, object_type, source: 'APP', action: '团购' })).toBe(text)
})

test('quick replies keep their wording for 730 days from the last save', () => {
  const edited = () => fastTips().flatMap(({ id, name, isEdit }) => (isEdit ? `${id}${name}` : []))
  // Steps add up, because each one starts from the clock that the previous one set.
  const later = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000)
  saveFastTip('2', '')
  expect(edited()).toEqual([])
  saveFastTip('3', '请讲')
  later(700)
  // Saving one reply renews the period for all of them: 700 days later the third is still there,
  // 1400 days after its own save. Another 31 days make 731, and both are gone.
  saveFastTip('2', '')
  later(700)
  expect(edited()).toEqual(['2您好,在的。', '3请讲'])
  later(31)
  expect(edited()).toEqual([])
})
