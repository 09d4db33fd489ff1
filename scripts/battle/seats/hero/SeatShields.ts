import { SpellIds } from '#battle/spells/SpellIds'
import { GameStyles } from '#common/GameStyles'
import { Label, type Node, Sprite } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { HeroCardComp } from './HeroCardComp'
import { ShieldSpineControl } from './ShieldSpineControl'

const { BUFF_SHIELDALL, BUFF_SHIELPHYCS } = SpellIds

interface Icon {
  root: Node
  count: number
}

/** What protects a hero, with the points that are left. Of two shields the total one is seen over him. */
export class SeatShields {
  private readonly icons = new Map<number, Icon>()
  private dome: ShieldSpineControl | null = null

  constructor(private readonly card: HeroCardComp) {}

  /** All points of one kind together. */
  update(buffId: number, count: number): void {
    const before = this.icons.get(buffId)?.count ?? 0
    if (count === before) return
    this.dome ??= new ShieldSpineControl(this.card.node)
    const drives = buffId === BUFF_SHIELDALL || !this.icons.has(BUFF_SHIELDALL)
    if (drives) this.dome.setRes(buffId)
    if (count > 0) this.showIcon(buffId, count)
    else this.dropIcon(buffId)
    if (!drives) return
    if (count <= 0) this.dome.playHit(() => this.gotoDead())
    else if (!before) this.dome.playBorn()
    else if (count < before) this.dome.playHit(() => this.gotoIdle())
    else this.gotoIdle()
  }

  clear(): void {
    this.dome?.clear()
    this.dome = null
    this.icons.clear()
  }

  private gotoIdle(): void {
    if (this.card.alive) this.dome?.playIdle()
  }

  private gotoDead(): void {
    if (this.card.alive) this.dome?.playDie(() => this.checkShieldWhenDieFinish())
  }

  /** The physical shield below the total one shows again. */
  private checkShieldWhenDieFinish(): void {
    if (!this.icons.has(BUFF_SHIELPHYCS)) return
    this.dome?.setRes(BUFF_SHIELPHYCS)
    this.gotoIdle()
  }

  private showIcon(buffId: number, count: number): void {
    const icon = this.icons.get(buffId) ?? this.addIcon(buffId)
    if (!icon) return
    icon.count = count
    icon.root.need(Sprite).picture = `battle/hero/buff_${buffId}`
    const label = icon.root.find('count')!.need(Label)
    label.text = String(count)
    label.color = GameStyles.colour('color_sheild_', buffId) ?? label.color
  }

  private addIcon(buffId: number): Icon | null {
    const root = this.card.shieldNode && createPrefabNode('prefabs/game/shieldItem')
    if (!root) return null
    // The order does not depend on which came first: it is the same after a lost line.
    const place = buffId === BUFF_SHIELDALL ? 0 : undefined
    const icon = { root: this.card.shieldNode!.addChild(root, place), count: 0 }
    this.icons.set(buffId, icon)
    return icon
  }

  private dropIcon(buffId: number): void {
    this.icons.get(buffId)?.root.destroy()
    this.icons.delete(buffId)
  }
}
