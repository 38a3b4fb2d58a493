import type { Flag, Numeric } from '../types'

/** The type of a form field. It decides which input component the form shows for this field. */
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

/**
 * A rule for the text that the user types into a field: a pattern such as "isEmail", or a minimum length such as
 * "isLength_6".
 */
export type FormRuleName = PatternRuleName | `isLength_${number}`

/** The rule that a field must not be empty. The app adds this rule to each field that is `required`. */
interface RequiredRule {
  required: true
  message: string
}

/**
 * A rule that searches the server for the typed value. The value is invalid if the search finds a record, for example
 * another user with the same nickname. With `reverse`, the value is invalid if the search finds nothing.
 */
export interface RemoteRule {
  /**
   * The search request, and the error message for an invalid value. In `query`, a text in brackets such as "[phone]" is
   * a placeholder for the typed value.
   */
  sql: { url: string; query: FormQuery; message: string }
  reverse?: boolean
  /**
   * The name of a route that opens when the user confirms the error message. Only rules with `reverse` can have a
   * `path`.
   */
  path?: string
}

export type FormRule = FormRuleName | RequiredRule | RemoteRule

/**
 * An option that the user can select in a field. Any record from the server can be an option. The `value_key` of the
 * field says which property of this record the form posts.
 */
export interface FormOption {
  key?: string | number
  id?: string | number
  title?: string
  nodes?: FormOption[]
  [member: string]: unknown
}

/** One row of a star rating, such as "服务态度" (service). The form posts the number of stars under the key in `value`. */
export type StarAspect = { value: string; label: string; desc?: string }

/**
 * A promotion that the user can buy for a listing, such as a top placement for 7 days. `value` is the number of days or
 * refreshes, and `price` is the normal price in yuan. The user pays `discount` percent of this price.
 */
export type PromotionPlan = { id: Numeric; title?: string; value?: Numeric; price?: Numeric; discount?: Numeric }

/**
 * The offers for one kind of promotion, such as a top placement for 3 or for 7 days. The form shows them on a tab, and
 * posts the id of the selected one under `key`. `unit` is the unit of their `value`, by default "天" (days).
 */
export type PromotionTab = { key: string; title: string; unit?: string; data?: PromotionPlan[] }

/**
 * A button below a textarea. With the type "user", the button inserts a text template that the user has saved. With the
 * type "save", it saves the typed text as a new template, in the category `key`.
 */
export interface TemplateButton {
  title: string
  type: 'user' | 'save'
  key: string
}

/**
 * The settings for a field in which the user searches for a record, such as a residential community, and selects it. A
 * field for a metro station has no search, but needs the settings `key` and `nodes`.
 */
interface FormSql {
  url?: string
  /**
   * The parameters of the search request. `search_key` is the name of the parameter for the typed keyword. A value in
   * brackets, such as "[id]", is a placeholder for the parameter `id` in the URL of the current page.
   */
  query?: FormQuery
  /**
   * The sibling fields that get data from the selected record. For example, `{ uid: 'id' }` copies the record's `id` to
   * the field `uid`.
   */
  alias?: Record<string, string>
  /**
   * Only for a field in which the user selects a metro line and a station: the key under which the form posts the
   * station. The form posts the line under the field's own key.
   */
  key?: string
  /**
   * The name of the property that contains the child options of an option, such as the stations of a metro line. The
   * default is "nodes".
   */
  nodes?: string
}

/**
 * The request that loads the options of a field, if they depend on the values of one or two sibling fields. For
 * example, the listings that the user can select may depend on the selected community.
 */
export interface RelateParams {
  url: string
  /** The key of the sibling field on whose value the options depend. */
  key: string
  /** The key of a second sibling field on whose value the options depend. */
  key1?: string
  /**
   * The parameters of the request. A value in brackets, such as "[community_id]", is a placeholder for the value of the
   * sibling field `community_id`.
   */
  query: FormQuery
  /**
   * The names of the required parameters, joined by ",". The app does not load the options until all of these
   * parameters have a value.
   */
  isNull?: string
}

/**
 * The definition of a form field. `Option` is the type of its options: a text for a textarea, a `StarAspect` for a star
 * rating, a `PromotionTab` for the field type "simple", and a `FormOption` for all other field types.
 */
export interface FormFieldRecord<Option = FormOption | string> {
  type: FormFieldType
  /** The name under which the form posts the value of this field. A section title is also a field, but has no key. */
  key?: string
  label?: string
  value?: unknown
  /**
   * Whether the user must fill in this field. If not, a field with a single choice also offers the option "不限" (any).
   */
  required?: boolean
  rules?: FormRule[]
  /** The position of the field in the form. The form sorts its fields by this number, which is 0 by default. */
  sort?: number
  /**
   * Shows this field only when the user creates a record ("add"), or only when the user edits a record ("exit", despite
   * the name).
   */
  display?: 'add' | 'exit'
  /** The account types whose users see this field, joined by ",". If it is missing, all users see the field. */
  display_account_type?: string
  placeholder?: string
  /**
   * The name of the HTML input. Two names have a special effect on a hidden field: "uid" sets its value to the id of
   * the user, and "user_agent" sets it to the brand and the model of the phone.
   */
  name?: string
  icon?: string
  /** The unit that the form shows after the input, as HTML. For example, "m&sup2;" stands for m². */
  unit?: string
  /**
   * A hint for the user. A form with labels shows it below the input. If the field is a disabled choice, the hint
   * appears as a toast when the user taps the field.
   */
  tips?: string
  disabled?: boolean
  multiple?: boolean
  /** The minimum number of characters in a text field. */
  min?: number
  /** The maximum number of characters in a text field, or of selected options in a checkbox field. */
  max?: number
  /** The maximum number of pictures in a picture field, or of records that the user can select in a search field. */
  limit?: number

  // Where a field with a choice gets its options from
  options?: Option[]
  /**
   * The key of an option set in the site settings, such as "zxcd" (decoration standards). The field offers its options.
   */
  set_data?: string
  /**
   * The site setting that contains the options of this field: "area" for the city's districts, "line" for its metro
   * lines.
   */
  set_data_cate?: 'area' | 'line'
  /**
   * The path of an API request, such as "agent/community". The field offers the records in the response as its options.
   */
  set_data_models?: string
  /**
   * The parameters for the request in `set_data_models`. A value in brackets, such as "[id]", is a placeholder for the
   * parameter `id` in the URL of the current page. If `url` is present, it replaces the path of the request.
   */
  set_data_models_params?: { url?: string; query?: FormQuery }
  /**
   * The keys of the site settings that this field needs, joined by ",". The form loads these settings into
   * `data_system`.
   */
  set_data_system?: string
  data_system?: Record<string, unknown>
  /**
   * The options of a field that the server defines. They replace `options`. The fields in `src/forms` never have this
   * property.
   */
  category_options?: FormOption[]
  relate_params?: RelateParams

  // How this field depends on its sibling fields (the other fields in the same form)
  /**
   * The key of a sibling field whose value this field needs. An SMS code field, for example, needs the phone number.
   */
  field?: string
  /** The keys of the sibling fields that this field fills in, joined by ",". */
  update_field?: string

  // Only for fields with options
  /**
   * The property of the selected option that the form posts. The default is "id" for the field type "cascader", and
   * "key" for all other types.
   */
  value_key?: string
  children_key?: string
  /** The keys of the options that this field leaves out, joined by ",". */
  filter?: string
  /**
   * A question that the app asks when the user selects another option. The selection only changes if the user confirms.
   */
  confirm?: string

  // Only for fields in which the user searches for a record
  sql?: FormSql
  /** The path of the request that loads the first results, before the user has typed a keyword. */
  default_sql_url?: string
  /** The property of a found record that the field shows as its text. The default is "title". */
  complete_key?: string

  // Only for picture fields
  /**
   * Whether the user can also choose photos from the album of a residential community. This is the community that the
   * user has selected in the same form.
   */
  community_img?: boolean
  crop_width?: number
  crop_height?: number
  is_reduce?: Flag
  keep_origin?: boolean | number

  // Properties that only one type of field has
  /** The number of decimal places that the user can type into a number field. The default is 2. */
  decimal?: number | string
  /**
   * Only for a text field with a phone number. If a logged-in user types another number than that of their account, the
   * app asks them to confirm it.
   */
  only_self?: boolean
  /** The label of a button below a textarea. The button offers ready-made texts. */
  button?: string
  buttons?: TemplateButton[]
  /**
   * Whether the user also selects the time of day in a date field. They can then only select a time in the future,
   * unless `past` is true.
   */
  timer?: boolean
  past?: boolean
  /** What the user needs the SMS code for, such as "register". The default is "login". */
  code_type?: string
  /**
   * The id of a group buy, if the user must accept its own agreement. Otherwise, the user accepts an agreement of the
   * site.
   */
  agreement_id?: number | string
  /**
   * The text inputs in a field of the type "textbank", such as the bank and the account number. The form posts all
   * their texts together, as one JSON text.
   */
  dynamic_key?: FormFieldRecord[]
}
