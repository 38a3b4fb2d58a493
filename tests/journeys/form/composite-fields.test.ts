/*
 * Drives form fields that combine several inputs or limits, and checks the exact body that they
 * post. Every test opens a scene with openForm, works on the page by its visible names, submits,
 * and reads the request back with posted. The tests run once for each entry of inputs, whose mouse
 * flag is passed on to openForm. Each of them also opens a form with a stored record, because an
 * edit can start with or post other values than a new form.
 */
import { point, simple, star, text, textbank } from '../../../src/forms/shared/fields'
import type { App } from '../../support/app'
import { CREATE, fileOf, inputs, openForm, press, UPDATE } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'

const pointBox = (app: App) => app.screen.getByRole('spinbutton')

for (const { by, mouse } of inputs)
  test(`stars post every aspect and their mean (by ${by})`, async ({ app }) => {
    const options = ['房源真实', '服务态度', '专业知识'].map((label, at) => ({ label, value: `score${at + 1}` }))
    // Untouched aspects count as five stars, so the first post holds 5, 5, 5 and the mean '5.0' in
    // spite of `value: 1`.
    const file = fileOf(star('score', '评分', { required: true, value: 1, options }))
    let form = await openForm(app, { file }, { mouse })
    const rate = (name: string, stars: string) => press(app.screen.getByRole('radiogroup', { name }).getByLabel(stars))
    await form.submitInVain(CREATE)
    expect(await form.posted(CREATE)).toEqual({ score1: 5, score2: 5, score3: 5, score: '5.0' })
    await rate('服务态度', '3星')
    await app.sees('综合评价：4.3分')
    await form.submit()
    // The mean is posted as text with one decimal: (5 + 3 + 5) / 3 = 4.33 becomes '4.3'. The
    // second argument picks the second post to this URL, and also counts posts of forms opened
    // earlier in the test.
    expect(await form.posted(CREATE, 2)).toEqual({ score1: 5, score2: 3, score3: 5, score: '4.3' })

    // Editing a review starts with new ratings.
    form = await openForm(app, { file, record: { id: 1, score2: 3, score: '4.3' } }, { mouse })
    await rate('专业知识', '1星')
    await form.submit()
    // The stored score2 of 3 is not taken over, so (5 + 5 + 1) / 3 = 3.67 gives '3.7'.
    expect(await form.posted(UPDATE)).toEqual({ id: 1, score1: 5, score2: 5, score3: 1, score: '3.7' })
  })

for (const { by, mouse } of inputs)
  test(`each promotion tab has one plan, with exact prices (by ${by})`, async ({ app }) => {
    const plan = (id: number, title: string, discount: number) => ({ id, title, value: 7, price: '99.00', discount })
    // The group without plans gets no tab. A discount of 85 turns 99.00 into 84.15 and is labelled
    // 8.5折, while 100 means the full price and has no label.
    const sales = [
      { key: 'none_id', title: '推荐', data: [] },
      { key: 'refresh_goods_id', title: '刷新', data: [plan(1, '每日刷新', 85), plan(2, '每时刷新', 100)] },
      { key: 'top_goods_id', title: '置顶', data: [plan(3, '一周置顶', 100)] },
    ]
    const scene = { file: fileOf(simple('sales', '推广配置')), defaultOptions: { sales } }
    let form = await openForm(app, scene, { mouse })
    expect(await app.screen.getByRole('tab').allInnerTexts()).toEqual(['刷新', '置顶'])
    await app.sees('￥84.15元')
    expect(await app.text(/折$/).allInnerTexts()).toEqual(['8.5折'])
    // 每时刷新 replaces 每日刷新 because both are in one tab, so plan 2 is posted for that tab and plan 3
    // for the other.
    for (const name of ['每日刷新', '每时刷新', '置顶', '一周置顶', '推广配置']) await form.press(name)
    await app.misses('再次点击即可取消选中')
    await form.submitInVain(CREATE)
    expect(await form.posted(CREATE)).toMatchObject({ refresh_goods_id: 2, top_goods_id: 3 })
    // A second press on the chosen plan clears it, and its key is then posted as '' instead of
    // being left out.
    for (const name of ['推广配置', '一周置顶']) await form.press(name)
    await form.submit()
    expect(await form.posted(CREATE, 2)).toMatchObject({ refresh_goods_id: 2, top_goods_id: '' })

    // An edit does not order the listing's current promotion again.
    form = await openForm(app, { ...scene, record: { id: 1, refresh_goods_id: 2 } }, { mouse })
    for (const name of ['置顶', '一周置顶']) await form.press(name)
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 1, sales: '', top_goods_id: 3 })
  })

for (const { by, mouse } of inputs)
  test(`the points field stays within the limits of the site (by ${by})`, async ({ app }) => {
    const scene = (point_money: number) => ({
      file: fileOf(point('user_point', '积分抵扣', { value: 0 })),
      defaultData: { point_money },
      popup: '报名',
    })
    let form = await openForm(app, scene(19.9), { as: 'member', mouse })
    // The limit is half the price at 100 points per yuan: 19.9 × 100 / 2 = 995, which is below the
    // balance of 2000. A larger entry such as 5000 is cut to it.
    await app.sees('当前剩余总积分2000，本单最多可用995积分抵扣')
    await pointBox(app).fill('29')
    await app.sees('积分抵扣0.29元')
    await pointBox(app).fill('5000')
    await form.submit()
    expect(await form.posted(CREATE)).toEqual({ user_point: 995 })

    // Use a page, because a popup closes after a refusal.
    const edit = { ...scene(19.9), popup: undefined, record: { id: 1, user_point: 995 } }
    form = await openForm(app, edit, { as: 'member', mouse })
    // One press comes before a refused submission and one after it: 995 becomes 994, which must
    // survive the refusal for the next press to reach 993.
    await press(app.screen.locator('.van-stepper__minus'))
    await form.submitInVain(UPDATE)
    await press(app.screen.locator('.van-stepper__minus'))
    await form.submit()
    expect(await form.posted(UPDATE, 2)).toEqual({ id: 1, user_point: 993 })

    await openForm(app, scene(5), { as: 'member', mouse })
    await app.sees('订单金额必须大于10元')
    expect(await pointBox(app).isDisabled()).toBe(true)

    form = await openForm(app, scene(100), {
      as: 'member',
      settings: { 'points.user_point_deduct_switch': '0' },
      mouse,
    })
    // When the setting is '0', the field shows no box but still posts its 0.
    expect(await pointBox(app).count()).toBe(0)
    await form.submit()
    expect(await form.posted(CREATE, 2)).toEqual({ user_point: 0 })
  })

for (const { by, mouse } of inputs)
  test(`a bank account is sent whole or not at all (by ${by})`, async ({ app }) => {
    const dynamic_key = [text('bank', '开户行'), text('no', '卡号', { rules: ['isNumber'] })]
    const file = fileOf(textbank('value', '银行卡信息', { required: true, dynamic_key }))
    let form = await openForm(app, { file }, { mouse })
    await form.fill('开户行', '建行')
    await form.submit()
    await app.sees('银行卡信息不能为空！')
    await form.fill('卡号', '62x')
    await app.sees('请输入正确的数字')
    await app.answer('确定')
    await form.field('卡号').fill('6217')
    await form.submit()
    const value = '{"bank":"建行","no":"6217"}'
    expect(await form.posted(CREATE)).toEqual({ value })

    // The stored JSON string is split into its two texts again, so changing the bank must leave
    // the number in place.
    form = await openForm(app, { file, record: { id: 1, value } }, { mouse })
    await form.fill('开户行', '工行')
    await form.submit()
    expect(await form.posted(UPDATE)).toEqual({ id: 1, value: '{"bank":"工行","no":"6217"}' })
  })
