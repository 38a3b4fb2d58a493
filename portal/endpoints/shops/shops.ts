import { shopCard } from '../../answers/shops'
import { houses } from '../../city/houses'
import { users, usersOf, type AccountType } from '../../city/users'
import { get, paged, random, type Endpoints, type Handler } from '../../core'
import { byRegion } from '../../settings/places'

/** Filtered and ordered as cards, because the orders people choose (listings, likes) are counted ones. */
const shopList =
  (kind: AccountType): Handler =>
  (context) =>
    paged(
      context,
      usersOf(context, kind).map((user) => ({ ...shopCard(user, context), region: user.region })),
      {
        search: ['nickname', 'agency_name'],
        fields: {
          ...byRegion,
          agent_regions: byRegion.region,
          house_id: ({ id }) =>
            houses.all(context).flatMap((house) => (house.adviser_ids.includes(id) ? house.id : [])),
        },
        order: 'date_top.desc',
      },
    )

const shop = (kind: AccountType) => get(users, { where: (user) => user.account_type_key === kind, view: shopCard })

/** The latest visitors of a shop, by their faces alone. */
const visitors: Handler = (context) => {
  const owner = users.get(context, context.query.id)
  const others = users.all(context).filter((user) => user !== owner && user.avatar)
  return random(`visitors ${owner.id}`)
    .some(others, Math.min(5, owner.clicks))
    .map(({ id, avatar }) => ({ id, avatar }))
}

/** Brokers, advisers and their firms. */
export const shops: Endpoints = {
  'GET user/agent': shopList('agent'),
  'GET user/agent/get': shop('agent'),
  'GET user/agency': shopList('agency'),
  'GET user/agency/get': shop('agency'),
  'GET adviser/list': shopList('adviser'),
  'GET adviser/list/house': shopList('adviser'),
  'GET adviser/get': shop('adviser'),
  'GET user/company/get': shop('company'),
  'GET user/list-view-user': visitors,
}
