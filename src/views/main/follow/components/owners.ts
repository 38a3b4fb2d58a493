import { api } from '@/api'

/** What can be followed up. `key` is the query field that names one of them. */
// oxfmt-ignore
export const owners = [
  { kind: 'sale', noun: '二手房', key: 'appointment_id', loadFun: api.getMainFollowSale, delFun: api.delMainFollowSale },
  { kind: 'rent', noun: '出租', key: 'appointment_id', loadFun: api.getMainFollowRent, delFun: api.delMainFollowRent },
  { kind: 'houses', noun: '新房', key: 'appointment_id', loadFun: api.getMainFollowHouses, delFun: api.delMainFollowHouses },
  { kind: 'brokersale', noun: '二手需求', key: 'demand_id', loadFun: api.getMainFollowBrokersale, delFun: api.delMainFollowBrokersale },
  { kind: 'brokerrent', noun: '出租需求', key: 'demand_id', loadFun: api.getMainFollowBrokerrent, delFun: api.delMainFollowBrokerrent },
] as const
