import type { App } from '../../tests/support/app'

export interface Figure {
  label: string
  value: number
  unit?: string
  /** The most that is acceptable; without it the figure only informs. */
  limit?: number
  /** Lines below it, such as the slowest pages. */
  details?: string[]
}

export interface Measurement {
  name: string
  /** Gets a phone and a portal of its own, and what the command line says after its name. */
  run(app: App, choice: string): Promise<Figure[]>
}

/** Makes the open app's processor four times slower. Gives the DevTools session that does it. */
export async function slowDown(app: App) {
  const session = await app.ownPage.context().newCDPSession(app.ownPage)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}

/** The value that so many in a hundred do not exceed. */
export const percentile = (values: number[], share: number) =>
  values.sort((a, b) => a - b)[Math.ceil((values.length * share) / 100) - 1] ?? NaN

export const median = (values: number[]) => percentile(values, 50)
