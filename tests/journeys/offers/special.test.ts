/*
 * Checks discounted homes from reservation to the timed sale. Reserving needs an identity number
 * and, for a paid offer, a visit to the checkout; buying needs an earlier reservation and a sale
 * that has started. Several tests break one request on purpose to see what the page shows while
 * its own state is uncertain. Such faults are set right before the action that triggers the
 * request, and the page clock is moved instead of waiting for a countdown.
 */
import { cases } from '../../../portal/city/cases'
import { dateTime } from '../../../portal/core'
import type { App, OpenOptions } from '../../support/app'
import { expect, test } from '../../support/journey'
import { button, field, logInByCode, seesAfterPauses, sendForm } from '../../support/steps'

/**
 * Shared by the tests that reserve, and also the value expected when a reopened form must have
 * kept its input.
 */
const ID_CARD = { 身份证: '11010519491231002X' }

const visit = (app: App, name: keyof typeof cases.special, options?: OpenOptions) =>
  app.open(`/house/special/detail?id=${cases.special[name]}`, options)

test('a visitor logs in to reserve, and the reservation shows at once', async ({ app }) => {
  await app.open('/')
  await app.tap('特价房')
  await app.at('housesSpecialList')
  // `nth` counts from zero, so this relies on the list showing the offers in the order of their
  // ids, starting at 1.
  await app.screen
    .getByRole('article')
    .nth(cases.special.free - 1)
    .click()
  await button(app, '立即预约').click()
  await logInByCode(app, '13800000001')
  await app.at('housesSpecialDetail')
  await button(app, '立即预约').click()
  await sendForm(app, ID_CARD)
  await app.sees('您已预约')
  expect(await app.requests('houses/special/enroll/create')).toMatchObject([
    { body: { house_special_id: cases.special.free } },
  ])
})

test('after a lost response, the page stays at its scroll position and the form keeps its values', async ({ app }) => {
  await visit(app, 'free', { as: 'member' })
  await app.sees('同楼盘特价房')
  // Content that arrives late could move the page, so loading has to finish before the scroll
  // position is set.
  await app.settled()
  await app.scroll(300)
  await button(app, '立即预约').click()
  // The answer is lost, so the page cannot know whether the reservation was stored. It has to
  // advise checking first instead of reporting a plain failure.
  await app.fault({ path: 'houses/special/enroll/create', drop: true, times: 1 })
  await sendForm(app, ID_CARD)
  await seesAfterPauses(app, '没有收到回复，可能已经提交成功，请先查看再重试')
  await app.screen.getByRole('form').waitFor({ state: 'detached' })
  await app.settled()
  // `evaluate` reads the position once without retrying, which is why the form must be gone and
  // the page settled beforehand.
  expect(await app.screen.locator('.page-scroller').evaluate(({ scrollTop }) => scrollTop)).toBe(300)
  await button(app, '立即预约').click()
  await expect.poll(() => field(app, '身份证').inputValue()).toBe(ID_CARD['身份证'])
})

test('a paid reservation counts once it is paid', async ({ app }) => {
  await visit(app, 'paid', { as: 'member' })
  await button(app, '立即预约').click()
  await app.sees('本次预约需要预付500元')
  await sendForm(app, ID_CARD)
  await app.at('mainPayPay')
  await app.screen.getByRole('radio', { name: '余额支付' }).click()
  // Set before paying, so that it is the page's reload after the checkout that fails, not its
  // first load.
  await app.fault({ path: 'houses/special/get', status: 500 })
  await app.tap('立即支付')
  await app.at('housesSpecialDetail')
  // Without the current state, the page offers a retry instead of a second payment.
  await app.sees('刷新')
  // Zero times ends the standing fault, so the next refresh gets the real state.
  await app.fault({ path: 'houses/special/get', times: 0 })
  await app.tap('刷新')
  await app.sees('您已预约')
})

test('being sent back by a checkout that takes no money reserves nothing', async ({ app }) => {
  await visit(app, 'paid', { as: 'member', device: { system: 'iOS 17.4' } })
  await button(app, '立即预约').click()
  await sendForm(app, ID_CARD)
  await app.sees('IOS端暂不支持操作')
  // The wait starts before the answer that triggers the request; started later, it could miss a
  // quick response.
  const refetch = app.page.waitForResponse(/special\/get/)
  await app.answer('确定')
  await refetch
  await button(app, '立即预约').click()
  // Being asked for the 500 yuan again shows that the offer is still unreserved for this member.
  await app.sees('本次预约需要预付500元')
})

test('the sale starts when the countdown ends, and a member with a reservation can buy once', async ({ app }) => {
  const answer = await app.ask<object>(`houses/special/get?id=${cases.special.started}`)
  const start = Date.now() + 3_600_000
  // Only the first load sees a start one hour ahead (3,600,000 ms). Later loads get the stored
  // record, whose sale is already running.
  await app.fault({
    path: 'houses/special/get',
    times: 1,
    body: { ...answer, data: { ...answer.data, date_start: dateTime(start) } },
  })
  // Some servers send the user's id as a text.
  await app.fault({ path: 'user/profile', spoil: 'texts' })
  await visit(app, 'started', { as: 'member' })
  await app.sees('距秒杀还剩：')
  await app.sees('您已预约')
  // Moves the page's clock one second past the start, so the countdown ends without an hour of
  // waiting.
  await app.ownPage.clock.setSystemTime(start + 1000)
  await app.sees('距结束还剩：')

  await app.fault({ path: 'houses/special/enroll/seckill', times: 1, message: '服务繁忙' })
  await app.tap('立即秒杀')
  // The pattern demands some text after the comma, so a failure without a reason would not pass.
  // The fault is then used up and the second tap buys.
  await app.sees(/^秒杀失败，.+/)
  await app.tap('立即秒杀')
  await app.sees('秒杀成功，请及时根据指引完成线下对接！')
  await button(app, '已售').waitFor()

  await app.open('/main/special/list', { as: 'adviser' })
  await app.sees('已售')
})

test('without a reservation nothing is posted', async ({ app }) => {
  await visit(app, 'started', { as: 'agent' })
  await app.tap('立即秒杀')
  await app.sees('您尚未预约该特价房，不可执行秒杀操作')
  // An empty list shows that the page itself stops the purchase before asking the portal.
  expect(await app.requests('houses/special/enroll/seckill')).toEqual([])
})
