/*
 * Shows a deck's name and description and lays out a card for each id it is given. The parameters
 * of show() also serve as the window's arguments in WindowArgs, so a change of its signature
 * reaches those who open the window.
 */
import { type Label, type Layout, node, type RichText } from '#engine'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

const place = { w: 186, h: 254 }

/** How a deck is played, and the cards that are in it. */
export class DeckIntroWin extends BaseWindow {
  override hideBanner = true
  introText!: RichText
  lb_deckName!: Label
  deckContainer!: Layout

  override show(name: string, cardIds: readonly number[], description: string): void {
    super.show()
    this.lb_deckName.text = name
    this.introText.text = description
    for (const cardId of cardIds) {
      // An id that occurs twice gets two cards. If no card can be made, the loop ends and the
      // cards already placed stay.
      const card = createBuildcard()?.need(BuildCardComp)
      if (!card) return
      Object.assign(card, { showOwnstatu: false, cardId })
      card.node.scale = 1.21
      card.node.on('touch-end', card.showCardInfoWin, card)
      this.deckContainer.node.addChild(node('slot', place, card))
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/deckIntroWin': Parameters<DeckIntroWin['show']>
  }
}
