/*
 * Walks through the start of the app and the checks that decide which page may open. The tests
 * about the start use `firstRun: true` to begin without consent, pass the guide or its failure,
 * and then expect the home page or the address first asked for. Later tests open an address as a
 * visitor or with a stored login and compare the route that appears. Faults and settings have to
 * be in place before the page that depends on them opens, because its requests start with it.
 * Waiting checks such as `sees` and `at` come before checks that something is absent, since
 * `count()` reads the page only once.
 */
import type { LoggedRequest } from '../../support/app'
import { expect, test } from '../../support/journey'
import { logInByCode, phoneAnswers, shownQuery, storedToken } from '../../support/steps'

test('the first start asks for consent and then shows the guide, the second one opens the home page', async ({
  app,
}) => {
  await app.open('/', { firstRun: true })
  await app.at('guideGuide')
  // The app asks again if it was closed before the user agreed.
  await app.page.goto(app.url)
  // The terms have to be readable before the user agrees, and closing them has to lead back to the
  // question.
  await app.tap('《隐私政策》')
  await app.sees('一、我们收集的信息')
  await app.tap('返回')
  // The second tap must not close the pictures.
  await app.text('同意并继续').dblclick()
  await app.tap('立即体验')
  await app.at('indexIndex')
  // A reload counts as the second start, so this passes only if the consent was stored and not
  // merely kept in memory.
  await app.page.reload()
  await app.at('indexIndex')
})

for (const [state, fault] of [
  ['fail', { status: 500 }],
  ['do not arrive', { hold: true }],
] as const)
  test(`if the pictures of the guide ${state}, the home page opens after the user has agreed`, async ({ app }) => {
    // The fault is set before the app opens, so it also meets a request for pictures made before
    // the consent. With `hold` no answer comes at all, so the app must stop waiting by itself,
    // whereas status 500 is an answer it can react to.
    await app.fault({ path: 'push/resources', query: { space_uid: 'space_ma_1640922223' }, ...fault })
    await app.open('/', { firstRun: true })
    await app.tap('同意并继续')
    await app.at('indexIndex')
  })

test('the guide shows its pictures on an iPhone that has a network only after the user has agreed', async ({ app }) => {
  const noNetwork = { path: 'push/resources', query: { space_uid: 'space_ma_1640922223' }, drop: true }
  await app.fault(noNetwork)
  await app.open('/', { firstRun: true, device: { system: 'iOS 17' } })
  // Lets the attempts made before the consent fail first, so that the pictures shown later must
  // come from a new request.
  await app.settled()
  await app.tap('同意并继续')
  await app.sees('正在努力加载中，请稍后...')
  // Sets the same fault with `times: 0`, which lets the request through from now on. No tap
  // follows, so the app has to retry on its own.
  await app.fault({ ...noNetwork, times: 0 })
  await app.sees('立即体验')
})

test('a picture of the guide whose address is "#" leads to the home page', async ({ app }) => {
  const data = [{ title: '欢迎', thumb: '/pictures/room/7.svg', url: '#' }]
  const body = { status: 'success', data: { data } }
  await app.fault({ path: 'push/resources', query: { space_uid: 'space_ma_1640922223' }, body })
  await app.open('/', { firstRun: true })
  await app.tap('同意并继续')
  await app.tap('立即体验')
  await app.at('indexIndex')
})

for (const [phone, device] of [
  ['an Android phone', { platform: 'android' }],
  ['an iPhone', { system: 'iOS 17' }],
] as const)
  test(`until the user agrees to the terms, ${phone} opens no page and sends no data`, async ({ app }) => {
    // Reduces the log to the paths of the requests, which is all that the two checks below
    // compare.
    const requests = async () => (await app.control<LoggedRequest[]>('log')).map(({ path }) => path)
    // With a login, because an iPhone keeps it when the app is deleted.
    await app.open('/sale/list?shi=3', { firstRun: true, device, as: 'member' })
    // The simulated phone reports that the app has closed, but the page goes on running, so the
    // test can see what happens after an exit.
    await phoneAnswers(app, 'shell', 'exit', 'success')
    await app.at('guideGuide')
    // Tries the ways past the question: a swipe from the left edge, at x = 4, and a tapped
    // notification. Neither may open a page.
    await app.swipe([4, 400], [300, 400])
    await app.page.evaluate(() => window.phone.tapPush({ url: '/house/list' }))
    await app.tap('《用户服务协议》')
    await app.at('commonAgreementAgreement')
    await app.tap('返回')
    await app.tap('不同意')
    if (phone === 'an iPhone') {
      await app.sees(/下次打开时会再次询问/)
      await app.answer('我知道了')
    } else {
      await app.page.evaluate(() => window.phone.pressBack())
      // On Android the refusal itself is the first call of `exit` and the back button the second,
      // hence 2. An iPhone shows a notice instead.
      await expect.poll(() => app.phoneCalls('shell', 'exit')).toHaveLength(2)
    }
    await app.settled()
    // Sets ignore order and repetition, so the settings may be fetched more than once, but a
    // request to any other path fails the test.
    expect(new Set(await requests())).toEqual(new Set(['/system_setting.json']))
    const calls = await app.page.evaluate(() => window.phone.calls.map(({ service, name }) => `${service}.${name}`))
    // Calls to `shell` are left out. Of the other services of the phone, a single call of
    // `system.identify` is allowed before the consent.
    expect(calls.filter((call) => !call.startsWith('shell.'))).toEqual(['system.identify'])

    await app.page.reload()
    await app.tap('同意并继续')
    // The address from the start of the test has survived the question and the reload: its list
    // opens with `shi` still 3, not the home page or the notification's page.
    await app.at('saleList')
    expect(shownQuery(app)).toEqual({ shi: '3' })
    // The requests that were held back are made now. Other requests may be among them, so this
    // checks for inclusion rather than equality.
    await expect.poll(requests).toEqual(expect.arrayContaining(['app-user', 'check/app-version', 'user/profile']))
  })

test('a user of an earlier version is asked for consent once, and stays logged in', async ({ app }) => {
  await app.open('/', { as: 'member' })
  // Leaves a login in the storage without a consent, which is the state that the earlier version
  // left behind.
  await app.page.evaluate(() => localStorage.removeItem('privacyAgreed'))
  await app.page.goto(`${app.url}/main/wallet`)
  await app.tap('同意并继续')
  await app.at('mainWalletWallet')
  await app.page.goto(app.url)
  await app.at('indexIndex')
})

test('a visitor who agrees to the terms on a members’ page logs in first', async ({ app }) => {
  await app.open('/main/wallet', { firstRun: true })
  await app.tap('同意并继续')
  await logInByCode(app, '13800000001')
  await app.at('mainWalletWallet')
  await app.tap('返回')
  // The app was opened directly on the wallet, yet going back leads to the home page and not to
  // the login or the question.
  await app.at('indexIndex')
})

test('the start registers for push notifications and offers an update, and notifications respect the login', async ({
  app,
}) => {
  const data = { download_url: 'https://example.com/app.apk', version_code: '3.6.0', is_force: 1 }
  await app.fault({ path: 'check/app-version', body: { status: 'success', code: 0, data } })
  await app.open('/pages/menus')
  await phoneAnswers(app, 'shell', 'openOutside', 'success')
  await app.sees('发现新版本3.6.0，是否立即更新？')
  // With `is_force` set to 1 the question has no button to refuse. The question is already visible
  // here, so a count of 0 is not just a page that has yet to be drawn.
  expect(await app.text('取消').count()).toBe(0)
  await app.answer('确定')
  // One call with one argument, the download address taken from the answer of the portal.
  await expect.poll(() => app.phoneCalls('shell', 'openOutside')).toEqual([[data.download_url]])
  expect(await app.requests('app-user')).toMatchObject([{ body: { os: 'android' } }])

  // The notification leads to a members’ page and nobody is logged in, so the login opens in its
  // place.
  await app.page.evaluate(() => window.phone!.tapPush({ url: '/main/crm/detail?id=', id: 12 }))
  await app.at('mainLoginLogin')
})

// Each row holds the name of the case, the address, the options for opening it and the route that
// must appear. A switch of '0' turns the module off and gives the 404 page, while a missing switch
// (null) leaves it on.
for (const [visit, address, options, route] of [
  ['an unknown address', '/no/such/page', {}, 'commonError404'],
  ['a module that is switched off', '/ask/list', { settings: { 'control.ask_switch': '0' } }, 'commonError404'],
  ['a module whose switch is missing', '/ask/list', { settings: { 'control.ask_switch': null } }, 'housesAskList'],
  ['a visitor on a members’ page', '/ask/form', {}, 'mainLoginLogin'],
  ['a stored login on a members’ page', '/main/apply/collect', { as: 'member' }, 'mainApplyCollect'],
  ['a user without a phone', '/main/wallet', { as: 'memberWithoutPhone' }, 'mainBind'],
  ['an alias', '/login', {}, 'mainLoginLogin'],
] as const)
  test(`the guard: ${visit}`, async ({ app }) => {
    await app.open(address, options)
    await app.at(route)
  })

test('publishing without the required certification opens the recharge that grants it', async ({ app }) => {
  const settings = {
    'control.sw_auth_account_to_publish': '1',
    'control.auth_account_to_publish_recharge_amount': '10',
  }
  const publishing = '/main/sale/show?formName=sale&id=7'
  await app.open(publishing, { as: 'uncertifiedAgent', settings })
  await app.at('mainWalletPay')
  // The query is polled because it is read from the current address, which may still change after
  // the page has appeared.
  await expect.poll(() => shownQuery(app)).toEqual({ is_auth_order: '1' })
  // The field is filled with the amount from the settings above, so the user does not have to know
  // it.
  await expect.poll(() => app.screen.getByLabel('充值金额').inputValue()).toBe('10')

  // The same user cannot recharge on an iPhone, so a notice takes the place of the payment page
  // and its confirmation leads home.
  await app.open(publishing, { as: 'uncertifiedAgent', device: { system: 'iOS 17' } })
  await app.sees('IOS端暂不支持在线充值操作')
  await app.answer('确定')
  await app.at('indexIndex')

  await app.open('/main/sale/show?formName=sale', { as: 'agent' })
  await app.at('mainSaleShow')
})

test('an expired token is renewed without the user noticing, and an invalid one leads to the login', async ({
  app,
}) => {
  await app.control('expire', {})
  await app.open('/main/wallet', { as: 'member' })
  await app.at('mainWalletWallet')

  // This time the renewal is refused as well. The app must then delete the stored token, not just
  // show the login.
  await app.control('expire', { renew: false })
  await app.page.reload()
  await app.at('mainLoginLogin')
  expect(await storedToken(app)).toBeNull()
})

test('the menu button opens the list of channels, which the selected channel replaces', async ({ app }) => {
  await app.open('/com/error/404')
  await app.tap('频道导航')
  await app.tap('二手房')
  await app.at('saleList')
  // Going back from the list skips the channels and shows the 404 page, because the selected
  // channel took their place in the history.
  await app.tap('返回')
  await app.at('commonError404')
})

test('the list of channels offers to download the app in a browser, but not in the installed app', async ({ app }) => {
  await app.open('/pages/menus')
  await app.sees('APP 下载')
  await app.open('/pages/menus', { device: { isInstalled: true } })
  await app.sees('二手房')
  // The entry could still be added after the list is drawn, so the test waits for the page to
  // settle before it counts.
  await app.settled()
  expect(await app.text('APP 下载').count()).toBe(0)
})

test('only a web address reaches the web view', async ({ app }) => {
  await app.open(`/pages/webview?url=${encodeURIComponent('javascript:alert(1)//http://a.example')}`)
  await app.sees('外部链接')
  expect(await app.screen.locator('iframe').count()).toBe(0)

  await app.open(`/pages/webview?title=登录&url=${encodeURIComponent(`${app.url}/pictures/panorama/1.html`)}`)
  // The frame keeps its fixed title although the query asks for another one, and the host is
  // shown, so the page cannot pass for a part of the app.
  await app.screen.locator('iframe[title=外部链接]').waitFor()
  await app.sees(`网页由 ${new URL(app.url).host} 提供`)
})
