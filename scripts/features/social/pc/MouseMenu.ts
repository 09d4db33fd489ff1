/*
 * Turns pairs of text and action into clickable entries, rebuilt from nothing at each update, and
 * moves the check mark to the entry that the mouse enters.
 */
import { Component, type Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { MouseItemPC } from './MouseItemPC'

export type MouseMenuEntry = [text: string, run: () => void]

/** A list at the mouse of what can be done. */
export abstract class MouseMenu extends Component {
  ndParent!: Node

  protected updateView(entries: readonly MouseMenuEntry[]): void {
    this.ndParent.destroyChildren()
    for (const [text, run] of entries) {
      const node = createPrefabNode('prefabs/win/social/pc/mouseItemPC')
      if (!node) continue
      const item = node.need(MouseItemPC)
      item.init(text)
      item.setThisArg(this)
      item.setCallback(run)
      node.on('mouse-enter', () => this.mark(node), this)
      this.ndParent.addChild(node)
    }
    this.node.width = this.ndParent.width
    this.node.height = this.ndParent.height
  }

  /**
   * Compares each child with the entered one, so the mark leaves the former entry in the same
   * pass; a child without a 'Checkmark' is passed over.
   */
  private mark(hovered: Node): void {
    for (const node of this.ndParent.children) {
      const mark = node.child('Checkmark')
      if (mark) mark.active = node === hovered
    }
  }
}
