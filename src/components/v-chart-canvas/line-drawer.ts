/*
 * Registers the line chart with its grid, zoom, legend, tooltip and SVG renderer, before a caller
 * can use `init`.
 */
import { LineChart } from 'echarts/charts'
import { DataZoomComponent, GridComponent, LegendPlainComponent, TooltipComponent } from 'echarts/components'
import { use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([LineChart, DataZoomComponent, GridComponent, LegendPlainComponent, TooltipComponent, SVGRenderer])

export { init } from 'echarts/core'
