import type { gamedef } from '#schema/messages'
import { GuildDataMgr } from './GuildDataMgr'

/** How far the guild has come on the way to its next level. On the last one it gains more than can be shown. */
export function levelProgress({ level, exp }: Pick<gamedef.GuildInfo, 'level' | 'exp'>) {
  const span = GuildDataMgr.getNextLevelExp(level)
  const gained = Math.min(span, exp - (GuildDataMgr.getLevelData(level)?.TotalExp ?? 0))
  return { text: `${gained}/${span}`, share: Math.max(0, gained / span) }
}
