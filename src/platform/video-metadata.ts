/**
 * The types of the boxes (sections of an MP4 or QuickTime file) that contain metadata, such as the GPS position, the
 * time and the phone model.
 */
const DESCRIPTIONS = ['udta', 'meta', 'uuid']
const CONTAINERS = ['moov', 'trak']
const FREE_SPACE = Uint8Array.from('free', (letter) => letter.charCodeAt(0))

const typeOf = (box: DataView, at = 0) => String.fromCharCode(...[4, 5, 6, 7].map((byte) => box.getUint8(at + byte)))

/**
 * Overwrites the boxes that contain metadata. Does not remove them, because the file refers to its frames by their byte
 * position.
 */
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

/**
 * Returns a copy of a video without its metadata, such as the GPS position. Does not load the frames into memory,
 * because a video can be large.
 */
export async function videoWithoutMetadata(video: File): Promise<File> {
  const parts: BlobPart[] = []
  let at = 0
  while (at + 16 <= video.size) {
    const header = new DataView(await video.slice(at, at + 16).arrayBuffer())
    const shortSize = header.getUint32(0)
    const size = shortSize === 1 ? Number(header.getBigUint64(8)) : shortSize
    // The last box (section) of a video file may have no size. It then extends to the end of the file.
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
