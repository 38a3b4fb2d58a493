/*
 * Covers the ways out of a popup, a form and a list of results: the browser's back step, the close
 * button, the tabs and the button for the home page. Two rules are checked throughout: typed text
 * is not lost without a question, and going home uses the home page that is already open instead
 * of adding another.
 */
import { cases } from '../../../portal/city/cases'
import { expect, test } from '../../support/journey'
import { button, field, openPages, openTab } from '../../support/steps'

test('closing a popup asks first if the user has typed something', async ({ app }) => {
  await app.open(`/sale/detail?id=${cases.sale.complete}`)
  await button(app, '预约看房').first().click()
  await field(app, '姓名').fill('周雨桐')
  // The back step is answered by the question, and after cancelling the popup is still there with
  // its text.
  await app.page.goBack()
  await app.answer('取消')
  expect(await field(app, '姓名').inputValue()).toBe('周雨桐')
  await button(app, '关闭').click()
  await app.answer('确定')
  await field(app, '姓名').waitFor({ state: 'detached' })

  // Closing also does not validate the focused field.
  await button(app, '预约看房').first().click()
  await field(app, '手机').fill('123')
  await button(app, '关闭').click()
  await app.answer('确定')
  await field(app, '手机').waitFor({ state: 'detached' })
  expect(await app.page.getByRole('dialog').count()).toBe(0)

  // Without typed text, the popup closes without a question.
  await button(app, '预约看房').first().click()
  await field(app, '姓名').waitFor()
  await app.page.goBack()
  await field(app, '姓名').waitFor({ state: 'detached' })
})

test('"返回首页" returns to the open home page, also from another tab', async ({ app }) => {
  await app.open('/')
  const returnHome = async () => {
    await app.tap('频道导航')
    await app.at('menusIndex')
    await app.tap('返回首页')
    await app.at('indexIndex')
  }
  await returnHome()
  // The channel page has to be gone too, so going home is a step back and not a new page on top.
  expect(await openPages(app)).toEqual(['indexIndex'])

  await openTab(app, '新房')
  await app.at('housesList')
  await returnHome()
  // Coming from another tab, the home page is uncovered and the list stays open behind it.
  expect(await openPages(app)).toEqual(['indexIndex', 'housesList'])
})

test('returning to the home page asks once before discarding a form', async ({ app }) => {
  await app.open('/main/crm/show', { as: 'agent' })
  await field(app, '客户名称').fill('周老师')
  await app.tap('频道导航')
  await app.tap('返回首页')
  // The form lies below the channel page, yet leaving for home would discard it, so the question
  // has to come from there as well.
  await app.sees('填写的内容还没有提交，确定离开吗？')
  await app.answer('取消')
  // After cancelling, the channel page is still on top, and one step back leads to the untouched
  // form.
  await app.page.goBack()
  expect(await field(app, '客户名称').inputValue()).toBe('周老师')

  await app.page.evaluate(() => window.phone.tapPush({ url: '/main/index' }))
  await app.at('mainIndex')
  await openTab(app, '新房')
  // A single answer has to be enough: the next step already expects the list, and the form is
  // missing from the open pages.
  await app.answer('确定')
  await app.at('housesList')
  expect(await openPages(app)).toEqual(['mainIndex', 'housesList'])
})

test('values that a form selects by itself do not count as typed', async ({ app }) => {
  await app.open('/main/crm/list', { as: 'agent' })
  const release = await app.hold({ path: 'admin/sale/list' })
  // The first round leaves while the home to be selected is still loading, the second after it has
  // been filled in. In both, the list must appear without a question, although the form has been
  // focused.
  for (const isLoading of [true, false]) {
    await app.page.evaluate(() => window.phone.tapPush({ url: '/main/crm/show?from=', id: 1 }))
    await field(app, '客户名称').click()
    if (!isLoading) {
      await release()
      await field(app, '意向房源').getByText('滨江花园').waitFor()
    }
    await app.page.goBack()
    await app.at('mainCrmList')
  }
})

test('the back button leads to the home page from search results that have replaced all other pages', async ({
  app,
}) => {
  await app.open('/')
  const search = app.screen.getByRole('search')
  const input = search.getByRole('textbox')
  await input.click()
  await search.getByRole('button').first().click()
  await app.page.locator('.van-action-sheet').getByText('二手房', { exact: true }).click()
  await input.fill('滨江')
  await app.tap('搜索')
  await app.at('saleList')
  // At depth 0 the app has no earlier page to return to, so the back button of the title bar has
  // to open the home page itself.
  expect(await app.page.evaluate(() => history.state.depth)).toBe(0)
  await app.screen.locator('.title-bar').getByRole('button', { name: '返回' }).click()
  await app.at('indexIndex')
})
