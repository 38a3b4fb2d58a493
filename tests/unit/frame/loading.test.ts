/*
 * Tests how lists and detail pages turn answers into rows, status and page number. `listState`
 * builds the record that `listData` works on; `listData` changes it in place, so the tests compare
 * that record after answering its requests. The detail tests use `detailMixin` on a page and look
 * at its title and status instead. Since the answers are given by hand, a test can let them arrive
 * late, out of order or after an abort.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { CallOptions, Params, Row } from '@/api'
import { get } from '@/api/base'
import { abortRequests } from '@/api/request'
import { detailMixin } from '@/mixin'
import { listData, unseen, type ListStateRecord } from '@/mixin/list-data'
import { showToast } from '@/runtime'
import { pageAt, refusal, settle, standInServer, success, takeOn, toast, type Exchange } from '../../support/unit'

/**
 * Requests in the order they were sent, emptied before each test by a new server.
 */
let sent: Exchange[]
beforeEach(() => void (sent = standInServer()))

/**
 * A list before its first load. `own` is spread last, so a test names just the properties that
 * matter to it.
 */
const listState = (own?: Partial<ListStateRecord<number>>): ListStateRecord<number> => ({
  host: pageAt('/sale/list'),
  loadFun: (query, options) => get('a', query, options),
  list: [],
  page: 1,
  isPage: false,
  filterParams: {},
  filterDefaultParams: {},
  pageData: {},
  loadingStatus: 'loading',
  ...own,
})
/**
 * Later pages exist while `current_page` is below `last_page`, which decides between the statuses
 * `loading` and `no`.
 */
const rows = (data: number[], current_page: number, last_page: number) => success(data, { current_page, last_page })

test.each([
  ['a full first page', {}, rows([1], 1, 3), { loadingStatus: 'loading', page: 2, list: [1] }],
  ['a first page that is the last', {}, rows([1], 1, 1), { loadingStatus: 'no', page: 2 }],
  ['no rows at all', {}, rows([], 1, 1), { loadingStatus: 'noDefault', page: 1 }],
  [
    'no rows any more',
    { pageData: { total: 80 } },
    rows([], 1, 1),
    { pageData: expect.not.objectContaining({ total: 80 }) },
  ],
  ['a row that a newer one has pushed down', { page: 2, list: [1, 2] }, rows([2, 3], 2, 3), { list: [1, 2, 3] }],
  ['an empty later page', { page: 2, list: [1] }, rows([], 2, 1), { loadingStatus: 'no', page: 2, list: [1] }],
  ['a failed first page', {}, refusal(1), { loadingStatus: 'errorDefault', page: 1 }],
  [
    'a list of a deleted record',
    {},
    refusal(1, { message: 'No query results for model [ChooseRoom]' }),
    { loadingStatus: 'noDefault' },
  ],
  ['a failed later page', { page: 2 }, refusal(1), { loadingStatus: 'error', page: 2 }],
  [
    'a page of a list with a pager',
    { isPage: true, page: 3, list: [1] },
    rows([3], 3, 3),
    { loadingStatus: '', page: 3, list: [3] },
  ],
  [
    'an empty page of a list with a pager',
    { isPage: true, page: 3 },
    rows([], 3, 2),
    { loadingStatus: 'loadingDefault', page: 2 },
  ],
])('%s', async (_name, before, answer, after) => {
  const state = listState(before)
  void listData(state)
  // The name of a row tells what the answer is. `toMatchObject` then checks only the listed
  // properties, so `page` or `list` may be left out.
  await sent[0]!.answer(answer)
  expect(state).toMatchObject(after)
})

test('a row is recognised by its id, title and kind, or by all its fields if it has no id', () => {
  const listed = [
    { id: 1, title: '滨江花园', views: 1 },
    { id: 2, title: '周末看房', activity_type_title: 'groupbuys' },
    { id: null, amount: 5 },
  ]
  const known = [
    { id: 1, title: '滨江花园', views: 2 },
    { id: 2, title: '周末看房', activity_type_title: 'groupbuys', enroll_count: 3 },
  ]
  const added = [
    { id: 2, title: '周末看房', activity_type_title: 'condo_tours' },
    { id: null, amount: 6 },
  ]
  // Record 1 counts as known although its views changed, and so does the group buy with an extra
  // field. Record 2 of another kind is new, and so is the row without an id, because its amount is
  // 6 and not 5.
  expect(unseen<object>([...known, ...added], listed)).toEqual(added)
})

test('a failed retry does not replace the toast about a POST', async () => {
  const state = listState({ page: 2, list: [1], loadingStatus: 'error' })
  void listData(state)
  // Shown after the retry has started, so the failure arrives while this message is still on the
  // screen. The list reports its failure through the status alone.
  showToast('没有收到回复')
  await sent[0]!.answer(refusal(1, '服务繁忙'))
  expect([state.loadingStatus, toast()]).toEqual(['error', '没有收到回复'])
})

test('a page with almost only known rows loads the next one, up to the last', async () => {
  const state = listState({ page: 2, list: [1, 2] })
  void listData(state)
  // Page 2 brings nothing new, so the user would see no progress. Page 3 is requested without a
  // further call, and its `last_page` ends the chain.
  await sent[0]!.answer(rows([1, 2], 2, 3))
  await sent[1]!.answer(rows([1, 2], 3, 3))
  expect(sent.map(({ url }) => url)).toEqual(['v1.0/a?page=2', 'v1.0/a?page=3'])
  expect(state).toMatchObject({ loadingStatus: 'no', list: [1, 2] })
})

test('0 is sent, empty values are not, fixed conditions win, and the page comes last', () => {
  // `page: 9` must lose to the list's own page 1, and `kind` to the fixed condition. `cx`, `mj`
  // and `on` are empty or false and are left out.
  const filterParams = { page: 9, shi: 0, cx: '', mj: null, on: false, kind: 'mine' }
  void listData(listState({ filterParams, filterDefaultParams: { kind: 'fixed' } }))
  expect(sent[0]!.url).toBe('v1.0/a?shi=0&kind=fixed&page=1')
})

test('selected filters override those of an icon, fixed ones override both, and added parameters depend on all', () => {
  const filterLoadingParams = (asked: Params) => ({ told: JSON.stringify(asked) })
  const owners = {
    filterPreset: { shi: '3', cx: '1' },
    filterParams: { shi: 2, cx: '' },
    filterDefaultParams: { user_id: 5 },
  }
  void listData(listState({ ...owners, filterLoadingParams }))
  // All strings, because they are read back from a URL. The empty `cx` among the selected filters
  // does not erase the 1 from the preset, whereas `shi` 2 replaces 3.
  const asked = { shi: '2', cx: '1', user_id: '5' }
  const { searchParams } = new URL(sent[0]!.url, 'http://portal')
  // `told` records what `filterLoadingParams` was given: the merged filters, before the page
  // number is added.
  expect(Object.fromEntries(searchParams)).toEqual({ ...asked, told: '{"shi":2,"cx":"1","user_id":5}', page: '1' })
})

test('a repeat of the running load is refused; other filters replace it, however late it answers', async () => {
  const state = listState()
  void listData(state)
  void listData(state)
  // The second call with the same filters sends nothing and tells the user to wait.
  expect([sent.length, toast()]).toEqual([1, '数据加载中，请稍后...'])

  Object.assign(state, { filterParams: { shi: 2 } })
  void listData(state)
  await sent[1]!.answer(rows([2], 1, 1))
  // This answer belongs to the replaced filters. Applied, it would leave row 1 and, with five
  // pages, the status `loading`.
  await sent[0]!.answer(rows([1], 1, 5))
  expect(state).toMatchObject({ list: [2], loadingStatus: 'no' })
})

test('a load that navigation aborted goes on at the return, and only ends then', async () => {
  const state = listState()
  const loading = listData(state)
  // The promise in `loading` stays pending through the abort, and nothing is sent again until the
  // page has settled.
  abortRequests()
  await settle()
  expect(sent).toHaveLength(1)

  state.host.setSettled(true)
  await settle()
  void sent[1]!.answer(rows([1], 1, 1))
  // Resolves only after the second request has been answered, so a caller that awaits the load
  // finds the rows in place.
  await loading
  expect(state.list).toEqual([1])
})

test('rows wait for the content above them, but at most a second', async () => {
  // The promise runs its callback at once, so `come` is the real resolver as soon as the states
  // are built.
  let come = () => {}
  const [prompt, late] = [
    listState({ above: new Promise<void>((resolve) => (come = resolve)) }),
    listState({ above: new Promise(() => {}) }),
  ]
  void listData(prompt)
  void listData(late)
  // Faked before the answers, so that the waiting they set off runs on the fake clock.
  vi.useFakeTimers()
  void sent[0]!.answer(rows([1], 1, 1))
  void sent[1]!.answer(rows([2], 1, 1))
  await vi.advanceTimersByTimeAsync(900)
  expect([prompt.list, late.list]).toEqual([[], []])
  come()
  await vi.advanceTimersByTimeAsync(1)
  expect([prompt.list, late.list]).toEqual([[1], []])
  // The clock now stands at 900 + 1 + 100 = 1001 ms, just past the limit, so `late` gets its rows
  // although its content never comes.
  await vi.advanceTimersByTimeAsync(100)
  expect(late.list).toEqual([2])
  vi.useRealTimers()
})

// The own id 7 wins over the 5 in the page's URL, but an id of `'0'` gives way to it. With
// `setTitle: false`, an empty answer or a failure, the title of the route stays.
test.each([
  [{ id: 7 }, success({ title: '江景房' }), 'id=7', '江景房', ''],
  [{ id: '0', options: { a: 1 }, setTitle: false }, success({ title: '江景房' }), 'a=1&id=5', '二手房详情', ''],
  [{}, success(null), 'id=5', '二手房详情', 'no'],
  [{}, refusal(1), 'id=5', '二手房详情', 'error'],
])('a detail page with %j and the answer %j', async (own, answer, query, title, status) => {
  const loadFun = (query?: Params, options?: CallOptions) => get<Row>('a', query, options)
  const state = takeOn('/sale/detail?id=5', () => detailMixin({ loadFun, ...own }))
  await sent[0]!.answer(answer)
  expect(sent[0]!.url).toBe(`v1.0/a?${query}`)
  expect(state.host.state.title).toBe(title)
  // The detail is shown exactly when the status is empty, so both `no` and `error` hide it.
  expect(state).toMatchObject({ loadingStatus: status, show: !status })
})

test("a refetched record updates the page's title, and a deleted one clears the page", async () => {
  const loadFun = (query?: Params, options?: CallOptions) => get<Row>('a', query, options)
  const state = takeOn('/sale/detail?id=5', () => detailMixin({ loadFun }))
  await sent[0]!.answer(success({ id: 5, title: '江景房' }))
  void state.refetch()
  await sent[1]!.answer(success({ id: 5, title: '湖景房' }))
  expect(state.host.state.title).toBe('湖景房')
  // Refetching a deleted record rejects, and without the `catch` the test run would report an
  // unhandled rejection.
  state.refetch().catch(() => {})
  await sent[2]!.answer(refusal(1, { message: 'No query results for model [Sale]' }))
  expect(state).toMatchObject({ detail: {}, show: false, loadingStatus: 'no' })
  // The title goes back to that of the route, so it no longer names a record that is gone.
  expect(state.host.state.title).toBe('二手房详情')
})

test('the remaining rows are kept while a page is reloaded after a delete', async () => {
  const state = listState({ isPage: true, page: 2, list: [11, 13] })
  // The second argument keeps the rows in sight until the answer replaces them; 14 has moved up
  // from below into the free place.
  void listData(state, true)
  expect(state.list).toEqual([11, 13])
  await sent[0]!.answer(rows([11, 13, 14], 2, 2))
  expect(state).toMatchObject({ list: [11, 13, 14], loadingStatus: '' })
})
