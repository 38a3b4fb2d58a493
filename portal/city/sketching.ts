/** Helpers to generate the city's records. */
import type { Picture } from '@/api/records/parts'
import { distance, times, type Random } from '../core'
import type { PictureKind } from '../pictures'
import { optionsOf, type CategoryName } from '../settings/categories'
import { districtOf, stations, type Place } from '../settings/places'

/** A stored record: option keys without their titles, and ids without the related records. */
export type Stored<T, Joined extends keyof T = never> = Omit<T, `${string}_title` | Joined>

export const picture = (kind: PictureKind, number: number) => `/pictures/${kind}/${number}.svg`
/** Returns the path of a fixed picture. */
export const fixedPicture = (name: string) => `/static/images/${name}.png`
export const video = (number: number) => `/pictures/video/${number}.webm`
export const panorama = (number: number) => `/pictures/panorama/${number}.html`

export const gallery = (kind: PictureKind, first: number, count: number): Picture[] =>
  times(count, (number) => ({ thumb: picture(kind, first + number - 1) }))

export const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')

const keysOf = (category: CategoryName) => optionsOf(category).map((option) => option.key)

/** Picks a random key from an option set, or with `first` one of so many leading keys. */
export const anyKey = (dice: Random, category: CategoryName, first?: number) =>
  dice.pick(keysOf(category).slice(0, first))

export function someKeys(dice: Random, category: CategoryName, count: number) {
  const chosen = dice.some(keysOf(category), count)
  return keysOf(category).filter((key) => chosen.includes(key))
}

export function keyOf(category: CategoryName, title: string) {
  const option = optionsOf(category).find((item) => item.title === title)
  if (!option) throw new Error(`The category "${category}" has no option "${title}"`)
  return option.key
}

/** Returns the item with this number, counted from 1. After the last item, it starts again with the first. */
export const inTurn = <T>(items: readonly T[], number: number) => items[(number - 1) % items.length] as T

export const roundTo = (value: number, step: number) => Math.round(value / step) * step

const STREETS = ['春晓路', '望江路', '梧桐街', '文华路', '朝阳路', '青年路', '海棠街', '锦绣大道', '建设路', '环湖路']

/** Generates an address in a quarter, with the metro station if there is one within walking distance. */
export function spotIn(dice: Random, quarter: Place) {
  const map = quarter.map
    .split(',')
    .map((degrees) => (Number(degrees) + dice.int(-60, 60) / 10_000).toFixed(6))
    .join(',')
  const station = stations.find((stop) => distance(stop.map, map) < 1100)
  return {
    region: quarter.key,
    address: `${quarter.title}${dice.pick(STREETS)}${dice.int(6, 399)}号`,
    map,
    cate_line: station ? String(station.pid) : '',
    cate_metro: station?.key ?? '',
  }
}

const PRICE_LEVELS: Record<string, number> = { 1: 24000, 2: 22000, 3: 17500, 4: 18500, 5: 13000 }

/** Returns a price per square metre for homes in a quarter, in yuan. */
export const priceIn = (dice: Random, quarter: Place) =>
  ((PRICE_LEVELS[districtOf(quarter.key)?.key ?? ''] ?? 10000) * dice.int(85, 120)) / 100

export const DEVELOPERS = ['澜江置业', '青禾地产', '云杉建设', '远帆控股', '嘉木发展', '江城建投']

const BROWSERS = [
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) Mobile/15E148 MicroMessenger/8.0.49',
  'Mozilla/5.0 (Linux; Android 14) Chrome/124.0 Mobile Safari/537.36',
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) Mobile/15E148',
  'Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/124.0',
  'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1.15',
  'Mozilla/5.0 (iPad; CPU OS 17_4 like Mac OS X) Mobile/15E148',
  'Mozilla/5.0 (X11; Linux x86_64) Firefox/125.0',
  'Mozilla/5.0',
  '',
]

/** Returns a user agent for a generated record. */
export const userAgent = (number: number) => inTurn(BROWSERS, number)
