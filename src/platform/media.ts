import { Capacitor } from '@capacitor/core'
import { showActionSheet, showModal } from '@/runtime/overlays'
import { setting } from '@/setting'
import { openAppSettings } from './app-settings'
import { repeatIfAway, startTimer, wasAwaySince } from './away'
import { explainPermission } from './explain-permission'
import { service } from './service'

export type ImageInfo =
  | { path: string; width: number; height: number; element: HTMLImageElement }
  | { path?: undefined; errMsg: string }

export type Source = 'album' | 'camera'

const ALBUM = 'Tenvara'

/** Without this list, an iPhone would return HEIC files, which the portal does not accept. */
const PICTURES = 'image/jpeg,image/png,image/gif,image/webp'

async function offerCameraSettings() {
  const content = '请在手机的设置中允许使用相机'
  if (await showModal({ title: '无法使用相机', content, confirmText: '去设置' })) await openAppSettings()
}

/** Opens the phone's file chooser. Resolves to the selected files, or to an empty list if the user cancels. */
async function chooseFiles(kind: 'image' | 'video', count: number, source?: Source): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), { type: 'file', multiple: count > 1 })
  // Android's file chooser does not offer the camera.
  if (!source && Capacitor.getPlatform() === 'android') {
    const chosen = await showActionSheet(['拍摄', '从相册选择'])
    if (chosen === undefined) return []
    if (chosen === 0) source = 'camera'
  }
  input.accept = kind === 'image' ? PICTURES : 'video/*'
  if (source === 'camera') {
    await explainPermission('camera')
    input.setAttribute('capture', 'environment')
    // Android opens the camera only if `accept` is `image/*` or `video/*`.
    input.accept = `${kind}/*`
    const startedAt = performance.now()
    input.addEventListener('cancel', () => {
      // Android's camera covers the app. If nothing has covered the app, the user has refused the permission.
      if (Capacitor.getPlatform() === 'android' && !wasAwaySince(startedAt)) void offerCameraSettings()
    })
  }
  input.hidden = true
  document.body.append(input)
  return new Promise((resolve) => {
    function finish() {
      const files = [...(input.files ?? [])]
      const surplus = files.length - count
      // The file chooser cannot limit the number of files.
      if (surplus > 0)
        void showModal({
          title: '提示',
          content: `最多可选择${count}张图片，其余${surplus}张没有添加`,
          showCancel: false,
        })
      resolve(files.slice(0, count))
      input.remove()
    }
    input.addEventListener('change', finish)
    input.addEventListener('cancel', finish)
    input.click()
  })
}

/**
 * Downloads a picture without the browser's cache. A copy that an `<img>` has put there may lack the CORS headers,
 * because many servers only send them with responses to CORS requests.
 */
async function download(src: string): Promise<Blob> {
  const controller = new AbortController()
  startTimer(setting.networkTimeout, () => controller.abort(), { restarts: false })
  const response = await fetch(src, { signal: controller.signal, cache: 'reload' })
  if (!response.ok) throw new Error('图片下载失败')
  return response.blob()
}

function loadPicture(src: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const element = new Image()
    startTimer(setting.networkTimeout, reject, { restarts: false })
    element.onload = () => resolve(element)
    element.onerror = () => {
      element.onerror = reject
      // The cached copy may lack the CORS headers: see `download`.
      download(src)
        .then(toDataUrl)
        .then((data) => (element.src = data), reject)
    }
    // Without CORS, a canvas that contains the picture could not be exported.
    element.crossOrigin = 'anonymous'
    element.src = src
  })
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

  // On Android, the app can only save pictures to an album of its own.
  const findAlbum = async () => (await Media.getAlbums()).albums.find((album) => album.name === ALBUM)
  if (!(await findAlbum())) await Media.createAlbum({ name: ALBUM })
  await Media.savePhoto({ path, albumIdentifier: (await findAlbum())?.identifier })
}

function saveInBrowser(picture: Blob) {
  const href = URL.createObjectURL(picture)
  // The name has no file extension, because the browser adds one.
  Object.assign(document.createElement('a'), { href, download: `${ALBUM}-${Date.now()}` }).click()
  setTimeout(() => URL.revokeObjectURL(href), setting.networkTimeout)
}

export const media = service('media', {
  /** Lets the user select up to `count` pictures. Resolves to an empty list if the user cancels. */
  chooseImages: (count: number, source?: Source): Promise<File[]> => chooseFiles('image', count, source),

  /** Lets the user select a video. Resolves to an empty list if the user cancels. */
  chooseVideo: (): Promise<File[]> => chooseFiles('video', 1),

  /** Loads a picture. Never rejects: if this fails, the result has no `path`. */
  async imageInfo(src: string): Promise<ImageInfo> {
    try {
      const element = await repeatIfAway(() => loadPicture(src))
      return { path: src, width: element.naturalWidth, height: element.naturalHeight, element }
    } catch {
      return { errMsg: '图片加载失败' }
    }
  },

  /** Saves a picture from a web, blob or data URL in the phone's album. A browser downloads the picture instead. */
  async saveToAlbum(src: string): Promise<void> {
    const picture = await repeatIfAway(() => download(src))
    if (Capacitor.isNativePlatform()) await saveOnPhone(picture)
    else saveInBrowser(picture)
  },
})
