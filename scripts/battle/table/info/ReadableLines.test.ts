/*
 * Plays one sequence of prompt lines against a fake screen that keeps the last two texts, as
 * ReadableLines expects, with time advanced by hand.
 */
import { expect, test } from 'vitest'
import { loop } from '#engine'
import type { GameActionInfo } from '#ui/scene/GameActionInfo'
import { ReadableLines } from './ReadableLines'

test('what others do takes no line away before it was read; what concerns the player comes at once', () => {
  let shown: string[] = []
  const screen = {
    addInfo: (text: string) => void (shown = [...shown, text].slice(-2)),
    clearAllBubble: () => void (shown = []),
  } as unknown as GameActionInfo
  const lines = new ReadableLines()
  // The test counts 60 loop steps as one second.
  const wait = (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) loop.step()
  }
  for (const text of ['a', 'b', 'c']) lines.add(screen, text, false)
  expect(shown).toEqual(['a', 'b'])
  lines.add(screen, 'my wound', true)
  lines.clear(screen)
  expect(shown).toEqual(['b', 'my wound'])
  lines.add(screen, 'my armour', true, true)
  expect(shown).toEqual(['b', 'my wound'])
  wait(2)
  for (const text of ['d', 'e']) lines.add(screen, text, false)
  // After 2 seconds 'b' (1.8) has been read, so 'd' may replace it; 'my wound' (3) still holds 'e'
  // off.
  expect(shown).toEqual(['my wound', 'd'])
  wait(3)
  lines.clear(screen)
  expect(shown).toEqual([])
})
