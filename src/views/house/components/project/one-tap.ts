/** What a logged-in user hands in with a single tap, without a form. */
import { api, ApiError, getSetting, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { CategoryNodeRecord } from '@/api/records/site'

/** The options of one of the site's categories; none when they cannot be read. */
export async function categoryItems(key: string): Promise<CategoryNodeRecord[]> {
  type Categories = Partial<Record<string, { items?: CategoryNodeRecord[] }>>
  const answer = await getSetting<Categories>({ key, type: 'category' }).catch(() => undefined)
  return answer?.data?.[key]?.items ?? []
}

/** Subscribes to every kind of news of the project. Like a request, it rejects with its reason. */
export async function subscribe({ id, title }: HouseRecord, more?: Params) {
  const category = (await categoryItems('intention_type')).map(({ key }) => key).join(',')
  if (!category) throw new ApiError('refused', '暂无可订阅的内容')
  return api.postHousesIntentionQuickly({ category, house_id: id, title, ...more })
}

export const book = ({ id, title }: HouseRecord, more?: Params) =>
  api.postHousesAppointmentQuickly({
    title,
    object_id: id,
    object_type: 'houses',
    date_appointment: Math.floor(Date.now() / 1000),
    ...more,
  })
