/*
 * Scales its node to the screen while the screen's aspect lies between `narrowest` and `widest`,
 * limits included. Enabling and each resize run `updateAdapter`, which turns the camera for
 * upright designs and then stretches the node or scales it evenly with black bars. Outside that
 * range the bars are cleared and the scale goes back to 1. `GameCore.resolutionAdapterActive`
 * records which case holds.
 */
import { GameCore } from '#core/GameCore'
import { Align, Component, DESIGN_WIDTH, Drawing, Node, scenes, tween, view } from '#engine'

const narrowest = 0.562
const widest = 1.77
/** In every camera mask of a scene. */
const barLayer = 1108869120

export enum AdapterMode {
  none = 0,
  stretch = 1,
  uniform = 2,
}

/** Fits the design to screens that are less wide than it; wider ones are filled by the scene itself. */
export class ResolutionAdapter extends Component {
  adapterMode = AdapterMode.uniform
  private bars: Drawing | null = null

  override onLoad(): void {
    const align = this.node.get(Align)
    // The node is sized and placed by this component, so its own `Align` must not do it too.
    if (align) align.enabled = false
  }

  override onEnable(): void {
    // Resizes were not heard while this was disabled, so the fit is made anew first.
    this.updateAdapter()
    view.on('resize', this.updateAdapter, this)
  }

  override onDisable(): void {
    view.off('resize', this.updateAdapter, this)
  }

  updateAdapter(): void {
    let { width, height } = view
    const aspect = width / height
    GameCore.resolutionAdapterActive = aspect >= narrowest && aspect <= widest
    if (!GameCore.resolutionAdapterActive) {
      this.bars?.clear()
      this.node.scale = 1
      Align.applyBelow(this.node)
      return
    }
    // An upright design is seen through a turned camera: its width runs along the screen's height,
    // so the two are swapped.
    if (this.node.width < this.node.height) {
      ;[width, height] = [height, width]
      this.turnCamera(-90)
    } else this.turnCamera(0)

    if (this.adapterMode === AdapterMode.stretch) {
      this.node.scaleX = width / this.node.width
      this.node.scaleY = height / this.node.height
      this.place(width, height)
    } else if (this.adapterMode === AdapterMode.uniform) this.scaleUniformly(width, height)
  }

  private scaleUniformly(width: number, height: number): void {
    const scale = width / DESIGN_WIDTH
    this.node.scale = scale
    this.node.width = width / scale
    this.node.height = height
    this.place(this.node.width, this.node.height)
    this.paintBars(scale, width, height)
    Align.applyBelow(this.node)
  }

  private place(width: number, height: number): void {
    // An anchor of 0.5 gives 0, an anchor of 0 minus half the width.
    this.node.x = width * (this.node.anchorX - 0.5)
    this.node.y = height * (this.node.anchorY - 0.5)
  }

  private paintBars(scale: number, width: number, height: number): void {
    if (!this.bars) {
      const node = new Node('resolutionBanner')
      node.layer = barLayer
      this.bars = node.add(Drawing)
      this.node.addChild(node)
    }
    const barWidth = width / scale
    // In the node's own units, as the bars are its children. At scale 0.8 and height 1000 the node
    // covers 800, and each bar is 125 units high, which is 100 on the screen.
    const barHeight = ((1 - scale) / 2) * (height / scale)
    const half = (length: number) => Math.trunc(length) >> 1
    this.bars
      .clear()
      .rect(half(-barWidth), half(height), barWidth, barHeight, 0x000000)
      .rect(half(-barWidth), half(-height) - barHeight, barWidth, barHeight, 0x000000)
  }

  private turnCamera(angle: number): void {
    const camera = scenes.camera.node
    if (camera.angle !== angle) tween(camera).to(1, { angle }, 'expoOut').start()
  }
}
