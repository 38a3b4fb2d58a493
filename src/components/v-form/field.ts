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
   * Converts an initial value to the value that the form stores. Called before the first render, and whenever a sibling
   * field changes the value of this field. Without this hook, the form stores the initial value unchanged.
   */
  start?(value: unknown): unknown
  /**
   * Returns everything that the user has entered in the field. The form needs this to detect unsent input, and to
   * restore the input if a popup closes and is opened again. Without this hook, the form uses the field's value. This
   * is not enough for a phone number, for example, because its value is empty while digits are missing.
   */
  state?(): unknown
  /**
   * Returns false if the user cannot fill in the field, for example because it has no options. The field is then not
   * required.
   */
  fillable?(): boolean
  /**
   * Called when the user leaves the input, before the field is validated. May return a promise. The form is only
   * submitted after this promise has resolved, and not at all if the result is false.
   */
  blurOther?(): unknown
  /**
   * Returns all validators of the field, in the order in which they run. `own` are the validators from the field's
   * definition.
   */
  rules?(own: Validator[]): Validator[]
  /** Loads a new captcha picture. Called when the server has refused the text that the user entered for the old one. */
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
  /**
   * Returns the value of a sibling field (another field in the same form) as a text. If `keys` names several fields,
   * such as "shi,ting", returns their values, joined by ",". The default is the sibling field that this field needs: an
   * SMS code field, for example, needs the phone number.
   */
  getBrotherValue(keys?: string): string
}

/**
 * The types of fields in which the user types. If such a field is invalid, it keeps its error mark until the user
 * leaves the input again. Other fields lose the mark as soon as their value changes.
 */
const typedTypes = ['text', 'password', 'phone', 'number', 'textarea', 'telcode', 'captcha']

/**
 * Returns whether an input has lost the focus because the user left it. Returns false if a dialog has opened, if the
 * page has closed, or if the user has switched to another app, for example to look up a code. The input must not be
 * validated then, because the user may not have finished it.
 */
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

/**
 * Returns the state that all field widgets have in common: the field's value, its validation, and its connection to the
 * form.
 */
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
    // If the field has disappeared or the user has changed its text during the validation, return the result without
    // showing it to the user. The new text is validated when the user leaves the input.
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
      // Remove spaces before and after the text, because pasted text often has them.
      if (typeof text === 'string' && type !== 'password') thisValue.value = text.trim()
      checking = leave(!form.committing)
      form.waitFor(checking)
    },
    getBrotherValue: (keys = datas.field) =>
      partsOf(keys).reduce((text, brother) => (text && `${text},`) + textOf(form.getBrotherValue(brother)), ''),
  })

  onBeforeMount(() => {
    form.widgets.set(key, field)
    // If the field was hidden and is shown again, the form still has its previous value. Otherwise, start with the
    // initial value.
    field.start(isEmpty(thisValue.value) ? datas.value : thisValue.value)
  })
  onBeforeUnmount(() => {
    gone = true
    if (form.widgets.get(key) === field) form.widgets.delete(key)
  })
  return field as Field<Value>
}
