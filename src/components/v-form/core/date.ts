import { timeOf } from '@/utils/time'
import { isEmpty, textOf } from './values'

const YEARS = 30
const UNITS = ['年', '月', '日', '时', '分', '秒']

export const secondsOf = (date: Date) => Math.floor(date.getTime() / 1000)

/**
 * Parses a field's date: seconds since 1970, or a text such as "2024-5-31" in local time. Returns undefined for an
 * empty or invalid date.
 */
export function dateOf(value: unknown): Date | undefined {
  if (isEmpty(value) || value === '0') return
  const time = Number(value) * 1000 || timeOf(textOf(value))
  return Number.isNaN(time) ? undefined : new Date(time)
}

/** The columns of a date picker that opens at the date `reference`. With `timer`, the user also selects a time. */
export function dateWheels(reference: Date, timer = false) {
  const firstYear = reference.getFullYear() - YEARS / 2
  const firsts = [firstYear, 1, 1, 0, 0, 0]
  const used = <Item>(all: Item[]) => all.slice(0, timer ? 6 : 3)
  const numbersAt = (at: number[]) => at.map((index, wheel) => index + (firsts[wheel] ?? 0))

  return {
    start: used([
      YEARS / 2,
      reference.getMonth(),
      reference.getDate() - 1,
      reference.getHours(),
      reference.getMinutes(),
      reference.getSeconds(),
    ]),
    columns([year = 0, month = 0]: number[]): string[][] {
      const days = new Date(firstYear + year, month + 1, 0).getDate()
      return used([YEARS, 12, days, 24, 60, 60]).map((length, wheel) =>
        Array.from({ length }, (_, index) => `${index + (firsts[wheel] ?? 0)}${UNITS[wheel]}`),
      )
    },
    /** Returns the date that the selected year, month, day and time make up. */
    dateAt([year = 0, month = 0, day = 0, ...time]: number[]): Date {
      return new Date(firstYear + year, month, day + 1, ...time)
    },
    /** Returns the date without leading zeros, for example "2024-5-31 9:30:0". */
    textAt(at: number[]): string {
      const numbers = numbersAt(at)
      return `${numbers.slice(0, 3).join('-')} ${numbers.slice(3).join(':')}`.trim()
    },
  }
}
