import { inject, type InjectionKey } from 'vue'
import type { FormName } from '@/forms'
import type { Query } from '@/runtime'
import type { FieldOverrides, FormField, Occasion } from './core/build'
import type { Failure } from './core/rules'
import type { FormValues } from './core/values'

type LabelPosition = 'left' | 'none' | 'top' | 'popup'

export interface FormProps {
  formName?: FormName
  /** The initial values of the form's fields, by field key. */
  defaultData?: FormValues
  /**
   * Refetches the edited record. Only needed if the page passes this record in `defaultData`. Otherwise the form takes
   * the record that the previous page has stored, and refetches it by itself.
   */
  refetch?: () => Promise<FormValues>
  defaultKey?: FieldOverrides
  /**
   * Unsent input that the form restores, by field key. An earlier instance of the form returned this input from its
   * method `typed`.
   */
  typed?: FormValues
  /**
   * Options by field key, for fields of the types "radio", "checkbox" and "simple" (promotions) whose definition has no
   * options.
   */
  defaultOptions?: Occasion['defaultOptions']
  labelPosition?: LabelPosition
  showIcon?: boolean
  /** The form fills its page. The submit button then stays at the bottom of the screen. */
  docked?: boolean
  /** After a successful submission, the form cannot be submitted again. */
  once?: boolean
}

/**
 * The interface of a field's widget, for the form and for other widgets. A field has no widget while the form does not
 * show it.
 */
export interface FieldHandle {
  readonly datas: FormField
  readonly error: boolean
  /**
   * Whether the user has to fill in the field. False for a required field that cannot be filled in, because it has no
   * options.
   */
  readonly required: boolean
  /** Whether the user has typed in the field and has not left the input yet. */
  readonly uncommitted: boolean
  start(value: unknown): void
  /** Returns a value from which `start` can restore the current state of the field. */
  state(): unknown
  validate(): Promise<Failure | undefined>
  /** Processes typed text as if the user had left the input. For example, removes spaces before and after the text. */
  commit(): void
  /** Waits for the validation that starts when the user leaves the input. */
  checked(): Promise<unknown>
  reloadCaptchaSrc?(): void
}

/** The interface of a form, for the widgets of its fields. */
export interface FormContext {
  readonly props: Readonly<FormProps>
  /** The query of the page that contains the form. */
  readonly query: Query
  /** The form's current values, by field key. Read-only: use the methods below to change a value. */
  readonly curValue: Readonly<FormValues>
  readonly widgets: Map<string, FieldHandle>
  /**
   * True while a submission takes the focus from the active input. The input then does not validate itself, because the
   * submission validates all fields.
   */
  readonly committing: boolean
  /** Whether the form edits an existing record. Widgets then must not select a default value without the user. */
  readonly editing: boolean
  /**
   * Sets one of the form's values, then shows or hides the fields that depend on this value. Some values have no field
   * of their own.
   */
  updateValue(key: string, value: unknown): void
  getBrotherValue(key: string): unknown
  /**
   * Sets a sibling field to `value`, as if the form had opened with this value. If `value` is empty, the sibling field
   * gets its default value, even if the edited record has another one.
   */
  updateBrotherValue(key: string | undefined, value: unknown): void
  /** Marks a field's current value as set by the app, so that it does not count as unsent input. */
  markUntouched(key?: string): void
  /**
   * Shows the field for an SMS code to a logged-in user ("vercode"), or hides the field again (""). Other users always
   * see this field.
   */
  togglePhoneCode(state: 'vercode' | ''): void
  /**
   * Makes a submission of the form wait for `work`, for example for an upload. If `work` rejects or resolves to false,
   * the submission is cancelled. `isUsers` is true if the user has started the work. Then the app asks them to confirm
   * before they leave the page during the work.
   */
  hold(work: Promise<unknown>, isUsers?: boolean): void
}

export const formKey: InjectionKey<FormContext> = Symbol('form')

/** Returns the form that contains the calling component. */
export function useForm(): FormContext {
  const form = inject(formKey)
  if (!form) throw new Error('A field belongs inside a vForm')
  return form
}
