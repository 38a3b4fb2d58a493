import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import type { FormFieldRecord, FormFileRecord } from '@/forms/types'
import type { FormScene } from '../bench/form-scene'
import type { App, OpenOptions } from './app'

export const CREATE = 'made-up/create'
export const UPDATE = 'made-up/update'

/** A made-up form of these fields. */
export const fileOf = (...data: FormFieldRecord[]): FormFileRecord => ({ url: CREATE, update_url: UPDATE, data })

/** The table for a journey that must hold for a finger and for a mouse. */
export const inputs = [
  { by: 'touch', mouse: false },
  { by: 'mouse', mouse: true },
]

/** With a finger where the device has a touch screen, else with the mouse. */
export async function press(target: Locator) {
  await ((await target.page().evaluate(() => navigator.maxTouchPoints)) ? target.tap() : target.click())
}

/** Makes the portal answer `data` on a path. */
export function answerWith(app: App, path: string, data: unknown, more: Record<string, unknown> = {}) {
  return app.fault({ path, status: 200, body: { status: 'success', code: 0, data }, ...more })
}

export function formAddress(scene: FormScene, pageQuery?: Record<string, string>) {
  const query = new URLSearchParams({ ...pageQuery, scene: JSON.stringify(scene) })
  if (scene.record) query.set('id', String(scene.record.id))
  return `/bench/form/${scene.record ? 'show' : 'new'}?${query}`
}

/** Opens a form on the bench and gives the means to fill it in. `query` is the page's. */
export async function openForm(
  app: App,
  scene: FormScene,
  options: OpenOptions & { query?: Record<string, string> } = {},
) {
  // A made-up form posts to a made-up path, which accepts everything.
  for (const path of [scene.file?.url, scene.file?.update_url]) {
    if (path?.startsWith('made-up/')) await answerWith(app, path, {})
  }
  await app.open(formAddress(scene, options.query), options)
  if (scene.popup !== undefined) await app.tap('打开')
  await app.screen.getByRole('form').waitFor()

  /** The input or the picker's cell with that label. */
  const field = (label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })
  const button = app.screen.locator('button[aria-busy]')

  return {
    field,
    button,
    /** Types into an input and leaves it. */
    async fill(label: string, text: string) {
      await field(label).fill(text)
      await field(label).blur()
    },
    /** Presses what has that text or label, with the device's own input. */
    press: (name: string) => press(app.named(name)),
    submit: () => press(button),
    /** The body of the latest post on that path, once there are `count`. */
    async posted(path: string, count = 1) {
      await expect.poll(() => app.requests(path)).toHaveLength(count)
      return (await app.requests(path)).at(-1)!.body
    },
    /** What the form has told its page: "get", "send", "fail <reason as JSON>". */
    events: async () => (await app.screen.locator('output').textContent())!.split('\n'),
  }
}
