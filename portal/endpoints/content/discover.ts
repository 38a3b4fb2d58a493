/*
 * Builds the feeds of the discover page: running offers, posts by users and news of projects. The
 * general and the followed feed share an address for both sorts of content, and the query's type
 * picks one of two prepared handlers. Posts and project news come from separate tables with their
 * own filters and cards, while the offers are gathered from four tables into one common shape
 * before paging.
 */
import type { ActivityFeedRecord } from '@/api/records/feed'
import type { OfferRecord } from '@/api/records/offer'
import { momentCard } from '../../answers/content'
import { houseOf } from '../../answers/houses'
import { dynamics, type Dynamic } from '../../city/dynamics'
import { houses } from '../../city/houses'
import { isBookmarked } from '../../city/marks'
import { isReviewed, moments, type Moment } from '../../city/moments'
import { activities, groupbuys, hasEnded, redPackets, tours } from '../../city/offers'
import { get, list, mine, paged, type Context, type Db, type Endpoints, type Handler } from '../../core'
import { looksAfter } from './moderation'

/**
 * Creates a list of posts that differs from the others only in who may see what. is_video is
 * derived as 1 or 0 from whether the post has a video.
 */
const posts = (where: (moment: Moment, context: Context) => boolean) =>
  list(moments, { where, search: ['content'], fields: { is_video: ({ video }) => Number(!!video) }, view: momentCard })

/**
 * Does double duty: as the filter of the followed feed and as the source of is_bookmark on each
 * card.
 */
const followsProject = ({ house_id }: Dynamic, context: Context) => isBookmarked(context, 'houses', house_id)

/**
 * Without a filter the list holds the news of all projects, and is_bookmark tells the followed
 * ones apart.
 */
const projectDynamics = (where?: typeof followsProject) =>
  list(dynamics, {
    where,
    view: (row, context) => ({
      ...row,
      house: houseOf(context, row.house_id),
      is_bookmark: Number(followsProject(row, context)),
    }),
  })

/** Chooses the handler by type: 2 is the feed of the projects, all others are posts by users. */
const byType =
  (ofPeople: Handler, ofProjects: Handler): Handler =>
  (context) =>
    (context.query.type === '2' ? ofProjects : ofPeople)(context)

function runningActivities(db: Db): ActivityFeedRecord[] {
  const link = (id?: number) => ({ id: id ?? 0, title: houses.get(db, id).title })
  // Drops offers that have ended and cuts the rest down to the shared fields. `own` adds what only
  // one kind has and is spread last: a red packet with money 50 gets an amount of 50.
  const running = <Offer extends OfferRecord>(kind: string, offers: Offer[], own?: (offer: Offer) => object) =>
    offers
      .filter((offer) => !hasEnded(offer))
      .map((offer) => {
        const { id, title, house_id, date_end, enroll_count } = offer
        return {
          id,
          activity_type_title: kind,
          title,
          house_id,
          house: link(house_id),
          date_end,
          enroll_count,
          ...own?.(offer),
        }
      })
  // The ids come from different tables, so they need not be unique here; an entry is identified by
  // its kind together with its id.
  return [
    ...running('groupbuys', groupbuys.all(db)),
    ...running('red_packets', redPackets.all(db), ({ money }) => ({ amount: money })),
    ...running('house_activities', activities.all(db)),
    ...running('condo_tours', tours.all(db), ({ house_ids }) => ({ houses: house_ids.map(link) })),
    // A kind that the app does not know.
    { id: 1, activity_type_title: 'lotteries', title: '幸运大转盘' },
  ]
}

/** The feeds of the discover page. */
export const discover: Endpoints = {
  'GET activity/index': (context) => paged(context, runningActivities(context), { order: 'id.asc' }),

  'GET moment/list': byType(posts(isReviewed), projectDynamics()),
  'GET moment/list-self': posts(mine),
  'GET moment/list-focus': byType(
    posts((moment, context) => isReviewed(moment) && isBookmarked(context, 'users', moment.user_id)),
    projectDynamics(followsProject),
  ),
  'GET moment/get': get(moments, {
    // Reviewed posts are open to everyone, others only to those who look after them. The user is
    // tested first because looksAfter reads the account through context.me().
    where: (moment, context) => isReviewed(moment) || (!!context.user && looksAfter(moment, context)),
    view: momentCard,
  }),
}
