import type { IconName } from '@/icons'

/** Casts a name from the server to `IconName`. If there is no such icon, `v-svg-icon` shows a neutral one. */
export const iconNamed = (name: string) => name as IconName
