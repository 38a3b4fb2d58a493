/*
 * Measures how soon a sent message appears below a long history, and how smoothly the list of
 * friends scrolls. Both open their page and let it settle before the processor is slowed down, so
 * that loading does not count. The messages are sent one after the other in the same open chat,
 * while the scrolling is left to `scrollToEnd`.
 */
import { times } from '../../portal/core'
import { chatCases } from '../../portal/office/chats'
import type { App } from '../../tests/support/app'
import { median, slowDown, type Figure } from './measurement'
import { scrollToEnd } from './scrolling'

const MESSAGES = 500
const RUNS = 7

/**
 * Measures the time from the tap on the button to the frame that shows the message, before the server has responded.
 */
async function timeSending(app: App, text: string) {
  await app.screen.getByPlaceholder('请输入...').fill(text)
  return app.screen.getByRole('button', { name: '发送', exact: true }).evaluate(async (button: HTMLElement, sent) => {
    const start = performance.now()
    button.click()
    do {
      if ((await new Promise(requestAnimationFrame)) > start + 15_000) throw new Error('The message never came')
    } while (!document.querySelector('[role=log] > :last-child')?.textContent.includes(sent))
    // Wait for a new task, because it runs after this frame has been painted.
    await new Promise((resolve) => setTimeout(resolve))
    return performance.now() - start
  }, text)
}

export async function sendInLongChat(app: App): Promise<Figure[]> {
  // Message 500 is stamped now, and message 1 is 499 × 150 s older, almost 21 hours.
  const history = times(MESSAGES, (number) => ({
    type: 'text',
    text: `第${number}条：这套房子的采光和楼层都不错[强]`,
    flow: number % 2 ? 'in' : 'out',
    from: number % 2 ? chatCases.withoutSession : 'me',
    idClient: `long-${number}`,
    time: Date.now() - (MESSAGES - number) * 150_000,
  }))
  await app.fault({ path: '/chat/history', body: { msgs: history } })
  await app.fault({ path: '/chat/send', hold: true })
  await app.open(`/im/detail?account=${chatCases.withoutSession}`, { as: 'member' })
  await app.sees(`第${MESSAGES}条`)
  await app.settled()
  await slowDown(app)

  const runs = []
  // Each text has its own number, because the wait in `timeSending` would end at once if the last
  // message already contained it.
  while (runs.length < RUNS) runs.push(await timeSending(app, `新消息${runs.length}`))
  return [{ label: `it stands, below ${MESSAGES} others`, value: median(runs), unit: 'ms', limit: 100 }]
}

export async function scrollFriends(app: App): Promise<Figure[]> {
  await app.open('/im/list', { as: 'agency' })
  await app.sees('好友列表')
  await app.settled()
  // The last friend's name is read at the end of the list; the measured scroll then starts from
  // the top.
  await app.scroll()
  await app.settled()
  const last = await app.screen.getByRole('link').last().getAttribute('aria-label')
  await app.scroll(0)
  return scrollToEnd(app, last!)
}
