/*
 * Runs the page mixins for details, lists, blocks, orders and folded sections against a server
 * whose answers the tests give by hand. `takeOn` sets a mixin up on a page, its requests collect
 * in `sent`, and a test answers them in whatever order it wants to examine. Page events such as
 * `refetch`, `reachBottom` and `setShown` stand for what the user or the app does. `settle` lets
 * pending work finish, so it comes before a check on new requests. The last tests cover the option
 * lists that `getConformCategoryData` gathers.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { ref } from 'vue'
import { api } from '@/api'
import { abortRequests } from '@/api/request'
import { blockMixin, detailMixin, heightArrayMixin, listMixin, orderMixin, pageListMixin, sideLoad } from '@/mixin'
import { getConformCategoryData } from '@/mixin/category'
import { currentPage, type Page } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { getStore, px } from '@/utils'
import { pageAt, refusal, settle, standInServer, success, takeOn, toast, type Exchange } from '../../support/unit'

/**
 * Holds the requests in the order they were sent, so `sent[1]` is the second one of the test. It
 * is replaced before each test, which makes the indexes start at 0 again.
 */
let sent: Exchange[]
beforeEach(() => void (sent = standInServer()))

/**
 * Returns the text of the modal so that a test can check the question it has just answered. The
 * wait lets the action behind the modal send its request first.
 */
async function answerModal(confirmed: boolean) {
  const [modal] = overlays.modals
  modal!.answer(confirmed)
  await settle()
  return modal!.content
}

test('a detail page that was left while loading loads at the return, and only then calls back', async () => {
  const shown: unknown[] = []
  const page = takeOn('/sale/detail?id=5', () =>
    detailMixin({ loadFun: api.getSaleDetail, detailBack: () => void shown.push('back') }),
  )
  // Aborting must not look like a failure: the status stays `loading`, and no second request goes
  // out until the page is settled again.
  abortRequests()
  await settle()
  expect([page.loadingStatus, sent.length]).toEqual(['loading', 1])

  page.host.setSettled(true)
  await settle()
  await sent[1]!.answer(success({ id: 5 }))
  expect([page.show, shown]).toEqual([true, ['back']])
})

test('the latest of two refetches of a list is applied, with its end status', async () => {
  const page = takeOn('/sale/list', () => listMixin({ loadFun: api.getSaleList }))
  const answer = (exchange: Exchange | undefined, id: number, last_page: number) =>
    exchange!.answer({ ...success([{ id }]), meta: { current_page: 1, last_page } })
  await settle()
  await answer(sent[0], 1, 1)
  expect(page.loadingStatus).toBe('no')

  // Both refetches are sent, as `sent[1]` and `sent[2]`, and then answered in reverse order.
  page.host.emit('refetch', 'posted')
  page.host.emit('refetch', 'posted')
  await settle()
  // The newer answer says that there are two pages, the older one only one. A final status of `no`
  // would mean that the late answer had still been applied.
  await answer(sent[2], 3, 2)
  await answer(sent[1], 2, 1)
  expect([page.list, page.loadingStatus]).toMatchObject([[{ id: 3 }], 'loading'])
})

test('a row that moves to the next page is kept, although that page loads during a refetch', async () => {
  const page = takeOn('/sale/list', () => listMixin({ loadFun: api.getSaleList }))
  const answer = (exchange: Exchange | undefined, ids: number[], current_page: number) =>
    exchange!.answer({ ...success(ids.map((id) => ({ id }))), meta: { current_page, last_page: 3 } })
  await settle()
  await answer(sent[0], [1, 2], 1)

  // The refetch asks for page 1 as `sent[1]`, and `loadMore` asks for page 2 as `sent[2]` before
  // that is answered.
  page.host.emit('refetch', 'posted')
  await settle()
  void page.loadMore()
  // Another user has moved record 3 to the top.
  await answer(sent[2], [2, 4], 2)
  // Record 2 has slid from page 1 to page 2, where it was dropped as already listed. Putting `[3,
  // 1]` in place of page 1 would therefore leave 3, 1, 4 and lose it. Two more answers, for pages
  // 1 and 2, give the full 3, 1, 2, 4.
  await answer(sent[1], [3, 1], 1)
  await answer(sent[3], [3, 1], 1)
  await answer(sent[4], [2, 4], 2)
  expect(page.list.map(({ id }) => id)).toEqual([3, 1, 2, 4])
})

test('a page of a list with a pager that failed to load is requested again by a refetch', async () => {
  const page = takeOn('/main/sale/list', () => pageListMixin({ loadFun: api.getMainSaleList, page: 2 }))
  await sent[0]!.answer(refusal(1))
  expect(page.loadingStatus).toBe('error')
  // The list has no rows to refresh after the failure, but the refetch must still ask for its
  // page. The empty status at the end is how a list with a pager says that it has loaded.
  page.host.emit('refetch', 'stale')
  await settle()
  await sent[1]!.answer(success([{ id: 1 }]))
  expect([page.loadingStatus, page.list]).toMatchObject(['', [{ id: 1 }]])
})

test('a block keeps its data during a refetch and after a failed one', async () => {
  const host = pageAt('/sale/detail?id=5')
  const block = takeOn('', () => sideLoad(() => api.getRentList()), host)
  await sent[0]!.answer(success([{ id: 1 }]))
  const seen = []
  for (const answer of [refusal(1), success([{ id: 2 }])]) {
    host.emit('refetch', 'stale')
    await settle()
    // Recorded while the refetch is still unanswered. The first round shows record 1, the second
    // still record 1 because the refetch before it failed, and record 2 only appears after the
    // last answer.
    seen.push([block.status, block.data])
    await sent.at(-1)!.answer(answer)
  }
  expect([...seen, [block.status, block.data]]).toMatchObject([1, 1, 2].map((id) => ['ready', [{ id }]]))
})

describe('under tabs', () => {
  /** Runs `action` and responds to each request with `rows`. Resolves to the URLs of the requests. */
  async function askedAfter(action: () => unknown, rows = [{ id: 1 }]) {
    // Counting first keeps earlier requests out of the result. Requests that are set off by the
    // answers given here are not in it either.
    const before = sent.length
    action()
    await settle()
    const asked = sent.slice(before)
    for (const exchange of asked) await exchange.answer(success(rows))
    return asked.map(({ url }) => url.replace('v1.0/', ''))
  }

  test('a list loads when it is first shown, pages only in sight, and makes up for a missed reload', async () => {
    const tab = ref(0)
    const host = pageAt('/shop/company/detail')
    const lists = () =>
      [api.getSaleList, api.getRentList].map((loadFun, at) => listMixin({ loadFun, shown: () => tab.value === at }))
    // Imitates a return to the page: it is hidden, gets marks such as `refetchReason` from
    // elsewhere, and is shown again.
    const returnWith = (marks: Partial<Page>) => () => {
      host.setShown(false)
      Object.assign(host, marks)
      host.setShown(true)
    }

    expect(await askedAfter(() => takeOn('', lists, host))).toEqual(['sale/list?page=1'])
    expect(await askedAfter(() => host.emit('reachBottom'))).toEqual(['sale/list?page=2'])
    expect(await askedAfter(() => (tab.value = 1))).toEqual(['rent/list?page=1'])
    // Neither list loads again when its tab is reopened, because nothing has happened that would
    // make its rows outdated.
    expect(await askedAfter(() => (tab.value = 0))).toEqual([])
    expect(await askedAfter(() => (tab.value = 1))).toEqual([])
    // The reason reaches both lists, but only the rent list is in sight. The sale list owes its
    // reload until its tab is opened, and then fetches both pages that it had loaded.
    expect(await askedAfter(returnWith({ refetchReason: 'posted' }))).toEqual(['rent/list?page=1'])
    // This list must also refetch while a pull-to-refresh is loading the other one.
    host.state.refreshing = true
    expect(await askedAfter(() => (tab.value = 0))).toEqual(['sale/list?page=1', 'sale/list?page=2'])
    // A new record is at the top, so `added` asks for page 1 alone although the list had two
    // pages.
    expect(await askedAfter(returnWith({ refetchReason: 'added' }))).toEqual(['sale/list?page=1'])

    // With no list in sight nobody answers the pull, so `refreshing` must be reset without a
    // request.
    tab.value = 2
    expect([await askedAfter(() => host.pullDown()), host.state.refreshing]).toEqual([[], false])
  })

  test('a long hidden list refetches after a POST, even if it has been stale before', async () => {
    const isShown = ref(true)
    const host = pageAt('/shop/company/detail')
    const list = () => listMixin({ loadFun: api.getSaleList, shown: () => isShown.value })
    await askedAfter(() => takeOn('', list, host))
    for (const page of [2, 3, 4])
      expect(await askedAfter(() => host.emit('reachBottom'))).toEqual([`sale/list?page=${page}`])

    isShown.value = false
    await settle()
    // The pending `stale` must not swallow the later `posted`, which calls for a reload of all
    // four loaded pages.
    host.emit('refetch', 'stale')
    host.emit('refetch', 'posted')
    expect(await askedAfter(() => (isShown.value = true))).toHaveLength(4)
  })

  test('a hidden list that was stale before shows a new record from the top', async () => {
    const isShown = ref(true)
    const host = pageAt('/main/sale/list')
    const list = () => listMixin({ loadFun: api.getSaleList, shown: () => isShown.value })
    const page = takeOn('', list, host)
    expect(await askedAfter(() => page.reLoad({ filterMark: 'keyword', keyword: 'a' }))).toEqual([
      'sale/list?keyword=a&page=1',
    ])

    isShown.value = false
    await settle()
    host.emit('refetch', 'stale')
    host.emit('refetch', 'added')
    // The keyword is gone from the request, because a filter could hide the record that was just
    // added.
    expect(await askedAfter(() => (isShown.value = true))).toEqual(['sale/list?page=1'])
  })

  test('a block loads whenever it is shown with nothing', async () => {
    const tab = ref(0)
    // The block is in sight at odd tab numbers, so each `turn` switches between hidden and shown.
    const block = () => blockMixin(async () => (await api.getRentList()).data, { shown: () => tab.value % 2 === 1 })
    const turn = () => tab.value++

    expect(await askedAfter(() => takeOn('/shop/company/detail', block))).toEqual([])
    const loads = []
    // Turns 1 and 3 show an empty block and load it. Turn 3 brings a row, so turn 5 finds data and
    // asks for nothing. Turns 2 and 4 hide the block.
    for (const rows of [[], [], [{ id: 1 }], [], []]) loads.push((await askedAfter(turn, rows)).length)
    expect(loads).toEqual([1, 0, 1, 0, 0])
  })

  test('a block removes its data when its `question` changes, and ignores late responses', async () => {
    const region = ref(1)
    const ask = async () => (await api.getRentList()).data
    // `region` serves as both the question and the condition: 1, 2 and 3 are different questions,
    // and 0 hides the block.
    const open = () => blockMixin(ask, { question: () => region.value, shown: () => region.value > 0 })
    const block = takeOn('/shop/company/detail', open)
    await sent[0]!.answer(success([{ id: 1 }]))
    expect(block.filled).toBe(true)

    region.value = 2
    await settle()
    // The data of region 1 goes at once, before the answer for region 2, so that it is never shown
    // under the wrong region.
    expect([block.data, block.status, sent.length]).toEqual([undefined, 'loading', 2])
    region.value = 0
    await settle()
    // The block has been hidden since this request was sent, so its row is dropped and the status
    // stays `idle`.
    await sent[1]!.answer(success([{ id: 2 }]))
    expect([block.data, block.status]).toEqual([undefined, 'idle'])
    region.value = 3
    await settle()
    await sent[2]!.answer(refusal(1))
    // After a failure there is no older data to fall back on, because the change of question has
    // removed it.
    expect([block.data, block.status, sent.length]).toEqual([undefined, 'error', 3])
  })

  test('a block shows a toast for a failed first load, but not for a failed background refetch', async () => {
    const host = pageAt('/shop/company/detail')
    // The second request is sent only after the first has succeeded. The first load therefore ends
    // with `sent[0]`, and each later refetch takes two entries.
    const ask = () => api.getSaleList().then(() => api.getRentList())
    const block = takeOn('', () => sideLoad(ask), host)
    await sent[0]!.answer(refusal(1, '服务繁忙'))
    expect(toast()).toBe('服务繁忙')
    host.emit('refetch', 'stale')
    await sent[1]!.answer(success([]))
    await sent[2]!.answer(success([{ id: 1 }]))
    host.emit('refetch', 'stale')
    await settle()
    await sent[3]!.answer(success([]))
    // The block still has its row from the refetch before, so this failure stays silent and the
    // toast is the one from the first load.
    await sent[4]!.answer(refusal(1, '系统维护'))
    expect([block.filled, toast()]).toEqual([true, '服务繁忙'])
  })
})

describe('an order page', () => {
  // Opening the page requests the balance as `sent[0]`, so the order is `sent[1]` in both tests.
  function open() {
    const host = pageAt('/main/top?id=7&object_type=sales')
    host.setShown(true)
    return takeOn('', () => orderMixin('立即支付'), host)
  }

  test('hands its order, with the points, to the checkout', async () => {
    const page = open()
    await sent[0]!.answer(success({ balance: '12345.6' }))
    // The balance is written with a comma before the last four whole digits and with two decimals:
    // 12345.6 becomes `1,2345.60`.
    expect(page).toMatchObject({ id: '7', object_type: 'sales', rmb: '1,2345.60' })

    page.pointEmitFun({ user_point: 120 })
    // Not awaited, because the button and the loading overlay have to be checked while the order
    // is still under way.
    void page.createOrder({ good_type: 'top' })
    expect([page.btnDisabled, page.btn_text, overlays.loading?.title]).toEqual([true, '提交中...', '提交中...'])
    await settle()
    expect(sent[1]!.body).toEqual({ good_type: 'top', user_point: 120 })
    await sent[1]!.answer(success({ order_no: 'A1', total_amount: 30 }))
    expect(currentPage()?.route.name).toBe('mainPayPay')
    expect(currentPage()?.query).toEqual({ order_no: 'A1', backIndex: '2' })
  })

  test('can try again after a refusal', async () => {
    const page = open()
    void page.createOrder({ good_type: 'top' })
    await settle()
    expect(sent[1]!.body).toEqual({ good_type: 'top' })
    await sent[1]!.answer(refusal(1))
    // The button gets back the text that was given to `orderMixin`, and it can be pressed again.
    expect([toast(), page.btnDisabled, page.btn_text]).toEqual(['订单创建失败：请求失败！', false, '立即支付'])
  })
})

describe('a list with a pager', () => {
  const row = { id: 7, title: '江景房' }

  async function openAtLastRow() {
    const page = takeOn('/main/sale/list', () =>
      pageListMixin({
        loadFun: api.getMainSaleList,
        delFun: api.delMainSaleList,
        page: 3,
        urlQuery: { formName: 'sale' },
      }),
    )
    // With 10 rows per page and 21 in total, page 3 holds exactly one row. Deleting it leaves 20
    // rows on two pages, so the list has to go to page 2.
    await sent[0]!.answer(success([row], { current_page: 3, per_page: 10, total: 21 }))
    return page
  }

  test.each([
    ['done', success(null), '删除成功！', 0, ['v1.0/admin/sale/list?page=2']],
    ['refused', refusal(1, '已成交'), '已成交', 1, []],
  ])('deletes after asking: %s', async (_name, answer, message, rows, loads) => {
    const page = await openAtLastRow()
    void page.delOperat(row)
    expect(await answerModal(true)).toBe('是否确定删除江景房数据？')
    expect(sent[1]).toMatchObject({ url: 'v1.0/admin/sale/delete', body: { id: 7 } })
    await sent[1]!.answer(answer)
    // After a success the row is gone before page 2 has been answered. After a refusal it stays,
    // and nothing is loaded.
    expect([toast(), page.list.length, sent.slice(2).map(({ url }) => url)]).toEqual([message, rows, loads])
  })

  test('refuses to edit a row on a page without `recordForm`, because its form would create a duplicate', async () => {
    const page = takeOn('/main/template/list', () =>
      pageListMixin({ loadFun: api.getMainSaleList, exitPath: '/main/imtips/edit' }),
    )
    // It must reject instead of opening the form, so the caller learns that the page lacks the
    // setting.
    await expect(page.exitOperat(row)).rejects.toThrow('recordForm')
  })

  test('stays on the page that the user turned to during a delete', async () => {
    const page = await openAtLastRow()
    void page.delOperat(row)
    await answerModal(true)
    // Sent while the delete is unanswered. The total of three requests, for page 3, the delete and
    // page 2, shows that the finished delete loads nothing more and does not move the user.
    void page.reLoad({ filterMark: 'page', page: 2 })
    await sent[1]!.answer(success(null))
    expect([page.page, sent.length]).toEqual([2, 3])
  })

  test('refetches a row before its edit page opens', async () => {
    const page = await openAtLastRow()
    void page.exitOperat(row)
    // `exitOperat` can't be awaited here, because it waits for the answer that is given further
    // down.
    await expect.poll(() => sent).toHaveLength(2)
    expect(sent[1]!.url).toBe('v1.0/admin/sale/list?page=3')
    const now = { ...row, zj: 188 }
    await sent[1]!.answer(success([now]))
    expect(currentPage()?.route).toMatchObject({ path: '/main/sale/show', query: { formName: 'sale', id: '7' } })
    // The edit page takes the record from the store under its path and id, so the refetched
    // version with `zj` has to be there as well as in the list.
    expect([getStore('/main/sale/show/7'), page.list]).toMatchObject([now, [now]])
  })

  test('shows the refetched page instead of the edit page if the row has moved', async () => {
    const page = await openAtLastRow()
    const below = currentPage()
    void page.exitOperat(row)
    const other = { id: 8, title: '两房' }
    await expect.poll(() => sent).toHaveLength(2)
    // Page 3 now holds record 8 instead of 7. There is no fresh version of row 7 to edit, so the
    // user stays on the same page object and gets a message.
    await sent[1]!.answer(success([other]))
    expect([currentPage() === below, page.list, toast()]).toMatchObject([
      true,
      [other],
      '这条数据已有变动，请在新的列表中查看',
    ])
  })
})

test('only a section that is taller than its fold stays folded, and keeps its button when unfolded', async () => {
  const host = pageAt('/sale/detail')
  // The fold is 180 for both sections: 181 is one more and gets folded, while 180 fits exactly and
  // stays open.
  const heights: Record<string, number> = { '#long': 181, '#short': 180 }
  const querySelector = (selector: string) => ({ scrollHeight: heights[selector] })
  host.scroller.value = { clientWidth: 375, querySelector } as unknown as HTMLElement
  const fold = takeOn('', () => heightArrayMixin({ showView: ['#long', '#short'], heightArray: [180, 180] }), host)
  await fold.setShowMoreBtn()
  expect(fold.heightStyle).toEqual([{ maxHeight: px(180), overflow: 'hidden' }, {}])

  fold.setHeight({ index: 0, setValue: 0 })
  // Measuring again must not take away the button of the unfolded section, since the user needs it
  // to fold the section again.
  await fold.setShowMoreBtn()
  expect([fold.heightStyle[0], fold.showMoreBtn]).toEqual([{}, [true, false]])
})

test('option lists come as one record from the settings and the server, or not at all', async () => {
  // A name in square brackets in `query` is filled from the second argument: `[id]` becomes 9, and
  // `[none]`, which isn't given there, becomes empty.
  const request = {
    settingKey: ['shi'],
    settingCate: ['area'],
    settingSystem: ['control.a,control.b'],
    settingModels: [{ key: 'types', url: 'houses/type/list', query: { house_id: '[id]', other: '[none]' } }],
  }
  const loading = getConformCategoryData(request, { id: '9' })
  // The settings are `sent[0]` and the models `sent[1]`. Both go out before either is answered.
  expect(sent[1]!.url).toBe('v1.0/houses/type/list?house_id=9&other=')
  await sent[0]!.answer({
    category: { shi: { items: [] } },
    cate: { area: [1] },
    system: { control: { a: 1, b: '0' } },
  })
  await sent[1]!.answer(success([2]))
  // The comma in `settingSystem` separates two keys. Each is a path into the nested `system`
  // record, but stays one flat key in the result.
  expect(await loading).toEqual({ shi: { items: [] }, area: [1], types: [2], 'control.a': 1, 'control.b': '0' })

  // The `catch` is attached right away, so the rejection becomes a value to compare. One refused
  // request is enough, since the other is never answered.
  const failing = getConformCategoryData(request).catch((reason: unknown) => reason)
  await sent[2]!.answer(refusal(1, '错'))
  expect(await failing).toMatchObject({ message: '错' })
})

// If `data` is missing, an empty string or an empty array, the value comes from `message`, here
// `1`. A 0 is a real value and stays a number.
test.each([
  [undefined, '1'],
  ['', '1'],
  [[], '1'],
  [0, 0],
])('in a response with the data %j, the switch of an SMS code is %j', async (data, value) => {
  const key = 'control_form.control_form_sale_reserve'
  const loading = getConformCategoryData({ settingSystem: [key] })
  await sent[0]!.answer({ status: 'success', message: '1', data })
  expect(await loading).toEqual({ [key]: value })
})
