/** The votes, rankings and awards of a new-home project, as rows with links. */
import type { HouseRecord } from '@/api/records/house'
import type { IconName } from '@/icons'
import type { Location, QueryInput, RouteName } from '@/runtime'
import { awardText, voteText } from './card-face'
import { phrase } from './format'

export interface Activity {
  icon: IconName
  title: string
  url: Location
}

/** Converts votes, rankings or awards to rows. Leaves out items without a title. */
export function activities<Item>(
  items: readonly Item[] | undefined,
  icon: IconName,
  name: RouteName,
  read: (item: Item) => [title: string | undefined, query: QueryInput],
): Activity[] {
  return (items ?? []).map(read).flatMap(([title, query]) => (title ? { icon, title, url: { name, query } } : []))
}

export const honoursOf = ({ id: object_id, rank_data, awards, voting_projects }: HouseRecord) => ({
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
