/*
 * Asks for one of the suits and sends its number as the answer. A tap on a plate only stores the
 * number and frees the confirm button; onConfirm sends it and closes the window. A spectator's tap
 * is dropped before it stores anything, so his button stays off.
 */
import type { TimeBar } from '#battle/hand/TimeBar'
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { AudioMgr } from '#core/AudioMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label, RichText, Sprite } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { AnswerWindow } from './AnswerWindow'

/** The player names a suit. */
export class SelectSuitWin extends AnswerWindow {
  override isGameOperate = true
  override openingSound = ''
  title!: Label
  desc!: RichText
  confirm!: CommonBtn
  /** Hearts, diamonds, spades, clubs: the place is the suit's number less one. */
  suits!: Sprite[]
  timebar!: TimeBar
  private _selectedSuitValue = 0

  override show({ wait_data }: logicmsg.CAskOperate, spell: Spell): void {
    super.show()
    this.title.text = spell.spellName
    this.desc.text = spell.promptAsking
    this.confirm.interactable = false
    this.waitFor(wait_data?.wait_time ?? 0, this.timebar)
  }

  selectSuit(_event: unknown, suit: number): void {
    if (TableDataMgr.isSpectator) return
    AudioMgr.inst.playClick()
    this._selectedSuitValue = suit
    // Each plate is drawn anew, so the one chosen before loses its mark. Suit 3 marks the plate at
    // index 2 and leaves the others plain.
    for (const [i, plate] of this.suits.entries()) {
      plate.picture = `battle/selectwin/bg_diban_${i + 1 === suit ? 'xuanzhong' : 'weixuanzhong'}`
    }
    this.confirm.interactable = true
  }

  onConfirm(): void {
    // The button is off until a suit is stored, which keeps the starting 0 from being sent by a
    // click.
    BattleMgr.answers?.operate([this._selectedSuitValue])
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectSuitWin': Parameters<SelectSuitWin['show']>
  }
}
