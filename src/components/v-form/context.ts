import { inject, type InjectionKey } from 'vue'
import type { FormName } from '@/forms'
import type { Query } from '@/runtime'
import type { FormField, PageData } from './core/build'
import type { Failure } from './core/rules'
import type { FormValues } from './core/values'

type LabelPosition = 'left' | 'none' | 'top' | 'popup'

export interface FormProps extends PageData {
  formName?: FormName
  /** Refetches the edited record. Only for a page that passes this record in `defaultData`. */
  refetch?: () => Promise<FormValues>
  labelPosition?: LabelPosition
  showIcon?: boolean
  /** Keeps the submit button at the bottom of the screen. */
  docked?: boolean
  /** Restores the input if the phone has ended the app in the background. Only for new listings. */
  restorable?: boolean
  /** Prevents the user from submitting the form again after a successful submission. */
  once?: boolean
}

/** A field's widget (the component that renders the field), as the form and other widgets see it. */
export interface FieldHandle {
  readonly datas: FormField
  readonly error: boolean
  /** Whether the user has to fill in the field. False if there are no options to select. */
  readonly required: boolean
  /** Whether the user has typed in the field and has not left the input yet. */
  readonly uncommitted: boolean
  start(value: unknown): void
  /** Returns the user's input, even if it is incomplete. `start` can restore the field from it. */
  state(): unknown
  validate(): Promise<Failure | undefined>
  /** Treats typed text as if the user had left the input, for example removes spaces around it. */
  commit(): void
  /** Waits for the validation that starts when the user leaves the input. */
  checked(): Promise<unknown>
  reloadCaptchaSrc?(): void
}

/** A form, as its widgets see it. A "brother" is another field of the same form. */
export interface FormContext {
  readonly props: Readonly<FormProps>
  /** The query parameters of the page that contains the form. */
  readonly query: Query
  /** The current values. Use the methods below to change them. */
  readonly curValue: Readonly<FormValues>
  /** The widgets of the visible fields, by field key. */
  readonly widgets: Map<string, FieldHandle>
  /** Whether a submission is starting. The form then validates all fields, so the widgets need not do so themselves. */
  readonly committing: boolean
  /** Whether the form edits a record. Widgets must then not preselect anything, because the user may not notice it. */
  readonly editing: boolean
  /** Whether the form has been posted, or is being posted. */
  readonly posted: boolean
  /** The key of the price that the user typed last: `zj` (total price) or `dj` (unit price). */
  typedPriceKey?: string
  /**
   * Sets the value that the form posts under `key`. Then shows or hides the fields that depend on this value. The value
   * of a hidden field is only posted if the field becomes visible again.
   */
  updateValue(key: string, value: unknown): void
  /** Returns state that a field keeps while it is hidden. Creates the state when the field is first shown. */
  keep<State>(key: string, create: () => State): State
  getBrotherValue(key: string): unknown
  /**
   * Sets the value of a brother through its widget, which may convert the value. An empty `value` resets the brother to
   * its default value.
   */
  updateBrotherValue(key: string | undefined, value: unknown): void
  /** Marks a field's current value as set by the app, so that it does not count as unsent input. */
  markUntouched(key?: string): void
  /** Shows ("vercode") or hides ("") the field for the SMS code. Only has an effect for logged-in users. */
  togglePhoneCode(state: 'vercode' | ''): void
  /** Makes submissions wait for `work`, and cancels them if `work` rejects or resolves to false. */
  waitFor(
    work: Promise<unknown>,
    /** The key of the field for which `work` uploads a file. Submissions ignore the uploads of hidden fields. */
    uploadsFor?: string,
  ): void
}

export const formKey: InjectionKey<FormContext> = Symbol('form')

/** Returns the form that contains the calling component. */
export function useForm(): FormContext {
  const form = inject(formKey)
  if (!form) throw new Error('A field belongs inside a vForm')
  return form
}
