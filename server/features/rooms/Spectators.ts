import { cmsg, gamedef } from '#schema/messages'
import { battleOf } from '../../battle'
import type { Player } from '../../Player'
import { personOf } from '../../people'
import type { Room } from './Room'

const { SPECTATE_TYPE_BASIC, SPECTATE_TYPE_DEST_USER, SPECTATE_TYPE_ALL } = gamedef.SpectateType
const { LEAVE_SPECTATE_REASON_SYS_KICK } = gamedef.LeaveSpectateReason

/** Players who see every hand. */
const judges = new WeakSet<Player>()
export const appoint = (player: Player) => judges.add(player)

const infoOf = (player: Player) => ({ ...personOf(player), is_judge: judges.has(player) })

/** Players who watch a room, and its battles from behind a seat. */
export class Spectators {
  /** Whom each of them watches. */
  private readonly targets = new Map<Player, Player>()

  constructor(private readonly room: Room) {}

  get players(): Player[] {
    return [...this.targets.keys()]
  }

  has(player: Player): boolean {
    return this.targets.has(player)
  }

  enter(player: Player): void {
    this.targets.set(player, this.room.host)
    this.room.remember(player)
    this.room.tell(cmsg.CNotifyTableSpectatorEnter, { spectator: infoOf(player) })
  }

  tellList(player: Player): void {
    player.show(cmsg.CNotifyTableSpectatorsList, { table_id: this.room.id, spectators: this.players.map(infoOf) })
  }

  leave(player: Player, reason: gamedef.LeaveSpectateReason): void {
    if (!this.has(player)) return
    battleOf(this.targets.get(player)!)?.table.unwatch(player)
    this.room.tell(cmsg.CNotifyTableSpectatorLeave, { table_id: this.room.id, user_id: player.id, reason })
    this.targets.delete(player)
    this.room.forget(player)
  }

  /** Shows a running battle from the seat of a player, by default the one watched before. */
  watch(player: Player, target = this.targets.get(player)!): void {
    const running = battleOf(target)
    const role = running?.table.roleOf(target)
    if (!running || !role) return
    battleOf(this.targets.get(player)!)?.table.unwatch(player)
    this.targets.set(player, target)
    player.show(cmsg.CNotifyTableSpectateTarget, { user_id: target.id, spectate_type: typeFor(player, target) })
    player.show(cmsg.CNotifyTableGameDataRecoverStart)
    running.table.watch(player, role)
    player.show(cmsg.CNotifyTableGameDataRecoverFinished)
  }

  /** The room is gone. */
  dismiss(): void {
    for (const player of this.players) this.leave(player, LEAVE_SPECTATE_REASON_SYS_KICK)
  }
}

function typeFor(player: Player, target: Player): gamedef.SpectateType {
  if (judges.has(player)) return SPECTATE_TYPE_ALL
  return target.state.setting.is_hand_card_spectate_allowed ? SPECTATE_TYPE_DEST_USER : SPECTATE_TYPE_BASIC
}
