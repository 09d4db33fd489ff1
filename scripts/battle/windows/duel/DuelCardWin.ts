/*
 * Follows a duel from the first card to the result. show seats both roles, each notice of a choice
 * puts a card on its side, and the final one shows who won and closes the window after a delay.
 * Two flags remember who has chosen and decide whose names the waiting text holds. While the
 * window is enabled, DUEL_SHOWN has been emitted with true; turning it off emits false.
 */
import type { TimeBar } from '#battle/hand/TimeBar'
import { BattleMgr } from '#battle/state/BattleMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Node, RichText } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { DuelSide } from './DuelSide'

const { DRTWin, DRTLose, DRTDraw } = gameconf.DuelResultType
const closeDelaySeconds = 1.5

/** Two heroes put down a card each, and the higher one wins. The cards are chosen from the hand, which stays in reach. */
export class DuelCardWin extends BaseWindow {
  override isGameOperate = true
  override isTimed = true
  override hideBanner = true
  override block = false
  override openingSound = ''
  src!: DuelSide
  tar!: DuelSide
  /** The sparks between two cards that meet */
  clash!: Node
  desc!: RichText
  descPlate!: Node
  timebar!: TimeBar
  private _srcRoleId = 0
  private _tarRoleId = 0
  private _srcSelected = false
  private _tarSelected = false

  override show(casterId: number, targetId: number): void {
    super.show()
    this._srcRoleId = casterId
    this._tarRoleId = targetId
    for (const [id, side] of [[casterId, this.src] as const, [targetId, this.tar] as const]) {
      const role = BattleMgr.getRoleById(id)
      if (role) side.setRole(role)
    }
    this.updateDesc()
  }

  override onEnable(): void {
    super.onEnable()
    BattleMgr.emit('DUEL_SHOWN', true)
  }

  override onDisable(): void {
    BattleMgr.emit('DUEL_SHOWN', false)
  }

  updateDesc(): void {
    // Once the first side has chosen, just the other name is left, and after both the plate is
    // hidden. A role that isn't found still counts as waiting, with an empty name.
    const waiting = [
      ...(this._srcSelected ? [] : [this._srcRoleId]),
      ...(this._tarSelected ? [] : [this._tarRoleId]),
    ].map(id => BattleMgr.getRoleById(id)?.heroNameDesc ?? '')
    this.descPlate.active = waiting.length > 0
    this.desc.text = StringUtils.Format(words_ch.juedou_waiting_desc, waiting.join('，'))
  }

  updateInfo(notice: logicmsg.CNotifyOperateResult, isFinal: boolean): void {
    if (isFinal) this.finish(notice.datas)
    else this.onChosen(notice.opt_role_id, notice.datas[1] ?? 0)
  }

  private onChosen(roleId: number, cardId: number): void {
    const isSrc = roleId === this._srcRoleId
    // A notice about a role that isn't in this duel changes neither flag. A card the battle
    // doesn't know is put down as null, yet its side counts as having chosen.
    if (isSrc || roleId === this._tarRoleId) {
      if (isSrc) this._srcSelected = true
      else this._tarSelected = true
      const side = isSrc ? this.src : this.tar
      side.putDown(BattleMgr.getGamecardById(cardId) ?? null)
    }
    this.updateDesc()
  }

  private finish([roleA, cardA = 0, valueA = 0, , cardB = 0, valueB = 0]: readonly number[]): void {
    // Set before the roles are checked, so the window also closes when the result names a role it
    // doesn't show.
    this.after(closeDelaySeconds, () => this.onClose())
    this.descPlate.active = false
    if (roleA !== this._srcRoleId && roleA !== this._tarRoleId) return
    // The result may begin with either role, so a is the side of the role named first and b the
    // other.
    const [a, b] = roleA === this._srcRoleId ? [this.src, this.tar] : [this.tar, this.src]
    // A card id of 0 puts nothing down, and the side keeps what it had.
    if (cardA) a.putDown(BattleMgr.getGamecardById(cardA) ?? null)
    if (cardB) b.putDown(BattleMgr.getGamecardById(cardB) ?? null)
    // Called once from each side: 12 against 5 is a win for one and a loss for the other, and
    // equal values are a draw for both.
    const resultOf = (own: number, other: number) => (own > other ? DRTWin : own < other ? DRTLose : DRTDraw)
    a.showResult(resultOf(valueA, valueB), valueA)
    b.showResult(resultOf(valueB, valueA), valueB)
    this.clash.active = true
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/duelCardWin': Parameters<DuelCardWin['show']>
  }
}
