import { buildIfChanged } from '../../scripts/build'

/** Runs before the tests in a browser. Both runners take only a function as its result, so it has none. */
export default async function buildForTests(): Promise<void> {
  await Promise.all([buildIfChanged('demo'), buildIfChanged('bench'), buildIfChanged('example')])
}
