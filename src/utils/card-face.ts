import type { Award, Label, Link } from '@/api/records/parts'
import type { ShopRecord } from '@/api/records/person'
import type { IconName } from '@/icons'
import { locationImage, phrase, tagTransition } from './format'

/** The content of a card, without its price line. */
export interface CardFace {
  title: string
  thumb?: string
  /** The paid red title. */
  red?: boolean
  recommended?: boolean
  pinned?: boolean
  /** A label in the picture's right corner. */
  corner?: string
  /** The icons at the bottom of the picture. */
  media?: IconName[]
  /** The tag beside the title. */
  status?: Label
  /** The line under the title. */
  facts?: string
  tags?: Label[]
}

/** Returns the icons whose condition is true, in this order. */
export const marks = (conditions: Partial<Record<IconName, unknown>>) =>
  (Object.keys(conditions) as IconName[]).filter((icon) => conditions[icon])

/** Returns a list with one tag, or an empty list if the title is empty. */
export const tag = (title: string | undefined | false, color?: string): Label[] => (title ? [{ title, color }] : [])

/** Returns the tags of a field, or an empty list if the server has sent something else. */
export const tagsOf = (labels: unknown): Label[] => (Array.isArray(labels) ? labels : [])

export const factLine = (...facts: (string | undefined | false)[]) => facts.filter(Boolean).join(' | ')

/** Returns the line under an adviser's name: their projects, otherwise their regions or hours. */
export const adviserNote = ({ adviser_houses, agent_regions_title, service_time_title }: ShopRecord) =>
  tagTransition(adviser_houses) || tagTransition(agent_regions_title) || service_time_title

export const awardText = ({ project_title, ranking }: Award) => phrase`入选${project_title}榜单第${ranking}名`

export const voteText = ({ title }: Link) => phrase`正在参与${title}活动，快来给他投票吧`

/** Returns the medal picture for a place from 1 to 3. */
export const medalOf = (place: number) => (place < 4 ? locationImage(`no${place}.png`, '', true) : undefined)
