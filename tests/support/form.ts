import type { Locator } from 'playwright-core'
import type { FormFieldRecord } from '@/api/records/form'
import type { FormFileRecord } from '@/forms/types'
import type { FormScene } from '../bench/form-scene'
import type { App, OpenOptions } from './app'
import { field, fill, posted, submitButton } from './steps'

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

export const success = (data: unknown) => ({ status: 'success', code: 0, data })

/** Makes the portal answer `data` on a path. */
export function answerWith(app: App, path: string, data: unknown, more: Record<string, unknown> = {}) {
  return app.fault({ path, status: 200, body: success(data), ...more })
}

/** Makes the portal answer a record's address, such as "news/get?id=1", with these fields changed. */
export async function answerChanged(app: App, address: string, changes: object, as?: string) {
  await answerWith(app, address.split('?')[0]!, { ...(await app.read(address, as)), ...changes })
}

/** The records with those ids, as a visitor gets them. */
export const readEach = (app: App, path: string, ids: readonly number[]) =>
  Promise.all(ids.map((id) => app.read(`${path}${path.includes('?') ? '&' : '?'}id=${id}`)))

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

  const button = submitButton(app)

  return {
    field: (label: string) => field(app, label),
    button,
    fill: (label: string, text: string) => fill(app, { [label]: text }),
    /** Presses what has that text or label, with the device's own input. */
    press: (name: string) => press(app.named(name)),
    submit: () => press(button),
    /** Submits, and the portal turns it down once. */
    async submitInVain(path: string) {
      await app.fault({ path, times: 1, message: '暂时不能提交' })
      await press(button)
      await app.sees('暂时不能提交')
      await app.misses('暂时不能提交')
    },
    posted: (path: string, count?: number) => posted(app, path, count),
    /** What the form has told its page: "get", "send", "fail <reason as JSON>". */
    events: async () => (await app.screen.locator('output').textContent())!.split('\n'),
  }
}
