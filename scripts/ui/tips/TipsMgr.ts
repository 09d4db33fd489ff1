import { GameCore } from '#core/GameCore'
import { type Component, clamp, type Node, Opacity, type Point, stopTweens, type Touch, tween, view } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** What menus on the tips layer are opened with. Each adds its own line in the file of its class. */
export interface MenuData {
  mouseView: number
}

/** A tip fills itself and sets its size in `show`, before it is placed. */
interface Tip<Data> extends Component {
  show(data: Data): void
}
export type TipClass<Data = never> = new () => Tip<Data>

/** Between a tip and what it stands over. */
const gap = 12

const isMenu = (component: Component): component is Tip<unknown> => 'show' in component

/** The one tooltip of the scene. A tip is named after its prefab under "prefabs/tips/" and made once per scene. */
export class TipsMgr {
  private static readonly _tipsMap = new Map<string, Node>()
  static parent: Node | null = null
  static currentTip: Node | null = null

  static init(layer: Node): void {
    TipsMgr.parent = layer
  }

  static showTip<Data>(
    type: TipClass<Data> | null,
    name: string,
    data: NoInfer<Data>,
    touch?: Touch | null,
    worldPosition?: Point,
  ): Node | null {
    TipsMgr.hideTip()
    if (type) return TipsMgr.open(name, node => node.get(type), data, touch, worldPosition)
    console.error('必须存在tips的类名')
    return null
  }

  private static open<Data>(
    name: string,
    tipOf: (node: Node) => Tip<Data> | null | undefined,
    data: Data,
    touch?: Touch | null,
    worldPosition?: Point,
  ): Node | null {
    const layer = TipsMgr.parent
    const node = TipsMgr._tipsMap.get(name) ?? createPrefabNode(`prefabs/tips/${name}`)
    const tip = node && tipOf(node)
    if (!layer?.alive || !node || !tip) return null
    TipsMgr._tipsMap.set(name, node)
    layer.addChild(node)
    TipsMgr.currentTip = node
    const opacity = node.get(Opacity)
    if (opacity) {
      // The tip before was the same node, and may still be coming.
      stopTweens(opacity)
      opacity.value = 0
      tween(opacity).to(0.5, { value: 255 }).start()
    }
    tip.show(data)
    TipsMgr.place(name, node, layer, touch, worldPosition)
    if (GameCore.isNative && !GameCore.isInGame) {
      layer.on('touch-start', TipsMgr.letPass)
      layer.on('touch-end', TipsMgr.onTouch)
    }
    return node
  }

  private static place(name: string, node: Node, layer: Node, touch?: Touch | null, world?: Point): void {
    const origin = { x: 0, y: 0 }
    if (touch) {
      const centred = name === 'BuffTips' || (name === 'CardTips' && GameCore.isInGame)
      const fixed = GameCore.isNative && (centred || name === 'HeroTips')
      const point = fixed ? origin : layer.toLocal(touch.x, touch.y)
      TipsMgr.tipsPositionAdapter(node, point, GameCore.isNative && centred)
    } else TipsMgr.tipsPositionAdapter(node, world ? layer.toLocal(world.x, world.y) : origin, false)
  }

  /** With a node, only that very tip is hidden. */
  static hideTip(node?: Node | null): void {
    const current = TipsMgr.currentTip
    if (node && node !== current) return
    if (current?.alive) current.detach()
    TipsMgr.currentTip = null
    if (!TipsMgr.parent?.alive) return
    TipsMgr.parent.off('touch-start', TipsMgr.letPass)
    TipsMgr.parent.off('touch-end', TipsMgr.onTouch)
  }

  static tipsPositionAdapter(tip: Node, point: Point, centred = true): void {
    TipsMgr.checkTipIsOutStage(tip, point)
    tip.x = centred ? Math.trunc(point.x - tip.width) >> 1 : point.x
    tip.y = centred ? point.y + tip.height : point.y
  }

  /** Moves the point to the nearest one from which the tip, which hangs to the right and below, stays inside the layer. */
  static checkTipIsOutStage(tip: Node, point: Point): void {
    const layer = TipsMgr.parent
    if (!layer) return
    const halfWidth = layer.width >> 1
    const halfHeight = layer.height >> 1
    if (point.x < -halfWidth) point.x = -halfWidth
    else if (point.x + tip.width > halfWidth) point.x -= tip.width
    if (point.y > halfHeight) point.y = halfHeight
    else if (point.y + halfHeight < tip.height) point.y = tip.height - halfHeight
    else point.y = Math.min(point.y + tip.height * (1 - tip.anchorY), halfHeight)
  }

  /**
   * The place in the world over what the tip tells of, from `foot` to `top`, or below it where there is more room: that
   * stays in sight, with those beside it.
   */
  static placeOver(tip: Node, top: Point, foot: Point): Point {
    const [right, up] = [view.width / 2, view.height / 2]
    const [width, height] = [tip.width * tip.scaleX, tip.height * tip.scaleY]
    const over = top.y + gap + height
    const isOver = over <= up || up - top.y > up + foot.y
    const x = clamp(top.x - width / 2, -right, right - width)
    const y = isOver ? Math.min(over, up) : Math.max(foot.y - gap, height - up)
    return { x, y }
  }

  static readonly onTouch = (): void => TipsMgr.hideTip()

  /** The tap that a lesson waits for closes the tip and does what the lesson says. */
  private static readonly letPass = (touch: Touch): void => {
    if (GameCore.currentScene?.isTeaching) touch.pass()
  }

  static clear(): void {
    TipsMgr.hideTip()
    for (const node of TipsMgr._tipsMap.values()) node.destroy()
    TipsMgr._tipsMap.clear()
    TipsMgr.parent = null
  }

  // Menus and cards on the tips layer stay until the next touch

  static showUserSimpleInfoTips(data: number | { id: number; isCheck: boolean }, touch?: Touch): void {
    TipsMgr.showMenu('userSimpleInfoView', data, touch, 0)
  }

  static showMousePCTips(userId: number, touch?: Touch): void {
    if (userId !== GameCore.myUserData.userId) TipsMgr.showMenu('mouseView', userId, touch, 0.5)
  }

  static showTableMenuTips(data: MenuData['tableMenuView'], touch?: Touch): void {
    TipsMgr.showMenu('tableMenuView', data, touch, 0.5)
  }

  static showItemPreViewTips(itemId: number, touch?: Touch): void {
    TipsMgr.showMenu('ItemPreviewTips', itemId, touch, 0.2)
  }

  /** The touch that opened the menu may still end on the layer; `delay` lets it pass. */
  private static showMenu<Name extends keyof MenuData>(
    name: Name,
    data: MenuData[Name],
    touch: Touch | undefined,
    delay: number,
  ): void {
    TipsMgr.hideTip()
    const node = TipsMgr.open(name, menu => menu.components.find(isMenu), data, touch)
    if (!node) return
    if (!node.get(OpenMenu)) {
      node.on('back', TipsMgr.onTouch)
      node.add(OpenMenu)
    }
    const layer = TipsMgr.parent!
    if (delay === 0) layer.on('touch-end', TipsMgr.onTouch)
    else {
      tween(layer)
        .wait(delay)
        .call(() => {
          if (TipsMgr.currentTip === node) layer.on('touch-end', TipsMgr.onTouch)
        })
        .start()
    }
  }
}
