/** Sanitizes markup from the server. Only the tags, attributes and styles in the lists below are kept. */

export interface HtmlText {
  node: 'text'
  text: string
}

export interface HtmlElement {
  node: 'element'
  tag: string
  attr: Partial<Record<string, string>>
  styleStr: string
  nodes: HtmlNode[]
}

export type HtmlNode = HtmlText | HtmlElement

const words = (list: string) => new Set(list.trim().split(/\s+/))

const TAGS = words(`
  a article audio b blockquote br button caption center code dd del div dl dt em figcaption figure h1 h2 h3 h4 h5 h6
  hr i iframe img ins li mark ol p pre s section small span strike strong sub sup table tbody td tfoot th thead tr u
  ul video`)
/**
 * Tags that are removed with their content. Any other tag that is not in `TAGS` is removed too, but its content is
 * kept.
 */
const DROPPED_TAGS = words('script style noscript template title object embed applet svg math select textarea')
const MEDIA_TAGS = words('img video audio iframe')
const EMPTY_TAGS = words('br hr img')
/** The maximum nesting depth of tags, because rendering hundreds of levels would overflow the call stack. */
const MAX_DEPTH = 48

const ATTRIBUTES = words('alt colspan data-value height rowspan width')
/** The ids of the buttons that a text can contain: "phone" starts a call, "form" opens a form. */
const BUTTON_IDS = words('phone form')

/** The CSS properties that are kept. Others, such as `position`, could move an element out of the text. */
const STYLES = words(`
  background background-color border border-bottom border-collapse border-color border-left border-radius border-right
  border-style border-top border-width color font-size font-style font-weight letter-spacing line-height
  list-style-type margin margin-bottom margin-left margin-right margin-top padding padding-bottom padding-left
  padding-right padding-top text-align text-decoration text-indent vertical-align width`)
/**
 * Matches safe CSS values, such as "12px" and "rgb(0, 0, 0)", but not `url(…)`. A hyphen must follow a letter, as in
 * "line-through", because a negative length such as "-12px" could move an element out of the text.
 */
const STYLE_VALUE = /^(?:[a-z]-|[\w\s#%.,]|(?:rgb|hsl)a?\([\d\s%.,/]*\))+$/i

/**
 * Returns the URL if it is safe: a web address, a path or, for a picture, a data URL. Otherwise, returns an empty text.
 */
export function safeAddress(address: string | null | undefined, use?: 'picture'): string {
  // Read the URL like a browser: ignore tabs and line breaks, and treat "//" or "/\" at the start as "https://".
  const url = (address ?? '')
    .replace(/[\t\n\r]/g, '')
    .trim()
    .replace(/^\/[/\\]+/, 'https://')
  return /^(?:https?:\/\/|\/)/i.test(url) || (use === 'picture' && /^data:image\//i.test(url)) ? url : ''
}

function cleanStyle(element: Element): string {
  const declared = `text-align:${element.getAttribute('align') ?? ''};${element.getAttribute('style') ?? ''}`
  return declared
    .split(';')
    .flatMap((declaration) => {
      const [name = '', ...rest] = declaration.split(':')
      const property = name.trim().toLowerCase()
      const value = rest
        .join(':')
        .replace(/!important/i, '')
        .trim()
      return STYLES.has(property) && STYLE_VALUE.test(value) ? `${property}:${value}` : []
    })
    .join(';')
}

function cleanAttributes(element: Element, tag: string): HtmlElement['attr'] {
  const attr: HtmlElement['attr'] = {}
  for (const { name, value } of element.attributes) {
    // Drop unknown ids, because browsers create a global variable for each id (DOM clobbering).
    const isButtonId = name === 'id' && BUTTON_IDS.has(value)
    if (ATTRIBUTES.has(name) || isButtonId) attr[name] = value
  }
  const href = tag === 'a' && safeAddress(element.getAttribute('href'))
  if (href) attr.href = href
  if (MEDIA_TAGS.has(tag)) {
    const source = element.getAttribute('src') || element.querySelector('source')?.getAttribute('src')
    attr.src = safeAddress(source, tag === 'img' ? 'picture' : undefined)
  }
  return attr
}

function cleanChildren(parent: Node, depth = 0): HtmlNode[] {
  return [...parent.childNodes].flatMap((child): HtmlNode | HtmlNode[] => {
    if (child.nodeType === Node.TEXT_NODE) return { node: 'text', text: child.textContent ?? '' }
    if (child.nodeType !== Node.ELEMENT_NODE) return []

    const element = child as Element
    const tag = element.localName
    // Drop forms. In a form, an input with the name "childNodes" would replace the property `childNodes`.
    if (DROPPED_TAGS.has(tag) || element instanceof HTMLFormElement) return []
    const isLeaf = MEDIA_TAGS.has(tag) || EMPTY_TAGS.has(tag)
    if (!TAGS.has(tag) || (depth >= MAX_DEPTH && !isLeaf)) return cleanChildren(element, depth)

    const attr = cleanAttributes(element, tag)
    if (MEDIA_TAGS.has(tag) && !attr.src) return []
    const nodes = isLeaf ? [] : cleanChildren(element, depth + 1)
    return { node: 'element', tag, attr, styleStr: cleanStyle(element), nodes }
  })
}

/**
 * Matches a closing tag, or a tag that needs none, such as `<br>`. A text without these tags is plain text, even if it
 * contains "<", for example "<500元>".
 */
const MARKUP = /<\/[a-z][a-z\d]*\s*>|<(?:br|hr|img)(?=[\s/>])/i

/** Converts plain text to markup that shows the same text with its line breaks. Returns markup unchanged. */
export const asMarkup = (text: string) =>
  MARKUP.test(text) ? text : text.replaceAll('<', '&lt;').replace(/\r\n?|\n/g, '<br>')

/** Parses markup. Returns a tree that contains only the safe parts. */
export function parseHtml(text: string | undefined): HtmlNode[] {
  // Convert the value to a text, because the server may send a number.
  const markup = text ? asMarkup(String(text)) : ''
  // Use a `DOMParser`, because its document runs no scripts and loads nothing.
  return markup ? cleanChildren(new DOMParser().parseFromString(`<body>${markup}`, 'text/html').body) : []
}

export const escapeHtml = (text: string) => text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)

function toHtml(node: HtmlNode): string {
  if (node.node === 'text') return escapeHtml(node.text)
  const attributes = Object.entries({ ...node.attr, style: node.styleStr })
    .map(([name, value]) => (value ? ` ${name}="${escapeHtml(value)}"` : ''))
    .join('')
  const start = `<${node.tag}${attributes}>`
  return EMPTY_TAGS.has(node.tag) ? start : `${start}${node.nodes.map(toHtml).join('')}</${node.tag}>`
}

/** Removes everything unsafe from markup, for the rich-text editor. */
export const cleanHtml = (markup: string | undefined) => parseHtml(markup).map(toHtml).join('')

const RAISED = new Map(Object.entries({ 2: '²', 3: '³' }))

function toText(node: HtmlNode): string {
  if (node.node === 'text') return node.text
  if (node.tag === 'br') return '\n'
  const text = node.nodes.map(toText).join('')
  return (node.tag === 'sup' && RAISED.get(text)) || text
}

/** Converts markup to plain text: "m&sup2;" becomes "m²". */
export const htmlToText = (markup: string | undefined) => parseHtml(markup).map(toText).join('')

/** Shortens a rich text to one line, for a share card. */
export const summaryOf = (markup: string | undefined) => htmlToText(markup).replace(/\s+/g, ' ').trim().slice(0, 120)
