import type { App } from './app'
import { press } from './form'
import { expect } from './journey'
import { field } from './steps'

const sheetOf = (app: App) => app.screen.getByRole('dialog').last()

/** Opens the sheet of the picked field with that label. */
export async function openChoice(app: App, label: string) {
  await press(field(app, label))
  await sheetOf(app).getByRole('button', { name: '确定' }).waitFor()
  await app.still()
}

/** Turns a wheel of the open sheet until it stands at that entry. */
export async function turnWheel(app: App, wheel: number, entry: string) {
  const column = sheetOf(app).locator('.van-picker-column').nth(wheel)
  // An entry may lie out of sight.
  await column.getByText(entry, { exact: true }).dispatchEvent('click')
  await expect.poll(() => column.locator('.van-picker-column__item--selected').innerText()).toBe(entry)
}

/** Leaves the open sheet by one of its two buttons. */
export async function closeChoice(app: App, button = '确定') {
  await press(sheetOf(app).getByRole('button', { name: button, exact: true }))
  await app.still()
}

/** Sets the wheels of a picked field, from the left, and confirms. */
export async function choose(app: App, label: string, ...entries: string[]) {
  await openChoice(app, label)
  for (const [wheel, entry] of entries.entries()) await turnWheel(app, wheel, entry)
  await closeChoice(app)
}

/** Ticks or unticks options of a multi-choice field, and confirms. */
export async function tick(app: App, label: string, ...titles: string[]) {
  await openChoice(app, label)
  for (const name of titles) await press(sheetOf(app).getByRole('checkbox', { name, exact: true }))
  await closeChoice(app)
}
