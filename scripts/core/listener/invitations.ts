/*
 * Handles an invitation to a team or table in two stages: first the chat message, then perhaps the
 * window. Without inviter_info neither happens.
 */
import { ModeDataMgr } from '#common/ModeDataMgr'
import { SocialDataMgr } from '#features/social/SocialDataMgr'
import type { cmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameCore } from '../GameCore'
import { TableDataMgr } from '../TableDataMgr'
import { UserDataMgr } from '../UserDataMgr'

type Invitation = cmsg.CNotifyTeamInvite | cmsg.CNotifyTableInvite

/** Every invitation stays in the chat; the window opens only for someone who is free to follow it. */
export function onInvite(invitation: Invitation, isToTable: boolean): void {
  if (!invitation.inviter_info) return
  const social = SocialDataMgr.instance
  social.addChatMsg(social.getInviteChatMag(invitation))
  // An invitation to a mode unknown here remains in the chat, but opens no window.
  if (!ModeDataMgr.getModeByid(invitation.mode_id)) return
  const isFree =
    !GameCore.isInGame && !UserDataMgr.teamData.isInTeam(invitation.mode_id) && !TableDataMgr.instance.isInTable
  // Someone watching a table still gets the window for a table invitation, even when isFree is
  // false; a team invitation has no such exception.
  if (isFree || (isToTable && TableDataMgr.isSpectator)) WinMgr.showBeInvite(invitation, null)
}
