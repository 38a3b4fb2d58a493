/** Runs before each file of journeys; what it imports is loaded once for all files of a worker. */
import { aroundEach } from 'vitest'
import { ownExpect } from './journey'

aroundEach((run, { expect }) => ownExpect.run(expect, run))
