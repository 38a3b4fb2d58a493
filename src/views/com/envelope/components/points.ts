import type { Numeric } from '@/api'
import type { EnvelopeRecord } from '@/api/records/campaign'

export const needsPassphrase = ({ envelope_type }: EnvelopeRecord) => [1, 3].includes(Number(envelope_type))
export const needsPoints = ({ envelope_type }: EnvelopeRecord) => [2, 3].includes(Number(envelope_type))

export const missingPoints = ({ team_help_count }: EnvelopeRecord, points: Numeric = 0) =>
  Math.max(Number(team_help_count) - Number(points), 0) || 0

/**
 * Returns the bar's width. The last 10% only appear with the last point, so that the bar never looks full too early.
 */
export const barWidth = (envelope: EnvelopeRecord, points: Numeric = 0) =>
  `${missingPoints(envelope, points) ? Math.floor((Number(points) * 90) / Number(envelope.team_help_count)) : 100}%`
