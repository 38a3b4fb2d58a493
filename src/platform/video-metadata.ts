/** A video file consists of sections, which are called boxes. Boxes of these types contain metadata. */
const METADATA_BOXES = ['udta', 'meta', 'uuid']
const CONTAINER_BOXES = ['moov', 'trak']
const FREE_SPACE = Uint8Array.from('free', (letter) => letter.charCodeAt(0))

/** Reads the header of the box that starts at byte `at`. */
function boxAt(view: DataView, at: number, bytesLeft: number) {
  const shortSize = view.getUint32(at)
  const hasLongSize = shortSize === 1
  return {
    type: String.fromCharCode(...[4, 5, 6, 7].map((byte) => view.getUint8(at + byte))),
    // The size 0 means that the box contains all remaining bytes.
    size: hasLongSize ? Number(view.getBigUint64(at + 8)) : shortSize || bytesLeft,
    headerSize: hasLongSize ? 16 : 8,
  }
}

/** Overwrites metadata instead of removing it, because the file refers to its frames by their byte position. */
function blankMetadata(boxes: Uint8Array) {
  const view = new DataView(boxes.buffer, boxes.byteOffset, boxes.byteLength)
  let at = 0
  while (at + 16 <= boxes.length) {
    const { type, size, headerSize } = boxAt(view, at, boxes.length - at)
    if (size < headerSize) return
    const content = boxes.subarray(at + headerSize, at + size)
    if (CONTAINER_BOXES.includes(type)) blankMetadata(content)
    if (METADATA_BOXES.includes(type)) {
      boxes.set(FREE_SPACE, at + 4)
      content.fill(0)
    }
    at += size
  }
}

/**
 * Returns a copy of a video without its metadata, such as the GPS position. Does not load the frames into memory,
 * because a video can be large. A WebM file has no boxes, and is returned unchanged.
 */
export async function videoWithoutMetadata(video: File): Promise<File> {
  const parts: BlobPart[] = []
  let at = 0
  while (at + 16 <= video.size) {
    const header = new DataView(await video.slice(at, at + 16).arrayBuffer())
    const { type, size, headerSize } = boxAt(header, 0, video.size - at)
    if (size < headerSize) break
    const box = video.slice(at, at + size)
    if (CONTAINER_BOXES.includes(type) || METADATA_BOXES.includes(type)) {
      const bytes = new Uint8Array(await box.arrayBuffer())
      blankMetadata(bytes)
      parts.push(bytes)
    } else parts.push(box)
    at += size
  }
  return new File([...parts, video.slice(at)], video.name, { type: video.type })
}
