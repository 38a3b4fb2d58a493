import axe from 'axe-core'
import type { App } from '../app'

/** The rules for accessible names. Of all other rules, only critical ones are used. */
const NAMING = /-name$|^label$/

/** Resolves to the accessibility faults that axe-core finds on the visible page, as "rule: element". */
export async function barriers(app: App): Promise<string[]> {
  if (!(await app.page.evaluate(() => 'axe' in window))) await app.page.evaluate(axe.source)
  return app.page.evaluate(async (naming) => {
    const { axe: inPage } = window as unknown as {
      axe: typeof axe & { _audit: { rules: { id: string; impact: string; enabled?: boolean }[] } }
    }
    const runOnly = inPage._audit.rules
      .filter(({ id, impact, enabled }) => enabled !== false && (impact === 'critical' || naming.test(id)))
      .map(({ id }) => id)
    const { violations } = await inPage.run('.page[data-shown=true]', {
      runOnly,
      iframes: false,
      preload: false,
      selectors: false,
      resultTypes: ['violations'],
    })
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 200)}`))
  }, NAMING)
}
