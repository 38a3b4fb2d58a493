/*
 * Checks the lists of the user's office pages: their tabs, their pager and the buttons in their
 * rows. Requests that the list sends are compared with what the user did, and faults replace
 * single answers to bring about cases such as an empty page or a refused action.
 */
import { success } from '../../support/form'
import { expect, test } from '../../support/journey'
import { cardWith, lastQuery } from '../../support/steps'

test("a tab's parameters replace those of the previous tab, and are kept on other pages of the list", async ({
  app,
}) => {
  const list = 'admin/bookmark/list'
  await app.open('/main/apply/collect', { as: 'member' })
  await app.tap('二手房')
  // The comparison is exact, so a parameter left over from another tab would fail it.
  await lastQuery(app, list).toEqual({ type: 'sales', page: '1' })
  // One entry per page and two pages in total make the pager offer a next page. The fault serves
  // only the first request, so page 2 gets the server's usual answer.
  const meta = { current_page: 1, last_page: 2, per_page: 1, total: 2 }
  await app.fault({ path: list, times: 1, status: 200, body: { ...success([{ id: 1, title: '滨江花园' }]), meta } })
  await app.tap('小区')
  await lastQuery(app, list).toEqual({ type: 'communities', page: '1' })
  await app.tap('下一页')
  // The page is empty, so the list returns to the previous one.
  const asked = async () => (await app.requests(list)).map(({ query }) => query)
  // Looks at all the requests and not just the last, because the list goes back to page 1 after
  // the empty page.
  await expect.poll(asked).toContainEqual({ type: 'communities', page: '2' })
})

test('a double tap asks and posts once, and the list is refetched after a refusal', async ({ app }) => {
  const accept = 'admin/rent/entrust/accept'
  await app.open('/main/entrust/rent', { as: 'agent' })
  await app.fault({ path: accept, message: '该委托已接受' })
  // Both clicks are made within the page in one call, so the second comes before the dialog could
  // get in its way.
  await cardWith(app, '春晓苑两房')
    .getByRole('button', { name: '接受委托' })
    .evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.answer('确定')
  await app.sees('该委托已接受')
  await app.misses('是否要接受委托？')
  expect(await app.requests(accept)).toHaveLength(1)
  // Ignore requests without a page: these check the result of the POST.
  const pages = async () => (await app.requests('admin/rent/entrust/list')).filter(({ query }) => query.page)
  // One request from opening the page, and one that follows the refusal.
  await expect.poll(pages).toHaveLength(2)
})

test('the pager turns pages, and leaves out those that are far away', async ({ app }) => {
  const list = 'order/list'
  const pages = () => app.screen.getByRole('navigation').getByRole('button', { name: /\d/ }).allInnerTexts()
  const answer = await app.ask(list, 'agent')
  // The answer claims to be page 5 of 10 although page 2 was asked for, which puts the pager in
  // the middle. It then shows the current page, its neighbours 4 and 6 and the two ends, but not
  // 2, 3 or 7 to 9.
  const meta = { current_page: 5, last_page: 10, per_page: 10, total: 95 }
  await app.fault({ path: list, query: { page: 2 }, status: 200, body: { ...answer, meta } })
  await app.open('/main/order/list', { as: 'agent' })
  expect(await app.screen.getByLabel('上一页').isDisabled()).toBe(true)
  await app.tap('下一页')
  await expect.poll(pages).toEqual(['1', '4', '5', '6', '10'])
})

test("after a POST, a row's buttons are disabled until the row has been refetched, even if that fails at first", async ({
  app,
}) => {
  const list = 'admin/sale/entrust/list'
  const accept = 'admin/sale/entrust/accept'
  await app.open('/main/entrust/sale', { as: 'agent' })
  const button = app.screen.getByRole('button', { name: '接受委托' }).first()
  await button.focus()
  await button.press('Enter')
  await expect(app.page.getByRole('dialog')).toBeFocused()
  // Set only after the list has been shown, so the fault hits the refetch that follows the POST.
  await app.fault({ path: list, status: 500 })
  await app.answer('确定')
  await expect(button).toHaveAttribute('aria-disabled')
  await expect(button).toBeFocused()
  // Wait until the dialog has disappeared, because it covers the button.
  await app.still()
  await app.settled()
  // `force` skips the wait for an enabled button, which would never end here. The click does
  // arrive, and must not cause a second POST.
  await button.click({ force: true })
  await app.settled()
  expect(await app.requests(accept)).toHaveLength(1)

  await app.fault({ path: list, times: 0 })
  await button.click({ force: true })
  await app.settled()
  await expect(app.screen.locator('[aria-disabled]')).toHaveCount(0)
})
