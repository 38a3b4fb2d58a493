/*
 * Runs the forms that the app ships against the portal and checks what arrives there. The
 * publishing tests fill a form from shared default values, submit it, and read the stored row back
 * from the broker's list. That row then becomes the record of an edit, which shows that nothing
 * else was changed on the way. The remaining tests compare the posted body, where a form renames,
 * adds or leaves out values.
 */
import { cases } from '../../../portal/city/cases'
import { formFileMap, type FormName } from '../../../src/forms'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { openForm } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'

type Row = { id: number } & Record<string, unknown>

/** Resolves to the first row of a list in the portal, for the given account. */
async function newest(app: App, account: string, path: string) {
  // Callers read the list right after a submission, so they rely on the latest row coming first.
  // An empty list gives undefined in spite of the "!", and the caller's comparison fails.
  return (await app.read<Row[]>(path, account))[0]!
}

for (const { who, as } of [
  { who: 'a visitor', as: undefined },
  { who: 'a member with another number', as: 'member' },
])
  test(`${who} books a viewing, and the broker finds it`, async ({ app }) => {
    const field = (label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })
    await app.open('/sale/detail?id=1', { as })
    await app.screen.getByRole('button', { name: '预约看房' }).first().click()
    await field('姓名').fill('张三')
    await field('手机').fill('13700000001')
    await field('手机').blur()
    // A member is asked to confirm a number that differs from the one of the account. The question
    // comes when the field loses the focus and must be answered before the code is requested. A
    // visitor has no number to compare, so no question comes.
    if (as) await app.answer('确定')
    await app.tap('获取验证码')
    await app.sees('验证码已发送')
    await field('验证码').fill('123456')
    await app.tap('立即预约')
    await app.sees('提交成功')
    expect(await newest(app, 'agent', 'admin/sale/appointment/list')).toMatchObject({
      name: '张三',
      phone: '13700000001',
      object: { id: 1 },
    })
  })

/** Values for all publishing forms. Each form uses those of its own fields. */
const typed = {
  community_title: '滨江花园',
  community_id: 1,
  title: '江景好房',
  content: '<p>欢迎看房</p>',
  xingming: '林晓',
  phone: '13800000011',
  zj: 134.25,
  mj: 89.5,
  zlc: 18,
  face_width: 6,
  floor_height: 4,
  depth: 9,
  circulation_year: 30,
  qzq: 12,
  mzq: 1,
  transfer_fee: 5,
  residue_rent_time: 9,
  structure: '1,2',
  feature: '1,2',
  region: '101',
}

/**
 * The pattern covers the whole name: "sale" and "rent_shop" pass, "view_groupbuy_pay" does not. A
 * new form whose name fits is tested without further changes, but needs values for its required
 * fields above.
 */
const publishing = (Object.keys(formFileMap) as FormName[]).filter((name) =>
  /^(sale|rent|transfer)(_(shop|office|store|plant|land|park))?$/.test(name),
)

for (const formName of publishing)
  test(`${formName} is published, and an edit changes only what was edited`, async ({ app }) => {
    // Transfers are stored among the rents, so they share the path of the rent forms.
    const path = formName.startsWith('sale') ? 'admin/sale' : 'admin/rent'
    // For other forms the condition is false, and spreading false adds nothing.
    const defaultData = { ...typed, ...(formName.endsWith('_store') && { shop_type: '1,2' }) }
    let form = await openForm(app, { formName, defaultData }, { as: 'agent' })
    await form.submit()
    await app.sees('提交成功')
    const record = await newest(app, 'agent', `${path}/list`)
    // The portal returns the features "1,2" as a list and adds the title of region 101.
    expect(record).toMatchObject({ title: '江景好房', zj: 134.25, feature: ['1', '2'], region_title: '滨江区' })

    form = await openForm(app, { formName, record }, { as: 'agent' })
    await form.fill('联系人', '林经理')
    await form.submit()
    await app.sees('提交成功')
    // An edit renews date_valid, so it can't be compared. All other values must come back as they
    // were, except the contact's name.
    const { date_valid: _renewed, ...kept } = record
    expect(await newest(app, 'agent', `${path}/list`)).toMatchObject({ ...kept, xingming: '林经理' })
  })

test('a transfer needs a fee, but accepts a typed 0', async ({ app }) => {
  const defaultData = { ...typed, transfer_fee: '' }
  const form = await openForm(app, { formName: 'transfer_park', defaultData }, { as: 'agent' })
  await form.submit()
  await app.sees('转让费不能为空！')
  await form.fill('转让费', '0')
  await form.submit()
  await app.sees('提交成功')
  // The default values contain qzq: 12, but it must not be posted here. The fee below is stored as
  // the number 0, so a typed "0" counts as filled in.
  expect(await form.posted('admin/rent/create')).not.toHaveProperty('qzq')
  expect(await newest(app, 'agent', 'admin/rent/list')).toMatchObject({
    flow_type: 'flow_type_zhuanrang',
    transfer_fee: 0,
  })
})

test('a paid group buy orders one unit with the points spent, and sends no amount', async ({ app }) => {
  const good_id = cases.groupbuy.paid
  // The 100 points are a default value. The 300 typed below are posted as user_point, and
  // point_money itself stays out of the order.
  const defaultData = { name: '林晓', phone: '13800000001', good_id, point_money: 100 }
  const form = await openForm(app, { formName: 'view_groupbuy_pay', defaultData, popup: '团购报名' }, { as: 'member' })
  await app.screen.getByRole('spinbutton').fill('300')
  await form.submit()
  const sent = await form.posted('order/create')
  expect(sent).toMatchObject({ good_type: 'groupbuy', good_id, good_num: 1, user_point: 300 })
  expect(sent).not.toHaveProperty('point_money')
  await expect.poll(form.events).toContain('send')
})

test('a valuation posts the titles of its choices, and "不限" for those left alone', async ({ app }) => {
  const defaultData = { community_title: '滨江花园', id: 1, mj: 89.5 }
  const form = await openForm(app, { formName: 'view_price_assess', defaultData }, { as: 'member' })
  await choose(app, '室', '3室')
  await form.submit()
  // Choices are posted by title, "3室", not by key. The three that nobody touched are posted as
  // "不限".
  expect(await form.posted('community/assess')).toMatchObject({ shi: '3室', ting: '不限', wei: '不限', cx: '不限' })
  await app.sees('提交成功')
})

test('adding a new user to a channel does not post the fields for an existing one', async ({ app }) => {
  const form = await openForm(app, { formName: 'chanteam' }, { as: 'agent' })
  await form.submit()
  await app.sees('团队成员不能为空！')
  await choose(app, '添加方式', '添加新用户并绑定')
  const newcomer = { nickname: '新同事', phone: '13700000009', password: 'abc12345' }
  await form.fill('昵称', newcomer.nickname)
  await form.fill('手机号码', newcomer.phone)
  await form.fill('设置密码', newcomer.password)
  await form.fill('确认密码', newcomer.password)
  await form.submit()
  await app.sees('提交成功')
  // The comparison is exact, so a leftover field for an existing member would fail it. The first
  // submission was refused for lack of such a member, which shows that the form starts in the
  // other mode.
  expect(await form.posted('admin/distribution/channel-member/create')).toEqual({
    ...newcomer,
    password_confirmation: newcomer.password,
    type: 2,
    account_type: 'member',
    role_id: '2',
  })
})
