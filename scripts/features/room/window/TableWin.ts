/*
 * Shows the room and keeps it in step with TableDataMgr. show picks the seat view that fits the
 * mode's rule, then listens to the server and to GameCore events, nearly all of which end in
 * redraw. redraw reads the manager afresh and sets seats, buttons and the spectators' list. The
 * host is asked once to start when the server waits for him, and again if the question was taken
 * back. Closing the window also leaves the table on the server, if the player is still at it.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, type Label, type Node, type Touch } from '#engine'
import { TableBaseView } from '#features/room/seats/TableBaseView'
import { TablePlayerItem } from '#features/room/seats/TablePlayerItem'
import type { SpectatorEnterView } from '#features/room/spectators/SpectatorEnterView'
import { SpectatorListView } from '#features/room/spectators/SpectatorListView'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import type { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import { closeQuestion } from '#ui/ways/confirms'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { GRT1v1, GRTBON1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType

/** After a lost line the server takes a moment to tell of a room. */
const roomNewsTimeoutSeconds = 1

/**
 * The name of the seat prefab for each rule. Both rules for two players share a view; a rule that
 * is not listed gets no seats.
 */
const seatViews: Record<number, string> = {
  [GRT1v1]: 'table1V1View',
  [GRTBON1v1]: 'table1V1View',
  [GRT2v2]: 'table2V2View',
  [GRTFactionBattle]: 'tableForcesView',
  [GRTZhuShenZhengBa]: 'tableZszbView',
}

/** The room where the player waits for others, or for the host to start. */
export class TableWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  protected override _showChat = true
  bgImg!: RuntimeImg
  title!: Label
  /** Parent of the seats. */
  viewContent!: Node
  btnBossBook!: Node
  roomId!: Label
  poster!: RuntimeImg
  deck!: DeckStrip
  startGameBtn!: CommonBtn
  btnRoomSetting!: Node
  noCommontips!: Node
  btnRobot!: CommonBtn
  spectatorView!: SpectatorEnterView
  private modeId = 0
  /**
   * The table this window was opened for. isCurrent and destoryNode compare it with the manager's,
   * which may have moved on to another room.
   */
  private tableId = 0
  private currViewNode: TableBaseView | null = null
  /**
   * Built when the player first opens it, and then kept; until then there is nothing to update.
   */
  private spectatorList: SpectatorListView | null = null
  /** The host has not been asked to start since he is host. */
  private isNeedDialog = true
  private startQuestion: Node | null = null

  override onLoad(): void {
    this.bgImg.load('popup/bg_match')
  }

  /**
   * The order matters: follow comes only after the seats are there, because its handlers use them.
   * Without table, mode or seat view the window stops before it listens to anything.
   */
  override show(): void {
    super.show()
    const { tableInfo, tableId, startBy } = TableDataMgr.instance
    this.tableId = tableId
    this.modeId = tableInfo?.game_mode ?? 0
    const mode = ModeDataMgr.getModeByid(this.modeId)
    this.title.text = mode?.Name ?? ''
    this.poster.load(`mode/mode_${mode?.ResId}`)
    this.btnRobot.node.active = false
    this.btnBossBook.active = false
    if (!tableInfo || !mode || !this.showSeats(mode.RuleType)) return
    this.roomId.text = words_ch.roomid + tableInfo.table_id
    this.follow()
    this.redraw()
    // The server's call to start may have come before this window opened. startBy is on the clock
    // of performance.now(), and once it has passed the host is not asked.
    if (startBy > performance.now()) this.askToStart()
  }

  /**
   * Returns false if the rule has no view or the prefab cannot be made. Robots can be called in
   * under two of the rules, and one of them also has the book of bosses.
   */
  private showSeats(rule: number): boolean {
    const name = seatViews[rule]
    const node = name ? createPrefabNode(`prefabs/win/table/${name}`) : null
    if (!node) return false
    this.currViewNode = this.viewContent.addChild(node).need(TableBaseView)
    this.btnRobot.node.active = rule === GRTFactionBattle || rule === GRTZhuShenZhengBa
    this.btnBossBook.active = rule === GRTFactionBattle
    return true
  }

  /**
   * Everything is registered with this window as owner. A new host or setting is heard twice: once
   * for the redraw and once for the handler with its own task.
   */
  private follow(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLEUSERBASEINFO, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYWAITHOSTSTARTGAME, this.onWaitForHost, this)
    this.redrawOn(
      GameCore.UPDATE_TABLE_DATA,
      GameCore.UPDATE_TABLE_LEAVE,
      GameCore.UPDATE_TABLE_DESKINFO,
      GameCore.UPDATE_TABLE_READY,
      GameCore.UPDATA_TABLE_HOST,
      GameCore.UPDATA_TABLE_SETTING,
      GameCore.UPDATA_TABLE_CHANGE_SEAT,
      GameCore.UPDATA_TABLE_LOCKSEAT,
      GameCore.UPDATE_SPECTATORINFO,
      GameCore.UPDATE_SPECTTORLIST,
      GameCore.UPDATA_TABLE_VIEW,
      GameCore.NOTIFY_UPDATE_DECK,
    )
    GameCore.on(GameCore.UPDATA_TABLE_HOST, this.onHost, this)
    GameCore.on(GameCore.UPDATA_TABLE_SETTING, () => GameCore.addActionInfo(words_ch.table_setting_modify), this)
    GameCore.on(GameCore.UPDATE_SPECTATORINFO, this.onSpectatorInfo, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.onReconnected, this)
    this.node.on('capture:touch-end', this.onTouch, this)
  }

  /** Nobody went anywhere: after a lost line the window stays, and what the player has opened over it. */
  get isCurrent(): boolean {
    return !this.isClosing && this.tableId === TableDataMgr.instance.tableId
  }

  /** The server tells of the room anew at once, if it still keeps the seat. */
  private onReconnected(): void {
    // The check waits a second for news of the room. If the player is at no table by then, the
    // windows are closed with WinMgr.TABLE as the target and he is told that the room is lost.
    this.after(roomNewsTimeoutSeconds, () => {
      if (TableDataMgr.instance.isInTable) return
      WinMgr.closeAllToTarget(WinMgr.TABLE)
      GameCore.addActionInfo(words_ch.table_lost)
    })
  }

  private get view(): TableBaseView {
    // Set by showSeats. The handlers that read it are registered only after that has succeeded.
    return this.currViewNode!
  }

  /** A touch beside the seats closes their menus. */
  private onTouch({ target }: Touch): void {
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    // Climbs from the touched node to the root. If a seat is met on the way, its menu may stay
    // open.
    for (let node: Node | null = target; node; node = node.parent) if (node.get(TablePlayerItem)) return
    this.closeMenus()
  }

  private closeMenus(): void {
    GameCore.emit(GameCore.TABLEMENUCHANGE, 0)
  }

  // What the server tells

  protected override redraw(): void {
    const table = TableDataMgr.instance
    // An event may still arrive after the table has been cleared; the last picture then stays.
    if (!table.tableInfo) return
    this.view.updateView()
    this.deck.showCommonDeck()
    const canBeWatched = table.tableInfo.setting?.is_spectate_allowed ?? false
    this.spectatorView.node.active = canBeWatched
    // If the host forbids watching, the open list closes along with its button.
    if (canBeWatched) this.spectatorList?.updateBtnStatu()
    else this.spectatorList?.setActive(false)
    this.btnRoomSetting.active = table.selfIsHost && !table.isPlaying
    // Only the host may add robots, only before the battle, and only while a seat is free.
    this.btnRobot.interactable = table.selfIsHost && !table.isPlaying && table.hasFreeSeat
    // The question makes sense only for a host whose guests are all ready, so any redraw that
    // finds otherwise withdraws it.
    if (!table.selfIsHost || !table.getIsAllReady()) this.takeBackQuestion()
    this.updateBtnStatu()
  }

  private onHost({ host_user_id }: cmsg.CNotifyTableHost): void {
    // While somebody else is host the question is armed again, so a player who becomes host later
    // is asked once more.
    if (host_user_id !== GameCore.myUserData.userId) this.isNeedDialog = true
    this.closeMenus()
  }

  /**
   * Other senders of this event pass nothing, and the window stays. A table that is already set
   * keeps it open as well.
   */
  private onSpectatorInfo(leavesTable = false): void {
    // At once: he may be on his way into another room, whose window comes next.
    if (leavesTable && !TableDataMgr.instance.tableInfo) this.handleClose()
  }

  /**
   * A wait_type above 0 withdraws the question; 0 asks it.
   */
  private onWaitForHost({ wait_type }: cmsg.CNotifyWaitHostStartGame): void {
    this.view.updateView()
    if (wait_type > 0) this.takeBackQuestion()
    else this.askToStart()
  }

  private askToStart(): void {
    if (!this.isNeedDialog || !TableDataMgr.instance.selfIsHost || TableDataMgr.isSpectator) return
    // Cleared before asking, so a repeated call from the server opens no second question.
    this.isNeedDialog = false
    this.startQuestion = WinMgr.ask(words_ch.table_host_kick, () => this.onClickStartMatch())
  }

  /** Somebody is not ready after all. Whoever had no time to answer is asked again. */
  private takeBackQuestion(): void {
    if (closeQuestion(this.startQuestion)) this.isNeedDialog = true
    this.startQuestion = null
  }

  // Start

  private updateBtnStatu(): void {
    // The cases are tried in order: a spectator has no button, during a battle it is locked, the
    // host gets the start, and a guest can get ready or take it back.
    const table = TableDataMgr.instance
    const isComplete = UserDataMgr.deckData.isCommonDeckComplete
    const { isSpectator } = TableDataMgr
    this.noCommontips.active = !isComplete && !isSpectator
    this.startGameBtn.node.active = !isSpectator
    if (isSpectator) return
    if (!isComplete) GameCore.addActionInfo(words_ch.table_deck_error)
    if (table.isPlaying) {
      this.startGameBtn.labelstring = words_ch.table_playing
      this.startGameBtn.interactable = false
      return
    }
    if (table.selfIsHost) {
      this.startGameBtn.labelstring = words_ch.start_game
      // The host needs a complete deck of his own as well as guests who are all ready.
      this.startGameBtn.interactable = isComplete && table.getIsAllReady()
      return
    }
    const isReady = isComplete && table.selfIsRead
    // A guest whose deck has become incomplete is reported as not ready. The label already says so
    // through isReady, without waiting for the answer.
    if (!isComplete && table.selfIsRead) WebSocketMgr.instance.ReqTablePrepare(false)
    this.startGameBtn.labelstring = isReady ? words_ch.cancel_prepare : words_ch.prepare
    this.startGameBtn.interactable = isComplete
  }

  /**
   * Runs from the button and from the answer to the question to the host, so it checks the deck
   * itself. For a guest it turns his state round: if he is ready, false is sent.
   */
  onClickStartMatch(): void {
    const { selfIsHost, myUserInfo } = TableDataMgr.instance
    if (!UserDataMgr.deckData.isCommonDeckComplete) GameCore.addActionInfo(words_ch.table_deck_error)
    else if (selfIsHost) WebSocketMgr.instance.ReqTableStart()
    else if (myUserInfo) WebSocketMgr.instance.ReqTablePrepare(!myUserInfo.is_ready)
  }

  // Other buttons

  private press(action: () => void): void {
    this.closeMenus()
    action()
  }

  showPubcardBook(): void {
    this.press(() => WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, this.modeId))
  }

  showBossBook(): void {
    this.press(() => WinMgr.showWin(WinMgr.BOSSPUBCARD_WIN, WinMgr.Hide))
  }

  showGameRecord(): void {
    this.press(() => WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, this.modeId))
  }

  addRobots(): void {
    this.press(() => WebSocketMgr.instance.ReqTableEnterRobot(true))
  }

  onClickHelp(): void {
    this.press(() => WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, this.modeId))
  }

  showDecks(): void {
    this.press(() => WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.Hide))
  }

  showSetting(): void {
    this.press(() => WinMgr.showWin(WinMgr.TALBESETTING))
  }

  showSpectators(): void {
    // The prefab is made only once. If that fails, nothing opens and the next click tries again.
    if (!this.spectatorList) {
      const node = createPrefabNode('prefabs/win/table/spectatorListView')
      if (!node) return
      this.spectatorList = this.node.addChild(node).need(SpectatorListView)
      // Long phones move the mode inwards, which it covers.
      node.width += 2 * this.node.need(NotchScreenAdapter).movedRight
      // Applied after the widening, so that the right edge is placed for the final width.
      node.add(Align, { right: 30 }).apply()
    }
    // Also brings the buttons of the list up to date, whether it is new or was hidden.
    this.spectatorList.setActive(true)
  }

  // Leaving

  showConfirm(): void {
    // A host and a guest who is ready are asked first; a spectator who is not host and a guest who
    // is not ready leave at once.
    const { selfIsHost, selfIsRead } = TableDataMgr.instance
    if (selfIsHost) WinMgr.ask(words_ch.exitRoom, () => this.onClose())
    else if (selfIsRead && !TableDataMgr.isSpectator) WinMgr.ask(words_ch.exitRoomReady, () => this.onClose())
    else this.onClose()
  }

  /** Whoever closes the window gives up the seat, or watches no more. */
  protected override destoryNode(): void {
    // Nothing is sent if the player has already lost the table or sits at another one; otherwise
    // closing an old window would cost him his new seat.
    const { isInTable, tableId } = TableDataMgr.instance
    if (isInTable && tableId === this.tableId) {
      if (TableDataMgr.isSpectator) WebSocketMgr.instance.ReqLeaveLookon()
      else WebSocketMgr.instance.ReqLeaveTable()
    }
    super.destoryNode()
  }
}

/**
 * Makes the arguments for opening this window follow the signature of show.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/table/tableWin': Parameters<TableWin['show']>
  }
}
