import { gameconf, type gamedef } from '#schema/messages'

const { ItemType } = gameconf

export interface LevelUpgradeInfo {
  oldLevel: number
  newLevel: number
}

/** The logged-in player's own record. */
export class UserData {
  static readonly defaultGameBorder = 800005
  static readonly defaultChatBubble = 800012

  baseInfo: gamedef.UserInfoForClient | null = null
  gameResult: gamedef.GameResultData | null = null
  gameBorderId = 0
  curChatBubble = 0
  real_name_status = true
  /** Waits until the lobby shows it. */
  levelUpgradeInfo: LevelUpgradeInfo | null = null

  get level(): number {
    return this.baseInfo?.level ?? 0
  }

  get userId(): number {
    return this.baseInfo?.user_id ?? 0
  }

  /** The lobby tells of a higher level once the player is there; he may not have heard of the last one yet. */
  reach(newLevel: number): void {
    const oldLevel = this.levelUpgradeInfo?.oldLevel ?? this.level
    if (this.level < newLevel) this.levelUpgradeInfo = { oldLevel, newLevel }
  }

  getCurrencyByType(type: gameconf.CurrencyType): number {
    return this.baseInfo?.currency[type] ?? 0
  }

  getCurrentUsingId(type: gameconf.ItemType): number | undefined {
    if (type === ItemType.ITGameBorder) return this.gameBorderId || UserData.defaultGameBorder
    if (type === ItemType.ITChatBubble) return this.curChatBubble || UserData.defaultChatBubble
    return undefined
  }

  /** What a reconnection needs stays. */
  clear(): void {
    this.baseInfo = null
    this.real_name_status = true
  }

  /** Somebody else logged in on this device. */
  forgetPlayer(): void {
    this.gameResult = null
    this.gameBorderId = 0
    this.curChatBubble = 0
    this.levelUpgradeInfo = null
  }
}
