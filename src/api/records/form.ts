import type { Flag, Numeric } from '../types'

/** The widget that draws a field. */
export type FormFieldType =
  | 'title'
  | 'hidden'
  | 'text'
  | 'password'
  | 'phone'
  | 'number'
  | 'textarea'
  | 'text4'
  | 'autocomplete'
  | 'autocompleteuser'
  | 'radio'
  | 'checkbox'
  | 'radiocrm'
  | 'radiorelate'
  | 'cascader'
  | 'ajax'
  | 'idate'
  | 'agreement'
  | 'star'
  | 'simple'
  | 'point'
  | 'textbank'
  | 'map'
  | 'image'
  | 'video'
  | 'ueditor'
  | 'telcode'
  | 'captcha'

export type FormQuery = Record<string, string | number>

type PatternRuleName =
  | 'isEmail'
  | 'isTel'
  | 'isUrl'
  | 'isNumber'
  | 'isEnglish'
  | 'isIdcard'
  | 'isUsername'
  | 'isPassword'
  | 'isIframe'

/** A named pattern, or a least length. */
export type FormRuleName = PatternRuleName | `isLength_${number}`

/** Put first in a required field's rules by the form; never written in a file. */
interface RequiredRule {
  required: true
  message: string
}

/** Fails when a search finds the value or, reversed, when it does not. "[name]" in the query stands for the value. */
export interface RemoteRule {
  sql: { url: string; query: FormQuery; message: string }
  reverse?: boolean
  /** Name of the route that confirming a reversed rule's failure opens. */
  path?: string
}

export type FormRule = FormRuleName | RequiredRule | RemoteRule

/** A choice. Which member is posted is the field's `value_key`, so records from the server pass as they come. */
export interface FormOption {
  key?: string | number
  id?: string | number
  title?: string
  nodes?: FormOption[]
  [member: string]: unknown
}

/** One row of a star field: its score is posted under `value`. */
export type StarAspect = { value: string; label: string; desc?: string }

/**
 * `value` is what it gives, in the unit of its tab, `price` its list price in yuan, `discount` the percentage of that
 * which is charged.
 */
export type PromotionPlan = { id: Numeric; title?: string; value?: Numeric; price?: Numeric; discount?: Numeric }

/**
 * One kind of promotion in a simple field: the id of its chosen plan is posted under `key`. `unit` is 天 if not told.
 */
export type PromotionTab = { key: string; title: string; unit?: string; data?: PromotionPlan[] }

/** A button under a long text: fills it from a template of the type `key` ("user"), or saves it as one. */
export interface TemplateButton {
  title: string
  type: 'user' | 'save'
  key: string
}

/** The search of an autocomplete field, or the two levels of a metro field. */
interface FormSql {
  url?: string
  /** `search_key` names the keyword parameter; "[name]" stands for that parameter of the page's query. */
  query?: FormQuery
  /** Key of a brother field → the member of the picked record that it receives. */
  alias?: Record<string, string>
  /** The form value that receives the second level's key. */
  key?: string
  /** The member that holds a node's children; "nodes" when absent. */
  nodes?: string
}

/** Where a picker gets the options that depend on one or two other fields. */
export interface RelateParams {
  url: string
  key: string
  key1?: string
  /** "[key]" and "[key1]" stand for the values of those fields. */
  query: FormQuery
  /** Parameters, joined by ",", without which nothing is asked. */
  isNull?: string
}

/** `Option` is a preset text for a textarea, a `StarAspect` for stars, and a `FormOption` everywhere else. */
export interface FormFieldRecord<Option = FormOption | string> {
  type: FormFieldType
  /** The name under which the value is posted. A section title has none. */
  key?: string
  label?: string
  value?: unknown
  /**
   * A radio, radiocrm or radiorelate without it offers "不限" first and starts on that, which is posted: as 0 where the
   * options have numbers for keys, as "不限" where their titles are posted, and else as the empty text.
   */
  required?: boolean
  rules?: FormRule[]
  /** Position, ascending; 0 when absent. Equal sorts keep their order. */
  sort?: number
  /** Only when creating ("add") or only when editing ("exit"). */
  display?: 'add' | 'exit'
  /** Account types, joined by ",", for which the field exists. */
  display_account_type?: string
  placeholder?: string
  /** Name of the input. A hidden "uid" or "user_agent" fills itself. */
  name?: string
  icon?: string
  /** Markup shown after the input. */
  unit?: string
  /** Stands under the input, where the form shows labels, and answers a touch on a disabled choice. */
  tips?: string
  disabled?: boolean
  multiple?: boolean
  /** Lengths of a text; for a checkbox, `max` is the most choices. */
  min?: number
  max?: number
  /** Most pictures or picks. */
  limit?: number

  // Where the options come from
  options?: Option[]
  /** A category of the site settings. */
  set_data?: string
  /** A tree of the site settings. */
  set_data_cate?: 'area' | 'line'
  /** An API path that answers a list. */
  set_data_models?: string
  /** "[name]" in the query stands for that parameter of the page's query. */
  set_data_models_params?: { url?: string; query?: FormQuery }
  /** Site settings, joined by ",", that the form hands to the widget in `data_system`. */
  set_data_system?: string
  data_system?: Record<string, unknown>
  /** The options of a field that the server built. */
  category_options?: FormOption[]
  relate_params?: RelateParams

  // Brothers
  /** The field whose value this one reads. */
  field?: string
  /** The fields, joined by ",", that this one writes. */
  update_field?: string

  // Choices
  /** The member of an option that is posted. */
  value_key?: string
  children_key?: string
  /** Keys, joined by ",", of options that are not offered. */
  filter?: string
  /** Asked before another choice is taken. */
  confirm?: string

  // Searches
  sql?: FormSql
  /** Searched while the keyword is empty. */
  default_sql_url?: string
  /** The member of a found record that is shown; "title" when absent. */
  complete_key?: string

  // Pictures
  /** Offers the pictures of the chosen community. */
  community_img?: boolean
  crop_width?: number
  crop_height?: number
  is_reduce?: Flag
  keep_origin?: boolean | number

  // Single types
  /** number: decimal places; 2 when absent. */
  decimal?: number | string
  /** text: asks before a logged-in user gives a phone other than the account's. */
  only_self?: boolean
  /** textarea: caption of the button that offers the preset texts. */
  button?: string
  buttons?: TemplateButton[]
  /** idate: the time of day too. Unless `past` is set, the time must lie ahead. */
  timer?: boolean
  past?: boolean
  /** telcode: the kind of code to send; "login" when absent. */
  code_type?: string
  /** agreement: the record whose own agreement is meant. */
  agreement_id?: number | string
  /** textbank: its inputs. */
  dynamic_key?: FormFieldRecord[]
}
