import type { FormFieldRecord, FormOption } from '@/api/records/form'
import type { FormFileRecord, FormSwitch } from '@/forms/types'
import { settingOptions } from '@/mixin/category'
import { secondsOf } from './date'
import { offeredOptions, optionValue } from './options'
import { Switches } from './switches'
import { type FormValues, isEmpty, partsOf, textOf } from './values'

/** The complete definition of a field, with its options and rules. `value` is the field's initial value. */
export type FormField<Option = FormOption> = FormFieldRecord<Option> & {
  /**
   * The field's default value. A new record starts with this value, unless the page passes another one in
   * `defaultData`.
   */
  ownValue?: unknown
  /**
   * The option that is selected in the edited record. For the field `house_id`, this is the record's `house`. Needed to
   * show the option's title, because `options` depend on the current user and may lack this option.
   */
  linked?: FormOption
  /**
   * Only for a field in which the user searches for a record, such as a community. When the user selects a record, the
   * form also sets hidden fields, such as `community_id`. `needs` contains the keys of those that are required.
   */
  needs?: string[]
}

/**
 * Changes that a page makes to the definitions of the form's fields, by field key. For example, a page can give a field
 * another label.
 */
export type FieldOverrides = Record<string, Partial<FormFieldRecord> | undefined>

/**
 * The context in which a form opens: the record that the form is about, the user's account type, and the data that the
 * page passes.
 */
export interface Occasion {
  /**
   * The existing record that the form edits, or to which the form adds something, such as photos to a viewing. Missing
   * if the form creates a record.
   */
  record?: FormValues
  /** Whether the form edits `record`. The form then must not fill empty fields with default values. */
  editing?: boolean
  /**
   * Whether the form records a follow-up with a client, for example the result of a viewing. No option is then
   * preselected, because only the user knows the result.
   */
  followingUp?: boolean
  /**
   * Whether an edit in this form sends a rejected application again, for example an application to become a broker. The
   * user must then fill in all required fields, as in a new application. In most other edits, a required radio field
   * can stay empty if it was empty before, because the server has already accepted the record like this.
   */
  reapplying?: boolean
  switches?: FormSwitch | FormSwitch[]
  /** Input to restore, by field key. The user has entered it before, but the server has refused the form. */
  typed?: FormValues
  accountType?: string
  defaultData?: FormValues
  defaultKey?: FieldOverrides
  defaultOptions?: Record<string, FormOption[] | undefined>
}

export function urlOf({ url = '', update_url }: FormFileRecord, editing: boolean): string {
  return editing ? update_url || url.replace('create', 'update') : url
}

/**
 * Returns a copy of a field definition from the server, with some values changed to those that the form expects. For
 * example, `required` is 1 or 0 in the server's definition, and true or false in the copy.
 */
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

/** Returns the labels of the fields that the user cannot change once the record has been created, joined by "、". */
export function finalLabels(fields: FormFieldRecord[]): string {
  return bySort(fields)
    .filter((field) => field.display === 'add')
    .map((field) => field.label)
    .join('、')
}

/**
 * Sorts the fields, and removes those that do not apply. For example, some fields are only for brokers, or only for new
 * records. Then replaces properties of some fields, for example a label, with those that the page passes in
 * `defaultKey`.
 */
export function arrangeFields(fields: FormFieldRecord[], { record, accountType = '', defaultKey }: Occasion) {
  return bySort(fields)
    .filter(({ display }) => !display || display === (record ? 'exit' : 'add'))
    .filter(({ display_account_type: types }) => !types || partsOf(types).includes(accountType))
    .map((field): FormFieldRecord => ({ ...field, ...(field.key && defaultKey?.[field.key]) }))
}

/** Returns the keys of all site settings and server lists from which the fields get their options. */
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

/**
 * Returns the default value of a field. If the field's definition has none, a single-choice field gets its first
 * option, and a required date field gets today's date.
 */
function ownValueOf(field: FormField, { followingUp }: Occasion): unknown {
  if (!isEmpty(field.value)) return field.value
  if (field.type === 'idate' && field.required) return secondsOf(new Date())
  const [first] = field.type === 'radio' && !followingUp ? offeredOptions(field, field.options) : []
  return first ? optionValue(field, first) : field.value
}

/**
 * Converts a value of the record to a form value. The form treats the number 0 as empty. So if 0 is a real value of
 * this field, it becomes the text "0".
 */
function convertStored(field: FormField, stored: unknown): unknown {
  if (field.type === 'number') return stored === 0 && field.required ? '0' : stored
  const chosen =
    field.type === 'radio' && field.options?.find((option) => textOf(optionValue(field, option)) === textOf(stored))
  return chosen ? optionValue(field, chosen) : stored
}

/**
 * Returns the initial value of a field. This is the first of these values that exists: the user's input from a refused
 * submission (`typed`), the record's value, the page's value from `defaultData`, or the field's default value.
 */
export function firstValue(field: FormField, { record, typed, defaultData }: Occasion): unknown {
  const { key = '', max = Infinity, ownValue } = field
  if (typed && key in typed) return typed[key]
  const stored = record?.[key] ?? undefined
  if (stored !== undefined) return convertStored(field, stored)
  const given = defaultData?.[key]
  // The page may suggest a text that is too long for the field, for example a long user name for a name field. Ignore
  // such a text.
  const fits = field.type !== 'text' || textOf(given).length <= max
  return (given || given === false) && fits ? given : ownValue
}

/**
 * Returns whether the server has already accepted the edited record without a selection in this field. The field is
 * then optional, so that the user can change other fields and leave this one empty.
 */
function acceptedWithout({ key = '', type, value, category_options }: FormField, occasion: Occasion): boolean {
  const { editing, reapplying, record = {}, switches } = occasion
  // The result `false` means that the field stays required. Only a radio field that is empty in the edited record can
  // become optional: the server has already accepted the record like this, so the user need not select anything now.
  // But in two cases, the field may be empty because the user has never seen it. It then stays required:
  // - `reapplying`: the user edits a rejected application, and may now apply for an account type with other fields.
  // - `category_options`: most fields are defined in the app, but a field with this property is defined on the server.
  //   It may have been added there after the user created the record.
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
  // Default values are for new records. When the user edits a record, only hidden fields get them, because the user
  // cannot fill these fields in.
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
 * If a search field fills a required hidden field such as `community_id`, makes the search field required instead of
 * the hidden one. So the error appears at the search field, where the user can fix it.
 */
function requireSearches(fields: FormField[]): FormField[] {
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

/**
 * Returns whether the site has switched off the SMS code in the form that contains this field. The field's
 * `data_system` contains some of the site settings, by key. `formSwitches` lists the keys of the settings for SMS
 * codes. If one of these settings is in `data_system` and has the value 0 or "", the code is switched off.
 */
export function codeSwitchedOff({ data_system: settings = {} }: FormFieldRecord, formSwitches: readonly string[]) {
  return formSwitches.some((name) => settings[name] === 0 || settings[name] === '0' || settings[name] === '')
}

function droppedBySite(field: FormFieldRecord, formSwitches: readonly string[]): boolean {
  const metro = field.data_system?.['control.line_switch']
  return metro === 0 || metro === '0' || (field.key === 'vercode' && codeSwitchedOff(field, formSwitches))
}

/**
 * Adds rules, initial values and options to the fields. Returns `fields`, without those that the site settings switch
 * off, and `values`, the initial values of all fields. `values` includes the fields that are switched off, because an
 * edit overwrites the whole record, and would otherwise delete their values.
 */
export function completeFields(
  arranged: FormFieldRecord[],
  sources: FormValues,
  occasion: Occasion,
  formSwitches: readonly string[],
) {
  const fields = requireSearches(arranged as FormField[]).map((field) => completeField(field, sources, occasion))
  // `typed` contains the user's input from a refused submission. Start with all of it, because some of its values
  // belong to none of the `fields`, for example the ratings in a review.
  const values: FormValues = { ...occasion.typed }
  for (const { key, type, value, sql, update_field } of fields) {
    if (key) values[key] = value
    if (type === 'ajax' && sql?.key) values[sql.key] ??= (occasion.record ?? occasion.defaultData)?.[sql.key]
    if (sql) for (const brother of partsOf(update_field)) values[brother] ??= occasion.defaultData?.[brother]
  }
  if (occasion.record) values.id ||= occasion.record.id
  return { fields: fields.filter((field) => !droppedBySite(field, formSwitches)), values }
}
