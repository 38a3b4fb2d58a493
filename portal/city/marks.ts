import { daysAgo, table, times, type Context, type Table } from '../core'
import { cases } from './cases'
import { columnCases } from './columns'
import { accounts } from './users'

/** A user's bookmark or like of a record. Following a user is stored as a bookmark. */
export interface Mark {
  id: number
  user_id: number
  object_type: string
  object_id: number
  created_at: string
}

const MEMBERS_FAVOURITES = {
  houses: [cases.house.redPacket],
  sales: [cases.sale.recommended],
  rents: [cases.rent.redTitle],
  communities: [cases.community.falling],
  news: [cases.news.severalPictures, ...times(21, (number) => 8 + number)],
  users: [accounts.adviser.id, 32, accounts.company.id],
  subscribe_categories: [columnCases.everyLink, 2, 4],
}

/** Colleagues' listings that the account "agent" has bookmarked to pass them on. */
const BROKERS_FAVOURITES = { sales: [31, 32, 33], rents: [31, 32] }

const marksOf = (user_id: number, favourites: Record<string, number[]>) =>
  Object.entries(favourites).flatMap(([object_type, ids]) =>
    ids.map((object_id) => ({ user_id, object_type, object_id })),
  )

export const bookmarks = table<Mark>('Bookmark', () =>
  [...marksOf(accounts.member.id, MEMBERS_FAVOURITES), ...marksOf(accounts.agent.id, BROKERS_FAVOURITES)].map(
    (mark, index) => ({ ...mark, id: index + 1, created_at: daysAgo(index + 1) }),
  ),
)

export const likes = table<Mark>('Like')

/** Returns the user's bookmark or like of a record. */
export const markOn = (context: Context, marks: Table<Mark>, type: string, id: number | undefined) =>
  marks
    .all(context)
    .find((mark) => mark.user_id === context.user?.id && mark.object_type === type && mark.object_id === id)

export const isBookmarked = (context: Context, type: string, id: number | undefined) =>
  Boolean(markOn(context, bookmarks, type, id))

/** Returns a record's likes: its initial number plus those by users, and whether the user has liked it. */
export const likesOf = (context: Context, type: string, row: { id: number; likes?: number }) => ({
  likes:
    (row.likes ?? 0) +
    likes.all(context).filter((like) => like.object_type === type && like.object_id === row.id).length,
  auth_is_like: Boolean(markOn(context, likes, type, row.id)),
})
