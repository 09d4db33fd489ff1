/*
 * Covers the screen with a shade that has a hole over the marked node, and puts a bubble with an
 * arrow next to it. show remembers the prompt and waits a frame before lay measures and draws. A
 * tap goes to acknowledge, which hides the view and then tells the guide data either to save the
 * finished prompt or to go on to the next one.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { DirectionType } from '#common/enums'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Drawing, type Label, type Node, type RichText, register, view } from '#engine'
import type { GuidePromptComp } from './GuidePromptComp'

const darkness = 0.72
const padding = 8
/** Between the marked node and the bubble. */
const gap = 60

/** Darkens everything but the marked node, explains it, and waits for a tap. */
export class GuidePromptView extends Component {
  shade!: Drawing
  bubble!: Node
  text!: RichText
  confirmLabel!: Label
  arrow!: Node
  /**
   * A copy of what the tap needs, so acknowledge does not depend on the marker still being there.
   */
  private prompt: { pid: number; isFinished: boolean } | null = null

  override onLoad(): void {
    this.node.on('touch-start', () => {}, this)
    this.node.on('touch-end', this.acknowledge, this)
  }

  show(marker: GuidePromptComp): void {
    if (TableDataMgr.isTimingGuideMode) return
    const { pid, isFinished } = marker
    this.prompt = { pid, isFinished }
    this.node.active = true
    // By then what has just been laid out stands in its place.
    this.nextFrame(() => {
      // In the meantime the node may be gone, hide may have cleared the prompt, or another marker
      // may have taken its place.
      if (marker.alive && this.prompt?.pid === pid) this.lay(marker)
    })
  }

  hide(): void {
    this.prompt = null
    this.node.active = false
  }

  private lay(marker: GuidePromptComp): void {
    const { node, focusType } = marker
    // The node's centre, whatever its anchor: with anchor 0 and width 200 the offset is (0.5 - 0)
    // * 200 = 100.
    const { x, y } = this.node.pointFrom(node, (0.5 - node.anchorX) * node.width, (0.5 - node.anchorY) * node.height)
    const w = node.width + padding * 2
    const h = node.height + padding * 2
    this.shade.clear().rect(-view.width / 2, -view.height / 2, view.width, view.height, 0x060a1a, darkness)
    if (focusType === 1) this.shade.hole(x, y, Math.trunc(node.width / 2))
    else this.frame(x - w / 2, y - h / 2, w, h)
    this.text.text = StringUtils.Format(word(`guidePrompt_${marker.pid}`), nameIn(marker))
    // The text must be set before its height is read, and placeBubble needs the new height.
    this.bubble.height = this.text.node.height + 80
    this.confirmLabel.text = marker.isFinished ? words_ch.guidePrompt_finished : words_ch.guidePrompt_nextStep
    this.confirmLabel.node.y = -this.bubble.height / 2 + 26
    this.placeBubble(marker, x, y, w)
  }

  private frame(x: number, y: number, w: number, h: number): void {
    // The first corner comes again at the end to close the outline.
    const corners = [
      { x, y },
      { x: x + w, y },
      { x: x + w, y: y + h },
      { x, y: y + h },
      { x, y },
    ]
    this.shade.holeRect(x, y, w, h).line(corners, 3, 0xffd88c)
  }

  /** Beside the node, on the side that has room. */
  private placeBubble(marker: GuidePromptComp, x: number, y: number, w: number): void {
    const { posx, posy, offsetx, offsety, arrowDirection } = marker
    // From centre to centre: a node 100 wide has w = 116, so with a bubble of 400 this is 58 + 60
    // + 200 = 318.
    const far = w / 2 + gap + this.bubble.width / 2
    const hasRoom = x - far - this.bubble.width / 2 > -view.width / 2
    const isLeftOfNode = arrowDirection === DirectionType.right && hasRoom
    const fixed = posx !== 0 && posy !== 0
    this.bubble.x = fixed ? posx : x + (isLeftOfNode ? -far : far) + offsetx
    // Leaves 20 to the edge: a view 720 high and a bubble of 200 allow y from -240 to 240.
    const highest = view.height / 2 - this.bubble.height / 2 - 20
    this.bubble.y = fixed ? posy : Math.min(highest, Math.max(-highest, y + offsety))
    this.arrow.x = ((isLeftOfNode ? 1 : -1) * (this.bubble.width + 44)) / 2
    this.arrow.angle = isLeftOfNode ? 90 : -90
  }

  private acknowledge(): void {
    const { prompt } = this
    if (!prompt) return
    const { guideData } = UserDataMgr.instance
    // hide clears the stored prompt, hence the copy above. It also runs first so that it cannot
    // wipe a prompt that the guide data may bring up next.
    this.hide()
    if (prompt.isFinished) guideData.savePrompt(prompt.pid)
    else guideData.gotoNextPrompt()
  }
}

function nameIn({ roleId, force }: GuidePromptComp): string {
  return BattleMgr.getRoleById(roleId)?.heroName ?? word(`forcename_${force}`) ?? ''
}
register('GuidePromptView', GuidePromptView)
