import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { isOver, joinTable, joinTeam } from '#core/invitations'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { input, loop, type Progress, type RichText, type Sprite, type Timer } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'

const tickSeconds = 0.016
/** Whoever taps again and again sees a window, and stops so much later. */
const haltSeconds = 0.6
const modeColor = '#ffe073'

/** An invitation into somebody's room or team; it goes after a few seconds. */
export class TableBeInviteWin extends BaseWindow {
  override hideBanner = true
  override isTimed = true
  CommonOk!: CommonBtn
  CommonReject!: CommonBtn
  progress!: Progress
  richText!: RichText
  /** What is played there. */
  mode!: Sprite
  /** 0 when a team asks. */
  private tableid = 0
  private teamId = 0
  private modeId = 0
  private inviter = 0
  private cooldown = 0
  /** The player has accepted, and leaves the room that he watches. */
  private isLeaving = false
  private timer: Timer | null = null

  override show(invitation: cmsg.CNotifyTableInvite | cmsg.CNotifyTeamInvite): void {
    super.show()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPTABLEJOIN, this.onJoined, this)
    socket.on(ProtoBufId.CMSG_CRESPTEAMJOIN, this.onJoined, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE, this.onSpectatorLeave, this)
    GameCore.on(GameCore.INVITATION_OVER, this.onOver, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.onReconnected, this)
    if (invitation instanceof cmsg.CNotifyTableInvite) this.tableid = invitation.table_id
    else this.teamId = invitation.team_id
    this.modeId = invitation.mode_id
    this.inviter = invitation.inviter_info?.user_id ?? 0
    this.describe(invitation)
    this.CommonOk.labelstring = words_ch.receive
    this.startCountdown()
    loop.whenSeen(() => {
      if (this.alive && loop.time < input.tappedAt + haltSeconds) this.passOverHaste(haltSeconds)
    })
  }

  private describe({ inviter_info, mode_id }: cmsg.CNotifyTableInvite | cmsg.CNotifyTeamInvite): void {
    const mode = ModeDataMgr.getModeByid(mode_id)
    this.mode.picture = mode ? `mode/mode_${mode.ResId}` : ''
    if (!inviter_info) return
    this.richText.text = StringUtils.Format(
      words_ch.inviteContent,
      UserDataMgr.instance.getUserNameColor(inviter_info.gender),
      playerText(inviter_info.nickname),
      modeColor,
      mode?.Name ?? '',
    )
  }

  private startCountdown(): void {
    const end = performance.now() + GameCore.globalData.InviteCD * 1000
    const tick = () => {
      this.cooldown = Math.max(0, (end - performance.now()) / 1000)
      this.showCountdown()
      if (this.cooldown === 0) this.onClose()
    }
    this.timer = this.schedule(tick, tickSeconds)
    tick()
  }

  private showCountdown(): void {
    const { cooldown } = this
    const left = cooldown ? StringUtils.Format(words_ch.rejectNum, Math.ceil(cooldown)) : ''
    this.CommonReject.labelstring = words_ch.reject + left
    this.progress.value = cooldown / GameCore.globalData.InviteCD
  }

  onClickJoin(): void {
    // Whoever watches one room can join another once he has left.
    this.isLeaving = TableDataMgr.isSpectator
    if (!this.isLeaving) {
      this.join()
      return
    }
    WebSocketMgr.instance.ReqLeaveLookon()
    // The watched battle may hold messages back until it has shown everything: the answer must not wait for that.
    this.timer?.stop()
    this.timer = this.schedule(() => {
      WebSocketMgr.instance.isCaching = false
    }, tickSeconds)
  }

  private join(): void {
    if (this.tableid) joinTable(this.tableid, this.modeId)
    else joinTeam(this.teamId, this.modeId)
  }

  onClickCancel(): void {
    this.onClose()
  }

  private onSpectatorLeave({ user_id }: cmsg.CNotifyTableSpectatorLeave): void {
    if (!this.isLeaving || user_id !== GameCore.myUserData.userId) return
    this.isLeaving = false
    this.timer?.stop()
    this.join()
  }

  /** The server may never have heard that the player leaves the other room. */
  private onReconnected(): void {
    if (this.isLeaving) this.onClose()
  }

  private onJoined({ error_code }: cmsg.CRespTableJoin | cmsg.CRespTeamJoin): void {
    if (error_code) return
    SocialDataMgr.instance.clearInvitation(this.inviter)
    // The way leads to the others now, not back to what lay here before.
    this.bringBack = null
    this.onClose()
  }

  /** Nobody can follow any more. */
  private onOver(): void {
    if (isOver({ table_id: this.tableid, team_id: this.teamId })) this.onClose()
  }

  override onClose(): void {
    this.timer?.stop()
    this.handleClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/table/tableInviteWin': Parameters<TableBeInviteWin['show']>
  }
}
