import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { LadderSeasonConfRow, ModeConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, type gamedef } from '#schema/messages'

/** The mode for which the match window is open, and what the player has in it. */
export class ModeChoice {
  constructor(
    readonly modeId = 0,
    readonly competitionId = 0,
  ) {}

  get mode(): ModeConfRow | undefined {
    return ModeDataMgr.getModeByid(this.modeId)
  }

  get is2v2(): boolean {
    return ModeDataMgr.is2v2(this.modeId)
  }

  get isInTeam(): boolean {
    return this.is2v2 && UserDataMgr.teamData.isInTeam(this.modeId)
  }

  /** Some modes are open for some hours a day. */
  get isInHours(): boolean {
    return DateUtils.isInHourDuration(this.mode?.DurationStart, this.mode?.DurationEnd, GameCore.serverTimeStamp)
  }

  get ladderType(): number {
    return ModeDataMgr.getLadderTypeByMode(this.modeId)
  }

  get season(): LadderSeasonConfRow | null {
    return this.ladderType ? ModeDataMgr.getCurrentLadderSeason(this.ladderType) : null
  }

  get seasonId(): number {
    return this.season?.SeasonId ?? 0
  }

  get record(): gamedef.LadderData | null {
    return this.ladderType ? UserDataMgr.ladderData.getLadderDataCurrentSeason(this.ladderType) : null
  }
}

/** The 1v1 ladder is played in the mode of the player's rank. */
export function checkTargetLadderMode(modeId: number): number {
  if (!ModeDataMgr.isLadder1v1(modeId)) return modeId
  const own = UserDataMgr.ladderData.getLadderDataCurrentSeason(gameconf.LadderType.LT1V1)
  return (own && ModeDataMgr.getLadderScoreByRank(own.rank || 1)?.TargetMode1v1) || modeId
}
