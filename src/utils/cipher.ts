/*
 * Turns a value into Base64-encoded JSON, encrypts that with AES in CBC mode, and encodes the
 * result in Base64 twice.
 */
import { cbc } from '@noble/ciphers/aes.js'
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { setting } from '@/setting'

const BLOCK = 16

const base64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))

/** Encrypts `value` in the server's own format. */
export function encrypt(value: unknown, keyText: string, iv = setting.taskCipherIv): string {
  const plain = utf8ToBytes(base64(utf8ToBytes(JSON.stringify(value))))
  // The cipher's own padding is off, so the length must be a multiple of 16: 20 bytes become 32,
  // but 16 stay 16.
  const zeroPadded = new Uint8Array(Math.ceil(plain.length / BLOCK) * BLOCK)
  zeroPadded.set(plain)
  // The key is 16 hex digits taken as text, not decoded to 8 bytes, which makes this AES-128.
  const key = utf8ToBytes(bytesToHex(md5(utf8ToBytes(keyText))).slice(0, BLOCK))
  return btoa(base64(cbc(key, utf8ToBytes(iv), { disablePadding: true }).encrypt(zeroPadded)))
}
