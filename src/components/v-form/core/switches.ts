import { markRaw } from 'vue'
import type { FormSwitch } from '@/forms/types'
import { type FormValues, isEmpty, textOf } from './values'

const listedBy = (control: FormSwitch) => Object.values(control.data).flat()

/** Returns the entries for a value. A multiple selection has the entries of all its options. */
function chosenBy(control: FormSwitch, value: unknown): string[] {
  if (isEmpty(value) && value !== 0) return []
  return textOf(value)
    .split(',')
    .flatMap((part) => control.data[`key_${part}`] ?? [])
}

/**
 * Shows and hides fields depending on the value of another field. An active entry "key" shows that field, "!key" hides
 * it. A hidden field has no value; when it is shown again, it gets its old one back, in case the user has only tapped
 * by mistake.
 */
export class Switches {
  private readonly controls: FormSwitch[]
  private readonly listed: Set<string>
  private readonly on = new Set<string>()
  private readonly kept = markRaw<FormValues>({})

  constructor(filterField: FormSwitch | FormSwitch[] = []) {
    this.controls = [filterField].flat()
    this.listed = new Set(this.controls.flatMap(listedBy))
  }

  shows(key: string): boolean {
    return this.listed.has(key) ? this.on.has(key) : !this.on.has(`!${key}`)
  }

  /** Removes the values of fields that are hidden at first. */
  start(values: FormValues): void {
    for (const key of this.listed) delete values[key]
  }

  /** Updates the visible fields after a change of the field `key`. An entry needs all switches that contain it. */
  toggleFields(key: string, values: FormValues): void {
    const entries = this.controls.filter((control) => control.key === key).flatMap(listedBy)
    for (const entry of new Set(entries)) {
      const agreed = this.controls.every(
        (control) => !listedBy(control).includes(entry) || chosenBy(control, values[control.key]).includes(entry),
      )
      if (agreed) this.on.add(entry)
      else this.on.delete(entry)

      const field = entry.replace(/^!/, '')
      if (this.shows(field)) values[field] = values[field] === undefined ? (this.kept[field] ?? '') : values[field]
      else if (field in values) {
        this.kept[field] = values[field]
        delete values[field]
      }
    }
  }
}
