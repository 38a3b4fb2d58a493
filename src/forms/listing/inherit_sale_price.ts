import { M2 } from '@/utils/presenters'
import { priceTriangle } from '../shared/common'
import { number, section } from '../shared/fields'
import { listingFields } from '../shared/listing'
import type { FormFileRecord } from '../types'

/** Fields for the price of a property for sale. They use the field `mj` (area) of the form that includes them. */
export default {
  data: listingFields(
    section('价格信息', 5000),
    'price',
    number('dj', '单价', {
      sort: 5100,
      tips: `[自动由总价和面积计算出来]，默认为${M2} ，当为土地类型方可选择面积单位`,
      ...priceTriangle.dj,
    }),
  ),
} satisfies FormFileRecord
