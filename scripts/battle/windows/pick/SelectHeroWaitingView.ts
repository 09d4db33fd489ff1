/*
 * Lays out a seat for each player and redraws it when news of that player's hero arrives. initData
 * builds the seats once and then listens to the battle state and the socket; both lead to the same
 * redraw, which finds the seat by role id and reads the role afresh. Two roles face each other
 * left and right, while larger battles get two centred rows without the bosses.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { Component, type Point } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SelectHeroItemComp } from './SelectHeroItemComp'

const posLeft = { x: -400, y: 0 }
const posRight = { x: 400, y: 0 }
const posYTop = 236
const posYBottom = -78
const spaceX = 20

/** Everybody's pick, as it comes in. */
export class SelectHeroWaitingView extends Component {
  private readonly selectHeroesMap = new Map<number, SelectHeroItemComp>()

  initData(): void {
    // Seats in the map mean that all is built. The window may turn to waiting more than once, and
    // a second pass would double both the seats and the listeners.
    if (this.selectHeroesMap.size > 0) return
    this.build()
    const redraw = (roleId: number) => this.selectHeroesMap.get(roleId)?.setData(BattleMgr.getRoleById(roleId))
    BattleMgr.on('NOTIFY_SETHERO', redraw, this)
    // Of foes it is only told that they have chosen.
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, ({ src_role_id }) => redraw(src_role_id), this)
  }

  private build(): void {
    const { roles } = BattleMgr
    // With fewer than three roles nobody is filtered out: the player sits on the left and the
    // other role on the right.
    if (roles.length < 3) {
      for (const role of roles) this.createSelectHeroItem(role, role.isSelf ? posLeft : posRight)
      return
    }
    const players = [...roles.filter(role => role.isSelf), ...roles.filter(role => !role.isSelf && !role.isBoss)]
    // Two rows have to find room below the clock.
    Object.assign(this.node, { scale: 0.9, y: -30 })
    // Halved and rounded down, so the lower row takes the odd one: five players make two above and
    // three below. The player himself was put first and therefore opens the upper row.
    const above = players.length >> 1
    this.addRow(players.slice(0, above), posYTop)
    this.addRow(players.slice(above), posYBottom)
  }

  private addRow(roles: readonly RoleData[], y: number): void {
    // A seat whose prefab cannot be made is dropped before the width is reckoned, so it leaves no
    // gap in the row.
    const seats = roles.flatMap(role => this.createSelectHeroItem(role, { x: 0, y }) ?? [])
    const width = seats[0]?.node.width ?? 0
    // Centres the row around x 0. Three seats 100 wide fill 340 with their gaps, so the first
    // stands at (100 - 340) / 2 = -120 and the others follow at 0 and 120.
    const first = Math.floor((width - (width * seats.length + (seats.length - 1) * spaceX)) / 2)
    for (const [i, { node }] of seats.entries()) node.x = first + i * (width + spaceX)
  }

  private createSelectHeroItem(role: RoleData, place: Point): SelectHeroItemComp | null {
    const seat = createPrefabNode('prefabs/win/battle/selectHeroItem')?.need(SelectHeroItemComp)
    if (!seat) return null
    this.node.addChild(seat.node)
    Object.assign(seat.node, place)
    seat.setData(role)
    // Registered by role id, which is how redraw and onWaitingSetHero find the seat again. News of
    // a role without a seat is simply passed over.
    this.selectHeroesMap.set(role.id, seat)
    return seat
  }

  onWaitingSetHero(roleId: number, heroId: number, userId: number): void {
    this.selectHeroesMap.get(roleId)?.setDataMode(roleId, heroId, userId)
  }

  override onDestroy(): void {
    this.selectHeroesMap.clear()
  }
}
