/** The chart library is large: a chart fetches only the parts that its kind is drawn with. */

export const drawers = {
  line: () => import('./line-drawer'),
  ring: () => import('./ring-drawer'),
}

export type { EChartsType as Chart } from 'echarts/core'
