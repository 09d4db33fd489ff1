import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ModeChoice } from './modes/ModeChoice'
import { isPunished, type PunishView, showPunishment } from './punishment'

/** The buttons, and what is written by them. */
interface Places extends PunishView {
  readonly startNode: Node
  readonly startMatchBtn: CommonBtn
  readonly gotoTeamBtn: CommonBtn
  /** Covers the start button during a search, and ends it. */
  readonly matchMask: Node
  readonly deckErrorNode: Node
  readonly ladderDeckErrorNode: Node
  readonly noCommonDeck: Node
  readonly conditionNode: Node
  readonly conditionText: RichText
  readonly levelReqNode: Node
  readonly levelReqLabel: Label
}

/** Teams need room for their own button below the start button. */
const heights = { alone: { start: -329, hint: -261 }, team: { start: -279, hint: -211 } }

/** The button that starts the search, and everything that can keep the player from it. */
export class StartArea {
  /** What the last look at the decks has shown. */
  isDeckComplete = false

  constructor(private readonly places: Places) {}

  reset(): void {
    const { startMatchBtn, matchMask, noCommonDeck, deckErrorNode, ladderDeckErrorNode } = this.places
    startMatchBtn.labelstring = words_ch.start_match
    matchMask.active = UserDataMgr.matchData.isSearching
    this.tell('')
    for (const error of [noCommonDeck, deckErrorNode, ladderDeckErrorNode]) error.active = false
  }

  /** What keeps the player from the start, or what he should know before it. */
  tell(text: string): void {
    const { conditionText, conditionNode } = this.places
    conditionText.text = text
    conditionNode.active = text !== ''
  }

  close(): void {
    this.isDeckComplete = false
    this.places.startMatchBtn.interactable = false
    this.places.gotoTeamBtn.interactable = false
  }

  /** Some modes need a level, or are open for some hours. */
  updateGate({ mode, is2v2, isInHours }: ModeChoice): void {
    const { levelReqNode, levelReqLabel, startNode, gotoTeamBtn, noCommonDeck } = this.places
    const level = mode?.LevelReq ?? 0
    const isLocked = level > GameCore.myUserData.level
    const isOpen = !isLocked && isInHours
    levelReqNode.active = !isOpen
    levelReqLabel.text = isLocked ? StringUtils.Format(words_ch.openfunc_prompt, level) : (mode?.ActiveDuration ?? '')
    startNode.active = isOpen
    gotoTeamBtn.node.active = isOpen && is2v2
    const { start, hint } = is2v2 ? heights.team : heights.alone
    startNode.y = start
    noCommonDeck.y = hint
  }

  // Decks and heroes

  checkCommonDeck({ mode, modeId }: ModeChoice): void {
    const { noCommonDeck, deckErrorNode, startMatchBtn } = this.places
    const cards = UserDataMgr.deckData.commonDeck?.cards.length
    const canPlay = !!mode?.NotCheckCommonDeckCanUse || cards === GameCore.globalData.MaxDecksCount
    this.isDeckComplete = canPlay
    noCommonDeck.active = !canPlay
    deckErrorNode.active = !canPlay
    startMatchBtn.interactable = canPlay
    const heroes = UserDataMgr.heroData.hasEnoughHeroInmode(modeId)
    this.tell(canPlay && !heroes.result ? heroes.prompt : '')
  }

  /** Tournaments and ladders are played with decks of their own. */
  checkPlayedDecks({ competitionId, season, record, ladderType }: ModeChoice): void {
    const { gotoTeamBtn, conditionNode, noCommonDeck } = this.places
    if (competitionId) {
      const needed = ModeDataMgr.competitionMap.get(competitionId)?.DeckCount
      if (needed === undefined) return
      this.judgeDecks(UserDataMgr.competitionData.deckCount, needed, words_ch.competitionDeck_error)
      gotoTeamBtn.interactable = false
      return
    }
    if (!season) return
    // Before the first game there is no record, and nothing that keeps the player from it.
    const needed = record ? ModeDataMgr.getUnlockDeckCount(ladderType, record.rank) : 0
    this.judgeDecks(record?.used_decks.length ?? 0, needed, words_ch.ladderDeck_error)
    gotoTeamBtn.interactable = this.isDeckComplete
    conditionNode.y = !this.isDeckComplete && noCommonDeck.active ? 120 : 75
  }

  private judgeDecks(count: number, needed: number, error: string): void {
    this.isDeckComplete = count >= needed
    this.places.ladderDeckErrorNode.active = !this.isDeckComplete
    this.tell(this.isDeckComplete ? '' : StringUtils.Format(error, needed))
    this.places.startMatchBtn.interactable = this.isDeckComplete
  }

  /** Tournaments are played at their own times, and each game costs a ticket. */
  checkCompetition(competitionId: number): void {
    const { startMatchBtn, conditionNode } = this.places
    if (!this.isDeckComplete) {
      startMatchBtn.interactable = false
      return
    }
    const canPlay = ModeDataMgr.competitionCanPlay(competitionId)
    startMatchBtn.interactable = canPlay && UserDataMgr.competitionData.ticketCount > 0
    if (!canPlay && !conditionNode.active) this.tell(words_ch.competition_start_not_time)
  }

  // Punishment for refused matches

  showPunishment({ ladderType, competitionId }: ModeChoice): void {
    showPunishment(this.places, this.places.startMatchBtn)
    if (!ladderType && !competitionId) this.places.gotoTeamBtn.interactable = true
  }

  /** What else keeps the player from starting may outlast the punishment. */
  holdBack(): void {
    const { conditionNode, conditionText, gotoTeamBtn } = this.places
    conditionNode.active = !isPunished() && conditionText.text !== ''
    if (isPunished()) gotoTeamBtn.interactable = false
  }

  // Teams

  /** The leader waits for the other one, who says here whether he is ready. */
  updateTeam({ isInTeam }: ModeChoice): void {
    const { startMatchBtn, gotoTeamBtn } = this.places
    gotoTeamBtn.labelstring = isInTeam ? words_ch.ladder_leaveTeam : words_ch.ladder_gotoTeam
    if (!isInTeam) return
    const { teamData } = UserDataMgr
    const { userId } = GameCore.myUserData
    const mayPlay = this.isDeckComplete
    if (teamData.isLeader(userId)) {
      startMatchBtn.interactable = mayPlay && teamData.teamIsSatisfy
      if (mayPlay && !teamData.teamIsSatisfy) {
        this.tell(teamData.teamIsfull ? words_ch.team_not_ready : words_ch.team_not_full)
      }
    } else {
      startMatchBtn.interactable = mayPlay
      startMatchBtn.labelstring = teamData.getMember(userId)?.is_prepare ? words_ch.cancel_prepare : words_ch.prepare
    }
  }
}
