import { markRaw } from 'vue'
import type { FormSwitch } from '@/forms/types'
import { type FormValues, isEmpty, textOf } from './values'

const listedBy = (control: FormSwitch) => Object.values(control.data).flat()

/** The entries a switch lists for a value; a multi-choice value takes those of all its parts. */
function chosenBy(control: FormSwitch, value: unknown): string[] {
  if (isEmpty(value) && value !== 0) return []
  return textOf(value)
    .split(',')
    .flatMap((part) => control.data[`key_${part}`] ?? [])
}

/**
 * The switches of a form: fields that show or hide by the value of another field.
 * An entry "key" shows that field while it is on; an entry "!key" hides it. A hidden field has no value, and gets back
 * what it had when it shows again: a wheel is easily turned by mistake.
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

  /** Takes the fields that start hidden out of a new form's values. */
  start(values: FormValues): void {
    for (const key of this.listed) delete values[key]
  }

  /** Follows the new value of the field `key`: an entry is on while every switch that lists it agrees. */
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
