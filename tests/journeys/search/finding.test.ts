/*
 * Drives two question forms through the screen, as a user would. The answers given at
 * `/com/intelligent` become the query of a results list, so those tests compare the price readout,
 * the recorded request, and the filters that the list still holds after later changes. The answers
 * given at `/com/findhouse` are posted as a request for a home, with or without an SMS code, and
 * one test then looks the request up as an adviser. Faults and settings are put in place before
 * the step that meets them.
 */
import type { HouseRecord } from '@/api/records/house'
import { CAPTCHA_TEXT, TEXTED_CODE } from '../../../portal/city/users'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { cardWith, lastQuery, lastRequest, posted } from '../../support/steps'
import { listPage } from '../lists/steps'
import { chooseRegion } from './steps'

/**
 * The group narrows the search to one question, and `exact` keeps an answer from matching a longer
 * one that contains it.
 */
const chip = (app: App, question: string, name: string) =>
  app.screen.getByRole('radiogroup', { name: question }).getByRole('radio', { name, exact: true }).click()

const readout = (app: App) => expect.poll(() => app.screen.locator('output').innerText())

async function centreOf(app: App, thumb: string): Promise<[number, number]> {
  // The box is measured once, so a layout that still moves would leave the returned point beside
  // the thumb.
  await app.settled()
  const { x, y, width, height } = (await app.screen.getByRole('slider', { name: thumb }).boundingBox())!
  return [x + width / 2, y + height / 2]
}

test('the thumbs follow a finger, meet and never cross; a visitor must log in', async ({ app }) => {
  await app.open('/com/intelligent')
  async function drag(thumb: string, to: number) {
    const from = await centreOf(app, thumb)
    await app.swipe(from, [to, from[1]])
  }
  // The upper thumb goes to the left end, where it meets the lower one, and then back to the
  // right. Next the lower thumb goes right and meets it there: the readout names a single bound
  // whenever both are at the same end.
  await drag('最高总价', 2)
  await readout(app).toBe('小于10万')
  await drag('最高总价', 373)
  await readout(app).toBe('10万 ~ 1000万')
  await drag('最低总价', 373)
  await readout(app).toBe('大于1000万')
  await app.tap('重置')
  await readout(app).toBe('10万 ~ 1000万')
  // The page was opened without a role, so this is the first step that asks for an account.
  await app.tap('确定')
  await app.at('mainLoginLogin')
})

test('the selected answers filter the list of results, also if selected with a mouse', async ({ app }) => {
  await app.open('/com/intelligent', { as: 'member', mouse: true })
  const [x, y] = await centreOf(app, '最高总价')
  await app.page.mouse.move(x, y)
  // The button stays down while the pointer moves 60 pixels below the thumb, so the drag has to go
  // on outside the thumb itself.
  await app.page.mouse.down()
  // Drag to the middle of the range.
  await app.page.mouse.move(x - 143, y + 60, { steps: 4 })
  await app.page.mouse.up()
  await readout(app).toBe('10万 ~ 506万')

  await chooseRegion(app, '不限', '滨江区', '长河')
  // Going back to 不限 on the second wheel must drop the street: the query then holds the district
  // alone, `eq:1`. The button is found by the text that the first choice left on it.
  await chooseRegion(app, '滨江区-长河', '滨江区', '不限')
  await chip(app, '几居室', '3室')
  await chip(app, '多大面积', '90-120㎡')
  await chip(app, '周边配套', '学校')
  await app.tap('确定')
  await app.at('housesList')
  await app.settled()
  // Prices leave the form in yuan: 10万 becomes 100000 and 506万 becomes 5060000.
  const { query } = await lastRequest(app, 'houses/list')
  expect(query).toEqual({
    request_record: '1',
    type_shi: '3',
    type_mj: '90,120',
    around_category: 'around_school',
    region: 'eq:1',
    type_zj: 'bt:100000,5060000',
    page: '1',
  })
  // These filters must survive a change of order or region. Region and order are left out, because
  // the steps below change them.
  const held = { type_shi: '3', type_mj: '90,120', around_category: 'around_school', type_zj: 'bt:100000,5060000' }
  const list = listPage(app, 'houses/list')
  await list.asked(query)
  // Read before the order changes, since it is compared with the first record of the original
  // query at the end.
  const best = await list.cards().first().textContent()
  await list.choose('排序', '价格')
  await list.asked({ ...held, region: 'eq:1', order: 'dj.asc' })
  await list.choose('位置', '城中区', '鼓楼')
  await list.asked({ ...held, region: 'eq:202', order: 'dj.asc' })
  const answers = app.screen.getByRole('group', { name: '智能匹配' }).getByRole('button')
  await expect.poll(() => answers.allInnerTexts()).toEqual(['3室', '90-120㎡', '学校', '10万 ~ 506万'])
  await app.tap('取消学校')
  const { around_category: _, ...others } = held
  await list.asked({ ...others, region: 'eq:202', order: 'dj.asc' })

  // Repeats the first query, which still has the region `eq:1`, whatever the list on the screen
  // has been narrowed to since.
  const found = await app.read<HouseRecord[]>(`houses/list?${new URLSearchParams(query)}`)
  expect(new Set(found.map(({ region_title }) => region_title))).toEqual(new Set(['滨江区']))
  expect(best).toContain(found[0]!.title)
})

// The second address names a page that is not taken as a target, so the results go to the default
// list.
for (const [url, page] of [
  ['saleList', 'saleList'],
  ['mainUserClose', 'housesList'],
] as const)
  test(`the results go to the list that the address names, and to no other page: ${url}`, async ({ app }) => {
    await app.open(`/com/intelligent?url=${url}`, { as: 'member' })
    await app.tap('确定')
    await app.at(page)
  })

test('a renter can submit the answers with an SMS code, and the questions then start again', async ({ app }) => {
  await app.open('/com/findhouse', { settings: { 'control.mobile_secondary_verify': '1' } })
  await app.tap('我要租房')
  await chip(app, '租房方式', '合租')
  await app.tap('下一步(1/3)')
  await chooseRegion(app, '不限', '临港新区')
  // The second choice replaces the first: the posted region is 202 alone.
  await chooseRegion(app, '临港新区', '城中区', '鼓楼')
  await app.tap('下一步(2/3)')
  await app.tap('下一步(3/3)')

  const type = (label: string, text: string) => app.screen.getByLabel(label, { exact: true }).fill(text)
  await type('手机号', '139****0000')
  await app.tap('提交找房需求')
  await app.sees('请输入正确的手机号码')
  // This is how a phone fills in the number of a contact card.
  await type('手机号', '+86 139 0000 0000')
  await app.tap('提交找房需求')
  // The complaint has moved on from the number to the code, so the prefix and the spaces were
  // accepted. The request below carries the bare 13900000000.
  await app.sees('请输入正确的验证码')

  // The first tap only brings up the captcha. The second one, with its text filled in, requests
  // the code.
  await app.tap('获取验证码')
  await app.screen.getByAltText('验证码图片').waitFor()
  await type('图形验证码', CAPTCHA_TEXT)
  await app.tap('获取验证码')
  await lastQuery(app, 'send-verify-code').toMatchObject({ phone: '13900000000', type: 'login', captcha: CAPTCHA_TEXT })
  await app.sees(/\d+秒后重新发送/)

  // A whole message is filled in, with a second number (5分钟) after the code.
  await type('短信验证码', `验证码 ${TEXTED_CODE}，5分钟内有效`)
  await app.tap('提交找房需求')
  expect(await posted(app, 'houses/help/create')).toMatchObject({ buy_type: 'zufang', zlfs: '2', region: '202' })
  await app.sees('发布成功')
  await app.sees('你是首套购房还是第二套？')

  await app.open('/main/demand/houses', { as: 'adviser' })
  const lead = cardWith(app, '13900000000')
  for (const answer of ['租房', '合租']) await lead.getByText(answer, { exact: true }).waitFor()
})

test('a double tap does not skip a question, and going back shows the previous one with its answer', async ({
  app,
}) => {
  await app.open('/com/findhouse')
  await chip(app, '首套购房', '二套')
  // The second click comes when the button may already stand for the next question, yet the form
  // must stop at 2/3.
  await app.screen.getByRole('button', { name: '下一步(1/3)' }).dblclick()
  await app.sees('下一步(2/3)')
  await app.tap('下一步(2/3)')
  await app.sees('下一步(3/3)')
  // The phone's own back key and the button on the page must both go back by one question: 3 to 2,
  // then 2 to 1.
  await app.page.evaluate(() => window.phone!.pressBack())
  await app.sees('下一步(2/3)')
  await app.tap('返回')
  await app.sees('下一步(1/3)')
  await app.screen.getByRole('radio', { name: '二套', checked: true }).waitFor()
})

test('where the site wants no code, a number is enough; a refusal keeps the answers', async ({ app }) => {
  await app.fault({ path: 'houses/help/create', times: 1, status: 400, body: { status: 'error', data: '请稍后再试' } })
  await app.open('/com/findhouse', { settings: { 'control_form.control_form_house_help': '0' } })
  for (const step of [1, 2, 3]) await app.tap(`下一步(${step}/3)`)
  await app.screen.getByLabel('手机号').fill('13900000000')
  await app.tap('提交找房需求')
  await app.sees('请稍后再试')
  await app.tap('提交找房需求')
  // The number was typed once, before the refusal, so its presence here shows that the form kept
  // it.
  expect(await posted(app, 'houses/help/create', 2)).toMatchObject({ phone: '13900000000', vercode: '' })
  await app.sees('发布成功')
})
