/*
 * Feeds hand-made touches to the swiper's listeners in the order start, move, end, and reads which
 * side onEnd reports. With a single picture, a swipe in either direction goes past an end.
 */
import { expect, test, vi } from 'vitest'
import { swiperScreen } from '@/views/house/photo/components/swiper-screen'

test.each<[touch: string, opened: string, pixels: number, sides: number[]]>([
  ['a tap during which the finger moves by three pixels', 'no other type', -3, []],
  ['a short swipe to the left', 'the next type', -20, [1]],
  ['a short swipe to the right', 'the previous type', 20, [-1]],
])('on the only picture of a type, %s opens %s', (_touch, _opened, pixels, sides) => {
  const onEnd = vi.fn()
  const { listeners } = swiperScreen({ length: () => 1, onEnd })
  // The finger starts at 190 and its height stays at 400, so the movement is purely horizontal.
  const fingerAt = (clientX: number) => ({ touches: [{ clientX, clientY: 400 }] }) as unknown as TouchEvent
  listeners.touchstartPassive(fingerAt(190))
  listeners.touchmovePassive(fingerAt(190 + pixels))
  listeners.touchend()
  expect(onEnd.mock.calls.flat()).toEqual(sides)
})
