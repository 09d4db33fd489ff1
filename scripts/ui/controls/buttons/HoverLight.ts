import { Component } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** Lights something up while the pointer is over it. */
export class HoverLight extends Component {
  light!: RuntimeSpine

  override onEnable(): void {
    this.node.on('mouse-enter', this.light.PlayByPrefab, this.light)
    this.node.on('mouse-leave', this.light.stop, this.light)
  }

  override onDisable(): void {
    this.node.offAll(this.light)
    this.light.stop()
  }
}
