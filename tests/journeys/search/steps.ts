import type { App } from '../../support/app'
import { closeChoice, turnWheel } from '../../support/choices'

/** Opens the region picker with the button that shows `shown`, and selects the entries. */
export async function chooseRegion(app: App, shown: string, ...entries: string[]) {
  await app.screen.locator('.region', { hasText: shown }).click()
  await app.still()
  for (const [wheel, entry] of entries.entries()) await turnWheel(app, wheel, entry)
  await closeChoice(app)
}
