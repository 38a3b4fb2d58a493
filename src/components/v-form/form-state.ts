import { markRaw, reactive, shallowReactive } from 'vue'
import type { Query } from '@/runtime'
import { useUsersStore } from '@/store'
import type { FieldHandle, FormContext, FormProps } from './context'
import { firstValue, type FormField } from './core/build'
import { Switches } from './core/switches'
import { type FormValues, isEmpty, sameValue } from './core/values'
import type { LoadedForm } from './load'

/** Types of fields whose input is never restored in a new form, because the input is secret or expires soon. */
const SECRETS = ['password', 'telcode', 'captcha']

/** Creates the state of an open form: its values, its widgets, and which fields are visible. */
export function createFormState(props: FormProps, query: Query) {
  const users = useUsersStore()
  const curValue = shallowReactive<FormValues>({})
  const widgets = new Map<string, FieldHandle>()
  /**
   * The running work that must finish before the form is submitted. The map's value says whether the app warns a user
   * who leaves the page before the work is finished. It is true for work that the user has started, such as an upload.
   * It is false for work that the form has started, such as loading options.
   */
  const held = new Map<Promise<boolean>, boolean>()
  const state = shallowReactive({ loaded: undefined as LoadedForm | undefined, switches: new Switches(), vercode: '' })
  let committing = false
  /**
   * The values of the form before the user's first input or, later, at the last submission. A field has unsent input if
   * its current value is different.
   */
  let baseline: FormValues = {}
  /**
   * Some popups close when the server refuses their form. If the user opens such a popup again, the new form starts
   * with the user's previous input, which is stored here. It counts as unsent until the form is submitted successfully.
   */
  let restored: FormValues | undefined

  const fieldOf = (key: string) => state.loaded?.fields.find((field) => field.key === key) as FormField | undefined

  function start(loaded: LoadedForm) {
    Object.assign(curValue, loaded.values)
    state.switches = reactive(new Switches(loaded.file.filter_field)) as unknown as Switches
    state.switches.start(curValue)
    state.loaded = loaded
    restored = loaded.occasion.typed
  }

  /**
   * Returns the complete state of the form, by field key. This includes incomplete input, for which the form has no
   * value yet.
   */
  function snapshot(): FormValues {
    const started = [...widgets].map(([key, widget]) => [key, widget.state()])
    return { ...curValue, ...Object.fromEntries(started) }
  }

  const resetBaseline = () => void (baseline = snapshot())

  function keepSent() {
    resetBaseline()
    restored = undefined
  }

  /** Returns the user's unsent input by field key, or undefined if there is none. */
  function typed(): FormValues | undefined {
    const secrets = state.loaded?.fields.filter(({ type }) => SECRETS.includes(type)).map(({ key }) => key) ?? []
    const changed = Object.entries(snapshot()).filter(
      ([key, value]) => ![...secrets, 'captcha_key'].includes(key) && !sameValue(value, baseline[key]),
    )
    return restored || changed.length ? { ...restored, ...Object.fromEntries(changed) } : undefined
  }

  /**
   * Updates the fields after the page has passed new initial values in `defaultData`. For example, the user's name
   * becomes known when they log in. Fields that the user has changed keep their value.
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
   * Compares the edited record with its current version on the server (`now`). Returns the fields that somebody else
   * has changed since the form opened. Submitting the form would overwrite these changes.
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

  /**
   * Prepares the form for a submission: takes the focus from the active input, and waits for running work such as
   * uploads. Resolves to false if some of this work has failed.
   */
  async function settle(): Promise<boolean> {
    committing = true
    const focused = document.activeElement
    if (focused instanceof HTMLElement && !focused.matches('button')) focused.blur()
    // An input cleans up its text when the user leaves it, for example removes spaces at the end. It does not do so
    // when a dialog opens over it. Clean up the remaining texts now, before the form posts them.
    for (const widget of widgets.values()) widget.commit()
    committing = false
    while (held.size) if ((await Promise.all(held.keys())).includes(false)) return false
    return true
  }

  /**
   * Validates the visible fields from top to bottom, until one is invalid. Resolves to the key of this field, or to
   * undefined if all are valid.
   */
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
    /** Returns whether work that the user has started is still running, for example an upload. */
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
