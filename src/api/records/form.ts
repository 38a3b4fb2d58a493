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

/**
 * The rule that a field must not be empty. The app adds this rule to each field that is `required`. It comes before the
 * field's other rules, because a `RemoteRule` would otherwise search the server for an empty value.
 */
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
   * The request that asks the server whether the typed value is allowed, such as a nickname that nobody else has. In
   * `query`, a text in brackets such as "[phone]" is a placeholder for the typed value. `message` is the error that the
   * app shows if the value is not allowed. The name `sql` is misleading, because
   * this is not SQL.
   */
  sql: { url: string; query: FormQuery; message: string }
  reverse?: boolean
  /**
   * The name of a route, only for a rule with `reverse`. Such a rule requires that the server has a record with the
   * typed value, for example a user with this phone number. If there is none, the app shows an error dialog. When the
   * user confirms this dialog, the app opens the route.
   */
  path?: string
}

export type FormRule = FormRuleName | RequiredRule | RemoteRule

/**
 * An option that the user can select in a form field. Any record from the server can be an option, for example a
 * residential community. The field's `value_key` says which property of the record the form posts.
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
 * stars.
 */
export type StarAspect = { value: string; label: string; desc?: string }

/**
 * A promotion that the user can buy for a listing, such as 7 days at the top of the search results. `value` is the
 * amount (here 7), and `price` is the normal price in yuan. The user pays `discount` percent of this price.
 */
export type PromotionPlan = { id: Numeric; title?: string; value?: Numeric; price?: Numeric; discount?: Numeric }

/**
 * A tab on which the user can buy one kind of promotion for a listing, such as a place at the top of the search
 * results. `data` is the list of plans to choose from, and the form posts the `id` of the chosen plan as the value of
 * `key`. `unit` is the unit of each plan's `value`, by default "天" (days).
 */
export type PromotionTab = { key: string; title: string; unit?: string; data?: PromotionPlan[] }

/**
 * A button below a textarea, for text templates: texts that the user has saved to use them again. With the type "user",
 * the button inserts such a template. With the type "save", it saves the typed text as a new one.
 */
export interface TemplateButton {
  title: string
  type: 'user' | 'save'
  /**
   * The category of the text templates that this button offers or saves, such as "content". A text template is a text
   * that the user has saved to use it again.
   */
  key: string
}

/**
 * The settings for two kinds of form fields. In the first kind, the user searches the server for a record, such as a
 * residential community, and selects it. In the second kind, the user selects a metro station from a list, so these
 * fields only need `key` and `nodes`. The name `sql` is misleading, because the settings contain no SQL.
 */
interface FormSql {
  url?: string
  /**
   * The parameters of the search request. `search_key` is the name of the parameter that contains the typed keyword, by
   * default "title". A value in brackets, such as "[id]", is a placeholder for the parameter `id` in the URL of the
   * current page.
   */
  query?: FormQuery
  /**
   * The sibling fields (other fields in the same form) that get data from the selected record. For example,
   * `{ uid: 'id' }` copies the record's `id` to the field `uid`.
   */
  alias?: Record<string, string>
  /**
   * Only for a field in which the user selects a metro line and one of its stations. The form posts the line and the
   * station as two separate values. This property is the name of the station's value, such as "cate_metro".
   */
  key?: string
  /**
   * The name of the property that contains the child options of an option, such as the stations of a metro line. The
   * default is "nodes".
   */
  nodes?: string
}

/**
 * The request that loads the options of a field, if they depend on the values of one or two sibling fields (other
 * fields in the same form). For example, the listings that the user can select may depend on the selected community.
 */
export interface RelateParams {
  url: string
  /** The key of the sibling field on whose value the options depend, such as "object_type". */
  key: string
  /** The key of a second sibling field on whose value the options depend, such as "community_id". */
  key1?: string
  /**
   * The parameters of the request for the options. A value in brackets, such as "[community_id]", is a placeholder for
   * the value of the sibling field `community_id`.
   */
  query: FormQuery
  /**
   * Despite the name, these are the parameters in `query` that must have a value, joined by ",". The app does not load
   * the options until all of them have one.
   */
  isNull?: string
}

/**
 * The definition of a field in a form. `Option` is the type of the entries in `options`, and its default suits most
 * fields. Only two kinds of fields need another type: star ratings (`StarAspect`), and fields in which the user buys
 * promotions for a listing (`PromotionTab`).
 */
export interface FormFieldRecord<Option = FormOption | string> {
  type: FormFieldType
  /** The name under which the form posts the value of this field. A section title is also a field, but has no key. */
  key?: string
  label?: string
  value?: unknown
  /**
   * Whether the user must fill in this field. If not, a field with a single choice also offers the option "不限" (any).
   * In a new record, this option is usually preselected, so the form posts its value if the user selects nothing: 0 if
   * the values of the other options are numbers, "不限" if `value_key` is "title", and otherwise an empty text.
   */
  required?: boolean
  rules?: FormRule[]
  /**
   * The position of the field in the form. The form sorts its fields by this number, which is 0 by default. Fields with
   * the same number stay in the order in which they are defined.
   */
  sort?: number
  /**
   * With "add", the form only shows this field when the user creates a record. With "exit", which means
   * "edit" here, it only shows the field when the user edits a record.
   */
  display?: 'add' | 'exit'
  /** The account types whose users see this field, joined by ",". If it is missing, all users see the field. */
  display_account_type?: string
  placeholder?: string
  /**
   * The name of the HTML input. On a hidden field, two names have a special effect: "uid" sets the field's value to the
   * id of the user, and "user_agent" sets it to the brand and the model of the phone.
   */
  name?: string
  icon?: string
  /** The unit that the form shows after the input, as HTML. For example, "m&sup2;" stands for m². */
  unit?: string
  /**
   * A hint for the user. A form with labels shows the hint below the input. A radio field that is `disabled` also shows
   * the hint as a toast when the user taps the field.
   */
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
  /**
   * The maximum number of pictures in a picture field, or of selected records in a field in which the user searches for
   * records.
   */
  limit?: number

  // A field can list its options in `options`. Otherwise, properties such as `set_data` say where the app gets them.
  options?: Option[]
  /**
   * The key of an option set in the site settings, such as "zxcd" (decoration standards). The user selects from the
   * options in this set.
   */
  set_data?: string
  /**
   * The site setting that contains the options of this field: "area" for the city's districts, "line" for the city's
   * metro lines.
   */
  set_data_cate?: 'area' | 'line'
  /**
   * The path of an API request, such as "agent/community". The records in the response are the options of this field.
   */
  set_data_models?: string
  /**
   * The URL and the query of the request that loads the options of this field. Without `url`, the app uses the path in
   * `set_data_models`. In `query`, a value in brackets, such as "[id]", is a placeholder for the parameter `id` in the
   * URL of the current page.
   */
  set_data_models_params?: { url?: string; query?: FormQuery }
  /**
   * The keys of the site settings that this field needs, joined by ",", such as the maximum number of pictures. The
   * form loads the values of these settings into `data_system`.
   */
  set_data_system?: string
  data_system?: Record<string, unknown>
  /**
   * The options of a field whose definition comes from the server, not from `src/forms`. If there are any, they replace
   * `options`.
   */
  category_options?: FormOption[]
  relate_params?: RelateParams

  // How this field depends on its sibling fields (the other fields in the same form)
  /**
   * The key of a sibling field (another field in the same form) whose value this field needs. An SMS code field, for
   * example, needs the phone number.
   */
  field?: string
  /**
   * The keys of the sibling fields (other fields in the same form) whose values this field also sets, joined by ",".
   * For example, a field in which the user selects a community also sets the field for the city district.
   */
  update_field?: string

  // Only for fields with options
  /**
   * An option has several properties, such as `id`, `key` and `title`. When the user selects an option, the form posts
   * the value of only one of them. `value_key` is the name of this property. The default is "id" for the field type
   * "cascader", and "key" for all other types.
   */
  value_key?: string
  children_key?: string
  /** The keys of the options that this field does not offer, joined by ",". */
  filter?: string
  /** A question that the user must confirm before the selection in this field changes. */
  confirm?: string

  // For fields in which the user searches the server for a record
  /**
   * The settings for a field in which the user searches the server for a record, such as a residential community. The
   * name `sql` is misleading, because these settings contain no SQL.
   */
  sql?: FormSql
  /** The path of the request that loads records before the user has typed a keyword. */
  default_sql_url?: string
  /**
   * The property of the selected record that the field shows as its text, such as "nickname". The default is "title".
   */
  complete_key?: string

  // Only for picture fields
  /**
   * Whether the user can also choose photos from the album of the residential community that they have selected in the
   * same form.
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
   * app asks them whether the number is correct.
   */
  only_self?: boolean
  /** The label of a button below a textarea. After a tap on this button, the user can select a preset text. */
  button?: string
  buttons?: TemplateButton[]
  /**
   * Whether a date field also asks for the time of day. The user can then only select a time in the future, unless
   * `past` is true.
   */
  timer?: boolean
  past?: boolean
  /** What the user needs the SMS code for, such as "register". The default is "login". */
  code_type?: string
  /**
   * Only for a field with which the user accepts an agreement: the id of the group buy to which the agreement belongs.
   * If it is missing or 0, the user accepts an agreement of the site, such as the privacy terms.
   */
  agreement_id?: number | string
  /**
   * The text inputs in a field of the type "textbank", such as the bank and the account number. The form posts all
   * their texts together, as one JSON text.
   */
  dynamic_key?: FormFieldRecord[]
}
