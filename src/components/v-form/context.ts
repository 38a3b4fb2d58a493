import { inject, type InjectionKey } from 'vue'
import type { FormName } from '@/forms'
import type { Query } from '@/runtime'
import type { FieldOverrides, FormField, Occasion } from './core/build'
import type { Failure } from './core/rules'
import type { FormValues } from './core/values'

type LabelPosition = 'left' | 'none' | 'top' | 'popup'

export interface FormProps {
  formName?: FormName
  /** Initial values by field key. */
  defaultData?: FormValues
  /** Refetches `defaultData`, if the form edits that and not the record that its page was opened with. */
  refetch?: () => Promise<FormValues>
  defaultKey?: FieldOverrides
  /** The unsent input of an earlier instance of the form, from its `typed`. */
  typed?: FormValues
  /** Options for radio, checkbox and simple fields without their own. */
  defaultOptions?: Occasion['defaultOptions']
  labelPosition?: LabelPosition
  showIcon?: boolean
  /** Places the submit button at the bottom of the screen, for a form that fills its page. */
  docked?: boolean
  /** Can be submitted successfully only once. */
  once?: boolean
}

/** The interface of a visible widget, for the form and the other widgets. */
export interface FieldHandle {
  readonly datas: FormField
  readonly error: boolean
  /** Whether the field is required and can be filled in. */
  readonly required: boolean
  /** The user is still typing in the field. */
  readonly uncommitted: boolean
  start(value: unknown): void
  /** Returns the value from which the field can restore its current state. */
  state(): unknown
  validate(): Promise<Failure | undefined>
  /** Commits typed text as if the user had left the input. */
  commit(): void
  /** Settles when the validation after leaving the input has ended. */
  checked(): Promise<unknown>
  reloadCaptchaSrc?(): void
}

/** The interface of the form, for its widgets. */
export interface FormContext {
  readonly props: Readonly<FormProps>
  /** The page's query. */
  readonly query: Query
  /** The current values of all fields. Read and watch them; change them with the methods. */
  readonly curValue: Readonly<FormValues>
  readonly widgets: Map<string, FieldHandle>
  /** True while a submission blurs the active input. The input then skips its own validation. */
  readonly committing: boolean
  /** The form edits a record, so only the user changes values. */
  readonly editing: boolean
  /** Sets a value, even if there is no field with that key, and shows or hides dependent fields. */
  updateValue(key: string, value: unknown): void
  getBrotherValue(key: string): unknown
  /** Restarts another field with a value. An empty one restores the form's default, not the edited record's value. */
  updateBrotherValue(key: string | undefined, value: unknown): void
  /** Marks the field's current value as not entered by the user. */
  markUntouched(key?: string): void
  /** With "vercode", a logged-in user has to enter an SMS code. */
  togglePhoneCode(state: 'vercode' | ''): void
  /**
   * Makes a submission wait for `work`, and cancels it if `work` rejects or resolves to false. With `isUsers`, the user
   * is asked before they leave meanwhile.
   */
  hold(work: Promise<unknown>, isUsers?: boolean): void
}

export const formKey: InjectionKey<FormContext> = Symbol('form')

/** Returns the form that contains this component. */
export function useForm(): FormContext {
  const form = inject(formKey)
  if (!form) throw new Error('A field belongs inside a vForm')
  return form
}
