/*
 * Supplies forms with short records to choose from, such as communities, users, projects, floor
 * plans and homes. Most routes are declarative lists whose view cuts a record down to what the
 * form copies. Some routes first pick a handler or a market from a query parameter and then pass
 * it the same context. The lists of own records depend on the current user through `isInCharge`
 * and `mine`.
 */
import { houseCard } from '../../answers/houses'
import { communities, type Community } from '../../city/communities'
import { floorPlans, houses } from '../../city/houses'
import { isOnOffer, markets } from '../../city/listings'
import { tours } from '../../city/offers'
import { picture } from '../../city/sketching'
import { users, type User } from '../../city/users'
import { list, mine, paged, select, times, type Context, type Endpoints, type Handler } from '../../core'
import { plans } from '../../office/plans'
import { projectTops } from '../../office/teams'
import { demandFields } from '../../settings/server-forms'
import { searchPeer } from '../chat/peers'
import { inBothMarkets, isInCharge } from '../shared/taking'

const FOUND = 20
const GALLERY = 60

/**
 * Returns only the fields that a form copies, because a `user_id` or `house_id` of the record would override its id.
 */
const brief = ({ id, title, thumb }: { id: number; title: string; thumb?: string }) => ({ id, title, thumb })

const searchCommunity = list(communities, {
  by: ['title'],
  size: FOUND,
  // Fields are named one by one, so a field added to `Community` is not sent until it is added
  // here, too.
  view: ({ id, title, region, cate_line, cate_metro, address, map }: Community) => ({
    id,
    title,
    region,
    cate_line,
    cate_metro,
    address,
    map,
  }),
})

/** Searches users. `phone` and `nickname` must match exactly, `search` and `title` can match a part of either. */
const searchUser: Handler = (context) =>
  paged({ ...context, query: { search: context.query.title, ...context.query } }, users.all(context), {
    size: FOUND,
    by: ['phone', 'nickname', 'role_key'],
    search: ['nickname', 'phone'],
    fields: { account_type: (user) => user.account_type_key },
    // The nickname is sent twice, because `title` is the label that the `brief` rows of the other
    // searches carry.
    view: ({ id, nickname, phone }: User) => ({ id, title: nickname, nickname, phone }),
  })

/**
 * Generates the gallery instead of reading stored plans. If `find` returns no community, the
 * answer is a page of an empty list, not an error.
 */
function communityPlans(context: Context) {
  const community = communities.find(context, context.query.community_id)
  // Each community has its own block of ids: community 3 gets 300 plus the number. `GALLERY` must
  // stay below 100, or the blocks would overlap. The id also sets the rooms in the picture, so 302
  // has 302 % 4 + 1 = 3.
  const ids = community ? times(GALLERY, (number) => community.id * 100 + number) : []
  return paged(
    context,
    ids.map((id) => ({ id, thumb: `${picture('plan', id)}?rooms=${(id % 4) + 1}` })),
  )
}

/**
 * Serves the staff's project list, and also `adviser/house` when the query names no `user_id`.
 */
const ownProjects = list(houses, {
  where: (house, context) => isInCharge(context, house),
  view(house, context) {
    const { region_title, address, dj, dj_type_title, dj_unit_title, min_mj, max_mj, cate_status_title } = houseCard(
      house,
      context,
    )
    const forChatCard = { region_title, address, dj, dj_type_title, dj_unit_title }
    const forPoster = { min_mj, max_mj, cate_status_title }
    // Other users can have a top for the same project, so both the owner and the house must match.
    // Without an own top, the defaults 0 and an empty date keep both fields in the row.
    const { is_forever_top = 0, date_top = '' } =
      projectTops.all(context).find((top) => mine(top, context) && top.house_id === house.id) ?? {}
    // Built from `brief` and picked card fields, not from the whole card, so that no owner or
    // project id of the record slips into the form. `key` repeats the id.
    return { ...brief(house), ...forChatCard, ...forPoster, key: house.id, is_forever_top, date_top }
  },
})

/** The projects of the adviser in the query, as public cards. */
const advisedProjects = list(houses, { fields: { user_id: ({ adviser_ids }) => adviser_ids }, view: houseCard })

/** The records that form fields offer for selection. */
export const formSources: Endpoints = {
  'GET form/build': ({ query }) => (query.form_key === 'client_demand' ? demandFields : []),
  'GET resource-fee-day/list': (context) => select(context, plans.all(context), { by: ['object_type', 'type'] }),

  'GET search/community': searchCommunity,
  'GET admin/search/community': searchCommunity,
  'GET search/user': (context) => (context.query.yx_accid ? searchPeer : searchUser)(context),
  'GET admin/search/user': searchUser,
  'GET search/houses': list(houses, { by: ['title', 'user_id'], size: FOUND, view: brief }),
  'GET search/houses/type': list(floorPlans, { by: ['title', 'house_id'], size: FOUND, view: brief }),
  'GET search/condo-tour/houses': (context) =>
    tours.find(context, context.query.id)?.house_ids.map((id) => brief(houses.get(context, id))),
  ...inBothMarkets((path, market) => ({
    [`GET search/${path}`]: list(markets[market], {
      where: isOnOffer,
      by: ['title', 'community_id'],
      size: FOUND,
      view: brief,
    }),
  })),

  'GET adviser/house': (context) => (context.query.user_id ? advisedProjects : ownProjects)(context),
  'GET admin/houses/list': ownProjects,
  'GET admin/agent/list-sale-or-rent': (context) =>
    list(markets[context.query.object_type === 'rents' ? 'rents' : 'sales'], {
      where: mine,
      by: ['community_id'],
      size: 100,
      view: brief,
    })(context),

  'GET community/type/list': communityPlans,
}
