import { buildIfChanged } from '../../scripts/build'

/** Before the journeys: the builds that they walk through. */
export default async function setup() {
  await Promise.all([buildIfChanged('demo'), buildIfChanged('bench')])
}
