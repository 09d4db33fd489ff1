/*
 * Checks what a handwritten status file does to the two decisions made from it: a start time that
 * is missing, a number or no date leaves the server open, and a version without four parts calls
 * for no update.
 */
import { expect, test } from 'vitest'
import { isNewerVersion, type ServerStatus, serverHasOpened } from './serverStatus'

test.each([
  ['2000-01-01 01:01:01', true],
  ['2999-01-01 08:00:00', false],
  ['明年', true],
  [20_300_101, true],
  [undefined, true],
])('with the opening time %s in the status file the server is open: %s', (SeverStartTime, isOpen) => {
  expect(serverHasOpened({ SeverStartTime } as ServerStatus)).toBe(isOpen)
})

test.each([
  ['1.0.3.0', '1.0.2.9', true],
  ['1.0.2.10', '1.0.2.9', true],
  ['1.0.2.9', '1.0.3.0', false],
  ['1.0.3', '1.0.2.9', false],
  [2, '1.0.2.9', false],
])('version %s in the status file sends version %s to the update: %s', (there, here, isNewer) => {
  expect(isNewerVersion(there as string, here)).toBe(isNewer)
})
