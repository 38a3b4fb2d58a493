import type { FormFieldRecord, FormOption, PromotionTab } from '@/api/records/form'
import type { FormFileRecord } from '@/forms/types'
import { settingOptions } from '@/mixin/category'
import { controlFormArr } from '@/store'
import { secondsOf } from './date'
import { offeredOptions, optionIndex, optionValue } from './options'
import { Switches } from './switches'
import { treeOf } from './tree'
import { type FormValues, isEmpty, partsOf, sameValue, textOf } from './values'

/** The definition of a field in an open form. The form has added the field's options, rules and initial `value`. */
export type FormField<Option = FormOption> = FormFieldRecord<Option> & {
  /** The initial value if neither the record nor the page provides one. */
  defaultValue?: unknown
  /**
   * The record to which the field's value refers. For example, `house_id` refers to a house. The field shows the title
   * of this house, even if the house is not one of the `options`.
   */
  linked?: FormOption
  /**
   * The keys of required hidden fields, such as `community_id`. They get their values when the user selects a record in
   * this field, such as a community.
   */
  requiredIds?: string[]
}

/** Changes to the definitions of a form's fields, by field key, for example another label. */
export type FieldOverrides = Record<string, Partial<FormFieldRecord> | undefined>

/** Data that a page passes to its form, for example the initial values of some fields. */
export interface PageData {
  /** The initial values. */
  defaultData?: FormValues
  defaultKey?: FieldOverrides
  /** The options for fields without options of their own. */
  defaultOptions?: Record<string, FormOption[] | undefined>
  /** The user's earlier input. Set when a popup opens again after the server has refused its form. */
  typed?: FormValues
}

/** Everything on which the fields of a form and their initial values depend. */
export interface FormSetup extends PageData {
  file?: FormFileRecord
  /** The existing record for which the user has opened the form. Missing if the form creates a record. */
  record?: FormValues
  /** Whether the form changes the values of `record`. False if it only adds something, such as photos of a viewing. */
  editing?: boolean
  accountType?: string
}

export function urlOf({ url = '', update_url }: FormFileRecord, editing: boolean): string {
  return editing ? update_url || url.replace('create', 'update') : url
}

/** Converts a field definition from the server to the format of the definitions in `src/forms`. */
export function serverField(definition: FormFieldRecord): FormFieldRecord {
  // The text "0" means no, or no limit, but is truthy.
  const entries = Object.entries(definition).map(([name, value]) => [name, value === '0' ? 0 : value])
  const field: FormFieldRecord = Object.fromEntries(entries)
  return {
    ...field,
    ...(field.category_options?.length && { options: field.category_options, set_data: undefined }),
    required: Boolean(field.required),
    multiple: Boolean(field.multiple),
    value: '',
  }
}

const bySort = (fields: FormFieldRecord[]) => [...fields].sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0))

/** Returns the labels of the fields that the user cannot change later, joined by "、". */
export function finalLabels(fields: FormFieldRecord[]): string {
  return bySort(fields)
    .filter((field) => field.display === 'add')
    .map((field) => field.label)
    .join('、')
}

/** Sorts and filters the fields, and applies the changes in `defaultKey`, for example another label. */
export function arrangeFields(fields: FormFieldRecord[], setup: FormSetup) {
  const { record, accountType = '', defaultKey: changes } = setup
  // Some fields are only for existing records ("exit", which means "edit"), others only for new ones ("add").
  const mode = record ? 'exit' : 'add'
  return bySort(fields)
    .filter(({ display }) => !display || display === mode)
    .filter(({ display_account_type: types }) => !types || partsOf(types).includes(accountType))
    .map((field): FormFieldRecord => ({ ...field, ...(field.key && changes?.[field.key]) }))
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

function defaultValueOf(field: FormField, { file, editing }: FormSetup): unknown {
  const { type, value: preset, required } = field
  const emptyValue = isEmpty(preset) ? preset : ''
  // In an edit, do not fill in visible fields, because the user may have left them empty on purpose.
  if (editing && type !== 'hidden') return emptyValue
  if (!isEmpty(preset)) return preset
  if (type === 'idate' && required) return secondsOf(new Date())
  const isPreselected = type === 'radio' && !file?.follows_up
  const [firstOption] = isPreselected ? offeredOptions(field, field.options) : []
  return firstOption ? optionValue(field, firstOption) : emptyValue
}

/** Returns whether a value is 0, also if it has the decimals that databases add: "0.00". */
const isZero = (value: unknown) => /^0(\.0+)?$/.test(textOf(value))

/** Converts a value from the server to the type that the field uses, for example the number 1 to the text "1". */
function convertStored(field: FormField, stored: unknown): unknown {
  // A required field treats the number 0 as missing input, but accepts the text "0". An optional field needs the number,
  // because it then empties its input for typing. After "0.00", the input would accept no further digit.
  if (field.type === 'number' && isZero(stored)) return field.required ? '0' : 0
  if (field.type !== 'radio') return stored
  const selected = field.options?.find((option) => textOf(optionValue(field, option)) === textOf(stored))
  return selected ? optionValue(field, selected) : stored
}

/** Returns restored input without the options that the site's staff have removed since. Undefined if none is left. */
function stillOffered(field: FormField, input: unknown): unknown {
  const { type, options = [] } = field
  const isOffered = (value: unknown) => optionIndex(field, options, value) >= 0
  if (isEmpty(input)) return input
  if (type === 'radio') return isOffered(input) ? input : undefined
  if (type === 'cascader' || type === 'ajax') return treeOf(field).pathOf(input).length ? input : undefined
  if (type === 'checkbox' && typeof input === 'string') return partsOf(input).filter(isOffered).join() || undefined
  return input
}

export function initialValueOf(field: FormField, { record, typed, defaultData }: FormSetup): unknown {
  const { key = '', type, max = Infinity, defaultValue } = field
  const input = typed && stillOffered(field, typed[key])
  if (input !== undefined) return input
  const stored = record?.[key] ?? undefined
  if (stored !== undefined) return convertStored(field, stored)
  const given = defaultData?.[key]
  // Ignore a default value that is too long for the field. For example, a contact's name can only have five characters,
  // but some pages pass the user's nickname.
  const isTooLong = type === 'text' && textOf(given).length > max
  const isMissingNumber = type === 'number' && isZero(given)
  return (given || given === false) && !isTooLong && !isMissingNumber ? given : defaultValue
}

/** Returns whether the user selected no option in this radio field when they last saved the record. */
function wasLeftEmpty({ key = '', type, value, category_options }: FormField, setup: FormSetup): boolean {
  const { file, editing, record = {} } = setup
  if (!editing || type !== 'radio' || !isEmpty(value)) return false
  const isForClientsWishes = !!category_options
  const appliesAgain = !!file?.reapplies
  const mayBeNewToUser = isForClientsWishes || appliesAgain
  if (mayBeNewToUser) return false
  const wasShown = new Switches(file?.filter_field).showsWith(record, key)
  return wasShown
}

function completeField(field: FormField, sources: FormValues, setup: FormSetup): FormField {
  const { key, label = '', rules = [], set_data_system: settings } = field
  if (!key) return field
  const complete: FormField = {
    ...field,
    options: optionsOf(field, sources, setup.defaultOptions?.[key]) as FormOption[],
    data_system: settings
      ? Object.fromEntries(partsOf(settings).map((name) => [name, sources[name]]))
      : field.data_system,
    linked: setup.record?.[key.replace(/_id$/, '')] as FormOption | undefined,
  }
  complete.defaultValue = defaultValueOf(complete, setup)
  complete.value = initialValueOf(complete, setup)

  // If the edited record has no value here, do not require one. The user may only want to change other fields.
  if (wasLeftEmpty(complete, setup)) complete.required = false
  const message = key === 'agreement' ? `请先同意${label}` : `${label}不能为空！`
  complete.rules = complete.required ? [{ required: true, message }, ...rules] : rules
  return complete
}

/**
 * Users cannot see an error at a hidden field, such as `community_id`. So this function makes another field required
 * instead: the search for a community, which fills in the hidden field.
 */
function requireSearches(fields: FormField[]): FormField[] {
  const requiredHidden = fields.filter(({ type, required }) => type === 'hidden' && required).map(({ key }) => key)
  const requiredIdsOf = ({ sql, update_field }: FormField) =>
    sql ? partsOf(update_field).filter((key) => requiredHidden.includes(key)) : []
  const filledBySearch = fields.flatMap(requiredIdsOf)
  return fields.map((field) => {
    const requiredIds = requiredIdsOf(field)
    if (requiredIds.length) return { ...field, required: true, requiredIds }
    return filledBySearch.includes(field.key ?? '') ? { ...field, required: false } : field
  })
}

/** Like `stillOffered`, for the selections that a field stores under other keys: metro stations and promotion plans. */
function emptyRemoved(field: FormField, values: FormValues) {
  const { key = '', type, sql, options = [] } = field
  if (type === 'ajax' && sql?.key) {
    const isOffered = treeOf(field).pathOfPair(values[key], values[sql.key]).length === 2
    if (!isOffered) values[sql.key] &&= ''
  }
  if (type !== 'simple') return
  for (const tab of options as PromotionTab[]) {
    const isOffered = tab.data?.some(({ id }) => sameValue(id, values[tab.key]))
    if (!isOffered) values[tab.key] &&= ''
  }
}

/** Returns whether the site has switched off SMS codes for the form that contains this field. */
export function codeSwitchedOff({ data_system: settings = {} }: FormFieldRecord): boolean {
  const codeSettings = Object.entries(settings).filter(([name]) => controlFormArr.includes(name))
  return codeSettings.some(([, value]) => isZero(value) || value === '')
}

const isOffInSettings = (field: FormFieldRecord) =>
  isZero(field.data_system?.['control.line_switch']) || (field.key === 'vercode' && codeSwitchedOff(field))

/** Returns the fields with their options and rules, and `values`, the initial values of the whole form. */
export function completeFields(arranged: FormFieldRecord[], sources: FormValues, setup: FormSetup) {
  const { record, defaultData, typed } = setup
  const fields = requireSearches(arranged as FormField[]).map((field) => completeField(field, sources, setup))
  // Keep all earlier input. Some of it has no field of its own, for example the parts of a star rating.
  const values: FormValues = { ...typed }
  for (const field of fields) {
    const { key, type, value, sql, update_field } = field
    if (key) values[key] = value
    if (type === 'ajax' && sql?.key) values[sql.key] ??= (record ?? defaultData)?.[sql.key]
    if (sql) for (const brother of partsOf(update_field)) values[brother] ??= defaultData?.[brother]
    // Forms for rentals have no field for the unit price, and post an empty one.
    if (type === 'number' && update_field) values[update_field] ??= ''
    if (typed) emptyRemoved(field, values)
  }
  if (record) values.id ||= record.id
  const availableFields = fields.filter((field) => !isOffInSettings(field))
  // `values` also contains the values of the removed fields, because an edit must post the complete record.
  return { fields: availableFields, values }
}
