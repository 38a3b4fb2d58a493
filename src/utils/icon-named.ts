import type { IconName } from '@/icons'

/**
 * Tells TypeScript that a name from the server is the name of an icon. If there is no such icon, `v-svg-icon` shows a
 * neutral one.
 */
export const iconNamed = (name: string) => name as IconName
