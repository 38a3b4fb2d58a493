/*
 * Plays both sides of joining a team: a broker with an agency, and an adviser with a company and
 * its projects. The two-sided tests use two phones at once, `app` and `otherPhone`, signed in to
 * different accounts, and each step on one prepares what the other finds. Their order therefore
 * matters: an application must be sent before it can be accepted, and accepted before a removal.
 * Results are checked on the screens and, for some steps, in the portal's data or the posted
 * request.
 */
import { accounts } from '../../../portal/city/users'
import type { PersonRecord } from '../../../src/api/records/person'
import type { App } from '../../support/app'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { cardWith, confirmOn, field, lastQuery, openPages, posted } from '../../support/steps'

/**
 * Chooses an entry in the drawer that a form field opens. Only the visible dialog is used, and the
 * wait at the end keeps a following `pick` from finding the drawer that is still closing.
 */
async function pick(app: App, label: string, typed: string, found: string) {
  await field(app, label).click()
  const drawer = app.screen.getByRole('dialog').filter({ visible: true })
  await drawer.locator('input').fill(typed)
  await drawer.getByText(found).click()
  await drawer.waitFor({ state: 'hidden' })
}

test('a broker applies to an agency, is accepted, stands in its shop, and is removed', async ({
  app,
  otherPhone: office,
}) => {
  // Reads the agency's brokers from the portal itself, so the checks below do not depend on what
  // either phone displays.
  const staff = async () => (await app.read<PersonRecord[]>('user/agent?agency_id=31')).map(({ nickname }) => nickname)
  await app.open('/main/mycompany/list', { as: 'uncertifiedAgent' })
  await confirmOn(app, cardWith(app, '安居经纪'), '申请入驻', '确定申请入驻安居经纪吗？')
  await cardWith(app, '安居经纪').getByText('待审核').waitFor()
  // While the application is pending the card has no button, so it cannot be sent twice.
  expect(await cardWith(app, '安居经纪').getByRole('button').count()).toBe(0)

  await office.open('/main/myagent/check', { as: 'agency' })
  await confirmOn(office, cardWith(office, '罗文博'), '通过', '确定通过罗文博的申请？')
  await office.sees('提交失败，该经纪人已加入其他公司')
  await confirmOn(office, cardWith(office, '高子轩'), '通过', '确定通过高子轩的申请？')
  await office.sees('审核成功！')
  expect(await staff()).toContain('高子轩')

  // The decision was made on the other phone, so the applicant's page is loaded anew to show it.
  // From then on it lists a single agency.
  await app.page.reload()
  await app.sees('已通过')
  expect(await app.screen.getByRole('article').count()).toBe(1)

  await office.page.goto(`${office.url}/main/myagent/list`)
  await confirmOn(office, cardWith(office, '高子轩'), '移除', '确定要移除高子轩经纪人吗？')
  await office.sees('移除成功！')
  expect(await staff()).not.toContain('高子轩')
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/index' }))
  await app.at('mainIndex')
  await app.tap('入驻经纪公司')
  // The button to apply is back, so the removal has also reached the broker's side.
  await cardWith(app, '安居经纪').getByRole('button', { name: '申请入驻' }).waitFor()
})

test('an agency calls a broker whose account type the portal does not send', async ({ app }) => {
  const { id, name: nickname } = accounts.agent
  // The answer holds only an id and a nickname, so the app has to make the call without an account
  // type.
  await answerWith(app, 'admin/agent/agents', [{ id, nickname }])
  await app.open('/main/myagent/list', { as: 'agency' })
  await cardWith(app, nickname).getByLabel('电话咨询').click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  await lastQuery(app, 'secret-no/get').toEqual({ user_id: String(id) })
})

test('a broker whom an agency has refused may apply again', async ({ app }) => {
  await app.open('/main/mycompany/list', { as: 'uncertifiedAgent' })
  // This locator is evaluated anew at each use. Once the application is sent, the card loses the
  // text for "refused" and no longer matches, which is what the wait for `detached` detects.
  const agency = app.screen.getByRole('article').filter({ hasText: '已拒绝' })
  await confirmOn(app, agency, '申请入驻', '确定申请入驻')
  await app.sees('申请成功，请等待审核')
  await agency.waitFor({ state: 'detached' })
})

test('an adviser applies to a project; its company accepts, and later removes them from that one', async ({
  app,
  otherPhone: office,
}) => {
  await app.open('/main/adviser/housein', { as: 'adviser' })
  await app.tap('申请入驻列表')
  await app.tap('申请入住')
  await app.sees('新增入驻楼盘')
  await pick(app, '入驻楼盘', '云境', '云境花园')
  await app.tap('提交表单')
  await cardWith(app, '云境花园').getByText('待处理').waitFor()
  expect(await openPages(app)).not.toContain('mainAdviserHousein')

  await office.open('/main/advisers/apply', { as: 'company' })
  await confirmOn(office, cardWith(office, '云境花园'), '接受', '确定接受入驻吗？')
  await office.sees('入驻成功')
  await office.tap('置业顾问')
  await cardWith(office, '云境花园').getByRole('button', { name: '移除' }).click()
  await office.tap('云境花园')
  await office.answer('确定')
  // The request names both the adviser and the project, so the removal concerns this one project
  // and not the adviser as a whole.
  expect(await posted(office, 'admin/adviser/remove')).toEqual({ user_id: 41, house_id: 3 })
  await office.misses('云境花园')
})

test('a company invites an adviser to one of its own projects, who accepts', async ({ app, otherPhone: adviser }) => {
  await app.open('/main/advisers/list', { as: 'company' })
  await app.tap('邀请入驻')
  await app.at('mainAdvisersShow')
  await pick(app, '置业顾问', '苏', '苏婉')
  await pick(app, '入驻楼盘', '云境', '云境花园')
  // The search for projects must carry a user id besides the typed text; the "own projects" of the
  // title depend on it.
  await lastQuery(app, 'search/houses').toMatchObject({ user_id: '51' })
  await app.tap('提交表单')
  await app.at('mainAdvisersList')

  await adviser.open('/main/invitations/list', { as: 'adviser' })
  await confirmOn(adviser, cardWith(adviser, '云境花园'), '接受', '确定接受入驻吗？')
  await cardWith(adviser, '云境花园').getByText('已通过').waitFor()
  // Reads the adviser's projects from the portal with the adviser's own account, since the text on
  // the card alone would not prove that the project was added.
  expect(await app.read('adviser/house', 'adviser')).toContainEqual(expect.objectContaining({ title: '云境花园' }))
})
