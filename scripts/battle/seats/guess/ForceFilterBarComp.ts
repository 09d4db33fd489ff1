import { onTap } from '#battle/seats/hero/onTap'
import { BattleMgr } from '#battle/state/BattleMgr'
import { guessedForces } from '#battle/state/roles/Guess'
import { FigureType, ZszbFigureType } from '#common/GameEnum'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node, type Sprite, scenes, sprite } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** The two kings are known from the start; the last one takes the guess back. */
const guessedFigures = [ZszbFigureType.ShenWei, ZszbFigureType.MoWei, ZszbFigureType.Abandon, FigureType.None] as const

/** Where the player notes what a hidden hero may be. One bar serves all seats of a battle. */
export class ForceFilterBarComp extends Component {
  private static ins: ForceFilterBarComp | null = null

  private roleId = 0
  private readonly items = new Map<number, Sprite>()

  /** The caller places the bar. */
  static show(roleId: number): Node | null {
    // It goes with the seat on which it was left.
    const left = ForceFilterBarComp.ins?.alive ? ForceFilterBarComp.ins : null
    const bar = left ?? createPrefabNode('prefabs/game/forceFilterBar')?.need(ForceFilterBarComp) ?? null
    ForceFilterBarComp.ins = bar
    bar?.show(roleId)
    return bar?.node ?? null
  }

  static clear(): void {
    ForceFilterBarComp.ins?.node.destroy()
    ForceFilterBarComp.ins = null
  }

  show(roleId: number): void {
    this.roleId = roleId
    if (this.items.size === 0) this.makeItems()
    this.updateView()
    // It may still be open on another seat.
    scenes.root.off('touch-end', this.hide, this)
    scenes.root.on('touch-end', this.hide, this)
  }

  hide(): void {
    scenes.root.off('touch-end', this.hide, this)
    this.node.detach()
  }

  private makeItems(): void {
    if (TableDataMgr.isBattleBoss) {
      for (const force of guessedForces) this.addItem(force, `base/baseui/force_${force}`, 0.7)
    } else if (TableDataMgr.isZSZB) {
      for (const figure of guessedFigures) this.addItem(figure, `battle/hero/hero_figure_${figure}`)
    }
  }

  private addItem(value: number, picture: string, scale = 1): void {
    const item = sprite(`guess_${value}`, { picture, scale })
    this.items.set(value, item)
    this.node.addChild(item.node)
    // The seat below must not take it for a tap on itself.
    onTap(item.node, () => {
      this.onTouchItem(value)
      this.hide()
    })
  }

  updateView(): void {
    if (!TableDataMgr.isBattleBoss) return
    const role = BattleMgr.getRoleById(this.roleId)
    for (const [force, item] of this.items) item.grey = !role?.hasGuessForce(force)
  }

  private onTouchItem(value: number): void {
    const role = BattleMgr.getRoleById(this.roleId)
    if (!role) return
    if (!TableDataMgr.isBattleBoss) role.figureGuess = value
    else if (role.hasGuessForce(value)) role.removeGuessForce(value)
    else role.addGuessForce(value)
    this.updateView()
  }

  override onDestroy(): void {
    scenes.root.off('touch-end', this.hide, this)
    this.items.clear()
  }
}
