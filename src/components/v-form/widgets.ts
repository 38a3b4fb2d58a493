import type { Component } from 'vue'
import type { FormFieldType } from '@/api/records/form'

export type Widgets = Partial<Record<FormFieldType, Component>>

/** The widget component of each field type. A form loads only the components that its fields need. */
const widgetTable: Partial<Record<FormFieldType, () => Promise<{ default: Component }>>> = {
  hidden: () => import('./fields/v-form-hidden.vue'),

  // Fields in which the user types
  text: () => import('./fields/v-form-text.vue'),
  password: () => import('./fields/v-form-password.vue'),
  phone: () => import('./fields/v-form-phone.vue'),
  number: () => import('./fields/v-form-number.vue'),
  textarea: () => import('./fields/v-form-textarea.vue'),

  // Fields in which the user searches for a record
  text4: () => import('./fields/v-form-text4.vue'),
  autocomplete: () => import('./fields/v-form-autocomplete.vue'),
  autocompleteuser: () => import('./fields/v-form-autocompleteuser.vue'),

  // Fields in which the user selects something
  radio: () => import('./fields/v-form-radio.vue'),
  checkbox: () => import('./fields/v-form-checkbox.vue'),
  radiocrm: () => import('./fields/v-form-radiocrm.vue'),
  radiorelate: () => import('./fields/v-form-radiorelate.vue'),
  cascader: () => import('./fields/v-form-cascader.vue'),
  ajax: () => import('./fields/v-form-ajax.vue'),
  idate: () => import('./fields/v-form-idate.vue'),
  star: () => import('./fields/v-form-star.vue'),
  simple: () => import('./fields/v-form-simple.vue'),
  point: () => import('./fields/v-form-point.vue'),

  // A field with several inputs, and a field for a place on the map
  textbank: () => import('./fields/v-form-textbank.vue'),
  map: () => import('./fields/v-form-map.vue'),

  // Fields for pictures, videos and formatted texts, for verification codes, and for agreements
  image: () => import('./fields/v-form-image.vue'),
  video: () => import('./fields/v-form-video.vue'),
  ueditor: () => import('./fields/v-form-ueditor.vue'),
  telcode: () => import('./fields/v-form-telcode.vue'),
  captcha: () => import('./fields/v-form-captcha.vue'),
  agreement: () => import('./fields/v-form-agreement.vue'),
}

/** Loads the components for these field types. Fields of an unknown type are not shown. */
export async function loadWidgets(types: FormFieldType[]): Promise<Widgets> {
  const wanted = Object.entries(widgetTable).filter(([type]) => types.includes(type as FormFieldType))
  return Object.fromEntries(await Promise.all(wanted.map(async ([type, load]) => [type, (await load()).default])))
}
