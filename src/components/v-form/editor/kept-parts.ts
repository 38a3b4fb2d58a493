import { Node } from '@tiptap/core'
import { asMarkup, cleanHtml } from '@/utils/html'

/**
 * The elements that the app's rich-text editor cannot edit, by CSS selector. The editor shows a label in place of each
 * element, for example "表格" (table). Texts that were written on the website can contain such elements.
 */
const NAMES: Record<string, string> = {
  table: '表格',
  video: '视频',
  audio: '音频',
  'iframe, embed, object': '嵌入内容',
  'button, #phone, #form': '按钮',
}

/**
 * Matches the placeholder of an element that the editor cannot edit, for example `<span data-value="kept-0"></span>`.
 * The id is in `data-value`, because the HTML sanitizer does not remove this attribute.
 */
const PLACEHOLDER = /<(div|span) data-value="(kept-\d+)"><\/\1>/g

/**
 * Preserves elements that the editor cannot edit, such as tables and videos. The editor shows a label in place of each
 * element and never renders the element itself, because its markup is not sanitized. The field's value still contains
 * the original markup.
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

  /**
   * Prepares a text for the editor. Stores tables, videos and other elements that the editor cannot edit, and puts a
   * placeholder in place of each one. Returns the text as sanitized markup.
   */
  function setAside(text: string): string {
    const { body } = new DOMParser().parseFromString(`<!doctype html><body>${asMarkup(text)}`, 'text/html')
    // Store each element that the editor cannot edit, such as a table or a video, and put a placeholder in its place.
    // If a table contains a video, the loop first stores and replaces the whole table. Later it also reaches the video,
    // but this does not change `body`, because the table is no longer in it. Use one query for all selectors, because
    // its result is in document order: a table always comes before the elements inside it.
    for (const element of body.querySelectorAll(Object.keys(NAMES).join())) {
      const id = `kept-${parts.size}`
      const name = Object.entries(NAMES).find(([selector]) => element.matches(selector))?.[1]
      const tag = element.matches('table') ? 'div' : 'span'
      parts.set(id, { name, markup: element.outerHTML })
      element.outerHTML = `<${tag} data-value="${id}"></${tag}>`
    }
    return cleanHtml(body.innerHTML)
  }

  const putBack = (markup: string) => markup.replace(PLACEHOLDER, (_, __, id: string) => parts.get(id)?.markup ?? '')

  return { extensions: [label('keptBlock', 'div'), label('keptInline', 'span')], setAside, putBack }
}
