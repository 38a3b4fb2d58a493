/*
 * Lists and shows the shops of brokers, advisers and firms, which are users told apart by their
 * account type. `shopList` ranks the users, turns them into cards and lets `paged` filter those.
 * With a `house_id`, that project's tops go into the ranking and no further order is set. Without
 * one, no top matches and the cards are sorted by `date_top`.
 */
import { reviewSummary } from '../../answers/reviews'
import { shopCard } from '../../answers/shops'
import { byPlace } from '../../answers/titles'
import { houses } from '../../city/houses'
import { spotIn } from '../../city/sketching'
import { users, type AccountType, type User } from '../../city/users'
import { get, list, paged, random, type Endpoints, type Handler } from '../../core'
import { companyNews } from '../../office/contributions'
import { ranked } from '../../office/placements'
import { projectTops } from '../../office/teams'
import { placeOf } from '../../settings/places'

const isOf = (kind: AccountType) => (user: User) => user.account_type_key === kind

/**
 * The user's id is part of the text given to `random`, which ties the spot to the user. The region
 * must be one that `placeOf` knows, since the result is used without a check.
 */
function workplaceOf({ id, region }: User) {
  const { cate_line, cate_metro } = spotIn(random(`workplace ${id}`), placeOf(region)!)
  return { region, cate_line, cate_metro }
}

/** Creates a shop list. It filters and sorts cards, because only they have the numbers of listings and likes. */
const shopList =
  (kind: AccountType): Handler =>
  (context) =>
    paged(
      context,
      ranked(
        users.all(context).filter(isOf(kind)),
        projectTops.all(context).filter(({ house_id }) => house_id === Number(context.query.house_id)),
      ).map((user) => ({ ...shopCard(user, context), ...workplaceOf(user) })),
      {
        by: ['agency_id'],
        search: ['nickname', 'agency_name'],
        fields: {
          ...byPlace,
          agent_regions: byPlace.region,
          // Yields the ids of all projects that have this user as an adviser, so one card can
          // match several values of `house_id`.
          house_id: ({ id }) =>
            houses.all(context).flatMap((house) => (house.adviser_ids.includes(id) ? house.id : [])),
        },
        order: context.query.house_id ? undefined : 'date_top.desc',
      },
    )

/**
 * The condition on the account type applies to the lookup too, so a broker's id finds nothing at
 * the adviser endpoint.
 */
const shop = (kind: AccountType) => get(users, { where: isOf(kind), view: shopCard })

/** Returns the latest visitors of a shop, only with their pictures. */
const visitors: Handler = (context) => {
  const owner = users.get(context, context.query.id)
  // Compares objects and not ids, so it relies on `get` and `all` returning the same object for a
  // user.
  const others = users.all(context).filter((user) => user !== owner && user.avatar)
  // The number of clicks caps the visitors: a shop with 2 clicks shows at most 2, and one without
  // clicks shows none.
  return random(`visitors ${owner.id}`)
    .some(others, Math.min(5, owner.clicks))
    .map(({ id, avatar }) => ({ id, avatar }))
}

const rating: Handler = (context) => {
  const { id, nickname, avg_score } = users.get(context, context.query.id)
  // The partial scores and the tag are summarised from the reviews, while the average comes from
  // the user's own record.
  const { score1, score2, score3, tag } = reviewSummary(context, 'users', id)
  return { id, nickname, avg_score: Number(avg_score), score1, score2, score3, tag }
}

/**
 * Shared by the list and the single article, so an article that isn't checked can't be opened by
 * its id either.
 */
const published = { where: ({ checked }: { checked: number }) => checked === 1 }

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
  'GET user/agent/comment': rating,
  'GET news-company/list': list(companyNews, { ...published, by: ['user_id', 'category'] }),
  'GET news-company/get': get(companyNews, published),
}
