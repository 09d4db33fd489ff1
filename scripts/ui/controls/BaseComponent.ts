import { GameCore } from '#core/GameCore'
import { Button, Component, type Node, Opacity, stopTweens, type Timer, type Touch } from '#engine'
import { CommonTips } from '#ui/tips/CommonTips'
import { type TipClass, TipsMgr } from '#ui/tips/TipsMgr'

function liesInButton(node: Node | null): boolean {
  return !!node && (!!node.get(Button)?.takesTaps || liesInButton(node.parent))
}

/** The base of widgets with a tooltip: on desktops it follows the pointer, on phones a long press opens it. */
export class BaseComponent extends Component {
  /** Help text, shown in a plain bubble. */
  tipsValue = ''
  followMouse = false
  /** The tip stands over the widget, not at the pointer: where one of many is chosen, all of them stay in sight. */
  tipOver = false
  /** Whether a long press tells the tip where it was. */
  enableTipsEvent = true
  /** On phones the widget has a tip only when this is set before `toolTip`. */
  nativeEnableTips = false
  /** Whose tip was opened last: those of one kind share a node. */
  private static teller: BaseComponent | null = null
  protected _tips: TipClass | null = null
  protected _tip: Node | null = null
  private askedAt: Touch | null = null
  private isStale = false
  private delay: Timer | null = null
  private awaitsMove = false

  /** Milliseconds until the tip opens. On phones a slow tap still does what it should. */
  get timeOut(): number {
    if (!GameCore.isNative) return 0
    return GameCore.isInGame || this.takesTaps ? 300 : 100
  }

  /** Whether a tap does something beside opening the tip. */
  protected get takesTaps(): boolean {
    return liesInButton(this.node)
  }

  override onLoad(): void {
    if (this.tipsValue) this.toolTip = CommonTips
  }

  /** The class of the tip, or null for none. */
  set toolTip(type: TipClass | null) {
    // Without one nobody hears any more that the pointer leaves.
    if (type) this.clearcountDown()
    else this.hideTips()
    this._tips = type
    this.retellTips()
    const listen = (on: boolean, event: string, handler: (touch: Touch) => void) =>
      on ? this.node.on(event, handler, this) : this.node.off(event, handler, this)
    if (GameCore.isNative) {
      const on = type !== null && this.nativeEnableTips
      listen(on, 'touch-start', this.onTouchStart)
      listen(on, 'touch-end', this.onTouchEnd)
      listen(on, 'touch-cancel', this.onTouchCancel)
    } else {
      const on = type !== null
      listen(on, 'mouse-enter', this.onMouseEnter)
      listen(on, 'mouse-move', this.onMouseMove)
      listen(on, 'mouse-leave', this.onMouseLeave)
    }
  }

  /** Widgets with a tip of their own pass it and its data here. */
  showTips(touch?: Touch): Node | null {
    return this._tips && this.tipsValue ? TipsMgr.showTip(CommonTips, 'CommonTips', this.tipsValue, touch) : null
  }

  hideTips(): void {
    this.clearcountDown()
    if (this.isTelling) TipsMgr.hideTip(this._tip)
  }

  private get isTelling(): boolean {
    return BaseComponent.teller === this && this._tip !== null && this._tip === TipsMgr.currentTip
  }

  private tell(touch?: Touch): void {
    BaseComponent.teller = this
    this.isStale = false
    this.askedAt = touch ?? null
    this._tip = this.showTips(touch)
    if (!this.tipOver || !this._tip) return
    const { node } = this
    const edge = (share: number) =>
      node.toWorld((0.5 - node.anchorX) * node.width, (share - node.anchorY) * node.height)
    const { x, y } = TipsMgr.placeOver(this._tip, edge(1), edge(0))
    Object.assign(this._tip, this._tip.parent?.toLocal(x, y))
  }

  /** The widget shows something else by now: so does its tip, if that is open. Once a frame, however much changed. */
  retellTips(): void {
    if (this.isStale || !this.isTelling) return
    this.isStale = true
    this.nextFrame(() => {
      if (!this.isStale || !this.isTelling) return
      this.hideTips()
      this.tell(this.askedAt ?? undefined)
      const light = this._tip?.get(Opacity)
      if (!light) return
      // It is being read already.
      stopTweens(light)
      light.value = 255
    })
  }

  clearcountDown(): void {
    this.delay?.stop()
    this.delay = null
  }

  onTouchStart(touch: Touch): void {
    this.hideTips()
    this.afterDelay(() => {
      // Its release must neither click nor hide the tip.
      touch.useUp()
      if (this.node.shown) this.onLongPress(this.enableTipsEvent ? touch : undefined)
    })
  }

  protected onLongPress(touch?: Touch): void {
    this.tell(touch)
  }

  onTouchEnd(): void {
    this.clearcountDown()
  }

  /** Whoever moves a list wants no tip; a finger that only slid off still gets it. */
  private onTouchCancel(touch: Touch): void {
    if (touch.kept) this.clearcountDown()
  }

  /** What comes to a resting mouse explains itself once that moves: it could cover a question. */
  onMouseEnter(touch: Touch): void {
    this.hideTips()
    this.awaitsMove = touch.rests
    if (touch.rests) return
    this.afterDelay(() => {
      if (this.node.shown) this.tell(touch)
    })
  }

  onMouseLeave(): void {
    this.hideTips()
  }

  onMouseMove(touch: Touch): void {
    if (this.awaitsMove) this.onMouseEnter(touch)
    const layer = this._tip?.alive ? this._tip.parent : null
    if (this.followMouse && this._tip && layer) {
      TipsMgr.tipsPositionAdapter(this._tip, layer.toLocal(touch.x, touch.y), false)
    }
  }

  override onDisable(): void {
    this.hideTips()
  }

  override onDestroy(): void {
    this._tips = null
    this._tip = null
    if (BaseComponent.teller === this) BaseComponent.teller = null
  }

  private afterDelay(show: () => void): void {
    this.clearcountDown()
    if (this.timeOut === 0) show()
    else this.delay = this.after(this.timeOut / 1000, show)
  }
}
