import { inject, type InjectionKey } from 'vue'
import type { HtmlElement } from '@/utils/html'

/** What the views of the nodes ask of the rich text they stand in. */
interface Renderer {
  isWatermark(): boolean
  navigate(address: string, tap: MouseEvent): void
  preview(picture: HTMLImageElement, tap: MouseEvent): void
  tapButton(attr: HtmlElement['attr']): void
}

export const rendererKey: InjectionKey<Renderer> = Symbol('renderer')

export const useRenderer = () => inject(rendererKey)!
