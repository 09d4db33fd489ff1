/*
 * Fills one entry in the list of what lasts on a hero. show takes a buff from a message and
 * showSpell a skill by its id, but both write the same five parts and end by fitting the height,
 * so an entry can be used again for either.
 */
import { buffDuration, buffEffect, sourceLine } from '#battle/seats/icons/buffTexts'
import { BattleMgr } from '#battle/state/BattleMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word } from '#common/texts/words_ch'
import { Component, type Label, type RichText, type Sprite } from '#engine'
import type { logicmsg } from '#schema/messages'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'

/**
 * Id 0 means that nobody is named as the source, and no role is looked up for it.
 */
const nameOf = (roleId: number) => (roleId ? BattleMgr.getRoleById(roleId)?.heroNameDesc : undefined)

/** Something that lasts on a hero: a buff, or a skill that is shown like one. */
export class BattlingBuffItemComp extends Component {
  icon!: Sprite
  buffName!: Label
  desc!: RichText
  typeName!: Label
  orgin!: RichText

  override onLoad(): void {
    // Texts without a LabelSizeChangeComponent are passed over and keep their font.
    for (const { node } of [this.buffName, this.typeName, this.desc, this.orgin]) {
      node.get(LabelSizeChangeComponent)?.setFont()
    }
  }

  /**
   * A skill has no type to show, so the text of an earlier buff is cleared. Without a roleId no
   * source is named.
   */
  showSpell(spellId: number, roleId = 0): void {
    const row = SpellDataMgr.getSpellData(spellId)
    this.icon.picture = `battle/hero/buff_${row?.ShowIconId}`
    this.buffName.text = row?.Name ?? ''
    this.typeName.text = ''
    this.desc.text = SpellDataMgr.getSpellPromptData(spellId)?.Desc ?? ''
    this.orgin.text = sourceLine(nameOf(roleId))
    this.resizeContent()
  }

  show(buff: logicmsg.CNotifyRoleBuffEffect): void {
    const row = SpellDataMgr.getBuff(buff.buff_id)
    this.icon.picture = `battle/hero/buff_${row?.IconId}`
    this.buffName.text = row?.Name ?? ''
    this.typeName.text = (row?.BuffType && word(`bufftype_${row.BuffType}`)) || ''
    // Nothing may follow the breaks that set the number of turns apart.
    this.desc.text = (buffEffect(buff) + buffDuration(buff)).replace(/(<br\/>)+$/, '')
    this.orgin.text = sourceLine(nameOf(buff.caster_id))
    this.resizeContent()
  }

  /**
   * Has to run after the description is set, as its height comes from that text. With desc at y
   * -40 and 60 high the entry becomes 60 + 40 + 10 = 110.
   */
  private resizeContent(): void {
    const { node } = this.desc
    this.node.height = node.height - node.y + 10
  }
}
