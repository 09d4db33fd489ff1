import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'

/** Who comes first in the battle at a stop; 0 where nobody waits. */
export function guardOf(stageId: number): number {
  const events = WSQZDataMgr.getStageData(stageId)?.Events ?? []
  const battle = events.map(id => WSQZDataMgr.getEventData(id)?.BattleId).find(Boolean) ?? 0
  return WSQZDataMgr.getBattleSeatsEnemy(battle)[0]?.Hero?.[0] ?? 0
}
