import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { isEmpty, partsOf, sameValue, textOf } from './values'

type Choosing = Pick<FormField, 'required' | 'filter' | 'value_key' | 'linked'>

/** Returns the field's value for an option. */
export function optionValue({ value_key = 'key' }: Choosing, option: FormOption | undefined): unknown {
  return option?.[value_key]
}

/** Returns the options of a single-choice field: without the filtered ones, and with "不限" first if it is optional. */
export function offeredOptions(field: Choosing, options: FormOption[] = []): FormOption[] {
  const first = optionValue(field, options[0])
  const needsAny = !field.required && options.length > 0 && first !== '' && first !== 0
  const any = { [field.value_key ?? 'key']: /^\d+$/.test(textOf(first)) ? 0 : '', title: '不限' }
  const barred = partsOf(field.filter)
  return (needsAny ? [any, ...options] : options).filter(
    (option) => !barred.includes(textOf(optionValue(field, option))),
  )
}

/** Returns the index of a value's option, or -1. Distinguishes the key "0" from the 0 of "不限". */
export function optionIndex(field: Choosing, options: FormOption[], value: unknown): number {
  const values = options.map((option) => optionValue(field, option))
  return values.includes(value) ? values.indexOf(value) : values.findIndex((offered) => sameValue(offered, value))
}

/** Returns the title of a value's option; "" for an empty or unknown value. */
export function optionTitle(field: Choosing, options: FormOption[], value: unknown): string {
  if (isEmpty(value)) return ''
  const { linked } = field
  const option = options[optionIndex(field, options, value)] ?? (sameValue(linked?.id, value) ? linked : undefined)
  return textOf(option?.title)
}

/** Returns the texts of a picker with these options. */
export function titlesOf(options: FormOption[]): string[] {
  return options.map(({ title }) => textOf(title))
}

/** Returns how many options may be selected. The site's limits on service areas take precedence. */
export function mostChoices({ data_system: settings = {}, max }: Pick<FormField, 'data_system' | 'max'>): number {
  const limits = [settings['default.broker_region_num'], settings['default.adviser_region_num'], max]
  return limits.map(Number).find(Boolean) ?? 99
}
