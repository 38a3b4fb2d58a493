import type { App } from '../../tests/support/app'

export interface Figure {
  label: string
  value: number
  unit?: string
  /** The most that is acceptable; without it the figure only informs. */
  limit?: number
}

export interface Measurement {
  name: string
  /** Gets a phone and a portal of its own. */
  run(app: App): Promise<Figure[]>
}

/** Makes the open app's processor four times slower. Gives the DevTools session that does it. */
export async function slowDown(app: App) {
  const session = await app.page.context().newCDPSession(app.page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}

export const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1]!
