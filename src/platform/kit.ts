import { Capacitor, registerPlugin, type Plugin } from '@capacitor/core'

/**
 * Gives access to the Capacitor plugin for a vendor's SDK: WeChat, Alipay, QQ, Weibo or a push provider. The app does
 * not include these plugins, because each operator of the app has their own contracts and keys. They add the plugins
 * themselves, with the methods of the `…Kit` interfaces. docs/deployment.md describes how.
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
