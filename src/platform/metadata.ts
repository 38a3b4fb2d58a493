import { setting } from '@/setting'
import { startTimer } from './away'
import { pictureWithoutMetadata } from './picture-metadata'
import { videoWithoutMetadata } from './video-metadata'

const copyOf = { image: pictureWithoutMetadata, video: videoWithoutMetadata }

/** The copy of the previous file. The next file waits for it, because large files at once need too much memory. */
let previous: Promise<unknown> = Promise.resolve()

const rejectOnAbort = (signal?: AbortSignal) =>
  new Promise<never>((_, reject) => signal?.addEventListener('abort', reject, { once: true }))

export class UnreadableFile extends Error {
  constructor(names: string) {
    super(`${names}无法读取，请选择其他文件`)
  }
}

/**
 * Returns a copy of a picture or a video without metadata, such as the GPS position. Call this for every file that
 * leaves the phone. Rejects with a message for the user if the file cannot be read or has an unknown format.
 */
export function withoutMetadata(kind: keyof typeof copyOf, file: File, signal?: AbortSignal): Promise<File> {
  async function copy() {
    signal?.throwIfAborted()
    // The phone may first have to download the file from a cloud. Do not let the next files wait for this forever.
    const timeout = new Promise<never>((_, reject) => startTimer(setting.networkTimeout, reject))
    const work = [copyOf[kind](file), rejectOnAbort(signal), timeout]
    const result = await Promise.race(work).catch(() => undefined)
    if (!result?.size) throw new UnreadableFile(file.name)
    return result
  }
  const copied = previous.then(copy)
  previous = copied.catch(() => {})
  return copied
}
