import { setting } from '@/setting'
import { parseHtml, type HtmlElement, type HtmlNode, type HtmlText } from '@/utils/html'

/** Called in document order; they may change the node. */
export interface ParserHandlers {
  start?: (node: HtmlElement) => void
  end?: (node: HtmlElement) => void
  chars?: (node: HtmlText) => void
}

export interface ImageOptions {
  /** The host of pictures and other media that are given by a path alone; the API server when missing. */
  domain?: string
}

/** A start handler for text that anybody may have written: frames go, and buttons are left as their words. */
export function withoutControls(node: HtmlElement) {
  if (node.tag === 'iframe' || node.tag === 'button') node.tag = 'span'
  delete node.attr.id
}

export function richTextParser(
  markup: string | undefined,
  handlers: ParserHandlers,
  options?: ImageOptions,
): HtmlNode[] {
  const domain = (options?.domain || setting.BASE_URL).replace(/\/$/, '')

  function visit(node: HtmlNode) {
    if (node.node === 'text') return handlers.chars?.(node)
    if (node.attr.src?.startsWith('/')) node.attr.src = domain + node.attr.src
    handlers.start?.(node)
    node.nodes.forEach(visit)
    handlers.end?.(node)
  }

  const nodes = parseHtml(markup)
  nodes.forEach(visit)
  return nodes
}
