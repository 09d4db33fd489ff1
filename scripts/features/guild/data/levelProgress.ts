import type { gamedef } from '#schema/messages'
import { GuildDataMgr } from './GuildDataMgr'

/** How far the guild has come on the way to its next level. */
export function levelProgress({ level, exp }: Pick<gamedef.GuildInfo, 'level' | 'exp'>) {
  const gained = exp - (GuildDataMgr.getLevelData(level)?.TotalExp ?? 0)
  const span = GuildDataMgr.getNextLevelExp(level)
  return { text: `${gained}/${span}`, share: Math.min(1, Math.max(0, gained / span)) }
}
