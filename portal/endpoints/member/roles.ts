/*
 * Derives the quotas of each role from one base table and a scale per role, and lists the plans
 * for a renewal. `ROLES` joins the city's roles with `SCALES` once at load time, and the role
 * search and the quota endpoint both read from it. The plans are the same for everybody, and only
 * their heading depends on the user's account type.
 */
import type { RoleResourceConfigRecord } from '@/api/records/member'
import { highestRole, roles as allRoles } from '../../city/users'
import type { Endpoints, Sent } from '../../core'
import { rolePlans } from '../../office/plans'

/** The size of a role's quotas, by its id. */
const SCALES: Record<number, number> = { 4: 1, 5: 4, 6: 10, 7: 6, 8: 1, 9: 3 }

/**
 * A role without an entry in `SCALES` becomes an empty array, which `flatMap` drops, so it appears
 * neither in the search nor in the quotas.
 */
const ROLES = allRoles.flatMap(({ role_id: id, account_type_key: key, role_title: title }) =>
  SCALES[id] ? { id, key, title, scale: SCALES[id] } : [],
)

const TITLES = {
  sales: '二手房',
  rents: '出租房',
  house_template: '房源模板',
  publish: '发布',
  refresh: '刷新',
  top: '置顶',
  day: '每日',
  month: '每月',
  forever: '总共',
}

type Key = keyof typeof TITLES

/**
 * These are the amounts at scale 1, and `configsOf` multiplies them. Role 5 has scale 4, so 5
 * sales a day become 20. Templates keep `num` 0 at every scale and carry their limits in
 * `limit_detail`, which for role 5 are '8' and 12.
 */
const RIGHTS: [object_type: Key, cycle: Key, type: Key, num: number][] = [
  ['sales', 'day', 'publish', 5],
  ['sales', 'forever', 'publish', 50],
  ['sales', 'day', 'refresh', 10],
  ['sales', 'month', 'top', 1],
  ['rents', 'day', 'publish', 3],
  ['rents', 'forever', 'publish', 30],
  ['rents', 'day', 'refresh', 10],
  ['house_template', 'forever', 'publish', 0],
]

/** Returns the quotas of a role. The ordinary roles have no free top promotions. */
const configsOf = ({ id: role_id, title: role_title, scale }: (typeof ROLES)[number]) =>
  RIGHTS.filter(([, , type]) => type !== 'top' || scale > 1).map(
    ([object_type, cycle, type, num]): Sent<RoleResourceConfigRecord> => ({
      role_id,
      role_title,
      object_type,
      object_type_title: TITLES[object_type],
      cycle,
      cycle_title: TITLES[cycle],
      type,
      type_title: TITLES[type],
      num: num * scale,
      limit_detail: object_type === 'house_template' ? [{ value: String(2 * scale) }, { value: 3 * scale }] : null,
    }),
  )

/** The roles, their quotas, and the plans to renew them. */
export const roles: Endpoints = {
  'GET admin/search/role': () =>
    [...new Set(ROLES.map(({ key }) => key))].map((key) => ({
      key,
      roles: ROLES.filter((role) => role.key === key).map(({ id, title }) => ({ id, title })),
    })),

  'GET user/update/role-resource-configs': ({ query }) =>
    ROLES.filter(({ id }) => id === Number(query.role_id)).flatMap(configsOf),

  'GET user/update/plans'(context) {
    const plans = rolePlans
      .all(context)
      .map(({ id, title, days, price }) => ({ id, title, effect_time: days, amount: price }))
    return [{ title: highestRole(context.me().account_type_key).role_title, account_updates: plans }]
  },
}
