/** Messages link to pages with their own tags, such as <link url="house_detail" params="id:1" title="…"/>. */
import type { Location } from '@/runtime'
import { locationOf } from '@/utils'
import { escapeHtml } from '@/utils/html'

/** The section "link" of the site's settings. */
export type LinkMap = Partial<Record<string, { mobile_url?: string }>>

/** Parses the attributes of a tag. A value ends at the next space, even inside quotes. */
function attributesOf(text: string): Partial<Record<string, string>> {
  const pairs = text.split(' ').map((pair) => pair.split(/=(.*)/s))
  return Object.fromEntries(pairs.map(([name, value = '']) => [name, value.replace(/["'|]/g, '')]))
}

function anchorOf(attributes: string, links: LinkMap, mayOpen: (target: Location) => boolean) {
  const { url = '', params, title = '' } = attributesOf(attributes)
  const address = Object.hasOwn(links, url) ? links[url]?.mobile_url : url
  const target = locationOf(address)
  if (!address || (target && !mayOpen(target))) return ''
  const pairs = params ? params.split(',').map((pair) => pair.replace(':', '=')) : []
  const query = pairs.length ? (address.includes('?') ? '&' : '?') + pairs.join('&') : ''
  return `<a href="${escapeHtml(address + query)}">${escapeHtml(title)}</a>`
}

/** A link tag. The pattern stops at the next tag, because a long text with many unclosed tags would block the page. */
const LINK_TAG = /<link((?:(?!<link).)*?)\/>/g

/** Replaces link tags with anchors. Removes those to pages that do not exist, or that the user may not open. */
export const withAnchors = (
  content: string | undefined,
  links: LinkMap,
  mayOpen: (target: Location) => boolean = () => true,
) => (content ?? '').replace(LINK_TAG, (_tag, attributes: string) => anchorOf(attributes, links, mayOpen))
