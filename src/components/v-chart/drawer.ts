/** The chart library, cut down to what the app draws. Only `v-chart-canvas` loads it, and only on demand. */
import { LineChart, PieChart, type LineSeriesOption, type PieSeriesOption } from 'echarts/charts'
import {
  DataZoomComponent,
  GridComponent,
  LegendPlainComponent,
  TooltipComponent,
  type DataZoomComponentOption,
  type GridComponentOption,
  type LegendComponentOption,
  type TooltipComponentOption,
} from 'echarts/components'
import { use, type ComposeOption } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([LineChart, PieChart, DataZoomComponent, GridComponent, LegendPlainComponent, TooltipComponent, SVGRenderer])

export type ChartOption = ComposeOption<
  | LineSeriesOption
  | PieSeriesOption
  | DataZoomComponentOption
  | GridComponentOption
  | LegendComponentOption
  | TooltipComponentOption
>

export { init, type EChartsType as Chart } from 'echarts/core'
