/** The data that the cards and the page of a special-price room show. */
import type { SpecialRoomRecord } from '@/api/records/offer'
import type { FyData } from '@/store'
import { type Fact, formatTime, hasPassed, zelDj } from '@/utils'
import { houseChatCard } from '@/utils/house-contact'
import { joinRooms } from '@/utils/listing'
import { roomName } from '@/utils/offer'
import { inWords, specialPrice, SQM } from '@/utils/presenters'

export const isSold = ({ status }: SpecialRoomRecord) => !!status && Number(status) !== 0

export const specialCard = (room: SpecialRoomRecord, words: Pick<FyData, 'title' | 'desc'>) =>
  houseChatCard('special', room.id, {
    object_id: room.house_id,
    thumb: room.thumb,
    price: inWords(specialPrice(room)),
    ...words,
  })

interface Visit {
  /** The flash sale has not begun. */
  waiting: boolean
  /** The user has reserved the room. */
  enroll: boolean
  /** The user has just bought the room in the flash sale. */
  saler: boolean
}

/** Returns the text of the button for a room with a flash sale. */
export function saleState(room: SpecialRoomRecord, { waiting, enroll, saler }: Visit) {
  if (saler || isSold(room)) return '已售'
  if (hasPassed(room.date_end)) return '已过期'
  if (waiting) return enroll ? '您已预约' : '立即预约'
  return '立即秒杀'
}

export const priceFacts: Fact<SpecialRoomRecord>[] = [
  { label: '市场价格', value: ({ yj }) => inWords(specialPrice({ zj: yj }, '-')) },
  { label: '销售单价', value: ({ dj }) => zelDj(dj) },
  { label: '房源户型', value: (room) => joinRooms(room, 'shi', 'ting', 'wei') },
  { label: '建筑面积', value: ({ mj }) => Number(mj) && `约${mj}${SQM}` },
  { label: '发布日期', value: ({ created_at }) => formatTime(created_at, 'y-m-d'), wide: true },
  {
    label: '所属楼盘',
    value: 'house_title',
    link: ({ house_id }) => ({ name: 'housesDetail', query: { id: house_id } }),
    wide: true,
  },
]

export const layoutFacts: Fact<SpecialRoomRecord>[] = [
  { label: '房源房号', value: roomName },
  { label: '户型朝向', value: 'cx_title' },
  { label: '装修程度', value: 'zxcd_title' },
  { label: '所在楼层', value: ({ szlc, zlc }) => szlc && `${szlc}层${Number(zlc) ? `/共${zlc}层` : ''}` },
]
