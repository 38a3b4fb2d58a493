import type { Flag, Id, Numeric } from '../types'

/**
 * The state of the daily check-in: once a day, a user can open the check-in page and tap a button there to earn points.
 */
export interface ClockLogRecord {
  has_clocked?: Flag
  user_point?: Numeric
  /** The number of days in a row on which the user has checked in. */
  coherent_days?: Numeric
  /** The points that the user gets for today's check-in. */
  award_point?: Numeric
  /** The points for the daily check-in on each of the next seven days. The first number is for today. */
  clock_day_point?: Numeric[]
  clock_rule?: ClockRule
  task_list?: ClockTaskRecord[]
}

export interface ClockRule {
  value?: Numeric
  /**
   * Higher rewards for the daily check-in: after `coherent_days` days in a row, each check-in earns `award_points`
   * points.
   */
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
  /** Whether the points were subtracted from the user's balance. Otherwise, they were added to it. */
  mode?: Numeric | boolean
  point: Numeric
  scene_title?: string
  created_at?: string
}
