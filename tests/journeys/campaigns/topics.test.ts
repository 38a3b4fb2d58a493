/*
 * Opens topic pages with and without a project in the link, and checks which project a booking, a
 * form or a list then belongs to. The project comes from `object_id` if the link has one, and from
 * the topic itself if not, and an unknown one turns the booking into an offer to find a home. The
 * posted booking is the main evidence, since it names both the project and the topic. Other tests
 * change or hold server answers while the page is open, to see what happens to text already typed.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { field, lastQuery, lookAwayForLong, posted, sendForm, shownQuery, submitButton } from '../../support/steps'
import { shareBy } from './steps'

const { house } = cases
/**
 * The address from here contains a project in any case, so tests of a link without one write the
 * address out.
 */
const topic = (name: keyof typeof cases.topic, project: number = house.complete) =>
  `/com/topic/detail?id=${cases.topic[name]}&object_id=${project}`

test('a project leads to its topic, whose share is counted', async ({ app }) => {
  await app.open(`/house/detail?id=${house.complete}`)
  await app.unroll()
  await app.tap('好房特惠季')
  await app.sees('立即领取')
  expect((await shareBy(app, '分享')).title).toBe('好房特惠季，已有123人围观')
  expect(await posted(app, 'topic/share')).toEqual({ id: cases.topic.offers })
})

test('a topic opened from a project books a viewing of that project, and the dialog closes', async ({ app }) => {
  await app.open(topic('pictures', house.oneSize), { as: 'member' })
  await app.tap('立即预约看房')
  const dialog = app.screen.getByRole('dialog', { name: '预约看房' })
  await dialog.getByRole('checkbox').click()
  await submitButton(app, dialog).click()
  await dialog.waitFor({ state: 'hidden' })
  // The project of the link differs from the default of `topic`, so a booking for the default
  // project would fail here.
  expect(await posted(app, 'appointment/create')).toMatchObject({
    object_type: 'houses',
    object_id: house.oneSize,
    topic_id: cases.topic.pictures,
    phone: '13800000001',
  })
})

for (const name of ['comparison', 'festival', 'video'] as const)
  test(`a viewing can be booked in a ${name} topic without a project in the link`, async ({ app }) => {
    // The link has no `object_id`, yet the booking must name `house.complete`, which the page has
    // to take from the topic.
    await app.open(`/com/topic/detail?id=${cases.topic[name]}`, { as: 'member' })
    await sendForm(app, {})
    expect(await posted(app, 'appointment/create')).toMatchObject({
      object_type: 'houses',
      object_id: house.complete,
      topic_id: cases.topic[name],
    })
  })

for (const [name, path] of [
  ['comparison', 'houses/type/list'],
  ['advisers', 'adviser/list/house'],
  ['video', 'houses/video/list'],
] as const)
  test(`${path} of the ${name} topic does not end at the default number of rows`, async ({ app }) => {
    await app.open(topic(name))
    // Values in a query are text, hence '100' and not 100.
    await lastQuery(app, path).toMatchObject({ p: '100' })
  })

test('an open form stays with its project until an editor removes the project from the topic', async ({ app }) => {
  const id = cases.topic.promotion
  // The answer is taken apart so that `change` can replace the projects and leave everything else
  // as the server sent it.
  const { data, ...answer } = await app.ask<{ binds: [object, object] }>(`topic/get?id=${id}`)
  const [first, second] = data.binds
  const change = (binds: object[]) => app.fault({ path: 'topic/get', body: { ...answer, data: { ...data, binds } } })
  await app.open(`/com/topic/detail?id=${id}`, { as: 'member' })
  const form = app.screen.getByRole('form').first()
  await form.getByLabel('姓名').fill('王先生')
  // The other project now comes first, but the booking below must still go to `house.complete`,
  // with the typed name intact.
  await change([second, first])
  await lookAwayForLong(app)
  await app.settled()
  await submitButton(app, form).click()
  expect(await posted(app, 'appointment/create')).toMatchObject({ name: '王先生', object_id: house.complete })

  // With its project gone from the topic, the form starts afresh: the member's own name replaces
  // 王先生, and the booking goes to the remaining project.
  await change([second])
  await lookAwayForLong(app)
  // Submitting before the new form is there would send the old name, so the test waits for the
  // change.
  await expect.poll(() => form.getByLabel('姓名').inputValue()).toBe('周雨桐')
  await submitButton(app, form).click()
  // The 2 asks for the second booking, as the first is already in the log.
  expect(await posted(app, 'appointment/create', 2)).toMatchObject({ name: '周雨桐', object_id: house.pricedByRoom })
})

for (const name of ['comparison', 'festival', 'video', 'promotion'] as const)
  test(`a ${name} topic offers to find a home if its link names an unknown project`, async ({ app }) => {
    await app.open(topic(name, 99999999))
    await app.sees('帮你找房')
    expect(await app.text('预约看房').count()).toBe(0)
  })

test('a login that finishes while the user types only fills in empty fields', async ({ app }) => {
  const release = await app.hold({ path: 'user/profile' })
  await app.open(topic('video'), { as: 'member', early: true })
  await field(app, '姓名').fill('王先生')
  await release()
  // The filled-in phone number proves that the profile has arrived. Only then does the unchanged
  // name mean anything.
  await expect.poll(() => field(app, '手机').inputValue()).toBe('13800000001')
  expect(await field(app, '姓名').inputValue()).toBe('王先生')
})

test('a comparison searches the map row by row, and stops when the page is closed', async ({ app }) => {
  await app.open(topic('comparison', house.redPacket))
  await app.sees('户型对比')
  expect(await app.screen.locator('figcaption').allTextContents()).toEqual(['春风里', '澜江壹号'])
  const asked = async () => (await app.requests('map/circle')).map(({ query }) => query.query)
  // Two homes are compared, so the same category twice in a row shows that a row is finished
  // before the next begins. Column by column, the second query would be another category.
  await expect.poll(async () => (await asked()).slice(0, 2)).toEqual(['交通', '交通'])
  await app.tap('返回')
  await app.at('indexIndex')
  await app.still()
  const before = await asked()
  // That nothing more is sent cannot be polled for, so the test waits for a fixed 4 seconds and
  // compares the lists.
  await app.page.waitForTimeout(4000)
  expect(await asked()).toEqual(before)
})

test('a video topic opens an embedded player, takes a booking, and its bar chats with an adviser', async ({ app }) => {
  await app.open(topic('video'), { as: 'member' })
  await sendForm(app, {})
  expect(await posted(app, 'appointment/create')).toMatchObject({
    object_id: house.complete,
    topic_id: cases.topic.video,
  })
  await app.tap('在线咨询')
  await app.at('imDetail')

  await app.open(topic('video'))
  await app.screen.locator('.embedded').click()
  await app.at('webviewWebview')
  // `vid` and `auto` belong to the player's address, so they must arrive inside `url` and not as
  // parameters of the page around it.
  expect(shownQuery(app).url).toBe('https://example.com/player?vid=1&auto=0')
})
