import type { Point } from '#engine'

/** The seat of the local player, or of the one that he watches. */
interface Seat {
  /** 0 before a hero was chosen */
  hero_id: number
  strength: number
  intellect: number
  speed: number
  isPreFaceUp(spellId: number): boolean
}

/** Shows what happens above the table. */
export interface Effects {
  playChatEmoji(sticker: number, at: Point, done: () => void): void
}

/** What cards and tips read of the battle while they are shown in one. */
export interface RunningBattle {
  readonly selfRole: Seat | null
  readonly animateMgr?: Effects | null
  /** Numbers of cards decide combos and duels. */
  readonly isDuijue: boolean
  /** Turns for which the player may not use the card; 0 when he may. */
  getCardJinZhiBuffRemain(cardId: number): number
}

/** The battle enters itself here while it runs, so that no widget has to import it. */
export const runningBattle: { current: RunningBattle | null } = { current: null }
