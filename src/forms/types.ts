import type { FormFieldRecord } from '@/api/records/form'

/** Shows fields by the value of the field `key`. A listed "!name" hides that field instead. */
export interface FormSwitch {
  key: string
  data: Record<`key_${string}`, string[]>
}

export interface FormFileRecord {
  /** The API path that the values are posted to. A fragment has none. */
  url?: string
  /** Posted to when a record is edited; else `url` with "update" for "create". */
  update_url?: string
  /** Fragments whose fields follow the file's own. */
  inherit?: FormFileRecord[]
  /** Absent only in what the loader answers for an unknown name. */
  data?: FormFieldRecord[]
  submit_text?: string
  /** It says what has become of a record that is there already. So nothing is chosen in its writer's place. */
  follows_up?: boolean
  /** An edit sends a refused application again, maybe for something else. So every required choice must be made. */
  reapplies?: boolean
  /** Only a logged-in user may submit. */
  login?: boolean
  /** A logged-in user is asked for the texted code too. */
  keep_code?: boolean
  filter_field?: FormSwitch | FormSwitch[]
  /** The server builds further fields. */
  remote_resource?: boolean
  /** Told after a successful submission. */
  tips?: string
  /** Asked before posting. */
  confirm?: string
}
