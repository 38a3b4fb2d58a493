/** Runs before each file of unit tests: a worker's files share its browser, but each has the app's modules to itself. */
import { vi } from 'vitest'

vi.resetModules()
