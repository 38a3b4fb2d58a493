import type { Locator } from 'playwright-core'
import type { FormFieldRecord } from '@/api/records/form'
import type { FormFileRecord } from '@/forms/types'
import type { FormScene } from '../bench/form-scene'
import type { App, OpenOptions } from './app'
import { field, fill, posted, submitButton } from './steps'

export const CREATE = 'made-up/create'
export const UPDATE = 'made-up/update'

/** Returns a form definition with these fields. */
export const fileOf = (...data: FormFieldRecord[]): FormFileRecord => ({ url: CREATE, update_url: UPDATE, data })

/** The cases for a journey that is tested with touch and with a mouse. */
export const inputs = [
  { by: 'touch', mouse: false },
  { by: 'mouse', mouse: true },
]

/** Taps or clicks, depending on the device. */
export async function press(target: Locator) {
  await ((await target.page().evaluate(() => navigator.maxTouchPoints)) ? target.tap() : target.click())
}

export const success = (data: unknown) => ({ status: 'success', code: 0, data })

/** Makes the portal return `data` for a path. */
export function answerWith(app: App, path: string, data: unknown, more: Record<string, unknown> = {}) {
  return app.fault({ path, status: 200, body: success(data), ...more })
}

/** Makes the portal return a record, such as "news/get?id=1", with changed fields. */
export async function answerChanged(app: App, address: string, changes: object, as?: string) {
  await answerWith(app, address.split('?')[0]!, { ...(await app.read(address, as)), ...changes })
}

/** Resolves to the records with these ids, as visitors get them. */
export const readEach = (app: App, path: string, ids: readonly number[]) =>
  Promise.all(ids.map((id) => app.read(`${path}${path.includes('?') ? '&' : '?'}id=${id}`)))

export function formAddress(scene: FormScene, pageQuery?: Record<string, string>) {
  const query = new URLSearchParams({ ...pageQuery, scene: JSON.stringify(scene) })
  if (scene.record) query.set('id', String(scene.record.id))
  return `/bench/form/${scene.record ? 'show' : 'new'}?${query}`
}

/** Opens a form on the bench. Resolves to functions to fill it in. `options.query` is added to the page's query. */
export async function openForm(
  app: App,
  scene: FormScene,
  options: OpenOptions & { query?: Record<string, string> } = {},
) {
  // The default paths of `fileOf` do not exist in the portal, so accept all requests for them.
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
    /** Taps or clicks the element with this text or label. */
    press: (name: string) => press(app.named(name)),
    submit: () => press(button),
    /** Submits the form while the portal refuses the request once. */
    async submitInVain(path: string) {
      await app.fault({ path, times: 1, message: '暂时不能提交' })
      await press(button)
      await app.sees('暂时不能提交')
      await app.misses('暂时不能提交')
    },
    posted: (path: string, count?: number) => posted(app, path, count),
    /** Resolves to the events that the form has emitted: "get", "send", "fail <reason as JSON>". */
    events: async () => (await app.screen.locator('output').textContent())!.split('\n'),
  }
}
