/*
 * Copies text through Capacitor's clipboard plugin, which is loaded only when `write` runs.
 */
import { service } from './service'

export const clipboard = service('clipboard', {
  async write(text: string): Promise<void> {
    const { Clipboard } = await import('@capacitor/clipboard')
    await Clipboard.write({ string: text })
  },
})
