/** The table that compares the rights of an ordinary and a senior role. It differs between upgrades and renewals. */
import { api, type Id, type Numeric } from '@/api'
import type { RoleResourceConfigRecord as Config } from '@/api/records/member'

interface Role {
  id: Id
  title: string
}

/** The ordinary role, and the senior one. */
export type RolePair = readonly [low: Role, high: Role]

interface RightsRowRecord {
  name: string
  cells: Numeric[]
}

export interface RightsGroupRecord {
  title: string
  list: RightsRowRecord[]
}

type Group = [Config, ...Config[]]

const NONE = '-'

/** Loads the configs of several roles into one list, in the order of the roles. */
export async function configsOf(roles: readonly Role[]): Promise<Config[]> {
  const answers = await Promise.all(roles.map(({ id }) => api.getRolereSourceConfigs({ role_id: id })))
  return answers.flatMap(({ data }) => data ?? [])
}

/** Groups configs by a key, in the order in which the keys first occur. */
function grouped(configs: Config[], keyOf: (config: Config) => unknown): Group[] {
  return [...new Set(configs.map(keyOf))].map((key) => configs.filter((config) => keyOf(config) === key) as Group)
}

const nameOf = (config: Config) => [config.cycle_title, config.object_type_title, config.type_title].join('')
const titleOf = (block: Group) => block.at(-1)?.object_type_title ?? ''
const isTemplate = ({ object_type }: Config) => object_type === 'house_template'
const isOf = ({ role_id }: Config, role: Role) => String(role_id) === String(role.id)

const templateCount = ({ limit_detail }: Config) =>
  (limit_detail ?? []).reduce((sum, { value }) => sum + (Math.trunc(Number(value)) || 0), 0)

function tableOf(blocks: Group[], cellsOf: (row: Group) => (Numeric | undefined)[]): RightsGroupRecord[] {
  return blocks.map((block) => ({
    title: titleOf(block),
    list: grouped(block, nameOf).map((row) => ({
      name: nameOf(row[0]),
      cells: cellsOf(row).map((cell) => cell ?? NONE),
    })),
  }))
}

/** Returns the table for an upgrade, with groups by `object_type`, and columns by the role's id. */
export const upgradeRights = (configs: Config[], roles: RolePair) =>
  tableOf(
    grouped(configs, ({ object_type }) => object_type),
    ([first, second]) =>
      roles.map((role) => {
        if (!second) return isOf(first, role) ? first.num : NONE
        const own = isOf(first, role) ? first : second
        return isTemplate(first) ? templateCount(own) : own.num
      }),
  )

/** Returns the table for a renewal, with groups by `object_type_title`, and columns by the role's title. */
export const renewalRights = (configs: Config[], [low, high]: RolePair) =>
  tableOf(
    grouped(configs, ({ object_type_title }) => object_type_title),
    ([first, second]) => {
      if (isTemplate(first)) return [templateCount(first), second && templateCount(second)]
      if (second && !first.role_title) return [first, second].map(({ num }) => (Number(num) ? num : NONE))
      const cell = ({ role_title, num }: Config, role: Role) => (role_title === role.title ? num : NONE)
      return [cell(first, low), cell(second ?? first, high)]
    },
  )

/** Returns how much the ordinary role may publish and refresh in each market. */
export function summaryOf(configs: Config[], [low]: RolePair) {
  const told = configs.filter(
    (config) =>
      isOf(config, low) &&
      ['sales', 'rents'].includes(config.object_type) &&
      ['day', 'forever'].includes(config.cycle) &&
      ['refresh', 'publish'].includes(config.type),
  )
  // If both columns show the same role, its configs have been loaded twice.
  const once = (block: Group) => grouped(block, nameOf).map(([config]) => config)
  return grouped(told, ({ object_type }) => object_type).map((block) => ({ title: titleOf(block), list: once(block) }))
}
