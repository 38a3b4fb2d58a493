/*
 * Follows brokers and advisers through their daily work: client activity, the daily report,
 * statistics, bookings with their follow-up notes, leads and reviews. The tests act on the screen
 * and then compare the requests that were sent, or read the portal's data to see what was really
 * stored. Where a test prepares an answer or holds one back, it does so between two requests, so
 * that the earlier one still gets the ordinary answer.
 */
import { dayOf, inDays } from '../../../portal/core'
import { choose, closeChoice, turnWheel } from '../../support/choices'
import { expect, test } from '../../support/journey'
import { button, cardWith, confirmOn, field, lastQuery, posted, sendForm, shownQuery } from '../../support/steps'

const OFF = { 'control.normal_agent_client_sw': '0' }

test('only ordinary brokers need an upgrade to see client activity, if the site requires one', async ({
  app,
  otherPhone,
}) => {
  await app.open('/main/crm/actions', { as: 'uncertifiedAgent', settings: OFF })
  await app.tap('立即升级')
  await app.at('mainUpdatePlans')

  // The second user works on a phone of their own, while the first phone stays on the upgrade
  // page.
  await otherPhone.open('/main/crm/actions', { as: 'agent', settings: OFF })
  await otherPhone.tap('微聊')
  // The comparison is exact, so an additional parameter in the query would fail it too.
  await lastQuery(otherPhone, 'admin/client/intention/actions').toEqual({ action_type: 'im', page: '1' })
  await otherPhone.sees('咨询对象')
})

test('the daily report can show another day, and only its clients can be opened', async ({ app }) => {
  const client = { id: 1, client_name: '周雨桐', object_title: '江景三房', action: '相册' }
  // The same client stands in both groups, so only the group decides whether the name can be
  // opened.
  const data = ['new_action_yesterday', 'deal_client'].map((key) => ({ key, count: 1, list: [client] }))
  await app.open('/main/crm/report?day=2025-12-01', { as: 'agent' })
  await lastQuery(app, 'admin/stat/client/dispatch').toEqual({ day: '2025-12-01' })
  await app.sees('暂无相关数据')

  // Set after the first day has been shown as empty, so that only the request for the newly chosen
  // day gets this list.
  await app.fault({ path: 'admin/stat/client/dispatch', body: { status: 'success', data } })
  await app.tap('当前日期: 2025-12-01')
  // The wheels count from 0, so 2 is the day after year and month: 2025-12-01 turns into
  // 2025-12-03.
  await turnWheel(app, 2, '3日')
  await closeChoice(app)
  await lastQuery(app, 'admin/stat/client/dispatch').toEqual({ day: '2025-12-03' })
  await app.sees('客户轨迹')
  // The first group shows its client without a link. Waiting for 客户轨迹 beforehand matters, because
  // count() would also give 0 on a page that has not drawn the list yet.
  expect(await app.screen.getByRole('link').count()).toBe(0)
  await app.tap('成交客户')
  await app.tap('周雨桐')
  await app.at('mainCrmDetail')
})

test('a daily report that stays open overnight shows the new day when its figures arrive', async ({ app }) => {
  await app.open('/main/crm/report', { as: 'agent' })
  await app.sees(`当前日期: ${dayOf(inDays(0))}`)
  // The first answer has already arrived, so this holds only the request for the new day.
  const release = await app.hold({ path: 'admin/stat/client/dispatch' })
  // Moving the clock does not tell the page anything. The event below makes it look at the date
  // again, as it would when the user returns to the app.
  await app.ownPage.clock.setFixedTime(inDays(1))
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(() => app.requests('admin/stat/client/dispatch')).toHaveLength(2)
  // The figures on the screen are still those of the old day, so the old date has to stay with
  // them until the new answer is released.
  await app.sees(`当前日期: ${dayOf(inDays(0))}`)
  await release()
  await app.sees(`当前日期: ${dayOf(inDays(1))}`)
})

test('the statistics draw each period once, and a counter leads to its clients', async ({ app }) => {
  await app.open('/main/crm/stat', { as: 'agent' })
  await app.sees('横屏显示')
  await app.tap('最近7天')
  await app.tap('最近一年')
  // Labels made of year and month belong to the chart of the whole year. Waiting for them ensures
  // that the last period is drawn before the requests are counted.
  await app.sees(/^\d{4}-\d\d$/)
  // Fetching any period a second time would raise this number.
  expect(await app.requests('admin/client/stat-chart')).toHaveLength(6)
  await app.tap('尚未跟进')
  await lastQuery(app, 'admin/client/list').toMatchObject({ is_revisit: '0' })
})

test('a broker follows a booking up, mends the note and deletes it', async ({ app }) => {
  await app.open('/main/appointment/list?object_type=rent', { as: 'agent' })
  await app.sees('出租预约管理')
  await app.tap('二手房预约')
  await app.sees('二手房预约管理')
  await app.screen.getByPlaceholder('请输入关键词').fill('王先生')
  await app.tap('搜索')
  // The other client's card has to be gone first, which shows that the search has taken effect.
  await app.misses('赵女士')
  await cardWith(app, '13900002011').getByText('[查看记录]').click()
  await app.sees('二手房跟进管理')
  await app.tap('新增跟进')
  await choose(app, '客户意向', '低意向')
  // No option is named, because nothing later in the test depends on which one is taken.
  await choose(app, '跟进类型')
  await choose(app, '跟进方式', '微信')
  await field(app, '跟进内容').fill('约了周六')
  await app.tap('提交表单')
  expect(await posted(app, 'admin/sale/appointment/follow/create')).toMatchObject({ appointment_id: '11' })

  await app.at('mainFollowList')
  await app.tap('修改')
  // The form receives the old note after it opens. Typing before that could be overwritten, so the
  // test waits for the value.
  await expect.poll(() => field(app, '跟进内容').inputValue()).toBe('约了周六')
  await field(app, '跟进内容').fill('改到周日')
  await app.tap('提交表单')
  await app.at('mainFollowList')
  await app.tap('返回')
  // The card is now found by the intention chosen in the follow-up, which proves that the list
  // shows the new state.
  await cardWith(app, '低意向').waitFor()
  // The search is kept.
  expect(await app.text('赵女士').count()).toBe(0)
  await cardWith(app, '低意向').getByText('[查看记录]').click()
  await confirmOn(app, cardWith(app, '改到周日'), '删除', '是否确定删除数据？')
  await app.sees('暂无相关数据')
})

test('an adviser sees the bookings of projects, and changes only their own notes', async ({ app }) => {
  await app.open('/main/appointment/list', { as: 'adviser' })
  await app.sees('新房预约管理')
  await cardWith(app, '13900002003').getByText('[查看记录]').click()
  // Waiting for the button on the adviser's own note also makes sure that the notes are loaded.
  // Only then does a count of 0 on the other note mean anything.
  await cardWith(app, '看了两个样板间').getByRole('button', { name: '修改' }).waitFor()
  expect(await cardWith(app, '一家三口').getByRole('button').count()).toBe(0)
  await app.tap('返回')
  await app.tap('新增预约')
  await app.at('mainAppointmentShow')
  expect(shownQuery(app)).toEqual({ formName: 'houses_appointment' })
})

test('the bookings of one listing have no tabs', async ({ app }) => {
  await app.open('/main/appointment/list?object_type=rent&object_id=1', { as: 'agent' })
  await lastQuery(app, 'admin/rent/appointment/list').toEqual({ object_type: 'rent', object_id: '1', page: '1' })
  expect(await app.screen.getByRole('tab').count()).toBe(0)
})

test('a lead is dialled directly though privacy numbers are on, and a code is redeemed once', async ({ app }) => {
  // With the tip switched off, no dialog stands between the tap and the call, so the dialled
  // number can be checked directly.
  const settings = { 'secret_no.is_open_secret_no': '1', 'control_m.control_m_phone_tips': '0' }
  await app.open('/main/red/enroll', { as: 'adviser', settings })
  // A locator searches anew at each use, so it finds the same lead after the list has been
  // redrawn.
  const lead = cardWith(app, '13900002001')
  await app.tap('红包核销')
  await sendForm(app, { 手机: '13900002001', 红包码: '1000000001' })
  await lead.getByText('已使用').waitFor()
  await button(app, '红包核销').click()
  // Exactly the same pair is sent again; the portal has to refuse it because the first attempt
  // used the code up.
  await sendForm(app, { 手机: '13900002001', 红包码: '1000000001' })
  await app.sees('该核销码已使用')

  await lead.getByText('13900002001').click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toEqual([['13900002001']])
  expect(await app.requests('secret-no/get')).toEqual([])
})

test('a review waits for its check, and a refusal says why', async ({ app }) => {
  const question = '确定将ID为 971 的数据审核状态设置为 “ 已审 ” 状态？'
  // Asks the portal for the public list without naming a user, so the result does not depend on
  // what the adviser's screen shows.
  const isPublic = async () =>
    JSON.stringify(await app.read('comment/list?object_type=houses&object_id=13')).includes('加推')
  await app.open('/main/comment/house', { as: 'adviser' })
  const review = cardWith(app, '加推小户型')
  // Only the first check is refused. The second one below reaches the portal and really changes
  // the review.
  await app.fault({ path: 'admin/comment/check', times: 1, body: { status: 'error', code: 4000, data: ['没有权限'] } })
  await confirmOn(app, review, '未审', question)
  await app.sees('错误原因：没有权限')
  await app.still()
  await app.answer('确定')
  expect(await isPublic()).toBe(false)

  await confirmOn(app, review, '未审', question)
  // The button's label is the current state, so 未审 turning into 已审 shows that the card was
  // updated.
  await review.getByRole('button', { name: '已审' }).waitFor()
  expect(await isPublic()).toBe(true)
})

test('a broker answers a visitor’s review of the shop', async ({ app }) => {
  await app.open('/main/comment/list', { as: 'agent' })
  await cardWith(app, '周末临时约看').getByLabel('回复').click()
  await app.sees('回复游客')
  await sendForm(app, { 回复内容: '谢谢您的认可，有需要随时联系我。' })
  // The answer hangs on the review through pid, while the object remains the broker's shop.
  expect(await posted(app, 'admin/comment/create')).toMatchObject({ pid: 972, object_id: 11, object_type: 'users' })
  await cardWith(app, '周末临时约看').getByText('有需要随时联系我').waitFor()
})
