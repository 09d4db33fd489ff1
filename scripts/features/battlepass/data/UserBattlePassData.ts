/*
 * Holds the battle pass message of the server and answers questions about it by joining it with
 * the season and level tables and the items of the player. Everything but the weekly experience
 * and the last claim type is worked out anew on each read, so nothing here needs refreshing after
 * a message. Without data, season and level read as 0 and no reward is due.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { BattlePassLevelConfRow, BattlePassSeasonConfRow, ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { DateUtils } from '#common/time/DateUtils'
import { weekSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, type gamedef } from '#schema/messages'

/** How far the player has come in the season of the battle pass. */
export class UserBattlePassData {
  data: gamedef.BattlePass | null = null
  /** Which rewards the last claim asked for. */
  getType = 0
  /**
   * Kept apart from data because messages that carry nothing but the weekly total update it too.
   */
  private weekExp = 0

  get currentSeason(): number {
    return this.data?.season_id ?? 0
  }

  get currentLevel(): number {
    return this.data?.level ?? 0
  }

  get currentSeasonData(): BattlePassSeasonConfRow | null {
    return UserConfMgr.getBpSeasonData(this.currentSeason) ?? null
  }

  getCurrentSeasonLevelData(level: number): BattlePassLevelConfRow | null {
    return UserConfMgr.getBpLevelData(this.currentSeason, level)
  }

  get hasAdvanced(): boolean {
    return UserDataMgr.itemData.hasItemType(gameconf.ItemType.ITBattlePassAdvance)
  }

  get currency(): number {
    return UserDataMgr.itemData.getItemCount(this.currentSeasonData?.CurrencyItem ?? 0)
  }

  // Levels and experience

  get maxLevel(): number {
    return UserConfMgr.getSeasonMaxLevel(this.currentSeason)
  }

  isMaxLevel(level: number): boolean {
    return level === this.maxLevel
  }

  isLevelSatisfy(level: number): boolean {
    return this.currentLevel >= level
  }

  /**
   * Counted from the start of the season, not from the level before; a level without a row gives
   * 0.
   */
  getExpByLevel(level: number): number {
    return this.getCurrentSeasonLevelData(level)?.TotalExp ?? 0
  }

  /** Experience within the level; the last one counts as full. */
  getExpCurrentLevel(): number {
    const level = this.currentLevel
    // No level follows the last, so its bar borrows the span of the one before: with totals of 100
    // and 300 it reads 200.
    if (this.isMaxLevel(level)) return this.getExpByLevel(level) - this.getExpByLevel(level - 1)
    return (this.data?.exp ?? 0) - this.getExpByLevel(level)
  }

  getExpNextLevel(): { exp: number; expTotal: number } {
    const level = this.currentLevel
    const exp = this.getExpCurrentLevel()
    if (this.isMaxLevel(level)) return { exp, expTotal: exp }
    const expTotal = this.getExpByLevel(level + 1) - this.getExpByLevel(level)
    // Experience may run ahead of the level. With 180 at a level that spans 100, the bar stops at
    // 100.
    return { exp: Math.min(exp, expTotal), expTotal }
  }

  /** Whether all the experience in it counts: the last level is the end. */
  hasRoomFor({ ItemPack = [] }: ShopItemConfRow): boolean {
    // The total may also lag behind the level; then the start of the level counts.
    const reached = Math.max(this.data?.exp ?? 0, this.getExpByLevel(this.currentLevel))
    const isExp = ({ Id }: ItemPair) => ItemDataMgr.getItemDataById(Id)?.ItemType === gameconf.ItemType.ITBattlePassExp
    // With the last level at 300 and 250 reached, a pack of 50 still fits and one of 60 does not.
    // A pack without an experience item adds 0.
    return reached + (ItemPack.find(isExp)?.Count ?? 0) <= this.getExpByLevel(this.maxLevel)
  }

  /** The next level whose reward the window makes much of. */
  getNextClientRewardTypeByLv(level: number): BattlePassLevelConfRow | null {
    // Starts after the given level, so a special reward at that level itself is passed over; null
    // means that none is left.
    for (let next = level + 1; next <= this.maxLevel; next++) {
      const row = this.getCurrentSeasonLevelData(next)
      if (row?.ClientRewardType) return row
    }
    return null
  }

  updateWeekExp(exp: number): void {
    this.weekExp = exp
  }

  get currentWeekExp(): number {
    return this.weekExp
  }

  /** Tasks bring no more experience in this week. */
  get isWeekFull(): boolean {
    // Without a season row the limit is infinite, so the week is not full.
    return this.weekExp >= (this.currentSeasonData?.WeekMaxExp ?? Number.POSITIVE_INFINITY)
  }

  // Rewards

  getLevelRewardData(level: number): gamedef.BattlePass.Reward | null {
    return this.data?.rewards[level] ?? null
  }

  /** Which rewards of a level wait for the player. */
  rewardsDue(level: number): { common: boolean; advanced: boolean } {
    // A level not yet reached has nothing due, whatever the record says. A reached level without a
    // record counts as unclaimed.
    const isReached = level <= this.currentLevel
    const claimed = this.getLevelRewardData(level)
    return {
      common: isReached && !claimed?.reward_time,
      advanced: isReached && this.hasAdvanced && !claimed?.advance_reward_time,
    }
  }

  redLevelCount(level: number): number {
    const { common, advanced } = this.rewardsDue(level)
    return +common + +advanced
  }

  get canReward(): boolean {
    // Levels count from 1, and the first one with anything due ends the search.
    for (let level = 1; level <= this.currentLevel; level++) if (this.redLevelCount(level)) return true
    return false
  }

  // Season

  get currentTimeRemain(): number {
    // In seconds, and 0 once the season is over or unknown.
    return Math.max(0, (this.currentSeasonData?.endTs ?? 0) - GameCore.serverTimeStamp)
  }

  get currentWeek(): number {
    return this.weekAt(GameCore.serverTimeStamp)
  }

  get lastWeek(): number {
    return this.weekAt(this.currentSeasonData?.endTs ?? 0)
  }

  /** Weeks begin on Sundays at the hour at which the season began. */
  private weekAt(time: number): number {
    const season = this.currentSeasonData
    if (!season) return 1
    const sunday = DateUtils.stringFormatToDate(season.StartTime)
    // Goes back to the Sunday on or before the start and keeps the hour: from Saturday, day 6, it
    // steps back six days.
    sunday.setDate(sunday.getDate() - sunday.getDay())
    // The date is in milliseconds and time in seconds. Exactly one week after that Sunday gives 1
    // + 1, so the new week begins on the very second.
    return 1 + Math.floor((time - +sunday / 1000) / weekSeconds)
  }

  /**
   * Drops the server record but leaves the weekly experience and the claim type, which
   * forgetPlayer resets.
   */
  clear(): void {
    this.data = null
  }

  forgetPlayer(): void {
    this.weekExp = 0
    this.getType = 0
  }
}
