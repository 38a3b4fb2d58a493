/** Demands, leads and entrustments. */
import { expect, test } from '../../support/journey'
import { field, lastRequest, posted, shownQuery } from '../../support/steps'
import { pickCommunity } from '../publishing/steps'
import { buttonOf, card, operate, send } from './steps'

/**
 * The title identifies the same home in the owner's list, the broker's list and the published
 * listing.
 */
const HOME = '江景三房诚售'

// Both roles work on one entrustment in turn, so the steps depend on each other: it must be
// accepted before it can be published, and published before the owner can open it.
test('an owner entrusts, a broker accepts and publishes, and the owner sees the listing', async ({ app }) => {
  await app.open('/main/entrust/sale', { as: 'member' })
  await app.tap('新增出售委托')
  await send(app, { 标题: HOME, 面积: '120', 售价: '300' })
  await app.at('mainEntrustSale')
  await card(app, HOME).getByText('待接受').waitFor()

  await app.open('/main/entrust/sale', { as: 'agent' })
  // Also waits for the list to load, which the counts below need because `count` does not wait.
  await card(app, HOME).getByText('300万').waitFor()
  await operate(app, HOME, '接受委托')
  expect(await app.text('新增出售委托').count()).toBe(0)
  // Another broker has accepted that one.
  expect(await card(app, '望江府四房').getByRole('button').count()).toBe(0)
  await app.answer('确定')
  // The owner's number on the card shows that the acceptance has gone through, before the next
  // step uses the card.
  await card(app, HOME).getByText('13800000001').waitFor()
  await operate(app, HOME, '发布房源')
  await app.at('mainSaleShow')
  await pickCommunity(app, '小区', '滨江花园')
  await send(app, { 所在楼层: '9', 总楼层: '18', 房源标题: HOME, 房源描述: '业主委托出售。' })
  await app.at('mainEntrustSale')
  // Area, price and phone were not typed into this form but come from the entrustment. The unit
  // price is derived: 300万 is 3,000,000, and divided by 120 that makes 25000.
  expect(await posted(app, 'admin/sale/create')).toMatchObject({
    mj: '120',
    zj: '300',
    dj: '25000',
    fd_phone: '13800000001',
  })
  await card(app, HOME).getByText('已发布').waitFor()

  await app.open('/main/entrust/sale', { as: 'member' })
  await app.tap(HOME)
  await app.at('saleDetail')
  await app.sees(HOME)
})

test('the form to publish an entrusted rental contains its rent, and a refused acceptance shows the reason', async ({
  app,
}) => {
  // Set before the page opens, so that the list is already loaded under this fault.
  await app.fault({ path: 'admin/rent/entrust/list', spoil: 'numbers' })
  await app.open('/main/entrust/rent', { as: 'agent' })
  await app.fault({ path: 'admin/rent/entrust/accept', message: '该委托已接受' })
  await operate(app, '春晓苑两房', '接受委托')
  await app.answer('确定')
  await app.sees('该委托已接受')
  // Uses another entrustment, because the first one was refused and stays unaccepted.
  await operate(app, '滨江花园一房', '发布房源')
  await app.at('mainRentShow')
  // Polled, because the form may be on screen before its values are filled in.
  await expect.poll(() => field(app, '租金').inputValue()).toBe('2400')
})

test('an owner invites brokers from two pages, removes one, and cancels another entrustment', async ({ app }) => {
  await app.open('/main/entrust/sale', { as: 'member' })
  await operate(app, '滨江花园三房', '撤销')
  await app.answer('确定')
  await card(app, '滨江花园三房').getByText('已取消').waitFor()

  await operate(app, '梧桐里两房', '添加经纪人')
  await app.tap('添加委托经纪人')
  // Submits with no broker ticked. The refused attempt still counts as a request, which is why the
  // check below reads the second one.
  await app.tap('添加为经纪人')
  await app.answer('确定')
  await app.sees('经纪人不能为空')

  const tick = (name: string) => app.screen.getByRole('checkbox', { name }).tap()
  // 陈静 is tapped twice and so ends up unticked. With 朱建国 from the next page three brokers remain,
  // matching the three ids sent, so the ticks of the first page outlast the change of page.
  for (const name of ['王磊', '陈静', '刘芳', '陈静']) await tick(name)
  await app.tap('下一页')
  await tick('朱建国')
  await app.tap('添加为经纪人')
  await app.answer('确定')
  await app.at('mainBrokerSale')
  expect(await posted(app, 'admin/sale/entrust/arc/create', 2)).toEqual({ entrust_id: '3', be_entrust_id: '15,18,23' })

  await operate(app, '朱建国', '删除')
  await app.answer('确定')
  await app.misses('朱建国')
})

test('a home entrusted from a listing without a broker names no broker', async ({ app }) => {
  await app.open('/main/entrust/show?formName=rententrust', {
    as: 'member',
    given: { title: '帮我出租', values: { be_entrust_id: 0 } },
  })
  await app.sees('帮我出租')
  await send(app, { 标题: '两房出租', 面积: '70' })
  const sent = await posted(app, 'admin/rent/entrust/create')
  // The name was not typed in the form, so it has to be filled in by the app.
  expect(sent).toMatchObject({ fd_name: '周雨桐' })
  // The given id 0 stands for no broker and must be left out, not sent as a 0.
  expect(sent).not.toHaveProperty('be_entrust_id')
})

test('a member edits a demand, and a broker calls about it directly', async ({ app }) => {
  await app.open('/main/demand/sale', { as: 'member' })
  await operate(app, '260万', '编辑')
  // Waits until the record is in the form. If it were sent earlier, the community could be missing
  // from the demand.
  await expect.poll(() => field(app, '意向小区').textContent()).toContain('滨江花园')
  await send(app, { 预算金额: '280' })
  await app.at('mainDemandSale')
  await card(app, '280万').getByText('滨江花园,').waitFor()

  await app.open('/main/demand/brokersale', { as: 'agent' })
  await card(app, '280万').getByText('13800000001').tap()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toEqual([['13800000001']])
  // The call goes straight to the member's number, without a request for a substitute number.
  expect(await app.requests('secret-no/get')).toEqual([])
})

test('a lead can only be followed up once, also if the portal sends its status as a string', async ({ app }) => {
  // Reads the real lead first, so that the answer below differs from it in the status alone.
  const [lead] = await app.read<object[]>('admin/houses/help/list', 'adviser')
  // Applies to the first load of the list. After the follow-up the list comes from the portal
  // again and can show the new status.
  await app.fault({
    path: 'admin/houses/help/list',
    times: 1,
    body: { status: 'success', data: [{ ...lead, status: '0' }] },
  })
  await app.open('/main/demand/houses', { as: 'adviser' })
  await app.tap('填写跟进情况')
  await app.sees('王先生：跟进')
  await send(app, { 跟进内容: '约了周六看房。' })
  await app.at('mainDemandHouses')
  // The exact body: although the status arrived as the string '0', the new one is sent as the
  // number 1.
  expect((await lastRequest(app, 'admin/houses/help/update')).body).toEqual({
    id: 1,
    content: '约了周六看房。',
    status: 1,
  })
  await card(app, '约了周六看房。').getByText('已跟进').waitFor()
  // Checked after 已跟进 has appeared, so the list is up to date when the missing button is counted.
  expect(await app.text('填写跟进情况').count()).toBe(0)
})

test('brokers can call the landlords in the public pool and open the viewings of every listing', async ({ app }) => {
  await app.open('/main/public/sale', { as: 'member' })
  await app.sees('仅经纪人可查看公有房源')

  await app.open('/main/public/sale', { as: 'agent' })
  // The listing is found by its landlord, and its type and id must reach the list of viewings as a
  // filter.
  await buttonOf(app, '钱先生', '预约看房').tap()
  await app.at('mainAppointmentList')
  expect(shownQuery(app)).toEqual({ object_type: 'sale', object_id: '1' })
  await app.page.goBack()
  await app.tap('13900000101')
  // Tapping the number in the pool calls it as it is shown.
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toEqual([['13900000101']])
})
