/*
 * Deals the cards of a pack into a closed stack and moves them between it and a grid of four
 * columns. Setting cardIds builds new cards, closes the fan and shows the toggle if there is at
 * least one id. A click on the toggle then flips the state and starts open or close, whose tweens
 * are kept in moves so that the next click can stop them.
 */
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Node, type Sprite, type Tween, tween } from '#engine'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

const fanAngle = 15
const inFan = (i: number) => ({ x: -19 + 8 * i, y: -16 })
/**
 * Places count from the upper left, four to a row: card 0 lies at -413, 385 and card 5 at -259,
 * 175.
 */
const inGrid = (i: number) => ({
  x: -336 + 154 * ((i % 4) - 0.5),
  y: 280 - 210 * (Math.floor(i / 4) - 0.5),
})
/** Until the cards can be moved again. */
const restSeconds = 0.8

/** The cards of a pack: a closed fan, or laid out side by side. */
export class CardFan extends Component {
  /** Holds the cards, below the toggle. */
  cardNode!: Node
  toggle!: Sprite
  private isOpen = false
  private moves: Tween<Node>[] = []

  override onLoad(): void {
    this.toggle.node.on('click', this.buildCardBtnClick, this)
  }

  /** Lies closed again. */
  set cardIds(ids: readonly number[]) {
    // A rest still running from a click would otherwise bring the toggle back, even for a pack
    // without cards.
    this.stopTimers()
    this.cardNode.destroyChildren()
    this.moves = []
    this.buildCardIsOpen = false
    this.toggle.node.active = ids.length > 0
    ids.forEach((id, i) => {
      const node = createBuildcard()
      if (!node) return
      Object.assign(node.need(BuildCardComp), { showOwnstatu: false, cardId: id, seenAt: this.node.scale })
      this.cardNode.addChild(Object.assign(node, { ...inFan(i), angle: fanAngle }))
    })
  }

  private set buildCardIsOpen(isOpen: boolean) {
    this.isOpen = isOpen
    this.toggle.picture = `base/userinfo/bg_tishi_${isOpen ? '01' : '02'}`
  }

  buildCardBtnClick(): void {
    AudioMgr.inst.playUIEffect('ui_sendcard')
    // Card i starts 0.1 * i late and moves for 0.2, so with more than seven cards the opening
    // outlasts the rest and may still run here.
    for (const move of this.moves) move.stop()
    this.buildCardIsOpen = !this.isOpen
    this.toggle.node.active = false
    this.moves = this.isOpen ? this.open() : this.close()
    this.after(restSeconds, () => {
      this.toggle.node.active = true
    })
  }

  /** The uppermost card goes first. */
  private open(): Tween<Node>[] {
    return [...this.cardNode.children].reverse().map((card, i) => {
      const view = card.need(BuildCardComp)
      view.isPlayAnimation = true
      return tween(card)
        .wait(0.1 * i)
        .both(tween(card).to(0.2, inGrid(i), 'sineOut'), tween(card).to(0.2, { angle: 0 }))
        .call(() => {
          // Bound once the card has arrived; close takes it off with the same handler and owner.
          if (GameCore.isNative) card.on('touch-end', view.showCardInfoWin, view)
        })
        .start()
    })
  }

  private close(): Tween<Node>[] {
    return this.cardNode.children.map((card, i) => {
      const view = card.need(BuildCardComp)
      view.isPlayAnimation = false
      card.off('touch-end', view.showCardInfoWin, view)
      return tween(card)
        .wait(0.05 * i)
        .both(tween(card).to(0.1, inFan(i), 'sineIn'), tween(card).to(0.1, { angle: fanAngle }))
        .start()
    })
  }
}
