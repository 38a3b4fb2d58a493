/*
 * Answers questions about the site's configuration from the current settings, which are read on
 * each request, so that a changed setting shows in the next answer. The shape of a lookup depends
 * on its key and type, while menus come either from stored settings or, for the admin menu, from
 * the signed-in user.
 */
import { reply, required, select, validate, type Endpoints, type Handler } from '../../core'
import { setting, settings } from '../../settings'
import { adminMenu } from '../../settings/admin-menu'

/** Returns a single "group.field" in `message`, and everything else in `data`. */
const lookUp: Handler = (context) => {
  const { config_key: key = '', type = 'system', default: otherwise = '' } = context.query
  const { system, category } = settings(context)
  // Several names can be asked for at once: "a,b" returns an object with the keys `a` and `b`.
  if (type === 'category') return Object.fromEntries(key.split(',').map((name) => [name, category[name]]))
  // With a dot, as in "app_version.download_url", one value is returned, and `??` keeps an empty
  // string instead of replacing it by the default. Without a dot, as in "app_version", the whole
  // group is returned, or an empty object if it is unknown.
  return key.includes('.') ? reply({ message: setting(context, key) ?? otherwise }) : (system[key] ?? {})
}

/** Settings, menus, plugins and versions of the site. */
export const site: Endpoints = {
  'GET /system_setting.json': settings,
  'GET settings': lookUp,
  'GET server/settings': lookUp,

  'GET menu/gen'(context) {
    const { key, checked } = context.query
    if (key === 'admin_menu') return { key, nodes: adminMenu(context.me()) }
    // If several menus share a key, the last one wins.
    const menu = settings(context).menu.findLast((menu) => menu.key === key)
    return {
      key,
      title: menu?.title,
      nodes: select({ ...context, query: { checked } }, menu?.nodes ?? [], { by: ['checked'] }),
    }
  },

  'GET plugins': (db) =>
    Object.entries(settings(db).plugin).map(([name, { title, enabled }]) => ({ name, title, enabled })),

  'POST app-user'({ body }) {
    validate(body, { os: required('系统') })
  },

  /** Returns an update if the setting "app_version.download_url" is not empty. */
  'GET check/app-version': (db) =>
    setting(db, 'app_version.download_url') ? settings(db).system.app_version : reply({ message: 'ok' }),
}
