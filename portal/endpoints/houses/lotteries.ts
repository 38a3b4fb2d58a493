import { houseLotteries } from '../../city/house-lotteries'
import { get, list, type Endpoints } from '../../core'

/** The plugin "house-lottery". */
export const lotteries: Endpoints = {
  'GET plugin/house-lottery/list': list(houseLotteries, { by: ['house_id'] }),
  'GET plugin/house-lottery/get': get(houseLotteries),
}
