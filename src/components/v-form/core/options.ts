import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { isEmpty, partsOf, sameValue, textOf } from './values'

type Choosing = Pick<FormField, 'required' | 'filter' | 'value_key' | 'linked'>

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

/** Where the option of that value stands; -1 when there is none. The key "0" is not taken for the 0 of "不限". */
export function optionIndex(field: Choosing, options: FormOption[], value: unknown): number {
  const values = options.map((option) => optionValue(field, option))
  return values.includes(value) ? values.indexOf(value) : values.findIndex((offered) => sameValue(offered, value))
}

/** The title of the option of that value; "" for an empty value or an unknown one. */
export function optionTitle(field: Choosing, options: FormOption[], value: unknown): string {
  if (isEmpty(value)) return ''
  const { linked } = field
  const option = options[optionIndex(field, options, value)] ?? (sameValue(linked?.id, value) ? linked : undefined)
  return textOf(option?.title)
}

/** The texts of a wheel over these options. */
export function titlesOf(options: FormOption[]): string[] {
  return options.map(({ title }) => textOf(title))
}

/** How many options of a multi-choice field may be chosen. The site's limits on service areas come first. */
export function mostChoices({ data_system: settings = {}, max }: Pick<FormField, 'data_system' | 'max'>): number {
  const limits = [settings['default.broker_region_num'], settings['default.adviser_region_num'], max]
  return limits.map(Number).find(Boolean) ?? 99
}
