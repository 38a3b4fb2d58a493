import { accounts, users, type User } from '../city/users'
import { codes, refuse } from './answer'
import { state, type Db } from './table'

interface Session {
  userId: number
  /** The token that replaces this one, once it has expired. */
  renewal?: string
}

/** Returns the initial token of a demo account, so that tests do not have to log in. */
export const firstToken = (name: string) => `demo-${name}`

export const sessions = state(
  () => new Map<string, Session>(Object.entries(accounts).map(([name, { id }]) => [firstToken(name), { userId: id }])),
)

export const tokenOf = (request: Request) => request.headers.get('authorization')?.replace(/^Bearer\s*/i, '') ?? ''

/** Logs a user in and returns the token. */
export function issueToken(db: Db, { id }: Pick<User, 'id'>): string {
  const token = crypto.randomUUID()
  sessions(db).set(token, { userId: id })
  return token
}

/** Expires all tokens. */
export function expireTokens(db: Db) {
  for (const session of Array.from(sessions(db).values())) session.renewal ??= issueToken(db, { id: session.userId })
}

/** Returns the user of a token. Refuses an expired one, and sends the token that replaces it. */
export function userOf(db: Db, token: string): User | undefined {
  const session = sessions(db).get(token)
  if (session?.renewal)
    refuse('token已过期', codes.tokenExpired, { message: 'token已过期', access_token: session.renewal })
  return session && users.find(db, session.userId)
}

export const refuseStranger = (token: string): never =>
  token ? refuse('登录已失效', codes.tokenInvalid) : refuse('请先登录', codes.loginNeeded)
