/** Label-and-value rows as a table: what `v-facts` and `v-record-card` draw. */
import type { Numeric } from '@/api'
import type { IconName } from '@/icons'
import type { Location } from '@/runtime'
import { tagTransition, withUnit } from './format'

/** What can stand as a text. Of a list its titles are shown, joined by "、". */
type Value = Numeric | readonly { title: string }[] | undefined | false

/** The fields of a record that hold such a value. */
export type FieldOf<Row, Held = Value> = {
  [Key in keyof Row & string]: NonNullable<Row[Key]> extends Held ? Key : never
}[keyof Row & string]

/** A text of a record: the name of its field, or how to make it. */
export type TextOf<Row> = FieldOf<Row> | ((row: Row) => Value)

/** A text that may have a label. */
export type Labelled<Row> = TextOf<Row> | { label: string; value: TextOf<Row> }

/** The same for every record, or made from it. */
export type PerRow<Row, Result> = Result | ((row: Row) => Result)

export interface Fact<Row> {
  label: PerRow<Row, string>
  /** An empty one shows as "-". */
  value?: TextOf<Row>
  /** Added to a value that ends with a digit, unless it is 0. */
  unit?: string
  when?(row: Row): unknown
  /** Leaves the row out while it has nothing to show. */
  optional?: boolean
  /** A tap opens this, and the row has an arrow. */
  link?(row: Row): Location | undefined
  /** Anything else that a tap does. */
  tap?(row: Row): unknown
  /** In place of the arrow. */
  icon?: PerRow<Row, IconName | undefined>
  /** In red. */
  highlight?: true | ((row: Row) => unknown)
  oneline?: boolean
  /** Takes a line of its own where the rows stand two to a line. */
  wide?: boolean
  /** In place of a value: thumbnails that open the preview, a player, or the slot of this name. */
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

/** The entries of a table that have no `when`, or whose `when` holds for the record. */
export const applying = <Row, Entry extends { when?(row: Row): unknown }>(table: readonly Entry[], row: Row) =>
  table.filter((entry) => !entry.when || entry.when(row))

/** The rows that a table gives for a record, with or without the empty ones. */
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
