/*
 * Works out whether the player may start a search, and sends the requests that follow his clicks.
 * The checks for decks, tournaments, teams and protection write to the same start button and the
 * same condition text, so the one that runs last wins. The deck checks also store their result in
 * _currentDeckIsSatisfy, which the team and tournament checks read, so they have to run first. The
 * chosen mode, the ladder record and the protection box come from StandingWin.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { askToLeaveTeam } from './askToLeaveTeam'
import { BeginnerHints } from './BeginnerHints'
import { checkTargetLadderMode } from './modes/ModeChoice'
import type { CompetitionPanel } from './modes/ModePanel'
import { isPunished, showPunishment } from './punishment'
import { StandingWin } from './StandingWin'
import { searchAlone } from './searchAlone'

/** Teams need room for their own button below the start button. */
const heights = { alone: { start: -329, hint: -261 }, team: { start: -279, hint: -211 } }

/** A window with the button that starts the search, and everything that can keep the player from it. */
export abstract class StartWin extends StandingWin {
  startNode!: Node
  startMatchBtn!: CommonBtn
  gotoTeamBtn!: CommonBtn
  /** Covers the start button during a search, and ends it. */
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
   * Null unless a subclass provides a panel, so each use has to allow for its absence.
   */
  protected _competitionView: CompetitionPanel | null = null
  protected readonly hints = new BeginnerHints()
  /**
   * Result of the last deck check. It is false until a check has passed, and again after
   * closeStart.
   */
  private _currentDeckIsSatisfy = false

  /**
   * Clears texts and error marks but leaves interactable alone; that is up to the checks and
   * closeStart.
   */
  protected resetStart(): void {
    this.startMatchBtn.labelstring = words_ch.start_match
    this.matchMask.active = UserDataMgr.matchData.isSearching
    this.condition('')
    this.noCommonDeck.active = false
    this.deckErrorNode.active = false
    this.ladderDeckErrorNode.active = false
  }

  /**
   * An empty text hides the node. The text itself is kept, and updatePunishView uses it to decide
   * whether the node may come back.
   */
  private condition(text: string): void {
    this.conditionText.text = text
    this.conditionNode.active = text !== ''
  }

  /**
   * The flag has to fall together with the buttons, or the next team or tournament check would
   * enable the start button from an old result.
   */
  protected closeStart(): void {
    this._currentDeckIsSatisfy = false
    this.startMatchBtn.interactable = false
    this.gotoTeamBtn.interactable = false
  }

  // Level and hours

  protected updateGate(): void {
    const { mode, is2v2, isInHours } = this.choice
    const level = mode?.LevelReq ?? 0
    // Reaching the level is enough: with LevelReq 10 a player of level 9 is locked out and one of
    // level 10 is not. A mode without the field requires 0.
    const isLocked = level > GameCore.myUserData.level
    const isOpen = !isLocked && isInHours
    this.levelReqNode.active = !isOpen
    // If both level and hours are against the player, he is told of the level alone.
    this.levelReqLabel.text = isLocked
      ? StringUtils.Format(words_ch.openfunc_prompt, level)
      : (mode?.ActiveDuration ?? '')
    this.startNode.active = isOpen
    this.gotoTeamBtn.node.active = isOpen && is2v2
    // Both values differ by 50 between the layouts, so the hint keeps its distance of 68 from the
    // start button.
    const { start, hint } = is2v2 ? heights.team : heights.alone
    this.startNode.y = start
    this.noCommonDeck.y = hint
    // Has to follow the lines above: updateCompetition reads levelReqNode and may hide startNode
    // again.
    if (this.choice.competitionId) this.updateCompetition()
  }

  // Decks and heroes

  checkCanStartNormalMatch(): void {
    const { mode, modeId } = this.choice
    // Without a common deck this is undefined and so fails the comparison below. The number of
    // cards must match exactly, unless the mode waives the check.
    const cards = UserDataMgr.deckData.commonDeck?.cards.length
    const canPlay = !!mode?.NotCheckCommonDeckCanUse || cards === GameCore.globalData.MaxDecksCount
    this._currentDeckIsSatisfy = canPlay
    this.noCommonDeck.active = !canPlay
    this.deckErrorNode.active = !canPlay
    this.startMatchBtn.interactable = canPlay
    // Too few heroes bring up a prompt but do not lock the button. While the deck itself is at
    // fault the prompt is held back.
    const heroes = UserDataMgr.heroData.hasEnoughHeroInmode(modeId)
    this.condition(canPlay && !heroes.result ? heroes.prompt : '')
  }

  /**
   * A tournament is looked at first, then a ladder. A choice with neither just hides the
   * protection box, so the result of checkCanStartNormalMatch stands.
   */
  checkDeckIsSatisfy(): void {
    const { competitionId, season, record, ladderType } = this.choice
    const protection = this.ladderProtect.node
    if (competitionId) {
      const needed = ModeDataMgr.competitionMap.get(competitionId)?.DeckCount
      // A tournament that is not in the table is not judged, and the buttons keep their state.
      if (needed === undefined) return
      this.judgeDecks(UserDataMgr.competitionData.deckCount, needed, words_ch.competitionDeck_error)
      this.gotoTeamBtn.interactable = false
      protection.active = false
      return
    }
    if (!season) {
      protection.active = false
      return
    }
    // Before the first game there is no record, and nothing that keeps the player from it.
    const needed = record ? ModeDataMgr.getUnlockDeckCount(ladderType, record.rank) : 0
    // Without a record this compares 0 with 0 and passes. If the rank needs 3 decks and 2 are
    // used, it fails and the text names the 3.
    this.judgeDecks(record?.used_decks.length ?? 0, needed, words_ch.ladderDeck_error)
    this.gotoTeamBtn.interactable = this._currentDeckIsSatisfy
    protection.active = !!record && this._currentDeckIsSatisfy
    // The text moves to 120 when the hint about the common deck is on show as well, and is
    // otherwise at 75.
    this.conditionNode.y = !this._currentDeckIsSatisfy && this.noCommonDeck.active ? 120 : 75
    // judgeDecks has just written the error, and the steps below would replace it in the same
    // text.
    if (!this._currentDeckIsSatisfy) return
    if (record) this.updateLadderProtectView(record)
    // Comes after the protection text, so that what a leader still waits for takes its place.
    this.updateStartMatchInTeam()
  }

  /**
   * Flag, error mark, text and button are set together here so that they cannot disagree. Having
   * exactly the needed number is enough.
   */
  private judgeDecks(count: number, needed: number, error: string): void {
    this._currentDeckIsSatisfy = count >= needed
    this.ladderDeckErrorNode.active = !this._currentDeckIsSatisfy
    this.condition(this._currentDeckIsSatisfy ? '' : StringUtils.Format(error, needed))
    this.startMatchBtn.interactable = this._currentDeckIsSatisfy
  }

  /** Sets the box that protects the rank, and says what the player is to know of it. */
  updateLadderProtectView(record: gamedef.LadderData): void {
    const row = ModeDataMgr.getLadderScoreByStar(record.star)
    if (!row) return
    const box = this.ladderProtect
    box.updateItem()
    const isOn = UserDataMgr.ladderData.isUseProtect(record.ladder_type) ?? false
    box.updateBtnProtect(isOn)
    const safeScore = GameCore.globalData.LadderProtectScore
    // Rows with Protection go by stars and are safe up to and including TotalStar; the others go
    // by score and are safe up to and including the limit. With a limit of 30, a score of 30 is
    // safe and 31 is not. Where the rank is safe the box is locked.
    const isSafe = row.Protection ? record.star <= row.TotalStar : record.total_score <= safeScore
    box.interactable = !isSafe
    const { ladderscore_protecting, ladderscore_protecting_item, ladderscore_protecting_item_prompt } = words_ch
    if (isSafe) this.condition(row.Protection ? ladderscore_protecting : ladderscore_protecting_item_prompt)
    else this.condition(isOn && box.count > 0 ? StringUtils.Format(ladderscore_protecting_item, box.count) : '')
  }

  // Tournaments

  updateCompetitionStart(): void {
    const { competitionId } = this.choice
    if (!competitionId) return
    if (!this._currentDeckIsSatisfy) {
      this.startMatchBtn.interactable = false
      // The return below skips updateCompetition, so the panel is not updated after its ticket
      // label has been hidden.
      if (this._competitionView) this._competitionView.ticketLabel.node.active = false
      return
    }
    const canPlay = ModeDataMgr.competitionCanPlay(competitionId)
    this.startMatchBtn.interactable = canPlay && UserDataMgr.competitionData.ticketCount > 0
    this.updateCompetition()
    // A message that is already on show has precedence over the one about the time.
    if (!canPlay && !this.conditionNode.active) this.condition(words_ch.competition_start_not_time)
  }

  /** After the end of a tournament its panel takes the place of the button. */
  private updateCompetition(): void {
    this._competitionView?.updateView()
    // levelReqNode holds the result of updateGate: while level or hours are against the player,
    // the start button stays hidden.
    if (this.levelReqNode.active) this.startNode.active = false
  }

  // Punishment for refused matches

  updatePunishView(): void {
    showPunishment(this, this.startMatchBtn)
    // For these modes the deck check below does not touch the team button, so it is enabled here.
    // For ladders and tournaments that check sets it.
    if (!this.choice.ladderType && !this.choice.competitionId) this.gotoTeamBtn.interactable = true
    this.checkDeckIsSatisfy()
    // What else keeps the player from starting may outlast the punishment.
    this.conditionNode.active = !isPunished() && this.conditionText.text !== ''
    // Has to come last, since the steps above can enable the team button again.
    if (isPunished()) this.gotoTeamBtn.interactable = false
  }

  // Teams

  protected updateTeamButton(): void {
    this.gotoTeamBtn.labelstring = this.choice.isInTeam ? words_ch.ladder_leaveTeam : words_ch.ladder_gotoTeam
    this.updateStartMatchInTeam()
  }

  /** The leader waits for the other one, who says here whether he is ready. */
  protected updateStartMatchInTeam(): void {
    // Outside a team the button keeps its label and the state that the deck checks gave it.
    if (!this.choice.isInTeam) return
    const { teamData } = UserDataMgr
    const { userId } = GameCore.myUserData
    const mayPlay = this._currentDeckIsSatisfy
    if (teamData.isLeader(userId)) {
      this.startMatchBtn.interactable = mayPlay && teamData.teamIsSatisfy
      // A leader whose own decks fall short keeps reading the deck error. Otherwise he learns
      // whether a player is missing or just not ready.
      if (mayPlay && !teamData.teamIsSatisfy) {
        this.condition(teamData.teamIsfull ? words_ch.team_not_ready : words_ch.team_not_full)
      }
    } else {
      // For the other member this button switches his readiness, so it depends on his own decks
      // and not on the state of the team.
      this.startMatchBtn.interactable = mayPlay
      this.startMatchBtn.labelstring = teamData.getMember(userId)?.is_prepare
        ? words_ch.cancel_prepare
        : words_ch.prepare
    }
  }

  // The search

  startMatch(): void {
    const { choice } = this
    const { userId, baseInfo } = GameCore.myUserData
    const socket = WebSocketMgr.instance
    // Tested at the click itself, independently of how the button looks. A choice without a mode
    // has nothing to search for.
    if (isPunished() || !choice.modeId) return
    if (!choice.isInHours) {
      GameCore.addActionInfo(words_ch.arena_unactive_prompt)
      return
    }
    // In a team the leader asks for the match, while the other member sends the opposite of his
    // present readiness. Neither reaches the change of mode below.
    if (choice.isInTeam) {
      const { teamData } = UserDataMgr
      if (teamData.isLeader(userId)) socket.ReqMatch(choice.seasonId, choice.modeId)
      else socket.ReqTeamPrepare(!teamData.getMember(userId)?.is_prepare)
      return
    }
    let modeId = checkTargetLadderMode(choice.modeId)
    // Looks at the mode that checkTargetLadderMode returned, not at the one chosen. While baseInfo
    // is missing, the mode is left as it is.
    if (modeId === ModeDataMgr.NORMAL_MODE_1V1 && baseInfo && !baseInfo.is_beginner_mode_finished) {
      modeId = ModeDataMgr.GUIDE_MODE
      this.hints.clearFocus()
    }
    // The first argument carries the tournament if there is one, and otherwise the season.
    searchAlone(choice.competitionId || choice.seasonId, modeId)
  }

  /** Between two searches, after somebody has refused, nothing else covers the window. */
  cancelMath(): void {
    // A member who does not lead gets a message and no request is sent, so he cannot end the
    // search for the team.
    if (this.choice.isInTeam && !UserDataMgr.teamData.isLeader(GameCore.myUserData.userId)) {
      GameCore.addActionInfo(words_ch.cancel_match)
      return
    }
    AudioMgr.inst.playUIEffect('ui_cancel')
    WebSocketMgr.instance.ReqCancelMatch()
  }

  clickGotoTeam(): void {
    const socket = WebSocketMgr.instance
    // Three cases: without a team one is created, a team that is not full is left at once, and a
    // full one only after the player has confirmed.
    if (!this.choice.isInTeam) socket.ReqCreateTeam(this.choice.modeId)
    else if (!UserDataMgr.teamData.teamIsfull) socket.ReqTeamLeave()
    else askToLeaveTeam(words_ch.leave_team_prompt)
  }
}
