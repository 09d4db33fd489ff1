import { ModeDataMgr } from '#common/ModeDataMgr'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node, register, stopTweens } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import {
  showAddBlackConfirm,
  showBlockRemoveConfirm,
  showPrivateChatWin,
  showRemoveFriendConfirm,
} from '#ui/view/confirms'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { SocialDataMgr } from '../data/SocialDataMgr'
import { MouseItemPC } from './MouseItemPC'

type Entry = [text: string, run: () => void]
const width = 110

/** What one can do about another player, as a list at the mouse. */
export class MouseViewPC extends Component {
  ndParent!: Node

  show(userId: number): void {
    this.ndParent.destroyChildren()
    for (const [text, run] of this.entriesFor(userId)) {
      const node = createPrefabNode('prefabs/win/social/pc/mouseItemPC')
      if (!node) continue
      const item = node.need(MouseItemPC)
      item.init(text)
      item.setThisArg(this)
      item.setCallback(run)
      node.on('mouse-enter', () => this.mark(node), this)
      this.ndParent.addChild(node)
    }
    this.node.width = width
    this.node.height = this.ndParent.height
  }

  private entriesFor(userId: number): Entry[] {
    const social = SocialDataMgr.instance
    const isFriend = social.isFriend(userId)
    const isBlocked = social.isBlackUser(userId)
    const add: Entry = [words_ch.MouseViewPC, () => WebSocketMgr.instance.ReqFriendAdd(userId)]
    const remove: Entry = [words_ch.MouseViewPC1, () => showRemoveFriendConfirm(userId)]
    return [
      ...(isFriend ? [] : [add]),
      [words_ch.MouseViewPC8, () => WinMgr.showWin(WinMgr.USER, WinMgr.Hide, userId)],
      [words_ch.MouseViewPC7, () => showPrivateChatWin(userId)],
      isBlocked
        ? [words_ch.MouseViewPC2, () => showBlockRemoveConfirm(userId)]
        : [words_ch.MouseViewPC9, () => showAddBlackConfirm(userId)],
      ...this.invitations(userId),
      ...(isFriend ? [remove] : []),
    ]
  }

  private invitations(userId: number): Entry[] {
    const { teamData } = UserDataMgr
    const table = TableDataMgr.instance
    const socket = WebSocketMgr.instance
    const leadsTeam = teamData.isInAnyTeam && teamData.isLeader(GameCore.myUserData.userId) && !teamData.teamIsfull
    const canSeat = table.isInTable && table.selfIsHost && !table.getTableUserInfo(userId)
    const toTeam = () => socket.ReqTeamInvite(userId, cmsg.CReqTeamSendInvite.InviteType.USER_ID, teamData.modeId)
    const toTable = () => {
      const mode = ModeDataMgr.getModeByid(table.gameMode)
      if (!table.isInTable || !mode) return
      socket.ReqTableInvite(userId, cmsg.CReqTableSendInvite.InviteType.USER_ID, mode.ModeId)
    }
    return [
      ...(leadsTeam ? [[words_ch.MouseViewPC3, toTeam] satisfies Entry] : []),
      ...(canSeat ? [[words_ch.MouseViewPC4, toTable] satisfies Entry] : []),
    ]
  }

  private mark(hovered: Node): void {
    for (const node of this.ndParent.children) {
      const mark = node.child('Checkmark')
      if (mark) mark.active = node === hovered
    }
  }

  hide(): void {
    stopTweens(this.node)
    this.node.active = false
  }
}
register('MouseViewPC', MouseViewPC)
