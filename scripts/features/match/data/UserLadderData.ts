import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { LadderScoreConfRow } from '#common/tables/rows'
import type { gamedef } from '#schema/messages'

const sameSeason = (a: gamedef.LadderData, b: gamedef.LadderData) =>
  a.ladder_type === b.ladder_type && a.season_id === b.season_id

/** The player's ranks, per ladder and season. */
export class UserLadderData {
  /** Null until the login brings it. */
  ladderDatas: gamedef.LadderData[] | null = null
  /** A change waits here until the match window has shown it. */
  private readonly notified = new Map<number, gamedef.LadderData>()
  private readonly quests = new Map<number, gamedef.UserLadderHeroDailyQuestData>()
  private readonly protect = new Map<number, boolean>()

  init(datas: gamedef.LadderData[]): void {
    this.ladderDatas = datas
  }

  updateLadderData(data: gamedef.LadderData): void {
    this.ladderDatas ??= []
    const waiting = this.notified.get(data.ladder_type)
    // A new season began: nothing of the old one is shown any more.
    if (waiting && !sameSeason(waiting, data)) this.setLadderData(data.ladder_type)
    if (this.ladderDatas.some(held => sameSeason(held, data))) this.notified.set(data.ladder_type, data)
    else this.ladderDatas.push(data)
  }

  getNotifiedLadderData(ladderType: number): gamedef.LadderData | undefined {
    return this.notified.get(ladderType)
  }

  setLadderData(ladderType: number): void {
    const data = this.notified.get(ladderType)
    this.notified.delete(ladderType)
    if (data) this.ladderDatas = this.ladderDatas?.map(held => (sameSeason(held, data) ? data : held)) ?? null
  }

  getLadderData(seasonId: number, ladderType: number): gamedef.LadderData | undefined {
    return this.ladderDatas?.find(data => data.season_id === seasonId && data.ladder_type === ladderType)
  }

  getLadderDataCurrentSeason(ladderType: number): gamedef.LadderData | null {
    const season = ModeDataMgr.getCurrentLadderSeason(ladderType)
    return (season && this.getLadderData(season.SeasonId, ladderType)) ?? null
  }

  getLadderDataByModeId(modeId: number): gamedef.LadderData | null {
    return this.getLadderDataCurrentSeason(ModeDataMgr.getLadderTypeByMode(modeId))
  }

  /** Whether the ranks are close enough to play in one team. */
  getMatchTeamRange(other: Pick<LadderScoreConfRow, 'Rank'>, ladderType: number): boolean {
    const own = this.getLadderDataCurrentSeason(ladderType)
    if (!own) {
      console.error('自己的当前赛季数据必须存在默认值rankid=1')
      return false
    }
    const range = ModeDataMgr.getLadderScoreByRank(own.rank)?.TeamRankRange
    return !!range && other.Rank >= own.rank - range.Min && other.Rank <= own.rank + range.Max
  }

  // Daily quests of heroes

  setQusetData(quests: readonly gamedef.UserLadderHeroDailyQuestData[]): void {
    for (const data of quests) this.quests.set(data.ladder_type, data)
  }

  getQuestType(ladderType: number): gamedef.UserLadderHeroDailyQuestData | undefined {
    return this.quests.get(ladderType)
  }

  // Score protection

  /** Nothing told means that it is off everywhere. */
  settingLadderData(switches: Record<number, boolean> | null | undefined): void {
    const told = Object.entries(switches ?? {})
    if (told.length === 0) this.protect.clear()
    for (const [ladderType, on] of told) this.protect.set(Number(ladderType), on)
  }

  isUseProtect(ladderType: number): boolean | undefined {
    return this.protect.get(ladderType)
  }

  clear(): void {
    this.ladderDatas = null
    this.notified.clear()
  }

  /** Not every login tells these anew, so a reconnection keeps them. */
  forgetPlayer(): void {
    this.quests.clear()
    this.protect.clear()
  }
}
