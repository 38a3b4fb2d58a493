/*
 * Votes as members and visitors, on the board and on a candidate's page, and checks the limits,
 * the counts and the refusals. Expected counts are worked out from the votes read from the server
 * at the start plus the votes cast since, so a test must read them before it votes. Votes by other
 * users go in through direct requests while the page is open. Later tests cover entering a vote,
 * sharing a candidate and the page that lists the activities.
 */
import { cases } from '../../../portal/city/cases'
import { CAPTCHA_TEXT } from '../../../portal/city/users'
import { answerWith } from '../../support/form'
import { expect, test } from '../../support/journey'
import { button, cardWith } from '../../support/steps'
import { posterBy, shareBy } from './steps'

const hall = (name: keyof typeof cases.vote) => `/com/vote/board?id=${cases.vote[name]}`

test('a vote counts, and the limits hold', async ({ app }) => {
  // Delay the vote, so that its candidates load first.
  await app.fault({ path: 'vote/project/get', times: 1, delay: 1500 })
  await app.open(hall('onceEach'), { as: 'member' })
  const [first, second, third] = await app.read<{ title: string; votes: number }[]>(
    `vote/object/list?id=${cases.vote.onceEach}`,
  )
  // Leaves the dialog with the outcome open, so the caller has to close it before voting again.
  async function voteFor({ title }: { title: string }) {
    await cardWith(app, title).getByRole('button').click()
    await app.sees(`确定投${title}1票吗？`)
    await app.answer('确定')
  }

  await voteFor(first!)
  await app.sees(`当前${first!.votes + 1}票`)
  // The dialog and the card behind it must both show the new count.
  await cardWith(app, `${first!.votes + 1}票`).waitFor()
  // Each candidate accepts one vote here, so the dialog must not offer another.
  expect(await app.text('再投一票').count()).toBe(0)
  await app.tap('返回主页')
  await voteFor(first!)
  await app.sees('投票失败：不能重复投给同一对象')

  await voteFor(second!)
  await app.tap('返回主页')
  // The limit is reached before any confirmation appears, so this tap sends nothing.
  await cardWith(app, third!.title).getByRole('button').click()
  await app.sees('投票次数已用完')
  // The three are the first vote, its refused repeat and the vote for the second candidate.
  expect(await app.requests('vote/pick')).toHaveLength(3)
})

test("a vote keeps the search, and the dialog shows the current count with other users' votes", async ({ app }) => {
  await app.open(hall('brokers'), { as: 'member' })
  const [first, second] = await app.read<{ id: number; title: string; votes: number }[]>(
    `vote/object/list?id=${cases.vote.brokers}`,
  )
  await app.screen.getByLabel('搜索参赛对象').fill(first!.title)
  await app.tap('搜索')
  await app.misses(second!.title)
  // Another member votes while the page shows the old count. With 10 votes at the start, the
  // dialog must say 12: one from the agent and one from this member.
  await app.post('vote/pick', { object_id: first!.id }, 'agent')
  await cardWith(app, first!.title).getByRole('button').click()
  await app.answer('确定')
  await app.sees(`当前${first!.votes + 2}票`)
  // A list reloaded by the vote could bring the second candidate back, so the check waits until
  // loading has ended.
  await app.settled()
  expect(await app.text(second!.title).count()).toBe(0)
})

test('the dialog after a vote shows the candidate, even if the list no longer has them', async ({ app }) => {
  const [first, ...others] = await app.read<{ title: string; votes: number }[]>(
    `vote/object/list?id=${cases.vote.brokers}`,
  )
  await app.open(hall('brokers'), { as: 'member' })
  await cardWith(app, first!.title).getByRole('button').click()
  await app.sees(`确定投${first!.title}1票吗？`)
  // The list changes while the confirmation is open, so the reload after the vote no longer has
  // this candidate.
  await answerWith(app, 'vote/object/list', others)
  await app.answer('确定')
  // The card's disappearance proves that the new list has arrived, so the dialog below cannot be
  // drawing on the old one.
  await cardWith(app, first!.title).waitFor({ state: 'detached' })
  await app.sees(`当前${first!.votes + 1}票`)
})

test('a visitor can vote with a captcha, and gets a new one after a wrong answer', async ({ app }) => {
  await app.open(hall('captcha'))
  await app.sees('参赛顾问')
  await app.tap('给TA投票')
  const input = app.screen.getByPlaceholder('请输入图形验证码')
  await button(app, '确定').click()
  await app.sees('请先输入验证码')
  await input.fill('0000')
  await input.press('Enter')
  await app.sees('投票失败：验证码错误')
  // The wrong answer is cleared only after the refusal, so the field is polled. Otherwise the next
  // `fill` might itself be wiped.
  await expect.poll(() => input.inputValue()).toBe('')
  await input.fill(CAPTCHA_TEXT)
  await button(app, '确定').click()
  await app.sees('再投一票(2)')
})

for (const [name, label, refusal] of [
  ['houses', '投票', '请先登录'],
  ['enrolsAdvisers', '给TA投票', '活动尚未开始，赶紧去报名吧'],
  ['endedHouses', '投票', '活动已结束'],
] as const)
  test(`visitors cannot vote in "${name}"`, async ({ app }) => {
    await app.open(hall(name))
    await app.sees('总投票数')
    await app.tap(label)
    await app.sees(refusal)
    // Each refusal comes without asking how many votes are left.
    expect(await app.requests('vote/project/rest')).toEqual([])
  })

test('only advisers can enter a vote for advisers, and they are then listed', async ({ app }) => {
  await app.open(hall('enrolsAdvisers'), { as: 'agent' })
  await app.tap('我要参加')
  await app.sees('置业顾问类型投票只允许置业顾问类型会员报名！')
  await app.answer('确定')
  // After the refusal the agent must still be on the board, not on the entry form.
  await app.at('commonVoteBoard')

  await app.open(hall('enrolsAdvisers'), { as: 'adviser' })
  await app.tap('我要参加')
  await app.screen.locator('[contenteditable=true]').fill('请投我一票')
  await app.tap('立即报名')
  await app.at('commonVoteBoard')
  await cardWith(app, '苏婉').waitFor()
  const entries = app.screen.getByRole('listitem').filter({ hasText: '参赛总数量' })
  // The text must begin with exactly 2. The anchor and the space keep 12 or 20 from matching.
  await expect.poll(() => entries.textContent()).toMatch(/^2\s/)
  await app.tap('我的投票')
  await cardWith(app, '苏婉').getByText('编辑').waitFor()
})

test('a candidate is voted for, shared in plain text, and canvassed for with a poster', async ({ app }) => {
  await app.open('/com/vote/detail?id=1', { as: 'member' })
  await app.sees('128')
  await app.tap('投TA一票')
  await app.answer('确定')
  await app.tap('返回主页')
  // Waiting for the old figure to vanish shows that the page has replaced 128, not merely added
  // 129 elsewhere.
  await app.misses('128')
  await app.sees('129')
  expect((await shareBy(app, '分享')).summary).toBe('带看过的每一套房，我都先替您看过一遍。')
  // These are the poster's own pixels, so the picture has 1280 by 2272.
  expect(await posterBy(app, '帮TA拉票')).toEqual([320, 568])
  // The list has one entry, so the code is requested once, and its path has no leading slash.
  expect(await app.requests('qrcode')).toMatchObject([{ query: { path: 'com/vote/detail?id=1' } }])
})

test('each vote of a visitor adds one to the figure on the page and in the dialog', async ({ app }) => {
  const [{ id, votes }] = await app.read<[{ id: number; votes: number }]>(`vote/object/list?id=${cases.vote.captcha}`)
  await app.open(`/com/vote/detail?id=${id}`)
  await app.tap('投TA一票')
  // With 10 votes at the start, the rounds expect 11, 12 and 13, while the votes left fall from 2
  // to 0.
  for (const count of [1, 2, 3]) {
    await app.screen.getByPlaceholder('请输入图形验证码').fill(CAPTCHA_TEXT)
    await button(app, '确定').click()
    await app.sees(`再投一票(${3 - count})`)
    await app.settled()
    await app.sees(`当前${votes + count}票`)
    // The exact match finds the bare figure on the page and passes over the dialog's sentence,
    // which contains the same number.
    await app.screen
      .getByText(String(votes + count), { exact: true })
      .first()
      .waitFor()
    // After the third round no vote is left to go on with.
    if (count < 3) await app.tap(/再投一票/)
  }
})

test('the activity centre lists the enabled plugins and opens the prizes', async ({ app }) => {
  // The lottery stays switched off in each case, so only the other two plugins decide what is
  // listed.
  const plugins = (coins: boolean, envelope: boolean) => ({
    as: 'member',
    settings: {
      'plugin.coins.enabled': coins,
      'plugin.red-envelope.enabled': envelope,
      'plugin.house-lottery.enabled': false,
    },
  })
  await app.open('/plugin/apply', plugins(false, false))
  await app.sees('您暂无可参与的活动')
  await app.open('/plugin/apply', plugins(true, true))
  await app.sees('中奖纪录')
  expect(await app.screen.locator('section h2').allTextContents()).toEqual(['红包雨'])
  await app.open('/plugin/apply', plugins(true, false))
  await app.tap('中奖纪录')
  await app.tap('4000000000')
  // The call is turned into text, so the number is found wherever it stands among the arguments.
  await expect.poll(async () => JSON.stringify(await app.phoneCalls('dialler', 'call'))).toContain('4000000000')
})
