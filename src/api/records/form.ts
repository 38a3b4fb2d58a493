import type { Flag, Numeric } from '../types'

/** The type of a form field. It decides which input the user gets. */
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

/** A rule for the text of a field: a pattern, or a minimum length such as "isLength_6". */
export type FormRuleName = PatternRuleName | `isLength_${number}`

/** The rule that a field must not be empty. The form creates it for each field with `required`. */
interface RequiredRule {
  required: true
  message: string
}

/**
 * A rule that searches the server for records with the typed value. The value is invalid if a record already has it,
 * for example a nickname. With `reverse`, the value is invalid if no record has it.
 */
export interface RemoteRule {
  /** In `query`, the typed value replaces a text in brackets, such as "[phone]". */
  sql: { url: string; query: FormQuery; message: string }
  reverse?: boolean
  /** The name of a route that opens when the user confirms the error message. Only used together with `reverse`. */
  path?: string
}

export type FormRule = FormRuleName | RequiredRule | RemoteRule

/** An option of a choice field. It can be any server record, because `value_key` names the property to post. */
export interface FormOption {
  key?: string | number
  id?: string | number
  title?: string
  nodes?: FormOption[]
  [member: string]: unknown
}

/** One row of a star rating, such as "服务态度" (service). Its number of stars is posted under the key in `value`. */
export type StarAspect = { value: string; label: string; desc?: string }

/**
 * A promotion that can be bought with a listing. `value` is the amount in the tab's unit, such as 7 days. `price` is
 * the list price in yuan. `discount` is the percentage of the list price that the user pays.
 */
export type PromotionPlan = { id: Numeric; title?: string; value?: Numeric; price?: Numeric; discount?: Numeric }

/**
 * A tab with the plans of one promotion for a listing, such as top placement for 3 or for 7 days. The id of the
 * selected plan is posted under `key`. `unit` is "天" (days) by default.
 */
export type PromotionTab = { key: string; title: string; unit?: string; data?: PromotionPlan[] }

/**
 * A button below a long text. The type "user" inserts one of the user's text templates, "save" saves the text as a new
 * template. `key` is the category of the template.
 */
export interface TemplateButton {
  title: string
  type: 'user' | 'save'
  key: string
}

/**
 * How a search field finds records, such as a community. A field for a metro line has no search, but also keeps two
 * settings here: `key` and `nodes`.
 */
interface FormSql {
  url?: string
  /**
   * The fixed parameters of the search. `search_key` is the name of the parameter that gets the typed keyword. A value
   * such as "[id]" is replaced by the parameter `id` in the query of the current page.
   */
  query?: FormQuery
  /** The sibling fields that the selected record fills. `{ uid: 'id' }` copies the record's `id` to the field `uid`. */
  alias?: Record<string, string>
  /**
   * Only for a metro field: the key under which the selected station is posted. The selected line is posted under the
   * key of the field itself.
   */
  key?: string
  /** The property that contains the children of an option; "nodes" by default. */
  nodes?: string
}

/** The request for the options of a field, if they depend on the values of one or two sibling fields. */
export interface RelateParams {
  url: string
  /** The key of the sibling field on which the options depend. */
  key: string
  /** The key of a second sibling field on which the options depend. */
  key1?: string
  /** The parameters of the request. The value "[house_id]" is replaced by the value of the field `house_id`. */
  query: FormQuery
  /** The names of required parameters, joined by ",". The options are not requested while one of them is empty. */
  isNull?: string
}

/**
 * A field of a form. `Option` is a text for a textarea, a `StarAspect` for a star rating, a `PromotionTab` for the type
 * "simple", and a `FormOption` for all other types.
 */
export interface FormFieldRecord<Option = FormOption | string> {
  type: FormFieldType
  /** The name under which the field's value is posted. A section title has no key. */
  key?: string
  label?: string
  value?: unknown
  /**
   * Whether the field must have a value. An optional single-choice field starts with the additional option "不限" (any).
   * Its value is 0 if the other options have numbers as keys, "不限" if the field posts titles, and otherwise an empty
   * text.
   */
  required?: boolean
  rules?: FormRule[]
  /** The position of the field, in ascending order; 0 by default. Fields with the same number keep their order. */
  sort?: number
  /**
   * "add" if the field only appears when the user creates a record. Despite its name, "exit" means that the field only
   * appears when the user edits a record.
   */
  display?: 'add' | 'exit'
  /** The account types that see the field, joined by ",". Without this property, all users see it. */
  display_account_type?: string
  placeholder?: string
  /**
   * The name of the HTML input. A hidden field with the name "uid" posts the id of the user. With the name
   * "user_agent", it posts the brand and the model of the phone.
   */
  name?: string
  icon?: string
  /** The unit that is shown after the input, as HTML, such as "m&sup2;". */
  unit?: string
  /**
   * A hint. It is shown below the input if the form has labels next to or above its inputs. In a disabled choice field,
   * a tap shows the hint as a toast.
   */
  tips?: string
  disabled?: boolean
  multiple?: boolean
  /** The minimum length of a text. */
  min?: number
  /** The maximum length of a text, or the maximum number of selected options in a checkbox field. */
  max?: number
  /** The maximum number of pictures, or of records that the user selects in a search. */
  limit?: number

  // Sources of the options
  options?: Option[]
  /** The key of an option set in the site settings, such as "zxcd". The field offers the options of this set. */
  set_data?: string
  /** The tree in the site settings that contains the options: the city's areas, or the metro lines. */
  set_data_cate?: 'area' | 'line'
  /** The path of an API request. The field offers the records in its response. */
  set_data_models?: string
  /**
   * The parameters for the request in `set_data_models`. A value such as "[id]" is replaced by the parameter `id` in
   * the query of the current page. `url` replaces the path.
   */
  set_data_models_params?: { url?: string; query?: FormQuery }
  /** The keys of site settings that the field needs, joined by ",". The form loads them into `data_system`. */
  set_data_system?: string
  data_system?: Record<string, unknown>
  /**
   * Only for a field that the server defines, not a file in `src/forms`: the options of the field. They replace
   * `options`.
   */
  category_options?: FormOption[]
  relate_params?: RelateParams

  // Sibling fields: other fields of the same form
  /** The key of a sibling field that this field reads. An SMS code field reads the phone number, for example. */
  field?: string
  /** The keys of the sibling fields that this field fills, joined by ",". */
  update_field?: string

  // Fields with options
  /** The property of the selected option that is posted. The default is "id" in a cascader, otherwise "key". */
  value_key?: string
  children_key?: string
  /** The keys of options that the field does not offer, joined by ",". */
  filter?: string
  /** The question that the user must confirm before the selection changes. */
  confirm?: string

  // Fields with a search
  sql?: FormSql
  /** The path of the search request while the user has not typed a keyword. */
  default_sql_url?: string
  /** The property of a search result that is shown as its text; "title" by default. */
  complete_key?: string

  // Picture fields
  /** Whether the user can also select photos of the community that is selected in the form. */
  community_img?: boolean
  crop_width?: number
  crop_height?: number
  is_reduce?: Flag
  keep_origin?: boolean | number

  // Properties for a single field type
  /** The number of decimal places in a number field; 2 by default. */
  decimal?: number | string
  /** Only for a text field with a phone number. A logged-in user must confirm any number other than their account's. */
  only_self?: boolean
  /** The label of the button that offers the preset texts of a textarea. */
  button?: string
  buttons?: TemplateButton[]
  /** Whether a date field includes the time of day. The time must be in the future, unless `past` is set. */
  timer?: boolean
  past?: boolean
  /** The purpose for which an SMS code is requested, such as "register"; "login" by default. */
  code_type?: string
  /** The id of a group buy with its own agreement. Without an id, the user accepts an agreement of the site. */
  agreement_id?: number | string
  /** The inputs of a "textbank" field, such as the bank and the account number. They are posted as one JSON text. */
  dynamic_key?: FormFieldRecord[]
}
