/*
 * Shows a title and a picture in a window, and fits the frame and the line to the picture once it
 * has loaded.
 */
import type { Label, Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/**
 * Left and right rim together: a picture 600 wide gets a frame of 640 and a line of 570.
 */
const frameRims = 40

/** The rules of a mode on one picture. */
export class GuidePromptWin extends BaseWindow {
  override updateCurrency = false
  override isAside = true
  titleLabel!: Label
  picture!: RuntimeImg
  frame!: Node
  line!: Node

  override show(title: string, picture: string): void {
    super.show()
    this.titleLabel.text = title
    this.picture.load(picture, true, () => {
      this.frame.width = this.picture.node.width + frameRims
      this.line.width = this.frame.width - 70
    })
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guide/guidePromptWin': Parameters<GuidePromptWin['show']>
  }
}
