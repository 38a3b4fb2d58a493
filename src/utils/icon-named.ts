import type { IconName } from '@/icons'

/** Lets a name from the server be used as an icon name. `v-svg-icon` shows a neutral icon if the name is unknown. */
export const iconNamed = (name: string) => name as IconName
