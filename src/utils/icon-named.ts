import type { IconName } from '@/icons'

/** Returns the icon for a name from the server. `v-svg-icon` shows a neutral icon for an unknown name. */
export const iconNamed = (name: string) => name as IconName
