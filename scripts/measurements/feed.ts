/*
 * Fills the feed with 200 posts on a single page, made from the portal's own posts with pictures,
 * and measures the frames of one scroll through it.
 */
import { inTurn, gallery } from '../../portal/city/sketching'
import { times } from '../../portal/core'
import type { MomentRecord } from '../../src/api/records/content'
import type { App } from '../../tests/support/app'
import { framesOf, scrollBy } from './frames'
import type { Figure } from './measurement'

const POSTS = 200

export async function scrollFeed(app: App): Promise<Figure[]> {
  const answer = await app.ask<MomentRecord[]>('moment/list?p=50')
  const pictured = answer.data.filter(({ tujis }) => tujis?.length)
  // The new `id` comes after the spread to replace the record's own, so posts made from the same
  // record stay distinct. Posts 1 and 31 both pass 703 to `gallery`.
  const data = times(POSTS, (id) => ({ ...inTurn(pictured, id), id, tujis: gallery('room', 700 + (id % 30) * 3, 3) }))
  await app.fault({ path: 'moment/list', body: { ...answer, data, meta: { current_page: 1, last_page: 1 } } })
  await app.open('/aspect/list', { settings: { 'aspect.quan_sort': '0' } })
  await app.screen.getByRole('article').first().waitFor()
  await app.settled()
  await app.still()
  const length = await app.screen.getByRole('tabpanel').evaluate((feed) => feed.scrollHeight - feed.clientHeight)
  return framesOf(app, scrollBy(length))
}
