import type { HouseNewsRecord } from '@/api/records/house-news'
import { houseNews, NEWS_KINDS, pricesOf, type HouseNews } from '../../city/house-news'
import { houses } from '../../city/houses'
import { get, list, select, type Db, type Endpoints } from '../../core'

function view(item: HouseNews, db: Db): HouseNewsRecord {
  const { id, title, house_developer } = houses.get(db, item.house_id)
  return { ...item, category_title: NEWS_KINDS[item.category], house: { id, title, house_developer } }
}

/** A project's news and its price history. */
export const projectNews: Endpoints = {
  'GET houses/new/list': list(houseNews, { order: 'date_add.desc', view }),
  'GET houses/new/get': get(houseNews, { view }),
  'GET houses/new/count'(context) {
    const items = select(context, houseNews.all(context))
    const kinds = Object.entries(NEWS_KINDS)
      .map(([key, title]) => ({ key, title, value: items.filter(({ category }) => category === key).length }))
      .filter(({ value }) => value)
    return { tag: items.length ? [{ key: '', title: '全部', value: items.length }, ...kinds] : [] }
  },
  'GET houses/price/list': (context) => pricesOf(houses.get(context, context.query.house_id)),
}
