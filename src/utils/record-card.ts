/** Describes the card of a record as data, for `v-record-card`. */
import type { IconName } from '@/icons'
import { router, showActionSheet, type Location } from '@/runtime'
import type { ChatPartner } from '@/store'
import { applying, forRow, type Fact, type Labelled, type PerRow, type TextOf } from './facts'

type Nothing = undefined | false | '' | 0

export type Tone = 'red' | 'orange' | 'green' | 'blue' | 'indigo' | 'grey'

export interface Action<Row> {
  title: PerRow<Row, string>
  icon?: IconName
  /**
   * Shows the button of this action in red. Use red for the record's next step and, in `swipe`, for the button that
   * deletes the record.
   */
  main?: boolean
  when?(row: Row): unknown
  /** Returns the page that the action opens. An action has either `link`, `run` or `choices`. */
  link?(row: Row): Location | Nothing
  /** Runs the action. If it returns a promise, the card ignores further taps until the promise settles. */
  run?(row: Row): unknown
  /** Several actions in place of a single one. A tap opens a sheet, in which the user selects one of them. */
  choices?: readonly Action<Row>[]
}

/** The person that a record is about. Without an avatar, a disc with the first letter of the name is shown. */
export interface CardPerson<Row> {
  avatar?: TextOf<Row>
  name: Labelled<Row>
  /** The text under the person's name. Not shown if there is a phone number. */
  note?: TextOf<Row>
  /** The phone number under the person's name. A tap on it calls the number. */
  phone?: Labelled<Row>
  /** Returns the user with whom the chat button opens a chat. */
  chat?(row: Row): ChatPartner | undefined
  /** Runs when the user taps the call button. By default the button dials the number in `phone`. */
  call?(row: Row): unknown
}

export interface Badge {
  title: string
  /** The colour of the badge. By default it depends on the title: "待审核", for example, is orange. */
  tone?: Tone
  label?: string
  /** Runs when the user taps the badge. */
  run?(): unknown
}

/** The card of a record. All parts are optional. A tap on the card opens its `link` or calls its `run`. */
export interface RecordCard<Row> extends Pick<Action<Row>, 'link' | 'run'> {
  /** The icons at the bottom of the card's picture. For example, one means that the listing has a video. */
  title?: Labelled<Row>
  /**
   * The lines under the title. Empty ones are left out. An `unseen` line is not visible, but screen readers read it.
   */
  lines?(row: Row): (string | { text: string; highlight?: unknown; unseen?: true } | Nothing)[]
  /**
   * The URL of the picture beside the title. If the URL is empty, the site's default picture is shown. If a function
   * returns false, no picture is shown.
   */
  picture?: TextOf<Row>
  /** The text on the bottom edge of the picture. */
  caption?: TextOf<Row>
  /** The person that the record is about. Shown at the top of the card, or at the bottom if the card has a title. */
  person?: CardPerson<Row>
  /**
   * The record's state, as a badge beside the title or the person's name. The badge's `label` is only for screen
   * readers.
   */
  badge?(row: Row): Partial<Badge> | Nothing
  stamp?(row: Row): IconName | Nothing
  /** The card's rows with a label and a value. Rows with an empty value are left out. */
  facts?: readonly Fact<Row>[]
  /** The buttons at the bottom of the card. */
  actions?: readonly Action<Row>[]
  /** The buttons that appear when the user swipes the card to the left. */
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
