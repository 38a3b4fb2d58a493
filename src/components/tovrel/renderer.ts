import { inject, type InjectionKey } from 'vue'
import type { HtmlElement } from '@/utils/html'

/** The interface of the rich text component, for the components of its nodes. */
interface Renderer {
  isWatermark(): boolean
  navigate(address: string, tap: MouseEvent): void
  preview(picture: HTMLImageElement, tap: MouseEvent): void
  tapButton(attr: HtmlElement['attr']): void
}

export const rendererKey: InjectionKey<Renderer> = Symbol('renderer')

export const useRenderer = () => inject(rendererKey)!
