/*
 * Walks through the screens for distribution teams and channel members under several accounts, and
 * checks both the request that the app posts and what the screen shows afterwards. Each test
 * enters from the home of its account, moves down the levels by tapping cards, and then adds,
 * searches or removes a member. The two helpers below expect the right screen to be open already
 * and leave it to the test to check the result. Names are matched as text on the cards, so the
 * accounts and cards in the portal's data must keep them.
 */
import { TEAM_LEVELS } from '../../../portal/office/channels'
import type { App } from '../../support/app'
import { choose } from '../../support/choices'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { field, fill, lastQuery, posted } from '../../support/steps'
import { buttonOf, card, enter } from './steps'

/**
 * Expects the form for a new member to be open. It does not wait for an answer, so the caller
 * checks the posted data or the next screen.
 */
async function addNewcomer(app: App) {
  await choose(app, '添加方式', '添加新用户并绑定')
  await fill(app, { 昵称: '新同事', 手机号码: '13712345678', 设置密码: 'abc12345', 确认密码: 'abc12345' })
  await app.tap('提交表单')
}

async function remove(app: App, name: string) {
  await card(app, name).waitFor()
  // The card is measured once and then swiped by coordinates. If the list were still moving, the
  // swipe could land on another row and the delete button would not appear on this one.
  await app.still()
  const { y, height } = (await card(app, name).boundingBox())!
  await app.swipe([220, y + height / 2], [60, y + height / 2])
  await buttonOf(card(app, name), '删除').click()
  await app.sees(`确定要删除${name}团队成员吗？`)
  await app.answer('确定')
}

test('a manager adds and removes members below his own place only', async ({ app }) => {
  await enter(app, 'resident', '分销团队')
  await card(app, '澜江置业').click()
  await card(app, '唐立新').waitFor()
  expect(await app.text('添加下级').count()).toBe(1)
  await app.tap('添加下级')
  await app.at('mainTeamShow')
  await app.sees('置业顾问')
  await addNewcomer(app)
  expect(await posted(app, 'admin/distribution/team/member/create')).toMatchObject({ pid: 2, role_id: '8' })

  await app.at('mainTeamList')
  await card(app, '唐立新').getByText('唐立新').click()
  await remove(app, '新同事')
  await app.sees('删除成功!')
  await card(app, '沈悦').waitFor()
  await app.misses('新同事')
})

test('a refused removal says why', async ({ app }) => {
  await enter(app, 'company', '分销团队')
  await card(app, '澜江置业').getByText('澜江置业').click()
  await card(app, '唐立新').waitFor()
  // Goes back up through the path of levels and down again, so the removal also covers a list that
  // was reached a second time.
  await app.screen.getByLabel('当前层级位置：').getByText('澜江置业').click()
  await card(app, '澜江置业').getByText('澜江置业').click()
  await remove(app, '唐立新')
  await app.sees('请先删除该成员的下级')
})

test('the search for a member finds only those who may fill the level', async ({ app }) => {
  await enter(app, 'company', '分销团队')
  await app.tap('添加下级')
  await field(app, '案场经理').click()
  const drawer = app.screen.getByRole('dialog').filter({ visible: true })
  await drawer.locator('input').fill('苏')
  await lastQuery(app, 'admin/search/user').toMatchObject({ title: 'lk:苏', role_key: 'in:resident,adviser_2' })
  await drawer.getByText('苏婉').click()
  await app.tap('提交表单')
  expect(await posted(app, 'admin/distribution/team/member/create')).toMatchObject({ pid: 1, uid: '41' })
})

test('a level without a role still takes a newcomer', async ({ app }) => {
  // The levels stay as they are apart from their roles. With no role to choose from, the form is
  // expected to post `role_id` "0".
  const levels = TEAM_LEVELS.map((level) => ({ ...level, role_info: [] }))
  await answerWith(app, 'admin/distribution/team/config/get', levels)
  await enter(app, 'company', '分销团队')
  await app.tap('添加下级')
  await addNewcomer(app)
  expect(await posted(app, 'admin/distribution/team/member/create')).toMatchObject({ role_id: '0' })
})

test('a channel adds a member', async ({ app }) => {
  await enter(app, 'agency', '渠道成员')
  await app.tap('添加成员')
  await addNewcomer(app)
  await app.at('mainChanteamList')
  await card(app, '新同事').waitFor()
})
