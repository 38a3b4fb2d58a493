import type { Award, Label, Link } from '@/api/records/parts'
import type { ShopRecord } from '@/api/records/person'
import type { IconName } from '@/icons'
import { locationImage, phrase, tagTransition } from './format'

/** The content of a record's card in a list, without the price. */
export interface CardFace {
  title: string
  thumb?: string
  /** Whether the title is red. The publisher of a listing can pay for a red title. */
  red?: boolean
  recommended?: boolean
  pinned?: boolean
  /** The label in the top right corner of the card's picture. */
  corner?: string
  /** The icons at the bottom of the picture, for example one that stands for a video. */
  media?: IconName[]
  /** The record's status, such as "sold", shown as a tag beside the title. */
  status?: Label
  /** The key facts about the record, such as rooms and area, joined to one line under the title. */
  facts?: string
  tags?: Label[]
}

/** Returns the names of the icons whose condition is truthy. */
export const marks = (conditions: Partial<Record<IconName, unknown>>) =>
  (Object.keys(conditions) as IconName[]).filter((icon) => conditions[icon])

/** Returns a list with one tag, or an empty list if the title is empty. */
export const tag = (title: string | undefined | false, color?: string): Label[] => (title ? [{ title, color }] : [])

/** Returns the tags in a server field, or an empty list if the field contains something else. */
export const tagsOf = (labels: unknown): Label[] => (Array.isArray(labels) ? labels : [])

export const factLine = (...facts: (string | undefined | false)[]) => facts.filter(Boolean).join(' | ')

/**
 * Returns the line under an adviser's name: the adviser's projects, otherwise their regions, otherwise their service
 * hours.
 */
export const adviserNote = ({ adviser_houses, agent_regions_title, service_time_title }: ShopRecord) =>
  tagTransition(adviser_houses) || tagTransition(agent_regions_title) || service_time_title

export const awardText = ({ project_title, ranking }: Award) => phrase`入选${project_title}榜单第${ranking}名`

export const voteText = ({ title }: Link) => phrase`正在参与${title}活动，快来给他投票吧`

/** Returns the picture of the medal for place 1, 2 or 3 in a ranking; undefined for lower places. */
export const medalOf = (place: number) => (place < 4 ? locationImage(`no${place}.png`, '', true) : undefined)
