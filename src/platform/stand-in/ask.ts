import { createApp } from 'vue'
import type { Outcome, Scene } from './scenes'
import StandInSheet from './stand-in-sheet.vue'

/** Opens the sheet for a scene. Resolves to the outcome that the user selects. */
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
