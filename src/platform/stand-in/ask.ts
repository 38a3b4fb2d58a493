import { createApp } from 'vue'
import type { Outcome, Scene } from './scenes'
import StandInSheet from './stand-in-sheet.vue'

/** Shows the sheet above everything, like another app. Resolves to the tapped button. */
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
