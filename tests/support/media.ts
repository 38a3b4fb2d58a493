import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Locator, Route } from 'playwright-core'
import sharp from 'sharp'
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

/** Serves a picture like a cloud storage: with CORS headers only for CORS requests. Resolves to its URL. */
export async function servePicture({ mimeType, buffer }: ChosenFile) {
  const server = createServer(({ headers }, response) => {
    if (headers.origin) response.setHeader('access-control-allow-origin', headers.origin)
    response.setHeader('cache-control', 'max-age=3600').setHeader('content-type', mimeType).end(buffer)
  }).listen(0, '127.0.0.1')
  server.unref()
  await once(server, 'listening')
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}/picture.png`
}

/** Creates a photo as a phone does: turned by its orientation, and with the place where it was taken. */
export async function photoWithPlace(): Promise<ChosenFile> {
  const buffer = await sharp({ create: { width: 60, height: 40, channels: 3, background: '#d22' } })
    .withExif({ IFD3: { GPSLatitude: '31/1 13/1 49/1' } })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer()
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer }
}

/** Expects that a stored photo still has its orientation, but no other metadata. */
export async function expectNoPlace(url: string) {
  const stored = await sharp(await (await fetch(url)).arrayBuffer()).metadata()
  expect([stored.orientation, stored.exif!.length < 40]).toEqual([6, true])
}

/** Makes the phone slow at reading files. */
export function slowDownReading(app: App, delay = 2000) {
  return app.page.evaluate((milliseconds) => {
    const { arrayBuffer } = Blob.prototype
    Blob.prototype.arrayBuffer = async function () {
      await new Promise((resolve) => setTimeout(resolve, milliseconds))
      return arrayBuffer.call(this)
    }
  }, delay)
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
