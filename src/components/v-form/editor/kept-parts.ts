import { Node } from '@tiptap/core'
import { asMarkup, cleanHtml } from '@/utils/html'

/** Elements from the site's own editor that this one cannot edit, with their labels. */
const NAMES: Record<string, string> = {
  table: '表格',
  video: '视频',
  audio: '音频',
  'iframe, embed, object': '嵌入内容',
  'button, #phone, #form': '按钮',
}

/** Matches the placeholder of an element. `data-value` is an attribute that the sanitizer keeps. */
const STAND_IN = /<(div|span) data-value="(kept-\d+)"><\/\1>/g

/**
 * Preserves such elements during an edit. The editor shows a label that can be deleted as a whole. The original markup
 * never enters the page, and is put back unchanged.
 */
export function keptParts() {
  const parts = new Map<string, { name?: string; markup: string }>()

  const label = (name: string, tag: 'div' | 'span') =>
    Node.create({
      name,
      atom: true,
      inline: tag === 'span',
      group: tag === 'span' ? 'inline' : 'block',
      addAttributes: () => ({ 'data-value': {} }),
      parseHTML: () => [{ tag: `${tag}[data-value^="kept-"]`, priority: 100 }],
      renderHTML: ({ HTMLAttributes }) => [tag, HTMLAttributes],
      addNodeView:
        () =>
        ({ node }) => {
          const textContent = parts.get(node.attrs['data-value'])?.name
          return { dom: Object.assign(document.createElement(tag), { className: 'kept', textContent }) }
        },
    })

  /** Replaces the elements with placeholders. Returns sanitized markup for the editor. */
  function setAside(text: string): string {
    const { body } = new DOMParser().parseFromString(`<!doctype html><body>${asMarkup(text)}`, 'text/html')
    // In document order, so that an element is replaced before those inside it.
    for (const element of body.querySelectorAll(Object.keys(NAMES).join())) {
      const id = `kept-${parts.size}`
      const name = Object.entries(NAMES).find(([selector]) => element.matches(selector))?.[1]
      const tag = element.matches('table') ? 'div' : 'span'
      parts.set(id, { name, markup: element.outerHTML })
      element.outerHTML = `<${tag} data-value="${id}"></${tag}>`
    }
    return cleanHtml(body.innerHTML)
  }

  const putBack = (markup: string) => markup.replace(STAND_IN, (_, __, id: string) => parts.get(id)?.markup ?? '')

  return { extensions: [label('keptBlock', 'div'), label('keptInline', 'span')], setAside, putBack }
}
