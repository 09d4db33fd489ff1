/*
 * Lets the leader choose a role for one member and sends the choice to the server. Opening the
 * window fills the cards and preselects the present role; a touch changes the choice, and each
 * redraw derives marks and button from the choice and the stored guild data. Nothing is changed
 * locally on confirming: the new role shows after the store has it and an event causes a redraw.
 */
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuildRoleRightItemComp } from './GuildRoleRightItemComp'

const { GuildRoleNone, GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
/**
 * The order of the cards: the first item gets the first role. There must not be more items than
 * roles here.
 */
const roles = [GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember]

/** The leader gives a member another role, or his own. */
export class GuildRoleRightWin extends BaseWindow {
  override hideBanner = true
  whom!: Label
  items: GuildRoleRightItemComp[] = []
  btnConfrim!: CommonBtn
  private userId = 0
  private nickname = ''
  private chosen: gameconf.GuildRoleType = GuildRoleNone

  override show(userId: number): void {
    super.show()
    this.userId = userId
    // Starting from the present role leaves the button disabled until another one is touched.
    this.chosen = this.current
    // The cards need their roles before the first redraw, which compares them with the choice.
    for (const [i, item] of this.items.entries()) item.setData(roles[i]!)
    this.redrawOn(GameCore.NOTIFY_GUILD_BASEINFO, GameCore.NOTIFY_GUILD_MEMBER_INFO)
    this.redraw()
  }

  private get current(): gameconf.GuildRoleType {
    // A member whose role is unknown or none counts as an ordinary one, so one card is marked as
    // the present role in that case too.
    return UserDataMgr.guildData.getRoleType(this.userId) || GuildRoleMember
  }

  protected override redraw(): void {
    for (const item of this.items) {
      item.selected = item.getRoleType() === this.chosen
      item.currentRoleType = this.current
    }
    // Checked at every redraw, so the button goes off when the member gets the chosen role by
    // other means or the player is no longer leader.
    this.btnConfrim.interactable = this.canAppoint
    const { guildData } = UserDataMgr
    const member = guildData.getMemberInfo(this.userId)
    if (member) {
      // Kept for the farewell text below, as the store no longer has the name once the member is
      // gone.
      this.nickname = member.nickname
      this.whom.text = StringUtils.Format(words_ch.guild_appoint_whom, member.nickname)
    } else if (this.nickname && guildData.getMemberInfo(GameCore.myUserData.userId)) {
      // The member has left. The player's own entry being there shows that the list is loaded and
      // not merely empty for now.
      GameCore.addActionInfo(StringUtils.Format(words_ch.guild_member_gone, this.nickname))
      // Emptied before closing, so a further redraw does not tell it a second time.
      this.nickname = ''
      this.onClose()
    }
  }

  /** The server asks the same. */
  private get canAppoint(): boolean {
    const { guildData } = UserDataMgr
    const isLeader = guildData.getRoleType(GameCore.myUserData.userId) === GuildRoleLeader
    // Three things are needed: the player leads the guild, the member is still in it, and the
    // choice differs from the present role.
    return isLeader && !!guildData.getMemberInfo(this.userId) && this.chosen !== this.current
  }

  onTouchItem(item: GuildRoleRightItemComp): void {
    this.chosen = item.getRoleType()
    this.redraw()
  }

  onClickSetRoleType(): void {
    // Taken out now, so the question below appoints the one it names even if the choice changes
    // while it is open.
    const { userId, chosen } = this
    const member = UserDataMgr.guildData.getMemberInfo(userId)
    // The data may have changed since the button was last drawn, so the conditions are tested once
    // more.
    if (!member || !this.canAppoint) return
    const appoint = () => WebSocketMgr.instance.ReqGuildSetRoleType(userId, chosen)
    // Other roles are sent at once; handing over the leadership is asked about first, since the
    // player gives up his own.
    if (chosen !== GuildRoleLeader) {
      appoint()
      return
    }
    WinMgr.ask(StringUtils.Format(words_ch.guildRoleChange, playerText(member.nickname), words_ch.role_type3), appoint)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildRoleRightWin': Parameters<GuildRoleRightWin['show']>
  }
}
