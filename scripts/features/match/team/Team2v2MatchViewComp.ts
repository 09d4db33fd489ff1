/*
 * Fills the two cards of a 2v2 team from the shared team data and lets a tap on the member's card
 * open the invite window for the team's mode. The component keeps no copy of the team, so
 * updateView has to run again after the data changes.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'
import { WinMgr } from '#ui/windows/WinMgr'
import type { Team2v2Item } from './Team2v2Item'

/** The leader of a team and the one who plays along, or the place for him. */
export class Team2v2MatchViewComp extends Component {
  hostComp!: Team2v2Item
  memberComp!: Team2v2Item

  override onLoad(): void {
    for (const slot of [this.hostComp, this.memberComp]) slot.setBubbViewParent(this.node)
    this.memberComp.node.on('click', this.invite, this)
  }

  private invite(): void {
    const { teamData } = UserDataMgr
    // With a full team the tap does nothing, though the card still listens.
    if (!teamData.teamIsfull) WinMgr.showWin(WinMgr.LADDERINVITEWIN, WinMgr.None, teamData.modeId)
  }

  updateView(): void {
    const { leaderUserInfo, member, modeId } = UserDataMgr.teamData
    this.hostComp.initData(leaderUserInfo ?? null)
    this.memberComp.initData(member ?? null)
    if (ModeDataMgr.isLadder(modeId)) return
    for (const slot of [this.hostComp, this.memberComp]) slot.hideRank()
  }
}
