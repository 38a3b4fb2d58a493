/** The awards and rankings of a record, and the votes in which it takes part, as rows of a list. */
import type { HouseRecord } from '@/api/records/house'
import type { Contestant } from '@/api/records/parts'
import type { IconName } from '@/icons'
import type { Location, QueryInput, RouteName } from '@/runtime'
import { awardText, voteText } from './card-face'
import { phrase } from './format'

export interface Honour {
  icon: IconName
  title: string
  url?: Location
}

export type Activity = Required<Honour>

/** Converts votes, rankings or awards to rows. Leaves out items without a title. */
export function activities<Item>(
  items: readonly Item[] | undefined,
  icon: IconName,
  name: RouteName,
  read: (item: Item) => [title: string | undefined, query: QueryInput],
): Activity[] {
  return (items ?? []).map(read).flatMap(([title, query]) => (title ? { icon, title, url: { name, query } } : []))
}

export const projectHonours = ({ id: object_id, rank_data, awards, voting_projects }: HouseRecord) => ({
  votes: activities(voting_projects, 'icon-2-toupiao', 'commonVoteBoard', (vote) => [voteText(vote), { id: vote.id }]),
  ranks: activities(rank_data, 'icon-2-paiming', 'commonRankingHouse', ({ rank, sort, rank_id }) => [
    phrase`${rank?.title}第${sort}名`,
    { id: rank_id, object_id },
  ]),
  awards: activities(awards, 'icon-2-paiming', 'commonVoteList', (award) => [
    awardText(award),
    { id: award.project_id, object_id },
  ]),
})

/** Returns the honours of a community, a broker or another shop. In a list, awards have no link. */
export const honoursOf = (
  { id: object_id, awards, voting_projects }: Contestant & { id?: number },
  place: 'page' | 'list' = 'page',
): Honour[] => [
  ...activities(awards, 'iconbangdan', 'commonVoteList', (award) => [
    awardText(award),
    { id: award.project_id, object_id },
  ]).map((award) => (place === 'list' ? { ...award, url: undefined } : award)),
  ...activities(voting_projects, 'icontoupiaojinhangzhong', 'commonVoteBoard', (vote) => [
    voteText(vote),
    { id: vote.id },
  ]),
]
