/*
 * Checks two small promotions: a browse task that must be refused, and where the coin rain shows.
 */
import { expect, it } from 'vitest'
import { openPortal } from '../support/portal'

it('refuses a browse task that was not enciphered for the user', async () => {
  const portal = openPortal()
  const answer = await portal.as('member').get('task/end', { task: btoa(btoa('7-0-1-5')) })
  // Base64 applied twice is readable by anyone, so such a task must not be accepted.
  expect(JSON.stringify(answer)).toContain('任务参数错误')
})

it('shows the coin rain on the home page and some projects only', async () => {
  const portal = openPortal()
  const rains = async (query = {}) => (await portal.get('plugin/coins/is-show', query)).data.is_show
  // In order: no project, project 1, project 9.
  expect([await rains(), await rains({ object_id: 1 }), await rains({ object_id: 9 })]).toEqual([1, 1, 0])
})
