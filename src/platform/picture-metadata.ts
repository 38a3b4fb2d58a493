type Bytes = Uint8Array<ArrayBuffer>

const viewOf = ({ buffer, byteOffset, byteLength }: Bytes) => new DataView(buffer, byteOffset, byteLength)
const textAt = (bytes: Bytes, at: number, length: number) => String.fromCharCode(...bytes.subarray(at, at + length))

const EXIF = Uint8Array.from('Exif\0\0', (letter) => letter.charCodeAt(0))
const startsWithExif = (bytes: Bytes) => EXIF.every((byte, at) => bytes[at] === byte)

const JFIF = 0xe0
const ADOBE = 0xee

const ORIENTATION = 0x0112
const UPRIGHT = 1

/** Returns a picture's orientation, from 1 to 8. `tiff` is the content of the picture's EXIF data. */
function orientationOf(tiff: Bytes): number {
  const view = viewOf(tiff)
  const isLittleEndian = textAt(tiff, 0, 2) === 'II'
  try {
    const directory = view.getUint32(4, isLittleEndian)
    const end = directory + 2 + 12 * view.getUint16(directory, isLittleEndian)
    for (let entry = directory + 2; entry < end; entry += 12)
      if (view.getUint16(entry, isLittleEndian) === ORIENTATION) return view.getUint16(entry + 8, isLittleEndian)
  } catch {
    // The EXIF data is incomplete, so treat the picture as upright.
  }
  return UPRIGHT
}

/** Returns new EXIF content that contains the picture's orientation and nothing else. */
function orientationAlone(tiff: Bytes): Bytes {
  const bigEndianHeader = [77, 77, 0, 42, 0, 0, 0, 8]
  const entryCount = [0, 1]
  const orientationEntry = [1, 0x12, 0, 3, 0, 0, 0, 1, 0, orientationOf(tiff), 0, 0]
  const endOfList = [0, 0, 0, 0]
  return Uint8Array.of(...bigEndianHeader, ...entryCount, ...orientationEntry, ...endOfList)
}

/** Returns the index of the next segment in a JPEG. Each segment starts with 0xff and a code. */
function nextMarker(bytes: Bytes, from: number): number {
  for (let at = bytes.indexOf(0xff, from); at >= 0; at = bytes.indexOf(0xff, at + 1)) {
    const code = bytes[at + 1] ?? 0
    // A 0xff inside image data starts no segment. It is followed by 0 or by a code from 0xd0 to 0xd7.
    const isImageData = code === 0 || (code >= 0xd0 && code <= 0xd7)
    // Before a segment, 0xff can be repeated as padding.
    const isPadding = code === 0xff
    if (!isImageData && !isPadding) return at
  }
  return bytes.length
}

/** Returns the parts of a JPEG that are not metadata. */
function* jpegParts(bytes: Bytes) {
  const view = viewOf(bytes)
  yield bytes.subarray(0, 2)
  for (let at = nextMarker(bytes, 2), next; at + 4 <= bytes.length && bytes[at + 1] !== 0xd9; at = next) {
    next = nextMarker(bytes, at + 2 + view.getUint16(at + 2))
    const code = bytes[at + 1]!
    const content = bytes.subarray(at + 4, next)
    if (code === 0xe1 && startsWithExif(content)) {
      const tiff = orientationAlone(content.subarray(EXIF.length))
      yield* [Uint8Array.of(0xff, code, 0, 2 + EXIF.length + tiff.length), EXIF, tiff]
      continue
    }
    // Comments and application segments are metadata, except those that affect how the picture looks.
    const isComment = code === 0xfe
    const isApplication = code >= 0xe0 && code <= 0xef
    const affectsLook = code === JFIF || code === ADOBE || textAt(content, 0, 11) === 'ICC_PROFILE'
    if (affectsLook || !(isComment || isApplication)) yield bytes.subarray(at, next)
  }
  // Leave out everything after the end marker. Phones append more pictures and even videos there, with their own
  // metadata.
  const endMarker = Uint8Array.of(0xff, 0xd9)
  yield endMarker
}

const PNG_CHUNKS = /[A-Z]...|tRNS|cHRM|gAMA|iCCP|sBIT|sRGB|cICP|bKGD|pHYs|acTL|fcTL|fdAT/

function checksum(bytes: Bytes): number {
  let sum = -1
  for (const byte of bytes) {
    sum ^= byte
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 && 0xedb88320)
  }
  return ~sum
}

const bigEndian = (number: number) => Uint8Array.of(number >>> 24, number >>> 16, number >>> 8, number)

function* pngParts(bytes: Bytes) {
  const view = viewOf(bytes)
  yield bytes.subarray(0, 8)
  for (let at = 8, next, type; at + 12 <= bytes.length && type !== 'IEND'; at = next) {
    next = at + 12 + view.getUint32(at)
    type = textAt(bytes, at + 4, 4)
    if (type === 'eXIf') {
      const tiff = orientationAlone(bytes.subarray(at + 8, next))
      const chunk = Uint8Array.of(...bytes.subarray(at + 4, at + 8), ...tiff)
      yield* [bigEndian(tiff.length), chunk, bigEndian(checksum(chunk))]
    } else if (PNG_CHUNKS.test(type)) yield bytes.subarray(at, next)
  }
}

const WEBP_CHUNKS = /VP8.|ALPH|ANIM|ANMF|ICCP/
const XMP_FLAG = 4

function* webpParts(bytes: Bytes) {
  const view = viewOf(bytes)
  const chunks: Bytes[] = []
  for (let at = 12, next; at + 8 <= bytes.length; at = next) {
    const size = view.getUint32(at + 4, true)
    next = at + 8 + size + (size % 2)
    const type = textAt(bytes, at, 4)
    if (type === 'VP8X') bytes[at + 8]! &= ~XMP_FLAG
    if (type === 'EXIF') {
      const content = bytes.subarray(at + 8, next)
      const tiff = orientationAlone(startsWithExif(content) ? content.subarray(EXIF.length) : content)
      chunks.push(bytes.subarray(at, at + 4), Uint8Array.of(tiff.length, 0, 0, 0), tiff)
    } else if (WEBP_CHUNKS.test(type)) chunks.push(bytes.subarray(at, next))
  }
  view.setUint32(
    4,
    chunks.reduce((sum, { length }) => sum + length, 4),
    true,
  )
  yield* [bytes.subarray(0, 12), ...chunks]
}

const GIF_EXTENSION = 0x21
const GIF_IMAGE = 0x2c
const GIF_COMMENT = 0xfe
const GIF_APPLICATION = 0xff

function* gifParts(bytes: Bytes) {
  const colorsSize = (flags = 0) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0)
  let at = 13 + colorsSize(bytes[10])
  yield bytes.subarray(0, at)
  while (bytes[at] === GIF_EXTENSION || bytes[at] === GIF_IMAGE) {
    const start = at
    const label = bytes[at] === GIF_EXTENSION && bytes[at + 1]
    at += bytes[at] === GIF_IMAGE ? 11 + colorsSize(bytes[at + 9]) : 2
    while (bytes[at]) at += bytes[at]! + 1
    at++
    const isLoopCount = textAt(bytes, start + 3, 11) === 'NETSCAPE2.0'
    if (label !== GIF_COMMENT && (label !== GIF_APPLICATION || isLoopCount)) yield bytes.subarray(start, at)
  }
  yield Uint8Array.of(0x3b)
}

const FORMATS: [signature: RegExp, partsOf: (bytes: Bytes) => Iterable<Bytes>][] = [
  [/^\xff\xd8/, jpegParts],
  [/^\x89PNG/, pngParts],
  [/^RIFF[^]{4}WEBP/, webpParts],
  [/^GIF8/, gifParts],
  // A BMP file has no metadata.
  [/^BM/, (bytes) => [bytes]],
]

/**
 * Returns a copy of a picture without metadata such as the GPS position. Only the orientation is kept. Rejects if the
 * picture's format is unknown, because the file may contain the GPS position.
 */
export async function pictureWithoutMetadata(file: File): Promise<File> {
  const bytes = new Uint8Array(await file.arrayBuffer())
  const partsOf = FORMATS.find(([signature]) => signature.test(textAt(bytes, 0, 12)))?.[1]
  if (!partsOf) throw new Error('Unknown picture format')
  return new File([...partsOf(bytes)], file.name, { type: file.type })
}
