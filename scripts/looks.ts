import { setTimeout as sleep } from 'node:timers/promises'
import type { App, LoggedRequest } from '../tests/support/app'
import { ALL_BUT_LOGIN, reach, visit } from '../tests/support/tour/visit'
import type { TourRow } from '../tests/tour'

/** Opens a page of the tour in a certain situation. Resolves to lines that describe what the app shows and sends. */
export type Look = (app: App, row: TourRow) => Promise<string[]>

/** For how many milliseconds the portal is silent before the look, so that the loading state is visible. */
const SILENCE = 800
const CONTROLS = 'button, a[href], [role=button], [role=link], [role=tab]'

/** Removes the portal's port, clock times, countdowns and the counters of slides, which differ each time. */
const stable = (text: string) =>
  text.replace(/localhost:\d+/g, 'localhost').replace(/\d+([:/]\d+)+|\d+ ?(秒|分钟)/g, '…')

/** Starts with a new phone and a new portal. */
async function restart(app: App) {
  await app.rest()
  await app.reset()
  app.errors.length = 0
}

/** Resolves to all texts and controls, as a screen reader presents them, and the errors that the app did not catch. */
async function see(app: App): Promise<string[]> {
  const snapshot = await app.page.locator('body').ariaSnapshot()
  // Toasts close by themselves, so include each one once, whether it is still visible or not.
  const toasts = await app.page.locator('[role=alert], #past-toasts > *').allTextContents()
  const lines = snapshot
    .split('\n')
    .map((line) => line.trim().replace(/^- |:$/g, ''))
    .filter((line) => !line.startsWith('alert'))
    // Such a line joins the texts of several elements.
    .flatMap((line) => (line.startsWith('text: ') ? line.slice('text: '.length).split(' ') : line))
  return [
    `route ${await app.screen.getAttribute('data-page')}`,
    ...lines.map(stable),
    ...new Set(toasts.map((text) => `toast ${text.trim()}`)),
    ...app.errors.map((error) => `ERROR ${error.split('\n')[0]}`),
  ]
}

/** Resolves to the requests that the portal has received, without the fields that differ each time. */
async function requestsOf(app: App): Promise<string[]> {
  const log = await app.control<LoggedRequest[]>('log')
  return log.map(({ method, path, query, body }) => {
    const fields = JSON.stringify({ ...query, ...body }, (key, value) =>
      /^(client_id|session|tap|time.*|uuid|sign|date_.*)$/.test(key) ? undefined : value,
    )
    return `${method} ${path} ${fields}`
  })
}

/** Resolves to what the app shows, and to all requests that it has sent. */
const seeWithRequests = async (app: App) => [...(await see(app)), ...(await requestsOf(app))]

const lookAtAll: Look = async (app, row) => {
  await restart(app)
  await visit(app, row, { coarse: true })
  await app.unroll()
  await app.still()
  return seeWithRequests(app)
}

const lookWhileSilent: Look = async (app, row) => {
  await restart(app)
  await reach(app, row, { coarse: true }, () => app.hold(ALL_BUT_LOGIN))
  await sleep(SILENCE)
  const seen = await seeWithRequests(app)
  await app.control('release', ALL_BUT_LOGIN)
  return seen
}

const lookAfterFailure: Look = async (app, row) => {
  await restart(app)
  await visit(app, row, { coarse: true }, () => app.fault({ ...ALL_BUT_LOGIN, status: 500 }))
  await app.still()
  return seeWithRequests(app)
}

/** Resolves to the positions of one control of each kind. Ten cards of a list, for example, need only one tap. */
const kindsOfControls = (app: App) =>
  app.screen.locator(CONTROLS).evaluateAll((controls) => {
    const kinds = controls.map((control) => {
      if (!control.checkVisibility()) return ''
      const boxes = [control, control.parentElement!, control.parentElement!.parentElement!]
      const ownText = control.closest('nav, [role=tablist], .grid') ? control.textContent : ''
      return boxes.map((box) => box.localName + box.className).join() + ownText
    })
    return kinds.flatMap((kind, position) => (kind && kinds.indexOf(kind) === position ? position : []))
  })

/** Taps a control. Resolves to the page that it opens, or what it changes on this one, and to the requests it sends. */
async function tap(app: App, position: number): Promise<string[]> {
  const control = app.screen.locator(CONTROLS).nth(position)
  const name = stable((await control.getAttribute('aria-label')) || (await control.innerText())).slice(0, 40)
  const [route, ...texts] = await see(app)
  const requests = await requestsOf(app)
  await control.dispatchEvent('click')
  await app.settled()
  await app.still()
  const [newRoute, ...newTexts] = await see(app)
  const results = newRoute === route ? newTexts.filter((text) => !texts.includes(text)) : [newRoute]
  const sent = (await requestsOf(app)).filter((request) => !requests.includes(request))
  return [...results, ...sent].map((result) => `"${name}" → ${result}`)
}

const lookAtTaps: Look = async (app, row) => {
  await restart(app)
  await visit(app, row, { coarse: true })
  const lines: string[] = []
  for (const position of await kindsOfControls(app)) {
    await restart(app)
    await visit(app, row, { coarse: true })
    const failed = (error: Error) => [`control ${position}: FAILED ${error.message.split('\n')[0]}`]
    lines.push(...(await tap(app, position).catch(failed)))
  }
  return lines
}

export const looks = {
  'as it opens': lookAtAll,
  'while the portal is silent': lookWhileSilent,
  'when the portal fails': lookAfterFailure,
}
export const tapLooks = { 'after a tap': lookAtTaps }
