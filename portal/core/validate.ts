import { codes, refuse } from './answer'

/** Returns the error of a value, if any. It continues a sentence that starts with the field's label. */
export type Check = (value: unknown) => string | undefined
/** Returns the error message for a field, if any. */
export type Rule = (value: unknown) => string | undefined
export type Rules = Record<string, Rule>

const isEmpty = (value: unknown) => String(value ?? '').trim() === ''

export const optional =
  (label: string, ...checks: Check[]): Rule =>
  (value) => {
    const fault = isEmpty(value) ? undefined : checks.map((check) => check(value)).find(Boolean)
    return fault && label + fault
  }

export const required =
  (label: string, ...checks: Check[]): Rule =>
  (value) =>
    isEmpty(value) ? `${label}不能为空` : optional(label, ...checks)(value)

export const check =
  (isRight: (text: string) => boolean, fault: string): Check =>
  (value) =>
    isRight(String(value)) ? undefined : fault

export const isPhone = check((text) => /^1[3-9]\d{9}$/.test(text), '格式不正确')
export const isPositive = check((text) => Number(text) > 0, '必须大于0')
export const minLength = (length: number) => check((text) => text.length >= length, `不能少于${length}个字符`)
export const maxLength = (length: number) => check((text) => text.length <= length, `不能超过${length}个字符`)
export const oneOf = (...values: (string | number)[]) => check((text) => values.map(String).includes(text), '无效')

/** Refuses the request if a field breaks its rule. The response contains the reasons by field. */
export function validate(values: Record<string, unknown>, rules: Rules): void {
  const errors = Object.entries(rules).flatMap(([field, rule]) => {
    const complaint = rule(values[field])
    return complaint ? [[field, [complaint]] as const] : []
  })
  if (errors.length) refuse('提交的数据有误', codes.invalidFields, Object.fromEntries(errors))
}
