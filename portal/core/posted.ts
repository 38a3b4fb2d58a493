/** Reads and checks the values that the app's forms send. */

import { dateTime, timeOf } from './dates'
import type { Db, Row, Table } from './table'
import { check, type Check, type Rule } from './validate'

/** Reads several option keys. They are joined by ",", or still a list if they come from an edited record. */
export const keysIn = (value: unknown) =>
  String(value ?? '')
    .split(',')
    .filter(Boolean)

/** Reads a date. It is in Unix seconds, or still a text if it comes from an edited record. */
export const dateIn = (value: unknown) => (!value ? '' : Number(value) ? dateTime(Number(value) * 1000) : String(value))

/** Reads option keys. "不限" sends the number 0, which must not be confused with the option "0". */
export const choicesIn = (body: Record<string, unknown>, ...fields: string[]) =>
  Object.fromEntries(fields.map((field) => [field, body[field] || '']))

export const isDate: Check = (value) => (Number.isNaN(timeOf(dateIn(value))) ? '格式不正确' : undefined)
export const isAmount = check((text) => Number(text) >= 0, '必须是不小于0的数字')
export const isPhoneOrMasked = check((text) => /^1[3-9]\d(\d{4}|\*{4})\d{4}$/.test(text), '格式不正确')
export const isIdCard = check((text) => /^\d{17}[\dXx]$/.test(text), '格式不正确')
export const isEmail = check((text) => /^\S+@\S+\.\S+$/.test(text), '格式不正确')
export const isPassword = check((text) => /^(?=.*[a-z])(?=.*\d)\S{6,16}$/i.test(text), '须为6-16位，且包含字母和数字')

/** Checks that a value is the id of a row in the table, or a list of such ids. */
export const isIn = <T extends Row>(db: Db, table: Table<T>, where: (row: T) => boolean = () => true) =>
  check(
    (text) =>
      keysIn(text).every((id) => {
        const row = table.find(db, id)
        return row && where(row)
      }),
    '不存在',
  )

/** The rule for a field that repeats a password. */
export const repeats =
  (password: unknown): Rule =>
  (value) =>
    value === password ? undefined : '两次输入的密码不一致'
