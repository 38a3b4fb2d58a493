/*
 * Turns rows of clients, tracks and talks into cards. `clientCard` is the core: it joins a client
 * with their latest talk and track, and `collectionCard` merges such cards for clients that share
 * a `collection_id`. The first matching row counts as the latest, so the tables must list new rows
 * first.
 */
import { dateTime, type Db } from '../core'
import { clients, revisits, tracks, type Client, type Revisit, type Track } from '../office/clients'
import { subjectOf } from '../office/subjects'
import { titleOf } from '../settings/categories'
import { personOf } from './people'
import { titles } from './titles'

const talksWith = ({ id }: Client, db: Db) => revisits.all(db).filter(({ client_id }) => client_id === id)
export const lastRevisit = (client: Client, db: Db) => talksWith(client, db)[0]

/** Whether the date of the next talk has passed, without a talk since that date and without a sale. */
function isTalkDue(client: Client, db: Db) {
  const talks = talksWith(client, db)
  // A talk plans a next one only if `date_next` lies after its own creation. The newest such talk
  // decides, even if later talks planned nothing. Without one, `at` is -1, `date` is undefined and
  // the result is false.
  const at = talks.findIndex(({ date_next, created_at }) => date_next > created_at)
  const date = talks[at]?.date_next
  const isSettled = (talk: Revisit) => talk.created_at >= date! || isDeal(talk, db)
  // The slice holds the talks newer than the planning one. If that one named 10 May, a talk on 8
  // May leaves the client due unless it closed a deal, but one on 10 May or later settles it.
  return !!date && date <= dateTime() && !talks.slice(0, at).some(isSettled)
}

/** Whether a talk has closed a deal. Later talks with the same buyer are no further deals. */
export const isDeal = (talk: Revisit, db: Db) =>
  talk.client_status === 'chengjiao' &&
  !revisits
    .all(db)
    .some(
      ({ id, client_id, client_status }) =>
        client_id === talk.client_id && client_status === 'chengjiao' && id < talk.id,
    )

const lastTrack = ({ id }: Client, db: Db) => tracks.all(db).find(({ client_id }) => client_id === id)
export const lastVisit = (client: Client, db: Db) => lastTrack(client, db)?.action_at ?? client.created_at

export const shownPhone = ({ client_phone: phone, is_masked }: Client) =>
  is_masked ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : phone

function interestTitle(client: Client, db: Db) {
  const subject = subjectOf(db, client)
  // A subject without a title is shown as a shop under its name; without a subject the title is
  // empty.
  return subject?.title ?? (subject ? `${subject.name}的店铺` : '')
}

export function trackCard(track: Track, db: Db) {
  const client = clients.get(db, track.client_id)
  const { client_name, source } = client
  // For other action types, both `target` and `target_id` are null.
  const target = ['im', 'call'].includes(track.action_type) ? personOf(db, track.user_id) : null
  const who = { client_name, client_phone: shownPhone(client), source }
  return { ...track, ...who, title: interestTitle(client, db), target_id: target?.id ?? null, target }
}

export function clientCard(client: Client, db: Db) {
  // `demand` is left out of the card. The other two return in another form: `member_id` as `user`,
  // `source` as `intention.first_source`.
  const { demand: _demand, member_id, source, ...open } = client
  const [revisit, track] = [lastRevisit(client, db), lastTrack(client, db)]
  return {
    ...open,
    client_phone: shownPhone(client),
    owner_id: client.user_id,
    user: member_id ? personOf(db, member_id) : null,
    object_title: interestTitle(client, db),
    intention_id: client.id,
    intention: { first_source: source, lastAction: track ? trackCard(track, db) : null },
    warn: isTalkDue(client, db),
    client_status_title: titleOf('intention', revisit?.client_status),
    revisit_status_title: titleOf('client_revisit_status', revisit?.status),
    dispatch_time: client.created_at,
    last_visit_time: lastVisit(client, db),
    last_revisit_time: revisit?.created_at ?? '',
  }
}

/**
 * Returns the card of a collection, with the data of all its clients. `found` is the client that matched the search.
 */
export function collectionCard(found: Client, db: Db) {
  const all = clients.all(db).filter(({ collection_id }) => collection_id === found.collection_id)
  const cards = all.map((client) => clientCard(client, db))
  // The times are compared as text. An empty string sorts first, so a client without talks never
  // hides another's time.
  const latest = (times: string[]) => times.sort().at(-1)
  // The client that was found comes first in the name, and the set drops repeated names. `id`
  // becomes that of the collection, whereas `intention_id` still belongs to the found client.
  return {
    ...clientCard(found, db),
    id: found.collection_id,
    client_name: [...new Set([found, ...all].map(({ client_name }) => client_name))].join('、'),
    warn: cards.some(({ warn }) => warn),
    last_visit_time: latest(cards.map(({ last_visit_time }) => last_visit_time)),
    last_revisit_time: latest(cards.map(({ last_revisit_time }) => last_revisit_time)),
    num: all.length,
  }
}

export const revisitCard = (row: Revisit) => ({
  ...row,
  ...titles(row, {
    method: 'gjfs',
    client_status: 'intention',
    status: 'client_revisit_status',
    pay_method: 'client_pay_method',
  }),
})
