import type { HouseRecord } from '@/api/records/house'
import type { IconName } from '@/icons'
import type { Location, QueryInput, RouteName } from '@/runtime'
import { isLaterThanNow, phrase } from '@/utils'
import { awardText, factLine, marks, tag, tagsOf, voteText, type CardFace } from '@/utils/card-face'
import { houseArea } from '@/utils/house'

export function houseFace(house: HouseRecord): CardFace {
  const [packet] = house.red_packets ?? []
  return {
    title: house.title,
    thumb: house.thumb,
    pinned: isLaterThanNow(house.date_top),
    corner: house.corner_mark || phrase`红包${packet?.money}元`,
    media: marks({
      'icon-2-tupian': Number(house.num_photo),
      'icon-2-shipin': Number(house.num_video),
      'icon-2-quanjing': Number(house.num_pano),
      iconyushouzheng: house.houses_news?.length,
    }),
    status: tag(house.cate_status_title, house.cate_status_color)[0],
    facts: factLine(house.region_title, phrase`建面${houseArea(house)}`),
    tags: [
      ...tag(house.house_lottery_state_title, house.house_lottery_state_color || '#239BE8'),
      ...tagsOf(house.cate_type_title).flatMap(({ title }) => tag(title)),
      ...tagsOf(house.tslp_title),
    ],
  }
}

/** What the certification strip says; empty unless the project is a flagship. */
export function flagshipText({ flagship, flagship_expire, tslp_title }: HouseRecord): string {
  if (!isLaterThanNow(flagship_expire)) return ''
  return flagship?.title || factLine('官方认证', ...tagsOf(tslp_title).map(({ title }) => title))
}

export interface Activity {
  icon: IconName
  title: string
  url: Location
}

const activity = (icon: IconName, title: string, name: RouteName, query: QueryInput): Activity => ({
  icon,
  title,
  url: { name, query },
})

/** The rankings, votes, tours and group buys that a project takes part in. */
export function activitiesOf(house: HouseRecord): Activity[] {
  const object_id = house.id
  return [
    house.rank_data?.map(({ rank, sort, rank_id }) =>
      activity('icon-2-paiming', phrase`${rank?.title}第${sort}名`, 'commonRankingHouse', { id: rank_id, object_id }),
    ),
    house.awards?.map((award) =>
      activity('icon-2-paiming', awardText(award), 'commonVoteList', { id: award.project_id, object_id }),
    ),
    house.voting_projects?.map((vote) =>
      activity('icon-2-toupiao', voteText(vote), 'commonVoteBoard', { id: vote.id }),
    ),
    house.condo_tours?.map(({ id, title }) => activity('icon-2-bashi', title ?? '', 'housesGroupDetail', { id })),
    house.houses_groupbuys?.map(({ id, title }) =>
      activity('icon-2-tuangou', title ?? '', 'housesGroupbuyDetail', { id }),
    ),
  ].flatMap((rows) => rows?.filter(({ title }) => title) ?? [])
}
