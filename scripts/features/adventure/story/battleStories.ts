import { StoryTimeType } from '#common/enums'
import type { WsqzStoryRow } from '#common/tables'
import { UserDataMgr } from '#core/UserDataMgr'
import { gameconf } from '#schema/messages'
import { WSQZDataMgr } from '../data/WSQZDataMgr'

const { OGExpelStageTypeExit } = gameconf.OuterGodsExpelStageType

/** After a won battle: what the beaten say, then how the tale goes on, or ends. */
export function queueBattleStories(stageId: number): void {
  const { wsqzData } = UserDataMgr.instance
  for (const story of [wsqzData.getBattleFinishStory(stageId), wsqzData.getNarrationStory(stageId)]) {
    if (story) wsqzData.showStory(story, true, null, true)
  }
  const ending = endingBehind(stageId)
  if (ending) wsqzData.showStory(ending, false, null, true)
}

/** Behind the last guard of a map its tale is over. */
function endingBehind(stageId: number): WsqzStoryRow | null {
  const zone = WSQZDataMgr.getZoneOfStage(stageId)
  const isExit = WSQZDataMgr.getStageData(stageId)?.StageType.includes(OGExpelStageTypeExit)
  if (!zone || !isExit || WSQZDataMgr.getNextZone(zone.MapId, zone.ZoneId)) return null
  return UserDataMgr.instance.wsqzData.getStory(StoryTimeType.mapFinish, zone.MapId)
}
