/*
 * Shows one arena mode in the match window and decides what its start button does. Nearly
 * everything follows from the status in UserArenaData: updateView reads it to choose between the
 * player's own picture and the run, and onStartClick reads it again to join, pick, search or show
 * the rewards. Changes arrive as events, so a request such as joining alters nothing here until
 * the server's answer has reached the data. The comparisons of statuses rely on the numeric order
 * of the enum.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { ArenaConfRow, ModeConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite } from '#engine'
import { ModePanel } from '#features/match/entry/modes/ModePanel'
import { showPunishment } from '#features/match/entry/punishment'
import { searchAlone } from '#features/match/entry/search'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ArenaDeckView } from './ArenaDeckView'
import type { CupLadder } from './CupLadder'

const {
  ARENA_STATUS_NONE,
  ARENA_STATUS_SEL_BUILD_CARD,
  ARENA_STATUS_CHALLENGE,
  ARENA_STATUS_END,
  ARENA_STATUS_REWARD,
} = gamedef.ArenaStatus
const ring = 'UI/ladder/ladder_ring/ladder_ring'

/** The arena in the match window: how the run stands, and what comes next in it. */
export class ArenaMatchView extends ModePanel {
  yuanAni!: RuntimeSpine
  /** Shown while there is no run. */
  userInfoContent!: Node
  userHeadComp!: UserHeadComp
  /** The god whose head the player wears. */
  god!: RuntimeImg
  nicknameLabel!: Label
  /** The ticket. */
  priveView!: PriceViewComp
  /** Shown during a run. */
  battleInfoContent!: Node
  winCountTxt!: RichText
  cupImg!: RuntimeImg
  cupName!: Label
  hp1!: Sprite
  hp2!: Sprite
  hp3!: Sprite
  giveUpnode!: Node
  deckNode!: Node
  startBtn!: CommonBtn
  punishTip!: Node
  punishLabel!: RichText
  punishCountdown!: Label
  maskNode!: Node
  currentDeck!: ArenaDeckView
  cups!: CupLadder
  activeDurationLabel!: Label
  private _modeId = 0
  /**
   * Guards the setter of modeId, which may run before onLoad; onLoad then opens the view with the
   * id kept so far.
   */
  private isLoaded = false
  private _isMatching = false

  override onLoad(): void {
    this.isLoaded = true
    // The listeners are in place before the first drawing, so that no change falls between the
    // two.
    GameCore.on(GameCore.ARENA_DATA, this.onArenaData, this)
    GameCore.listenUserInfo(0, this.showUser, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYARENASELECTDATA, this.onOffers, this)
    this.open()
  }

  get modeId(): number {
    return this._modeId
  }
  set modeId(id: number) {
    this._modeId = id
    if (this.isLoaded) this.open()
  }

  private open(): void {
    const { yuanAni } = this
    // Plays the entrance once and starts the endless loop when it has ended.
    yuanAni.loadAndPlay(ring, 'animation', false, () => yuanAni.loadAndPlay(ring, 'loop', true), false)
    this.updateView()
  }

  private get mode(): ModeConfRow | undefined {
    return ModeDataMgr.getModeByid(this._modeId)
  }

  private get arenaType(): number {
    return this.mode?.ArenaType ?? 0
  }

  private get row(): ArenaConfRow | undefined {
    return ModeDataMgr.getArenaDataByType(this.arenaType)
  }

  private get status(): gamedef.ArenaStatus {
    return UserDataMgr.arenaData.getArenaStatu(this._modeId)
  }

  /** The arena closes for some minutes a day; without such hours it never opens. */
  override get isInActiveTime(): boolean {
    const closed = this.row?.ForbidPlayGameTimeSection ?? []
    // Server time, so a wrong clock on the device does not shift the hours.
    const now = GameCore.serverTimeStamp
    return closed.length > 0 && !closed.some(({ Start, End }) => DateUtils.isInHourDuration(Start, End, now))
  }

  // How it stands

  override updateView(): void {
    const { mode, status } = this
    // An unknown mode leaves the view as it was.
    if (!mode) return
    const isRunning = UserDataMgr.arenaData.isjoin(this._modeId)
    this.battleInfoContent.active = isRunning
    this.userInfoContent.active = !isRunning
    // After the last battle a run still counts as joined until its reward is claimed, but there is
    // nothing left to give up.
    this.giveUpnode.active = isRunning && status < ARENA_STATUS_END
    this.deckNode.active = isRunning
    // Switched off at once, without the slide, because the deck belongs to a run that is over.
    if (!isRunning) this.currentDeck.node.active = false
    const base = UserDataMgr.arenaData.getArenaDataByType(this.arenaType)?.base_data
    if (isRunning && base) this.showRun(base)
    else this.showUser()
    this.showTicket(isRunning)
    // Without a run the ladder starts from 0 wins, even if the data still hold the wins of the
    // rewarded one.
    this.cups.show(this.arenaType, isRunning ? (base?.win_count ?? 0) : 0)
    this.startBtn.labelstring = word(`arena_btn_label_${status}`) ?? ''
    this.updatePunishView()
    this.activeDurationLabel.text = mode.ActiveDuration ?? ''
    this.showStart()
  }

  private showStart(): void {
    const { mode, _isMatching } = this
    // A mode with no LevelReq, or with 0, counts as closed and gets no start button.
    const isOpen = !!mode?.LevelReq && GameCore.myUserData.level >= mode.LevelReq
    this.startBtn.node.active = isOpen && !_isMatching
    this.maskNode.active = _isMatching
  }

  private showRun({ win_count, lose_count }: gamedef.ArenaBaseData): void {
    this.winCountTxt.text = StringUtils.Format(words_ch.arena_wincount_label, win_count)
    this.cupImg.load(`arena_cup/${win_count}`)
    this.cupName.text = ModeDataMgr.getArenaRewardByWin(this.arenaType, win_count)?.Name ?? ''
    // Lives go from the first: with lose_count 1, hp1 gets the picture ending in 02 while hp2 and
    // hp3 keep 01.
    for (const [i, life] of [this.hp1, this.hp2, this.hp3].entries()) {
      life.picture = `popup/arena/bg_tiaozhanchishu_0${i < lose_count ? 2 : 1}`
    }
  }

  private showUser(): void {
    const user = GameCore.myUserData.baseInfo
    this.nicknameLabel.text = user?.nickname ?? ''
    this.userHeadComp.avatar = user?.avatar_data
    // The avatar must be set before this line, because headId is read from the same component.
    this.god.load(`hero_transparent/${ItemDataMgr.getItemEffectId(this.userHeadComp.headId)}`)
  }

  private showTicket(isRunning: boolean): void {
    // Tickets matter just for joining, so a run hides the price, as does an arena whose row asks
    // for none.
    const ticket = isRunning ? undefined : this.row?.SignUpItem
    this.priveView.node.active = !!ticket
    if (!ticket) return
    this.priveView.showOwnCount = true
    this.priveView.itemId = ticket.Id
    this.priveView.price = ticket.Count
  }

  override updatePunishView(): void {
    showPunishment(this, this.startBtn)
  }

  /**
   * Repeats the update on each tick, so that the punishment's countdown moves on.
   */
  override onTick(): void {
    this.updatePunishView()
  }

  private onArenaData(): void {
    // Marks the deck first; it is filled again the next time it is shown.
    this.currentDeck.isOutdated = true
    this.updateView()
  }

  /** The first offers of a run lead to the picks. */
  private onOffers(_notice: cmsg.CNotifyArenaSelectData): void {
    // When the view is out of sight no window opens. The offers are not lost, since UserArenaData
    // holds them.
    if (this.node.shown) this.openPicks()
  }

  // What comes next

  onStartClick(): void {
    const { status } = this
    if (!this.isInActiveTime) GameCore.addActionInfo(words_ch.arena_unactive_prompt)
    else if (status === ARENA_STATUS_NONE || status === ARENA_STATUS_REWARD) this.joinArena()
    else if (status <= ARENA_STATUS_SEL_BUILD_CARD) this.openPicks()
    else if (status === ARENA_STATUS_CHALLENGE) searchAlone(0, this._modeId)
    else this.showRewards()
  }

  private openPicks(): void {
    WinMgr.showWin(WinMgr.ARENA_BUILD, WinMgr.Hide, this._modeId)
  }

  private joinArena(): void {
    const join = () => WebSocketMgr.instance.ReqJoinArena(this.arenaType)
    const ticket = this.row?.SignUpItem
    // During the guide, or without a ticket in the table, the request goes out at once, with no
    // question and no look at the player's items.
    if (!UserDataMgr.guideData.isFinishAll || !ticket) {
      join()
      return
    }
    const item = ItemDataMgr.getItemDataById(ticket.Id)
    // Too few tickets lead to the shop, and the join is not taken up again afterwards: the player
    // has to press start once more.
    if (UserDataMgr.itemData.getItemCount(ticket.Id) < ticket.Count) {
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item?.TargetShopItemId, ticket.Id, ticket.Count)
      return
    }
    WinMgr.ask(StringUtils.Format(words_ch.arena_start_confirm, item?.Name ?? '', ticket.Count), join)
  }

  giveUp(): void {
    // The run changes when the server answers, not when the question is confirmed.
    WinMgr.ask(words_ch.arena_giveup_confirm, () => WebSocketMgr.instance.ReqArenaGiveup(this.arenaType))
  }

  showRewards(): void {
    WinMgr.showWin(WinMgr.ArenaRewardWin, WinMgr.None, this._modeId)
  }

  showGameRecord(): void {
    WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, this._modeId)
  }

  showDeck(): void {
    const { status } = this
    // While the deck is still being picked, or without a run, a short message comes instead.
    if (status === ARENA_STATUS_CHALLENGE || status === ARENA_STATUS_END) this.currentDeck.show(this.arenaType)
    else GameCore.addActionInfo(words_ch.ArenaMatchView)
  }

  hideDeck(): void {
    this.currentDeck.hide()
  }

  // Search

  override set isMatching(isMatching: boolean) {
    // Kept in a field, because updateView also calls showStart and must not bring the start button
    // back during a search.
    this._isMatching = isMatching
    this.showStart()
  }

  cancelMatch(): void {
    WebSocketMgr.instance.ReqCancelMatch()
  }
}
