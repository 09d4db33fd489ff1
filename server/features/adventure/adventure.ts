/*
 * Hooks the adventure into the game server: stored state, data for the client, tickets, requests,
 * battle results and a console command. Requests go to functions of the neighbouring modules,
 * except for starting a battle, which is checked here. Both the client's request and the console
 * end in fight. Once the battle has been played, the run is found again by its stage and the
 * outcome goes to afterBattle.
 */
import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { ownedHeroes } from '#server/contests/modes'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { battleRefusal, isSearching } from '#server/features/match/searches'
import { post } from '#server/features/spirits/spiritInfo'
import { stock } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { isUnlocked, unlockLevel } from '#server/unlocks'
import { comeHome, endWithdrawn } from './comeHome'
import { happen, startEvent } from './events'
import { afterBattle, fight } from './fight'
import { recruit } from './party'
import { battleAt, eventRow, type Place, placeOf, rules } from './places'
import { Run } from './Run'
import { begin, bindSpirit, changeDecks, joinParty, start, thinDecks } from './setOut'
import { refresh } from './trader'

/**
 * Widens the player's stored state. Both fields get their empty first value from the state
 * function below, so a new field here needs one there too.
 */
declare module '#server/accounts/Account' {
  interface PlayerState {
    /** Maps of the adventure by id, each with the party that walks there. */
    maps: Record<number, gamedef.OGExpelMapInfo>
    /** In seconds, by the map. */
    fastestRuns: Record<number, number>
  }
}

const { OPENED } = gamedef.OGExpelMapEventInfo.Status

function startBattle(player: Player, { map_id, stage_id, root_event_id }: cmsg.CReqOGExpelStartBattle): number {
  const run = Run.of(player, map_id)
  const event = eventRow(root_event_id)
  const stage = run?.stage(stage_id)
  // The event must stand opened on an unfinished stage of a running map. One that the stage has
  // not recorded has no status and is refused too.
  if (!run || !event || stage?.finish_time || stage?.events[root_event_id]?.status !== OPENED) return errors.badRequest
  // The code of a refusal goes out as it is. Only without one does fight run, and its failure
  // becomes notReady.
  return battleRefusal(player) || (fight(run, stage_id, event) ? 0 : errors.notReady)
}

/** The map begins anew with these heroes, or with the first that the player has. */
function setOut(player: Player, { map, land }: Place, heroes: readonly number[]): Run {
  // Who led the party before is free again.
  post(player, [Run.of(player, map.MapId)?.info.hero_spirit?.spirit_id ?? 0])
  // Comes after the post above, which reads the old party to learn who led it.
  const run = begin(player, map.MapId)
  // Owned heroes fill the party up to the map's HeroCount only if nobody is named. A named list is
  // taken at its own length.
  const chosen = heroes.length ? heroes : ownedHeroes(player).slice(0, map.HeroCount)
  run.info.heroes = chosen.map(id => recruit(player, land, id))
  // Told once the heroes are in, because the notice carries the whole info.
  player.tell(cmsg.CNotifyOGExpelMapStart, { map_id: map.MapId, map_info: run.info })
  return run
}

/** For today. */
function giveTicket(player: Player): void {
  stock(player, [{ Id: rules().TicketItemId, Count: rules().EverydayTicket }])
}

/** Maps, the parties that walk there, and what they meet. */
export default {
  state: () => ({ maps: {}, fastestRuns: {} }),
  prepare: endWithdrawn,
  data({ state }) {
    const { UDTOGExpelBaseData, UDTOGExpelMap } = gamedef.UserDataType
    return {
      data_types: [UDTOGExpelBaseData, UDTOGExpelMap],
      og_expel_base_data: { last_refresh_time: state.day },
      og_expel_map_infos: Object.values(state.maps),
    }
  },
  dailyReset(player) {
    player.tell(cmsg.CNotifyOGExpelUpdateBaseData, { base_data: { last_refresh_time: player.state.day } })
    if (isUnlocked(player, FunctionId.ADVENTURE)) giveTicket(player)
  },
  leveledUp(player, before) {
    // Given on crossing the border only: with an unlock level of 10, going from 9 to 11 brings the
    // ticket, going from 11 to 12 does not.
    if (before < unlockLevel(FunctionId.ADVENTURE) && isUnlocked(player, FunctionId.ADVENTURE)) giveTicket(player)
  },
  lost: thinDecks,
  // Windows draw with the reply what the notices have brought.
  noticesFirst: ['CReqOGExpelSetHeroSpirit', 'CReqOGExpelSetHero', 'CReqOGExpelSetHeroDeck', 'CReqOGExpelRefreshShop'],
  requests: {
    CReqOGExpelMapStart: start,
    CReqOGExpelSetHeroSpirit: bindSpirit,
    CReqOGExpelSetHero: joinParty,
    CReqOGExpelSetHeroDeck: changeDecks,
    CReqOGExpelStartEvent: startEvent,
    CReqOGExpelStartBattle: startBattle,
    CReqOGExpelRefreshShop: refresh,
    CReqOGExpelMapEnd: comeHome,
  },
  played(player, { mode, stage_id, roles, isWon }) {
    // Another mode gives false here, and a map without a travelling party gives undefined; both
    // are passed over below.
    const run = mode.RuleType === gameconf.GameRuleType.GRTOGExpel && Run.of(player, placeOf(stage_id)?.map.MapId ?? 0)
    const role = roles.find(each => each.user_id === player.id)
    if (run && role) afterBattle(run, stage_id, role, isWon)
  },
  commands: {
    adventure: {
      usage: '[stage] [god,god,god]',
      help: 'fights on a stage of the adventure, with new gods or those who travel there',
      run(player, [stage = '112', heroes = '']) {
        const place = placeOf(Number(stage))
        const event = place && battleAt(place.stage)
        if (!place || !event) return `Stage ${stage} has no battle.`
        if (player.isBusy || isSearching(player)) return 'The player is in a battle or looks for a match.'
        // Ids without a hero row are dropped, so "13,x,16" leaves 13 and 16. If nobody is left,
        // the party already on this map goes on, and only without one does a new party set out.
        const chosen = heroes
          .split(',')
          .map(Number)
          .filter(id => row('heroes', 'HeroCardConf', 'Id', id))
        const known = chosen.length ? undefined : Run.of(player, place.map.MapId)
        const run = known ?? setOut(player, place, chosen)
        const record = run.stage(place.stage.StageId)!
        // When the command is repeated the stage already has this event, which then keeps its
        // recorded state.
        if (!record.events[event.EventId]) happen(run, record, event)
        return fight(run, place.stage.StageId, event) ? undefined : 'Nobody of the party can fight.'
      },
    },
  },
} satisfies Feature
