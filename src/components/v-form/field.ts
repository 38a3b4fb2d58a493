import { onBeforeMount, onBeforeUnmount, reactive, type Ref, ref, watch } from 'vue'
import { api } from '@/api'
import type { FormOption, FormRule } from '@/api/records/form'
import { type RouteName, router, showModal, showToast } from '@/runtime'
import { type FieldHandle, type FormContext, useForm } from './context'
import type { FormField } from './core/build'
import { placeholderOf } from './core/placeholder'
import { type Failure, firstFailure, rules, type Validator } from './core/rules'
import { isEmpty, partsOf, sameValue, textOf } from './core/values'

export interface FieldProps<Option = FormOption> {
  datas: FormField<Option>
}

interface FieldHooks {
  /** Runs after every `init`: before the first drawing, and whenever another field writes this one. */
  initOther?(): void
  /** Runs when the input is left, before it is checked. A submission waits for it. */
  blurOther?(): void | Promise<void>
  /** Adds checks to those of the field's record. */
  rules?(own: Validator[]): Validator[]
  /** Called after the portal has refused the captcha. */
  reloadCaptchaSrc?(): void
}

export interface Field<Value = unknown> extends FieldHandle {
  /** Every change is reported to the form. */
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

/** An input also blurs when its page or popup goes, and when the user looks up the texted code in another app. */
export function leftByUser({ target }: FocusEvent): boolean {
  const input = target as HTMLElement
  return input !== document.activeElement && input.getClientRects().length > 0 && !input.closest('[aria-hidden=true]')
}

export const validatorsOf = (list: FormRule[] | undefined) => rules(list, api.getFormModelsData)

export async function tellFailure(failure: Failure): Promise<void> {
  if (typeof failure === 'string') return showToast(failure)
  const { message, path } = failure
  const confirmed = await showModal({ title: '错误提醒', content: message, showCancel: Boolean(path) })
  if (confirmed && path) await router.push({ name: path as RouteName })
}

/** What every field widget shares: its value, its checks, and its way to the form. */
export function formFieldMixin<Value = unknown>(props: FieldProps<unknown>, hooks: FieldHooks = {}): Field<Value> {
  const form = useForm()
  const datas = props.datas as FormField
  const { key = '', type } = datas
  const thisValue: Ref<unknown> = ref('')
  const error = ref(false)
  let reported: unknown = ''
  let starting = false
  let gone = false
  let uncommitted = false
  let checking: Promise<unknown> = Promise.resolve()

  function report() {
    if (starting || gone || Object.is(thisValue.value, reported)) return
    reported = thisValue.value
    if (!typedTypes.includes(type)) error.value = false
    form.updateValue(key, type === 'number' ? reported || 0 : reported)
  }

  /** Only the outcome is reported, so that no switch follows a value on its way through the hook. */
  function start(value: unknown = '') {
    starting = true
    thisValue.value = type === 'number' ? value || 0 : value
    error.value = false
    hooks.initOther?.()
    starting = false
    report()
  }

  async function validate() {
    const own = validatorsOf(datas.rules)
    const failure = await firstFailure(hooks.rules?.(own) ?? own, thisValue.value)
    error.value = Boolean(failure)
    if (failure && !gone) void tellFailure(failure)
    return failure
  }

  async function leave(check: boolean) {
    await hooks.blurOther?.()
    if (!check) return true
    error.value = false
    return !(await validate())
  }

  const field = reactive({
    datas,
    thisValue,
    error,
    form,
    placeholder: placeholderOf(datas),
    init: (value?: unknown) => start(isEmpty(value) ? datas.value : value),
    offer(value: unknown) {
      const untouched = !uncommitted && sameValue(thisValue.value, datas.value)
      datas.value = value
      if (untouched) start(value)
    },
    reset: () => start(datas.ownValue),
    validate,
    checked: () => checking,
    reloadCaptchaSrc: hooks.reloadCaptchaSrc,
    commit() {
      if (uncommitted) field.onBlur()
    },
    onInput() {
      uncommitted = true
    },
    onBlur(event?: FocusEvent) {
      if (gone || (event && !leftByUser(event))) return
      uncommitted = false
      checking = leave(!form.committing)
      form.hold(checking)
    },
    getBrotherValue: (keys = datas.field) =>
      partsOf(keys).reduce((text, brother) => (text && `${text},`) + textOf(form.getBrotherValue(brother)), ''),
  })

  watch(thisValue, report, { flush: 'sync' })
  onBeforeMount(() => {
    form.widgets.set(key, field)
    field.init()
  })
  onBeforeUnmount(() => {
    gone = true
    if (form.widgets.get(key) === field) form.widgets.delete(key)
  })
  return field as Field<Value>
}
