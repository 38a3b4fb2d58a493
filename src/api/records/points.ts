import type { Flag, Id, Numeric } from '../types'

/** The state of the daily check-in, with which a user earns points once a day. */
export interface ClockLogRecord {
  has_clocked?: Flag
  user_point?: Numeric
  /** The number of days in a row on which the user has checked in. */
  coherent_days?: Numeric
  /** The points that the user gets for today's check-in. */
  award_point?: Numeric
  /** The points for the check-in on each of the next seven days, beginning with today. */
  clock_day_point?: Numeric[]
  clock_rule?: ClockRule
  task_list?: ClockTaskRecord[]
}

export interface ClockRule {
  value?: Numeric
  /** Higher rewards: after `coherent_days` days in a row, each check-in earns `award_points` points. */
  extra?: { coherent_days: Numeric; award_points: Numeric }[]
}

/** A task with which the user earns points: they have to stay on a certain page for `duration` seconds. */
export interface ClockTaskRecord {
  id: Id
  task_type_title?: string
  duration?: Numeric
  award_point_value?: Numeric
  /** Whether the user has already earned the points for the task today. */
  task_status?: Numeric | boolean
  object_type?: string
  object?: { account_type?: string }
  /** The id of the record, for example a listing, whose page the user has to view to complete the task. */
  bind_param?: Id
}

export interface PointLogRecord {
  id: number
  /** Whether the user has lost the points. Otherwise, they have earned them. */
  mode?: Numeric | boolean
  point: Numeric
  scene_title?: string
  created_at?: string
}
