import type { CardCountArea } from '#battle/seats/attachments/CardCountArea'
import type { HeldCards } from '#battle/seats/attachments/HeldCards'
import { BattleMgr } from '#battle/state/BattleMgr'
import { DirectionType } from '#common/GameEnum'
import { HeroDataMgr, type HeroItemRecord } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, type Label, type Node, type Skeleton, Sprite, stopTweens, tween } from '#engine'
import { gameconf } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getGameBorder } from '#ui/describe/paths'
import { LivingSkin } from '#ui/runtime/LivingArt'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SeatNumbers } from './SeatNumbers'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/** Below this share of the hit points the bar is red. */
const dangerShare = 0.35

export type SeatGesture = 'hit' | 'heavy' | 'parry' | 'heal' | 'strike' | 'rise' | 'born'

/** What a seat is made of, and how its hero and his numbers look. */
export abstract class SeatLook extends BaseComponent {
  // Layouts leave out what they do not show.
  img!: RuntimeImg
  /** Blows shake it; the seat itself belongs to the table's layout. */
  jolt!: Node
  hero_name: Label | null = null
  forceSp!: Sprite
  seatSp: Sprite | null = null
  hpBg: Node | null = null
  hpLabel: NumLabel | null = null
  /** In place of the hit points of a boss who never falls. */
  endlessNode: Node | null = null
  /** Fills with the hit points that are left. */
  hpBar: Sprite | null = null
  /** What a blow took glows there for a moment. */
  hpTrail: Sprite | null = null
  /** Where the effects of weapons land. */
  attBg!: Node
  attLabel: NumLabel | null = null
  attriNode: Node | null = null
  secAttriNode: Node | null = null
  strengthNode: Node | null = null
  strengthLabel: NumLabel | null = null
  intellectNode: Node | null = null
  intellectLabel: NumLabel | null = null
  speedNode: Node | null = null
  speedLabel: NumLabel | null = null
  actioningNode: Node | null = null
  actionSkel: Skeleton | null = null
  selectedNode: Node | null = null
  selectSkel: Skeleton | null = null
  cardCountArea: CardCountArea | null = null
  pubCardLabel: Label | null = null
  buildCardLabel: Label | null = null
  held: HeldCards | null = null
  shieldNode: Node | null = null
  borderNode: Node | null = null
  otherUINode: Node | null = null
  /** The pieces of a defeated hero, in the measure of his picture. */
  splitNode: Node | null = null
  comboLabel: Label | null = null
  playerStateIcon: Sprite | null = null
  defeatedNode: Node | null = null
  nicknameLabel: Label | null = null
  figureNode: Node | null = null

  /** Desktops show a tip; set before the role. */
  enableTips = false
  /** It belongs to a scripted lesson. */
  isGuide = false
  currentGuideId = 0
  seatDirection = DirectionType.right
  isTopDir = false

  protected role = 0
  protected _hero: HeroItemRecord | null = null
  /** 0 is a hidden hero's. */
  private skin: number | null = null
  private hpIsStale = false
  protected readonly numbers = new SeatNumbers(this)
  private readonly living = new LivingSkin()

  get roleId(): number {
    return this.role
  }

  get isLeftDir(): boolean {
    return this.seatDirection === DirectionType.left
  }

  get hero(): HeroItemRecord | null {
    return this._hero
  }

  get heroId(): number {
    return this._hero?.Id ?? 0
  }

  get skinId(): number {
    return this.skin ?? 0
  }
  set skinId(skinId: number) {
    if (skinId === this.skin) return
    this.skin = skinId
    this.img.loadGameHeroSkin(skinId)
    this.living.show(this.img.node, HeroDataMgr.getHeroSkinData(skinId))
  }

  /** 0 is the border that everybody has. */
  setHeroBorder(itemId: number): void {
    const { borderNode } = this
    if (!borderNode) return
    const { vipData } = UserDataMgr
    const id = itemId || vipData.defaultGameBorderID
    const effect = vipData.getGameBorderIdIsEff(id) ? vipData.getEffPath(id) : undefined
    const picture = ItemDataMgr.getItemDataById(id)?.EffectId
    borderNode.destroyChildren()
    if (effect) BattleMgr.animateMgr?.playGameBorder(borderNode, effect.path)
    else if (picture) borderNode.need(RuntimeImg).load(getGameBorder(picture))
  }

  set force(force: number) {
    this.forceSp.picture = `battle/hero/force_${force}`
  }

  set heroName(name: string) {
    if (this.hero_name) this.hero_name.text = name
  }

  set playerState(state: number) {
    if (this.playerStateIcon) this.playerStateIcon.picture = `battle/hero/playerstate_${state}`
  }

  /** The identity that is known or guessed. */
  set figure(figure: number) {
    const mark = this.figureNode?.active ? this.figureNode.get(Sprite) : null
    if (mark) mark.picture = `battle/hero/hero_figure_${figure}`
  }

  // Numbers

  /** A boss who can fall counts his hit points like everybody. */
  countHp(): void {
    if (this.hpLabel) this.hpLabel.node.active = true
    if (this.endlessNode) this.endlessNode.active = false
  }

  set hp(hp: number) {
    if (this.hpLabel) this.numbers.set(this.hpLabel, hp)
    this.measureHp()
  }

  /** Those that are left, or those that he can have, have changed. */
  measureHp(): void {
    this.hpIsStale = true
  }

  get atk(): number {
    return this.attLabel?.num || 0
  }
  set atk(atk: number) {
    if (this.attLabel) this.numbers.set(this.attLabel, atk)
  }

  set strength(strength: number) {
    this.numbers.setStat(HSTStrength, strength)
  }
  set intellect(intellect: number) {
    this.numbers.setStat(HSTIntellect, intellect)
  }
  set speed(speed: number) {
    this.numbers.setStat(HSTSpeed, speed)
  }

  /** Without any effect. */
  initAttribute(strength: number, intellect: number, speed: number): void {
    if (this.strengthLabel) this.strengthLabel.num = strength
    if (this.intellectLabel) this.intellectLabel.num = intellect
    if (this.speedLabel) this.speedLabel.num = speed
  }

  initAttriView(): void {
    this.numbers.paintIcons()
  }

  get mainStat(): number {
    return this.numbers.mainStat
  }
  set mainStat(stat: number) {
    this.numbers.showMainStat(stat)
  }

  playMainStatSpine(trigger: boolean): void {
    this.numbers.playMainStat(trigger)
  }

  set pubCount(count: number) {
    if (this.pubCardLabel) this.pubCardLabel.text = String(count)
    this.held?.show(0, count)
  }

  /** A boss counts what he can still draw. */
  set buildCount(count: number) {
    if (this.buildCardLabel) this.buildCardLabel.text = String(count)
    this.held?.show(1, count)
  }

  set comboCount(count: number) {
    if (!this.comboLabel) return
    this.comboLabel.node.active = count > 0
    this.comboLabel.text = StringUtils.Format(words_ch.commbo_count, count)
  }

  override update(): void {
    if (!this.hpIsStale) return
    this.hpIsStale = false
    const full = BattleMgr.getRoleById(this.role)?.maxHp || this._hero?.Hp || 0
    const share = full ? Math.min(1, Math.max(0, this.hpLabel?.num || 0) / full) : 1
    if (this.hpBar) Object.assign(this.hpBar, { share, picture: share < dangerShare ? 'kit/bar_low' : 'kit/bar_good' })
    if (this.hpTrail) this.burnDown(this.hpTrail, share)
  }

  private burnDown(trail: Sprite, share: number): void {
    stopTweens(trail)
    if (share >= trail.share) trail.share = share
    else tween(trail).wait(0.3).to(0.35, { share }, 'sineInOut').start()
  }

  play(gesture: SeatGesture): void {
    this.node.get(Clips)?.play(gesture)
  }
}
