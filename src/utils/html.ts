/**
 * The one way in for markup from the server. It is parsed in a document that runs and loads nothing, and only what
 * the lists below name comes out.
 */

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
/** These go with all they hold. Any other unlisted tag leaves its content behind. */
const DROPPED_TAGS = words('script style noscript template title object embed applet svg math select textarea')
const MEDIA_TAGS = words('img video audio iframe')
const EMPTY_TAGS = words('br hr img')
/** Tags nested deeper leave their content behind: drawing some hundred levels overflows the stack. */
const MAX_DEPTH = 48

const ATTRIBUTES = words('alt colspan data-value height rowspan width')
/** The ids by which the site's editor marks its buttons. Any other could shadow a name of the page. */
const BUTTON_IDS = words('phone form')

/** Nothing that could lift an element out of the text and over the app. */
const STYLES = words(`
  background background-color border border-bottom border-collapse border-color border-left border-radius border-right
  border-style border-top border-width color font-size font-style font-weight letter-spacing line-height
  list-style-type margin margin-bottom margin-left margin-right margin-top padding padding-bottom padding-left
  padding-right padding-top text-align text-decoration text-indent vertical-align width`)
/** Words, colours and lengths that are not negative; no other function than a colour's. */
const STYLE_VALUE = /^(?:[a-z]-|[\w\s#%.,]|(?:rgb|hsl)a?\([\d\s%.,/]*\))+$/i

/** The address if it is a web address, a path or, for a picture, picture data; else the empty text. */
export function safeAddress(address: string | null | undefined, use?: 'picture'): string {
  // Browsers skip tabs and line breaks within an address, and read two slashes of either kind as "another host".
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
    if (ATTRIBUTES.has(name) || (name === 'id' && BUTTON_IDS.has(value))) attr[name] = value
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
    // A form's members are shadowed by the names of its fields, so it cannot be walked safely.
    if (DROPPED_TAGS.has(tag) || element instanceof HTMLFormElement) return []
    const isLeaf = MEDIA_TAGS.has(tag) || EMPTY_TAGS.has(tag)
    if (!TAGS.has(tag) || (depth >= MAX_DEPTH && !isLeaf)) return cleanChildren(element, depth)

    const attr = cleanAttributes(element, tag)
    if (MEDIA_TAGS.has(tag) && !attr.src) return []
    const nodes = isLeaf ? [] : cleanChildren(element, depth + 1)
    return { node: 'element', tag, attr, styleStr: cleanStyle(element), nodes }
  })
}

/** Only markup closes a tag or has one of these. People write "<b" and "<500元>" too. */
const MARKUP = /<\/[a-z][a-z\d]*\s*>|<(?:br|hr|img)(?=[\s/>])/i

/** A text that somebody typed into a plain field keeps its signs and its lines. */
export const asMarkup = (text: string) =>
  MARKUP.test(text) ? text : text.replaceAll('<', '&lt;').replace(/\r\n?|\n/g, '<br>')

/** The harmless part of the markup, or the plain text, as a tree. */
export function parseHtml(text: string | undefined): HtmlNode[] {
  // The server also sends numbers.
  const markup = text ? asMarkup(String(text)) : ''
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

/** The harmless part of the markup, as markup again: for an editor. */
export const cleanHtml = (markup: string | undefined) => parseHtml(markup).map(toHtml).join('')

const RAISED = new Map(Object.entries({ 2: '²', 3: '³' }))

function toText(node: HtmlNode): string {
  if (node.node === 'text') return node.text
  if (node.tag === 'br') return '\n'
  const text = node.nodes.map(toText).join('')
  return (node.tag === 'sup' && RAISED.get(text)) || text
}

/** What the markup reads as: "m&sup2;" is "m²". */
export const htmlToText = (markup: string | undefined) => parseHtml(markup).map(toText).join('')

/** A rich text as the one short line that a share card has room for. */
export const summaryOf = (markup: string | undefined) => htmlToText(markup).replace(/\s+/g, ' ').trim().slice(0, 120)
