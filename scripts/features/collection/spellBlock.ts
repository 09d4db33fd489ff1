import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import type { Node } from '#engine'
import { getSpellTypeName } from '#ui/view/values'
import { createAttributeLabel } from '#ui/view/widgetFactories'
import { AttriLabel } from './AttriLabel'

/** What a skill is called and does, as a block of this width; null for skills that the tables do not know. */
export function createSpellBlock(spellId: number, width: number, lineHeight = 0): Node | null {
  const spell = SpellDataMgr.getSpellData(spellId)
  const prompt = SpellDataMgr.getSpellPromptData(spellId)
  const block = spell && prompt && createAttributeLabel()?.need(AttriLabel)
  if (!block) return null
  block.changeSizeFont = true
  block.attriWidth = width
  if (lineHeight) block.setLineHeight(lineHeight)
  block.title = StringUtils.Format(words_ch.attribute_spell_title, getSpellTypeName(spell), prompt.Name)
  block.content = prompt.Desc ?? ''
  return block.node
}
