/*
 * Checks how the store lays a user's own like over article records. Each test requests articles,
 * holds their responses back and sends them before or after `applyOptimistically`, whose returned
 * function takes the server's verdict. What counts is when a record was requested, not when its
 * response came.
 */
import { beforeEach, expect, test } from 'vitest'
import { api } from '@/api'
import type { NewsRecord } from '@/api/records/content'
import { useReactionsStore, useUsersStore } from '@/store'
import { settle, standInServer, success, type Exchange } from '../../support/unit'

let sent: Exchange[]
let reactions: ReturnType<typeof useReactionsStore>

const like = { kind: 'like', type: 'news', id: 7 } as const
/**
 * Lists the state's values in property order, so `[1, 6]` means liked by the user, with six likes
 * in all.
 */
const shown = (article: NewsRecord) => Object.values(reactions.stateOf(article, like))

/** Requests the article. Resolves to a function that sends the response and resolves to the article. */
async function ask() {
  // Not awaited yet, because the response comes only when the test calls the returned function.
  const answer = api.getNewsDetail({ id: 7 })
  await settle()
  const exchange = sent.at(-1)!
  return async (likes: number, auth_is_like: boolean) => {
    await exchange.answer(success({ id: 7, title: '', likes, auth_is_like }))
    return (await answer).data
  }
}

beforeEach(() => {
  sent = standInServer()
  reactions = useReactionsStore()
})

test('a like is applied to records requested before it, also to late ones, but not to those requested later', async () => {
  const before = await (await ask())(5, false)
  // Both are requested before the like but answered after it, one with the old count and one with
  // the new. Each must read 6, so the like is neither lost nor counted twice.
  const [without, withIt] = [await ask(), await ask()]
  const answerLike = reactions.applyOptimistically(like, 1)
  expect(shown(before)).toEqual([1, 6])
  const meanwhile = await (await ask())(6, true)
  answerLike(true)
  // The server may have created these responses before or after it has processed the like.
  const late = [await without(5, false), await withIt(6, true), meanwhile]
  for (const article of [before, { ...before }, ...late]) expect(shown(article)).toEqual([1, 6])
  expect(shown(reactions.withOwnReaction(before, like))).toEqual([1, 6])

  await settle()
  const after = await (await ask())(9, false)
  expect([shown(after), shown(before)]).toEqual([
    [0, 9],
    [1, 6],
  ])
})

test('a refused reaction is rolled back, and reactions are removed for the next user', async () => {
  const article = await (await ask())(5, false)
  reactions.applyOptimistically(like, 1)(true)
  reactions.applyOptimistically(like, 0)(false)
  expect(shown(article)).toEqual([1, 6])

  const answerLike = reactions.applyOptimistically(like, 1)
  // Another user id clears the reactions, so the acceptance that arrives afterwards must not bring
  // the like back.
  useUsersStore().updateUserinfo({ id: 2 } as never)
  answerLike(true)
  expect(shown(article)).toEqual([0, 5])
})
