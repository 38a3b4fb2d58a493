import type { Numeric } from '@/api'
import type { EnvelopeRecord } from '@/api/records/campaign'

export const needsPassphrase = ({ envelope_type }: EnvelopeRecord) => [1, 3].includes(Number(envelope_type))
export const needsPoints = ({ envelope_type }: EnvelopeRecord) => [2, 3].includes(Number(envelope_type))

export const missingPoints = ({ team_help_count }: EnvelopeRecord, points: Numeric = 0) =>
  Math.max(Number(team_help_count) - Number(points), 0) || 0

/** The bar keeps its last tenth for the last point, so that it never looks full before it is. */
export const barWidth = (envelope: EnvelopeRecord, points: Numeric = 0) =>
  `${missingPoints(envelope, points) ? Math.floor((Number(points) * 90) / Number(envelope.team_help_count)) : 100}%`
