/*
 * Turns something that waits at a stop into a recorded event of the run. startEvent checks the
 * request against the tables and the run, takes the price and hands over to happen, which enters
 * the event in the stage and settles it. A battle stays OPENED at this point, and afterBattle in
 * fight.ts rewards and finishes it once it is won; other kinds are rewarded and finished at once.
 */
import type { OuterGodsExpelEventConfRow } from '#common/tables/rows'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Player } from '#server/Player'
import { eventRow, stageRow } from './places'
import { Run } from './Run'
import { openShop } from './trader'

const { OGExpelEventTypeShop, OGExpelEventTypeBattle } = gameconf.OuterGodsExpelEventType
const { OPENED } = gamedef.OGExpelMapEventInfo.Status
const { ICR_OG_EXPEL_MAP_EVENT_REWARD } = gamedef.ItemChangeReason

/** The party turns to something at a stop that it has reached. */
export function startEvent(player: Player, { map_id, stage_id, event_id }: cmsg.CReqOGExpelStartEvent): number {
  const run = Run.of(player, map_id)
  const stage = run?.stage(stage_id)
  const event = eventRow(event_id)
  if (!run || !stage || !event || !stageRow(stage_id)?.Events?.includes(event_id)) return errors.badRequest
  // An event already entered by happen is refused here, so asking twice does not cost the price
  // twice. These checks come before pay because nothing here gives a price back.
  if (stage.finish_time || stage.events[event_id] || !run.isReached(stage_id)) return errors.badRequest
  const error = run.pay(event.ItemReq ?? [])
  if (error) return error
  happen(run, stage, event)
  return 0
}

export function happen(run: Run, stage: gamedef.OGExpelMapStageInfo, event: OuterGodsExpelEventConfRow): void {
  const { EventId, EventType } = event
  const info = new gamedef.OGExpelMapEventInfo({ cur_event_id: EventId, root_event_id: EventId, status: OPENED })
  stage.events[EventId] = info
  if (EventType === OGExpelEventTypeShop) openShop(run, EventId)
  if (EventType === OGExpelEventTypeBattle) {
    run.tellEvent(stage.stage_id, info)
    return
  }
  run.reward([...(event.FinishReward ?? []), ...(event.FinishRewardForMap ?? [])], ICR_OG_EXPEL_MAP_EVENT_REWARD)
  // Whoever has seen what the trader has may go on, and come back.
  run.finishEvent(stage, info)
}
