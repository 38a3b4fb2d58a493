/** The publish page, the quick forms, and publishing beyond the quota. */

import type { CommunityRecord } from '../../../src/api/records/community'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { chooseFiles, picture } from '../../support/media'
import { fill, phoneAnswers, shownQuery } from '../../support/steps'
import { card, form, operate, pickCommunity, stored, submit } from './steps'

const TITLE = '滨江花园 精装两房'
/** The values that a community's page passes to the quick form. */
const given = { values: { community_id: 1, community_title: '滨江花园' } }

/**
 * Fills what the quick forms for sale and rental share. The total number of floors comes in
 * through `more`, because its label differs between the two: 楼栋总楼层 for a rental, 总楼层 for a sale.
 */
async function fillQuickForm(app: App, more: Record<string, string>) {
  await fill(app, { ...more, 所在楼层: '3', 房源标题: TITLE, 房源描述: '拎包入住。' })
  await chooseFiles(app, form(app).getByText('相册/拍照'), await picture(app))
}

test('a member can publish a rental with the quick form, and pin it with the balance', async ({ app }) => {
  // The setting supplies the label of the entry that is tapped next, so the two texts have to
  // agree.
  await app.open('/pages/issue', { as: 'member', settings: { 'publish.mainRentSimple_name': '我要出租' } })
  await app.tap('我要出租')
  await app.at('mainRentSimple')
  await pickCommunity(app, '小区名称', '滨江花园')
  await fillQuickForm(app, { 出租面积: '68', 楼栋总楼层: '11' })
  // There is no tab for refresh plans, because the site has none for rentals.
  expect(await app.screen.getByRole('tab').allInnerTexts()).toEqual(['置顶'])
  await app.tap('置顶3天')
  await submit(app)
  // The publication is free, but the plan has to be paid.
  await app.at('mainPublishResfee')
  await app.sees('29.7')
  await app.tap('立即发布')
  await app.at('mainPayPay')
  await app.tap('余额支付')
  await app.tap('立即支付')
  await app.misses('立即支付')

  // The stored listing is polled because it stops being a draft only once the payment has been
  // handled, which can be later than the page's reaction.
  await expect.poll(async () => (await stored(app, 'rent', 'member'))[0]).toMatchObject({ title: TITLE, is_draft: 0 })
  const [listing] = await stored(app, 'rent', 'member')
  expect(listing).not.toHaveProperty('refresh_goods_id')
  await app.open('/main/wallet', { as: 'member' })
  // The plan costs 29.70, and 470.30 + 29.70 = 500.00, so this balance fits a single charge
  // against 500.
  await app.sees('470.30')
  await app.open('/main/rent/list', { as: 'member' })
  await card(app, TITLE).getByText('置顶', { exact: true }).first().waitFor()
})

test("a home published from a community's page gets the community's location", async ({
  app: seller,
  otherPhone: buyer,
}) => {
  await seller.open('/xiaoqu/detail?id=1', { as: 'agent' })
  await seller.tap('我要卖房')
  await seller.at('mainSaleSimple')
  await fillQuickForm(seller, { 总楼层: '11' })
  await submit(seller)
  await seller.at('saleXiaoquDetail')

  // The form was given no location, so these five fields can only have come from the community.
  // They are read from the portal and not written out here, which keeps the test independent of
  // the fixture's values.
  const { region, cate_line, cate_metro, address, map } = await seller.read<CommunityRecord>('community/get?id=1')
  const [home] = await stored(seller, 'sale')
  expect(home).toMatchObject({ title: TITLE, community_id: 1, region, cate_line, cate_metro, address, map })
  // A buyer's search by the community's region has to find the home, which shows that the copied
  // region also works as a filter and is not merely stored.
  const found = await buyer.read<{ id: number }[]>(`sale/list?region=lk:${region}&p=200`)
  expect(found.map(({ id }) => id)).toContain(home!.id)
  await buyer.open(`/sale/detail?id=${home!.id}`)
  await buyer.sees(new RegExp(` - ${address}$`))
})

test('beyond the quota the full form gives way to the fee page, and leaves a draft', async ({ app }) => {
  await app.open('/main/sale/list', { as: 'agentWithoutQuota' })
  await app.tap('新增房源')
  await app.tap('车位出售')
  await fill(app, { 车位标题: '近电梯车位', 车位描述: '产权车位。' })
  await submit(app)
  await app.sees('发布次数已超额，付费后则可以正常发布')
  await app.at('mainPublishResfee')
  // Listings come newest first, so the first one is the draft just left behind. Its id becomes a
  // string because query values are strings.
  const query = { id: String((await stored(app, 'sale', 'agentWithoutQuota'))[0]!.id), object_type: 'sales' }
  expect(shownQuery(app)).toEqual(query)
  await app.page.goBack()
  await app.at('mainSaleList')

  await card(app, '近电梯车位').getByText('未发布').waitFor()
  // Putting the draft on the shelf is refused, while publishing it from the action menu leads back
  // to the fee page. The query must equal the earlier one, so both visits concern the same draft.
  await operate(app, '近电梯车位', '上架')
  await app.answer('确定')
  await app.sees('上架失败!请先付费发布')
  await operate(app, '近电梯车位', '操作', '发布')
  await app.at('mainPublishResfee')
  expect(shownQuery(app)).toEqual(query)
})

test('beyond the quota the quick form gives way to the same page, which charges for the chosen plan too', async ({
  app,
}) => {
  // `given` stands in for the visit to a community's page, so the form starts with its community
  // filled in.
  await app.open('/main/sale/simple', { as: 'agentWithoutQuota', given })
  await fillQuickForm(app, { 总楼层: '11' })
  await app.tap('智能刷新3次')
  await submit(app)
  await app.at('mainPublishResfee')
  await app.sees('￥13')
  await app.tap('立即发布')
  await app.at('mainPayPay')
  const [draft] = await stored(app, 'sale', 'agentWithoutQuota')
  // The order is compared with the stored draft, not with a fixed plan id: the plan chosen in the
  // form has to be saved with the draft and reach the order from there.
  expect((await app.requests('order/create')).at(-1)!.body).toMatchObject({
    good_type: 'publish',
    object_type: 'sales',
    title: TITLE,
    top_goods_id: '',
    refresh_goods_id: draft!.refresh_goods_id,
    is_publish_count_limit: 1,
  })

  // The phone's answer to the payment request has to be in place before the tap that triggers it.
  await phoneAnswers(app, 'payment', 'request', 'success')
  await app.tap('微信支付')
  await app.tap('立即支付')
  // Only after payment may the same listing turn from a draft into a valid publication, so its
  // stored state is polled.
  await expect
    .poll(async () => (await stored(app, 'sale', 'agentWithoutQuota'))[0])
    .toMatchObject({ title: TITLE, community_id: 1, is_draft: 0, is_valid: 1 })
})

test('a declined paid plan leaves one draft at the same price, which can still be published for free', async ({
  app,
}) => {
  await app.open('/xiaoqu/detail?id=1', { as: 'agent' })
  await app.tap('我要卖房')
  await app.at('mainSaleSimple')
  await fillQuickForm(app, { 总楼层: '11' })
  await app.tap('置顶')
  await app.tap('置顶3天')
  await submit(app)
  await app.at('mainPublishResfee')
  await app.sees('￥29.7')

  // Opening the list directly leaves the fee page without paying. The plan must survive that, so
  // publishing from the list has to show 29.7 again.
  await app.open('/main/sale/list', { as: 'agent' })
  await operate(app, TITLE, '操作', '发布')
  await app.sees('￥29.7')
  await app.page.goBack()
  await operate(app, TITLE, '上架')
  await app.answer('确定')
  await card(app, TITLE).getByText('已上架').waitFor()
  // The listing went through the fee page twice and was then put on the shelf. A single stored
  // listing with this title shows that none of these steps made a copy.
  expect((await stored(app, 'sale')).filter(({ title }) => title === TITLE)).toHaveLength(1)
})

test('the fee page also opens if the server refuses with HTTP status 500 and no text', async ({ app }) => {
  await app.open('/main/sale/simple', { as: 'agentWithoutQuota', given })
  await fillQuickForm(app, { 总楼层: '11' })
  // The id 7 exists only in this staged refusal, so finding it in the fee page's query shows that
  // the page takes the id from the response's data, even with an HTTP error.
  const data = { object_id: 7, object_type: 'sales' }
  const body = { status: 'error', code: 2005, data }
  await app.fault({ path: 'admin/sale/simple-publish', times: 1, status: 500, body })
  await submit(app)
  await app.at('mainPublishResfee')
  expect(shownQuery(app)).toEqual({ id: '7', object_type: 'sales' })
})

test('a refusal that leads to no fee shows its reason', async ({ app }) => {
  await app.open('/main/sale/simple', { as: 'agentWithoutQuota', given })
  await fillQuickForm(app, { 总楼层: '11' })
  // The code decides the outcome: 2005 opens the fee page in the test above, whereas 2006 has to
  // keep the user here and show the server's message after the form's own prefix.
  await app.fault({ path: 'admin/sale/simple-publish', times: 1, code: 2006, message: '今日发布已达上限' })
  await submit(app)
  await app.sees('提交失败，原因: 今日发布已达上限')
})

test('the quick form can be retried if its plans fail to load', async ({ app }) => {
  // Only the first request for the plans fails, so the tap on the retry button gets a real answer
  // and the plans' section can appear.
  await app.fault({ path: 'resource-fee-day/list', times: 1, status: 500 })
  await app.open('/main/sale/simple', { as: 'member' })
  await app.screen.getByRole('button', { name: /重|刷新/ }).tap()
  await app.sees('推广方式')
})
