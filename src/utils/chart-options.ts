/** The ECharts options of the app's charts. */
import type { LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type {
  DataZoomComponentOption,
  GridComponentOption,
  LegendComponentOption,
  TooltipComponentOption,
} from 'echarts/components'
import type { ComposeOption } from 'echarts/core'
import type { Numeric } from '@/api'
import { brandColor } from './brand'

export type ChartOption = ComposeOption<
  | LineSeriesOption
  | PieSeriesOption
  | DataZoomComponentOption
  | GridComponentOption
  | LegendComponentOption
  | TooltipComponentOption
>

export interface ChartSeries {
  name: string
  /** The values of this line, one for each category on the x axis. */
  data: (Numeric | { value: Numeric })[]
}

export interface TrendData {
  categories?: string[]
  data?: Numeric[]
}

const LINE = '#EEF1F6'
const LABEL = { color: '#686D78', fontSize: 11 }
const CURVE = { type: 'line', smooth: true, symbolSize: 6, lineStyle: { width: 2 } } as const
/** The tooltip of all charts. Rendered as text, so that markup in names from the server has no effect. */
export const TOOLTIP = {
  trigger: 'axis',
  renderMode: 'richText',
  confine: true,
  borderRadius: 4,
  borderWidth: 0,
  backgroundColor: 'rgba(16, 29, 55, 0.88)',
  textStyle: { color: '#FFFFFF', fontSize: 12 },
} as const

const categoryAxis = (labels: (string | undefined)[], rotate = 0) => ({
  type: 'category' as const,
  data: labels.map((label) => label ?? ''),
  // Only hide labels that would overlap, because by default the chart library hides too many.
  axisLabel: { ...LABEL, rotate, interval: 0, hideOverlap: true },
  axisLine: { lineStyle: { color: LINE } },
})

/** Shows `count` categories at once, starting at index `first`. The user drags the chart to see the others. */
function scrolling(count: number, first: number, bottom: number): ChartOption['dataZoom'] {
  const window = { startValue: first, endValue: first + count - 1, zoomLock: true }
  const unmarked = { showDetail: false, showDataShadow: false, brushSelect: false, handleSize: 0 }
  const colors = { borderColor: 'transparent', backgroundColor: LINE, fillerColor: '#BBBFC7' }
  return [
    { type: 'inside', ...window, preventDefaultMouseMove: false },
    { type: 'slider', ...window, ...unmarked, ...colors, height: 4, bottom },
  ]
}

export function linesOption(categories: string[], series: ChartSeries[], color: string[], count: number): ChartOption {
  const describe = (point: { name: string; seriesName?: string; value: unknown }) =>
    `${point.name} ${point.seriesName}:${String(point.value)}`
  return {
    color,
    grid: { top: 15, right: 30, bottom: 48, left: 5, outerBoundsMode: 'same' },
    // Keep the legend small, so that four names fit on one line on a narrow phone. A second line would overlap the
    // axis.
    legend: {
      bottom: 2,
      itemHeight: 8,
      itemWidth: 12,
      itemGap: 8,
      textStyle: { color: '#555C6B', fontSize: 11, lineHeight: 20 },
    },
    tooltip: { ...TOOLTIP, formatter: (points) => [points].flat().map(describe).join('\n') },
    xAxis: categoryAxis(categories),
    yAxis: { axisLabel: LABEL, splitLine: { lineStyle: { color: LINE, type: [2, 2] } } },
    // Start at the right end of the chart, where the latest values are.
    dataZoom: categories.length > count ? scrolling(count, categories.length - count, 38) : [],
    series: series.map(({ name, data }) => ({ ...CURVE, name, data })),
  }
}

/** Returns the range of the y axis, with room below and above the line: from 60 to 240 for values from 120 to 180. */
export function trendBounds(values: number[]) {
  if (!values.length) return {}
  const halfOfLowest = Math.trunc(Math.min(...values) / 2)
  return { min: halfOfLowest, max: Math.max(...values) + halfOfLowest }
}

/** Returns the options of a price chart. To show counts instead, pass their name, such as "成交" (deals). */
export function trendOption({ categories = [], data = [] }: TrendData, unit: string, countName?: string): ChartOption {
  const showsPrices = !countName
  const name = countName ?? '房价'
  // Use null for a month without a price, so that the line skips the month instead of falling to 0 yuan.
  const values = data.map((value) => Number(value) || (showsPrices ? null : 0))
  const describe = (value: unknown) =>
    Number.isFinite(value) ? Number(value).toFixed(showsPrices ? 1 : 0) + unit.split('/')[0] : '-'
  const splitLine = { show: true, lineStyle: { color: '#F9F9F9' } }
  return {
    color: [brandColor()],
    grid: { top: 8, right: 8, bottom: 14, left: 0, outerBoundsMode: 'same' },
    tooltip: { ...TOOLTIP, valueFormatter: describe },
    xAxis: { ...categoryAxis(categories, 30), splitLine },
    yAxis: {
      ...trendBounds(values.filter((value) => value !== null)),
      name: `${name} (${unit})`,
      nameTextStyle: LABEL,
      splitLine,
      axisLabel: { ...LABEL, showMinLabel: false, showMaxLabel: false, formatter: (value: number) => value.toFixed(0) },
    },
    dataZoom: values.length > 6 ? scrolling(7, 0, 4) : [],
    series: [{ ...CURVE, name, data: values, connectNulls: true }],
  }
}
