import { Capacitor, registerPlugin, type Plugin } from '@capacitor/core'

/**
 * The seam for the makers' own kits (WeChat, Alipay, QQ, Weibo, a push provider), which come with
 * a deployment's own contracts and keys. The deployment installs a Capacitor plugin under the name that a service
 * passes here, with the methods of the `…Kit` interface beside it; the app finds it and needs no change.
 * docs/deployment.md says what each must do.
 *
 * @param purpose What the user is told is missing.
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
