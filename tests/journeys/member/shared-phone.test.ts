/** Several users on one phone, also with slow connections: no user sees or sends another's data. */
import { storedEarlier, type App } from '../../support/app'
import { choose } from '../../support/choices'
import { expect, test } from '../../support/journey'
import {
  fill,
  logInByCode,
  openPages,
  posted,
  sendAndStopWaiting,
  sendForm,
  storedToken,
  submitButton,
} from '../../support/steps'

const AGENT = '13800000011'
const OTHER_AGENT = '13800000012'

const back = (app: App) => app.page.evaluate(() => history.back())
/**
 * Reads the container of the pages rather than the current screen alone, which makes it a wider
 * check for another user's data.
 */
const textOfAll = (app: App) => app.page.locator('.pages').innerText()

const typedTexts = (app: App) =>
  app.screen.locator('input, textarea').evaluateAll((all: HTMLInputElement[]) => all.map(({ value }) => value))

/** Logs out and in as another user, starting and ending on the member's home. */
async function changeUser(app: App, phone: string) {
  // The header is tapped twice with different results: logged in, it leads to the page with the
  // logout, and as a visitor to the login. Waiting for 登录/注册 in between keeps the second tap from
  // coming too early.
  await app.screen.locator('.home-header').click()
  await app.tap('退出登录')
  await app.answer('确定')
  await app.sees('登录/注册')
  await app.screen.locator('.home-header').click()
  await logInByCode(app, phone)
  await app.at('mainIndex')
}

/** Opens a client from a broker's list. Resolves to the client's name. */
async function openClient(app: App) {
  await app.open('/main/crm/list', { as: 'agent' })
  const card = app.screen.getByRole('article').first()
  const client = (await card.getAttribute('aria-label'))!
  await card.getByText(client).click()
  await app.at('mainCrmDetail')
  await app.sees(client)
  return client
}

/** Invalidates the login, and sends a request that is refused for it. */
async function endSession(app: App) {
  // Requests still in flight could otherwise be refused first, and the login would end before the
  // tap below.
  await app.settled()
  // The token can no longer be renewed either, so the next request ends the session instead of
  // being repeated with a new token.
  await app.control('expire', { renew: false })
  await app.tap('跟进')
}

for (const [event, change] of [
  ['the session ends', endSession],
  [
    'another device takes over the login',
    async (app: App) => {
      // The session on the server stays valid here. Only this one answer tells the app that the
      // login is lost.
      await app.fault({ path: 'admin/client/revisit/list', times: 1, code: 4015 })
      await app.tap('跟进')
    },
  ],
  [
    'the user is switched',
    async (app: App) => {
      // Here no request is refused: the page itself asks whether to switch the user, and the
      // confirmation leads to the login.
      await app.page.evaluate(() => window.phone.tapPush({ url: '/main/demand/houses' }))
      await app.sees('是否切换用户')
      await app.answer('确定')
    },
  ],
] as const)
  test(`the next broker sees nothing of the last one when ${event}`, async ({ app }) => {
    // The name is taken from the screen before the change, to search for it afterwards.
    const client = await openClient(app)
    await change(app)
    await logInByCode(app, OTHER_AGENT)
    await app.at('mainIndex')
    // The client pages must be closed, not just covered. Going back from the home page then
    // reaches the start page and no page of the first broker.
    expect(await openPages(app)).toEqual(['mainIndex'])
    expect(await textOfAll(app)).not.toContain(client)
    await back(app)
    await app.at('indexIndex')
  })

test('an ended session shows a message, and the same user continues on the same page after a login', async ({
  app,
}) => {
  await openClient(app)
  await endSession(app)
  await app.sees('登录已失效，请重新登录')
  await logInByCode(app, AGENT)
  await app.at('mainCrmRevisitshow')
})

/** Opens the broker's first template in its form, and waits until it is filled in. */
async function editTemplate(app: App) {
  await app.screen.getByRole('button', { name: '操作' }).first().click()
  await app.tap('修改')
  await app.at('mainTemplateShow')
  // The fields exist before the record has loaded. Some text in any of them is taken as the sign
  // that the form is filled.
  await expect.poll(async () => (await typedTexts(app)).join('')).not.toBe('')
}

/** Resolves to the storage keys of records that are being edited. */
const storedRecords = (app: App) =>
  app.page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('/')))

test('a record is stored while its form is open and its user logged in', async ({ app }) => {
  await app.open('/main/template/list', { as: 'agent' })
  await editTemplate(app)
  expect(await storedRecords(app)).toHaveLength(1)
  await back(app)
  await app.at('mainTemplateList')
  // Leaving the form removes its record, so nothing is left for a later visit.
  expect(await storedRecords(app)).toEqual([])

  await editTemplate(app)
  // After a reload the list cannot hand the record over again, so the form has to fill itself from
  // storage.
  await app.page.reload()
  await expect.poll(async () => (await typedTexts(app)).join('')).not.toBe('')
  await app.control('expire', { renew: false })
  await submitButton(app).click()
  // After the reload the list is no longer open, so the app cannot check for other changes.
  await app.sees('这条数据可能已有变动，提交会覆盖这些变动，是否继续？')
  await app.answer('确定')
  await app.at('mainLoginLogin')
  // Checked on the login page: the record is removed as soon as the session ends, not only when
  // someone else logs in.
  expect(await storedRecords(app)).toEqual([])

  // The form stays open for the same user.
  await logInByCode(app, AGENT)
  await app.at('mainTemplateShow')
  // The text must come from the form that stayed open, since its stored record is already gone.
  await submitButton(app).click()
  await app.answer('确定')
  await app.sees('提交成功')
})

test('a stored record is deleted by a restart and by a refused login', async ({ app }) => {
  const restart = () => app.page.goto(app.url)
  const refuseLogin = () => app.control('expire', { renew: false }).then(() => app.page.reload())
  // Both ends start from a newly opened form, because the first one has left the page and emptied
  // the storage.
  for (const end of [restart, refuseLogin]) {
    await app.open('/main/template/list', { as: 'agent' })
    await editTemplate(app)
    await end()
    await expect.poll(() => storedRecords(app)).toEqual([])
  }
})

test('a record can be edited if the storage is full, and expired records are deleted at the next start', async ({
  app,
}) => {
  await app.open('/main/template/list', { as: 'agent' })
  await app.page.evaluate(() => {
    // Fills the storage completely. Each size is written until the quota throws, then halved, from
    // 4,194,304 characters down to 1, where the shift gives 0 and ends the loop. Large pieces fill
    // quickly, and small ones close the remaining gap.
    for (let size = 2 ** 22; size; size >>= 1) {
      try {
        // The keys begin with a slash, like those of real records, and the tiny time makes them
        // long expired.
        for (;;) localStorage.setItem(`/old/${Math.random()}`, JSON.stringify({ value: 'x'.repeat(size), time: 1 }))
      } catch {}
    }
  })
  await editTemplate(app)
  await back(app)
  await app.at('mainTemplateList')
  // The old entries are still there, so opening and leaving a form does not clear them. Only the
  // reload below does.
  expect(await storedRecords(app)).not.toEqual([])
  await app.page.reload()
  await expect.poll(() => storedRecords(app)).toEqual([])
})

test('a broker cannot open a record that another one has stored to edit', async ({ app }) => {
  await app.open('/main/template/list', { as: 'agent' })
  await editTemplate(app)
  // Puts another account's entries over the current ones, while the record of the first broker
  // stays. After the reload the app starts with the other login and must refuse that record.
  await app.page.evaluate((stored) => Object.assign(localStorage, stored), storedEarlier('uncertifiedAgent'))
  await app.page.reload()
  await app.sees('数据已过期，请返回列表重新打开')
})

test('the values passed to a page are kept after a reload, but not for another user', async ({ app }) => {
  await app.open('/main/entrust/sale', { as: 'agent' })
  await app.tap('发布房源')
  // This name is not typed here. It comes with the step from the list to the form, and the reload
  // below has to preserve it.
  await expect.poll(() => typedTexts(app)).toContain('周雨桐')
  await app.page.reload()
  await expect.poll(() => typedTexts(app)).toContain('周雨桐')

  await app.control('expire', { renew: false })
  await app.page.reload()
  await logInByCode(app, OTHER_AGENT)
  await app.at('mainSaleShow')
  // Waiting for the new user's own phone number shows that the form is filled again. Only then
  // does the absence of the old name prove anything.
  await expect.poll(() => typedTexts(app)).toContain(OTHER_AGENT)
  expect(await typedTexts(app)).not.toContain('周雨桐')
})

test('a request of one broker is not retried with the token of another', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await app.tap('累计客户')
  await app.screen.getByRole('button', { name: '客户跟进' }).first().click()
  await app.at('mainCrmRevisitshow')
  await choose(app, '跟进方式', '微信')
  await choose(app, '跟进状态', '已约看')
  await app.screen.getByLabel('跟进内容', { exact: true }).fill('想看江景房')
  // The token has expired, but the response that says so is late.
  const path = 'admin/client/revisit/create'
  // The held answer offers a new token, which would normally make the app send the request again.
  // By the time it arrives, another broker is logged in.
  const release = await app.hold({ path, times: 1, code: 4011, data: { access_token: 'next' } })
  // The form is left while the request is still unanswered, so the test must be free to go on
  // without its result.
  await sendAndStopWaiting(app, path, () => submitButton(app).click())
  await back(app)
  await app.answer('确定')
  await app.at('mainCrmList')
  await back(app)
  await app.at('mainIndex')
  await changeUser(app, OTHER_AGENT)
  await release()
  await app.settled()
  // Still one request: the old one was not repeated in the name of the new broker.
  expect(await app.requests(path)).toHaveLength(1)
})

test('each broker keeps their own quick replies', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  // The phone in each row is the next user, not the writer. The first broker saves 林晓在 and hands
  // over to the second, who saves 子轩在 and hands back, so the first must find 林晓在 at the end.
  for (const [phone, reply] of [
    [OTHER_AGENT, '林晓在'],
    [AGENT, '子轩在'],
  ] as const) {
    await app.tap('快捷回复')
    // Both brokers tap the same initial text. The second would not find it if the reply of the
    // first were shared.
    await app.tap('您好,在的。')
    await app.screen.locator('textarea').fill(reply)
    await app.tap('保存')
    await app.at('mainImtipsList')
    await back(app)
    await app.at('mainIndex')
    await changeUser(app, phone)
  }
  await app.tap('快捷回复')
  await app.sees('林晓在')
})

test("changing from broker to adviser replaces the menu and closes the broker's pages", async ({ app }) => {
  await app.open('/main/crm/list', { as: 'agent' })
  // Only the account type in the real profile is changed, so any difference that follows is due to
  // the type alone. The menu is taken from a real adviser for the same reason.
  const { data, ...answer } = await app.ask<object>('user/profile', 'agent')
  await app.fault({ path: 'user/profile', body: { ...answer, data: { ...data, account_type_key: 'adviser' } } })
  await app.fault({ path: 'menu/gen', body: await app.ask('menu/gen?key=admin_menu', 'adviser') })
  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/index' }))
  await app.at('mainIndex')
  await app.sees('入驻楼盘')
  await app.misses('二手房源')
  // Going back leads to the start page, which shows that the client list opened first is no longer
  // in the stack.
  await back(app)
  await app.at('indexIndex')
})

/**
 * The event makes the app look at the profile again, as if the user had returned to it. The second
 * menu request is the sign that the new type has arrived, so the page must have caused exactly one
 * such request before this call.
 */
async function becomeBroker(app: App) {
  const { data, ...answer } = await app.ask<object>('user/profile', 'member')
  await app.fault({ path: 'user/profile', body: { ...answer, data: { ...data, account_type_key: 'agent' } } })
  await app.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await expect.poll(async () => (await app.requests('menu/gen')).length).toBe(2)
}

test('the checkout stays open if the account type changes during a payment', async ({ app }) => {
  await app.open('/main/order/list', { as: 'member' })
  await app.tap('去支付')
  await app.tap('微信支付')
  await app.tap('立即支付')
  // The payment must be in progress before the type changes, or the test would cover an ordinary
  // checkout.
  await app.text('取消').waitFor()
  await becomeBroker(app)
  await app.tap('取消')
  await app.sees('取消支付')
  await app.at('mainPayPay')
})

test('a form keeps its text if the account type changes', async ({ app }) => {
  await app.open('/ask/answer?id=7', { as: 'member' })
  await app.screen.getByRole('textbox').fill('这个回答写了很久很久')
  await becomeBroker(app)
  await app.tap('提交回答')
  // The change of type must not rebuild the form, because the text would be lost before it is
  // sent.
  expect(await posted(app, 'comment/create')).toMatchObject({ content: '这个回答写了很久很久' })
})

test('a login returns to the page that required it, without a duplicate in the page stack', async ({ app }) => {
  await app.open('/ask/detail?id=7')
  await app.tap('我来回答')
  await logInByCode(app, '13800000001')
  await app.at('housesAskDetail')
  // The detail page was already open when the login was asked for, so returning must reuse it
  // instead of opening it a second time.
  expect(await openPages(app)).toEqual(['housesAskDetail'])
})

test('a user who may not see the page that asked for the login ends on the home page and reads why', async ({
  app,
}) => {
  // Opened as a visitor, so the app asks for a login first. The account used next is a member's,
  // for whom this page is not meant.
  await app.open('/main/crm/list')
  await logInByCode(app, '13800000001')
  await app.at('mainIndex')
  await app.sees('当前登录用户不可访问该页面')
})

test('the user is not treated as a visitor while the automatic login is in flight', async ({ app }) => {
  await app.fault({ path: 'user/profile', delay: 2500 })
  // Opened with early so that the test acts while the delayed profile is still awaited.
  await app.open('/ask/detail?id=7', { as: 'member', early: true })
  await app.sees('设置最佳')
  // The button for visitors must be absent once the page has recognised its owner.
  expect(await app.text('我来回答').count()).toBe(0)

  // A tap on a page that needs a login waits with an overlay. If the login page has opened, it closes after the login.
  await app.fault({ path: 'user/profile', delay: 7000 })
  await app.open('/ask/detail?id=8', { as: 'member', early: true })
  await app.tap('我来回答')
  await app.sees('加载中...')
  await app.at('mainLoginLogin')
  // No login is entered here. The late profile alone completes the login and closes the login
  // page.
  await app.at('housesAskAnswer')
})

test('an automatic login is retried after a server error', async ({ app }) => {
  await app.fault({ path: 'user/profile', times: 1, status: 502 })
  await app.open('/im/list', { as: 'member', early: true })
  await app.sees('陈静')
})

test('menu keys that could not be read are asked for again', async ({ app }) => {
  // Two failures are set up, so the home page opens without its menu entries, as the count of 0
  // below confirms.
  await app.fault({ path: 'menu/gen', times: 2, status: 500 })
  await app.open('/main/index', { as: 'agent' })
  await app.sees('林晓')
  expect(await app.text('二手房源').count()).toBe(0)
  await app.tap('客户管理')
  await app.at('mainCrmList')
  await back(app)
  // Coming back to the page asks for the menu again, and this time the answer arrives.
  await app.sees('二手房源')
})

test('settings without a response delay only the first page, and only briefly', async ({ app }) => {
  // This hold is not released, so the settings stay without an answer for the whole test. The
  // first page has to open regardless.
  await app.hold({ path: '/system_setting.json' })
  await app.open('/house/list')
  await app.at('housesList')
  // Stop the clock. If this page also waited for the settings, it would never open, because no timeout could end.
  await app.ownPage.clock.install()
  await app.ownPage.clock.pauseAt(Date.now() + 60_000)
  await app.page.evaluate(() => history.back())
  await app.at('indexIndex')
})

test('a user without a phone binds one to their own account, or logs out', async ({ app }) => {
  await app.open('/main/order/list', { as: 'memberWithoutPhone' })
  await app.at('mainBind')
  await app.tap('频道导航')
  await app.sees('请先绑定手机号')
  await app.sees('取消绑定')
  await back(app)
  await app.answer('确定')
  await app.at('mainIndex')
  // Refusing to bind a phone ends the login, so its token must be gone from storage too.
  expect(await storedToken(app)).toBeNull()

  await app.reset()
  await app.open('/main/order/list', { as: 'memberWithoutPhone' })
  await sendForm(app, { 手机号码: '13900005555', 验证码: '123456' })
  await app.at('mainIndex')
  await app.sees('吴桐')
  // The id shows that the phone was bound to the user already logged in and not to a new account.
  expect((await app.requests('phone/bind'))[0]).toMatchObject({ user_id: 2 })
})

test('renewing a token in one window does not replace a login from another window', async ({ app }) => {
  await app.open('/main/index', { as: 'agent' })
  await app.sees('ID-11')
  // Stands for a login in another window: storage now holds the other account, while the open page
  // still works with the first.
  await app.page.evaluate((stored) => Object.assign(localStorage, stored), storedEarlier('uncertifiedAgent'))
  // Unlike in the tests above, renewing is allowed here, so the next request leads to a new token.
  await app.control('expire', {})
  await app.tap('我的钱包')
  await app.sees('￥500.00')
  // The renewed token must not be written over the newer login in storage.
  expect(await storedToken(app)).toContain('demo-uncertifiedAgent')
})

test("a visitor's input is kept for the login that it required, but not for a later one", async ({ app }) => {
  const area = () => app.screen.getByRole('form').getByRole('textbox').first()
  async function typeAndSend(text: string) {
    await app.tap('二手房')
    await area().fill(text)
    await submitButton(app).last().click()
    await app.answer('确定')
    await app.at('mainLoginLogin')
  }
  await app.open('/house/price')
  await typeAndSend('88')
  // Leaving the login page gives up the attempt, and the kept input has to be dropped with it.
  await back(app)
  await app.at('housesPricePrice')
  await back(app)
  await app.at('indexIndex')
  await app.tap('我的')
  await app.tap('登录/注册')
  await logInByCode(app, AGENT)
  await app.at('mainIndex')
  await app.page.evaluate(() => window.phone.tapPush({ url: '/house/price' }))
  await app.at('housesPricePrice')
  await app.tap('二手房')
  // The login further up was a separate one, started from the home page, so the form opens with
  // its initial 0 and not with 88.
  expect(await area().inputValue()).toBe('0')

  await app.open('/house/price')
  await typeAndSend('99')
  await logInByCode(app, AGENT)
  await app.at('housesPricePrice')
  await app.tap('二手房')
  // The same steps without giving up: this login is the one the form asked for, so 99 comes back.
  await expect.poll(() => area().inputValue()).toBe('99')
})

test('text typed in a session that ended is there again for its user, and not for another', async ({ app }) => {
  // An empty text marks the user who must not get the form back and lands on the home page. For
  // the first broker, the typed address has to be there again.
  for (const [phone, text] of [
    [OTHER_AGENT, ''],
    [AGENT, '门口贴了封条'],
  ] as const) {
    await app.open('/main/xiaoqu/show?formName=view_xiaoqu', { as: 'agent' })
    // The address is typed before the session ends. Filling in the name afterwards starts the
    // search that is refused.
    await fill(app, { 小区地址: '门口贴了封条' })
    await app.fault({ path: 'search/community', times: 1, code: 4015 })
    await fill(app, { 小区名称: '江湾雅苑' })
    await logInByCode(app, phone)
    await app.at(text ? 'mainXiaoquShow' : 'mainIndex')
    if (text) await expect.poll(() => app.screen.getByLabel('小区地址', { exact: true }).inputValue()).toBe(text)
  }
})
