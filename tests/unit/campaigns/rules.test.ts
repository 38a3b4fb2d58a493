/*
 * Checks the calculations and texts behind votes, envelopes, games and topics. The functions get
 * plain records and return values, so nothing is mocked and the tests don't depend on each other.
 * Many counts are given as text in one place and as numbers in another, because the rules must
 * accept both.
 */
import { expect, test } from 'vitest'
import type { TopicRecord } from '@/api/records/campaign'
import { barWidth } from '@/views/com/envelope/components/points'
import { pairOf, searchPoint } from '@/views/com/topic/components/comparison'
import { gameShare, gridSteps, ruleData, wheelAngle } from '@/views/com/topic/components/game/rules'
import { boundRecord, projectIdOf, topicShare } from '@/views/com/topic/components/topic'
import { isVotedOut, percent, ruleSentence } from '@/views/com/vote/components/rules'

// A limit of 0 adds no clause, whether it is a number or text. The limit type decides between
// votes per day and votes in total, and the ban on repeated votes appears only if `vote_repeat` is
// given as 0.
test.for([
  [{ vote_limit: 0, voted_limit_hour: 0, voted_limit_day: '0' }, ''],
  [
    { vote_limit: '5', vote_limit_type: '1', vote_repeat: '0' },
    '，本次活动每个用户每天可投票数为：5票，不允许重复投票给同一投票对象',
  ],
  [
    { vote_limit: 2, vote_limit_type: 0, voted_limit_hour: 9 },
    '，本次活动每个用户有可投票数为：2票，投票对象每小时获票限制数为： 9票',
  ],
] as const)('the rules of a vote with %o', ([config, clauses]) => {
  expect(ruleSentence(config)).toBe(`投票规则：每个用户每次可投一票${clauses}`)
})

test('a candidate reads as voted only above the limit', () => {
  const voted = (auth_voted: number, vote_limit: number) =>
    isVotedOut({ id: 1, title: '', auth_voted }, { id: 1, title: '', config: { vote_limit } })
  expect([voted(0, 0), voted(1, 0), voted(3, 3), voted(4, 3)]).toEqual([false, true, false, true])
})

test("bars show whole percents, and an envelope's bar is scaled to 90 % until it is full", () => {
  // 29 of 100 guards the rounding: 0.29 * 100 is slightly below 29 in floating point, so cutting
  // it off would give 28. A total of 0 gives 0, and more than the total is capped at 100.
  expect([percent(1, 3), percent(29, 100), percent(5, 0), percent(9, 4)]).toEqual([33, 29, 0, 100])
  // With a goal of 10, 3 points are 30 percent, scaled by 0.9 to 27.
  const widths = [0, 3, 9, 10, 12].map((points) => barWidth({ id: 1, team_help_count: '10' }, points))
  expect(widths).toEqual(['0%', '27%', '81%', '100%', '100%'])
})

test.for([5, 8])('a wheel of %i turns on to the middle of every sector, draw after draw', (sectors) => {
  let angle = 0
  // The two zeros at the end draw the same sector twice in a row, which must still turn the wheel
  // by more than seven rounds.
  for (const sector of [...Array(sectors).keys(), 0, 0]) {
    const next = wheelAngle(angle, sector, sectors)
    expect(next - angle).toBeGreaterThan(7 * 360)
    expect((next + ((sector - 0.5) * 360) / sectors) % 360).toBe(0)
    angle = next
  }
  // Sector 2 of 8 has its middle at 1.5 * 45 = 67.5 degrees, and 3172.5 + 67.5 is exactly nine
  // rounds.
  expect(wheelAngle(0, 2, 8)).toBe(3172.5)
})

test('the light of the grid runs five rounds and then to the prize, from any cell', () => {
  for (let from = -1; from < 8; from++)
    for (let to = 0; to < 8; to++) {
      const steps = gridSteps(from, to)
      // The range from 42 to 49 holds eight consecutive numbers, so exactly one of them ends on
      // the wanted cell. From -1 to cell 0 it is 49.
      expect([(from + steps) % 8, steps >= 42, steps < 50]).toEqual([to, true, true])
    }
})

test('a game adds up its visitors, and mentions the booking form only if there is one', () => {
  const counted = { id: 1, share_title: '来', virtual_enrolls: '1', clicks: 2, clients: '3' }
  const titles = [counted, { ...counted, title: '奖' }, { ...counted, clients: undefined }].map(
    (each) => gameShare(each).title,
  )
  // 1 + 2 + 3 visitors make 6 despite the mix of text and numbers. If one of the counts is
  // missing, the whole sentence is left out.
  expect(titles).toEqual(['来已有人6围观', '来，已有人6围观', '来'])

  const lottery = { id: 1, appointment_award_times: 2 }
  expect(ruleData(lottery, false)).toEqual(['兑奖期限：', '本次活动最终解释权归团队所有'])
  expect(ruleData(lottery, true)[0]).toBe('获取抽奖次数方法：提交预约表单可获得抽奖2次。')
})

const house = (id: number) => ({ id, title: `楼盘${id}` })
const topic: TopicRecord = {
  id: 1,
  share_title: '专题',
  virtual_clicks: '100',
  clicks: '23',
  object: house(9),
  binds: [
    { object_id: 1, object: house(1), relate_id: 2, relate: house(2), share_title: '先' },
    { object_id: 1, object: house(1), relate_id: 3, relate: house(3), share_title: '后' },
  ],
}

test('a topic is about its last matching bind, or if public about its own project', () => {
  // Both binds match project 1 and the last one wins, while 100 virtual and 23 real clicks add up
  // to 123.
  expect(topicShare(topic, boundRecord(topic, '1')).title).toBe('后，已有123人围观')
  expect(boundRecord(topic, '7')).toBeUndefined()
  expect(projectIdOf(boundRecord({ ...topic, is_public: 1 }, '1'))).toBe(9)
})

test('a comparison takes the first pair that holds the project on either side', () => {
  const ids = (objectId?: string) => pairOf(topic, objectId).map(({ id }) => id)
  expect([ids('1'), ids('3'), ids('7'), ids()]).toEqual([[1, 2], [1, 3], [], []])
  // The two coordinates swap places and are cut to two decimals, not rounded: 30.256 becomes
  // 30.25, and 120.2065 becomes 120.2.
  expect([searchPoint('120.2065,30.256'), searchPoint('')]).toEqual(['30.25,120.2', undefined])
})
