import { Component } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'

/** On a node that takes the touches of all below it: the mouse still points at what lies in `shown`. */
export class Glass extends Component {
  shown: Node | null = null

  shows(below: Node): boolean {
    for (let node: Node | null = below; node; node = node.parent) if (node === this.shown) return true
    return false
  }
}
