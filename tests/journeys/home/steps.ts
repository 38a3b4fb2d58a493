import type { App } from '../../support/app'

export const BANNER = 'space_mi_1607658938'
export const SALE_FEED = 'space_mi_1607655472'
export const RENT_FEED = 'space_mi_1607655493'

/** Returns settings of the home page. The keys are its field names without the common prefix. */
export const homeSettings = (fields: Record<string, unknown>) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [`control_mobile.control_mobile_index_${name}`, value]),
  )

/** Settings for a home page with a single block, so that the request for the blocks contains only this `space_uid`. */
export const ONE_BLOCK = {
  space_uid: 'space_mi_picked',
  settings: homeSettings({ toutiao: 0, adviser_open: 0, broker_open: 0, house_open: 0, shop_open: 0, news_switch: 0 }),
}

export const region = (app: App, name: string) => app.screen.getByRole('region', { name, exact: true })

export const cardsOf = (app: App, name: string) => region(app, name).getByRole('article')

export const pushRequests = async (app: App, space: string) =>
  (await app.requests('push/resources')).filter(({ query }) => query.space_uid === space)
