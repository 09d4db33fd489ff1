/*
 * Holds the moment between a match and its battle, in which everybody has to accept within a time
 * limit. Creating a check registers it for its players, shows them the seats and starts the
 * timers; answers, the computers' delays and the timeout then all run into accept or refuse.
 * Whichever settles the matter first calls end, and isOver makes later calls do nothing. The
 * outcome goes back through then: allReady once, or lookAgain for each party that refused nothing.
 */
import { cmsg, gamedef } from '#schema/messages'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { dismiss, type Party, playersOf } from './Party'
import { punish } from './penalties'

const { USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus
const { LeaveMatchReasonCancel, LeaveMatchReasonTeamMemberCancel } = cmsg.LeaveMatchReason
/** Computers accept at once, though not all in the same moment. */
const minAcceptMs = 150
const maxAcceptMs = 500

interface Seat {
  user_id: number
  pos: number
  player?: Player
  isReady: boolean
  /** The player's connection has broken since he was asked: he may not get to answer in time. */
  isCutOff?: boolean
}

const checks = new WeakMap<Player, ReadyCheck>()
export const checkOf = (player: Player) => checks.get(player)

/** Everybody who was matched accepts, or somebody does not. */
export class ReadyCheck {
  private readonly seats: Seat[]
  private readonly players: Player[]
  private readonly stopWaiting: () => void
  private readonly end_time: number
  private isOver = false

  constructor(
    private readonly server: GameServer,
    private readonly parties: readonly Party[],
    private readonly then: { allReady(): void; lookAgain(party: Party): void },
  ) {
    const members = parties.flatMap(each => each.members)
    this.players = playersOf(members)
    // Positions count from 1 across the parties in order, so two teams of two get 1 and 2, then 3
    // and 4.
    this.seats = members.map(({ user, player }, i) => ({ user_id: user.user_id, pos: i + 1, player, isReady: false }))
    const wait_time = rows('global_conf', 'GlobalConf')[0]?.MatchConfirmTime ?? 15
    this.end_time = server.now + wait_time
    // The clock of the server counts seconds but later takes milliseconds: 15 becomes 15000. The
    // filter runs when the time is up, so it finds those who have not accepted by then.
    this.stopWaiting = server.later(wait_time * 1000, () => this.refuse(this.seats.filter(each => !each.isReady)))
    for (const player of this.players) {
      checks.set(player, this)
      // From here on the player belongs to this battle.
      player.turnTo(USER_GAME_STATUS_IN_GAME, parties[0]!.mode.ModeId)
      player.show(cmsg.CNotifyMatchSuccess, { wait_time, datas: this.seats })
    }
    for (const seat of this.seats) {
      if (!seat.player) server.later(server.random.between(minAcceptMs, maxAcceptMs), () => this.accept(seat))
    }
  }

  away(player: Player): void {
    this.seatOf(player).isCutOff = true
  }

  /** Whoever lost the page meanwhile can still answer. */
  showAgain(player: Player): void {
    if (this.isOver) return
    const wait_time = Math.max(1, this.end_time - this.server.now)
    player.show(cmsg.CNotifyMatchSuccess, { wait_time, datas: this.seats })
    for (const { user_id, pos, isReady } of this.seats) {
      if (isReady) player.show(cmsg.CNotifyMatchConfirm, { user_id, pos, is_ready: true })
    }
  }

  answer(player: Player, isReady: boolean): void {
    const seat = this.seatOf(player)
    // Whoever answers is back, so a refusal from now on is punished.
    seat.isCutOff = false
    if (isReady) this.accept(seat)
    else this.refuse([seat])
  }

  private seatOf(player: Player): Seat {
    return this.seats.find(each => each.player === player)!
  }

  private accept(seat: Seat): void {
    if (this.isOver || seat.isReady) return
    seat.isReady = true
    this.tell(seat)
    if (!this.seats.every(each => each.isReady)) return
    // Ending first clears the registration of the players before the callback takes them over.
    this.end()
    this.then.allReady()
  }

  private refuse(refusing: readonly Seat[]): void {
    if (this.isOver) return
    this.end()
    for (const seat of refusing) {
      // Somebody who had accepted may still refuse; without the reset the others would be told
      // that he is ready.
      seat.isReady = false
      if (!seat.player) continue
      if (!seat.isCutOff) punish(seat.player)
      this.server.refused(seat.player)
    }
    for (const party of this.parties) this.tellRefusals(party, refusing)
    const unwilling = refusing.map(each => each.user_id)
    for (const party of this.parties) {
      const isBroken = party.members.some(({ user }) => unwilling.includes(user.user_id))
      if (!isBroken) this.then.lookAgain(party)
      else {
        // If B refuses in a team of A and B, B gets LeaveMatchReasonCancel and A
        // LeaveMatchReasonTeamMemberCancel, while the opposing party looks again.
        for (const player of playersOf(party.members))
          dismiss(player, unwilling.includes(player.id) ? LeaveMatchReasonCancel : LeaveMatchReasonTeamMemberCancel)
      }
    }
  }

  /** What ends the search of a player comes before refusals after which he would search on. */
  private tellRefusals({ members }: Party, refusing: readonly Seat[]): void {
    const isOfParty = ({ user_id }: Seat) => members.some(({ user }) => user.user_id === user_id)
    for (const player of playersOf(members)) {
      // With refusals from seats 3, 1 and 2, the player in seat 2 whose partner sits in seat 1
      // hears 2, 1, 3.
      const distance = (seat: Seat) => (seat.player === player ? 0 : isOfParty(seat) ? 1 : 2)
      for (const seat of refusing.toSorted((a, b) => distance(a) - distance(b))) this.tell(seat, [player])
    }
  }

  private tell({ user_id, pos, isReady }: Seat, to: readonly Player[] = this.players): void {
    for (const player of to) player.show(cmsg.CNotifyMatchConfirm, { user_id, pos, is_ready: isReady })
  }

  private end(): void {
    this.isOver = true
    this.stopWaiting()
    for (const player of this.players) checks.delete(player)
  }
}
