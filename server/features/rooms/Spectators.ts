import { cmsg, gamedef } from '#schema/messages'
import { spectatorView } from '#server/battle/table/spectatorView'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import type { Room } from './Room'

const { SPECTATE_TYPE_BASIC, SPECTATE_TYPE_DEST_USER, SPECTATE_TYPE_ALL } = gamedef.SpectateType
const { LEAVE_SPECTATE_REASON_SIT_DOWN } = gamedef.LeaveSpectateReason
const { NOTIFY_TYPE_SEAT_TO_SPECTATE } = cmsg.CNotifyTableInfo.NotifyType

const { FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType

/** Players who see every hand. */
const judges = new WeakSet<Player>()
export const appoint = (player: Player) => judges.add(player)
export const isJudge = (player: Player) => judges.has(player)

const infoOf = (player: Player) => ({ ...personOf(player), is_judge: isJudge(player) })

interface Watching {
  /** Whose seat it is watched from. */
  user_id: number
  stop?: () => void
}

/** Players who watch a room, and its battles from behind a seat. */
export class Spectators {
  private readonly all = new Map<Player, Watching>()

  constructor(private readonly room: Room) {}

  get players(): Player[] {
    return [...this.all.keys()]
  }

  has(player: Player): boolean {
    return this.all.has(player)
  }

  enter(player: Player, wanted = 0): void {
    this.all.set(player, { user_id: this.firstFor(player, wanted) })
    this.room.remember(player)
    this.room.tell(cmsg.CNotifyTableSpectatorEnter, { spectator: infoOf(player) })
  }

  /** Who was asked for or another friend, if he still fights; else the host, unless he has fallen. */
  private firstFor({ state }: Player, wanted: number): number {
    const { table, players, host } = this.room
    const fighting = table
      ? players.filter(({ id }) => table.battle.living.some(({ user_id }) => user_id === id))
      : players
    const friends = fighting.filter(({ id }) => state.friends[id] === FRIEND_GROUP_TYPE_MY_FRIEND)
    const friend = friends.find(({ id }) => id === wanted) ?? friends[0]
    const first = fighting.includes(host.player!) ? host.player : fighting[0]
    return (friend ?? first)?.id ?? host.user.user_id
  }

  /** The player lost the connection, and with it everything he knew. */
  back(player: Player): void {
    player.show(cmsg.CNotifyTableSpectatorEnter, { spectator: infoOf(player) })
    this.show(player)
  }

  /** The room as it stands, and its battle from where the player watches. */
  show(player: Player): void {
    player.show(cmsg.CNotifyTableInfo, this.room.info)
    this.tellList(player)
    this.room.tellWait([player])
    this.watch(player)
  }

  tellList(player: Player): void {
    player.show(cmsg.CNotifyTableSpectatorsList, { table_id: this.room.id, spectators: this.players.map(infoOf) })
  }

  leave(player: Player, reason: gamedef.LeaveSpectateReason): void {
    if (!this.has(player)) return
    this.all.get(player)!.stop?.()
    this.room.tell(cmsg.CNotifyTableSpectatorLeave, { table_id: this.room.id, user_id: player.id, reason })
    this.all.delete(player)
    this.room.forget(player)
    const isDeserted = !this.room.isLasting && !this.room.everybody.length
    if (isDeserted && reason !== LEAVE_SPECTATE_REASON_SIT_DOWN) this.room.close()
  }

  /** Shows a running battle from somebody's seat, by default the one watched before. */
  watch(player: Player, user_id = this.all.get(player)!.user_id): void {
    const { table } = this.room
    const role = table?.battle.roles.find(each => each.user_id === user_id) ?? table?.battle.roles[0]
    if (!table || !role) return
    this.all.get(player)!.stop?.()
    const spectate_type = this.rightOf(player, role.user_id)
    const isOutsider = spectate_type === SPECTATE_TYPE_BASIC
    const guest = isOutsider ? spectatorView(player, role, () => table.asksInSecret) : player
    this.all.set(player, { user_id: role.user_id, stop: () => table.unwatch(guest) })
    const table_info = { ...this.room.info, user_info: this.room.sitters, notify_type: NOTIFY_TYPE_SEAT_TO_SPECTATE }
    player.show(cmsg.CNotifyTableInfo, table_info)
    player.show(cmsg.CNotifyTableSpectateTarget, { user_id: role.user_id, spectate_type })
    player.show(cmsg.CNotifyTableGameDataRecoverStart)
    table.watch(guest, role)
    player.show(cmsg.CNotifyTableGameDataRecoverFinished)
  }

  /** A spectator has become a judge: everybody learns that, and he sees every hand from now on. */
  welcomeJudge(player: Player): void {
    player.show(cmsg.CNotifyTableSpectatorEnter, { spectator: infoOf(player) })
    for (const each of this.room.everybody) this.tellList(each)
    this.watch(player)
  }

  /** A player has opened his hand, or closed it: whoever sits behind him sees that at once. */
  showHandAnew({ id }: Player): void {
    for (const [each, { user_id }] of this.all) if (user_id === id) this.watch(each)
  }

  /** The room is gone, or nobody may watch it any more. */
  dismiss(reason: gamedef.LeaveSpectateReason): void {
    for (const player of this.players) this.leave(player, reason)
  }

  /** Players decide in their settings who may see their hand; computers have nothing to hide from each other. */
  private rightOf(player: Player, user_id: number): gamedef.SpectateType {
    if (isJudge(player)) return SPECTATE_TYPE_ALL
    const { server, players } = this.room
    const watched = server.player(user_id)
    const isOpen = watched ? watched.state.setting.is_hand_card_spectate_allowed : !players.length
    return isOpen ? SPECTATE_TYPE_DEST_USER : SPECTATE_TYPE_BASIC
  }
}
