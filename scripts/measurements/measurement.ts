import type { App } from '../../tests/support/app'

export interface Figure {
  label: string
  value: number
  unit?: string
  /** The highest acceptable value, if there is one. */
  limit?: number
  /** Lines to print below the value, for example the slowest pages. */
  details?: string[]
}

export interface Measurement {
  name: string
  /** Called with its own phone and portal. `choice` is the argument after the name on the command line. */
  run(app: App, choice: string): Promise<Figure[]>
}

/** Slows the open app's processor down to a quarter. Resolves to the DevTools session, which must stay open. */
export async function slowDown(app: App) {
  const session = await app.ownPage.context().newCDPSession(app.ownPage)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}

/** Returns the percentile `share` (0 to 100) of the values. */
export const percentile = (values: number[], share: number) =>
  values.sort((a, b) => a - b)[Math.ceil((values.length * share) / 100) - 1] ?? NaN

export const median = (values: number[]) => percentile(values, 50)
