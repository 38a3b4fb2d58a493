/** Two phones edit the same record: the one that submits last is shown the other's changes. */
import type { AccountName } from '../../../portal/city/users'
import type { LogEntry } from '../../../portal/core/log'
import { clientCases } from '../../../portal/office/clients'
import type { App } from '../../support/app'
import { expect, test } from '../../support/journey'
import { cardWith, field, fill, logInByCode, submitButton } from '../../support/steps'

/**
 * One kind of record with the way to its edit form and the two edits that collide.
 */
interface Kind {
  as: AccountName
  from: string
  /** A text of the record's card. By default the first matching button of the page is used. */
  card?: string
  /** The buttons that open the form. */
  taps: (string | RegExp)[]
  /** The changes of the other phone, then those of this one, by label. */
  edits: [Record<string, string>, Record<string, string>]
}

/**
 * The two edits of a kind touch different fields. The question can then name only the label that
 * the other phone changed, and both values can be told apart in what is sent.
 */
const kinds: Record<string, Kind> = {
  'a home for sale': {
    as: 'agent',
    from: '/main/sale/list',
    taps: ['操作', '修改'],
    edits: [{ 总价: '188' }, { 房源标题: '江景三房' }],
  },
  'a home to let': {
    as: 'agent',
    from: '/main/rent/list',
    taps: ['操作', '修改'],
    edits: [{ 租金: '4321' }, { 房源标题: '拎包入住' }],
  },
  'a client': {
    as: 'agent',
    from: `/main/crm/detail?id=${clientCases.complete}`,
    taps: ['修改'],
    edits: [{ 客户名称: '周老师' }, { 备注: '周末看房' }],
  },
  'a follow-up': {
    as: 'agent',
    from: '/main/follow/list?object_type=sale&appointment_id=1',
    taps: ['修改'],
    edits: [{ 跟进内容: '约了周六' }, { 下次跟进内容: '带合同' }],
  },
  'a template': {
    as: 'agent',
    from: '/main/template/list',
    taps: ['操作', '修改'],
    edits: [{ 标题: '满五唯一' }, { 模板内容: '税费低。' }],
  },
  'a recommendation sheet': {
    as: 'agent',
    from: '/main/subject/list',
    taps: ['操作', '修改'],
    edits: [{ 分享标题: '本月急售' }, { 分享内容: '欢迎来电' }],
  },
  'an application for a community': {
    as: 'agent',
    from: '/main/xiaoqu',
    card: '江湾雅苑',
    taps: ['修改'],
    edits: [{ 小区地址: '江湾路1号' }, { 小区名称: '江湾雅苑二期' }],
  },
}

/**
 * Only the first button is looked up inside the card, if there is one, because a list repeats the
 * same buttons in its rows. The later buttons, for example in a menu opened by the first, are
 * tapped anywhere on the screen.
 */
async function openForm(phone: App, { as, from, card, taps: [first, ...others] }: Kind) {
  await phone.open(from, { as })
  const place = card ? cardWith(phone, card) : phone.screen
  await place.getByRole('button', { name: first, exact: true }).first().click()
  for (const name of others) await phone.tap(name)
  await phone.screen.getByRole('form').waitFor()
}

async function send(phone: App, values: Record<string, string>) {
  await fill(phone, values)
  await submitButton(phone).click()
}

/**
 * The log covers the requests of both phones, so an update by the other phone counts here too.
 */
const updates = async (app: App) =>
  (await app.control<LogEntry[]>('log')).filter(({ path, method }) => method === 'POST' && path.endsWith('/update'))

for (const [name, kind] of Object.entries(kinds))
  test(`${name} is not overwritten without a question`, async ({ app, otherPhone }) => {
    // Both forms must be open before either is sent; otherwise the second would start from the
    // changed record and there would be nothing to ask.
    for (const phone of [app, otherPhone]) await openForm(phone, kind)
    const [theirs, mine] = kind.edits
    await send(otherPhone, theirs)
    await otherPhone.sees('提交成功')
    await send(app, mine)
    // For a home for sale, the other phone changed 总价, so the question has to begin with
    // "这条数据的总价".
    await app.sees(new RegExp(`这条数据的${Object.keys(theirs).join('、')}.*已有变动，提交会覆盖这些变动`))
    await app.answer('取消')
    for (const [label, text] of Object.entries(mine)) expect(await field(app, label).inputValue()).toBe(text)
    // The single update is the one from the other phone: the question comes before anything is
    // sent.
    expect(await updates(app)).toHaveLength(1)

    // The same form is sent once more without typing again, so the refusal must not use up the
    // edit.
    await submitButton(app).click()
    await app.answer('确定')
    await app.sees('提交成功')
    // The last update is the confirmed one. Its values are compared as strings, because a body may
    // hold numbers while the labels map to text.
    expect(Object.values((await updates(app)).at(-1)!.body).map(String)).toEqual(
      expect.arrayContaining(Object.values(mine)),
    )
  })

test('an edit is not sent if the current record could not be loaded, or if the user leaves meanwhile', async ({
  app,
}) => {
  await openForm(app, kinds['a home for sale']!)
  // Submitting first loads the current record from this list. If that fails, the form cannot know
  // of other changes and has to stop with an error.
  await app.fault({ path: 'admin/sale/list', times: 1, drop: true })
  await send(app, { 总价: '188' })
  await app.sees('提交失败，原因: 服务器连接错误！')

  // Holding the same request keeps the submission waiting while the user leaves, and the answer
  // arrives while the question about leaving is still open.
  const release = await app.hold({ path: 'admin/sale/list', times: 1 })
  await submitButton(app).click()
  await app.page.evaluate(() => history.back())
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await release()
  await app.settled()
  await app.answer('确定')
  await app.at('mainSaleList')
  await app.settled()
  // Neither the failed attempt nor the abandoned one may have produced an update, even after all
  // requests are done.
  expect(await updates(app)).toEqual([])
})

test('an edit interrupted by a push notification continues when the user returns', async ({ app }) => {
  await openForm(app, kinds['a client']!)
  await fill(app, { 备注: '周末看房' })
  // The check before sending is held until the page of the notification covers the form, so its
  // answer arrives while the form is hidden.
  const release = await app.hold({ path: 'admin/client/get', times: 1 })
  await submitButton(app).click()
  await app.page.evaluate(() => window.phone!.tapPush({ url: '/main/notice/notice' }))
  await app.at('mainNoticeNotice')
  await release()
  await app.page.evaluate(() => history.back())
  await app.sees('提交成功')
  // An array is matched with its length, so the edit must have been sent exactly once, with the
  // field 备注 as `notice`.
  expect(await updates(app)).toMatchObject([{ body: { notice: '周末看房' } }])
})

test('an unchanged name is validated once', async ({ app }) => {
  await openForm(app, kinds['an application for a community']!)
  await send(app, { 小区地址: '江湾路1号' })
  await app.sees('提交成功')
  // The request belongs to the check of the name, which this edit leaves alone. Opening and
  // sending the form together may cause only one.
  expect(await app.requests('search/community')).toHaveLength(1)
})

test('a client can still be edited after a login in the middle of the edit', async ({ app }) => {
  await openForm(app, kinds['a client']!)
  await app.control('expire', { renew: false })
  // The tap on the other section meets the expired session and leads to the login, after which the
  // same tap has to work.
  await app.tap('需求信息')
  await logInByCode(app, '13800000011')
  await app.tap('需求信息')
  // The field must first disappear and then return, which proves that both sections can be opened
  // again after the login.
  await field(app, '备注').waitFor({ state: 'detached' })
  await app.tap('基础信息')
  await field(app, '备注').waitFor()
})

test('a change of a listed home does not count as a change of the recommendation sheet', async ({ app }) => {
  await openForm(app, kinds['a recommendation sheet']!)
  // The home is changed while the form of the sheet is open. The edit must then succeed at once,
  // as no question is answered here.
  await app.post('admin/sale/refresh', { id: 1 }, 'agent')
  await send(app, { 分享内容: '欢迎来电' })
  await app.sees('提交成功')
})
