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

/** An icon's SVG element. It is empty until the drawings have come, and a neutral one for an unknown name. */
export function iconDrawing(name: string) {
  const drawing = drawings.value[name]
  if (!drawing) loadAll()
  return drawing ?? drawings.value.unknown ?? ''
}
