/*
 * Builds the announcement of a coin prize, with the winner's nickname masked after its first
 * character.
 */
import type { CoinPrizeRecord } from '@/api/records/coins'
import { formatTime } from '@/utils'

/** Returns a text such as "林*3分钟前抽中了一等奖". */
export function winnerText({ user, created_at, prize_title }: CoinPrizeRecord): string {
  // Destructuring a string splits it by code points, so an emoji made of a surrogate pair stays
  // whole.
  const [first = '', ...rest] = user?.nickname ?? ''
  // Two characters give one asterisk; a single character or three and more give two.
  const name = user ? first + (rest.length === 1 ? '*' : '**') : ''
  return `${name}${formatTime(created_at)}抽中了${prize_title ?? ''}`
}
