import type { ActionInfo } from '#core/scenes/RunningScene'
import { Component, type Opacity, type RichText } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'

/** The plate's ends beside the text. */
export const edgeWidth = 14
/** With one line of text. */
export const lowestHeight = 32

/** One prompt; on phones a long one takes two lines. It moves and fades by counted frames. */
export class LabelInfo extends Component {
  richText!: RichText
  opacity!: Opacity

  private startY = 0
  private endY = 0
  private startOpacity = 255
  private endOpacity = 255
  private _totalFrames = 30
  private _currentFrame = 30
  private _actinfo: ActionInfo | null = null
  private _onFinish: (() => void) | null = null

  set string(text: string) {
    this.reset()
    this.richText.node.get(LabelSizeChangeComponent)?.setFont()
    this.richText.most = this.node.width - 2 * edgeWidth
    this.richText.text = text
    this.node.height = Math.max(lowestHeight, this.richText.node.height)
  }

  placeAt(y: number): void {
    this.startY = y
    this.endY = y
    this.node.x = 0
    this.node.y = y
  }

  fadeIn(firstFrame: number, totalFrames: number, record: ActionInfo): void {
    this.setOpacity(0, 255)
    this._currentFrame = firstFrame
    this._totalFrames = totalFrames
    this._actinfo = record
  }

  fadeOut(done: () => void): void {
    this._onFinish = done
    this.setOpacity(255, 0)
    this._currentFrame = 0
  }

  /** The fade begins again with every move, so a line that is pushed up shows that it is still there. */
  initMove(targetY: number): void {
    this.startY = this.node.y
    this.endY = targetY
    this._currentFrame = 0
  }

  reset(): void {
    this._onFinish = null
    this._currentFrame = this._totalFrames
    this.setOpacity(255, 255)
  }

  clear(): void {
    this._onFinish = null
    this._actinfo = null
  }

  override update(): void {
    if (this._currentFrame < this._totalFrames) {
      this._currentFrame++
      const share = this._currentFrame / this._totalFrames
      this.opacity.value = this.startOpacity + (this.endOpacity - this.startOpacity) * share
      this.node.y = this.startY + (this.endY - this.startY) * share
      if (this._actinfo) this._actinfo.frame = this._currentFrame
    }
    if (this._currentFrame >= this._totalFrames && this._onFinish) {
      const done = this._onFinish
      this._onFinish = null
      done()
    }
  }

  override onDestroy(): void {
    this.clear()
  }

  private setOpacity(from: number, to: number): void {
    this.opacity.value = from
    this.startOpacity = from
    this.endOpacity = to
  }
}
