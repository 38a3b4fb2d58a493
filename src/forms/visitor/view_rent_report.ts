import type { FormFileRecord } from '../types'
import viewSaleReport from './view_sale_report'

/** Reports a listing to let. */
export default {
  ...viewSaleReport,
  url: 'rent/report/create',
} satisfies FormFileRecord
