import type { TourRow } from '../../tour'
import type { App, OpenOptions } from '../app'

/** All requests except for the login, without which the page would not open. To be used in a fault. */
export const ALL_BUT_LOGIN = { path: '*', except: ['user/profile', 'menu/gen'] }

/** Opens a row's page. `lastStep` runs before the tap or navigation that opens it. */
export async function reach(app: App, row: TourRow, options?: OpenOptions, lastStep?: () => Promise<unknown>) {
  const steps = [
    () => app.open(row.address.replace('{origin}', app.url), { ...row, ...options }),
    ...(row.taps ?? []).map((name) => () => app.tap(name)),
  ]
  for (const step of steps) {
    if (step !== steps[0]) await app.settled()
    if (step === steps.at(-1)) await lastStep?.()
    await step()
  }
}

/** Like `reach`, but also waits until the page has loaded. */
export async function visit(...args: Parameters<typeof reach>) {
  await reach(...args)
  await args[0].settled()
}
