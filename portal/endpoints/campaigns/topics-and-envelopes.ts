import { envelopes, topics } from '../../city/campaigns'
import { list, type Endpoints } from '../../core'

/** The campaigns that a project's page leads to. */
export const projectCampaigns: Endpoints = {
  'GET topic/list': list(topics, { fields: { object_id: ({ house_ids }) => house_ids } }),
  'GET plugin/envelope/house-activity': list(envelopes, { fields: { house_id: ({ house_ids }) => house_ids } }),
}
