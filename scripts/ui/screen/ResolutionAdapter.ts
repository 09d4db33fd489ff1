import { GameStyles } from '#common/GameStyles'
import { Component, Drawing, designHeight, designWidth, Node, scenes, stopTweens, tween, view } from '#engine'
import { updateAllWidgets } from '#ui/motion/geometry'
import { beginTurned, cameraAngle, isUpright } from './upright'

/** What becomes of the design on screens that are less wide. */
export enum AdapterMode {
  无 = 0,
  拉伸全屏 = 1,
  等比缩放 = 2,
}

const { 无, 拉伸全屏, 等比缩放 } = AdapterMode
/** Screens between these shapes are adapted; wider ones show more of the world. */
const minShape = 0.562
const maxShape = 1.77
const everyLayer = 1108869120

/** Turns the game for whoever holds a touch screen upright. On the root of a scene, which it also fits to the screen. */
export class ResolutionAdapter extends Component {
  adapterMode = 等比缩放

  override onLoad(): void {
    beginTurned()
  }

  override onEnable(): void {
    view.on('resize', this.updateAdapter, this)
    this.updateAdapter()
  }

  override onDisable(): void {
    view.offAll(this)
  }

  updateAdapter(): void {
    if (isUpright() !== view.turned) {
      view.turned = isUpright() // resizes the view, which leads back here
      return
    }
    const angle = cameraAngle()
    if (this.cameraNode.angle !== angle) {
      stopTweens(this.cameraNode)
      tween(this.cameraNode).to(1, { angle }, 'expoOut').start()
    }
    if (this.adapterMode !== 无) this.fitDesign()
  }

  private get cameraNode(): Node {
    return scenes.camera.node
  }

  private fitDesign(): void {
    const { node } = this
    const shape = view.width / view.height
    const isAdapted = shape >= minShape && shape <= maxShape
    node.width = isAdapted ? designWidth : view.width
    node.height = isAdapted ? designHeight : view.height
    const isStretched = isAdapted && this.adapterMode === 拉伸全屏
    node.scaleX = isStretched ? view.width / node.width : 1
    node.scaleY = isStretched ? view.height / node.height : 1
    this.bars.clear()
    if (isAdapted && !isStretched) this.paintBars((view.height - node.height) / 2)
    updateAllWidgets(node)
  }

  private paintBars(height: number): void {
    const { width, height: middle } = this.node
    for (const y of [middle / 2, -middle / 2 - height]) {
      this.bars.rect(-width / 2, y, width, height, GameStyles.color_black)
    }
  }

  private get bars(): Drawing {
    const name = 'resolutionBanner'
    let bars = this.node.child(name)
    if (!bars) {
      bars = this.node.addChild(new Node(name))
      bars.layer = everyLayer
      bars.add(Drawing)
    }
    return bars.need(Drawing)
  }
}
