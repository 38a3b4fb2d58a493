import type { ClientDemandRecord, ClientPerson, ClientRecord } from '@/api/records/client'
import type { FormFieldRecord } from '@/api/records/form'
import type { Location, RouteName } from '@/runtime'
import { formatTime, type CallTargetRecord, type RecordCard } from '@/utils'

const interestPages = new Map<unknown, RouteName>([
  ['houses', 'housesDetail'],
  ['sales', 'saleDetail'],
  ['rents', 'rentDetail'],
])

export const interestLabel = ({ object_type }: ClientRecord) => (object_type === 'houses' ? '意向楼盘' : '意向房源')

export function interestPage({ object_type, object_id }: ClientRecord): Location | undefined {
  const name = interestPages.get(object_type)
  return name && { name, query: { id: object_id } }
}

/** Returns a client for the edit form. `object` keeps the selected home as an option if it is no longer on offer. */
export const editableClient = (client: ClientRecord) => ({
  ...client,
  object: { id: client.object_id, title: client.object_title },
})

export const callTarget = ({ id, client_phone }: ClientRecord): CallTargetRecord => ({
  phone: client_phone,
  object_type: 'clients',
  object_id: id,
})

/** The header of a client's card. */
export const clientFace = {
  person: {
    avatar: ({ client_avatar }) => client_avatar,
    name: ({ client_name }) => client_name,
    note: ({ client_phone }) => client_phone,
  },
  badge: ({ warn }) => !!Number(warn) && { title: '提醒', tone: 'orange' },
} satisfies RecordCard<ClientPerson>

/** Returns the same header with buttons for a chat and a call. */
export const clientHead = <Client extends ClientPerson>(call: (client: Client) => unknown): RecordCard<Client> => ({
  ...clientFace,
  person: { ...clientFace.person, chat: ({ user }) => user, call },
})

/** Returns a client's data as a text for the clipboard. */
export function clientSummary(client: ClientRecord): string {
  const track = client.intention?.lastAction
  return [
    `客户姓名：${client.client_name || '-'}`,
    `客户电话：${client.client_phone || '-'}`,
    `客户来源：${client.intention?.first_source ?? ''}`,
    `最新轨迹：${track ? `${track.action ?? ''} - ${track.title ?? ''}` : ''}`,
    `${interestLabel(client)}：${client.object_title ?? ''}`,
    `客户状态：${client.client_status_title || '-'}`,
    `最新跟进：${formatTime(client.last_revisit_time, 'y-m-d') || '尚未跟进'}`,
  ].join('\n')
}

/** Returns the fields of a demand that have a value, in the order of the form. */
export function demandRows(fields: FormFieldRecord[], demand: ClientDemandRecord) {
  return fields.flatMap(({ key = '', label }) => {
    const text = demand[`${key}_title`]
    const value = Array.isArray(text) ? text.map(({ title }) => title).join('、') : String(text || demand[key] || '')
    return value ? [{ label, value }] : []
  })
}
