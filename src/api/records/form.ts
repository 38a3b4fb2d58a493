import type { Flag, Numeric } from '../types'

/** The type of a form field. It decides which input component the form shows. */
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

/** The rules that `utils/valid-reg.ts` defines. */
export type PatternRuleName =
  | 'isEmail'
  | 'isTel'
  | 'isUrl'
  | 'isNumber'
  | 'isEnglish'
  | 'isIdcard'
  | 'isUsername'
  | 'isPassword'
  | 'isIframe'

/** A rule for the typed text: a pattern such as "isEmail", or a minimum length such as "isLength_6". */
export type FormRuleName = PatternRuleName | `isLength_${number}`

/**
 * Refuses an empty value. The form checks this rule first, because another rule may have to send a request to the
 * server.
 */
interface RequiredRule {
  required: true
  message: string
}

/** Refuses a value that already exists on the server, such as the nickname of another user. */
export interface RemoteRule {
  /** The search on the server. In `query`, a placeholder such as "[phone]" stands for the value to check. */
  sql: { url: string; query: FormQuery; message: string }
  /** Refuses a value that does not exist on the server, instead of one that does. */
  reverse?: boolean
  /** The name of a route, not a path. This route opens when the user confirms the error message. */
  path?: string
}

export type FormRule = FormRuleName | RequiredRule | RemoteRule

/**
 * An option that the user can select in a form field. Any record from the server can be an option, such as a community.
 */
export interface FormOption {
  key?: string | number
  id?: string | number
  title?: string
  nodes?: FormOption[]
  [member: string]: unknown
}

/**
 * One row of a star rating, such as "服务态度" (service). `value` is the key under which the form posts the number of
 * stars, for example "score2".
 */
export type StarAspect = { value: string; label: string; desc?: string }

/** A promotion that the user can buy for a listing, for example 7 days at the top of the search results. */
export type PromotionPlan = {
  id: Numeric
  title?: string
  /** How much the user gets, such as 7 for 7 days. The unit is in the `PromotionTab` that contains this plan. */
  value?: Numeric
  /** The full price in yuan. */
  price?: Numeric
  /** The percentage of `price` that the user has to pay. */
  discount?: Numeric
}

/** A tab in the field in which the user selects how to promote a listing. */
export type PromotionTab = {
  /** The key under which the form posts the `id` of the chosen plan. */
  key: string
  title: string
  /** The unit of each plan's `value`. The default is "天" (days). */
  unit?: string
  data?: PromotionPlan[]
}

/**
 * A button below a textarea. With the type "user", it inserts a text that the user has saved before. With the type
 * "save", it saves the typed text.
 */
export interface TemplateButton {
  title: string
  type: 'user' | 'save'
  /** The category of the saved texts, such as "content". */
  key: string
}

/** The settings for a field in which the user searches the server for a record. */
interface FormSearch {
  url?: string
  /** The parameters of the search. "[id]" stands for the parameter `id` in the URL of the page. */
  query?: FormQuery & {
    /** The name of the parameter for the typed keyword. The default is "title". */
    search_key?: string
  }
  /**
   * The other fields of the form that get data from the selected record. For example, `{ uid: 'id' }` copies the
   * record's `id` to the field `uid`.
   */
  alias?: Record<string, string>
  /** Only for metro stations: the key under which the form posts the station, such as "cate_metro". */
  key?: string
  /** The property that contains the child options, such as the stations of a metro line. The default is "nodes". */
  nodes?: string
}

/** The request for options that depend on the values of one or two other fields. */
export interface RelateParams {
  url: string
  /** The key of the field on which the options depend, such as "object_type". */
  key: string
  /** The key of a second field on which the options depend, such as "community_id". */
  key1?: string
  /**
   * The parameters of the request. A value in brackets, such as "[community_id]", is a placeholder for the value of
   * that field.
   */
  query: FormQuery
  /** The parameters that need a value before the app sends the request, joined by ",". The name is misleading. */
  isNull?: string
}

/**
 * The definition of a form field. `Option` is the type of the entries in `options`. For example, the `options` of a
 * star rating are the aspects that the user rates (`StarAspect`).
 */
export interface FormFieldRecord<Option = FormOption | string> {
  type: FormFieldType
  /** The key under which the form posts the value. A section title is also a field, but has no key. */
  key?: string
  label?: string
  value?: unknown
  /** Whether the user must fill in this field. If not, a radio field also offers "不限" (any). */
  required?: boolean
  rules?: FormRule[]
  /** The form sorts its fields by this number, which is 0 by default. Fields with the same number keep their order. */
  sort?: number
  /** "add" if the field is only for new records, "exit" if it is only for existing ones. "exit" means "edit" here. */
  display?: 'add' | 'exit'
  /** The account types whose users see this field, joined by ",". If it is missing, all users see the field. */
  display_account_type?: string
  placeholder?: string
  /** The name of the HTML input. A hidden field with the name "uid" or "user_agent" gets its value from the app. */
  name?: string
  icon?: string
  /** The unit after the input, as HTML. For example, "m&sup2;" stands for m². */
  unit?: string
  /** A hint below the input. A `disabled` radio field shows it as a toast when the user taps the field. */
  tips?: string
  disabled?: boolean
  multiple?: boolean
  /** In a text field, the minimum number of characters. In a number field, the smallest value. */
  min?: number
  /**
   * In a text field, the maximum number of characters. In a number field, the largest value. In a checkbox field, the
   * maximum number of selected options.
   */
  max?: number
  /** The maximum number of pictures in an image field, or of selected records in a search field. */
  limit?: number

  // A field can list its options in `options`. Otherwise, properties such as `set_data` say where the app gets them.
  options?: Option[]
  /** The key of a category in the site settings, such as "zxcd" (decoration standards). Its items are the options. */
  set_data?: string
  /** The site setting with the options: "area" for the city's districts, "line" for its metro lines. */
  set_data_cate?: 'area' | 'line'
  /** The path of the API request that returns the options, such as "agent/community". */
  set_data_models?: string
  /** The parameters for `set_data_models`. "[id]" stands for the parameter `id` in the URL of the page. */
  set_data_models_params?: { url?: string; query?: FormQuery }
  /** The site settings that this field needs, joined by ",". The form loads their values into `data_system`. */
  set_data_system?: string
  data_system?: Record<string, unknown>
  /** Only in field definitions from the server: the field's options. The app copies them to `options`. */
  category_options?: FormOption[]
  relate_params?: RelateParams

  // How this field and its sibling fields (the other fields in the same form) depend on each other
  /** The key of another field whose value this field needs. An SMS code, for example, needs the phone number. */
  field?: string
  /**
   * The keys of the other fields that this field also sets, joined by ",". For example, a selected community also sets
   * the city district.
   */
  update_field?: string

  // Only for fields with options
  /** The form posts this property of the selected option. The default is "key", or "id" for the type "cascader". */
  value_key?: string
  children_key?: string
  /** The keys of the options that this field does not offer, joined by ",". */
  filter?: string
  /** A question that the user must confirm before the selection in this field changes. */
  confirm?: string

  // For fields in which the user searches the server for a record
  /** The settings for the search on the server. The name `sql` is misleading, because this is not SQL. */
  sql?: FormSearch
  /** The path of the request that loads records before the user has typed a keyword. */
  default_sql_url?: string
  /** The field shows this property of the selected record, such as "nickname". The default is "title". */
  complete_key?: string

  // Only for picture fields
  /** Whether the user can also choose photos from the album of the community that is selected in the form. */
  community_img?: boolean
  crop_width?: number
  crop_height?: number
  is_reduce?: Flag
  keep_origin?: boolean | number

  // Each of these properties is for only one type of field.
  /** The number of decimal places that the user can type into a number field. The default is 2. */
  decimal?: number | string
  /** If the user types another phone number than their account's, a dialog asks them to confirm it. */
  only_self?: boolean
  /** Which of the user's own data the phone may fill in. By default none, because most data belong to somebody else. */
  autocomplete?: 'username' | 'current-password' | 'new-password' | 'tel' | 'email' | 'off'
  /** What a text field contains, if neither its `type` nor its `rules` say so. Blanks are removed from such texts. */
  content?: 'account' | 'card' | 'code' | 'link'
  /** The label of a button below a textarea. The button offers preset texts. */
  button?: string
  buttons?: TemplateButton[]
  /** Whether a date field also asks for the time of day. This time must be in the future, unless `past` is true. */
  timer?: boolean
  past?: boolean
  /** What the user needs the SMS code for, such as "register". The default is "login". */
  code_type?: string
  /**
   * The id of the group buy whose agreement the user accepts. Without it, the user accepts an agreement of the site,
   * such as the privacy terms.
   */
  agreement_id?: number | string
  /**
   * The text inputs in a field of the type "textbank", such as the bank and the account number. The form posts their
   * texts together, as JSON.
   */
  dynamic_key?: FormFieldRecord[]
}
