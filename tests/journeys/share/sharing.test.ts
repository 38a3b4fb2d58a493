/*
 * Tests what leaves the app when a page is shared: links sent to other apps, copied texts and
 * drawn posters. The phone's side is simulated, so `phoneAnswers` sets the outcome of a native
 * call and `phoneCalls` tells what the app passed to it. Most tests go through `choose`, which
 * opens the share sheet and picks an entry, and then look at the sent card, the recorded requests
 * or the pixels of the poster. The last test follows the contact box and the sharer to calls and
 * shops.
 */
import { cases } from '../../../portal/city/cases'
import type { App } from '../../support/app'
import { answerChanged } from '../../support/form'
import { benchTest, expect, test } from '../../support/journey'
import { picture, servePicture } from '../../support/media'
import { phoneAnswers } from '../../support/steps'
import { holding } from '../chat/steps'

const LISTING = `/sale/detail?id=${cases.sale.complete}`

/**
 * Waits until the sheet has closed, so that the next call cannot pick an entry from the old one.
 * `opener` is for pages where another button opens the sheet.
 */
async function choose(app: App, entry: string, opener = '分享') {
  await app.tap(opener)
  await app.screen.getByRole('dialog', { name: '分享至' }).getByRole('button', { name: entry }).click()
  await app.misses('分享至')
}

const cards = async (app: App) => (await app.phoneCalls('share', 'send')).flat() as Record<string, string>[]

/**
 * Counts the cards first and takes the one at that index, so it can be called repeatedly on a
 * page. The link comes back without the app's address, ready to compare with a path.
 */
async function sharedLink(app: App) {
  const before = (await cards(app)).length
  await phoneAnswers(app, 'share', 'send', 'success')
  await choose(app, '微信好友')
  return (await cards(app))[before]!.link!.replace(app.url, '')
}

const posterOf = (app: App) => app.screen.getByRole('img', { name: '海报' })

/** Resolves to the size of the exported picture, and its colour at a point of the poster. */
const inspect = (app: App, x = 5, y = 5) =>
  posterOf(app).evaluate(
    async (image: HTMLImageElement, at) => {
      // The first attempt fails if the app replaces the picture meanwhile.
      await image.decode().catch(() => image.decode())
      // One pixel is enough: the picture is shifted until the wanted point lies on it. The export
      // has four pixels for each of the poster's own, so the point (5, 5) is drawn at an offset of
      // (-20, -20).
      const context = new OffscreenCanvas(1, 1).getContext('2d')!
      context.drawImage(image, -4 * at.x, -4 * at.y)
      const [red = 0, green = 0, blue = 0] = context.getImageData(0, 0, 1, 1).data
      return { size: [image.naturalWidth, image.naturalHeight], red, green, blue }
    },
    { x, y },
  )

async function closePoster(app: App) {
  await app.tap('关闭')
  await app.misses('保存到相册')
}

test('each share target gets the link with its texts and picture', async ({ app }) => {
  await app.open(LISTING, { as: 'agent' })
  // The outcomes differ on purpose: a share that failed or was cancelled must not stop the next
  // one.
  for (const [entry, outcome] of [
    ['微信好友', 'success'],
    ['朋友圈', 'failure'],
    ['QQ好友', 'cancel'],
    ['微博', 'success'],
  ] as const) {
    await phoneAnswers(app, 'share', 'send', outcome)
    await choose(app, entry)
  }
  await expect.poll(() => cards(app)).toHaveLength(4)
  const sent = await cards(app)
  // The targets without a scene send an empty string, hence the space at the end. A missing value
  // would print as `undefined`.
  expect(sent.map(({ provider, scene }) => `${provider} ${scene}`)).toEqual([
    'weixin WXSceneSession',
    'weixin WXSceneTimeline',
    'qq ',
    'sinaweibo ',
  ])
  expect(sent[3]).toMatchObject({
    link: `${app.url}${LISTING}&share_from=11`,
    title: expect.stringContaining('滨江花园'),
    summary: expect.stringMatching(/./),
    picture: expect.stringContaining('/pictures/'),
  })

  // If the picture cannot be read, the reason is shown and nothing is sent: the number of cards
  // stays at 4.
  await phoneAnswers(app, 'media', 'imageInfo', { errMsg: '图片加载失败' })
  await choose(app, '微博')
  await app.sees('图片加载失败')
  expect(await cards(app)).toHaveLength(4)
})

// Posters and texts need no target app, so they remain with an empty list. If the phone cannot
// name its targets at all, just the cancel button is left.
for (const { providers, entries } of [
  { providers: [], entries: ['生成海报', '复制文本', '取消'] },
  { providers: ['qq'], entries: ['QQ好友', '生成海报', '复制文本', '取消'] },
  { providers: { fail: '不可用' }, entries: ['取消'] },
])
  test(`the share sheet on a phone with the targets ${JSON.stringify(providers)}`, async ({ app }) => {
    await app.open(LISTING)
    await phoneAnswers(app, 'share', 'providers', providers)
    // The page had already started when the answer was set, so it is loaded again with that answer
    // in place.
    await app.page.reload()
    await app.tap('分享')
    await app.sees('分享至')
    const buttons = await app.screen.getByRole('dialog').getByRole('button').allInnerTexts()
    expect(buttons.map((text) => text.trim())).toEqual(entries)
  })

test("a shared link only contains users who may share, and the poster's tracking code after one was made", async ({
  app,
}) => {
  await app.open(LISTING, { as: 'member' })
  expect(await sharedLink(app)).toBe(LISTING)

  // The agent came through the link of user 41, but passes on a link with their own id, 11.
  await app.open(`${LISTING}&share_from=41`, { as: 'agent' })
  const own = `${LISTING}&share_from=11`
  expect(await sharedLink(app)).toBe(own)
  // A broker who opens a listing from their own shop stays the contact on the reader's next pages.
  await app.open(`/sale/detail?user_id=11&id=${cases.sale.complete}&share_from=11`, { as: 'agent' })
  // The address had a `user_id` and another order of parameters, neither of which reaches the
  // link.
  expect(await sharedLink(app)).toBe(own)
  // Two posters of one link: the share is logged once, and its tracking code is used again for the
  // second QR code.
  for (let made = 0; made < 2; made++) {
    await choose(app, '生成海报')
    await closePoster(app)
  }
  const link = await sharedLink(app)
  expect(link.replace(own, '')).toMatch(/^&spm=\w+$/)
  expect((await app.requests('share/log/create')).map(({ body }) => body.page_url)).toEqual([own])
  // The path for a QR code is sent without its leading slash, which is put back here for the
  // comparison.
  expect((await app.requests('qrcode')).map(({ query }) => `/${query.path}`)).toEqual([link, link])
})

test('a visitor is offered to log in before sharing, and has to for a poster', async ({ app }) => {
  await app.open(LISTING, { settings: { 'control_m.control_m_share_tips': '1' } })
  await app.tap('分享')
  await app.sees('是否需要转化显示个人信息？仅支持经纪人和置业顾问会员使用。')
  // Declining leaves the visitor on the share sheet, where the poster still asks for a login.
  // Neither way may log a share, as the last line checks.
  await app.tap('暂不需要')
  await app.tap('生成海报')
  await app.sees('请先登录')
  await app.answer('取消')
  await app.tap('分享')
  await app.tap('立即登录')
  await app.at('mainLoginLogin')
  expect(await app.requests('share/log/create')).toEqual([])
})

test("the share sheet of a campaign needs a login, and makes the campaign's own poster", async ({ app }) => {
  const envelope = `/com/envelope/detail?id=${cases.envelope.both}`
  await app.open(envelope)
  await app.tap('邀请好友助力')
  await app.sees('请先登录')
  // The login question comes in place of the sheet here, whereas a listing opens its sheet for
  // visitors too.
  expect(await app.text('分享至').count()).toBe(0)

  await app.open(envelope, { as: 'member' })
  await choose(app, '生成海报', '邀请好友助力')
  await posterOf(app).waitFor()
})

// `types` holds the object type of each expected number request. A record that has its number
// needs none, while an empty number causes one, whose path and type depend on the kind of record.
for (const { page, record, phone, asked, types } of [
  { page: 'sale', record: 'sale', phone: '13800000000', asked: 'get-house-phone', types: [] },
  { page: 'sale', record: 'sale', phone: '', asked: 'get-house-phone', types: ['sales'] },
  { page: 'house', record: 'houses', phone: '', asked: 'secret-no/get', types: ['houses'] },
])
  test(`copying the text of a ${page} with the number "${phone}"`, async ({ app }) => {
    await answerChanged(app, `${record}/get?id=1`, { title: '南北三房', phone })
    await app.open(`/${page}/detail?id=1`, { as: 'member' })
    await phoneAnswers(app, 'clipboard', 'write', null)
    await choose(app, '复制文本')
    const popup = app.screen.getByRole('dialog', { name: '复制文本' })
    // An empty `phone` is falsy, so the pattern of a relay number with a four-digit extension is
    // looked for instead.
    const shown = await popup.getByText(phone || /^17000000000 转 \d{4}$/).innerText()
    await popup.getByRole('button', { name: '复制文本' }).click()
    await app.sees('复制成功！')
    const [copied] = (await app.phoneCalls('clipboard', 'write')).flat()
    // The title comes first, then any number of lines with a label and a full-width colon, then
    // the same number that the popup showed.
    expect(copied).toMatch(new RegExp(`^南北三房\n(.+：.*\n)*电话：${shown}\n`))
    expect((await app.requests(asked)).map(({ query }) => query.object_type)).toEqual(types)

    await choose(app, '复制文本')
    // A number obtained for the first popup is not reused: one request becomes two, and none stays
    // none.
    await expect.poll(() => app.requests(asked)).toHaveLength(types.length * 2)
  })

test('the reason for a refused phone number is only shown if the user requests the number', async ({ app }) => {
  const personal = `/sale/detail?id=${cases.sale.personal}`
  // The empty number makes the popup depend on a request, which is refused for this member.
  await answerChanged(app, `sale/get?id=${cases.sale.personal}`, { phone: '' })
  await app.open(personal, { as: 'memberWithoutVip', settings: { 'payment.vip_pay_switch': '1' } })
  await choose(app, '复制文本')
  await app.sees('获取号码')
  // The popup has tried by itself and failed silently, leaving a button in place of the number.
  expect(await app.text('您还不是vip').count()).toBe(0)

  // This refusal counts once. The next tap meets the site's own refusal, which offers the upgrade.
  await app.fault({ path: 'get-house-phone', times: 1, code: 4000, message: '今日次数已用完' })
  await app.tap('获取号码')
  await app.sees('今日次数已用完')
  await app.answer('确定')
  await app.tap('获取号码')
  await app.answer('升级vip')
  await app.at('mainVip')

  // Opened without a role this time, so the same button leads to the login page.
  await app.open(personal)
  await choose(app, '复制文本')
  await app.tap('获取号码')
  await app.at('mainLoginLogin')
})

test('a poster is made, changed and saved', async ({ app }) => {
  await app.open(LISTING, { as: 'agent' })
  await choose(app, '生成海报')
  const first = await inspect(app)
  // In the poster's own pixels this is 375 by 537. The point near the corner shows the background,
  // red at first and blue after the change.
  expect(first.size).toEqual([1500, 2148])
  expect(first.red).toBeGreaterThan(200)

  await app.tap('切换颜色')
  await app.tap('蓝色')
  await expect.poll(async () => (await inspect(app)).blue).toBeGreaterThan(200)

  // Select the user's avatar. It is a square, so the poster's height changes, but the colour is kept.
  await app.tap('切换图片')
  await app.screen.getByRole('radio').last().click()
  await expect.poll(async () => (await inspect(app)).size).not.toEqual(first.size)
  expect((await inspect(app)).blue).toBeGreaterThan(200)

  await app.tap('保存到相册')
  // The listener has to exist before the confirmation, or a quick download would be missed. It is
  // awaited later, once the app has reported success.
  const download = app.page.waitForEvent('download')
  await app.answer('确定')
  await app.sees('保存成功')
  expect((await download).suggestedFilename()).toMatch(/\.(jpe?g|jfif)$/)

  await phoneAnswers(app, 'media', 'saveToAlbum', { fail: 'denied' })
  await app.tap('保存到相册')
  await app.answer('确定')
  await app.sees('保存失败，请查看相册权限是否开启')
})

test('a picture that is cached without CORS headers is drawn on a poster, and saved', async ({ app }) => {
  // A first visit, just to have a page from which `picture` can take an image.
  await app.open(LISTING)
  const thumb = await servePicture(await picture(app))
  await answerChanged(app, `sale/get?id=${cases.sale.complete}`, { tujis: [{ thumb }] })
  await app.open(LISTING, { as: 'agent' })
  // The gallery also loads the picture in this way.
  await app.page.evaluate((src) => Object.assign(new Image(), { src }).decode(), thumb)
  await choose(app, '生成海报')
  // A height above 450 of the poster's own pixels shows that the picture takes up its space.
  expect((await inspect(app)).size[1]).toBeGreaterThan(1800)

  await app.open('/main/userinfo/set', { as: 'agent', settings: { 'fragment.wechatOfficialQR': { qrcode: thumb } } })
  await app.tap('关注公众号')
  const code = app.screen.getByAltText('公众号二维码')
  await code.waitFor()
  await holding(app, code, () => app.sees('保存成功'))
})

benchTest('the height of a poster fits its content', async ({ app }) => {
  await app.open('/bench/posters')
  await app.tap('长文海报')
  // The height of the picture (251.25), two lines of title, two of address, and the price card.
  expect((await inspect(app)).size).toEqual([1500, 4 * Math.ceil(15 + 251.25 + 10 + 65 + 45 + 95 + 130)])
  // The QR code has no shadow, unlike the price card.
  expect((await inspect(app, 361, 550)).red).toBeGreaterThan(250)
  await closePoster(app)
  await app.tap('无图海报')
  await app.sees('保存到相册')
  // Without a picture there are 15 + 10 + 35 + 130 = 190, so 760 pixels.
  expect((await inspect(app)).size).toEqual([1500, 4 * (15 + 10 + 35 + 130)])
})

test('a poster that cannot be made says why, and its overlay closes', async ({ app }) => {
  await app.open(LISTING, { as: 'agent' })
  async function failsWith(reason: string) {
    await choose(app, '生成海报')
    await app.sees(`海报生成失败,${reason}`)
    // Checked after each failure: neither the progress overlay nor a half-made poster may stay
    // behind, or the next attempt could not start.
    await app.misses('海报生成中')
    expect(await posterOf(app).count()).toBe(0)
  }
  // Each request is refused once, so the attempt for `qrcode` gets past the share log.
  for (const path of ['share/log/create', 'qrcode']) {
    await app.fault({ path, times: 1, code: 4000, message: `${path}不可用` })
    await failsWith(`${path}不可用`)
  }
  // A canvas reports a failed export by passing `null` to the callback. The patch lasts as long as
  // the page, so this case comes last.
  await app.page.evaluate(() => (HTMLCanvasElement.prototype.toBlob = (done) => done(null)))
  await failsWith('图片导出失败')
})

test('leaving the page gives up its poster', async ({ app }) => {
  await app.open(LISTING, { as: 'agent' })
  // The delay is far longer than the test needs, so the poster is still being made when the user
  // goes back.
  await app.fault({ path: 'share/log/create', delay: 60_000 })
  await choose(app, '生成海报')
  await app.sees('海报生成中')
  await app.page.goBack()
  await app.misses('海报生成中')
})

test('the contact box and the sharer lead to calls and shops', async ({ app }) => {
  await app.open(`${LISTING}&share_from=41`, { as: 'member' })
  await phoneAnswers(app, 'dialler', 'call', 'success')
  const sharer = app.screen.getByRole('group', { name: '分享人' })
  expect(await sharer.innerText()).toMatch(/金牌顾问 \| 获赞: [1-9]/)
  await sharer.getByLabel('电话咨询').click()
  await expect.poll(() => app.phoneCalls('dialler', 'call')).toHaveLength(1)
  // The sharer's number is requested for the person, not for the listing on the page.
  expect((await app.requests('secret-no/get'))[0]!.query).toEqual({
    object_type: 'users',
    object_id: '41',
    user_id: '41',
  })

  await sharer.getByText('苏婉').click()
  await app.at('shopAdviserDetail')

  await app.open(LISTING)
  for (const [name, shop] of [
    ['林晓', 'shopBrokerDetail'],
    ['安居经纪', 'shopCompanyDetail'],
  ] as const) {
    await app.tap(name)
    await app.at(shop)
    await app.page.goBack()
    // The loop has to be back on the listing before it can tap the next name.
    await app.at('saleDetail')
  }

  await app.open(`/sale/detail?id=${cases.sale.byMember}`)
  await app.sees('个人房源')
  await app.sees('周女士')
  // The owner is a member without a shop, so the name is plain text and leads nowhere.
  expect(await app.screen.getByRole('button', { name: '周女士' }).count()).toBe(0)
})
