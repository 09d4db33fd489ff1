/*
 * Lets a player choose an online mode, shows what they have in it and starts the search. A mode
 * reaches handleShow from the tabs or straight from show, and is kept as one ModeChoice that the
 * other methods read. selectMode lays out the panels for it, then redraw fills them from the
 * player's data. Game events and socket messages lead back to redraw, while a tick each second
 * renews the gate, the start and the countdowns. Several helpers draw on the same nodes, so the
 * order of calls in selectMode and redraw decides what is finally seen.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GuideStepId, type ModeFilterType, WarningEvent } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite, Touch } from '#engine'
import type { LadderProtectComp } from '#features/match/ladder/LadderProtectComp'
import type { LadderStars } from '#features/match/ladder/LadderStars'
import type { LadderWinStreak } from '#features/match/ladder/LadderWinStreak'
import { RankChange } from '#features/match/ladder/rankView'
import type { ModeSelectComp } from '#features/match/modes/ModeSelectComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { askToLeaveTeam } from './askToLeaveTeam'
import { BeginnerHints } from './BeginnerHints'
import { CasualPlayer } from './CasualPlayer'
import { requestCompetitionData } from './competitionRecord'
import { ModeChoice } from './modes/ModeChoice'
import { ModePanels } from './modes/ModePanels'
import { ModeTabs } from './modes/ModeTabs'
import { backgroundOf, needsHelp, showHelp, showHelpOnce } from './modes/modeHelp'
import { goOnAfterGame } from './oneMoreGame'
import type { SeasonPreview } from './SeasonPreview'
import { SeasonRank } from './SeasonRank'
import { StartArea } from './StartArea'
import { cancelSearch, changeTeam, startSearch } from './search'

/**
 * Mark is read at run time, so gamedef has to stay a value import beside the type-only cmsg.
 */
const { Mark } = gamedef.GameOver

/** The way into every online mode: tabs of a group of modes, what the player has in the chosen one, and the start. */
export class LadderWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  override openingSound = 'ui_match'
  protected override _showChat = true
  title!: Label
  bgImg!: RuntimeImg
  flag_bg!: RuntimeSpine
  tabContainer!: Node
  /** The panels of ladders and casual modes. */
  matchContent!: Node
  rightNode!: Node
  help!: Node
  bossBookNode!: Node
  xsslNode!: Node
  ladderTaskNode!: Node
  ladderTaskWarning!: WarningComponent
  userHeadComp!: UserHeadComp
  userName!: Label
  ladderUserInfoNode!: Node
  normalUserinfoNode!: Node
  ladderHeroNode!: Node
  ladderDeckNode!: Node
  ladderDeckBtn!: Node
  normalDeckNode!: Node
  deckStrip!: DeckStrip
  commonDeckStrip!: DeckStrip
  seasonPreview!: SeasonPreview
  modePoster!: ModeSelectComp
  /** Where `seasonRank` draws. */
  labelScoreName!: Label
  seasonDuration!: Label
  rankNode!: Node
  ladderScoreIcon!: RuntimeSpine
  ladderStars!: LadderStars
  topStar!: Node
  ladderProtect!: LadderProtectComp
  ladderWinStreak!: LadderWinStreak
  /** Where `casualPlayer` draws. */
  normalUserHeadComp!: UserHeadComp
  normalUserName!: Label
  titleImg!: Sprite
  normalRankIcon!: Sprite
  normalRankName!: Label
  normalBgSpine!: RuntimeSpine
  god!: RuntimeImg
  /** Where `startArea` draws; the mask covers the start button during a search, and ends it. */
  startNode!: Node
  startMatchBtn!: CommonBtn
  gotoTeamBtn!: CommonBtn
  matchMask!: Node
  deckErrorNode!: Node
  ladderDeckErrorNode!: Node
  noCommonDeck!: Node
  conditionNode!: Node
  conditionText!: RichText
  levelReqNode!: Node
  levelReqLabel!: Label
  punishTip!: Node
  punishLabel!: RichText
  punishCountdown!: Label
  /**
   * Replaced as a whole by handleShow. Until then it is a choice made without ids, not null, so
   * code that runs early can test modeId.
   */
  private choice = new ModeChoice()
  /** Of the record that is shown. */
  private season = 0
  /**
   * The rank from which onUpdateLadder starts its move. Without a record it counts as 1.
   */
  private _currentRank = 1
  /** Of the ladder's decks. */
  private deckCount = 0
  /**
   * The callback reads the choice when it is called, not when it is made, so the tournament id
   * then in force goes along with the new mode.
   */
  private readonly tabs = new ModeTabs(modeId => this.handleShow(modeId, this.choice.competitionId))
  /**
   * The helpers get the window and not single nodes, because the fields marked with ! are still
   * unset while these initializers run. ModePanels, for one, looks up its places when it makes a
   * panel.
   */
  private readonly panels = new ModePanels(this)
  private readonly hints = new BeginnerHints()
  private readonly seasonRank = new SeasonRank(this)
  private readonly casualPlayer = new CasualPlayer(this)
  private readonly startArea = new StartArea(this)

  override show(modeId = 0, competitionId = 0, filter: ModeFilterType | 0 = 0): void {
    super.show()
    this.node.on('touch-end', () => GameCore.emit(GameCore.CLOSE_CHATEMOJI), this)
    // Nothing belongs here until a mode is chosen.
    this.hidePanels()
    this.rightNode.active = false
    this.help.active = false
    // A given filter wins over the group of the mode. If neither yields a group the result is 0:
    // there are no tabs, and the mode or tournament is shown directly. With both ids 0 as well,
    // the window stays empty.
    const group = filter || (ModeDataMgr.getModeByid(modeId)?.ClientFilterType ?? 0)
    if (group) this.tabs.initTabs(this.tabContainer, group, modeId)
    else if (modeId || competitionId) this.handleShow(modeId, competitionId)
  }

  /**
   * Switches the window to a mode or a tournament. A plain mode is set up at once. For a
   * tournament setUp is left to the callback of the request, and with it the listeners, so one
   * still in play is drawn first from what is known and again from the callback.
   */
  handleShow(modeId: number, competitionId = 0): void {
    this.choice = new ModeChoice(modeId, competitionId)
    this.rightNode.active = modeId !== ModeDataMgr.GUIDE_MODE && !competitionId
    if (!competitionId) {
      this.setUp()
      return
    }
    requestCompetitionData(competitionId, () => this.setUp(), this)
    // Only the rank tells how a tournament has ended for the player; all else is there to be seen at once.
    if (!ModeDataMgr.competitionPlayFinish(competitionId)) this.selectMode()
  }

  // The chosen mode

  private setUp(): void {
    this.listen()
    this.selectMode()
    showHelpOnce(this.choice)
    UserDataMgr.guideData.checkAndAddGuide(this.startMatchBtn.node, GuideStepId.match5_3)
    this.updateStart()
    this.showProtectTips()
    // Comes last, because it is handed the panels, which selectMode has to lay out first.
    goOnAfterGame(this.choice, this.panels)
  }

  /**
   * Changes of data lead to a redraw. A reconnect runs selectMode instead, so that the layout, the
   * remembered season and the hints are renewed too, not just the contents.
   */
  private listen(): void {
    this.redrawOn(
      GameCore.NOTIFY_PUNISH_DATA,
      GameCore.UPDATE_TEAM_DATA,
      GameCore.UPDATE_ITEM,
      GameCore.DELETE_ITEM,
      GameCore.NOTIFY_UPDATE_LADDER,
      GameCore.NOTIFY_UPDATE_LADDER_DECK,
      GameCore.NOTIFY_LADDER_UPDATE,
      GameCore.NOTIFY_UPDATE_DECK,
      GameCore.NOTIFY_UPDATEHERO,
      GameCore.COMPETITION_DATA,
      GameCore.userInfo(),
    )
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.selectMode, this)
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPSTARTMATCH, this.onStartMatch, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYSTARTMATCH, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYLEAVEMATCH, this.onNotifyLeave, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTABLEINFO, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTEAMPREPARE, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYTEAMUPDATEUSERBASEINFO, this.redrawSoon, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYUPDATELADDERSCOREPROTECTSETTING, this.onSettingData, this)
  }

  /**
   * Lays the window out for the current choice and then fills it. Hiding comes first, because
   * showPanels switches on what the new mode needs and does not switch off the panels of the mode
   * before. redraw has to follow showPanels, since it works on the parts that were just switched
   * on.
   */
  private selectMode(): void {
    const { choice } = this
    const { modeId, competitionId, mode, season } = choice
    // onSecond compares the record with this to notice a new season, and no record counts as 0. If
    // season 12 gives way to no record and later to season 13, the mode is selected twice, once
    // for 0 and once for 13.
    this.season = choice.record?.season_id ?? 0
    this.hidePanels()
    this.pointOut()
    // Without mode data the panels stay hidden and nothing is drawn.
    if (!mode) return
    this.title.text = competitionId ? (ModeDataMgr.competitionMap.get(competitionId)?.Name ?? '') : mode.Name
    this.bgImg.load(backgroundOf(choice))
    this.ladderTaskNode.active = !!season
    this.showPanels()
    this.redraw()
    // The redraw above has already hidden flag_bg for a 2v2 team, so it is not played for one.
    if (!choice.isInTeam && !this.panels.hasCaiquan) this.flag_bg.PlayByPrefab()
    this.help.active = needsHelp(choice)
    this.bossBookNode.active = ModeDataMgr.isFactionBattle(modeId)
  }

  /** Tournaments, arenas and the battle of stones have panels of their own. */
  private showPanels(): void {
    const { choice, panels } = this
    const { modeId, competitionId, season } = choice
    // The order of the tests matters: a tournament is treated as one even if its mode has a
    // season. Arena and caiquan panels lie beside matchContent and leave it off, whereas the
    // tournament panel is a child of it and needs it on.
    if (competitionId) {
      this.showMatchContent(false)
      panels.showCompetition(choice)
    } else if (season) {
      this.showMatchContent(true)
      this.ladderTaskWarning.setData(WarningEvent.ladderTotal, choice.ladderType)
      this.seasonRank.open(choice)
    } else if (ModeDataMgr.isArena(modeId)) panels.showArena(modeId)
    else if (ModeDataMgr.isCaiquan(modeId)) panels.showCaiquan(modeId)
    else this.showMatchContent(false)
  }

  /** What a newcomer should touch next. */
  private pointOut(): void {
    // Kept so that showPossessions can tell when the number of decks has changed and the hints
    // need another look.
    this.deckCount = this.choice.record?.used_decks.length ?? 0
    this.hints.updateFocus(this.choice, {
      start: this.startMatchBtn.node,
      challenge: this.xsslNode,
      ladderDeck: this.ladderDeckBtn,
    })
  }

  /**
   * The team panel is not covered here; redraw hides it through hideTeam.
   */
  private hidePanels(): void {
    this.panels.hide()
    this.matchContent.active = false
    this.flag_bg.node.active = false
  }

  /**
   * Divides matchContent between the ladder parts and the normal ones, so that one set is on while
   * the other is off. Outside the ladder a normal mode gets xsslNode and another mode modePoster.
   * A tournament goes without normalDeckNode, at whose index its own panel is inserted.
   */
  private showMatchContent(isLadder: boolean): void {
    this.matchContent.active = true
    this.flag_bg.node.active = true
    for (const part of [this.ladderUserInfoNode, this.ladderDeckNode, this.ladderHeroNode]) part.active = isLadder
    const { modeId, competitionId } = this.choice
    this.normalUserinfoNode.active = !isLadder
    this.normalDeckNode.active = !isLadder && !competitionId
    const isNormal = ModeDataMgr.isNormal(modeId)
    this.xsslNode.active = !isLadder && isNormal
    this.modePoster.node.active = !isLadder && !isNormal
    this.modePoster.modeId = modeId
  }

  /** What games and other windows may have changed meanwhile. */
  private showPossessions(): void {
    const { choice } = this
    // pointOut stores the new count, so going from 0 decks to 1 renews the hints once, and the
    // next redraw finds both numbers equal.
    if ((choice.record?.used_decks.length ?? 0) !== this.deckCount) this.pointOut()
    this.tabs.updateNotes()
    this.modePoster.udpateView()
    const user = GameCore.myUserData.baseInfo
    this.userName.text = user?.nickname ?? ''
    this.userHeadComp.avatar = user?.avatar_data
    if (choice.season) {
      this.deckStrip.showLadderDecks(choice.ladderType, choice.record)
      this.seasonPreview.updateView(choice)
    } else this.commonDeckStrip.showCommonDeck()
  }

  /** Decks are filled in windows that hide this one. */
  override onEnable(): void {
    super.onEnable()
    // The window can be enabled before a mode is chosen, and then there is nothing to draw.
    if (this.choice.modeId) this.redraw()
  }

  /**
   * Fills the panels for one of three cases: a ladder with a season, a ladder without one, whose
   * start is closed, and everything else. The user info is switched on again in each pass, because
   * a team may have hidden it in an earlier one; updateTeamView hides it again if the team is
   * still there.
   */
  protected override redraw(): void {
    const { choice } = this
    this.startArea.reset()
    if (choice.ladderType) this.ladderUserInfoNode.active = true
    if (choice.season) {
      // Has to be set before onUpdateLadder, which moves from this rank to the one in the last
      // notice. With a record at rank 5 and a notice of rank 6, the move starts at 5 and
      // _currentRank ends as 6.
      this._currentRank = choice.record?.rank ?? 1
      if (this.seasonRank.enter(choice)) this.updateLadderView(choice.record)
      this.updatePunishView()
      this.panels.onTick()
      this.onUpdateLadder(choice.ladderType, choice.seasonId)
    } else if (choice.ladderType) {
      this.startArea.close()
      this.seasonRank.await(choice)
    } else {
      this.normalUserinfoNode.active = true
      if (choice.competitionId) this.updateCompetitionStart()
      else this.checkCanStartNormalMatch()
      this.updateNormalUserInfo()
    }
    // The team panel is off unless updateTeamView brings it back below, so leaving a team needs no
    // clearing up of its own.
    this.panels.hideTeam()
    this.updateGate()
    if (choice.is2v2) this.updateTeamView()
    // Follows the team view, so that the punishment and the tournament check act on the start area
    // after the team has.
    this.updateStart()
    this.panels.updatePunishView()
    this.panels.isMatching = UserDataMgr.matchData.isSearching
    this.showPossessions()
  }

  /**
   * Runs for 2v2 modes with or without a team. In a team, the team panel replaces flag_bg and both
   * kinds of user info; without one, the user info stays as redraw has set it.
   */
  private updateTeamView(): void {
    const { isInTeam } = this.choice
    this.updateStartMatchInTeam()
    if (!isInTeam) {
      // Whoever came with a team has not seen the sun yet.
      if (!this.flag_bg.node.active) this.flag_bg.PlayByPrefab()
      return
    }
    this.flag_bg.node.active = false
    this.ladderUserInfoNode.active = false
    this.normalUserinfoNode.active = false
    this.panels.showTeam()
  }

  // What happens meanwhile

  private onSecond(): void {
    // A season may end, and the record of the next one comes a little later.
    if ((this.choice.record?.season_id ?? 0) !== this.season) this.selectMode()
    // These parts depend on the clock, so they are renewed each second without a whole redraw.
    this.updateGate()
    this.updateStart()
    this.panels.onTick()
  }

  private onSettingData({ open_ladder_score_protect }: cmsg.CNotifyUpdateLadderScoreProtectSetting): void {
    UserDataMgr.ladderData.settingLadderData(open_ladder_score_protect)
    this.redrawSoon()
  }

  private onStartMatch({ error_code }: cmsg.CRespStartMatch): void {
    // A zero or missing error_code counts as success, the one case that is heard.
    if (!error_code) AudioMgr.inst.playUIEffect('ui_find')
  }

  /** The tutorial asks again for the start. */
  private onNotifyLeave(): void {
    this.redrawSoon()
    const { guideData } = UserDataMgr
    if (!guideData.isFinishAll) guideData.gotoPrev()
  }

  // The rank

  updateLadderView(record: gamedef.LadderData | null, change = RankChange.None): void {
    // Without a record, the rank that was drawn before stays.
    if (record) this.seasonRank.draw(record, change)
  }

  /** Shows what the last notice changed, unless it was told of a season that is over. */
  onUpdateLadder(ladderType: number, seasonId: number): void {
    // A notice for another ladder is not taken up here, so the rank on screen cannot move because
    // of it.
    if (ladderType !== this.choice.ladderType) return
    const news = UserDataMgr.ladderData.getNotifiedLadderData(ladderType)
    if (news?.season_id === seasonId) {
      // The move needs the old rank, so _currentRank changes after it.
      this.seasonRank.move(this._currentRank, news)
      this._currentRank = news.rank
    }
    // Also runs if there was no notice or it belonged to another season, but not before the notice
    // has been read above.
    UserDataMgr.ladderData.setLadderData(ladderType)
  }

  /** Tells once what saved a star or the rank in the last game. */
  showProtectTips(): void {
    const player = UserDataMgr.instance
    const mark = player.lastGameResultProtectMark
    // Without a record the mark is kept for a later call. Otherwise it is cleared before the
    // message, so a second call has nothing to tell.
    if (!mark || !this.choice.record) return
    player.lastGameResultProtectMark = 0
    // The mark is a set of bits: an enum value of 3, say, would be tested as 1 << 3, which is 8.
    // If both bits are set, the message about the star wins and the other is dropped.
    if (mark & (1 << Mark.LADDER_SCORE_PROTECT_ITEM)) GameCore.addActionInfo(words_ch.protect_star_use_ok)
    else if (mark & (1 << Mark.LADDER_RANK_PROTECT)) GameCore.addActionInfo(words_ch.protect_use_ok)
  }

  updateLadderProtectView(record: gamedef.LadderData): void {
    // null means there is nothing to tell, and the start area is then left alone.
    const told = this.seasonRank.protect(record)
    if (told !== null) this.startArea.tell(told)
  }

  updateNormalUserInfo(): void {
    this.casualPlayer.show(this.choice)
  }

  // What keeps the player from the start

  private updateStart(): void {
    // The tournament check comes second and does nothing in other modes, so in a tournament it
    // acts on the start area last.
    this.updatePunishView()
    this.updateCompetitionStart()
  }

  /**
   * The tournament panel follows the gate, because updateCompetition reads levelReqNode, one of
   * the nodes that startArea draws.
   */
  private updateGate(): void {
    this.startArea.updateGate(this.choice)
    if (this.choice.competitionId) this.updateCompetition()
  }

  /**
   * Reflects what startArea has found out about the decks, so a deck check has to run before this
   * is read.
   */
  private get _currentDeckIsSatisfy(): boolean {
    return this.startArea.isDeckComplete
  }

  private get _competitionView() {
    return this.panels.competition
  }

  checkCanStartNormalMatch(): void {
    this.startArea.checkCommonDeck(this.choice)
  }

  /**
   * Checks the decks and, on a ladder with a season, goes on to the protection and the team.
   * ladderProtect needs a complete deck and a record. In other modes the method ends once it is
   * hidden, and the team state comes from updateTeamView.
   */
  checkDeckIsSatisfy(): void {
    const { competitionId, season, record } = this.choice
    this.startArea.checkPlayedDecks(this.choice)
    const canClimb = !competitionId && !!season && this._currentDeckIsSatisfy
    this.ladderProtect.node.active = canClimb && !!record
    if (!canClimb) return
    if (record) this.updateLadderProtectView(record)
    this.updateStartMatchInTeam()
  }

  updateStartMatchInTeam(): void {
    this.startArea.updateTeam(this.choice)
  }

  updateCompetitionStart(): void {
    const { competitionId } = this.choice
    if (!competitionId) return
    // Must come before the test below, which reads the result. With an incomplete deck the panel
    // is not renewed here and just loses its ticketLabel.
    this.startArea.checkCompetition(competitionId)
    if (this._currentDeckIsSatisfy) this.updateCompetition()
    else if (this._competitionView) this._competitionView.ticketLabel.node.active = false
  }

  /** After the end of a tournament its panel takes the place of the button. */
  private updateCompetition(): void {
    this._competitionView?.updateView()
    // Has to follow updateView: the tournament panel holds startNode as well, and a visible
    // levelReqNode must keep the start hidden whatever the panel has done.
    if (this.levelReqNode.active) this.startNode.active = false
  }

  /**
   * The deck check in the middle may tell about the protection or renew the team state, so
   * holdBack comes after it and works on the result.
   */
  updatePunishView(): void {
    this.startArea.showPunishment(this.choice)
    this.checkDeckIsSatisfy()
    this.startArea.holdBack()
  }

  // The search

  startMatch(): void {
    startSearch(this.choice, this.hints)
  }

  /** Between two searches, after somebody has refused, nothing else covers the window. */
  cancelMath(): void {
    cancelSearch(this.choice)
  }

  clickGotoTeam(): void {
    changeTeam(this.choice)
  }

  // Other windows

  showLadderDeck(): void {
    // Without a mode no window opens, and the hint is not finished either.
    if (!this.choice.modeId) return
    WinMgr.showWin(WinMgr.DeckWin, WinMgr.None, this.choice.modeId)
    this.hints.finish(LocalDataMgr.guide_ladder_deck)
  }

  showGameRecord(): void {
    WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, this.choice.modeId)
  }

  showPubcardBook(): void {
    WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, this.choice.modeId)
  }

  showBossBook(): void {
    WinMgr.showWin(WinMgr.BOSSPUBCARD_WIN, WinMgr.Hide)
  }

  showBuild(): void {
    WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.Hide)
  }

  onClickHelp(): void {
    showHelp(this.choice)
  }

  onClickTaskView(): void {
    WinMgr.showWin(WinMgr.LADDERTASKWIN, WinMgr.Hide, this.choice.ladderType, this.choice.seasonId)
  }

  /**
   * Opens the same window as onClickTaskView; the last argument is the sole difference.
   */
  showRankRewards(): void {
    WinMgr.showWin(WinMgr.LADDERTASKWIN, WinMgr.Hide, this.choice.ladderType, this.choice.seasonId, true)
  }

  clickXSSL(): void {
    this.hints.finish(LocalDataMgr.guide_challenge)
    WinMgr.showWin(WinMgr.ChallengeWin, WinMgr.Hide)
  }

  override onClose(touch?: Touch): void {
    // An arrow function, so that super and this still mean this window when askToLeaveTeam calls
    // it later. Nothing is cleared until it runs.
    const close = () => {
      GameCore.autoMatch = false
      GameCore.clearLastModeData()
      super.onClose(touch)
    }
    if (this.choice.isInTeam) askToLeaveTeam(words_ch.teamleave_confirm, close)
    else close()
  }
}

/**
 * Ties the prefab path to the parameters of show, so the argument types follow when that signature
 * changes.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderWin': Parameters<LadderWin['show']>
  }
}
