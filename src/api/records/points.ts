import type { Flag, Id, Numeric } from '../types'

/** The state of the user's daily sign-in, which earns points. */
export interface ClockLogRecord {
  has_clocked?: Flag
  user_point?: Numeric
  /** The number of days in a row on which the user has signed in. */
  coherent_days?: Numeric
  /** The points for today's sign-in. */
  award_point?: Numeric
  /** The points for signing in today and on each of the next six days. */
  clock_day_point?: Numeric[]
  clock_rule?: ClockRule
  task_list?: ClockTaskRecord[]
}

export interface ClockRule {
  value?: Numeric
  /** Higher rewards: after `coherent_days` days in a row, each sign-in earns `award_points` points. */
  extra?: { coherent_days: Numeric; award_points: Numeric }[]
}

/** A task that earns points: the user has to stay on a page for `duration` seconds. */
export interface ClockTaskRecord {
  id: Id
  task_type_title?: string
  duration?: Numeric
  award_point_value?: Numeric
  /** Whether the user has done the task today. */
  task_status?: Numeric | boolean
  object_type?: string
  object?: { account_type?: string }
  /** The id of the record whose page the task opens. */
  bind_param?: Id
}

export interface PointLogRecord {
  id: number
  /** Whether the points were deducted. Otherwise they were added. */
  mode?: Numeric | boolean
  point: Numeric
  scene_title?: string
  created_at?: string
}
