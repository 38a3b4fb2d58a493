/*
 * Drives the fields that the user types into, and checks how a text is cleaned, limited, validated
 * and posted. Most tests build a small form from the field functions, enter text by keys, paste or
 * an input method, and compare the posted body, which shows the value after all corrections. How
 * the text is entered matters: filling replaces the whole value, typing adds at the cursor, and
 * composing leaves a word that the input method may not have finished. Several tests submit while
 * a field still has the focus, so the form has to take over pending text before it validates and
 * posts.
 */
import {
  agreement,
  captcha,
  hidden,
  number,
  password,
  phone,
  telcode,
  text,
  textarea,
  textbank,
  ueditor,
} from '../../../src/forms/shared/fields'
import { closeChoice } from '../../support/choices'
import { answerWith, CREATE, fileOf, inputs, openForm, press, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { compose, fromContacts, paste } from '../../support/typing'

for (const { by, mouse } of inputs)
  test(`typed fields are refused, corrected, sent and edited again (by ${by})`, async ({ app }) => {
    const file = fileOf(
      text('email', '邮箱', { required: true, rules: ['isEmail'] }),
      password('password', '密码', { required: true }),
      password('again', '确认密码', { field: 'password' }),
      phone('phone', '手机'),
      number('mj', '面积', { required: true }),
      textarea('content', '描述', { min: 4, max: 20 }),
    )
    let form = await openForm(app, { file }, { mouse, settings: { 'distribution.phone_number_style': '' } })
    // A submission complains about the first field that fails, in the order of the form, so each
    // step mends one field and uncovers the next. The phone is optional and has no step. "again"
    // is compared with the field that its option names, the password.
    const steps = [
      ['邮箱不能为空！', '邮箱', 'lin'],
      ['请输入正确的邮箱格式', '邮箱', 'lin@mail.com'],
      ['密码不能为空！', '密码', 'abc123'],
      ['两次输入的密码不一致', '确认密码', 'abc123'],
      ['面积不能为空！', '面积', '89.567'],
      ['最少需要输入4个字', '描述', '南北通透，满五唯一'],
    ] as const
    for (const [complaint, label, mended] of steps) {
      await form.submit()
      await app.sees(complaint)
      expect(await form.field(label).getAttribute('aria-invalid')).toBe('true')
      // A wrong format is reported in a dialog, which has to be closed before the field can be
      // reached. The other complaints need no answer.
      if (complaint.includes('格式')) await app.answer('确定')
      await form.field(label).fill(mended)
    }
    // The counter includes punctuation: 4 characters, a comma and 4 more make 9.
    await app.sees('9/20')
    // Submit while the last field has the focus: its text is sent, too.
    await form.submit()
    // The area is cut after two decimals, not rounded: 89.567 becomes 89.56.
    const sent = await form.posted(CREATE)
    expect(sent).toEqual({
      email: 'lin@mail.com',
      password: 'abc123',
      again: 'abc123',
      phone: '',
      mj: '89.56',
      content: '南北通透，满五唯一',
    })

    form = await openForm(app, { file, record: { id: 4, ...sent } }, { mouse })
    await app.tap('显示密码')
    expect(await form.field('密码').getAttribute('type')).toBe('text')
    await form.fill('手机', '1380')
    await app.sees('请输入正确的手机号码')
    await app.answer('确定')
    // The country code and the spaces are removed: "+86 138 0000 0009" becomes 13800000009.
    await form.fill('手机', fromContacts('+86 138 0000 0009'))
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ ...sent, id: 4, phone: '13800000009' })
  })

test('a pasted text is cleaned, then cut, and posted with the word that the keyboard is composing', async ({ app }) => {
  const file = fileOf(
    text('phone', '手机', { rules: ['isTel'] }),
    text('account', '账号', { autocomplete: 'username' }),
    text('email', '邮箱', { rules: ['isEmail'] }),
    text('id', '身份证', { rules: ['isIdcard'] }),
    telcode('vercode', '短信', { max: 6 }),
    text('voucher', '红包码', { content: 'code', max: 10 }),
    captcha('captcha', '验证码'),
    text('url', '链接', { rules: ['isUrl'] }),
    textarea('vr', 'VR', { rules: ['isUrl'] }),
    textarea('iframe', '视频', { rules: ['isIframe'] }),
    number('mj', '面积'),
    password('password', '密码'),
    textbank('bank', '银行卡', { dynamic_key: [text('no', '卡号', { content: 'card' })] }),
    text('name', '姓名', { max: 5 }),
    ueditor('content', '描述'),
    textarea('note', '备注', { max: 6 }),
  )
  const form = await openForm(app, { file })
  const IFRAME = '<iframe src="https://v.cn/1"></iframe>'
  // Each field cleans in its own way. The phone drops 0086, spaces and the hyphen and turns
  // full-width digits into plain ones. The code and the voucher lose the words before the digits.
  // The link loses the space and the invisible character at its ends but keeps "？" and "㎡", which
  // may belong to the address. The password keeps its space.
  const pasted = {
    手机: fromContacts('0086 １３８ 0000-0001'),
    账号: ' lin＠mail.com ',
    邮箱: ' lin＠mail.com ',
    身份证: '330102 19900131 001X',
    短信: '验证码：123456',
    红包码: '红包码：12345 67890',
    验证码: '２４ 68',
    链接: ' https://a.cn/？b=㎡\u200B',
    VR: ' https://a.cn/ vr',
    视频: IFRAME,
    面积: '\u200B８９.5㎡',
    密码: 'demo 1234',
    卡号: '6200 0000 0000 0005',
  }
  for (const [label, copied] of Object.entries(pasted)) {
    // A paste goes to the field with the focus, so each field is clicked first.
    await form.field(label).click()
    await paste(app, copied)
  }
  await form.field('姓名').click()
  // Six characters are composed for a limit of five, so the last one is cut off.
  await compose(app, '欧阳娜娜小姐')
  await app.screen.getByRole('textbox', { name: '描述' }).click()
  await compose(app, '南北通透')
  await form.field('备注').click()
  await paste(app, '周六 ')
  // The limit counts the pasted text, too: "周六 " takes 3 of the 6 places, so 3 of the 4 composed
  // characters fit. The form is submitted right after this, with the word still in the keyboard.
  await compose(app, '可以看房')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({
    phone: '13800000001',
    account: 'lin@mail.com',
    email: 'lin@mail.com',
    id: '33010219900131001X',
    vercode: '123456',
    voucher: '1234567890',
    captcha: '2468',
    captcha_key: expect.any(String),
    url: 'https://a.cn/？b=㎡',
    vr: 'https://a.cn/vr',
    iframe: IFRAME,
    mj: '89.5',
    password: 'demo 1234',
    bank: '{"no":"6200000000000005"}',
    name: '欧阳娜娜小',
    content: '<p>南北通透</p>',
    note: '周六 可以看',
  })
})

test('the cursor stays where the user types, also if the typed character is not accepted', async ({ app }) => {
  const file = fileOf(
    text('account', '账号', { autocomplete: 'username' }),
    text('email', '邮箱', { rules: ['isEmail'] }),
    text('phone', '手机', { rules: ['isTel'] }),
    telcode('vercode', '短信', { max: 6 }),
  )
  const form = await openForm(app, { file })
  async function typeInside(label: string, before: string, after: string, typed: string) {
    await form.field(label).fill(before + after)
    // The cursor is put between the two parts. If a correction moved it to the end, the next
    // accepted character would land there and the posted value would differ.
    await form.field(label).evaluate((input: HTMLInputElement, at) => input.setSelectionRange(at, at), before.length)
    await app.page.keyboard.type(typed)
  }
  await typeInside('账号', 'lin', '@mail.com', ' x')
  await typeInside('邮箱', 'lin', '@mail.com', ' x')
  // The space is refused and the 0 goes in after 138, which completes the eleven digits: 138 + 0 +
  // 0000001.
  await typeInside('手机', '138', '0000001', ' 0')
  // The point is no digit and the 9 would be a seventh one, so both are refused and the cursor
  // stays behind "12". Backspace then deletes the 2, and the 0 takes its place: 123456 becomes
  // 103456.
  await typeInside('短信', '12', '3456', '.9')
  await app.page.keyboard.press('Backspace')
  await app.page.keyboard.type('0')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({
    account: 'linx@mail.com',
    email: 'linx@mail.com',
    phone: '13800000001',
    vercode: '103456',
  })
})

test('an account loses its country code only if it is a phone number, also when it is sent at once', async ({
  app,
}) => {
  const form = await openForm(app, { file: fileOf(text('account', '账号', { autocomplete: 'username' })) })
  // After thirteen characters this looks like a phone number with its country code. Removing the
  // 86 at that moment would spoil the address, so the decision has to wait until the text is
  // complete.
  await form.field('账号').pressSequentially('8613800000001@139.com')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ account: '8613800000001@139.com' })
  await form.field('账号').fill('')
  await form.field('账号').pressSequentially('8613800000001')
  await form.submit()
  expect(await form.posted(CREATE, 2)).toEqual({ account: '13800000001' })
})

test('a pasted SMS code replaces the digits that the user has typed', async ({ app }) => {
  const form = await openForm(app, { file: fileOf(telcode('vercode', '短信', { max: 6 })) })
  // All nine pairs must end in the same code. The field may be empty, partly filled or full, and
  // the messages contain other digits that must be passed over: the end of a phone number, 0001,
  // and the 5 minutes.
  for (const typed of ['', '12', '123456'])
    for (const pasted of ['654321', '您尾号0001的手机正在登录，验证码654321', '654321是您的验证码，5分钟内有效']) {
      await form.field('短信').fill(typed)
      await paste(app, pasted)
      // The second argument names the pair in the report of a failure.
      expect(await form.field('短信').inputValue(), typed + pasted).toBe('654321')
    }
})

test('a pasted text replaces the selected one', async ({ app }) => {
  const file = fileOf(number('zj', '总价'), number('mj', '面积'), telcode('vercode', '短信', { max: 6 }))
  const form = await openForm(app, { file, defaultData: { zj: 404, mj: 152.5, vercode: '123456' } })
  // The units are dropped from the numbers. The message holds two numbers of six digits, and the
  // one after "验证码" counts, not the hotline.
  const pasted = {
    总价: '98万元',
    面积: '150平方米',
    短信: '验证码654321，客服热线400123',
  }
  for (const [label, copied] of Object.entries(pasted)) {
    await form.field(label).selectText()
    await paste(app, copied)
  }
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ zj: '98', mj: '150', vercode: '654321' })
})

test('a submission waits for the question about another phone number', async ({ app }) => {
  const file = fileOf(
    text('phone', '手机', { only_self: true, rules: ['isTel'] }),
    text('vercode', '验证码', { required: true }),
  )
  const form = await openForm(app, { file, defaultData: { phone: '13800000001' } }, { as: 'member' })
  // The number is that of the account, so no code is needed and its field is absent.
  expect(await form.field('验证码').count()).toBe(0)

  await form.field('手机').fill('13900000002')
  await form.submit()
  await app.sees('填写号码与当前账号不一致，是否确定使用该号码？')
  await app.answer('确定')
  // Confirming the other number brings in the required field for the code. The waiting submission
  // then fails on it, so nothing is posted.
  await app.sees('验证码不能为空！')
  expect(await app.requests(CREATE)).toEqual([])

  await form.field('手机').focus()
  await form.submit()
  await app.answer('取消')
  // Refusing puts the account's own number back and also ends the submission. The next one passes
  // without a question, and the code is posted empty, as it isn't required any more.
  await expect.poll(() => form.field('手机').inputValue()).toBe('13800000001')
  expect(await app.requests(CREATE)).toEqual([])
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ phone: '13800000001', vercode: '' })
})

for (const { by, mouse } of inputs)
  test(`a masked phone takes seven digits (by ${by})`, async ({ app }) => {
    const file = fileOf(phone('phone', '手机', { required: true }), hidden('distribution_id', '楼盘', { value: 3 }))
    const form = await openForm(
      app,
      { file },
      { settings: { 'distribution.phone_number_style': 'qiansanhousi' }, mouse },
    )
    await app.sees('请输入前三后四手机号')
    await press(form.field('手机'))
    // The leading 1 is given by the field and the x is refused, so 1 and 38000 make six of the
    // seven digits. An incomplete number counts as empty.
    await app.page.keyboard.type('38x000')
    await form.submit()
    await app.sees('手机不能为空！')
    // A press on the label has to bring the focus back to the digits. The 1 then completes 138 and
    // 0001, and the 2 is one too many and is dropped.
    await press(app.screen.getByText('手机', { exact: true }))
    await app.page.keyboard.type('12')
    await form.submit()
    expect(await form.posted(CREATE)).toHaveProperty('phone', '138****0001')

    // Paste complete numbers, as copied from the contacts. The foreign one is ignored.
    await press(form.field('手机'))
    // From a complete number the first three and the last four digits are kept: 139 and 1234. The
    // foreign number brings up the complaint but leaves these digits, so the form can be
    // submitted.
    await app.page.keyboard.insertText('+86 139-0000-1234')
    await app.page.keyboard.insertText('+1 650-555-0100')
    await app.sees('请输入正确的手机号码')
    await form.submit()
    expect(await form.posted(CREATE, 2)).toHaveProperty('phone', '139****1234')
  })

test('a masked phone number is kept after a refusal, and posted again', async ({ app }) => {
  const file = fileOf(phone('phone', '手机', { required: true }), hidden('distribution_id', '楼盘', { value: 3 }))
  const settings = { 'distribution.phone_number_style': 'qiansanhousi' }
  const form = await openForm(app, { file, popup: '报备客户' }, { settings })
  await form.fill('手机', '380001')
  await form.submitInVain(CREATE)
  await app.tap('打开')
  // The field shows the seven digits with the leading 1, not the masked text that was posted. The
  // second post must build the same masked number from them again.
  await expect.poll(() => form.field('手机').inputValue()).toBe('1380001')
  await form.submit()
  expect(await form.posted(CREATE, 2)).toHaveProperty('phone', '138****0001')
})

test('total, area and unit price complete each other, and a floor may be negative', async ({ app }) => {
  // In each price field, "field" names the other factor and "update_field" the result to work out.
  // A total and an area give the unit price; a unit price and an area give the total.
  const form = await openForm(app, {
    file: fileOf(
      number('zj', '总价', { field: 'mj', update_field: 'dj' }),
      number('mj', '面积', { field: 'zj', update_field: 'dj' }),
      number('dj', '单价', { field: 'mj', update_field: 'zj' }),
      number('szlc', '楼层'),
      number('fee', '转让费', { required: true, decimal: 0 }),
    ),
  })
  // The total refuses the minus and the letter, so "-1a50" becomes 150, while the floor keeps its
  // minus. The fee allows no decimals, so "0." ends as "0", which still counts as filled in.
  for (const [label, keys] of Object.entries({ 总价: '-1a50', 面积: '89.5', 楼层: '-1', 转让费: '0.' })) {
    await form.field(label).tap()
    await app.page.keyboard.type(keys)
  }
  // The total counts in units of 10,000: 150 × 10,000 / 89.5 = 16,759.8, rounded to 16760.
  expect(await form.field('单价').inputValue()).toBe('16760')
  // Focusing a price field without an edit does not change the other prices.
  await form.field('总价').fill('134.25')
  await form.field('单价').tap()
  await form.field('楼层').tap()
  expect(await form.field('总价').inputValue()).toBe('134.25')
  await form.field('单价').fill('15010')
  await form.submit()
  // The new unit price works back to the total: 15010 × 89.5 / 10,000 = 134.34, rounded to two
  // decimals.
  expect(await form.posted(CREATE)).toEqual({ zj: '134.34', mj: '89.5', dj: '15010', szlc: '-1', fee: '0' })
})

for (const { by, mouse } of inputs)
  test(`a long text comes from a preset or a template, and can become a template (by ${by})`, async ({ app }) => {
    const LIST = 'admin/house-template/list'
    const buttons = [
      { title: '选用模板', type: 'user', key: 'yzxt' },
      { title: '存为模板', type: 'save', key: 'yzxt' },
    ] as const
    const file = fileOf(
      textarea('yzxt', '卖点', { required: true, button: '推荐语', options: ['急售', '好房'], buttons: [...buttons] }),
    )
    let form = await openForm(app, { file }, { as: 'agent', mouse })
    await form.submit()
    await app.sees('卖点不能为空！')
    await form.press('存为模板')
    await app.sees('请先添加内容')

    await form.press('推荐语')
    await app.still()
    await form.press('好房')
    await form.press('确定')
    await expect.poll(() => form.field('卖点').inputValue()).toBe('好房')
    await form.press('存为模板')
    await app.answer('确定')
    await app.sees('保存成功！')
    // The template gets its title from the label of the field, "卖点" + "模板", and its type from the
    // key of the button.
    expect(await form.posted('admin/house-template/create')).toEqual({
      title: '卖点模板',
      template_type: 'yzxt',
      content: '好房',
    })

    // The answer serves one request, so the later openings of the list get the fault and then the
    // empty list. The question comes because the field already holds "好房", which the template
    // would replace.
    await answerWith(app, LIST, [{ title: '常用', content: '南北通透' }], { times: 1 })
    await form.press('选用模板')
    await form.press('使用模板')
    await app.sees('已填写的内容将被模板替换，确定使用吗？')
    await app.answer('确定')
    await form.submit()
    expect(await form.posted(CREATE)).toEqual({ yzxt: '南北通透' })
    expect((await app.requests(LIST)).at(-1)?.query).toEqual({ template_type: 'yzxt', checked: '1' })

    form = await openForm(app, { file, record: { id: 4, yzxt: '南北通透' } }, { as: 'agent', mouse })
    await app.fault({ path: LIST, message: '稍后再试', times: 1 })
    await form.press('选用模板')
    await app.sees('稍后再试')
    // When the templates can't be loaded, the reason is shown and no empty dialog opens.
    expect(await app.screen.getByRole('dialog').count()).toBe(0)
    await form.press('推荐语')
    await closeChoice(app)
    await form.submit()
    // The record's text is not among the presets, so the picker starts at the first one, and that
    // is what the field holds afterwards.
    expect(await form.posted(UPDATE)).toEqual({ id: 4, yzxt: '急售' })

    await answerWith(app, LIST, [])
    // With no template to use, the dialog offers to add one and leads to the page of templates.
    await form.press('选用模板')
    await form.press('立即添加')
    await app.at('mainTemplateList')
  })

test('a character that a number refuses does not come back', async ({ app }) => {
  const form = await openForm(app, { file: fileOf(number('mj', '面积', { required: true })) })
  await form.submit()
  await app.sees('面积不能为空！')
  await form.field('面积').pressSequentially('89.567')
  // The refused 7 could come back when the field loses the focus and its value is taken over
  // again. The complaint from the first submission must be gone by then, too.
  await form.field('面积').blur()
  await expect.poll(() => form.field('面积').getAttribute('aria-invalid')).toBe('false')
  expect(await form.field('面积').inputValue()).toBe('89.56')
})

test('zeros before a corrected number are removed', async ({ app }) => {
  const file = fileOf(number('mj', '面积'), number('fee', '转让费', { required: true }), number('szlc', '楼层'))
  const form = await openForm(app, { file, defaultData: { mj: '89.56', szlc: '-3' } })
  await form.field('面积').press('Home')
  // Deleting the two digits before the point leaves ".56", and 98 is typed in front of it. A zero
  // filled in meanwhile must not remain, so the result is 98.56. In "00.5" one zero stays before
  // the point, and "-05" keeps its sign.
  await form.field('面积').press('Delete')
  await form.field('面积').press('Delete')
  await form.field('面积').pressSequentially('98')
  await form.fill('转让费', '00.5')
  await form.fill('楼层', '-05')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ mj: '98.56', fee: '0.5', szlc: '-5' })
})

test('a field for long texts grows and shrinks with its text, up to a limit', async ({ app }) => {
  const file = fileOf(textarea('content', '描述', { button: '推荐语', options: ['交通\n学校\n商场\n公园\n医院'] }))
  const form = await openForm(app, { file })
  const height = () => form.field('描述').evaluate((field) => Math.round(field.getBoundingClientRect().height))
  // The text that doesn't fit into the visible part. A difference below 2 pixels leaves room for
  // rounding.
  const hiddenPart = () => form.field('描述').evaluate((field) => field.scrollHeight - field.clientHeight)
  expect(await height()).toBe(76)

  await form.press('推荐语')
  await app.still()
  // Confirming without a choice takes the first preset, whose five lines need more than the height
  // of an empty field.
  await form.press('确定')
  await expect.poll(height).toBeGreaterThan(100)
  expect(await hiddenPart()).toBeLessThan(2)

  await form.field('描述').fill('')
  expect(await height()).toBe(76)
  // An input method for Chinese only changes the value when the user has chosen the characters.
  const composed = { text: '南北通透'.repeat(25), selectionStart: 0, selectionEnd: 0 }
  // This leaves 100 characters in composition, so the height has to follow the shown text and
  // can't wait for a change of the value.
  await app.devTools.send('Input.imeSetComposition', composed)
  await expect.poll(height).toBeGreaterThan(100)
  expect(await hiddenPart()).toBeLessThan(2)

  await form.field('描述').fill('南北通透'.repeat(100))
  // 400 characters would need more room, but the field stops growing at 220 pixels.
  expect(await height()).toBe(220)
})

test('text in a focused field is not validated while another page is open, and is sent afterwards', async ({ app }) => {
  const options = [{ key: 'page.user', title: '用户协议' }]
  const file = fileOf(
    text('phone', '手机', { rules: ['isTel'] }),
    textarea('content', '留言'),
    agreement('agreement', '协议', { value: true, options }),
  )
  const form = await openForm(app, { file })
  async function interrupted(label: string, typed: string) {
    await form.field(label).fill(typed)
    await form.press('《用户协议》')
    await app.at('commonAgreementAgreement')
    // Leaving the page takes the focus from the field, which would normally start the validation.
    // Wait until that has happened, because a look at the complaints before it would prove
    // nothing.
    await app.page.waitForFunction(() => !document.activeElement?.matches('input, textarea'))
    await app.still()
    expect(await app.text('请输入正确的手机号码').count()).toBe(0)
    await app.page.goBack()
  }
  await interrupted('手机', '138')
  // "138" is no valid phone number, so it has to be completed before the final submission. The
  // message needs no mending: it was typed before the page changed and must be posted as it was.
  await form.fill('手机', '13800000009')
  await interrupted('留言', '周末有空')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ phone: '13800000009', content: '周末有空', agreement: true })
})

test('a popup form does not discard a word that the keyboard is still composing without a question', async ({
  app,
}) => {
  const form = await openForm(app, { file: fileOf(text('name', '姓名')), popup: '预约看房' })
  await form.field('姓名').click()
  await compose(app, '欧阳')
  // The word is on the screen but may not have reached the form's value yet. Closing must count it
  // as unsent content and ask. After "取消" the word is still there and can be posted.
  await app.tap('关闭')
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await app.answer('取消')
  await form.submit()
  expect(await form.posted(CREATE)).toEqual({ name: '欧阳' })
})
