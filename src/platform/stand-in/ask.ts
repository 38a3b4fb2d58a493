import { createApp } from 'vue'
import type { Outcome, Scene } from './scenes'
import StandInSheet from './stand-in-sheet.vue'

/** Asks the user for the outcome of an operation that the demo cannot carry out, such as a payment. */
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
