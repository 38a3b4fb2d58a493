/** A record's card as data, for `v-record-card`. */
import type { IconName } from '@/icons'
import { router, showActionSheet, type Location } from '@/runtime'
import type { ChatPartner } from '@/store'
import { applying, forRow, type Fact, type Labelled, type PerRow, type TextOf } from './facts'

type Nothing = undefined | false | '' | 0

export type Tone = 'red' | 'orange' | 'green' | 'blue' | 'indigo' | 'grey'

export interface Action<Row> {
  title: PerRow<Row, string>
  icon?: IconName
  /** Highlights the action in red: the record's next step, or among the swipe actions the one that deletes it. */
  main?: boolean
  when?(row: Row): unknown
  /** An action has one of these: a page to open, a function to run, or further actions in a sheet. */
  link?(row: Row): Location | Nothing
  /** Return its promise, so that the card ignores further taps until it settles. */
  run?(row: Row): unknown
  choices?: readonly Action<Row>[]
}

/** The person of a record. Without an avatar, a disc shows the first letter of the name. */
export interface CardPerson<Row> {
  avatar?: TextOf<Row>
  name: Labelled<Row>
  /** The line under the name: a text, or a phone number that a tap calls. */
  note?: TextOf<Row>
  phone?: Labelled<Row>
  /** The round buttons. Chat is hidden if the person has no chat account; a phone number needs no `call`. */
  chat?(row: Row): ChatPartner | undefined
  call?(row: Row): unknown
}

export interface Badge {
  title: string
  /** By default derived from the title. */
  tone?: Tone
  label?: string
  /** Runs on a tap. */
  run?(): unknown
}

/** All parts are optional. A tap on the card opens its `link` or calls its `run`. */
export interface RecordCard<Row> extends Pick<Action<Row>, 'link' | 'run'> {
  /** The heading, with an optional small label. */
  title?: Labelled<Row>
  /** Lines under the title, without the empty ones. An `unseen` line is only for screen readers. */
  lines?(row: Row): (string | { text: string; highlight?: unknown; unseen?: true } | Nothing)[]
  /** The picture beside the title, with a caption at its bottom. False hides it. */
  picture?: TextOf<Row>
  caption?: TextOf<Row>
  /** Shown at the top of the card, or at the bottom if there is a title. */
  person?: CardPerson<Row>
  /** The state, beside the title or the person's name. Its label is only for screen readers. */
  badge?(row: Row): Partial<Badge> | Nothing
  stamp?(row: Row): IconName | Nothing
  /** Label rows, without the empty ones. */
  facts?: readonly Fact<Row>[]
  /** The buttons at the bottom, and those behind a swipe to the left. */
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
