/** The texts and colours of a single room, in the price tables and in an online room selection. */
import type { Numeric } from '@/api'
import type { RoomRecord } from '@/api/records/room'
import type { IconName } from '@/icons'
import { isOn, type Fact } from '@/utils'
import { tag } from '@/utils/card-face'
import { figure, joinRooms, ROOM_KINDS } from '@/utils/listing'
import { SQM, squareMetres, unitPrice } from '@/utils/presenters'

export interface RoomLook {
  title?: string
  icon?: IconName
  color?: string
  /** The background of the tile, and the colour of its texts. */
  ground?: string
  text?: string
  /** The background of the tag on the room's page, if it is not `color`. */
  tag?: string
}

export const STATUS_LOOKS: readonly RoomLook[] = [
  { title: '未售', icon: 'iconweishou', color: '#00CB81', ground: '#DBF8ED', text: '#006641' },
  { title: '已售', icon: 'iconyishou', color: '#CCCCCC', ground: 'var(--line)', text: '#666666' },
  { title: '锁房', icon: 'iconsuofang', color: '#F04531', tag: '#DD2222', ground: '#FDE5E2', text: '#782319' },
  { title: '详情咨询', icon: 'iconxiangqingzixun', color: '#FF9900', ground: '#FFF1DB', text: '#804D00' },
]

export const statusLook = ({ status }: RoomRecord): RoomLook => STATUS_LOOKS[Number(status ?? 0)] ?? {}

/** "1203" */
export const roomNumber = ({ num_floor, num_room }: RoomRecord) => [num_floor, num_room].join('')

export const unitName = (unit?: Numeric) => (Number(unit) > 0 ? `${unit}单元` : '')

/** "3#-2单元-1203房" */
export const roomTitle = (room: RoomRecord) =>
  [room.build?.title, unitName(room.num_unit), `${roomNumber(room)}房`].filter(Boolean).join('-')

/** "3室2厅2卫1厨1阳台" */
export const roomLayout = (room: RoomRecord) => joinRooms(room, ...ROOM_KINDS)

export const roomTags = ({ beian_status }: RoomRecord) => tag(isOn(beian_status) && '已备案', 'var(--brand)')

export const roomPriceTile = (title: string, price?: Numeric) => figure(title, unitPrice(price, '待定'))

export const roomAreaTile = ({ jzmj }: RoomRecord) => figure('建筑面积', squareMetres(jzmj, '未更新'))

/** The facts that both pages of a room show, each in its own order. */
export const roomFacts = {
  facing: { label: '房屋朝向', value: 'cx_title' },
  floor: { label: '所在楼层', value: 'num_floor', unit: '层' },
  netArea: { label: '套内面积', value: 'tnmj', unit: SQM },
  storeys: { label: '楼栋总层', value: ({ build }) => build?.num_floor, unit: '层' },
  height: { label: '楼层高度', value: 'layerheight', unit: 'm' },
} satisfies Record<string, Fact<RoomRecord>>
