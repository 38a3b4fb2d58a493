import type { FormProps } from '@/components/v-form/context'
import type { FormFileRecord } from '@/forms/types'

/** The props of a form on the bench, and its surroundings. */
export interface FormScene extends FormProps {
  /** A form definition, instead of one of the app's forms. */
  file?: FormFileRecord
  /** The record to edit. */
  record?: { id: number } & Record<string, unknown>
  /** Shows the form in a popup with this title, which the button "打开" opens. */
  popup?: string
}
