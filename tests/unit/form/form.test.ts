/*
 * Mounts whole forms from small field records and works them as a user would, by pressing and
 * typing, then compares the body that is sent. A refused submission shows as undefined, with the
 * reason among the messages of `office`. Each test gets a newly mounted, logged-in office, but the
 * `answers` that stand in for the server are shared and outlive a test. Searches and dialogs
 * finish later than the call that starts them, hence the polling and settling between steps.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { FormFieldRecord } from '@/api/records/form'
import { priceTriangle } from '@/forms/shared/common'
import {
  autocomplete,
  autocompleteuser,
  choices,
  hidden,
  idate,
  image,
  number,
  radio,
  radiocrm,
  simple,
  star,
  text,
  textarea,
  textbank,
  ueditor,
} from '@/forms/shared/fields'
import type { FormFileRecord } from '@/forms/types'
import { overlays } from '@/runtime/overlays'
import { mountForms } from '../../support/mounted-form'
import { settle } from '../../support/unit'

const fileOf = (...data: FormFieldRecord[]): FormFileRecord => ({ url: 'made-up/create', data })

const answers: Record<string, unknown> = {
  'made-up/create': {},
  'made-up/update': {},
  'search/community': [
    { id: 1, title: '滨江花园' },
    { id: 2, title: '江畔, 雅苑' },
  ],
}
let office: ReturnType<typeof mountForms>
beforeEach(async () => {
  // The path is looked up at the time of the request, so a test may still add its answer after the
  // office is mounted.
  office = mountForms({ answer: (path) => answers[path] })
  await office.logIn('agent')
})
afterEach(() => document.body.replaceChildren())

const picks = { sql: { url: 'search/community', alias: { community_id: 'id' } }, update_field: 'community_id' }

// The first form is filled in and sent, and the second starts from the snapshot that `typed()`
// took. Both get the same defaults, so the emptied name and area also show that restored blanks
// win over default values.
test('every type of field can save its typed values and restore them', async () => {
  const file = fileOf(
    star('score', '评分', {
      options: [
        { value: 'score1', label: '态度' },
        { value: 'score2', label: '专业' },
      ] as never,
    }),
    autocomplete('community', '小区', { ...picks, multiple: true }),
    hidden('community_id', '小区id'),
    simple('sales', '推广', {
      options: [{ key: 'top_id', title: '置顶', data: [{ id: 7, title: '三天', value: 3 }] }] as never,
    }),
    textbank('bank', '银行卡', { dynamic_key: [text('name', '开户行'), text('no', '卡号')] }),
    text('name', '姓名'),
    number('mj', '面积'),
    image('tujis', '图片', { multiple: true }),
  )
  const given = { name: '林晓', mj: 90, tujis: [{ thumb: '/a.svg', desc: '', sort: 1 }] }
  const first = await office.open({ file, defaultData: given })
  await first.press('1星')
  await first.press('小区')
  await first.type(first.root.querySelector<HTMLInputElement>('[role=searchbox]')!, '江')
  await expect.poll(() => first.root.textContent).toContain('江畔, 雅苑')
  await first.press('江畔, 雅苑')
  await first.press('滨江花园')
  // The order of picking counts, not that of the search result: id 2 was pressed first, so the ids
  // are sent as '2,1'.
  expect([...first.root.querySelectorAll('[role=checkbox], .cell')].map(({ textContent }) => textContent)).toEqual([
    '江畔, 雅苑',
    '滨江花园',
  ])
  await first.press('三天3天')
  // Just the first of the two texts in the bank field gets filled, so the field sends '' as a
  // whole, while the snapshot still keeps the half-finished entry.
  await first.type('bank', '建设银行')
  await first.type('name', '')
  await first.type('mj', '')
  const typed = first.form.typed()
  const sent = await first.send()
  // Pressing one star sets score1 alone; score2 stays at 5, and the score is their mean, (1 + 5) /
  // 2 = '3.0'. An emptied number is sent as 0, an emptied text as ''.
  expect(sent?.body).toEqual({
    score: '3.0',
    score1: 1,
    score2: 5,
    community: '江畔, 雅苑,滨江花园',
    community_id: '2,1',
    sales: '',
    top_id: 7,
    bank: '',
    name: '',
    mj: 0,
    tujis: given.tujis,
  })

  const second = await office.open({ file, defaultData: given, typed })
  expect(second.form.typed()).toEqual(typed)
  // Two inputs are called name here, and the first in the page is the one inside the bank field,
  // which stands before the form's own.
  expect(second.root.querySelector<HTMLInputElement>('[name=name]')?.value).toBe('建设银行')
  expect((await second.send())?.body).toEqual({ ...sent?.body, community: '江畔, 雅苑、滨江花园' })
  await second.press('小区')
  await second.press('滨江花园')
  expect((await second.send())?.body).toMatchObject({ community: '江畔, 雅苑', community_id: '2' })
})

test('a promotion plan says what it gives, and what is paid for it', async () => {
  const plan = { id: 7, title: '智能刷新', value: 10, price: 19.9, discount: 85 }
  const options = [{ key: 'refresh_id', title: '刷新', unit: '次', data: [plan] }] as never
  const form = await office.open({ file: fileOf(simple('sales', '推广', { options })) })
  // A discount of 85 reads as 8.5折, and 19.9 × 0.85 = 16.915 is rounded to 16.92.
  expect(form.root.querySelector('[role=tabpanel] button')?.textContent).toBe('8.5折智能刷新10次￥16.92元')
})

test('a drawer that is opened again and closed keeps what was chosen', async () => {
  answers['adviser/list/house'] = [{ id: 41, nickname: '周顾问' }]
  const sql = { url: 'search/user', alias: { look_id: 'id' } }
  const file = fileOf(
    autocompleteuser('look', '接待顾问', { sql, complete_key: 'nickname', update_field: 'look_id' }),
    hidden('look_id', '顾问id'),
  )
  const form = await office.open({ file })
  await form.press('接待顾问')
  await form.press('周顾问')
  await form.press('接待顾问')
  await form.press('确定')
  expect((await form.send())?.body).toEqual({ look: '周顾问', look_id: '41' })
})

test('the lines of a template stay lines, in a plain text and in a formatted one', async () => {
  // Read as HTML, the bracket before b would open a tag and the line break would collapse into a
  // blank, so the formatted field has to receive escaped brackets and a break element.
  answers['admin/house-template/list'] = [{ title: '常用', content: '满五<b区\n单价 <500元>' }]
  for (const [field, text] of [
    [textarea, '满五<b区\n单价 <500元>'],
    [ueditor, '满五&#60;b区<br>单价 &#60;500元&#62;'],
  ] as const) {
    const file = fileOf(field('content', '描述', { buttons: [{ title: '选用', type: 'user', key: 'content' }] }))
    const form = await office.open({ file })
    await form.press('选用')
    await settle()
    await form.press('使用模板')
    expect((await form.send())?.body).toEqual({ content: text })
  }
})

test('blanks around a text count for nothing', async () => {
  const form = await office.open({
    file: fileOf(text('name', '姓名', { required: true }), textarea('code', '视频地址', { rules: ['isIframe'] })),
  })
  await form.type('name', '  ')
  // The entries of an array are evaluated in order, so the messages are read after the submission
  // has ended.
  expect([await form.send(), office.messages()]).toEqual([undefined, ['姓名不能为空！']])
  await form.type('name', ' 林晓 ')
  await form.type('code', '<iframe src="/a"></iframe>\n')
  expect((await form.send())?.body).toEqual({ name: '林晓', code: '<iframe src="/a"></iframe>' })
})

test('a stored text stays as it is if the user only taps its field', async () => {
  // The blank inside the address is the point: cleaning the text as a link would remove it, and a
  // mere tap must not do that.
  const stored = 'https://v.cn/my home.mp4'
  const { field, form, close } = await office.open({
    file: fileOf(text('video', '视频', { content: 'link' })),
    record: { id: 4, video: stored },
  })
  const input = field('video').querySelector('input')!
  input.focus()
  input.blur()
  await settle()
  expect(form.curValue.video).toBe(stored)
  close()
})

test('a default value that the user could not type is ignored', async () => {
  // '用户5678' has six characters, one more than the 5 allowed, so this field starts empty; the
  // second field has no maximum and keeps the same text.
  const file = fileOf(text('xingming', '联系人', { required: true, max: 5 }), text('name', '姓名'))
  const form = await office.open({ file, defaultData: { xingming: '用户5678', name: '用户5678' } })
  expect(form.form.curValue).toEqual({ xingming: '', name: '用户5678' })
})

test('a new record has defaults for required dates and options, and an edited one its stored values', async () => {
  const file = fileOf(
    idate('next', '下次时间', { value: null, timer: true }),
    idate('deal', '成交时间', { required: true }),
    radio('grade', '级别', { required: true, options: choices(['a', '甲级'], ['b', '乙级']) }),
    radio('cx', '朝向', { options: choices(['1', '南']) }),
    number('sort', '排序', { value: 1 }),
  )
  const fresh = await office.open({ file })
  // A precision of -2 accepts a difference of less than 50 seconds, enough for a slow run, as the
  // date is sent in seconds.
  const today = expect.closeTo(Date.now() / 1000, -2)
  expect((await fresh.send())?.body).toEqual({ next: null, deal: today, grade: 'a', cx: 0, sort: 1 })

  const edited = await office.open({ file, record: { id: 3, sort: 0, deal: '2026-01-05' } })
  expect(edited.field('next').textContent).toContain('请选择下次时间')
  // Here the missing grade stays '' rather than becoming 'a', and the stored 0 is not replaced by
  // the default 1: an edit must not slip in values that nobody chose.
  expect((await edited.send())?.body).toEqual({ id: 3, next: null, deal: '2026-01-05', grade: '', cx: '', sort: 0 })
})

test('an edit asks for a required choice that its record could not have made', async () => {
  const grade = radio('grade', '级别', { required: true, options: choices(['a', '甲级'], ['b', '乙级']) })
  const kind = radio('type', '类型', { required: true, options: choices(['whole', '整层'], ['pure', '单纯型']) })
  // Grade belongs to the form while type is 'pure'. A record stored as pure had its chance to fill
  // it in and may go on without it; one changed from whole to pure had none, so it is asked.
  const filter_field = { key: 'type', data: { key_pure: ['grade'] } }
  const sendEdit = async (file: Partial<FormFileRecord>, record: { type: string }, type = record.type) => {
    const form = await office.open({ file: { ...fileOf(kind, grade), ...file }, record: { id: 3, ...record } })
    form.form.updateBrotherValue('type', type)
    await settle()
    const sent = await form.send()
    form.close()
    return sent?.body
  }

  expect(await sendEdit({ filter_field }, { type: 'pure' })).toEqual({ id: 3, type: 'pure', grade: '' })
  expect(await sendEdit({ filter_field }, { type: 'whole' }, 'pure')).toBeUndefined()
  expect(office.messages()).toContain('级别不能为空！')
  expect(await sendEdit({ reapplies: true }, { type: 'whole' })).toBeUndefined()
})

test('a follow-up form does not preselect an option', async () => {
  const grade = radio('grade', '级别', { required: true, options: choices(['a', '甲级'], ['b', '乙级']) })
  const form = await office.open({ file: { ...fileOf(grade), follows_up: true } })
  expect(await form.send()).toBeUndefined()
  expect(office.messages()).toContain('级别不能为空！')
  form.close()

  // A value handed over from outside still counts, since it is known and not preselected.
  const known = await office.open({ file: { ...fileOf(grade), follows_up: true }, defaultData: { grade: 'b' } })
  expect((await known.send())?.body).toEqual({ grade: 'b' })
})

test('a number keeps to its bounds', async () => {
  const form = await office.open({ file: fileOf(number('ratio', '首付比例', { value: 3, min: 1, max: 10 })) })
  await form.type('ratio', '36')
  expect(office.messages()).toContain('首付比例须在1到10之间')
  expect(await form.send()).toBeUndefined()
  await form.type('ratio', '4')
  expect((await form.send())?.body).toEqual({ ratio: '4' })
})

test('a number with the limits 0 and 0 has no limits', async () => {
  const form = await office.open({ file: fileOf(number('ratio', '首付比例', { min: 0, max: 0 })) })
  await form.type('ratio', '36')
  expect((await form.send())?.body).toEqual({ ratio: '36' })
})

test('a list with nothing to choose from asks for no choice', async () => {
  // With an empty list a required choice could not be made, so both the mark and the check have to
  // go, or the form could not be sent.
  answers['admin/sale/list'] = []
  const file = fileOf(
    hidden('object_type', '类型', { value: 'sales' }),
    radiocrm('object_id', '意向房源', { required: true }),
  )
  const form = await office.open({ file })
  await settle()
  expect(form.field('object_id').textContent).toContain('暂无选项')
  expect(form.field('object_id').querySelector('.required')).toBeNull()
  expect((await form.send())?.body).toEqual({ object_type: 'sales', object_id: '' })
  // `answers` is not rebuilt between tests, so the empty list would otherwise stay for those that
  // follow.
  delete answers['admin/sale/list']
})

test('a required id is reported with the label of its search field', async () => {
  const file = fileOf(
    autocomplete('community', '意向小区', picks),
    hidden('community_id', '小区id', { required: true }),
  )
  const form = await office.open({ file })
  expect(form.field('community').querySelector('.required')).not.toBeNull()
  expect([await form.send(), office.messages()]).toEqual([undefined, ['意向小区不能为空！']])
  // This sets the name without an id, as free typing does. The name is no longer empty but nothing
  // has been picked, hence the other wording.
  form.form.updateBrotherValue('community', '随便写的')
  expect([await form.send(), office.messages()]).toEqual([undefined, ['请选择意向小区']])
  expect(form.field('community').classList).toContain('error')
})

test('a record whose required id is the text "0" can be saved without a change', async () => {
  const file = fileOf(
    autocomplete('community', '意向小区', picks),
    hidden('community_id', '小区id', { required: true }),
  )
  const record = { id: 3, community: '江畔雅苑', community_id: '0' }
  const form = await office.open({ file, record })
  expect((await form.send())?.body).toEqual(record)
})

// With id 7 the old id and region belong to the community that was replaced, so both are cleared.
// An id of 0, as number or text, is taken for no link at all, so the region stays with the record.
test.each([
  ['7', { community_id: '', region: '' }],
  ['0', { community_id: '0', region: 'a1' }],
  [0, { community_id: 0, region: 'a1' }],
])('typing another name in place of the community %j posts %j', async (community_id, posted) => {
  answers['made-up/search'] = []
  const sql = { url: 'made-up/search', alias: { community_id: 'id' } }
  const file = fileOf(
    autocomplete('community', '小区', { sql, update_field: 'community_id,region' }),
    hidden('community_id', '小区id'),
    hidden('region', '区域'),
  )
  const form = await office.open({ file, record: { id: 3, community: '江畔雅苑', community_id, region: 'a1' } })
  await form.press('小区')
  await form.type(form.root.querySelector<HTMLInputElement>('[role=searchbox]')!, '江畔新苑')
  await form.press('确定')
  await expect.poll(() => form.field('community').textContent).toContain('江畔新苑')
  expect((await form.send())?.body).toEqual({ id: 3, community: '江畔新苑', ...posted })
})

const priced = fileOf(
  number('mj', '面积', priceTriangle.mj),
  number('zj', '总价', priceTriangle.zj),
  number('dj', '单价', priceTriangle.dj),
)

test('a corrected area keeps the price that was typed last, and the total of a stored listing', async () => {
  const form = await office.open({ file: priced })
  // The rows run one after another on the same form, and the total counts in units of 10,000. At a
  // unit price of 15000, an area of 100 makes 150 and one of 120 makes 180, as the unit price was
  // typed last. Once a total of 150 is typed, the total is kept instead: 150 × 10000 / 120 =
  // 12500.
  for (const [key, typed, sent] of [
    ['dj', '15000', { mj: 0, zj: 0, dj: '15000' }],
    ['mj', '100', { mj: '100', zj: '150', dj: '15000' }],
    ['mj', '120', { mj: '120', zj: '180', dj: '15000' }],
    ['zj', '150', { mj: '120', zj: '150', dj: '12500' }],
    ['mj', '100', { mj: '100', zj: '150', dj: '15000' }],
  ] as const) {
    await form.type(key, typed)
    expect((await form.send())?.body, key + typed).toEqual(sent)
  }

  const stored = await office.open({ file: priced, record: { id: 3, mj: 100, zj: 150, dj: 15_000 } })
  await stored.type('mj', '120')
  expect((await stored.send())?.body).toEqual({ id: 3, mj: '120', zj: 150, dj: '12500' })
  // Emptying the unit price is not the same as typing one: the stored total of 150 still leads,
  // and the next areas fill the unit price in again.
  await stored.type('dj', '')
  await stored.type('mj', '100')
  await stored.type('mj', '120')
  expect((await stored.send())?.body).toEqual({ id: 3, mj: '120', zj: 150, dj: '12500' })
})

test('clearing the total price also clears the unit price', async () => {
  const form = await office.open({ file: priced })
  await form.type('dj', '20000')
  await form.type('mj', '100')
  expect((await form.send())?.body).toEqual({ mj: '100', zj: '200', dj: '20000' })
  // The trailing point of a half-typed number is dropped when sent, and the unit price follows:
  // 300 × 10000 / 100 = 30000.
  await form.type('zj', '300.')
  expect((await form.send())?.body).toEqual({ mj: '100', zj: '300', dj: '30000' })
  await form.type('zj', '')
  await form.type('mj', '120')
  expect((await form.send())?.body).toEqual({ mj: '120', zj: 0, dj: 0 })
})

test('a form for a rental calculates no unit price', async () => {
  // The area names dj as its target, but no such field is in the form; it must stay '' rather than
  // become 3000 × 10000 / 120 = 250000.
  const mj = number('mj', '面积', { value: 0, field: 'zj', update_field: 'dj' })
  const form = await office.open({ file: fileOf(mj, number('zj', '租金', { value: 0 })) })
  expect((await form.send())?.body).toEqual({ mj: 0, zj: 0, dj: '' })
  await form.type('zj', '3000')
  await form.type('mj', '120')
  expect((await form.send())?.body).toEqual({ mj: '120', zj: '3000', dj: '' })
})

test('restoring the original phone number cancels the submission', async () => {
  const file = fileOf(text('phone', '手机', { only_self: true }))
  const form = await office.open({ file, defaultData: { phone: '13800000011' } })
  const input = form.field('phone').querySelector('input')!
  input.value = '13900000002'
  input.dispatchEvent(new Event('input', { bubbles: true }))
  // Not awaited yet, because the submission waits for the dialog that is answered below; awaiting
  // it here would block the test.
  const sending = form.send()
  await settle()
  overlays.modals[0]!.answer(false)
  expect(await sending).toBeUndefined()
  expect((await form.send())?.body).toEqual({ phone: '13800000011' })
})

test('a late validation response does not mark a text that has changed', async () => {
  const taken = { sql: { url: 'search/user', query: { nickname: '[nickname]' }, message: '该昵称已被使用' } }
  const form = await office.open({ file: fileOf(text('nickname', '昵称', { rules: [taken] })) })
  // Keeps the fetch in place before the stub replaces it, or the stub would call itself without
  // end.
  const { fetch } = globalThis
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    // The name changes while the check for 林晓 is on its way, so the answer that it is taken says
    // nothing about 小林 and must not mark it.
    if (url.includes('search/user')) form.form.updateBrotherValue('nickname', '小林')
    return fetch(url, init)
  })
  answers['search/user'] = [{ id: 1 }]
  form.form.updateBrotherValue('nickname', '林晓')
  await form.send()
  expect([form.field('nickname').classList.contains('error'), office.messages()]).toEqual([false, [undefined]])
})
