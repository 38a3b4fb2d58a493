import type { FormFieldRecord, FormOption } from '@/api/records/form'
import type { FormFileRecord } from '@/forms/types'
import { formatCategoryData } from '@/mixin/category'
import { type FormValues, isEmpty, partsOf } from './values'

/** A field as the form hands it to its widget. */
export type FormField<Option = FormOption> = FormFieldRecord<Option> & {
  /** The value the form gives the field by itself, whatever record or page filled it. */
  ownValue?: unknown
}

/** Properties that a page lays over the fields of those keys. */
export type FieldOverrides = Record<string, Partial<FormFieldRecord> | undefined>

/** What a form is built for. */
export interface Occasion {
  /** The record being edited; absent when one is created. */
  record?: FormValues
  accountType?: string
  defaultData?: FormValues
  defaultKey?: FieldOverrides
  defaultOptions?: Record<string, FormOption[] | undefined>
}

/** The storage key of the record that a page edits; none when the page creates one. */
export function editKey({ path, query }: { path: string; query: FormValues }): string | undefined {
  return path.includes('show') && !isEmpty(query.id) ? `${path}/${query.id}` : undefined
}

export function urlOf({ url = '', update_url }: FormFileRecord, editing: boolean): string {
  return editing ? update_url || url.replace('create', 'update') : url
}

/** Brings a field that the server built into the shape of a file's. */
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

/** The labels of the fields that cannot be changed once they are sent. */
export function finalLabels(fields: FormFieldRecord[]): string {
  return bySort(fields)
    .filter((field) => field.display === 'add')
    .map((field) => field.label)
    .join('、')
}

/** Sorts, drops what is not for this occasion, and only then takes the page's overrides. */
export function arrangeFields(fields: FormFieldRecord[], { record, accountType = '', defaultKey }: Occasion) {
  return bySort(fields)
    .filter(({ display }) => !display || display === (record ? 'exit' : 'add'))
    .filter(({ display_account_type: types }) => !types || partsOf(types).includes(accountType))
    .map((field): FormFieldRecord => ({ ...field, ...(field.key && defaultKey?.[field.key]) }))
}

/** Everything the fields need from the site settings and the portal, to be loaded in one batch. */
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

/** Whether a stored 0 is an answer (no transfer fee, "否") and not the server's word for nothing. */
const takesZero = ({ type, required, options }: FormFieldRecord) =>
  type === 'number' ? required : options?.some((option) => typeof option === 'object' && option.key === '0')

function startValue(key: string, field: FormFieldRecord, { record, defaultData }: Occasion): unknown {
  if (record?.[key] === 0 && takesZero(field)) return '0'
  const given = defaultData?.[key]
  return record?.[key] || (given || given === false ? given : field.value)
}

function optionsOf(field: FormFieldRecord, sources: FormValues, given?: FormOption[]) {
  const listOf = (source: unknown) => (Array.isArray(source) ? source : [])
  const category = field.set_data && (sources[field.set_data] as { items?: unknown } | undefined)
  let options = field.options
  if (category) options = formatCategoryData(listOf(category.items))
  if (field.set_data_cate) options = formatCategoryData(listOf(sources[field.set_data_cate]), field.sql?.nodes)
  if (field.set_data_models) options = listOf(sources[field.set_data_models])
  return given && isEmpty(options) && ['radio', 'checkbox', 'simple'].includes(field.type) ? given : options
}

function completeField(
  field: FormFieldRecord,
  sources: FormValues,
  occasion: Occasion,
): FormField<FormOption | string> {
  const { key, label = '', required, rules = [], set_data_system: settings } = field
  if (!key) return field
  const message = key === 'agreement' ? `请先同意${label}` : `${label}不能为空！`
  return {
    ...field,
    rules: required ? [{ required: true, message }, ...rules] : rules,
    ownValue: field.value,
    value: startValue(key, field, occasion),
    options: optionsOf(field, sources, occasion.defaultOptions?.[key]),
    data_system: settings
      ? Object.fromEntries(partsOf(settings).map((name) => [name, sources[name]]))
      : field.data_system,
  }
}

/** Whether the site has switched off the texted code of the form that this field is in. */
export function codeSwitchedOff({ data_system: settings = {} }: FormFieldRecord, formSwitches: readonly string[]) {
  return formSwitches.some((name) => settings[name] === 0 || settings[name] === '0' || settings[name] === '')
}

function droppedBySite(field: FormFieldRecord, formSwitches: readonly string[]): boolean {
  const metro = field.data_system?.['control.line_switch']
  return metro === 0 || metro === '0' || (field.key === 'vercode' && codeSwitchedOff(field, formSwitches))
}

/** Gives the fields their rules, values and options. A field that the site has switched off keeps its value. */
export function completeFields(
  arranged: FormFieldRecord[],
  sources: FormValues,
  occasion: Occasion,
  formSwitches: readonly string[],
) {
  const fields = arranged.map((field) => completeField(field, sources, occasion))
  const values: FormValues = {}
  for (const { key, type, value, sql } of fields) {
    if (key) values[key] = value
    if (type === 'ajax' && sql?.key) values[sql.key] = (occasion.record ?? occasion.defaultData)?.[sql.key]
  }
  if (occasion.record) values.id ||= occasion.record.id
  return { fields: fields.filter((field) => !droppedBySite(field, formSwitches)), values }
}
