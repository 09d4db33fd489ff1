import { BuildCardPool } from '#core/assets/BuildCardPool'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Effect, type Node, Opacity, Sprite, stopTweens, type Touch } from '#engine'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BuildCardView } from './BuildCardView'
import { CardAttributeComp } from './CardAttributeComp'
import { qualityGlow } from './qualityGlow'

/** Of a card that nobody points at: a whole page of them must not be restless. */
const restingGlow = 110

/** A build card in lists, decks and shops. Its nodes are pooled by GameCore. */
export class BuildCardComp extends BuildCardView {
  recommend!: Node
  protected override readonly folder = 'card/'
  protected override readonly back = 'card/card_0_1'
  cardViewInited = false
  private glowing = false
  private pointed = false
  quailtyCardNode: Node | null = null
  /** The player's cards changed while the view was hidden. */
  private isBehind = false

  override get cardId(): number {
    return super.cardId
  }
  override set cardId(id: number) {
    this.follow()
    this.isRecommend = false
    super.cardId = id
  }

  /** Cards that were filled for a list which is not open yet draw their art when it opens. */
  override updateCardView(): void {
    this.cardViewInited = this.node.shown
    if (this.node.shown) super.updateCardView()
  }

  override onEnable(): void {
    if (!this.cardViewInited) this.updateCardView()
    if (!this.isBehind) return
    this.follow()
    this.onUpdateBuildcard()
  }

  private follow(): void {
    this.isBehind = false
    GameCore.on(GameCore.NOTIFY_UPDATEBUILDCARD, this.onUpdateBuildcard, this)
    for (const type of ['mouse-enter', 'mouse-leave']) this.node.on(type, this.point, this)
  }

  /** Who is hidden, out of his list's view or put away, listens no more, and catches up when he is shown again. */
  onUpdateBuildcard(): void {
    this.isBehind = !this.node.active
    if (this.node.active && this.showOwnstatu) {
      const wasOwn = this.isOwn
      this.showOwnership()
      if (this.isOwn !== wasOwn) this.playAnimEff()
    } else GameCore.removeAll(this)
  }

  /** After the player's attributes changed in battle. */
  updateAttriUI(): void {
    for (const badge of this.buildComp.children) badge.get(CardAttributeComp)?.updateNumLabel()
  }

  /** Shows which of its requirements a god meets who is to play it. */
  compareWith(values: Readonly<Record<number, number>>): void {
    for (const badge of this.buildComp.children) badge.get(CardAttributeComp)?.compareWith(values)
  }

  override set isUsed(used: boolean) {
    super.isUsed = used
    if (used) this.isRecommend = false
  }

  set isRecommend(recommended: boolean) {
    this.recommend.active = recommended
  }

  set isMask(dark: boolean) {
    this.blackBg.active = dark
  }

  /** Owned cards of the better qualities glow, most of all the one that is looked at. */
  get isPlayAnimation(): boolean {
    return this.glowing
  }
  set isPlayAnimation(on: boolean) {
    if (on === this.glowing) return
    this.glowing = on
    this.playAnimEff()
  }

  playAnimEff(): void {
    this.quailtyCardNode?.destroy()
    const path =
      this.glowing && UserDataMgr.buildCardData.hasCard(this.card) ? qualityGlow(this.row?.Quality) : undefined
    this.quailtyCardNode = path ? EfeMgr.playRuntimeSpine(this.over, path, true, 0.6) : null
    this.quailtyCardNode?.add(Opacity)
    this.updateGlow()
  }

  private point({ type }: Touch): void {
    this.pointed = type === 'mouse-enter'
    this.updateGlow()
  }

  private updateGlow(): void {
    const glow = this.quailtyCardNode?.get(Opacity)
    if (glow) glow.value = this.pointed || this.selected ? 255 : restingGlow
  }

  override get selected(): boolean {
    return super.selected
  }
  override set selected(selected: boolean) {
    super.selected = selected
    this.updateGlow()
  }

  get img(): Sprite {
    return this.cardImg.node.need(Sprite)
  }

  recover(): void {
    GameCore.returnBuildCardNode(this.node)
  }

  get face(): Node {
    return this.cardImg.node
  }

  /** Leaves the art alone, which then burns away. */
  prepareBurn(): void {
    for (const part of this.node.children) part.active = part === this.face
  }

  /** As a new view, whatever it showed. */
  override clear(): void {
    super.clear()
    this.over.active = true
    const burn = this.face.get(Effect)
    if (burn) {
      stopTweens(burn)
      burn.amount = 0
    }
    this.cardViewInited = false
    this.img.color = 0xffffff
    this.seenAt = 1
    this.seenWidth = this.node.width
    this.enableTip = true
    this.expiredTime = 0
    this.isNew = false
    this.showOwnstatu = true
    this.isOwn = true
    this.pointed = false
    this.selected = false
    this.selectedable = false
    this.isPlayAnimation = false
    this.isUsed = false
    this.isRecommend = false
    this.isMask = false
    this.isBehind = false
    GameCore.removeAll(this)
  }
}
BuildCardPool.tile = BuildCardComp
