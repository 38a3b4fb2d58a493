/** The cards that show records in a list, such as listings or orders. `v-record-card` renders them. */
import type { IconName } from '@/icons'
import { router, showActionSheet, type Location } from '@/runtime'
import type { ChatPartner } from '@/store'
import { applying, forRow, type Fact, type Labelled, type PerRow, type TextOf } from './facts'

type Nothing = undefined | false | '' | 0

export type Tone = 'red' | 'orange' | 'green' | 'blue' | 'indigo' | 'grey'

export interface Action<Row> {
  title: PerRow<Row, string>
  icon?: IconName
  /** Shows the button in red. Use it for the card's most important action, and for actions that remove something. */
  main?: boolean
  when?(row: Row): unknown
  /** Returns the page that the action opens. An action has either `link`, `run` or `choices`. */
  link?(row: Row): Location | Nothing
  /** Runs after a tap on the action's button. The card ignores further taps until a returned promise settles. */
  run?(row: Row): unknown
  /** Several actions for one button. After a tap on the button, the user selects one of these actions from a menu. */
  choices?: readonly Action<Row>[]
}

/**
 * The person that a record is about, for example a client. If there is no avatar, the card shows a disc with the first
 * letter of the name.
 */
export interface CardPerson<Row> {
  avatar?: TextOf<Row>
  name: Labelled<Row>
  /** The text under the person's name. The card does not show it if there is a `phone`. */
  note?: TextOf<Row>
  /** The phone number under the person's name. A tap on it calls the number. */
  phone?: Labelled<Row>
  /** Returns the user with whom the chat button opens a chat. Without one, the card has no chat button. */
  chat?(row: Row): ChatPartner | undefined
  /** Runs when the user taps the call button. By default the button dials the number in `phone`. */
  call?(row: Row): unknown
}

export interface Badge {
  title: string
  /** The colour of the badge. By default, it depends on the title: "待审核" (waiting for approval) is orange. */
  tone?: Tone
  /** An invisible text that screen readers read before the title. */
  label?: string
  /** Runs when the user taps the badge. */
  run?(): unknown
}

/** The parts of a record's card. A tap on the card opens its `link` or calls its `run`. */
export interface RecordCard<Row> extends Pick<Action<Row>, 'link' | 'run'> {
  /** The title of the card. If it is empty, the card shows the `person` at the top instead. */
  title?: Labelled<Row>
  /**
   * The lines under the title. Empty lines are left out. A line with `unseen` is invisible, but screen readers read it.
   */
  lines?(row: Row): (string | { text: string; highlight?: unknown; unseen?: true } | Nothing)[]
  /** The URL of the picture, or false for no picture. If the URL is empty, the card shows the site's default picture. */
  picture?: TextOf<Row>
  /** The text on the bottom edge of the picture. */
  caption?: TextOf<Row>
  /** The person at the bottom of the card. If the card has no title, the person is at the top instead. */
  person?: CardPerson<Row>
  /** The state of the record, beside the title or the person's name. */
  badge?(row: Row): Partial<Badge> | Nothing
  stamp?(row: Row): IconName | Nothing
  /** What the user must see first, for example the time of an appointment. It is large, above the `facts`. */
  lead?: Labelled<Row>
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
