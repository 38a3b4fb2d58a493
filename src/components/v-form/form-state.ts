import { markRaw, reactive, shallowReactive } from 'vue'
import type { Query } from '@/runtime'
import { useUsersStore } from '@/store'
import type { FieldHandle, FormContext, FormProps } from './context'
import { Switches } from './core/switches'
import { type FormValues, isEmpty, sameValue } from './core/values'
import type { LoadedForm } from './load'

/** The user gives these anew. */
const SECRETS = ['password', 'telcode', 'captcha']

/** A form in use: its values, its widgets on screen, and which of its fields show. */
export function createFormState(props: FormProps, query: Query) {
  const users = useUsersStore()
  const curValue = shallowReactive<FormValues>({})
  const widgets = new Map<string, FieldHandle>()
  const held = new Set<Promise<boolean>>()
  const state = shallowReactive({ loaded: undefined as LoadedForm | undefined, switches: new Switches(), vercode: '' })
  let committing = false
  /** What nobody has typed, or what has been sent. */
  let settled: FormValues = {}

  function start(loaded: LoadedForm) {
    Object.assign(curValue, loaded.values)
    state.switches = reactive(new Switches(loaded.file.filter_field)) as unknown as Switches
    state.switches.start(curValue)
    state.loaded = loaded
  }

  const keepSettled = () => void (settled = { ...curValue })

  /** What the user has filled in and not sent. */
  function typed(): FormValues | undefined {
    const secrets = state.loaded?.fields.filter(({ type }) => SECRETS.includes(type)).map(({ key }) => key) ?? []
    const changed = Object.entries(curValue).filter(
      ([key, value]) => !secrets.includes(key) && !sameValue(value, settled[key]),
    )
    return changed.length ? Object.fromEntries(changed) : undefined
  }

  /** First values that come late, with a stored login, go to the fields that nobody has touched. */
  function takeLate(now: FormValues = {}, before: FormValues = {}) {
    if (state.loaded?.storeKey) return
    for (const field of state.loaded?.fields ?? []) {
      const { key = '', ownValue } = field
      if (sameValue(now[key], before[key])) continue
      const value = isEmpty(now[key]) ? ownValue : now[key]
      const widget = widgets.get(key)
      if (widget) widget.offer(value)
      else field.value = value
    }
  }

  function showField(key = ''): boolean {
    const codeWaived = key === 'vercode' && users.getLogin && !state.loaded?.file.keep_code && !state.vercode
    return !codeWaived && state.switches.shows(key)
  }

  const context: FormContext = markRaw({
    props,
    query,
    curValue,
    widgets,
    get committing() {
      return committing
    },
    updateValue(key, value) {
      curValue[key] = value
      state.switches.toggleFields(key, curValue)
    },
    getBrotherValue: (key) => (widgets.has(key) ? widgets.get(key)?.thisValue : curValue[key]) ?? '',
    updateBrotherValue(key, value) {
      if (!key) return
      const widget = widgets.get(key)
      if (widget) widget.init(value)
      else curValue[key] = value
    },
    resetBrotherValue(key) {
      const widget = widgets.get(key)
      if (widget) widget.reset()
      else curValue[key] = ''
    },
    togglePhoneCode(vercode) {
      state.vercode = vercode
    },
    hold(work) {
      const outcome = work.then(
        (result) => result !== false,
        () => false,
      )
      held.add(outcome)
      void outcome.then(() => held.delete(outcome))
    },
  } satisfies FormContext)

  /** Commits the text being typed and waits for the widgets' work. False when some of it has failed. */
  async function settle(): Promise<boolean> {
    committing = true
    const focused = document.activeElement
    if (focused instanceof HTMLElement && !focused.matches('button')) focused.blur()
    // An input may also have lost the focus to another page.
    for (const widget of widgets.values()) widget.commit()
    committing = false
    while (held.size) if ((await Promise.all(held)).includes(false)) return false
    return true
  }

  /** Checks the widgets on screen from top to bottom, and answers the key of the first that fails. */
  async function validate(): Promise<string | undefined> {
    for (const { key = '' } of state.loaded?.fields ?? []) if (await widgets.get(key)?.validate()) return key
  }

  const checkRequiredValid = () =>
    !state.loaded?.fields.some(({ key, required }) => key && required && showField(key) && isEmpty(curValue[key]))

  return { state, context, start, keepSettled, typed, takeLate, showField, settle, validate, checkRequiredValid }
}

export type FormState = ReturnType<typeof createFormState>
