import { createPinia, setActivePinia } from 'pinia'
import { vi } from 'vitest'
import { type App, createApp, h, nextTick, ref, type Ref } from 'vue'
import { session } from '@/api/request'
import type { FormProps } from '@/components/v-form/context'
import type { FormField } from '@/components/v-form/core/build'
import type { FormAnswer } from '@/components/v-form/submission'
import vForm from '@/components/v-form/v-form.vue'
import { formFileMap, type FormName } from '@/forms'
import type { FormFileRecord } from '@/forms/types'
import { installRouter } from '@/router'
import { routeTable } from '@/router/routes'
import { overlays } from '@/runtime/overlays'
import { pageKey } from '@/runtime/page'
import PageFrame from '@/runtime/page-frame.vue'
import { useUsersStore } from '@/store'
import { keepToEdit } from '@/utils/edited-record'
import { viewAt } from '@/views/by-path'
import { createPortal, type Portal } from '../../portal'
import type { AccountName } from '../../portal/city/users'
import { addressOf, pathOf } from '../../portal/core/routes'
import { firstToken } from '../../portal/core/sessions'
import { pageAt, settle, standInServer } from './unit'

export interface Sent {
  path: string
  body: Record<string, unknown>
}

/** Returns functions to test forms and pages without a browser, with happy-dom and a new demo portal. */
export function mountForms({ answer }: { answer?: (path: string) => unknown } = {}) {
  // Pages need the router to preload others. It gets its own store, so that a login in the test does not close pages.
  setActivePinia(createPinia())
  installRouter({ load: viewAt, loading: {}, failed: {}, boundary: {} })
  standInServer()
  setActivePinia(createPinia())
  const portal: Portal = createPortal()
  const posts: Sent[] = []
  let asked = 0
  let answered = 0
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const path = pathOf(new URL(url).pathname)
    if (init.method === 'POST') posts.push({ path, body: JSON.parse(String(init.body)) })
    const made = answer?.(path)
    if (made !== undefined) return new Response(JSON.stringify({ status: 'success', code: 0, data: made }))
    asked++
    return Promise.resolve(portal(new Request(url, init))).finally(() => answered++)
  })

  /** Waits until the page has sent no requests and rendered nothing new for a moment. */
  async function quiet(root: Element) {
    for (let still = 0, before = ''; still < 3;) {
      await new Promise((resolve) => setTimeout(resolve, 30))
      const now = `${asked} ${root.innerHTML.length}`
      still = now === before && asked === answered ? still + 1 : 0
      before = now
    }
  }

  /** Reads data from the portal as the current user. */
  async function read<Data>(address: string): Promise<Data> {
    const [path = '', query = ''] = address.split('?')
    const headers = { authorization: `Bearer ${session.token()}` }
    const response = await portal(new Request(`${location.origin}${addressOf(path)}?${query}`, { headers }))
    return (await response.json()).data
  }

  async function logIn(account: AccountName) {
    session.token = () => firstToken(account)
    useUsersStore().updateUserinfo(await read('user/profile'))
  }

  /** Mounts a form. If there is a `record`, the form edits it. */
  async function open(form: FormProps & { file?: FormFileRecord; record?: { id: unknown } & Record<string, unknown> }) {
    const { file, record, ...props } = form
    const formName = props.formName ?? ('made_up' as FormName)
    if (file) Object.assign(formFileMap, { [formName]: async () => ({ default: file }) })
    const host = pageAt(record ? `/main/sale/show?id=${record.id}` : '/main/sale/show')
    host.setSettled(true)
    if (record) keepToEdit(`/main/sale/show/${record.id}`, record, async () => record)

    const root = document.body.appendChild(document.createElement('div'))
    host.places.layer = root.appendChild(document.createElement('div'))
    const screen = root.appendChild(document.createElement('div'))
    const instance: Ref<InstanceType<typeof vForm> | null> = ref(null)
    const events: string[] = []
    const answers: FormAnswer[] = []
    let app: App
    const ready = new Promise<FormField[]>((resolve) => {
      const draw = () =>
        h(vForm, {
          ...props,
          formName,
          ref: instance,
          onGet: (built) => resolve(built as FormField[]),
          onSend: (answer) => void (events.push('send'), answers.push(answer)),
          onFail: (reason: unknown) => void events.push(`fail ${JSON.stringify(reason)}`),
        })
      app = createApp({ setup: () => draw }).provide(pageKey, host)
      app.mount(screen)
    })
    const fields = await ready

    const at = (key: string) => root.querySelector(`[data-field="${key}"]`)!
    return {
      root,
      events,
      form: instance.value!,
      fields,
      answers,
      field: at,
      close() {
        app.unmount()
        root.remove()
      },
      /** Types into an input, or that of a field, and removes the focus. */
      async type(key: string | HTMLInputElement, text: string) {
        const input = typeof key === 'string' ? at(key).querySelector<HTMLInputElement>('input, textarea')! : key
        input.focus()
        input.value = text
        input.dispatchEvent(new Event('input', { bubbles: true }))
        await nextTick()
        input.blur()
        await settle()
      },
      /** Clicks the control with this label or text. */
      async press(name: string, within: Element = root) {
        const named = [...within.querySelectorAll<HTMLElement>('button, [role], .cell')].find(
          (element) => element.getAttribute('aria-label') === name || element.textContent?.trim() === name,
        )
        if (!named) throw new Error(`Nothing is called ${name}`)
        named.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
        named.click()
        await settle()
      },
      /** Submits the form. Resolves to the posted request, or undefined if there was none. */
      async send() {
        posts.length = 0
        await instance.value!.sendForm()
        return posts[0]
      },
    }
  }

  /** Renders a page as the current user, and taps buttons and tabs. Resolves to its text and its HTML. */
  async function see(address: string, ...taps: string[]) {
    const host = pageAt(address)
    const page = await viewAt(routeTable[host.route.name].view)
    const root = document.body.appendChild(document.createElement('div'))
    const app = createApp(PageFrame, { page: Object.assign(host, { route: { ...host.route, component: page } }) })
    app.config.errorHandler = (error) => console.error(address, error)
    app.mount(root)
    host.setShown(true)
    host.setSettled(true)
    await quiet(root)
    for (const name of taps) {
      const reads = ({ textContent }: Element) => textContent?.trim() === name
      const named = [...root.querySelectorAll<HTMLElement>('*')].find(
        (it) => reads(it) && ![...it.children].some(reads),
      )
      if (!named) throw new Error(`Nothing on ${address} reads ${name}`)
      named.click()
      await quiet(root)
    }
    const shown = { text: root.textContent ?? '', html: root.innerHTML }
    app.unmount()
    root.remove()
    return shown
  }

  /** Returns the texts of the current toast and dialogs. */
  const messages = () => [overlays.toast?.title, ...overlays.modals.map(({ content }) => content)]

  return { logIn, open, posts, read, see, messages }
}
