import { Node } from '@tiptap/core'
import { asMarkup, cleanHtml } from '@/utils/html'

/** What a text from the site's own editor may hold and this one has no tools for, with what it is called here. */
const NAMES: Record<string, string> = {
  table: '表格',
  video: '视频',
  audio: '音频',
  'iframe, embed, object': '嵌入内容',
  'button, #phone, #form': '按钮',
}

/** An empty element stands in for a part. `data-value` is an attribute that the cleaning lets through. */
const STAND_IN = /<(div|span) data-value="(kept-\d+)"><\/\1>/g

/**
 * Carries such parts through an edit. In the editor each is a label that can be deleted as a whole;
 * its markup never enters the page, and goes back into the text as it came.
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

  /** The harmless text that the editor starts from. */
  function setAside(text: string): string {
    const { body } = new DOMParser().parseFromString(`<!doctype html><body>${asMarkup(text)}`, 'text/html')
    // In the order of the text, so that a part is taken whole before anything within it.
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
