import { random, times } from '../../portal/core'
import { pointAt } from '../../portal/settings/places'
import type { App } from '../../tests/support/app'
import { dragAcross, framesOf } from './frames'
import type { Figure } from './measurement'

const MARKERS = 300

/** Drags a map with many markers across the screen. */
export async function dragMap(app: App): Promise<Figure[]> {
  const dice = random('markers')
  const data = times(MARKERS, (id) => ({
    id,
    title: `第${id}实验小学`,
    map: pointAt(dice.int(-600, 600) / 100, dice.int(-1200, 1200) / 100),
  }))
  await app.fault({ path: 'map/list', body: { status: 'success', data } })
  await app.open('/sale/map/school')
  // Most markers are too close together to show their names.
  await app.screen.getByText(`第${MARKERS}实验小学`).waitFor({ state: 'attached' })
  await app.page.waitForLoadState('networkidle')

  const frames = await framesOf(app, dragAcross(120))
  // Check that the map has moved: only then it searches again.
  await app.page.waitForFunction(
    () => performance.getEntries().filter(({ name }) => name.includes('map/list')).length > 1,
  )
  return frames
}
