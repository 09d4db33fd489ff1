/*
 * Keeps what the server tells about the player's own guild, its members and applicants, his
 * invitations and applications, and the guilds of others. News comes in through the update
 * methods, which change the maps and then emit a GameCore event, so that listeners read the new
 * state from here. For the lists the event also says which one is meant and whether it has to be
 * rebuilt or only refreshed. Questions about other players are held back by time stamps, measured
 * against the server's clock.
 */
import { GuildListType, SortDirection } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { GuildDataMgr } from './GuildDataMgr'

type Member = gamedef.GuildMemberInfo
type Applicant = cmsg.CRespGuildJoinApplyList.ApplyInfo
type Invitation = cmsg.CNotifyGuildInvite.InviteData
type LogUser = cmsg.CNotifyGuildEventLog.UserInfo

const { GuildRoleLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildRoleRightsApproval } = gameconf.GuildRoleRightsType
/** Of what is known of another player's guild. */
const maxAgeSeconds = 60

/** The player's guild, and what he learned of others. */
export class UserGuildData {
  /**
   * Null while the player has no guild; changes of base data or notice are then ignored.
   */
  guildInfo: gamedef.GuildInfo | null = null
  /** He has just joined, and has not been welcomed yet. */
  isJoin = false
  /**
   * Kept apart from the members' roles, so the leader is known even when his entry is not.
   */
  leaderId = 0
  /**
   * The two recommendations keep time differently: this one notes when its list arrived and adds
   * an interval from the tables, the next one stores the moment that the server named.
   */
  readonly recommentData = { lastReqTime: 0, data: [] as gamedef.GuildSummaryInfo[] }
  readonly recommentUserData = { nextReqTime: 0, data: [] as cmsg.CRespGuildRecommendRecruit['user_infos'] }
  /** Guilds that were asked to let the player in. */
  readonly applied = new Set<number>()
  private readonly members = new Map<number, Member>()
  private readonly applicants = new Map<number, Applicant>()
  private readonly invitations = new Map<number, Invitation>()
  private readonly otherGuilds = new Map<number, gamedef.GuildInfo>()
  /**
   * A null info means that the question is open or was refused; nextTime is the moment after which
   * it may be asked again, infinite while an answer is awaited.
   */
  private readonly guildsOfUsers = new Map<number, { info: cmsg.CRespGuildUserGuildInfo | null; nextTime: number }>()
  private readonly logUsers = new Map<number, LogUser>()
  private guildLogs: gamedef.GuildLog[] = []
  private memberLogs: gamedef.GuildMemberLog[] = []
  private shopItems: Record<number, gamedef.PersonalShop.ShopItem> = {}

  /**
   * Leaves isJoin, the invitations and the applications alone, since they belong to the player and
   * not to his guild; forgetPlayer drops those.
   */
  clear(): void {
    this.guildInfo = null
    this.leaderId = 0
    this.guildLogs = []
    this.memberLogs = []
    this.shopItems = {}
    Object.assign(this.recommentData, { lastReqTime: 0, data: [] })
    Object.assign(this.recommentUserData, { nextReqTime: 0, data: [] })
    const { members, applicants, otherGuilds, guildsOfUsers, logUsers } = this
    for (const map of [members, applicants, otherGuilds, guildsOfUsers, logUsers]) map.clear()
  }

  forgetPlayer(): void {
    this.isJoin = false
    this.invitations.clear()
    this.applied.clear()
  }

  private announce(list: GuildListType, rebuild: boolean): void {
    GameCore.emit(GameCore.NOTIFY_GUILD_MEMBER_INFO, list, rebuild)
  }

  // The guild itself

  init({ info, applied_guild_ids }: cmsg.CNotifyGuildData): void {
    this.guildInfo = info
    if (info) return
    // Without a guild there is nothing to be welcomed to, and the server's list of open
    // applications replaces the one held here.
    this.isJoin = false
    this.updateApplied(applied_guild_ids)
  }

  updateBaseInfo({ emblem_id, flag_id, join_policy_type, name, level, exp }: cmsg.CNotifyGuildUpdateBaseInfo): void {
    if (!this.guildInfo) return
    // Written into the existing object, so the fields that this message does not carry, such as
    // the notice, stay.
    Object.assign(this.guildInfo, { emblem_id, flag_id, join_policy_type, name, level, exp })
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
  }

  updateNotice(notice: string): void {
    if (!this.guildInfo) return
    this.guildInfo.notice = notice
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
  }

  // Members

  initMember({ members, is_finished }: cmsg.CNotifyGuildMemberList): void {
    if (members.length === 0) return
    this.updateMember(members)
    // The list can come in several parts, and a part without the leader must not wipe out the one
    // found before.
    this.leaderId = members.find(({ role_type }) => role_type === GuildRoleLeader)?.user_id ?? this.leaderId
    if (is_finished) GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
  }

  updateMember(members: readonly Member[]): void {
    for (const member of members) this.members.set(member.user_id, member)
  }

  onMemberLeave({ user_id, why }: cmsg.CNotifyGuildMemberLeave): void {
    const self = GameCore.myUserData.userId
    // A message without a user id means the player himself.
    const leaver = user_id || self
    // What was learned of this user's guild no longer holds, so the next check asks for it afresh.
    this.guildsOfUsers.delete(leaver)
    // The member list comes only when somebody asks for it; the player has left all the same.
    if (!this.members.delete(leaver) && leaver !== self) return
    if (leaver === self || why === gamedef.LeaveGuildReason.LEAVE_GUILD_REASON_DISBAND) {
      this.clear()
      // Nobody is welcomed to a guild that he has left, or finds its own calls among his invitations.
      this.forgetPlayer()
      // Emitted after the clearing, so whoever listens already finds no guild.
      GameCore.emit(GameCore.GUILD_LEFT, why)
      return
    }
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
    this.announce(GuildListType.MEMBER, true)
  }

  updateRoleType(userId: number, role: gameconf.GuildRoleType): void {
    const member = this.members.get(userId)
    if (!member) return
    member.role_type = role
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
    // The same people are still in the list, so it needs no rebuilding.
    this.announce(GuildListType.MEMBER, false)
  }

  changeLeader({ old_leader_user_id, new_leader_user_id }: cmsg.CNotifyGuildLeaderChange): void {
    // Set even if neither of the two is among the known members; their roles follow only where
    // there is an entry.
    this.leaderId = new_leader_user_id
    const old = this.members.get(old_leader_user_id)
    const next = this.members.get(new_leader_user_id)
    if (old) old.role_type = GuildRoleMember
    if (next) next.role_type = GuildRoleLeader
    this.announce(GuildListType.All, true)
  }

  isLeader(userId: number): boolean {
    return this.leaderId === userId
  }

  get membelTotal(): number {
    return this.members.size
  }

  getMemberInfo(userId: number): Member | undefined {
    return this.members.get(userId)
  }

  getRoleType(userId: number): number {
    return this.members.get(userId)?.role_type ?? 0
  }

  hasRight(right: number, userId = GameCore.myUserData.userId): boolean {
    // An unknown member has role 0, and a role without a row or without rights answers false.
    return GuildDataMgr.getRightData(this.getRoleType(userId))?.RightsType?.includes(right) ?? false
  }

  private sortedMembers(key: (member: Member) => number, direction: SortDirection): Member[] {
    // Down puts the smaller key first: roles 3, 1, 2 come out as 1, 2, 3. The sort works on a
    // copy, and equal keys keep the order of the map.
    const sign = direction === SortDirection.Down ? 1 : -1
    return [...this.members.values()].sort((a, b) => sign * (key(a) - key(b)))
  }

  memberDataList(direction = SortDirection.Down): Member[] {
    return this.sortedMembers(({ role_type }) => role_type, direction)
  }

  memeberDataStatus(direction = SortDirection.Down): Member[] {
    return this.sortedMembers(({ is_online }) => Number(is_online), direction)
  }

  // Who wants to join

  applyDataList(): Applicant[] {
    return [...this.applicants.values()]
  }

  /** They wait for an answer that the player may give. */
  get hasApplicants(): boolean {
    return this.applicants.size > 0 && this.hasRight(GuildRoleRightsApproval)
  }

  updateGuildJoinListByResp({ apply_infos }: cmsg.CRespGuildJoinApplyList): void {
    // Only an empty answer clears; one with entries is merged into those already held. The error
    // code is not looked at here, so a refusal has to be stopped before this call.
    if (apply_infos.length === 0) this.applicants.clear()
    for (const applicant of apply_infos) this.applicants.set(applicant.user_id, applicant)
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
    this.announce(GuildListType.APPLYLIST, true)
  }

  updateGuildJoinList({ apply_infos, delete_user_ids }: cmsg.CNotifyGuildUpdateJoinApplyList): void {
    // Has to be asked before the loop below stores the applicants, or none of them would look new.
    // Repeated news about a known applicant refreshes his entry without a rebuild.
    let changed = apply_infos.some(({ user_id }) => !this.applicants.has(user_id))
    for (const applicant of apply_infos) this.applicants.set(applicant.user_id, applicant)
    // The removal stands before the "or" so that it runs for each id; the other way round, the
    // first change would keep the remaining ids from being deleted.
    for (const userId of delete_user_ids) changed = this.applicants.delete(userId) || changed
    GameCore.emit(GameCore.NOTIFY_GUILD_BASEINFO)
    this.announce(GuildListType.All, changed)
  }

  deleteJoinApply(userId: number): void {
    this.applicants.delete(userId)
  }

  // Who invites the player

  inviteDataList(): Invitation[] {
    return [...this.invitations.values()]
  }

  updateGuildInviteUser(invitation: Invitation): void {
    // One invitation is kept per guild, so a later one replaces the earlier; without a guild id it
    // is dropped.
    if (invitation.guild_id) this.invitations.set(invitation.guild_id, invitation)
  }

  deleteDataList(guildId: number): boolean {
    const removed = this.invitations.delete(guildId)
    // Told only when something was removed, so deleting an unknown guild stays silent.
    if (removed) GameCore.emit(GameCore.NOTIFY_UPDATEPRIVATEMESSAGE)
    return removed
  }

  // Where the player wants to join

  /** The answer does not name the guild. */
  applyTo(guildId: number): void {
    const socket = WebSocketMgr.instance
    // Remembers the guild for the answer. A refusal leaves both the application list and the
    // invitation as they were.
    const onAnswer = ({ error_code }: cmsg.CRespGuildJoinApply) => {
      if (error_code) return
      this.applied.add(guildId)
      this.deleteDataList(guildId)
    }
    socket.ReqGuildJoinApply(guildId)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPGUILDJOINAPPLY, onAnswer, this)
  }

  /** Guilds that have decided meanwhile look different, too. */
  private updateApplied(guildIds: readonly number[]): void {
    // Worked out before the set is emptied, or nothing would be left to compare. With 1 and 2
    // applied for and 2 and 3 reported, guild 1 is asked for again and the set becomes 2 and 3.
    const decided = [...this.applied].filter(guildId => !guildIds.includes(guildId))
    this.applied.clear()
    for (const guildId of guildIds) this.applied.add(guildId)
    for (const guildId of decided) WebSocketMgr.instance.ReqQueryGuildInfo(guildId)
  }

  // Other guilds

  getGuildInfo(guildId: number): gamedef.GuildInfo | undefined {
    return this.otherGuilds.get(guildId)
  }

  updateGuildInfo(info: gamedef.GuildInfo): void {
    if (!info.guild_id) return
    this.otherGuilds.set(info.guild_id, info)
    const { recommentData } = this
    // The recommended guild is replaced in its place by the fuller data, so the order of the list
    // stays.
    recommentData.data = recommentData.data.map(each => (each.guild_id === info.guild_id ? info : each))
    GameCore.emit(GameCore.NOTIFY_GUILD_INFO, info.guild_id)
  }

  updateGuildActive(guildId: number, scores: Record<number, number>): void {
    const guild = this.otherGuilds.get(guildId)
    if (guild) guild.week_activity_score = scores
  }

  get recommentIsDirty(): boolean {
    // Needs the tables to be loaded. After clear the last time is 0, so the list counts as
    // outdated as soon as the server's clock exceeds the interval.
    return GameCore.serverTimeStamp - this.recommentData.lastReqTime > GuildDataMgr.globalData.RecommendInterval
  }

  updateRecommentData(guilds: gamedef.GuildSummaryInfo[]): void {
    Object.assign(this.recommentData, { lastReqTime: GameCore.serverTimeStamp, data: guilds })
  }

  get recommentUserIsDirty(): boolean {
    return GameCore.serverTimeStamp > this.recommentUserData.nextReqTime
  }

  /** Whoever has followed an invitation is no candidate any more. */
  get recommendRecruitList(): cmsg.CRespGuildRecommendRecruit['user_infos'] {
    return this.recommentUserData.data.filter(({ user_id }) => !this.members.has(user_id))
  }

  updateRecommentUserData({ user_infos, next_recommend_time }: cmsg.CRespGuildRecommendRecruit): void {
    Object.assign(this.recommentUserData, { nextReqTime: next_recommend_time, data: user_infos })
    this.announce(GuildListType.RECOMMON, true)
  }

  /** Whether another player's guild should be asked for; a question that waits for its answer is not repeated. */
  reqCheckTimeGuildUserInfo(userId: number): boolean {
    const known = this.guildsOfUsers.get(userId)
    // An answer that came at 1000 has nextTime 1060: at 1060 it still holds, at 1061 it is asked
    // for again. Merely checking does not move the time.
    if (known) return GameCore.serverTimeStamp > known.nextTime
    // Noted before the caller sends anything, so a second check finds the entry and gets false.
    // Whoever receives true has to send the request, or the user stays blocked until
    // forgetQuestions.
    this.guildsOfUsers.set(userId, { info: null, nextTime: Number.POSITIVE_INFINITY })
    return true
  }

  /** Answers that a broken line has swallowed never come. */
  forgetQuestions(): void {
    // Refused questions go as well, since they have no info either; answers already received are
    // kept. A Map allows the current entry to be deleted during the loop.
    for (const [userId, { info }] of this.guildsOfUsers) if (!info) this.guildsOfUsers.delete(userId)
  }

  updateUserGuildInfo(info: cmsg.CRespGuildUserGuildInfo): void {
    if (info.error_code) {
      // It does not say whose guild is meant: all that are not known yet can be asked for again after a while.
      const nextTime = GameCore.serverTimeStamp + maxAgeSeconds
      // Brings the infinite wait of open questions down to 60 seconds, while known guilds keep
      // their own time.
      for (const known of this.guildsOfUsers.values()) if (!known.info) known.nextTime = nextTime
      return
    }
    this.guildsOfUsers.set(info.user_id, { info, nextTime: GameCore.serverTimeStamp + maxAgeSeconds })
    GameCore.emit(GameCore.NOTIFY_USERGUILD_INFO)
  }

  getUserGuildInfo(userId: number): cmsg.CRespGuildUserGuildInfo | null {
    // An outdated answer is still handed out until a newer one replaces it; null covers both never
    // asked and not answered.
    return this.guildsOfUsers.get(userId)?.info ?? null
  }

  // Logs

  addEventLog({ user_infos, guild_logs, guild_member_logs }: cmsg.CNotifyGuildEventLog): void {
    for (const user of user_infos) this.logUsers.set(user.user_id, user)
    // Each message adds to the logs already held; only clear starts them anew.
    this.guildLogs.push(...guild_logs)
    this.memberLogs.push(...guild_member_logs)
  }

  getGuildLog(): readonly gamedef.GuildLog[] {
    return this.guildLogs
  }

  getMemberLog(): readonly gamedef.GuildMemberLog[] {
    return this.memberLogs
  }

  /** Unknown players are asked for; the logs are drawn again when the answer comes. */
  getEventUserInfos(userId: number): LogUser | undefined {
    if (!userId) return undefined
    const held = this.logUsers.get(userId)
    // An entry without avatar data is not enough to draw, so the general user data is tried next.
    if (held?.avatar_data) return held
    const info = UserDataMgr.userInfoData.getUserInfo(userId)
    if (info) {
      const user = new cmsg.CNotifyGuildEventLog.UserInfo(info)
      // Kept for the next drawing, and it replaces an entry that lacked the avatar.
      this.logUsers.set(userId, user)
      return user
    }
    // The check refuses while a request is out, so drawing the logs repeatedly does not send it
    // again.
    if (UserDataMgr.userInfoData.reqCheckSimpleInfo(userId)) WebSocketMgr.instance.ReqUserSimpleInfo(userId)
    return undefined
  }

  // Shop

  updateShopItems(items: Record<number, gamedef.PersonalShop.ShopItem> | null | undefined): void {
    // A message without shop data leaves the stock as it is; an empty record, however, replaces
    // it.
    if (!items) return
    this.shopItems = items
    GameCore.emit(GameCore.NOTIFY_UPDATE_PERSON_SHOP)
  }

  updateShopItemByMap(items: Record<number, { left_count: number }> | null | undefined): void {
    if (!items) return
    for (const [id, { left_count }] of Object.entries(items)) {
      const held = this.shopItems[Number(id)]
      // Only the remaining count changes, and ids that are not in the stock are passed over.
      if (held) held.left_count = left_count
    }
    GameCore.emit(GameCore.NOTIFY_UPDATE_PERSON_SHOP)
  }

  getShopDataItem(): Record<number, gamedef.PersonalShop.ShopItem> {
    return this.shopItems
  }

  isEmptyShopData(): boolean {
    return Object.keys(this.shopItems).length === 0
  }

  getShopItemCanBuy(shopItemId: number): boolean {
    // An item that is not in the stock counts as sold out.
    return (this.shopItems[shopItemId]?.left_count ?? 0) > 0
  }
}
