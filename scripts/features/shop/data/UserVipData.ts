/*
 * Joins the VIP state sent by the server with the level table, the quests and the counters, and
 * answers what the player may have. `init` turns the table into the list of changes per level and
 * reads `UserConfMgr`, so the tables must be loaded by then. After that `updateVipInfo` replaces
 * the state, and the getters work from it at each call, so nothing derived from it has to be
 * refreshed. The decoration lookups depend on the fixed maps alone, not on the player.
 */
import type { ItemPair, QuestConfRow, VipLevelConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { type LevelUpgradeInfo, UserData } from '#core/player/UserData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf, gamedef } from '#schema/messages'
import {
  itemEffects,
  loginBroadcasts,
  nameCards,
  personalPages,
  type VipDecoration,
  type VipEffect,
} from './vipDecorations'

/** In the place of a level: the red dot asks about all of them. */
export const anyVipLevel = 9999

/** In the order in which the VIP page lists them. */
const perkNames = [
  'Level',
  'TotalExp',
  'LevelExpBonus',
  'CoinBonus',
  'FreeSpeakerTimes',
  'SignInBonus',
  'SkinReturnBonus',
  'BuildCardReturnBonus',
  'HeroReturnBonus',
  'FriendLimit',
  'BlackListLimit',
  'FreeRecruitSpiritTimes',
  'FreeChangeHandCardTimes',
  'NtfWhenLogin',
  'GiftQuestId',
] as const satisfies readonly (keyof VipLevelConfRow)[]

type PerkName = (typeof perkNames)[number]

/** What changes with a level; 0 stands for what a lower level had already. */
export type VipPerks = Record<PerkName, number | boolean> & { Reward: ItemPair[]; HideReward: number[] }

/** The player's VIP level and what it brings. */
export class UserVipData {
  readonly defaultGameBorderID = UserData.defaultGameBorder
  readonly defaultChatBubbleID = UserData.defaultChatBubble
  /**
   * The ids of the looks in `nameCards`, `loginBroadcasts` and `personalPages`, written out by
   * hand: a look added there does not appear here by itself, unlike `gameEffId`, which is taken
   * from its map.
   */
  readonly specialId = [10101001, 10101201, 10100801, 10101202, 10100902]
  readonly gameEffInfo = itemEffects
  readonly gameEffId = [...itemEffects.keys()]
  readonly userTipsVipInfo = nameCards
  readonly userLogin = loginBroadcasts
  readonly userPostCardEff = personalPages

  /** Empty until the server tells it. */
  vipInfo: Partial<gamedef.VipInfo> = {}
  /**
   * Filled by `init`, one entry per table row, lowest level first.
   */
  vipConfigData: VipPerks[] = []
  /** Both wait until the player has seen them. */
  vipUpgradeInfo: LevelUpgradeInfo | null = null
  vipActiveInfo = 0

  /**
   * Each perk keeps a set of the values seen so far, and a value already in it becomes 0. With a
   * FriendLimit of 50, 50 and 80 on levels 1 to 3 the entries hold 50, 0 and 80. The rows have to
   * be walked from the lowest level up, or a perk would be credited to the wrong one. The sets are
   * local, so a second call starts afresh.
   */
  init(): void {
    const had = new Map<PerkName, Set<number | boolean>>(perkNames.map(name => [name, new Set()]))
    const changed = (row: VipLevelConfRow, name: PerkName) => {
      // A missing value counts as a value too: the first row without it records the 0 or false,
      // and later ones find it there.
      const value = row[name] ?? (name === 'NtfWhenLogin' ? false : 0)
      const before = had.get(name)!
      if (before.has(value)) return 0
      before.add(value)
      return value
    }
    // Sorting works in place, so it is done on a copy and the shared table keeps its order.
    this.vipConfigData = [...UserConfMgr.vipDatas]
      .sort((a, b) => a.Level - b.Level)
      .map(row => ({
        ...(Object.fromEntries(perkNames.map(name => [name, changed(row, name)])) as Record<
          PerkName,
          number | boolean
        >),
        Reward: row.Reward ?? [],
        HideReward: row.HideReward ?? [],
      }))
  }

  /**
   * Replaces the whole state. Without `info` the player falls back to level 0, not active and with
   * no rewards taken.
   */
  updateVipInfo(info?: gamedef.VipInfo | null): void {
    this.vipInfo = info ?? {}
  }

  // Level

  get level(): number {
    return this.vipInfo.level ?? 0
  }

  get isActiveVip(): boolean {
    return !!this.vipInfo.active_time
  }

  /**
   * Having reached the level is not enough; VIP must have been activated as well.
   */
  isVip(level: number): boolean {
    return this.isActiveVip && this.level >= level
  }

  /**
   * Levels above the highest one share its row. There is no lower bound, so level 0 is looked up
   * as it is.
   */
  private row(level: number): VipLevelConfRow | undefined {
    return UserConfMgr.vipDataMap.get(Math.min(level, UserConfMgr.vipMaxLv))
  }

  /** Nothing for a player without a level. */
  getCurrentVipConfig(): VipLevelConfRow | undefined {
    return this.row(this.level)
  }

  private expOf(level: number): number {
    return this.row(level)?.TotalExp ?? 0
  }

  /** Experience within the level; the highest one counts as full. */
  getCurExp(): number {
    // `exp` counts from the very beginning, so what the current level took is subtracted. If level
    // 2 starts at 100 and level 3 at 300, 180 experience on level 2 gives 80, against 200 from
    // `getTotalExp`.
    if (this.level <= 0) return 0
    return this.level < UserConfMgr.vipMaxLv ? (this.vipInfo.exp ?? 0) - this.expOf(this.level) : this.getTotalExp()
  }

  /** Never 0, for bars divide by it. */
  getTotalExp(): number {
    // The step to the next level, held within the steps that exist. Level 0 uses the one from 1 to
    // 2; with a highest level of 12, level 12 uses the one from 11 to 12, which `getCurExp`
    // returns as well, so that the bar is full.
    const from = Math.max(1, Math.min(this.level, UserConfMgr.vipMaxLv - 1))
    return Math.max(1, this.expOf(from + 1) - this.expOf(from))
  }

  // Rewards

  isGotReward(level: number): boolean {
    return !!this.vipInfo.rewards?.[level]?.reward_time
  }

  /**
   * Marks the reward as taken locally. `isGotReward` tests the time for truth, so a `time` of 0
   * would still count as not taken.
   */
  updateIsGetReward(level: number, time: number): void {
    this.vipInfo.rewards ??= {}
    this.vipInfo.rewards[level] = new gamedef.VipInfo.Reward({ reward_time: time })
  }

  /**
   * Leaves out the ids in HideReward, which `getVIPActiveReward` returns instead. With rewards 1,
   * 2 and 3 and 3 hidden, this gives 1 and 2, and the other gives 3 with its count.
   */
  getReward(level: number): ItemPair[] {
    const { Reward = [], HideReward = [] } = this.row(level) ?? {}
    return Reward.filter(item => !HideReward.includes(item.Id))
  }

  /** Given when VIP starts. */
  getVIPActiveReward(level: number): { Id: number; Count?: number }[] {
    const { Reward = [], HideReward = [] } = this.row(level) ?? {}
    // HideReward holds bare ids, so the count comes from Reward; it stays undefined for an id that
    // is not listed there.
    return HideReward.map(Id => ({ Id, Count: Reward.find(item => item.Id === Id)?.Count }))
  }

  getQuestConfig(level: number): QuestConfRow | null {
    return QuestDataMgr.getQuestData(this.row(level)?.GiftQuestId ?? 0) ?? null
  }

  getWeekTaskGift(level: number): ItemPair[] | null {
    return this.getQuestConfig(level)?.Reward ?? null
  }

  /** Whose weekly gift it is; 1 for all other quests. */
  getVipLevelByQuestId(questId: number): number {
    // Looks no further than the player's own level, so the quest of a higher level also ends in
    // the 1 below.
    for (let level = 1; level <= this.level; level++) if (this.row(level)?.GiftQuestId === questId) return level
    return 1
  }

  getVipRedPoint(vipLevel: number): boolean {
    // Levels below 1 are asked about as level 1.
    const level = Math.max(1, vipLevel)
    return this.giftWaits(level) || (this.isVip(level) && !this.isGotReward(level))
  }

  private giftWaits(level: number): boolean {
    const id = this.getQuestConfig(level)?.QuestId
    if (!id) return false
    const { questData } = UserDataMgr
    // A quest in the player's list waits once it is complete. One that is not in the list waits
    // unless its reward has been taken.
    return questData.getQuestById(id) ? questData.questIsComplete(id) : !questData.questIsRewarded(id)
  }

  // Free of charge

  getIsFreeTumpet(): boolean {
    if (!this.isActiveVip) return false
    const used = UserDataMgr.instance.getUserCountData(gamedef.UserCounterType.UCT_TODAY_FREE_SPEAKER_USED_TIMES)
    // With 3 free speakers a day, the third is still free at 2 used, and at 3 used the answer is
    // no.
    return used < (this.getCurrentVipConfig()?.FreeSpeakerTimes ?? 0)
  }

  canRecruitSpiritFree(): boolean {
    return this.isActiveVip && this.getVipFreeCount() > 0
  }

  /**
   * The allowance from the table, without counting off what was used. Whether VIP is active is
   * asked in `canRecruitSpiritFree`.
   */
  getVipFreeCount(): number {
    return this.getCurrentVipConfig()?.FreeRecruitSpiritTimes ?? 0
  }

  // Decorations

  getGameBorderIdIsEff(itemId: number): boolean {
    return this.gameEffInfo.has(itemId)
  }

  getEffPath(itemId: number): VipEffect | undefined {
    return this.gameEffInfo.get(itemId)
  }

  getDefaultEffid(type: gameconf.ItemType): number | undefined {
    if (type === gameconf.ItemType.ITChatBubble) return this.defaultChatBubbleID
    return type === gameconf.ItemType.ITGameBorder ? this.defaultGameBorderID : undefined
  }

  /** With `clamp`, a level without a look of its own keeps that of the level below. */
  getUserTipsBgByVipLevel(level: number, clamp = true): VipDecoration | undefined {
    // Level 11 borrows the card of 10, while 12 has its own. Levels without an entry after that
    // give undefined.
    return this.userTipsVipInfo.get(clamp && level === 11 ? 10 : level)
  }

  getLoginCardItemInfo(level: number, clamp = true): VipDecoration | undefined {
    // Levels 9 to 11 borrow the look of 8. With `clamp` off, 9 gives undefined.
    return this.userLogin.get(clamp && level >= 8 && level < 12 ? 8 : level)
  }

  getPostCardItemInfo(level: number, clamp = true): VipDecoration | undefined {
    return this.userPostCardEff.get(clamp && level >= 9 ? 9 : level)
  }

  /**
   * The maps are keyed by level, so finding a look by its item means going through their values.
   */
  getSpecialItemInfo(itemId: number): VipDecoration | null {
    const all = [this.userLogin, this.userPostCardEff, this.userTipsVipInfo].flatMap(looks => [...looks.values()])
    return all.find(look => look.id === itemId) ?? null
  }

  /**
   * `vipConfigData` stays, because it comes from the tables and not from the player.
   */
  clear(): void {
    this.updateVipInfo()
    this.vipUpgradeInfo = null
    this.vipActiveInfo = 0
  }
}
