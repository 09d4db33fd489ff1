/*
 * Feeds reports to `takeReport` and counts what reaches a silenced `console.warn`.
 */
import { expect, test, vi } from 'vitest'
import type { GameServer } from '#server/GameServer'
import { takeReport } from './reports'

test('what many pages report is told once, without phone numbers, and one visitor cannot fill the log', () => {
  const told = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const server = {} as GameServer
  const report = (clientIp: string, msg: string) =>
    takeReport(server, clientIp, `data=${JSON.stringify({ msg, acc: '13812345678', uid: clientIp })}`)
  // The two differ in `uid` but share `msg`, which is what identifies a report.
  report('a', 'no such card')
  report('b', 'no such card')
  expect(told.mock.calls.map(line => line.join(' '))).toEqual([expect.stringMatching(/no such card.*138\*{4}5678/)])
  // Each message is new, so only the limit per visitor can hold these back.
  for (let i = 0; i < 100; i++) report('c', `${i}`)
  expect(told.mock.calls.length).toBeLessThan(30)
  takeReport(server, 'd', 'not even {JSON')
  expect(told).toHaveBeenLastCalledWith(expect.anything(), '"not even {JSON"')
  told.mockRestore()
})
