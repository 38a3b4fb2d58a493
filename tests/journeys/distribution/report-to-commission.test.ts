/*
 * Follows the work of a sales channel from the reported client to the paid commission, switching
 * between the seller, the manager on site and the company. The long first test is one chain in
 * which each role acts on the record the previous one left, so its steps cannot be reordered. The
 * others cover refusals, a missing position, certification and switched-off distribution. Phone
 * functions such as the position are given their answer before the tap that asks for it.
 */
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { chooseFiles, picture } from '../../support/media'
import {
  button,
  field,
  fill,
  lastQuery,
  phoneAnswers,
  posted,
  setInBackground,
  submitButton,
} from '../../support/steps'
import { buttonOf, card, enter, shows, tapTwice } from './steps'

const CLIENT = '欧阳明'
const AT = 'admin/distribution'

/**
 * Returns a polling expectation, so the caller must add a matcher and await it. Runs of white
 * space become one space, which lets figures from several lines of the page be compared as one
 * text.
 */
const totals = (app: App) =>
  expect.poll(async () => (await app.screen.getByLabel('佣金概况').innerText()).replace(/\s+/g, ' '))

async function addPicture(app: App) {
  await chooseFiles(app, button(app, '相册/拍照').first(), await picture(app))
}

test('a client goes from the report to the paid commission, and the sums agree', async ({ app }) => {
  await enter(app, 'agent', '渠道分销')
  await buttonOf(card(app, '1.5%'), '报备客户').click()
  await fill(app, { 姓名: CLIENT, 手机: '13712345678', 备注: '周六带父母来看' })
  await choose(app, '意向价格', '200-300万')
  await choose(app, '到访时间')
  await app.tap('立即报备')
  expect(await posted(app, `${AT}/client/create`)).toMatchObject({ name: CLIENT, distribution_id: 2 })

  await enter(app, 'resident', '报备更新')
  for (const text of ['200-300万', '周六带父母来看']) await shows(card(app, CLIENT), text)
  await buttonOf(card(app, CLIENT), '确认').click()
  await app.tap('通过报备申请')
  await shows(card(app, CLIENT), '待带看')
  // Approving sends the id and nothing else. The same 14 returns when the viewing is reported, so
  // both steps concern the client created above.
  expect(await posted(app, `${AT}/client/check`)).toEqual({ id: 14 })

  await enter(app, 'agent', '我的客户')
  // The button below asks the phone for its position, so the answer has to be ready first.
  await phoneAnswers(app, 'location', 'current', { longitude: 119.65, latitude: 29.08 })
  await buttonOf(card(app, CLIENT), '添加带看').click()
  await fill(app, { 带看备注: '看中了南向三房' })
  await addPicture(app)
  await app.tap('提交表单')
  // The position is sent as one text, with the longitude before the latitude.
  expect(await posted(app, `${AT}/client/look`)).toMatchObject({ id: 14, look_position: '119.65,29.08' })
  await app.at('mainClientList')
  await buttonOf(card(app, '看中了南向三房'), '查看图片').waitFor()

  await enter(app, 'resident', '报备更新')
  await buttonOf(card(app, CLIENT), '带看审核').click()
  await app.tap('通过带看申请')
  await buttonOf(card(app, CLIENT), '成交').click()
  await fill(app, { 成交房号: '9#-2-1201', 成交价格: '200' })
  await choose(app, '成交时间')
  await addPicture(app)
  await app.tap('提交表单')
  await app.at('mainClientUpdateClient')
  await shows(card(app, CLIENT), '已成交')

  await enter(app, 'company', '成交管理')
  for (const text of ['200万元', '1套']) await shows(card(app, '9#-2-1201'), text)
  await buttonOf(card(app, '9#-2-1201'), '查看图片').waitFor()
  await tapTwice(buttonOf(card(app, '9#-2-1201'), '结算'))
  // The price of 200 stands for 200万, or 2,000,000 yuan. The project pays 1.5%, and 2,000,000 ×
  // 0.015 = 30000.
  await app.sees('确定结算林晓的30000佣金吗？')
  await tapTwice(app.page.getByRole('dialog').getByRole('button', { name: '确定' }))
  await app.sees('结算成功')
  await shows(card(app, '9#-2-1201'), '30000元')
  // This waits until the button is gone, whereas a plain count would look once and might be too
  // early.
  await expect(buttonOf(card(app, '9#-2-1201'), '结算')).toHaveCount(0)
  // The button and the dialog were both tapped twice, yet one settlement may reach the portal.
  expect(await app.requests(`${AT}/commission/log/check`)).toHaveLength(1)

  await enter(app, 'agent', '我的佣金')
  // The new 30000 is included in the 38000, so 8000 was there before.
  await totals(app).toContain('38000 提现 报备：11 带看：6 成交：5')
  await app.tap('提现')
  await buttonOf(card(app, '30000元'), '提现').click()
  // The form proposes the whole commission, and the user may lower it.
  expect(await field(app, '提现金额').inputValue()).toBe('30000')
  await fill(app, { 提现金额: '12000' })
  // Withdraw less than half, so that the portal would accept a duplicate.
  await tapTwice(submitButton(app))
  await app.sees('提交成功')
  // The form can still be on screen after the success notice. Further taps in that moment must not
  // send it again.
  await tapTwice(submitButton(app))
  await app.at('mainCommissionWithdrawal')
  // Of this commission 30000 - 12000 = 18000 is left, and of the total below 38000 - 12000 =
  // 26000.
  await app.sees('18000元')
  expect(await app.requests(`${AT}/commission/application/create`)).toHaveLength(1)
  await app.tap('返回')
  await totals(app).toContain('26000')
  await shows(card(app, '12000元'), '待审核')

  await enter(app, 'company', '提现审核')
  // Both steps use the same kind of dialog and insist on a note, so an empty confirmation is tried
  // before the note is filled in.
  for (const [step, note, text] of [
    ['申请确认', '审核说明', '已核对'],
    ['转账确认', '支付说明', '已汇出'],
  ] as const) {
    await buttonOf(card(app, '12000元'), step).click()
    await app.tap('确认')
    await app.sees('请先填写内容！')
    await app.screen.getByPlaceholder(note).fill(text)
    await tapTwice(button(app, '确认'))
    await shows(card(app, '12000元'), text)
  }
  // Comparing the whole list also proves that the double taps sent each step once. The status
  // rises from 1 to 2, and each note has its own field.
  expect((await app.requests(`${AT}/commission/application/update/status`)).map(({ body }) => body)).toEqual([
    { id: 4, status: 1, checked_remark: '已核对' },
    { id: 4, status: 2, arrive_remark: '已汇出' },
  ])

  await enter(app, 'agent', '我的佣金')
  for (const text of ['已结算', '已核对', '已汇出']) await shows(card(app, '12000元'), text)
  // The amount was taken off when the withdrawal was requested, so the payment must not lower the
  // total again.
  await totals(app).toContain('26000')
})

// The two refusals happen at different stages and go to different endpoints, but both end in
// status 4.
for (const [client, step, path, id] of [
  ['王建华', '确认', 'check', '1'],
  ['陈志强', '带看审核', 'look-check', '3'],
] as const)
  test(`the seller reads why ${client} was refused at ${step}`, async ({ app }) => {
    await enter(app, 'resident', '报备更新')
    await buttonOf(card(app, client), step).click()
    await app.tap('审核不通过')
    await fill(app, { 不通过原因: '客户上月已到访' })
    await app.tap('提交表单')
    expect(await posted(app, `${AT}/client/${path}`)).toEqual({ id, remark: '客户上月已到访', status: 4 })

    await enter(app, 'agent', '我的客户')
    await app.tap('已过期')
    // Refused clients are listed under the expired ones, since that tab asks for status 4.
    await lastQuery(app, `${AT}/client/list-self`).toEqual({ belong: 'user', status: '4', page: '1' })
    await shows(card(app, client), '客户上月已到访')
  })

test('a refused approval shows the reason, and a company can see reports but not process them', async ({ app }) => {
  await enter(app, 'resident', '报备更新')
  await app.fault({ path: `${AT}/client/check`, message: '该报备已过期' })
  await buttonOf(card(app, '王建华'), '确认').click()
  await app.tap('通过报备申请')
  await app.sees('该报备已过期')

  await enter(app, 'company', '报备更新')
  // The report must be on screen first. On a page still loading, the count of buttons would be 0
  // for the wrong reason.
  await app.sees('王建华')
  expect(await app.screen.locator('.record-card footer > button').count()).toBe(0)
})

test('without a position there is no viewing, unless the project waives it', async ({ app }) => {
  const tries = () => app.phoneCalls('location', 'current')
  await enter(app, 'agent', '我的客户')
  await phoneAnswers(app, 'location', 'current', { fail: '请打开手机的定位服务' })
  await buttonOf(card(app, '吴海涛'), '添加带看').click()
  await app.sees('请打开手机的定位服务')
  // The phone was asked once and refused, and no form opened.
  expect(await tries()).toHaveLength(1)
  expect(await app.screen.getByRole('form').count()).toBe(0)

  await app.tap('返回')
  await buttonOf(card(app, '李雪梅'), '添加带看').click()
  await app.sees('李雪梅：带看')
  await app.screen.getByRole('form').waitFor()
  // Still one call: for this client's project the app does not ask for a position at all.
  expect(await tries()).toHaveLength(1)
  await lastQuery(app, 'adviser/list/house').toHaveProperty('house_id')

  // If another phone has already done this step, the form does not open.
  await app.tap('返回')
  // Sent straight to the portal, past the page, so the list on screen still offers a step that is
  // already done.
  await app.post(`${AT}/client/look`, { id: 2 }, 'agent')
  await buttonOf(card(app, '李雪梅'), '添加带看').click()
  await app.sees('这条数据已有变动，请在新的列表中查看')
  await app.at('mainClientList')
})

test('a broker without a position tries again, by a tap or by returning from the settings', async ({ app }) => {
  // Going to the background and coming back is what the app notices when a user visits the phone's
  // settings.
  const lookAtSettings = async () => {
    await setInBackground(app, true)
    await setInBackground(app, false)
  }
  await enter(app, 'agent', '我的客户')
  await phoneAnswers(app, 'location', 'current', { fail: '请查看是否打开定位权限' })
  await phoneAnswers(app, 'location', 'permission', 'denied')
  await buttonOf(card(app, '吴海涛'), '添加带看').click()
  await app.tap('刷新')
  await app.sees('请查看是否打开定位权限')
  await lookAtSettings()
  await expect.poll(() => app.phoneCalls('location', 'permission')).toHaveLength(1)
  // The first tap and the refresh make two attempts. Coming back checks the permission, and as it
  // is still denied no third attempt follows.
  expect(await app.phoneCalls('location', 'current')).toHaveLength(2)

  // This promise never resolves, which keeps the app waiting long enough to see the text about
  // finding the position.
  await app.page.evaluate(() => window.phone.answer('location', 'current', new Promise(() => {})))
  await phoneAnswers(app, 'location', 'permission', 'granted')
  await lookAtSettings()
  await app.sees(/正在获取您的位置/)
  // Leaves while that attempt is still pending. It must not block the new attempt below.
  await app.tap('返回')
  await phoneAnswers(app, 'location', 'current', { longitude: 119.65, latitude: 29.08 })
  await buttonOf(card(app, '吴海涛'), '添加带看').click()
  await app.screen.getByRole('form').waitFor()
})

test('a commission that went to the channel is hidden from the seller', async ({ app }) => {
  await enter(app, 'agent', '我的成交')
  await shows(card(app, '郑秀兰'), '待结算')
  // Neither the word for settlement nor the amount may appear anywhere in the card.
  expect(await card(app, '冯军').textContent()).not.toMatch(/结算|12000/)
})

for (const [as, obstacle] of [
  ['agency', '您还未进行银行卡认证，请先进行银行卡认证'],
  ['adviser', '您的银行卡认证正在审核中，请耐心等待'],
  ['member', '您的银行卡认证审核未通过，请重新认证'],
] as const)
  test(`${as} cannot withdraw: ${obstacle}`, async ({ app }) => {
    await app.open('/main/commission/withdrawal', { as })
    await app.tap('提现')
    await app.sees(obstacle)
    await app.at('mainCommissionWithdrawal')
    // While the certification is being checked there is nothing for the user to do, so no way to
    // the form is offered. The other two are led there.
    if (as === 'adviser') return
    await app.answer('去认证')
    await app.at('mainUserinfoUsercertShow')
    // A refused certification comes back with its card number filled in, while a user who never
    // had one starts with an empty field.
    await expect.poll(() => field(app, '卡号').inputValue()).toBe(as === 'member' ? '6200000000000001' : '')
  })

test('a certification that failed to load is refetched at the next tap, not treated as missing', async ({ app }) => {
  // One request is dropped. The second tap must ask again and reach the commissions, and not claim
  // that the certification is missing.
  await app.fault({ path: 'user/cert/data', times: 1, drop: true })
  await app.open('/main/commission/withdrawal', { as: 'agent' })
  await app.tap('提现')
  await app.sees('加载出错了')
  await app.tap('提现')
  await app.at('mainCommissionShow')
})

test('if distribution is switched off, its pages show the 404 page, but those of the channels still open', async ({
  app,
}) => {
  const options = { as: 'company', settings: { 'control.distribution_switch': '0' } } as const
  for (const [address, route] of [
    ['/house/distribution', 'commonError404'],
    ['/main/commission/checkCommission', 'commonError404'],
    ['/main/deal/list', 'mainDealList'],
  ] as const) {
    await app.open(address, options)
    await app.at(route)
  }
})
