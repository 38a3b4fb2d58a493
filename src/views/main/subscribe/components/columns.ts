import type { ColumnArticleRecord, ColumnRecord } from '@/api/records/subscription'
import type { Location } from '@/runtime'
import { locationOf } from '@/utils'
import { embeddedAddress } from '@/utils/media'

export const columnPage = ({ id, key }: ColumnRecord): Location => ({
  name: 'mainSubscribeList',
  query: { id, cate: key },
})

/** Returns the page that an article opens: the web address in its link, the app's page in its link, or the article. */
export function articlePage({ id, title, redirect_link: link }: ColumnArticleRecord): Location {
  const linked = link && locationOf(embeddedAddress(link) ?? link.replace(/^\/?/, '/'), title)
  return linked || { name: 'mainSubscribeDetail', query: { id } }
}
