/**
 * A form's switches show and hide fields, depending on the value of another field. For example, the switch
 * `{ key: 'type', data: { key_1: ['price', '!area'] } }` shows `price` and hides `area` while `type` has the value "1".
 * "price" and "!area" are the entries of this switch.
 */
import { markRaw } from 'vue'
import type { FormSwitch } from '@/forms/types'
import { type FormValues, isEmpty, textOf } from './values'

const allEntriesOf = (control: FormSwitch) => Object.values(control.data).flat()

/** Returns the entries of a switch that apply to a value. For "1,3", returns the entries for "1" and for "3". */
function entriesFor(value: unknown, control: FormSwitch): string[] {
  if (isEmpty(value) && value !== 0) return []
  return textOf(value)
    .split(',')
    .flatMap((part) => control.data[`key_${part}`] ?? [])
}

export class Switches {
  private readonly controls: FormSwitch[]
  private readonly hidden: Set<string>
  private readonly previous = markRaw<FormValues>({})

  constructor(filterField: FormSwitch | FormSwitch[] = []) {
    this.controls = [filterField].flat()
    this.hidden = new Set(this.controls.flatMap(allEntriesOf))
  }

  shows(key: string): boolean {
    return !this.hidden.has(key)
  }

  /** Returns whether the field `key` is visible in a form with these `values`. */
  showsWith(values: FormValues, key: string): boolean {
    const switchesWith = (entry: string) => this.controls.filter((control) => allEntriesOf(control).includes(entry))
    const allApply = (entry: string) =>
      switchesWith(entry).every((control) => entriesFor(values[control.key], control).includes(entry))
    const isHiddenByDefault = switchesWith(key).length > 0
    if (isHiddenByDefault) return allApply(key)
    const isHidden = switchesWith(`!${key}`).length > 0 && allApply(`!${key}`)
    return !isHidden
  }

  /** Removes the values of the fields that are hidden when the form opens. */
  start(values: FormValues): void {
    for (const key of this.hidden) delete values[key]
  }

  /** Sets the value that a hidden field will have when it becomes visible again. */
  keepHidden(key: string, value: unknown): void {
    this.previous[key] = value
  }

  /** Shows or hides the fields that depend on the field `key`, after its value has changed. */
  toggleFields(key: string, values: FormValues): void {
    const entries = this.controls.filter((control) => control.key === key).flatMap(allEntriesOf)
    for (const field of new Set(entries.map((entry) => entry.replace(/^!/, '')))) {
      if (this.showsWith(values, field)) {
        this.hidden.delete(field)
        // Restore the value, because the user may have hidden the field by mistake.
        if (values[field] === undefined) values[field] = this.previous[field] ?? ''
      } else {
        this.hidden.add(field)
        if (field in values) this.previous[field] = values[field]
        // The form must not post the value of a hidden field.
        delete values[field]
      }
    }
  }
}
