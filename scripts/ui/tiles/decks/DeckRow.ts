import { GameCore } from '#core/GameCore'
import { Component, type Node, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

const card = { w: 154, h: 210 }
const gap = 6

/** The cards of a deck side by side, each over the one before. A touch on one tells about it. */
export class DeckRow extends Component {
  /** From one card to the next. */
  step = 54
  cardScale = 0.49
  /** So many places are shown, also where no card lies. */
  places = 0
  private slots: Node[] = []

  set cards(ids: readonly number[]) {
    this.clear()
    const { cardScale: scale, step } = this
    const place = (i: number) => i * step + (card.w / 2) * scale
    for (const [i, id] of ids.entries()) {
      const node = GameCore.getBuildCardNode()
      const view = node?.need(BuildCardComp)
      if (!node || !view) return
      view.showOwnstatu = false
      view.cardId = id
      node.scale = scale
      view.seenAt = scale
      if (i < ids.length - 1) view.seenWidth = Math.min(step / scale, card.w)
      node.x = place(i)
      // Some rows are buttons, and lead somewhere else.
      node.on('touch-start', touch => touch.stop(), this)
      node.on('touch-end', () => view.showCardInfoWin(), this)
      this.node.addChild(node)
    }
    for (let i = ids.length; i < this.places; i++) {
      const look = { w: step - gap, h: card.h * scale, x: place(i) + (step - gap - card.w * scale) / 2 + gap }
      this.slots.push(this.node.addChild(sprite('slot', { picture: 'popup/buildwin/deck_card_bg', ...look }).node))
    }
  }

  private clear(): void {
    for (const slot of this.slots) slot.destroy()
    this.slots = []
    for (const card of [...this.node.children]) GameCore.returnBuildCardNode(card)
  }

  override onDestroy(): void {
    this.clear()
  }
}
