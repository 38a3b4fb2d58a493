import { readFileSync } from 'node:fs'
import type { TestProject } from 'vitest/node'
import { buildIfChanged } from '../../scripts/build'

/** Before the journeys: the builds that the chosen ones walk through. */
export default async function setup({ vitest }: TestProject) {
  const usesBench = vitest.state.getPaths().some((file) => readFileSync(file, 'utf8').includes('benchTest'))
  await Promise.all([buildIfChanged('demo'), usesBench && buildIfChanged('bench')])
}
