import type { Flag, Id, Numeric } from '../types'

/** The daily sign-in as it stands today. */
export interface ClockLogRecord {
  has_clocked?: Flag
  user_point?: Numeric
  /** The days in a row. */
  coherent_days?: Numeric
  /** What today's sign-in gives. */
  award_point?: Numeric
  /** What today's and the next six would give. */
  clock_day_point?: Numeric[]
  clock_rule?: ClockRule
  task_list?: ClockTaskRecord[]
}

export interface ClockRule {
  value?: Numeric
  /** From that many days in a row on, a sign-in gives more. */
  extra?: { coherent_days: Numeric; award_points: Numeric }[]
}

/** Points for staying on a page for `duration` seconds. */
export interface ClockTaskRecord {
  id: Id
  task_type_title?: string
  duration?: Numeric
  award_point_value?: Numeric
  /** Done today. */
  task_status?: Numeric | boolean
  object_type?: string
  object?: { account_type?: string }
  /** The id of the page's record. */
  bind_param?: Id
}

export interface PointLogRecord {
  id: number
  /** Set when the points were taken off. */
  mode?: Numeric | boolean
  point: Numeric
  scene_title?: string
  created_at?: string
}
