/*
 * Runs the match page of this mode, from the start button through the search to its cancellation.
 * The base class and the window drive it through the overridden methods, while the buttons call
 * the others. The mode id starts at 0 and has to be set before a search or one of the windows is
 * opened.
 */
import type { Clips, Label, Node, RichText } from '#engine'
import { ModePanel } from '#features/match/entry/modes/ModePanel'
import { isPunished, showPunishment } from '#features/match/entry/punishment'
import { searchAlone } from '#features/match/entry/search'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

/** Rock, paper, scissors with stones, in the match window. */
export class CaiquanMatchView extends ModePanel {
  logoImg!: RuntimeImg
  startBtn!: CommonBtn
  punishTip!: Node
  punishLabel!: RichText
  punishCountdown!: Label
  maskNode!: Node
  /** The stones strike each other. */
  clash!: Clips
  modeId = 0

  override onLoad(): void {
    this.updateView()
    this.updatePunishView()
  }

  override updateView(): void {
    this.logoImg.load('popup/logo_caiquan', true)
  }

  /**
   * Repeated so that a running punishment counts down and the start button comes back when it
   * ends.
   */
  override onTick(): void {
    this.updatePunishView()
  }

  override updatePunishView(): void {
    showPunishment(this, this.startBtn)
  }

  onStartClick(): void {
    // Checked again at the click, before the animation and the search begin.
    if (isPunished()) return
    this.clash.play('clash')
    searchAlone(0, this.modeId)
  }

  /**
   * Start button and mask take turns; the mask carries the cancel button. There is no getter here,
   * so reading the property gives undefined.
   */
  override set isMatching(isMatching: boolean) {
    this.startBtn.node.active = !isMatching
    this.maskNode.active = isMatching
  }

  cancelMatch(): void {
    WebSocketMgr.instance.ReqCancelMatch()
  }

  clickGameRecord(): void {
    WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, this.modeId)
  }

  showPubcardBook(): void {
    WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, this.modeId)
  }

  clickRankWin(): void {
    WinMgr.showWin(WinMgr.RANK, WinMgr.None, gameconf.RankingListType.RLTRPS1v1)
  }
}
