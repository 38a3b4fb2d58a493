import type { Award, Label, Link } from '@/api/records/parts'
import type { ShopRecord } from '@/api/records/person'
import type { IconName } from '@/icons'
import { locationImage, phrase, tagTransition } from './format'

/** What a card shows besides its price line. */
export interface CardFace {
  title: string
  thumb?: string
  /** The paid red title. */
  red?: boolean
  recommended?: boolean
  pinned?: boolean
  /** A label in the picture's right corner. */
  corner?: string
  /** The marks along the picture's bottom. */
  media?: IconName[]
  /** The tag beside the title. */
  status?: Label
  /** The line under the title. */
  facts?: string
  tags?: Label[]
}

/** The icons whose condition holds, in the order written. */
export const marks = (conditions: Partial<Record<IconName, unknown>>) =>
  (Object.keys(conditions) as IconName[]).filter((icon) => conditions[icon])

/** A tag, or none for an empty title. */
export const tag = (title: string | undefined | false, color?: string): Label[] => (title ? [{ title, color }] : [])

/** Tags from a field that should hold a list of labels. */
export const tagsOf = (labels: unknown): Label[] => (Array.isArray(labels) ? labels : [])

export const factLine = (...facts: (string | undefined | false)[]) => facts.filter(Boolean).join(' | ')

/** The line under an adviser's name: their projects, else their regions, else their hours. */
export const adviserNote = ({ adviser_houses, agent_regions_title, service_time_title }: ShopRecord) =>
  tagTransition(adviser_houses) || tagTransition(agent_regions_title) || service_time_title

export const awardText = ({ project_title, ranking }: Award) => phrase`入选${project_title}榜单第${ranking}名`

export const voteText = ({ title }: Link) => phrase`正在参与${title}活动，快来给他投票吧`

/** The picture of a place's medal; there is none from the fourth on. */
export const medalOf = (place: number) => (place < 4 ? locationImage(`no${place}.png`, '', true) : undefined)
