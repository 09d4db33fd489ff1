/*
 * Plays lobby visits on three successive days against one set of dots and checks which of them
 * markToday makes small. What it remembers passes between the calls through local storage, so
 * their order matters.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { markToday } from './dotsOfToday'

const at = (time: string) => +new Date(time) / 1000

test('what called yesterday already is small today, until it has been looked at', () => {
  const dots = [1, 2, 3].map(warningType => ({ warningType, isDue: false, isOld: false }))
  const look = (time: string, ...due: number[]) => {
    GameCore.serverTimeStamp = at(time)
    for (const dot of dots) dot.isDue = due.includes(dot.warningType)
    markToday(dots as unknown as WarningComponent[])
    return dots.filter(({ isOld }) => isOld).map(({ warningType }) => warningType)
  }
  expect(look('2026-03-05 20:00', 1, 2)).toEqual([])
  expect(look('2026-03-06 09:00', 1, 2, 3)).toEqual([1, 2])
  // Type 2 is not due here and drops out of the stored list, so it calls anew at 11:00.
  expect(look('2026-03-06 10:00', 1, 3)).toEqual([1])
  expect(look('2026-03-06 11:00', 1, 2, 3)).toEqual([1])
  // The sign-in has a new present.
  expect(look('2026-03-07 09:00', 1, 3)).toEqual([1])
})
