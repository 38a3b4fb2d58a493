import type { FormFieldRecord, FormFieldType, FormOption } from '@/api/records/form'

export type FieldProps = Partial<FormFieldRecord>

/** Writes a field of one type in a line. It starts as the empty text; `value: undefined` means no value at all. */
const fieldOf =
  (type: FormFieldType) =>
  (key: string, label: string, props?: FieldProps): FormFieldRecord => ({ type, key, label, value: '', ...props })

export const agreement = fieldOf('agreement')
export const ajax = fieldOf('ajax')
export const autocomplete = fieldOf('autocomplete')
export const autocompleteuser = fieldOf('autocompleteuser')
export const captcha = fieldOf('captcha')
export const cascader = fieldOf('cascader')
export const checkbox = fieldOf('checkbox')
export const hidden = fieldOf('hidden')
export const idate = fieldOf('idate')
export const image = fieldOf('image')
export const map = fieldOf('map')
export const number = fieldOf('number')
export const password = fieldOf('password')
export const phone = fieldOf('phone')
export const point = fieldOf('point')
/** Unless it is `required`, "不限" leads its options. */
export const radio = fieldOf('radio')
export const radiocrm = fieldOf('radiocrm')
export const radiorelate = fieldOf('radiorelate')
export const simple = fieldOf('simple')
export const star = fieldOf('star')
export const telcode = fieldOf('telcode')
export const text = fieldOf('text')
export const text4 = fieldOf('text4')
export const textarea = fieldOf('textarea')
export const textbank = fieldOf('textbank')
export const ueditor = fieldOf('ueditor')
export const video = fieldOf('video')

export const section = (label: string, sort?: number): FormFieldRecord => ({ type: 'title', label, sort })

/** Options in their order. A key is never the number 0, which would count as nothing chosen. */
export const choices = (...pairs: [key: string | number, title: string][]): FormOption[] =>
  pairs.map(([key, title]) => ({ key, title }))
