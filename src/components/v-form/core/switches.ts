import { markRaw } from 'vue'
import type { FormSwitch } from '@/forms/types'
import { type FormValues, isEmpty, textOf } from './values'

/** Returns all entries of a switch: "price" shows the field `price`, and "!price" hides it. */
const entriesOf = (control: FormSwitch) => Object.values(control.data).flat()

/** Returns the entries that apply to this `value`. A text such as "1,3" stands for several selected options. */
function entriesFor(value: unknown, control: FormSwitch): string[] {
  if (isEmpty(value) && value !== 0) return []
  return textOf(value)
    .split(',')
    .flatMap((part) => control.data[`key_${part}`] ?? [])
}

/**
 * Shows and hides fields depending on the values of other fields. A hidden field has no value in the form. When the
 * field is shown again, it gets its previous value back, because the user may have changed the other field by mistake.
 */
export class Switches {
  private readonly controls: FormSwitch[]
  private readonly hidden: Set<string>
  private readonly previous = markRaw<FormValues>({})

  constructor(filterField: FormSwitch | FormSwitch[] = []) {
    this.controls = [filterField].flat()
    this.hidden = new Set(this.controls.flatMap(entriesOf))
  }

  shows(key: string): boolean {
    return !this.hidden.has(key)
  }

  /** Returns whether a form with these `values` shows the field `key`. If several switches list it, all must agree. */
  showsWith(values: FormValues, key: string): boolean {
    const listing = (entry: string) => this.controls.filter((control) => entriesOf(control).includes(entry))
    const agree = (entry: string) =>
      listing(entry).every((control) => entriesFor(values[control.key], control).includes(entry))
    if (listing(key).length) return agree(key)
    return !listing(`!${key}`).length || !agree(`!${key}`)
  }

  /** Removes the values of the fields that are hidden when the form opens. */
  start(values: FormValues): void {
    for (const key of this.hidden) delete values[key]
  }

  /** Shows or hides the fields that depend on the field `key`, after its value has changed. */
  toggleFields(key: string, values: FormValues): void {
    const entries = this.controls.filter((control) => control.key === key).flatMap(entriesOf)
    for (const field of new Set(entries.map((entry) => entry.replace(/^!/, '')))) {
      if (this.showsWith(values, field)) {
        this.hidden.delete(field)
        if (values[field] === undefined) values[field] = this.previous[field] ?? ''
      } else {
        this.hidden.add(field)
        if (field in values) this.previous[field] = values[field]
        delete values[field]
      }
    }
  }
}
