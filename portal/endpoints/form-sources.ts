import { plans } from '../city/plans'
import { select, type Endpoints } from '../core'
import { demandFields } from '../settings/server-forms'

/** What the fields of a form look up. */
export const formSources: Endpoints = {
  'GET form/build': ({ query }) => (query.form_key === 'client_demand' ? demandFields : []),
  'GET resource-fee-day/list': (context) => select(context, plans.all(context)),
}
