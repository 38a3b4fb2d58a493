/*
 * Answers the map's one request in different shapes. With a rectangle or the district flag, inView
 * first filters the records of the requested type and then returns school cards, numbers per
 * district, project cards, or listings together with their communities. Without either, the
 * handler returns regional prices. The steps in inView run from the special cases to the general
 * one, so the last part deals with sales and rents only.
 */
import type { MapCommunityRecord, MapRegionRecord } from '@/api/records/map'
import { offeredIn } from '../../answers/communities'
import { byPlaceAndPrice, houseCard, PROJECT_FILTERS } from '../../answers/houses'
import { LISTING_FILTERS } from '../../answers/listings'
import { schoolCard } from '../../answers/schools'
import { byPlace } from '../../answers/titles'
import { communities } from '../../city/communities'
import { asStored } from '../../city/geography'
import { houses } from '../../city/houses'
import { isOnOffer, markets, type Market } from '../../city/listings'
import { regionPrices } from '../../city/prices'
import { schools } from '../../city/schools'
import { matches, reply, select, type Context, type Endpoints, type Selection } from '../../core'
import { districtOf, districts } from '../../settings/places'

const isMarket = (type?: string): type is Market => type === 'sales' || type === 'rents'

/** Returns the records in a rectangle: the number per district when zoomed out, the single records when zoomed in. */
function inView(context: Context) {
  // These three steer the function itself, so they are taken out and only the rest reach select as
  // filters.
  const { object_type: type, is_load_region, map: drawn = '', ...filters } = context.query
  // The corners are in the coordinates of the map.
  const rectangle = drawn.replace(/-?[\d.]+,-?[\d.]+/g, asStored)
  // Without a rectangle, every record passes.
  const shows = ({ map }: { map?: string }) => !rectangle || matches(map, rectangle)
  const filtered = <Row extends object>(rows: Row[], how: Selection<Row>) =>
    select({ ...context, query: filters }, rows, how)

  // Schools return early, before the district numbers, so is_load_region has no effect on them.
  if (type === 'arounds')
    return filtered(schools.all(context), { fields: byPlace })
      .filter(shows)
      .map((school) => schoolCard(school, context))

  // At most one of listings and projects is filled, because a type is either a market or "houses".
  // An unknown type leaves both empty.
  const listings = isMarket(type)
    ? filtered(markets[type].all(context).filter(isOnOffer), { by: LISTING_FILTERS, fields: byPlace })
    : []
  const projects =
    type === 'houses' ? filtered(houses.all(context), { by: PROJECT_FILTERS, fields: byPlaceAndPrice }) : []

  // The rectangle is not applied here: a number covers the whole district, even if only part of it
  // is on the screen. Records without a position are left out, and so are districts with nothing
  // to count.
  if (is_load_region === '1') {
    const placed = [...listings, ...projects].filter(({ map }) => map)
    const count = (id: number) => placed.filter(({ region }) => districtOf(region)?.id === id).length
    return districts
      .map(({ id, title, map }): MapRegionRecord => ({ id, title, map, count: count(id) }))
      .filter((region) => region.count)
  }
  // Past this line, the type is "sales" or "rents".
  if (!isMarket(type)) return projects.filter(shows).map((house) => houseCard(house, context))

  // A community must lie in the rectangle itself and have at least one listing that passed the
  // filters. That listing may lie outside the rectangle.
  const settled = communities
    .all(context)
    .filter((community) => shows(community) && listings.some((row) => Number(row.community_id) === community.id))
    .map((community): MapCommunityRecord => ({
      id: community.id,
      title: community.title,
      map: community.map,
      sales_on_count: offeredIn(context, 'sales', community),
      rents_on_count: offeredIn(context, 'rents', community),
    }))
  return reply({ data: listings.filter(shows).map(({ id, title, map }) => ({ id, title, map })), communities: settled })
}

export const mapSearch: Endpoints = {
  'GET map/list'(context) {
    const { map, is_load_region, object_type } = context.query
    // Each type other than "sales", including "rents", gets the prices of "houses" here.
    return map || is_load_region ? inView(context) : regionPrices(context, object_type === 'sales' ? 'sales' : 'houses')
  },
}
