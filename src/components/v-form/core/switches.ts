import { markRaw } from 'vue'
import type { FormSwitch } from '@/forms/types'
import { type FormValues, isEmpty, textOf } from './values'

const listedBy = (control: FormSwitch) => Object.values(control.data).flat()

/**
 * Returns which fields to show or hide if `value` is the value of the field `control.key`. In the result, "price" means
 * to show the field `price`, and "!price" means to hide it. If the user has selected several options, `value` is a text
 * such as "1,3", and the result contains the fields for all of them.
 */
function chosenBy(control: FormSwitch, value: unknown): string[] {
  if (isEmpty(value) && value !== 0) return []
  return textOf(value)
    .split(',')
    .flatMap((part) => control.data[`key_${part}`] ?? [])
}

/**
 * Shows and hides fields depending on the values of other fields. While a field is hidden, the form has no value for
 * it. When the field is shown again, it gets its previous value back, because the user may have changed the other field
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

  /**
   * Called when the form opens. Removes the values of the fields that are hidden at first, because the form must not
   * post the values of hidden fields.
   */
  start(values: FormValues): void {
    for (const key of this.listed) delete values[key]
  }

  /**
   * Shows or hides the fields that depend on the field `key`, after its value has changed. A field that depends on
   * several other fields is only shown if the values of all these fields allow it.
   */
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
