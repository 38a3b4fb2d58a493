/** The client books of brokers and advisers. */
import { houses } from '../city/houses'
import { accounts } from '../city/users'
import { daysAgo, inDays, table } from '../core'

export interface Client {
  id: number
  /** Whose client it is. */
  user_id: number
  client_name: string
  client_phone: string
  object_type: string
  object_id: number
  notice: string
  /** The answers to the site's questions about a demand, by their keys. */
  demand: Record<string, unknown>
  created_at: string
}

export interface Revisit {
  id: number
  user_id: number
  client_id: number
  method: string
  client_status: string
  status: string
  content: string
  date_next: string
  content_next: string
  deal_time?: string
  created_at: string
}

export const clients = table<Client>('Client', (db) => {
  const [agent, adviser] = [accounts.agent.id, accounts.adviser.id]
  // Not the first of the adviser's projects, on which a picker would start anyway.
  const project = houses.all(db).filter(({ adviser_ids }) => adviser_ids.includes(adviser))[1]
  return [
    {
      id: 1,
      user_id: agent,
      client_name: '王先生',
      client_phone: '13900003001',
      object_type: 'sales',
      object_id: 1,
      notice: '首套房，看重学区',
      demand: { budget: '200,300', rooms: ['3', '4'], area: '110' },
      created_at: daysAgo(2),
    },
    {
      id: 2,
      user_id: adviser,
      client_name: '李女士',
      client_phone: '139****3002',
      object_type: 'houses',
      object_id: project?.id ?? 0,
      notice: '',
      demand: {},
      created_at: daysAgo(9),
    },
  ]
})

/** The newest comes first. */
export const revisits = table<Revisit>('ClientRevisit', () => [
  {
    id: 1,
    user_id: accounts.agent.id,
    client_id: 1,
    method: '1',
    client_status: 'gao',
    status: '2',
    content: '已约好周六上午看房。',
    date_next: inDays(1),
    content_next: '提前一天确认时间',
    created_at: daysAgo(1),
  },
])
