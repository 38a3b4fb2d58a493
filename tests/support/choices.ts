import type { App } from './app'
import { press } from './form'
import { expect } from './journey'
import { field } from './steps'

const sheetOf = (app: App) => app.screen.getByRole('dialog').last()

/** Opens the picker of the field with this label. */
export async function openChoice(app: App, label: string) {
  await press(field(app, label))
  await sheetOf(app).getByRole('button', { name: '确定' }).waitFor()
  await app.still()
}

/** Selects an entry on a wheel of the open picker. */
export async function turnWheel(app: App, wheel: number, entry: string) {
  const column = sheetOf(app).locator('.van-picker-column').nth(wheel)
  // Dispatch the click, because the entry may not be visible.
  await column.getByText(entry, { exact: true }).dispatchEvent('click')
  await expect.poll(() => column.locator('.van-picker-column__item--selected').innerText()).toBe(entry)
}

/** Closes the open picker with one of its two buttons. */
export async function closeChoice(app: App, button = '确定') {
  await press(sheetOf(app).getByRole('button', { name: button, exact: true }))
  await app.still()
}

/** Selects an entry on each wheel of a field's picker, from the left, and confirms. */
export async function choose(app: App, label: string, ...entries: string[]) {
  await openChoice(app, label)
  for (const [wheel, entry] of entries.entries()) await turnWheel(app, wheel, entry)
  await closeChoice(app)
}

/** Toggles options of a multiple-choice field, and confirms. */
export async function tick(app: App, label: string, ...titles: string[]) {
  await openChoice(app, label)
  for (const name of titles) await press(sheetOf(app).getByRole('checkbox', { name, exact: true }))
  await closeChoice(app)
}
