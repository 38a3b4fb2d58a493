import type { FormFieldRecord } from '@/api/records/form'

/**
 * Shows fields depending on the value of the field `key`. With the `data` `{ key_1: ['price'] }`, the field `price` is
 * only visible while that value is "1". "!price" hides the field instead.
 */
export interface FormSwitch {
  key: string
  data: Record<`key_${string}`, string[]>
}

export interface FormFileRecord {
  /** The API path to which the values are posted. Missing in a fragment, which only contains fields for other forms. */
  url?: string
  /** The API path for changes to an existing record. The default is `url` with "update" instead of "create". */
  update_url?: string
  /** Fragments whose fields are added after the form's own. */
  inherit?: FormFileRecord[]
  /** Only missing if `formData` was called with an unknown name. */
  data?: FormFieldRecord[]
  submit_text?: string
  /**
   * Whether the form reports what has happened with a client, for example after a viewing. No option is then
   * preselected, because only the user knows the answers.
   */
  follows_up?: boolean
  /**
   * Whether an edit sends a rejected application again. The user must then select an option in every required field,
   * even if the old application has none.
   */
  reapplies?: boolean
  /** Only a logged-in user may submit. */
  login?: boolean
  /** Whether logged-in users have to enter the SMS code, too. */
  keep_code?: boolean
  filter_field?: FormSwitch | FormSwitch[]
  /** Whether the server defines additional fields for the form. */
  remote_resource?: boolean
  /** A message that is shown after a successful submission. */
  tips?: string
  /** A question that the user must confirm before the form is submitted. */
  confirm?: string
}
