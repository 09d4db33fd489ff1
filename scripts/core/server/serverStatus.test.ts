import { expect, test } from 'vitest'
import { type ServerStatus, serverHasOpened } from './serverStatus'

test.each([
  ['2000-01-01 01:01:01', true],
  ['2999-01-01 08:00:00', false],
  ['明年', true],
  [20_300_101, true],
  [undefined, true],
])('with the opening time %s in the status file the server is open: %s', (SeverStartTime, isOpen) => {
  expect(serverHasOpened({ SeverStartTime } as ServerStatus)).toBe(isOpen)
})
