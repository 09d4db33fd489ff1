import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { type Done, finish } from '#common/HandlerData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { loop, type Node, type Point, type Skeleton } from '#engine'
import { tweenShake } from '#ui/motion/tweens'
import { EffectPlayer } from './EffectPlayer'
import { StreakComp } from './StreakComp'

interface Use {
  template: number
  hero: Node
  targets: readonly number[]
  /** In world space: where the card lies. */
  start: Point
  dynamic: boolean
}

/** Where weapons hang. */
function attackBadge(hero: Node): Node {
  return hero.get(HeroCardComp)?.attBg ?? hero
}

function seatsOf(roleIds: readonly number[]): Node[] {
  return roleIds.flatMap(id => seatNode(id) ?? [])
}

/** The answer runs `done` the first time it is called. */
function onlyOnce(done: Done): () => void {
  let open = true
  return () => {
    if (open) finish(done)
    open = false
  }
}

const secondsOf = (path: string) => (SpellDataMgr.getAnimateData(path)?.finishTime ?? 0) / 1000

/** What single cards look like when they are played, and equipment while it is taken up, worn and used. */
export class CardEffects extends EffectPlayer {
  private readonly path_usecard = 'battle/card/card_'
  /** What stays on a seat card until its equipment goes, by path and seat. */
  private readonly spineMap = new Map<string, Skeleton>()
  private readonly cardHandlerMap: Partial<Record<number, (use: Use) => void>> = {
    [CardDataMgr.SHERIGONG_TMPLID]: use => this.playSingleAnimateEquip(use.template, use.hero),
    15: use => this.loadPrefabWeaponEquip(use.template, use.hero, use.start),
    16: use => this.loadPrefabWeaponEquip(use.template, use.hero, use.start),
    17: use => this.playQieQuZhiRenEquip(use),
    27: use => this.playSingleAnimateEquip(use.template, use.hero),
    [Card.PDLMH_TMPL]: use => this.playPanduolaEquip(use),
    29: use => this.playMoriHuaJuanEquip(use),
    35: use => this.playSingleAnimateEquip(use.template, use.hero),
    36: use => this.playHjpgEquip(use),
    [Card.ARSZN_TMPL]: use => this.playUseCardOnTarget(use),
    [Card.SDFB_TMPL]: use => this.play_shandianfengbao(use),
    [Card.MWWG_TMPL]: use => use.dynamic && this.playDynamicUseCard(use.template),
    [Card.QYSS_TMPL]: use => this.play_qianyingsheshou(use),
    [Card.LJJL_TMPL]: use => this.playUseCardOnTarget(use),
    [Card.GJDD_TMPL]: use => this.playUseCardOnTarget(use),
    48: use => this.playUseCardOnTarget(use),
    [Card.ZSZF_TMPL]: use => this.playUseCardOnTarget(use),
    [Card.RSJD_TMPL]: use => this.playRSJD(use),
    [Card.JGB_TMPL]: use => this.playSingleAnimateEquip(use.template, use.hero),
    [Card.HWSCJ_TMPL]: use => this.playSingleAnimateEquip(use.template, use.hero),
  }

  /** Equipment of which something stays in sight. */
  private readonly wornMap: Partial<Record<number, (template: number, hero: Node) => void>> = {
    15: (template, hero) => this.watchAtBadge(template, hero),
    16: (template, hero) => this.watchAtBadge(template, hero),
    17: (template, hero) => this.stay(template, hero, attackBadge(hero), 0),
    [Card.PDLMH_TMPL]: (template, hero) => this.stay(template, hero, hero, 4),
    36: (template, hero) => this.stay(template, hero, hero, 4),
  }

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
      if (this.isLive) this.watchAtBadge(template, hero)
    })
    this.wear(hero, path, streak)
  }

  private watchAtBadge(template: number, hero: Node): void {
    const path = this.getEquipAnimatePath(template)
    const at = hero.pointFrom(attackBadge(hero), 0, 0)
    this.wear(hero, path, this.lasting(hero, path, { animation: 'equiped', at }))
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
    const worn = this.stay(template, hero, parent, index)
    worn?.play('equiped1', { done: () => worn.play('equiped2', { loop: true }) })
  }

  private stay(template: number, hero: Node, parent: Node, index: number): Skeleton | undefined {
    const path = this.getEquipAnimatePath(template)
    if (!this.wornBy(hero, path)) this.wear(hero, path, this.lasting(parent, path, { animation: 'equiped2', index }))
    return this.wornBy(hero, path)
  }

  /** What somebody wears already when a battle is told again; how he took it up is past. */
  showWorn(template: number, hero: Node): void {
    this.wornMap[template]?.(template, hero)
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

  /** Lies on the seat until it is removed. */
  addCardAnimate(template: number, hero: Node): void {
    const path = this.getCardAnimatePath(template)
    if (!this.wornBy(hero, path)) this.wear(hero, path, this.lasting(hero, path, { index: 4 }))
  }

  removeCardAnimate(template: number, hero: Node): void {
    this.takeOff(hero, this.getCardAnimatePath(template))
  }

  // Cards

  /** `start` is where the used card lies, in world space. Most cards have no look of their own. */
  playUseCard(template: number, hero: Node, targets: readonly number[], start: Point, dynamic = false): void {
    if (hero.alive) this.cardHandlerMap[template]?.({ template, hero, targets, start, dynamic })
  }

  private playUseCardOnTarget({ template, targets, dynamic }: Use): void {
    if (dynamic) this.playDynamicUseCard(template)
    else for (const seat of seatsOf(targets)) this.once(seat, this.getCardAnimatePath(template))
  }

  private playMoriHuaJuanEquip({ template, hero }: Use): void {
    this.playSingleAnimateEquip(template, hero, 3)
  }

  private playQieQuZhiRenEquip({ template, hero }: Use): void {
    this.playDoubleAnimateEquip(template, hero, attackBadge(hero), 0)
  }

  private playPanduolaEquip({ template, hero }: Use): void {
    this.playDoubleAnimateEquip(template, hero, hero, 4)
  }

  private playHjpgEquip(use: Use): void {
    this.playPanduolaEquip(use)
    if (use.dynamic) this.playDynamicUseCard(use.template)
  }

  /** The storm gathers over the table before it strikes everybody. */
  private play_shandianfengbao({ template, targets, dynamic }: Use): void {
    const strike = () => {
      for (const seat of seatsOf(targets)) this.once(seat, `${this.getCardAnimatePath(template)}small`)
    }
    if (dynamic)
      this.once(this.layer, `${this.getCardAnimatePath(template)}big`, {
        dub: this.getdynamicDub(template),
        done: strike,
      })
    else strike()
  }

  private play_qianyingsheshou({ template, hero, targets, dynamic }: Use): void {
    if (dynamic) {
      this.playDynamicUseCard(template)
      return
    }
    const path = this.getCardAnimatePath(template)
    const bite = () => {
      for (const seat of seatsOf(targets)) this.once(seat, path, { animation: 'target' })
    }
    this.once(hero, path, { animation: 'self', done: bite })
  }

  /** The forge strikes, and what its targets wear trembles. */
  private playRSJD(use: Use): void {
    this.playUseCardOnTarget(use)
    const seconds = secondsOf(this.getCardAnimatePath(use.template, use.dynamic))
    if (!seconds) return
    loop.after(seconds, () => {
      for (const id of use.targets) {
        const equipment = BattleMgr.getRoleById(id)?.equipArea?.node
        if (equipment?.alive) tweenShake(equipment, 0.3, 0.03, 5)
      }
    })
  }

  // What equipment does when its spell is used. Without a target there is nothing to wait for.

  useQieQuZhiRen(_hero: Node, template: number, targets: readonly number[], done: Done, dynamic = false): void {
    this.onTargets(targets, `${this.getSpellEffectedPath(template)}2`, 'animation', done)
    if (dynamic) this.playDynamicUseCard(template)
  }

  useYongHengZhiQiang(_hero: Node, template: number, targets: readonly number[], done: Done, dynamic = false): void {
    if (dynamic) this.playDynamicUseCard(template, done)
    else this.onTargets(targets, `${this.getCardAnimatePath(template)}_trail`, 'animation', done)
  }

  useSheriGongSpell(hero: Node, targets: readonly number[], done: Done, dynamic = false): void {
    const template = CardDataMgr.SHERIGONG_TMPLID
    const hit = () => this.onTargets(targets, `${this.getCardAnimatePath(template)}_2`, 'effected', done, 0)
    this.once(hero, this.getEquipAnimatePath(template), { animation: 'effected', done: hit })
    if (dynamic) this.playDynamicUseCard(template)
  }

  /** What was in the box flies out to everybody. */
  usePanduolaMohe(_hero: Node, targets: readonly number[], done: Done, dynamic = false): void {
    if (dynamic) this.playDynamicUseCard(Card.PDLMH_TMPL, null, 'effected')
    const arrived = onlyOnce(done)
    const seats = seatsOf(targets)
    if (seats.length === 0) arrived()
    loop.after(secondsOf(this.getSpellEffectedPath(Card.PDLMH_TMPL)), () => {
      for (const seat of seats) {
        const middle = { x: 0, y: 0 }
        const isFlying = seat.alive && this.startEquipStreakEffect(Card.PDLMH_TMPL, middle, this.placeOf(seat), arrived)
        if (!isFlying) arrived()
      }
    })
  }

  /** The first animation that ends calls back, or the time that the table gives for it. */
  private onTargets(
    targets: readonly number[],
    path: string,
    animation: string,
    done: Done,
    seconds = secondsOf(path),
  ): void {
    const first = onlyOnce(done)
    const seats = seatsOf(targets)
    if (seats.length === 0) first()
    for (const seat of seats) this.once(seat, path, { animation, done: first })
    if (seconds) loop.after(seconds, first)
  }
}
