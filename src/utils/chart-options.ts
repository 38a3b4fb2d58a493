/** What the charts look like. */
import type { LineSeriesOption, PieSeriesOption } from 'echarts/charts'
import type {
  DataZoomComponentOption,
  GridComponentOption,
  LegendComponentOption,
  TooltipComponentOption,
} from 'echarts/components'
import type { ComposeOption } from 'echarts/core'
import type { Numeric } from '@/api'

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
  /** A value for each category. */
  data: (Numeric | { value: Numeric })[]
}

export interface TrendData {
  categories?: string[]
  data?: Numeric[]
}

const BRAND = '#DD2222'
const LINE = '#EEF1F6'
const LABEL = { color: '#686D78', fontSize: 11 }
const CURVE = { type: 'line', smooth: true, symbolSize: 6, lineStyle: { width: 2 } } as const
/** Drawn by the library as text, so that no name from the server becomes markup. */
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
  // Left to itself, the library drops every other label long before they touch.
  axisLabel: { ...LABEL, rotate, interval: 0, hideOverlap: true },
  axisLine: { lineStyle: { color: LINE } },
})

/** A window of `count` categories that a finger moves sideways, with a thin bar that shows where it stands. */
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
    // Small, so that four names fit one line on the narrowest phone: a second would lie over the axis.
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
    // Time runs to the right, and a visitor asks for the latest.
    dataZoom: categories.length > count ? scrolling(count, categories.length - count, 38) : [],
    series: series.map(({ name, data }) => ({ ...CURVE, name, data })),
  }
}

/** The y axis of a price trend: as much room above the line as below it. */
export function trendBounds(values: number[]) {
  if (!values.length) return {}
  const min = Math.trunc(Math.min(...values) / 2)
  return { min, max: Math.max(...values) + min }
}

export function trendOption({ categories = [], data = [] }: TrendData, unit: string, counts?: string): ChartOption {
  // A month without a price is no month of 0 yuan: the line passes over it.
  const values = data.map((value) => Number(value) || (counts ? 0 : null))
  const describe = (value: unknown) =>
    Number.isFinite(value) ? Number(value).toFixed(counts ? 0 : 1) + unit.split('/')[0] : '-'
  const splitLine = { show: true, lineStyle: { color: '#F9F9F9' } }
  return {
    color: [BRAND],
    grid: { top: 8, right: 8, bottom: 14, left: 0, outerBoundsMode: 'same' },
    tooltip: { ...TOOLTIP, valueFormatter: describe },
    xAxis: { ...categoryAxis(categories, 30), splitLine },
    yAxis: {
      ...trendBounds(values.filter((value) => value !== null)),
      name: `${counts ?? '房价'} (${unit})`,
      nameTextStyle: LABEL,
      splitLine,
      axisLabel: { ...LABEL, showMinLabel: false, showMaxLabel: false, formatter: (value: number) => value.toFixed(0) },
    },
    dataZoom: values.length > 6 ? scrolling(7, 0, 4) : [],
    series: [{ ...CURVE, name: counts ?? '房价', data: values, connectNulls: true }],
  }
}
