/*
 * Fills one row of the skill list: the skill's button, its description, and a row height that
 * follows the length of the text.
 */
import type { SpellComp } from '#battle/hand/spells/SpellComp'
import type { Spell } from '#battle/spells/Spell'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { Component, type RichText } from '#engine'

/** One of the hero's skills, with what it does. */
export class BattlingInfoSpellComp extends Component {
  spellComp!: SpellComp
  text_desc!: RichText

  setData(spell: Spell): void {
    const prompt = SpellDataMgr.getSpellPromptData(spell.id)
    if (!prompt) return
    this.spellComp.enableTips = false
    this.spellComp.defaultEnableStatu = true
    this.spellComp.spell = spell
    this.text_desc.text = prompt.Desc ?? ''
    // The text's height is read a frame after the text is set. A text 104 high gives a row of 120.
    this.nextFrame(() => {
      this.node.height = this.text_desc.node.height + 16
    })
  }
}
