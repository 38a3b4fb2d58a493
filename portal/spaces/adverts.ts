/*
 * Defines advert strips as spaces whose content is fixed and does not depend on the request.
 * `strip` numbers the adverts of a space upwards from a given id and uses the same number to
 * choose the banner picture.
 */
import type { Space } from '../core'

type Advert = [title: string, note: string, url: string]

const strip = (uid: string, title: string, firstId: number, ...items: Advert[]): Space => ({
  uid,
  title,
  // A strip that starts at 11 with two adverts uses 11 and 12, and the next one starts at 13. A
  // third advert in the first strip would therefore share id and picture with its neighbour.
  // `URLSearchParams` encodes the Chinese texts and spaces for the address.
  items: () =>
    items.map(([title, note, url], index) => ({
      id: firstId + index,
      title,
      url,
      thumb: `/pictures/banner/${firstId + index}.svg?${new URLSearchParams({ title, note, w: '690', h: '120' })}`,
    })),
})

/** The advert strips above the lists and on a project's page. */
export const adverts = [
  strip(
    'space_ma_1637217143',
    '新房列表广告',
    11,
    ['周末看房团', '专车接送 免费报名', '/house/group'],
    ['限时特价房', '一房一价 先到先得', '/house/special'],
  ),
  strip(
    'space_ma_1637217175',
    '二手房列表广告',
    13,
    ['你的房子值多少', '一分钟免费估价', '/house/price'],
    ['公积金新政', '额度提高 一图读懂', 'https://example.com/fund'],
  ),
  strip('space_ma_1637217200', '租房列表广告', 15, ['房东直租', '免费发布 快速出租', '/pages/issue']),
  strip('space_ma_1637221480', '楼盘详情广告一', 31, ['限时特价房', '一房一价 先到先得', '/house/special']),
  strip('space_ma_1637221528', '楼盘详情广告二', 32, ['周末看房团', '专车接送 免费报名', '/house/group']),
  strip('space_ma_1637221554', '楼盘详情广告三', 33, ['购房红包', '领券立减 签约可用', '/house/redpacket']),
  strip('space_ma_1637217224', '小区列表广告', 16, ['地图找房', '看看家附近的好房', '/sale/map/map']),
]
