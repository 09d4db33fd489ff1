/*
 * Puts an incoming invitation into the chat, then passes it on with the INVITED event if the
 * player's level and present situation allow it. The chat entry comes first, so an invitation
 * dropped by a later check can still be read there.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { cmsg } from '#schema/messages'

type Invitation = cmsg.CNotifyTeamInvite | cmsg.CNotifyTableInvite

/** Every invitation stays in the chat; the window opens only for someone who can follow it. */
export function onInvite(invitation: Invitation, isToTable: boolean): void {
  if (!invitation.inviter_info) return
  const social = SocialDataMgr.instance
  social.addChatMsg(social.getInviteChatMag(invitation))
  const { mode_id } = invitation
  if (!ModeDataMgr.getModeByid(mode_id) || ModeDataMgr.missingLevel(mode_id, GameCore.myUserData.level)) return
  const isFree = !GameCore.isInGame && !UserDataMgr.teamData.isInTeam(mode_id) && !TableDataMgr.instance.isInTable
  // `isToTable` counts only when `isFree` is false: a spectator may still follow an invitation to
  // a table, not one to a team.
  if (isFree || (isToTable && TableDataMgr.isSpectator)) GameCore.emit(GameCore.INVITED, invitation)
}
