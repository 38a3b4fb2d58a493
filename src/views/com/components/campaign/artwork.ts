import { locationImage } from '@/utils'

/** Returns the URL of one of the server's fixed pictures. */
export const artwork = (name: string) => locationImage(name, '', true)

/** Returns a style with a background image: the site's own picture (`own`), or else the fixed one (`name`). */
export function ground(name?: string, own?: string) {
  const address = own || (name && artwork(name))
  return address ? { backgroundImage: `url(${JSON.stringify(address)})` } : undefined
}
