import type { Id } from '@/api'
import type { TopicRecord } from '@/api/records/campaign'
import type { HouseRecord } from '@/api/records/house'
import { formatTime, tagTransition, zelMj } from '@/utils'
import { isSameId } from './topic'

/** Returns the first pair of projects that contains `objectId`, with the project of the bind itself on the left. */
export function pairOf({ binds }: TopicRecord, objectId?: Id): HouseRecord[] {
  const bind = binds?.find(({ object_id, relate_id }) => isSameId(object_id, objectId) || isSameId(relate_id, objectId))
  return bind?.object && bind.relate ? [bind.object, bind.relate] : []
}

/** Returns a project's position for the search for amenities: latitude first, and only shifted, not converted. */
export function searchPoint(map?: string): string | undefined {
  const [longitude, latitude] = (map ?? '').split(',').map(Number)
  if (!longitude || !latitude) return undefined
  return [latitude - 0.006, longitude - 0.0065].map((degrees) => Number(degrees.toFixed(8))).join(',')
}

export const PARAMETERS: Record<string, (house: HouseRecord) => unknown> = {
  开盘时间: ({ date_kp }) => formatTime(date_kp, 'y年m月d日') || '未更新',
  所在区域: ({ region_title }) => region_title,
  装修状况: ({ zxcd_title }) => tagTransition(zxcd_title),
  占地面积: ({ zdmj }) => zelMj(zdmj),
  建筑面积: ({ jzmj }) => zelMj(jzmj),
  绿化率: ({ lhl }) => lhl,
  楼盘特色: ({ tslp_title }) => tagTransition(tslp_title),
}
