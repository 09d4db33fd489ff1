/*
 * Keeps the other players reading until the kings have chosen or the time is up. show fills the
 * window from BattleMgr, and from then on two events drive it: SECOND_TICK moves the count and
 * finally closes the window, NOTIFY_SETHERO puts a king's god in place. The row of identities
 * works apart from both, through selectFigure, which show calls once for the player's own
 * identity.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { ZszbFigureType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import type { Label, RichText, Sprite } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { seatText, winCondition } from './figureTexts'
import type { MyFigureComp } from './MyFigureComp'

const { ShenWang, MoWang } = ZszbFigureType
/** What the kings' pick may take longer than they were given */
const extraSeconds = 3

/** While the kings choose their gods, everybody else reads up on the identities. */
export class FigureInfoWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = ''
  bgImg!: RuntimeImg
  countdownLabel!: NumLabel
  mowangImg!: RuntimeImg
  shenwangImg!: RuntimeImg
  mowangHeroName!: Label
  shenwangHeroName!: Label
  mowangSeat!: Label
  shenwangSeat!: Label
  myFigure!: MyFigureComp
  /** Named after their identities: figureBox1 and so on */
  boxes!: CheckBox[]
  selectFigureSp!: Sprite
  selectFigureDesc!: RichText
  private lastSelectBox: CheckBox | null = null
  private _countdown = 0

  override show(seconds: number): void {
    super.show()
    this.bgImg.load('popup/bg_match')
    this.myFigure.updateView()
    // Without an own role the figure is 0, for which the layout makes no box, so nothing is
    // picked.
    this.selectFigure(null, BattleMgr.selfRole?.figure ?? 0)
    this._countdown = seconds + extraSeconds
    this.countdownLabel.num = this._countdown
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    BattleMgr.on('NOTIFY_SETHERO', this.onNotifySethero, this)
    const [god, demon] = [BattleMgr.getRoleByFigure(ShenWang), BattleMgr.getRoleByFigure(MoWang)]
    this.shenwangSeat.text = seatText(god)
    this.mowangSeat.text = seatText(demon)
    // Whoever comes back may find one of them decided.
    for (const king of [god, demon]) if (king?.hero_id) this.onNotifySethero(king.id)
  }

  private onSecond(): void {
    // The label gets the count before it is lowered, so the start is seen twice. Given 2 seconds,
    // show puts up 5, the ticks give 5, 4, 3, 2, 1, and the sixth finds 0 and closes the window.
    if (this._countdown > 0) this.countdownLabel.num = this._countdown--
    else this.onClose()
  }

  /**
   * Only an id comes in and the god is read from the role, so the role must hold its hero by then.
   * Anyone who is not a king changes nothing.
   */
  private onNotifySethero(roleId: number): void {
    const role = BattleMgr.getRoleById(roleId)
    if (role?.figure === MoWang)
      this.showKing(this.mowangImg, this.mowangHeroName, role.heroSkinId, role.heroData?.Name)
    if (role?.figure === ShenWang) {
      this.showKing(this.shenwangImg, this.shenwangHeroName, role.heroSkinId, role.heroData?.Name)
    }
  }

  private showKing(image: RuntimeImg, label: Label, skinId: number, name = ''): void {
    image.loadTipsSkinById(skinId)
    label.text = name
  }

  selectFigure(_event: unknown, figure: number): void {
    // Found by the name of its node, which the layout has to keep in step. An identity without a
    // box, or the one picked already, leaves everything as it is.
    const box = this.boxes.find(({ node }) => node.name === `figureBox${figure}`)
    if (!box || box === this.lastSelectBox) return
    if (this.lastSelectBox) this.highlight(this.lastSelectBox, false)
    this.highlight(box, true)
    this.lastSelectBox = box
    this.selectFigureSp.picture = `battle/zszb/f_text_${figure}`
    this.selectFigureDesc.text = winCondition(figure)
  }

  private highlight(box: CheckBox, selected: boolean): void {
    box.selected = selected
    // The layout starts the boxes at 0.8 as well, so one never picked looks the same as one let
    // go.
    box.node.scale = selected ? 1 : 0.8
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/figureInfoWin': Parameters<FigureInfoWin['show']>
  }
}
