import { getBuffDescFunc } from '#battle/spells/buffs'
import { BattleMgr } from '#battle/state/BattleMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type RichText, register, type Sprite } from '#engine'
import { logicmsg } from '#schema/messages'

type Buff = logicmsg.CNotifyRoleBuffEffect

declare module '#ui/tips/TipsMgr' {
  interface TipData {
    BuffTips: Buff
  }
}

const breaks = '<br/><br/>'
const hasDuration = 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION
const heading = (text: string) => `<color=#38ffef>${text}：</color>`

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
    if (row) {
      this.icon.picture = `battle/hero/buff_${row.IconId}`
      this.buffName.text = row.Name
      this.typeName.text = word(`bufftype_${row.BuffType}`) ?? ''
    }
    const { isNative } = GameCore
    const lineBreak = isNative ? '' : '<br/>'
    const duration = buff.mark & hasDuration ? heading(words_ch.BuffTips1) + buff.duration + lineBreak : ''
    const caster = BattleMgr.getRoleById(buff.caster_id)
    const source = caster ? heading(words_ch.BuffTips2) + caster.heroNameDesc : ''
    this.orgin.text = isNative ? source : ''
    this.desc.text = this.effectOf(buff) + duration + (isNative ? '' : source)
    this.node.height = this.desc.node.height - this.desc.node.y + 10
  }

  private effectOf(buff: Buff): string {
    const { buff_id, wait_turn } = buff
    if (wait_turn <= 0) {
      return (getBuffDescFunc(buff_id)?.(buff) ?? SpellDataMgr.getBuff(buff_id)?.Desc ?? '') + breaks
    }
    const waiting = word(`buffWait_desc_${buff_id}`)
    const when = wait_turn < 2 ? words_ch.BuffTips : wait_turn + words_ch.BuffTips3
    return waiting ? StringUtils.Format(waiting, when) + breaks : ''
  }
}
register('BuffTips', BuffTips)
