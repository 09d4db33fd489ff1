import { expect, test } from 'vitest'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { SpellDataMgr } from '#common/SpellDataMgr'
import type { SpellPromptRow } from '#common/tables'
import type { Label } from '#engine'
import { startBattle } from '#test/battle'
import { startWidgets } from '#test/widgets'
import { ownHand } from './ownHand.pieces'

const longestName = '瓦尔基里(敌)'
const questions = [
  'selectRole',
  'selectCard',
  'Selecting',
  'Finish',
  'FinishAfterDuel',
  'Trigger',
  'askOperate',
] as const
const asked = (row: SpellPromptRow) =>
  questions.flatMap(each => row[each]?.split(';') ?? []).map(text => text.replace(/\{\d\}/g, longestName))

/** Of its smallest letters. */
function sizeOf(label: Label, text: string): number {
  label.text = text
  const { pieces, width, lineCount } = label.laidOut()
  expect([width <= label.node.width + 1, lineCount <= 1], text).toEqual([true, true])
  return Math.min(...pieces.map(piece => ('size' in piece ? piece.size : Number.POSITIVE_INFINITY)))
}

test('every question of every card and skill stands on its plate in full size, and below it what that does', async () => {
  await startWidgets()
  await startBattle()
  const { prompt, briefLabel, promptPlate } = ownHand().buttonbarArea
  expect(prompt.node.width).toBeLessThan(promptPlate.width)
  for (const row of [...SpellDataMgr.PromptMap.values(), ...SpellDataMgr.PromptRpsMap.values()]) {
    for (const text of asked(row)) expect(sizeOf(prompt, text), text).toBe(prompt.size)
    const brief = SpellMaps.createSpell(row.SpellId)?.brief
    if (brief) expect(sizeOf(briefLabel, brief), brief).toBeGreaterThan(15)
  }
})
