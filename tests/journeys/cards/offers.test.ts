/*
 * Puts one offer of each type on a project page and signs up for them from their cards.
 * `openOffers` builds that page by changing the project's answer before it opens, and the other
 * helpers find a card by its place in `KINDS`, so the two orders must agree. A free offer posts
 * its request and closes the popup, while a paid one goes on to the checkout. The last test
 * repeats a free and a paid case without a login.
 */
import { cases } from '../../../portal/city/cases'
import type { App, OpenOptions } from '../../support/app'
import { answerChanged, readEach } from '../../support/form'
import { expect, test } from '../../support/journey'
import { submitButton } from '../../support/steps'

/** The offers, in the order of their cards. */
const KINDS = ['booking', 'activity', 'paidGroup', 'freeGroup', 'tour', 'paidPacket', 'freePacket', 'spentPacket']

/** Opens a project that has one offer of each type, and unfolds the list. */
async function openOffers(app: App, options?: OpenOptions) {
  const { house, groupbuy, tour, redPacket } = cases
  // The names follow the order of the ids. The spent packet later gets the type of the free one,
  // so that it stands among the offers as a free packet with none left.
  const [free, paid, spent] = await readEach(app, 'red-packet/get', [
    redPacket.free,
    redPacket.paid,
    redPacket.overEnrolled,
  ])
  // Only the first activity is kept below, because a second card of this type would shift the
  // later ones out of step with `KINDS`.
  const { houses_activities } = await app.read<{ houses_activities: object[] }>(`houses/activity?id=${house.complete}`)
  await answerChanged(app, `houses/get?id=${house.complete}`, {
    houses_activities: houses_activities.slice(0, 1),
    houses_groupbuys: await readEach(app, 'houses/groupbuy/get', [groupbuy.free, groupbuy.paid]).then(withoutAgreement),
    condo_tours: await readEach(app, 'condo-tour/get', [tour.running]).then(withoutAgreement),
    red_packets: [free, paid, { ...spent, type: free!.type }],
  })
  await app.open(`/house/detail?id=${house.complete}`, options)
  // Unfolding comes first, so that the cards further down can be tapped.
  await app.screen.locator('#activity').getByLabel('展开').click()
}

/**
 * The tests submit without ticking an agreement, so offers that can ask for one are sent with
 * `protocol_open` at 0.
 */
const withoutAgreement = (offers: object[]) => offers.map((offer) => ({ ...offer, protocol_open: 0 }))

/**
 * The place in `KINDS` selects the card: 'tour' is at index 4, so it is the fifth. A misspelt kind
 * gives -1, which Playwright takes as the last card instead of failing.
 */
const offer = (app: App, kind: string) => app.screen.locator('#activity').getByRole('article').nth(KINDS.indexOf(kind))
/**
 * The labels differ between offers but share their first two characters, 立即.
 */
const signUp = (app: App, kind: string) => offer(app, kind).getByRole('button', { name: /^立即/ }).click()
const submit = (app: App) => submitButton(app).click()

test("signing up for a free offer closes the popup, and a tap on a title opens the offer's page", async ({ app }) => {
  await openOffers(app, { as: 'member' })
  expect(await offer(app, 'spentPacket').textContent()).toContain('剩余0个')
  await signUp(app, 'freeGroup')
  await submit(app)
  await app.sees('提交成功')
  // The list must match in length too, so a second request would fail the test.
  expect(await app.requests('houses/groupbuy/enroll/create')).toMatchObject([
    { body: { house_groupbuy_id: cases.groupbuy.free, phone: expect.stringMatching(/^1\d{10}$/) } },
  ])
  await app.misses('团购报名')
  // The first button of the card leads to the offer's page, unlike the one that `signUp` taps.
  await offer(app, 'tour').getByRole('button').first().click()
  await app.at('housesGroupDetail')
})

for (const [kind, path, body] of [
  ['booking', 'appointment/create', { object_type: 'houses', object_id: cases.house.complete }],
  ['activity', 'houses/activity/enroll/create', { house_activity_id: expect.any(Number) }],
  ['tour', 'condo-tour/enroll/create', { condo_tour_id: cases.tour.running }],
] as const)
  test(`signing up for the ${kind} posts to ${path}`, async ({ app }) => {
    await openOffers(app, { as: 'member' })
    await signUp(app, kind)
    await submit(app)
    await app.sees('提交成功')
    expect(await app.requests(path)).toMatchObject([{ body }])
    // The message alone is not enough: the form has to go away as well.
    await app.screen.getByRole('form').waitFor({ state: 'hidden' })
  })

for (const [kind, goods] of [
  ['paidGroup', { good_type: 'groupbuy', good_id: cases.groupbuy.paid }],
  ['paidPacket', { good_type: 'red_packet', good_id: cases.redPacket.paid }],
] as const)
  test(`${kind} goes on to the checkout`, async ({ app }) => {
    await openOffers(app, { as: 'member' })
    await signUp(app, kind)
    await app.screen.getByRole('form').waitFor()
    // The popup must name an amount before the payment, but the test leaves open how much it is.
    await app.sees(/本次需要支付[\d.]+元/)
    await submit(app)
    await app.at('mainPayPay')
    await app.sees('立即支付')
    expect(await app.requests('order/create')).toMatchObject([{ body: goods }])
    // The checkout needs the number of the order just created, so it must be in the address.
    expect(app.page.url()).toMatch(/order_no=\w+&backIndex=1/)
  })

test('a visitor may take a free red packet, but logs in for a paid one', async ({ app }) => {
  await openOffers(app)
  await signUp(app, 'freePacket')
  await app.sees('红包报名')
  // The first popup is closed so that it does not cover the card of the paid packet.
  await app.tap('关闭')
  await signUp(app, 'paidPacket')
  await app.at('mainLoginLogin')
})
