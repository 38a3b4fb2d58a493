import type { TourRow } from '../../tour'
import type { App, OpenOptions } from '../app'

/** Opens a row's page and waits until it has loaded. `lastStep` runs before the tap or navigation that opens it. */
export async function visit(app: App, row: TourRow, options?: OpenOptions, lastStep?: () => Promise<unknown>) {
  const steps = [
    () => app.open(row.address.replace('{origin}', app.url), { ...row, ...options }),
    ...(row.taps ?? []).map((name) => () => app.tap(name)),
  ]
  for (const step of steps) {
    if (step === steps.at(-1)) await lastStep?.()
    await step()
    await app.settled()
  }
}
