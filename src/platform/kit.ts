import { Capacitor, registerPlugin, type Plugin } from '@capacitor/core'

/** Accesses a Capacitor plugin that the operators of the app add themselves. docs/deployment.md describes how. */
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
