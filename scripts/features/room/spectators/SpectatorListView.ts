import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { SpectatorItem } from './SpectatorItem'

/** The upper edge of the list, and how high it is with and without a button below. */
const rows = { top: 239, low: 418, high: 490 }

/** Everybody who watches a room or its battle. */
export class SpectatorListView extends Component {
  ctrl!: ListViewCtrl
  /** In the place of the rows. */
  nobody!: Node
  /** Leads a seated player to the spectators. */
  btnGotoSpectator!: CommonBtn
  /** Shown while the player watches a battle. */
  spectatingNode!: Node

  override onLoad(): void {
    this.build()
    GameCore.on(GameCore.UPDATE_SPECTTORLIST, this.onListChanged, this)
    this.updateBtnStatu()
  }

  /** A spectator's card closes with the list. */
  override onDisable(): void {
    TipsMgr.hideTip()
  }

  setActive(isVisible: boolean): void {
    this.node.active = isVisible
    if (isVisible) this.updateBtnStatu()
  }

  private build(): void {
    this.ctrl.removeAllItems()
    for (const spectator of TableDataMgr.instance.spectatorList) {
      const row = this.rowOf(spectator)
      if (row) this.ctrl.addItem(row)
    }
    this.settle()
  }

  private settle(): void {
    this.ctrl.resizeContent()
    this.nobody.active = this.ctrl.items.length === 0
  }

  private rowOf(spectator: cmsg.CNotifyTableSpectatorEnter.Spectator): Node | null {
    const row = createPrefabNode('prefabs/win/table/spectatorItem')
    if (row) row.need(SpectatorItem).data = spectator
    return row
  }

  private onListChanged(userId?: number, hasEntered = false): void {
    if (!userId) {
      this.build()
      return
    }
    if (hasEntered) this.add(userId)
    else this.ctrl.removeItem(this.ctrl.items.find(row => row.need(SpectatorItem).data?.user_id === userId) ?? null)
    this.ctrl.relayoutItems()
    this.settle()
  }

  /** The player finds himself on top. */
  private add(userId: number): void {
    const spectator = TableDataMgr.instance.getSpectatorInfo(userId)
    const row = spectator && this.rowOf(spectator)
    if (!row) return
    if (userId === GameCore.myUserData.userId) this.ctrl.addItemToTop(row)
    else this.ctrl.addItem(row)
  }

  updateBtnStatu(): void {
    const { isInGame } = GameCore
    const { isSpectator, instance: table } = TableDataMgr
    // Somebody has to stay who can be host.
    const isNeeded = table.selfIsHost && table.getUserCount() < 2
    this.btnGotoSpectator.node.active = !isInGame && !isSpectator && !isNeeded
    this.spectatingNode.active = isInGame && isSpectator
    this.fillUp()
  }

  /** Where nothing stands below the rows, they have its room. */
  private fillUp(): void {
    const { node } = this.ctrl
    const height = this.btnGotoSpectator.node.active || this.spectatingNode.active ? rows.low : rows.high
    node.y = rows.top - height / 2
    node.height = height
    this.ctrl.resizeContent()
  }

  clickHide(): void {
    this.setActive(false)
  }

  clickGotoSpectator(): void {
    const { tableInfo, roomPassword } = TableDataMgr.instance
    if (tableInfo) WebSocketMgr.instance.ReqTableLookon(tableInfo.table_id, roomPassword, true)
  }
}
register('SpectatorListView', SpectatorListView)
