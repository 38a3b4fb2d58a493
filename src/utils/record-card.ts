/** A record's card as a table: what `v-record-card` draws. */
import type { IconName } from '@/icons'
import { router, showActionSheet, type Location } from '@/runtime'
import { applying, forRow, type Fact, type PerRow, type TextOf } from './facts'

type Nothing = undefined | null | false | '' | 0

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

/** Every part may be left out. A tap on the card itself follows its `link`, or does its `run`. */
export interface RecordCard<Row> extends Pick<Action<Row>, 'link' | 'run'> {
  /** Beside the title: an oblong picture with a caption over its lower edge, or a round one. False leaves it out. */
  picture?: TextOf<Row>
  caption?: TextOf<Row>
  avatar?: TextOf<Row>
  title?: TextOf<Row>
  /** The state, at the end of the title's line. Without a title there is none. */
  badge?(row: Row): { title: string | Nothing; tone?: Tone } | Nothing
  /** Quiet lines under the title; empty ones are left out. */
  lines?(row: Row): (string | { text: string; highlight: unknown } | Nothing)[]
  /** The round chat and call buttons beside the title. Chat shows only for a person who can be reached by it. */
  contact?(row: Row): { person?: { yx_accid?: string }; onChat?(): unknown; onCall?(): unknown }
  stamp?(row: Row): IconName | Nothing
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
