/*
 * Fills the guild window's main page from the stored guild data and opens the smaller guild
 * windows from its buttons. Control enters through updateView, which writes the chiefs, the
 * experience bar, the heads and the buttons itself and then leaves the rest to the redraw of its
 * parts. Nothing is remembered between calls, so calling it again after a change of the data is
 * enough.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { levelProgress } from '#features/guild/data/levelProgress'
import { gameconf } from '#schema/messages'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuildChief } from './GuildChief'
import type { GuildLogs } from './GuildLogs'
import type { GuildMyInfoComp } from './GuildMyInfoComp'
import type { GuildSignIn } from './GuildSignIn'

const { GuildRoleViceLeader } = gameconf.GuildRoleType
const { GuildRoleRightsSendMail, GuildRoleRightsModifyEmblem, GuildRoleRightsModifyName, GuildRoleRightsSetNotice } =
  gameconf.GuildRoleRightsType

/** The hall of the player's guild. */
export class GuildHomeView extends TabPageView {
  guildInfo!: GuildMyInfoComp
  leader!: GuildChief
  viceLeader!: GuildChief
  expLabel!: Label
  expBar!: Node
  expBarWidth = 0
  /** Who is there just now. */
  heads: Node[] = []
  mailNode!: Node
  settingNode!: Node
  btnNameNode!: Node
  btnNoticeNode!: Node
  signIn!: GuildSignIn
  logs!: GuildLogs

  override updateView(): void {
    const { guildData } = UserDataMgr
    const guild = guildData.guildInfo
    // Without a guild the page keeps what it last showed, and its parts are not redrawn either.
    if (!guild) return
    const members = guildData.memberDataList()
    this.guildInfo.redraw()
    this.leader.show(guildData.getMemberInfo(guildData.leaderId))
    // find stops at the first match, so of several vice leaders one is shown; with none, show gets
    // undefined and the fire burns.
    this.viceLeader.show(members.find(({ role_type }) => role_type === GuildRoleViceLeader))
    const { text, share } = levelProgress(guild)
    this.expLabel.text = text
    this.expBar.width = this.expBarWidth * share
    const online = members.filter(({ is_online }) => is_online)
    // The slots set the limit, not the members: with 16 slots and 20 online four stay out, with 5
    // online eleven slots are hidden.
    for (const [i, head] of this.heads.entries()) {
      const member = online[i]
      head.active = !!member
      if (member) head.getDeep(UserHeadComp)!.avatar = member.avatar_data
    }
    this.mailNode.active = guildData.hasRight(GuildRoleRightsSendMail)
    this.settingNode.active = guildData.hasRight(GuildRoleRightsModifyEmblem)
    this.btnNameNode.active = guildData.hasRight(GuildRoleRightsModifyName)
    this.btnNoticeNode.active = guildData.hasRight(GuildRoleRightsSetNotice)
    this.signIn.redraw()
    this.logs.redraw()
  }

  clickRank(): void {
    WinMgr.showWin(WinMgr.GuildRank, WinMgr.Hide)
  }

  clickMail(): void {
    WinMgr.showWin(WinMgr.GuildMail)
  }

  clickSetting(): void {
    WinMgr.showWin(WinMgr.GuildSetting)
  }

  clickLevel(): void {
    WinMgr.showWin(WinMgr.GuildLevel)
  }

  clickName(): void {
    WinMgr.showWin(WinMgr.GuildModifyName)
  }

  clickNotice(): void {
    // The same window as in clickName; the extra false tells the two uses apart.
    WinMgr.showWin(WinMgr.GuildModifyName, WinMgr.None, false)
  }
}
