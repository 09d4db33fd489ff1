import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { type Node, sprite } from '#engine'
import { getSpellTypeName } from '#ui/describe/values'
import { createAttributeLabel } from '#ui/prefabs/widgetFactories'
import { AttriLabel } from './AttriLabel'

/** The room for a skill's sign beside its block. */
export const spellSign = 84

/** Lays the block on a plate, with the skill's sign on the left. */
export function frameSpell(block: Node, spellId: number): Node {
  const texts = block.need(AttriLabel)
  const { bg, titleLabel, contentLabel } = texts
  bg.active = false
  titleLabel.node.x = 0
  for (const { node } of [titleLabel, contentLabel]) node.y -= 6
  const size = { w: block.width + spellSign + 12, h: block.height, x: -spellSign, anchorX: 0, anchorY: 1 }
  texts.standOn(sprite('plate', { picture: 'kit/row', ...size }).node)
  block.addChild(sprite('sign', { picture: `skill/${spellId}`, w: 62, h: 62, x: -spellSign / 2, y: -46 }).node)
  return block
}

/**
 * What a skill is called and does, as a block of this width, and below it what its designer says of it; null for skills
 * that the tables do not know.
 */
export function createSpellBlock(spellId: number, width: number, lineHeight = 0, saying = ''): Node | null {
  const spell = SpellDataMgr.getSpellData(spellId)
  const prompt = SpellDataMgr.getSpellPromptData(spellId)
  const block = spell && prompt && createAttributeLabel()?.need(AttriLabel)
  if (!block) return null
  block.changeSizeFont = true
  block.attriWidth = width
  if (lineHeight) block.setLineHeight(lineHeight)
  block.title = StringUtils.Format(words_ch.attribute_spell_title, getSpellTypeName(spell), prompt.Name)
  const quoted = saying.trim() && `\n<color=#a2afc8>${playerText(saying.trim())}</color>`
  block.content = (prompt.Desc ?? '') + quoted
  return block.node
}
