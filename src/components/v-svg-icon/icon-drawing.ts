import firstDrawings from 'virtual:first-icons'
import { shallowRef } from 'vue'

const drawings = shallowRef(firstDrawings)
let loading: Promise<void> | undefined

function loadAll() {
  loading ??= import('virtual:icons').then(
    (all) => void (drawings.value = all.default),
    () => void (loading = undefined),
  )
}

/** Returns the SVG element of an icon: "" until the icons have loaded, and a neutral icon for an unknown name. */
export function iconDrawing(name: string) {
  const drawing = drawings.value[name]
  if (!drawing) loadAll()
  return drawing ?? drawings.value.unknown ?? ''
}
