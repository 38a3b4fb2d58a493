/*
 * Opens the sheet of a distribution project as different users and checks who may report clients,
 * who must log in or be certified first, and how applications to a channel are decided. An
 * application made on the sheet is handled by another role on its own page, after which the sheet
 * or the notices are opened again to see the result. The forms and cards are reached with the same
 * steps as in the commission tests.
 */
import { cases } from '../../../portal/city/cases'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { fill, lastQuery, logInByCode, phoneAnswers, posted, setInBackground } from '../../support/steps'
import { buttonOf, card, enter, shows } from './steps'

const { open, restricted } = cases.distribution
const sheet = (id: number) => `/house/distribution/detail?id=${id}`
const APPLY = 'distribution/member/application/create'
const ONLY_SOME = '该分销仅限特定用户报备，请先登陆'

test('a broker finds a project, reads it and reports a client', async ({ app }) => {
  await app.open('/house/distribution', { as: 'agent' })
  await app.tap('8000元/套')
  await app.tap('展开全部')
  await app.sees('收起')
  await phoneAnswers(app, 'clipboard', 'write', null)
  await app.tap('点击复制文字')
  await app.sees('复制成功！')
  // The query for further projects excludes the one that is open, so it is not recommended on its
  // own sheet.
  await lastQuery(app, 'distribution/list').toEqual({ id: `ne:${open}`, p: '5', order: 'click:desc' })

  await app.tap('提交报备')
  await fill(app, { 姓名: '欧阳明', 手机: '13712345678' })
  await choose(app, '到访时间')
  await app.tap('立即报备')
  expect(await posted(app, 'admin/distribution/client/create')).toMatchObject({ distribution_id: open })
  // The form must be gone after the report.
  await app.misses('立即报备')
})

test('a visitor who opens a restricted project is sent to the login, and can report a client after it', async ({
  app,
}) => {
  await app.open(sheet(restricted))
  await app.sees(ONLY_SOME)
  // The sheet moves to the login by itself after the notice, so the test logs in without opening
  // that page.
  await logInByCode(app, '13800000011')
  await app.tap('提交报备')
  await app.sees('立即报备')
  expect(await app.requests('houses/price/list')).toEqual([])
})

test('a visitor who opens a restricted project, and then another app, is sent to the login', async ({ app }) => {
  await app.open(sheet(restricted))
  await app.sees(ONLY_SOME)
  // Leaving for another app while the notice is up must not cancel the move to the login.
  await setInBackground(app, true)
  await setInBackground(app, false)
  await app.at('mainLoginLogin')
})

test('a visitor who has left a restricted project is not sent to the login', async ({ app }) => {
  await app.open(sheet(restricted))
  await app.sees(ONLY_SOME)
  await app.tap('查看更多楼盘信息')
  await app.at('housesMoredetail')
  // That something does not happen cannot be polled for, as the check would pass at once. The test
  // waits 4.2 seconds so that a leftover redirect would have had time to strike.
  await app.page.waitForTimeout(4200)
  expect(await app.screen.getAttribute('data-page')).toBe('housesMoredetail')
})

test('an adviser joins a channel, and may then report', async ({ app }) => {
  await app.open(sheet(restricted), { as: 'adviser' })
  await app.tap('加入安居经纪')
  await app.answer('确定')
  // Joining names the channel by its user id, next to the project.
  expect(await posted(app, APPLY)).toEqual({ distribution_id: restricted, type: 2, channel_user_id: 31 })
  await app.sees('审核中')

  await enter(app, 'agency', '渠道成员')
  await app.tap('成员审核')
  await buttonOf(card(app, '苏婉'), '审核').click()
  await app.tap('审核通过')
  await shows(card(app, '苏婉'), '已审核')

  // The sheet is opened again because the approval was given by another user in the meantime.
  await app.open(sheet(restricted), { as: 'adviser' })
  await app.tap('提交报备')
  await app.sees('立即报备')
})

test('a channel shows the reason to an adviser whom it has refused', async ({ app }) => {
  await app.open(sheet(restricted), { as: 'adviser' })
  await app.tap('加入安居经纪')
  await app.answer('确定')
  await app.sees('审核中')

  await app.open('/main/chanteam/checklist', { as: 'agency' })
  await buttonOf(card(app, '苏婉'), '审核').click()
  await app.tap('审核不通过')
  await app.sees('苏婉：审核不通过')
  await fill(app, { 不通过原因: '本月名额已满' })
  await app.tap('提交表单')
  await app.sees('提交成功')

  await app.open(sheet(restricted), { as: 'adviser' })
  // The reason typed by the channel follows the refusal on the adviser's own sheet.
  await app.sees('已拒绝：本月名额已满')
})

test('a firm applies as a channel merchant, and reads why it was refused', async ({ app }) => {
  await app.open(sheet(cases.distribution.withoutChannels), { as: 'agency' })
  await app.tap('申请渠道商家')
  await app.answer('确定')
  await app.sees('申请成功，请等待审核')

  // The company's card is found by the title of the project, so the title is read from the portal
  // and not written into the test.
  const { title } = await app.read<{ title: string }>(`distribution/get?id=${cases.distribution.withoutChannels}`)
  await enter(app, 'company', '渠道商审核')
  await buttonOf(card(app, title), '审核').click()
  await app.tap('审核不通过')
  await fill(app, { 不通过原因: '渠道名额已满' })
  await app.tap('提交表单')
  // The reason travels in its own field beside status 2, and the id is sent as text.
  expect(await posted(app, 'admin/distribution/member/application/check')).toEqual({
    id: '9',
    failed_reason: '渠道名额已满',
    status: 2,
  })
  await shows(card(app, '拒绝原因: 渠道名额已满'), '已拒绝')

  await app.open('/main/notice/notice', { as: 'agency' })
  await app.sees('的申请未通过，原因：渠道名额已满')
})

test('the manager on site reads why he may not report', async ({ app }) => {
  await app.open(sheet(open), { as: 'resident' })
  // The manager can read the sheet, prices included. The refusal comes when he tries to report.
  await app.sees('房价走势')
  await app.tap('提交报备')
  await app.sees('驻场人员不能报备本项目的客户')
})

test('an uncertified broker is sent to the certification: by the sheet, and by a refused report', async ({ app }) => {
  await app.open(sheet(open), { as: 'uncertifiedAgent' })
  await app.sees('完成认证后才能报备客户')
  await app.answer('立即前往')
  await app.at('mainUserinfoSet')
  // The broker was led away to the certification without the prices having been requested.
  expect(await app.requests('houses/price/list')).toEqual([])

  // This way skips the sheet and its check, so the form can be filled in and the refusal comes
  // after it is sent, with a text of its own.
  await enter(app, 'uncertifiedAgent', '渠道分销')
  await app.tap('报备客户')
  await fill(app, { 姓名: '欧阳明', 手机: '13712345678' })
  await choose(app, '到访时间')
  await app.tap('立即报备')
  await app.sees('完成认证后才能报备客户，点击确定跳转认证页面')
  await app.answer('确定')
  await app.at('mainUserinfoSet')
})
