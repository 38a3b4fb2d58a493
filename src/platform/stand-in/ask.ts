import { createApp } from 'vue'
import type { Outcome, Scene } from './scenes'
import StandInSheet from './stand-in-sheet.vue'

/**
 * Shows a sheet in the demo, in place of the app that a real phone would open, such as WeChat. Resolves to the outcome
 * that the user selects in the sheet: success, cancel or failure.
 */
export function ask(scene: Scene): Promise<Outcome> {
  const host = document.createElement('div')
  const column = document.getElementById('app') ?? document.body
  column.append(host)

  return new Promise((resolve) => {
    const sheet = createApp(StandInSheet, {
      scene,
      onChoose: resolve,
      onClosed() {
        sheet.unmount()
        host.remove()
      },
    })
    sheet.mount(host)
  })
}
