/*
 * Starts a battle with its widgets and measures prompt texts on the real labels of the player's
 * own hand. The texts come from the prompt tables, with placeholders filled by a long name, and
 * sizeOf lays each one out and checks that it fits. The last test instead pins the exact wording
 * of a few briefs.
 */
import { expect, test } from 'vitest'
import { SpellMaps } from '#battle/spells/SpellMaps'
import type { SpellPromptRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Label } from '#engine'
import { startBattle } from '#test/battles/battle'
import { startWidgets } from '#test/widgets'
import { ownHand } from './cards/ownHand.pieces'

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
/**
 * One column may hold several wordings split by ';', and each is measured alone. A missing column
 * adds nothing, and '{0}' to '{9}' all become the long name.
 */
const asked = (row: SpellPromptRow) =>
  questions.flatMap(each => row[each]?.split(';') ?? []).map(text => text.replace(/\{\d\}/g, longestName))

/** Of its smallest letters. */
function sizeOf(label: Label, text: string): number {
  label.text = text
  const { pieces, width, lineCount } = label.laidOut()
  // A width up to 1 over the label's still passes. The text goes along as the message, so a
  // failure names its wording.
  expect([width <= label.node.width + 1, lineCount <= 1], text).toEqual([true, true])
  // Pieces without a size count as infinite and so never become the minimum.
  return Math.min(...pieces.map(piece => ('size' in piece ? piece.size : Number.POSITIVE_INFINITY)))
}

test('every question of every card and skill stands on its plate in full size, and below it what that does', async () => {
  await startWidgets()
  await startBattle()
  const { prompt, briefLabel, promptPlate } = ownHand().buttonbarArea
  expect(prompt.node.width).toBeLessThan(promptPlate.width)
  for (const row of [...SpellDataMgr.PromptMap.values(), ...SpellDataMgr.PromptRpsMap.values()]) {
    // A smallest size equal to the label's own means nothing was shrunk; briefs may shrink, but
    // must stay above 15.
    for (const text of asked(row)) expect(sizeOf(prompt, text), text).toBe(prompt.size)
    const brief = SpellMaps.createSpell(row.SpellId)?.brief
    if (brief) expect(sizeOf(briefLabel, brief), brief).toBeGreaterThan(15)
  }
})

test('a question that names two players and a card stands in one line, too', async () => {
  await startWidgets()
  await startBattle()
  const { prompt } = ownHand().buttonbarArea
  // Of two equal gods each is called by his seat as well.
  const named = [`3号位${longestName}`, '潘多拉魔盒', `4号位${longestName}`]
  prompt.text = StringUtils.Format(words_ch.askCancelAoe_prompt, ...named)
  expect(prompt.laidOut().lineCount).toBe(1)
})

test.each([
  ['雷电', '置于你的判定区。回合开始时判定，若为黑桃则受到3点法术伤害，否则移动到下一个目标'],
  ['射日弓', '每回合第一次进攻成功后，对目标追加2点法术伤害'],
  ['七十二变', '失去1点生命值，将1张公共牌按花色使用'],
])('%s says in one line all that matters to who uses it', async (name, brief) => {
  await startBattle()
  const row = [...SpellDataMgr.PromptMap.values()].find(each => each.Name === name)!
  expect(SpellMaps.createSpell(row.SpellId)?.brief).toBe(brief)
})
