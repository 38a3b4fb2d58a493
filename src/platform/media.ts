import { Capacitor } from '@capacitor/core'
import { showActionSheet } from '@/runtime/overlays'
import { setting } from '@/setting'
import { service } from './service'

export type ImageInfo =
  | { path: string; width: number; height: number; element: HTMLImageElement }
  | { path?: undefined; errMsg: string }

export type Source = 'album' | 'camera'

const ALBUM = 'Tenvara'

/** Named one by one, or an iPhone would hand over HEIC, which no portal takes, in place of JPEG. */
const PICTURES = 'image/jpeg,image/png,image/gif,image/webp'

/** The web view hands a file input to the phone's own chooser. Empty when the user backs out. */
async function chooseFiles(kind: 'image' | 'video', count: number, source?: Source): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', multiple: count > 1 })
  // Android's chooser, unlike that of iOS, does not offer the camera by itself.
  if (!source && Capacitor.getPlatform() === 'android') {
    const chosen = await showActionSheet(['拍摄', '从相册选择'])
    if (chosen === undefined) return []
    if (chosen === 0) source = 'camera'
  }
  if (source === 'camera') input.setAttribute('capture', 'environment')
  // Android opens the camera only for the whole kind.
  input.accept = kind === 'image' && source !== 'camera' ? PICTURES : `${kind}/*`
  input.hidden = true
  document.body.append(input)
  return new Promise((resolve) => {
    function finish() {
      resolve([...(input.files ?? [])].slice(0, count))
      input.remove()
    }
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    input.click()
  })
}

async function download(src: string): Promise<Blob> {
  const response = await fetch(src, { signal: AbortSignal.timeout(setting.networkTimeout) })
  if (!response.ok) throw new Error('图片下载失败')
  return response.blob()
}

function toDataUrl(picture: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(picture)
  })
}

async function saveOnPhone(picture: Blob) {
  const { Media } = await import('@capacitor-community/media')
  const path = await toDataUrl(picture)
  if (Capacitor.getPlatform() === 'ios') return void (await Media.savePhoto({ path }))

  // Android saves only into an album of the app's own.
  const findAlbum = async () => (await Media.getAlbums()).albums.find((album) => album.name === ALBUM)
  if (!(await findAlbum())) await Media.createAlbum({ name: ALBUM })
  await Media.savePhoto({ path, albumIdentifier: (await findAlbum())?.identifier })
}

function saveInBrowser(picture: Blob) {
  const href = URL.createObjectURL(picture)
  // The browser adds the extension that fits the picture's type.
  Object.assign(document.createElement('a'), { href, download: `${ALBUM}-${Date.now()}` }).click()
  setTimeout(() => URL.revokeObjectURL(href), setting.networkTimeout)
}

export const media = service('media', {
  /** At most `count` pictures from the album or the camera, without their metadata; none when the user backs out. */
  async chooseImages(count: number, source?: Source): Promise<File[]> {
    const files = await chooseFiles('image', count, source)
    if (!files.length) return files
    const { withoutMetadata } = await import('./picture-metadata')
    return Promise.all(files.map(withoutMetadata))
  },

  /** A video without its metadata. Rejects when the user backs out. */
  async chooseVideo(): Promise<File> {
    const [video] = await chooseFiles('video', 1)
    if (!video) throw new Error('未选择视频')
    const { videoWithoutMetadata } = await import('./video-metadata')
    return videoWithoutMetadata(video)
  },

  /** Loads a picture so that a canvas that draws it can still be exported. Never rejects. */
  imageInfo(src: string): Promise<ImageInfo> {
    return new Promise((resolve) => {
      const element = new Image()
      const fail = () => resolve({ errMsg: '图片加载失败' })
      setTimeout(fail, setting.networkTimeout)
      element.onerror = fail
      element.onload = () => resolve({ path: src, width: element.naturalWidth, height: element.naturalHeight, element })
      element.crossOrigin = 'anonymous'
      element.src = src
    })
  },

  /** Saves the picture at a web, blob or data address; in a browser it becomes a download. */
  async saveToAlbum(src: string): Promise<void> {
    const picture = await download(src)
    if (Capacitor.isNativePlatform()) await saveOnPhone(picture)
    else saveInBrowser(picture)
  },
})
