/*
 * Answers lists, single plans and counts per `shi` option from the one table of floor plans.
 */
import { floorPlanCard, floorPlanPage } from '../../answers/houses'
import { floorPlans } from '../../city/houses'
import { get, list, select, type Endpoints } from '../../core'
import { optionsOf } from '../../settings/categories'

export const layouts: Endpoints = {
  'GET houses/type/list': list(floorPlans, { by: ['id', 'house_id', 'shi'], view: floorPlanCard }),
  'GET houses/type/get': get(floorPlans, { view: floorPlanPage }),
  'GET houses/type/count'(context) {
    // Only `house_id` narrows the counted plans. Options without a plan stay in the answer with 0.
    const plans = select(context, floorPlans.all(context), { by: ['house_id'] })
    return optionsOf('shi').map(({ key, title }) => ({
      key,
      title,
      value: plans.filter(({ shi }) => shi === key).length,
    }))
  },
}
