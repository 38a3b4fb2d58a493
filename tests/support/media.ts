import type { Locator, Route } from 'playwright-core'
import type { App } from './app'
import { press } from './form'
import { expect } from './journey'

export interface ChosenFile {
  name: string
  mimeType: string
  buffer: Buffer
}

/** Creates a PNG with a red left half and a blue right half. */
export async function picture(app: App, name = 'photo.png', width = 400, height = 300): Promise<ChosenFile> {
  const data = await app.page.evaluate(
    (size) => {
      const canvas = Object.assign(document.createElement('canvas'), size)
      const context = canvas.getContext('2d')!
      for (const [half, color] of ['#f00', '#00f'].entries()) {
        context.fillStyle = color
        context.fillRect((half * size.width) / 2, 0, size.width / 2, size.height)
      }
      return canvas.toDataURL().split(',')[1]!
    },
    { width, height },
  )
  return { name, mimeType: 'image/png', buffer: Buffer.from(data, 'base64') }
}

/** Opens the phone's file chooser with a tap on `opener`, and selects the files. */
export async function chooseFiles(app: App, opener: Locator, ...files: ChosenFile[]) {
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), press(opener)])
  await chooser.setFiles(files)
}

/** Holds all further uploads. Resolves to functions that finish or fail an upload, given its number. */
export async function holdUploads(app: App) {
  const held: Route[] = []
  await app.page.route('**/upload/*', (route) => void (held[Number(route.request().headers().number)] = route))
  // Number the uploads, because the browser may send parallel ones in a different order.
  await app.page.evaluate(() => {
    const { send } = XMLHttpRequest.prototype
    let count = 0
    XMLHttpRequest.prototype.send = function (body) {
      this.setRequestHeader('number', String(count++))
      send.call(this, body)
    }
  })

  async function nth(at: number) {
    await expect.poll(() => held[at]).toBeDefined()
    return held[at]!
  }
  const answer = async (at: number, json: object) => (await nth(at)).fulfill({ json })

  return {
    /** Finishes the upload with this number, stored at `path`. */
    store: (at: number, path: string) => answer(at, { status: 'success', data: { path } }),
    refuse: (at: number, message: string) => answer(at, { status: 'error', data: { message } }),
    garble: async (at: number) => (await nth(at)).fulfill({ status: 502, body: 'Bad Gateway' }),
    drop: async (at: number) => (await nth(at)).abort(),
  }
}
