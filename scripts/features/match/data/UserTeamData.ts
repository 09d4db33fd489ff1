/*
 * Holds the player's current team as the server's notices describe it. A join replaces the whole
 * state, later notices change single members, and leaving or a lost line empties it. Joining and
 * leaving are announced by events, while the other changes are made silently. A lost line keeps
 * the id of the team aside, so that the next join can be told apart as a return.
 */
import { replaceOrAppend } from '#common/replaceOrAppend'
import { GameCore } from '#core/GameCore'
import type { cmsg } from '#schema/messages'

type Member = cmsg.CNotifyTeamJoin.Member

const teamSize = 2

/** The player and the one who plays along. */
export class UserTeamData {
  teamId = 0
  modeId = 0
  leaderUserId = 0
  userInfos: Member[] = []
  /** The team of before a lost line. */
  private lostId = 0

  initTeam(notice: cmsg.CNotifyTeamJoin): void {
    // Compared before forgetLost(), which sets the kept id to 0.
    const isBack = notice.team_id === this.lostId
    this.forgetLost()
    this.userInfos = notice.user_info
    this.teamId = notice.team_id
    this.modeId = notice.mode_id
    this.leaderUserId = notice.leader_user_id
    GameCore.emit(GameCore.UPDATE_TEAM_DATA)
    // Needs the new leaderUserId, so it comes after the assignments. A leader gets no TEAM_JOINED.
    if (!this.isLeader(GameCore.myUserData.userId)) GameCore.emit(GameCore.TEAM_JOINED, this.modeId, isBack)
  }

  teamLeave({ user_id }: cmsg.CNotifyTeamLeave): void {
    if (user_id === GameCore.myUserData.userId) this.reset()
    else this.deleteMember(user_id)
    GameCore.emit(GameCore.UPDATE_TEAM_DATA)
  }

  addMember(member: Member): void {
    // Keyed by user id, so a member who is announced twice stays one entry.
    replaceOrAppend(this.userInfos, member, ({ user }) => user?.user_id ?? 0)
  }

  setPrepared(members: readonly cmsg.CNotifyTeamPrepare.Data[]): void {
    for (const { user_id, is_prepare } of members) {
      const member = this.getMember(user_id)
      if (member) member.is_prepare = is_prepare
    }
  }

  deleteMember(userId: number): void {
    // Makes a new array; a reference to the old userInfos still holds the member.
    this.userInfos = this.userInfos.filter(member => member.user?.user_id !== userId)
  }

  getMember(userId: number): Member | undefined {
    return this.userInfos.find(member => member.user?.user_id === userId)
  }

  updateTeamUserInfo(user: cmsg.CNotifyTeamJoin.User): void {
    const member = this.getMember(user.user_id)
    if (member) member.user = user
  }

  get leaderUserInfo(): Member | undefined {
    return this.getMember(this.leaderUserId)
  }

  get member(): Member | undefined {
    // With two in a team this is the one who does not lead; in an empty team it is undefined, and
    // teamIsSatisfy is false.
    return this.userInfos.find(member => member.user?.user_id !== this.leaderUserId)
  }

  get isInAnyTeam(): boolean {
    return this.teamId > 0
  }

  isInTeam(modeId: number): boolean {
    return this.isInAnyTeam && this.modeId === modeId
  }

  isLeader(userId: number): boolean {
    return userId === this.leaderUserId
  }

  get teamIsSatisfy(): boolean {
    return this.member?.is_prepare ?? false
  }

  get teamIsfull(): boolean {
    return this.userInfos.length === teamSize
  }

  clear(): void {
    // A second clear() finds teamId 0 and must not overwrite the kept id: 3 stays 3.
    this.lostId ||= this.teamId
    this.reset()
  }

  /** The player joins a team: even the one of before is news. */
  forgetLost(): void {
    this.lostId = 0
  }

  private reset(): void {
    this.teamId = 0
    this.modeId = 0
    this.leaderUserId = 0
    this.userInfos = []
  }
}
