import type { IconName } from '@/icons'

/** The icon for a name that the server sent. One that the app does not have is drawn as a neutral one. */
export const iconNamed = (name: string) => name as IconName
