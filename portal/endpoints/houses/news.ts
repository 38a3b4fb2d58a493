/*
 * Serves the projects' news and computes statistics of pre-sale certificates from the same items.
 * `issuedIn` narrows them by the start of their date for the statistics, while the news endpoints
 * filter, page or look up the full set and shape items with `view`. Only the price list draws on
 * another source. Nothing is stored, so figures are added up anew for each request.
 */
import type { HouseNewsRecord } from '@/api/records/house-news'
import { allHouseNews } from '../../city/certificates'
import { NEWS_KINDS, pricesOf, type HouseNews } from '../../city/house-news'
import { houses } from '../../city/houses'
import { sumOf } from '../../city/prices'
import { codes, paged, refuse, select, type Db, type Endpoints } from '../../core'

function view(item: HouseNews, db: Db): HouseNewsRecord {
  // The project may be missing; `house` is then undefined and the item is still returned.
  // Otherwise just three of its fields are passed on.
  const project = houses.find(db, item.house_id)
  const house = project && { id: project.id, title: project.title, house_developer: project.house_developer }
  return { ...item, category_title: NEWS_KINDS[item.category], house }
}

const by = ['house_id', 'category', 'title', 'cert_checked_date'] as const
/**
 * Items hold only a `house_id`, so these look up the project to let lists be queried by its title
 * or developer.
 */
const fields = {
  house_title: ({ house_id }: HouseNews, db: Db) => houses.find(db, house_id)?.title,
  house_developer: ({ house_id }: HouseNews, db: Db) => houses.find(db, house_id)?.house_developer,
}

/** Returns the certificates of a year ("2024") or a month ("2024-05"). */
const issuedIn = (db: Db, period = '') => allHouseNews(db).filter((item) => item.cert_checked_date?.startsWith(period))

const total = (items: HouseNews[], field: keyof HouseNews) => sumOf(items, (item) => item[field])

/** Statistics of the pre-sale certificates. */
export const presales: Endpoints = {
  'GET houses/new/presale/stat-year'(context) {
    // Without a year the period is "", with which each string starts, so all dated items count.
    // Items without a date drop out in any case.
    const items = issuedIn(context, context.query.year)
    return { count: items.length, area: total(items, 'jz_mj'), zzts: total(items, 'zz_ts') }
  },
  'GET houses/new/presale/stat-month'(context) {
    const items = issuedIn(context, context.query.month)
    // `count` adds up `ys_ts` here, while the yearly figures count the certificates themselves.
    return {
      count: total(items, 'ys_ts'),
      area: total(items, 'jz_mj'),
      zzts: total(items, 'zz_ts'),
      fzzts: total(items, 'fzz_ts'),
    }
  },
  'GET houses/new/presale/rank-month': (context) =>
    select(context, issuedIn(context, context.query.month)).map((item) => view(item, context)),
  'GET houses/new/presale/chart-month'(context) {
    // Cuts "2024-05-17" to "2024-05", and the set keeps each month once. The `!` holds because
    // `issuedIn` has dropped items without a date.
    const months = new Set(issuedIn(context, context.query.year).map((item) => item.cert_checked_date!.slice(0, 7)))
    // Sorting as text gives the order of time, since year and month have fixed widths. A month
    // without certificates gets no entry.
    return [...months].sort().map((month) => {
      const sum = (field: keyof HouseNews) => String(total(issuedIn(context, month), field))
      return {
        month,
        sum_ys_ts: sum('ys_ts'),
        sum_zj_mj: sum('jz_mj'),
        sum_zz_ts: sum('zz_ts'),
        sum_zz_mj: sum('zz_mj'),
        sum_fzz_ts: sum('fzz_ts'),
        sum_fzz_mj: sum('fzz_mj'),
      }
    })
  },
}

/** A project's news and its price history. */
export const projectNews: Endpoints = {
  'GET houses/new/list': (context) =>
    paged(context, allHouseNews(context), { by, order: 'date_add.desc', fields, view }),
  'GET houses/new/get'(context) {
    // A missing id becomes NaN, which equals nothing, so the request ends in the refusal below.
    const item = allHouseNews(context).find(({ id }) => id === Number(context.query.id))
    return item ? view(item, context) : refuse('No query results for model [HouseNews]', codes.noRecord)
  },
  'GET houses/new/count'(context) {
    const items = select(context, allHouseNews(context), { by: ['house_id'] })
    const kinds = Object.entries(NEWS_KINDS)
      .map(([key, title]) => ({ key, title, value: items.filter(({ category }) => category === key).length }))
      .filter(({ value }) => value)
    // Five items, three of one kind and two of another, give the entries 5, 3 and 2. Kinds without
    // items are left out, and with no items at all the entry for the total goes, too.
    return { tag: items.length ? [{ key: '', title: '全部', value: items.length }, ...kinds] : [] }
  },
  'GET houses/price/list': (context) => pricesOf(houses.get(context, context.query.house_id)),
}
