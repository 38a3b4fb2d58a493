import { buildIfChanged } from '../../scripts/build'

/** Runs before the tests in a browser. */
export default () => Promise.all([buildIfChanged('demo'), buildIfChanged('bench')])
