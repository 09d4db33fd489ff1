/*
 * Keeps the teams in memory and tells their players of each change. A team can be found by its
 * number while it is open, and by any player in it. Joining, getting ready and leaving change the
 * member list and send the news to those members who have a player; members whom the server plays
 * are only shown to the others. Once no player is left after somebody leaves, the team closes.
 */
import { randomInt } from 'node:crypto'
import { cmsg } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import { stopSearch } from '#server/features/match/searches'
import type { Player } from '#server/Player'
import { nowOf, type Person, personOf, teamInfo } from '#server/people/people'

export interface TeamMember {
  user: Person
  /** Missing for friends whom the server plays. */
  player?: Player
  /**
   * Does not matter for the leader, whom the team's own isReady passes over.
   */
  isReady: boolean
}

const { LeaveMatchReasonCancel } = cmsg.LeaveMatchReason
const teamSize = 2
const open = new Map<number, Team>()
/**
 * A player has one team at most: joining another overwrites the entry, so he has to leave the old
 * one first.
 */
const teams = new WeakMap<Player, Team>()

export const teamOf = (player: Player) => teams.get(player)
export const teamById = (id: number) => open.get(id)

export const memberOf = (player: Player): TeamMember => ({ user: personOf(player), player, isReady: false })

/** Players who go into battles together. */
export class Team {
  /** Only who is told it can join. */
  readonly id = randomInt(1, 2 ** 31)
  readonly members: TeamMember[] = []

  constructor(
    readonly mode_id: number,
    public leader: TeamMember,
  ) {
    open.set(this.id, this)
    // The leader joins like anybody else. As the list is still empty, nobody hears of a newcomer,
    // and he is sent the team with himself in it.
    this.join(leader)
  }

  get isFull(): boolean {
    return this.members.length >= teamSize
  }

  /**
   * A leader who is alone counts as ready too, so whoever wants to start a battle must also ask
   * isFull.
   */
  get isReady(): boolean {
    return this.members.every(each => each.isReady || each === this.leader)
  }

  get players(): Player[] {
    return this.members.flatMap(each => each.player ?? [])
  }

  /**
   * Does not look whether there is room: callers ask isFull just before.
   */
  join(member: TeamMember): void {
    // The newcomer is not ready yet.
    if (this.leader.player) stopSearch(this.leader.player, LeaveMatchReasonCancel)
    // Told before the newcomer is in the list, so that only the others hear this; he gets the
    // whole team below.
    for (const each of this.players) each.show(cmsg.CNotifyTeamOtherJoin, { info: this.infoOf(member) })
    this.members.push(member)
    if (!member.player) return
    teams.set(member.player, this)
    this.tell(member.player)
  }

  /** The player's looks or connection have changed. */
  tellUser(player: Player): void {
    const member = this.members.find(each => each.player === player)
    if (!member) return
    for (const each of this.players) each.show(cmsg.CNotifyTeamUpdateUserBaseInfo, { info: this.userInfo(member) })
  }

  /** The whole team, as a newcomer or a player who is back hears of it. */
  tell(player: Player): void {
    player.show(cmsg.CNotifyTeamJoin, {
      team_id: this.id,
      mode_id: this.mode_id,
      leader_user_id: this.leader.user.user_id,
      user_info: this.members.map(each => this.infoOf(each)),
    })
  }

  prepare(user_id: number, isReady: boolean): void {
    const member = this.members.find(each => each.user.user_id === user_id)
    if (!member) return
    member.isReady = isReady
    for (const each of this.players) each.show(cmsg.CNotifyTeamPrepare, { data: [{ user_id, is_prepare: isReady }] })
  }

  leave(user_id: number): void {
    const gone = this.members.find(each => each.user.user_id === user_id)
    if (!gone) return
    // Told while he is still in the list, so that whoever leaves hears it too.
    for (const each of this.players) each.show(cmsg.CNotifyTeamLeave, { user_id })
    this.members.splice(this.members.indexOf(gone), 1)
    if (gone.player) teams.delete(gone.player)
    // Only somebody with a player can lead on. If just a friend whom the server plays remains, the
    // team closes.
    const next = this.members.find(each => each.player)
    if (!next) this.close()
    else if (gone === this.leader) {
      this.leader = next
      next.isReady = false
      // The whole team is sent again, since that message names the leader.
      this.tell(next.player!)
    }
  }

  /** Nobody can join any more. */
  close(): void {
    open.delete(this.id)
  }

  private userInfo(member: TeamMember): cmsg.CNotifyTeamJoin.User {
    const { player } = member
    const info = teamInfo(nowOf(member), modeOf(this.mode_id)?.LadderType)
    // Whoever has no player is played by the server and never counts as away.
    info.is_away = !!player && !player.isOnline
    return info
  }

  private infoOf(member: TeamMember) {
    return { user: this.userInfo(member), is_prepare: member.isReady }
  }
}
