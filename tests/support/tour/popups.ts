import type { App } from '../app'
import { cutTexts } from './cut'

const OPEN = ':is(.popup, .drop, .van-dialog, .van-action-sheet):not(.page[data-shown=false] *)'
const BUTTONS = '.page[data-shown=true] > :not(.title-bar, .page-layer) :is(button:not([role]), [role=button])'
/** A popup may hold a form, whose fields open sheets. */
const FIELDS = '.page[data-shown=true] .popup [aria-haspopup]'

/** Taps the first element whose name is not in `tapped`, and returns that name. */
const tapNext = (app: App, selector: string, tapped: string[]) =>
  app.page.evaluate(
    ([among, known]) => {
      for (const button of document.querySelectorAll<HTMLElement>(among)) {
        const name = (button.ariaLabel || button.textContent).replace(/[\d\s]+/g, '')
        if (known.includes(name) || !button.checkVisibility({ visibilityProperty: true })) continue
        button.click()
        return name
      }
      return undefined
    },
    [selector, tapped] as const,
  )

const placeOf = (app: App) =>
  app.page.evaluate(() => ({
    depth: Number(history.state.depth),
    route: document.querySelector<HTMLElement>('.page[data-shown=true]')?.dataset.page,
  }))

async function goBack(app: App) {
  await app.page.evaluate(() => {
    // The back key does not close a dialog that has only one button.
    const button = document.querySelector<HTMLElement>('.van-dialog button')
    if (button?.checkVisibility({ visibilityProperty: true })) button.click()
    else window.phone.pressBack()
  })
  await app.settled()
  await app.still()
}

/** Taps every button of the shown page, and returns the cut texts of the popups, sheets and dialogs that open. */
export async function cutInPopups(app: App): Promise<string[]> {
  const faults = new Set<string>()
  const tapped: string[] = []
  const open = app.page.locator(OPEN).filter({ visible: true })
  const start = await placeOf(app)
  for (;;) {
    const isOpen = (await open.count()) > 0
    const name = await tapNext(app, isOpen ? FIELDS : BUTTONS, tapped)
    if (name === undefined && !isOpen) return [...faults]
    if (name === undefined) {
      await goBack(app)
      continue
    }
    tapped.push(name)
    await app.settled()
    while ((await placeOf(app)).depth > start.depth) await goBack(app)
    // The button has replaced the page.
    if ((await placeOf(app)).route !== start.route) return [...faults]
    if (!(await open.count())) continue
    await app.still()
    for (const fault of await cutTexts(app)) faults.add(`${name}: ${fault}`)
  }
}
