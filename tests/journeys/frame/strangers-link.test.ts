/** Links by strangers, for example in a listing, a message or a QR code, must not act on behalf of the user. */
import { accounts } from '../../../portal/city/users'
import { success } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, field, posted, sendForm, submitButton } from '../../support/steps'

test('a link cannot prefill the phone number or SMS code', async ({ app }) => {
  await app.open('/main/userinfo/bindphone?phone=13900000000&vercode=123456', { as: 'member' })
  expect(await field(app, '手机号码').inputValue()).toBe('')
  // Submitting shows that the values are not kept behind the empty fields: the page stays open and
  // no request to bind a phone goes out.
  await submitButton(app).click()
  await app.sees('绑定手机')
  expect(await app.requests('phone/bind')).toEqual([])
})

// Each case pairs an address that names another form with a label from the form that belongs to
// the page.
for (const [address, own] of [
  ['/main/demand/show?formName=auth_bank&titles=领取奖励&value=6222000000000000', '预算金额'],
  ['/main/userinfo/usercertShow?formName=user_close&title=领取购房红包', '身份证图片'],
] as const)
  test(`a link cannot replace a page's form: ${address}`, async ({ app }) => {
    await app.open(address, { as: 'member' })
    // Waiting for the page's own label comes first, because the count of zero below would also
    // hold for a page that is still blank.
    await app.sees(own)
    await app.settled()
    // The pattern covers the beginning of the titles and of the bank value in the links, so
    // neither may show up anywhere on the page.
    expect(await app.text(/领取|6222/).count()).toBe(0)
  })

test('a link cannot change the decision of the form that refuses a report', async ({ app }) => {
  // The link asks for status 1, but the form has to send 4, its own decision. The id may come from
  // the link, as it only says which report is meant.
  await app.open('/main/client/nocheckshow?id=1&status=1', { as: 'resident' })
  await sendForm(app, { 不通过原因: '信息不实' })
  expect(await posted(app, 'admin/distribution/client/check')).toMatchObject({ id: '1', status: 4 })
})

test('a page that sells a promotion shows the name of the promoted record', async ({ app }) => {
  // The expected name is read from the portal by the same id, so the test does not depend on
  // particular sample data.
  const { title } = await app.read<{ title: string }>('sale/get?id=9')
  await app.open('/main/top/pay?id=9&object_type=sales', { as: 'agent' })
  await app.sees(title)
  // The type in the address decides where the id is looked up: here the name has to be the
  // nickname of an agent instead of the title of a sale.
  await app.open('/main/top/pay?id=12&object_type=agencies', { as: 'agent' })
  await app.sees((await app.read<{ nickname: string }>('user/agent/get?id=12')).nickname)
})

// The `%` stands for the name of the subject, so a question titled "A" is expected as "回答：A".
for (const [address, path, title] of [
  ['/house/comment/form?object_id=1', 'houses/get?id=1', '%点评'],
  ['/house/comment/form?object_id=1&object_type=communities', 'community/get?id=1', '%点评'],
  ['/shop/comment/form?id=14', 'user/get?share_from=14', '%点评'],
  ['/ask/answer?id=1', 'question/get?id=1', '回答：%'],
] as const)
  test(`a form for a review or an answer shows its subject: ${address}`, async ({ app }) => {
    const record = await app.read<{ title?: string; nickname?: string }>(path)
    await app.open(address, { as: 'member' })
    // Records without a title, such as a user, are named by their nickname.
    await app.sees(title.replace('%', record.title ?? record.nickname!))
  })

for (const [address, as, title] of [
  ['/main/client/nocheckshow?id=1', 'resident', /^.+：审核不通过$/],
  ['/main/crm/revisitshow?client_id=1', 'agent', '周雨桐：跟进'],
  ['/main/merchant/show?distribution_id=1', 'agent', '春风里分销：报备'],
  ['/main/follow/show?formName=sale_follow&appointment_id=1', 'agent', '王先生：跟进'],
  ['/main/follow/show?formName=brokerrent_follow&demand_id=2', 'agent', '周雨桐：跟进'],
] as const)
  test(`a form about a client shows the client's name: ${address}`, async ({ app }) => {
    await app.open(address, { as })
    // A plain string is also used as a pattern here and may match a part of the title; only the
    // first case is anchored at both ends. Polling allows for a name that arrives after the page
    // has opened.
    await expect.poll(() => app.page.title()).toEqual(expect.stringMatching(title))
  })

test('an external page is labelled with its host, not with a title from the link', async ({ app }) => {
  // The address lies on the app's own host, and even there the title "登录" from the link must not
  // appear.
  await app.open(`/pages/webview?title=登录&url=${app.url}/pictures/panorama/1.html`)
  await app.screen.locator('iframe[title=外部链接]').waitFor()
  await app.sees(`网页由 ${new URL(app.url).host} 提供`)
  expect(await app.text('登录').count()).toBe(0)
  // The mobile site shows a panorama from any URL, so its host has to be named.
  await app.open('/house/pano/detail?url=https://vr.example.com/1')
  await app.sees('网页由 vr.example.com 提供')
})

// The values are ones that a lookup or a parser could stumble over: coordinates far out of range,
// a missing or empty id, a script as a URL, and `constructor`, which a plain JavaScript object
// inherits, so that a lookup by this key finds something.
for (const [address, message] of [
  ['/house/map/house?map=1e20,1e20&object_type=sales&id=1', '医疗'],
  ['/im/detail', '请从好友列表中选择聊天对象'],
  ['/pages/webview?url=javascript:alert(1)', '无法打开该链接'],
  ['/com/agreement?key=', '暂无相关数据...'],
  ['/com/ranking?id=', '暂无相关数据...'],
  ['/main/top/pay?id=9&object_type=constructor', '请联系管理员设置置顶价格'],
  ['/house/comment?id=99999999', '内容不存在或已被删除'],
  ['/com/topic/detail?id=99999999', '暂无相关数据...'],
] as const)
  test(`a link to an unknown record shows that it does not exist: ${address}`, async ({ app }) => {
    await app.open(address, { as: 'agent' })
    await app.sees(message)
    // The message alone is not enough: the app must also get there without any complaint being
    // recorded.
    expect(app.complaints).toEqual([])
  })

test("a link's sharer is the contact only if the site lets them share in their own name", async ({ app }) => {
  const bar = () => app.screen.getByRole('group', { name: '分享人' })
  // The last sharer has an id that no account is expected to have. It must neither show the bar
  // nor make the listing itself look deleted.
  for (const [sharer, count] of [
    [accounts.adviser, 1],
    [accounts.member, 0],
    [{ id: 99999999 }, 0],
  ] as const) {
    await app.open(`/house/detail?id=1&share_from=${sharer.id}`)
    // The bar could still be on its way, so a count of zero means something only after the page
    // has settled.
    await app.settled()
    expect(await bar().count()).toBe(count)
    expect(await app.text('内容不存在或已被删除').count()).toBe(0)
  }
  // The member who was refused above becomes the contact once the setting lists that account type,
  // so the setting decides and not the link.
  await app.open(`/house/detail?id=1&share_from=${accounts.member.id}`, {
    settings: { 'control_m.control_m_share_account': ['member'] },
  })
  await bar().waitFor()
})

test('a number in a listing is called, a code for the network is not', async ({ app }) => {
  const listing = await app.read<object>('sale/get?id=1')
  // The rest of the listing is kept, and only the phone is replaced by a code with `*` and `#`,
  // which a dialler could run instead of calling a number.
  await app.fault({ path: 'sale/get', status: 200, body: success({ ...listing, phone: '*21*13900000000#' }) })
  await app.open('/sale/detail?id=1', { settings: { 'secret_no.is_open_secret_no': '0' } })
  await button(app, '电话咨询').last().click()
  await app.sees('暂无联系方式')
  // The message might appear in addition to a call, so the log of the dialler is checked as well.
  expect(await app.phoneCalls('dialler', 'call')).toEqual([])
})
