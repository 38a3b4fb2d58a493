/** The columns that users subscribe to, and their articles. */
import type { ColumnArticleRecord, ColumnRecord } from '@/api/records/subscription'
import { random, table } from '../core'
import { cases } from './cases'
import { news } from './news'
import { picture } from './sketching'

/**
 * These ids follow from positions in `COLUMNS`: 1 is the first entry and 6 is the one whose
 * `takes` is empty, so reordering that list means changing these numbers too.
 */
export const columnCases = {
  /** Plain articles, and one with each kind of link. The account "member" subscribes to it. */
  everyLink: 1,
  withoutArticles: 6,
}

/** The columns. `takes` has the categories of the news that a column republishes. */
const COLUMNS = [
  {
    key: 'weekly',
    title: '楼市周报',
    description: '每周一篇，读懂澜江楼市的成交与价格',
    takes: ['bendiloushi', 'tudi'],
  },
  { key: 'policy', title: '政策解读', description: '公积金、税费、学区，新政第一时间讲清楚', takes: ['zhengce'] },
  { key: 'openings', title: '开盘预告', description: '拿证、加推、开放样板间，一个都不错过', takes: ['loupandongtai'] },
  { key: 'advice', title: '买房参谋', description: '预算、户型、板块，帮你把账算明白', takes: ['daogou'] },
  { key: 'land', title: '土拍观察', description: '今天的地价，明天的房价', takes: ['tudi'] },
  { key: 'decoration', title: '家装灵感', description: '新栏目筹备中，敬请期待', takes: [] },
  { key: 'yushoushangxin', title: '预售上新', description: '哪个楼盘刚拿证，第一时间告诉你', takes: ['loupandongtai'] },
]

/**
 * The id is the position in `COLUMNS` plus one, and the picture number also follows the position,
 * while the name given to `random` holds the key instead.
 */
export const columns = table<ColumnRecord>('SubscribeCategory', () =>
  COLUMNS.map(({ key, title, description }, index) => ({
    id: index + 1,
    key,
    title,
    description,
    thumb: picture(key === 'decoration' ? 'room' : key === 'land' ? 'land' : 'house', 400 + index),
    marked_users_count: random(`column ${key}`).int(80, 2600),
  })),
)

/** The articles with links, by id. */
const LINKED: Record<number, Partial<ColumnArticleRecord>> = {
  2: {
    title: '本月楼盘优选：编辑实地走访的好房',
    description: '地段、户型、价格，逐个比过。',
    redirect_link: 'main/subscribe/build?id=1',
  },
  3: {
    title: '年度楼市白皮书发布',
    description: '四十页图表，回顾这一年。',
    redirect_link: '全文见 (https://example.com/report?year=last&amp;from=app) 欢迎转发',
  },
  4: {
    title: '本周热盘：春风里',
    description: '来访量连续两周居首。',
    redirect_link: `/house/detail?id=${cases.house.complete}`,
  },
}

/**
 * Articles are numbered after the lists of the columns have been joined, in the order of
 * `COLUMNS`. News of a category that two columns take, such as `tudi`, becomes two articles with
 * different ids. `LINKED` is spread last, so ids 2 to 4 keep their generated content and date but
 * get another title, description and link; for other ids it is undefined and adds nothing. Those
 * ids belong to the first column as long as it takes at least four news items.
 */
export const columnArticles = table<ColumnArticleRecord & { subscribe_category_key: string }>(
  'SubscribeArticle',
  (db) =>
    COLUMNS.flatMap(({ key, takes }) =>
      news
        .all(db)
        .filter(({ category }) => takes.some((taken) => taken === category))
        .map(({ title, abstract, content, created_at }) => ({
          subscribe_category_key: key,
          title,
          description: abstract,
          content,
          created_at,
        })),
    ).map((article, index) => ({ id: index + 1, ...article, ...LINKED[index + 1] })),
)
