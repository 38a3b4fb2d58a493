import { locationImage } from '@/utils'

/** The address of one of the server's fixed pictures. */
export const artwork = (name: string) => locationImage(name, '', true)

/** A picture as a style's background image; the site's own goes before the fixed one. */
export function ground(name?: string, own?: string) {
  const address = own || (name && artwork(name))
  return address ? { backgroundImage: `url(${JSON.stringify(address)})` } : undefined
}
