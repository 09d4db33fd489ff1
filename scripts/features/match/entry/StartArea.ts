import { ModeDataMgr } from '#common/ModeDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, register } from '#engine'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { LadderPanel } from './LadderPanel'
import { ModeChoice } from './ModeChoice'
import type { CompetitionPanel } from './ModePanel'
import { PunishTip } from './PunishTip'

/** Teams need room for their own button below the start button. */
const heights = { alone: { start: -329, hint: -261 }, team: { start: -279, hint: -211 } }

/** The button that starts the search, and everything that can keep the player from it. */
export class StartArea extends Component {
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
  punish!: PunishTip
  ladder!: LadderPanel
  competition: CompetitionPanel | null = null
  choice = new ModeChoice()
  private decksAreComplete = false

  reset(): void {
    this.startMatchBtn.labelstring = words_ch.start_match
    this.matchMask.active = UserDataMgr.matchData.isSearching
    this.conditionNode.active = false
    this.noCommonDeck.active = false
    this.deckErrorNode.active = false
    this.ladderDeckErrorNode.active = false
  }

  private condition(text: string): void {
    this.conditionText.text = text
    this.conditionNode.active = text !== ''
  }

  close(): void {
    this.startMatchBtn.interactable = false
    this.gotoTeamBtn.interactable = false
  }

  // Level and hours

  updateGate(): void {
    const { mode, is2v2, isInHours } = this.choice
    const level = mode?.LevelReq ?? 0
    const isLocked = level > GameCore.myUserData.level
    const isOpen = !isLocked && isInHours
    this.levelReqNode.active = !isOpen
    this.levelReqLabel.text = isLocked
      ? StringUtils.Format(words_ch.openfunc_prompt, level)
      : (mode?.ActiveDuration ?? '')
    this.startNode.active = isOpen
    this.gotoTeamBtn.node.active = isOpen && is2v2
    const { start, hint } = is2v2 ? heights.team : heights.alone
    this.startNode.y = start
    this.noCommonDeck.y = hint
    if (this.choice.competitionId) this.updateCompetition()
  }

  // Decks and heroes

  checkCanStartNormalMatch(): void {
    const { mode, modeId } = this.choice
    const cards = UserDataMgr.deckData.commonDeck?.cards.length
    const canPlay = !!mode?.NotCheckCommonDeckCanUse || cards === GameCore.globalData.MaxDecksCount
    this.noCommonDeck.active = !canPlay
    this.deckErrorNode.active = !canPlay
    this.startMatchBtn.interactable = canPlay
    const heroes = UserDataMgr.heroData.hasEnoughHeroInmode(modeId)
    this.condition(canPlay && !heroes.result ? heroes.prompt : '')
  }

  checkDeckIsSatisfy(): void {
    const { competitionId, season, record, ladderType } = this.choice
    const protection = this.ladder.ladderProtect.node
    if (competitionId) {
      const needed = ModeDataMgr.competitionMap.get(competitionId)?.DeckCount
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
    this.judgeDecks(record?.used_decks.length ?? 0, needed, words_ch.ladderDeck_error)
    this.gotoTeamBtn.interactable = this.decksAreComplete
    protection.active = !!record && this.decksAreComplete
    this.conditionNode.y = !this.decksAreComplete && this.noCommonDeck.active ? 120 : 75
    if (!this.decksAreComplete) return
    this.updateStartMatchInTeam()
    if (record) this.condition(this.ladder.updateLadderProtectView(record))
  }

  private judgeDecks(count: number, needed: number, error: string): void {
    this.decksAreComplete = count >= needed
    this.ladderDeckErrorNode.active = !this.decksAreComplete
    this.condition(this.decksAreComplete ? '' : StringUtils.Format(error, needed))
    this.startMatchBtn.interactable = this.decksAreComplete
  }

  // Tournaments

  updateCompetitionStart(): void {
    const { competitionId } = this.choice
    if (!competitionId) return
    if (!this.decksAreComplete) {
      this.startMatchBtn.interactable = false
      if (this.competition) this.competition.ticketLabel.node.active = false
      return
    }
    const canPlay = ModeDataMgr.competitionCanPlay(competitionId)
    this.startMatchBtn.interactable = canPlay && UserDataMgr.competitionData.ticketCount > 0
    this.updateCompetition()
    if (!canPlay && !this.conditionNode.active) this.condition(words_ch.competition_start_not_time)
  }

  /** After the end of a tournament its panel takes the place of the button. */
  private updateCompetition(): void {
    this.competition?.updateView()
    if (this.levelReqNode.active) this.startNode.active = false
  }

  // Punishment for refused matches

  get isPunished(): boolean {
    return PunishTip.isPunished
  }

  updatePunishView(): void {
    this.punish.updateView()
    if (this.isPunished) {
      this.conditionNode.active = false
      this.gotoTeamBtn.interactable = false
      return
    }
    if (!this.choice.ladderType && !this.choice.competitionId) this.gotoTeamBtn.interactable = true
    this.checkDeckIsSatisfy()
  }

  // Teams

  updateTeamButton(): void {
    this.gotoTeamBtn.labelstring = this.choice.isInTeam ? words_ch.ladder_leaveTeam : words_ch.ladder_gotoTeam
    this.updateStartMatchInTeam()
  }

  /** The leader waits for the other one, who says here whether he is ready. */
  private updateStartMatchInTeam(): void {
    const { isInTeam, season } = this.choice
    if (!isInTeam) return
    const { teamData } = UserDataMgr
    const { userId } = GameCore.myUserData
    const mayPlay = !season || this.decksAreComplete
    if (teamData.isLeader(userId)) this.startMatchBtn.interactable = mayPlay && teamData.teamIsSatisfy
    else {
      this.startMatchBtn.interactable = mayPlay
      this.startMatchBtn.labelstring = teamData.getMember(userId)?.is_prepare
        ? words_ch.cancel_prepare
        : words_ch.prepare
    }
  }
}
register('StartArea', StartArea)
