import type { FormOption } from '@/forms/types'
import type { FormField } from './build'
import { isEmpty, partsOf, sameValue, textOf } from './values'

type Choosing = Pick<FormField, 'required' | 'filter' | 'value_key'>

/** What a field holds when this option is chosen. */
export function optionValue({ value_key = 'key' }: Choosing, option: FormOption | undefined): unknown {
  return option?.[value_key]
}

/** What a one-choice field offers: "不限" first when it is optional, and nothing that its filter names. */
export function offeredOptions(field: Choosing, options: FormOption[] = []): FormOption[] {
  const first = optionValue(field, options[0])
  const needsAny = !field.required && options.length > 0 && first !== '' && first !== 0
  const any = { [field.value_key ?? 'key']: /^\d+$/.test(textOf(first)) ? 0 : '', title: '不限' }
  const barred = partsOf(field.filter)
  return (needsAny ? [any, ...options] : options).filter(
    (option) => !barred.includes(textOf(optionValue(field, option))),
  )
}

/** Where the option of that value stands; -1 when there is none. */
export function optionIndex(field: Choosing, options: FormOption[], value: unknown): number {
  return options.findIndex((option) => sameValue(optionValue(field, option), value))
}

/** The title of the option of that value; "" for an empty value or an unknown one. */
export function optionTitle(field: Choosing, options: FormOption[], value: unknown): string {
  return isEmpty(value) ? '' : textOf(options[optionIndex(field, options, value)]?.title)
}
