/**
 * The rows of a table with labels and values, defined as data instead of in a template. `v-facts` and `v-record-card`
 * render the rows.
 */
import type { Numeric } from '@/api'
import type { IconName } from '@/icons'
import type { Location } from '@/runtime'
import { tagTransition, withUnit } from './format'

/** A value that a row can show. If it is a list, the titles of its entries are joined by "、". */
type Value = Numeric | readonly { title: string }[] | undefined | false

/** The names of those fields of `Data` that a row can show. */
type FieldOf<Data> = {
  [Key in keyof Data & string]: NonNullable<Data[Key]> extends Value ? Key : never
}[keyof Data & string]

/** How to get a text from a record: the name of a field, or a function. */
export type TextOf<Data> = FieldOf<Data> | ((record: Data) => Value)

/** How to get a text from a record, with an optional label that is shown beside the text. */
export type Labelled<Data> = TextOf<Data> | { label: string; value: TextOf<Data> }

/** A value that is the same for all records, or a function that returns the value for a record. */
export type PerRow<Data, Result> = Result | ((record: Data) => Result)

/** A row with a label and a value, such as the area of a home. `Data` is the type of the records that have this row. */
export interface Fact<Data> {
  label: PerRow<Data, string>
  /** The value beside the label. An empty value is shown as "-". */
  value?: TextOf<Data>
  /**
   * The unit of the value, such as "元". It is only added if the value ends with a digit. With a unit, the value 0 is
   * shown as "-".
   */
  unit?: string
  when?(record: Data): unknown
  /** Leaves out the whole row if its value is empty. */
  optional?: boolean
  /** Returns the page that opens when the user taps the row. A row with a link has an arrow at its end. */
  link?(record: Data): Location | undefined
  /** Runs when the user taps the row. */
  tap?(record: Data): unknown
  /** The icon at the end of the row. By default, a row with a `link` has an arrow there. */
  icon?: PerRow<Data, IconName | undefined>
  /** Shows the value in red: always, or if the function returns true for the record. */
  highlight?: true | ((record: Data) => unknown)
  oneline?: boolean
  /** Makes this row as wide as the whole table, even if `v-facts` shows the other rows in two columns. */
  wide?: boolean
  /** Returns the URLs of pictures, for a row that shows thumbnails instead of a text. */
  pictures?(record: Data): readonly string[] | undefined
  /** Returns the URL of a video, for a row that shows a video player instead of a text. */
  video?(record: Data): string | undefined
  /** The name of a Vue slot, for a row that shows the content of this slot instead of a text. */
  slot?: string
}

export const forRow = <Data, Result>(given: PerRow<Data, Result>, record: Data) =>
  typeof given === 'function' ? (given as (record: Data) => Result)(record) : given

export function textOf<Data>(source: TextOf<Data> | undefined, record: Data): string {
  const value = (typeof source === 'function' ? source(record) : source && record[source]) as Value
  return typeof value === 'object' ? tagTransition(value) : String(value || '')
}

export const labelledOf = <Data>(source: Labelled<Data> | undefined, record: Data) =>
  typeof source === 'object'
    ? { label: source.label, text: textOf(source.value, record) }
    : { label: '', text: textOf(source, record) }

/** Returns the entries of `table` that apply to the record. An entry without `when` applies to all records. */
export const applying = <Data, Entry extends { when?(record: Data): unknown }>(table: readonly Entry[], record: Data) =>
  table.filter((entry) => !entry.when || entry.when(record))

/** Returns the rows to show for a record, without empty `optional` rows. With `filled`, leaves out all empty rows. */
export function factRows<Data>(facts: readonly Fact<Data>[], record: Data, filled = false) {
  return applying(facts, record).flatMap((fact) => {
    const text = textOf(fact.value, record)
    const pictures = fact.pictures?.(record) ?? []
    const video = fact.video?.(record)
    if ((filled || fact.optional) && !text && !pictures.length && !video && !fact.slot) return []
    const content = fact.unit && text ? withUnit(text, fact.unit) || '-' : text
    return { fact, title: forRow(fact.label, record), content, url: fact.link?.(record), pictures, video }
  })
}
