import type { Locator } from 'playwright-core'
import type { App, OpenOptions } from '../../support/app'
import { expect } from '../../support/journey'

export const input = (app: App) => app.screen.getByPlaceholder('请输入...')
export const log = (app: App) => app.screen.getByRole('log')

/** The messages that contain a text. */
export const message = (app: App, text: string | RegExp) => log(app).getByRole('article').filter({ hasText: text })

export const friend = (app: App, name: string) => app.screen.getByRole('link', { name })

export const expectBadge = (app: App, count: number) =>
  expect.poll(() => app.screen.getByRole('navigation').getByLabel('消息').textContent()).toBe(`消息${count || ''}`)

export async function openChat(app: App, account: string, options: OpenOptions = { as: 'member' }) {
  await app.open(`/im/detail?account=${account}`, options)
  await app.screen.getByRole('region', { name: '对方名片' }).waitFor()
}

export async function write(app: App, text: string) {
  await input(app).fill(text)
  await app.tap('发送')
}

/** Touches an element until `meanwhile` has finished. */
export async function holding(app: App, target: Locator, meanwhile: () => Promise<unknown>) {
  await app.still()
  const { x, y, width, height } = (await target.boundingBox())!
  await app.devTools.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: x + width / 2, y: y + height / 2 }],
  })
  await meanwhile()
  await app.devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

export async function recall(app: App, text: string) {
  await message(app, text).getByLabel('发送中').waitFor({ state: 'detached' })
  await holding(app, log(app).getByText(text), () => app.sees(/^撤回$/))
  await app.tap('撤回')
  await app.answer('确定')
}

/** Disconnects the chat. Resolves to a function that allows it to reconnect. */
export async function cutLines(app: App) {
  await app.page.route('**/chat/**', (route) => route.abort())
  await app.control('hang-up', {})
  await app.sees('连接已断开')
  return () => app.page.unroute('**/chat/**')
}

/**
 * Returns a function that calls the chat service as a demo user, without opening the app:
 * `agent('add-friend', { account: 'user_1' })`.
 */
export const chatOf = (app: App, userId: number) => async (operation: string, fields: object) => {
  const body = operation === 'send' ? new FormData() : JSON.stringify(fields)
  if (body instanceof FormData) for (const [name, value] of Object.entries(fields)) body.set(name, value)
  const headers = { authorization: `Bearer im-token-${userId}` }
  const { status } = await fetch(`${app.url}/chat/${operation}`, { method: 'POST', headers, body })
  expect(status, operation).toBe(200)
}

/** Returns the fields to send a text message with `chatOf`. */
export const textTo = (account: string, text: string) => ({
  account,
  message: JSON.stringify({ type: 'text', text, idClient: text }),
})
