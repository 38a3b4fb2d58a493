import { state, type Db } from '../core'
import { categories, type Category } from './categories'
import { filters } from './filters'
import { fragments } from './fragments'
import { links } from './links'
import { menus, type Menu } from './menus'
import { districts, lines } from './places'
import { plugins } from './plugins'
import { seo } from './seo'
import { system } from './system'

type Fields = Record<string, unknown>

export interface SettingsDocument {
  system: Record<string, Fields>
  cate: Fields
  category: Record<string, Category>
  meta: Fields
  menu: Menu[]
  seo: Fields
  fragment: Fields
  plugin: Record<string, Fields>
  link: Fields
}

/** The published site settings, with the changes that were made through the demo's controls. */
export const settings = state((): SettingsDocument =>
  structuredClone({
    system,
    cate: { area: districts, 'area.area': districts, line: lines, 'line.metro': lines },
    category: categories,
    meta: filters,
    menu: menus,
    seo,
    fragment: fragments,
    plugin: plugins,
    link: links,
  }),
)

/** Returns the current value of a "group.field". */
export function setting(db: Db, key: string): unknown {
  const [group = '', field = ''] = key.split('.')
  return settings(db).system[group]?.[field]
}

/**
 * Changes a "group.field" or a whole "group". If the key starts with the name of a section, changes one of its entries
 * ("fragment.switch", "meta.saleList", "plugin.coins.enabled", "menu.mobile"). Null removes it.
 */
export function changeSetting(db: Db, key: string, value: unknown) {
  const document = settings(db)
  const steps = key.split('.')
  if (steps[0] === 'menu') {
    document.menu = document.menu.filter((menu) => menu.key !== steps[1])
    if (value !== null) document.menu.push({ ...(value as Menu), key: steps[1] ?? '' })
    return
  }
  if (!Object.hasOwn(document, steps[0] ?? '')) steps.unshift('system')

  const field = steps.pop() ?? ''
  let holder = document as unknown as Fields
  for (const step of steps) {
    if (!Object.hasOwn(holder, step)) Object.defineProperty(holder, step, { value: {}, ...ordinary })
    holder = holder[step] as Fields
  }
  if (value === null) delete holder[field]
  else Object.defineProperty(holder, field, { value, ...ordinary })
}

/** Keys come from requests. Properties are defined and not assigned, so that a key can never change a prototype. */
const ordinary = { enumerable: true, writable: true, configurable: true }
