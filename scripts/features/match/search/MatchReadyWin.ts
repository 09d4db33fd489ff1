/*
 * Takes the player from the start of a search to the end of the ready check. show() registers the
 * listeners and sets up the searching state, and onFound turns it into the ready state by setting
 * _isReadying, which halts the second counter and the dots. The buttons merely send requests; what
 * is shown changes when the server's messages arrive in onAnswer, onLeave and onTable. onAnswer
 * relies on _pos, which onFound has taken from the list of players, to tell the player's own
 * answer from the others'.
 */
import { GuideStepId } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Clips, Node, RichText, Sprite, Touch } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { forInput } from '#ui/describe/forInput'
import { whenFree } from '#ui/queues/whenFree'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ReadyCountdown } from './ReadyCountdown'

/** Counts the seconds until opponents are found, then asks whether the player is ready. */
export class MatchReadyWin extends BaseWindow {
  override isBlur = true
  override hideBanner = true
  override isTimed = true
  override openingSound = ''
  numLabel!: NumLabel
  confirmBtn!: Node
  cancelBtn!: Node
  rejectBtn!: Node
  point1!: Node
  point2!: Node
  point3!: Node
  matchingNode!: Node
  readyNode!: Node
  /** The god whose head the player wears, and how he rises. */
  god!: RuntimeImg
  dawn!: Clips
  punishTip!: Node
  readyPrompt!: Sprite
  tipsLabel!: RichText
  countdown!: ReadyCountdown
  readyRing!: RuntimeSpine
  /** What moves while nobody is found yet. */
  searchEffects: Node[] = []
  /** The player's place in the ready check, 0 when he is not part of it. */
  private _pos = 0
  private _isReadying = false
  /** Whatever the others do, he plays no match now. */
  private hasRefused = false
  /** Whether he really refuses. */
  private question: Node | null = null
  /**
   * Starts at 0 while show() writes 1 to the label, so the first tick writes 1 again and the
   * second writes 2.
   */
  private _countDown = 0
  private _frames = 0
  /** Frames until the next dot appears. */
  private readonly _frequent = 15

  override show(modeId: number, found: cmsg.CNotifyMatchSuccess | null = null): void {
    super.show()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CNOTIFYMATCHCONFIRM, this.onAnswer, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYLEAVEMATCH, this.onLeave, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLEINFO, this.onTable, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYMATCHSUCCESS, this.onFound, this)
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    this.matchingNode.active = true
    this.readyNode.active = false
    this.numLabel.num = 1
    this.punishTip.active = modeId !== ModeDataMgr.GUIDE_MODE
    this.showTip()
    const { head_item_id = 0 } = GameCore.myUserData.baseInfo?.avatar_data ?? {}
    // An effect id of 0 would name no god, so picture 1 takes its place.
    this.god.load(`hero_transparent/${ItemDataMgr.getItemEffectId(head_item_id) || 1}`)
    const { teamData, guideData } = UserDataMgr
    // In a team the leader alone may cancel the search, and nobody may while the guide is
    // unfinished.
    const isMember = teamData.isInTeam(modeId) && !teamData.isLeader(GameCore.myUserData.userId)
    this.cancelBtn.active = !isMember && guideData.isFinishAll
    guideData.checkAndAddGuide(this.confirmBtn, GuideStepId.match5_4)
    // A match found before the window opened goes through the same handler as the message. This
    // comes last, since onFound overrides the node states set above.
    if (found) this.onFound(found)
  }

  private showTip(): void {
    const tips = words_ch.game_tips
    // Math.random() stays below 1, so the index ends at length - 1; the list must not be empty.
    const tip = forInput(tips[Math.floor(Math.random() * tips.length)]!)
    this.tipsLabel.text = `${words_ch.game_tips_title}<color=d4e0f2>${tip}</color>`
  }

  private onSecond(): void {
    if (!this._isReadying) this.numLabel.num = ++this._countDown
  }

  override update(): void {
    // The frame counter runs on during the search alone, and 14 of 15 frames end here.
    if (this._isReadying || ++this._frames % this._frequent > 0) return
    // Frame 15 gives 1 dot, frame 30 gives 2, frame 45 gives 3, and frame 60 gives 0 and starts
    // over.
    const shown = (this._frames / this._frequent) % 4
    const points = [this.point1, this.point2, this.point3]
    for (const [i, point] of points.entries()) point.active = i < shown
  }

  private onFound({ wait_time, datas }: cmsg.CNotifyMatchSuccess): void {
    AudioMgr.inst.playUIEffect('ui_matchwait', true)
    const { guideData } = UserDataMgr
    if (guideData.currentIndexHasStop) guideData.gotoNext()
    // These nodes are destroyed and not just hidden; emptying the list keeps a repeated message
    // from destroying them twice.
    for (const effect of this.searchEffects) effect.destroy()
    this.searchEffects = []
    this._isReadying = true
    this.isUrgent = true
    WinMgr.bringToFront(this)
    WinMgr.postponeQueue(whenFree)
    this._pos = datas.find(({ user_id }) => user_id === GameCore.myUserData.userId)?.pos ?? 0
    this.matchingNode.active = false
    this.readyNode.active = true
    this.dawn.play()
    const path = 'UI/matchReady/readyNode/ring_pipei'
    // The first animation is played without looping, and its callback then starts the looping one
    // from the same path.
    this.readyRing.loadAndPlay(path, 'animation', false, () => this.readyRing.loadAndPlay(path, 'loop', true), false)
    this.countdown.run(wait_time)
  }

  // The player's answers

  cancel(): void {
    // The window stays open after the request; onLeave closes it once the server reports that the
    // player is out.
    WebSocketMgr.instance.ReqCancelMatch()
  }

  confirm(): void {
    WebSocketMgr.instance.ReqMatchConfirm(true)
  }

  /** If refusing costs a waiting time, the player is told so and asked again. */
  reject(): void {
    const seconds = UserDataMgr.instance.getNextPunishTime()
    if (seconds <= 0) {
      this.onCancel()
      return
    }
    // The first button accepts the match after all, the second sends the refusal. The node is kept
    // so that onClose can take the question away together with the window.
    this.question = WinMgr.showConfirm(
      StringUtils.Format(words_ch.matchReject_content, seconds),
      { btnName: words_ch.matchConfirm, callback: this.confirm, thisArg: this },
      { btnName: words_ch.matchReject, callback: this.onCancel, thisArg: this },
      false,
      false,
    )
  }

  private onCancel(): void {
    WebSocketMgr.instance.ReqMatchConfirm(false)
  }

  // What became of it

  private onAnswer({ is_ready, pos, user_id }: cmsg.CNotifyMatchConfirm): void {
    const isOwn = pos === this._pos
    if (is_ready && isOwn) {
      // Both buttons go when the server confirms the acceptance, not at the click.
      this.confirmBtn.active = false
      this.rejectBtn.active = false
      this.readyPrompt.picture = 'popup/match/bg_tishiyu_03'
    } else if (!is_ready && isOwn) {
      // The window is not closed here but waits for onLeave or onTable. From now on the refusals
      // of others are passed over, so the player gets no message about them.
      this.hasRefused = true
      // With a wait of 10 seconds, a refusal that arrives after 8.5 seconds counts as a missed
      // match, because isOver allows for 1.5 seconds of clock difference.
      if (this.countdown.isOver) GameCore.addActionInfo(words_ch.matchMissed)
    } else if (!is_ready && !this.hasRefused) {
      const { teamData } = UserDataMgr
      const isTeammate = teamData.isInAnyTeam && !!teamData.getMember(user_id)
      GameCore.addActionInfo(isTeammate ? words_ch.matchReject_2 : words_ch.matchReject_1)
      this.onClose()
    }
  }

  private onLeave({ reason }: cmsg.CNotifyLeaveMatch): void {
    if (reason === cmsg.LeaveMatchReason.LeaveMatchReasonTimeout) GameCore.addActionInfo(words_ch.leaveMatch_desc_3)
    this.onClose()
  }

  private onTable({ mark, user_info, game_mode }: cmsg.CNotifyTableInfo): void {
    this.onClose()
    // The mark is a set of bits, so MATCH is tested with a mask and may come along with others.
    if (mark & cmsg.CNotifyTableInfo.Mark.MATCH) {
      WinMgr.showWin(WinMgr.MatchStartInfoWin, WinMgr.None, user_info, game_mode, true)
    }
  }

  override onClose(touch?: Touch): void {
    // There is no match left to refuse or to accept.
    if (this.question?.alive) WinMgr.closeWin(this.question)
    super.onClose(touch)
    AudioMgr.inst.stopEffect()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/matchReadyWin': Parameters<MatchReadyWin['show']>
  }
}
