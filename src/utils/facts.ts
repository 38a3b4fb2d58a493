/** Label-and-value rows, as data for `v-facts` and `v-record-card`. */
import type { Numeric } from '@/api'
import type { IconName } from '@/icons'
import type { Location } from '@/runtime'
import { tagTransition, withUnit } from './format'

/** A value to show. The titles of a list are joined by "、". */
type Value = Numeric | readonly { title: string }[] | undefined | false

/** The names of the record's fields with such a value. */
export type FieldOf<Row, Held = Value> = {
  [Key in keyof Row & string]: NonNullable<Row[Key]> extends Held ? Key : never
}[keyof Row & string]

/** A text from a record: a field name, or a function. */
export type TextOf<Row> = FieldOf<Row> | ((row: Row) => Value)

/** A text with an optional label. */
export type Labelled<Row> = TextOf<Row> | { label: string; value: TextOf<Row> }

/** A constant, or a function of the record. */
export type PerRow<Row, Result> = Result | ((row: Row) => Result)

export interface Fact<Row> {
  label: PerRow<Row, string>
  /** Shown as "-" if it is empty. */
  value?: TextOf<Row>
  /** Added to a value that ends with a digit, unless it is 0. */
  unit?: string
  when?(row: Row): unknown
  /** Hides the row if the value is empty. */
  optional?: boolean
  /** The page that a tap opens. The row then has an arrow. */
  link?(row: Row): Location | undefined
  /** Runs on a tap. */
  tap?(row: Row): unknown
  /** Replaces the arrow. */
  icon?: PerRow<Row, IconName | undefined>
  /** Shows the value in red. */
  highlight?: true | ((row: Row) => unknown)
  oneline?: boolean
  /** Takes a whole line if the rows are in two columns. */
  wide?: boolean
  /** Instead of a value: thumbnails, a video player, or the slot with this name. */
  pictures?(row: Row): readonly string[] | undefined
  video?(row: Row): string | undefined
  slot?: string
}

export const forRow = <Row, Result>(given: PerRow<Row, Result>, row: Row) =>
  typeof given === 'function' ? (given as (row: Row) => Result)(row) : given

export function textOf<Row>(source: TextOf<Row> | undefined, row: Row): string {
  const value = (typeof source === 'function' ? source(row) : source && row[source]) as Value
  return typeof value === 'object' ? tagTransition(value) : String(value || '')
}

export const labelledOf = <Row>(source: Labelled<Row> | undefined, row: Row) =>
  typeof source === 'object'
    ? { label: source.label, text: textOf(source.value, row) }
    : { label: '', text: textOf(source, row) }

/** Returns the entries whose `when` is missing or true for the record. */
export const applying = <Row, Entry extends { when?(row: Row): unknown }>(table: readonly Entry[], row: Row) =>
  table.filter((entry) => !entry.when || entry.when(row))

/** Returns the rows to show for a record; with `filled`, without the empty ones. */
export function factRows<Row>(facts: readonly Fact<Row>[], row: Row, filled = false) {
  return applying(facts, row).flatMap((fact) => {
    const text = textOf(fact.value, row)
    const pictures = fact.pictures?.(row) ?? []
    const video = fact.video?.(row)
    if ((filled || fact.optional) && !text && !pictures.length && !video && !fact.slot) return []
    const content = fact.unit && text ? withUnit(text, fact.unit) || '-' : text
    return { fact, title: forRow(fact.label, row), content, url: fact.link?.(row), pictures, video }
  })
}
