import { computed, onBeforeMount, onBeforeUnmount, reactive, ref } from 'vue'
import { api } from '@/api'
import type { FormOption, FormRule } from '@/api/records/form'
import { type RouteName, router, showModal, showToast } from '@/runtime'
import { overlays } from '@/runtime/overlays'
import { type FieldHandle, type FormContext, useForm } from './context'
import type { FormField } from './core/build'
import { placeholderOf } from './core/placeholder'
import { type Failure, firstFailure, rules, type Validator } from './core/rules'
import { isEmpty, partsOf, textOf } from './core/values'

export interface FieldProps<Option = FormOption> {
  datas: FormField<Option>
}

interface FieldHooks {
  /**
   * Converts an initial value: before the first render, and whenever another field sets this one. Without this hook the
   * value is used as it is.
   */
  start?(value: unknown): unknown
  /**
   * Returns the value from which `start` restores the field. Only needed if the field has state that its form value
   * does not contain.
   */
  state?(): unknown
  /** Whether the field can be filled in. */
  fillable?(): boolean
  /**
   * Runs when the user leaves the input, before the validation. A submission waits for it; false cancels the
   * submission.
   */
  blurOther?(): unknown
  /** Adds validators to those of the field's definition. */
  rules?(own: Validator[]): Validator[]
  /** Loads a new captcha after the portal has refused the old one. */
  reloadCaptchaSrc?(): void
}

export interface Field<Value = unknown> extends FieldHandle {
  /** The field's value in the form. */
  thisValue: Value
  error: boolean
  readonly placeholder: string
  readonly form: FormContext
  onInput(): void
  onBlur(event?: FocusEvent): void
  /** Returns the values of other fields, joined by ",". By default those in the definition's `field`. */
  getBrotherValue(keys?: string): string
}

/** Fields that are typed. They show an error until the user leaves them again, others until they change. */
const typedTypes = ['text', 'password', 'phone', 'number', 'textarea', 'telcode', 'captcha']

/**
 * Whether the user has left the input. It also blurs when a dialog opens, its page closes, or the user switches apps.
 */
export function leftByUser({ target }: FocusEvent): boolean {
  const input = target as HTMLElement
  if (overlays.modals.length) return false
  return input !== document.activeElement && input.getClientRects().length > 0 && !input.closest('[aria-hidden=true]')
}

export const validatorsOf = (list: FormRule[] | undefined) => rules(list, api.getFormModelsData)

export async function tellFailure(failure: Failure): Promise<void> {
  if (typeof failure === 'string') return showToast(failure)
  const { message, path } = failure
  const confirmed = await showModal({ title: '错误提醒', content: message, showCancel: Boolean(path) })
  if (confirmed && path) await router.push({ name: path as RouteName })
}

/** The common state of all field widgets: their value, their validation, and their connection to the form. */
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
      if (!typedTypes.includes(type)) error.value = false
      form.updateValue(key, value)
    },
  })

  const fillable = () => hooks.fillable?.() ?? true

  async function validate() {
    if (!fillable()) return
    const value = thisValue.value
    const own = validatorsOf(datas.rules)
    const failure = await firstFailure(hooks.rules?.(own) ?? own, value)
    // The text has changed during the validation. It is validated again when the user leaves it.
    if (gone || !Object.is(value, thisValue.value)) return failure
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
      uncommitted.value = false
      const text = thisValue.value
      // Pasted text often has spaces at its ends.
      if (typeof text === 'string' && type !== 'password') thisValue.value = text.trim()
      checking = leave(!form.committing)
      form.hold(checking)
    },
    getBrotherValue: (keys = datas.field) =>
      partsOf(keys).reduce((text, brother) => (text && `${text},`) + textOf(form.getBrotherValue(brother)), ''),
  })

  onBeforeMount(() => {
    form.widgets.set(key, field)
    // A field that is shown again gets its old value from the form.
    field.start(isEmpty(thisValue.value) ? datas.value : thisValue.value)
  })
  onBeforeUnmount(() => {
    gone = true
    if (form.widgets.get(key) === field) form.widgets.delete(key)
  })
  return field as Field<Value>
}
