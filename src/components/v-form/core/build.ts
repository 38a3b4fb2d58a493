import type { FormFieldRecord, FormOption } from '@/api/records/form'
import type { FormFileRecord, FormSwitch } from '@/forms/types'
import { settingOptions } from '@/mixin/category'
import { secondsOf } from './date'
import { offeredOptions, optionValue } from './options'
import { Switches } from './switches'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/** A field as its widget receives it. `value` is the initial value. */
export type FormField<Option = FormOption> = FormFieldRecord<Option> & {
  /** The default value in a new record, unless the page provides one. */
  ownValue?: unknown
  /**
   * The option that the edited record has. The current user may not be offered it, if somebody else created the record.
   */
  linked?: FormOption
  /** The hidden fields that a selection in this one has to fill. */
  needs?: string[]
}

/** Properties by field key that a page overrides. */
export type FieldOverrides = Record<string, Partial<FormFieldRecord> | undefined>

/** The circumstances for which a form is built. */
export interface Occasion {
  /** The page's record; missing if the form creates one. */
  record?: FormValues
  /** The form edits the record, so it must not add default values. */
  editing?: boolean
  /** The new record follows up on an existing one. */
  followingUp?: boolean
  /** It sends a refused application again. */
  reapplying?: boolean
  switches?: FormSwitch | FormSwitch[]
  /** The input of a refused submission. */
  typed?: FormValues
  accountType?: string
  defaultData?: FormValues
  defaultKey?: FieldOverrides
  defaultOptions?: Record<string, FormOption[] | undefined>
}

export function urlOf({ url = '', update_url }: FormFileRecord, editing: boolean): string {
  return editing ? update_url || url.replace('create', 'update') : url
}

/** Converts a field from the server to the format of the form files. */
export function serverField(field: FormFieldRecord): FormFieldRecord {
  return {
    ...field,
    ...(field.category_options?.length && { options: field.category_options, set_data: undefined }),
    required: Boolean(field.required),
    multiple: Boolean(field.multiple),
    value: '',
  }
}

const bySort = (fields: FormFieldRecord[]) => [...fields].sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0))

/** Returns the labels of the fields that cannot be changed after the submission. */
export function finalLabels(fields: FormFieldRecord[]): string {
  return bySort(fields)
    .filter((field) => field.display === 'add')
    .map((field) => field.label)
    .join('、')
}

/** Sorts the fields, removes those that do not apply, and then applies the page's overrides. */
export function arrangeFields(fields: FormFieldRecord[], { record, accountType = '', defaultKey }: Occasion) {
  return bySort(fields)
    .filter(({ display }) => !display || display === (record ? 'exit' : 'add'))
    .filter(({ display_account_type: types }) => !types || partsOf(types).includes(accountType))
    .map((field): FormFieldRecord => ({ ...field, ...(field.key && defaultKey?.[field.key]) }))
}

/** Returns the settings and lists that the fields need, to load them together. */
export function sourcesOf(fields: FormFieldRecord[]) {
  const distinct = (names: (string | undefined)[]) => [...new Set(names.filter((name) => !!name) as string[])]
  return {
    settingKey: distinct(fields.map((field) => field.set_data)),
    settingCate: distinct(fields.map((field) => field.set_data_cate)),
    settingSystem: distinct(fields.flatMap((field) => partsOf(field.set_data_system))),
    settingModels: fields.flatMap(({ set_data_models: key, set_data_models_params: params }) =>
      key ? [{ key, ...params }] : [],
    ),
  }
}

function optionsOf(field: FormFieldRecord, sources: FormValues, given?: FormOption[]) {
  const listOf = (source: unknown) => (Array.isArray(source) ? source : [])
  const category = field.set_data && (sources[field.set_data] as { items?: unknown } | undefined)
  let options = field.options
  if (category) options = settingOptions(listOf(category.items))
  if (field.set_data_cate) options = settingOptions(listOf(sources[field.set_data_cate]), field.sql?.nodes)
  if (field.set_data_models) options = listOf(sources[field.set_data_models])
  return given && isEmpty(options) && ['radio', 'checkbox', 'simple'].includes(field.type) ? given : options
}

/** Returns the default value in a new record: the first option of a choice, and today for a required date. */
function ownValueOf(field: FormField, { followingUp }: Occasion): unknown {
  if (!isEmpty(field.value)) return field.value
  if (field.type === 'idate' && field.required) return secondsOf(new Date())
  const [first] = field.type === 'radio' && !followingUp ? offeredOptions(field, field.options) : []
  return first ? optionValue(field, first) : field.value
}

/** Converts a stored 0 to "0", because a form treats the number 0 as empty. */
function answerOf(field: FormField, stored: unknown): unknown {
  if (field.type === 'number') return stored === 0 && field.required ? '0' : stored
  const chosen =
    field.type === 'radio' && field.options?.find((option) => textOf(optionValue(field, option)) === textOf(stored))
  return chosen ? optionValue(field, chosen) : stored
}

/** Returns a field's initial value: typed input, the record's value, the page's value, or the field's default. */
export function firstValue(field: FormField, { record, typed, defaultData }: Occasion): unknown {
  const { key = '', max = Infinity, ownValue } = field
  if (typed && key in typed) return typed[key]
  const stored = record?.[key] ?? undefined
  if (stored !== undefined) return answerOf(field, stored)
  const given = defaultData?.[key]
  // Do not fill in a text that is longer than the user may type.
  const fits = field.type !== 'text' || textOf(given).length <= max
  return (given || given === false) && fits ? given : ownValue
}

/** Whether the portal has accepted the record without this choice. Then an edit may leave it open too. */
function acceptedWithout({ key = '', type, value, category_options }: FormField, occasion: Occasion): boolean {
  const { editing, reapplying, record = {}, switches } = occasion
  // The record does not hold the answers to the site's own questions (`category_options`).
  if (type !== 'radio' || !editing || reapplying || !isEmpty(value) || category_options) return false
  const atStart = new Switches(switches)
  for (const control of Object.keys(record)) atStart.toggleFields(control, { ...record })
  return atStart.shows(key)
}

function completeField(field: FormField, sources: FormValues, occasion: Occasion): FormField {
  const { key, label = '', type, rules = [], set_data_system: settings } = field
  if (!key) return field
  const complete: FormField = {
    ...field,
    options: optionsOf(field, sources, occasion.defaultOptions?.[key]) as FormOption[],
    data_system: settings
      ? Object.fromEntries(partsOf(settings).map((name) => [name, sources[name]]))
      : field.data_system,
  }
  // The user cannot change a hidden field, so its default also applies to an edit.
  const takesOwn = !occasion.editing || type === 'hidden'
  complete.ownValue = takesOwn ? ownValueOf(complete, occasion) : isEmpty(field.value) ? field.value : ''
  complete.value = firstValue(complete, occasion)
  complete.linked = occasion.record?.[key.replace(/_id$/, '')] as FormOption | undefined

  if (acceptedWithout(complete, occasion)) complete.required = false
  const message = key === 'agreement' ? `请先同意${label}` : `${label}不能为空！`
  complete.rules = complete.required ? [{ required: true, message }, ...rules] : rules
  return complete
}

/**
 * Moves `required` from a hidden field to the search field that fills it, so that the error appears where the user can
 * fix it.
 */
function askSearches(fields: FormField[]): FormField[] {
  const unseen = fields.filter(({ type, required }) => type === 'hidden' && required).map(({ key }) => key)
  const needsOf = ({ sql, update_field }: FormField) =>
    sql ? partsOf(update_field).filter((key) => unseen.includes(key)) : []
  const asked = fields.flatMap(needsOf)
  return fields.map((field) => {
    const needs = needsOf(field)
    if (needs.length) return { ...field, required: true, needs }
    return asked.includes(field.key ?? '') ? { ...field, required: false } : field
  })
}

/** Whether the site has switched off the SMS code for this field's form. */
export function codeSwitchedOff({ data_system: settings = {} }: FormFieldRecord, formSwitches: readonly string[]) {
  return formSwitches.some((name) => settings[name] === 0 || settings[name] === '0' || settings[name] === '')
}

function droppedBySite(field: FormFieldRecord, formSwitches: readonly string[]): boolean {
  const metro = field.data_system?.['control.line_switch']
  return metro === 0 || metro === '0' || (field.key === 'vercode' && codeSwitchedOff(field, formSwitches))
}

/** Adds rules, values and options to the fields. A field that the site has switched off keeps its value. */
export function completeFields(
  arranged: FormFieldRecord[],
  sources: FormValues,
  occasion: Occasion,
  formSwitches: readonly string[],
) {
  const fields = askSearches(arranged as FormField[]).map((field) => completeField(field, sources, occasion))
  // Some fields post more than their own value: a score per row of stars, the station of a metro line, and the position
  // of a selected record.
  const values: FormValues = { ...occasion.typed }
  for (const { key, type, value, sql, update_field } of fields) {
    if (key) values[key] = value
    if (type === 'ajax' && sql?.key) values[sql.key] ??= (occasion.record ?? occasion.defaultData)?.[sql.key]
    if (sql) for (const brother of partsOf(update_field)) values[brother] ??= occasion.defaultData?.[brother]
  }
  if (occasion.record) values.id ||= occasion.record.id
  return { fields: fields.filter((field) => !droppedBySite(field, formSwitches)), values }
}
