import type { Numeric } from '@/api'
import type { VoteConfig, VoteObjectRecord, VoteProjectRecord } from '@/api/records/vote'
import { hasPassed, isOff, isOn } from '@/utils'

export const FOLD_WORDS = ['展开全部', '收起介绍'] as const

/** Whether the candidates are shown as places: projects and communities. All others are shown as people. */
export const isPlace = ({ object_type }: { object_type?: string } = {}) =>
  object_type === 'houses' || object_type === 'communities'

export const hasEnded = (project?: VoteProjectRecord) => hasPassed(project?.end_time)

/** Whether the user has given this candidate more votes than the limit. */
export const isVotedOut = ({ auth_voted }: VoteObjectRecord, project?: VoteProjectRecord) =>
  Number(auth_voted) > Math.max(Number(project?.config?.vote_limit), 0)

export function ruleSentence(config?: VoteConfig): string {
  const { vote_limit, vote_limit_type, vote_repeat, voted_limit_hour, voted_limit_day } = config ?? {}
  const limited = Number(vote_limit) > 0
  return [
    '投票规则：每个用户每次可投一票',
    limited && isOff(vote_limit_type) && `本次活动每个用户有可投票数为：${vote_limit}票`,
    limited && isOn(vote_limit_type) && `本次活动每个用户每天可投票数为：${vote_limit}票`,
    isOn(vote_repeat) && '允许重复投票给同一投票对象',
    isOff(vote_repeat) && '不允许重复投票给同一投票对象',
    Number(voted_limit_hour) > 0 && `投票对象每小时获票限制数为： ${voted_limit_hour}票`,
    Number(voted_limit_day) > 0 && `投票对象每天获票限制数为： ${voted_limit_day}票`,
  ]
    .filter(Boolean)
    .join('，')
}

/** Returns a candidate's share of all votes in percent, rounded down. */
export const percent = (votes?: Numeric, all?: Numeric) =>
  Number(votes) > 0 && Number(all) > 0 ? Math.min(Math.floor((Number(votes) * 100) / Number(all)), 100) : 0
