import { dateTime, type Db } from '../core'
import { clients, revisits, tracks, type Client, type Revisit, type Track } from '../office/clients'
import { subjectOf } from '../office/subjects'
import { titleOf } from '../settings/categories'
import { personOf } from './people'
import { titles } from './titles'

export const lastRevisit = ({ id }: Client, db: Db) => revisits.all(db).find(({ client_id }) => client_id === id)
const lastTrack = ({ id }: Client, db: Db) => tracks.all(db).find(({ client_id }) => client_id === id)
export const lastVisit = (client: Client, db: Db) => lastTrack(client, db)?.action_at ?? client.created_at

export const shownPhone = ({ client_phone: phone, is_masked }: Client) =>
  is_masked ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : phone

function interestTitle(client: Client, db: Db) {
  const subject = subjectOf(db, client)
  return subject?.title ?? (subject ? `${subject.name}的店铺` : '')
}

export function trackCard(track: Track, db: Db) {
  const client = clients.get(db, track.client_id)
  const { client_name, source } = client
  const target = ['im', 'call'].includes(track.action_type) ? personOf(db, track.user_id) : null
  const who = { client_name, client_phone: shownPhone(client), source }
  return { ...track, ...who, title: interestTitle(client, db), target_id: target?.id ?? null, target }
}

export function clientCard(client: Client, db: Db) {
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
    // The latest talk named a later time for the next one, and that time has come.
    warn: !!revisit && revisit.date_next > revisit.created_at && revisit.date_next <= dateTime(),
    client_status_title: titleOf('intention', revisit?.client_status),
    revisit_status_title: titleOf('client_revisit_status', revisit?.status),
    dispatch_time: client.created_at,
    last_visit_time: lastVisit(client, db),
    last_revisit_time: revisit?.created_at ?? '',
  }
}

/** A collection shows as the first of its clients. */
export const collectionCard = (first: Client, db: Db) => ({
  ...clientCard(first, db),
  id: first.collection_id,
  num: clients.all(db).filter(({ collection_id }) => collection_id === first.collection_id).length,
})

export const revisitCard = (row: Revisit) => ({
  ...row,
  ...titles(row, {
    method: 'gjfs',
    client_status: 'intention',
    status: 'client_revisit_status',
    pay_method: 'client_pay_method',
  }),
})
