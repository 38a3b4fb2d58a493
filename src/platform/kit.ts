import { Capacitor, registerPlugin, type Plugin } from '@capacitor/core'

/**
 * Finds the Capacitor plugin for a vendor SDK: WeChat, Alipay, QQ, Weibo or a push provider. Each deployment has its
 * own contracts and keys, so it installs the plugins itself, with the methods of the `…Kit` interfaces.
 * docs/deployment.md describes them.
 *
 * @param purpose The missing function, for the error message.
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
