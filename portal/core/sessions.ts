import { accounts, users, type User } from '../city/users'
import { codes, refuse } from './answer'
import { state, type Db } from './table'

interface Session {
  userId: number
  /** The token that replaces this one, once it has expired. */
  renewal?: string
}

/** Every demo account starts with one token, so that a test need not go through the login page. */
export const firstToken = (name: string) => `demo-${name}`

export const sessions = state(
  () => new Map<string, Session>(Object.entries(accounts).map(([name, { id }]) => [firstToken(name), { userId: id }])),
)

export const tokenOf = (request: Request) => request.headers.get('authorization')?.replace(/^Bearer\s*/i, '') ?? ''

/** Logs a user in. */
export function issueToken(db: Db, { id }: Pick<User, 'id'>): string {
  const token = crypto.randomUUID()
  sessions(db).set(token, { userId: id })
  return token
}

/** Lets every token given out so far run out. */
export function expireTokens(db: Db) {
  for (const session of Array.from(sessions(db).values())) session.renewal ??= issueToken(db, { id: session.userId })
}

/** Whose token it is. An expired one is refused, with its successor. */
export function userOf(db: Db, token: string): User | undefined {
  const session = sessions(db).get(token)
  if (session?.renewal)
    refuse('token已过期', codes.tokenExpired, { message: 'token已过期', access_token: session.renewal })
  return session && users.find(db, session.userId)
}

export const refuseStranger = (token: string): never =>
  token ? refuse('登录已失效', codes.tokenInvalid) : refuse('请先登录', codes.loginNeeded)
