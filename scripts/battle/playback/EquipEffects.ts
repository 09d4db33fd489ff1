import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import type { Node, Point, Skeleton } from '#engine'
import { type Done, finish } from '#ui/controls/HandlerData'
import { Projectiles } from './Projectiles'
import { StreakComp } from './StreakComp'

/** What equipment looks like on its owner: while it is taken up, as long as it is worn, when it acts. */
export class EquipEffects extends Projectiles {
  private readonly path_usecard = 'battle/card/card_'
  /** What stays on a seat card until its equipment goes, by path and seat. */
  private readonly spineMap = new Map<string, Skeleton>()

  override clear(): void {
    super.clear()
    this.spineMap.clear()
  }

  // Where the animations of a card lie

  /** `dynamic`: the one over the whole table, for cards with animated art. */
  getCardAnimatePath(template: number, dynamic = false): string {
    return `${this.path_usecard}${template}/card_${template}${dynamic ? '_dynamic' : ''}`
  }

  getDynamicAnimationPath(template: number): string {
    return this.getCardAnimatePath(template, true)
  }

  getSpellEffectedPath(template: number): string {
    return `${this.getCardAnimatePath(template)}_effected`
  }

  getEquipAnimatePath(template: number): string {
    return `${this.getCardAnimatePath(template)}_equiped`
  }

  getdynamicDub(template: number): string {
    return `effect_card_${template}`
  }

  // On the seat

  protected wornBy(hero: Node, path: string): Skeleton | undefined {
    const effect = this.spineMap.get(`${path}${hero.id}`)
    return effect?.alive ? effect : undefined
  }

  protected wear(hero: Node, path: string, effect: Skeleton | null): void {
    this.takeOff(hero, path)
    if (effect) this.spineMap.set(`${path}${hero.id}`, effect)
  }

  protected takeOff(hero: Node, path: string): void {
    this.wornBy(hero, path)?.node.destroy()
    this.spineMap.delete(`${path}${hero.id}`)
  }

  /** For cards with animated art, over the whole table. */
  playDynamicUseCard(template: number, done: Done = null, animation = 'animation'): void {
    this.once(this.layer, this.getDynamicAnimationPath(template), {
      animation,
      dub: this.getdynamicDub(template),
      done,
      outlives: true,
    })
  }

  /** Calls back only while the battle lasts. */
  playMRHJDynamic(template: number, done: Done): void {
    this.playDynamicUseCard(template, () => {
      if (this.isLive) finish(done)
    })
  }

  protected playSingleAnimateEquip(template: number, hero: Node, index?: number): void {
    this.once(hero, this.getEquipAnimatePath(template), { animation: 'equiped', index })
  }

  /** The weapon flies to the attack badge and stays on watch there, unless it is taken off on its way. */
  protected loadPrefabWeaponEquip(template: number, hero: Node, start: Point): void {
    if (!this.layer) return
    const path = this.getEquipAnimatePath(template)
    const from = this.layer.toLocal(start.x, start.y)
    const streak = this.startEquipStreakEffect(template, from, this.placeOf(attackBadge(hero)), () => {
      if (this.isLive) this.wear(hero, path, this.lasting(hero, path, { animation: 'equiped' }))
    })
    this.wear(hero, path, streak)
  }

  /** Equipment flies over the table, in the fly layer's space. */
  protected startEquipStreakEffect(template: number, from: Point, to: Point, arrived: () => void): Skeleton | null {
    const streak = this.lasting(this.layer, this.getCardAnimatePath(template))
    streak?.node.add(StreakComp).startTween(from, to, 0.8, 0, () => {
      streak.node.destroy()
      arrived()
    })
    return streak
  }

  /** Is taken up once, then stays on watch; taken up again, it begins anew on the same node. */
  protected playDoubleAnimateEquip(template: number, hero: Node, parent: Node, index: number): void {
    const path = this.getEquipAnimatePath(template)
    let effect = this.wornBy(hero, path)
    if (!effect) {
      effect = this.lasting(parent, path, { index }) ?? undefined
      if (!effect) return
      this.wear(hero, path, effect)
    }
    const worn = effect
    worn.play('equiped1', { done: () => worn.play('equiped2', { loop: true }) })
  }

  /** The equipment that somebody wears acts, or is taken off. */
  handleWeaponEquip(hero: Node, template: number, remove: boolean, dynamic = false): void {
    const path = this.getEquipAnimatePath(template)
    const worn = this.wornBy(hero, path)
    if (!worn) return
    if (remove) {
      this.takeOff(hero, path)
      return
    }
    if (dynamic) this.playDynamicUseCard(template)
    worn.play('effected', { done: () => worn.play('equiped', { loop: true }) })
  }

  useEquipSpellSpine(hero: Node, template: number, dynamic = false): void {
    this.once(hero, this.getEquipAnimatePath(template), { animation: 'effected' })
    if (dynamic) this.playDynamicUseCard(template)
  }

  useEffectedSpellSpine(target: Node, template: number, done: Done = null, scaleX = 1, dynamic = false): void {
    if (dynamic) this.playDynamicUseCard(template, done)
    else this.once(target, this.getSpellEffectedPath(template), { animation: 'effected', scaleX, done })
  }
}

/** Where weapons hang. */
export function attackBadge(hero: Node): Node {
  return hero.get(HeroCardComp)?.attBg ?? hero
}
