/*
 * Adds hover feedback and a click sound to the engine's button. Mouse events, heard on desktops
 * only, and touch events both lead to the same enter and leave methods, which switch a picture and
 * a looping skeleton animation. The flag enableBtnStatu gates that feedback but not the sound.
 */
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Button, Node, Sprite } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** A button that shows more while the pointer is over it, or while a finger presses it. */
export class BaseButton extends Button {
  enableBtnStatu = false
  hoverSpRes = ''
  hoverSpOffsetY = -8
  /** The hover picture lies in front of the button's content. */
  hoverIsTop = false
  /** A skeleton with the animations "animation" and "hover". */
  btnSpineRes = ''
  spineComp: RuntimeSpine | null = null
  private hoverNode: Node | null = null

  override onLoad(): void {
    super.onLoad()
    if (!GameCore.isNative && this.enableBtnStatu) {
      this.node.on('mouse-enter', this.onMouseEnter, this)
      this.node.on('mouse-leave', this.onMouseLeave, this)
    }
    this.node.on('touch-start', this.onPress, this)
    this.node.on('touch-end', this.onRelease, this)
    // A cancelled touch ends the hover look without the click sound that a release plays.
    this.node.on('touch-cancel', this.onMouseLeave, this)
    // The listeners are set by now, so a button without a skeleton still has its picture and
    // sound.
    if (!this.btnSpineRes) return
    if (!this.spineComp) {
      const node = createPrefabNode('prefabs/common/runtimespine')
      if (!node) return
      this.node.addChild(node)
      this.spineComp = node.need(RuntimeSpine)
    }
    this.playIdle()
  }

  playIdle(): void {
    this.spineComp?.loadAndPlay(this.btnSpineRes, 'animation', true)
  }

  playHover(): void {
    this.spineComp?.loadAndPlay(this.btnSpineRes, 'hover', true)
  }

  onMouseEnter(): void {
    if (!this.enableBtnStatu || !this.interactable) return
    if (this.hoverSpRes) this.showHoverPicture()
    this.playHover()
  }

  onMouseLeave(): void {
    if (!this.enableBtnStatu || !this.interactable) return
    if (this.hoverNode) this.hoverNode.active = false
    this.playIdle()
  }

  private showHoverPicture(): void {
    // Built on first use and then only switched on and off, so its picture, offset and depth are
    // read once.
    if (!this.hoverNode) {
      this.hoverNode = new Node('hover')
      this.hoverNode.y = this.hoverSpOffsetY
      this.hoverNode.add(Sprite, { picture: this.hoverSpRes, size: 'raw' })
      // Index 0 puts it behind all present children, their count in front of them.
      this.node.addChild(this.hoverNode, this.hoverIsTop ? this.node.children.length : 0)
    }
    this.hoverNode.active = true
  }

  private onPress(): void {
    if (this.interactable) this.onMouseEnter()
  }

  private onRelease(): void {
    if (!this.interactable) return
    AudioMgr.inst.playClick()
    this.onMouseLeave()
  }
}
