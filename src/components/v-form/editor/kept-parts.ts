import { Node } from '@tiptap/core'
import { asMarkup, cleanHtml } from '@/utils/html'

/** The elements that the rich-text editor cannot edit, with the labels that it shows in their place. */
const LABELS: Record<string, string> = {
  table: '表格',
  video: '视频',
  audio: '音频',
  'iframe, embed, object': '嵌入内容',
  'button, #phone, #form': '按钮',
}

/** Matches the placeholder for an element that the editor cannot edit, such as `<div data-value="kept-0"></div>`. */
const PLACEHOLDER = /<(div|span) data-value="(kept-\d+)"><\/\1>/g

/**
 * The editor cannot edit some elements, such as tables. This function stores them, shows labels in their place, and
 * restores them after the edit. Never render the stored elements, because their markup is not sanitized.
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

  /** Returns a text as sanitized markup, with placeholders for the elements that the editor cannot edit. */
  function setAside(text: string): string {
    const { body } = new DOMParser().parseFromString(`<!doctype html><body>${asMarkup(text)}`, 'text/html')
    // Use a single query, because it returns outer elements first. So a table is stored together with the videos in it.
    for (const element of body.querySelectorAll(Object.keys(LABELS).join())) {
      // When a table is stored, the videos in it are removed from `body` together with the table.
      const isAlreadyStored = !body.contains(element)
      if (isAlreadyStored) continue
      const id = `kept-${parts.size}`
      const name = Object.entries(LABELS).find(([selector]) => element.matches(selector))?.[1]
      const tag = element.matches('table') ? 'div' : 'span'
      parts.set(id, { name, markup: element.outerHTML })
      // Store the id in `data-value`, because `cleanHtml` removes the attribute `id`.
      element.outerHTML = `<${tag} data-value="${id}"></${tag}>`
    }
    return cleanHtml(body.innerHTML)
  }

  const putBack = (markup: string) => markup.replace(PLACEHOLDER, (_, __, id: string) => parts.get(id)?.markup ?? '')

  return { extensions: [label('keptBlock', 'div'), label('keptInline', 'span')], setAside, putBack }
}
