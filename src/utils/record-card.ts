/** A record's card as a table: what `v-record-card` draws. */
import type { IconName } from '@/icons'
import { router, showActionSheet, type Location } from '@/runtime'
import type { ChatPartner } from '@/store'
import { applying, forRow, type Fact, type Labelled, type PerRow, type TextOf } from './facts'

type Nothing = undefined | false | '' | 0

export type Tone = 'red' | 'orange' | 'green' | 'blue' | 'indigo' | 'grey'

export interface Action<Row> {
  title: PerRow<Row, string>
  icon?: IconName
  /** In red: the step that the record is waiting for. Of the swiped ones, the one that removes it. */
  main?: boolean
  when?(row: Row): unknown
  /** What it does, one of three: opens a page, runs, or offers further actions in a sheet. */
  link?(row: Row): Location | Nothing
  /** Return the promise: the card takes no other tap until it has settled. */
  run?(row: Row): unknown
  choices?: readonly Action<Row>[]
}

/** Who a record is about. Without a picture, a disc has the first letter of the name. */
export interface CardPerson<Row> {
  avatar?: TextOf<Row>
  name: Labelled<Row>
  /** A quiet line under the name: a text, or a phone number that is called at a tap. */
  note?: TextOf<Row>
  phone?: Labelled<Row>
  /** The round buttons. Chat shows only for a person who can be reached by it; a phone number needs no `call`. */
  chat?(row: Row): ChatPartner | undefined
  call?(row: Row): unknown
}

export interface Badge {
  title: string
  /** Without one, it follows from the words. */
  tone?: Tone
  label?: string
  /** What a tap on it does. */
  run?(): unknown
}

/** Every part may be left out. A tap on the card itself follows its `link`, or does its `run`. */
export interface RecordCard<Row> extends Pick<Action<Row>, 'link' | 'run'> {
  /** What people look for first, in a heading's size. Its label stands small beside it. */
  title?: Labelled<Row>
  /** Quiet lines under the title; empty ones are left out. An `unseen` one is said, not shown. */
  lines?(row: Row): (string | { text: string; highlight?: unknown; unseen?: true } | Nothing)[]
  /** Beside the title, with a caption over its lower edge. False leaves it out. */
  picture?: TextOf<Row>
  caption?: TextOf<Row>
  /** Leads the card; in one with a title, stands at its foot. */
  person?: CardPerson<Row>
  /** The state, at the end of the title's line or beside the person's name. Its label is said, not shown. */
  badge?(row: Row): Partial<Badge> | Nothing
  stamp?(row: Row): IconName | Nothing
  /** Small rows; empty ones are left out. */
  facts?: readonly Fact<Row>[]
  /** The buttons at its foot, and those that a swipe to the left uncovers. */
  actions?: readonly Action<Row>[]
  swipe?: readonly Action<Row>[]
}

export async function runAction<Row>({ link, run, choices }: Omit<Action<Row>, 'title'>, row: Row): Promise<unknown> {
  if (choices) {
    const offered = applying(choices, row)
    const chosen = offered[(await showActionSheet(offered.map(({ title }) => forRow(title, row)))) ?? -1]
    return chosen && runAction(chosen, row)
  }
  const location = link?.(row)
  return location ? router.push(location) : run?.(row)
}
