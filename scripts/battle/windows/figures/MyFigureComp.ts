/*
 * Shows the player his own identity, his seat and how he wins, with one more line for a king's
 * skill. updateView does it all from BattleMgr.selfRole and can be called again whenever the
 * identity changes, as the plate is measured anew each time.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Align, Component, type Label, type RichText, type Sprite } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import { seatText, winCondition } from './figureTexts'

/** What only kings can do */
const kingSkills: Record<number, number> = { [ZszbFigureType.ShenWang]: 200096, [ZszbFigureType.MoWang]: 200097 }

/** The player's own identity. */
export class MyFigureComp extends Component {
  figure1!: Sprite
  figure2!: Sprite
  seatLabel!: Label
  desc!: RichText

  updateView(): void {
    const role = BattleMgr.selfRole
    if (!role) return
    const { figure } = role
    this.figure1.picture = `battle/zszb/f_text_${figure}`
    this.figure2.picture = `battle/hero/hero_figure_${figure}`
    this.seatLabel.text = seatText(role)
    // Whoever is no king asks for spell 0; where no Desc is found the extra line is left out.
    const skill = SpellDataMgr.getSpellPromptData(kingSkills[figure] ?? 0)?.Desc
    this.desc.text =
      winCondition(figure) + (skill ? `<br/>${StringUtils.Format(words_ch.zszb_figurespell, skill)}` : '')
    const { node } = this.desc
    // The text hangs from its top at a negative y, so its depth is its height less y, plus 10 to
    // spare. At y -86 a text 56 high makes 56 + 86 + 10 = 152.
    this.node.height = node.height - node.y + 10
    // Must follow the new height, or the plate would keep the size of the last text.
    Align.applyBelow(this.node)
    fadeIn(this.node)
  }
}
