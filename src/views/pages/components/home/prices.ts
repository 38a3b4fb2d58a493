/*
 * Turns the price statistics into the rows and the month label of the price panel. A table maps
 * each type to its title, unit and two fields of the record. Types missing from the table are
 * dropped, and a repeated type gives a repeated row.
 */
import type { Numeric } from '@/api'
import type { PriceCountRecord } from '@/api/records/counters'
import { quantity, type Quantity, SQM, withoutZeros } from '@/utils/presenters'

export interface PriceRowRecord {
  title: string
  price: Quantity
  /** The change in percent. */
  ratio?: Numeric
}

type Field = keyof PriceCountRecord

/**
 * The keys are the values expected in `types`, not field names: `sales_deal_price` reads
 * `sales_price_deal`.
 */
const ROWS = new Map<string, { title: string; dj: Field; ratio: Field; dw: string }>([
  ['houses', { title: '新房均价', dj: 'houses_dj', ratio: 'houses_ratio', dw: `元/${SQM}` }],
  ['sales', { title: '二手均价', dj: 'sales_dj', ratio: 'sales_ratio', dw: `元/${SQM}` }],
  ['sales_deal', { title: '成交量', dj: 'sales_deal', ratio: 'sales_deal_ratio', dw: '套' }],
  ['sales_deal_price', { title: '成交均价', dj: 'sales_price_deal', ratio: 'sales_price_deal_ratio', dw: `元/${SQM}` }],
])

/** Returns the rows of the price panel, in the order of `types`. */
export const priceRows = (types: readonly string[], prices: PriceCountRecord): PriceRowRecord[] =>
  types
    .flatMap((type) => ROWS.get(type) ?? [])
    .map(({ title, dj, dw, ratio }) => ({
      title,
      price: quantity(withoutZeros(prices[dj]), dw, '-'),
      ratio: prices[ratio],
    }))

export const monthLabel = ({ year, month }: PriceCountRecord) => (month ? `${year ?? ''}年${month}月` : '')
