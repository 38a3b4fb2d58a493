/** Requests that a logged-in user sends with a single tap, without a form. */
import { api, ApiError, type Params } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import { categoryItems } from '@/mixin/category'

/** Subscribes to all kinds of news about the project. Rejects with an `ApiError`, also if there are none. */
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
