import type { FormFieldRecord, FormFieldType, FormOption } from '@/api/records/form'

export type FieldProps = Partial<FormFieldRecord>

/**
 * Returns a function that creates fields of one type. Their default value is an empty text. For a field without a
 * default value, pass `value: undefined`.
 */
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
/** A single-choice field. Unless it is `required`, it starts with the additional option "不限" (any). */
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

/** Creates the options of a field. Use the text "0" as a key instead of the number 0, which counts as no selection. */
export const choices = (...pairs: [key: string | number, title: string][]): FormOption[] =>
  pairs.map(([key, title]) => ({ key, title }))
