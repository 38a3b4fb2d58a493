import { accounts } from '../../../portal/city/users'
import { benchTest as test, expect } from '../../support/journey'

const PEOPLE = '/bench/cards/people'

test.for([
  [undefined, 'mainLoginLogin'],
  ['agent', 'mainXiaoqu'],
  ['adviser', 'mainAdviserHouse'],
] as const)('the join tile takes %s to %s', async ([as, route], { app }) => {
  await app.open(PEOPLE, { as })
  await app.tap('入驻楼盘')
  await app.at(route)
})

test.for([
  ['member', '您正在申请置业顾问类型会员中，暂不能进行入驻操作'],
  ['memberUpgradePending', '您正在申请经纪人类型会员中，暂不能进行入驻操作'],
  ['agency', '仅经纪人和置业顾问可以入驻'],
] as const)('the join tile tells %s why not', async ([as, text], { app }) => {
  await app.open(PEOPLE, { as })
  await app.tap('入驻楼盘')
  await app.sees(text)
  expect(await app.text('取消', { exact: true }).count()).toBe(0)
})

test('a member who was refused hears the reason and can apply again', async ({ app }) => {
  await app.open(PEOPLE, { as: 'memberUpgradeRefused' })
  await app.tap('入驻小区')
  await app.sees('申请经纪人类型会员审核未通过，理由：头像不是本人照片')
  await app.answer('确定')
  await app.at('mainUpdateList')
  expect(app.page.url()).toContain('type=agent')
})

test('the rows chat and call about the project; the strip opens shops by its type', async ({ app }) => {
  await app.open(PEOPLE, { as: 'member' })
  const rows = app.screen.getByLabel('名单')
  await app.sees('新来的经纪人')
  expect(await rows.innerText()).toMatch(/服务客户: \d+人.*滨江花园、.*新来的经纪人\s+-$/s)

  await rows.getByLabel('在线咨询').first().click()
  await app.at('imDetail')
  const about = { object_type: 'houses', object_id: '1' }
  const adviser = String(accounts.adviser.id)
  await expect
    .poll(() => app.requests('client/action/create'))
    .toMatchObject([{ query: { ...about, target_id: adviser } }])
  await app.page.goBack()

  await app.screen.getByLabel('经纪人', { exact: true }).getByText('林晓').click()
  await app.at('shopBrokerDetail')
  await app.page.goBack()

  await rows.getByLabel('电话咨询').first().click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  expect(await app.requests('secret-no/get')).toMatchObject([{ query: { ...about, user_id: adviser } }])
})
