import type { FormFileRecord } from '../types'
import viewSaleReport from './view_sale_report'

/** The form to complain about a rental listing. */
export default {
  ...viewSaleReport,
  url: 'rent/report/create',
} satisfies FormFileRecord
