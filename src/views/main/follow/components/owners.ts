import { api } from '@/api'

/** The types of records that can be followed up. `key` is the query field with the id, `loadClients` lists them. */
// oxfmt-ignore
export const owners = [
  { kind: 'sale', noun: '二手房', key: 'appointment_id', loadFun: api.getMainFollowSale, delFun: api.delMainFollowSale, loadClients: api.getMainAppointmentSale },
  { kind: 'rent', noun: '出租', key: 'appointment_id', loadFun: api.getMainFollowRent, delFun: api.delMainFollowRent, loadClients: api.getMainAppointmentRent },
  { kind: 'houses', noun: '新房', key: 'appointment_id', loadFun: api.getMainFollowHouses, delFun: api.delMainFollowHouses, loadClients: api.getMainAppointmentHouses },
  { kind: 'brokersale', noun: '二手需求', key: 'demand_id', loadFun: api.getMainFollowBrokersale, delFun: api.delMainFollowBrokersale, loadClients: api.getMainDemandBrokersale },
  { kind: 'brokerrent', noun: '出租需求', key: 'demand_id', loadFun: api.getMainFollowBrokerrent, delFun: api.delMainFollowBrokerrent, loadClients: api.getMainDemandBrokerrent },
] as const
