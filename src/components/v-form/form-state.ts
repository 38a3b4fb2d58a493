import { markRaw, reactive, shallowReactive } from 'vue'
import type { Query } from '@/runtime'
import { useUsersStore } from '@/store'
import type { FieldHandle, FormContext, FormProps } from './context'
import { firstValue, type FormField } from './core/build'
import { Switches } from './core/switches'
import { type FormValues, isEmpty, sameValue } from './core/values'
import type { LoadedForm } from './load'

/** Fields that are never restored. */
const SECRETS = ['password', 'telcode', 'captcha']

/** The state of an open form: its values, its visible widgets, and which fields are shown. */
export function createFormState(props: FormProps, query: Query) {
  const users = useUsersStore()
  const curValue = shallowReactive<FormValues>({})
  const widgets = new Map<string, FieldHandle>()
  /** The work that a submission waits for, and whether the user has started it. */
  const held = new Map<Promise<boolean>, boolean>()
  const state = shallowReactive({ loaded: undefined as LoadedForm | undefined, switches: new Switches(), vercode: '' })
  let committing = false
  /** The values without user input, or after a submission. Differences are unsent input. */
  let baseline: FormValues = {}
  /** Input from before the form was ready. */
  let before: FormValues | undefined

  const fieldOf = (key: string) => state.loaded?.fields.find((field) => field.key === key) as FormField | undefined

  function start(loaded: LoadedForm) {
    Object.assign(curValue, loaded.values)
    state.switches = reactive(new Switches(loaded.file.filter_field)) as unknown as Switches
    state.switches.start(curValue)
    state.loaded = loaded
    before = loaded.occasion.typed
  }

  /** Returns the values from which all fields can be restored. */
  function snapshot(): FormValues {
    const started = [...widgets].map(([key, widget]) => [key, widget.state()])
    return { ...curValue, ...Object.fromEntries(started) }
  }

  const resetBaseline = () => void (baseline = snapshot())

  function keepSent() {
    resetBaseline()
    before = undefined
  }

  /** Returns the unsent input, if any. */
  function typed(): FormValues | undefined {
    const secrets = state.loaded?.fields.filter(({ type }) => SECRETS.includes(type)).map(({ key }) => key) ?? []
    const changed = Object.entries(snapshot()).filter(
      ([key, value]) => ![...secrets, 'captcha_key'].includes(key) && !sameValue(value, baseline[key]),
    )
    return before || changed.length ? { ...before, ...Object.fromEntries(changed) } : undefined
  }

  /**
   * Applies default values that arrive late, after the stored login was restored, to the fields that the user has not
   * changed.
   */
  function applyLateDefaults(defaultData: FormValues = {}) {
    for (const field of (state.loaded?.fields ?? []) as FormField[]) {
      const { key = '' } = field
      const value = firstValue(field, { ...state.loaded?.occasion, defaultData })
      if (!key || sameValue(value, field.value)) continue
      field.value = value
      const widget = widgets.get(key)
      if (!widget || widget.uncommitted || !sameValue(widget.state(), baseline[key])) continue
      widget.start(value)
      context.markUntouched(key)
    }
  }

  /**
   * Returns the fields that have changed on the server since the form was loaded and that submitting it would
   * overwrite.
   */
  function conflictingFields(now: FormValues): FormField<unknown>[] {
    const { fields = [], values = {} } = state.loaded ?? {}
    const own = snapshot()
    const isLost = (key = '') => !sameValue(now[key], values[key]) && !sameValue(now[key], own[key])
    return fields.filter(({ key, sql }) => isLost(key) || isLost(sql?.key))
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
    get editing() {
      return !!state.loaded?.occasion.editing
    },
    updateValue(key, value) {
      curValue[key] = value
      state.switches.toggleFields(key, curValue)
    },
    getBrotherValue: (key) => curValue[key] ?? '',
    updateBrotherValue(key, value) {
      if (!key) return
      const next = isEmpty(value) ? (fieldOf(key)?.ownValue ?? '') : value
      const widget = widgets.get(key)
      if (widget) widget.start(next)
      else curValue[key] = next
    },
    markUntouched(key = '') {
      baseline[key] = widgets.get(key)?.state()
    },
    togglePhoneCode(vercode) {
      state.vercode = vercode
    },
    hold(work, isUsers = true) {
      const outcome = work.then(
        (result) => result !== false,
        () => false,
      )
      held.set(outcome, isUsers)
      void outcome.then(() => held.delete(outcome))
    },
  } satisfies FormContext)

  /** Commits typed text and waits for the widgets' work. Resolves to false if some of it has failed. */
  async function settle(): Promise<boolean> {
    committing = true
    const focused = document.activeElement
    if (focused instanceof HTMLElement && !focused.matches('button')) focused.blur()
    // An input may also have lost the focus when another page opened.
    for (const widget of widgets.values()) widget.commit()
    committing = false
    while (held.size) if ((await Promise.all(held.keys())).includes(false)) return false
    return true
  }

  /** Validates the visible fields from top to bottom. Resolves to the key of the first invalid one. */
  async function validate(): Promise<string | undefined> {
    for (const { key = '' } of state.loaded?.fields ?? []) if (await widgets.get(key)?.validate()) return key
  }

  const checkRequiredValid = () =>
    !state.loaded?.fields.some(
      ({ key = '', required }) =>
        required && showField(key) && isEmpty(curValue[key]) && (widgets.get(key)?.required ?? true),
    )

  return {
    state,
    context,
    /** Whether work that the user has started is running, for example an upload. */
    isWorking: () => [...held.values()].includes(true),
    start,
    resetBaseline,
    keepSent,
    typed,
    applyLateDefaults,
    conflictingFields,
    showField,
    settle,
    validate,
    checkRequiredValid,
  }
}

export type FormState = ReturnType<typeof createFormState>
