/*
 * Serves the reviewed moments of advisers and of agents as lists and as counts. One factory builds
 * the same three routes for either account type, and the lists and the count start from the same
 * rows and the same selection. A query that narrows a list therefore narrows the count in the same
 * way.
 */
import { momentCard } from '../../answers/content'
import { floorPlans, houses } from '../../city/houses'
import { isReviewed, moments, type Moment } from '../../city/moments'
import { users, type AccountType } from '../../city/users'
import { paged, select, type Context, type Db, type Endpoints, type Selection } from '../../core'

/** Returns the projects of a post. A post without a project is about all projects of its author. */
const projectsOf = ({ house_id, house_type_id, user_id = 0 }: Moment, db: Db) =>
  house_id ||
  floorPlans.find(db, house_type_id)?.house_id ||
  houses.all(db).flatMap(({ id, adviser_ids }) => (adviser_ids.includes(user_id) ? id : []))

const is_video = ({ video }: Moment) => Number(!!video)
/**
 * Gives 1 or 0, so a missing and an empty `tujis` both count as no image, and the result works as
 * a selection field as well as a filter test.
 */
const is_image = ({ tujis }: Moment) => Number(!!tujis?.length)

const how: Selection<Moment> = {
  by: ['user_id', 'community_id'],
  search: ['content'],
  fields: { house_id: projectsOf, is_video, is_image },
}

function postsBy(kind: AccountType): Endpoints {
  // A moment whose author isn't found, or has another account type, drops out here.
  const posts = (db: Db) =>
    moments
      .all(db)
      .filter(isReviewed)
      .filter(({ user_id }) => users.find(db, user_id)?.account_type_key === kind)
  const list = (context: Context) => paged(context, posts(context), { ...how, view: momentCard })
  return {
    [`GET ${kind}/trend/list`]: list,
    [`GET ${kind}/trend/list-by-house`]: list,
    // The counts overlap: a post with a video and pictures adds one to `is_video` and one to
    // `is_image`, so the two need not add up to `all`.
    [`GET ${kind}/trend/stat-by-house`](context: Context) {
      const found = select(context, posts(context), how)
      return {
        all: { title: '全部', count: found.length },
        is_video: { title: '视频', count: found.filter(is_video).length },
        is_image: { title: '图片', count: found.filter(is_image).length },
      }
    },
  }
}

/** The posts of advisers about their projects, and of brokers about their communities. */
export const trends: Endpoints = { ...postsBy('adviser'), ...postsBy('agent') }
