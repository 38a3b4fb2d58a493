/*
 * Converts a project record into display data for its card: the face, the text of the
 * certification strip and the list of activities. The three functions don't call each other and
 * keep no state, so each can be used alone. Expiry dates are checked during the call, so a result
 * that is kept can become outdated.
 */
import type { HouseRecord } from '@/api/records/house'
import { isLaterThanNow, phrase } from '@/utils'
import { factLine, marks, tag, tagsOf, type CardFace } from '@/utils/card-face'
import { activities, projectHonours, type Activity } from '@/utils/honours'
import { isFull, isOver } from '@/utils/offer'
import { builtArea } from '@/utils/presenters'

/** `isCurrent` marks the project from which a ranking was opened. */
export function houseFace(house: HouseRecord, isCurrent = false): CardFace {
  // Takes the first packet that is neither over nor full, so a used-up packet doesn't hide a later
  // one. Without such a packet, `phrase` gets undefined as the amount.
  const packet = house.red_packets?.find((each) => !isOver(each) && !isFull(each.num_enroll, each.num_red))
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
    facts: factLine(house.region_title, builtArea(house)),
    tags: [
      ...tag(isCurrent && '当前楼盘', 'var(--brand)'),
      ...tag(house.house_lottery_state_title, house.house_lottery_state_color || '#239BE8'),
      ...tagsOf(house.cate_type_title).flatMap(({ title }) => tag(title)),
      ...tagsOf(house.tslp_title),
    ],
  }
}

/** Returns the text of the certification strip; "" if the project is not a flagship. */
export function flagshipText({ flagship, flagship_expire, tslp_title }: HouseRecord): string {
  // The expiry date alone decides: a record with a `flagship` title still gets "" once the date
  // has passed.
  if (!isLaterThanNow(flagship_expire)) return ''
  // `||` makes an empty title fall back to the tags, too.
  return flagship?.title || factLine('官方认证', ...tagsOf(tslp_title).map(({ title }) => title))
}

/** Returns the rankings, votes, tours and group buys of a project. */
export function activitiesOf(house: HouseRecord): Activity[] {
  const { ranks, awards, votes } = projectHonours(house)
  // The order here is the order of the result.
  return [
    ...ranks,
    ...awards,
    ...votes,
    ...activities(house.condo_tours, 'icon-2-bashi', 'housesGroupDetail', ({ id, title }) => [title, { id }]),
    ...activities(house.houses_groupbuys, 'icon-2-tuangou', 'housesGroupbuyDetail', ({ id, title }) => [title, { id }]),
  ]
}
