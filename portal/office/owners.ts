/** What members look for, and the homes that they entrust. */
import { accounts } from '../city/users'
import { daysAgo, table } from '../core'

export interface Demand {
  id: number
  user_id: number
  object_type: string
  community_id: string[]
  region: string
  shi: string
  ting: string
  mj: number
  zj: number
  jtyq: string
  xingming: string
  phone: string
  created_at: string
}

export interface Entrustment {
  id: number
  user_id: number
  object_type: string
  title: string
  /** A key of `ENTRUST_STATES`. */
  entrust: string
  /** The one broker that it is offered to; 0 for all. */
  be_entrust_id: number
  accept_id: number
  shi: string
  ting: string
  mj: number
  zj?: number
  czj?: number
  fd_name: string
  fd_phone: string
  created_at: string
}

export const ENTRUST_STATES: Record<string, string> = { 0: '待接受', 1: '已接受', 2: '已发布', 3: '已取消' }

const [user_id, name, phone] = [accounts.member.id, accounts.member.name, '13800000001']

export const demands = table<Demand>('Demand', () => {
  const wish = {
    user_id,
    xingming: name,
    phone,
    community_id: ['1', '2'],
    region: '101',
    ting: '2',
    created_at: daysAgo(3),
  }
  return [
    { ...wish, id: 1, object_type: 'sales', shi: '3', mj: 110, zj: 260, jtyq: '中高楼层，最好带车位。' },
    { ...wish, id: 2, object_type: 'rents', shi: '2', mj: 80, zj: 3200, jtyq: '近地铁，可以养猫。' },
  ]
})

export const entrustments = table<Entrustment>('Entrust', () => {
  const home = { user_id, fd_name: name, fd_phone: phone, be_entrust_id: 0, ting: '2', created_at: daysAgo(5) }
  return [
    {
      ...home,
      id: 1,
      object_type: 'sales',
      title: '滨江花园三房',
      entrust: '1',
      accept_id: accounts.agent.id,
      shi: '3',
      mj: 108,
      zj: 255,
    },
    {
      ...home,
      id: 2,
      object_type: 'rents',
      title: '春晓苑两房',
      entrust: '0',
      accept_id: 0,
      shi: '2',
      mj: 76,
      czj: 3000,
    },
  ]
})
