import { Capacitor, registerPlugin, type Plugin } from '@capacitor/core'

/**
 * Gives access to the Capacitor plugin for a vendor's SDK, such as WeChat. Each operator of the app adds these plugins
 * themselves, because they need contracts and keys of their own. docs/deployment.md describes how.
 *
 * @param purpose What the plugin is for, such as "分享". The error message for a missing plugin contains this word.
 */
export function kit<Methods>(pluginName: string, purpose: string) {
  let plugin: (Methods & Plugin) | undefined

  const ifInstalled = () =>
    Capacitor.isPluginAvailable(pluginName) ? (plugin ??= registerPlugin<Methods & Plugin>(pluginName)) : undefined

  function required() {
    const installed = ifInstalled()
    if (!installed) throw new Error(`当前版本未开通${purpose}功能`)
    return installed
  }

  return { ifInstalled, required }
}
