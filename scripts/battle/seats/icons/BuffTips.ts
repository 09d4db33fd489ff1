/*
 * Fills the tip with one buff, taking name and kind from the table and the longer texts from
 * buffTexts. On phones the source stands in its own text, elsewhere it follows the effect and the
 * duration.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type RichText, type Sprite } from '#engine'
import type { logicmsg } from '#schema/messages'
import { buffDuration, buffEffect, sourceLine } from './buffTexts'

type Buff = logicmsg.CNotifyRoleBuffEffect

/** What a buff does, for how long, and who laid it on the hero. */
export class BuffTips extends Component {
  icon!: Sprite
  buffName!: Label
  typeName!: Label
  desc!: RichText
  /** On phones it stands apart from the description. */
  orgin!: RichText

  show(buff: Buff): void {
    const row = SpellDataMgr.getBuff(buff.buff_id)
    // Without a row, icon, name and kind stay as they were; the texts below are still set.
    if (row) {
      this.icon.picture = `battle/hero/buff_${row.IconId}`
      this.buffName.text = row.Name
      this.typeName.text = word(`bufftype_${row.BuffType}`) ?? ''
    }
    const { isNative } = GameCore
    const duration = buffDuration(buff)
    const source = sourceLine(BattleMgr.getRoleById(buff.caster_id)?.heroNameDesc)
    this.orgin.text = isNative ? source : ''
    this.desc.text = buffEffect(buff) + duration + (isNative ? '' : (duration && '<br/>') + source)
    // Measured last, once the text is in. With y at -52 and 100 of text the tip is 100 + 52 + 10 =
    // 162 high.
    this.node.height = this.desc.node.height - this.desc.node.y + 10
  }
}
