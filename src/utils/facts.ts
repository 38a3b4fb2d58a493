/** Describes rows with a label and a value as data, for `v-facts` and `v-record-card`. */
import type { Numeric } from '@/api'
import type { IconName } from '@/icons'
import type { Location } from '@/runtime'
import { tagTransition, withUnit } from './format'

/** A value to show. If it is a list, the titles of its entries are joined by "、". */
type Value = Numeric | readonly { title: string }[] | undefined | false

/** The names of the fields of `Row` whose value has the type `Held`, by default a type that can be shown as text. */
export type FieldOf<Row, Held = Value> = {
  [Key in keyof Row & string]: NonNullable<Row[Key]> extends Held ? Key : never
}[keyof Row & string]

/** How to get a text from a record: the name of a field, or a function. */
export type TextOf<Row> = FieldOf<Row> | ((row: Row) => Value)

/** How to get a text from a record, with an optional label for the text. */
export type Labelled<Row> = TextOf<Row> | { label: string; value: TextOf<Row> }

/** A value that is the same for all records, or a function that returns the value for a record. */
export type PerRow<Row, Result> = Result | ((row: Row) => Result)

export interface Fact<Row> {
  label: PerRow<Row, string>
  /** The value beside the label. An empty value is shown as "-". */
  value?: TextOf<Row>
  /**
   * The unit, such as "元". It is added to a value that ends with a digit. If there is a unit, the value 0 is shown as
   * "-".
   */
  unit?: string
  when?(row: Row): unknown
  /** Hides the whole row if its value is empty. */
  optional?: boolean
  /** Returns the page that opens when the user taps the row. The row then has an arrow. */
  link?(row: Row): Location | undefined
  /** Runs when the user taps the row. */
  tap?(row: Row): unknown
  /** The icon at the end of the row, instead of the arrow. */
  icon?: PerRow<Row, IconName | undefined>
  /** Shows the value in red: always, or if the function returns true for the record. */
  highlight?: true | ((row: Row) => unknown)
  oneline?: boolean
  /** If the rows are in two columns, lets this row fill both. */
  wide?: boolean
  /** Returns the URLs of pictures. The row then shows thumbnails instead of a text. */
  pictures?(row: Row): readonly string[] | undefined
  /** Returns the URL of a video. The row then shows a video player instead of a text. */
  video?(row: Row): string | undefined
  /** The name of a slot. The row then shows the content of this slot instead of a text. */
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

/**
 * Returns the entries of `table` that apply to a record: those without `when`, or whose `when` is true for the record.
 */
export const applying = <Row, Entry extends { when?(row: Row): unknown }>(table: readonly Entry[], row: Row) =>
  table.filter((entry) => !entry.when || entry.when(row))

/** Returns the rows to show for a record. With `filled`, rows with an empty value are left out. */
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
