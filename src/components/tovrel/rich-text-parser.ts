import { setting } from '@/setting'
import { parseHtml, type HtmlElement, type HtmlNode, type HtmlText } from '@/utils/html'

/** Callbacks for the nodes, called in document order. They may change the node. */
export interface ParserHandlers {
  start?: (node: HtmlElement) => void
  end?: (node: HtmlElement) => void
  chars?: (node: HtmlText) => void
}

export interface ImageOptions {
  /** The host of pictures and other media whose URL is only a path. By default the API server. */
  domain?: string
}

/** A `start` handler for texts by users: replaces frames and buttons, and removes the ids that make a span tappable. */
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
