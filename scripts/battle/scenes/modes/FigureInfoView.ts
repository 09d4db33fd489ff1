import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { ZszbFigureType } from '#common/GameEnum'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const guards: readonly number[] = [ZszbFigureType.ShenWei, ZszbFigureType.MoWei]

/** The player's own hidden identity, how it wins, and the revenge that gives a guard his chance. */
export class FigureInfoView extends Component {
  figurePromptSp!: Sprite
  figureSp!: Sprite
  figureRevenge!: RichText
  figureRevengeBig!: RichText
  figureTip!: Node
  figureTipIcon!: Node
  revengeSp!: Sprite
  revengeBigSp!: RuntimeImg
  /** The badge, which stays once the notice was read. */
  revengeNode!: Node
  revegePrompt!: Node
  win_promptTips!: Label
  private _figure = 0
  private revengeFigure = 0

  override onLoad(): void {
    for (const role of BattleMgr.roles) role.on('changed', this.onChanged, this)
    GameCore.on(GameCore.CANVANS_CLICK, this.hideRevenge, this)
    // Whoever is chosen next may sit under what the player was reading.
    for (const question of ['askOperate', 'triggerSpell', 'multiSelect'] as const) {
      BattleMgr.on(question, this.closeTip, this)
    }
    this.win_promptTips.text = words_ch.figure_yiwangzhe_win
    this.updateView()
  }

  set figure(figure: number) {
    this._figure = figure
    this.updateView()
  }

  private updateView(): void {
    if (!this._figure) return
    const isForgotten = this._figure === ZszbFigureType.Abandon
    this.closeTip()
    this.figureTipIcon.active = isForgotten
    this.figureSp.picture = `battle/hero/hero_figure_${this._figure}`
    this.figurePromptSp.picture = isForgotten ? 'battle/zszb/prompt_100' : 'battle/zszb/prompt_win'
    this.updateRevenge()
  }

  /** Tells the forgotten how they win; all others have no more to read than the line itself says. */
  btnRevenge(): void {
    this.figureTip.active = this.figureTipIcon.active && !this.figureTip.active
  }

  private closeTip(): void {
    this.figureTip.active = false
  }

  private onChanged(trait: Trait): void {
    if (trait === 'buffs' || trait === 'figure') this.updateRevenge()
  }

  /** Who succeeds is king already when his buff goes. */
  private updateRevenge(): void {
    const avengers = BattleMgr.roles.filter(role => role.hasBuff(SpellIds.BUFF_REVENGE))
    this.setRevengeData(avengers.find(role => guards.includes(role.figure))?.figure ?? 0)
  }

  /** Guards of this figure may take their king's place now; 0 when nobody may. */
  setRevengeData(figure: number): void {
    if (figure === this.revengeFigure) return
    this.revengeFigure = figure
    this.revengeNode.active = false
    this.revegePrompt.active = figure > 0
    if (!figure) return
    this.revengeSp.picture = `battle/zszb/revenge_${figure}`
    this.revengeBigSp.load(`animate/battle/revenge/revenge_${figure}`)
    this.figureRevenge.text = word(`figure_revenge1_${figure}`) ?? ''
    this.figureRevengeBig.text = word(`figure_revenge_${figure}`) ?? ''
  }

  /** A touch on the table: the notice has been read. */
  private hideRevenge(): void {
    this.closeTip()
    if (!this.revegePrompt.active) return
    this.revegePrompt.active = false
    this.revengeNode.active = true
    fadeIn(this.revengeNode)
  }
}
