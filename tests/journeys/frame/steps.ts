import type { App } from '../../support/app'

/** Opens the bench page `runtime` from itself until the stack has `depth` pages. */
export async function descend(app: App, depth: number) {
  for (let next = 2; next <= depth; next++) {
    await app.tap('deeper')
    await app.sees(`depth ${next}: load show`)
  }
}
