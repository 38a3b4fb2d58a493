/** The chart library is large: a chart fetches only the parts that its kind is drawn with. */
import type { LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type {
  DataZoomComponentOption,
  GridComponentOption,
  LegendComponentOption,
  TooltipComponentOption,
} from 'echarts/components'
import type { ComposeOption } from 'echarts/core'

export const drawers = {
  line: () => import('@/components/v-chart/line-drawer'),
  ring: () => import('@/components/v-chart/ring-drawer'),
}

export type ChartOption = ComposeOption<
  | LineSeriesOption
  | PieSeriesOption
  | DataZoomComponentOption
  | GridComponentOption
  | LegendComponentOption
  | TooltipComponentOption
>

export type { EChartsType as Chart } from 'echarts/core'
