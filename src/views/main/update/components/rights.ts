/** The table that compares what an ordinary and a senior role may do. The upgrade and the renewal each have their rules. */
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

/** The configs of these roles, one role after the other. */
export async function configsOf(roles: readonly Role[]): Promise<Config[]> {
  const answers = await Promise.all(roles.map(({ id }) => api.getRolereSourceConfigs({ role_id: id })))
  return answers.flatMap(({ data }) => data ?? [])
}

/** In the order in which each key first comes. */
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

/** Blocks by the kind's key, cells by the role's id. */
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

/** Blocks by the kind's title, cells by the role's title. */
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

/** What the ordinary role may publish and refresh in each market. */
export function summaryOf(configs: Config[], [low]: RolePair) {
  const told = configs.filter(
    (config) =>
      isOf(config, low) &&
      ['sales', 'rents'].includes(config.object_type) &&
      ['day', 'forever'].includes(config.cycle) &&
      ['refresh', 'publish'].includes(config.type),
  )
  // A role that fills both columns has come twice.
  const once = (block: Group) => grouped(block, nameOf).map(([config]) => config)
  return grouped(told, ({ object_type }) => object_type).map((block) => ({ title: titleOf(block), list: once(block) }))
}
