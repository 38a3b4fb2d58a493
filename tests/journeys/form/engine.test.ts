/*
 * Checks how a form is assembled from its file record, and what happens around a submission:
 * dialogs, refusals, login, repeated taps and popups. openForm usually gets a scene, which is a
 * file plus optional defaults and a stored record. The tests then work on the visible page and
 * compare messages, the posted body and, in some cases, the events that the form has emitted. An
 * answer or a fault has to be registered on app before the request that should meet it.
 */
import type { FormFileRecord } from '@/forms/types'
import { districts, lines } from '../../../portal/settings/places'
import {
  ajax,
  cascader,
  checkbox,
  choices,
  hidden,
  password,
  radio,
  section,
  text,
} from '../../../src/forms/shared/fields'
import { choose, tick } from '../../support/choices'
import { answerWith, CREATE, fileOf, openForm, success } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { logInByCode } from '../../support/steps'

/** Differs from the URL that the form would derive from `CREATE`. */
const CHANGE = 'made-up/change'
const simple: FormFileRecord = { url: CREATE, data: [text('name', '姓名', { required: true }), text('note', '备注')] }
/**
 * The keys of data are field keys, and their texts become the reason shown to the user. With times
 * at 1, a single request is refused.
 */
const refusal = (data: object, code = 4220) => ({ status: 422, body: { status: 'error', code, data }, times: 1 })

const PLANS = 'made-up/plans'
const kinds = choices(['land', '土地'], ['home', '住宅'], ['shop', '商铺'])

/**
 * The test below compares complete lists of labels and posted keys, so a field added here must be
 * added there too. Of the two fields called name, the file's own wins over the inherited one.
 */
const everything: FormFileRecord = {
  url: CREATE,
  update_url: CHANGE,
  submit_text: '保存',
  login: true,
  keep_code: true,
  remote_resource: true,
  confirm: '都填对了吗？',
  tips: '我们会尽快审核',
  inherit: [{ data: [text('name', '被盖住的'), section('联系方式', 10), text('vercode', '验证码', { sort: 11 })] }],
  filter_field: [
    { key: 'kind', data: { key_shop: ['trade', 'no_field', '!rooms', 'lease'] } },
    { key: 'wishes', data: { key_rent: ['lease'] } },
  ],
  data: [
    text('last', '最后', { sort: 99 }),
    text('name', '姓名', { required: true, rules: ['isLength_2'], placeholder: '怎么称呼' }),
    radio('kind', '类别', { required: true, filter: 'land', options: kinds }),
    checkbox('wishes', '意向'),
    text('lease', '租期', { value: '一年' }),
    radio('cx', '朝向', { set_data: 'cx', value_key: 'title', options: choices(['old', '被换掉的']) }),
    radio('plan', '户型', {
      value_key: 'id',
      set_data_models: PLANS,
      set_data_models_params: { query: { of: '[house]' } },
    }),
    cascader('region', '区域', { set_data_cate: 'area', value_key: 'key' }),
    ajax('line', '线路', { set_data_cate: 'line', sql: { key: 'station', nodes: 'metros' } }),
    text('trade', '行业', { value: '餐饮' }),
    text('rooms', '房间', { value: '3' }),
    text('code', '编号', { display: 'add' }),
    text('reason', '修改原因', { display: 'exit' }),
    text('licence', '执照', { display_account_type: 'agent,agency' }),
    text('metro', '地铁', { value: 'kept', set_data_system: 'control.line_switch' }),
    hidden('tags', '标签', { value: ['a', 'b'] }),
    hidden('user_id', '用户', { name: 'uid' }),
    hidden('device', '设备', { name: 'user_agent' }),
    hidden('share_from', '分享人'),
    hidden('phone', '手机', { value: '138****0001' }),
    { type: 'hologram' as 'text', key: 'unknown', value: 'posted' },
  ],
}

test('a form with every property is built, switched, confirmed and posted', async ({ app }) => {
  // Both answers must be ready before openForm, because the form fetches them while it is being
  // built. The pay field is later posted as 'all' without being touched: its category_options are
  // used rather than the set_data list, and the only option is preselected.
  await answerWith(app, 'form/build', [
    { type: 'text', key: 'budget', label: '预算', unit: 'm&sup2;', sort: 50, value: 'x' },
    {
      type: 'radio',
      key: 'pay',
      label: '付款',
      required: 1,
      set_data: 'cx',
      category_options: choices(['all', '全款']),
    },
  ])
  await answerWith(app, PLANS, [{ id: 8, title: '三室两厅' }])
  const form = await openForm(
    app,
    {
      file: everything,
      defaultData: { name: '林晓', stray: 1 },
      defaultKey: { last: { label: '末尾', sort: -1 } },
      defaultOptions: { wishes: choices(['buy', '买'], ['rent', '租']), kind: choices(['x', '用不上的']) },
    },
    { as: 'agent', settings: { 'control.line_switch': '0' }, query: { share_from: '5', house: '2' } },
  )
  const labels = () =>
    app.screen.getByRole('textbox').evaluateAll((inputs) => inputs.map((input) => input.ariaLabel).join())
  // Fields without a sort come first, in the order of the file, followed by 验证码 with 11 and the
  // remote 预算 with 50. 末尾 stays last although defaultKey gives it -1. The setting hides 地铁, and
  // 修改原因 is missing because this is not an edit.
  expect(await labels()).toBe('姓名,房间,编号,执照,验证码,预算,末尾')
  await app.sees('m²')

  await choose(app, '类别', '商铺')
  await form.fill('行业', '火锅')
  await choose(app, '类别', '住宅')
  await choose(app, '类别', '商铺')
  // 行业 appears and 房间 disappears, since the exclamation mark in !rooms inverts the rule. 租期 is
  // named under both filters and needs both to match, so it stays hidden until 租 is ticked.
  expect(await labels()).toBe('姓名,行业,编号,执照,验证码,预算,末尾')
  await tick(app, '意向', '租', '买')
  expect(await labels()).toBe('姓名,租期,行业,编号,执照,验证码,预算,末尾')

  // Second entries are used, so that a preselected first entry could not pass. Only the upper
  // level is chosen; the lower one follows with its first node, as region and station show in the
  // post.
  const [district, line] = [districts[1]!, lines[1]!]
  await choose(app, '朝向', '南')
  await choose(app, '户型', '三室两厅')
  await choose(app, '区域', district.title)
  await choose(app, '线路', line.title)
  // The placeholder [house] has been filled from the page's query, where house is '2'.
  expect(await app.requests(PLANS)).toMatchObject([{ query: { of: '2' } }])

  // The order of the dialogs matters: first the warning that 编号 cannot be changed later, then the
  // file's own confirm text, and the tips only after the form has been sent.
  await app.tap('保存')
  await app.sees('表单中编号字段一旦提交不可修改，是否确定提交表单？')
  await app.answer('确定')
  await app.sees('都填对了吗？')
  await app.answer('确定')
  await app.sees('我们会尽快审核')
  // toEqual also proves what is left out: rooms is hidden by its filter, reason belongs to edits,
  // and the masked phone and the undefined default stray are dropped. The invisible metro is still
  // posted, and no_field is sent as '' though no field defines it. wishes keeps the order of the
  // ticks, not that of the options.
  expect(await form.posted(CREATE)).toEqual({
    name: '林晓',
    kind: 'shop',
    wishes: 'rent,buy',
    lease: '一年',
    cx: '南',
    plan: 8,
    region: district.nodes[0]!.key,
    line: line.key,
    station: line.metros[0]!.key,
    pay: 'all',
    trade: '火锅',
    no_field: '',
    code: '',
    licence: '',
    metro: 'kept',
    vercode: '',
    tags: 'a,b',
    user_id: 11,
    device: expect.stringContaining('_'),
    share_from: '5',
    unknown: 'posted',
    budget: '',
    last: '',
  })
  expect(await form.events()).toEqual(['get'])
  await app.answer('确定')
  await expect.poll(form.events).toEqual(['get', 'send'])
})

test('a visitor who submits a form that needs a login can log in, and finds the form filled in', async ({ app }) => {
  const data = [...simple.data!, password('pin', '密码')]
  const form = await openForm(app, { file: { ...simple, data, login: true }, defaultData: { note: '周末' } })
  await form.fill('姓名', '林晓')
  await form.fill('密码', 'abc123')
  await form.submit()
  await app.sees('当前表单需要登录提交，是否立即登录?')
  await app.answer('确定')
  await logInByCode(app, '13800000001')
  // The form comes back from the login with its values, so the second submission needs no typing,
  // not even of the password.
  await expect.poll(() => app.screen.getByLabel('姓名').inputValue()).toBe('林晓')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ name: '林晓', note: '周末', pin: 'abc123' })
})

test('an edit starts with the stored record, which is deleted only after a success', async ({ app }) => {
  const file = {
    ...simple,
    update_url: CHANGE,
    data: [...simple.data!, text('reason', '修改原因', { display: 'exit' })],
  }
  const form = await openForm(app, {
    file,
    record: { id: 12, name: '旧名' },
    defaultData: { name: '默认', note: '备忘' },
  })
  const stored = () => app.page.evaluate(() => localStorage.getItem('/bench/form/show/12'))
  await app.fault({ path: CHANGE, ...refusal({ name: '重名了' }) })
  await form.fill('修改原因', '笔误')
  await form.submit()
  await app.sees('提交失败，原因: 重名了')
  expect(await stored()).not.toBeNull()
  expect(await form.field('修改原因').inputValue()).toBe('笔误')

  await answerWith(app, CHANGE, {})
  await form.submit()
  await app.sees('提交成功')
  // The record's name wins over the default, while note comes from the default because the record
  // lacks it.
  expect(await form.posted(CHANGE, 2)).toEqual({ id: 12, name: '旧名', note: '备忘', reason: '笔误' })
  expect(await stored()).toBeNull()
  expect(await form.events()).toEqual(['get', 'fail "重名了"', 'send'])
})

test('two quick taps send once, also across a slow remote rule', async ({ app }) => {
  const release = await app.hold({ path: 'search/user', body: success([]) })
  const taken = { sql: { url: 'search/user', query: { nickname: '[nickname]' }, message: '该昵称已被使用' } }
  const form = await openForm(app, { file: { url: CREATE, data: [text('nickname', '昵称', { rules: [taken] })] } })
  await form.field('昵称').fill('小林')
  // Both clicks run in one evaluate call, so the page cannot redraw between them. Two separate
  // taps could come too late to test the guard.
  await form.button.evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.sees('表单正在提交中，请勿重复提交')
  await release()
  await app.sees('提交成功')
  expect(await form.posted(CREATE)).toEqual({ nickname: '小林' })
  expect((await app.requests('search/user')).map(({ query }) => query)).toEqual([{ nickname: '小林' }])
})

test('a used-up quota is shown as the reason, and the form closes if the record is stored', async ({ app }) => {
  const form = await openForm(app, { file: simple, defaultData: { name: '林' }, once: true })
  const quotaIsUsedUp = { path: CREATE, code: 2005, message: '次数已用完', times: 1 }
  // Without an object_id, the user gets the plain reason, and the anchored pattern fails if more
  // text follows. With an object_id, as in the next fault, the record is already stored, so the
  // form says not to submit again and leads to the index page.
  await app.fault({ ...quotaIsUsedUp, data: { object_type: 'sales' } })
  await form.submit()
  await app.sees(/^提交失败，原因: 次数已用完$/)

  await app.fault({ ...quotaIsUsedUp, data: { object_id: 3, object_type: 'sales' } })
  await form.submit()
  await app.sees('内容已保存，无需重复提交，但暂未生效：次数已用完')
  await app.answer('确定')
  await app.at('indexIndex')
})

test('a popup stays open for invalid input, and keeps the values after a refusal but not after closing', async ({
  app,
}) => {
  const form = await openForm(app, { file: simple, popup: '预约看房', defaultData: { note: '周末' } })
  await form.submit()
  await app.sees('姓名不能为空！')
  await form.fill('姓名', '林晓')
  await form.fill('备注', '改过')
  await app.fault({ path: CREATE, ...refusal({ name: '请勿重复提交' }) })
  await form.submit()
  // A refusal closes the popup but keeps its values. Closing it by hand with changed input asks
  // first and then discards them, so 备注 returns to its default.
  await app.misses('预约看房')
  await app.sees('提交失败，原因: 请勿重复提交')

  await app.tap('打开')
  const values = async () => [await form.field('姓名').inputValue(), await form.field('备注').inputValue()]
  expect(await values()).toEqual(['林晓', '改过'])
  await app.tap('关闭')
  await app.answer('确定')
  await app.misses('预约看房')

  await app.tap('打开')
  expect(await values()).toEqual(['', '周末'])
  // Nothing has been typed this time, so closing asks no question, and leaving the focused
  // required field must not raise its message.
  await form.field('姓名').focus()
  await app.tap('关闭')
  await app.misses('预约看房')
  expect(await app.text('姓名不能为空！').count()).toBe(0)
})

test('an unknown form name and a missing submit URL show an error', async ({ app }) => {
  await app.open('/bench/form/new?name=advisernews')
  await app.sees('请填写正确的表单名称！')
  await app.misses('表单正在努力加载中...')

  const form = await openForm(app, { file: { data: [] } })
  await form.submit()
  await app.sees('请设置提交链接参数！')
})

test('a form whose options cannot be fetched says so and offers to try again', async ({ app }) => {
  // Without times, the fault lasts until the call with `times: 0` clears it.
  await app.fault({ path: PLANS, message: '稍后再试' })
  const file = fileOf(radio('plan', '户型', { set_data_models: PLANS }))
  await app.open(`/bench/form/new?${new URLSearchParams({ scene: JSON.stringify({ file }) })}`)
  await app.sees('稍后再试')
  await app.sees('加载出错了，请重新加载...')
  expect(await app.text('提交表单').count()).toBe(0)
  await app.fault({ path: PLANS, times: 0 })
  await answerWith(app, PLANS, [{ id: 8, title: '三室两厅' }])
  await app.tap('刷新')
  await app.sees('提交表单')
})
