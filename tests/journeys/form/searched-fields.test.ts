/*
 * Drives the form fields whose value comes from a search drawer or a list of records: communities,
 * advisers and listings. A test first sets the answers of the server, then opens a form, works in
 * the drawer, submits, and compares the posted body with what was picked. The bodies matter most,
 * because one pick also fills or empties the related fields. Some tests go on with the same page
 * or open the form again with a record, so their later steps depend on the earlier ones. Mocked
 * answers and faults stay in force until they are used up or replaced.
 */
import { autocomplete, autocompleteuser, hidden, text, text4 } from '../../../src/forms/shared/fields'
import type { App } from '../../support/app'
import { answerWith, CREATE, fileOf, inputs, openForm, press, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { compose } from '../../support/typing'

const SEARCH = 'search/community'

/**
 * The rows get poorer from first to last: the second has no map, the third has neither map nor
 * address. Picking the second after the first therefore shows whether a missing key empties its
 * field or leaves the old value behind.
 */
const communities = [
  { id: 1, title: '滨江花园', address: '江畔路1号', map: '120.1,30.2' },
  { id: 2, title: '滨江雅苑', address: '江畔路2号' },
  { id: 3, title: '滨江壹号' },
]
/**
 * The alias says which key of a row fills a field of another name: community_id takes the row's
 * id. Fields without an alias, such as address, take the key of their own name.
 */
const sql = { url: SEARCH, alias: { community_id: 'id' } }
const listing = fileOf(
  autocomplete('community_title', '小区', { required: true, sql, update_field: 'community_id,address,map,cate_metro' }),
  hidden('community_id', '小区id'),
  text('address', '地址'),
  hidden('map', '地图'),
  hidden('shi', '室', { value: 3, options: [{ key: '3', title: '3室' }] }),
  text('title', '标题'),
)

const keywordBox = (app: App) => app.screen.getByRole('searchbox')

for (const { by, mouse } of inputs)
  test(`selecting a result replaces all its related fields (by ${by})`, async ({ app }) => {
    await answerWith(app, SEARCH, communities)
    let form = await openForm(app, { formName: 'sale', file: listing }, { mouse })
    await form.submit()
    await app.sees('小区不能为空！')
    await press(form.field('小区'))
    // The next step types into whatever has the focus, so it must wait until the drawer has moved
    // the focus to the search box.
    await expect.poll(() => keywordBox(app).evaluate((box) => box === document.activeElement)).toBe(true)
    await app.page.keyboard.insertText('滨江')
    await app.sees('滨江壹号')
    await form.press('确定')
    // "滨江" is part of all three titles but equals none of them, so confirming selects nothing and
    // asks for a choice.
    await app.sees('请选择小区')
    await keywordBox(app).fill('滨江花园')
    // Both keywords get the same three rows, so the list can't show that the second search has
    // started. The number of requests can.
    await expect.poll(() => app.requests(SEARCH)).toHaveLength(2)
    await app.sees('滨江壹号')
    // Has the same effect as a tap on the result, because the text matches it.
    await form.press('确定')
    await form.submit()
    const sent = await form.posted(CREATE)
    // Nothing was typed for the title: it is built from the community and the room option, "滨江花园"
    // + "3室". The row has no cate_metro, which is posted as an empty text, and its numeric id 1 is
    // posted as '1'.
    expect(sent).toEqual({
      community_title: '滨江花园',
      community_id: '1',
      address: '江畔路1号',
      map: '120.1,30.2',
      cate_metro: '',
      shi: 3,
      title: '滨江花园3室',
    })
    expect((await app.requests(SEARCH))[0]?.query).toEqual({ title: 'lk:滨江' })

    form = await openForm(app, { formName: 'sale', file: listing, record: { id: 9, ...sent } }, { mouse })
    await press(form.field('小区'))
    await keywordBox(app).fill('雅苑')
    await form.press('滨江雅苑')
    await form.submit()
    // The title stays "滨江花园3室", since a title that the record brings along is not built again. The
    // map is emptied because the new row has none.
    expect(await form.posted(UPDATE)).toEqual({
      ...sent,
      id: 9,
      community_title: '滨江雅苑',
      community_id: '2',
      address: '江畔路2号',
      map: '',
    })
  })

test('only the latest search counts, a failed one can be retried, and closing keeps the selection', async ({ app }) => {
  const form = await openForm(app, {
    file: listing,
    record: { id: 9, community_title: '滨江花园', community_id: 1, address: '江畔路1号' },
  })
  // The answer for "滨" takes 800 ms, so it arrives after the search for "无名" has failed and been
  // retried.
  await answerWith(app, SEARCH, communities, { query: { title: 'lk:滨' }, delay: 800 })
  await app.fault({ path: SEARCH, query: { title: 'lk:无名' }, status: 500, times: 1 })
  await form.field('小区').click()
  // Start waiting before the keyword is filled in, or the request could be gone before anyone
  // listens for it.
  const slow = app.page.waitForRequest(/search\/community/)
  await keywordBox(app).fill('滨')
  const slowRequest = await slow
  await keywordBox(app).fill('无名')
  await app.tap('刷新')
  // Let the slow answer arrive completely first. If it could still replace the newer result, the
  // three communities would be shown instead of the empty list.
  await (await slowRequest.response())?.finished()
  await app.sees('暂无相关数据...')
  await app.tap('关闭')
  await form.submit()
  expect(await form.posted(UPDATE)).toMatchObject({
    community_title: '滨江花园',
    community_id: 1,
    address: '江畔路1号',
  })

  // The keyword "无名" outlived the closing of the drawer. Confirming it now takes it as a free
  // name, which names no record and therefore empties the id and the address. The 2 below asks for
  // the second post.
  await form.field('小区').click()
  await app.tap('确定')
  await form.submit()
  expect(await form.posted(UPDATE, 2)).toMatchObject({ community_title: '无名', community_id: '', address: '' })
})

test('after a failed search, "确定" searches again, or closes the drawer if the keyword is empty', async ({ app }) => {
  const form = await openForm(app, { file: listing })
  // Each round gets one failure. With an empty keyword, "确定" just closes the drawer. With "无名" it
  // searches again, now without a fault, and accepts the text. The order matters: the final post
  // expects the name from the second round.
  for (const keyword of ['', '无名']) {
    await app.fault({ path: SEARCH, status: 500, times: 1 })
    await form.field('小区').click()
    await keywordBox(app).fill('无名')
    await app.sees('刷新')
    await keywordBox(app).fill(keyword)
    await app.tap('确定')
    await app.misses('确定')
  }
  await form.submit()
  expect(await form.posted(CREATE)).toMatchObject({ community_title: '无名' })
})

test('a keyword that the keyboard is still composing finds its record, but pinyin is not searched', async ({ app }) => {
  // The delay lets "确定" be pressed while the search for "滨江花园" is still under way, so the
  // selection has to wait for the answer.
  await answerWith(app, SEARCH, communities, { delay: 300 })
  const record = { id: 9, community_title: '老街坊', community_id: 8 }
  const form = await openForm(app, { file: listing, record })
  await form.field('小区').click()
  await app.still()
  await compose(app, 'bin jiang')
  await compose(app, '滨江')
  await app.sees('滨江壹号')
  await compose(app, '滨江花园')
  await form.press('确定')
  await app.misses('确定')
  await form.submit()
  expect(await form.posted(UPDATE)).toMatchObject({ community_title: '滨江花园', community_id: '1' })
  // The exact list proves two things: the pinyin "bin jiang" was not sent, and opening the drawer
  // did not search for the record's own title.
  expect((await app.requests(SEARCH)).map(({ query }) => query.title)).toEqual(['lk:滨江', 'lk:滨江花园'])
})

test('a search that ends after the drawer was closed and opened again selects nothing', async ({ app }) => {
  // Answers are held back until the release below. By then both searches are waiting: the one
  // confirmed before the drawer was closed, and the one sent when it was opened again.
  await answerWith(app, SEARCH, communities, { hold: true })
  const form = await openForm(app, { file: listing })
  await form.field('小区').click()
  await keywordBox(app).fill('滨江花园')
  await form.press('确定')
  await app.tap('关闭')
  await app.misses('确定')
  await form.field('小区').click()
  await expect.poll(() => app.requests(SEARCH)).toHaveLength(2)
  await app.control('release', { path: SEARCH })
  await app.sees('滨江壹号')
  await app.tap('关闭')
  expect(await form.field('小区').textContent()).not.toContain('滨江花园')
})

test('a broker who finds no community is led to apply for it', async ({ app }) => {
  const form = await openForm(app, { file: listing }, { as: 'agent' })
  await form.field('小区').click()
  await keywordBox(app).fill('无名')
  await app.tap('没找到？去申请添加该小区')
  await app.at('mainXiaoquShow')
  // The keyword travels along to the application page, so the broker needn't type the name twice.
  expect(await app.screen.getByLabel('小区名称').inputValue()).toBe('无名')
})

for (const { by, mouse } of inputs)
  test(`several picks stop at the limit, and the last one can be removed (by ${by})`, async ({ app }) => {
    await answerWith(app, SEARCH, communities)
    // The setting named by set_data_system wins over the limit of 5: with the setting at 2, the
    // message speaks of 2. The record already holds one pick, so "滨江花园" is the second and "滨江壹号"
    // is refused.
    const many = autocomplete('titles', '熟悉小区', {
      sql,
      update_field: 'community_id',
      multiple: true,
      limit: 5,
      set_data_system: 'default.broker_community_num',
    })
    const form = await openForm(
      app,
      {
        file: fileOf(many, hidden('community_id', 'id')),
        record: { id: 9, titles: [{ key: 8, title: '老街坊' }], community_id: [8] },
      },
      { settings: { 'default.broker_community_num': '2' }, mouse },
    )
    await press(form.field('熟悉小区'))
    await keywordBox(app).fill('滨江')
    await form.press('滨江花园')
    await form.press('滨江壹号')
    await app.sees('最多只能选择2条数据')
    // A text that names no record does not replace them.
    await answerWith(app, SEARCH, [], { query: { title: 'lk:无名' } })
    await keywordBox(app).fill('无名')
    await app.sees('暂无相关数据...')
    await form.press('确定')
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 9, titles: '老街坊,滨江花园', community_id: '8,1' })

    // With several picks, each tick counts at once, so "关闭" keeps the changes here. In the drawer
    // for a single pick, closing it leaves the earlier selection.
    await press(form.field('熟悉小区'))
    for (const name of ['老街坊', '滨江花园']) await press(app.screen.getByRole('checkbox', { name }))
    await form.press('关闭')
    await form.submit()
    expect(await form.posted(UPDATE, 2)).toEqual({ id: 9, titles: '', community_id: '' })
  })

for (const { by, mouse } of inputs)
  test(`an adviser is picked from the project, or named freely (by ${by})`, async ({ app }) => {
    // The drawer first offers the advisers of the project, whose house_id comes from the page's
    // query. A typed keyword goes to search/user instead, under the name given by search_key and
    // without the "lk:" prefix.
    await answerWith(app, 'adviser/list/house', [{ id: 41, nickname: '周顾问' }])
    const adviser = autocompleteuser('look_user_name', '接待顾问', {
      sql: {
        url: 'search/user',
        query: { search_key: 'search', account_type: 'adviser' },
        alias: { look_user_id: 'id' },
      },
      required: true,
      complete_key: 'nickname',
      update_field: 'look_user_id',
    })
    const file = fileOf(adviser, hidden('look_user_id', 'id'))
    const options = { query: { house_id: '12' }, mouse }
    let form = await openForm(app, { file }, options)
    await form.submit()
    await app.sees('接待顾问不能为空！')
    await press(form.field('接待顾问'))
    await app.sees('入驻此楼盘的顾问')
    await form.press('周顾问')
    await form.submit()
    expect(await form.posted(CREATE)).toEqual({ look_user_name: '周顾问', look_user_id: '41' })

    await press(form.field('接待顾问'))
    await keywordBox(app).fill('路人甲')
    await app.sees('暂无相关数据...')
    await form.press('确定')
    await form.submit()
    expect(await form.posted(CREATE, 2)).toEqual({ look_user_name: '路人甲', look_user_id: '' })
    expect((await app.requests('search/user'))[0]?.query).toEqual({ search: '路人甲', account_type: 'adviser' })
    // The drawer was opened twice by now, but the advisers of the project were loaded once.
    expect((await app.requests('adviser/list/house')).map(({ query }) => query)).toEqual([{ house_id: '12' }])

    const record = { id: 9, look_user_name: '周顾问', look_user_id: 41 }
    // The default key makes the field optional for this form, so that the cleared name can be
    // posted. Clearing also empties the id.
    form = await openForm(app, { file, record, defaultKey: { look_user_name: { required: false } } }, options)
    await app.sees('周顾问')
    await form.press('清空')
    await app.sees('请输入接待顾问')
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 9, look_user_name: '', look_user_id: '' })
  })

for (const { by, mouse } of inputs)
  test(`listings are bound, unbound, and dropped when their kind changes (by ${by})`, async ({ app }) => {
    const [river, lake] = [
      { id: 1, title: '江景三房' },
      { id: 2, title: '湖畔两房' },
    ]
    const landlord = { fd_name: '钱先生', fd_phone: '13900000101' }
    await answerWith(app, 'admin/sale/list', [river, { ...lake, ...landlord, checked: 0 }])
    await answerWith(app, 'admin/rent/list', [])
    const file = fileOf(
      text('object_type', '类型', { value: 'sales' }),
      text4('object', '房源', { required: true, update_field: 'object_id' }),
      hidden('object_id', 'id'),
    )
    let form = await openForm(app, { file }, { as: 'agent', mouse })
    await form.submit()
    await app.sees('房源不能为空！')
    await form.press('点击绑定房源')
    await press(app.screen.getByRole('checkbox', { name: `未审核 ${lake.title}` }))
    await form.press('关闭')
    await form.submit()
    expect(await form.posted(CREATE)).toMatchObject({ object: [lake], object_id: [2] })

    const record = { id: 9, object_type: 'sales', object: [lake], object_id: '2' }
    form = await openForm(app, { file, record }, { as: 'agent', mouse })
    await form.press('点击绑定房源')
    await press(app.screen.getByRole('checkbox', { name: river.title }))
    await form.press('关闭')
    await form.submit()
    // The record holds its ids as the text '2'. After another pick they are posted as a list of
    // numbers, in the order of the listings: [2, 1].
    expect(await form.posted(UPDATE)).toMatchObject({ object: [lake, river], object_id: [2, 1] })

    await form.press('移除湖畔两房')
    await app.answer('确定')
    await app.misses(lake.title)
    // Another kind drops the listing that is still bound and makes the drawer load from the rent
    // list.
    await form.fill('类型', 'rents')
    await app.misses(river.title)
    await form.press('点击绑定房源')
    await keywordBox(app).fill('江')
    await form.press('搜索')
    await app.sees('暂无数据')
    // The rent list is empty with or without a keyword, so the message may already be there before
    // the search. Poll the last request until it carries the keyword.
    await expect
      .poll(async () => (await app.requests('admin/rent/list')).at(-1)?.query)
      .toEqual({ p: '100', search: '江' })
  })

test('a list of listings that fails to load shows the reason, can be retried, and keeps the earlier rows', async ({
  app,
}) => {
  const LIST = 'admin/sale/list'
  const file = fileOf(hidden('object_type', '类型', { value: 'sales' }), text4('object', '房源'))
  const form = await openForm(app, { file }, { as: 'agent' })
  await app.fault({ path: LIST, message: '稍后再试', times: 1 })
  await form.press('点击绑定房源')
  await app.sees('稍后再试')

  // This answer serves one request, the retry. The fault set after it then hits the next search,
  // which must leave the loaded row in place beside the new message.
  await answerWith(app, LIST, [{ id: 1, title: '江景三房' }], { times: 1 })
  await form.press('刷新')
  await app.sees('江景三房')
  await app.fault({ path: LIST, message: '还是不行' })
  await form.press('搜索')
  await app.sees('还是不行')
  await app.sees('江景三房')
})
