import axe from 'axe-core'
import type { App } from '../app'

/** The rules that ask a control for its name; the others count only when they find something critical. */
const NAMING = /-name$|^label$/

/** What axe-core finds on the shown page, as "rule: element". */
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
