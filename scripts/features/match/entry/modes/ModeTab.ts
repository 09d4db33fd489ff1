/*
 * Shows one mode as a tab: its name, its players and either the level that opens it or the rank
 * reached. Setting mode fills the whole tab; later updateNote refreshes the note, and selected
 * changes the picture.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { ModeConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, Sprite } from '#engine'
import { playersOf } from '#features/match/entry/playersOf'
import { TabButton } from '#ui/controls/choices/TabButton'
import { getLadderRankIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A mode between which the match window changes; what the player has reached there stands on it. */
export class ModeTab extends TabButton {
  players!: Label
  note!: Label
  rankIcon!: RuntimeImg
  /** Where many modes are listed, each is lower. */
  isLow = false

  set mode(mode: ModeConfRow) {
    // Comes first, as the note and the picture are both looked up by value.
    this.value = mode.ModeId
    this.string = mode.Name
    this.players.text = playersOf(mode)
    this.updateNote()
    this.showPicture()
  }

  /** The level that opens it, or the player's rank. */
  updateNote(): void {
    const { LevelReq = 0, LadderType = 0 } = ModeDataMgr.getModeByid(this.value) ?? {}
    const record = LadderType ? UserDataMgr.ladderData.getLadderDataCurrentSeason(LadderType) : null
    const rank = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    // With a LevelReq of 10, level 9 is locked and level 10 is open; a lock hides the rank.
    const isLocked = LevelReq > GameCore.myUserData.level
    this.note.text = isLocked ? StringUtils.Format(words_ch.mode_lock_info, LevelReq) : (rank?.Name ?? '')
    if (rank && !isLocked) this.rankIcon.load(getLadderRankIconPath(rank.MainRank))
    else this.rankIcon.unLoad()
  }

  /**
   * Overriding the setter alone would leave selected without a getter, so both are given.
   */
  override get selected(): boolean {
    return super.selected
  }
  override set selected(selected: boolean) {
    super.selected = selected
    this.showPicture()
  }

  private showPicture(): void {
    // A low tab that is selected gives ladder/mode_7_low_on for mode 7.
    const marks = `${this.isLow ? '_low' : ''}${this.selected ? '_on' : ''}`
    this.node.need(Sprite).picture = `ladder/mode_${this.value}${marks}`
  }
}
