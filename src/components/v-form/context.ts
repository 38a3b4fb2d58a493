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
   * Refetches the record that the form edits. Only needed if the page passes this record in `defaultData`. If the page
   * was opened with `openToEdit`, the form already knows how to refetch the record.
   */
  refetch?: () => Promise<FormValues>
  defaultKey?: FieldOverrides
  /**
   * Input to restore, by field key. A popup may close when the server refuses its form. If the user opens the popup
   * again, the new form gets their previous input here.
   */
  typed?: FormValues
  /**
   * The options for fields whose own definition contains no options, by field key. Only used for radio buttons, for
   * checkboxes, and for the field in which the user buys promotions for a listing.
   */
  defaultOptions?: Occasion['defaultOptions']
  labelPosition?: LabelPosition
  showIcon?: boolean
  /** The form fills its page. The submit button then stays at the bottom of the screen. */
  docked?: boolean
  /** Prevents the user from submitting the form again after a successful submission. */
  once?: boolean
}

/**
 * The interface of a field's widget, which is the component that renders the field. The form and other widgets use this
 * interface. A field that the form does not show at the moment has no widget.
 */
export interface FieldHandle {
  readonly datas: FormField
  readonly error: boolean
  /**
   * Whether the user has to fill in the field. Also false if the definition says that the field is required, but there
   * are no options to select.
   */
  readonly required: boolean
  /** Whether the user has typed in the field and has not left the input yet. */
  readonly uncommitted: boolean
  start(value: unknown): void
  /**
   * Returns the complete state of the field, including incomplete input. The method `start` can restore the field from
   * this state.
   */
  state(): unknown
  validate(): Promise<Failure | undefined>
  /**
   * Cleans up the typed text as if the user had left the input. For example, removes spaces before and after the text.
   */
  commit(): void
  /** Waits for the validation that starts when the user leaves the input. */
  checked(): Promise<unknown>
  reloadCaptchaSrc?(): void
}

/** The interface of a form, for its field widgets. A widget is the component that renders a field. */
export interface FormContext {
  readonly props: Readonly<FormProps>
  /** The query parameters of the page that contains the form. */
  readonly query: Query
  /** The form's current values, by field key. Read-only: use the methods below to change a value. */
  readonly curValue: Readonly<FormValues>
  readonly widgets: Map<string, FieldHandle>
  /**
   * True while the form takes the focus from the active input, which happens at the start of each submission. The input
   * must then not validate itself, because the submission validates all fields.
   */
  readonly committing: boolean
  /**
   * Whether the form edits an existing record. The widgets must then not preselect a value in an empty field, because
   * this would change the record without the user's knowledge.
   */
  readonly editing: boolean
  /**
   * Sets a value of the form, then shows or hides the fields that depend on this value. `key` may also be a key that
   * has no field of its own. For example, the field for a metro line also sets the key for the station.
   */
  updateValue(key: string, value: unknown): void
  getBrotherValue(key: string): unknown
  /**
   * Sets the value of a sibling field (another field in the same form). `key` is the key of the sibling field. Without
   * a `key`, nothing happens. If `value` is empty, the sibling field gets its default value again, or becomes empty if
   * it has none. It does not get back the value of the edited record, because that value may describe, for example, a
   * community that the user has just removed from the form.
   */
  updateBrotherValue(key: string | undefined, value: unknown): void
  /**
   * Marks the current value of the field `key` as set by the app. The value then does not count as unsent input of the
   * user.
   */
  markUntouched(key?: string): void
  /**
   * Shows ("vercode") or hides ("") the field for an SMS code. Only affects logged-in users: they need a code if they
   * enter a phone number that is not their account's. Other users always see this field.
   */
  togglePhoneCode(state: 'vercode' | ''): void
  /**
   * Makes a submission of the form wait for `work`, for example for an upload. If `work` rejects or resolves to false,
   * the submission is cancelled. If the user has started the work (`isUsers`), the app asks them to confirm before they
   * leave the page.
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
