/*
 * Checks what happens when different accounts tap the join tiles, and what a project page sends
 * when an adviser is contacted. The first two tables yield one test per row, pairing an account
 * with either the page it is led to or the reason it is shown. A chat and a call from the same
 * adviser row must both carry the project's type and id.
 */
import { cases } from '../../../portal/city/cases'
import { accounts } from '../../../portal/city/users'
import { benchTest, expect, test } from '../../support/journey'

const PEOPLE = '/bench/join'

for (const [as, route] of [
  [undefined, 'mainLoginLogin'],
  ['agent', 'mainXiaoqu'],
  ['adviser', 'mainAdviserHouse'],
] as const)
  benchTest(`the join tile takes ${as} to ${route}`, async ({ app }) => {
    await app.open(PEOPLE, { as })
    await app.tap('入驻楼盘')
    await app.at(route)
  })

for (const [as, text] of [
  ['member', '您正在申请置业顾问类型会员中，暂不能进行入驻操作'],
  ['memberUpgradePending', '您正在申请经纪人类型会员中，暂不能进行入驻操作'],
  ['agency', '仅经纪人和置业顾问可以入驻'],
] as const)
  benchTest(`the join tile shows ${as} why they cannot join`, async ({ app }) => {
    await app.open(PEOPLE, { as })
    await app.tap('入驻楼盘')
    await app.sees(text)
    // `count()` does not wait, so this only means something once the text above has appeared.
    expect(await app.text('取消', { exact: true }).count()).toBe(0)
  })

benchTest('a member who was refused hears the reason and can apply again', async ({ app }) => {
  await app.open(PEOPLE, { as: 'memberUpgradeRefused' })
  await app.tap('入驻小区')
  await app.sees('申请经纪人类型会员审核未通过，理由：头像不是本人照片')
  await app.answer('确定')
  await app.at('mainUpdateList')
  expect(app.page.url()).toContain('type=agent')
})

test("chats and calls with a project's advisers contain the project", async ({ app }) => {
  await app.open(`/house/detail?id=${cases.house.complete}`, { as: 'member' })
  const row = app.screen.locator('#adviser .adviser-row').filter({ hasText: '苏婉' })
  await expect.poll(() => row.textContent()).toMatch(/服务客户: \d+人/)

  await row.getByLabel('在线咨询').click()
  await app.at('imDetail')
  const about = { object_type: 'houses', object_id: String(cases.house.complete) }
  const adviser = String(accounts.adviser.id)
  // `toMatchObject` also compares the length of an array, so a second recorded action would fail
  // here.
  await expect
    .poll(() => app.requests('client/action/create'))
    .toMatchObject([{ query: { ...about, target_id: adviser } }])
  await app.page.goBack()

  await row.getByLabel('电话咨询').click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  // The dialler has been reached by now, so the requests are read without polling.
  expect(await app.requests('secret-no/get')).toMatchObject([{ query: { ...about, user_id: adviser } }])
})
