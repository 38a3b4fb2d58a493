/** The boxes of an MP4 or QuickTime file that say where, when and with which phone it was filmed. */
const DESCRIPTIONS = ['udta', 'meta', 'uuid']
const CONTAINERS = ['moov', 'trak']
const FREE_SPACE = Uint8Array.from('free', (letter) => letter.charCodeAt(0))

const typeOf = (box: DataView, at = 0) => String.fromCharCode(...[4, 5, 6, 7].map((byte) => box.getUint8(at + byte)))

/** Overwrites descriptions in place, because the file refers to its pictures by their offset. */
function blankDescriptions(boxes: Uint8Array) {
  const view = new DataView(boxes.buffer, boxes.byteOffset, boxes.byteLength)
  for (let at = 0, size; at + 8 <= boxes.length; at += size) {
    size = view.getUint32(at)
    if (size < 8) return
    const type = typeOf(view, at)
    const content = boxes.subarray(at + 8, at + size)
    if (CONTAINERS.includes(type)) blankDescriptions(content)
    if (!DESCRIPTIONS.includes(type)) continue
    boxes.set(FREE_SPACE, at + 4)
    content.fill(0)
  }
}

/** Copies a video without its metadata, such as where it was filmed. Of a large file, only the small boxes are read. */
export async function videoWithoutMetadata(video: File): Promise<File> {
  const parts: BlobPart[] = []
  let at = 0
  while (at + 16 <= video.size) {
    const header = new DataView(await video.slice(at, at + 16).arrayBuffer())
    const shortSize = header.getUint32(0)
    const size = shortSize === 1 ? Number(header.getBigUint64(8)) : shortSize
    // The last box may leave its size out.
    if (size < 8) break
    const box = video.slice(at, at + size)
    if (typeOf(header) === 'mdat') parts.push(box)
    else {
      const bytes = new Uint8Array(await box.arrayBuffer())
      blankDescriptions(bytes)
      parts.push(bytes)
    }
    at += size
  }
  return new File([...parts, video.slice(at)], video.name, { type: video.type })
}
