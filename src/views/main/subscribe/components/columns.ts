import type { ColumnArticleRecord, ColumnRecord } from '@/api/records/subscription'
import type { Location } from '@/runtime'
import { locationOf } from '@/utils'
import { embeddedAddress } from '@/utils/media'

export const columnPage = ({ id, key }: ColumnRecord): Location => ({
  name: 'mainSubscribeList',
  query: { id, cate: key },
})

/** Where an article leads: to the web address within its link, else to the page that the link names, else to itself. */
export function articlePage({ id, title, redirect_link: link }: ColumnArticleRecord): Location {
  const linked = link && locationOf(embeddedAddress(link) ?? link.replace(/^\/?/, '/'), title)
  return linked || { name: 'mainSubscribeDetail', query: { id } }
}
