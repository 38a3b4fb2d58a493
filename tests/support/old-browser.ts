import type { CDPSession, Page } from 'playwright-core'

/** Playwright and the tests use this function to find visible elements. Chromium has it since version 105. */
const CHECK_VISIBILITY = `Element.prototype.checkVisibility ??= function ({ visibilityProperty } = {}) {
  return this.getClientRects().length > 0 && !(visibilityProperty && getComputedStyle(this).visibility !== 'visible')
}`

/** The function `at` came with Chromium 92, but our build of Chromium 89 already has it. */
const REMOVE_AT = `if (!Array.prototype.findLast)
  for (const { prototype } of [Array, String, Object.getPrototypeOf(Int8Array)]) delete prototype.at`

/** Lets Playwright drive a browser that is older than those it supports. */
export async function supportOldBrowser(page: Page, devTools: CDPSession) {
  await page.addInitScript(`${CHECK_VISIBILITY}; ${REMOVE_AT}`)
  // Playwright looks for elements in a JavaScript world of its own, which it names after the page's internal id.
  const { _guid } = page as Page & { _guid?: string }
  await devTools.send('Page.enable')
  await devTools.send('Page.addScriptToEvaluateOnNewDocument', {
    source: CHECK_VISIBILITY,
    worldName: `__playwright_utility_world_${_guid}`,
  })
}
