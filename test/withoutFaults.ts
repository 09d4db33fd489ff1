// Runs before each test file.
import { afterAll, afterEach } from 'vitest'
import { expectNoFaults } from './faults'

afterEach(expectNoFaults)
// What ends with the file can fail, too.
afterAll(expectNoFaults)
