/** The project feed of the discover page. A few projects have an entry of every kind. */
import type { DynamicRecord } from '@/api/records/feed'
import { table, type Db } from '../core'
import { panoramasOf, videosOf } from './albums'
import { cases } from './cases'
import { houseNews, NEWS_KINDS } from './house-news'
import { floorPlans, houses, type House } from './houses'
import { groupbuys, redPackets } from './offers'
import { gallery, inTurn, picture } from './sketching'

/**
 * A stored entry refers to its project by `house_id` instead of holding the project itself.
 */
export type Dynamic = Omit<DynamicRecord, 'house' | 'is_bookmark'>

/**
 * Collects a project's entries by kind. A kind for which the project has nothing adds no entry, so
 * the number of rows differs between projects, but the photo entry is always there.
 */
function dynamicsOf(db: Db, house: House) {
  const { id, dj, dj_unit_title: unit_title } = house
  // Rows without a `house_id` are dropped too, since undefined equals no id.
  const own = <Row extends { house_id?: number }>(rows: Row[]) => rows.filter(({ house_id }) => house_id === id)
  // Takes the first row at most and wraps it as an entry; an empty list gives an empty array,
  // which disappears when spread.
  const told = <Row extends { id: Dynamic['object_id'] }>(
    object_type: string,
    rows: Row[],
    view: (row: Row) => Dynamic['object'],
  ) => rows.slice(0, 1).map((row) => ({ object_type, object_id: row.id, object: view(row) }))
  const news = own(houseNews.all(db))
  // The stored news has no `category_title`, so the label is looked up here.
  const newsView = (item: (typeof news)[number]) => ({ ...item, category_title: NEWS_KINDS[item.category] })
  // `dj` can be held as text, so `Number` makes sure that 800 is added rather than appended. These
  // prices are shown just for projects with `dj` above 1, as 0 and 1 stand for unpriced and priced
  // by room.
  const price = [
    { house_type_title: '三房', value: dj, unit_title },
    { house_type_title: '四房', value: Number(dj) + 800, unit_title },
  ]

  return [
    ...told('house_news', news, (item) => ({ ...newsView(item), tujis: gallery('room', id * 30, 5) })),
    ...told('groupbuys', own(groupbuys.all(db)), (offer) => ({ ...offer, scj: `${dj}元/㎡` })),
    ...told('house_prices', Number(dj) > 1 ? [house] : [], () => ({ bdsm: '在售楼栋价格更新', price })),
    ...told('videos', videosOf(house, house.num_video), (video) => video),
    ...told('red_packets', own(redPackets.all(db)), (packet) => packet),
    ...told('house_types', own(floorPlans.all(db)), ({ shi, ting, mj, thumb = '' }) => ({
      shi_title: `${shi}室`,
      ting_title: `${ting}厅`,
      mj,
      dj: Number(dj) > 1 ? dj : '',
      content: '户型方正，南北通透。',
      tujis: [{ thumb }, ...gallery('room', id * 40, inTurn([5, 2], id))],
    })),
    ...told('panos', panoramasOf(house), (panorama) => panorama),
    { object_type: 'photos', thumb: picture('house', id * 99) },
    ...told(
      'house_news',
      news.filter(({ category }) => category === 'yushouzheng'),
      newsView,
    ),
  ].map((row) => ({ ...row, house_id: id }))
}

export const dynamics = table<Dynamic>('HouseTrend', (db) => {
  const { complete, redPacket, pricedByRoom, unpriced } = cases.house
  // The sort key below is a round times ten plus the project's index, which stays under ten and so
  // settles ties. Each project starts two kinds further on: with ten rows, project 1 has its third
  // row (kind 2) at (2 + 50 - 2) % 10 = 0, which makes key 1, and its first row at key 81. Adding
  // `rows.length * 5` keeps the remainder from going negative. Ids are given after sorting, so
  // they follow the order of the feed.
  const byProject = [complete, 13, redPacket, pricedByRoom, unpriced].map((id) => dynamicsOf(db, houses.get(db, id)))
  // Alternate between the projects, and start with a different kind for each.
  const mixed = byProject
    .flatMap((rows, project) =>
      rows.map((row, kind) => ({ row, turn: ((kind + rows.length * 5 - project * 2) % rows.length) * 10 + project })),
    )
    .sort((a, b) => a.turn - b.turn)
    .map(({ row }) => row)
  // The last entry is of a kind that the app does not know.
  return [...mixed, { object_type: 'house_lives', house_id: 13 }].map((row, index) => ({ id: 5001 + index, ...row }))
})
