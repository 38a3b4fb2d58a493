import type { FormOption } from '@/api/records/form'
import type { FormField } from './build'
import { isEmpty, partsOf, sameValue, textOf } from './values'

type Choosing = Pick<FormField, 'required' | 'filter' | 'value_key' | 'linked'>

/** Returns the value that a field gets when the user selects this option. */
export function optionValue({ value_key = 'key' }: Choosing, option: FormOption | undefined): unknown {
  return option?.[value_key]
}

/**
 * Returns the options that the user can select. Adds "不限" (any) to an optional field, unless its first option already
 * has an empty value. Removes the options that the field's `filter` excludes.
 */
export function offeredOptions(field: Choosing, options: FormOption[] = []): FormOption[] {
  const first = optionValue(field, options[0])
  const hasAny = first === '' || first === 0
  const needsAny = !field.required && options.length > 0 && !hasAny
  const hasNumericValues = /^\d+$/.test(textOf(first))
  const any = { [field.value_key ?? 'key']: hasNumericValues ? 0 : '', title: '不限' }
  const barred = partsOf(field.filter)
  return (needsAny ? [any, ...options] : options).filter(
    (option) => !barred.includes(textOf(optionValue(field, option))),
  )
}

/**
 * Returns the index of the option with this value, or -1. Prefers an exact match, because the text "0" and the number 0
 * can be two different options.
 */
export function optionIndex(field: Choosing, options: FormOption[], value: unknown): number {
  const values = options.map((option) => optionValue(field, option))
  return values.includes(value) ? values.indexOf(value) : values.findIndex((offered) => sameValue(offered, value))
}

export function optionTitle(field: Choosing, options: FormOption[], value: unknown): string {
  if (isEmpty(value)) return ''
  const { linked } = field
  const option = options[optionIndex(field, options, value)] ?? (sameValue(linked?.id, value) ? linked : undefined)
  return textOf(option?.title)
}

export function titlesOf(options: FormOption[]): string[] {
  return options.map(({ title }) => textOf(title))
}

/** Returns how many options the user may select. For some fields, the site settings contain this limit. */
export function mostChoices({ data_system: settings = {}, max }: Pick<FormField, 'data_system' | 'max'>): number {
  const limits = [settings['default.broker_region_num'], settings['default.adviser_region_num'], max]
  return limits.map(Number).find(Boolean) ?? 99
}
