import type { App } from '../../support/app'
import { expect } from '../../support/journey'

export const SALE_HOMES = 'ni:sale_park,sale_plant,sale_store,sale_tudi,sale_sp,sale_xzl'
export const RENT_HOMES = 'ni:rent_park,rent_plant,rent_store,rent_tudi,rent_shangpu,rent_xiezilou'

/** Returns the elements and actions of the visible list, which loads from `path`. */
export function listPage(app: App, path: string) {
  const button = (name: string, within = app.screen) => within.getByRole('button', { name, exact: true })
  let seen = 0

  return {
    button,
    cards: () => app.screen.getByRole('article'),
    input: () => app.screen.getByRole('textbox'),
    tab: (name: string) => button(name, app.screen.getByRole('group', { name: '筛选' })),

    /** Opens a filter and taps the given buttons in its panel. "朝向/南" is the button "南" of the group "朝向". */
    async choose(tab: string, ...steps: string[]) {
      await app.screen.getByRole('dialog').waitFor({ state: 'detached' })
      await this.tab(tab).click()
      const panel = app.screen.getByRole('dialog')
      for (const step of steps) {
        const [name, group] = step.split('/').reverse()
        await button(name!, group ? panel.getByRole('group', { name: group, exact: true }) : panel).click()
      }
    },

    async search(word: string) {
      await this.input().click()
      await this.input().fill(word)
      await button(word ? '搜索' : '取消').click()
    },

    /** Expects exactly one request since the last call, with this query, and waits until its response is shown. */
    async asked(query: Record<string, string>) {
      const fresh = async () => (await app.requests(path)).slice(seen).map((request) => request.query)
      await expect.poll(fresh).toEqual([{ page: '1', ...query }])
      await app.screen.getByRole('status', { name: '加载中' }).waitFor({ state: 'detached' })
      seen++
    },
  }
}
