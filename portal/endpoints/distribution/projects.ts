/*
 * Answers what a user sees of distribution projects: cards for the lists, a full sheet for one
 * project, and whether the user may report clients to it. `card` joins the project with its house,
 * and `sheet` builds on `card` and adds people, channels and report counts. Place and price belong
 * to the house, so the filter fields are wrapped to read them from there.
 */
import { byPlaceAndPrice, floorPlanCard, houseCard, plansOf } from '../../answers/houses'
import { personOf } from '../../answers/people'
import { distributions, type Distribution } from '../../city/distributions'
import { houses } from '../../city/houses'
import { get, list, reply, type Context, type Endpoints } from '../../core'
import { Reply } from '../../core/answer'
import { channelsOf, memberApplications, type MemberApplication } from '../../office/channels'
import { clientReports } from '../../office/distribution'
import { barToReporting } from './rights'

const MAY_NOT_REPORT = -1

const houseFor = ({ house_id }: Distribution, context: Context) => houses.get(context, house_id)

/**
 * Returns 1 or 0, which also serves as the `is_join` filter. Without a signed-in user the id is
 * undefined and matches no channel, so the result is 0.
 */
const hasJoined = ({ id }: Distribution, context: Context) =>
  Number(channelsOf(context, id).some((channel) => channel === context.user?.id))

function card(project: Distribution, context: Context) {
  const house = houseFor(project, context)
  // Plans without `zlhx` give an empty array, which `flatMap` drops.
  const zlhx = plansOf(context, house).flatMap((plan) => (plan.zlhx ? floorPlanCard(plan) : []))
  return {
    ...project,
    thumb: house.thumb,
    house_title: house.title,
    house: { ...houseCard(house, context), zlhx },
    has_joined_channel: hasJoined(project, context),
  }
}

/**
 * The status is the index: 0 pending, 1 approved, 2 refused. The reason matters in the last case
 * alone.
 */
const statusTitle = ({ status, failed_reason }: MemberApplication) =>
  ['审核中', '已通过', `已拒绝：${failed_reason}`][status]

/**
 * `application` stays undefined if the user hasn't applied to this channel.
 */
function channelView(id: number, context: Context) {
  const applied = memberApplications
    .all(context)
    .find((row) => row.channel_user_id === id && row.user_id === context.user?.id)
  return {
    ...personOf(context, id),
    application: applied && { status_title: statusTitle(applied) },
  }
}

function sheet(project: Distribution, context: Context) {
  // Three reports by two users give a `clients_count` of 3 and an `agents_count` of 2.
  const reports = clientReports.all(context).filter((report) => report.distribution_id === project.id)
  return {
    ...card(project, context),
    user: personOf(context, project.user_id),
    residents: project.resident_ids.map((id) => personOf(context, id)),
    agents_count: new Set(reports.map((report) => report.user_id)).size,
    clients_count: reports.length,
    channels: channelsOf(context, project.id).map((id) => channelView(id, context)),
  }
}

/** The fields for the filter bar, which filters by the data of the project. */
const ofHouse = Object.fromEntries(
  Object.entries(byPlaceAndPrice).map(([field, read]) => [
    field,
    (project: Distribution, context: Context) => read(houseFor(project, context)),
  ]),
)

export const distributionProjects: Endpoints = {
  'GET distribution/list': list(distributions, { by: ['id'], view: card, fields: ofHouse }),
  'GET distribution/get': get(distributions, { view: sheet }),
  'GET admin/distribution/list-channel': list(distributions, { view: card, fields: { is_join: hasJoined } }),
  'GET admin/distribution/client/access-report'(context) {
    // `barToReporting` itself refuses when the certification is missing, so this line can end the
    // request. The other reasons come back as text and go out as a successful answer with the code
    // -1.
    const message = barToReporting(distributions.get(context, context.query.id), context)
    return message ? new Reply({ status: 'success', code: MAY_NOT_REPORT, message, data: [] }) : reply({})
  },
}
