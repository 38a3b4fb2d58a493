/*
 * Opens every form of the map once and fails if it loads with an error. callers can name a user
 * and a scene for a form; without a named user, it opens as an agent. Each distinct user gets one
 * test, which walks through that user's forms by typing their addresses into one page.
 */
import { formFileMap, type FormName } from '../../../src/forms'
import type { App, LoggedRequest } from '../../support/app'
import { formAddress } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'
import { submitButton } from '../../support/steps'
import { callers } from './callers'

const names = Object.keys(formFileMap) as FormName[]
const userOf = (name: FormName) => callers[name]?.as ?? 'agent'

/** Resolves to the faults of the visible form, when all its requests have finished. */
async function faultsOf(app: App) {
  const log = () => app.control<LoggedRequest[]>('log')
  // A request without a status is still running, and its refusal would be overlooked if the log
  // were read now.
  await expect.poll(async () => (await log()).every(({ status }) => status), { intervals: [20] }).toBe(true)
  const unseenInputs = await app.screen
    .locator('[data-field] [placeholder]')
    .evaluateAll((inputs) =>
      inputs.filter((input) => getComputedStyle(input).opacity === '0').map((input) => input.ariaLabel),
    )
  const refusedPaths = (await log()).filter(({ refused }) => refused).map(({ path }) => path)
  return [...unseenInputs, ...refusedPaths, ...(await app.page.getByRole('alert').allTextContents())]
}

for (const user of new Set(names.map(userOf)))
  test(`every form for the ${user} is rendered, and its requests succeed`, async ({ app }) => {
    test.setTimeout(400_000)
    await app.open('/bench/go', { as: user === 'visitor' ? undefined : user })
    await app.ownPage.emulateMedia({ reducedMotion: 'reduce' })
    const address = app.screen.getByLabel('地址', { exact: true })

    for (const formName of names.filter((name) => userOf(name) === user)) {
      // The user is taken out, because it was already set when the page was opened and is no part
      // of the scene.
      const { as: _user, query, ...scene } = callers[formName] ?? {}
      await address.fill(formAddress({ formName, ...scene }, query))
      await address.press('Enter')
      if (scene.popup) await app.tap('打开')
      await expect.poll(() => app.screen.locator('output').allTextContents(), { message: formName }).toEqual(['get'])
      await submitButton(app).waitFor()
      expect(await faultsOf(app), formName).toEqual([])

      if (scene.popup) {
        await app.tap('关闭')
        await app.screen.getByRole('form').waitFor({ state: 'detached' })
      }
      await app.page.goBack()
      // The old output must be gone, because its 'get' would satisfy the poll for the next form
      // before that form has loaded.
      await app.screen.locator('output').waitFor({ state: 'detached' })
    }
  })
