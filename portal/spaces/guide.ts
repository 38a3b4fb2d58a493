/*
 * Turns three fixed pairs of texts into slides, each with a picture whose number is its position
 * counted from 1 and whose address carries the encoded texts.
 */
import type { Space } from '../core'

const slides = [
  ['全城好房 一手掌握', '新房 · 二手房 · 租房'],
  ['真实房源 放心看', '逐套核验 价格透明'],
  ['在线咨询 随时约看', '轻触屏幕 开始找房'],
] as const

/** The slides of the guide at the first start. */
export const guide: Space[] = [
  {
    uid: 'space_ma_1640922223',
    title: '引导页',
    items: () =>
      slides.map(([title, note], index) => ({
        title,
        url: '/',
        thumb: `/pictures/slide/${index + 1}.svg?${new URLSearchParams({ title, note })}`,
      })),
  },
]
