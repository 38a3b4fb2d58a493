import { colored, tinted } from 'virtual:icon-names'
import type { IconName } from '@/icons'

/** The icon for a name that the server sent: a neutral one when the app has none of that name. */
export const iconNamed = (name: string): IconName =>
  tinted.has(name) || colored.has(name) ? (name as IconName) : 'unknown'
