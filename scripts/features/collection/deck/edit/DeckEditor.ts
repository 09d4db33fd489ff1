import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { Label, Point } from '#engine'
import type { DeckSlots } from '#features/collection/deck/DeckSlots'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { CardGridWin } from './CardGridWin'

/** A window in which cards go into a deck and out of it, each by way of what is told of it. */
export abstract class DeckEditor extends CardGridWin {
  slots!: DeckSlots
  cardCount!: Label
  saveBtn!: CommonBtn

  protected listenToCards(): void {
    GameCore.on(GameCore.BUILD_UPDATE_CARD, this.onUpdateCard, this)
    this.slots.node.on('card', this.showCardInfo, this)
  }

  protected get size(): number {
    return GameCore.globalData.MaxCardCountInDeck
  }

  /** Decks of earlier days may hold cards of another god. The stored one stays as it is until the player saves. */
  protected takeOutStrangers(): void {
    const strangers = this.draft.takeOutStrangers().map(id => `【${CardDataMgr.GetBuildCardData(id)?.Name}】`)
    if (strangers.length) GameCore.addActionInfo(StringUtils.Format(words_ch.deck_strangers, strangers.join('')))
  }

  protected updateView(): void {
    this.slots.show(this.draft.cards)
    this.checkSave()
  }

  /** After every change of the cards. */
  protected checkSave(): void {
    this.cardCount.text = `${this.draft.cards.length}/${this.size}`
    this.updateMarks()
  }

  protected override showCardInfo({ node, templateId: tmplId, isDynamic }: BuildCardComp): void {
    AudioMgr.inst.playClick()
    const { x, y, parent, width } = node
    const { cards, heroId: deckHero } = this.draft
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId, isDynamic, deckHero }, cards, true, { x, y }, parent, width)
  }

  private onUpdateCard(cardId: number, isAdded: boolean, flight?: [scale: number, from: Point]): void {
    const { draft, slots } = this
    if (isAdded) {
      draft.cards.push(cardId)
      slots.add(draft.cards, flight)
      this.checkSave()
      return
    }
    if (!draft.remove(cardId)) return
    // Animated cards do not burn.
    if (CardDataMgr.GetBuildCardData(cardId)?.IsDynamic) this.updateView()
    else {
      slots.burn(cardId, () => this.updateView())
      this.checkSave()
    }
  }
}
