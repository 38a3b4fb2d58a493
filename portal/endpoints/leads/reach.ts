/*
 * Reports how often the user's shared pages and recommendation sheets were viewed. For shares,
 * `asked` checks the period and gathers the user's shares with their visits; byDay then groups
 * these by date and byPage by address. Sheets have only a total of clicks, so sheetViews invents
 * the dates with seeded dice. Days are handled as text of the form year-month-day, which sorts in
 * order of time.
 */
import {
  dateTime,
  dayOf,
  daysAgo,
  HOUR,
  mine,
  random,
  required,
  timeOf,
  times,
  validate,
  type Context,
  type Endpoints,
} from '../../core'
import { sheets } from '../../office/contributions'
import { shares, shareVisits, VISIT, type Visits } from '../../office/shares'

/**
 * Divides differences between times in milliseconds, so HOUR must be in milliseconds too.
 */
const DAY = 24 * HOUR
/**
 * The keys are the first part of a page's path; a path with another first part gets the title 其他.
 */
const PAGE_KINDS: Partial<Record<string, string>> = {
  sale: '二手房',
  rent: '出租房',
  house: '新房',
  news: '资讯',
  shop: '店铺',
}

const sum = (visits: Visits[]) => visits.reduce((total, { count }) => total + count, 0)

/** Returns the user's shares, and their visits in the query's period of days or months. */
function asked(context: Context) {
  const { begin_time = '', end_time = '', unit } = context.query
  validate(context.query, { begin_time: required('开始时间'), end_time: required('结束时间') })
  const [first = '', last = ''] = [begin_time, end_time].map((time) => dayOf(dateTime(timeOf(time))))
  // Text comparison makes `-31` a fitting end for months of any length: with `2024-02-10` as the
  // last day, the limit is `2024-02-31`, and `2024-02-29` is still inside.
  const isInSpan = (day: string) => day >= first && day <= (unit === 'month' ? `${last.slice(0, 7)}-31` : last)
  const own = shares.all(context).filter((share) => mine(share, context))
  const visits = shareVisits
    .all(context)
    .filter((row) => isInSpan(row.day) && own.some(({ id }) => id === row.share_id))
  return { own, visits, first, last, isInSpan }
}

/** Returns the visits by day, newest first, with the row of totals somewhere in the middle. */
function byDay(context: Context) {
  const { visits, first, last } = asked(context)
  const row = (stats_date: string, counted: Visits[]) => {
    const count = (type: number) => sum(counted.filter((each) => each.type === type))
    return {
      stats_date,
      view_count: count(VISIT.view),
      consult_count: count(VISIT.consultation),
      enroll_count: count(VISIT.enrolment),
      subscribe_count: count(VISIT.subscription),
    }
  }
  // Both ends count: 1 to 7 March is 6 days apart, which gives 7 rows. Rounding absorbs the hour
  // that a clock change adds or removes, and a year's worth of rows is the most.
  const length = Math.min(366, Math.round((timeOf(last) - timeOf(first)) / DAY) + 1)
  // Counts back from the middle of the last day, so that a clock change of an hour cannot push a
  // step into a neighbouring date.
  const days = times(length, (number) => dayOf(dateTime(timeOf(last) + DAY / 2 - (number - 1) * DAY)))
  // toSpliced drops the fraction of the index: for 7 days, 3.5 becomes 3 and the totals follow the
  // third day.
  return days
    .map((day) =>
      row(
        day,
        visits.filter((each) => each.day === day),
      ),
    )
    .toSpliced(length / 2, 0, row('all', visits))
}

/** Returns the pages that were visited or shared in the period, without duplicates. */
function byPage(context: Context) {
  const { own, visits, isInSpan } = asked(context)
  const { type, limit } = context.query
  const counted = visits.filter((row) => !type || row.type === Number(type))
  // Shares without an address drop out here, and the Set leaves one entry for each page however
  // often it was shared.
  return [...new Set(own.flatMap(({ page_url }) => page_url ?? []))]
    .flatMap((page_url) => {
      const ofPage = own.filter((share) => share.page_url === page_url)
      const visit_count = sum(counted.filter(({ share_id }) => ofPage.some(({ id }) => id === share_id)))
      // A page without counted visits stays in the list, with 0, if one of its shares was made in
      // the period.
      if (!visit_count && !ofPage.some(({ created_at }) => isInSpan(dayOf(created_at)))) return []
      // `/sale/12` splits into an empty text, `sale` and `12`, hence index 1.
      const type_title = PAGE_KINDS[page_url.split('/')[1] ?? ''] ?? '其他'
      return { title: ofPage[0]?.page_title, type_title, visit_count, page_url }
    })
    .sort((a, b) => b.visit_count - a.visit_count)
    .slice(0, Number(limit) || 30)
}

/** Returns a sheet's views by day, oldest first. They are spread over the days since it was created. */
function sheetViews(context: Context) {
  const { id, clicks, created_at } = sheets.get(context, context.query.id, (sheet) => mine(sheet, context))
  const age = Math.floor((Date.now() - timeOf(created_at)) / DAY)
  // The seed depends on the sheet alone, so repeated requests draw the same days while `clicks`
  // and `age` are unchanged.
  const dice = random(`views of sheet ${id}`)
  const views = times(clicks, () => dice.int(0, age))
  // Views drawn further back than the 7 or 30 days asked for appear in no row, so the totals can
  // add up to less than `clicks`.
  return times(context.query.period === 'month' ? 30 : 7, (number) => ({
    date: dayOf(daysAgo(number - 1)),
    total: views.filter((daysBack) => daysBack === number - 1).length,
  })).reverse()
}

/** Statistics of shared pages and recommendation sheets. */
export const reach: Endpoints = {
  'GET admin/share/stat/list': byDay,
  'GET admin/share/stat/rank': byPage,
  'GET admin/stat/subject-page/view/day': sheetViews,
}
