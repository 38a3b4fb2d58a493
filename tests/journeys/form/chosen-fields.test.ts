/*
 * Exercises the form fields whose value is picked rather than typed: radios, checkboxes, wheels,
 * dates, searches, maps and lists fetched from the server. Most tests build a small form or open a
 * real one, make choices through the pickers, submit, and compare the posted data with the exact
 * keys expected. Several then open the form again with a record, to prove that a stored value is
 * shown and sent back unchanged. Faked answers, faults and held responses stand in for the server,
 * and they have to be set before the action that triggers the request. Tests that loop over
 * `inputs` run once for each way of pressing.
 */
import { districts, lines } from '../../../portal/settings/places'
import {
  ajax,
  autocomplete,
  cascader,
  checkbox,
  choices,
  idate,
  map,
  radio,
  radiocrm,
  radiorelate,
} from '../../../src/forms/shared/fields'
import type { App } from '../../support/app'
import { choose, closeChoice, openChoice, tick, turnWheel } from '../../support/choices'
import { answerWith, CREATE, fileOf, inputs, openForm, press, success, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { lookAwayForLong } from '../../support/steps'

/**
 * Expects dates with slashes, such as "2048/2/29 9:07:03", which the browser engines read as local
 * time. A plain "2048-02-29" would be read as UTC and shift the result by the time zone.
 */
const secondsOf = (text: string) => new Date(text).getTime() / 1000

const sides = choices(['1', '东'], ['2', '南'], ['3', '西'])
/**
 * The name of the child list is a parameter because the two fields that use it differ: the
 * cascader reads `nodes`, the metro field `metros`. 丙 has no children on purpose, so tests can
 * reach an empty second wheel.
 */
const twoLevels = (nodes: string) => [
  { key: 'a', title: '甲', [nodes]: choices(['a1', '甲一'], ['a2', '甲二']) },
  { key: 'b', title: '乙', [nodes]: choices(['b1', '乙一'], ['b2', '乙二']) },
  { key: 'c', title: '丙' },
]
/**
 * The region is stored under one key, that of the deepest choice, while the metro field fills two
 * keys, `cate_line` and `cate_metro`. 朝向 is the one field here that is not required.
 */
const home = fileOf(
  radio('lift', '电梯', { required: true, options: choices(['0', '否'], ['1', '是']) }),
  radio('cx', '朝向', { options: sides }),
  checkbox('windows', '窗户', { required: true, max: 2, options: sides }),
  cascader('region', '区域', { required: true, value_key: 'key', options: twoLevels('nodes') }),
  ajax('cate_line', '地铁', { sql: { key: 'cate_metro', nodes: 'metros' }, options: twoLevels('metros') }),
  idate('built', '建成', { required: true }),
)

for (const { by, mouse } of inputs)
  test(`choices are refused, made, sent and edited again (by ${by})`, async ({ app }) => {
    let form = await openForm(app, { file: home }, { mouse })
    await app.sees('请选择朝向')
    await form.submit()
    await app.sees('窗户不能为空！')
    // The third tick exceeds `max: 2` and is refused, which leaves 西 and 东. They are sent in the
    // order of ticking, as "3,1".
    await tick(app, '窗户', '西', '东', '南')
    await app.sees('最多只允许选择2项')
    await form.submit()
    await app.sees('区域不能为空！')
    await choose(app, '区域', '乙', '乙二')
    // Naming the first level alone leaves the second wheel on its first entry, so this choice is
    // sent as `b` and `b1`.
    await choose(app, '地铁', '乙')
    const year = new Date().getFullYear()
    await choose(app, '建成', `${year}年`, '3月', '5日')
    await form.submit()
    const sent = await form.posted(CREATE)
    const built = secondsOf(`${year}/3/5`)
    // The comparison is exact, so it also covers fields that nobody touched: the required 电梯
    // starts on its first option and sends "0", while the optional 朝向 sends the number 0.
    expect(sent).toEqual({ lift: '0', cx: 0, windows: '3,1', region: 'b2', cate_line: 'b', cate_metro: 'b1', built })

    // The record mixes types on purpose: `cx` is a number and `windows` an array of a string and a
    // number. Both must still match options whose keys are strings.
    form = await openForm(app, { file: home, record: { ...sent, id: 7, cx: 2, windows: ['3', 1] } }, { mouse })
    const shown = await Promise.all(
      ['电梯', '朝向', '窗户', '区域', '地铁', '建成'].map((label) => form.field(label).innerText()),
    )
    // The windows appear in the order of the options, 东 before 西, although they are stored as 3
    // and then 1.
    expect(shown).toEqual(['否', '南', '东、西', '乙-乙二', '乙-乙一', `${year}-03-05`])
    // Opens the picker and confirms without turning a wheel. The region must stay "b2", which
    // `...sent` expects below.
    await choose(app, '区域')
    await choose(app, '电梯', '是')
    await choose(app, '朝向', '不限')
    await choose(app, '地铁', '丙')
    // 东 is already ticked, so this removes it and leaves "3".
    await tick(app, '窗户', '东')
    await form.submit()
    // `cx` comes from `...sent` and is 0 again because 不限 replaced the 2 of the record. 丙 has no
    // stations, so `cate_metro` is sent as an empty string rather than keeping "b1".
    expect(await form.posted(UPDATE)).toEqual({
      ...sent,
      id: 7,
      lift: '1',
      windows: '3',
      cate_line: 'c',
      cate_metro: '',
    })
  })

test('a wheel follows a finger, and "取消" leaves a choice as it was', async ({ app }) => {
  const form = await openForm(app, { file: home, defaultData: { windows: '1', region: 'a2' } })
  await openChoice(app, '区域')
  // A drag of 200 pixels upwards carries the first wheel from 甲 to its last entry, 丙.
  await app.swipe([90, 760], [90, 560])
  await closeChoice(app)
  await expect.poll(() => form.field('区域').innerText()).toBe('丙')
  await openChoice(app, '区域')
  await turnWheel(app, 0, '甲')
  await closeChoice(app, '取消')
  await openChoice(app, '窗户')
  await app.screen.getByRole('checkbox', { name: '南' }).tap()
  await closeChoice(app, '取消')
  await form.submit()
  // An entry without children is a complete choice, so the region is sent as "c". The cancelled
  // turn to 甲 and the cancelled tick of 南 leave no trace.
  expect(await form.posted(CREATE)).toMatchObject({ region: 'c', windows: '1' })
})

test('"确定" works although a wheel loses all its entries while it still turns', async ({ app }) => {
  const form = await openForm(app, { file: home })
  await openChoice(app, '区域')
  const wheels = app.screen.locator('.van-picker-column')
  for (const wheel of [wheels.first(), wheels.last()])
    await wheel.evaluate((target) => {
      // The entries are dispatched in the order written here: down, 100 pixels up, release.
      // Reordering them would break the gesture.
      const flick = { touchstart: 300, touchmove: 200, touchend: 200 }
      for (const [type, clientY] of Object.entries(flick)) {
        const touch = new Touch({ identifier: 1, target, clientX: 0, clientY })
        target.dispatchEvent(new TouchEvent(type, { touches: [touch], bubbles: true, cancelable: true }))
      }
    })
  await app.still()
  await closeChoice(app)
  await expect.poll(() => form.field('区域').innerText()).toBe('丙')
})

test('a field with `confirm` asks before a change, and a disabled one says that it cannot be changed', async ({
  app,
}) => {
  // The filter takes 东 out of the list, so the required field starts on 南. That is the text
  // expected after the first change is cancelled.
  const file = fileOf(
    radio('kind', '类型', { required: true, options: sides, filter: '1', confirm: '确定切换？' }),
    radio('locked', '朝向', { value: '3', options: sides, disabled: true }),
  )
  const form = await openForm(app, { file })
  // Confirming the value that is already set is no change, so no question appears and the picker
  // closes.
  await choose(app, '类型')
  await app.misses('类型选择')
  // The order matters: cancelling has to leave 南 in place, so that the second round still has a
  // change to confirm.
  for (const [button, text] of [
    ['取消', '南'],
    ['确定', '西'],
  ] as const) {
    await choose(app, '类型', '西')
    await app.sees('确定切换？')
    await app.answer(button)
    await app.misses('类型选择')
    expect(await form.field('类型').innerText()).toBe(text)
  }
  await form.field('朝向').tap()
  await app.sees('朝向禁止修改')
  expect(await app.screen.getByRole('dialog').count()).toBe(0)
})

test('dates are optional, keep a stored text, stay within the month, and refuse the past for visits', async ({
  app,
}) => {
  // The fields with `timer` send seconds, the others send their text. `past` lifts the ban on
  // earlier dates, and the `value` of null is what 回访 returns to when it is cleared.
  const file = fileOf(
    idate('untouched', '到访', { timer: true }),
    idate('stored', '成交', { required: true }),
    idate('turned', '跟进', { timer: true }),
    idate('cleared', '回访', { value: null }),
    idate('noted', '带看', { timer: true, past: true }),
  )
  const record = {
    id: 1,
    noted: '2024-05-06 10:20:30',
    stored: '2023-05-06',
    turned: '2048-01-31 09:07:03',
    cleared: '2024-01-01',
  }
  const form = await openForm(app, { file, record })
  await choose(app, '跟进', '2048年', '2月')
  // Turning 31 January 2048 to February must give an existing day, here the 29th because 2048 is a
  // leap year. The time of day is kept from the record.
  await app.sees('2048-2-29 9:7:3')
  // A visit cannot be in the past.
  await choose(app, '到访', `${new Date().getFullYear() - 1}年`)
  await app.sees('请选择现在以后的时间')
  await closeChoice(app, '清空')
  await openChoice(app, '回访')
  await closeChoice(app, '清空')
  await app.sees('请选择回访')
  await choose(app, '带看', '2023年')
  await app.sees('2023-5-6 10:20:30')
  await form.submit()
  // 成交 was not touched and goes back as the stored text. The cleared fields differ: 到访 sends an
  // empty string, 回访 its null.
  expect(await form.posted(UPDATE)).toEqual({
    id: 1,
    untouched: '',
    stored: '2023-05-06',
    turned: secondsOf('2048/2/29 9:07:03'),
    cleared: null,
    noted: secondsOf('2023/5/6 10:20:30'),
  })
})

for (const { by, mouse } of inputs)
  test(`selecting a community in the sale form fills in its location, and the title contains the rooms (by ${by})`, async ({
    app,
  }) => {
    const form = await openForm(app, { formName: 'sale' }, { as: 'agent', mouse })
    await press(form.field('地图'))
    await app.sees('移动端暂不支持手动设置，仅支持关联小区自动设置坐标点')
    // Fills the metro field by hand first, so the community picked later has to set a field that
    // already holds a value.
    await choose(app, '地铁/地铁站', '1号线', '鼓楼站')
    const [district, line] = [districts[1]!, lines[1]!]
    // None of these picks is the first in its list, so wheels that merely fell back to their start
    // would fail the checks below.
    const [quarter, station] = [district.nodes[1]!, line.metros[2]!]
    const place = { region: quarter.key, cate_line: line.key, cate_metro: station.key, map: '120.1,30.2' }
    await answerWith(app, 'admin/search/community', [{ id: 1, title: '滨江花园', ...place }])
    await press(form.field('小区'))
    await app.screen.getByRole('searchbox').fill('滨江')
    await form.press('滨江花园')
    await app.sees(`${district.title}-${quarter.title}`)
    await app.sees(`${line.title}-${station.title}`)
    expect(await form.field('地图').inputValue()).toBe(place.map)
    await choose(app, '室', '3室')
    const title = app.screen.locator('[name=title]')
    expect(await title.inputValue()).toMatch(/^滨江花园3室/)
    await form.fill('房源标题', '急售 看江三房')
    await choose(app, '厅', '2厅')
    // Once the title has been typed by hand, a further choice of rooms must not overwrite it.
    expect(await title.inputValue()).toBe('急售 看江三房')
  })

for (const { by, mouse } of inputs)
  test(`the client form selects the first home of the chosen type, and each type has its own list (by ${by})`, async ({
    app,
  }) => {
    const form = await openForm(app, { formName: 'client' }, { as: 'agent', mouse })
    await form.fill('客户名称', '林晓')
    await form.fill('联系电话', '13912345678')
    await choose(app, '房源类型', '店铺')
    await app.sees('暂无选项')
    // The delay lets the form be submitted while the list is still loading. The posted data must
    // nevertheless contain the id of a home, so the submission has to wait for the list.
    await app.fault({ path: 'admin/sale/list', delay: 600 })
    await choose(app, '房源类型', '二手房')
    await form.submit()
    const sent = await form.posted('admin/client/intention/create')
    expect(sent).toMatchObject({ object_type: 'sales', object_id: expect.any(Number) })
    expect((await app.requests('admin/sale/list'))[0]).toMatchObject({ query: { p: '100' } })
    await expect.poll(form.events).toContain('send')
  })

test('an edited client keeps its home until the kind changes, and a late list is dropped', async ({ app }) => {
  const PATH = 'admin/client/intention/update'
  await answerWith(app, PATH, {})
  await answerWith(app, 'adviser/house', choices(['1', '一期'], ['2', '二期']))
  // Keeps the list of sales back until `release` is called, so that it arrives after the list of
  // rents.
  const release = await app.hold({ path: 'admin/sale/list', body: success(choices(['5', '江景三房'])) })
  await answerWith(app, 'admin/rent/list', choices(['8', '精装一居']))
  const record = { id: 3, client_name: '林晓', client_phone: '13912345678', object_type: 'houses', object_id: 2 }
  const form = await openForm(app, { formName: 'client', record }, { as: 'adviser' })
  await app.sees('二期')
  await form.submit()
  expect(await form.posted(PATH)).toMatchObject({ id: 3, object_id: 2 })
  // The first message has to be gone before the form is changed and submitted a second time.
  await app.misses('提交成功')
  // The wait must be registered before the choice that sends the request, or the request could be
  // missed.
  const late = app.page.waitForRequest(/admin\/sale\/list/)
  await choose(app, '房源类型', '二手房')
  await choose(app, '房源类型', '出租')
  await app.sees('精装一居')
  await release()
  // Waits until the late answer has arrived completely. Without this the form could be submitted
  // before the old list had any chance to replace the rents.
  await (await (await late).response())?.finished()
  await form.submit()
  expect(await form.posted(PATH, 2)).toMatchObject({ object_type: 'rents', object_id: '8' })
  expect(await form.field('关联id').innerText()).toBe('精装一居')
})

for (const { by, mouse } of inputs)
  test(`a related list loads when both fields are set, keeps a stored value, and is cleared by a change (by ${by})`, async ({
    app,
  }) => {
    const LIST = 'admin/agent/list-sale-or-rent'
    await answerWith(app, 'agent/community', [{ id: 4, title: '滨江花园' }])
    await answerWith(app, LIST, [{ id: 5, title: '江景三房' }])
    let form = await openForm(app, { formName: 'moment_agent' }, { as: 'agent', mouse })
    await choose(app, '所属小区', '滨江花园')
    await app.sees('暂无选项')
    await choose(app, '房源类型', '二手房')
    await choose(app, '关联房源', '江景三房')
    // Choosing the same type again is not a change: the home stays selected and the list is not
    // fetched again.
    await choose(app, '房源类型', '二手房')
    expect(await form.field('关联房源').innerText()).toBe('江景三房')
    // The array must match in length too, so this also proves that no request was sent while the
    // community alone was set.
    expect(await app.requests(LIST)).toMatchObject([{ query: { object_type: 'sales', community_id: '4' } }])

    const record = { id: 1, community_id: 4, object_type: 'rents', object_id: 5 }
    form = await openForm(app, { formName: 'moment_agent', record }, { as: 'agent', mouse })
    await app.sees('江景三房')
    await choose(app, '房源类型', '二手房')
    await app.sees('请选择关联房源')
  })

for (const { by, mouse } of inputs)
  test(`a map point comes with a community only, and an edit keeps it (by ${by})`, async ({ app }) => {
    await answerWith(app, 'search/community', [{ id: 1, title: '滨江花园', map: '120.1,30.2' }])
    const file = fileOf(
      map('map', '地图', { required: true }),
      autocomplete('community', '小区', { sql: { url: 'search/community' }, update_field: 'map' }),
    )
    let form = await openForm(app, { file }, { mouse })
    await form.submit()
    await app.sees('地图不能为空！')
    await press(form.field('小区'))
    await app.screen.getByRole('searchbox').fill('滨江')
    await form.press('滨江花园')
    await form.submit()
    const sent = await form.posted(CREATE)
    expect(sent).toEqual({ map: '120.1,30.2', community: '滨江花园' })

    form = await openForm(app, { file, record: { id: 1, ...sent } }, { mouse })
    await press(form.field('地图'))
    // Typing into the map field must have no effect; the exact comparison below would reveal an
    // added "9".
    await app.page.keyboard.type('9')
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 1, ...sent })
  })

const HOMES = 'admin/sale/list'
/**
 * The name in brackets is the key of the radio that the form below places beside the list.
 */
const relate_params = { url: HOMES, key: 'object_type', query: { object_type: '[object_type]' } }
/**
 * Pairs both kinds of fetched list with every input, so each pair becomes a test of its own.
 */
const fetchedLists = [
  radiocrm('object_id', '房源', { required: true }),
  radiorelate('object_id', '房源', { required: true, relate_params }),
].flatMap((list) => inputs.map((input) => ({ ...input, list })))

for (const { by, list, mouse } of fetchedLists)
  test(`a ${list.type} whose options fail to load is invalid until a retry, but keeps a stored value (by ${by})`, async ({
    app,
  }) => {
    const kinds = choices(['sales', '二手房'], ['users', '店铺'])
    const file = fileOf(radio('object_type', '类型', { required: true, options: kinds }), list)
    await app.fault({ path: HOMES, message: '稍后再试', times: 1 })
    let form = await openForm(app, { file }, { as: 'agent', mouse })
    await app.sees('稍后再试')
    await form.submit()
    await app.sees('房源不能为空！')

    // The working answer must be in place before the retry is pressed, since pressing it sends the
    // request.
    await answerWith(app, HOMES, choices(['5', '江景三房'], ['6', '湖畔两房']))
    await form.press('加载失败，点击重试')
    await app.sees('江景三房')
    await choose(app, '类型', '店铺')
    await choose(app, '类型', '二手房')
    await app.sees('江景三房')
    await choose(app, '房源', '湖畔两房')
    await form.submit()
    const sent = await form.posted(CREATE)
    expect(sent).toEqual({ object_type: 'sales', object_id: '6' })

    // No `times` is given here, unlike above. The list does not load for the edit, and the stored
    // "6" must still be sent.
    await app.fault({ path: HOMES, message: '还是不行' })
    form = await openForm(app, { file, record: { id: 1, ...sent } }, { as: 'agent', mouse })
    await app.sees('还是不行')
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 1, ...sent })
  })

const [first, second, added] = choices(['5', '江景三房'], ['6', '湖畔两房'], ['7', '学区一居'])

/** Opens the form for a new client, which selects the first of the broker's `homes`. */
async function openClientForm(app: App, homes: unknown[]) {
  await answerWith(app, HOMES, homes)
  const form = await openForm(app, { formName: 'client' }, { as: 'agent' })
  await form.fill('客户名称', '林晓')
  await form.fill('联系电话', '13912345678')
  await choose(app, '房源类型', '二手房')
  // Seeing the first home means that the list has arrived and the selection was made. The tests
  // change the server's answer after this point.
  await app.sees('江景三房')
  return form
}

test('the selected home is saved although the list changes, and must be replaced if it was deleted', async ({
  app,
}) => {
  const form = await openClientForm(app, [first, second])

  // The wheel is turned while the old list is shown, and the new list arrives before the picker is
  // confirmed. `settled` has to come before closing, or the confirmation could still act on the
  // old list.
  async function chooseDuringRefetch(title: string, homes: unknown[]) {
    await openChoice(app, '关联id')
    await turnWheel(app, 0, title)
    await answerWith(app, HOMES, homes)
    await lookAwayForLong(app)
    await app.settled()
    await closeChoice(app)
  }
  // Another phone deletes the selected home while the picker is open.
  await chooseDuringRefetch('江景三房', [second])
  await form.submit()
  await app.sees('关联id不能为空！')

  // Another phone deletes the selected home after the picker has closed.
  await choose(app, '关联id', '湖畔两房')
  await answerWith(app, HOMES, [added])
  await lookAwayForLong(app)
  await app.misses('湖畔两房')
  await form.submit()
  await app.sees('关联id不能为空！')

  // The list shown at first holds 学区一居 alone, and the new one puts another home before it. The
  // choice must follow the key "7" and not the position, which moves from 0 to 1.
  await chooseDuringRefetch('学区一居', [second, added])
  // One request when the type was chosen and one for each of the three absences. Opening the
  // picker adds none.
  expect(await app.requests(HOMES)).toHaveLength(4)
  await form.submit()
  expect(await form.posted('admin/client/intention/create')).toMatchObject({ object_id: '7' })
})

test('no home is saved if the only one was deleted on another phone', async ({ app }) => {
  const form = await openClientForm(app, [first])
  await answerWith(app, HOMES, [])
  await lookAwayForLong(app)
  await app.sees('暂无选项')
  await form.submit()
  // With no options left, the form is submitted with an empty id, whereas a list that still has
  // entries demands a new choice.
  expect(await form.posted('admin/client/intention/create')).toMatchObject({ object_id: '' })
})
