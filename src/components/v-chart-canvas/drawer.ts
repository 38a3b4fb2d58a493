/** Loads only the parts of the chart library that a kind of chart needs, because the whole library is large. */

export const drawers = {
  line: () => import('./line-drawer'),
  ring: () => import('./ring-drawer'),
}

export type { EChartsType as Chart } from 'echarts/core'
