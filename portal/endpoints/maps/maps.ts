/*
 * Answers three map requests: places around a point, homes or projects in the visible area, and a
 * small picture of a map. The places and the choice of picture come from dice seeded with the
 * request, so the same question gets the same answer without anything being stored. The visible
 * area is read from the real tables through `select`, and its answer has one of three shapes,
 * depending on the zoom flag and the kind of object.
 */
import { offeredIn } from '../../answers/communities'
import { houseCard } from '../../answers/houses'
import { listingCard } from '../../answers/listings'
import { byPlace } from '../../answers/titles'
/** The map searches, and the picture service of the map provider, whose part the demo plays too. */
import { communities } from '../../city/communities'
import { houses } from '../../city/houses'
import { isOnOffer, markets, type Market } from '../../city/listings'
import { distance, random, refuse, reply, select, type Context, type Endpoints } from '../../core'
import { drawPicture } from '../../pictures'
import { districtOf, districts } from '../../settings/places'

const STREETS = ['滨江路', '云栖大道', '学府路', '长河街', '青山路', '鼓楼东街', '科园路', '望江路']

/** What is found for a search word: kinds of place, each named after its street. */
const PLACES: [RegExp, string[]][] = [
  [/地铁/, ['地铁站']],
  [/交通|公交/, ['公交站', '地铁站', '口公交站']],
  [/教育|学/, ['小学', '幼儿园', '实验中学']],
  [/医/, ['社区医院', '大药房', '口腔门诊']],
  [/商|购物/, ['购物中心', '生鲜超市', '菜市场']],
  [/餐/, ['小馆', '面馆', '咖啡']],
]

/** Places around a point, which is given latitude first. */
function placesAround({ query }: Context) {
  // Missing or unreadable parts become NaN, and a sum with NaN is NaN, so one test below covers
  // both numbers.
  const [lat = NaN, lng = NaN] = query.location?.split(',').map(Number) ?? []
  if (Number.isNaN(lat + lng)) refuse('坐标不能为空')
  const word = query.query ?? ''
  // The first matching pattern wins. A word that fits none serves as the kind itself: 公园 gives
  // names such as 滨江路公园.
  const kinds = PLACES.find(([words]) => words.test(word))?.[1] ?? [word]
  const dice = random(`around ${query.location} ${word}`)
  // Moves a coordinate by up to 0.011 degrees, about 1.2 km from north to south; a roll of 55
  // turns 30.2 into 30.2055. Every call takes the next number from the dice, so changing the order
  // of the draws below would change all the places.
  const shifted = (degrees: number) => Number((degrees + dice.int(-110, 110) / 10_000).toFixed(6))

  return STREETS.map((street) => {
    // Latitude comes first in the request, but `distance` is given longitude first.
    const location = { lng: shifted(lng), lat: shifted(lat) }
    return {
      name: street + dice.pick(kinds),
      address: `${street}${dice.int(1, 300)}号`,
      location,
      detail_info: { distance: Math.round(distance(`${lng},${lat}`, `${location.lng},${location.lat}`)) },
    }
  })
    .filter((place) => place.detail_info.distance <= (Number(query.radius) || 2000))
    .sort((a, b) => a.detail_info.distance - b.detail_info.distance)
}

const isMarket = (type?: string): type is Market => type === 'sales' || type === 'rents'

/** What lies in a rectangle: counted by district from afar, one by one from near. */
function inView(context: Context) {
  const { object_type: type, is_load_region } = context.query
  const how = { fields: byPlace }
  // Homes must be on offer, projects are taken as they are, and an unknown type gives an empty
  // list.
  const rows: { region?: string; community_id?: unknown }[] = isMarket(type)
    ? select(context, markets[type].all(context).filter(isOnOffer), how).map((row) => listingCard(type, row, context))
    : select(context, type === 'houses' ? houses.all(context) : [], how).map((row) => houseCard(row, context))

  // From afar, only the number for each district is sent, and districts with nothing in view are
  // dropped.
  if (is_load_region === '1') {
    const count = (id: number) => rows.filter(({ region }) => districtOf(region)?.id === id).length
    return districts.map(({ id, title, map }) => ({ id, title, map, count: count(id) })).filter((row) => row.count)
  }
  // Projects have no communities to group by, so they go out as a plain list.
  if (!isMarket(type)) return rows

  // Keeps the communities with at least one home among `rows`. Their number is asked of offeredIn
  // instead of being counted here, under a key such as `sales_on_count`.
  const settled = communities
    .all(context)
    .filter(({ id }) => rows.some((row) => Number(row.community_id) === id))
    .map((community) => {
      const { id, title, map } = community
      return { id, title, map, [`${type}_on_count`]: offeredIn(context, type, community) }
    })
  return reply({ data: rows, communities: settled })
}

function staticMap({ url, query }: Context) {
  // Only the centre goes into the seed, so another width or height keeps the same picture number.
  const number = random(`map ${query.center}`).int(1, 9999)
  return drawPicture(new URL(`/pictures/map/${number}.svg?w=${query.width}&h=${query.height}`, url))
}

export const maps: Endpoints = {
  'GET map/circle': placesAround,
  'GET map/list': inView,
  'GET /staticimage/v2': staticMap,
}
