/*
 * Submits one filled form three times, against a dropped connection, a 502 with an HTML body and
 * then a healthy server, and checks that the typed values survive both failures.
 */
import { expect, test } from '../../support/journey'
import { field, fill, seesAfterPauses } from '../../support/steps'

const CREATE = 'admin/client/intention/create'
const typed = { 客户名称: '欧阳娜娜', 联系电话: '13912345678' }

test('a form keeps its values and can be submitted again after a lost or broken response', async ({ app }) => {
  await app.open('/main/crm/show', { as: 'agent' })
  await fill(app, typed)

  const failures = [{ drop: true }, { status: 502, body: '<h1>Bad Gateway</h1>' }]
  for (const [index, fault] of failures.entries()) {
    await app.fault({ path: CREATE, times: 1, ...fault })
    await app.tap('提交表单')
    await expect.poll(() => app.requests(CREATE)).toHaveLength(index + 1)
    await seesAfterPauses(app, '没有收到回复，可能已经提交成功，请先查看再重试')
    for (const [label, text] of Object.entries(typed)) expect(await field(app, label).inputValue()).toBe(text)
    // Skip the time until the message disappears.
    await app.ownPage.clock.runFor(10_000)
  }

  await app.tap('提交表单')
  // The two faults took requests 0 and 1, so index 2 is the retry that no fault touches.
  await expect.poll(async () => (await app.requests(CREATE))[failures.length]?.status).toBe(200)
})
