import type { App } from '../../support/app'

/** From the first page of the runtime's scene down to that depth. */
export async function descend(app: App, depth: number) {
  for (let next = 2; next <= depth; next++) {
    await app.tap('deeper')
    await app.sees(`depth ${next}: load show`)
  }
}
