/*
 * Fills a mode's card from the mode table and the player's level. Setting the mode id draws the
 * card at once, so the nodes and labels must have been assigned before. The owner calls the update
 * again when the level may have changed.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node } from '#engine'
import { playersOf } from '#features/match/entry/playersOf'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The picture card of a mode, with when and for whom it is open. */
export class ModeSelectComp extends Component {
  img!: RuntimeImg
  nameLabel!: Label
  players!: Label
  levelReqNode!: Node
  lb_labelReq!: Label
  dayDurationNode!: Node
  lb_dayDuration!: Label
  totalDurationNode!: Node
  lb_totalDuration!: Label
  private _modeId = 0

  get modeId(): number {
    return this._modeId
  }
  /**
   * Redraws even if the id is the same.
   */
  set modeId(id: number) {
    this._modeId = id
    this.udpateView()
  }

  /** The player's level may have grown since. */
  udpateView(): void {
    const mode = ModeDataMgr.getModeByid(this._modeId)
    // An id without a table entry leaves the card as it was.
    if (!mode) return
    const { LevelReq = 0, ActiveDuration = '', openDurationDesc = '' } = mode
    this.img.load(`mode/mode_${mode.ResId}`)
    this.nameLabel.text = mode.Name
    this.players.text = playersOf(mode)
    // With a required level of 20 the lock shows at 19 and goes at 20; a mode without a
    // requirement counts as 0.
    this.levelReqNode.active = LevelReq > GameCore.myUserData.level
    this.lb_labelReq.text = StringUtils.Format(words_ch.mode_lock_info, LevelReq)
    this.dayDurationNode.active = ActiveDuration !== ''
    this.lb_dayDuration.text = ActiveDuration
    this.totalDurationNode.active = openDurationDesc !== ''
    this.lb_totalDuration.text = openDurationDesc
  }
}
