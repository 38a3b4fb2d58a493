/*
 * Turns the current user's clients, tracks and talks into figures: four lists with counts for one
 * day, and a series of counts for a chart. Both handlers draw on bookOf for clients and historyIn
 * for the rest, so a figure covers only the user's own rows. Days and months are matched as text
 * prefixes of the stored times, so those times must begin in the form that dayOf and monthsAgo
 * return.
 */
import { clientCard, isDeal, revisitCard, trackCard } from '../../answers/clients'
import {
  dateTime,
  dayOf,
  daysAgo,
  mine,
  monthsAgo,
  oneOf,
  required,
  timeOf,
  times,
  validate,
  type Context,
  type Endpoints,
  type Table,
} from '../../core'
import { clients, revisits, tracks } from '../../office/clients'

/** Returns the user's tracks or talks, without those of deleted clients. */
const historyIn = <T extends { id: number; user_id: number; client_id: number }>(rows: Table<T>, context: Context) =>
  rows.all(context).filter((row) => mine(row, context) && clients.find(context, row.client_id))

const bookOf = (context: Context) => clients.all(context).filter((client) => mine(client, context))

function dailyReport(context: Context) {
  // When timeOf yields 0 or NaN for `day`, the report is for today.
  const day = dayOf(dateTime(timeOf(context.query.day ?? '') || Date.now()))
  const clientOf = ({ client_id }: { client_id: number }) => clientCard(clients.get(context, client_id), context)
  // Used for two lists: a talk that is a deal counts in both `deal_client` and
  // `new_log_yesterday`.
  const talks = historyIn(revisits, context).filter(({ created_at }) => created_at.startsWith(day))
  return Object.entries({
    new_client_yesterday: bookOf(context)
      .filter(({ created_at }) => created_at.startsWith(day))
      .map((client) => clientCard(client, context)),
    deal_client: talks.filter((talk) => isDeal(talk, context)).map(clientOf),
    new_action_yesterday: historyIn(tracks, context)
      .filter(({ action_at }) => action_at.startsWith(day))
      .map((track) => ({ ...clientOf(track), ...trackCard(track, context) })),
    new_log_yesterday: talks.map((talk) => ({ ...clientOf(talk), ...revisitCard(talk) })),
  }).map(([key, list]) => ({ key, count: list.length, list }))
}

/** Returns the chart, newest first: a value per day, or per month for a year. */
function chart(context: Context) {
  const { type, period } = context.query
  validate(context.query, {
    type: required('类型', oneOf('client', 'revisit', 'deal')),
    period: required('时段', oneOf('week', 'month', 'year')),
  })
  const counted =
    type === 'client'
      ? bookOf(context)
      : historyIn(revisits, context).filter((talk) => type !== 'deal' || isDeal(talk, context))
  // Subtracting 1 puts the current day or month first, so a week is today and the six days before
  // it.
  const spans =
    period === 'year'
      ? times(12, (number) => monthsAgo(number - 1))
      : times(period === 'week' ? 7 : 30, (number) => dayOf(daysAgo(number - 1)))
  // As a prefix, `2024-05` counts a row of `2024-05-17`. Spans without rows stay in the chart with
  // 0.
  return spans.map((span) => ({
    time: period === 'year' ? `${span}-01` : span,
    value: counted.filter(({ created_at }) => created_at.startsWith(span)).length,
  }))
}

/** Statistics of the client book: a daily report and a chart. */
export const clientFigures: Endpoints = {
  'GET admin/stat/client/dispatch': dailyReport,
  'GET admin/client/stat-chart': chart,
}
