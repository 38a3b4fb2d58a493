/*
 * Registers only the pie chart and SVG renderer, then re-exports `init`.
 */
import { PieChart } from 'echarts/charts'
import { use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([PieChart, SVGRenderer])

export { init } from 'echarts/core'
