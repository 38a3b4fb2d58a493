/*
 * Reads push spaces over HTTP-style paths: one space whole and then by page, and after that
 * several spaces in one request.
 */
import { expect, test } from 'vitest'
import { openPortal } from '../support/portal'

const GUIDE = 'space_ma_1640922223'
const ADVERT = 'space_ma_1637217175'

test('a push space is returned completely or by page', async () => {
  const portal = openPortal()
  const whole = await portal.get<{ data: object[] }>('push/resources', { space_uid: GUIDE })
  expect(whole.data).toMatchObject({ space: { uid: GUIDE }, data: { length: 3 } })

  // Three records at two to a page leave a single one for page 2, the same that slice(2) keeps of
  // the whole answer.
  const second = await portal.get<{ data: object[] }>('push/resources', { space_uid: GUIDE, p: 2, page: 2 })
  expect(second.data.data).toEqual(whole.data.data.slice(2))
  expect(second.meta).toMatchObject({ current_page: 2, last_page: 2 })
})

test('several push spaces are returned by id, without unknown ones', async () => {
  const { data } = await openPortal().get('push/resources/inner', {
    space_uid: `${ADVERT},nothing`,
    inner_object_id: 5,
  })
  expect(Object.keys(data)).toEqual([ADVERT])
  expect(data).toHaveProperty([ADVERT, 'data', 0, 'inner_object_id'], 5)
})
