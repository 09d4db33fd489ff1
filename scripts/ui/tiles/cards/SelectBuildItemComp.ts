/*
 * Fills one row with either a deck or a hero's record; the two share the hero's head and the line
 * of cards, and swap the part between them. The card tiles are borrowed from GameCore's pool, so
 * they are given back before new ones are laid out and when the row is destroyed.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import { getDeckName, getRateStr } from '#ui/describe/values'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { BuildCardComp } from './BuildCardComp'

type HeroRecord = gamedef.LadderData.UsedHero

/** Cards of a deck are as high as this. */
const cardHeight = 126

/** One row: a deck with its cards, or how often a hero was played with his. */
export class SelectBuildItemComp extends Component {
  heroImg!: RuntimeImg
  heroName!: Label
  cards!: Node
  buildName!: Label
  buildNameNode!: Node
  selectedBorder!: Node
  seasonInfoNode!: Node
  countLabel!: Label
  winrateLabel!: Label
  private _deck: gamedef.Deck | null = null

  get deck(): gamedef.Deck | null {
    return this._deck
  }
  set deck(deck: gamedef.Deck | null) {
    this.node.active = !!deck
    // Without a deck the row is only hidden and keeps its content. The same deck id again just
    // makes it visible, without laying out the cards anew.
    if (!deck || this._deck?.id === deck.id) return
    this._deck = deck
    this.showPart(this.buildNameNode)
    this.buildName.text = getDeckName(deck)
    if (deck.is_common) {
      this.heroImg.load('popup/buildwin/common_hero')
      this.heroName.text = ''
    } else this.showHero(deck.hero_id)
    this.showCards(deck.cards, true)
  }

  set heroRecord({ hero_id, build_cards, total_count, win_count }: HeroRecord) {
    this.showPart(this.seasonInfoNode)
    this.showHero(hero_id)
    // A list of seasons is narrower than one of decks.
    for (const words of [this.heroName, this.countLabel, this.winrateLabel]) words.seenAt = this.node.scale
    this.countLabel.text = String(total_count)
    // A hero without games has no rate, and the check avoids dividing by 0.
    this.winrateLabel.text = total_count ? getRateStr(win_count, total_count) : '0%'
    this.showCards(build_cards, false)
  }

  set selected(selected: boolean) {
    this.selectedBorder.active = selected
  }

  private showPart(part: Node): void {
    this.buildNameNode.active = part === this.buildNameNode
    this.seasonInfoNode.active = part === this.seasonInfoNode
  }

  private showHero(heroId: number): void {
    if (!heroId) return
    this.heroImg.loadHeroHead(heroId)
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
  }

  private showCards(cardIds: readonly number[], isDeck: boolean): void {
    this.returnCards()
    for (const [i, id] of cardIds.entries()) {
      const node = GameCore.getBuildCardNode()
      const view = node?.need(BuildCardComp)
      if (!node || !view) continue
      // Ownership marks are switched off before the id is set, because setting it would show them.
      view.enableTip = false
      view.showOwnstatu = false
      view.cardId = id
      // A new card has its own size again.
      node.scale = cardHeight / node.height
      view.seenAt = node.scale * this.node.scale
      // Tiles are placed by their centres: the first lies half a shown width from the start, the
      // next one and a half.
      node.x = (i + 0.5) * node.width * node.scale
      view.isPlayAnimation = isDeck
      if (isDeck && GameCore.isNative) {
        const card = { tmplId: view.templateId, isDynamic: view.isDynamic, enableOwnStatu: true }
        node.on('touch-end', () => openCardInfo(node, card), this)
      }
      this.cards.addChild(node)
    }
  }

  private returnCards(): void {
    // Goes through a copy, since returning a card may take it out of the list being walked.
    for (const card of [...this.cards.children]) GameCore.returnBuildCardNode(card)
  }

  override onDestroy(): void {
    this.returnCards()
    this._deck = null
  }
}
