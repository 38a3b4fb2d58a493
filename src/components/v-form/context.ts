import { inject, type InjectionKey } from 'vue'
import type { FormName } from '@/forms'
import type { Query } from '@/runtime'
import type { FieldOverrides, FormField, Occasion } from './core/build'
import type { Failure } from './core/rules'
import type { FormValues } from './core/values'

type LabelPosition = 'left' | 'none' | 'top' | 'popup'

export interface FormProps {
  formName?: FormName
  /** First values by field key. */
  defaultData?: FormValues
  /** Reads the first values again, where they are what the form edits, and not the record that its page was opened with. */
  refetch?: () => Promise<FormValues>
  defaultKey?: FieldOverrides
  /** What the user had filled in when the form was last here, as the form's `typed` gave it. */
  typed?: FormValues
  /** Options for the radio, checkbox and simple fields that have none of their own. */
  defaultOptions?: Occasion['defaultOptions']
  labelPosition?: LabelPosition
  showIcon?: boolean
  /** For a form that has its page to itself: the submit button stands at the bottom of the screen. */
  docked?: boolean
  /** Takes no further submission after one that has succeeded. */
  once?: boolean
}

/** A widget on screen, as the form and the other widgets reach it. */
export interface FieldHandle {
  readonly datas: FormField
  readonly error: boolean
  /** Whether it can be filled in, and must be. */
  readonly required: boolean
  /** The text in it has not been left yet. */
  readonly uncommitted: boolean
  start(value: unknown): void
  /** What the field must start from to be again as it is. */
  state(): unknown
  validate(): Promise<Failure | undefined>
  /** Takes over typed text whose input the user has not left. */
  commit(): void
  /** Settles when the check begun by leaving the input is over. */
  checked(): Promise<unknown>
  reloadCaptchaSrc?(): void
}

/** The form, as its widgets see it. */
export interface FormContext {
  readonly props: Readonly<FormProps>
  /** The query of the page that the form stands on. */
  readonly query: Query
  /** The live values, of which a field only shows its own. Read and watch them freely; write through the methods. */
  readonly curValue: Readonly<FormValues>
  readonly widgets: Map<string, FieldHandle>
  /** While set, the input being left is left for a submission, which checks it in its turn. */
  readonly committing: boolean
  /** The form changes a record, so that nothing is chosen but by the user. */
  readonly editing: boolean
  /** Stores a value, whether or not a field has that key, and runs the switches. */
  updateValue(key: string, value: unknown): void
  getBrotherValue(key: string): unknown
  /** Starts that field again from the value. An empty one brings back the form's own, not the edited record's. */
  updateBrotherValue(key: string | undefined, value: unknown): void
  /** Nobody has typed what that field holds by now. */
  markUntouched(key?: string): void
  /** "vercode" asks a logged-in user for the texted code. */
  togglePhoneCode(state: 'vercode' | ''): void
  /**
   * Makes a submission wait for `work`. It is called off if the work rejects or answers false. Work of the user's must not
   * be lost when they leave.
   */
  hold(work: Promise<unknown>, isUsers?: boolean): void
}

export const formKey: InjectionKey<FormContext> = Symbol('form')

/** The form around this component. */
export function useForm(): FormContext {
  const form = inject(formKey)
  if (!form) throw new Error('A field belongs inside a vForm')
  return form
}
