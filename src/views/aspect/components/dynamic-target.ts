/** The pages that the cards of the feeds open. */
import type { DynamicRecord } from '@/api/records/feed'
import type { Location, RouteName } from '@/runtime'
import { webPage } from '@/utils'

/**
 * A category missing here has no page of its own, so `dynamicTarget` then returns undefined for
 * `house_news`.
 */
const PROJECT_NEWS: Partial<Record<string, RouteName>> = {
  loupandongtai: 'housesNewdetail',
  yushouzheng: 'housesCertificateDetail',
}

export const projectNewsPage = (category = '') => PROJECT_NEWS[category]

export const panoramaPage = ({ url, title }: { url?: string; title?: string }) => webPage(url, title || '全景vr')

/**
 * Builds the whole table for this record, then picks one entry, so an `object_type` without an
 * entry gives undefined. The price and video entries open by `house_id`; a video's own id goes
 * along as `photoid`.
 */
export function dynamicTarget({ object_type, object_id: id, object, house_id }: DynamicRecord): Location | undefined {
  const news = projectNewsPage(object?.category)
  const targets: Partial<Record<string, Location>> = {
    panos: panoramaPage(object ?? {}),
    groupbuys: { name: 'housesGroupbuyDetail', query: { id } },
    house_types: { name: 'housesDoorDetail', query: { id } },
    house_prices: { name: 'housesDetail', query: { id: house_id } },
    videos: { name: 'housesPhotoDetail', query: { id: house_id, object_type: 'houses', type: 'video', photoid: id } },
    red_packets: { name: 'housesRedpacketDetail', query: { id } },
    house_news: news && { name: news, query: { id } },
  }
  return targets[object_type]
}
