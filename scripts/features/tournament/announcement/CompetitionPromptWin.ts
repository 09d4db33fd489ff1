/*
 * Uses one window for two purposes: an announcement with a way into the tournament, or a plain
 * list of its prizes. `show` picks the group of nodes by its first argument, then fills pictures,
 * dates and prizes from the tournament's table row. The tick box and the mark that the prompt was
 * seen are kept in `UserCompetitionData`.
 */
import type { HandlerData } from '#common/HandlerData'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { CompetitionPrizeItem } from './CompetitionPrizeItem'

/** Announces the tournament to whoever comes into the lobby, or lists its prizes. */
export class CompetitionPromptWin extends BaseWindow {
  override hideBanner = true
  bgImg!: RuntimeImg
  logoImg!: RuntimeImg
  logo2Img!: RuntimeImg
  introImg!: RuntimeImg
  durationLabel!: Label
  closePromptBox!: CheckBox
  gotoNode!: Node
  prizeContainer!: Node
  prizeNode!: Node
  promptNode!: Node

  override show(isAnnouncement = true, closed: HandlerData | null = null): void {
    super.show()
    // Set for the prize list too, so having looked at the prizes also keeps the announcement away
    // for the rest of the day.
    UserDataMgr.competitionData.promptShowed = true
    this._cb = closed
    this.bgImg.load('competition/bg_act', true)
    this.promptNode.active = isAnnouncement
    this.gotoNode.active = isAnnouncement
    this.closePromptBox.node.active = isAnnouncement
    this.prizeNode.active = !isAnnouncement
    const logo = isAnnouncement ? this.logoImg : this.logo2Img
    logo.load('competition/logo')
    this.introImg.load('competition/intro', true)
    const row = ModeDataMgr.competitionData
    if (row?.OpenTimeDesc) this.durationLabel.text = row.OpenTimeDesc
    for (const id of row?.PrizeIds ?? []) this.addPrize(id)
  }

  /**
   * An id without a row, or a prefab that yields no node, is passed over, and the other prizes
   * still appear.
   */
  private addPrize(id: number): void {
    const row = ModeDataMgr.getCompetitionPrize(id)
    const node = row && createPrefabNode('prefabs/win/ladder/competitionPrizeItem')
    if (node) this.prizeContainer.addChild(node).need(CompetitionPrizeItem).data = row
  }

  /**
   * The tick is turned here and saved at once; taking it away again withdraws the wish for today.
   */
  clickBox(): void {
    this.closePromptBox.selected = !this.closePromptBox.selected
    UserDataMgr.competitionData.savePromptShowedDay(this.closePromptBox.selected)
  }

  /**
   * Without a row the window just closes, as there is no mode to lead to.
   */
  clickGo(): void {
    const row = ModeDataMgr.competitionData
    this.handleClose()
    if (row) WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, row.ModeId, row.Id)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/competitionPromptWin': Parameters<CompetitionPromptWin['show']>
  }
}
