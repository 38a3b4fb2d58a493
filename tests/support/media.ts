import type { Locator, Route } from 'playwright-core'
import type { App } from './app'
import { press } from './form'
import { expect } from './journey'

export interface ChosenFile {
  name: string
  mimeType: string
  buffer: Buffer
}

/** A PNG whose left half is red and whose right half is blue. */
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

/** Taps what opens the phone's chooser, and chooses those files in it. */
export async function chooseFiles(app: App, opener: Locator, ...files: ChosenFile[]) {
  const [chooser] = await Promise.all([app.page.waitForEvent('filechooser'), press(opener)])
  await chooser.setFiles(files)
}

/** Keeps every upload from now on waiting, until the test lets it through or breaks it by its number. */
export async function holdUploads(app: App) {
  const held: Route[] = []
  await app.page.route('**/upload/*', (route) => void (held[Number(route.request().headers().number)] = route))
  // Of uploads that are sent at once, the browser may let go a later one first.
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
    /** Answers the upload of that number as stored under `path`. */
    store: (at: number, path: string) => answer(at, { status: 'success', data: { path } }),
    refuse: (at: number, message: string) => answer(at, { status: 'error', data: { message } }),
    garble: async (at: number) => (await nth(at)).fulfill({ status: 502, body: 'Bad Gateway' }),
    drop: async (at: number) => (await nth(at)).abort(),
  }
}
