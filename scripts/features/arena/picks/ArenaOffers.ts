/*
 * Shows the gods or cards on offer in one row and keeps track of the chosen one. Each new set
 * clears the old one, sets spacing and scale for its kind, then fades its offers in. A click goes
 * through choose, which moves the selection and emits 'picked'; the window then reads hero or card
 * to learn what it was. Card nodes are borrowed from GameCore and must go back through clear.
 */
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Layout, type Node, Opacity, tween } from '#engine'
import type { HeroValues } from '#features/collection/hero/heroValues'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { burnOut } from '#ui/scene/burnOut'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { CardOffer } from './CardOffer'
import { HeroOffer } from './HeroOffer'

/** Gods fill the arena; cards leave room for their light. */
const heroes = { gapX: 48, scale: 1.2, y: -17 }
const cards = { gapX: 172, scale: 1, y: 0 }
const fadeSeconds = 0.5
const burningSeconds = 0.5

/** What the player may pick one of: gods at first, then cards. Emits 'picked' (offer) on its node. */
export class ArenaOffers extends Component {
  selectContent!: Layout
  /** Cards of the better qualities shine. */
  shines = true
  /**
   * At most one of hero and card is set, by the class of this offer; both are null without a
   * choice.
   */
  private chosen: HeroOffer | CardOffer | null = null

  get hero(): HeroItemComp | null {
    return this.chosen instanceof HeroOffer ? this.chosen.hero : null
  }

  get card(): BuildCardComp | null {
    return this.chosen instanceof CardOffer ? this.chosen.card : null
  }

  override onLoad(): void {
    EfeMgr.playEffLoop(EfeMgr.jjc_offers, this.node, undefined, undefined, undefined, light => {
      // Moves the light to the first child, behind the offers.
      light.index = 0
    })
  }

  private get cardOffers(): CardOffer[] {
    return this.selectContent.node.children.flatMap(node => node.get(CardOffer) ?? [])
  }

  /** Gods or cards, from left to right. */
  get ids(): number[] {
    // The row holds one kind at a time, so one of the two lists is empty. The order is that of the
    // row, which the window relies on when it compares offers after a reconnect.
    const gods = this.selectContent.node.children.flatMap(node => node.get(HeroOffer)?.hero.heroId ?? [])
    return [...gods, ...this.cards.map(({ cardId }) => cardId)]
  }

  private get cards(): BuildCardComp[] {
    return this.cardOffers.flatMap(({ card }) => card ?? [])
  }

  showHeroes(ids: readonly number[]): void {
    this.clear()
    this.arrange(heroes)
    for (const id of ids) {
      const offer = this.add('prefabs/win/arena/heroOffer')?.need(HeroOffer)
      if (!offer) return
      offer.heroId = id
      offer.node.on('click', () => this.choose(offer), this)
      EfeMgr.playEffOnce(EfeMgr.jjc_hero, offer.node)
    }
  }

  showCards(ids: readonly number[], god: HeroValues): void {
    this.clear()
    this.arrange(cards)
    for (const id of ids) {
      const offer = this.add('prefabs/win/arena/cardOffer')?.need(CardOffer)
      const node = GameCore.getBuildCardNode()
      if (!offer || !node) return
      // The card must be taken before shine, which looks up the quality by the id of the card held
      // by the offer.
      offer.take(node.need(BuildCardComp), id, god)
      offer.node.on('click', () => this.choose(offer), this)
      if (this.shines) offer.shine()
    }
  }

  /** The old cards burn before the new ones come. */
  playBurnout(ids: readonly number[], god: HeroValues): void {
    const { cards } = this
    // With no cards on screen there is nothing to wait for, so the new ones come at once.
    if (!cards.length) {
      this.showCards(ids, god)
      return
    }
    // The old offers stay in the row while they burn and cannot be clicked; showCards clears them
    // at the end.
    for (const offer of this.cardOffers) offer.leave()
    burnOut(cards, burningSeconds, () => this.showCards(ids, god))
  }

  /**
   * The gap belongs to the layout; the rest, scale and y, goes to its node.
   */
  private arrange({ gapX, ...place }: typeof heroes): void {
    this.selectContent.gapX = gapX
    Object.assign(this.selectContent.node, place)
  }

  private add(prefab: string): Node | null {
    const node = createPrefabNode(prefab)
    if (!node) return null
    const opacity = node.get(Opacity) ?? node.add(Opacity)
    // Starts invisible and fades in, so the offer does not pop up before its content is set.
    opacity.value = 0
    tween(opacity).to(fadeSeconds, { value: 255 }).start()
    return this.selectContent.node.addChild(node)
  }

  private choose(offer: HeroOffer | CardOffer): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    // The old choice is released first. A second click on the same offer therefore ends selected
    // again and emits once more, which on native opens its info window again.
    if (this.chosen) this.chosen.selected = false
    this.chosen = offer
    offer.selected = true
    this.node.emit('picked', offer)
  }

  clear(): void {
    this.chosen = null
    // Cards leave before their offers are destroyed, or they would be destroyed as children along
    // with them.
    for (const card of this.cards) GameCore.returnBuildCardNode(card.node)
    this.selectContent.node.destroyChildren()
  }
}
