import type { FormProps } from '@/components/v-form/context'
import type { FormFileRecord } from '@/forms/types'

/** The props of a form on the bench, and what stands around it. */
export interface FormScene extends FormProps {
  /** A made-up form in place of a named one. */
  file?: FormFileRecord
  /** The form edits this record. */
  record?: { id: number } & Record<string, unknown>
  /** The form is in a popup of this title, behind the button "打开". */
  popup?: string
}
