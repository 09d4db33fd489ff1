/*
 * Lays out the cards of a shown deck and moves them between a closed pile and an open spread.
 * Setting `cardIds` takes card nodes from GameCore and piles them up; `buildCardBtnClick` turns
 * the state over and starts one tween for each card. The nodes are borrowed, so they go back to
 * GameCore when the deck changes or the fan is destroyed, and their tweens are stopped before
 * that.
 */
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { type Node, type Sprite, type Tween, tween } from '#engine'
import { convertionNotchScreen } from '#ui/motion/geometry'
import { FitsScreen } from '#ui/screen/FitsScreen'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

const card = { w: 154, h: 210 }
const closed = { x: -19, y: -16, step: 8, angle: 15 }
const open = { x: -336, y: 280, columns: 4 }
/** The button comes back when all cards lie still. */
const settlingSeconds = 0.8

/** The deck that a profile shows: closed the cards lie over each other, open they spread before the god. */
export class DeckFan extends FitsScreen {
  button!: Sprite
  cards!: Node
  private isOpen = false
  private moves: Tween<Node>[] = []
  private deck: readonly number[] = []

  /** Long screens have room for larger cards. */
  protected override fit(): void {
    this.node.scale = convertionNotchScreen(1, 0.7)
    // Cards must know the scale at which they are seen; those added later learn it in `cardIds`.
    for (const card of this.cards.children) card.need(BuildCardComp).seenAt = this.node.scale
  }

  /** The same deck stays as it lies. */
  set cardIds(ids: readonly number[]) {
    // Order counts: the same ids in another order are a new deck.
    if (ids.join() === this.deck.join()) return
    this.deck = ids
    // Moves end before the nodes are given back, or a tween would go on pulling at a card that is
    // no longer here.
    this.stop()
    this.giveBack()
    this.isOpen = false
    this.drawButton()
    this.button.node.active = ids.length > 0
    for (const [i, id] of ids.entries()) {
      const node = GameCore.getBuildCardNode()
      const view = node?.need(BuildCardComp)
      if (!node || !view) return
      view.showOwnstatu = false
      Object.assign(view, { cardId: id, seenAt: this.node.scale })
      Object.assign(node, { x: closed.x + closed.step * i, y: closed.y, angle: closed.angle })
      // The state is read at the touch: on a closed pile a card opens the fan, in an open one it
      // shows its own window.
      node.on('touch-end', () => (this.isOpen ? view.showCardInfoWin() : this.buildCardBtnClick()), this)
      this.cards.addChild(node)
    }
  }

  buildCardBtnClick(): void {
    AudioMgr.inst.playUIEffect('ui_sendcard')
    this.stop()
    this.isOpen = !this.isOpen
    this.drawButton()
    this.button.node.active = false
    this.after(settlingSeconds, () => {
      this.button.node.active = true
    })
    const all = this.cards.children
    // The index sets both delay and place. Opening runs from the last card, closing in child
    // order, so that each card returns to its step in the pile.
    this.moves = this.isOpen ? [...all].reverse().map(spread) : all.map(gather)
  }

  private drawButton(): void {
    this.button.picture = `base/userinfo/bg_tishi_0${this.isOpen ? 1 : 2}`
  }

  private stop(): void {
    for (const move of this.moves) move.stop()
    this.moves = []
  }

  private giveBack(): void {
    // Goes through a copy, because giving a card back may change the list of children.
    for (const card of [...this.cards.children]) GameCore.returnBuildCardNode(card)
  }

  override onDestroy(): void {
    super.onDestroy()
    this.stop()
    this.giveBack()
  }
}

/** The last card of the deck comes to the upper left. */
function spread(node: Node, i: number): Tween<Node> {
  // Card 0 goes to x -413, y 385; card 5, second in the second row, to x -259, y 175.
  const x = open.x + card.w * ((i % open.columns) - 0.5)
  const y = open.y - card.h * (Math.floor(i / open.columns) - 0.5)
  return tween(node)
    .wait(0.1 * i)
    .to(0.2, { x, y, angle: 0 }, 'sineOut')
    .start()
}

function gather(node: Node, i: number): Tween<Node> {
  return tween(node)
    .wait(0.05 * i)
    .to(0.1, { x: closed.x + closed.step * i, y: closed.y, angle: closed.angle }, 'sineIn')
    .start()
}
