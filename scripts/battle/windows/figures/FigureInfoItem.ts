/*
 * Shows which seat holds a king's identity and, if the player may see it, the king's hero. Setting
 * figure is enough: the view follows at once, or on load if the figure came earlier.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { Component, type Label, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { seatText } from './figureTexts'

const { ShenWang, MoWang } = ZszbFigureType

/** A king, with his hero once that is known. */
export class FigureInfoItem extends Component {
  heroHeadImg!: RuntimeImg
  figureSp!: Sprite
  seatLabel!: Label
  private _figure = 0
  private isLoaded = false

  override onLoad(): void {
    this.isLoaded = true
    this.updateView()
  }

  set figure(figure: number) {
    this._figure = figure
    if (this.isLoaded) this.updateView()
  }

  updateView(): void {
    const king = this._figure ? BattleMgr.getRoleByFigure(this._figure) : undefined
    // Without a figure, or while nobody holds it, the view stays as it is.
    if (!king) return
    this.seatLabel.text = seatText(king)
    this.figureSp.picture = `battle/zszb/f_label_${this._figure}`
    const own = BattleMgr.selfRole?.figure
    // A player who is a king himself does not get to see the head here. One without an own role
    // counts as no king and sees it.
    if (own !== ShenWang && own !== MoWang && king.hero_id) this.heroHeadImg.loadHeroHead(king.hero_id)
  }
}
