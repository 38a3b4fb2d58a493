/** The three kinds of custom message: a listing card, an invitation to review, an automatic reply. */
import type { Userinfo } from '@/api/records/user'
import { resolveRoute, type Location, type RouteName } from '@/runtime'
import { isObject, isString, isWebAddress, locationOf } from '@/utils'
import { plainText, recordIn } from '../reading'

const ADVISER_REVIEW = 'view_comment_adviser'

/** The pages that a card from a peer may open. */
const OPENABLE: RouteName[] = [
  'saleDetail',
  'rentDetail',
  'housesDetail',
  'housesDoorDetail',
  'housesRoomDetail',
  'housesSpecialDetail',
  'saleXiaoquDetail',
  'housesDistributionDetail',
  'shopCommentForm',
]

/**
 * Returns the location of a path that a peer has written, or undefined if it may not be opened. Of the query, only the
 * id and the form for reviews of advisers are kept.
 */
export function targetOf(path: unknown): Location | undefined {
  const written = isString(path) && locationOf(path.replace(/^\/?/, '/'))
  const { name, query } = (written ? resolveRoute(written) : isObject(path) ? path : undefined) ?? {}
  const route = OPENABLE.find((each) => each === name)
  if (!route || !isObject(query) || !plainText(query.id)) return undefined
  const isAdviserReview = route === 'shopCommentForm' && query.formName === ADVISER_REVIEW
  return { name: route, query: { ...(isAdviserReview && { formName: ADVISER_REVIEW }), id: plainText(query.id) } }
}

/** A custom message as it is drawn. Written out, so that a kind that nothing draws or opens does not compile. */
export type CustomContent =
  | { kind: 'card'; thumb: string; tag: string; title: string; desc: string; price: string; target?: Location }
  | { kind: 'note'; text: string; action: string; target?: Location }
  | { kind: 'note'; text: string; action: string; phone: string }

/** Returns nothing for a message that cannot be read. */
export function readContent(json: string | undefined): CustomContent | undefined {
  const content = recordIn(json)
  const text = (key: string) => plainText(content[key])
  if (content.object_type === 'auto_reply') {
    return { kind: 'note', text: text('context'), action: '立即致电', phone: text('phone') }
  }
  const target = targetOf(content.path)
  if (content.object_type === 'comment') return { kind: 'note', text: text('text'), action: '前往评论', target }
  if (!text('title')) return undefined
  const thumb = isWebAddress(content.thumb) ? content.thumb : ''
  const face = { thumb, tag: text('tag'), title: text('title'), desc: text('desc'), price: text('price') }
  return { kind: 'card', ...face, target }
}

/** Creates the message with which a broker or an adviser asks a client for a review. */
export function invitation({ id, nickname = '', account_type_title, account_type_key }: Userinfo) {
  const isAdviser = account_type_key === 'adviser'
  return {
    text: `${account_type_title ?? ''}${nickname}竭诚为您服务，您十分的满意将是我前进的动力。${nickname}诚邀您对本次服务进行评价。`,
    object_type: 'comment',
    path: { name: 'shopCommentForm', query: { ...(isAdviser && { formName: ADVISER_REVIEW }), id } },
    // The route on the web site is misspelled like this.
    pc_path: { name: isAdviser ? 'shopCommenstForm' : 'shopCommentForm', query: { id } },
  }
}
