import { computed, onBeforeMount, onBeforeUnmount, reactive, ref } from 'vue'
import type { FormOption } from '@/api/records/form'
import { type RouteName, router, showModal, showToast } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { type FieldHandle, type FormContext, useForm } from './context'
import type { FormField } from './core/build'
import { cleanerOf } from './core/clean'
import { placeholderOf } from './core/placeholder'
import { type Failure, firstFailure, rules, type Validator } from './core/rules'
import { isEmpty, partsOf, textOf } from './core/values'

export interface FieldProps<Option = FormOption> {
  datas: FormField<Option>
}

interface FieldHooks {
  /** Called when the app, not the user, sets the field's value. Returns the value that the form stores. */
  start?(value: unknown): unknown
  /**
   * Returns the user's input, even if it is incomplete, such as the first digits of a phone number. The default is the
   * field's value.
   */
  state?(): unknown
  /** Returns false if there is nothing to select. The field is then not required. */
  fillable?(): boolean
  /** Called when the user leaves the input, for example by submitting the form. Return false to stop the submission. */
  blurOther?(): unknown
  /** Adds validators to those from the field's definition (`own`). Returns all in the order in which they run. */
  rules?(own: Validator[]): Validator[]
  /** Loads another captcha picture after the server has refused the typed text. */
  reloadCaptchaSrc?(): void
}

export interface Field<Value = unknown> extends FieldHandle {
  /** The field's current value. Setting it also updates the form. */
  thisValue: Value
  error: boolean
  readonly placeholder: string
  readonly form: FormContext
  onInput(): void
  onBlur(event?: FocusEvent): void
  /** Returns the value of another field. For several keys, such as "shi,ting", returns the values joined by ",". */
  getBrotherValue(keys?: string): string
}

const typedTypes = ['text', 'password', 'phone', 'number', 'textarea', 'telcode', 'captcha']

/**
 * Returns whether a blur event means that the user has finished typing. An input also loses the focus when a dialog or
 * another app opens, or when its page is hidden.
 */
export function leftByUser({ target }: FocusEvent): boolean {
  const input = target as HTMLElement
  const hasDialogOpened = overlays.modals.length > 0
  // When the user switches to another app, the input loses the focus, but is still the document's active element.
  const hasAppChanged = input === document.activeElement
  const isPageHidden =
    !input.getClientRects().length || !!input.closest('[aria-hidden=true], [inert], [class*=-leave-active]')
  return !hasDialogOpened && !hasAppChanged && !isPageHidden
}

export async function tellFailure(failure: Failure): Promise<void> {
  if (typeof failure === 'string') return showToast(failure)
  const { message, route } = failure
  const confirmed = await showModal({ title: '错误提醒', content: message, showCancel: Boolean(route) })
  if (confirmed && route) await router.push({ name: route as RouteName })
}

/** Connects a widget to its form. Returns the state that all widgets have in common. */
export function formFieldMixin<Value = unknown>(props: FieldProps<unknown>, hooks: FieldHooks = {}): Field<Value> {
  const form = useForm()
  const datas = props.datas as FormField
  const { key = '', type } = datas
  const error = ref(false)
  const uncommitted = ref(false)
  let gone = false
  let checking: Promise<unknown> = Promise.resolve()

  const thisValue = computed({
    get: () => form.curValue[key],
    set(value) {
      if (gone || Object.is(value, form.curValue[key])) return
      const isTypedText = typedTypes.includes(type)
      // Remove the error mark, except from typed text, which is validated again when the user leaves the input.
      if (!isTypedText) error.value = false
      form.updateValue(key, value)
    },
  })

  const fillable = () => hooks.fillable?.() ?? true

  async function validate() {
    if (!fillable()) return
    const value = thisValue.value
    const own = rules(datas.rules)
    const failure = await firstFailure(hooks.rules?.(own) ?? own, value)
    // The validation can need a request. Do not show its result if the field has changed or disappeared meanwhile.
    const isOutdated = gone || !Object.is(value, thisValue.value)
    if (isOutdated) return failure
    error.value = Boolean(failure)
    if (failure) void tellFailure(failure)
    return failure
  }

  async function leave(check: boolean) {
    if ((await hooks.blurOther?.()) === false) return false
    if (!check) return true
    error.value = false
    return !(await validate())
  }

  const field = reactive({
    datas,
    thisValue,
    error,
    uncommitted,
    form,
    required: computed(() => !!datas.required && fillable()),
    placeholder: placeholderOf(datas),
    start(value: unknown) {
      error.value = false
      form.updateValue(key, hooks.start ? hooks.start(value) : value)
    },
    state: () => hooks.state?.() ?? thisValue.value,
    validate,
    checked: () => checking,
    reloadCaptchaSrc: hooks.reloadCaptchaSrc,
    commit() {
      if (uncommitted.value) field.onBlur()
    },
    onInput() {
      uncommitted.value = true
    },
    onBlur(event?: FocusEvent) {
      if (gone || (event && !leftByUser(event))) return
      const text = thisValue.value
      // Do not change a stored text if the user has only tapped its field.
      if (uncommitted.value && typeof text === 'string' && type !== 'password')
        thisValue.value = cleanerOf(datas)?.(text, datas.max) ?? text.trim()
      uncommitted.value = false
      checking = leave(!form.committing)
      form.waitFor(checking)
    },
    getBrotherValue: (keys = datas.field) =>
      partsOf(keys).reduce((text, brother) => (text && `${text},`) + textOf(form.getBrotherValue(brother)), ''),
  })

  onBeforeMount(() => {
    form.widgets.set(key, field)
    const [currentValue, initialValue] = [thisValue.value, datas.value]
    // Keep the user's input when a hidden field becomes visible again.
    field.start(isEmpty(currentValue) ? initialValue : currentValue)
  })
  onBeforeUnmount(() => {
    gone = true
    if (form.widgets.get(key) === field) form.widgets.delete(key)
  })
  return field as Field<Value>
}
