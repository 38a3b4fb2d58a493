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
   * What the field holds when it starts from `value`: before the first drawing, and whenever another field writes it.
   * Without this hook it holds the value itself.
   */
  start?(value: unknown): unknown
  /** What it must start from to be again as it is, when it knows more than its value says. */
  state?(): unknown
  /** Whether there is anything to fill in. */
  fillable?(): boolean
  /** Runs when the input is left, before it is checked. A submission waits for it, and is called off by a false. */
  blurOther?(): unknown
  /** Adds checks to those of the field's record. */
  rules?(own: Validator[]): Validator[]
  /** Called after the portal has refused the captcha. */
  reloadCaptchaSrc?(): void
}

export interface Field<Value = unknown> extends FieldHandle {
  /** The form's value of this field. */
  thisValue: Value
  error: boolean
  readonly placeholder: string
  readonly form: FormContext
  onInput(): void
  onBlur(event?: FocusEvent): void
  /** The values of the fields `keys` (by default those the record names in `field`), joined by ",". */
  getBrotherValue(keys?: string): string
}

/** A typed field looks wrong until it is left again; a picked one until it changes. */
const typedTypes = ['text', 'password', 'phone', 'number', 'textarea', 'telcode', 'captcha']

/** An input also blurs when a question comes, its page or popup goes, or the user looks up a code in another app. */
export function leftByUser({ target }: FocusEvent): boolean {
  const input = target as HTMLElement
  if (overlays.modals.length) return false
  const isCovered = input.closest('[aria-hidden=true], [inert], [class*=-leave-active]')
  return input !== document.activeElement && input.getClientRects().length > 0 && !isCovered
}

export const validatorsOf = (list: FormRule[] | undefined) => rules(list, api.getFormModelsData)

export async function tellFailure(failure: Failure): Promise<void> {
  if (typeof failure === 'string') return showToast(failure)
  const { message, path } = failure
  const confirmed = await showModal({ title: '错误提醒', content: message, showCancel: Boolean(path) })
  if (confirmed && path) await router.push({ name: path as RouteName })
}

/** What every field widget shares: its view of the form's value, its checks, and its way to the form. */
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
    // An answer about an earlier text says nothing about this one, which is checked when it is left.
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
      // Blanks come along with what is copied.
      if (typeof text === 'string' && type !== 'password') thisValue.value = text.trim()
      checking = leave(!form.committing)
      form.hold(checking)
    },
    getBrotherValue: (keys = datas.field) =>
      partsOf(keys).reduce((text, brother) => (text && `${text},`) + textOf(form.getBrotherValue(brother)), ''),
  })

  onBeforeMount(() => {
    form.widgets.set(key, field)
    // A field that comes back holds what the form has kept for it.
    field.start(isEmpty(thisValue.value) ? datas.value : thisValue.value)
  })
  onBeforeUnmount(() => {
    gone = true
    if (form.widgets.get(key) === field) form.widgets.delete(key)
  })
  return field as Field<Value>
}
