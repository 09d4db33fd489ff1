/*
 * Shows one cup with its picture, name and needed wins, and marks it when its reward can be
 * claimed. setData stores the row and draws it; updateView can then run again whenever the arena
 * data changes.
 */
import { GameStyles } from '#common/GameStyles'
import type { ArenaRewardConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The cup for a number of wins. */
export class ArenaRewardItemComp extends Component {
  cupImg!: RuntimeImg
  cupName!: Label
  conditionLabel!: Label
  btnLabel!: Label
  btnNode!: Node
  private row: ArenaRewardConfRow | null = null

  setData(_modeId: number, row: ArenaRewardConfRow): void {
    this.row = row
    this.updateView()
  }

  get winCount(): number {
    return this.row?.TotalWin ?? 0
  }

  updateView(): void {
    // Before setData there is no row, and the call does nothing.
    if (!this.row) return
    const { ArenaType, TotalWin, Name } = this.row
    this.cupImg.load(`arena_cup/${TotalWin}`)
    this.cupName.text = Name
    this.conditionLabel.text = StringUtils.Format(words_ch.arena_reward_conditon, TotalWin)
    const { arenaData } = UserDataMgr
    // Both must hold: the arena has a reward to claim, and the run ended on exactly this number of
    // wins. A run with 7 wins marks the cup for 7, not the lower ones.
    const isEarned =
      arenaData.canReward(ArenaType) && arenaData.getArenaDataByType(ArenaType)?.base_data?.win_count === TotalWin
    this.btnLabel.text = isEarned ? words_ch.ArenaRewardItemComp : words_ch.ArenaRewardItemComp1
    this.btnLabel.color = isEarned ? GameStyles.color_yellow : GameStyles.color_white
    this.node.need(Sprite).picture = `popup/arena/bg_jiangli_0${isEarned ? 2 : 1}`
  }
}
