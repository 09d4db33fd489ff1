import { GameCore } from '#core/GameCore'

/** Whatever changes what a window shows of quests. */
export const questEvents = [
  GameCore.NOTIFY_QUEST,
  GameCore.NOTIFY_QUESTDATA,
  GameCore.UPDATE_REWARDED_QUEST,
  GameCore.REWARDED_COUNT_CHANGED,
] as const
