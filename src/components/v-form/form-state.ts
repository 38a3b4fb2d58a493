import { getCurrentScope, markRaw, reactive, shallowReactive, watch } from 'vue'
import type { Query } from '@/runtime'
import { useUsersStore } from '@/store'
import type { FieldHandle, FormContext, FormProps } from './context'
import { type FormField, initialValueOf } from './core/build'
import { Switches } from './core/switches'
import { type FormValues, isEmpty, isOverwritten, sameValue } from './core/values'
import type { LoadedForm } from './load'

/** Types of fields whose input is not restored after a refused submission, because it is secret or expires soon. */
const PASSWORDS_AND_CODES = ['password', 'telcode', 'captcha']

/** Creates the state of an open form: its values, its widgets, and which fields are visible. */
export function createFormState(props: FormProps, query: Query) {
  const users = useUsersStore()
  const curValue = shallowReactive<FormValues>({})
  const widgets = new Map<string, FieldHandle>()
  /**
   * The work that must finish before a submission. For an upload, the value is the key of its field. The promises resolve
   * to false if the work fails.
   */
  const running = shallowReactive(new Map<Promise<boolean>, string | undefined>())
  /** State that fields keep while they are hidden, by field key. */
  const kept = new Map<string, unknown>()
  const scope = getCurrentScope()
  const state = shallowReactive({
    loaded: undefined as LoadedForm | undefined,
    switches: new Switches(),
    vercode: '',
    posted: false,
    /** Whether some of the work in `running` has failed since the last submission started. */
    hasFailed: false,
  })
  let committing = false
  /** The form's values before the user's first input, or at the last successful submission. */
  let baseline: FormValues = {}
  /** Input that the server has refused. The form restores this input when the user opens the form again. */
  let refusedInput: FormValues | undefined

  const fieldOf = (key: string) => state.loaded?.fields.find((field) => field.key === key) as FormField | undefined

  function start(loaded: LoadedForm) {
    Object.assign(curValue, loaded.values)
    state.switches = reactive(new Switches(loaded.file.filter_field)) as unknown as Switches
    state.switches.start(curValue)
    state.loaded = loaded
    refusedInput = loaded.setup.typed
  }

  /** Returns the current values, including incomplete input, such as the first digits of a phone number. */
  function snapshot(): FormValues {
    const states = [...widgets].map(([key, widget]) => [key, widget.state()])
    return { ...curValue, ...Object.fromEntries(states) }
  }

  const resetBaseline = () => void (baseline = snapshot())

  function markSent() {
    resetBaseline()
    refusedInput = undefined
  }

  /** Returns the user's unsent input by field key, without passwords and codes. Returns undefined if there is none. */
  function typed(): FormValues | undefined {
    const isPasswordOrCode = (key: string) =>
      key === 'captcha_key' || PASSWORDS_AND_CODES.includes(fieldOf(key)?.type ?? '')
    const changed = Object.entries(snapshot()).filter(
      ([key, value]) => !isPasswordOrCode(key) && !sameValue(value, baseline[key]),
    )
    // The form has started with the refused input, so `changed` does not contain this input.
    const hasUnsentInput = !!refusedInput || changed.length > 0
    return hasUnsentInput ? { ...refusedInput, ...Object.fromEntries(changed) } : undefined
  }

  /**
   * Applies new initial values from the page, for example the user's name after a login. Fields that the user has
   * changed keep their value.
   */
  function applyLateDefaults(defaultData: FormValues = {}) {
    for (const field of (state.loaded?.fields ?? []) as FormField[]) {
      const { key = '' } = field
      const value = initialValueOf(field, { ...state.loaded?.setup, defaultData })
      if (!key || sameValue(value, field.value)) continue
      field.value = value
      const widget = widgets.get(key)
      if (!widget || widget.uncommitted || !sameValue(widget.state(), baseline[key])) continue
      widget.start(value)
      context.markUntouched(key)
    }
  }

  /** Returns the fields in which a submission would overwrite a newer value on the server. */
  function conflictingFields(serverValues: FormValues): FormField<unknown>[] {
    const { fields = [], values: loadedValues = {} } = state.loaded ?? {}
    const formValues = snapshot()
    const isConflicting = (key = '') => isOverwritten(serverValues[key], loadedValues[key], formValues[key])
    // A field can post two values, for example a metro line and a station.
    const postedKeys = ({ key, sql }: FormField<unknown>) => [key, sql?.key]
    return fields.filter((field) => postedKeys(field).some((key) => isConflicting(key)))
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
      return !!state.loaded?.setup.editing
    },
    get posted() {
      return state.posted
    },
    updateValue(key, value) {
      if (!state.switches.shows(key)) return state.switches.keepHidden(key, value)
      curValue[key] = value
      state.switches.toggleFields(key, curValue)
    },
    keep<State>(key: string, create: () => State) {
      if (!kept.has(key)) kept.set(key, scope?.run(create))
      return kept.get(key) as State
    },
    getBrotherValue: (key) => curValue[key] ?? '',
    updateBrotherValue(key, value) {
      if (!key) return
      // An emptied field gets its default value, not the value from the edited record. For example, when the user
      // removes the community from a listing, the community's address must not come back.
      const defaultValue = fieldOf(key)?.defaultValue ?? ''
      const next = isEmpty(value) ? defaultValue : value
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
    waitFor(work, uploadsFor) {
      const outcome = work.then(
        (result) => result !== false,
        () => false,
      )
      running.set(outcome, uploadsFor)
      void outcome.then((succeeded) => {
        running.delete(outcome)
        if (!succeeded && showField(uploadsFor)) state.hasFailed = true
      })
    },
  } satisfies FormContext)

  /** Call this when a submission starts. Failures that the user has already seen must not cancel the submission. */
  const forgetFailures = () => void (state.hasFailed = false)

  /** Returns the keys of the visible fields that are uploading files. */
  const uploadingFields = () => [...running.values()].filter((key) => key !== undefined && showField(key))

  /**
   * Finishes input and running work before a submission. Resolves to false as soon as some work fails, because the user
   * then sees an error message.
   */
  async function settle({ awaitsUploads = true } = {}): Promise<boolean> {
    committing = true
    const focused = document.activeElement
    if (focused instanceof HTMLElement && !focused.matches('button')) focused.blur()
    for (const widget of widgets.values()) widget.commit()
    committing = false
    const isAwaited = (uploadsFor?: string) => uploadsFor === undefined || (awaitsUploads && showField(uploadsFor))
    const isSettled = () => state.hasFailed || ![...running.values()].some(isAwaited)
    if (!isSettled()) await new Promise<unknown>((resolve) => watch(isSettled, resolve, { once: true }))
    return !state.hasFailed
  }

  /** Validates the visible fields that are not uploading files. Resolves to the key of the first invalid one, if any. */
  async function validate(): Promise<string | undefined> {
    for (const { key = '' } of state.loaded?.fields ?? [])
      if (!uploadingFields().includes(key) && (await widgets.get(key)?.validate())) return key
  }

  const checkRequiredValid = () =>
    !state.loaded?.fields.some(
      ({ key = '', required }) =>
        required && showField(key) && isEmpty(curValue[key]) && (widgets.get(key)?.required ?? true),
    )

  return {
    state,
    context,
    isUploading: () => uploadingFields().length > 0,
    start,
    resetBaseline,
    markSent,
    typed,
    applyLateDefaults,
    conflictingFields,
    showField,
    forgetFailures,
    settle,
    validate,
    checkRequiredValid,
  }
}

export type FormState = ReturnType<typeof createFormState>
