/*
 * Requests the picture of each emoji that names a file and checks that it is a PNG unlike the
 * others.
 */
import { expect, test, vi } from 'vitest'
import { openPortal } from '../support/portal'

vi.mock('@/setting', () => ({ setting: {} }))

test('every emoji of the app has a picture of its own', async () => {
  const { emoji } = await import('@/views/im/components/chat/emoji')
  const portal = openPortal()
  const pictures = new Set<string>()
  for (const { file, img } of emoji('/').values()) {
    if (!file) continue
    const answer = await portal.send(img)
    expect(answer.headers.get('content-type'), file).toBe('image/png')
    // Equal bodies collapse here, so a shared picture would lower the final count.
    pictures.add(await answer.text())
  }
  expect(pictures.size).toBe(114)
})
